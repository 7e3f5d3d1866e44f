// What the car park's prefabs have in common.

import type { SpriteOptions } from "../../../../prefabs/vocabulary/boxes.ts";
import { box, label, piece, sprite } from "../../../../prefabs/vocabulary/index.ts";
import type { Part, Place } from "../../../../prefabs/vocabulary/part.ts";
import { tipAt } from "../pieces.ts";

export const WHOLE = { top: 0, bottom: 0, w: 720 } as const;

export const drawn = (emoji: string, size: number, options: SpriteOptions = {}): Part =>
  sprite(`icon/${emoji}`, { w: size, h: size, ...options });

/** The pictures of bird coins, refit points and encounters. */
export const YIELDS = ["birdCoin", "wrench", "wrapped-gift"] as const;

/** A round sign of a state, with the time that it lasts. */
export const mark = {
  place: { w: 96, h: 92 },
  parts: (emoji: string, time: typeof label): Part[] => [
    piece("functionRing", { top: 0, w: 68, h: 68 }),
    drawn(emoji, 44, { top: 12 }),
    box({ bottom: 0, w: 96, h: 28, ground: "capsule" }, [time.number("", { w: 84, h: 22, size: 17 })]),
  ],
};

export const tip = (place: Place, textId: number, more: Part[] = []): [Place, Part[]] => [
  { ...WHOLE, hidden: true },
  tipAt(place, [label.night(textId, { w: 350, h: 84, wrap: true, lines: "center" }), ...more]),
];
