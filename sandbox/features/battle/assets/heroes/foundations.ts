/** The carts on which a hero stands, with his feet at (0, 0) on their deck, and what they leave behind at a run. */
import type { SkeletonJson } from "../../../../../src/engine/skeleton/format.ts";
import { xy } from "../../../../animations/keys.ts";
import { picturesLike } from "../../../../assets.ts";
import { materials } from "../../../../pictures/palette.ts";
import { circle, down, ellipse, line, path, rect, round } from "../../../../pictures/svg.ts";
import { cycle, even } from "../../../../skeletons/build.ts";
import { effectOfClips } from "../effects/pieces.ts";
import { after, fade, type Hue, looped, part, piece, pop, scatter, times } from "../effects/vocabulary.ts";
import { ball, edge, flower, gloss, inked, type Parts, puppet, type Shades, still, turned } from "./puppet.ts";

const { gold, wood, red, green } = materials;
/**
 * The height of the wheels' middle. With a radius of 18 they touch the ground at y = 40, and the
 * shadow at 37 is placed to match, so it has to move along with this.
 */
const AXLE = 22;

/**
 * What differs from cart to cart; `partsOf` adds the shadow and both wheels. The shared clips turn
 * "stalk" and "flag" by name, so a new body should have both.
 */
interface Cart {
  /** Among them "flag", which flutters. */
  readonly body: Parts;
  /**
   * Takes x because the drawing uses absolute coordinates: it is called for -44 and for 44.
   */
  readonly wheel: (x: number) => string;
  readonly trail: Hue;
}

/**
 * Takes one spoke drawn upright above the axle and repeats it round the axle: a count of 6 gives
 * 0, 60, 120 and so on to 300 degrees.
 */
const spokes = (x: number, count: number, spoke: string): string =>
  Array.from({ length: count }, (_, index) => turned((360 * index) / count, x, AXLE, spoke)).join("");

/**
 * One line is stroked twice, 6 wide in the dark shade and 3 wide in the middle one, which leaves a
 * rim of 1.5 on each side. The box is fixed, so `d` must stay within x = -100 to -52 and y = -132
 * to 8.
 */
const pole = (d: string, shades: Shades): Parts[string] => ({
  box: [-100, -132, 48, 140],
  pivot: [-66, 0],
  parent: "trunk",
  body: line(d, shades[2]!, 6) + line(d, shades[1]!, 3),
});

function leafCart(): Cart {
  const leaf = "M-76 -4Q-50 -20 10 -17Q62 -16 96 -30Q92 6 40 16Q-44 24 -76 -4Z";
  // The flower's pivot lies at the tip of the stalk and its parent is the stalk, so it sways along
  // and nods at its own fastening.
  return {
    trail: "green",
    body: {
      stalk: pole("M-68 -2Q-90 -40 -76 -104", green),
      flag: {
        box: [-104, -134, 56, 56],
        pivot: [-76, -106],
        parent: "stalk",
        body: flower(-76, -106, "#FFD9E8", 13),
      },
      deck: {
        box: [-84, -38, 188, 68],
        pivot: [0, 0],
        parent: "trunk",
        body:
          path("M-76 -4Q-60 26 0 24Q86 22 96 -30Z", down(green[1], green[2])) +
          inked(leaf, ["#DDF59A", "#A4D456", green[1]]) +
          line(
            "M-74 -4Q20 8 92 -26M-44 -1L-28 -14M-44 -1L-24 13M-4 0L12 -14M-4 0L18 13M38 -6L50 -16M38 -6L60 5",
            green[2],
            1.8,
          ) +
          ball(70, -20, 5, ["#F2FDFF", "#7FD8FA"]),
      },
    },
    // Slices of an orange.
    wheel: (x) =>
      circle(x, AXLE, 18, down("#FFB04A", "#E8701C")) +
      circle(x, AXLE, 15, "#FFF3D6") +
      spokes(
        x,
        6,
        path(`M${x} ${AXLE - 2}L${x - 5.5} ${AXLE - 12}Q${x} ${AXLE - 15} ${x + 5.5} ${AXLE - 12}Z`, "#FFA22E"),
      ) +
      ball(x, AXLE, 3.4, wood),
  };
}

function walnutWagon(): Cart {
  return {
    trail: "gold",
    body: {
      stalk: pole("M-64 0L-68 -122", wood),
      flag: {
        box: [-126, -126, 66, 44],
        pivot: [-68, -104],
        parent: "stalk",
        body:
          path("M-68 -120Q-92 -122 -120 -114L-108 -104L-120 -92Q-92 -92 -67 -88Z", down(...red)) +
          ball(-86, -105, 7, gold),
      },
      deck: {
        box: [-92, -44, 196, 82],
        pivot: [0, 0],
        parent: "trunk",
        body:
          line("M76 -2Q94 -10 90 -26", wood[2], 7) +
          ball(89, -30, 8, gold) +
          path("M-84 -2Q-78 32 0 32Q78 32 84 -2Z", down(...wood)) +
          line("M-68 12q6 8 12 2t12 6M-22 20q6 8 12 2t12 2t14 -2M48 20q6 -8 12 -4t10 -8", wood[2], 2) +
          ellipse(0, -2, 84, 17, down(...gold), edge()) +
          ellipse(0, -2, 74, 12, down(red[2], red[1]), edge()) +
          gloss(-52, 8, 12, 1.6, 9),
      },
    },
    // The spokes are 13 long, just the radius of the dark disc, so they run from the axle to the
    // gold rim. The hub goes on last and hides where they meet.
    wheel: (x) =>
      circle(x, AXLE, 18, down(...gold)) +
      circle(x, AXLE, 13, wood[2], edge()) +
      spokes(x, 6, rect(x - 1.8, AXLE - 13, 3.6, 13, 1, wood[0])) +
      ball(x, AXLE, 4.6, gold),
  };
}

