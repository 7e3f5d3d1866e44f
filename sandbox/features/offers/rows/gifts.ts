/*
 * Fills the tables of the offer shops: the shops themselves, their goods, and the rows of the
 * special offers that point at those goods. `sell` writes a goods row and returns its id, which is
 * then stored as `shopGoodsId` or used as a condition of the next sale. Everything runs once on
 * loading, from top to bottom. Goods ids are computed from the shop and a running number, and the
 * server code counts on that: it finds the first novice gift through `offerId` and the second by
 * adding one.
 */
import { FunctionOpenEnum as Feature, GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { BuyLimitEnum, ItemPreConditionEnum, LimitGiftEnum } from "../../../../src/config/openEnums.ts";
import { carrots, diamonds, hurry } from "../../../tables/amounts.ts";
import { item, type RowOf, rows, text } from "../../../tables/rows.ts";
import { cardItem } from "../../../tables/world/battle/collections.ts";
import { Partner, Skill } from "../../../tables/world/battle/ids.ts";
import { partnerItem } from "../../../tables/world/battle/partners.ts";
import { Mount } from "../../../tables/world/looks/ids.ts";
import { mountFragment } from "../../../tables/world/looks/mounts.ts";
import { UNLOCK_COST } from "../../../tables/world/looks/seniorPieces.ts";
import type { Words } from "../../../tables/world/words.ts";
import { EquipmentGift } from "../../equipment/rows.ts";
import { after, forItem, forMoney, goods, limited, needs, type Terms } from "../../shop/rows/goods.ts";

/**
 * Shop ids, from which `offerId` builds the goods ids, so a changed value moves the shop's goods
 * too. The last two count on from `LIMIT_GIFT`: 812 and 813.
 */
export enum OfferShop {
  NOVICE = 208,
  ONE_YUAN = 801,
  DISCOUNT = 802,
  SOARING = 804,
  LIMIT_GIFT = 811,
  BOX_GIFT,
  WAR_CAR,
}

const shops: readonly (readonly [OfferShop, Feature, Words])[] = [
  [OfferShop.NOVICE, Feature.SHOP49, ["新手礼包", "新手禮包", "Starter gift"]],
  [OfferShop.ONE_YUAN, Feature.ONE_YUAN_DIRECT_PURCHASE, ["一元购", "一元購", "¥1 packs"]],
  [OfferShop.DISCOUNT, Feature.TEN_PERCENT_OFF, ["特惠福利", "特惠福利", "Discounts"]],
  [OfferShop.SOARING, Feature.SOARING_GIFT, ["飞升礼包", "飛升禮包", "Soaring gifts"]],
  [OfferShop.LIMIT_GIFT, Feature.LIMIT_GIFT, ["限时礼包", "限時禮包", "Limited gifts"]],
  [OfferShop.BOX_GIFT, Feature.BOX_LIMIT_GIFT, ["宝箱礼包", "寶箱禮包", "Box gifts"]],
  [OfferShop.WAR_CAR, Feature.WAR_CAR_GIFT, ["战车豪礼", "戰車豪禮", "Cart gift"]],
];
rows(
  "Shop",
  shops.map(([id, functionOpen, name]) => ({ id, functionOpen, name: text(...name) })),
);

/** The id of a shop's n-th goods, from 1 on. */
export const offerId = (shop: OfferShop, n: number): number => shop * 1000 + n;

/**
 * Taken from the table's own row type, so it follows the column; `NonNullable` is needed because a
 * row may leave it out.
 */
type Items = NonNullable<RowOf<"ShopGoods">["items"]>;

/** Every offer is sold once: the client tells by the count what is bought. */
function sell(shop: OfferShop, n: number, name: Words, items: Items, ...terms: readonly Terms[]): number {
  // `terms` add price, label and conditions to the row. The third one-yuan pack, for instance,
  // gets the id 801 × 1000 + 3 = 801003.
  rows("ShopGoods", [goods(shop, offerId(shop, n), name, items, limited(BuyLimitEnum.FOREVER), ...terms)]);
  return offerId(shop, n);
}
/**
 * `text` yields an id, so the label holds `title:` and a number rather than the words themselves.
 */
const titled = (...words: Words): Terms => ({ label: `title:${text(...words)}` });

const SKILL_FIGURE = "effect/ui_eff_giftskill";
const FOX_FIGURE = "actor/partner/fox";

// The novice gift

const firstNovice = sell(
  OfferShop.NOVICE,
  1,
  ["一把好剑，外加一只不睡觉的猫头鹰", "一把好劍，外加一隻不睡覺的貓頭鷹", "A good sword, and an owl who never sleeps"],
  [item(EquipmentGift.DEWDROP_SWORD), item(partnerItem(Partner.OWL)), diamonds(300), carrots(100)],
  forMoney(6),
  { priceView: 98, goodsView: `${EquipmentGift.DEWDROP_SWORD}|${Partner.OWL}` },
);
// Sold after the first, whose id `after` needs. It must also stay number 2: when a novice gift is
// bought, the server starts the deadline of the goods with the next id.
sell(
  OfferShop.NOVICE,
  2,
  ["宝箱也想要一件新衣服", "寶箱也想要一件新衣服", "The box would like something new to wear"],
  [item(EquipmentGift.MOSS_SKIN), diamonds(680), carrots(300), hurry(20)],
  forMoney(18),
  after(firstNovice),
  { priceView: 198, goodsView: `${EquipmentGift.MOSS_SKIN}` },
);

// The discounts

const discounts: readonly (readonly [yuan: number, name: Words])[] = [
  [3, ["松鼠清仓：小篮", "松鼠清倉：小籃", "Clearance: the basket"]],
  [12, ["松鼠清仓：大筐", "松鼠清倉：大筐", "Clearance: the crate"]],
  [30, ["松鼠清仓：整车", "松鼠清倉：整車", "Clearance: the cartload"]],
];
/**
 * The claim holds because `priceView` below is ten times the price.
 */
const NINE_TENTHS_OFF = titled("一折特惠", "一折特惠", "90% off");
// Contents grow with the price. The crate at 12 yuan brings 600 diamonds, 240 carrots, 12 skill
// tickets and `hurry(12)`, and shows 120 as its former price.
discounts.forEach(([yuan, name], index) => {
  const items = [diamonds(yuan * 50), carrots(yuan * 20), item(Id.SKILL_TICKET, yuan), hurry(yuan)];
  sell(OfferShop.DISCOUNT, index + 1, name, items, forMoney(yuan), NINE_TENTHS_OFF, { priceView: yuan * 10 });
});

// The one-yuan rows

const FORMER_PRICE = titled("原价￥18", "原價￥18", "Was ¥18");
// Ids run from 1 without gaps, since the server sells just the row after the last one bought.
for (let id = 1; id <= 12; id++) {
  // Odd rows bring skill tickets, even ones peer tickets. Row 3 gives 80 diamonds, 35 carrots and
  // 5 skill tickets.
  const reward = [diamonds(50 + 10 * id), carrots(20 + 5 * id), item(id % 2 ? Id.SKILL_TICKET : Id.PEER_TICKET, 5)];
  const shopGoodsId = sell(
    OfferShop.ONE_YUAN,
    id,
    ["一元礼包", "一元禮包", "¥1 pack"],
    reward,
    forMoney(1),
    FORMER_PRICE,
  );
  // The row repeats the reward of its goods from the same array, so what is shown and what is sold
  // agree. Stages rise by eight, from 108 to 196, and the buyer must be past the row's stage.
  rows("OneYuanDirectPurchase", [{ id, tollgateId: 100 + 8 * id, reward, shopGoodsId }]);
}

// The soaring gifts

const soaring: readonly (readonly [
  day: number,
  yuan: number,
  name: Words,
  star: ReturnType<typeof item>,
  figure: string,
])[] = [
  [1, 30, ["狐朋礼包", "狐朋禮包", "A sly friend"], item(partnerItem(Partner.FOX)), `${FOX_FIGURE}|3`],
  [
    3,
    68,
    ["叶车礼包", "葉車禮包", "A light ride"],
    item(mountFragment(Mount.LEAF_CART), UNLOCK_COST),
    "actor/foundation/leafCart|1.05",
  ],
  [7, 98, ["雷雨礼包", "雷雨禮包", "A change of weather"], item(cardItem(Skill.THUNDERSTORM)), SKILL_FIGURE],
];
// The star item leads and the rest follows the price: 68 yuan add 1360 diamonds, 340 carrots and
// `hurry(68)`.
soaring.forEach(([day, yuan, name, star, figure], index) => {
  const items = [star, diamonds(yuan * 20), carrots(yuan * 5), hurry(yuan)];
  // A lower bound on the server's age in days, so a gift stays on sale after its day has come.
  const fromDay = needs(ItemPreConditionEnum.SERVER_OPEN_DAY_GE, day);
  // `goodsView` joins the star's item id and its figure with a bar. A figure may bring a number of
  // its own behind another bar, as the fox does with 3.
  sell(OfferShop.SOARING, index + 1, name, items, forMoney(yuan), fromDay, titled(...name), {
    goodsView: `${star.itemId}|${figure}`,
  });
});

// The limited gifts

const limitedPack = (n: number, yuan: number, star: Items[number]): number =>
  sell(
    OfferShop.LIMIT_GIFT,
    n,
    ["限时礼包", "限時禮包", "Limited gift"],
    [star, diamonds(yuan * 20), carrots(yuan * 10)],
    forMoney(yuan),
    { priceView: 600 + 200 * n },
  );

// `limitedPack` runs while the array is built, so the goods exist before the rows that name them.
// `limit` is in hours from the unlocking. `triggerParam` is text that the server turns into a
// number: a stage for `TOLLGATE`, but a skill's or partner's own id for the other two, not the id
// of its item.
rows("LimitGift", [
  {
    id: 1,
    shopGoodsId: limitedPack(1, 6, hurry(20)),
    limit: 2,
    triggerLogic: LimitGiftEnum.TOLLGATE,
    triggerParam: "120",
  },
  {
    id: 2,
    shopGoodsId: limitedPack(2, 18, item(cardItem(Skill.THUNDERSTORM), 5)),
    limit: 6,
    triggerLogic: LimitGiftEnum.SKILL,
    triggerParam: `${Skill.THUNDERSTORM}`,
    descId: text(
      "一朵云只是天气，五朵云就是脾气了。",
      "一朵雲只是天氣，五朵雲就是脾氣了。",
      "One cloud is weather. Five clouds are a temper.",
    ),
    assetPath: SKILL_FIGURE,
  },
  {
    id: 3,
    shopGoodsId: limitedPack(3, 30, item(partnerItem(Partner.FOX), 5)),
    limit: 12,
    triggerLogic: LimitGiftEnum.PARTNER,
    triggerParam: `${Partner.FOX}`,
    descId: text("我还有几个亲戚，都很能干。", "我還有幾個親戚，都很能幹。", "I have a few cousins. All very capable."),
    assetPath: FOX_FIGURE,
    assetScale: 3,
  },
]);

// The first box gift costs 200 diamonds, the second 12 yuan; the contents double with the id, from
// 300 carrots to 600.
[forItem(Id.DIAMOND, 200), forMoney(12)].forEach((price, index) => {
  const id = index + 1;
  const shopGoodsId = sell(
    OfferShop.BOX_GIFT,
    id,
    ["宝箱礼包", "寶箱禮包", "Box gift"],
    [carrots(300 * id), hurry(15 * id), item(Id.COIN, 50_000 * id)],
    price,
    { priceView: 500 * id },
  );
  // The box levels are 8 and 16, and the server looks for an exact match. Ids have to rise with
  // the level, because a gift with an id no higher than the current one is passed over.
  rows("BoxLimitGift", [{ id, shopGoodsId, limit: 24, level: 8 * id, group: 1, gorder: id }]);
});

// The war car

[
  item(mountFragment(Mount.WALNUT_WAGON), UNLOCK_COST),
  item(mountFragment(Mount.WALNUT_WAGON), 2 * UNLOCK_COST),
].forEach((wagon, index) => {
  const grade = index + 1;
  const id = sell(
    OfferShop.WAR_CAR,
    grade,
    ["战车豪礼", "戰車豪禮", "Cart gift"],
    [diamonds(300 * grade)],
    forMoney(30 * grade),
    { priceView: 688 * grade },
  );
  // The goods above hold diamonds alone; the wagon's fragments stand under key 1 here, next to the
  // same number of diamonds: 300 for the first grade, 600 for the second.
  const reward = new Map([
    [1, [wagon, diamonds(300 * grade), carrots(100 * grade)]],
    [2, [item(Id.SKILL_TICKET, 20 * grade), hurry(20 * grade)]],
    [3, [item(Id.PEER_TICKET, 20 * grade), diamonds(600 * grade), carrots(300 * grade)]],
  ]);
  // `nextId` links the first grade to the second, 813001 to 813002, and 0 ends the chain. This
  // needs the two to be sold under neighbouring numbers.
  rows("WarCarGrade", [{ id, nextId: index === 0 ? id + 1 : 0, reward, textPath: `uiimage/offers/grade_${grade}` }]);
});
