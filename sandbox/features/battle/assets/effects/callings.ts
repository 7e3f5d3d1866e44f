/** The skills of the later classes. Awakened, what they throw is larger and has a wreath of light. */
import { callingEffect } from "../../../../tables/world/battle/callings.ts";
import { effects, flash, looped, once, part, piece, placed, pow, ripple, spray, wave } from "./vocabulary.ts";

/**
 * Calling, shape and hue. The calling goes into the effect's name, the other two choose the
 * drawing for flight and hit alike.
 */
const missiles = [
  ["guard", "cone", "wood"],
  ["lancer", "flame", "fire"],
  ["dew", "drop", "ice"],
  ["spore", "cap", "gold"],
  ["wind", "leaf", "ice"],
  ["thorn", "shard", "violet"],
] as const;

/**
 * Seconds in one round of the loop. The missile makes one full turn in it, so it ends as it began
 * and the repeat doesn't show.
 */
const ROUND = 0.4;

for (const [calling, shape, hue] of missiles) {
  for (const awakened of [false, true]) {
    // Taken from the tables' own function, so that the names can't differ from it.
    const name = callingEffect(calling, awakened);
    // The other measures below are multiples of this, so the awakened form grows as a whole.
    const size = awakened ? 150 : 110;
    effects({
      [name]: () =>
        looped(
          ROUND,
          placed(
            -0.7 * size,
            0,
            piece(part("streak", hue), 1.5 * size, ROUND, (k) => ({ tall: 1 + 0.3 * wave(k), alpha: 0.8 })),
          ),
          piece(part(awakened ? "rays" : "glow", hue), 1.8 * size, ROUND, (k) => ({ turn: 30 * k })),
          piece(part(shape, hue), size, ROUND, (k) => ({ turn: -360 * k })),
        ),
      [`${name}Hit`]: () =>
        once(
          flash(hue, 1.6 * size),
          awakened ? ripple("gold", 2 * size) : [],
          spray(part(shape, hue), { count: 6, size: 34, reach: 0.8 * size, spin: 180 }),
          pow(hue, 0.8 * size),
        ),
    });
  }
}
