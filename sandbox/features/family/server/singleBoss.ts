// The boss that a member fights alone or with one assistant, and the boxes that this wins for the whole family.
import { SingleBossBoxType } from "../../../../src/config/openEnums.ts";
import { familyCommands as commands } from "../../../../src/net/commands/family.ts";
import type { FamilySingleBossBoxLog } from "../../../../src/net/messages/family.ts";
import {
  Deed,
  daysBetween,
  did,
  ErrorCode,
  every,
  findRow,
  globalParam,
  grant,
  grantQuietly,
  item,
  MINUTE,
  onLogout,
  other,
  type Player,
  PlayerPart,
  perform,
  playerPart,
  push,
  Reason,
  refuse,
  rowOf,
  rowsOf,
  SECOND,
  SharedPart,
  serve,
  sharedPart,
  townEvery,
  veteranShare,
} from "../../../server/index.ts";
import { boardOf } from "../../rank/boards.ts";
import { bossHp, listed, usualDamage } from "./bosses.ts";
import { familyOf, familyShows, listenersOf, membersOf } from "./families.ts";
import { addActivity } from "./life.ts";
import { onLeaveFamily } from "./membership.ts";
import { amongKin } from "./townsfolk.ts";

declare module "../../../server/town/Town.ts" {
  interface Town {
    readonly spoils: Spoils;
  }
}
declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly hunt: Hunt;
  }
}

/**
 * Recovery stops at this number, and a new player starts with it.
 */
const TRIES = 3;
const LOG_LENGTH = 30;
const ACTIVITY_POINTS = 10;
const FIGHT_TIME = 40 * SECOND;

/** What each family has won today. */
class Spoils extends SharedPart {
  readonly byFamily = new Map<number, { boxes: Map<number, number>; log: FamilySingleBossBoxLog[] }>();

  /**
   * The entry is made on first use and then handed out itself, not a copy, so what `pay` adds to
   * it stays with the family.
   */
  of(familyId: number) {
    if (!this.byFamily.has(familyId)) this.byFamily.set(familyId, { boxes: new Map(), log: [] });
    return this.byFamily.get(familyId)!;
  }
}
sharedPart("spoils", Spoils);

class Hunt extends PlayerPart {
  tries = TRIES;
  /** A date; 0 while no try is missing. */
  startRecover = 0;
  /** In his present family. */
  best = 0n;
  /** From a challenge until its finish. */
  isFighting = false;
  /**
   * The id of the member who helps in the present fight, or 0 for none. `busyAround` and
   * `tellAssist` both rely on 0 meaning nobody.
   */
  assistantId = 0;
  /** Today's. */
  assistsGiven = 0;
  /**
   * How many boxes of each kind this member has taken, to be compared with the family's total in
   * `Spoils`.
   */
  readonly boxesTaken = new Map<number, number>();

  /** Those that have come back meanwhile are counted in; on the day of joining there is none. */
  triesNow(): number {
    const { clock, kin } = this.player;
    const pause = globalParam().familySingleBossRecover * SECOND;
    // One try comes back per pause, and the start moves on by whole pauses so that a begun one
    // isn't lost. With 0 tries and 2.5 pauses gone, two turns give 2 tries and a start two pauses
    // later, with half a pause already served. Reaching 3 sets the start to 0, which ends the
    // loop.
    while (this.startRecover && this.startRecover + pause <= clock.date()) {
      this.startRecover = ++this.tries < TRIES ? this.startRecover + pause : 0;
    }
    return daysBetween(kin.joinTime, clock.date()) > 0 ? this.tries : 0;
  }
}
playerPart("hunt", Hunt);

/**
 * The empty array makes `flatMap` drop members without an assistant, whose id is 0.
 */
const busyAround = (player: Player): number[] =>
  membersOf(player.town, familyOf(player)).flatMap(({ hunt }) => hunt.assistantId || []);

const boardFor = (player: Player) => boardOf(player, membersOf(player.town, familyOf(player)), ({ hunt }) => hunt.best);

/**
 * Sub-command 93 says that the assistant is taken, 94 that he is free again. The id is read from
 * the hunt, so it must be set before the first message and cleared after the second.
 */
function tellAssist({ town, kin: { family }, hunt: { assistantId } }: Player, sub: 93 | 94): void {
  if (!family || !assistantId) return;
  for (const listener of listenersOf(town, family)) push(listener, commands[sub], { values: [BigInt(assistantId)] });
}

