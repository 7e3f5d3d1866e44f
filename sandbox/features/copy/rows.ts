/*
 * Fills the tables for the copies: their types, keys, ads, missions, gift shops, the world boss's
 * prizes and mails, and the refits. It all happens when the module is loaded. The list of copy
 * types drives most of it: building an entry with withKeys also adds that type's key, ad, missions
 * and shop, and hands back the fields that refer to them. Ids are worked out from the type or from
 * a place in a list, so reordering or renumbering changes what other rows point to. The first
 * prizes are read from the level tables, which have to be filled before this runs.
 */
import {
  AdProfitEnum as Ad,
  MissionLogicEnum as Deed,
  FunctionOpenEnum as Feature,
  GeneralItemId as Id,
  MailConfigEnum as Mail,
  PrivilegeEnum as Privilege,
  BattlePropertyType as Property,
  ShopEnum,
} from "../../../src/config/enums.ts";
import {
  BuyLimitEnum,
  CopyTypeEnum as Copy,
  ItemPreConditionEnum,
  GeneralQuality as Quality,
} from "../../../src/config/openEnums.ts";
import { item, type RowOf, rows, sayings, text, world } from "../../tables/rows.ts";
import { modes } from "../../tables/world/battle/fieldLevels.ts";
import { Passive } from "../../tables/world/battle/ids.ts";
import { passive, raise } from "../../tables/world/battle/passiveRows.ts";
import { WAX } from "../../tables/world/items/currencies.ts";
import { goods as items } from "../../tables/world/items/goods.ts";
import type { Words } from "../../tables/world/words.ts";
import { forItem, forMoney, goods, limited, needs } from "../shop/rows/goods.ts";

/**
 * Values for tabName. Types that share one belong under the same tab: four daily, two challenge
 * and two together.
 */
const Tab = { daily: 900003334, challenge: 900003335, together: 900003336 };
/**
 * These are the types that are built with withKeys below. A type added to one has to be added to
 * the other, or it is listed as keyed without having a key.
 */
export const KEYED_TYPES = [Copy.CHASE_THIEF, Copy.MONSTER_INVADE, Copy.GUARD_PRINCESS, Copy.REFIT_FACTORY];
/**
 * Serves twice: as the number that the keys recover to, and as the number of ads for a key in one
 * day.
 */
export const KEYS_A_DAY = 3;
/**
 * Key items take the ids from here upwards, by type, so no other item may use that stretch.
 */
const FIRST_KEY = 6100;

/** When the world boss is awake. The table gives all of its windows one length. */
export const BOSS_HOURS = [
  ["00:30", "08:00"],
  ["08:20", "15:50"],
  ["16:10", "23:40"],
] as const;
/**
 * The table gets the three starts and this length, and not the ends. Each pair above has to span
 * it: 00:30 to 08:00 is 7.5 hours, or 450 minutes, and so are the other two. If an end moves, this
 * has to follow.
 */
const BOSS_MINUTES = 450;

/**
 * A type with the number 3 has the key 6103. It gives a number for every type, but an item is made
 * just for those that go through withKeys.
 */
export const keyOf = (type: Copy): number => FIRST_KEY + type;

/**
 * Derives the pictures and the place in the order from the id, so types are sorted by their number
 * and not by the order in which they are written below. The extra fields are spread last and can
 * replace those defaults, but never the id, which their type leaves out.
 */
const copyType = (id: Copy, name: Words, desc: Words, more: Omit<RowOf<"CopyType">, "id">) => ({
  id,
  name: text(...name),
  desc: text(...desc),
  banner: `card_copy${id}`,
  tagBorder: `tag_copy${id}`,
  sort: id,
  ...more,
});

/**
 * One text for each kind of mission, shared by all copies. The mission's limit belongs in the %s,
 * and a new kind in the chain needs an entry here too.
 */
const goal = {
  [Deed.COPY]: text("通过第 %s 关", "通過第 %s 關", "Clear level %s"),
  [Deed.COPY_TIMES_TOTAL]: text("累计胜利或扫荡 %s 次", "累計勝利或掃蕩 %s 次", "Win or sweep %s times"),
};

