/*
 * Fills the game's tables with what belongs to equipment: the skins of the box, the goods that
 * unlock them, one sword and a few texts. A skin is tied together by its number, which is the id
 * of its row in the Box table and also the parameter of the item that unlocks it. Its look, a
 * short word, leads to the pictures and the skeleton. The calls to rows, goods and sayings run
 * when the module is loaded, so importing it is enough to register everything.
 */
import { UseLogicType } from "../../../src/config/enums.ts";
import { GeneralQuality as Quality, SubscribeEnum, UnlockCondEnum } from "../../../src/config/openEnums.ts";
import { rows, sayings, text } from "../../tables/rows.ts";
import { goods } from "../../tables/world/items/goods.ts";
import type { Words } from "../../tables/world/words.ts";

/**
 * The numbers count up from 1, so MOSS is 2 and NIGHT is 4. They serve as table ids and as item
 * parameters, so a new skin belongs at the end; one in the middle would renumber those after it.
 */
export enum Skin {
  WOOD = 1,
  MOSS,
  FROST,
  NIGHT,
}

/**
 * FROST_SKIN follows as 170003, while the sword starts a range of its own. A member added between
 * them takes the next number after the skins.
 */
export enum EquipmentGift {
  MOSS_SKIN = 170_002,
  FROST_SKIN,
  DEWDROP_SWORD = 171_201,
}

/** How long a timed skin lasts. */
export const SKIN_DAYS = 7;

/**
 * The wooden box has no entry here. The look must be a key of looks in assets/skins.ts, since the
 * paths below are put together from it.
 */
const skins: readonly (readonly [
  id: Skin,
  look: string,
  name: Words,
  condition: UnlockCondEnum,
  invisible?: boolean,
])[] = [
  [Skin.MOSS, "moss", ["长了苔的宝箱", "長了苔的寶箱", "Mossy box"], UnlockCondEnum.ITEM_CON],
  [Skin.FROST, "frost", ["冻住的宝箱", "凍住的寶箱", "Frozen box"], UnlockCondEnum.TIME_CON],
  [Skin.NIGHT, "night", ["值夜班的宝箱", "值夜班的寶箱", "Night-shift box"], UnlockCondEnum.ITEM_CON, true],
];

// A missing last entry counts as visible. For frost the paths become actor/box/frost and
// uiimage/boxSkin/frost.
rows(
  "Box",
  skins.map(([id, look, name, condition, invisible = false]) => ({
    id,
    nameId: text(...name),
    effect: `actor/box/${look}`,
    bgEffect: "uiimage/pb_light",
    uiSrc: `uiimage/boxSkin/${look}`,
    effectOnBg: true,
    condition,
    invisible,
  })),
);

/**
 * The parameter is text, so the number is turned into a string: Skin.MOSS becomes "2".
 */
const unlocks = (skin: Skin) => ({ useLogic: { logic: UseLogicType.BOX_LOOK_UNLOCK, param: `${skin}` } });

// The snowflake's description names seven days in each language as plain words. They do not follow
// SKIN_DAYS, so the two have to be changed together.
goods([
  [
    EquipmentGift.MOSS_SKIN,
    "herb",
    Quality.PURPLE,
    ["一撮苔藓", "一撮苔蘚", "Pinch of moss"],
    ["撒在宝箱上，再也洗不掉。", "撒在寶箱上，再也洗不掉。", "Sprinkle it on the box. It never comes off."],
    unlocks(Skin.MOSS),
  ],
  [
    EquipmentGift.FROST_SKIN,
    "snowflake",
    Quality.GOLD,
    ["第一片雪花", "第一片雪花", "First snowflake"],
    ["宝箱会冻上七天，胃口不变。", "寶箱會凍上七天，胃口不變。", "Freezes the box for a week, but not its appetite."],
    unlocks(Skin.FROST),
  ],
  [
    EquipmentGift.DEWDROP_SWORD,
    "gear_rune-sword_steel_blue_green",
    Quality.BLUE,
    ["晨露剑", "晨露劍", "Dewdrop sword"],
    ["请在中午以前使用。", "請在中午以前使用。", "Best before noon."],
    { useLogic: { logic: UseLogicType.EQUIP_STATIC, param: "201" } },
  ],
]);

rows("SubscribeConfig", [{ id: SubscribeEnum.TREASURE_BOX_UPGRADE, templateId: "the-box-has-grown" }]);

// The key is the original phrase and the values are its two translations. Each must keep the
// placeholders of the key in number and order; the English one only adds a space between them.
sayings({
  "[%s]%s": ["[%s]%s", "[%s] %s"],
  购买进度未完成: ["購買進度未完成", "Buy the missing planks first"],
});
