// The grade fund, the box fund and the three tiers of the tollgate fund. Only the claims are kept: all else follows from
// the player's progress and his purchases.
import { ClaimState } from "../../../../src/game/common/tracks/ClaimState.ts";
import { fundCommands } from "../../../../src/net/commands/funds.ts";
import {
  Deed,
  ErrorCode,
  globalParam,
  grant,
  onDeed,
  onLogin,
  type Player,
  PlayerPart,
  playerPart,
  pushAfter,
  Reason,
  refuse,
  rowsOf,
  serve,
  type TableRow,
  veteranShare,
} from "../../../server/index.ts";
import { onSold } from "../../shop/server/sale.ts";
import { Track } from "../rows/funds.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly funds: Funds;
  }
}

type Step = TableRow<"FundRewardConfig">;
/**
 * "base" needs progress alone, "extra" the purchase of the fund as well. The names double as
 * prefixes of the columns `baseReward` and `extraReward`, so renaming one breaks `pay`.
 */
type Side = "base" | "extra";

const TIERS = [Track.TOLLGATE_1, Track.TOLLGATE_2, Track.TOLLGATE_3];
/**
 * Names the global parameter that holds each track's shop goods. `as const` keeps the names
 * literal, so that they can index the parameters with their types.
 */
const goodsParams = {
  [Track.GRADE]: "fundShopGoodPlayerGrade",
  [Track.BOX]: "fundShopGoodTreasureBox",
  [Track.TOLLGATE_1]: "fundShopGoodTollgateOne",
  [Track.TOLLGATE_2]: "fundShopGoodTollgateTwo",
  [Track.TOLLGATE_3]: "fundShopGoodTollgateThree",
} as const;

const goodsIdOf = (track: Track): number => globalParam()[goodsParams[track]];
/**
 * Keeps the order of the table, on which the veteran's share relies when it leaves out the last
 * two steps.
 */
const stepsOf = (...tracks: Track[]): Step[] => rowsOf("FundRewardConfig").filter(({ type }) => tracks.includes(type));

class Funds extends PlayerPart {
  /**
   * Step ids of all the tracks lie together here, one set for each side. That works because the
   * ids come from a single table.
   */
  claimed = { base: new Set<number>(), extra: new Set<number>() };
  /** How the funds stood when the client was last told, by their first tracks. One that it hasn't asked for isn't pushed. */
  told = new Map<Track, string>();

  /**
   * A missing record and a count of 0 both mean not bought.
   */
  isBought(track: Track): boolean {
    return Boolean(this.player.shop.records.get(goodsIdOf(track))?.buyCount);
  }

  /**
   * Levels count as soon as they are equal, but a tollgate must be passed: a step with grade 20 is
   * reached at level 20, or at tollgateId 21. Any type other than GRADE and BOX is judged by
   * tollgate.
   */
  isReached({ type, grade }: Step): boolean {
    if (type === Track.GRADE) return this.player.role.level >= grade;
    return type === Track.BOX ? this.player.box.level >= grade : this.player.idle.tollgateId > grade;
  }

  /**
   * A claim outranks everything else, so a paid step can't become claimable again whatever happens
   * to progress or purchase.
   */
  stateOf(step: Step, side: Side): ClaimState {
    if (this.claimed[side].has(step.id)) return ClaimState.CLAIMED;
    const isDue = this.isReached(step) && (side === "base" || this.isBought(step.type));
    return isDue ? ClaimState.CLAIMABLE : ClaimState.NOT_YET;
  }

  statusesOf(track: Track) {
    return stepsOf(track).map((step) => ({
      configId: step.id,
      baseStatus: this.stateOf(step, "base"),
      extraStatus: this.stateOf(step, "extra"),
    }));
  }

  /** What of a fund can change without a claim. */
  standing(tracks: Track[]): string {
    // Gives the number of reached steps and then the purchases, such as "12 true,false,false" for
    // the tiers. Claims don't enter into it, so a claim alone leads to no push.
    return `${stepsOf(...tracks).filter((step) => this.isReached(step)).length} ${tracks.map((track) => this.isBought(track))}`;
  }

  /**
   * Notes the standing while it builds the answer. Later changes are measured against this note,
   * so an answer built without it would be pushed again.
   */
  tell(track: Track) {
    this.told.set(track, this.standing([track]));
    return { buy: this.isBought(track), itemStatus: this.statusesOf(track) };
  }

  tellTiers() {
    // One message carries all three tiers, so they share one note under the first of them.
    // `pushChanges` must compare with the same key and the same list.
    this.told.set(Track.TOLLGATE_1, this.standing(TIERS));
    const tierOf = (tier: Track) => ({
      buy: this.isBought(tier),
      status: new Map(this.statusesOf(tier).map((status) => [status.configId, status])),
    });
    return { buyAndStatus: new Map(TIERS.map((tier) => [tier, tierOf(tier)])) };
  }

