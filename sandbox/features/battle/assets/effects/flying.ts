/**
 * Skills that fly. The battle carries such an effect to the right along the straight line to its target, and mirrors it for
 * the other side; its own motion adds the arc. "…Hit" is shown on arrival at any angle, "…Lands" upright at the target's feet.
 */
import { FLIGHTS } from "../../../../tables/world/battle/skillWays.ts";
import {
  after,
  arc,
  during,
  dust,
  effects,
  emoji,
  fade,
  flash,
  fountain,
  type Motion,
  ON_GROUND,
  once,
  part,
  piece,
  placed,
  pop,
  pow,
  ripple,
  spray,
  times,
  wake,
  wave,
} from "./vocabulary.ts";

/**
 * Each value is used as the lifetime of that skill's pieces, so k = 1 is the end of the flight as
 * the table has it. Body and wake must take the same value, or the trail leaves the body's path.
 */
const { acorn, snail, leaf, fire, dew, bee, pancake, dandelion } = FLIGHTS;

/**
 * The turn goes from 40 through 0 at half way to -40, so the nose points up on the climb and down
 * on the descent.
 */
const lob: Motion = (k) => ({ y: 60 * arc(k), turn: 40 - 80 * k });
/**
 * The turn runs a quarter of a wave ahead of the height, so the leaf tilts most while it is rising
 * or falling fastest.
 */
const sway: Motion = (k) => ({ y: 22 * wave(k), turn: 22 * wave(k + 0.25) });
/**
 * An empty pose means the rest values: no offset, no turn, full size. The battle's own carrying is
 * then the whole movement.
 */
const straight: Motion = () => ({});
const highLob: Motion = (k) => ({ y: 85 * arc(k), turn: 50 - 100 * k });
/**
 * The second bump is multiplied by arc(k) as well, so it vanishes wherever the main arc does and
 * cannot shift the ends of the flight.
 */
const bumble: Motion = (k) => ({
  x: 26 * wave(k, 2),
  y: 55 * arc(k) + 20 * (1 - wave(k + 0.125, 2)) * arc(k),
  turn: 14 * wave(k, 2),
});
/**
 * Two full turns clockwise, so the pancake arrives the way up it left. The 36 * k is a steady lift
 * that is still there at the end.
 */
const flip: Motion = (k) => ({ y: 170 * arc(k) + 36 * k, tall: 0.8 + 0.2 * wave(k, 3), turn: -720 * k });
const drift: Motion = (k) => ({ y: 70 * arc(k) + 12 * wave(k, 2), turn: -20 + 18 * wave(k, 2) });

