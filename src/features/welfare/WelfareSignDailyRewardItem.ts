/*
 * Shows one reward for a number of signed days and claims it on a tap. Filling the cell asks the
 * welfare model whether the reward is taken or can be claimed, then sets either the item's marks
 * or those of the whole month's picture. After a claim the model's update makes the page fill the
 * cell again.
 */
import type { SignDaysReward } from "../../config/records/signIn.ts";
import { GameOptimize } from "../../framework/settings/Config.ts";
import { Button, Color, Label, models, Node, PropItemController, texts, UIController, viewOf } from "../../game/kit.ts";
import { WHOLE_MONTH } from "./WelfareModel.ts";

const Text = { days: 900006011, wholeMonth: 900006012 } as const;
const GLOW = "effect/ui_eff_mainactive";
const GLOW_SCALE = 1.7;

export class WelfareSignDailyRewardItem extends viewOf("WelfareSignDailyRewardItem", {
  propItem: Node,
  fullReward: Node,
  fullRewardBtn: Button,
  receivedNode: Node,
  receivedFullNode: Node,
  dayLabel: Label,
}) {}

/** A reward for so many signed days. That of the whole month has a picture in place of its item. */
export class WelfareSignDailyRewardItemController extends UIController<WelfareSignDailyRewardItem> {
  static override readonly View = WelfareSignDailyRewardItem;
  private readonly model = models.WelfareModel;
  private row: SignDaysReward | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The whole month's reward hides its item, so its picture needs a tap of its own.
    this.tap("fullRewardBtn", () => this.onTap());
  }

  onInitView(row: SignDaysReward): void {
    const { view, item, model } = this;
    this.row = row;
    // WHOLE_MONTH is a marker and no real count, so it must not reach the label as a number of
    // days.
    const isWhole = row.days === WHOLE_MONTH;
    const isTaken = model.signDaysRewards.has(row.id);
    const canClaim = model.canClaimDays(row);
    if (row.items[0]) item.onSetData(row.items[0], () => this.onTap());
    view.propItem.active = !isWhole;
    view.fullReward.active = isWhole;
    view.receivedNode.active = isTaken && !isWhole;
    view.receivedFullNode.active = isTaken && isWhole;
    view.dayLabel.string = isWhole ? texts.get(Text.wholeMonth) : texts.fill(Text.days, row.days);
    view.dayLabel.color = Color.hex(isWhole ? "#ffd129" : "#ffffff");
    item.setGlow(canClaim && !isWhole);
    // The effect's path is passed only if all conditions before it hold; otherwise the value is
    // false. The item's own glow serves the other rewards.
    this.putEffect("fullReward", canClaim && isWhole && GameOptimize.DYN_USE_UIEFFECT && GLOW, {
      onShown: (glow) => {
        glow.setScale(GLOW_SCALE, GLOW_SCALE);
        // First among its siblings, so that it is drawn beneath them.
        glow.siblingIndex = 0;
      },
    });
  }

  private get item(): PropItemController {
    return this.nested("propItem", PropItemController);
  }

  /**
   * Asks the model anew instead of trusting the last filling. The request names no reward, so the
   * row only decides whether it is sent.
   */
  private onTap(): void {
    if (this.row && this.model.canClaimDays(this.row)) this.model.onDayReward();
    else this.item.showItemDataDetails();
  }
}
