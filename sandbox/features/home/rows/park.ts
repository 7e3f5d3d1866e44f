/*
 * Fills the tables of the car park: decorations and their upgrades, the public lots, the shop, and
 * the texts of its log and messages. The loop over the kinds does most of the work. From each
 * decoration beyond the default it makes a row, the item that unlocks it, and an entry in plans,
 * which the shop's stock then turns into goods, so the loop has to run before the stock is built.
 * Importing the two boosts also runs the farm and mine modules, which register those items.
 */
import {
  FunctionOpenEnum,
  GeneralItemId as Id,
  BattlePropertyType as Property,
  ShopEnum,
} from "../../../../src/config/enums.ts";
import {
  BuyLimitEnum,
  HomeParkAdornEffectEnum as Effect,
  HomeParkAdornEnum as Kind,
  GeneralQuality as Quality,
} from "../../../../src/config/openEnums.ts";
import { item, rows, sayings, text } from "../../../tables/rows.ts";
import { goods as items } from "../../../tables/world/items/goods.ts";
import type { Words } from "../../../tables/world/words.ts";
import { forItem, goods, limited } from "../../shop/rows/goods.ts";
import { FARM_BUFF } from "./farm.ts";
import { MINE_BUFF } from "./mine.ts";

// Adorns

/** The first of a kind is its default. Each of the others is unlocked and raised with the item of its own id. */
export const adornId = (kind: Kind, model: number): number => 5000 + 100 * kind + model;

type Adorn = readonly [name: Words, icon: string, effect: Effect, param: string];
/**
 * Each kind has a plain default, an effect that grows with the stars of its other models, and
 * those models themselves. Their order sets the id, the quality and the price, so a new one
 * belongs at the end.
 */
const kinds: readonly (readonly [Kind, plain: Words, grows: Effect, others: readonly Adorn[]])[] = [
  [
    Kind.SCENE,
    ["三叶草坪", "三葉草坪", "Clover lawn"],
    Effect.PARK_COIN,
    [
      [["落叶庭院", "落葉庭院", "Autumn yard"], "maple-leaf", Effect.PARK_COIN, "1000"],
      [["萤火之夜", "螢火之夜", "Firefly night"], "crescent-moon", Effect.PARK_REWARD_RATE, "2500"],
    ],
  ],
  [
    Kind.GATE,
    ["树枝门", "樹枝門", "Twig gate"],
    Effect.BATTLE_DEF,
    [
      [["蘑菇门", "蘑菇門", "Toadstool gate"], "mushroom", Effect.PARK_COIN, "550"],
      [["城堡门", "城堡門", "Castle gate"], "castle", Effect.PROTECT, "30"],
    ],
  ],
  [
    Kind.FENCE,
    ["木栅栏", "木柵欄", "Picket fence"],
    Effect.BATTLE_HP,
    [
      [["玫瑰篱笆", "玫瑰籬笆", "Rose hedge"], "rose", Effect.PARK_REFIT_POINT, "800"],
      [["小石墙", "小石牆", "Pebble wall"], "brick", Effect.BATTLE_DEF, "1000"],
    ],
  ],
  [
    Kind.LAMP,
    ["蜡烛灯", "蠟燭燈", "Candle lamp"],
    Effect.BATTLE_ATK,
    [
      [["铃兰灯", "鈴蘭燈", "Bellflower lamp"], "hyacinth", Effect.PARK_REWARD_RATE, "1000"],
      [["星星灯", "星星燈", "Star lamp"], "dizzy", Effect.PARK_REFIT_POINT, "1500"],
    ],
  ],
];

/**
 * One description serves the items of all the decorations.
 */
const PLAN: Words = [
  "用来解锁和升级这件车位装扮。",
  "用來解鎖和升級這件車位裝扮。",
  "Unlocks and raises this decoration of the car park.",
];
/**
 * Collected by the loop below and read once, when the stock of the shop is put together.
 */
const plans: (readonly [id: number, name: Words, price: number])[] = [];

