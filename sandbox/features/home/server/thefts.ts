/*
 * Runs the theft of ripe crops from its start to one of two ends: the thief gets away with a
 * share, or a defender drives him off. A running theft is recorded on the owner's crop, in the
 * thief's list and as a deadline, and `endTheft` clears all three together. A defender's fight
 * takes two commands: the first stores its result in `farm.fight`, the second uses it up.
 */
import { GeneralItemId as Id, PrivilegeEnum } from "../../../../src/config/enums.ts";
import { ChatSupportKey, ChatSupportType } from "../../../../src/config/openEnums.ts";
import * as commands from "../../../../src/net/commands/home.ts";
import type { HomeFarmVegetealDto } from "../../../../src/net/messages/homeFarm.ts";
import {
  Deed,
  deadline,
  did,
  ErrorCode,
  globalParam,
  grant,
  item,
  MINUTE,
  type Player,
  playerOf,
  Reason,
  refuse,
  rowOf,
  serve,
} from "../../../server/index.ts";
import { challenge } from "../../arena/duel.ts";
import { withdrawLinks } from "../../chat/links.ts";
import { Line } from "../rows/farm.ts";
import { type Crop, isDue, ripeAt } from "./Farm.ts";

const ENEMIES = 10;

/** A crop is stolen once, by one thief at a time. */
export const isUntouched = (crop: Crop): boolean => !crop.reaped && !crop.theft && !crop.stolenBy;
/**
 * Without a theft this counts from date 0, so callers make sure that one is set.
 */
const theftEnd = ({ theft, cropId }: Crop): number =>
  (theft?.began ?? 0) + rowOf("HomeFarmCrop", cropId).vegetealTime * MINUTE;

const stolen = deadline("farm theft", (owner, landId: number) => getAway(owner, landId));

/**
 * Refuses one's own land, land beyond the owner's count, unripe crops and those already reaped,
 * stolen or being stolen. Nothing is changed before the checks are through.
 */
export function beginTheft(thief: Player, owner: Player, landId: number): void {
  const crop = owner.farm.crop(landId);
  if (thief === owner || landId > owner.farm.landCount || !isUntouched(crop) || !isDue(owner, ripeAt(crop)))
    refuse(ErrorCode.notClaimable);
  if (thief.farm.thefts.length > thief.privileges.sum(PrivilegeEnum.FARM_VEGETEAL_LIMIT)) refuse(ErrorCode.usedUp);
  // Must come before `stolen.set`, because `theftEnd` reads `began` from the crop.
  crop.theft = { thiefId: thief.id, began: thief.clock.date() };
  thief.farm.thefts = [...thief.farm.thefts, { ownerId: owner.id, landId }];
  // The latest thief comes first and is listed once, since a Set keeps the first of equal entries:
  // 7 added to 3, 7, 5 gives 7, 3, 5. The oldest drop out beyond ten.
  owner.farm.enemies = [...new Set([thief.id, ...owner.farm.enemies])].slice(0, ENEMIES);
  stolen.set(owner, theftEnd(crop), landId);
  owner.farm.pushLand(landId);
  did(thief, Deed.HOME_FARM_VEGETEAL, 1);
}

/** Answers who the thief was. */
function endTheft(owner: Player, landId: number): Player | undefined {
  // Whichever end comes second finds no theft and gets undefined, on which both callers stop. That
  // keeps a theft from being paid or noted twice.
  const crop = owner.farm.crops.get(landId);
  if (!crop?.theft) return undefined;
  const thief = playerOf(owner, crop.theft.thiefId);
  crop.theft = undefined;
  thief.farm.thefts = thief.farm.thefts.filter((theft) => theft.ownerId !== owner.id || theft.landId !== landId);
  stolen.clear(owner, landId);
  // The owner's calls for help over this land have lost their purpose. Link parameters are
  // compared as text, hence the template string.
  withdrawLinks(
    owner.town,
    ({ senderId, type, params }) =>
      senderId === owner.id &&
      type === ChatSupportType.HOME_FARM &&
      params.get(ChatSupportKey.FARM_LAND) === `${landId}`,
  );
  return thief;
}

