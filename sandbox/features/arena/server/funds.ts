// The funds of arena and ladder. Only purchases and claims are kept: all else follows from the points in the backpack.
import { FunctionOpenEnum as Feature, GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { ClaimState } from "../../../../src/game/common/tracks/ClaimState.ts";
import { fundCommands } from "../../../../src/net/commands/funds.ts";
import {
  activity,
  daysBetween,
  ErrorCode,
  globalParam,
  grant,
  item,
  onItemCount,
  type Player,
  PlayerPart,
  playerPart,
  push,
  Reason,
  refuse,
  rowsOf,
  serve,
  type TableRow,
  times,
  veteranShare,
  withdraw,
} from "../../../server/index.ts";
import { onSold } from "../../shop/server/sale.ts";
import { ARENA_GRADES, PLANS } from "../rows/funds.ts";

/**
 * Makes the two parts registered below known to the type checker.
 */
declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly warriorFund: WarriorFund;
    readonly knightFund: KnightFund;
  }
}

/**
 * The arena's grades have no plan, so the shared code does without it and both tables fit.
 */
type Grade = Omit<TableRow<"FundCrossArenaReward">, "plan">;
type Side = "base" | "extra";
const SIDES = ["base", "extra"] as const;

/**
 * What both funds share. A subclass says through terms which points count, which grades they reach
 * and what a box costs and holds. The state of a grade is worked out from this whenever it is
 * asked for, so new points need no bookkeeping here.
 */
abstract class Fund extends PlayerPart {
  /** The steps of the purchase. */
  bought: number[] = [];
  /**
   * Ids of the grades already paid, kept apart for the two sides since each is claimed by itself.
   */
  claimed = { base: new Set<number>(), extra: new Set<number>() };
  boxesClaimed = 0;

  abstract terms(): { pointsId: number; grades: Grade[]; boxSize: number; boxReward: Grade["baseReward"] };

  /**
   * The backpack counts in bigint, while the sums below need plain numbers.
   */
  points(): number {
    return Number(this.player.backpack.count(this.terms().pointsId));
  }

  statuses() {
    return this.terms().grades.map((grade) => ({
      configId: grade.id,
      baseStatus: this.stateOf(grade, "base"),
      extraStatus: this.stateOf(grade, "extra"),
    }));
  }

  /**
   * Points past the last grade fill boxes. With a last need of 600, a boxSize of 50, 720 points
   * and one box claimed, 120 lie beyond: two boxes are full, one is still due, and 20 points are
   * in the next. Below the last grade both numbers are 0.
   */
  overflow() {
    const { grades, boxSize } = this.terms();
    const beyond = Math.max(0, this.points() - (grades.at(-1)?.need ?? 0));
    return {
      overflowCount: Math.max(0, Math.floor(beyond / boxSize) - this.boxesClaimed),
      overflowProgress: beyond % boxSize,
    };
  }

  /**
   * An unknown grade, one not reached and one already claimed all yield no rewards, and pay
   * refuses them alike.
   */
  claim(gradeId: number, side: Side, reason: Reason) {
    return this.pay(this.takeGrades([side], gradeId), reason);
  }
  /**
   * Gathers both sides and the boxes into one payment, so it is refused only if none of them has
   * anything due.
   */
  claimAll(reason: Reason) {
    return this.pay([...this.takeGrades(SIDES), ...this.takeBoxes()], reason);
  }
  /**
   * The answer is worked out after the payment, so it shows the boxes as claimed.
   */
  claimBoxes(reason: Reason) {
    this.pay(this.takeBoxes(), reason);
    return this.overflow();
  }

  /**
   * Claimed goes before all else. The extra side also needs a purchase, and the first one opens it
   * for every grade reached.
   */
  private stateOf({ id, need }: Grade, side: Side): ClaimState {
    if (this.claimed[side].has(id)) return ClaimState.CLAIMED;
    return this.points() >= need && (side === "base" || this.bought.length > 0)
      ? ClaimState.CLAIMABLE
      : ClaimState.NOT_YET;
  }

