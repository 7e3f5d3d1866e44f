/*
 * Answers the client's commands about retainers: who serves whom, lists of possible targets,
 * rewards, and the fights for capture or freedom. A fight takes two commands. The first lets the
 * server run the duel and keeps its result in the player's retinue; the second uses up that result
 * and lets the bonds change accordingly. Reward commands settle the retinue before they read or
 * empty a purse, so the numbers hold up to the moment of asking.
 */
import { BattlePropertyType as Property } from "../../../../../src/config/enums.ts";
import { servantCommands as commands } from "../../../../../src/net/commands/home.ts";
import type { BattlePlayerResult } from "../../../../../src/net/messages/battle.ts";
import {
  battleDataOf,
  briefOf,
  ErrorCode,
  figureOf,
  globalParam,
  grant,
  type Player,
  playerOf,
  Reason,
  refuse,
  SECOND,
  serve,
} from "../../../../server/index.ts";
import { challenge } from "../../../arena/duel.ts";
import {
  bondOf,
  masterOf,
  objection,
  release,
  retainersOf,
  settleArrest,
  settleRebellion,
  tollgatesPassed,
} from "./bonds.ts";
import type { Fight } from "./Retinue.ts";
import { tradersAround } from "./townsfolk.ts";

const OFFERED = 6;
const REMARK_LENGTH = 8;
/** Partners are made from their hero's record and strike with his attack, so their damage falls with it. */
const WEAKENED = [Property.LAST_ATK, Property.LAST_DEF];

const standing = (player: Player) => ({
  cfgId: player.idle.tollgateId,
  releaseTime: BigInt(player.retinue.releaseTime),
});

/**
 * An arrestTime of 0 stands for a player who serves nobody.
 */
const tellEntry = (player: Player) => ({
  ...standing(player),
  briefPlayer: briefOf(player),
  arrestTime: BigInt(bondOf(player)?.since ?? 0),
  tollgateCount: tollgatesPassed(player),
});

const tellList = (viewer: Player, ids: readonly number[]) => ({
  players: ids.map((id) => tellEntry(playerOf(viewer, id))),
});

const tellRetainer = (retainer: Player) => ({
  playerId: BigInt(retainer.id),
  playerName: retainer.role.name,
  remark: bondOf(retainer)?.remark ?? "",
  figureInfo: figureOf(retainer),
});

/**
 * Guards the commands by which a master acts on a retainer: an id that belongs to somebody else's
 * retainer, or to one freed meanwhile, is refused.
 */
function ownRetainer(master: Player, id: bigint | undefined): Player {
  const retainer = playerOf(master, id);
  return masterOf(retainer) === master ? retainer : refuse(ErrorCode.opponentGone);
}

serve(commands[1], (player) => {
  const master = masterOf(player);
  return {
    masterId: BigInt(master?.id ?? 0),
    masterName: master?.role.name ?? "",
    slaves: retainersOf(player).map(tellRetainer),
  };
});

serve(commands[2], (viewer, { value }) => {
  const player = playerOf(viewer, value);
  // The master field is left out altogether when there is none, as spreading undefined adds
  // nothing.
  const master = masterOf(player);
  return {
    self: tellEntry(player),
    ...(master && { master: tellEntry(master) }),
    slave: { players: retainersOf(player).map(tellEntry) },
  };
});

serve(commands[11], (player, { value }) => {
  release(ownRetainer(player, value));
  return { value: true };
});

// A missing remark becomes the empty string and so clears the old one. The bond's object is
// changed in place, and the remark ends with the bond, since bind starts with an empty one.
serve(commands[14], (player, { playerId, remark = "" }) => {
  const bond = bondOf(ownRetainer(player, playerId));
  if (!bond || remark.length > REMARK_LENGTH) return refuse(ErrorCode.textRefused);
  bond.remark = remark;
  return { value: true };
});

// Lists

/** Some of those who are nearest in level. */
function drawOthers(player: Player): void {
  const distance = ({ role }: Player): number => Math.abs(role.level - player.role.level);
  // Sorted by the gap in level, the nearest 24 form the pool from which up to 6 are drawn, so a
  // refresh can bring new faces. The player, his own retainers and his master are left out, since
  // a capture of them would be barred; retainers of others stay in.
  const near = tradersAround(player)
    .filter((other) => other !== player && masterOf(other) !== player && masterOf(player) !== other)
    .sort((a, b) => distance(a) - distance(b))
    .slice(0, 4 * OFFERED);
  player.retinue.others = player.dice.some(near, Math.min(OFFERED, near.length)).map(({ id }) => id);
}

serve(commands[3], (player) => {
  // The first look draws without touching refreshTime, so it does not start the waiting time.
  if (player.retinue.others.length === 0) drawOthers(player);
  const { others, enemies, refreshTime } = player.retinue;
  return { other: tellList(player, others), enemy: tellList(player, enemies), refreshTime: BigInt(refreshTime) };
});

serve(commands[4], (player) => {
  const { retinue, clock } = player;
  // The client's clock may be a little ahead.
  if (clock.date() < retinue.refreshTime + (globalParam().homeSlaveRefreshInterval - 1) * SECOND)
    refuse(ErrorCode.coolingDown);
  // Set only after the check, so a refused refresh does not lengthen the wait.
  retinue.refreshTime = clock.date();
  drawOthers(player);
  return tellList(player, retinue.others);
});

serve(commands[5], (player) => tellList(player, player.friends.ids()));

