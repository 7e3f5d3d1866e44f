/** What the star page, the gift page and the time-limited page sell. */
import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { BuyLimitEnum as Limit } from "../../../../src/config/openEnums.ts";
import { FREE_DAILY_GOODS, FREE_WEEKLY_GOODS, Shops } from "../../../../src/features/shop/shopIds.ts";
import { acorns, carrots, diamonds, hurry, partnerTickets, skillTickets } from "../../../tables/amounts.ts";
import { item, rows } from "../../../tables/rows.ts";
import type { Words } from "../../../tables/world/words.ts";
import { after, firstPay, forItem, forMoney, forMoneyOrStars, Goods, goods, limited, type Terms } from "./goods.ts";

/**
 * The number is both the price in yuan and the count of stars in the pack. The fifth entry has to
 * remain the chest, since Goods.STAR_CHEST is 104005.
 */
const starPacks: readonly (readonly [yuan: number, name: Words])[] = [
  [6, ["一撮星钻", "一撮星鑽", "A pinch of stars"]],
  [18, ["一把星钻", "一把星鑽", "A handful"]],
  [30, ["一袋星钻", "一袋星鑽", "A pouch"]],
  [68, ["一篮星钻", "一籃星鑽", "A basket"]],
  [128, ["一箱星钻", "一箱星鑽", "A chest"]],
  [328, ["一堆星钻", "一堆星鑽", "A heap"]],
  [648, ["半片星空", "半片星空", "Half the sky"]],
];

// The first payment for a pack adds ten diamonds per yuan: 6 yuan bring 6 stars and, once, 60
// diamonds. The tag is built from the same product, so that it cannot differ from what is
// delivered.
rows(
  "ShopGoods",
  starPacks.map(([yuan, name], index) =>
    goods(
      Shops.stars,
      Goods.STAR_PINCH + index,
      name,
      [item(Id.STAR_DIAMOND, yuan)],
      forMoney(yuan),
      firstPay([item(Id.DIAMOND, yuan * 10)], `des:+${yuan * 10},icon:diamond`),
      { goodsView: `heap_star_${index + 1}` },
    ),
  ),
);

/**
 * The terms are merged from left to right, so a later one overrides an earlier one that sets the
 * same field.
 */
type Pack = readonly [name: Words, items: NonNullable<Terms["items"]>, ...terms: Terms[]];

/**
 * The place in the list decides the id, and purchases are recorded by id. Append new packs; one
 * put in the middle would take over the counts of its neighbour and break the links made with
 * after.
 */
const sell = (shopId: number, firstId: number, packs: readonly Pack[]): void =>
  rows(
    "ShopGoods",
    packs.map(([name, items, ...terms], index) => goods(shopId, firstId + index, name, items, ...terms)),
  );

const picture = (name: string): Terms => ({ goodsView: `pack_${name}` });
/**
 * The base has to repeat the diamonds that the pack itself holds, for nothing compares the two. A
 * base of 680 at 50 percent gives 340 more on the first payment, under the tag +50%. Choose
 * figures that divide into whole diamonds.
 */
const moreDiamonds = (base: number, percent: number): Terms =>
  firstPay([diamonds((base * percent) / 100)], `des:+${percent}%`);

