import type { ShopGoods } from "../../../config/records/shop.ts";
import { models } from "../../../framework/models/ModelManager.ts";

/** How many more of a rationed goods the player may buy. */
export const unitsLeft = ({ id, limitStatusCount }: ShopGoods): number =>
  limitStatusCount - models.ShopModel.getbuyCount(id);
