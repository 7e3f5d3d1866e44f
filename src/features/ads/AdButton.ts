/*
 * Puts an ad offer into a host window: its name, the views left today, an optional item cost and a
 * countdown. onInitView picks the offer, and each refresh after that, from AdInfoChange or a
 * language change, reads the config row and the player's record again and restarts the countdown.
 * A tap checks those cached values and then either skips the ad or hands it to AdModel, with the
 * host's callback passed along in both cases.
 */
import { DataCache } from "../../config/DataCache.ts";
import { AdProfitEnum } from "../../config/enums.ts";
import type { AdProfit } from "../../config/records/system.ts";
import { Color } from "../../engine/base/Color.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { Label } from "../../engine/text/Label.ts";
import { TipsManager } from "../../framework/dialogs/TipsManager.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { DateHelper } from "../../framework/time/DateHelper.ts";
import { PlayerHelper } from "../../game/common/PlayerHelper.ts";
import type { AdProfitItemDto } from "../../net/messages/activities.ts";
import { dailyLimitOf } from "./AdModel.ts";
import { skipAd } from "./AdWindow.ts";
import { skipsAds } from "./privileges.ts";

const LEFT_TODAY = 900000311;
export const LIMIT_REACHED = 900010007;
const COOLING_DOWN = 900010006;
const TOO_EXPENSIVE = Color.hex("#FF8A6C");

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
  /**
   * While this is undefined, the offer counts as unused and has no cooldown.
   */
  adData: AdProfitItemDto | undefined;
  /** Seconds until the next ad. */
  adTime = 0;
  /**
   * Replaced on every onInitView call, so leaving out onSuccess drops the callback of the previous
   * offer.
   */
  sureCallBack: (() => void) | undefined;
  readonly adTimeTask = "adTimeTask";

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("nod", "onAdBtnHandler");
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

  /**
   * Writes into view nodes, hence the check that the controller is still valid.
   */
  onAdCount(): void {
    if (!this.isValid) return;
    this.adCfg = DataCache.tables.TbAdProfit.get(this.adId);
    this.adData = ModelManager.instance.AdModel.getAdMapById(this.adId);
    if (this.adCfg) this.showOffer(this.adCfg);
    // Cleared before it is set, so a refresh replaces the running countdown. It also revives one
    // that showCooldown stopped at zero.
    this.ClearTimer(this.adTimeTask);
    this.SetTimer(this.adTimeTask, this.showCooldown);
    // Brings adTime and the label up to date without waiting for the timer. If no pause is left,
    // this call clears the timer just set.
    this.showCooldown();
  }

  /**
   * The order decides which message appears: a player at the daily limit is told so even while a
   * cooldown runs, and the cost is checked last.
   */
  onAdBtnHandler(): void {
    const { adCfg, sureCallBack } = this;
    if (!adCfg) return;
    if (this.used >= dailyLimitOf(adCfg)) return TipsManager.toastText(LIMIT_REACHED);
    if (this.adTime > 0) return TipsManager.toastText(COOLING_DOWN);
    const [cost] = adCfg.consume;
    if (cost && !PlayerHelper.checkEnough(cost.itemId, cost.itemCount, true)) return;
    if (skipsAds()) skipAd(adCfg.id, sureCallBack);
    else ModelManager.instance.AdModel.doAdLoadReq(adCfg.id, adCfg.descId, sureCallBack);
  }

  private get used(): number {
    return this.adData?.count ?? 0;
  }

  private showOffer(slot: AdProfit): void {
    const { adNumLab, adNameLabel, costIcon, costLab } = this.view;
    const texts = LocalizationManager.instance;
    const limit = dailyLimitOf(slot);
    // With a limit of 7 and one view this fills in 6 and 7. The difference isn't floored, so 8
    // views give -1.
    adNumLab.string = texts.fill(LEFT_TODAY, limit - this.used, limit);
    adNameLabel.string = texts.get(slot.btnName);
    // Only the first entry counts as the cost. An empty list means a free offer, which hides icon
    // and amount.
    const [cost] = slot.consume;
    costIcon.node.active = costLab.node.active = cost !== undefined;
    costLab.string = cost ? String(cost.itemCount) : "";
    const affordable = !cost || PlayerHelper.checkEnough(cost.itemId, cost.itemCount);
    costLab.color = affordable ? Color.white : TOO_EXPENSIVE;
  }

  /** By the server's clock: the timer stands still while the game is hidden. */
  private showCooldown(): void {
    const lastTime = Number(this.adData?.lastTime ?? 0n);
    const passed = (DateHelper.getTime() - lastTime) / 1000;
    const pause = 60 * (this.adCfg?.useInterval ?? 0);
    // Clock values are in milliseconds, useInterval in minutes. With an interval of 1 and 4.2
    // seconds passed, 60 - 4.2 rounds up to 56. Rounding up keeps the button closed until the
    // pause is fully over.
    this.adTime = lastTime > 0 ? Math.max(0, Math.ceil(pause - passed)) : 0;
    this.view.adTimeLab.string = this.adTime > 0 ? DateHelper.secondsFormatMinutes(this.adTime) : "";
    if (this.adTime === 0) this.ClearTimer(this.adTimeTask);
  }
}

registerComponents(AdBtnController);