  /**
   * Marks the due grades as claimed and returns their rewards without granting them, so the caller
   * has to pass the result to pay. Without an id it goes through all grades.
   */
  private takeGrades(sides: readonly Side[], only?: number) {
    const grades = this.terms().grades.filter(({ id }) => only === undefined || id === only);
    return sides.flatMap((side) => {
      const due = grades.filter((grade) => this.stateOf(grade, side) === ClaimState.CLAIMABLE);
      for (const { id } of due) this.claimed[side].add(id);
      return due.flatMap((grade) => grade[`${side}Reward`]);
    });
  }

  /**
   * Like takeGrades, it books first and leaves the granting to pay. Several full boxes are taken
   * at once.
   */
  private takeBoxes() {
    const { overflowCount } = this.overflow();
    this.boxesClaimed += overflowCount;
    return overflowCount > 0 ? times(this.terms().boxReward, overflowCount) : [];
  }

  /**
   * The single way out for rewards. An empty list means that nothing was due.
   */
  private pay(rewards: Parameters<typeof grant>[1], reason: Reason) {
    if (rewards.length === 0) refuse(ErrorCode.notClaimable);
    grant(this.player, rewards, reason);
    return { value: true };
  }
}

// The arena's

class WarriorFund extends Fund {
  /**
   * Renames the grade of a row to need, which is what the shared code compares points with.
   */
  terms() {
    const { fundArenaOverflowScore: boxSize, fundArenaOverflowReward: boxReward } = globalParam();
    const grades = rowsOf("FundRewardConfig").flatMap((row) =>
      row.type === ARENA_GRADES ? { ...row, need: row.grade } : [],
    );
    return { pointsId: Id.WARRIOR_POINTS, grades, boxSize, boxReward };
  }
  tell() {
    return { buy: this.bought.length > 0, itemStatus: this.statuses(), ...this.overflow() };
  }
}
playerPart("warriorFund", WarriorFund);

serve(fundCommands[9], ({ warriorFund }) => warriorFund.tell());
serve(fundCommands[10], ({ warriorFund }, { value }) => warriorFund.claim(value, "base", Reason.FUND_ARENA));
serve(fundCommands[11], ({ warriorFund }, { value }) => warriorFund.claim(value, "extra", Reason.FUND_ARENA));
serve(fundCommands[12], ({ warriorFund }) => warriorFund.claimAll(Reason.FUND_ARENA));
serve(fundCommands[17], ({ warriorFund }) => warriorFund.claimBoxes(Reason.FUND_ARENA_OVERFLOW));

// Sees every sale and passes over those of other goods. The fund has one step, so a second
// purchase or a count of two is refused, and the client then gets the whole fund anew.
onSold((player, { goods, count }) => {
  if (goods.id !== globalParam().fundShopGoodArena) return;
  const fund = player.warriorFund;
  if (fund.bought.length + count > 1) refuse(ErrorCode.soldOut);
  fund.bought.push(1);
  push(player, fundCommands[52], fund.tell());
});

// The ladder's

class KnightFund extends Fund {
  /**
   * The plan of the current round, which picks the grades in terms. A new round sets it.
   */
  plan = 1;

  terms() {
    const { fundCrossArenaOverflowScore: boxSize, fundCrossArenaOverflowReward: boxReward } = globalParam();
    const grades = rowsOf("FundCrossArenaReward").filter(({ plan }) => plan === this.plan);
    return { pointsId: Id.KNIGHT_POINTS, grades, boxSize, boxReward };
  }
  tell() {
    return { plan: this.plan, buyIds: this.bought, statusList: this.statuses(), ...this.overflow() };
  }
}
playerPart("knightFund", KnightFund);

