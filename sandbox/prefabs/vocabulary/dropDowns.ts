/**
 * A drop-down is three things that its window works: the closed field, the list that opens below it, and the list's rows.
 * All are night blue, so that options can wear the colours of the qualities.
 */
import { type BoxOptions, box, column, type FlowOptions, piece, pieceSprite } from "./boxes.ts";
import { pressed } from "./buttons.ts";
import { type Part, type Place, part } from "./part.ts";
import { type Text, textPart } from "./texts.ts";

export interface DropDownOptions extends Place {
  /** A field of the view, for a window that turns it: `v.arrow.piece("arrowOpen")`. It lies at 180° while closed. */
  arrow?: Part;
}

/** The closed field with what is chosen. */
export function dropDown(text: Text = "", options: DropDownOptions = {}): Part {
  const { w = 240, h = 48, arrow = piece("arrowOpen", { name: "Arrow" }) } = options;
  arrow.place = { right: 12, angle: 180, ...arrow.place };
  const chosen = textPart(text, "night", { left: 16, w: w - 62, h: h - 16 });
  return pressed(part("DropDown", { ...options, w, h }, [pieceSprite("dropDown")], [chosen, arrow]));
}

export interface OptionsOptions extends Omit<FlowOptions, "ground"> {
  /** What is tapped to close the list: it lies unseen over the whole screen. */
  behind?: Part;
}

/** The open list. It is as high as its rows, or has a height and holds a `scroll` or `list` that fills it. */
export function options({ behind, ...more }: OptionsOptions, rows: Part[]): Part {
  const ground = piece("dropDown", { fill: true, name: "Ground" });
  if (behind) behind.place = { x: 0, y: 0, w: 2000, h: 4000 };
  const flow = { w: 240, gap: 0, padding: 6, justify: "start", live: more.h === undefined, solid: true } as const;
  const list = column({ name: "Options", ...flow, ...more }, [...(behind ? [behind] : []), ground, ...rows]);
  // It opens downwards, however many rows are shown.
  return { ...list, anchor: [0.5, 1] };
}

export interface OptionOptions extends BoxOptions {
  /** Lies under the chosen row: `v.selectMark.piece("optionChosen")`. */
  mark?: Part;
  /** Stands at the right end, such as a lock. */
  sign?: Part;
}

/** A row of the open list. */
export function option(text: Text = "", { mark, sign, ...place }: OptionOptions = {}): Part {
  const { w = 228, h = 45 } = place;
  if (mark) mark.place = { ...mark.place, left: 0, right: 0, top: 1, bottom: 1 };
  if (sign) sign.place = { right: 10, ...sign.place };
  const name = textPart(text, "night", { left: 10, w: w - (sign ? 56 : 20), h: h - 14 });
  return box({ name: "Option", ...place, w, h }, [...(mark ? [mark] : []), name, ...(sign ? [sign] : [])]);
}
