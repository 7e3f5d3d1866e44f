/*
 * Fills the ad page: its goods, the ad slot that pays for each and the steps that reward watching.
 * One list of offers drives both goods and slots by position, so a new offer gets its ShopGoods
 * row and its AdProfit row together. AD_SLOTS is exported so that the server can count the same
 * ads.
 */
import { GeneralItemId as Id, AdProfitEnum as Slot } from "../../../../src/config/enums.ts";
import { BuyLimitEnum } from "../../../../src/config/openEnums.ts";
import { Shops } from "../../../../src/features/shop/shopIds.ts";
import { item, rows, text } from "../../../tables/rows.ts";
import { forAd, goods, limited } from "./goods.ts";

const offers = [
  [
    ["路边的钻石", "路邊的鑽石", "Roadside diamonds"],
    [item(Id.DIAMOND, 50), item(Id.COIN, 5000)],
  ],
  [["宝箱的点心", "寶箱的點心", "A snack for the box"], [item(Id.RADISH, 30)]],
  [
    ["试读卷轴", "試讀卷軸", "Sample scrolls"],
    [item(Id.SKILL_TICKET, 5), item(Id.DIAMOND, 20)],
  ],
  [
    ["试摇铃铛", "試搖鈴鐺", "Sample bells"],
    [item(Id.PEER_TICKET, 5), item(Id.DIAMOND, 20)],
  ],
  [
    ["赶路的蜗牛", "趕路的蝸牛", "A snail in a hurry"],
    [item(Id.SPEED_UP_TICKET, 6), item(Id.CHALLENGE), item(Id.COIN, 8000)],
  ],
] as const;

/**
 * Relies on the slots being numbered without a gap from AD_SHOPGOODS_01: the third offer gets that
 * number plus 2, and its goods is 217003. Moving an offer changes both its slot and its id.
 */
export const AD_SLOTS = offers.map((_, index): Slot => Slot.AD_SHOPGOODS_01 + index);

rows(
  "ShopGoods",
  offers.map(([name, items], index) =>
    goods(Shops.ads, 217001 + index, name, [...items], limited(BuyLimitEnum.DAILY), forAd(AD_SLOTS[index]!)),
  ),
);

const btnName = text("看一段", "看一段", "Watch");
const descId = text("看完后松鼠免费送货。", "看完後松鼠免費送貨。", "Watch, and the squirrel delivers for free.");
rows(
  "AdProfit",
  AD_SLOTS.map((id) => ({ id, adRes: `bg_banner_${id}`, btnName, descId, dailyLimit: 1 })),
);

// The last step leads back to the first.
rows("ShopAdAccum", [
  { id: 1, nextId: 2, count: 3, reward: item(Id.DIAMOND, 100) },
  { id: 2, nextId: 3, count: 5, reward: item(Id.SKILL_TICKET, 15) },
  { id: 3, nextId: 4, count: 8, reward: item(Id.PEER_TICKET, 20) },
  { id: 4, nextId: 1, count: 12, reward: item(Id.STAR_DIAMOND, 6) },
]);
