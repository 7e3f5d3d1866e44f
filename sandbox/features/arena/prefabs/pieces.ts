/** What the pages of arena and ladder have in common. */
import { label, piece, row, sprite } from "../../../prefabs/vocabulary/index.ts";
import type { Part, Place } from "../../../prefabs/vocabulary/part.ts";

export const CHALLENGE = 900003205;
export const BANNER = 250;
export const TAB_BAR = 112;
/** On a taller screen a page's panel stays as it is, in the middle of this room. */
export const PANEL = { w: 700, top: BANNER + 4, bottom: TAB_BAR + 12 } as const;

/** Goes on below the banner in the colour in which that ends. */
export const ground = (tint: string): Part =>
  sprite("ui/white", { left: 0, right: 0, top: BANNER, bottom: TAB_BAR, tint });
export const SWORDS = "icon/emoji/crossed-swords";
export const TROPHY = "icon/emoji/trophy";

export const signed = (picture: string, value: Part, place: Place = {}): Part =>
  row({ gap: 6, ...place }, [sprite(picture, { w: 30, h: 30 }), value]);

/** A round button with its name below. */
export const doorway = (picture: string, name: number): Part[] => [
  piece("functionRing", { w: 76, h: 76, top: 0 }),
  sprite(picture, { w: 50, h: 50, top: 12 }),
  label.label(name, { size: 20, w: 104, h: 26, bottom: 0 }),
];
export const DOORWAY = { w: 104, h: 100 };