for (const [type, plain, grows, others] of kinds) {
  // The fields that the default and the other models have in common. The id and the icon both come
  // from type and model, so they can't drift apart.
  const look = (model: number, name: Words) => ({
    id: adornId(type, model),
    type,
    name: text(...name),
    icon: `adorn_${type}_${model}`,
    model: `${model}`,
  });
  // The default has no item and no effects, as it is neither unlocked nor raised. This table gets
  // its rows over many calls, so it relies on rows adding to what is there.
  rows("HomeParkAdorn", [{ ...look(1, plain), quality: Quality.WHITE }]);
  for (const [index, [name, icon, effect, param]] of others.entries()) {
    // Model 1 is the default, so the others start at 2. The first of them, index 0, is blue and
    // the second purple; a third would be purple too.
    const row = { ...look(index + 2, name), quality: index ? Quality.PURPLE : Quality.BLUE };
    // The item takes the very id of the decoration. That is what lets row.id serve as itemId below
    // and as the goods sold in the shop.
    items([[row.id, icon, row.quality, name, PLAN]]);
    // 1500 for the blue model, 3000 for the purple one.
    plans.push([row.id, name, 1500 * (index + 1)]);
    // Health, attack and defence share one formula: 50*LV for the first model and 100*LV for the
    // second.
    const holdProperties = [Property.EXTRA_HP, Property.EXTRA_ATK, Property.EXTRA_DEF].map((held) => ({
      type: held,
      formula: `${50 * (index + 1)}*LV`,
    }));
    // The first effect is the model's own and fixed, the second is that of its kind and rises by
    // 50 with each star. The two may be of the same type, as with the autumn yard: 1000 and
    // 50*STAR, both for coins.
    rows("HomeParkAdorn", [
      {
        ...row,
        itemId: row.id,
        holdProperties,
        fightPowerFormula: `${50 * (index + 1)}*LV`,
        effects: [
          { type: effect, param },
          { type: grows, param: "50*STAR" },
        ],
      },
    ]);
  }
}

const TOP_STAR = 10;
// The row of a star tells how many items the next one takes: 1, 1, 2, 2 and so on up to 5, which
// makes 30 from star 0 to star 10. The top star has a row as well, with a count of 0.
rows(
  "HomeParkAdornUpgrade",
  Array.from({ length: TOP_STAR + 1 }, (_, id) => ({ id, count: id === TOP_STAR ? 0 : 1 + Math.floor(id / 2) })),
);

// Public car parks

const lots: readonly (readonly [Words, readonly number[]])[] = [
  [
    ["蘑菇广场", "蘑菇廣場", "Toadstool Square"],
    [2000, 500, 500],
  ],
  [
    ["齿轮集市", "齒輪市集", "Cogwheel Market"],
    [500, 2000, 500],
  ],
  [
    ["许愿池边", "許願池邊", "Wishing Pond"],
    [500, 500, 3000],
  ],
];
// The three numbers of a lot are matched to these effects by position, so the order here and in
// lots must be the same. The first lot favours coins with 2000, the second refit points, and the
// third encounters with 3000.
rows(
  "HomeParkPublic",
  lots.map(([name, bonuses], index) => ({
    id: index + 1,
    name: text(...name),
    parkCount: 10,
    effects: [Effect.PARK_COIN, Effect.PARK_REFIT_POINT, Effect.PARK_REWARD_RATE].map((type, place) => ({
      type,
      param: `${bonuses[place]}`,
    })),
  })),
);

// The shop

/** Shortens the box, the research and the farm's building at once. */
export const RUSH = 96;
/**
 * The item's description is built from this in all three languages, so the texts follow when it
 * changes.
 */
export const RUSH_MINUTES = 30;
/**
 * Used for both the item and its entry in the shop, so the two names agree.
 */
const RUSH_NAME: Words = ["加急鸟邮", "加急鳥郵", "Express bird"];
items([
  [
    RUSH,
    "bird",
    Quality.PURPLE,
    RUSH_NAME,
    [
      `宝箱、研究和建筑的升级各缩短${RUSH_MINUTES}分钟。`,
      `寶箱、研究和建築的升級各縮短${RUSH_MINUTES}分鐘。`,
      `Box, research and building each finish ${RUSH_MINUTES} minutes sooner.`,
    ],
  ],
]);

const { SHOP_204, SHOP_2041, SHOP_2042, SHOP_2043 } = ShopEnum;
const { DAILY, WEEK, FOREVER, NONE } = BuyLimitEnum;
/**
 * All the park's shops open together with the car park itself.
 */
const shop = (id: ShopEnum, name: Words) => ({ id, functionOpen: FunctionOpenEnum.HOME_PARK, name: text(...name) });
/**
 * The three parts of the shop. They are exported apart from SHOP_204, which is only added when the
 * table is filled; all the goods below belong to these three.
 */
export const parkShops = [
  shop(SHOP_2041, ["补给", "補給", "Supplies"]),
  shop(SHOP_2042, ["加速", "加速", "Boosts"]),
  shop(SHOP_2043, ["装扮", "裝扮", "Decor"]),
];
rows("Shop", [shop(SHOP_204, ["车位商店", "車位商店", "Park shop"]), ...parkShops]);

