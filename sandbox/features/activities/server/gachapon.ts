// Each player has a wheel of his own, which starts afresh with every round. Only the news of limited wins is shared.
import { FunctionOpenEnum as Feature, ShopEnum } from "../../../../src/config/enums.ts";
import { LuckyGachaponEnum as Kind } from "../../../../src/config/openEnums.ts";
import { gachaponCommands as commands } from "../../../../src/net/commands/activities.ts";
import type { LuckyGachaponDto, LuckyGachaponRollDto } from "../../../../src/net/messages/activities.ts";
import type { MissionItemDto } from "../../../../src/net/messages/common.ts";
import {
  activity,
  ErrorCode,
  grant,
  MINUTE,
  onDeed,
  onLogout,
  type Player,
  PlayerPart,
  perform,
  playerPart,
  push,
  Reason,
  refuse,
  routine,
  rowOf,
  rowsOf,
  SharedPart,
  serve,
  sharedPart,
  type TableRow,
  take,
  townShare,
  veteranShare,
} from "../../../server/index.ts";
import { countOf, doneBefore, MissionError, progressOf, targetOf } from "../../missions/progress.ts";
import { capsuleCoins } from "../rows/gachapon.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly gachapon: Gachapon;
  }
}
declare module "../../../server/town/Town.ts" {
  interface Town {
    readonly gachaponNews: GachaponNews;
  }
}

type Slot = TableRow<"LuckyGachaponReward">;
type Task = TableRow<"LuckyGachaponMission">;

const MOST_ROLLS = 10;
/** When both guarantees fall due at once, the big prize comes first. */
const GUARANTEED = [Kind.LIMIT_COUNT_1, Kind.LIMIT_COUNT];

/**
 * The table holds the rows of both plans, so whatever deals with one round has to go through these
 * filters.
 */
const slotsOf = (plan: number): Slot[] => rowsOf("LuckyGachaponReward").filter((slot) => slot.plan === plan);
const tasksOf = (plan: number): Task[] => rowsOf("LuckyGachaponMission").filter((task) => task.plan === plan);

/** Who has the window open. That ends with the connection, so it isn't kept. */
const watchers = new WeakSet<Player>();

/**
 * The town's latest limited wins, oldest first. They are kept for whoever opens the wheel later
 * and pushed at once to those who have it open.
 */
class GachaponNews extends SharedPart {
  rolls: LuckyGachaponRollDto[] = [];

  add(roll: LuckyGachaponRollDto): void {
    // With ten already there, an eleventh pushes out the oldest.
    this.rolls = [...this.rolls, roll].slice(-MOST_ROLLS);
    for (const player of this.town.connected) if (watchers.has(player)) push(player, commands[51], roll);
  }
}
sharedPart("gachaponNews", GachaponNews);

/**
 * One player's wheel. A round starts with begin, draw moves the counters, and tell reports them.
 * The picks and knowsTasks are left alone by begin, while the rest starts over.
 */
class Gachapon extends PlayerPart {
  /** By the big prize's row. They outlast the round. */
  picks = new Map<number, number>();
  /** Draws since the last win of each guaranteed kind. */
  misses = new Map<number, number>();
  /**
   * By slot, and held against the slot's limitCount when the next draw is made.
   */
  wins = new Map<number, number>();
  draws = 0;
  claimedSteps: number[] = [];
  claimedTasks: number[] = [];
  /** What had been done when the round began, by task. */
  before = new Map<number, number>();
  /** Only who has been told of his tasks hears of their progress. */
  knowsTasks = false;

  /**
   * The order inside doesn't matter, but a counter added to the class has to be reset here as
   * well, or it would run on into the next round.
   */
  begin(plan: number): void {
    this.misses.clear();
    this.wins.clear();
    this.draws = 0;
    this.claimedSteps = [];
    this.claimedTasks = [];
    // A new map rather than an update, so that it holds the tasks of this plan alone. The deed
    // handler relies on that to pass over the other plan's tasks.
    this.before = new Map(tasksOf(plan).map((task) => [task.id, doneBefore(this.player, task)]));
    watchers.delete(this.player);
  }

