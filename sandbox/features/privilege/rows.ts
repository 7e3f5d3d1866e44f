/*
 * Fills the tables for the privilege shop: the free daily gift, three cards sold for money and the
 * four levels of the tribe. Everything for sale gets two rows, one in ShopGoods and one in
 * PrivilegeCard, tied by the id from goodsIdOf. The grants are written once and used twice, as
 * data in the privilege column and as words through perk and listed. The tribe's loop carries a
 * running total from level to level, so the order of the levels matters.
 */
import {
  FunctionOpenEnum as Feature,
  GeneralItemId as Id,
  PrivilegeEnum as Privilege,
} from "../../../src/config/enums.ts";
import { BuyLimitEnum, PrivilegeCardEnum as Card, ItemPreConditionEnum } from "../../../src/config/openEnums.ts";
import { item, type RowOf, rows, sayings, text } from "../../tables/rows.ts";
import type { Words } from "../../tables/world/words.ts";
import { forMoney, goods, limited, needs, type Terms } from "../shop/rows/goods.ts";

/**
 * Also the prefix of the goods ids, so a new number here moves the id of every card's goods.
 */
const SHOP = 3701;
/**
 * Negative on purpose: the server ends a card only if its term is above zero, so this one never
 * runs out.
 */
const PERMANENT = -1;
/**
 * Card 7, for example, becomes goods 3701007. Card ids have to stay below 1000, or they would run
 * into the numbers of the next shop.
 */
const goodsIdOf = (cardId: number): number => SHOP * 1000 + cardId;

/**
 * Taken from the table's own column, so that the gifts here follow its type.
 */
type Items = NonNullable<RowOf<"PrivilegeCard">["dailyReward"]>;
/**
 * The kind must be a key of perkNames, so a grant without a name fails to compile.
 */
type Grant = readonly [kind: keyof typeof perkNames, value: number];

/** The kinds that are sold here. The client gates each by the last card that lists it, so cards and tribe share none. */
const perkNames = {
  [Privilege.AD_REMOVE]: ["跳过所有广告", "跳過所有廣告", "Skip every ad"],
  [Privilege.BOX_SPEED_UP]: ["宝箱加速开启", "寶箱加速開啟", "The box eats faster"],
  [Privilege.AUTO_OPEN_BOX]: ["自动开箱不限等级", "自動開箱不限等級", "Auto-open at any level"],
  [Privilege.BATTLE_SPEED_UP_LIMIT]: ["每日战斗加速", "每日戰鬥加速", "Daily speed-ups"],
  [Privilege.CHALLENGE_LIMIT]: ["每日竞技场挑战", "每日競技場挑戰", "Daily arena fights"],
  [Privilege.MINING_AUTO]: ["自动挖矿", "自動挖礦", "The mine digs by itself"],
  [Privilege.MINING_DIG_LIMIT]: ["洛阳铲上限", "洛陽鏟上限", "Pickaxes in store"],
  [Privilege.FARM_REWARD]: ["偷菜收获", "偷菜收穫", "Loot from farms"],
  [Privilege.FARM_VEGETEAL_LIMIT]: ["同时偷菜", "同時偷菜", "Thefts at once"],
  [Privilege.FARM_LAND_UNLOCK]: ["农场田地", "農場田地", "Fields on the farm"],
  [Privilege.COPY_LIMIT_CHASE_THIEF]: ["追捕小偷钥匙上限", "追捕小偷鑰匙上限", "Keys for the thief hunt"],
  [Privilege.COPY_LIMIT_MONSTER_INVADE]: ["怪物入侵钥匙上限", "怪物入侵鑰匙上限", "Keys for the invasion"],
} as const satisfies Record<number, Words>;

/**
 * Perks that are either on or off. Their value of 1 is kept in the data but left out of the words.
 */
const switches: readonly Privilege[] = [
  Privilege.AD_REMOVE,
  Privilege.BOX_SPEED_UP,
  Privilege.AUTO_OPEN_BOX,
  Privilege.MINING_AUTO,
];

/**
 * Farm loot is counted in hundredths of a percent, so 500 reads "+5%". Other amounts are shown as
 * they are: a grant of 2 speed-ups reads "Daily speed-ups +2". A switch returns its bare name.
 */
function perk([kind, value]: Grant): Words {
  if (switches.includes(kind)) return perkNames[kind];
  const amount = kind === Privilege.FARM_REWARD ? `${value / 100}%` : value;
  const [cn, tc, en] = perkNames[kind];
  return [`${cn} +${amount}`, `${tc} +${amount}`, `${en} +${amount}`];
}

/**
 * Makes a single text of several lines, parted by semicolons in each language. A line that held a
 * semicolon itself could not be told from two lines.
 */
function listed(lines: readonly Words[]): number {
  const joined = (language: 0 | 1 | 2): string => lines.map((line) => line[language]).join(";");
  return text(joined(0), joined(1), joined(2));
}