/**
 * The last field is the currency and may be left out. Goods without a limit have NONE and 0. The
 * ids leave gaps between the three shops, and the decorations come last because they are numbered
 * on from 2031021: eight of them now, up to 2031028, each sold five times a week. Without as
 * const, their rows would lose the tuple type that the list demands.
 */
const stock: readonly (readonly [
  ShopEnum,
  id: number,
  Words,
  sold: ReturnType<typeof item>,
  price: number,
  BuyLimitEnum,
  limit: number,
  money?: Id,
])[] = [
  [SHOP_2041, 2031001, ["改装手册", "改裝手冊", "Refit manual"], item(Id.MOUNT_REFIT_GUIDE, 5), 600, DAILY, 1],
  [SHOP_2041, 2031002, ["加速券", "加速券", "Hurry glasses"], item(Id.SPEED_UP_TICKET, 5), 500, DAILY, 3],
  [SHOP_2041, 2031003, ["钻石", "鑽石", "Diamonds"], item(Id.DIAMOND, 50), 2000, WEEK, 2],
  [SHOP_2041, 2031004, ["钻石", "鑽石", "Diamonds"], item(Id.DIAMOND, 300), 6000, FOREVER, 1],
  [SHOP_2041, 2031005, ["胡萝卜", "胡蘿蔔", "Carrots"], item(Id.RADISH, 10), 400, NONE, 0],
  [
    SHOP_2041,
    2031006,
    ["改装手册", "改裝手冊", "Refit manual"],
    item(Id.MOUNT_REFIT_GUIDE),
    40,
    NONE,
    0,
    Id.MOUNT_REFIT_POINT,
  ],
  [SHOP_2042, 2031012, RUSH_NAME, item(RUSH), 800, DAILY, 3],
  [SHOP_2042, 2031013, ["矿洞增产", "礦洞增產", "Mine boost"], item(MINE_BUFF), 1000, DAILY, 2],
  [SHOP_2042, 2031014, ["农场增产", "農場增產", "Farm boost"], item(FARM_BUFF), 1000, DAILY, 2],
  ...plans.map(([id, name, price], index) => [SHOP_2043, 2031021 + index, name, item(id), price, WEEK, 5] as const),
];
// A row that names no currency is paid in bird coins. Only the second refit manual differs, at 40
// refit points. Each offer sells a single kind of item, but goods takes a list, hence the
// brackets.
rows(
  "ShopGoods",
  stock.map(([shopId, id, name, sold, price, period, limit, money = Id.BIRD_COIN]) =>
    goods(shopId, id, name, [sold], forItem(money, price), limited(period, limit)),
  ),
);

/** The lines of the log. */
export const ParkLine = {
  guest: text("在你的车位停了一只坐骑。", "在你的車位停了一隻坐騎。", "Parked a mount at your place."),
  fee: text(
    "开走了坐骑，留下##NUMBER##鸟币管理费。",
    "開走了坐騎，留下##NUMBER##鳥幣管理費。",
    "Rode off, and left a fee of ##NUMBER## bird coins.",
  ),
  collected: text(
    "收回坐骑，带回##NUMBER##鸟币。",
    "收回坐騎，帶回##NUMBER##鳥幣。",
    "Your mount is back with ##NUMBER## bird coins.",
  ),
  found: text(
    "你的坐骑停着不动，也遇上了好事。",
    "你的坐騎停著不動，也遇上了好事。",
    "Your mount stood still, and luck ran into it.",
  ),
  robbed: text(
    "掠夺了你的坐骑，拿走##NUMBER##鸟币。",
    "掠奪了你的坐騎，拿走##NUMBER##鳥幣。",
    "Robbed your mount of ##NUMBER## bird coins.",
  ),
  repelled: text(
    "想掠夺你的坐骑，被赶跑了。",
    "想掠奪你的坐騎，被趕跑了。",
    "Tried to rob your mount, and was chased off.",
  ),
  looted: text("被你掠夺了##NUMBER##鸟币。", "被你掠奪了##NUMBER##鳥幣。", "You made off with ##NUMBER## bird coins."),
};

