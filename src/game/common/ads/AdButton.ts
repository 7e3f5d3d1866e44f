/*
 * Draws the offer of one ad slot and starts the ad on a tap. `onInitView` picks the slot, then
 * `onAdCount` reads its config and the server's record afresh and redraws name, price, remaining
 * count and countdown. The same redraw follows each `AdInfoChange` and each change of language, so
 * the fields hold no state that has to be kept in step by hand. A tap passes the daily limit, the
 * pause and the price, in this order, before anything is requested.
 */
import { DataCache } from "../../../config/DataCache.ts";
import { AdProfitEnum } from "../../../config/enums.ts";
import type { AdProfit } from "../../../config/records/system.ts";
import { registerComponents } from "../../../engine/core/classes.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { Label } from "../../../engine/text/Label.ts";
import { TipsManager } from "../../../framework/dialogs/TipsManager.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { DateHelper } from "../../../framework/time/DateHelper.ts";
import type { AdProfitItemDto } from "../../../net/messages/activities.ts";
import { PlayerHelper } from "../PlayerHelper.ts";
import { showPrice } from "../prices.ts";
import { skipsAds } from "../privileges.ts";
import { dailyLimitOf } from "./AdModel.ts";
import { skipAd } from "./AdWindow.ts";

const LEFT_TODAY = 900000311;
export const LIMIT_REACHED = 900010007;
const COOLING_DOWN = 900010006;

export class AdBtn extends viewOf("AdBtn", {
  adIcon: Sprite,
  adNameLabel: Label,
  adNumLab: Label,
  adTimeLab: Label,
  costIcon: Sprite,
  costLab: Label,
}) {}

/**
 * The button that offers an ad within another window: `this.nested("adBtn", AdBtnController).onInitView(slot, onWatched)`.
 * It knows by itself how many ads are left and when the next one may be watched.
 */
export class AdBtnController extends UIController<AdBtn> {
  static override readonly View = AdBtn;

  adId = AdProfitEnum.NONE;
  adCfg: AdProfit | undefined;
  adData: AdProfitItemDto | undefined;
  sureCallBack: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tapToSpend("nod", () => this.onAdBtnHandler());
    this.hear(GameEvent.AdInfoChange, this.onAdCount);
  }

  override OnLanguageChanged(): void {
    super.OnLanguageChanged();
    this.onAdCount();
  }

  /** May be called again, to offer another ad. */
  onInitView(adId: AdProfitEnum, onSuccess?: () => void): void {
    this.adId = adId;
    this.sureCallBack = onSuccess;
    this.onAdCount();
  }

  onAdCount(): void {
    if (!this.isValid) return;
    this.adCfg = DataCache.tables.TbAdProfit.get(this.adId);
    this.adData = models.AdModel.getAdMapById(this.adId);
    if (this.adCfg) this.showOffer(this.adCfg);
    // Rounding up keeps a second that has begun on display: 0.4 seconds left still show as 1, and
    // the text goes empty only at the end.
    this.showCountdown("adTimeLab", this.nextAdTime, {
      format: DateHelper.secondsFormatMinutes,
      endText: "",
      round: Math.ceil,
    });
  }

  onAdBtnHandler(): void {
    const { adCfg, sureCallBack } = this;
    if (!adCfg) return;
    if (this.used >= dailyLimitOf(adCfg)) return TipsManager.toastText(LIMIT_REACHED);
    if (this.adTime > 0) return TipsManager.toastText(COOLING_DOWN);
    // Only the first entry of `consume` is the price. A slot without entries is free and skips the
    // check.
    const [cost] = adCfg.consume;
    if (cost && !PlayerHelper.canPay(cost, true)) return;
    // The two ways call back at different times: `skipAd` at once, `doAdLoadReq` only when the
    // server has answered the end of the ad.
    if (skipsAds()) skipAd(adCfg.id, sureCallBack);
    else models.AdModel.doAdLoadReq(adCfg.id, adCfg.descId, sureCallBack);
  }

  /** Seconds until the next ad. */
  get adTime(): number {
    // A time in the past, or the 0 of an ad that was never watched, gives 0, which the tap handler
    // takes as ready.
    return Math.max(0, DateHelper.secondsUntil(this.nextAdTime));
  }

  private get nextAdTime(): number {
    // The server's time is a bigint of milliseconds, which can't be mixed with numbers in a sum,
    // hence `Number`. `useInterval` counts minutes: with 5 the next ad is due 300000 ms after the
    // last one.
    const lastTime = Number(this.adData?.lastTime ?? 0n);
    return lastTime > 0 ? lastTime + 60_000 * (this.adCfg?.useInterval ?? 0) : 0;
  }

  private get used(): number {
    return this.adData?.count ?? 0;
  }

  private showOffer(slot: AdProfit): void {
    const { adNumLab, adNameLabel, costIcon, costLab } = this.view;
    const limit = dailyLimitOf(slot);
    // With a limit of 5 and 2 watched the text gets 3 and 5.
    adNumLab.string = texts.fill(LEFT_TODAY, limit - this.used, limit);
    adNameLabel.string = texts.get(slot.btnName);
    const [cost] = slot.consume;
    // A free slot hides both icon and label, since a cell that is redrawn for another slot could
    // still show the price of the one before.
    costIcon.node.active = costLab.node.active = cost !== undefined;
    showPrice(this, costLab, cost, { icon: costIcon });
  }
}

registerComponents(AdBtnController);
