/*
 * Shows one goal's text, progress, reward and button in a row. The goal brings its finished texts,
 * its state and its tap handler, so the row decides nothing about claiming. A row can be given
 * another goal, or none, at any time.
 */
import { Node } from "../../engine/core/Node.ts";
import { Label } from "../../engine/text/Label.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { ProgressBar } from "../../engine/widgets/ProgressBar.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import type { ItemAmount } from "./itemAmounts.ts";
import { PropItemController } from "./PropItem.ts";

export interface Goal {
  readonly desc: string;
  readonly reward: ItemAmount | undefined;
  readonly count: number;
  readonly needCount: number;
  readonly buttonText: string;
  readonly canClaim: boolean;
  /** A grey button still hears taps. */
  readonly isGrey: boolean;
  readonly onTap: () => void;
}

export class GoalItem extends viewOf("GoalItem", {
  propItem: Node,
  descLabel: Label,
  progressBar: ProgressBar,
  progressLabel: Label,
  rewardButton: Button,
  btnLabel: Label,
  redNode: Node,
}) {}

/** A row with something to count up to, and its reward. */
export class GoalItemController extends UIController<GoalItem> {
  static override readonly View = GoalItem;
  private goal: Goal | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The goal is looked up at the tap, so one registration serves whichever goal the row holds
    // then, and a blank row does nothing.
    this.tap("rewardButton", () => this.goal?.onTap());
  }

  /** Without a goal the row is blank. */
  onInitView(goal: Goal | undefined): void {
    const { view } = this;
    const { desc = "", reward, count = 0, needCount = 0, buttonText = "" } = goal ?? {};
    // Progress beyond the target is capped: 7 of 5 reads "5/5" with a full bar, while 2 of 5 fills
    // 0.4 of it.
    const reached = Math.min(count, needCount);
    this.goal = goal;
    view.propItem.active = reward !== undefined;
    // The last argument lets a tap on the reward open its details, which this cell doesn't do by
    // default.
    if (reward) this.nested("propItem", PropItemController).onSetData(reward, undefined, true);
    view.descLabel.string = desc;
    view.progressBar.node.active = view.rewardButton.node.active = goal !== undefined;
    // A target of 0 counts as reached, which also avoids dividing by zero.
    view.progressBar.progress = needCount > 0 ? reached / needCount : 1;
    view.progressLabel.string = `${reached}/${needCount}`;
    view.btnLabel.string = buttonText;
    view.redNode.active = goal?.canClaim ?? false;
    // Set without a goal too, or the grey of the previous one would stay.
    this.setGray("rewardButton", goal?.isGrey ?? false);
  }
}
