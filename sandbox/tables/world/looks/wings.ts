// The wings, and the fragments of the senior ones. How they grow is the gear feature's.
import { BattlePropertyType as Property, UseLogicType } from "../../../../src/config/enums.ts";
import { BackTypeEnum, GeneralQuality as Quality } from "../../../../src/config/openEnums.ts";
import { rows } from "../../rows.ts";
import { figure } from "../battle/assets.ts";
import { Passive } from "../battle/ids.ts";
import { named, type Words } from "../words.ts";
import { Wing, wings } from "./ids.ts";
import { seniorPiece } from "./seniorPieces.ts";

/**
 * The first of the keys of `wings` gets this model id, and the others count up from it.
 */
const FIRST_MODEL = 61;

/**
 * Answers the fields that normal and senior wings share, and hands the model to `figure`, whose
 * answer becomes `modelId`.
 */
function drawn(id: Wing) {
  const icon = `wings_${wings[id]}`;
  // The place among the keys is the offset, so the third key gets 61 + 2 = 63. JavaScript lists
  // integer-like keys in ascending order, whatever order they were written in, so a new wing with
  // a lower id moves the model ids of those above it.
  const model = { id: FIRST_MODEL + Object.keys(wings).indexOf(`${id}`), path: `wing/${wings[id]}`, icon };
  // It hangs on the hero, who is made larger in windows already.
  return { id, icon, modelId: figure({ ...model, radius: 0, middle: 0, inWindows: 1 }) };
}

const normal: readonly (readonly [Wing, Quality, unlockLevel: number, name: Words, description: Words])[] = [
  [
    Wing.DRAGONFLY,
    Quality.BLUE,
    2,
    ["蜻蜓之翼", "蜻蜓之翼", "Dragonfly wings"],
    ["蜻蜓说周五要还。", "蜻蜓說週五要還。", "The dragonfly wants them back by Friday."],
  ],
  [
    Wing.MOTH,
    Quality.PURPLE,
    10,
    ["月蛾之翼", "月蛾之翼", "Moon-moth wings"],
    ["请远离台灯。", "請遠離檯燈。", "Keep away from lamps."],
  ],
  [
    Wing.LEAF,
    Quality.GOLD,
    20,
    ["秋叶之翼", "秋葉之翼", "Autumn-leaf wings"],
    ["主要擅长下降。", "主要擅長下降。", "Best at coming down."],
  ],
];

// What is left of the tuple is spread into `named`, so the name must stay before the description
// there.
rows(
  "Back",
  normal.map(([id, quality, unlockLevel, ...words]) => ({
    ...drawn(id),
    ...named(...words),
    quality,
    type: BackTypeEnum.NORMAL,
    unlockLevel,
  })),
);

const senior: readonly (readonly [Wing, Quality, Property, Passive, name: Words, description: Words])[] = [
  [
    Wing.BAT,
    Quality.PURPLE,
    Property.GLOBAL_DEF,
    Passive.BIG_GAME,
    ["夜班之翼", "夜班之翼", "Night-shift wings"],
    ["不用的时候请倒挂。", "不用的時候請倒掛。", "Store upside down."],
  ],
  [
    Wing.SWAN,
    Quality.GOLD,
    Property.GLOBAL_HP,
    Passive.CHIN_UP,
    ["天鹅之翼", "天鵝之翼", "Swan wings"],
    ["小时候没人看好它们。", "小時候沒人看好它們。", "Nobody thought much of them at first."],
  ],
  [
    Wing.EMBER,
    Quality.RED,
    Property.GLOBAL_ATK,
    Passive.CAMPFIRE,
    ["火鸟之翼", "火鳥之翼", "Firebird wings"],
    ["背包里的巧克力保不住了。", "背包裡的巧克力保不住了。", "Bad news for the chocolate in your backpack."],
  ],
  [
    Wing.FROST,
    Quality.GOLD,
    Property.GLOBAL_DAMAGE,
    Passive.CRISP,
    ["初霜之翼", "初霜之翼", "First-frost wings"],
    ["中午之前有效。", "中午之前有效。", "Best before noon."],
  ],
];

for (const [id, quality, property, passive, name, description] of senior) {
  const look = drawn(id);
  // The fragment's id is taken out of the piece, so that the row holds it as `itemId` and not
  // under its old name as well.
  const { fragmentId, ...piece } = seniorPiece(UseLogicType.WING, { ...look, name, description, quality, property });
  const lends = { itemId: fragmentId, equipPassives: [passive] };
  // Where keys meet, the later spread wins: `look` over what `seniorPiece` answered, and `named`
  // over both.
  rows("Back", [{ ...piece, ...look, ...lends, ...named(name, description), type: BackTypeEnum.SENIOR }]);
}
