// Parking, earning and collecting.
import { GeneralItemId as Id } from "../../../../../src/config/enums.ts";
import {
  ChatSupportKey,
  ChatSupportType,
  HomeParkAdornEffectEnum as Effect,
} from "../../../../../src/config/openEnums.ts";
import { parkCommands } from "../../../../../src/net/commands/home.ts";
import {
  Deed,
  did,
  ErrorCode,
  errorCodes,
  every,
  globalParam,
  grant,
  grantQuietly,
  HOUR,
  item,
  MINUTE,
  other,
  type Player,
  push,
  Reason,
  refuse,
  rowOf,
  serve,
} from "../../../../server/index.ts";
import { withdrawLinks } from "../../../chat/links.ts";
import { ParkLine } from "../../rows/park.ts";
import { bonusesOf, isPublic, pairOf, parkIdOf, rested, type Spot } from "./Park.ts";
import { tellParked } from "./telling.ts";

/**
 * Shared with the robbing, which answers with the last two.
 */
export const ParkError = errorCodes({
  parkClosedToYou: ["车位主人只接待亲友", "車位主人只接待親友", "This car park is for the owner's circle only"],
  parkOneMount: ["这里已经停了你的坐骑", "這裡已經停了你的坐騎", "One of your mounts stands there already"],
  parkProtected: ["这只坐骑还在保护中", "這隻坐騎還在保護中", "This mount is still protected"],
  parkNoRob: ["不能掠夺这只坐骑", "不能掠奪這隻坐騎", "You may not rob this mount"],
});

/**
 * Before the bonus: 2000 ten-thousandths raise it to 0.3.
 */
const ENCOUNTER_CHANCE = 0.25;
/**
 * Matched by position with the `parkReward` entries of a mount, so the order counts.
 */
const YIELDS = [Effect.PARK_COIN, Effect.PARK_REFIT_POINT];
/** Who may park is a sum of these; 0 is anybody. */
const [FAMILY, FRIENDS] = [1, 2];

/**
 * The count may be negative, which is how `collect` takes off the fee.
 */
const add = (counts: Map<number, number>, id: number, count: number): void =>
  void counts.set(id, (counts.get(id) ?? 0) + count);
/**
 * Rounds down after the share is applied and drops what comes to nothing: 7.9 at a share of 0.2 is
 * 1.58, so 1. The map itself keeps its fractions.
 */
export const wholeItems = (counts: ReadonlyMap<number, number>, share = 1) =>
  [...counts].map(([id, count]) => item(id, Math.floor(count * share))).filter(({ itemCount }) => itemCount > 0);
export const coinsIn = (items: ReturnType<typeof wholeItems>): number =>
  items.find(({ itemId }) => itemId === Id.BIRD_COIN)?.itemCount ?? 0;

/** Counts the minutes that have gone by, at the bonuses of now. So it is called before those change. */
export function accrue(viewer: Player, spot: Spot): Spot {
  const { homeParkRewardLimit, homeParkRewardHalf } = globalParam();
  // The stay is capped, the limit being in hours, so a mount left standing stops earning.
  const due = Math.min(homeParkRewardLimit * 60, Math.floor((viewer.clock.date() - spot.beginTime) / MINUTE));
  // Makes repeated calls harmless: nothing is counted until another whole minute has gone by.
  if (due <= spot.minutes) return spot;
  const { parkReward, parkRateInterval, parkRateReward } = rowOf("Mount", spot.mountId);
  const bonuses = bonusesOf(viewer, spot.parkId);
  const raised = (value: number, effect: Effect): number => (value * (10_000 + (bonuses.get(effect) ?? 0))) / 10_000;
  // The minute of this stay from which pay is halved. With the half mark at 12 hours and 10
  // already stood, that is minute 120. It may be negative.
  const halvedFrom = Math.ceil((homeParkRewardHalf * HOUR - spot.timeBefore) / MINUTE);
  // Kept between the minutes already counted and those due, so neither part of the sum below can
  // be negative.
  const wholeUntil = Math.max(spot.minutes, Math.min(due, halvedFrom));
  // With 100 minutes counted, 200 due and the half from 120, it is 20 + 80 / 2 = 60.
  const worth = wholeUntil - spot.minutes + (due - wholeUntil) / 2;
  for (const [index, { item: rate }] of parkReward.entries())
    add(spot.income, rate.itemId, raised(Number(rate.itemCount) * worth, YIELDS[index]!));

  const { dice } = other(viewer, spot.parkerId);
  // A mount's intervals are in one unit, and that of its income is a minute.
  const pace = parkRateInterval / parkReward[0]!.interval;
  // One draw for each interval completed at full pay. At a pace of 30, going from minute 50 to 130
  // runs turns 1 to 3. Starting from the minutes already counted keeps an interval from being
  // drawn twice.
  for (let turn = Math.floor(spot.minutes / pace); parkRateReward && turn < Math.floor(wholeUntil / pace); turn++) {
    if (!dice.chance(raised(ENCOUNTER_CHANCE, Effect.PARK_REWARD_RATE))) continue;
    const found = dice.pick(rowOf("Reward", parkRateReward.rewardId).rewardData).item;
    add(spot.finds, found.itemId, Number(found.itemCount));
  }
  // Set last, as both the income and the draws start from the old value.
  spot.minutes = due;
  return spot;
}