// A text is found by its exact key, so punctuation counts: some keys have a half-width comma and
// others a full-width one, and the encounter preview has one entry with an open bracket and one
// without. Changing a key cuts the entry off from the text it translates. Some English versions
// add a question, such as "Park it all the same?", because the message asks for a decision.
sayings({
  仅家族: ["僅家族", "Family"],
  仅好友: ["僅好友", "Friends"],
  仅家族和好友: ["僅家族和好友", "Family and friends"],
  掠夺成功: ["掠奪成功", "Well robbed!"],
  掠夺失败: ["掠奪失敗", "The robbery failed"],
  原车位已被他人抢夺: ["原車位已被他人搶奪", "Somebody else has taken that space"],
  无法在他人车位使用装扮: ["無法在他人車位使用裝扮", "You can only decorate your own car park"],
  管理费未开启: ["管理費未開啟", "No fee"],
  管理费设置: ["管理費設定", "Set a fee"],
  小鸡车位: ["小雞車位", "Chick's car park"],
  请输入停车场新名字: ["請輸入停車場新名字", "A new name for your car park"],
  已收藏该车位: ["已收藏該車位", "Added to your favourites"],
  取消收藏该车位: ["取消收藏該車位", "Removed from your favourites"],
  "停车中...": ["停車中...", "Parked"],
  开始停车: ["開始停車", "Park"],
  "奇遇奖励预览(": ["奇遇獎勵預覽(", "Encounters ("],
  奇遇奖励预览: ["奇遇獎勵預覽", "Encounters"],
  奇遇奖励: ["奇遇獎勵", "Encounters"],
  车辆已经停靠: ["車輛已經停靠", "This mount is parked already"],
  停车数量已达上限: ["停車數量已達上限", "You can't park more mounts"],
  "停车12小时后,收益减半,不会触发奇遇": [
    "停車12小時後,收益減半,不會觸發奇遇",
    "After 12 hours, a parked mount earns half and has no encounters. Park it all the same?",
  ],
  "%s的停车收益": ["%s的停車收益", "%s's parking income"],
  暂未加入家族: ["暫未加入家族", "No family"],
  "对方已缴纳管理费,无法摇人": ["對方已繳納管理費,無法搖人", "They have paid the fee. No calling for help."],
  "对方已缴纳管理费,无法掠夺": ["對方已繳納管理費,無法掠奪", "They have paid the fee. No robbing."],
  停车保护中: ["停車保護中", "This mount is still protected"],
  "不可重复抢夺相同目标！": ["不可重複搶奪相同目標！", "You have robbed this one already!"],
  "连续掠夺战斗，掠夺时生命、攻击、防御会衰减，是否确认掠夺": [
    "連續掠奪戰鬥，掠奪時生命、攻擊、防禦會衰減，是否確認掠奪",
    "You are still tired from the last robbery: health, attack and defence are lower. Rob them all the same?",
  ],
  "一个车场不能停多辆车！": ["一個車場不能停多輛車！", "One mount for each car park!"],
  自家车位停车时获取小鸟币数量提升: ["自家車位停車時獲取小鳥幣數量提升", "More bird coins in your own car park"],
  自家车位停车时获取额外奇遇奖励概率提升: [
    "自家車位停車時獲取額外奇遇獎勵機率提升",
    "More encounters in your own car park",
  ],
  自家车位停车时获取改装点数量提升: ["自家車位停車時獲取改裝點數量提升", "More refit points in your own car park"],
  停车场战斗时攻击提高: ["停車場戰鬥時攻擊提高", "More attack in car park fights"],
  停车场战斗时生命提高: ["停車場戰鬥時生命提高", "More health in car park fights"],
  停车场战斗时防御提高: ["停車場戰鬥時防禦提高", "More defence in car park fights"],
  本人所有坐骑停车时保护时间增加: ["本人所有坐騎停車時保護時間增加", "All your mounts are protected longer"],
  取消使用: ["取消使用", "Stop using"],
  使用: ["使用", "Use"],
  解锁: ["解鎖", "Unlock"],
  升级: ["升級", "Upgrade"],
  无额外效果: ["無額外效果", "No extra effect"],
  默认装扮无法取消: ["預設裝扮無法取消", "The default can only be replaced"],
  物品数量不足: ["物品數量不足", "You don't have enough of these"],
  好友车位: ["好友車位", "Friends' car parks"],
  搜索车位: ["搜尋車位", "Find a car park"],
  公共车位: ["公共車位", "Public car parks"],
  "每日限购：%s/%s": ["每日限購：%s/%s", "Left today: %s/%s"],
  "每周限购：%s/%s": ["每週限購：%s/%s", "Left this week: %s/%s"],
  "限购：%s/%s": ["限購：%s/%s", "Left: %s/%s"],
  "当前无升级进程，无法购买使用": ["當前無升級程序，無法購買使用", "Nothing is being upgraded right now"],
  "状态生效中,请稍后购买": ["狀態生效中,請稍後購買", "This boost is still active. Buy it later."],
  所有升级进程加速成功: ["所有升級程序加速成功", "All upgrades are sped up"],
});
