// The pieces of which the windows of all gear are put together. A page is a column of them, from its stage down.

import type { Label } from "../../../../src/engine/text/Label.ts";
import type { LevelLine, levelHeadFields, profileFields } from "../../../../src/features/gear/shared/levelBlock.ts";
import type { PlaceName } from "../../../pictures/scenes.ts";
import { box, column, label, panel, piece, row, screen, sprite, tabs } from "../../../prefabs/vocabulary/index.ts";
import type { FamilyOf } from "../../../prefabs/vocabulary/kinds.ts";
import type { Part, Place } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";
import { RING, square } from "../../skills/prefabs/cells.ts";

export const WIDTH = 616;
export const PAGE = { w: WIDTH, h: 940 } as const;
/** The frame's middle, and the page's, on the screen. */
const FRAME_Y = -20;
const PAGE_Y = -66;

type LabelWords = FamilyOf<typeof Label>;

/** The window with its tabs. `host` is the place of the pages, of the size `PAGE`. */
export const frame = (title: number, toggles: Part[], host: Part): Part =>
  panel({ w: 672, h: 1100, y: FRAME_Y, title }, [tabs(toggles, { w: WIDTH }), host]);

export const TAB = { w: 148 } as const;

/** A tab with its red dot. */
export const dotted = (tab: Part, dot: Part): Part => {
  tab.children.push(dot);
  return tab;
};

/** A page that lies within its frame. */
export const page = (parts: Part[]): Part => column({ ...PAGE, gap: 10, justify: "start" }, parts);

/** A page that is a window of its own. It leaves everything round it to the frame beneath. */
export function pageWindow(parts: Part[]): Part {
  const content = page(parts);
  content.place.y = PAGE_Y;
  return screen({}, [content]);
}

/** Where the piece stands, in a cut of a place. Feet are at `FEET` from its lower edge. */
export const stage = (place: PlaceName, h: number, parts: Part[], w = WIDTH): Part =>
  box({ w, h, ground: "boxNight" }, [
    box({ w: w - 6, h: h - 6, clip: 12 }, [sprite(`scene/${place}`, { w: 720, h: 1280, bottom: -290 })]),
    ...parts,
  ]);

export const FEET: Place = { w: 0, h: 0, bottom: 84 };

export const namePlate = (name: LabelWords): Part =>
  box({ top: 12, w: 380, h: 46, ground: "capsuleBrass" }, [name.label("", { size: 25, w: 344, h: 34 })]);

/** The place and the picture of an arrow at the stage's side. */
export const browseArrow = (side: "left" | "right"): [Place, Part[]] => [
  square(72, { [side]: 6, y: 10 }),
  [piece("functionRing"), piece("arrowNext", { mirrored: side === "left" })],
];

/** At the stage's lower right corner, where a piece is put on and taken off. */
export const ON_STAGE = { size: "small", w: 136, right: 12, bottom: 12 } as const;

export const wornMark = (): [Place & { ground: "boxMoss" }, Part[]] => [
  { w: 136, h: 44, right: 12, bottom: 16, ground: "boxMoss" },
  [label.label(text("使用中", "使用中", "In use"), { size: 21 })],
];

/** Each place has the picture "star2", and with two tiers "star3" too. */
export function starRow(count: number, { tiers = 1 } = {}): [Place & { gap: number }, Part[]] {
  const size = square(count > 5 ? 30 : 42);
  const lit = (tier: number) =>
    sprite(`uiatlas/atlas_gear/star${tier}`, { ...size, name: `star${tier}`, hidden: true });
  const place = () => sprite("uiatlas/atlas_gear/star1", size, tiers > 1 ? [lit(2), lit(3)] : [lit(2)]);
  return [{ bottom: 16, gap: 0 }, Array.from({ length: count }, place)];
}

export const rises = (place: Place = {}): Part => piece("arrowUp", { angle: -90, ...place });

export function profile(v: Builders<typeof profileFields>): Part {
  const half = (left: number, tag: LabelWords, bonus: LabelWords, color: string): Part[] => [
    tag.caption("", { left, top: 14, w: 216, h: 24 }),
    bonus.strong("", { left, top: 40, w: 216, h: 52, wrap: true, color }),
  ];
  return box({ w: WIDTH, h: 104, ground: "row" }, [
    box(square(84, { left: 12 }), [v.frameSprite(RING, square(84)), v.iconSprite("", square(58, { y: 2 }))]),
    ...half(110, v.currTagLabel, v.currDesLabel, "strong"),
    v.arrow(square(32, { left: 336 }), [rises()]),
    ...half(384, v.nextTagLabel, v.nextDesLabel, "good"),
  ]);
}

/** The comparison of two levels, and what takes its place at the top level. */
export function levelBlock(v: Builders<typeof levelHeadFields>, lines: LevelLine<LabelWords>[], h = 188): Part {
  const line = (parts: Part[]): Part => box({ w: WIDTH - 48, h: (h - 20) / 4 }, parts);
  const [now, next] = [
    { x: 20, w: 150, h: 30 },
    { x: 210, w: 150, h: 30 },
  ];
  const block = { w: WIDTH, h, gap: 0 };
  return box({ w: WIDTH, h, ground: "inset" }, [
    v.Content1.column(block, [
      line([
        label.rowTitle(text("等级", "等級", "Level"), { left: 0 }),
        v.currLvLabel.rowTitle("", now),
        rises({ x: 115 }),
        v.nextLvLabel.rowTitle("", { ...next, color: "good" }),
      ]),
      ...lines.map(([name, current, then]) =>
        line([
          name.text("", { left: 0, w: 220, h: 30 }),
          current.strong("", now),
          rises({ x: 115, scale: 0.7 }),
          then.strong("", { ...next, color: "good" }),
        ]),
      ),
    ]),
    v.Content2.column({ ...block, hidden: true }, [
      line([v.lastCurrLvLabel.heading("", { w: 400, h: 34 })]),
      ...lines.map(([, , , last]) => line([last.strong("", { w: 500, h: 30 })])),
    ]),
  ]);
}

/** What a button spends, above it. */
export const costAbove = (icon: string, amount: Part, button: Part): Part =>
  column({ gap: 4 }, [row({ h: 32, gap: 6 }, [sprite(`uiimage/item/${icon}`, square(32)), amount]), button]);

export const COST = { size: 23, w: 70, h: 30, align: "left" } as const;
export const SPEND = { w: 216 } as const;
/** The row of the stock and the two buttons. */
export const BOTTOM = { w: WIDTH, h: 112, gap: 16, align: "end" } as const;

export const topStamp = (w = 300): Part[] => [
  piece("stamp", { w, h: 64, angle: 4 }),
  label.heading(text("已满级", "已滿級", "Max level"), { angle: 4, color: "good", w: w - 24, h: 36 }),
];
