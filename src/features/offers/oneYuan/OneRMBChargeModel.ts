import type { OneYuanDirectPurchase } from "../../../config/records/offers.ts";
import { playerProgress } from "../../../game/gate/openConditions.ts";
import {
  BaseModel,
  DataCache,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  models,
  RedDef,
  registerModel,
  say,
  setDot,
  TipsManager,
  vemo,
} from "../../../game/kit.ts";
import { ProxyOneRMBCharge } from "./OneRMBChargeWindow.ts";

const { ONE_YUAN_DIRECT_PURCHASE } = FunctionOpenEnum;
const LOCKED_ROWS_SHOWN = 7;

const allRows = (): readonly OneYuanDirectPurchase[] => DataCache.tables.TbOneYuanDirectPurchase.getDataList();

/** Small offers that tollgates unlock, and that are bought in their order. */
export class OneRMBChargeModel extends BaseModel {
  /** The last row that is bought. None until the player information has come. */
  private maxDirectPurchasingId: number | undefined;

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id }) => {
      if (id === ONE_YUAN_DIRECT_PURCHASE && this.IsOpen()) this.checkRed();
    });
    this.RegisterMessageListener(GameEvent.ShopGoodsBought, (_event, goodsId) => {
      const row = allRows().find((next) => next.shopGoodsId === goodsId && this.isNext(next));
      if (row) this.setMaxDirectPurchasingId(row.id);
    });
  }

  /** Where the payment has cost the connection, the player's information tells of the purchase first. */
  setMaxDirectPurchasingId(id = 0): void {
    this.maxDirectPurchasingId = id;
    this.checkRed();
    vemo.message.dispatchEvent(GameEvent.OneYuanChargeSupplyChange);
    if (this.unbought.length > 0) return;
    ProxyOneRMBCharge.Close();
    vemo.message.dispatchEvent(GameEvent.OneYuanChargeCloseIcon);
  }

  IsOpen(): boolean {
    return this.unbought.length > 0 && FunctionManager.instance.IsOpen(ONE_YUAN_DIRECT_PURCHASE);
  }

  isUnlocked({ tollgateId }: OneYuanDirectPurchase): boolean {
    return playerProgress.getHookTollgateId() > tollgateId;
  }
  isNext({ id }: OneYuanDirectPurchase): boolean {
    return id - 1 === this.maxDirectPurchasingId;
  }

  /** All that is unlocked and not bought, then a few locked rows. */
  get shownRows(): OneYuanDirectPurchase[] {
    const { unbought } = this;
    return unbought.slice(0, unbought.filter((row) => this.isUnlocked(row)).length + LOCKED_ROWS_SHOWN);
  }

  checkRed(): void {
    const [next] = this.unbought;
    setDot(RedDef.Red_One_Yuan_Charge_Icon, next !== undefined && this.IsOpen() && this.isUnlocked(next));
  }

  buy(row: OneYuanDirectPurchase): void {
    if (!this.isNext(row)) return TipsManager.toast(say("请按顺序购买"));
    const goods = DataCache.tables.TbShopGoods.get(row.shopGoodsId);
    if (goods) models.ShopModel.buy(goods);
  }

  private get unbought(): OneYuanDirectPurchase[] {
    const last = this.maxDirectPurchasingId;
    return last === undefined ? [] : allRows().filter(({ id }) => id > last);
  }
}

registerModel(OneRMBChargeModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    OneRMBChargeModel: OneRMBChargeModel;
  }
}