// The first two entries must match FIRST_GIFT, 103001, and SECOND_GIFT, 103002. The second opens
// when the first is sold out, and as both are limited forever it then stays open until bought.
// Packs with forMoneyOrStars can also be had for as many stars as they cost yuan; those with
// forMoney take money alone.
sell(Shops.gifts, Goods.FIRST_GIFT, [
  [
    ["新手行囊", "新手行囊", "Beginner's bundle"],
    [diamonds(300), carrots(60), acorns(20_000)],
    limited(Limit.FOREVER),
    forMoneyOrStars(6),
    picture("backpack"),
  ],
  [
    ["老手行囊", "老手行囊", "Old hand's bundle"],
    [diamonds(900), carrots(200), skillTickets(15), partnerTickets(15)],
    limited(Limit.FOREVER),
    forMoneyOrStars(18),
    after(Goods.FIRST_GIFT),
    picture("luggage"),
  ],
  [
    ["书虫礼包", "書蟲禮包", "Bookworm's pack"],
    [skillTickets(60), diamonds(300)],
    limited(Limit.WEEK, 2),
    forMoneyOrStars(30),
    picture("books"),
  ],
  [
    ["呼朋引伴", "呼朋引伴", "Calling all friends"],
    [diamonds(300), partnerTickets(60)],
    limited(Limit.WEEK, 2),
    forMoney(30),
    moreDiamonds(300, 100),
    picture("owl"),
  ],
  [
    ["宝箱的大餐", "寶箱的大餐", "A feast for the box"],
    [diamonds(680), carrots(800), hurry(30)],
    limited(Limit.MONTH, 3),
    forMoney(68),
    moreDiamonds(680, 50),
    picture("pot-of-food"),
  ],
  [
    ["蜗牛的家当", "蝸牛的家當", "All a snail owns"],
    [diamonds(2000), skillTickets(80), partnerTickets(80), acorns(500_000)],
    limited(Limit.MONTH),
    forMoneyOrStars(128),
    picture("snail"),
  ],
]);

const daily = (count = 1): Terms => limited(Limit.DAILY, count);
// The first entry names no payment and is therefore free. Lunch waits for 1011002 and dinner for
// 1011003, which are breakfast and lunch as long as FREE_DAILY_GOODS is 1011001. The daily renewal
// sets those counts back to 0, so the chain closes again and has to be bought anew in the same
// order.
sell(Shops.daily, FREE_DAILY_GOODS, [
  [["今日份心意", "今日份心意", "Today's treat"], [diamonds(30)], daily()],
  [["早餐", "早餐", "Breakfast"], [carrots(20)], daily(), forItem(Id.DIAMOND, 40)],
  [["午餐", "午餐", "Lunch"], [carrots(50), acorns(8000), hurry(3)], daily(), forItem(Id.DIAMOND, 90), after(1011002)],
  [
    ["晚餐", "晚餐", "Dinner"],
    [carrots(120), acorns(20_000), hurry(6), partnerTickets(5)],
    daily(),
    forMoneyOrStars(6),
    after(1011003),
  ],
  [
    ["每日一读", "每日一讀", "Daily reading"],
    [diamonds(60), skillTickets(10), acorns(6000)],
    daily(3),
    forMoney(6),
    moreDiamonds(60, 100),
  ],
  [
    ["每日一摇", "每日一搖", "Daily ringing"],
    [diamonds(120), partnerTickets(20), carrots(20), acorns(9000)],
    daily(3),
    forMoneyOrStars(12),
  ],
  [["挑战书", "挑戰書", "Challenges"], [item(Id.CHALLENGE, 3)], daily(2), forItem(Id.DIAMOND, 50)],
]);

const weekly = (count = 1): Terms => limited(Limit.WEEK, count);
// Here too the first entry is the free one, and it must keep its place to have the id
// FREE_WEEKLY_GOODS. Nothing is chained, so the order of purchase is free.
sell(Shops.weekly, FREE_WEEKLY_GOODS, [
  [["本周份心意", "本週份心意", "This week's treat"], [diamonds(100), carrots(30), acorns(10_000), hurry(2)], weekly()],
  [["一周口粮", "一週口糧", "A week's rations"], [carrots(300)], weekly(2), forItem(Id.DIAMOND, 500)],
  [
    ["周末野餐", "週末野餐", "Weekend picnic"],
    [diamonds(300), carrots(200), hurry(15), acorns(80_000)],
    weekly(2),
    forMoneyOrStars(30),
  ],
  [
    ["远征补给", "遠征補給", "Expedition stores"],
    [diamonds(680), skillTickets(50), partnerTickets(50)],
    weekly(),
    forMoney(68),
    moreDiamonds(680, 50),
  ],
  [
    ["满载而归", "滿載而歸", "Fully laden"],
    [diamonds(1280), skillTickets(100), partnerTickets(100), carrots(500)],
    weekly(),
    forMoneyOrStars(128),
  ],
]);