/** One chain, in which levels and runs take turns. */
function missions(type: Copy, prize: Id): void {
  // Seven levels with two missions each make 14. Level 5, for example, gives 20 + 10 * 5 = 70
  // diamonds for clearing it, and then 5 + 2 * 5 = 15 of the copy's prize for 3 * 5 = 15 wins or
  // sweeps.
  const chain = [1, 3, 5, 8, 12, 16, 20].flatMap((level) => [
    { logicId: Deed.COPY, logicParamLimit: level, rewardDatas: [item(Id.DIAMOND, 20 + 10 * level)] } as const,
    { logicId: Deed.COPY_TIMES_TOTAL, logicParamLimit: 3 * level, rewardDatas: [item(prize, 5 + 2 * level)] } as const,
  ]);
  // Type 3 gets the ids 301 to 314. Outside the chain the answer is 0, so the first mission has no
  // predecessor and the last no successor. A chain can have 99 missions before its ids reach the
  // next hundred.
  const idAt = (index: number): number => (chain[index] ? 100 * type + index + 1 : 0);
  // The rewards are copied because the constant assertion above makes them read-only, while a row
  // takes a plain array.
  rows(
    "CopyMission",
    chain.map((mission, index) => ({
      ...mission,
      rewardDatas: [...mission.rewardDatas],
      id: idAt(index),
      type,
      preId: idAt(index - 1),
      nextId: idAt(index + 1),
      descId: goal[mission.logicId],
    })),
  );
}

/**
 * Adds a shop for one copy and the four packs in it. Pack ids are 1000 times the shop's id plus 1
 * to 4, so they stay apart from those of other shops. The shop opens together with the given
 * feature.
 */
function gifts(type: Copy, shopId: number, gate: Feature, prize: Id): void {
  const key = (count: number) => item(keyOf(type), count);
  const { DAILY, WEEK } = BuyLimitEnum;
  // The condition is the type and the level joined by an underscore, such as 3_5 for level 5 of
  // type 3. The trunk's name also mentions level 5, in all three languages, so a new level has to
  // be changed there as well.
  const fromLevel = (level: number) => needs(ItemPreConditionEnum.COPY_TOLLGATE, `${type}_${level}`);
  rows("Shop", [{ id: shopId, functionOpen: gate, name: text("秘境礼包", "秘境禮包", "Expedition packs") }]);
  // biome-ignore format: a row a gift
  rows("ShopGoods", [
    goods(shopId, 1000 * shopId + 1, ["路上的干粮##每天一份", "路上的乾糧##每天一份", "Packed lunch##one a day"], [item(prize, 2), item(Id.COIN, 2000)], limited(DAILY), { buyNeedCount: "" }),
    goods(shopId, 1000 * shopId + 2, ["备用钥匙##垫子下面找到的", "備用鑰匙##墊子下面找到的", "Spare key##from under the mat"], [key(1), item(prize, 3)], limited(DAILY), forItem(Id.DIAMOND, 60)),
    goods(shopId, 1000 * shopId + 3, ["探险行囊", "探險行囊", "Explorer's bag"], [key(3), item(Id.DIAMOND, 60), item(prize, 20)], limited(WEEK), forMoney(6)),
    goods(shopId, 1000 * shopId + 4, ["老手的箱子##通过第 5 关", "老手的箱子##通過第 5 關", "Old hand's trunk##for level 5"], [key(10), item(Id.DIAMOND, 300), item(prize, 100)], limited(WEEK), forMoney(30), fromLevel(5)),
  ]);
}

/**
 * What differs from one keyed copy to another; withKeys turns it into rows.
 */
interface Extras {
  readonly key: readonly [icon: string, name: Words];
  readonly ad: Ad;
  /**
   * The gate decides when the shop opens, and is a separate feature from the one that opens the
   * copy itself.
   */
  readonly shop: readonly [id: ShopEnum, gate: Feature];
  /** What the copy is entered for; the first is also the prize of its missions and gifts. */
  readonly prizes: readonly [number, ...number[]];
  /**
   * A privilege that applies to this copy alone, added to the one that all keyed copies share.
   */
  readonly raisedBy?: Privilege;
}

/** The copy's card shows the least that its first level pays: a formula begins with that. */
function firstPrizes(type: Copy) {
  // Takes the first row of this type as the table lists them, without comparing levels, so the
  // easiest level has to come first.
  const first = world.of("CopyTollgate").find((tollgate) => tollgate.type === type);
  // Rewards for a first clear win over the ordinary ones. The fallback is used just when they are
  // absent: an empty list of first rewards stays empty. A type without levels gets an empty list.
  const prizes = first?.firstRewards ?? first?.rewards ?? [];
  // Parsing stops at the first character that isn't a digit, so a formula like 120+15*level would
  // show 120. One that starts with a name instead would give NaN.
  return prizes.map(({ itemId = 0, itemCountFormula = "" }) => item(itemId, Number.parseInt(itemCountFormula, 10)));
}

