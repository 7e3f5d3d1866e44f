import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { grant, item, rowOf, veteranShare } from "../../../server/index.ts";
import { Goods } from "../rows/goods.ts";

// One large pack has made him VIP 3. The extra of the first purchase is left on all others.
veteranShare("shop", (player) => {
  const { shop, vip, adBar } = player;
  const pack = rowOf("ShopGoods", Goods.STAR_CHEST);
  Object.assign(shop.recordOf(pack.id), { buyCount: 1, payCount: 1 });
  shop.paid += pack.payPrice;
  vip.exp += pack.vipExp;
  shop.recordOf(Goods.CARROT_CART).buyCount = 1;
  adBar.count = rowOf("ShopAdAccum", adBar.cfgId).count;
  grant(player, [item(Id.STAR_DIAMOND, 86), item(Id.DIAMOND, 2000)]);
});
