/*
 * One counter in the farm's row of currencies. The shared cell does the basic drawing, and this
 * adds a holding limit for some items, a frame and a bonus marker.
 */
import { HomeFarmBuildPropertyEnum } from "../../../config/openEnums.ts";
import type { GeneralItem } from "../../../config/records/items.ts";
import { DataCache, GeneralItemId as Id, models, ResHelper, viewOf } from "../../../game/kit.ts";
import { currencyFields, HomeCurrencyCell } from "../shared/HomeCurrencyCell.ts";

const LIMITED = [Id.LOW_FERTILIZER, Id.FRIEND_FERTILIZER, Id.LOW_SEED];

export class HomeFarmCurrencyItem extends viewOf("HomeFarmCurrencyItem", currencyFields) {}

export class HomeFarmCurrencyItemController extends HomeCurrencyCell {
  static override readonly View = HomeFarmCurrencyItem;

  /**
   * Undefined means that the item has no limit, whereas a limited item without a table row gets 0.
   * For the low seed the buildings add to it: a table limit of 10 and an addition of 5 give 15.
   */
  protected limitOf(itemId: number): number | undefined {
    if (!LIMITED.includes(itemId)) return undefined;
    const limit = DataCache.tables.TbHomeFarmItem.getDataList().find((row) => row.itemId === itemId)?.limit ?? 0;
    if (itemId !== Id.LOW_SEED) return limit;
    return limit + models.HomeFarmModel.getBuildPropertyAddByEnum(HomeFarmBuildPropertyEnum.SEED_RECOVER);
  }

  protected override showItem(item: GeneralItem): void {
    super.showItem(item);
    this.setPicture("bgSprite", ResHelper.getHomeFarmAtlasPath(item.id === Id.VEGETABLE ? "kuang2" : "kuang1"));
    this.view.PropertyAdd.active = item.id === Id.MID_SEED || item.id === Id.HIGH_FERTILIZER;
  }
}
