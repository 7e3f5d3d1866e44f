// The two battle passes. Missions begin anew at midnight, all else with each round.
import { FunctionOpenEnum as Feature, ShopEnum } from "../../../../src/config/enums.ts";
import { ClaimState } from "../../../../src/game/common/tracks/ClaimState.ts";
import { passCardCommands } from "../../../../src/net/commands/funds.ts";
import type { MissionItemDto } from "../../../../src/net/messages/index.ts";
import {
  activity,
  ErrorCode,
  every,
  grant,
  onDeed,
  onLogin,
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
} from "../../../server/index.ts";
import { countToday, MissionError, targetOf } from "../../missions/progress.ts";
import { BOX_EXP, GRADE_EXP, GRADES, PLANS } from "../rows/passes.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly activePass: Pass;
    readonly farmPass: Pass;
  }
}

type Mission = TableRow<"ActivePassCardMission">;
type Grade = TableRow<"ActivePassCardGrade">;
/**
 * These are the names of the reward columns in the grade table and also the keys of `claimed`, so
 * one value picks both.
 */
type Side = "reward" | "specificReward";

const ROUND_DAYS = 28;

/**
 * `table` is the prefix of the three config tables. The order of `commands` matters: info, mission
 * claim, reward claim, box claim, and last the push of missions.
 */
const active = {
  part: "activePass",
  table: "Active",
  id: Feature.ACTIVE_PASS_CARD,
  shopId: ShopEnum.SHOP_213,
  delay: 0,
  commands: [1, 2, 3, 4, 50],
  reasons: { grade: Reason.ACTIVE_PASS_CARD_GRADE, box: Reason.ACTIVE_PASS_CARD_BOX },
} as const;
/**
 * Has the same shape as the other pass, so that `enter` can serve both. The delay of 28 / 2 = 14
 * days sets the two half a round apart.
 */
const farm = {
  part: "farmPass",
  table: "Farm",
  id: Feature.FARM_PASS_CARD,
  shopId: ShopEnum.SHOP_214,
  delay: ROUND_DAYS / 2,
  commands: [5, 6, 7, 8, 51],
  reasons: { grade: Reason.FARM_PASS_CARD_GRADE, box: Reason.FARM_PASS_CARD_BOX },
} as const;

/**
 * Holds the state and rules that both passes share; `kind` supplies the tables, commands and
 * reasons. Only experience, claims and opened boxes are kept, while grade, reward states and
 * waiting boxes are worked out at each question.
 */
abstract class Pass extends PlayerPart {
  plan = 1;
  /** All of this round: grade and boxes follow from it. */
  exp = 0;
  /**
   * Counts the boxes already paid in this round. `boxes` subtracts it from those filled, so it may
   * only grow until the next `begin`.
   */
  openedBoxes = 0;
  claimedMissions = new Set<number>();
  claimed = { reward: new Set<number>(), specificReward: new Set<number>() };
  /** The missions as the client knows them; empty until it has asked. */
  told = new Map<number, string>();

  protected abstract get kind(): typeof active | typeof farm;

  /**
   * Starts a round from nothing. The plan decides which rows count from here on, and renewing the
   * shop's records takes the purchase back, so the pass must be bought again.
   */
  begin(plan: number): void {
    this.plan = plan;
    this.exp = this.openedBoxes = 0;
    for (const claims of [this.claimedMissions, ...Object.values(this.claimed)]) claims.clear();
    this.player.shop.renew(({ belongShopId }) => belongShopId === this.kind.shopId);
  }

  /**
   * The rows must stand in rising order of grade, because `standing` pays for them one after the
   * other.
   */
  get grades(): Grade[] {
    return rowsOf(`${this.kind.table}PassCardGrade`).filter(({ plan }) => plan === this.plan);
  }
  get missions(): Mission[] {
    return rowsOf(`${this.kind.table}PassCardMission`).filter(({ plan }) => plan === this.plan);
  }
  get box(): TableRow<"ActivePassCardBox"> {
    return rowsOf(`${this.kind.table}PassCardBox`).find(({ plan }) => plan === this.plan) ?? refuse(ErrorCode.failed);
  }
  get isBought(): boolean {
    return Boolean(this.player.shop.records.get(this.box.shopGoodsId)?.buyCount);
  }

