import { globalParam } from "../../../config/globalParam.ts";
import { clock } from "../../../engine/base/clock.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { Label } from "../../../engine/text/Label.ts";
import { Button } from "../../../engine/widgets/Button.ts";
import { TipsManager } from "../../../framework/dialogs/TipsManager.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { say } from "../../../framework/text/say.ts";
import { DOUBLE_TAP } from "../../../framework/window/tappedFor.ts";
import type { ItemAmount } from "../itemAmounts.ts";
import { PlayerHelper } from "../PlayerHelper.ts";
import { showPrice } from "../prices.ts";

export const panelFields = { BtnMask: Node, BtnOK: Button } as const;
export const paidFields = { ...panelFields, CurrencyContent: Node, CurrencyIcon: Sprite, CurrencyNum: Label } as const;

type PanelView = BaseView & BoundFields<typeof panelFields>;
type PaidView = BaseView & BoundFields<typeof paidFields>;

/** A small panel over the card. It is hidden when it is done, and shown afresh by `initView`. */
export abstract class CardPanel<V extends PanelView = PanelView> extends UIController<V> {
  private shownAt = 0;

  protected abstract onBtnOKHandler(): void;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The second of the two quick taps that have opened it lands there as well.
    this.tap(this.view.BtnMask, () => clock.now() - this.shownAt > DOUBLE_TAP && this.hide());
    this.tap(this.view.BtnOK, () => this.onBtnOKHandler());
  }

  initView(): void {
    this.shownAt = clock.now();
    this.node.active = true;
  }

  protected hide(): void {
    this.node.active = false;
  }
}

/** A change to the role that is free the first time. */
export abstract class PaidChangePanel<V extends PaidView> extends CardPanel<V> {
  protected abstract readonly costField: "playerChangedNameConsume" | "playerChangedGenderConsume";
  /** Below 1 also while it is unknown: the server decides then. */
  protected abstract get changesSoFar(): number;

  private get cost(): ItemAmount | undefined {
    return this.changesSoFar < 1 ? undefined : globalParam()[this.costField];
  }

  override initView(): void {
    super.initView();
    const { cost, view } = this;
    view.CurrencyContent.active = cost !== undefined;
    showPrice(this, view.CurrencyNum, cost, { icon: view.CurrencyIcon, format: () => String(cost?.itemCount) });
  }

  /** Sends the change, if the player can pay for it. */
  protected change(send: (onOk: () => void) => void): void {
    const { cost } = this;
    if (cost && !PlayerHelper.canPay(cost, true)) return;
    const hide = this.ifOpen(() => this.hide());
    send(() => {
      TipsManager.toast(say("修改成功"));
      hide();
    });
  }
}