/**
 * Turns the short pairs into the records that the privilege column holds and the server adds up.
 */
const granted = (grants: readonly Grant[]) => grants.map(([type, value]) => ({ type, value }));

rows("Shop", [{ id: SHOP, functionOpen: Feature.PRIVILEGE_CARD, name: text("特权", "特權", "Privileges") }]);

// The cards

interface Offer {
  /**
   * The feature that the card's row names in functionOpenId.
   */
  readonly gate: Feature;
  /**
   * Goes into the cardName column, which holds a picture key here and not the words of the name.
   */
  readonly picture: string;
  readonly name: Words;
  readonly summary: Words;
  /**
   * Days from the purchase, that day included, or PERMANENT.
   */
  readonly days: number;
  readonly yuan: number;
  /** What the tag beside the price says. */
  readonly worth: string;
  /**
   * Paid out at once as the content of the goods, apart from the daily reward.
   */
  readonly diamonds: number;
  readonly daily: Items;
  /** The first three are those of the short list. */
  readonly grants: readonly Grant[];
}

const WORTH = text("超值", "超值", "Value");

/**
 * Writes the goods and the card for one offer. The short list opens with the name and up to three
 * perks, and the long list takes the remaining perks and the terms. The lifetime card has four
 * grants, so its auto-open perk lands in the long list, while the monthly card's long list holds
 * the three terms alone.
 */
function card(id: Card, { gate, picture, name, summary, days, yuan, worth, diamonds, daily, grants }: Offer): void {
  // Title and value travel in one string, with the title given as a text id and the value as plain
  // words such as "1100%".
  const tag = { label: `title:${WORTH},des:${worth}` };
  rows("ShopGoods", [goods(SHOP, goodsIdOf(id), name, [item(Id.DIAMOND, diamonds)], forMoney(yuan), tag)]);
  const perks = grants.map(perk);
  const terms: Words[] = [
    [`立即获得 ${diamonds} 钻石`, `立即獲得 ${diamonds} 鑽石`, `${diamonds} diamonds at once`],
    ["每天可领取一份奖励", "每天可領取一份獎勵", "A reward to claim every day"],
    days === PERMANENT
      ? ["一次购买，永久有效", "一次購買，永久有效", "Bought once, yours for ever"]
      : [`有效期 ${days} 天，含购买当天`, `有效期 ${days} 天，含購買當天`, `Lasts ${days} days, the first included`],
  ];
  rows("PrivilegeCard", [
    {
      id,
      functionOpenId: gate,
      shopGoodsId: goodsIdOf(id),
      term: days,
      privilege: granted(grants),
      dailyReward: daily,
      cardName: picture,
      cardSummary: text(...summary),
      cardSimple: listed([name, ...perks.slice(0, 3)]),
      cardDetail: listed([...perks.slice(3), ...terms]),
    },
  ]);
}

// Has no goods, so it cannot be bought. The server puts it among everybody's cards from the start.
rows("PrivilegeCard", [
  { id: Card.DAILY_GIFT, term: PERMANENT, dailyReward: [item(Id.DIAMOND, 20), item(Id.RADISH, 20)], cardName: "gift" },
]);

card(Card.MONTH, {
  gate: Feature.PRIVILEGE_CARD_MONTH,
  picture: "month",
  name: ["月卡", "月卡", "Monthly card"],
  summary: ["三十天，天天有钻石", "三十天，天天有鑽石", "Diamonds on thirty mornings"],
  days: 30,
  yuan: 30,
  worth: "1100%",
  diamonds: 300,
  daily: [item(Id.DIAMOND, 100), item(Id.SPEED_UP_TICKET, 2)],
  grants: [
    [Privilege.BATTLE_SPEED_UP_LIMIT, 2],
    [Privilege.CHALLENGE_LIMIT, 2],
  ],
});

// Opens with the ad perk because only the first three grants reach the short list.
card(Card.LIFE, {
  gate: Feature.PRIVILEGE_CARD_LIFE,
  picture: "life",
  name: ["终身卡", "終身卡", "Lifetime card"],
  summary: ["从此告别广告", "從此告別廣告", "Never watch an ad again"],
  days: PERMANENT,
  yuan: 98,
  worth: "5000%",
  diamonds: 980,
  daily: [item(Id.DIAMOND, 150), item(Id.RADISH, 50), item(Id.SKILL_TICKET, 2)],
  grants: [
    [Privilege.AD_REMOVE, 1],
    [Privilege.BATTLE_SPEED_UP_LIMIT, 3],
    [Privilege.BOX_SPEED_UP, 1],
    [Privilege.AUTO_OPEN_BOX, 1],
  ],
});

