import { ShopEnum } from "../../../config/enums.ts";
import { RewardStatusType } from "../../../config/openEnums.ts";
import type { PassTollgateGift } from "../../../config/records/offers.ts";
import type { ShopGoods } from "../../../config/records/shop.ts";
import { ActivityManager } from "../../../game/activities/ActivityManager.ts";
import { claimableFirst, rewardStatus } from "../../../game/common/offers/claims.ts";
import { playerProgress } from "../../../game/gate/openConditions.ts";
import {
  BaseModel,
  DataCache,
  FunctionOpenEnum,
  GameEvent,
  models,
  RedDef,
  registerModel,
  ServerService,
  setDot,
  vemo,
} from "../../../game/kit.ts";
import type { ActivityStatusPush } from "../../../net/messages/activities.ts";
import { PassTollgateService } from "./PassTollgateService.ts";
import { ProxyPassTollgate } from "./PassTollgateWindow.ts";

const { PASS_TOLLGATE_GIFT } = FunctionOpenEnum;

/** The tollgate rush: a gift for each of some tollgates, and packs of supplies. */
export class PassTollgateModel extends BaseModel {
  private claimed = new Set<number>();
  private supplyRows: ShopGoods[] | undefined;

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.HookTollgateRewardSuccess, this.CheckRed);
  }

  IsOpen(): boolean {
    return ActivityManager.instance.IsActivityOpen(PASS_TOLLGATE_GIFT, "OPEN");
  }
  get activity(): ActivityStatusPush | undefined {
    return ActivityManager.instance.GetActivityInfo(PASS_TOLLGATE_GIFT, "OPEN");
  }

  CheckStatus({ id, tollgateId }: PassTollgateGift): RewardStatusType {
    return rewardStatus(this.claimed.has(id), playerProgress.getHookTollgateId() > tollgateId);
  }

  get gifts(): PassTollgateGift[] {
    return claimableFirst(
      DataCache.tables.TbPassTollgateGift.getDataList(),
      (gift) => this.CheckStatus(gift),
      ({ sortId }) => sortId,
    );
  }

  /** On sale or not. Those of which equally many are left stay as they were last shown. */
  get supplies(): ShopGoods[] {
    this.supplyRows = models.ShopModel.mostLeftFirst(
      this.supplyRows ??
        DataCache.tables.TbShopGoods.getDataList().filter(({ belongShopId }) => belongShopId === ShopEnum.SHOP_207),
    );
    return this.supplyRows;
  }

  C2SPassTollgateInfo(): void {
    if (!this.IsOpen()) return;
    ServerService.reqUnique(PassTollgateService.PassTollgateInfo(), ({ receives }) => {
      this.claimed = new Set(receives);
      vemo.message.dispatchEvent(GameEvent.PassTollgateGiftChange);
      this.CheckRed();
    });
  }

  C2SPassTollgateReceive(giftId: number): void {
    if (!this.IsOpen()) return;
    ServerService.reqUnique(PassTollgateService.PassTollgateReceive(giftId), ({ value: isGranted }) => {
      if (isGranted) {
        this.claimed.add(giftId);
        vemo.message.dispatchEvent(GameEvent.PassTollgateGiftChange);
      }
      this.CheckRed();
    });
  }

  CheckRewardCanReceive(): boolean {
    return this.gifts.some((gift) => this.CheckStatus(gift) === RewardStatusType.CAN_RECEIVE);
  }

  CheckRed(): void {
    setDot(RedDef.Red_Pass_Tollgate_Gift_Tab, this.IsOpen() && this.CheckRewardCanReceive());
  }

  CloseView(): void {
    ProxyPassTollgate.Close();
    this.CheckRed();
  }
}

registerModel(PassTollgateModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    PassTollgateModel: PassTollgateModel;
  }
}
