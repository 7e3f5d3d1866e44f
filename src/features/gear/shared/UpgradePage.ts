/*
 * Shows how far a level is paid and turns taps into payments of its item. Both buttons go through
 * upgrade and differ just in the function that counts the items; the subclass's pay takes the
 * result. A backpack change redraws the step, while the first draw and the calls of showWearing
 * are left to the subclass.
 */
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { Button, Color, GameEvent, Label, Node, ProgressBar, UIController } from "../../../game/kit.ts";
import { type Cost, hasOne, oneKeyCount, showCosts, showProgress, showStock } from "./levelBlock.ts";

const LACKING = Color.hex("#c84625");

export const upgradeFields = {
  nameLabel: Label,
  wearButton: Button,
  unWearButton: Button,
  lvLabel: Label,
  lvProgress: ProgressBar,
  lvProgressLabel: Label,
  ButtonLayout: Node,
  CurrencyItem: Node,
  upgradeBtn: Button,
  costLabel1: Label,
  upgradeMoreBtn: Button,
  costLabel2: Label,
  redNode: Node,
  maxLvNode: Node,
} as const;

export interface UpgradeStep {
  readonly level: number;
  readonly paid: number;
  /** None at the top level. */
  readonly cost: Cost | null | undefined;
}

/** The level page of wings and of the artifact: items are paid into a level one by one, or as many as finish it. */
export abstract class UpgradePage<V extends BaseView & BoundFields<typeof upgradeFields>> extends UIController<V> {
  protected abstract readonly redKey: string;
  protected abstract get step(): UpgradeStep;
  protected abstract pay(itemId: number, count: number): void;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view } = this;
    this.tap(view.upgradeBtn, () => this.upgrade(() => 1));
    this.tap(view.upgradeMoreBtn, () => this.upgrade(oneKeyCount));
    this.redMark(view.redNode, this.redKey);
    // Items may be bought above this page, and the button must say what it will spend.
    this.hear(GameEvent.BackpackDataUpdate, () => this.showStep());
  }

  protected showStep(): void {
    const { view } = this;
    const { level, paid, cost } = this.step;
    view.lvLabel.string = `Lv.${level}`;
    // Without a cost the need is undefined, which fills the bar and writes the top-level text.
    // With 30 paid of 120 the bar stands at 0.25.
    showProgress([view.lvProgress, view.lvProgressLabel], { paid, need: cost ? Number(cost.itemCount) : undefined });
    view.ButtonLayout.active = !!cost;
    view.maxLvNode.active = !cost;
    if (!cost) return;
    showStock(this, view.CurrencyItem, cost.itemId);
    showCosts([view.costLabel1, view.costLabel2], oneKeyCount(cost, paid), LACKING);
  }

  /**
   * A locked piece shows neither button, whatever isWorn says.
   */
  protected showWearing({ isUnlocked, isWorn }: { isUnlocked: boolean; isWorn: boolean }): void {
    this.view.wearButton.node.active = isUnlocked && !isWorn;
    this.view.unWearButton.node.active = isUnlocked && isWorn;
  }

  private upgrade(countOf: (cost: Cost, paid: number) => number): void {
    const { cost, paid } = this.step;
    // hasOne comes first, so that an empty backpack ends in its hint and not in a one-key payment
    // of 0. With a need of 50 and 20 paid, the one-key count is 30 for 40 items in stock and 12
    // for 12.
    if (cost && hasOne(cost.itemId)) this.pay(cost.itemId, countOf(cost, paid));
  }
}
