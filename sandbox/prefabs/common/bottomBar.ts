/** The buttons and tabs of a bar at a screen's lower edge, which look like the main screen's. */
import { label, piece, sprite } from "../vocabulary/index.ts";
import type { Part } from "../vocabulary/part.ts";

/** What the chosen tab is `marked` with; it rises a little above the bar. */
export const barMark = (top = -12): Part => piece("navigationTab", { left: 0, right: 0, top, bottom: 0, hidden: true });

/** A picture above words that may be so wide; a tab's mark lies behind both. */
export const barFace = (picture: string, words: number, w: number, mark?: Part): Part[] => [
  piece("navigationGroove", { left: -2 }),
  ...(mark ? [mark] : []),
  sprite(picture, { w: 58, h: 58, top: 14 }),
  label.label(words, { size: 22, w, h: 30, bottom: 12 }),
];