/**
 * The order of the keys matters: `Object.values` passes the parts on in it for the still picture,
 * shadow first and wheels last.
 */
function partsOf({ body, wheel }: Cart): Parts {
  const wheelAt = (x: number): Parts[string] => ({
    box: [x - 23, AXLE - 23, 46, 46],
    pivot: [x, AXLE],
    body: wheel(x),
  });
  // Both stops have the same colour and differ in opacity alone, so the edge fades without a tint.
  // The ellipse spans x = -88 to 96 and y = 26 to 48, just inside the shadow's box.
  const shade = ellipse(4, 37, 92, 11, round("#1A0D0660 60", "#1A0D0600"));
  return {
    shadow: { box: [-90, 25, 188, 24], pivot: [0, 37], plain: true, body: shade },
    ...body,
    wheelBack: wheelAt(-44),
    wheelFront: wheelAt(44),
  };
}

/** One turn of the wheels. The deck hardly moves: the hero doesn't move with it. */
function rolling(seconds: number, lean: number): SkeletonJson["clips"][string] {
  // -360 degrees looks like 0, so the loop closes without a jump, and "linear" keeps the speed
  // even across the seam.
  const turn = { rotate: even(seconds, [0, -120, -240, -360], "linear") };
  // Every list ends on the value it began with, for the same reason. The pole swings between
  // `lean` and 4 degrees more, so from 10 to 14 at a run.
  return cycle(
    seconds,
    {
      trunk: { move: [xy(0, 0), xy(0, 1.5), xy(0, 0), xy(0, 1.5), xy(0, 0)] },
      stalk: { rotate: [lean, lean + 4, lean] },
      flag: { rotate: [-8, 8, -8, 8, -8] },
    },
    { bones: { wheelBack: turn, wheelFront: turn } },
  );
}

const clips = {
  idle: cycle(2.4, { stalk: { rotate: [0, 2.5, 0] }, flag: { rotate: [-5, 5, -5] } }),
  move: rolling(1, 3),
  run: rolling(0.45, 10),
};

const ROUND = 0.6;
/**
 * Spreads the starts evenly over the round, so the flow doesn't come in bursts: six puffs start
 * 0.1 s apart, from 0 to 0.5 s.
 */
const stream = (count: number, make: (index: number) => Parameters<typeof after>[1]) =>
  times(count, (index) => after((ROUND * index) / count, make(index)));

/**
 * As k goes from 0 to 1, a puff drifts back from x = -66 to -176 while it turns. It swells and
 * shrinks through its scale, whereas the streaks come and go through their alpha.
 */
const dustCloud = () =>
  stream(6, (index) =>
    piece(part("puff", "dust"), 44 + 8 * scatter(index), 0.5, (k) => ({
      x: -66 - 110 * k,
      y: -30 + (26 + 12 * scatter(index)) * k,
      turn: 120 * k,
      scale: pop(k) * fade(k, 0.4),
    })),
  );

const streaks = (hue: Hue) =>
  stream(7, (index) =>
    piece(part("streak", hue), 110, 0.3, (k) => ({
      x: -70 - 150 * k,
      y: 50 + 62 * scatter(index),
      tall: 0.35,
      alpha: pop(k) * fade(k, 0.4),
    })),
  );

// The function's name becomes part of three registered names: the puppet, its still picture and
// the running effect. Renaming a cart function therefore renames all of them.
for (const [name, make] of Object.entries({ leafCart, walnutWagon })) {
  // "trunk" has no picture of its own and has to be declared as a bone, because the pole and the
  // deck name it as their parent.
  puppet(`foundation/${name}`, () => ({
    ground: [0, 0],
    parts: partsOf(make()),
    bones: [{ name: "trunk", parent: "root" }],
    clips,
  }));
  // The frame's left edge, -126, is that of the walnut wagon's flag, the part that reaches
  // furthest back.
  picturesLike(new RegExp(`/foundation_${name}$`), () => still(Object.values(partsOf(make())), [-126, -158, 232]));
  // The first animation is dust alone; the second adds streaks in the cart's own hue.
  effectOfClips(`run_${name}`, () => ({
    animation: looped(ROUND, dustCloud()),
    animation1: looped(ROUND, dustCloud(), streaks(make().trail)),
  }));
}
