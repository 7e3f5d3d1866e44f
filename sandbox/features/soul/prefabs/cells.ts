/*
 * Holds the small prefabs from which the soul pages and windows are put together: a ring in a
 * list, a slot, a property line and the two forms of a set. Each is registered under its path with
 * the client class that drives it, and the exported result goes to a list as its rows or is nested
 * directly. The helpers at the top return fresh nodes at each call. Markers that depend on state
 * mostly start hidden.
 */
import { SoulAttrItem } from "../../../../src/features/soul/cells/SoulAttrItem.ts";
import { SoulComposeItem, SoulComposeItem2 } from "../../../../src/features/soul/cells/SoulComposeItem.ts";
import { SoulInlayItem } from "../../../../src/features/soul/cells/SoulInlayItem.ts";
import { SoulItem } from "../../../../src/features/soul/cells/SoulItem.ts";
import { box, column, label, piece, prefab, sprite } from "../../../prefabs/vocabulary/index.ts";
import { type Place, square } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";

/**
 * The place is merged into the square, so a caller can shift the ground without repeating its
 * size.
 */
export const ringGround = (size: number, place: Place = {}) =>
  sprite("uiatlas/atlas_soul/icon_soul_0", square(size, place));
const mark = (words: number, color: string) => [label.label(words, { size: 17, w: 84, h: 24, color })];
const tick = (place: Place = {}) => piece("tick", place);

/**
 * Returns a list because it is passed as the children of a node that the caller can show or hide.
 */
export const nothingHere = (words: number) => [
  column({ gap: 12 }, [sprite("icon/emoji/ghost", { ...square(96), gray: true }), label.caption(words)]),
];

export const SoulItemPrefab = prefab("uiprefab/SoulItem", SoulItem, (v) => {
  // The three tags share this place and lie exactly on one another, so no more than one should be
  // shown at a time.
  const tag = { w: 96, h: 28, top: 0, ground: "capsule", hidden: true } as const;
  // Border and ring have a common centre 60 below the top: 6 + 108 / 2 and 21 + 78 / 2. Resizing
  // either means working out its top again.
  return box({ w: 140, h: 146 }, [
    v.soulBtn({ w: 140, h: 146 }, [
      v.borderSprite("", square(108, { top: 6 })),
      v.soulSprite("", square(78, { top: 21 })),
      v.soulQualityIcon("", { w: 38, h: 38, right: 10, top: 0, hidden: true }),
      v.lvLabel.number("", { top: 90, size: 19 }),
      v.nameLabel.strong("", { bottom: 2, w: 132, h: 26, size: 19 }),
      v.equippedText(tag, mark(text("佩戴中", "佩戴中", "Worn"), "#9FE35E")),
      v.selectedText(tag, mark(text("已放入", "已放入", "Put in"), "#FFE08A")),
      v.enableText(tag, mark(text("不可选", "不可選", "No match"), "#FF8A6C")),
      v.selectedSprite(square(40, { right: 10, top: 4, hidden: true }), [piece("toggle"), tick({ x: 2, y: 4 })]),
    ]),
  ]);
});

/**
 * The glow measures 150 in a slot of 96, so it spills 27 over each side and reaches behind the
 * neighbouring slots.
 */
export const SlotPrefab = prefab("uiprefab/SoulInlayItem", SoulInlayItem, (v) =>
  box(square(96), [
    v.selectedSprite(square(96, { hidden: true }), [piece("glow", square(150))]),
    v.slotBtn(square(96), [
      v.borderSprite("", square(92)),
      v.soulSprite("", square(66)),
      v.lockSprite(square(44), [sprite("icon/emoji/locked", square(44))]),
      v.addSprite(square(40), [piece("plus")]),
      v.lvLabel.number("", { bottom: 0, size: 18 }),
      v.redNode(square(20, { right: 4, top: 4, hidden: true }), [piece("badge")]),
    ]),
  ]),
);

/** The client moves the present value between two places, counted from the middle of its parent. */
export const VALUES = { w: 300, h: 36, right: 0 } as const;
export const LINE = { w: 520, h: 36 } as const;

/**
 * Offsets count from the middle of the 300-wide VALUES box: the present value covers -96 to -4,
 * the arrow 2 to 26 and the next value 32 to 140. Nothing overlaps, and 10 are left at the right
 * edge.
 */
export const AttrPrefab = prefab("uiprefab/SoulAttrItem", SoulAttrItem, (v) =>
  box({ ...LINE, ground: "inset" }, [
    v.attrNameLabel.strong("", { left: 14, w: 220, h: 26, size: 19 }),
    box(VALUES, [
      v.currAttrLabel.rowTitle("", { x: -50, w: 92, h: 28, size: 20 }),
      v.arrow(square(24, { x: 14 }), [piece("arrowNext", { scale: 0.6 })]),
      v.nextAttrLabel.rowTitle("", { x: 86, w: 108, h: 28, size: 20, color: "good" }),
    ]),
  ]),
);

export const SetPrefab = prefab("uiprefab/SoulComposeItem", SoulComposeItem, (v) => {
  // One place for all three ticks, hanging 4 past the right edge and 2 below the ring.
  const corner = square(30, { right: -4, bottom: -2 });
  const sign = (string: string, x: number) => label.rowTitle(string, { x, size: 30 });
  // The row reads as a sum. The plus at 28 lies midway between the rings at -30 and 86, and the
  // larger result follows the equals sign. Moving a ring means moving its sign too.
  return box({ w: 596, h: 112 }, [
    v.setBtn({ w: 596, h: 112, ground: "row" }, [
      v.nameLabel.rowTitle("", { left: 22, w: 190, h: 34 }),
      box(square(76, { x: -30 }), [ringGround(76), v.soulNeedSprite1("", square(56)), v.equipped1(corner, [tick()])]),
      sign("+", 28),
      box(square(76, { x: 86 }), [ringGround(76), v.soulNeedSprite2("", square(56)), v.equipped2(corner, [tick()])]),
      sign("=", 148),
      box(square(94, { x: 222 }), [ringGround(94), v.soulSprite("", square(70)), v.equipped(corner, [tick()])]),
    ]),
  ]);
});

/**
 * The chosen ground fills the button beneath the name, so the name stays readable when a set is
 * picked.
 */
export const SetNamePrefab = prefab("uiprefab/SoulComposeItem2", SoulComposeItem2, (v) =>
  box({ w: 146, h: 52 }, [
    v.typeBtn({ w: 146, h: 52, ground: "boxNight" }, [
      v.chosen({ fill: true, ground: "boxMoss" }),
      v.nameLabel.label("", { w: 128, h: 28, size: 20 }),
    ]),
  ]),
);