function getAway(owner: Player, landId: number): void {
  const thief = endTheft(owner, landId);
  if (!thief) return;
  const crop = owner.farm.crop(landId);
  const { nameId, yieldTransform } = rowOf("HomeFarmCrop", crop.cropId);
  // The share stays unrounded for the bonus. With a yield of 205, a ratio of 1000 and a privilege
  // of 2500 it is 20.5: the owner loses 20, the bonus is 5 and the loot 25. The bonus is not taken
  // from the crop.
  const share = (crop.yield * globalParam().homeFarmVegetealRatio) / 10_000;
  const lost = Math.floor(share);
  const loot = lost + Math.floor((share * thief.privileges.sum(PrivilegeEnum.FARM_REWARD)) / 10_000);
  crop.yield -= lost;
  // Takes over from the `theft` that `endTheft` has cleared, so that `isUntouched` stays false and
  // nobody steals this crop again.
  crop.stolenBy = thief.id;
  grant(thief, [item(Id.VEGETABLE, loot * yieldTransform)], Reason.HOME_FARM_VEGETEAL);
  thief.farm.note(Line.stole, owner, { NUMBER: [loot], LANGUAGE_ID: [nameId] });
  owner.farm.note(Line.robbed, thief, { NUMBER: [lost], LANGUAGE_ID: [nameId] });
  owner.farm.pushLand(landId);
}

/**
 * Leaves the yield and `stolenBy` alone, so a crop that was saved can be targeted again.
 */
export function driveOff(defender: Player, owner: Player, landId: number): void {
  const thief = endTheft(owner, landId);
  if (!thief) return;
  owner.farm.defendedTime = owner.clock.date();
  defender.farm.note(Line.droveOff, thief);
  thief.farm.note(Line.drivenOff, defender);
  // An owner who defended his own land already has the line about driving the thief off.
  if (defender !== owner) owner.farm.note(Line.defended, defender);
  owner.farm.pushLand(landId);
}

/** Ends the thefts on this farm that are due. */
export function checkThefts(owner: Player): void {
  for (const [landId, crop] of owner.farm.crops) if (crop.theft && isDue(owner, theftEnd(crop))) getAway(owner, landId);
}

export function tellThefts(thief: Player): HomeFarmVegetealDto[] {
  // Settling a theft replaces `thief.farm.thefts` with a shorter array. This loop keeps walking
  // the old one and skips nothing, while the `map` below reads the new one.
  for (const { ownerId } of thief.farm.thefts) checkThefts(playerOf(thief, ownerId));
  return thief.farm.thefts.map(({ ownerId, landId }) => {
    const { cropId, theft } = playerOf(thief, ownerId).farm.crop(landId);
    return { playerId: BigInt(ownerId), landId, cropId, beginTime: BigInt(theft?.began ?? 0) };
  });
}

serve(commands.Home_Farm_Vegeteal_SubCMD, (player, { values = [] }) => {
  const [ownerId, land] = values;
  const owner = playerOf(player, ownerId);
  const landId = Number(land);
  beginTheft(player, owner, landId);
  // New thefts are appended, so the last entry is the one just begun.
  return { vegeteal: tellThefts(player).at(-1) ?? {}, targetLandInfo: owner.farm.tellLand(landId) };
});

serve(commands.Home_Farm_BattleBegin_SubCMD, (player, { farmPlayerId, landId = 0 }) => {
  const owner = playerOf(player, farmPlayerId);
  const thiefId = owner.farm.crops.get(landId)?.theft?.thiefId;
  if (!thiefId || thiefId === player.id) return refuse(ErrorCode.opponentGone);
  const { win, battlePlayerResult } = challenge(player, playerOf(player, thiefId));
  player.farm.fight = { ownerId: owner.id, landId, thiefId, win };
  return { battlePlayerResult, canWin: win };
});

serve(commands.Home_Farm_BattleDone_SubCMD, (player, { farmPlayerId, landId = 0 }) => {
  const { fight } = player.farm;
  const owner = playerOf(player, farmPlayerId);
  if (!fight || fight.ownerId !== owner.id || fight.landId !== landId) return refuse(ErrorCode.failed);
  // Cleared before the outcome is looked at, so one fight cannot be reported twice.
  player.farm.fight = undefined;
  // The thief must be the one who was fought: he may have got away or been driven off since, and
  // another may have come.
  const isStillThere = owner.farm.crops.get(landId)?.theft?.thiefId === fight.thiefId;
  if (fight.win && !isStillThere) refuse(ErrorCode.opponentGone);
  if (fight.win) driveOff(player, owner, landId);
  return { targetLandInfo: owner.farm.tellLand(landId) };
});