/** A copy of tollgates has keys that come back every day, an ad for more, missions and gifts. */
function withKeys(type: Copy, { key: [icon, name], ad, shop: [shopId, gate], prizes, raisedBy }: Extras) {
  // The key has to become an item of its own, because the ad, the gifts and the returned fields
  // all refer to it by keyOf.
  items([
    [
      keyOf(type),
      icon,
      Quality.BLUE,
      name,
      ["每天补满。输了不收。", "每天補滿。輸了不收。", "Refilled every day. A defeat costs none."],
    ],
  ]);
  // The ad's own id also names its banner picture. Each view pays one key, so three in a day add
  // up to three keys.
  rows("AdProfit", [
    {
      id: ad,
      adRes: `bg_banner_${ad}`,
      btnName: text("看一段", "看一段", "Watch"),
      descId: text("看完后获得一把钥匙。", "看完後獲得一把鑰匙。", "One more key for watching."),
      dailyLimit: KEYS_A_DAY,
      reward: [item(keyOf(type))],
    },
  ]);
  // The first prize goes to both the missions and the gifts, which is why the type of the list
  // demands at least one entry.
  missions(type, prizes[0]);
  gifts(type, shopId, gate, prizes[0]);
  // These fields are spread into the copy's own row. The rows they point to have been added by
  // now, as the whole list of types is evaluated before it is handed to the table.
  return {
    item: item(keyOf(type)),
    recoverLimit: KEYS_A_DAY,
    privilege: [Privilege.COPY_LIMIT_ALL, ...(raisedBy ? [raisedBy] : [])],
    adProfitId: ad,
    shopId,
    rewardShow: firstPrizes(type),
  };
}

// biome-ignore format: a paragraph a type
rows("CopyType", [
  copyType(Copy.CHASE_THIEF, modes.chase.name,
    ["小偷扛着胡萝卜跑了！在时间用完前把他们全部拦下。", "小偷扛著胡蘿蔔跑了！在時間用完前把他們全部攔下。", "Thieves are off with the carrots! Stop them all before time runs out."],
    { tabName: Tab.daily, tagIcon: "money-bag", functionOpenId: Feature.COPY_CHASE_THIEF, ...withKeys(Copy.CHASE_THIEF, {
      key: ["old-key", ["追捕钥匙", "追捕鑰匙", "Hunter's key"]], ad: Ad.COPY_CHASE_THIEF, shop: [ShopEnum.SHOP_601, Feature.COPY_GIFT_PACK_166],
      prizes: [Id.RADISH], raisedBy: Privilege.COPY_LIMIT_CHASE_THIEF }) }),
  copyType(Copy.MONSTER_INVADE, modes.invasion.name,
    ["怪物一波接一波涌过隘口。击退它们，还有那条感冒的龙。", "怪物一波接一波湧過隘口。擊退牠們，還有那條感冒的龍。", "Wave after wave comes over the pass. Drive them back, and the dragon with the cold."],
    { tabName: Tab.daily, tagIcon: "snowflake", functionOpenId: Feature.COPY_MONSTER_INVADE, ...withKeys(Copy.MONSTER_INVADE, {
      key: ["gear_key_steel_blue", ["冰封钥匙", "冰封鑰匙", "Frozen key"]], ad: Ad.COPY_MONSTER_INVADE, shop: [ShopEnum.SHOP_602, Feature.COPY_GIFT_PACK_167],
      prizes: [Id.SKILL_TICKET, Id.DIAMOND], raisedBy: Privilege.COPY_LIMIT_MONSTER_INVADE }) }),
  copyType(Copy.MAGIC_NET, ["法珠洞窟", "法珠洞窟", "Cave of orbs"], ["洞口塌了。", "洞口塌了。", "The way in has caved in."],
    { tabName: Tab.daily, tagIcon: "crystal-ball", functionOpenId: Feature.COPY_MAGIC_NET }),
  copyType(Copy.REFIT_FACTORY, modes.refit.name,
    ["每打完一波，就从三个改装里挑一个，用到本次挑战结束。", "每打完一波，就從三個改裝裡挑一個，用到本次挑戰結束。", "After each wave, pick one of three refits. It lasts until the run is over."],
    { tabName: Tab.daily, tagIcon: "wrench", functionOpenId: Feature.COPY_REFIT_FACTORY, ...withKeys(Copy.REFIT_FACTORY, {
      key: ["nut-and-bolt", ["车间通行证", "車間通行證", "Workshop pass"]], ad: Ad.COPY_REFIT_FACTORY, shop: [ShopEnum.SHOP_604, Feature.COPY_GIFT_PACK_170],
      prizes: [Id.MOUNT_REFIT_POINT, Id.SPEED_UP_TICKET] }) }),
  copyType(Copy.SOULTOWER, modes.tower.name,
    ["一层一层往上爬。爬得越高，每天的奖励越多。", "一層一層往上爬。爬得越高，每天的獎勵越多。", "Floor by floor. The higher you get, the more it pays each day."],
    { tabName: Tab.challenge, tagIcon: "ghost", functionOpenId: Feature.SOUL_SYS, item: item(Id.SOUL_KEY), rewardShow: world.of("SoulTower")[0]?.firstReward }),
  copyType(Copy.FACTION_TRANSFER, modes.transfer.name,
    ["完成头衔的全部任务和升级，再击败考官，即可晋升。", "完成頭銜的全部任務和升級，再擊敗考官，即可晉升。", "Complete your title's missions and upgrades, then beat the examiner for the next title."],
    { tabName: Tab.challenge, tagIcon: "graduation-cap", functionOpenId: Feature.COPY_FACTION_TRANSFER, rewardShow: firstPrizes(Copy.FACTION_TRANSFER) }),
  copyType(Copy.GUARD_PRINCESS, modes.guard.name,
    ["三人各守一条路。每放过一只怪物就扣分，扣完即失败。", "三人各守一條路。每放過一隻怪物就扣分，扣完即失敗。", "Three of you, a path each. Every monster that gets through costs points."],
    { tabName: Tab.together, tagIcon: "crown", functionOpenId: Feature.COPY_GUARD_PRINCESS, unlockParam: "DAY/4+2", unlockParam2: 4, ...withKeys(Copy.GUARD_PRINCESS, {
      key: ["shield", ["护卫徽章", "護衛徽章", "Guard's badge"]], ad: Ad.COPY_GUARD_PRINCESS, shop: [ShopEnum.SHOP_603, Feature.COPY_GIFT_PACK_169],
      prizes: [WAX, Id.PEER_TICKET] }) }),
  copyType(Copy.MULTI_BOSS, modes.worldBoss.name,
    ["巨兽打不死，只会越来越生气。伤害越高，排名越靠前。", "巨獸打不死，只會越來越生氣。傷害越高，排名越靠前。", "The beast never falls, it only gets crosser. More damage, better rank."],
    { tabName: Tab.together, tagIcon: "volcano", functionOpenId: Feature.COPY_MULTI_BOSS, recoverLimit: 3,
      openTime: 1, openTimeParam: `${BOSS_HOURS.map(([start]) => start)}|${BOSS_MINUTES}`,
      dailyReward: [item(Id.DIAMOND, 50), item(Id.SKILL_TICKET, 3), item(Id.COIN, 5000)] }),
]);