  /** After the answer, by which the client learns of the progress itself. */
  pushChanges(): void {
    const { player } = this;
    if (!player.client) return;
    // `tell` renews the note as it builds the message, so the same change isn't pushed twice.
    if (this.hasChanged(Track.GRADE)) pushAfter(player, fundCommands[50], this.tell(Track.GRADE));
    if (this.hasChanged(Track.BOX)) pushAfter(player, fundCommands[51], this.tell(Track.BOX));
    if (this.hasChanged(Track.TOLLGATE_1, TIERS)) pushAfter(player, fundCommands[55], this.tellTiers());
  }

  /** Pays what is due of these steps, or refuses when nothing is. */
  pay(steps: readonly Step[], sides: readonly Side[], reason: Reason) {
    // Looks at each step once for each side, so one step can be due twice, with its base and its
    // extra reward.
    const due = steps.flatMap((step) =>
      sides.filter((side) => this.stateOf(step, side) === ClaimState.CLAIMABLE).map((side) => ({ step, side })),
    );
    if (due.length === 0) refuse(ErrorCode.notClaimable);
    // Marked before the grant, so that whatever the grant sets off already finds these steps
    // claimed.
    for (const { step, side } of due) this.claimed[side].add(step.id);
    const rewards = due.flatMap(({ step, side }) => step[`${side}Reward`]);
    grant(this.player, rewards, reason);
    return { value: true };
  }

  /**
   * False for a fund that the client hasn't asked for, as there is no note to compare with.
   */
  private hasChanged(first: Track, tracks = [first]): boolean {
    return this.told.has(first) && this.told.get(first) !== this.standing(tracks);
  }
}
playerPart("funds", Funds);

/**
 * An unknown or missing id, or one from another track, leaves no steps, and `pay` then refuses.
 */
const claimOne =
  (tracks: Track[], side: Side, reason: Reason) =>
  ({ funds }: Player, { value: stepId }: { value?: number }) =>
    funds.pay(
      stepsOf(...tracks).filter(({ id }) => id === stepId),
      [side],
      reason,
    );

// The four numbers are the places of the commands in `fundCommands`: info, base claim, extra claim
// and claim of both sides.
for (const [track, reason, info, base, extra, all] of [
  [Track.GRADE, Reason.FUND_PLAYER_GRADE, 1, 2, 3, 4],
  [Track.BOX, Reason.FUND_TREASURE_BOX, 5, 6, 7, 8],
] as const) {
  serve(fundCommands[info], ({ funds }) => funds.tell(track));
  serve(fundCommands[base], claimOne([track], "base", reason));
  serve(fundCommands[extra], claimOne([track], "extra", reason));
  serve(fundCommands[all], ({ funds }) => funds.pay(stepsOf(track), ["base", "extra"], reason));
}

serve(fundCommands[18], ({ funds }) => funds.tellTiers());
serve(fundCommands[19], claimOne(TIERS, "base", Reason.FUND_TOLLGATE_REWARD));
serve(fundCommands[20], claimOne(TIERS, "extra", Reason.FUND_TOLLGATE_REWARD));
// The tier comes from the client. Without the check, the number of the grade or box track would
// pay that fund under the tollgate's reason; now it yields no steps and is refused.
serve(fundCommands[21], ({ funds }, { value: tier }) =>
  funds.pay(TIERS.includes(tier) ? stepsOf(tier) : [], ["base", "extra"], Reason.FUND_TOLLGATE_REWARD),
);

// A new session has been told nothing yet, so pushes wait until it asks again.
onLogin(({ funds }) => funds.told.clear());
onSold(({ funds }) => funds.pushChanges());
onDeed((player, { deed }) => {
  if ([Deed.GRADE, Deed.BOX_GRADE, Deed.TOLLGATE].includes(deed)) player.funds.pushChanges();
});

// The first tier is bought and done with. In the other funds the last two steps that he has reached wait for him.
veteranShare(
  "funds",
  ({ funds, shop }) => {
    shop.recordOf(goodsIdOf(Track.TOLLGATE_1)).buyCount = 1;
    // Marks both sides of every step, reached or not, so nothing of this tier can be claimed
    // later.
    for (const { id } of stepsOf(Track.TOLLGATE_1)) for (const side of Object.values(funds.claimed)) side.add(id);
    for (const track of [Track.GRADE, Track.BOX, Track.TOLLGATE_2]) {
      const reached = stepsOf(track).filter((step) => funds.isReached(step));
      // With seven steps reached, the first five are marked and two stay claimable; with two or
      // fewer, none is marked. The extra side stays unclaimed.
      for (const { id } of reached.slice(0, -2)) funds.claimed.base.add(id);
    }
  },
  { late: true },
);
