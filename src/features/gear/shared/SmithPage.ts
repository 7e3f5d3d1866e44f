/*
 * Draws one level step and sends the requests that advance it. A subclass supplies the kind and
 * the step, and the step is read afresh at each draw and each tap. A tap goes through smith to the
 * model, and its answer comes back through onSmithed to initView. The skill event redraws the
 * whole page, a backpack change just the costs.
 */
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { Button, GameEvent, Label, Node, ProgressBar, UIController } from "../../../game/kit.ts";
import {
  type Cost,
  hasOne,
  type Level,
  levelFields,
  levelLines,
  oneKeyCount,
  profileFields,
  showCosts,
  showLevels,
  showProgress,
  showStock,
} from "./levelBlock.ts";

export const smithFields = {
  ...profileFields,
  ...levelFields,
  nameLabel: Label,
  rideBtn: Button,
  cancelRideBtn: Button,
  progressBar: ProgressBar,
  progressLabel: Label,
  bottom: Node,
  CurrencyItem: Node,
  smithBtn: Button,
  smithOneKeyBtn: Button,
  RedNode: Node,
  smithNeedLabel: Label,
  smithOneKeyNeedLabel: Label,
  maxLevel: Node,
} as const;

interface Smithy {
  readonly skillCommands: { readonly event: string };
  smithReq(onOk: () => void): void;
  smithOneKeyReq(onOk: () => void): void;
}

export interface SmithKind {
  model(): Smithy;
  readonly currencyId: number;
  readonly redKey: string;
}

export interface SmithStep {
  readonly current: Level;
  readonly next: Level | undefined;
  /** None at the top level. */
  readonly cost: Cost | null | undefined;
  readonly paid: number;
}

/** The page on which mounts and the net are smithed, item by item or a whole step at once. */
export abstract class SmithPage<V extends BaseView & BoundFields<typeof smithFields>> extends UIController<V> {
  protected abstract readonly kind: SmithKind;

  /** Missing while the server hasn't named a level. */
  protected abstract get step(): SmithStep | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view, kind } = this;
    this.tap(view.smithBtn, () => this.smith("smithReq"));
    this.tap(view.smithOneKeyBtn, () => this.smith("smithOneKeyReq"));
    this.redMark(view.RedNode, kind.redKey);
    this.hear(kind.model().skillCommands.event, () => this.initView());
    this.hear(GameEvent.BackpackDataUpdate, this.showNeeds);
    showStock(this, view.CurrencyItem, kind.currencyId);
  }

  initData(): void {
    this.initView();
  }

  initView(): void {
    const { view, step } = this;
    // Without a step both nodes are hidden; a step with a cost shows the bottom, one without shows
    // maxLevel. Both are set before the return below, or a page without data would keep their
    // former state.
    view.bottom.active = !!step?.cost;
    view.maxLevel.active = step !== undefined && !step.cost;
    if (!step) return;
    const { cost, paid } = step;
    showLevels(view, levelLines(view), step);
    showProgress([view.progressBar, view.progressLabel], { paid, need: cost ? Number(cost.itemCount) : undefined });
    this.showNeeds();
  }

  private showNeeds(): void {
    const { view, step } = this;
    // With a need of 10 and 4 paid, the one-key label says 6 if the backpack holds 20 items, and 3
    // if it holds 3.
    if (step?.cost) showCosts([view.smithNeedLabel, view.smithOneKeyNeedLabel], oneKeyCount(step.cost, step.paid));
  }

  protected onSmithed(): void {
    this.initView();
  }

  private smith(request: "smithReq" | "smithOneKeyReq"): void {
    const cost = this.step?.cost;
    // One item is enough for either request. The cost is tested first because hasOne may send the
    // player to the item's sources, which has no point at the top level.
    if (cost && hasOne(cost.itemId)) this.kind.model()[request](this.ifOpen(() => this.onSmithed()));
  }
}