/**
 * One measure for both kinds of boss prize. Damage gifts use the sizes 1 to 5, so the first gives
 * 20 diamonds, 1 ticket and 10 radishes. Their thresholds grow with the square: 600,000 for the
 * first and 25 times that, 15,000,000, for the fifth.
 */
const bossPrize = (size: number) => [
  item(Id.DIAMOND, 20 * size),
  item(Id.PEER_TICKET, size),
  item(Id.RADISH, 10 * size),
];
/**
 * Both ends belong to the band, and each band starts right after the one before it, so a rank
 * falls into exactly one. Keep it so when changing them. Ranks beyond 100 have no band.
 */
const bands = [
  [1, 1],
  [2, 2],
  [3, 3],
  [4, 10],
  [11, 20],
  [21, 50],
  [51, 100],
] as const;

// One state for each passive, numbered from 1 in this order.
rows(
  "CopyMultiBossState",
  [Passive.HOT_HEAD, Passive.MOSSY_ARMOUR, Passive.STUBBORN].map((passive, index) => ({
    id: index + 1,
    passiveSkills: [passive],
  })),
);
/** Three fights earn the first gift from the level on at which the boss opens, and all of them from about level 70 on. */
rows(
  "CopyMultiBossProgress",
  [1, 2, 3, 4, 5].map((id) => ({ id, damage: `${600_000 * id ** 2}`, rewards: bossPrize(id) })),
);
// Better bands pay more: with seven bands, rank 1 has the size 2 * 7 = 14 and gets 280 diamonds,
// while ranks 51 to 100 have the size 2 and get 40. Adding a band raises the prizes of all those
// before it.
rows(
  "CopyMultiBossRank",
  bands.map(([low, high], index) => ({
    id: index + 1,
    interval: { low, high },
    rewards: bossPrize(2 * (bands.length - index)),
  })),
);
// The %s stands for the stage in the first mail and for the rank in the second. The second speaks
// of yesterday, so its words fit just when it is sent after the day of the fight.
rows("MailConfig", [
  {
    id: Mail.COPY_MULTI_BOSS_PROGRESS,
    nameId: text("世界首领阶段礼物", "世界首領階段禮物", "A gift from the beast's lair"),
    descId: text(
      "你的伤害突破了第 %s 阶段。巨兽记住你了。",
      "你的傷害突破了第 %s 階段。巨獸記住你了。",
      "Your damage has passed mark %s. The beast will remember you.",
    ),
  },
  {
    id: Mail.COPY_MULTI_BOSS_RANK,
    nameId: text("世界首领排名奖励", "世界首領排名獎勵", "The world boss's rank reward"),
    descId: text(
      "昨天你的伤害排第 %s 名。巨兽睡了一觉，已经没事了。",
      "昨天你的傷害排第 %s 名。巨獸睡了一覺，已經沒事了。",
      "Your damage took rank %s yesterday. The beast has slept it off.",
    ),
  },
]);

