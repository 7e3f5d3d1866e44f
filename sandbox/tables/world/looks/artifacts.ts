// The artifacts, and the fragments of the senior ones. How they grow is the gear feature's.
import { BattlePropertyType as Property, UseLogicType } from "../../../../src/config/enums.ts";
import {
  ArtifactType,
  DressPositionEnum as Dress,
  GeneralQuality as Quality,
} from "../../../../src/config/openEnums.ts";
import { rows, text } from "../../rows.ts";
import { bullet } from "../battle/assets.ts";
import { Passive } from "../battle/ids.ts";
import type { Words } from "../words.ts";
import { Artifact, artifacts } from "./ids.ts";
import { seniorPiece } from "./seniorPieces.ts";

/**
 * One name serves as the icon, the main icon and the asset that is worn: the dandelion gets
 * `artifact_dandelion` for all three. `shot` names what it fires.
 */
function drawn(id: Artifact, shot: string) {
  const icon = `artifact_${artifacts[id]}`;
  const dress = { pos: Dress.DRESS_POSITION_7, assetPath: icon, scale: 1 };
  return { id, icon, mainIcon: icon, dress, atkbulletAssets: bullet(shot) };
}

// The lantern is a normal piece without a fragment, a star condition or a passive, so it doesn't
// go through `seniorPiece` and enters its name here.
rows("Artifact", [
  {
    ...drawn(Artifact.LANTERN, "firefly"),
    nameId: text("萤火提灯", "螢火提燈", "Firefly lantern"),
    quality: Quality.PURPLE,
    type: ArtifactType.NORMAL,
    unlockCondition: 5,
  },
]);

const senior: readonly (readonly [
  Artifact,
  shot: string,
  Quality,
  Property,
  Passive,
  name: Words,
  description: Words,
])[] = [
  [
    Artifact.DANDELION,
    "seed",
    Quality.GOLD,
    Property.GLOBAL_HP,
    Passive.PEP_TALK,
    ["蒲公英权杖", "蒲公英權杖", "Dandelion sceptre"],
    ["拿着的时候请勿打喷嚏。", "拿著的時候請勿打噴嚏。", "Don't sneeze while holding it."],
  ],
  [
    Artifact.BLOSSOM,
    "pollen",
    Quality.PURPLE,
    Property.GLOBAL_DEF,
    Passive.HAY_FEVER,
    ["早春花枝", "早春花枝", "Early blossom"],
    ["敌人的花粉症会替你完成剩下的事。", "敵人的花粉症會替你完成剩下的事。", "Hay fever does the rest."],
  ],
  [
    Artifact.TORCH,
    "fire",
    Quality.RED,
    Property.GLOBAL_ATK,
    Passive.GRUDGE,
    ["棉花糖火炬", "棉花糖火炬", "Marshmallow torch"],
    ["只是想再烤一小会儿。", "只是想再烤一小會兒。", "It only needed another second."],
  ],
  [
    Artifact.GLOBE,
    "droplet",
    Quality.RED,
    Property.GLOBAL_DAMAGE,
    Passive.ECHO,
    ["雨云水晶球", "雨雲水晶球", "Rain globe"],
    ["预报从不出错：有雨。", "預報從不出錯：有雨。", "Its forecast is never wrong: rain."],
  ],
];

for (const [id, shot, quality, property, wearPassives, name, description] of senior) {
  const look = drawn(id, shot);
  // `seniorPiece` enters the fragment as an item and answers the shared fields. The fragment's id
  // is taken out of them, since this table keeps it as `itemStarCondition`; the dandelion's is
  // 134000 + 102 = 134102.
  const { fragmentId, ...piece } = seniorPiece(UseLogicType.ARTIFACT, {
    ...look,
    name,
    description,
    quality,
    property,
  });
  // `piece` lacks the dress, the main icon and the shot, so `look` is spread in as well. Both hold
  // `id` and `icon` with the same values, so neither overrides the other with something new.
  rows("Artifact", [{ ...piece, ...look, type: ArtifactType.ADVANCED, itemStarCondition: fragmentId, wearPassives }]);
}
