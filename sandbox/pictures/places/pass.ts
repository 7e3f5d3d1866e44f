// The frozen pass at noon: walls of ice on both sides, a rope bridge, and the invaders' banners.
import { circle, down, ellipse, line, moved, path, rect, times, turned } from "../svg.ts";
import { AT_THE_LANDMARK, BOTTOM, type Place, TOP, UNDER_THE_LIGHT } from "./Strip.ts";
import { drift, fir, flake, peak, snowyStone } from "./snow.ts";
import { cloud, glow, land, oneOf, twinkle } from "./things.ts";

/**
 * Composes an icy pass as SVG text, from a few fixed drawings and two functions that lay them out
 * on a strip, one for the scenery and one for what lies on the near ground. Later strings cover
 * earlier ones, and the code leans on this to hide the roots of icicles behind snow. The flake,
 * peak, fir, drift and snow-capped stone are shared with the snow scene, so changing them there
 * changes this place too.
 */
const icicle = path("M-8 0L0 46L8 0Z", down("#FFFFFF", "#C4F0FF"));

/**
 * Nine icicles hang from -346 at steps of 26, from -104 to 104. The snow cap is joined after them
 * because its lower edge, between -322 and -338, must cover their flat tops.
 */
const cliff =
  path(
    "M-170 10L-150 -150L-128 -190L-118 -350L-60 -384H70L116 -340L130 -200L156 -140L176 10Z",
    down("#A4E4F8", "#58A8DC 55", "#3C74BC"),
  ) +
  path("M-118 -350L-60 -384L-44 -230L-84 -120L-70 10H-170L-150 -150L-128 -190Z", "#FFFFFF38") +
  path("M70 -384L116 -340L130 -200L156 -140L176 10H70L84 -130L46 -240Z", "#1C489038") +
  line("M-10 -300L8 -240L-12 -190L10 -120M8 -240L36 -214M-12 -190L-44 -160", "#E4FAFF90", 3) +
  times(9, (index) => moved(-104 + 26 * index, -346, icicle, oneOf(index, 1, 1.6, 0.8, 1.3))) +
  path(
    "M-128 -342Q-120 -392 -60 -398Q10 -412 74 -396Q122 -384 126 -336Q100 -322 76 -338Q40 -322 10 -338Q-30 -320 -60 -338Q-96 -322 -128 -342Z",
    "#FFFFFF",
  );

/**
 * The rope is a quadratic curve whose control point at 50 brings its middle to (-30 + 100 - 30) /
 * 4 = 10.
 */
const bridge =
  line("M-250 -30Q0 50 250 -30", "#7A5A58", 3) +
  times(21, (index) => {
    const x = index * 24 - 240;
    // The same parabola as the rope, 30 units lower, so each hanger starts exactly on the rope. At
    // x = 0 this gives 40 and a hanger from 10 to 40; at x = -240 it gives about 3. Changing the
    // rope's span or sag means changing the 250 and 40 here.
    const y = 40 * (1 - (x / 250) ** 2);
    return (
      line(`M${x} ${y - 30}V${y}`, "#7A5A58", 1.6) +
      rect(x - 10, y, 20, 7, 2, "#9A7060") +
      rect(x - 10, y - 3, 20, 4, 2, "#FFFFFF")
    );
  });

const banner =
  line("M0 6V-130M-4 -122H48", "#5A4A60", 5) +
  path("M4 -120H46V-56L25 -70L4 -56Z", down("#5C6ED0", "#2F3A86")) +
  moved(25, -96, flake, 1.5);

/**
 * An angle of 0 is falsy, which makes the upright shard the tall one, 68 against 44. It stands
 * last in the list so that it covers the feet of the two leaning ones.
 */
const shards = [-26, 22, 0]
  .map((angle) => turned(angle, path(`M-9 4L0 ${angle ? -44 : -68}L9 4Z`, down("#F2FDFF", "#6CC4EC"))))
  .join("");

export const pass: Place = {
  // The bridges come before the cliffs, so that a cliff hides any part it overlaps. Near the
  // bottom, icicles are rooted at 664 to 672, and the snowy edge drawn after them, between 640 and
  // about 676, covers their tops. Falling snow comes last and starts no lower than 420, which
  // keeps it in front of the scenery.
  backdrop: (strip) =>
    strip.band(TOP, 440, down("#4C80C8", "#8CBCE8 50", "#E4F6FF")) +
    strip.put(
      UNDER_THE_LIGHT,
      -30,
      glow(0, 0, 170, "#FFFFFF") +
        circle(0, 0, 110, "none", 'stroke="#FFFFFF40" stroke-width="7"') +
        circle(0, 0, 44, "#FFFFFF"),
    ) +
    strip.scatter({ count: 7, y: [-340, 60], size: [0.8, 1.5] }, () => cloud("#FFFFFF58")) +
    strip.scatter({ count: 6, y: 410, size: [0.9, 1.4], reach: 200 }, () => peak("#94B8E4", "#F4FAFF")) +
    strip.scatter({ count: 30, y: [404, 416], size: [0.35, 0.6] }, () => fir("#7CA8CC", "#E4F2FF")) +
    strip.ridge(410, 440, 6, 4, down("#F0F8FF", "#BCD8F0")) +
    strip.put(AT_THE_LANDMARK, 130, bridge) +
    strip.put(UNDER_THE_LIGHT, 170, bridge) +
    strip.put(360, 430, cliff, 1.15) +
    strip.put(1080, 430, cliff, 1.05) +
    land(strip, ["#FFFFFF", "#E0EEFA 28", "#9CBCE0"], ["#B4E0F4", "#8CC0E4"]) +
    [-120, 130, 600, 850].map((x) => strip.put(x, 440, banner)).join("") +
    strip.scatter({ count: 12, y: [440, 446], size: [0.5, 0.9] }, (number) =>
      number % 2 ? shards : drift("#FAFDFF"),
    ) +
    strip.ridge(668, BOTTOM, 14, 5, down("#58A8DC", "#2C549C 45", "#182860")) +
    strip.scatter({ count: 44, y: [664, 672], size: [0.7, 1.7], reach: 10 }, () => icicle) +
    strip.ridge(676, 640, 7, 9, "#D0E2F4") +
    strip.scatter({ count: 80, y: [-480, 420], size: [0.6, 1.3], reach: 30 }, (number) =>
      number % 3 ? circle(0, 0, 2.8, "#FFFFFFD0") : line("M-18 6L18 -6", "#FFFFFF70", 2),
    ),
  // Things stay at 636 or above, short of the snowy edge that starts at 640. The shadow is part of
  // the same drawing as the object, so both are placed and sized together.
  ground: (strip) =>
    strip.scatter({ count: 26, y: [524, 530], size: [0.4, 0.7] }, () => drift("#E8F2FC")) +
    strip.scatter(
      { count: 24, y: [590, 636], size: [0.6, 1], reach: 50 },
      (number) =>
        ellipse(0, 3, 28, 5, "#7C9CCC50") + oneOf(number, shards, snowyStone, twinkle("#FFFFFF") + drift("#F4FAFF")),
    ),
};
