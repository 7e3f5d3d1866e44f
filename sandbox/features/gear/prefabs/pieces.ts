// The pieces of which the windows of all gear are put together. A page is a column of them, from its stage down.

import type { LevelLine, levelHeadFields, profileFields } from "../../../../src/features/gear/shared/levelBlock.ts";
import { RING } from "../../../prefabs/common/cells.ts";
import { type LabelWords, rises, WIDTH } from "../../../prefabs/common/showroom.ts";
import { box, column, label, piece, row, sprite } from "../../../prefabs/vocabulary/index.ts";
import { type Part, type Place, square } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { rowOf } from "../../../server/index.ts";
import { text } from "../../../tables/rows.ts";

/**
 * Four of these take 592 and two wide ones 598, so both kinds fill about the same strip.
 */
export const TAB = { w: 148 } as const;
/** Where there are only two. */
export const WIDE_TAB = { w: 299 } as const;

/**
 * Takes the icon's name from the item's table row, so a picture changed there follows here.
 */
export const pictureOf = (itemId: number): string => `uiimage/item/${rowOf("GeneralItem", itemId).icon}`;

/**
 * A place and its children as a pair, to be spread into a field's builder:
 * v.currRide(...wornMark()).
 */
export const wornMark = (): [Place & { ground: "boxMoss" }, Part[]] => [
  { w: 136, h: 44, right: 12, bottom: 16, ground: "boxMoss" },
  [label.label(text("使用中", "使用中", "In use"), { size: 21 })],
];

/**
 * The bonus now on the left and the next one on the right, beside the framed icon.
 */
export function profile(v: Builders<typeof profileFields>): Part {
  // The halves differ only in their left edge, labels and colour. They span 110 to 326 and 384 to
  // 600, and the arrow takes 336 to 368 between them.
  const half = (left: number, tag: LabelWords, bonus: LabelWords, color: string): Part[] => [
    tag.caption("", { left, top: 20, w: 216, h: 24 }),
    bonus.strong("", { left, top: 46, w: 216, h: 50, wrap: true, color }),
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
  // Four lines share the height less 20: 188 gives 42 for a line, 176 gives 39. That fits the
  // level and three more lines; with a fourth, 5 times 42 is 210 and runs over the block.
  const line = (parts: Part[]): Part => box({ w: WIDTH - 48, h: (h - 20) / 4 }, parts);
  // The columns of the two levels. The arrow at 115 stands midway between 20 and 210, so it has to
  // move when they do.
  const [now, next] = [
    { x: 20, w: 150, h: 30 },
    { x: 210, w: 150, h: 30 },
  ];
  // Both contents take the same size, so that one can replace the other without moving the page.
  // The second starts hidden. Of the four labels in a level line, three go into the comparison and
  // the last into the top level's block.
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
export const costAbove = (itemId: number, amount: Part, button: Part): Part =>
  column({ gap: 4 }, [row({ h: 32, gap: 6 }, [sprite(pictureOf(itemId), square(32)), amount]), button]);

/**
 * Aligned left, so that the amount stays next to its icon however many digits it has.
 */
export const COST = { size: 23, w: 70, h: 30, align: "left" } as const;
/**
 * Two buttons of this width and the gap of 16 in BOTTOM take 448, and the rest of the row is left
 * for the stock.
 */
export const SPEND = { w: 216 } as const;
/** The row of the stock and the two buttons. */
export const BOTTOM = { w: WIDTH, h: 112, gap: 16, align: "end" } as const;

/**
 * Stamp and words are tilted by the same 4 degrees and must turn together. The words are 24
 * narrower, which keeps them inside the stamp's edge: 276 of 300 by default.
 */
export const topStamp = (w = 300, h = 64): Part[] => [
  piece("stamp", { w, h, angle: 4 }),
  label.heading(text("已满级", "已滿級", "Max level"), { angle: 4, color: "good", w: w - 24, h: 36 }),
];