serve(commands[6], (player) => ({
  recordList: player.retinue.records.map(({ opponentId, win, time }) => ({
    briefPlayer: briefOf(playerOf(player, opponentId)),
    win,
    recordTime: BigInt(time),
  })),
}));

serve(commands[15], (viewer, { pageNo = 1, pageSize = 0 }) => {
  // Pages count from 1: page 2 with a size of 20 starts at index 20 and holds the ranks 21 to 40.
  // Without a pageSize the list is empty.
  const first = (pageNo - 1) * pageSize;
  const ranked = tradersAround(viewer).sort((a, b) => tollgatesPassed(b) - tollgatesPassed(a));
  return {
    rankingList: ranked
      .slice(first, first + pageSize)
      .map((player, index) => ({ ...standing(player), player: briefOf(player), rank: first + index + 1 })),
  };
});

// Rewards

serve(commands[7], ({ retinue }) => {
  // Has to precede the test below, which looks at the millis it books.
  retinue.settle();
  // The client counts the online time on, and would call a player without retainers to an empty purse.
  const isGathering = retinue.rateId > 0 || retinue.online.millis > 0;
  return { ...(isGathering && { onlineReward: retinue.tell("online") }), offlineReward: retinue.tell("offline") };
});

serve(commands[8], (player, { value: isOnline }) => {
  const { retinue } = player;
  const side = isOnline ? "online" : "offline";
  // Books the running time before the purse is emptied, so the claim includes it, and the answer
  // tells the fresh purse.
  retinue.settle();
  const earned = retinue.take(side);
  if (earned.length === 0) refuse(ErrorCode.notClaimable);
  grant(player, earned, isOnline ? Reason.HOME_SLAVE_REWARD_ONLINE : Reason.HOME_SLAVE_REWARD_OFFLINE);
  return retinue.tell(side);
});

// Fights

/** Every retainer takes a tenth off his employer. */
export function weakened(player: Player): BattlePlayerResult {
  const record = battleDataOf(player);
  // Three retainers leave 7 tenths, so an attack of 1000 becomes 700; from nine on it stays at one
  // tenth. Division of bigints cuts off the rest: 15 becomes 10.
  const tenths = BigInt(Math.max(1, 10 - retainersOf(player).length));
  // A copy, so that the player's own battle record is not lowered along with it.
  const basicProperty = new Map(record.basicProperty);
  for (const [type, value] of basicProperty)
    if (WEAKENED.includes(type)) basicProperty.set(type, (value * tenths) / 10n);
  return { ...record, basicProperty };
}

function begin(player: Player, target: Player, isArrest: boolean) {
  const master = masterOf(target);
  // A target who serves somebody is fought for against his master, in an arrest as in a rebellion.
  // Both fighters go in weakened by their own retainers.
  const opponent = master ?? target;
  const rules = { own: weakened(player), other: weakened(opponent), seconds: globalParam().SLAVEPVPTIMELIMIT };
  const { win, battlePlayerResult } = challenge(player, opponent, rules);
  // Replaces an earlier fight that was not finished. The master's id is kept to notice a change of
  // hands before the result is claimed.
  player.retinue.fight = { isArrest, targetId: target.id, masterId: master?.id ?? 0, win };
  return { player: battlePlayerResult, canWin: win };
}

/** The duel has decided, whatever the client says. */
function finish(player: Player, target: Player, isArrest: boolean): Fight {
  const { fight } = player.retinue;
  // Without a pending fight targetId is undefined and fails the first comparison, so this also
  // covers a result asked for without a duel. An arrest cannot be finished as a rebellion, nor the
  // other way round.
  if (fight?.targetId !== target.id || fight.isArrest !== isArrest) return refuse(ErrorCode.failed);
  // If the target was freed or captured by another since the duel, its result no longer applies.
  if (fight.masterId !== (masterOf(target)?.id ?? 0)) refuse(ErrorCode.opponentGone);
  // Cleared before the result is handed on, so one duel cannot be claimed twice.
  player.retinue.fight = undefined;
  return fight;
}

/**
 * Turns the code of an objection into a refusal; 0 lets the target through.
 */
function prey(hunter: Player, id: bigint | undefined): Player {
  const target = playerOf(hunter, id);
  const code = objection(hunter, target);
  return code ? refuse(code) : target;
}

serve(commands[9], (player, { value }) => begin(player, prey(player, value), true));

serve(commands[10], (player, { playerId }) => {
  // Checked again and not only when the duel began, because the hunter may have filled his places
  // since, or the target may have come under protection.
  const target = prey(player, playerId);
  const { win } = finish(player, target, true);
  settleArrest(player, target, win);
  // Told after settleArrest, so the remark comes from the new bond and is empty.
  return win ? tellRetainer(target) : {};
});

serve(commands[12], (player, { value }) => {
  const retainer = playerOf(player, value);
  const master = masterOf(retainer);
  // The player may be the retainer himself or someone helping him, but not the master. Somebody
  // who serves nobody has no one to be freed from.
  if (!master || master === player) refuse(ErrorCode.opponentGone);
  return begin(player, retainer, false);
});

serve(commands[13], (player, { playerId }) => {
  const retainer = playerOf(player, playerId);
  // Needs no test for a master of its own: the duel could begin only against one, and finish
  // refuses when he has changed since.
  const { win } = finish(player, retainer, false);
  settleRebellion(player, retainer, win);
  return { value: win };
});
