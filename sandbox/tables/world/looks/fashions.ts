// The fashions. Each is unlocked and raised with its patterns, or comes ready to wear as an item.
import { BattlePropertyType as Property, UseLogicType } from "../../../../src/config/enums.ts";
import { GeneralQuality as Quality } from "../../../../src/config/openEnums.ts";
import { item, rows, text } from "../../rows.ts";
import { heroFigure } from "../battle/assets.ts";
import { goods, marked } from "../items/goods.ts";
import { Source } from "../progress/sources.ts";
import type { Words } from "../words.ts";
import { Fashion } from "./ids.ts";

/**
 * Each fashion takes two models, man then woman: the frog has 21 and 22, the snowman 31 and 32.
 * They follow the place in `fashions`, so an entry added in the middle would renumber those after
 * it.
 */
const FIRST_MODEL = 21;

/**
 * Suits count from the frog's 180001 up to the snowman's 180006.
 */
export const suitOf = (id: Fashion): number => 180_001 + id - Fashion.FROG;
/**
 * Adds the whole id, so the frog's pattern is 182101.
 */
export const patternOf = (id: Fashion): number => 182_000 + id;
/** So many patterns make a suit. */
export const PATTERNS = 10;

const fashions: readonly (readonly [Fashion, Quality, Property, name: Words, description: Words])[] = [
  [
    Fashion.FROG,
    Quality.BLUE,
    Property.GLOBAL_DEF,
    ["青蛙雨衣", "青蛙雨衣", "Frog raincoat"],
    ["水坑从此是自己人。", "水坑從此是自己人。", "Puddles are family now."],
  ],
  [
    Fashion.BEE,
    Quality.GOLD,
    Property.GLOBAL_ATK,
    ["小蜜蜂", "小蜜蜂", "Busy bee"],
    ["穿上就显得很忙。", "穿上就顯得很忙。", "Whoever wears it looks busy."],
  ],
  [
    Fashion.BERRY,
    Quality.BLUE,
    Property.GLOBAL_HP,
    ["熟透的草莓", "熟透的草莓", "Ripe strawberry"],
    ["请避开鸟。", "請避開鳥。", "Avoid birds."],
  ],
  [
    Fashion.CHEF,
    Quality.PURPLE,
    Property.GLOBAL_ATK,
    ["森林主厨", "森林主廚", "Forest chef"],
    ["蔬菜们很紧张。", "蔬菜們很緊張。", "The vegetables are nervous."],
  ],
  [
    Fashion.CAT,
    Quality.RED,
    Property.GLOBAL_DEF,
    ["午睡的猫", "午睡的貓", "Napping cat"],
    ["见到箱子就想进去。", "見到箱子就想進去。", "Can't pass a box without getting in."],
  ],
  [
    Fashion.SNOWMAN,
    Quality.GOLD,
    Property.GLOBAL_DAMAGE,
    ["去年的雪人", "去年的雪人", "Last year's snowman"],
    ["春天以后就没货了。", "春天以後就沒貨了。", "Out of stock since spring."],
  ],
];

for (const [index, [id, quality, type, name, description]] of fashions.entries()) {
  // A numeric enum maps back to its member names, so `Fashion.FROG` gives `frog`. Renaming a
  // member therefore changes the names of its portrait and figures.
  const body = Fashion[id].toLowerCase();
  const icon = `portrait_${body}_man`;
  // The snowman keeps its rows but is disabled, and its patterns get no source.
  const disable = id === Fashion.SNOWMAN;
  const [cn, tc, en] = name;
  // Two items for a fashion: the suit, whose `useLogic` carries the fashion's id as text, and the
  // pattern, which shows the same portrait marked with scissors.
  goods([
    [suitOf(id), icon, quality, name, description, { useLogic: { logic: UseLogicType.FASHION, param: `${id}` } }],
    [
      patternOf(id),
      marked("scissors", icon),
      quality,
      [`${cn}纸样`, `${tc}紙樣`, `${en} pattern`],
      description,
      { obtainSourceIds: disable ? [] : [Source.MATERIALS] },
    ],
  ]);
  // Ten patterns unlock it, and `repeatItem` names the same ten. The bonus grows with quality and
  // level: at a quality of 3 the formula reads `60+45*LV`, which is 105 at level 1.
  rows("Fashion", [
    {
      id,
      nameId: text(...name),
      accessId: text("商城", "商城", "Shop "),
      icon,
      modelManId: heroFigure(FIRST_MODEL + 2 * index, `${body}_man`),
      modelWomanId: heroFigure(FIRST_MODEL + 2 * index + 1, `${body}_woman`),
      scale: [1],
      quality,
      holdProperties: [{ type, formula: `${20 * quality}+${15 * quality}*LV` }],
      fightPowerFormula: `${20 * quality}*LV`,
      unlockItem: item(patternOf(id), PATTERNS),
      repeatItem: item(patternOf(id), PATTERNS),
      disable,
    },
  ]);
}

/** What leads from each level to the next. The last stands for the top. */
rows(
  "FashionUpgrade",
  [PATTERNS, 5, 10, 15, 20, 0].map((count, id) => ({ id, count })),
);
