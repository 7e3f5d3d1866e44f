/** What a caster does for itself or its friends, and what stays on a unit while a buff lasts. (0, 0) is at the unit's feet. */
import {
  after,
  arc,
  during,
  dust,
  effects,
  emoji,
  fade,
  type Hue,
  looped,
  ON_GROUND,
  once,
  type Pieces,
  part,
  piece,
  placed,
  pop,
  ripple,
  rise,
  scatter,
  slowing,
  spray,
  times,
  wave,
} from "./vocabulary.ts";

/** Light from the ground up. */
const blessing = (hue: Hue): Pieces => [
  times(2, (index) => after(index * 0.25, ripple(hue, 190, ON_GROUND))),
  piece(part("glow", hue), 220, 1.1, (k) => ({ y: 4, tall: ON_GROUND, alpha: arc(k) })),
];

// The casts use `once` and end with their last piece. The buffs use `looped`, so none of their
// pieces may live longer than the round given first.
effects({
  // Timed as one pour. The pot tips between 0.1 and 0.3 of its 1.3 seconds, which is 0.13 to 0.39,
  // and the first drop leaves at 0.28, when it is well tilted. The seventh starts at 0.76 and is
  // gone at 0.98. The drops fall from 146 to 96, just above the cup at 84, and a turn of -90 puts
  // their round end first. Changing the pot's lifetime shifts the tilt but not the drops.
  heal: () =>
    once(
      blessing("green"),
      piece(emoji("teacup-without-handle"), 52, 1.3, (k) => ({
        x: 62,
        y: 84,
        scale: pop(k, 0.2),
        alpha: fade(k, 0.8),
      })),
      times(7, (index) =>
        after(
          0.28 + index * 0.08,
          piece(part("drop", "wood"), 20, 0.22, (k) => ({ x: 66 - 4 * k, y: 146 - 50 * k, turn: -90 })),
        ),
      ),
      piece(emoji("teapot"), 92, 1.3, (k) => ({
        x: 108,
        y: 164,
        turn: 38 * slowing(during(k, 0.1, 0.3)) * fade(k, 0.7),
        scale: pop(k, 0.15),
        alpha: fade(k, 0.8),
      })),
      after(
        0.3,
        placed(-8, 20, rise(part("plus", "green"), { count: 7, size: 28, width: 140, height: 120, over: 0.6 })),
      ),
    ),

  // The shell and its burst start at 0.33, while the shards are still there until 0.35, so the one
  // seems to be made of the others.
  shield: () =>
    once(
      ripple("gold", 200, ON_GROUND),
      placed(
        0,
        60,
        times(8, (index) =>
          piece(part("shard", "wood"), 44, 0.35, (k) => {
            // The square makes the shards speed up as they close in: 150 at the start, 130 half
            // way, 70 at the end. That lies inside the shell picture, which is 176 across.
            const radius = 150 - 80 * k * k;
            // Shard number index sits at 45 * index degrees round the centre. The further 90 sets
            // it across its radius, like a plate of the shell, not pointing inwards.
            return {
              x: radius * wave(index / 8 + 0.25),
              y: radius * wave(index / 8),
              turn: 45 * index + 90,
              scale: pop(k),
            };
          }),
        ),
        after(
          0.33,
          piece(part("shell", "wood"), 176, 0.7, (k) => ({ scale: 0.9 + 0.1 * pop(k), alpha: fade(k) })),
          ripple("gold", 230),
          spray(part("twinkle", "gold"), { count: 8, size: 28, reach: 105 }),
        ),
      ),
    ),

  // Sound waves and notes leave in pairs at 0.2, 0.36, 0.52 and 0.68. The last wave ends at 1.18,
  // just before the horn at 1.2, but the last note lasts until 1.43 and so outlives the horn.
  // scatter gives the notes different climbs, so that they fan out.
  horn: () =>
    once(
      blessing("fire"),
      times(4, (index) =>
        after(
          0.2 + index * 0.16,
          piece(part("crescent", "gold"), 110, 0.5, (k) => ({
            x: 104 + 110 * k,
            y: 92 + 26 * k,
            turn: 14,
            scale: 0.4 + 0.8 * k,
            wide: 0.6,
            alpha: fade(k, 0.4),
          })),
        ),
      ),
      piece(emoji("postal-horn"), 84, 1.2, (k) => ({
        x: 70,
        y: 78,
        wide: 1 + 0.1 * wave(k, 6),
        turn: 5 * wave(k, 3),
        scale: pop(k, 0.15),
        alpha: fade(k, 0.85),
      })),
      (["gold", "rose", "ice", "green"] as const).map((hue, index) =>
        after(
          0.2 + index * 0.16,
          piece(part("note", hue), 42, 0.75, (k) => ({
            x: 100 + 120 * k,
            y: 100 + (60 + 50 * scatter(index)) * k + 10 * wave(k, 2),
            turn: 30 * wave(k + index / 3),
            scale: pop(k),
            alpha: fade(k),
          })),
        ),
      ),
    ),

  // The paw is drawn with its toes up, so a turn of -90 makes the tracks lead to the right: x goes
  // from -70 to 106 in steps of 44, with the left and right feet on alternate heights. The badger
  // starts 0.1 after its cloud and lives 0.1 less, so both end at 1.1. Their fade values differ
  // for the same reason: 0.8 of 1.1 and 0.1 + 0.78 are both 0.88.
  callCousin: () =>
    once(
      times(5, (index) =>
        after(
          index * 0.07,
          piece(part("paw", "dust"), 32, 0.8, (k) => ({
            x: -70 + 44 * index,
            y: index % 2 ? -4 : -26,
            turn: -90,
            scale: pop(k),
            alpha: fade(k),
          })),
        ),
      ),
      piece(part("cloud", "white"), 130, 1.1, (k) => ({
        x: 70,
        y: 168,
        tall: 1.35,
        scale: pop(k, 0.2),
        alpha: fade(k, 0.8),
      })),
      after(
        0.1,
        piece(emoji("badger"), 76, 1, (k) => ({
          x: 70,
          y: 170,
          wide: -1,
          turn: 8 * wave(k, 3),
          scale: pop(k, 0.2),
          alpha: fade(k, 0.78),
        })),
      ),
      after(0.3, placed(70, 0, dust(70))),
    ),

  // The factor `side` sets both the direction of travel and the sign of `wide`, so the left
  // crescent is a mirror image of the right one. The mirror's width follows a wave through
  // negative values, which looks like a turn about its upright axis.
  callTwin: () =>
    once(
      blessing("violet"),
      [-1, 1].map((side) =>
        piece(part("crescent", "violet"), 160, 0.7, (k) => ({
          x: side * (10 + 70 * slowing(k)),
          y: 62,
          wide: side * 0.7,
          alpha: arc(k),
        })),
      ),
      piece(emoji("mirror"), 76, 1.1, (k) => ({
        x: 66,
        y: 160,
        wide: wave(slowing(k) + 0.25),
        scale: pop(k, 0.2),
        alpha: fade(k, 0.8),
      })),
      after(0.3, placed(0, 60, spray(part("twinkle", "violet"), { count: 9, size: 32, reach: 110, seconds: 0.6 }))),
    ),

  // The blossoms start 0.06 apart and an eighth of a wave out of step, so they form a rising
  // spiral. The last starts at 0.42 and ends at 1.32.
  callButterfly: () =>
    once(
      blessing("rose"),
      times(8, (index) =>
        after(
          index * 0.06,
          piece(emoji(index % 2 ? "cherry-blossom" : "blossom"), 34, 0.9, (k) => ({
            x: 70 * wave(1.3 * k + index / 8),
            y: 10 + 160 * k,
            turn: 200 * k,
            scale: pop(k) * fade(k, 0.7),
          })),
        ),
      ),
    ),

  // Buffs

  // These grow with their unit, and must leave a great boss's face free. So the stars' height is theirs, not their row's.
  stun: () =>
    looped(
      0.9,
      placed(
        0,
        52,
        piece(part("ring", "gold"), 72, 0.9, () => ({ tall: ON_GROUND })),
        times(3, (index) =>
          after(
            0.3 * index,
            piece(part("star", "gold"), 22, 0.9, (k) => ({
              x: 31 * wave(k + 0.25),
              y: 9 * wave(k),
              scale: 1 - 0.25 * wave(k),
              turn: 144 * k,
            })),
          ),
        ),
      ),
    ),

  // The small middle flame comes last in the list, so it stands in front of the two at the sides.
  burning: () =>
    looped(
      0.8,
      piece(part("glow", "fire"), 110, 0.8, (k) => ({ y: 14, alpha: 0.35 + 0.1 * wave(k, 2) })),
      [-33, 33, 0].map((x, index) =>
        piece(part("flame", "fire"), x === 0 ? 18 : 28, 0.8, (k) => {
          // The index shifts each flame's wave, so the three do not flicker in step.
          const tall = 1 + 0.2 * wave(k + index / 5, 2);
          // The height of the centre grows with `tall`, so a flame stretches upwards from its
          // foot. With a fixed y it would also push down through the ground.
          return { x, y: (x === 0 ? 3 : 11) * tall, tall, turn: 6 * wave(k + index / 3) };
        }),
      ),
      [-34, 34].map((x) =>
        placed(
          x,
          24,
          rise(part("flame", "fire"), { count: 2, size: 12, width: 12, height: 50, over: 0.8, seconds: 0.6 }),
        ),
      ),
    ),

  // Everything about a crystal follows from its x. At 30 it is 24 in size, 6 up and turned to 60
  // degrees; at 0 it is 12 in size, on the ground and upright. So they lean outwards like a crown,
  // and the middle one, listed last, is in front. The negative height makes the flakes fall.
  chilled: () =>
    looped(
      1.6,
      piece(part("glow", "ice"), 120, 1.6, () => ({ tall: ON_GROUND })),
      [-30, 30, -15, 15, 0].map((x) =>
        piece(part("shard", "ice"), 12 + Math.abs(x) / 2.5, 1.6, () => ({
          x,
          y: Math.abs(x) / 5,
          turn: 90 - x,
          tall: 1.3,
        })),
      ),
      placed(
        0,
        84,
        rise(part("flake", "ice"), { count: 3, size: 11, width: 80, height: -60, over: 1.6, seconds: 1.2 }),
      ),
    ),

  // The glint lives 0.5 of the 1.6 round and stays clear for the rest, so it flashes once a round.
  shell: () =>
    looped(
      1.6,
      piece(part("shell", "gold"), 160, 1.6, (k) => ({ y: 6, scale: 1 + 0.025 * wave(k), alpha: 0.9 })),
      piece(part("twinkle", "gold"), 30, 0.5, (k) => ({ x: 48, y: 52, scale: arc(k), turn: 90 * k })),
    ),

  // A turn of 90 points the arrows up.
  courage: () =>
    looped(
      1.2,
      piece(part("ring", "fire"), 120, 1.2, (k) => ({ tall: ON_GROUND, scale: 1 + 0.06 * wave(k) })),
      [-48, 48].map((x) =>
        placed(
          x,
          14,
          rise(part("arrow", "fire"), { count: 2, size: 20, width: 16, height: 64, over: 1.2, seconds: 0.9, turn: 90 }),
        ),
      ),
    ),
});
