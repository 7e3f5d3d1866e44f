/*
 * Fetches the days a role has logged in and the days it has claimed, and hands both to the base
 * class. An answer is stored first; then announce tells the asker, the icon's dot and the event's
 * listeners, in that order. infoReq and receiveReward stop while the function is closed, whereas
 * the two plain requests below them send without that check.
 */
import { LAST_DAY, LoginDaysModel } from "../../game/common/loginDays/LoginDaysModel.ts";
import {
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  type OnError,
  type OnOk,
  RedDef,
  registerModel,
  ServerService,
  setDot,
  vemo,
} from "../../game/kit.ts";
import type { SevenDayDto } from "../../net/messages/index.ts";
import { SevenDayLoginService } from "./SevenDayLoginService.ts";

/** The gifts for a role's first seven days with a login. */
export class SevenDayLoginModel extends LoginDaysModel {
  override AddMessageListener(): void {
    // The function can open in the middle of a session. Until then infoReq returns at its IsOpen
    // check, so this is the moment to ask.
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id }) => {
      if (id === FunctionOpenEnum.SEVEN_DAY_LOGIN) this.infoReq();
    });
    this.catchUpBy(() => this.infoReq());
  }

  IsOpen(): boolean {
    return FunctionManager.instance.IsOpen(FunctionOpenEnum.SEVEN_DAY_LOGIN);
  }

  /**
   * Compares how many days are claimed, not which ones, so the order of the claims doesn't matter.
   */
  checkAllRewardDone(): boolean {
    return this.rewardDays.length >= LAST_DAY;
  }

  infoReq(onDone?: () => void): void {
    if (!this.IsOpen()) return;
    this.sevenDayInfoReq((info) => {
      this.onSevenDayRet(info);
      this.announce(onDone);
    });
  }

  /**
   * The day is marked in the success callback, so a refused claim leaves it claimable. While the
   * function is closed, or after a refusal, onDone isn't called.
   */
  receiveReward(day: number, onDone?: () => void): void {
    if (!this.IsOpen()) return;
    this.sevenDayRewardReq(day, () => {
      this.markClaimed(day);
      this.announce(onDone);
    });
  }

  sevenDayInfoReq(onOk?: OnOk<SevenDayDto>, onErr?: OnError): void {
    ServerService.reqUnique(SevenDayLoginService.sevenDayInfo(), onOk, onErr);
  }
  sevenDayRewardReq(day: number, onOk?: () => void, onErr?: OnError): void {
    ServerService.reqUnique(SevenDayLoginService.sevenDayReward(day), onOk, onErr);
  }

  /**
   * A missing answer passes undefined for both lists on to setDays. The dot is refreshed here too,
   * so that a caller who doesn't go through announce still gets it.
   */
  onSevenDayRet(info: SevenDayDto | undefined): void {
    this.setDays(info?.loginDays, info?.rewardDays);
    this.checkRed();
  }

  /**
   * Asks IsOpen first, so a closed function puts the dot out even when a day could be claimed.
   */
  checkRed(): void {
    const isLit = this.IsOpen() && this.checkRewardCanReceive();
    setDot(RedDef.Red_Seven_Day_Login_Icon, isLit);
  }

  /** The asker comes first, since the event may close its window. */
  private announce(onDone: (() => void) | undefined): void {
    onDone?.();
    this.checkRed();
    vemo.message.dispatchEvent(GameEvent.OnSevenLoginUpdate, FunctionOpenEnum.SEVEN_DAY_LOGIN);
  }
}

registerModel(SevenDayLoginModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    SevenDayLoginModel: SevenDayLoginModel;
  }
}
