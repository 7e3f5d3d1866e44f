/** The bosses' skills. What flies is shown at half its size; an area at twice its size, on the middle of its target. */
import { BEAT, STRIKE } from "../../../../tables/world/battle/skillWays.ts";
import { type Thing, thing } from "../monsters/shots.ts";
import {
  after,
  during,
  effects,
  fade,
  flash,
  fountain,
  type Hue,
  type Motion,
  once,
  part,
  piece,
  placed,
  pop,
  rise,
  slowing,
  spray,
  times,
  wake,
  wave,
} from "./vocabulary.ts";

/** Seconds, a little more than a volley's flight. */
const FLIGHT = 0.5;
/** Where the target's feet are, as an area sees it. */
const GROUND = -26;

/**
 * Shared by the missile and its wake, so that both rise and sink together.
 */
const bobbing: Motion = (k) => ({ y: 7 * wave(k) });

/**
 * The trail is set back by a quarter of the size, so it starts behind the middle of the thing.
 * Like the two makers below, it returns a function, which is the form that `effects` takes.
 */
const flying = (what: Thing, trail: string, size: number) => () =>
  once(placed(-size / 4, 0, wake(trail, size * 0.4, FLIGHT, bobbing)), piece(thing(what), size, FLIGHT, bobbing));

const splash = (what: Thing, hue: Hue) => () =>
  once(flash(hue, 170), spray(thing(what), { count: 6, size: 40, reach: 90, spin: 70 }));

/** A row that shoots out of the ground, from the boss's side onwards. */
const erupting = (what: Thing, hue: Hue, height: number) => () =>
  once(
    [0.55, 0.8, 1, 0.75, 0.5].map((share, index) => {
      const growing = piece(thing(what), height * share, 0.7, (k) => {
        // Growth and sinking in one factor: up at once, then down again from 0.7 of the time.
        const tall = pop(k) * fade(k, 0.7);
        // Stretching works from the middle, so the middle is held at half the present height and
        // the foot stays on the ground. A piece 56 high has `y` 28 when full grown and 14 at half
        // height.
        return { y: (height * share * tall) / 2, tall };
      });
      const puff = spray(part("puff", hue), { count: 2, size: 18, reach: 14 });
      // From x = 56 to x = -48 in steps of 26, each 0.07 seconds after the last. Every other one
      // stands 5 lower, which breaks up the straight row.
      return after(0.08 + 0.07 * index, placed(56 - 26 * index, GROUND - 4 - 5 * (index % 2), growing, puff));
    }),
  );

/**
 * Seconds that a rock falls. It is subtracted from the moment of landing, so STRIKE may not be
 * shorter than this.
 */
const FALL = 0.28;

effects({
  // It lies at the boss's feet and grows with it.
  bossArrives: () =>
    once(
      times(4, (index) =>
        after(
          0.07 * index,
          piece(part("puff", "dust"), 30, 0.38, (k) => ({
            x: -14 - (34 + 6 * index) * slowing(k),
            y: 6 + (4 + 9 * (index % 2)) * k,
            scale: pop(k),
            alpha: fade(k),
          })),
        ),
      ),
    ),

  boss_stomp: erupting("toadstool", "dust", 44),
  boss_icicles: erupting("icicle", "white", 70),

  boss_tea: flying("cup", part("puff", "white"), 120),
  boss_teaHit: splash("tea", "white"),
  boss_bees: flying("bee", part("twinkle", "gold"), 100),
  boss_beesHit: splash("honey", "gold"),
  boss_wisps: flying("wisp", thing("hex"), 140),
  boss_wispsHit: splash("wisp", "violet"),
  boss_needles: flying("needle", part("twinkle", "gold"), 140),
  boss_needlesHit: splash("flower", "gold"),
  // Without `flying`, as it has neither trail nor bobbing; the empty motion leaves it still.
  boss_snowball: () => once(piece(thing("snowball"), 280, 0.7, () => ({}))),
  boss_snowballHit: splash("flake", "ice"),

  boss_rocks: () =>
    once(
      [-6, 30, 8, -32].map((x, index) => {
        // Speeds up as it falls, from 178 to 18 above the ground, and drifts 24 sideways to end at
        // its own x.
        const falling = piece(thing("rock"), index % 2 ? 30 : 46, FALL, (k) => ({
          x: 24 * (1 - k),
          y: 18 + 160 * (1 - k * k),
          turn: 90 * k,
          alpha: during(k, 0, 0.2),
        }));
        const burst = fountain(index % 2 ? thing("pebble") : part("puff", "dust"), {
          count: 4,
          size: 20,
          reach: 28,
          seconds: 0.4,
        });
        // Two rocks to a blow, the second 0.04 seconds late: rocks 0 and 1 land at STRIKE, 2 and 3
        // one BEAT after it. The burst starts at the same moment as the fall ends.
        const lands = STRIKE + BEAT * Math.floor(index / 2) + 0.04 * (index % 2);
        return placed(x, GROUND, after(lands - FALL, falling), after(lands, burst));
      }),
    ),

  boss_whiff: () =>
    once(
      placed(
        0,
        GROUND + 8,
        rise(thing("whiff"), { count: 9, size: 48, width: 90, height: 42, over: 1.2, seconds: 0.85 }),
      ),
    ),

  // The beam lasts three beats while its width flickers; the sparks start at STRIKE and then every
  // 0.37 seconds.
  boss_beam: () =>
    once(
      piece(thing("beam"), 190, 3 * BEAT, (k) => ({
        y: GROUND + 87,
        wide: (0.44 + 0.08 * wave(k, 3)) * pop(k, 0.15) * fade(k, 0.85),
      })),
      times(3, (beat) =>
        after(STRIKE + 0.37 * beat, spray(part("twinkle", "gold"), { count: 5, size: 18, reach: 40 })),
      ),
    ),
});