  /**
   * Picks the slots still to be had, narrows them to a guaranteed kind if one is due, then rolls
   * by weight and books the win. It must run once for each capsule, since every draw changes what
   * the next may give.
   */
  draw(plan: number): Slot {
    // A slot without a limitCount can be won any number of times. Normal and rare slots have none,
    // so something is left however often the player draws.
    const left = slotsOf(plan).filter(({ id, limitCount }) => !limitCount || (this.wins.get(id) ?? 0) < limitCount);
    // Counted before the test, so with a floor of 30 the thirtieth draw without a win is the sure
    // one, not the one after it.
    for (const kind of GUARANTEED) this.misses.set(kind, (this.misses.get(kind) ?? 0) + 1);
    // A kind whose slots have all been won out gives an empty list and is passed over, so a
    // sold-out big prize can't block the scarce ones. If nothing is due, the roll is among all
    // that is left.
    const due = GUARANTEED.map((kind) =>
      left.filter(({ type, floor }) => type === kind && this.misses.get(kind)! >= floor),
    ).find((slots) => slots.length > 0);
    // Weights count against what remains: once the big prize is gone, a full set of the others
    // adds up to 9980 instead of 10,000.
    const won = this.player.dice.weighted(due ?? left, ({ weight }) => weight);
    // A lucky win resets the counter just as a sure one does, and only that of its own kind. If
    // both fall due on one draw, the big prize is given and the scarce one stays due for the next.
    if (GUARANTEED.includes(won.type)) this.misses.set(won.type, 0);
    this.wins.set(won.id, (this.wins.get(won.id) ?? 0) + 1);
    this.draws++;
    return won;
  }

  /**
   * The big prize has no reward of its own, so the player's pick decides, or the first option if
   * he made none. The pick is read at the time of the call.
   */
  prizeOf({ id, reward, selectRewards }: Slot) {
    return reward ?? selectRewards[this.picks.get(id) ?? 0]!;
  }

  /**
   * FINISH means ready to be claimed and REWARD already claimed, which wins over the count.
   */
  stateOf(task: Task): MissionItemDto {
    const count = countOf(this.player, task, this.before.get(task.id));
    const open = count >= targetOf(task) ? "FINISH" : "ACCEPT";
    return { missionId: task.id, status: this.claimedTasks.includes(task.id) ? "REWARD" : open, count: BigInt(count) };
  }

  statesOf(tasks: readonly Task[]) {
    return { itemMap: new Map(tasks.map((task) => [task.id, this.stateOf(task)])) };
  }

  /** With all zeros, since the client keeps what an answer leaves out. */
  tell(plan: number): LuckyGachaponDto {
    return {
      selectIdxMap: this.picks,
      floorCountMap: new Map(GUARANTEED.map((kind) => [kind, this.misses.get(kind) ?? 0])),
      countMap: new Map(slotsOf(plan).map(({ id }) => [id, this.wins.get(id) ?? 0])),
      accumulateCount: this.draws,
      accumulateReceived: this.claimedSteps,
      missionItemMapInfo: this.statesOf(tasksOf(plan)),
      rollMsgs: this.player.town.gachaponNews.rolls,
    };
  }
}
playerPart("gachapon", Gachapon);

/**
 * The plans must be those the tables have rows for, as the plan of the round selects slots, steps
 * and tasks.
 */
export const gachaponRounds = activity({
  type: "OPERATE",
  id: Feature.LUCKY_GACHAPON,
  days: 7,
  plans: [1, 2],
  onRound({ gachapon, shop }, { plan }) {
    gachapon.begin(plan);
    // The packs are limited FOREVER, so renewing their shop with the round is what gives a player
    // his purchases back.
    shop.renew(({ belongShopId }) => belongShopId === ShopEnum.SHOP_211);
  },
});

// Asking for the wheel also switches on the pushes about tasks, which would mean nothing to a
// client that hasn't had the full list.
serve(commands[1], (player) => {
  const { plan } = gachaponRounds.during(player);
  player.gachapon.knowsTasks = true;
  return player.gachapon.tell(plan);
});

serve(commands[2], (player, { value: count }) => {
  const { plan } = gachaponRounds.during(player);
  const { gachapon, role, town } = player;
  if (count !== 1 && count !== 10) refuse(ErrorCode.failed);
  // Paid before the first draw, so that a refusal here leaves the counters and limits as they
  // were.
  take(player, [capsuleCoins(count)], Reason.LUCKY_GACHAPON_DRAW);
  // Drawn one after another: with 25 misses on the scarce kind, the fifth of ten becomes sure if
  // none came before and the big prize isn't due. Prizes keep the order of the slots, so cfgIds
  // and propResults match by index.
  const won = Array.from({ length: count }, () => gachapon.draw(plan));
  const prizes = won.map((slot) => gachapon.prizeOf(slot));
  // Without a reason: the client shows them when its light has stopped.
  grant(player, prizes);
  // Both guaranteed kinds have a limitCount, so the big prize makes the news as well.
  for (const slot of won.filter(({ limitCount }) => limitCount > 0)) {
    town.gachaponNews.add({ playerName: role.name, itemId: gachapon.prizeOf(slot).itemId });
  }
  const propResults = prizes.map(({ itemId, itemCount }) => ({ itemId, itemCount: BigInt(itemCount) }));
  return { ...gachapon.tell(plan), cfgIds: won.map(({ id }) => id), propResults };
});

