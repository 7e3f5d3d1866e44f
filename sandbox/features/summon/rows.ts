/*
 * Fills the tables that the summon server reads: ten levels for skills and for partners alike,
 * differing in the ticket they take, and the candle with the pools of the soul draw. The rows are
 * registered when the module is loaded.
 */
import { GeneralItemId as Id } from "../../../src/config/enums.ts";
import { GeneralQuality as Quality } from "../../../src/config/openEnums.ts";
import { item, rows, sayings } from "../../tables/rows.ts";
import { qualityChances, upTo } from "../../tables/world/growth.ts";
import { goods } from "../../tables/world/items/goods.ts";
import { Source } from "../../tables/world/progress/sources.ts";

/**
 * Compares numbers, so it relies on the order of the enum; both ends are included.
 */
const drawn = (quality: Quality): boolean => quality >= Quality.GREEN && quality <= Quality.GOLD;

/**
 * Level 1 needs 50 experience, level 2 needs 200 and level 10 needs 5000. In outInCount the
 * payment's worth in tickets comes first and the draws it buys second, so 10 tickets give 11
 * draws.
 */
const levels = (itemId: Id) =>
  upTo(10).map((id) => ({
    id,
    needExp: 50 * id * id,
    // The rate table reads them by their place, so the qualities that are never drawn stay in the list.
    qualityRate: qualityChances(1.6 + id * 0.25, 10_000, drawn),
    // What has become common is no longer announced.
    qualityTip: id <= 3 ? Quality.PURPLE : Quality.GOLD,
    itemId,
    outInCount: [
      [5, 5],
      [10, 11],
      [80, 100],
    ] as const,
    advertDraw: [5, 20],
  }));
rows("SummonSkill", levels(Id.SKILL_TICKET));
rows("SummonPartner", levels(Id.PEER_TICKET));

export const SOUL_CANDLE = 1601;

goods([
  [
    SOUL_CANDLE,
    "candle",
    Quality.PURPLE,
    ["引魂烛", "引魂燭", "Soul candle"],
    ["魂环怕黑，见光就来。", "魂環怕黑，見光就來。", "Soul rings are afraid of the dark. Light it, and they come."],
    { price: { buy: item(Id.DIAMOND, 60) }, obtainSourceIds: [Source.MATERIALS] },
  ],
]);

/**
 * The weights add up to 10,000, so gold has 2.5 % and green 55 %.
 */
const generalPool = [
  { quality: Quality.GOLD, weight: 250 },
  { quality: Quality.PURPLE, weight: 1200 },
  { quality: Quality.BLUE, weight: 3050 },
  { quality: Quality.GREEN, weight: 5500 },
];
const guaranteePool = [{ quality: Quality.GOLD, weight: 10_000 }];
rows("SoulDraw", [
  { id: 1, generalPool, guaranteePool, needItemId: SOUL_CANDLE, addWishCondi: 1, maxWish: 100, backpackTip: 200 },
]);

sayings({
  广告观看次数已达上限: ["廣告觀看次數已達上限", "No more ads today"],
  钻石不够: ["鑽石不夠", "Not enough diamonds"],
  "Level.%s": ["Level.%s", "Lv.%s"],
});