// Within a flight the wake comes before the body and so is drawn beneath it.
effects({
  acorn: () => once(wake(part("dot", "dust"), 13, acorn, lob), piece(part("acorn", "wood"), 52, acorn, lob)),
  // Rings, shards and bursts have no up or down, so this looks right at whatever angle it is
  // shown.
  acornHit: () =>
    once(
      ripple("gold", 110),
      spray(part("shard", "wood"), { count: 7, size: 24, reach: 62, spin: 240 }),
      pow("gold", 78),
    ),

  // The streaks lie at heights -12, 10 and 32, each a third of a wave out of step with the next.
  // The flame is drawn tip up, so a turn of 90 lays the tip to the left, behind the snail. A
  // negative `wide` mirrors the emoji.
  snail: () =>
    once(
      placed(-34, -34, wake(part("puff", "dust"), 44, snail, straight)),
      times(3, (index) =>
        piece(part("streak", "white"), 100, snail, (k) => ({
          x: -84 + 12 * wave(k + index / 3, 4),
          y: 22 * index - 12,
          tall: 0.35,
        })),
      ),
      piece(part("flame", "fire"), 58, snail, (k) => ({ x: -58, y: -4, turn: 90, tall: 1.2 + 0.2 * wave(k, 6) })),
      piece(emoji("snail"), 104, snail, (k) => ({ y: 4 + 4 * wave(k, 5), turn: 8, wide: -1.08, scale: pop(k, 0.2) })),
    ),
  snailHit: () =>
    once(
      flash("fire", 220),
      spray(part("star", "gold"), { count: 7, size: 32, reach: 110, seconds: 0.55, spin: 200 }),
      pow("fire", 140),
    ),
  // arc is only followed to 0.8, so the snail fades out while still on its way down from the
  // bounce, after a turn and a half.
  snailLands: () =>
    once(
      ripple("dust", 320, ON_GROUND),
      dust(130),
      piece(emoji("snail"), 90, 0.8, (k) => ({
        y: 40 + 150 * arc(k * 0.8),
        turn: 540 * k,
        wide: -1,
        scale: fade(k, 0.75),
      })),
    ),

  // The streak reads the wave 0.05 behind the leaf, so it lags a little like something dragged.
  leaf: () =>
    once(
      wake(part("leaf", "gold"), 18, leaf, sway),
      piece(part("streak", "gold"), 130, leaf, (k) => ({ x: -52, y: 18 * wave(k - 0.05), tall: 0.7, wide: pop(k) })),
      piece(part("leaf", "fire"), 68, leaf, sway),
    ),
  // A twinkle squeezed to about a third of its height becomes a slash. The second crosses the
  // first at 80 degrees and starts 0.05 later, so the cuts read as two strokes.
  leafHit: () =>
    once(
      flash("gold", 110),
      spray(part("leaf", "fire"), { count: 6, size: 26, reach: 66, seconds: 0.55, spin: 260 }),
      times(2, (index) =>
        after(
          index * 0.05,
          piece(part("twinkle", "gold"), 130, 0.22, (k) => ({
            turn: 80 * index,
            wide: pop(k),
            tall: 0.35 * fade(k, 0.3),
          })),
        ),
      ),
    ),

  fire: () =>
    once(
      piece(part("glow", "fire"), 160, fire, (k) => ({ x: -16, scale: pop(k) })),
      wake(part("flame", "fire"), 38, fire, straight),
      piece(part("flame", "fire"), 92, fire, (k) => ({
        x: -18,
        turn: 90,
        tall: 1.25 + 0.12 * wave(k, 5),
        scale: pop(k),
      })),
      piece(emoji("hot-pepper"), 56, fire, (k) => ({ x: 6, turn: 110 + 12 * wave(k, 4) })),
    ),
  fireHit: () =>
    once(
      flash("fire", 240, 0.45),
      ripple("fire", 190),
      spray(part("puff", "fire"), { count: 7, size: 52, reach: 52, seconds: 0.5, spin: 90 }),
      spray(part("drop", "gold"), { count: 9, size: 18, reach: 105 }),
      pow("fire", 100),
    ),

  // The spread supplies height and turn, and `tall` is added to them, so the drop quivers without
  // leaving the path that its glow and wake follow.
  dew: () =>
    once(
      wake(part("flake", "ice"), 20, dew, highLob),
      piece(part("glow", "ice"), 100, dew, highLob),
      piece(part("drop", "ice"), 60, dew, (k) => ({ ...highLob(k), tall: 1 + 0.12 * wave(k, 3) })),
    ),
  dewHit: () =>
    once(
      flash("ice", 150),
      ripple("ice", 150),
      spray(part("shard", "ice"), { count: 8, size: 32, reach: 74 }),
      piece(part("flake", "ice"), 84, 0.5, (k) => ({ scale: pop(k), turn: 50 * k, alpha: fade(k) })),
    ),

  bee: () =>
    once(
      wake(part("dot", "gold"), 9, bee, bumble),
      piece(part("bee", "gold"), 54, bee, (k) => ({ ...bumble(k), tall: 1 + 0.08 * wave(k, 7) })),
    ),
  beeHit: () =>
    once(
      spray(part("drop", "gold"), { count: 6, size: 24, reach: 52 }),
      piece(part("twinkle", "gold"), 84, 0.25, (k) => ({ scale: arc(k), turn: 45 * k })),
    ),

  pancake: () =>
    once(wake(part("twinkle", "gold"), 18, pancake, flip), piece(part("pancake", "gold"), 96, pancake, flip)),
  pancakeHit: () => once(ripple("gold", 150)),
  pancakeLands: () =>
    once(
      dust(70, "white"),
      placed(
        0,
        76,
        fountain(part("drop", "wood"), { count: 6, size: 20, reach: 80 }),
        piece(part("pancake", "gold"), 116, 0.9, (k) => {
          // The square makes the wobble die quickly: its strength is 0.3 at the start, 0.075 half
          // way and 0 at the end. Width and height take it with opposite signs, so the pancake
          // seems to keep its volume.
          const wobble = 0.3 * wave(k + 0.08, 3) * (1 - k) ** 2;
          // The centre drops as the pancake flattens, which keeps its underside near the ground.
          // In the last 30% of its life it also sinks by 14 while it fades.
          return { y: -20 * wobble - 14 * during(k, 0.7, 1), wide: 1 + wobble, tall: 1 - wobble, alpha: fade(k, 0.75) };
        }),
      ),
    ),

  // The small seed reads the same motion at 1.1 * k, so it runs slightly ahead of the large one
  // and the two do not move as one block. It asks drift for values up to 1.1, so drift has to make
  // sense a little beyond 1.
  dandelion: () =>
    once(
      wake(part("twinkle", "white"), 12, dandelion, drift),
      placed(
        -30,
        22,
        piece(part("seed", "white"), 36, dandelion, (k) => drift(1.1 * k)),
      ),
      piece(part("seed", "white"), 62, dandelion, drift),
    ),
  dandelionHit: () =>
    once(flash("white", 100), spray(part("seed", "white"), { count: 8, size: 30, reach: 64, seconds: 0.7, spin: -90 })),
});
