import { StatusEnum } from "../../config/openEnums.ts";
import type { SignDaysReward, SignReward } from "../../config/records/signIn.ts";
import {
  BaseModel,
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
} from "../../game/kit.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import { ProtoService } from "../../net/commands/ProtoService.ts";
import type { SignDayDto, SignInfoDto, VipInfoDto } from "../../net/messages/index.ts";

/** As the days that a reward needs: as many as the month has. */
export const WHOLE_MONTH = 999;

export const isSigned = (status: StatusEnum | undefined): boolean =>
  status === StatusEnum.SIGN_REWARD_NORMAL || status === StatusEnum.SIGN_REWARD_SPECIAL;

/** The month's sign-in and the player's VIP level, with their dots. The month is always that of the server's clock. */
export class WelfareModel extends BaseModel {
  /** By the day of the month. A day without a login has no record. */
  signDays = new Map<number, SignDayDto>();
  signedDays = 0;
  /** The ids of the rewards for so many days that are taken. */
  signDaysRewards = new Set<number>();
  private _signInfo: SignInfoDto | undefined;

  /** The level has risen, and the player hasn't looked at the VIP page since. */
  bVipUpgrade = false;
  private _vipInfo: VipInfoDto | undefined;
  private knowsPurchases = false;

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id }) => {
      if (id === FunctionOpenEnum.SIGN) this.onSignInfoReq();
      if (id === FunctionOpenEnum.VIP) this.onVipInfoReq();
    });
    this.RegisterMessageListener(GameEvent.VipDailyRewardGet, this.checkVipRed);
    // At a login the level arrives before the shop's records, which tell whether today's reward is taken.
    this.RegisterMessageListener(GameEvent.ShopInfoUpdate, () => {
      if (!this.knowsPurchases) this.checkVipRed();
      this.knowsPurchases = true;
    });
    this.catchUpBy(() => {
      this.onSignInfoReq();
      if (FunctionManager.instance.IsOpen(FunctionOpenEnum.VIP)) this.onVipInfoReq();
    });
  }

  override AddNetListener(): void {
    this.RegisterNetListener(ProtoCmdData.CMD_61_1);
    this.RegisterNetListener(ProtoCmdData.CMD_61_2);
    this.RegisterNetListener(ProtoCmdData.CMD_61_3);
    this.RegisterNetListener(ProtoCmdData.CMD_61_4);
    this.RegisterNetListener(ProtoCmdData.CMD_61_5);
    this.RegisterNetListener(ProtoCmdData.CMD_61_6);
    this.RegisterNetListener(ProtoCmdData.CMD_64_1, this.onVipInfoPush);
  }

  // The sign-in

  IsOpen(): boolean {
    return FunctionManager.instance.IsOpen(FunctionOpenEnum.SIGN);
  }

  get signInfo(): SignInfoDto | undefined {
    return this._signInfo;
  }
  set signInfo(info: SignInfoDto) {
    const { signDays = [], daysRewards } = info;
    this._signInfo = info;
    this.signDays = new Map(signDays.map((record) => [record.days ?? 0, record]));
    this.signedDays = signDays.filter(({ status }) => isSigned(status)).length;
    this.signDaysRewards = new Set(daysRewards);
    vemo.message.dispatchEvent(GameEvent.SignUpdate);
    this.checkSignRed();
  }

  /** A row for each day of this month. */
  get calendar(): SignReward[] {
    return DataCache.tables.TbSignReward.getDataList().slice(0, DateHelper.getMonthDays());
  }

  get usedResignTimes(): number {
    return this._signInfo?.usedResignTimes ?? 0;
  }

  /** In diamonds. Beyond the last price it reads 0, and the server decides whether a day may still be made up. */
  get reSignCost(): number {
    return DataCache.tables.TbSignRewardConfig.get(this.usedResignTimes + 1)?.consume[0]?.itemCount ?? 0;
  }

  statusOf({ id }: SignReward): StatusEnum {
    return this.signDays.get(id)?.status ?? StatusEnum.NO_SIGN;
  }

  /** Whatever the player's level is. */
  hasOpenVipReward(day: SignReward): boolean {
    return day.viplevel > 0 && this.statusOf(day) === StatusEnum.SIGN_REWARD_NORMAL;
  }

  canClaimDays({ id, days }: SignDaysReward): boolean {
    const needed = days === WHOLE_MONTH ? DateHelper.getMonthDays() : days;
    return this.signedDays >= needed && !this.signDaysRewards.has(id);
  }

  onSignInfoReq(callback?: () => void): void {
    if (!this.IsOpen()) return;
    ProtoService.C2S_61_1((info) => {
      this.signInfo = info;
      callback?.();
    });
  }
  onReSignReq(): void {
    ProtoService.C2S_61_2(this.keepSignInfo);
  }
  onSignReq(): void {
    ProtoService.C2S_61_3(this.keepSignInfo);
  }
  onVipRewardReq(id: number): void {
    ProtoService.C2S_61_4({ value: id }, this.keepSignInfo);
  }
  onDayReward(): void {
    ProtoService.C2S_61_5(this.keepSignInfo);
  }

  private readonly keepSignInfo = (info: SignInfoDto): void => {
    this.signInfo = info;
  };

  /** A missed day costs diamonds, and so lights no dot. */
  checkSignRed(): void {
    const hasGift = (day: SignReward): boolean =>
      this.statusOf(day) === StatusEnum.SIGN_LOGINED || (this.hasOpenVipReward(day) && this.vipLevel >= day.viplevel);
    const rewards = DataCache.tables.TbSignDaysReward.getDataList();
    const isLit = rewards.some((reward) => this.canClaimDays(reward)) || this.calendar.some(hasGift);
    setDot(RedDef.Red_Welfare_Sign, isLit);
  }

  // VIP

  get vipInfo(): VipInfoDto | undefined {
    return this._vipInfo;
  }
  set vipInfo(info: VipInfoDto) {
    // Becoming a VIP is no upgrade.
    if (this.vipLevel > 0 && this.vipLevel < (info.vipLevel ?? 0)) this.bVipUpgrade = true;
    this._vipInfo = info;
    vemo.message.dispatchEvent(GameEvent.VipUpdate);
    this.checkVipRed();
    this.checkSignRed();
  }

  get vipLevel(): number {
    return this._vipInfo?.vipLevel ?? 0;
  }

  onVipInfoReq(): void {
    ProtoService.C2S_61_6((info) => this.onVipInfoPush(info));
  }
  onVipInfoPush(info: VipInfoDto): void {
    this.vipInfo = info;
  }

  /** There is one reward a day for all levels together: who rises after taking it waits until tomorrow. */
  hasVipDailyReward(): boolean {
    if (this.vipLevel === 0) return false;
    const { TbVip, TbShopGoods } = DataCache.tables;
    return TbVip.getDataList().every(({ dailyGoods }) => {
      const goods = TbShopGoods.get(dailyGoods);
      return !goods || goods.limitStatusCount > models.ShopModel.getbuyCount(goods.id);
    });
  }

  /** The player has seen the VIP page. */
  updateVipState(): void {
    this.bVipUpgrade = false;
    this.checkVipRed();
  }

  checkVipRed(): void {
    setDot(RedDef.Shop_Vip_Upgrade, this.bVipUpgrade);
    setDot(RedDef.Shop_Vip_Daily_Reward, this.hasVipDailyReward());
  }
}

registerModel(WelfareModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    WelfareModel: WelfareModel;
  }
}
