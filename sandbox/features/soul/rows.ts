import { BattlePropertyType as Property, UseLogicType } from "../../../src/config/enums.ts";
import { GeneralQuality as Quality, SoulEnum } from "../../../src/config/openEnums.ts";
import { item, rows, text } from "../../tables/rows.ts";
import { upTo } from "../../tables/world/growth.ts";
import { goods } from "../../tables/world/items/goods.ts";
import { SoulGoods } from "../../tables/world/items/soulGoods.ts";
import { sets } from "./rings.ts";

export const TOP_LEVEL = 10;
export const SLOTS = 6;

/** A set's fused soul has the set's number; its drawn ones have 100 and 200 more. */
export const fierceOf = (setId: number): number => 100 + setId;
export const hardyOf = (setId: number): number => 200 + setId;
export const soulItem = (cfgId: number): number => 161_000 + cfgId;

const souls = sets
  .flatMap(({ type, property, quality, rings: [fused, fierce, hardy] }, index) => {
    const setId = index + 1;
    const common = { setId, property };
    return [
      {
        ...common,
        id: setId,
        ring: fused,
        quality: quality + 2,
        soulType: SoulEnum[type],
        base: [Property.ATK, Property.HP],
      },
      {
        ...common,
        id: fierceOf(setId),
        ring: fierce,
        quality,
        soulType: SoulEnum[`${type}_ATK`],
        base: [Property.ATK],
      },
      { ...common, id: hardyOf(setId), ring: hardy, quality, soulType: SoulEnum[`${type}_HP`], base: [Property.HP] },
    ];
  })
  // The preview lists the qualities as the table does.
  .sort((a, b) => b.quality - a.quality);

rows(
  "Soul",
  souls.map(({ id, ring: [figure, , name], quality, soulType, setId, base, property }) => ({
    id,
    generalItem: soulItem(id),
    name: text(...name),
    icon: `ring_${figure}`,
    sceneShow: `actor/soul/${figure}`,
    assetScale: 1,
    uiAssetScale: 2,
    quality,
    soulType,
    composeId: setId,
    propertyFormula: [
      ...base.map((type) => ({ type, formula: `${(type === Property.HP ? 20 : 2) * quality}*LV` })),
      { type: property, formula: `${40 * quality}+${10 * quality}*LV` },
    ],
    fightPowerFormula: `${8 * quality}*LV`,
  })),
);

rows(
  "SoulComposite",
  sets.map(({ name, rings: [[, , fused], [, , fierce], [, , hardy]] }, index) => ({
    id: index + 1,
    name: text(...name),
    desc: text(
      `${fierce[0]} + ${hardy[0]} = ${fused[0]}`,
      `${fierce[1]} + ${hardy[1]} = ${fused[1]}`,
      `${fierce[2]} + ${hardy[2]} = ${fused[2]}`,
    ),
    soulIds: [index + 1, fierceOf(index + 1), hardyOf(index + 1)],
    count: 2,
    mutualType: souls.filter(({ setId }) => setId === index + 1).map(({ soulType }) => soulType),
  })),
);

rows(
  "SoulUnlock",
  upTo(SLOTS).map((id) => ({ id })),
);

/** A soul that is taken apart gives back half of what its levels have cost. */
rows(
  "SoulUpGrade",
  upTo(Quality.COLOURS).flatMap((quality) =>
    upTo(TOP_LEVEL).map((level) => ({
      id: 100 * quality + level,
      quality,
      level,
      ...(level < TOP_LEVEL && { upItem: item(SoulGoods.DUST, 4 * quality * level) }),
      disperseItem: item(SoulGoods.DUST, quality * (quality + level * (level - 1))),
    })),
  ),
);

const extras = [Property.GLOBAL_ATK, Property.GLOBAL_HP, Property.GLOBAL_DEF, Property.GLOBAL_DAMAGE];
const extraGrades = [
  { quality: Quality.BLUE, value: 100, weight: 50 },
  { quality: Quality.PURPLE, value: 200, weight: 30 },
  { quality: Quality.GOLD, value: 350, weight: 15 },
  { quality: Quality.RED, value: 500, weight: 5 },
];
const extraName = text("附加属性", "附加屬性", "Extra stat");
rows(
  "SoulPropertyExt",
  extras.flatMap((type, index) =>
    extraGrades.map(({ quality, value, weight }) => ({
      id: 10 * (index + 1) + quality,
      name: extraName,
      quality,
      weight,
      propertyFormula: { type, formula: `${value}` },
    })),
  ),
);

goods(
  souls.map(({ id, ring: [figure, , name], quality }) => [
    soulItem(id),
    `ring_${figure}`,
    quality,
    name,
    ["一圈小小的魂，喜欢绕着脚转。", "一圈小小的魂，喜歡繞著腳轉。", "A small round soul that likes to circle feet."],
    { useLogic: { logic: UseLogicType.SOUL, param: `${id}` } },
  ]),
);

const choices = souls.filter(({ id, setId, quality }) => id !== setId && quality === Quality.PURPLE);
goods([
  [
    SoulGoods.DUST,
    "gear_powder_violet_blue",
    Quality.BLUE,
    ["魂尘", "魂塵", "Soul dust"],
    ["用来升级魂环。请不要打喷嚏。", "用來升級魂環。請不要打噴嚏。", "Raises soul rings. Please don't sneeze."],
  ],
  [
    SoulGoods.CASKET,
    "gear_ring-box_violet_gold_blue",
    Quality.PURPLE,
    ["魂环自选匣", "魂環自選匣", "Ring casket"],
    ["任选一枚史诗魂环。", "任選一枚史詩魂環。", "Holds an epic soul ring of your choice."],
    { useLogic: { logic: UseLogicType.GIFT_OPTIONAL, param: choices.map(({ id }) => `${soulItem(id)}:1`).join(",") } },
  ],
]);