export function admits(host: Player, guest: Player): boolean {
  const { cond } = host.park.management;
  if (cond === 0 || host === guest) return true;
  // Two players without a family are not kin, though their ids are equal.
  const isKin = (): boolean => !!host.kin.familyId && host.kin.familyId === guest.kin.familyId;
  // With both bits set, either tie is enough.
  return (!!(cond & FAMILY) && isKin()) || (!!(cond & FRIENDS) && host.friends.has(guest.id));
}

/** Each player's car park takes one of somebody's mounts, and all public ones together one. */
export const hasMountOn = (player: Player, parkId: number): boolean =>
  player.town.parked.of(player).some((spot) => spot.parkId === parkId || (isPublic(parkId) && isPublic(spot.parkId)));

/**
 * What `park` needs to know of a stay. A wish to pay takes effect only with another player whose
 * management is open, and protection only where a fee is paid.
 */
interface Stay {
  readonly mountId: number;
  readonly parkId: number;
  readonly spaceId: number;
  readonly pays?: boolean;
  readonly asksProtection?: boolean;
  /** For a mount that has stood there for a while. */
  readonly minutesAgo?: number;
}

/**
 * All checks stand before the first change, so a refused stay leaves no trace in the town or in
 * the log. Their order decides which error the client gets when several apply.
 */
export function park(
  player: Player,
  { mountId, parkId, spaceId, pays = false, asksProtection = false, minutesAgo = 0 }: Stay,
): Spot {
  const { parked } = player.town;
  const { homeParkLimit, homeParkInterval, homeParkProtect } = globalParam();
  // Lies in the past for a mount that has stood a while, so `accrue` later counts those minutes
  // too. The wait since the last parking is measured against it as well.
  const beginTime = player.clock.date() - minutesAgo * MINUTE;
  const host = isPublic(parkId) ? undefined : other(player, parkId);
  if (!player.mounts.has(mountId)) refuse(ErrorCode.notOwned);
  if (parked.of(player).some((spot) => spot.mountId === mountId)) refuse(ErrorCode.inUse);
  if (parked.of(player).length >= homeParkLimit) refuse(ErrorCode.usedUp);
  if (hasMountOn(player, parkId)) refuse(ParkError.parkOneMount);
  if (beginTime < (player.park.lastParked.get(parkId) ?? 0) + homeParkInterval * MINUTE) refuse(ErrorCode.coolingDown);
  // Also refuses numbers beyond the park's spaces, as only existing ones are listed.
  if (!parked.freeSpaces(parkId).includes(spaceId)) refuse(ErrorCode.placeTaken);
  if (host && !admits(host, player)) refuse(ParkError.parkClosedToYou);

  // The percentage is fixed on arrival, so a later change by the owner does not touch this stay.
  // Public parks and the player's own take nothing.
  const fee = pays && host && host !== player && host.park.management.open ? host.park.management.percent : 0;
  const spot: Spot = {
    id: ++parked.made,
    parkId,
    spaceId,
    mountId,
    beginTime,
    fee,
    parkerId: player.id,
    defenderId: fee && asksProtection ? parkId : player.id,
    timeBefore: player.park.parkTimes.get(mountId) ?? 0,
    protectMinutes: homeParkProtect + (player.park.bonuses.get(Effect.PROTECT) ?? 0),
    health: 1,
    fatigue: rested(),
    robberIds: [],
    minutes: 0,
    income: new Map(),
    finds: new Map(),
  };
  parked.spots.push(spot);
  // The wait runs from the arrival, not from the departure.
  player.park.lastParked.set(parkId, beginTime);
  if (host && host !== player) host.park.note(ParkLine.guest, { who: player });
  return spot;
}

