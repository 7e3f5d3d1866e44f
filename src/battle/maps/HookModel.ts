import { DataCache } from "../../config/DataCache.ts";
import { AdProfitEnum, PrivilegeEnum } from "../../config/enums.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { BaseModel } from "../../framework/models/BaseModel.ts";
import { registerModel } from "../../framework/models/ModelManager.ts";
import { RedDef } from "../../framework/redDots/RedDef.ts";
import { vemo } from "../../framework/vemo.ts";
import { privilege } from "../../game/common/privileges.ts";
import { setDot } from "../../game/redDots/dots.ts";
import { Hook_OfflineReward_SubCMD, Hook_OnlineReward_SubCMD } from "../../net/commands/battle.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import type { OnError, OnOk } from "../../net/connection/RequestCallbacks.ts";
import { RequestLine } from "../../net/connection/RequestLine.ts";
import { type RequestRecord, ServerService } from "../../net/connection/ServerService.ts";
import type { PropListResult, SucceedResponse } from "../../net/messages/common.ts";
import type { HookInfoResult, HookSpeedUpResult } from "../../net/messages/hangUp.ts";
import { battleModels } from "../manager/battleModels.ts";
import { HookService } from "./HookService.ts";
import { SecondCounter } from "./SecondCounter.ts";

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    HookModel: HookModel;
  }
}

const HOUR = 3600;

/**
 * Where the idle battle stands, what has accrued online and offline, and how long the speed-up lasts. The two times are
 * seeded by the server and then counted here.
 */
export class HookModel extends BaseModel {
  /** Seconds, as the two below. Nothing accrues beyond it. */
  readonly maxHookTime = 8 * HOUR;
  onlineTime = 0;
  speedUpDuration = 0;
  /** More was earned during an absence than has been offered. */
  hasOffer = false;

  private offeredMinutes = 0;
  private isTimeOutdated = false;
  private info: HookInfoResult | undefined;
  private readonly offlineClaims = new RequestLine(Hook_OfflineReward_SubCMD.id);
  private readonly onlineClaims = new RequestLine(Hook_OnlineReward_SubCMD.id);

  private readonly onlineCounter: SecondCounter = new SecondCounter(() => {
    if (this.onlineTime >= this.maxHookTime) this.onlineCounter.stop();
    else this.onlineTime++;
  });
  private readonly speedUpCounter: SecondCounter = new SecondCounter(() => {
    if (this.speedUpDuration <= 0) this.speedUpCounter.stop();
    else this.speedUpDuration--;
  });

  /** The battle writes its progress into it, and every answer about the online rewards replaces it: nobody keeps it. */
  get hookInfoResult(): HookInfoResult | undefined {
    return this.info;
  }
  set hookInfoResult(info: HookInfoResult | undefined) {
    this.info = info;
    vemo.message.dispatchEvent(GameEvent.HookInfoUpdate);
  }

  override Setup(arg: null): void {
    super.Setup(arg);
    this.info = undefined;
    this.onlineTime = 0;
    this.onOpenOnlineRewardReq();
  }

