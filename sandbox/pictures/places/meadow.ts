// A bright morning: round oaks on rolling hills, a windmill, and flowers taller than anybody.
import { circle, down, ellipse, faint, line, moved, path, rect, times, turned } from "../svg.ts";
import { AT_THE_LANDMARK, type Place, TOP, UNDER_THE_LIGHT } from "./Strip.ts";
import { bush, cloud, door, flower, glow, land, oneOf, stone, tuft } from "./things.ts";

/**
 * Builds the markup for one place by joining SVG strings: small drawings are defined first, and
 * two functions then spread them over a strip. SVG paints in document order, so whatever is joined
 * later covers what came before, and that order alone gives the scene its depth. Drawings that
 * stay the same are constants, built once when the module loads, while those that vary take their
 * colours as arguments. The standing ones rise into negative y from an origin near their foot, so
 * the height given when placing them is where they stand.
 */
const oak = (leaves: string, light: string, trunk: string): string =>
  path("M-9 6Q-4 -20 -7 -50H7Q4 -20 9 6Z", trunk) +
  path(
    "M-30 -36Q-62 -38 -54 -68Q-56 -98 -26 -100Q0 -126 28 -100Q58 -98 54 -68Q62 -38 30 -36Q0 -26 -30 -36Z",
    down(light, leaves),
  ) +
  line("M-38 -76Q-34 -88 -22 -88M-8 -100Q2 -106 12 -100", "#FFFFFF38", 5);

/**
 * Eleven petals sit 360 / 11, about 32.7 degrees, apart. Each reaches from 9 to 45 units out from
 * the middle of the head, so the disc of radius 14 has to come last to hide their inner ends. The
 * head is centred at -156, just past the stem's tip at -150; move one and the other must follow.
 */
const daisy = (petals: string): string =>
  line("M0 10Q14 -70 0 -150", "#5FA046", 6) +
  path("M6 -40Q36 -84 58 -70Q42 -36 6 -40ZM6 -70Q-22 -104 -40 -92Q-26 -66 6 -70Z", "#6FB04E") +
  moved(
    0,
    -156,
    times(11, (index) => turned((index * 360) / 11, ellipse(0, -27, 8.4, 18, petals))) +
      circle(0, 0, 14, down("#FFE27A", "#F0A830")),
  );

/**
 * Sixteen spokes at 22.5 degrees close the circle exactly, so a different count needs a different
 * angle. A spoke's tip ends at 29 + 3.4 = 32.4, just inside the pale disc of radius 33.
 */
const dandelion =
  line("M0 10Q-12 -60 0 -128", "#6FB04E", 4) +
  moved(
    0,
    -136,
    circle(0, 0, 33, "#FFFFFF60") +
      times(16, (index) => turned(index * 22.5, line("M0 -5V-28", "#FFFFFFC0", 1.4) + circle(0, -29, 3.4, "#FFFFFF"))) +
      circle(0, 0, 6, "#C9D8A0"),
  );

/**
 * The origin lies on the stalk rather than at a foot, because this one floats and is scattered
 * over the sky.
 */
const seed = turned(24, line("M0 0V14M0 0L-7 -6M0 0L7 -6M0 0V-9", "#FFFFFFD8", 1.5) + circle(0, 15, 1.8, "#FFFFFF"));

/**
 * The sails turn about a hub at -108. The extra 28 degrees keeps the cross from standing upright,
 * and the lowest sail, at 208 degrees, ends roughly 23 units above the origin, so it clears the
 * ground. The hub disc is added after the sails to cover the point where they meet.
 */
const windmill =
  path("M-36 10L-24 -104H24L36 10Z", down("#FFF8E4", "#E4CFA4")) +
  path("M12 -104H24L36 10H18Z", "#00000012") +
  path("M-34 -100Q-32 -138 0 -140Q32 -138 34 -100Q0 -108 -34 -100Z", down("#D2955A", "#9A6438")) +
  moved(0, -6, door(-2, "#A5744A"), 0.9) +
  moved(
    0,
    -108,
    times(4, (index) =>
      turned(
        index * 90 + 28,
        path("M0 -14Q30 -48 4 -98Q-12 -50 0 -14Z", down("#FFFFFF", "#F5E3BC")) + line("M0 0L4 -92", "#A5744A", 3),
      ),
    ) + circle(0, 0, 7, "#8A5529"),
  );

/**
 * Pickets stand at -51, -17, 17 and 51, which centres them on rails running from -64 to 64. There
 * is one tilt for each picket, and they come after the rails so that they stand in front.
 */
const fence =
  rect(-64, -32, 128, 6, 3, "#D9B67C") +
  rect(-64, -17, 128, 6, 3, "#CBA468") +
  times(4, (index) =>
    moved(
      -51 + 34 * index,
      0,
      turned(oneOf(index, -3, 2, -1, 4), path("M-6 4V-38L0 -46L6 -38V4Z", down("#FBEBC8", "#D9B67C"))),
    ),
  );

const clover =
  line("M0 0Q2 -10 0 -18", "#3E7A2C", 2.4) +
  moved(
    0,
    -22,
    times(3, (index) => turned(index * 120, path("M0 0Q-15 -8 -7 -15Q-2 -17 0 -12Q2 -17 7 -15Q15 -8 0 0Z", "#A5DC64"))),
  );

