/** Skills that come over a place, upright, with (0, 0) at the target's feet. The first blow falls at `STRIKE`, one more each `BEAT`. */
import { BEAT, STRIKE } from "../../../../tables/world/battle/skillWays.ts";
import {
  after,
  arc,
  during,
  dust,
  effects,
  fade,
  flash,
  fountain,
  type Motion,
  ON_GROUND,
  once,
  type Pieces,
  part,
  piece,
  placed,
  pop,
  pow,
  ripple,
  rise,
  scatter,
  slowing,
  spray,
  times,
  wave,
} from "./vocabulary.ts";

/**
 * Lies flat on the ground, springs up in the first tenth of its 0.8 seconds and fades.
 */
const crater = (size: number): Pieces =>
  piece(part("crack", "wood"), size, 0.8, (k) => ({ tall: ON_GROUND, scale: pop(k, 0.1), alpha: fade(k) }));

/**
 * A straight fall from (-300, 440) to (0, 40), at an even speed. That slope is about 53 degrees
 * downwards, which is why the streaks that follow it are turned by -53. A smaller k gives a point
 * further back on the same line.
 */
const comet: Motion = (k) => ({ x: -300 * (1 - k), y: 40 + 400 * (1 - k) });

effects({
  // A mushroom: glow, a stem of four puffs, and the cap. The puffs shrink from 74 to 56 and end 34
  // apart, each starting a little after the one below it. Ripple, dust and rising dots come with
  // each of three blows.
  spores: () =>
    once(
      piece(part("glow", "violet"), 400, 1.9, (k) => ({ y: 20, tall: 0.45, scale: pop(k), alpha: fade(k, 0.8) })),
      times(4, (index) =>
        after(
          index * 0.04,
          piece(part("puff", "white"), 74 - 6 * index, 1.7, (k) => ({
            y: 20 + 34 * index * pop(k, 0.15),
            turn: 60 * k * scatter(index),
            scale: pop(k, 0.12) * fade(k, 0.85),
            alpha: 0.92,
          })),
        ),
      ),
      piece(part("cap", "violet"), 220, 1.85, (k) => {
        // Turns k back into seconds, so 1.85 must stay equal to the duration given to this piece.
        // Counted in beats from the first blow, the argument is 0.25 at that blow and 1.25 at the
        // next, which keeps the pulsing in step with the blows. What the cap gains in width it
        // loses in height.
        const squeeze = 0.07 * wave((k * 1.85 - STRIKE) / BEAT + 0.25);
        return {
          y: 50 + 104 * pop(k, 0.18),
          scale: pop(k, 0.18),
          wide: 1 + squeeze,
          tall: 0.85 - squeeze,
          alpha: fade(k, 0.85),
        };
      }),
      times(3, (beat) =>
        after(
          STRIKE + beat * BEAT,
          ripple("violet", 360, ON_GROUND),
          dust(150, "violet"),
          placed(
            0,
            130,
            rise(part("dot", "green"), { count: 8, size: 13, width: 230, height: -110, over: 0.3, seconds: 0.5 }),
          ),
        ),
      ),
    ),

  // The fall lasts exactly STRIKE seconds, so it ends with the blow. The square of k makes it
  // speed up: the cone is at 480 at first, at 385 halfway and at 100 on landing. A second cone
  // takes over there, at the same height, for the tumble.
  cone: () =>
    once(
      piece(part("glow", "storm"), 150, STRIKE, (k) => ({ tall: ON_GROUND, scale: k })),
      after(STRIKE, crater(190), ripple("dust", 260, ON_GROUND)),
      piece(part("streak", "white"), 220, STRIKE, (k) => ({
        y: 200 + 380 * (1 - k * k),
        turn: -90,
        tall: 1.4,
        alpha: 0.7,
      })),
      piece(part("cone", "wood"), 130, STRIKE, (k) => ({
        y: 100 + 380 * (1 - k * k),
        tall: 1.1,
        alpha: during(k, 0, 0.2),
      })),
      after(
        STRIKE,
        dust(115),
        placed(0, 60, pow("gold", 110), fountain(part("shard", "wood"), { count: 6, size: 22, reach: 100 })),
        piece(part("cone", "wood"), 130, 0.7, (k) => {
          // The hop starts at 0.15, just before the squash ends at 0.2, so that one movement runs
          // into the other.
          const hop = during(k, 0.15, 1);
          // Squashing shrinks the cone about its middle, so `y` below is lowered by 70 times as
          // much, which is close to half its size of 130 and keeps its foot near the ground.
          const squash = 0.25 * arc(during(k, 0, 0.2));
          return {
            x: 70 * hop,
            y: 100 - 70 * squash + 60 * arc(hop) - 50 * hop,
            turn: -80 * hop,
            wide: 1 + squash,
            tall: 1 - squash,
            alpha: fade(k, 0.75),
          };
        }),
      ),
    ),

  // The last raindrop starts at 2.375 seconds and is gone by 2.725, before the clouds end at 2.9.
  // The five bolts fall one a beat at listed places, so the list needs an entry for each beat. Odd
  // beats get a negative width, which mirrors the bolt.
  lightning: () =>
    once(
      times(30, (index) =>
        after(
          0.2 + index * 0.075,
          piece(part("drop", "ice"), 22, 0.35, (k) => ({
            x: 130 * scatter(index) - 20 * k,
            y: 220 * (1 - k),
            turn: -96,
            tall: 0.55,
          })),
        ),
      ),
      times(5, (beat) =>
        after(
          STRIKE + beat * BEAT,
          placed(
            [0, 70, -40, 100, 20][beat]!,
            0,
            ripple("gold", 220, ON_GROUND),
            placed(0, 120, flash("ice", 340)),
            piece(part("bolt", "gold"), 240, 0.3, (k) => ({
              y: 120,
              wide: (beat % 2 ? -0.6 : 0.6) * (1 + 0.2 * wave(k, 3)),
              alpha: fade(k),
            })),
            placed(0, 14, spray(part("twinkle", "gold"), { count: 6, size: 26, reach: 64 })),
          ),
        ),
      ),
      [-70, 110, 20].map((x, index) =>
        piece(part("cloud", "storm"), index === 2 ? 240 : 160, 2.9, (k) => ({
          x: x + 6 * wave(k + index / 3, 2),
          y: 246 + 4 * wave(k + index / 4, 5),
          scale: pop(k, 0.09),
          alpha: fade(k, 0.9),
        })),
      ),
    ),

  carrots: () =>
    once(
      times(5, (index) => {
        // The middle one is the largest: 105, 115, 160, 115, 105 from left to right, standing 48
        // apart.
        const size = index === 2 ? 160 : 125 - 10 * Math.abs(index - 2);
        // Shared by the carrot's height, its lift and its leaves, so that they come out and sink
        // back together. The lift of 0.44 of the size goes with the stretching, so the lower end
        // stays near the ground. The mounds appear earlier, as a warning.
        const grown = (k: number): number => pop(k, 0.18) * fade(k, 0.8);
        return placed(
          (index - 2) * 48,
          index % 2 ? -16 : -4,
          after(STRIKE - 0.12 + index * 0.04, [
            piece(part("carrot", "fire"), size, 0.8, (k) => ({
              y: size * 0.44 * grown(k),
              tall: grown(k),
              alpha: fade(k, 0.9),
            })),
            [30, 150].map((turn) =>
              piece(part("leaf", "green"), 44, 0.8, (k) => ({ x: turn < 90 ? 22 : -22, y: 20, turn, scale: grown(k) })),
            ),
            fountain(part("dot", "wood"), { count: 3, size: 12, reach: 70 }),
          ]),
          after(
            index * 0.03,
            piece(part("mound", "wood"), 66, 1.15, (k) => ({
              x: 2 * wave(k, 9) * fade(k, 0),
              y: 4,
              scale: pop(k) * fade(k, 0.85),
            })),
          ),
        );
      }),
    ),

  pan: () => {
    // It swings round the end of its handle.
    const swung = (degrees: number) => {
      // The handle's end is fixed at (-140, 108) and the pan's middle circles it at a distance of
      // 100: 0 degrees puts it at (-40, 108), lying level, and 90 degrees at (-140, 208), upright.
      const angle = (degrees * Math.PI) / 180;
      return { x: -140 + 100 * Math.cos(angle), y: 108 + 100 * Math.sin(angle), turn: degrees };
    };
    // The pan is drawn as two pieces that meet at STRIKE. The first lifts from 60 degrees towards
    // 90, then drops by 92 with growing speed, ending almost level; the second rocks around that
    // position and fades.
    return once(
      after(
        STRIKE - 0.1,
        piece(part("crescent", "white"), 170, 0.25, (k) => ({ x: -24, y: 185, turn: 28, alpha: arc(k) * 0.8 })),
      ),
      after(
        STRIKE,
        dust(80),
        times(3, (index) => after(index * 0.1, placed(0, 90, ripple("gold", 250)))),
      ),
      piece(part("pan", "gold"), 200, STRIKE, (k) => ({
        ...swung(60 + 30 * slowing(during(k, 0, 0.6)) - 92 * during(k, 0.65, 1) ** 2),
        scale: pop(k, 0.4),
      })),
      after(
        STRIKE,
        piece(part("pan", "gold"), 200, 0.6, (k) => ({
          ...swung(14 * slowing(k) + 7 * wave(k, 5) * (1 - k)),
          alpha: fade(k, 0.7),
        })),
        placed(0, 62, pow("gold", 90), spray(part("star", "gold"), { count: 6, size: 28, reach: 110, spin: 200 })),
      ),
    );
  },

  // The star needs STRIKE seconds to come down. The streaks follow the same path with k set back
  // by 0.22 and 0.32. Twinkle number `index` starts when the star is at comet(index / 7), which is
  // where it is placed, so the twinkles seem to be shed along the way.
  wish: () =>
    once(
      piece(part("ring", "gold"), 240, STRIKE, (k) => ({ tall: ON_GROUND, scale: 1.3 - 0.6 * k, alpha: k })),
      piece(part("streak", "violet"), 380, STRIKE, (k) => ({ ...comet(k - 0.32), turn: -53, tall: 0.85 })),
      piece(part("streak", "gold"), 280, STRIKE, (k) => ({ ...comet(k - 0.22), turn: -53, tall: 0.7 })),
      times(7, (index) =>
        after(
          (STRIKE * index) / 7,
          piece(part("twinkle", "gold"), 34, 0.6, (k) => ({
            ...comet(index / 7 + 0.05 * k),
            scale: arc(k),
            turn: 90 * k,
          })),
        ),
      ),
      piece(part("star", "gold"), 120, STRIKE, (k) => ({ ...comet(k), turn: -360 * k })),
      after(
        STRIKE,
        crater(260),
        ripple("gold", 460, ON_GROUND),
        after(0.12, ripple("violet", 400, ON_GROUND)),
        placed(
          0,
          50,
          flash("gold", 440, 0.6),
          piece(part("rays", "gold"), 420, 0.8, (k) => ({ scale: pop(k), turn: 30 * k, alpha: fade(k, 0.4) })),
          fountain(part("star", "gold"), { count: 6, size: 36, reach: 170, seconds: 0.85 }),
          fountain(part("star", "violet"), { count: 5, size: 26, reach: 130, seconds: 0.75 }),
          piece(part("star", "gold"), 150, 0.6, (k) => ({ scale: (0.8 + 0.2 * pop(k)) * fade(k, 0.6) })),
        ),
      ),
    ),
});