function freeAssistant(player: Player): void {
  tellAssist(player, 94);
  player.hunt.assistantId = 0;
}

function endFight(player: Player): void {
  freeAssistant(player);
  player.hunt.isFighting = false;
}

familyShows({
  // `triesNow` has to be read before `startRecover`, because it also moves that date on. In the
  // other order the tries would be sent with an outdated start.
  userInfo: ({ hunt, kin }) => ({
    singleBossInfo: {
      joinFamilyTime: BigInt(kin.joinTime),
      singleBossCount: hunt.triesNow(),
      startRecover: BigInt(hunt.startRecover),
      boxRewardCount: new Map(hunt.boxesTaken),
      highestDamage: hunt.best,
    },
  }),
  member: ({ hunt }) => ({ singleBossAssistCount: hunt.assistsGiven }),
});

serve(commands[29], (player) => {
  const { boxes, log } = player.town.spoils.of(familyOf(player).id);
  return { boxCount: boxes, boxLogs: log, self: boardFor(player).self, assistPlayer: busyAround(player).map(BigInt) };
});

serve(commands[30], (player, { value: kind }) => {
  const { id, level } = familyOf(player);
  const { boxesTaken } = player.hunt;
  // Boxes aren't taken out of the family's total; each member counts up to it by himself. If the
  // family has won 3 of a kind, a member who took 2 may take his third, and a fourth isn't
  // claimable yet. The family's level sets a second limit, in a list that starts with kind 1.
  const count = (boxesTaken.get(kind) ?? 0) + 1;
  if (count > (player.town.spoils.of(id).boxes.get(kind) ?? 0)) refuse(ErrorCode.notClaimable);
  if (count > (rowOf("FamilyUpGrade", level).singleBossBox[kind - 1] ?? 0)) refuse(ErrorCode.usedUp);
  const { familySingleBossBoxAdvance: advanced, familySingleBossBoxGeneral: general } = globalParam();
  const contents = rowOf("Reward", kind === SingleBossBoxType.ADVANCE ? advanced : general).rewardData.map(
    (entry) => entry.item,
  );
  boxesTaken.set(kind, count);
  grant(player, contents, Reason.SINGLE_BOSS_BOX_FAMILY);
  return { boxRewardCount: boxesTaken, rewards: listed(contents) };
});

serve(commands[31], boardFor);

serve(commands[32], (player, { values: [assistantId] }) => {
  const { members } = familyOf(player);
  // A try must be there, but starting doesn't use it up; the finish does.
  if (player.hunt.triesNow() === 0) refuse(ErrorCode.usedUp);
  // A fight left unfinished is closed first. Otherwise its assistant would still count as busy and
  // couldn't be chosen again by the same player.
  endFight(player);
  if (assistantId) {
    const assistant = other(player, assistantId);
    if (assistant === player || !members.has(assistant.id)) refuse(ErrorCode.playerMissing);
    if (assistant.hunt.assistsGiven >= globalParam().familySingleBossAssistFight) refuse(ErrorCode.usedUp);
    if (busyAround(player).includes(assistant.id)) refuse(ErrorCode.opponentBusy);
    // Set before the message, which takes the id from here.
    player.hunt.assistantId = assistant.id;
    tellAssist(player, 93);
  }
  player.hunt.isFighting = true;
  return { value: true };
});

/** Pays the levels that were passed, and adds their boxes to the family's. */
function pay(player: Player, damage: bigint, passed: number) {
  // `passed` is the last level beaten. An `endLv` of 4 means that the fight stopped on level 3, so
  // `passed` is 2 and the rows 1 and 2 pay. With 0 or less no row matches, and the rewards are
  // empty.
  const spoils = player.town.spoils.of(familyOf(player).id);
  const [sums, boxCount] = [new Map<number, number>(), new Map<number, number>()];
  const add = (counts: Map<number, number>, key: number, count: number) =>
    counts.set(key, (counts.get(key) ?? 0) + count);
  for (const { fixedReward, boxReward } of rowsOf("FamilySingleBoss").filter(({ id }) => id <= passed)) {
    for (const { itemId, itemCount } of fixedReward) add(sums, itemId, Number(itemCount));
    // Boxes are counted twice: for this fight, which goes into the log, and for the family's total
    // of the day, from which the members claim.
    for (const [kind, count] of boxReward) for (const counts of [boxCount, spoils.boxes]) add(counts, kind, count);
  }
  // A fight without boxes leaves no entry. The newest entries stand last, so at 30 the next one
  // pushes out the oldest.
  if (boxCount.size > 0)
    spoils.log = [...spoils.log, { player: BigInt(player.id), damage, boxCount }].slice(-LOG_LENGTH);
  const rewards = [...sums].map(([itemId, count]) => item(itemId, count));
  grantQuietly(player, rewards, Reason.SINGLE_BOSS_FINISH_FAMILY);
  return listed(rewards);
}

