/*
 * Draws an entry of a fund's list, which can be a grade with its base and extra rewards or the
 * overflow box. The caller picks showGrade or showBox, and both go through become, which shows one
 * part, hides the other and sets the height. The entry keeps no claim state of its own; taps are
 * handed back to the functions it was given.
 */
import { ClaimState } from "../../../game/common/tracks/ClaimState.ts";
import { PassCardFundPropItemController, rewardTap } from "../../../game/common/tracks/PassCardFundPropItem.ts";
import { Button, Label, Node, ProgressBar, UIController, VirtualList, viewOf } from "../../../game/kit.ts";
import type { FundStepStatus } from "../../../net/messages/funds.ts";
import type { Grade } from "./PointsFund.ts";

export const GRADE_HEIGHT = 113;
export const BOX_HEIGHT = 235;

export class FundEntry extends viewOf("FundEntry", {
  FundRewardItem: Node,
  listView_base: VirtualList,
  listView_extra: VirtualList,
  lockNode: Node,
  levelProgress: ProgressBar,
  levelLabel: Label,
  levelLightNode: Node,
  ExtraNode: Node,
  BoxProgressLabel: Label,
  BoxProgress: ProgressBar,
  BoxGetBtn: Button,
  BoxCountLabel: Label,
  RedDot: Node,
}) {}

/**
 * What a grade needs to know beyond its table row. claim gets true for the base reward and false
 * for the extra one, and offer is for rewards that need the purchase.
 */
interface Standing {
  readonly need: number;
  readonly points: bigint;
  readonly status: FundStepStatus | undefined;
  readonly isBought: boolean;
  claim(isBase: boolean): void;
  offer(): void;
}

/** An entry of a fund's list: a grade or, after the last one, the overflow box. */
export class FundEntryController extends UIController<FundEntry> {
  static override readonly View = FundEntry;
  private onBox: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Bound once, while showBox replaces onBox at each call. Binding there would add a listener
    // with every redraw.
    this.tap("BoxGetBtn", () => this.onBox?.());
  }

  showGrade({ baseReward, extraReward }: Grade, { need, points, status, isBought, claim, offer }: Standing): void {
    const { view } = this;
    // A bigint and a number may be compared directly. Points equal to the need are enough.
    const reached = points >= need;
    this.become(view.FundRewardItem, GRADE_HEIGHT);
    view.levelLabel.string = String(need);
    // The bar is full or empty, with nothing between: at 150 points a need of 100 gives 1 and a
    // need of 200 gives 0.
    view.levelProgress.progress = reached ? 1 : 0;
    view.levelLightNode.active = reached;
    view.lockNode.active = !reached;

    // A missing status counts as not yet reached for both rewards.
    const { baseStatus = ClaimState.NOT_YET, extraStatus = ClaimState.NOT_YET } = status ?? {};
    this.fillList("listView_base", baseReward, PassCardFundPropItemController, (cell, item) =>
      cell.onInitView(
        item,
        baseStatus,
        rewardTap(() => claim(true)),
      ),
    );
    // An extra status of its own wins. Without one, a base status that is set shows the extra
    // reward as on offer, and with neither it is not yet to be had.
    const state = extraStatus || (baseStatus ? ClaimState.ON_OFFER : ClaimState.NOT_YET);
    this.fillList("listView_extra", extraReward, PassCardFundPropItemController, (cell, item) => {
      cell.onInitView(
        item,
        state,
        rewardTap(() => claim(false), offer),
      );
      // The first flag needs both no extra status and no purchase; the second covers what can be
      // claimed and what is on offer.
      cell.mark(!extraStatus && !isBought, state === ClaimState.CLAIMABLE || state === ClaimState.ON_OFFER);
    });
  }

  showBox({ count, progress, size }: { count: number; progress: number; size: number }, onTap: () => void): void {
    const { view } = this;
    this.onBox = onTap;
    this.become(view.ExtraNode, BOX_HEIGHT);
    view.BoxProgressLabel.string = `${progress}/${size}`;
    // A size of 0 would divide to NaN, so the bar stays empty. With 30 of 120 it stands at 0.25.
    view.BoxProgress.progress = size > 0 ? progress / size : 0;
    view.BoxCountLabel.string = String(count);
    view.RedDot.active = count > 0;
  }

  private become(shown: Node, height: number): void {
    // Both parts are set each time, since an entry that showed a grade may be used again for the
    // box.
    for (const part of [this.view.FundRewardItem, this.view.ExtraNode]) part.active = part === shown;
    // The two kinds differ in height, 113 against 235, so a reused entry must be given its own
    // again.
    this.node.transform!.height = height;
  }
}
