/** What the sign-ins have in common: the cards of seven days, and the mark of what is taken. */
import type { dayCellFields, weekFields } from "../../../src/game/common/loginDays/DayCell.ts";
import { box, label, piece, row, sprite } from "../vocabulary/index.ts";
import { component, type Part } from "../vocabulary/part.ts";
import type { Builders } from "../vocabulary/prefab.ts";

// The lights of `effect/ui_eff_reward` are drawn for these sizes.
export const NARROW_DAY = { w: 200, h: 200 } as const;
export const WIDE_DAY = { w: 624, h: 200 } as const;
const GAP = 12;

/** Dims what lies under it, and ticks it off. */
export const takenMark = (scale: number): Part[] => [
  piece("rowRead", { fill: true, opacity: 150 }),
  piece("tick", { scale }),
];

/** A day's card: `caption` stands on its ribbon, `reward` below that. */
export function dayCard(v: Builders<typeof dayCellFields>, caption: Part[], reward: Part[]): Part[] {
  return [
    piece("row", { fill: true }),
    ...reward,
    box({ w: 140, h: 36, top: 10, ground: "boxMoss" }, [row({ gap: 4, live: true }, caption)]),
    v.hookSprite({ fill: true, hidden: true }, takenMark(2.2)),
    v.redDotSprite.badge({ right: 0, top: 0 }),
  ];
}

export const onRibbon = { size: 22 } as const;

export const narrowName = (v: Builders<typeof dayCellFields>): Part =>
  v.nameLabel.strong("", { w: 176, h: 28, bottom: 14 });

/** The last day's scenery, with a light at its left for what it brings, and the name and count of that. */
export const showcase = (scene: string, name: typeof label, count: typeof label): Part[] => [
  box({ fill: 8, clip: 9 }, [
    sprite(scene, { w: 608, h: 1080, bottom: -440 }),
    piece("dim", { fill: true, opacity: 130 }),
    piece("glow", { w: 260, h: 260, x: -180 }),
  ]),
  name.label("", { left: 250, y: -4, w: 340, h: 44, size: 32, color: "#FFE79A" }),
  count.number("", { left: 250, y: -52, size: 30 }),
];

export function week(v: Builders<typeof weekFields>): Part[] {
  const days = v.itemLayout({ w: WIDE_DAY.w, h: 2 * NARROW_DAY.h + GAP });
  days.components.push(
    component("Layout", { _type: "grid", columns: 3, resizeMode: "none", spacingX: GAP, spacingY: GAP }),
  );
  return [days, v.itemDay7(WIDE_DAY)];
}

/** A banner with a headline and a line below it. */
export const headline = (picture: string, h: number, title: number, words: number): Part =>
  sprite(picture, { w: WIDE_DAY.w, h }, [
    label.title(title, { left: 26, y: 26, w: 420, h: 50 }),
    label.label(words, { left: 26, y: -26, w: 420, h: 30, size: 21 }),
  ]);
