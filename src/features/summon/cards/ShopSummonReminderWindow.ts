/*
 * Works out what a summon still lacks in tickets, shows the price in diamonds and pays on a tap.
 * The request is read from a shared model that must be filled before the window opens. Since the
 * cost is computed at each read, the labels are redrawn when the backpack changes.
 */
import { skipToday } from "../../../framework/dialogs/notAgainToday.ts";
import {
  Button,
  GameEvent,
  Label,
  models,
  proxyOf,
  Sprite,
  say,
  TipsManager,
  Toggle,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import { ProxyShopSummonReward } from "./ShopSummonRewardWindow.ts";
import { canPay, LACKS_DIAMONDS, REMINDER_KEY, type SummonCost, summonAt, summonCost } from "./summonCost.ts";

export class ShopSummonReminderView extends viewOf("ShopSummonReminderView", {
  consumeLabel: Label,
  consumeSprite: Sprite,
  buyLabel: Label,
  buySprite: Sprite,
  noPrompt: Toggle,
  cancelBtn: Button,
  enterBtn: Button,
}) {}

/** Asks before diamonds are paid for missing tickets. */
export class ShopSummonReminderController extends UIController<ShopSummonReminderView> {
  /** Tickets may come while the question stands. */
  private get cost(): SummonCost {
    const { summonType, summonDefaultTickCount } = models.ShopSummonReminderModel;
    return summonCost(summonType, summonDefaultTickCount);
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("cancelBtn", "Close");
    this.tap("enterBtn", () => this.confirm());
    for (const event of [GameEvent.BackpackDataUpdate, GameEvent.CaughtUp]) this.hear(event, this.showCost);
    this.showCost();
  }

  /** What it says is what a tap takes, also when the tickets at hand have changed. */
  private showCost(): void {
    // For a summon of ten with three tickets at hand, missing is 7 and, at 20 diamonds each, the
    // price is 140.
    const { diamonds, missing, ticketIcon } = this.cost;
    this.view.consumeLabel.string = String(diamonds);
    this.view.buyLabel.string = String(missing);
    this.setPicture("buySprite", ticketIcon);
  }

  private confirm(): void {
    // The choice is kept before the check, so it holds even if the diamonds don't suffice.
    if (this.view.noPrompt.isChecked) skipToday(REMINDER_KEY);
    // One reading serves both the check and the payment, so the two can't differ.
    const { cost } = this;
    if (!canPay(cost)) {
      this.Close();
      return TipsManager.toast(say(LACKS_DIAMONDS));
    }
    const close = this.ifOpen(() => this.Close());
    summonAt(cost, () => {
      // The question may have been asked from the results window itself; that one is closed so
      // that Show opens it anew.
      if (ProxyShopSummonReward.IsOpened()) ProxyShopSummonReward.Close();
      ProxyShopSummonReward.Show(cost.kind);
      close();
    });
  }
}

export class ProxyShopSummonReminder extends proxyOf({
  view: ShopSummonReminderView,
  controller: ShopSummonReminderController,
  prefab: "uiprefab/ShopSummonReminderView",
}) {}
