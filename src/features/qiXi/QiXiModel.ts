import { ShopEnum } from "../../config/enums.ts";
import type { ShopGoods } from "../../config/records/shop.ts";
import { isSkippedToday, skipToday } from "../../framework/dialogs/notAgainToday.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { ActivityManager } from "../../game/activities/ActivityManager.ts";
import { LoginDaysModel } from "../../game/common/loginDays/LoginDaysModel.ts";
import { unitsLeft } from "../../game/common/offers/unitsLeft.ts";
import { FunctionManager, FunctionOpenEnum, GameEvent, models, RedDef, registerModel, setDot } from "../../game/kit.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import { ProtoService } from "../../net/commands/ProtoService.ts";
import type { ActivityStatusPush } from "../../net/messages/index.ts";
import { ProxyQiXi } from "./QiXiWindow.ts";

const { OPERATE_SIGN } = FunctionOpenEnum;
const FASHION_SEEN_KEY = "QiXiFashion_Key";

/** The feast: a sign-in of seven days and a fashion that is on sale, both for as long as the activity runs. */
export class QiXiModel extends LoginDaysModel {
  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.GameNewDay, () => this.onInfoReq());
    this.RegisterMessageListener(GameEvent.ShopInfoUpdate, this.checkRed);
    this.RegisterMessageListener(GameEvent.ActivityOpenChanged, (_event, id) => {
      if (id !== OPERATE_SIGN || !this.activity) return;
      this.onInfoReq();
      // At a login the days arrive just before the activity's record, and a second request so soon is dropped.
      this.checkRed();
    });
  }

  override AddNetListener(): void {
    this.RegisterNetListener(ProtoCmdData.CMD_59_5);
    this.RegisterNetListener(ProtoCmdData.CMD_59_6);
  }

  get activity(): ActivityStatusPush | undefined {
    return ActivityManager.instance.GetActivityInfo(OPERATE_SIGN, "OPERATE");
  }

  onInfoReq(callback?: () => void): void {
    ProtoService.C2S_59_5((info) => {
      Logger.logModel2(info, "签到信息:");
      this.setDays(info.loginDays, info.receiveIds);
      this.checkRed();
      callback?.();
    });
  }

  onReceiveReq(day: number, callback?: () => void): void {
    ProtoService.C2S_59_6({ value: day }, (answer) => {
      Logger.logModel2(answer, "领取奖励:");
      this.markClaimed(day);
      this.checkRed();
      callback?.();
    });
  }

  getShopGoodsCfg(): ShopGoods | undefined {
    return models.ShopModel.getGoodsByShopId(ShopEnum.SHOP_QiXi, false)[0];
  }

  checkBuyRemainCount(): number {
    const goods = this.getShopGoodsCfg();
    return goods ? unitsLeft(goods) : 0;
  }

  /** The player has seen the fashion: its dot stays out until tomorrow. */
  updateOpenFlag(): void {
    skipToday(FASHION_SEEN_KEY);
    this.checkRed();
  }
  checkOpenFlag(): boolean {
    return isSkippedToday(FASHION_SEEN_KEY);
  }

  checkFashionRed(): boolean {
    return this.checkBuyRemainCount() > 0 && !this.checkOpenFlag();
  }

  checkRed(): void {
    const hasGift = this.activity && FunctionManager.instance.IsOpen(OPERATE_SIGN) && this.checkRewardCanReceive();
    // Between two rounds there is a record too, but no button by which the player could put the dot out.
    const isOnSale = ActivityManager.instance.IsActivityOpen(OPERATE_SIGN, "OPERATE", false);
    setDot(RedDef.Red_QiXi_Sign_Tab, hasGift);
    setDot(RedDef.Red_QiXi_Fashion_Tab, isOnSale && this.checkFashionRed());
  }

  CloseView(): void {
    ProxyQiXi.Close();
  }
}

registerModel(QiXiModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    QiXiModel: QiXiModel;
  }
}