  /** `beyond` is the experience past the top grade. */
  get standing(): { grade: number; exp: number; beyond: number } {
    // Spends the experience grade by grade. With three grades of 100 each, 250 gives grade 2 with
    // 50 left towards the third, while 340 gives grade 3 with 40 beyond. An exact 100 already
    // reaches grade 1.
    let [grade, exp] = [0, this.exp];
    for (const row of this.grades) {
      if (exp < row.exp) return { grade, exp, beyond: 0 };
      exp -= row.exp;
      grade = row.grade;
    }
    return { grade, exp: 0, beyond: exp };
  }

  tell() {
    const { grade, exp } = this.standing;
    // `tellOf` also notes what it tells, and this is what turns the pushes of missions on.
    const missionMap = this.tellOf(this.missions);
    return { buy: this.isBought, grade, exp, missionMap, passCardGradeMap: this.gradeMap(), ...this.boxes() };
  }

  pushMissions(): void {
    if (!this.player.client || this.told.size === 0) return;
    // Compares status and count with the last telling. A mission that was never told has no note,
    // so it counts as changed.
    const changed = this.missions.filter((mission) => this.told.get(mission.id) !== summary(this.entryOf(mission)));
    if (changed.length > 0)
      push(this.player, passCardCommands[this.kind.commands[4]], { itemMap: this.tellOf(changed) });
  }

  claimMission(missionId: number) {
    const mission = this.missions.find(({ id }) => id === missionId) ?? refuse(ErrorCode.notClaimable);
    const { status } = this.entryOf(mission);
    // A mission still under way gets its own error; the remaining case, "REWARD", has been claimed
    // already.
    if (status !== "FINISH") refuse(status === "ACCEPT" ? MissionError.missionNotDone : ErrorCode.notClaimable);
    // Comes after the check of completion, so a player without the pass hears `locked` only for a
    // mission that he has finished.
    if (mission.specific && !this.isBought) refuse(ErrorCode.locked);
    this.claimedMissions.add(missionId);
    this.exp += mission.exp;
    // Answers with the whole pass, since the new experience can move the grade, the reward states
    // and the boxes at once.
    return this.tell();
  }

  claimRewards() {
    // Both tracks are marked before anything is granted. Without the purchase the second one
    // simply yields nothing.
    const rewards = [...this.takeDue("reward"), ...this.takeDue("specificReward")];
    if (rewards.length === 0) refuse(ErrorCode.notClaimable);
    grant(this.player, rewards, this.kind.reasons.grade);
    return { passCardGradeMap: this.gradeMap() };
  }

  openBoxes() {
    const { boxCount } = this.boxes();
    if (boxCount === 0) refuse(ErrorCode.notClaimable);
    // Counted before the grant, so the boxes can't be paid a second time, and the answer below
    // shows none waiting.
    this.openedBoxes += boxCount;
    grant(this.player, times(this.box.reward, boxCount), this.kind.reasons.box);
    return this.boxes();
  }

  /** Marks all that is due on one track as claimed, and answers what it pays. */
  takeDue(side: Side) {
    const stateOf = this.statesOf(side);
    // `filter` finishes the list before the loop marks anything, so the marks can't disturb the
    // choice.
    const due = this.grades.filter((row) => stateOf(row) === ClaimState.CLAIMABLE);
    for (const { id } of due) this.claimed[side].add(id);
    return due.flatMap((row) => row[side]);
  }

  private statesOf(side: Side): (row: Grade) => ClaimState {
    // Without the purchase the special track counts as grade 0, which leaves all grades from 1 up
    // NOT_YET. The value is taken once, but claims are read at each call of the returned function.
    const reached = side === "reward" || this.isBought ? this.standing.grade : 0;
    return ({ id, grade }) => {
      if (this.claimed[side].has(id)) return ClaimState.CLAIMED;
      return grade <= reached ? ClaimState.CLAIMABLE : ClaimState.NOT_YET;
    };
  }

  private gradeMap() {
    const [normal, special] = [this.statesOf("reward"), this.statesOf("specificReward")];
    return new Map(this.grades.map((row) => [row.id, { rewardState: normal(row), rewardSpecificState: special(row) }]));
  }

