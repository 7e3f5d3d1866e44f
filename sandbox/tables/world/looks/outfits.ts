// What a hero can wear besides his equipment. Prices and growth belong to the features that hand these out.
import { BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import {
  ArtifactType,
  BackTypeEnum,
  DressPositionEnum as Dress,
  GeneralQuality as Quality,
} from "../../../../src/config/openEnums.ts";
import { rows, text } from "../../rows.ts";
import { bullet, figure, heroFigure } from "../battle/assets.ts";
import { named, type Words } from "../words.ts";
import { artifacts, fashions, wings } from "./ids.ts";

const FirstModel = { fashion: 20, wing: 60 };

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

const wingWords: readonly (readonly [Words, Words])[] = [
  [
    ["蜻蜓之翼", "蜻蜓之翼", "Dragonfly wings"],
    ["蜻蜓说周五要还。", "蜻蜓說週五要還。", "The dragonfly wants them back by Friday."],
  ],
  [
    ["月蛾之翼", "月蛾之翼", "Moon-moth wings"],
    ["请远离台灯。", "請遠離檯燈。", "Keep away from lamps."],
  ],
];
rows(
  "Back",
  wings.map((name, index) => {
    const icon = `wings_${name}`;
    const model = { id: FirstModel.wing + index + 1, path: `wing/${name}`, icon };
    return {
      id: index + 1,
      ...named(...wingWords[index]!),
      icon,
      // It hangs on the hero, who is made larger in windows already.
      modelId: figure({ ...model, radius: 0, middle: 0, inWindows: 1 }),
      quality: Quality.PURPLE + index,
      type: BackTypeEnum.NORMAL,
      ...gives(Property.ATK, 20 + 20 * index),
    };
  }),
);

const artifactNames: readonly Words[] = [
  ["萤火提灯", "螢火提燈", "Firefly lantern"],
  ["蒲公英权杖", "蒲公英權杖", "Dandelion sceptre"],
];
const artifactBullets = ["firefly", "seed"];
rows(
  "Artifact",
  artifacts.map((name, index) => ({
    id: index + 1,
    nameId: text(...artifactNames[index]!),
    icon: `artifact_${name}`,
    mainIcon: `artifact_${name}`,
    dress: { pos: Dress.DRESS_POSITION_7, assetPath: `artifact_${name}`, scale: 1 },
    atkbulletAssets: bullet(artifactBullets[index]!),
    quality: Quality.PURPLE + index,
    type: ArtifactType.NORMAL,
    ...gives(Property.ATK, 30 + 30 * index),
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
