/*
 * Shows the soul pool's wish bar, ticket prices and ads, and sends draws of one or ten. A draw is
 * paid in tickets if they suffice, else in the currency that buys the missing ones, after a
 * confirmation that can be silenced for the day. The answer comes back as an event, which opens
 * the reward pop-up and moves the bar.
 */
import { AdProfitEnum } from "../../../config/enums.ts";
import { isSkippedToday, skipToday } from "../../../framework/dialogs/notAgainToday.ts";
import { ProxySpeedUpTip } from "../../../game/common/offers/SpeedUpTipWindow.ts";
import {
  Button,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  Label,
  models,
  Node,
  PlayerHelper,
  ProxyRewards,
  Sprite,
  say,
  showPrice,
  TipsManager,
  texts,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import type { SoulDrawResult } from "../../../net/messages/souls.ts";
import { ProxySoulDrawInfo } from "../../soul/catalogue/SoulDrawInfoWindow.ts";
import { soulPool } from "../summonKinds.ts";
import { adsLeftText, cardFields, offerAd, playEntrance, showLock, showProgress, stopEntrance } from "./cardParts.ts";

const NO_ROOM = 900001446;
const CONFIRMATION_KEY = "SoulDrawTip";

/** A draw takes one ticket. */
export const soulButtons = [
  { button: "smallSummon", count: 1 },
  { button: "bigSummon", count: 10 },
] as const;

export class ShopSummonSoulItem extends viewOf("ShopSummonSoulItem", {
  ...cardFields,
  frameSoul: Node,
  frameSoulicon: Node,
  smallSummonBtn: Button,
  smallSummonDefaultPropNode: Node,
  smallSummonDefaultPropSprite: Sprite,
  smallSummonDefaultPropLabel: Label,
  bigSummonBtn: Button,
  bigSummonDefaultPropNode: Node,
  bigSummonDefaultPropSprite: Sprite,
  bigSummonDefaultPropLabel: Label,
}) {}

/** The card on which soul rings are drawn. They arrive in the ordinary reward pop-up. */
export class ShopSummonSoulItemController extends UIController<ShopSummonSoulItem> {
  static override readonly View = ShopSummonSoulItem;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    for (const { button, count } of soulButtons) this.tap(`${button}Btn`, () => this.onDraw(count));
    this.tap("advertBtn", () => offerAd(AdProfitEnum.SUMMON_SOUL));
    this.tap("TipsBtn", () => ProxySoulDrawInfo.Open());
    this.hear(GameEvent.SoulDrawFinish, this.onDrawFinish);
    this.hear(GameEvent.SoulInfoUpdate, () => this.showWish(models.SoulModel.soulInfo?.wishExp));
    this.hear(GameEvent.BackpackDataUpdate, () => {
      // The backpack changes for many reasons; while the soul system is closed the card is left as
      // it is.
      if (FunctionManager.instance.IsOpen(FunctionOpenEnum.SOUL_SYS)) this.updateView();
    });
    this.hear(GameEvent.AdInfoChange, this.showAd);
    this.onDispose(() => stopEntrance(this.view));
  }

  updateView(): void {
    const pool = soulPool();
    showLock(this.view, FunctionOpenEnum.SOUL_SYS);
    this.showWish(models.SoulModel.soulInfo?.wishExp);
    for (const { button, count } of soulButtons) {
      // Without a pool the price passed on is undefined, so there is no item to name.
      showPrice(this, `${button}DefaultPropLabel`, pool && { itemId: pool.needItemId, itemCount: BigInt(count) });
    }
    this.showAd();
  }

  playTween(duration = 0.2): void {
    // This card slides in from the left at full size, where the other kind of card grows in place.
    playEntrance(this.view, duration, { x: -600 });
  }

  private onDraw(count: number): void {
    const pool = soulPool();
    if (!pool) return;
    const owned = models.SoulModel.souls.length;
    // Only souls already owned count, not those the draw will add: at a limit of 200, a player
    // with 199 may still draw ten.
    if (owned >= pool.backpackTip) return TipsManager.toastText(NO_ROOM);

    // The request carries just the number of draws. What is paid with matters here only for the
    // check that there is enough of it.
    const drawPaying = (itemId: number, amount: number): void => {
      if (PlayerHelper.checkEnough(itemId, amount, true)) models.SoulModel.onSoulDrawReq(count);
    };
    const missing = count - PlayerHelper.countOf(pool.needItemId);
    const ticket = pool.needItemId_ref;
    // Tickets that can't be bought are treated like tickets at hand: the check in drawPaying then
    // decides, and no purchase is offered.
    if (missing <= 0 || !ticket?.price) return drawPaying(pool.needItemId, count);

    const { itemId, itemCount } = ticket.price.buy;
    // Only the gap is bought. With nine tickets and a draw of ten, missing is 1, so at 60 diamonds
    // a ticket the cost is 60.
    const cost = missing * Number(itemCount);
    if (isSkippedToday(CONFIRMATION_KEY)) return drawPaying(itemId, cost);
    ProxySpeedUpTip.Open((confirmation) =>
      confirmation.onData(cost, say("购买%s个%s", missing, texts.get(ticket.nameId)), (noPrompt) => {
        drawPaying(itemId, cost);
        // The choice is kept whether or not the payment went through.
        if (noPrompt) skipToday(CONFIRMATION_KEY);
      }),
    );
  }

  private onDrawFinish(_event: string, { wishExp, rewards = [] }: SoulDrawResult): void {
    // Each id becomes an entry of its own with a count of one, so an item drawn twice is passed on
    // twice.
    ProxyRewards.Show(rewards.map((itemId) => ({ itemId, itemCount: 1n })));
    this.showWish(wishExp);
  }

  /**
   * The wish counts as 0 until soul information is there, and a missing pool gives a full value of
   * 0.
   */
  private showWish(wish = 0): void {
    showProgress(this.view, wish, soulPool()?.maxWish ?? 0);
  }

  private showAd(): void {
    this.view.adCountLabel.string = adsLeftText(AdProfitEnum.SUMMON_SOUL);
  }
}