// Passives of their own, since a hero can't take one that he has already. Rare ones are offered until they are picked.
const refits: readonly [Property, string, Words, number][] = [
  [Property.ATK_CRIT_RATE, "bullseye", ["暴击率", "暴擊率", "Critical chance"], 5],
  [Property.ATK_CRIT_DAMAGE, "claw-hammer", ["暴击伤害", "暴擊傷害", "Critical damage"], 20],
  [Property.ATK_DOUBLE_RATE, "gears", ["连击率", "連擊率", "Double attacks"], 6],
  [Property.SKILL_DAMAGE, "battery-pack", ["技能伤害", "技能傷害", "Skill damage"], 12],
  [Property.PARTNER_DAMAGE, "magnet", ["同伴伤害", "同伴傷害", "Partner damage"], 10],
  [Property.DODGE_RATE, "wrench", ["闪避率", "閃避率", "Dodge chance"], 4],
];
/**
 * Each refit exists in both grades. By weight, the six green ones come to 600 and the six gold
 * ones to 240, so gold has 240 of 840 as long as all twelve can be drawn.
 */
const grades = [
  { quality: Quality.GREEN, times: 1, weight: 100, repeat: false },
  { quality: Quality.GOLD, times: 2, weight: 40, repeat: true },
];
// The grade is the outer loop, so all green refits are numbered before the gold ones.
for (const [grade, { quality, times, weight, repeat }] of grades.entries()) {
  for (const [index, [property, icon, name, base]] of refits.entries()) {
    // Green refits get 1 to 6 and gold ones 7 to 12: the gold critical chance is 1 * 6 + 0 + 1 =
    // 7. Adding a property to the list therefore shifts the id of every gold refit.
    const id = grade * refits.length + index + 1;
    // The twelve passives follow one another from REFITS on, so that stretch of ids has to stay
    // free for them.
    const passiveSkills = Passive.REFITS + id - 1;
    // The percentage as the player reads it: 5 for critical chance becomes 10% in gold.
    const by = `${base * times}%`;
    const effect: Words = [`${name[0]}提高 ${by}。`, `${name[1]}提高 ${by}。`, `${name[2]} up by ${by}.`];
    // The value is 100 times the percentage in the text, so a gold critical chance of 10% is
    // passed as 1000. Both come from the same base and factor, which keeps the words and the
    // effect in agreement.
    passive(passiveSkills, quality, icon, [name, effect], [], raise(property, `${100 * base * times}`));
    // Links the refit to the passive just added, and carries the weight and the repeat flag that
    // come from its grade.
    rows("CopyRefitFactory", [{ id, passiveSkills, weight, repeat }]);
  }
}

// Each key is the Simplified Chinese wording, followed by the Traditional and the English. The key
// has to match the wording in use character for character, and every version needs the same %s
// places in the same order, as in the wave count with its two numbers.
sayings({
  "难度 %s": ["難度 %s", "Level %s"],
  已准备: ["已準備", "Ready"],
  准备战斗: ["準備戰鬥", "Get ready"],
  玩家名字: ["玩家名字", "Player"],
  玩家等级: ["玩家等級", "Level"],
  "怪物波次：%s/%s": ["怪物波次：%s/%s", "Wave %s/%s"],
  看广告: ["看廣告", "Watch ad"],
  通关当前难度后解锁扫荡功能: ["通關當前難度後解鎖掃蕩功能", "Clear this level first, then you can sweep"],
});
