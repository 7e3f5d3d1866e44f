import { ShopEnum } from "../../../config/enums.ts";
import type { ShopGoods } from "../../../config/records/shop.ts";
import { BaseModel, GameEvent, models, registerModel, vemo } from "../../../game/kit.ts";
import { goodsOnSale } from "../../offers/shared.ts";

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    AncientTreasureGiftModel: AncientTreasureGiftModel;
  }
}

/** The shop that sells the treasury's orders. */
export class AncientTreasureGiftModel extends BaseModel {
  /** In the table's order, with what is sold out at the end. */
  get shopGoodsList(): ShopGoods[] {
    return [...goodsOnSale(ShopEnum.SHOP_803)].sort((a, b) => Number(this.isSoldOut(a)) - Number(this.isSoldOut(b)));
  }

  /** The count alone makes the limit here, whatever kind the row names. */
  isSoldOut({ id, limitStatusCount }: ShopGoods): boolean {
    return limitStatusCount > 0 && models.ShopModel.getbuyCount(id) >= limitStatusCount;
  }

  buy(goods: ShopGoods): void {
    models.ShopModel.buy(goods, () => vemo.message.dispatchEvent(GameEvent.AncientTreasureSupplyChange));
  }
}

registerModel(AncientTreasureGiftModel);
