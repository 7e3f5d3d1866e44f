import {
  BaseModel,
  DataCache,
  FunctionOpenEnum,
  GameEvent,
  modelsAs,
  RedDef,
  RedDotManager,
  registerModel,
  vemo,
} from "../../game/kit.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import { ProtoService } from "../../net/commands/ProtoService.ts";
import type { VipInfoDto } from "../../net/messages/index.ts";

const shop = modelsAs<{ ShopModel: { getbuyCount(goodsId: number): number } }>({ ShopModel: { getbuyCount: () => 0 } });

/** The player's VIP level and experience, and the two dots of the shop's VIP tab. */
export class WelfareModel extends BaseModel {
  /** The level has risen, and the player hasn't looked at the VIP page since. */
  bVipUpgrade = false;
  private _vipInfo: VipInfoDto | undefined;
  private knowsPurchases = false;

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id }) => {
      if (id === FunctionOpenEnum.VIP) this.onVipInfoReq();
    });
    this.RegisterMessageListener(GameEvent.VipDailyRewardGet, this.checkVipRed);
    // At a login the level arrives before the shop's records, which tell whether today's reward is taken.
    this.RegisterMessageListener(GameEvent.ShopInfoUpdate, () => {
      if (!this.knowsPurchases) this.checkVipRed();
      this.knowsPurchases = true;
    });
  }

  override AddNetListener(): void {
    this.RegisterNetListener(ProtoCmdData.CMD_61_6);
    this.RegisterNetListener(ProtoCmdData.CMD_64_1, this.onVipInfoPush);
  }

  get vipInfo(): VipInfoDto | undefined {
    return this._vipInfo;
  }
  set vipInfo(info: VipInfoDto) {
    // Becoming a VIP is no upgrade.
    if (this.vipLevel > 0 && this.vipLevel < (info.vipLevel ?? 0)) this.bVipUpgrade = true;
    this._vipInfo = info;
    vemo.message.dispatchEvent(GameEvent.VipUpdate);
    this.checkVipRed();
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
      return !goods || goods.limitStatusCount > shop.ShopModel.getbuyCount(goods.id);
    });
  }

  /** The player has seen the VIP page. */
  updateVipState(): void {
    this.bVipUpgrade = false;
    this.checkVipRed();
  }

  checkVipRed(): void {
    const dots = RedDotManager.instance;
    dots.SetRedDotNum(RedDef.Shop_Vip_Upgrade, this.bVipUpgrade ? 1 : 0);
    dots.SetRedDotNum(RedDef.Shop_Vip_Daily_Reward, this.hasVipDailyReward() ? 1 : 0);
  }
}

registerModel(WelfareModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    WelfareModel: WelfareModel;
  }
}
