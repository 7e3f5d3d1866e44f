/** The effects that the client asks for by name, whatever the rows say. */
import { clips } from "../../../../assets.ts";
import { asClip } from "./pieces.ts";
import {
  after,
  arc,
  effects,
  fade,
  flash,
  looped,
  once,
  part,
  piece,
  placed,
  pop,
  pow,
  ripple,
  rise,
  slowing,
  spray,
  times,
  wave,
} from "./vocabulary.ts";

/** These two are animation prefabs, which the client plays by the clip's name. */
export const animated = {
  // There are dozens of them at a time, so it is small and of few pieces.
  eff_hit_1: {
    clip: "eff_hit_1_animation",
    effect: once(spray(part("streak", "gold"), { count: 4, size: 24, reach: 38, seconds: 0.24 }), pow("rose", 48)),
  },
  role_die: {
    clip: "animation",
    effect: once(
      placed(
        0,
        24,
        spray(part("puff", "white"), { count: 6, size: 30, reach: 28, seconds: 0.55, spin: 80 }),
        piece(part("puff", "white"), 52, 0.45, (k) => ({ y: 10 * k, scale: pop(k) * fade(k, 0.4) })),
        spray(part("star", "gold"), { count: 3, size: 14, reach: 46, seconds: 0.6, spin: 200 }),
      ),
    ),
  },
};

/**
 * The folder is part of the key because clip names repeat easily: role_die's clip is called just
 * "animation", and becomes "battle/anim/role_die/animation". Whoever looks a clip up must build
 * the key here too.
 */
export const clipPath = (name: string, clip: string): string => `battle/anim/${name}/${clip}`;

// The effects above are built as soon as the module loads; only their conversion to key frames
// waits inside the function. asClip addresses its nodes as piece0, piece1 and so on, in the order
// of the flattened list, so reordering or adding pieces changes which prefab child each track
// moves.
for (const [name, { clip, effect }] of Object.entries(animated))
  clips({ [clipPath(name, clip)]: () => asClip(effect) });

effects({
  // Pictures point to the right, so a turn of -90 makes the arrow point down. Both pieces live the
  // whole round and share one y, which keeps the glow behind the arrow.
  eff_self_arrow: () =>
    looped(
      0.8,
      piece(part("glow", "green"), 80, 0.8, (k) => ({ y: 14 * arc(k), alpha: 0.6 })),
      piece(part("arrow", "green"), 44, 0.8, (k) => ({ y: 14 * arc(k), turn: -90, wide: 0.9 + 0.15 * arc(k) })),
    ),

  ui_eff_useskill: () =>
    once(flash("gold", 120), ripple("gold", 130), spray(part("twinkle", "gold"), { count: 8, size: 22, reach: 58 })),

  /** Round the emblem, which covers the middle 190. */
  fight_start: () =>
    once(
      piece(part("rays", "gold"), 520, 2, (k) => ({ scale: pop(k, 0.2), turn: 50 * k, alpha: fade(k, 0.8) })),
      piece(part("glow", "fire"), 380, 2, (k) => ({ scale: pop(k, 0.15) + 0.05 * wave(k, 4), alpha: fade(k, 0.8) })),
      after(
        0.25,
        times(2, (index) => after(0.15 * index, ripple("gold", 520))),
        spray(part("streak", "gold"), { count: 12, size: 90, reach: 250, seconds: 0.6 }),
      ),
      after(
        0.3,
        placed(0, -60, rise(part("twinkle", "gold"), { count: 12, size: 28, width: 300, height: 170, over: 1 })),
      ),
    ),

  // The two large pieces fill the round exactly. A spark may outlive it: one that started at 0.5
  // and lived 0.55 would end at 1.05, and keysOf carries its tail over to 0 to 0.35 of the round.
  ui_eff_combatFire: () =>
    looped(
      0.7,
      piece(part("glow", "fire"), 150, 0.7, (k) => ({ alpha: 0.8 + 0.15 * wave(k, 2) })),
      piece(part("flame", "fire"), 100, 0.7, (k) => ({
        y: 14 + 4 * wave(k, 2),
        tall: 1 + 0.08 * wave(k, 2),
        turn: 4 * wave(k),
      })),
      placed(
        0,
        24,
        rise(part("flame", "fire"), { count: 4, size: 20, width: 70, height: 60, over: 0.7, seconds: 0.55 }),
      ),
    ),

  /** Colours gather in a point, and flare. */
  ui_eff_propertyball: () =>
    once(
      (["rose", "gold", "ice", "green", "violet"] as const).map((hue, index) =>
        piece(part("twinkle", hue), 44, 0.45, (k) => {
          // The argument runs from 1 down to 0, so the sparks close in on the centre.
          const radius = 130 * slowing(1 - k);
          // The colours start a fifth of a round apart, and k / 2 takes each half a round further
          // on its way in. The extra 0.25 in x is what makes the path a circle and not a slanting
          // line. They live until 0.45, just past the flare's start at 0.42, so no empty moment
          // lies between.
          return { x: radius * wave(index / 5 + k / 2 + 0.25), y: radius * wave(index / 5 + k / 2), scale: pop(k) };
        }),
      ),
      after(
        0.42,
        flash("gold", 220),
        ripple("gold", 220),
        rise(part("arrow", "green"), { count: 4, size: 30, width: 110, height: 90, over: 0.2, turn: 90 }),
      ),
    ),
});