card(Card.MINING, {
  gate: Feature.PRIVILEGE_CARD_MINING,
  picture: "mining",
  name: ["矿工卡", "礦工卡", "Miner's card"],
  summary: ["鼹鼠替你挖，不收加班费", "鼴鼠替你挖，不收加班費", "A mole digs for you, unpaid"],
  days: 30,
  yuan: 18,
  worth: "600%",
  diamonds: 180,
  daily: [item(Id.DIAMOND, 30), item(Id.COIN, 5000)],
  grants: [
    [Privilege.MINING_AUTO, 1],
    [Privilege.MINING_DIG_LIMIT, 30],
  ],
});

// The tribe. A level adds its grants to those of the levels below.

const levels: readonly (readonly [name: Words, terms: Terms, items: Items, grants: readonly Grant[]])[] = [
  [
    ["蛋壳新丁", "蛋殼新丁", "Hatchling"],
    { ...forMoney(6), priceView: 30 },
    [item(Id.DIAMOND, 120), item(Id.RADISH, 100), item(Id.COIN, 20_000)],
    [
      [Privilege.FARM_REWARD, 500],
      [Privilege.FARM_VEGETEAL_LIMIT, 1],
    ],
  ],
  [
    ["绒毛勇士", "絨毛勇士", "Fluffy brave"],
    needs(ItemPreConditionEnum.PAY_MONEY_SUM, 50_000),
    [item(Id.DIAMOND, 500), item(Id.RADISH, 300), item(Id.SKILL_TICKET, 10), item(Id.PEER_TICKET, 10)],
    [
      [Privilege.FARM_REWARD, 500],
      [Privilege.COPY_LIMIT_CHASE_THIEF, 1],
    ],
  ],
  [
    ["长羽长老", "長羽長老", "Feathered elder"],
    { ...forMoney(68), priceView: 198 },
    [item(Id.DIAMOND, 1200), item(Id.RADISH, 600), item(Id.SKILL_TICKET, 20), item(Id.SPEED_UP_TICKET, 20)],
    [
      [Privilege.FARM_REWARD, 500],
      [Privilege.COPY_LIMIT_MONSTER_INVADE, 1],
    ],
  ],
  [
    ["金冠酋长", "金冠酋長", "Golden chief"],
    forMoney(128),
    [item(Id.DIAMOND, 2400), item(Id.RADISH, 1200), item(Id.SKILL_TICKET, 40), item(Id.PEER_TICKET, 40)],
    [
      [Privilege.FARM_LAND_UNLOCK, 1],
      [Privilege.COPY_LIMIT_CHASE_THIEF, 1],
      [Privilege.COPY_LIMIT_MONSTER_INVADE, 1],
    ],
  ],
];

/**
 * Stands in the long list of each level, but in the short list of the first level only, since
 * later levels bring nothing new in this respect.
 */
const dailyGift: Words = ["每日免费礼包", "每日免費禮包", "A free gift every day"];
/**
 * The total of each kind over the levels handled so far. A Map keeps the order in which kinds
 * first appear, so the lines keep their places from level to level.
 */
const soFar = new Map<Grant[0], number>();

// Ids are counted up from the first level, so the enum must keep the levels next to each other.
// The server relies on the same order when it looks for the level before.
for (const [index, [[cn, tc, en], terms, items, grants]] of levels.entries()) {
  const id = Card.TRIBAL_PRIVILEGE_1 + index;
  const rank = `Lv.${index + 1}`;
  const name: Words = [`${rank} ${cn}`, `${rank} ${tc}`, `${rank} ${en}`];
  // Has to come before the rows are built, so that the long list includes the level's own grants.
  // Farm loot goes 500, 1000, 1500, and the third level reads "+15%". The privilege column gets
  // only the new grants, because the server sums over all levels held.
  for (const [kind, value] of grants) soFar.set(kind, (soFar.get(kind) ?? 0) + value);
  rows("ShopGoods", [goods(SHOP, goodsIdOf(id), name, items, terms, limited(BuyLimitEnum.FOREVER))]);
  rows("PrivilegeCard", [
    {
      id,
      functionOpenId: Feature.TRIBAL_PRIVILEGE,
      shopGoodsId: goodsIdOf(id),
      term: PERMANENT,
      privilege: granted(grants),
      cardName: "tribe",
      cardSummary: text(...name),
      cardSimple: listed([...(index === 0 ? [dailyGift] : []), ...grants.map(perk)]),
      cardDetail: listed([dailyGift, ...[...soFar].map(perk)]),
    },
  ]);
}

// The keys are the simplified Chinese phrases themselves, followed by the traditional and the
// English words. The %s has to stay in each wording that takes an amount.
sayings({
  未购买特权: ["未購買特權", "You have none of these perks yet"],
  购买: ["購買", "Buy"],
  激活: ["啟用", "Activate"],
  "/%s元": ["/%s元", "/¥%s"],
  请先解锁累充条件: ["請先解鎖累儲條件", "You haven't spent enough yet"],
  每日免费礼包已经领取过: ["每日免費禮包已經領取過", "You have had today's free gift"],
});