// Also after its round: the end closes the window, which sends the pick.
serve(commands[3], ({ gachapon }, { values: [rowId = 0, index = 0] }) => {
  // An index beyond the options finds nothing and is refused. Values left out count as 0.
  if (!rowOf("LuckyGachaponReward", rowId).selectRewards[index]) refuse(ErrorCode.failed);
  // Choosing the first option without an earlier pick stores nothing, since a missing pick reads
  // as 0 anyway.
  if (index !== (gachapon.picks.get(rowId) ?? 0)) gachapon.picks.set(rowId, index);
  return { value: true };
});

serve(commands[4], (player, { value: id }) => {
  const { plan } = gachaponRounds.during(player);
  const { gachapon } = player;
  const step = rowOf("LuckyGachaponCountReward", id);
  if (gachapon.claimedSteps.includes(id)) refuse(ErrorCode.alreadyClaimed);
  // The id may name a row of the other plan, hence the first test. Draws aren't spent: after 30 of
  // them, the steps for 10 and 30 can both be claimed, once each.
  if (step.plan !== plan || gachapon.draws < step.count) refuse(ErrorCode.notClaimable);
  gachapon.claimedSteps.push(id);
  grant(player, [step.reward], Reason.LUCKY_GACHAPON_COUNT);
  return { value: true };
});

serve(commands[5], (player, { value: id }) => {
  const { plan } = gachaponRounds.during(player);
  const { gachapon } = player;
  const task = rowOf("LuckyGachaponMission", id);
  if (gachapon.claimedTasks.includes(id)) refuse(ErrorCode.alreadyClaimed);
  if (task.plan !== plan || gachapon.stateOf(task).status !== "FINISH") refuse(MissionError.missionNotDone);
  gachapon.claimedTasks.push(id);
  grant(player, [task.reward], Reason.LUCKY_GACHAPON_MISSION);
  return { value: true };
});

serve(commands[6], (player) => {
  watchers.add(player);
  return { value: true };
});
serve(commands[7], (player) => {
  watchers.delete(player);
  return { value: true };
});
// Without this, a player who left with the window open would still count as watching when he comes
// back on the same object.
onLogout((player) => void watchers.delete(player));

// Pushes the tasks a deed has moved, up to and including the deed that finishes them. Progress
// already contains the deed, so its count is taken off to see where the task stood before.
onDeed((player, { deed, count }) => {
  if (!player.client || !player.gachapon.knowsTasks) return;
  const { gachapon } = player;
  // Target 20, 100 done before the round, and a deed of 3 that brings the total to 121: it stood
  // at 18, so the client hears of it. At the next deed it stands at 21 and nothing is sent.
  const wasUnfinished = (task: Task): boolean =>
    progressOf(player, task) - count - (gachapon.before.get(task.id) ?? 0) < targetOf(task);
  const moved = rowsOf("LuckyGachaponMission").filter(
    (task) => task.logicId === deed && gachapon.before.has(task.id) && wasUnfinished(task),
  );
  if (moved.length > 0) push(player, commands[50], gachapon.statesOf(moved));
});

// Goes through the same command as a player's draw, so the ten coins granted first are what pays
// for it.
routine("gachapon", MINUTE, (townsman) => {
  grant(townsman, [capsuleCoins(10)]);
  perform(townsman, commands[2], { value: 10 });
});

// Shows wins of the last three of the folk, paired with the first three scarce slots by index.
// Taking more of them needs as many scarce rows.
townShare("gachapon news", ({ gachaponNews, folk }) => {
  const scarce = rowsOf("LuckyGachaponReward").filter(({ type }) => type === Kind.LIMIT_COUNT);
  gachaponNews.rolls = folk
    .slice(-3)
    .map(({ role }, index) => ({ playerName: role.name, itemId: scarce[index]!.reward!.itemId }));
});

// Puts a player in the middle of a round: 12 draws make the step for 10 claimable, and leave 18 to
// a sure scarce prize and 138 to the big one.
veteranShare(
  "gachapon",
  (player) => {
    const { gachapon } = player;
    const { plan } = gachaponRounds.during(player);
    const [first] = tasksOf(plan);
    grant(player, [capsuleCoins(45)]);
    gachapon.draws = 12;
    gachapon.misses = new Map(GUARANTEED.map((kind) => [kind, gachapon.draws]));
    // Lowering a baseline has the effect of having done more. The first task is lowered by its
    // whole target and so is ready to claim, while the others start from nothing.
    gachapon.before = new Map(
      tasksOf(plan).map((task) => [task.id, doneBefore(player, task) - (task === first ? targetOf(task) : 0)]),
    );
  },
  // What the other shares have him do doesn't count for the tasks.
  { late: true },
);