/** What a call for help says of the mount's place. */
export function linkTo({ parkId, spaceId }: Spot): Map<ChatSupportKey, string> {
  const { playerId, publicId } = pairOf(parkId);
  return new Map([
    [ChatSupportKey.PARK_SPACE, `${spaceId}`],
    [ChatSupportKey.PARK_PLAYER, `${playerId}`],
    [ChatSupportKey.PARK_PUBLIC, `${publicId}`],
  ]);
}
/**
 * Compares the place only, not the mount. That is why `collect` withdraws the links: a later mount
 * on the same space would match them.
 */
export const leadsTo = (params: ReadonlyMap<number, string>, spot: Spot): boolean =>
  [...linkTo(spot)].every(([key, value]) => params.get(key) === value);

/**
 * There is at most one, since `park` refuses a mount that is already standing somewhere.
 */
export const spotOf = (player: Player, mountId: number): Spot | undefined =>
  player.town.parked.of(player).find((spot) => spot.mountId === mountId);

export function collect(player: Player, mountId: number): void {
  const { town, park: own } = player;
  // Accrued before the spot is removed, so the last minutes are paid. A mount that is not parked
  // is refused.
  const spot = accrue(player, spotOf(player, mountId) ?? refuse(ErrorCode.notClaimable));
  town.parked.spots = town.parked.spots.filter(({ id }) => id !== spot.id);
  // Carried into the next stay as `timeBefore`, so that parking anew does not bring back full pay.
  own.parkTimes.set(mountId, spot.timeBefore + spot.minutes * MINUTE);

  if (spot.fee) {
    const host = other(player, spot.parkId);
    // Only coins are shared: of 500 at 20 percent the owner gets 100. They are taken off the
    // income before the player's part is rounded.
    const count = coinsIn(wholeItems(spot.income, spot.fee / 100));
    add(spot.income, Id.BIRD_COIN, -count);
    if (count) grantQuietly(host, [item(Id.BIRD_COIN, count)], Reason.HOME_PARK_REWARD_MANAGEMENT);
    host.park.note(ParkLine.fee, { who: player, count });
  }
  const earned = wholeItems(spot.income);
  if (earned.length > 0) {
    grant(player, [...earned, ...wholeItems(spot.finds)], Reason.HOME_PARK_REWARD);
    own.note(ParkLine.collected, { count: coinsIn(earned) });
  }
  if (spot.finds.size > 0) own.note(ParkLine.found, { finds: spot.finds });

  withdrawLinks(town, ({ type, params }) => type === ChatSupportType.HOME_PARK && leadsTo(params, spot));
  const { playerId: belongPlayerId, publicId } = pairOf(spot.parkId);
  // Everybody connected is told which park has changed, as any of them may be looking at it.
  for (const watcher of town.connected) push(watcher, parkCommands[50], { belongPlayerId, publicId });
}

serve(parkCommands[2], (player, { mountId, targetPlayerId, publicId, spaceId, payManagement, replaceDefence }) => {
  const spot = park(player, {
    mountId,
    parkId: parkIdOf(targetPlayerId, publicId),
    spaceId,
    pays: payManagement,
    asksProtection: replaceDefence,
  });
  // Reached only when the parking was not refused, so failed tries do not count as a deed.
  did(player, Deed.HOME_PARK);
  return { parked: tellParked(player, spot) };
});

serve(parkCommands[3], (player, { value }) => {
  collect(player, value);
  return { value: true };
});

every("day", ({ park: own }) => own.parkTimes.clear());
