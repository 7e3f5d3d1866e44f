/*
 * Fills the tables for the lantern feast: seven daily gifts, and a shop with a single bundle
 * around the bee costume.
 */
import { FunctionOpenEnum as Feature, GeneralItemId as Id, ShopEnum } from "../../../src/config/enums.ts";
import { BuyLimitEnum } from "../../../src/config/openEnums.ts";
import { item, rows, text } from "../../tables/rows.ts";
import { suitOf } from "../../tables/world/looks/fashions.ts";
import { Fashion } from "../../tables/world/looks/ids.ts";
import type { Words } from "../../tables/world/words.ts";
import { forMoney, goods, limited } from "../shop/rows/goods.ts";

/**
 * The place in the list is the day, so reordering the gifts changes what each day pays.
 */
const gifts = [
  item(Id.DIAMOND, 88),
  item(Id.RADISH, 66),
  item(Id.SKILL_TICKET, 8),
  item(Id.COIN, 88_000),
  item(Id.SPEED_UP_TICKET, 8),
  item(Id.PEER_TICKET, 8),
  item(Id.DIAMOND, 888),
];
// The id equals the day, and has to, because the server looks up the gift by the day claimed.
rows(
  "OperateSign",
  gifts.map((rewards, index) => ({ id: index + 1, plan: 1, day: index + 1, rewards })),
);

const name: Words = ["小蜜蜂", "小蜜蜂", "Busy bee"];

rows("Shop", [{ id: ShopEnum.SHOP_QiXi, functionOpen: Feature.OPERATE_SIGN, name: text("佳节", "佳節", "Feast") }]);

const contents = [item(suitOf(Fashion.BEE)), item(Id.DIAMOND, 680), item(Id.PEER_TICKET, 20), item(Id.RADISH, 200)];
// The shop id is also what the server goes by when it renews the purchase limits for a new round.
rows("ShopGoods", [goods(ShopEnum.SHOP_QiXi, 223001, name, contents, limited(BuyLimitEnum.OP_ACTIVITY), forMoney(68))]);
