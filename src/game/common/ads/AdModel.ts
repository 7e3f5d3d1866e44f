import { SdkManager } from "../../../boot/sdk/SdkManager.ts";
import { AdProfitEnum, PrivilegeEnum } from "../../../config/enums.ts";
import type { AdProfit } from "../../../config/records/system.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { BaseModel } from "../../../framework/models/BaseModel.ts";
import { registerModel } from "../../../framework/models/ModelManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import { tappedFor } from "../../../framework/window/tappedFor.ts";
import type { OnError } from "../../../net/connection/RequestCallbacks.ts";
import { ServerService } from "../../../net/connection/ServerService.ts";
import type { AdProfitInfoDto, AdProfitItemDto } from "../../../net/messages/activities.ts";
import { privilege, skipsAds } from "../privileges.ts";
import { AdService } from "./AdService.ts";

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    AdModel: AdModel;
  }
}

declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    /** The slot whose ad was watched to its end. */
    [GameEvent.AdClose]: AdProfitEnum;
  }
}

/**
 * The ads that the player may watch for a reward, each in a slot of its own. The server counts them and grants the rewards;
 * it is asked before an ad and told afterwards. A request that fails ends all that was to follow it.
 */
export class AdModel extends BaseModel {
  adProfitInfo = { itemMap: new Map<number, AdProfitItemDto>() };
  /** For a watched ad to whose end the server hasn't answered yet. */
  private reportAgain: (() => void) | undefined;

  override AddMessageListener(): void {
    this.catchUpBy(() => this.onAdInfoReq(() => this.reportAgain?.()));
  }

  getAdMapById(adId: AdProfitEnum): AdProfitItemDto | undefined {
    return this.adProfitInfo.itemMap.get(adId);
  }

  /** How often it was watched today. */
  getAdCount(adId: AdProfitEnum): number {
    return this.getAdMapById(adId)?.count ?? 0;
  }

  /**
   * Plays an ad, unless the player needn't watch any. `onDone` is called when the server has answered, also after an ad that
   * was closed early: then the server has granted nothing.
   */
  doAdLoadReq(adId: AdProfitEnum, descTextId: number, onDone?: () => void): void {
    this.onAdLoadReq(adId, () => {
      // He has waited too long, and is elsewhere by now.
      if (tappedFor.isForgotten) return;
      const close = (ended: boolean): void => this.report(adId, ended, onDone);
      if (skipsAds()) close(true);
      else SdkManager.instance.onAdReward(descTextId, close);
    });
  }

  /** The end of an ad, or the whole of it for a player who needn't watch it. */
  doAdCloseReq(adId: AdProfitEnum, ended: boolean, share: boolean, consume: boolean, onDone?: () => void): void {
    this.onAdCloseReq(adId, ended, share, consume, () => this.onClosed(adId, ended, onDone));
  }

  /** Connections like to break behind an ad. Then the counts tell whether the server has heard of its end. */
  private report(adId: AdProfitEnum, ended: boolean, onDone?: () => void): void {
    const countBefore = this.getAdCount(adId);
    const forget = (): void => {
      this.reportAgain = undefined;
    };
    const onClosed = (): void => {
      forget();
      this.onClosed(adId, ended, onDone);
    };
    const send = (): void => this.onAdCloseReq(adId, ended, false, true, onClosed, forget);
    this.reportAgain = () => (this.getAdCount(adId) > countBefore ? onClosed() : send());
    send();
  }

  private onClosed(adId: AdProfitEnum, ended: boolean, onDone?: () => void): void {
    if (ended) vemo.message.dispatchEvent(GameEvent.AdClose, adId);
    onDone?.();
  }

  onAdInfoReq(onOk?: () => void): void {
    ServerService.reqUnique(AdService.info(), onOk);
  }
  onAdLoadReq(adId: AdProfitEnum, onOk: () => void): void {
    ServerService.reqUnique(AdService.adLoad(adId), onOk);
  }
  onAdCloseReq(
    adId: AdProfitEnum,
    ended: boolean,
    share: boolean,
    consume: boolean,
    onOk: () => void,
    onErr?: OnError,
  ): void {
    ServerService.reqUnique(AdService.adClose(adId, ended, share, consume), onOk, onErr);
  }

  onAdInfoRet(info: AdProfitInfoDto | undefined): void {
    this.adProfitInfo = { itemMap: new Map(info?.itemMap) };
    vemo.message.dispatchEvent(GameEvent.AdInfoChange);
  }

  onAdCloseRet(slot: AdProfitItemDto): void {
    this.adProfitInfo.itemMap.set(slot.id ?? AdProfitEnum.NONE, slot);
    vemo.message.dispatchEvent(GameEvent.AdInfoChange);
  }
}

/** How often a player may watch it in a day. */
export const dailyLimitOf = ({ id, dailyLimit }: AdProfit): number =>
  id === AdProfitEnum.DOUBLE_BATTLE ? dailyLimit + privilege(PrivilegeEnum.BATTLE_SPEED_UP_LIMIT) : dailyLimit;

registerModel(AdModel);
