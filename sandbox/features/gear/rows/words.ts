// The words in which the growth and the supplies of all gear are written.
import { GeneralItemId as Id, BattlePropertyType as Property, ShopEnum } from "../../../../src/config/enums.ts";
import { BuyEnum, BuyLimitEnum, ItemPreConditionEnum } from "../../../../src/config/openEnums.ts";
import { item, rows, world } from "../../../tables/rows.ts";
import { fragmentItem, type GearLogic } from "../../../tables/world/looks/seniorPieces.ts";
import { Source } from "../../../tables/world/progress/sources.ts";
import { forItem, limited, needs } from "../../shop/rows/goods.ts";

const SHELF = ShopEnum.SHOP_1023;
const FRAGMENTS_A_PACK = 5;

/** Health, attack and defence, each raised by so many hundredths of a percent. */
export const allThree = (v: number) =>
  [Property.GLOBAL_HP, Property.GLOBAL_ATK, Property.GLOBAL_DEF].map((t) => ({ t, v }));

export const FROM_THE_SHOP = { obtainSourceIds: [Source.MATERIALS] };

interface Offer {
  readonly count: number;
  readonly diamonds: number;
  readonly fromLevel: number;
  /** For what one owns once. */
  readonly once?: true;
}

let shelved = 0;

export const shelfGoods = (itemId: number): number => SHELF * 1_000_000 + itemId;

/** Puts an item on the shop's shelf of materials, under its own name. */
export function sell(itemId: number, { count, diamonds, fromLevel, once }: Offer): void {
  rows("ShopGoods", [
    {
      id: shelfGoods(itemId),
      order: 100 + shelved++,
      name: world.of("GeneralItem").find(({ id }) => id === itemId)?.nameId ?? 0,
      belongShopId: SHELF,
      ifSale: true,
      items: [item(itemId, count)],
      buyEnum: BuyEnum.ITEM,
      ...forItem(Id.DIAMOND, diamonds),
      ...(once ? limited(BuyLimitEnum.FOREVER) : limited(BuyLimitEnum.DAILY, 5)),
      ...needs(ItemPreConditionEnum.PLAYER_LEVEL, fromLevel),
    },
  ]);
}

/** The fragments of senior pieces, at the price of their quality. */
export function sellFragments(
  kind: GearLogic,
  pieces: readonly { id: number; quality?: number }[],
  fromLevel: number,
): void {
  for (const { id, quality = 1 } of pieces) {
    sell(fragmentItem(kind, id), { count: FRAGMENTS_A_PACK, diamonds: 100 * quality, fromLevel });
  }
}
