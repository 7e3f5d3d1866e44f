// What a hero can wear besides his equipment. Prices and growth belong to the features that hand these out.
import { BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import { GeneralQuality as Quality } from "../../../../src/config/openEnums.ts";
import { rows, text } from "../../rows.ts";
import { heroFigure } from "../battle/assets.ts";
import type { Words } from "../words.ts";
import { fashions } from "./ids.ts";

const FirstModel = { fashion: 20 };

const gives = (type: Property, points: number) => ({
  holdProperties: [{ type, formula: `${points}` }],
  fightPowerFormula: `${points * 4}`,
});

const fashionNames: readonly Words[] = [
  ["青蛙雨衣", "青蛙雨衣", "Frog raincoat"],
  ["小蜜蜂", "小蜜蜂", "Busy bee"],
];
rows(
  "Fashion",
  fashions.map((name, index) => ({
    id: index + 1,
    nameId: text(...fashionNames[index]!),
    accessId: text("商城", "商城", "The shop"),
    icon: `portrait_${name}_man`,
    modelManId: heroFigure(FirstModel.fashion + 2 * index + 1, `${name}_man`),
    modelWomanId: heroFigure(FirstModel.fashion + 2 * index + 2, `${name}_woman`),
    scale: [1],
    quality: Quality.PURPLE + index,
    ...gives(Property.DEF, 10 + 10 * index),
  })),
);

rows("Halidom", [
  {
    id: 1,
    nameId: text("祖传的蜜罐", "祖傳的蜜罐", "Grandmother's honey pot"),
    icon: "halidom",
    quality: Quality.GREEN,
  },
]);
