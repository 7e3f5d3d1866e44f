/*
 * Holds the state of the player's turntable, sends its three requests and decides whether a turn,
 * a cooldown or an ad comes next. An answer's data is stored first, and then the red dot and the
 * cooldown timer are set from it. The status itself is never stored: it is worked out at each call
 * from that data, the clock, the tables and the ad count. A watched ad takes two requests in a
 * row, one that claims the turn and one that uses it.
 */
import { AdProfitEnum } from "../../../config/enums.ts";
import {
  BaseModel,
  Countdown,
  DataCache,
  DateHelper,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  models,
  RedDef,
  registerModel,
  setDot,
  vemo,
} from "../../../game/kit.ts";
import { ProtoCmdData } from "../../../net/commands/names.ts";
import { ProtoService } from "../../../net/commands/ProtoService.ts";
import { RequestLine } from "../../../net/connection/RequestLine.ts";
import type { LuckyTurnDto } from "../../../net/messages/activities.ts";

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    LuckyTurnModel: LuckyTurnModel;
  }
}

export enum LuckyTurnStatus {
  None,
  TURN,
  CD,
  AD,
}

type OnTurned = (turn: LuckyTurnDto) => void;

const announce = (): void => vemo.message.dispatchEvent(GameEvent.LuckyTurnUpdate);
const settings = () => DataCache.tables.TbGlobalParam.getDataList()[0];

/** A wheel with a few free turns a day, and further ones for ads. It has to cool down after each. */
export class LuckyTurnModel extends BaseModel {
  turnData: LuckyTurnDto | undefined;
  private readonly cooldown = new Countdown("LuckyTurnModel.Timer");
  private readonly claims = new RequestLine(ProtoCmdData.CMD_6_29);

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, () => this.CheckRed());
    this.catchUpBy(() => this.C2SLuckyTurnInfo());
  }

  override AddNetListener(): void {
    const { CMD_6_28, CMD_6_29, CMD_6_40 } = ProtoCmdData;
    for (const command of [CMD_6_28, CMD_6_29, CMD_6_40]) this.RegisterNetListener(command);
  }

  override Dispose(): void {
    super.Dispose();
    this.cooldown.stop();
  }

  IsOpen(): boolean {
    return FunctionManager.instance.checkFunctionOpen(FunctionOpenEnum.LUCKY_TURNTABLE);
  }

  onTurnDataInfoRet(turnData: LuckyTurnDto | undefined): void {
    // Stored first, since the dot and the timer below both read it through checkStatus.
    this.turnData = turnData;
    this.CheckRed();
    this.UpdateTimer();
  }

  C2SLuckyTurnStart(onDone: OnTurned): void {
    // A turn that an ad has bought is still there then.
    if (this.IsOpen()) ProtoService.C2S_6_28(this.keeping(onDone), announce);
  }

  /** The ad has been watched, so its turn has to come. */
  C2SLuckyTurnReward(onDone: () => void): void {
    if (!this.IsOpen()) return;
    this.claims.order<LuckyTurnDto>(
      (...callbacks) => ProtoService.C2S_6_29(...callbacks),
      (turnData) => {
        // An answer without data leaves the old state standing, but the callback still runs, so
        // doRewardReq goes on to its turn either way.
        if (turnData) this.onTurnDataInfoRet(turnData);
        onDone();
      },
    );
  }

  C2SLuckyTurnInfo(): void {
    if (this.IsOpen()) ProtoService.C2S_6_40(this.keeping(announce));
  }

  /** Takes the turn that a watched ad has bought, and uses it. */
  doRewardReq(onDone: OnTurned): void {
    this.C2SLuckyTurnReward(() => this.C2SLuckyTurnStart(onDone));
  }

  getRecoveryStamp(): number {
    const last = Number(this.turnData?.lastTurnTi ?? 0);
    // In milliseconds, while the setting is in seconds: a turn at 1,000,000 with a cooldown of 60
    // gives 1,060,000. Without an earlier turn the result is 0, which no clock is behind.
    return last && last + 1000 * (settings()?.luckyTurnCooldown ?? 0);
  }

  get hasAdRewardsLeft(): boolean {
    return (this.turnData?.rewardTimes ?? 0) < (settings()?.luckyRewardTimesDailyMax ?? 0);
  }

  checkStatus(): LuckyTurnStatus {
    if (!this.turnData) return LuckyTurnStatus.None;
    // Comes before the check for turns, so a player with two turns left still has to wait.
    if (this.getRecoveryStamp() > DateHelper.getTime()) return LuckyTurnStatus.CD;
    if (this.turnData.times) return LuckyTurnStatus.TURN;
    const ad = DataCache.tables.TbAdProfit.get(AdProfitEnum.LUCKY_TURNTABLE);
    // An ad is only offered while both limits allow it: the wheel's own count of rewards a day and
    // the ad's own daily limit.
    const hasAdsLeft = ad !== undefined && models.AdModel.getAdCount(ad.id) < ad.dailyLimit;
    return this.hasAdRewardsLeft && hasAdsLeft ? LuckyTurnStatus.AD : LuckyTurnStatus.None;
  }

  CheckRed(): void {
    const canTurn = this.IsOpen() && [LuckyTurnStatus.TURN, LuckyTurnStatus.AD].includes(this.checkStatus());
    setDot(RedDef.Red_Lucky_Turn_Icon, canTurn);
  }

  private UpdateTimer(): void {
    if (this.checkStatus() !== LuckyTurnStatus.CD) return this.cooldown.stop();
    // The end of a cooldown brings no answer from the server, so the timer itself has to light the
    // dot again.
    this.cooldown.start(this.getRecoveryStamp(), { onOver: () => this.CheckRed() });
  }

  /**
   * Wraps a callback so that the model already holds the answer when the callback runs.
   */
  private keeping(onDone: OnTurned): OnTurned {
    return (turnData) => {
      this.onTurnDataInfoRet(turnData);
      onDone(turnData);
    };
  }
}

registerModel(LuckyTurnModel);
