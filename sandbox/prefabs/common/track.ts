/** What the windows of passes and funds have in common: a free track at the left, the buyers' at the right, the way between. */
import { PassCardFundPropItem } from "../../../src/game/common/tracks/PassCardFundPropItem.ts";
import { box, label, piece, prefab } from "../vocabulary/index.ts";
import type { Part } from "../vocabulary/part.ts";
import { PropItemPrefab } from "./items.ts";

/** The room inside a panel, and a row in a list of that width. */
export const INNER = 632;
export const ROW = { w: 610, h: 116 };
/** Where the way runs, from a row's middle. */
const WAY = -50;
const BUYERS = { right: 4, w: 300 };
const PADLOCK = "icon/emoji/locked";

export const BANNER = { w: INNER, h: 180 };
export const MEDAL = { w: 110, h: 126, left: 18 };
export const slogan = (words: number, y = 0): Part =>
  label.label(words, { left: 142, y, w: 280, h: 76, size: 26, wrap: true, lines: "center" });

export const Reward = prefab("uiprefab/PassCardFundPropItem", PassCardFundPropItem, (v) =>
  box({ w: 92, h: 104 }, [
    v.propItem.nested(PropItemPrefab, { scale: 0.84 }),
    v.receivedNode({ w: 78, h: 78, clip: 14 }, [
      piece("dim", { fill: true, opacity: 150 }),
      piece("tick", { scale: 1.5 }),
    ]),
    v.lockNode.sprite(PADLOCK, { w: 30, h: 30, left: 0, top: 6 }),
  ]),
);

const cells = { rows: Reward, horizontal: true, ground: "", gap: 0, h: 104 } as const;
export const freeCells = { ...cells, left: 8, w: 184 };
export const freeCell = { left: 54 };
export const buyersCells = { ...cells, right: 14, w: 276 };

export const grounds = (): Part[] => [
  piece("row", { left: 0, w: 200, top: 3, bottom: 3 }),
  piece("boxNight", { ...BUYERS, top: 3, bottom: 3 }),
];

/** Lies over the buyers' rewards of a step that is still ahead. */
export const veil = { ...BUYERS, top: 5, bottom: 5, clip: 12 };
export const veiled = (): Part[] => [piece("dim", { fill: true, opacity: 110 })];

/** A bar that runs downwards. */
export const way = (length = ROW.h + 8) => ({ x: WAY, w: length, angle: -90 });
export const LIT = { w: 84, h: 42 };
export const milestone = (light: Part, number: Part): Part =>
  box({ x: WAY, ...LIT, ground: "capsuleWood" }, [light, number]);
export const onMilestone = { size: 22, w: 70, h: 30 };

export const heads = (free: Part, buyers: Part): Part =>
  box({ w: INNER, h: 40 }, [
    box({ left: 11, w: 200, h: 38, ground: "capsuleWood" }, [free]),
    box({ right: 15, w: 300, h: 38, ground: "capsuleBrass" }, [buyers]),
  ]);
export const onHead = { size: 21, w: 180, h: 30 };
