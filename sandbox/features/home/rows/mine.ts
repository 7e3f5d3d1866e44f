/*
 * Fills the mine's tables: the kinds of cell with their odds and finds, the tools, the goals, and
 * the items behind them. Item ids tie these together: BOMB is at once a find in the ground, a
 * tool, the reward of the odd goals and an entry among the goods. The even goals give DRILL
 * instead.
 */
import { GeneralItemId as Id, UseLogicType } from "../../../../src/config/enums.ts";
import { GeneralQuality as Quality, HomeMiningOptEnum as Tool } from "../../../../src/config/openEnums.ts";
import { CellKind, DIG_TOOL } from "../../../../src/features/home/mining/ground.ts";
import { item, rows, sayings, text } from "../../../tables/rows.ts";
import { upTo } from "../../../tables/world/growth.ts";
import { goods } from "../../../tables/world/items/goods.ts";

/**
 * These first three are item ids, and each has its entry among the goods below.
 */
export const BOMB = 18;
export const DRILL = 19;
export const MINE_BUFF = 97;
/**
 * This and SOIL are kinds of cell, not items. They share one id column with CellKind and the bare
 * numbers 7 to 10, so none of these may coincide.
 */
export const SEALED_ROOM = 4;
export const SOIL = 6;

/**
 * A single find. The count is a formula in a string and may use DEPTH: at 100 metres, 500+DEPTH/5
 * gives 520 coins.
 */
const holds = (itemId: number, itemCountFormula: string) => [{ itemId, itemCountFormula }];
/**
 * For the closed cells of a room. The open room takes only the border from it, as there is nothing
 * left to dig.
 */
const room = { border: "icon_adytum", digCount: 1 };
/**
 * Soil and all the finds hidden in it look alike at the border and take one stroke, while rock
 * takes two. The rates in the table add up to 100, so each reads as a percentage; raising one
 * makes all the others rarer.
 */
const soil = { border: "icon_soil", digCount: 1 };

// `rate` is a kind's weight among the cells outside of rooms. DEPTH is in metres.
// biome-ignore format: a table
rows("HomeMining", [
  { id: CellKind.EMPTY, nameId: text("空地", "空地", "Hollow"), rate: 10 },
  { id: CellKind.OPEN_ROOM, nameId: text("密室", "密室", "Secret room"), border: room.border },
  { id: CellKind.ROOM_FOSSIL, nameId: text("珍藏化石", "珍藏化石", "Prize fossil"), ...room, icon: "find_relic", rewards: holds(Id.FOSSIL, "60") },
  { id: SEALED_ROOM, nameId: text("旧坛子", "舊罈子", "Old jar"), ...room, icon: "find_jar", rewards: holds(Id.COIN, "500+DEPTH/5") },
  { id: CellKind.ROCK, nameId: text("岩石", "岩石", "Rock"), border: "icon_rock_1", digCount: 2, rate: 24 },
  { id: SOIL, nameId: text("泥土", "泥土", "Soil"), ...soil, rate: 45 },
  { id: 7, nameId: text("金矿", "金礦", "Gold"), ...soil, icon: "find_coins", rate: 7, rewards: holds(Id.COIN, "200+DEPTH/10") },
  { id: 8, nameId: text("钻石", "鑽石", "Diamonds"), ...soil, icon: "find_diamond", rate: 3, rewards: holds(Id.DIAMOND, "5") },
  { id: 9, nameId: text("化石", "化石", "Fossil"), ...soil, icon: "find_fossil", rate: 9, rewards: holds(Id.FOSSIL, "10") },
  { id: 10, nameId: text("哑弹", "啞彈", "Forgotten bomb"), ...soil, icon: "icon_2", rate: 2, rewards: holds(BOMB, "1") },
]);

// Ties each tool to the item that stands for it.
rows("HomeMiningOpt", [
  { id: Tool.DIG, itemId: DIG_TOOL },
  { id: Tool.BOMB, itemId: BOMB },
  { id: Tool.DRILL, itemId: DRILL },
]);

// The last goal repeats.
rows(
  "HomeMiningAccum",
  upTo(10).map((id) => ({
    id,
    nextId: Math.min(10, id + 1),
    need: 20 * id,
    rewards: [item(Id.DIAMOND, 10 + 5 * id), item(id % 2 ? BOMB : DRILL, 1), item(Id.SPEED_UP_TICKET, id)],
  })),
);

// What the tools clear is only told in words here. Changing the reach of the bomb or the drill
// means changing these texts in three languages as well.
goods([
  [
    DIG_TOOL,
    "pick",
    Quality.GREEN,
    ["洛阳铲", "洛陽鏟", "Pickaxe"],
    [
      "一铲一格。放着不管会自己长回来。",
      "一鏟一格。放著不管會自己長回來。",
      "One stroke each. Left alone, they grow back.",
    ],
  ],
  [
    BOMB,
    "bomb",
    Quality.BLUE,
    ["炸弹", "炸彈", "Bomb"],
    ["放在空地上，炸开周围两格。", "放在空地上，炸開周圍兩格。", "Set in a hollow, it clears two cells around."],
  ],
  [
    DRILL,
    "drill",
    Quality.PURPLE,
    ["钻头", "鑽頭", "Drill"],
    ["放在空地上，钻通整整一列。", "放在空地上，鑽通整整一列。", "Set in a hollow, it clears the whole column."],
  ],
  [
    MINE_BUFF,
    "diya-lamp",
    Quality.GOLD,
    ["矿工的灯", "礦工的燈", "Miner's lamp"],
    [
      "8 小时内，接下来挖到的 10 处化石多出 50%。",
      "8 小時內，接下來挖到的 10 處化石多出 50%。",
      "50% more from the next 10 fossil finds, for 8 hours.",
    ],
    { useLogic: { logic: UseLogicType.HOME_MINING_ADDITION, param: "" } },
  ],
]);

// The first of these goes with the bomb and the drill, whose descriptions ask for a hollow; the
// other two are for the pickaxe.
sayings({
  只能对空地使用: ["只能對空地使用", "This only works in a hollow"],
  不可对密室使用洛阳铲: ["不可對密室使用洛陽鏟", "The pickaxe is no use in a secret room"],
  不可对空地使用洛阳铲: ["不可對空地使用洛陽鏟", "The pickaxe is no use in a hollow"],
});