  override Dispose(): void {
    super.Dispose();
    this.hookInfoResult = undefined;
    this.onlineCounter.stop();
    this.speedUpCounter.stop();
  }

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.PrivilegeUpdate, this.checkRed);
    // At the login the ads' counts come after the idle state.
    this.RegisterMessageListener(GameEvent.AdInfoChange, this.checkRed);
    this.RegisterMessageListener(GameEvent.AdClose, (_event, slot) => {
      if (slot === AdProfitEnum.DOUBLE_BATTLE) this.onHookSpeedupRet();
    });
  }

  override AddNetListener(): void {
    this.RegisterNetListener(ProtoCmdData.CMD_10_51, this.S2CHookSpeedUpResultPush);
  }

  getHookTollgateId(): number {
    return this.info?.tollgateId ?? 0;
  }

  getWaveInd(): number {
    return this.info?.waveInd ?? 0;
  }

  hasRewards(rewards: ReadonlyMap<number, bigint> | null | undefined): boolean {
    return (rewards?.size ?? 0) > 0;
  }

  /** The clip of the main screen's chest, which fills with time; none while it is empty. */
  getHookAnimName(): string | undefined {
    if (!this.hasRewards(this.info?.onlineRewards)) return undefined;
    if (this.onlineTime < 4 * HOUR) return "animation3";
    return this.onlineTime < this.maxHookTime ? "animation2" : "animation";
  }

  onHookInfoReq(onOk?: OnOk<HookInfoResult>, onErr?: OnError): boolean {
    return ServerService.reqUnique(HookService.hookInfo(), onOk, onErr);
  }
  /** A busy sign keeps touches away: it is for a player who waits. */
  onOpenOnlineRewardReq(onOk?: OnOk<HookInfoResult>, onErr?: OnError, showTips = Boolean(onOk)): boolean {
    return ServerService.reqUnique(HookService.openOnlineReward(), onOk, onErr, showTips);
  }
  onOfflineRewardReq(onOk: () => void): void {
    claim(this.offlineClaims, HookService.offlineReward(), onOk);
  }
  onOnlineRewardReq(onOk: () => void): void {
    claim(this.onlineClaims, HookService.onlineReward(), onOk);
  }
  onTollgateCollectReq(tollgateId: number, killCount: number, onOk?: OnOk<SucceedResponse>, onErr?: OnError): boolean {
    return ServerService.reqUnique(HookService.tollgateCollect(tollgateId, killCount), onOk, onErr, false);
  }

  /** At the login, and after a break, during which the counter may have stood still. */
  onHookInfoRet(info: HookInfoResult | undefined): void {
    const { offlineStatTime = 0, offlineRewards } = info ?? {};
    this.hasOffer = this.hasRewards(offlineRewards) && offlineStatTime > this.offeredMinutes;
    this.offeredMinutes = offlineStatTime;
    this.isTimeOutdated = true;
    this.hookInfoResult = info;
    this.speedUpDuration = info?.speedUpDuration ?? 0;
    this.countSpeedUp();
    this.askForTime();
  }

  onOpenOnlineRewardRet(info: HookInfoResult): void {
    if (!this.onlineCounter.runs || this.isTimeOutdated) {
      this.isTimeOutdated = false;
      this.onlineTime = 60 * (info.onlineStatTime ?? 0);
      this.onlineCounter.start();
    }
    // Whoever hears of it shows the time too.
    this.hookInfoResult = info;
  }

  onOfflineRewardRet(): void {
    this.offeredMinutes = 0;
  }

  /** The answer to the question seeds the counter again. */
  onOnlineRewardRet(): void {
    this.onlineTime = 0;
    this.onlineCounter.stop();
    this.askForTime();
  }

  onTollgateRewardRet(): void {
    vemo.message.dispatchEvent(GameEvent.HookTollgateRewardSuccess);
  }

  onHookAdRewardRet(items: PropListResult): void {
    vemo.log.logModel2(items, "领取挂机广告奖励返回");
  }

  /** A speed-up ad was watched. */
  onHookSpeedupRet(): void {
    const ad = DataCache.tables.TbAdProfit.get(AdProfitEnum.DOUBLE_BATTLE);
    if (ad) {
      this.speedUpDuration += 60 * ad.profitCount;
      vemo.log.logModel2(this.speedUpDuration, "挂机加速 - 时长：");
      this.countSpeedUp();
    }
    vemo.message.dispatchEvent(GameEvent.HookSpeedupSuccess);
  }

  /** Only logged: the ad's end adds the time, and taking this too would count it twice. */
  S2CHookSpeedUpResultPush({ speedUpDuration }: HookSpeedUpResult): void {
    vemo.log.logModel2(speedUpDuration, "挂机加速 - 时长推送：");
  }

  /** Lit while no speed-up runs and an ad for one is left. The end of a speed-up doesn't light it by itself. */
  checkRed(): void {
    const available = this.speedUpDuration <= 0 && speedUpAdsLeft() > 0;
    vemo.log.logModel2(available, "红点 - 加速2：");
    setDot(RedDef.Red_Main_Speed, available);
  }

  /** Again, if the gate refuses it: a window has just asked the same, and that answer may be older. */
  private askForTime(): void {
    const ask = (): boolean => this.onOpenOnlineRewardReq();
    if (!ask()) this.askSoon("Time", ask);
  }

  private countSpeedUp(): void {
    this.checkRed();
    this.speedUpCounter.start();
  }
}

/** A claim whose answer is lost is sent again, so that the player sees what he got. A second tap meanwhile claims nothing more. */
function claim(line: RequestLine, request: RequestRecord<SucceedResponse>, onOk: () => void): void {
  if (line.isBusy) line.hurry();
  else line.order<SucceedResponse>((...callbacks) => ServerService.reqUnique(request, ...callbacks), onOk);
}

function speedUpAdsLeft(): number {
  const usual = DataCache.tables.TbAdProfit.get(AdProfitEnum.DOUBLE_BATTLE)?.dailyLimit ?? 0;
  const limit = usual + privilege(PrivilegeEnum.BATTLE_SPEED_UP_LIMIT);
  const count = battleModels.AdModel.getAdCount(AdProfitEnum.DOUBLE_BATTLE);
  vemo.log.logModel2({ limit, count }, "红点 - 加速1：");
  return limit - count;
}

registerModel(HookModel);