/** Its rounds count from the day of the player's placement. */
export const knightRounds = activity({
  type: "SELF",
  id: Feature.FUND_ARENA_CROSS,
  days: 14,
  plans: PLANS,
  // Townsfolk have no rounds of this fund.
  from: (player) => (player.isTownsman ? undefined : player.ladder.placedAt),
  // Everything kept for the round before is dropped, purchases included. That happens before the
  // withdrawal, so whatever reacts to the lost points finds the new round's state.
  onRound(player, { plan, index }) {
    const fund = player.knightFund;
    Object.assign(fund, { plan, bought: [], claimed: { base: new Set(), extra: new Set() }, boxesClaimed: 0 });
    // The points of the placement battles count for the first round.
    if (index > 0 && fund.points() > 0)
      withdraw(player, [item(Id.KNIGHT_POINTS, fund.points())], Reason.FUND_CROSS_ARENA_RESET);
  },
});

/**
 * All commands of this fund pass through here, so that the round is looked at before the fund is
 * read. To read the fund first could show the round before.
 */
function running(player: Player): KnightFund {
  knightRounds.during(player);
  return player.knightFund;
}

serve(fundCommands[13], (player) => running(player).tell());
serve(fundCommands[14], (player, { value }) => running(player).claim(value, "base", Reason.FUND_CROSS_ARENA));
serve(fundCommands[15], (player, { value }) => running(player).claim(value, "extra", Reason.FUND_CROSS_ARENA));
serve(fundCommands[16], (player) => running(player).claimAll(Reason.FUND_CROSS_ARENA));
serve(fundCommands[22], (player) => running(player).claimBoxes(Reason.FUND_CROSS_ARENA));

// Days count from 1, so the day on which the round begins is day 1. The supplies are locked on
// that day, and later too as long as the first step hasn't been bought, because steps[0] is then
// the step expected. A repeated step is sold out, not locked.
onSold((player, { goods, count }) => {
  const steps = rowsOf("FundCrossArenaBuy");
  const step = steps.find(({ goodsId }) => goodsId === goods.id);
  if (!step) return;
  const day = daysBetween(knightRounds.during(player).beginTime, player.clock.date()) + 1;
  const fund = player.knightFund;
  if (count > 1 || fund.bought.includes(step.id)) refuse(ErrorCode.soldOut);
  if (day < step.buyDay || step.id !== steps[fund.bought.length]?.id) refuse(ErrorCode.locked);
  fund.bought.push(step.id);
  push(player, fundCommands[53], fund.tell());
});

// Both

/** Once a box is being filled, points change nothing else. */
const onlyFillsBoxes = (fund: Fund): boolean =>
  fund.overflow().overflowProgress > 0 && fund.claimed.base.size === fund.terms().grades.length;

// Keeps the client up to date when points change. The short message with the boxes will do once
// every base grade is claimed and a box is partly full. With the progress at exactly 0, the whole
// fund is sent. Knight points outside a round send nothing.
onItemCount((player, itemId) => {
  if (itemId === Id.WARRIOR_POINTS) {
    const fund = player.warriorFund;
    if (onlyFillsBoxes(fund)) push(player, fundCommands[54], fund.overflow());
    else push(player, fundCommands[52], fund.tell());
  } else if (itemId === Id.KNIGHT_POINTS && knightRounds.roundOf(player)) {
    const fund = player.knightFund;
    if (onlyFillsBoxes(fund)) push(player, fundCommands[56], fund.overflow());
    else push(player, fundCommands[53], fund.tell());
  }
});

veteranShare(
  "arena funds",
  (player) => {
    // Joining comes first, since the start of a round sets the plan and empties the claims that
    // are filled in below.
    knightRounds.join(player);
    // Each fund gets enough points for every grade, one full box and four tenths of the next. Two
    // base grades count as claimed, and the rest are left to claim.
    for (const fund of [player.warriorFund, player.knightFund]) {
      const { pointsId, grades, boxSize } = fund.terms();
      grant(player, [item(pointsId, grades.at(-1)!.need + 1.4 * boxSize)]);
      for (const { id } of grades.slice(0, 2)) fund.claimed.base.add(id);
    }
  },
  { late: true },
);