/**
 * Only the nut and its cup are turned by 70 degrees. The shadow stays outside the turn, so it
 * remains flat on the ground while the acorn lies on its side.
 */
const acorn =
  ellipse(0, 2, 26, 5, "#00000022") +
  moved(
    0,
    -13,
    turned(
      70,
      path("M-14 -4Q-15 20 0 25Q15 20 14 -4Z", down("#F0B868", "#C07F3A")) +
        path("M-17 -2Q-17 -18 0 -18Q17 -18 17 -2Q0 2 -17 -2Z", "#8A5529") +
        line("M0 -18L2 -24", "#6B3D1E", 4),
    ),
  );

export const meadow: Place = {
  // Goes from far to near: sky, sun, clouds, then hills with the trees of each distance placed
  // between them, so that the next hill covers their feet. In the list of tall flowers the third
  // entry, at 620, is the dandelion, since index 2 is the only one of the five with remainder 2.
  // The tufts at 434 to 446 straddle height 440, where the hills end, and so break up that edge.
  backdrop: (strip) =>
    strip.band(TOP, 440, down("#2F7FD0", "#54ABE8 50", "#A5DDF5 78", "#F0FAD8")) +
    strip.put(
      UNDER_THE_LIGHT,
      216,
      glow(0, 0, 190, "#FFF6C2") +
        faint(
          0.3,
          times(12, (index) => turned(index * 30, path("M-7 -64L0 -98L7 -64Z", "#FFFFFF"))),
        ) +
        circle(0, 0, 52, down("#FFFFF0", "#FFE680")),
    ) +
    strip.scatter({ count: 6, y: [-440, -40], size: [0.7, 1.3] }, () => faint(0.7, cloud(down("#FFFFFF", "#CDE8FA")))) +
    strip.scatter({ count: 6, y: [20, 170], size: [0.5, 1] }, () => faint(0.9, cloud(down("#FFFFFF 50", "#D8EEFA")))) +
    strip.scatter({ count: 9, y: [330, 350], size: [0.9, 1.5] }, () => cloud("#FFFFFF70")) +
    strip.ridge(330, 440, 26, 3, down("#9AD2C4", "#C4E8C8")) +
    strip.scatter({ count: 13, y: [360, 368], size: [0.35, 0.6] }, () => oak("#7FBFA0", "#9AD2B0", "#86B49C")) +
    strip.ridge(364, 440, 16, 2, down("#A5D884", "#84C068")) +
    strip.put(AT_THE_LANDMARK + 10, 384, windmill, 1.05) +
    [250, 470, 960, 1190]
      .map((x, index) => strip.put(x, 400, oak("#4F9A48", "#93CF60", "#96704A"), oneOf(index, 1.25, 0.85, 1, 1.35)))
      .join("") +
    strip.ridge(400, 440, 9, 4, down("#8CC858", "#6AAA48")) +
    [
      [130, 1],
      [560, 1.15],
      [620, 0.75],
      [1290, 0.85],
      [1060, 1.1],
    ]
      .map(([x, size], index) =>
        strip.put(x!, 426, index % 3 === 2 ? dandelion : daisy(oneOf(index, "#FFFFFF", "#FFD9E4")), size, 70),
      )
      .join("") +
    strip.scatter({ count: 10, y: 428, size: [0.55, 0.9] }, () => bush(down("#6FB24C", "#44883C"), "#FFFFFF28")) +
    [-40, 350, 860].map((x) => strip.put(x, 428, fence)).join("") +
    land(strip, ["#A5D458", "#7DB545 30", "#4C8630 70", "#356A2C"], ["#F5DEAA", "#DDB87C"]) +
    strip.scatter({ count: 44, y: [434, 446], size: [0.6, 1], reach: 16 }, (number) =>
      number % 4 ? tuft("#8CC648") : flower(oneOf(number, "#FFFFFF", "#FFB4C8", "#FFE680")),
    ) +
    strip.scatter({ count: 14, y: [60, 340], size: [0.6, 1.1], reach: 16 }, () => seed),
  // Small things on the near ground, with the bushes at 800 and below joined last so that they
  // stand in front of everything else here. A scatter number with remainder 4 when divided by 9,
  // such as 4, 13 or 22, gives an acorn or a stone; the others give flowers and clover.
  ground: (strip) =>
    strip.scatter({ count: 90, y: [522, 532], size: [0.6, 1], reach: 16 }, () => tuft("#93CB4E")) +
    strip.scatter({ count: 16, y: [570, 780], size: [0.7, 1.5] }, () => ellipse(0, 0, 80, 13, "#C4E87C28")) +
    strip.scatter({ count: 70, y: [550, 800], size: [0.8, 1.4], reach: 16 }, (number) =>
      tuft(oneOf(number, "#8CC648", "#4C8630")),
    ) +
    strip.scatter({ count: 64, y: [575, 790], size: [0.9, 1.4], reach: 40 }, (number) =>
      number % 9 === 4
        ? oneOf(number, acorn, stone("#DDD6C8", "#9A9488"))
        : oneOf(
            number,
            flower("#FFFFFF", "#35702A"),
            clover,
            flower("#FFB4C8", "#35702A"),
            flower("#B5D4FF", "#35702A"),
            clover,
          ),
    ) +
    strip.scatter({ count: 26, y: [800, 830], size: [1.1, 1.7] }, () => bush(down("#4C9038", "#285A28"))),
};