serve(commands[33], (player, { damage, endLv, ifRun }) => {
  const { hunt, town, clock } = player;
  if (!hunt.isFighting || damage < 0n) refuse(ErrorCode.failed);
  // The assistant must be looked up before `endFight` sets his id to 0.
  const assistant = town.players.get(hunt.assistantId);
  endFight(player);
  // Tries that came back are counted in before one is taken off. This may set the start to 0, so
  // the next step must follow: it begins a new pause if none is running and leaves a running one
  // alone. From 3 tries the result is 2, with recovery starting now.
  hunt.tries = hunt.triesNow() - 1;
  hunt.startRecover ||= clock.date();
  // Running away costs the try but pays nothing, and the assistant's help isn't counted either.
  if (ifRun) return { highestDamage: hunt.best };
  if (assistant) {
    assistant.hunt.assistsGiven++;
    grantQuietly(assistant, globalParam().familySingleBossAssistReward, Reason.SINGLE_BOSS_FINISH_FAMILY);
  }
  if (damage > hunt.best) hunt.best = damage;
  addActivity(player, ACTIVITY_POINTS);
  did(player, Deed.FAMILY_SINGLE_BOSS);
  // `endLv` is one more than the level that was still being fought.
  return { rewards: pay(player, damage, endLv - 2), highestDamage: hunt.best };
});

// The fight goes on through a lost connection, and its result still counts.
onLogout(freeAssistant);
// The best damage belongs to the family he leaves. Tries and boxes taken aren't touched here, so
// leaving doesn't renew them.
onLeaveFamily((player) => {
  endFight(player);
  player.hunt.best = 0n;
});
// The boxes taken and the family's totals must both start again with the day. If old counts of
// taken boxes stayed, a member would have to wait until the family had won more than that before
// claiming one.
every("day", ({ hunt }) => {
  hunt.assistsGiven = 0;
  hunt.boxesTaken.clear();
});
townEvery("day", ({ spoils }) => spoils.byFamily.clear());

// The townsfolk

function finishAsUsual(townsman: Player): void {
  // Takes the bosses' strength off the damage, level by level. Were the first two to have 100 and
  // 200, a damage of 250 would beat the first and stop on level 2, so `endLv` is 3 and one level
  // is paid. The last row isn't subtracted: whoever gets there is still fighting it.
  const damage = usualDamage(townsman);
  let level = 1;
  for (let rest = damage; findRow("FamilySingleBoss", level + 1); level++) {
    rest -= bossHp("FamilySingleBoss", level);
    if (rest < 0) break;
  }
  perform(townsman, commands[33], { damage: BigInt(damage), startLv: 1, endLv: level + 1 });
}

amongKin("family hunt", 3 * MINUTE, (townsman) => {
  const { town, dice } = townsman;
  const mate = dice.pick(membersOf(town, familyOf(townsman)));
  // Whoever picks himself fights alone. If the chosen mate is refused, being busy or out of
  // assists, the turn ends here and no finish is scheduled.
  perform(townsman, commands[32], { values: mate === townsman ? [] : [BigInt(mate.id)] });
  townsman.later(FIGHT_TIME, () => town.tryTo(() => finishAsUsual(townsman)));
});

veteranShare(
  "family hunt",
  (veteran) => {
    const { town, kin } = veteran;
    if (!kin.family) return;
    // The first townsman gets his assists used up, so choosing him as assistant is refused. Of the
    // others, every second one plays a whole fight, which fills the family's boxes and log through
    // the usual commands. One hunter's refusal doesn't stop the next.
    const [resting, ...hunters] = membersOf(town, kin.family).filter(({ isTownsman }) => isTownsman);
    if (resting) resting.hunt.assistsGiven = globalParam().familySingleBossAssistFight;
    for (const hunter of hunters.filter((_, index) => index % 2 === 0)) {
      town.tryTo(() => {
        perform(hunter, commands[32]);
        finishAsUsual(hunter);
      });
    }
    // Half of his usual damage, set directly and so without boxes, log entry or a used try.
    veteran.hunt.best = BigInt(usualDamage(veteran)) / 2n;
  },
  { late: true },
);
