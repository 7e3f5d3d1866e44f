// What the pages have in common on which something is sold.

import { text } from "../../tables/rows.ts";
import { buttonInk } from "../../theme/theme.ts";
import { pieceSprite } from "../vocabulary/boxes.ts";
import { column, label, piece, row, sprite } from "../vocabulary/index.ts";
import { holdPlace } from "../vocabulary/liveLayout.ts";
import type { Part, Place } from "../vocabulary/part.ts";

export const TAB_BAR = 117;

/** Lets what reaches from top to bottom in a part grow with it, on a taller screen; the rest stays at the edge that it names. */
export function stretching(part: Part): Part {
  const { top, bottom } = part.place;
  if (top === undefined || bottom === undefined) return part;
  // What lies behind a mask is scrolled, and so has no place of its own.
  const scrolls = part.components.some(({ type }) => type === "Mask");
  for (const child of part.children) {
    const edges = [child.place.top, child.place.bottom].filter((edge) => edge !== undefined).length;
    if (edges < (scrolls ? 2 : 1)) continue;
    child.components.push(holdPlace(child));
    stretching(child);
  }
  return part;
}

export const soldOutNotice = (): Part[] => [
  column({ gap: 16 }, [
    sprite("icon/emoji/broom", { w: 120, h: 120 }),
    label.strong(text("全卖光了，松鼠在扫地", "全賣光了，松鼠在掃地", "All sold. The squirrel is sweeping up."), {
      size: 24,
    }),
  ]),
];

export const stamp = (words: number): Part[] => [
  piece("stamp", { fill: true, angle: 7 }),
  label.strong(words, { size: 25, angle: 7, color: "good" }),
];
export const SOLD_OUT = text("已售罄", "已售罄", "Sold out");

/** A gold button whose price stands in its middle, with or without the picture of a currency. */
export function priceButton(make: (place: Place, children: Part[]) => Part, place: Place, price: Part[]): Part {
  const button = make({ h: 70, ...place }, [row({ gap: 6, y: 3, live: true }, price)]);
  button.components.unshift(pieceSprite("buttonGold"));
  return button;
}
export const onGold = { size: 28, outline: buttonInk.gold } as const;