  private boxes() {
    const { beyond } = this.standing;
    const { exp, limitCount } = this.box;
    // With 50 to a box, a limit of 10 and 175 beyond the top, three boxes are filled and 25 remain
    // as `extExp`. If one was opened, `boxCount` is 2. Without the purchase none is filled, though
    // the experience still gathers.
    const filled = this.isBought ? Math.min(limitCount, Math.floor(beyond / exp)) : 0;
    return { extExp: beyond % exp, boxCount: filled - this.openedBoxes, rewardedBoxCount: this.openedBoxes };
  }

  private entryOf(mission: Mission): MissionItemDto {
    const count = countToday(this.player, mission);
    const unclaimed = count < targetOf(mission) ? "ACCEPT" : "FINISH";
    // The claim goes before the count, as a claimed mission still has its full count for the day.
    const status = this.claimedMissions.has(mission.id) ? "REWARD" : unclaimed;
    return { missionId: mission.id, status, count: BigInt(count) };
  }

  private tellOf(missions: readonly Mission[]): Map<number, MissionItemDto> {
    const entries = new Map(missions.map((mission) => [mission.id, this.entryOf(mission)]));
    // Notes only the missions given, so a push of a few changed ones leaves the notes of the
    // others alone.
    for (const [id, entry] of entries) this.told.set(id, summary(entry));
    return entries;
  }
}

/**
 * A string can be compared by value, whereas two entries built anew would never be equal as
 * objects.
 */
const summary = ({ status, count }: MissionItemDto): string => `${status} ${count}`;

/** Enters a pass, and answers the way to a player's share of its running round. */
function enter(kind: typeof active | typeof farm): (player: Player) => Pass {
  const {
    part,
    id,
    delay,
    commands: [info, mission, rewards, box],
  } = kind;
  // Each call makes a class of its own, bound to its `kind`, so the two passes are separate parts
  // of the player with separate state.
  class OwnPass extends Pass {
    protected override get kind() {
      return kind;
    }
  }
  playerPart(part, OwnPass);
  const onRound = (player: Player, { plan }: { plan: number }): void => player[part].begin(plan);
  const rounds = activity({ type: "OPERATE", id, days: ROUND_DAYS, delay, plans: PLANS, onRound });
  // The served commands all reach the pass by this way, so `rounds.during` has run before any of
  // them reads or changes it.
  const running = (player: Player): Pass => {
    rounds.during(player);
    return player[part];
  };

  serve(passCardCommands[info], (player) => running(player).tell());
  serve(passCardCommands[mission], (player, { value }) => running(player).claimMission(value));
  serve(passCardCommands[rewards], (player) => running(player).claimRewards());
  serve(passCardCommands[box], (player) => running(player).openBoxes());
  onLogin((player) => player[part].told.clear());
  // Any deed may advance a mission, so no kind is picked out here; `pushMissions` sends only what
  // differs.
  onDeed((player) => player.client && player[part].pushMissions());
  every("day", (player) => {
    // Must come before the push, which would otherwise still report yesterday's missions as
    // claimed. Experience and grade claims stay.
    player[part].claimedMissions.clear();
    player[part].pushMissions();
  });
  return running;
}

const activePassOf = enter(active);
const farmPassOf = enter(farm);

// One pass mid-way and not bought, with three grades to claim. The other is bought and past its top, with a box ready.
veteranShare("passes", (player) => {
  const midway = activePassOf(player);
  midway.exp = 11 * GRADE_EXP;
  // Marks the grades reached so far and drops the returned rewards, so nothing is granted. The
  // next line lifts the total to 14.9 grades' worth, which leaves grades 12, 13 and 14 to claim.
  midway.takeDue("reward");
  midway.exp += 3.9 * GRADE_EXP;

  const finished = farmPassOf(player);
  // The purchase comes first, because `takeDue` finds nothing on the special track without it.
  player.shop.recordOf(finished.box.shopGoodsId).buyCount = 1;
  // One and a half boxes past the top: one is ready and the next is half full.
  finished.exp = GRADES * GRADE_EXP + 1.5 * BOX_EXP;
  finished.takeDue("reward");
  finished.takeDue("specificReward");
});
