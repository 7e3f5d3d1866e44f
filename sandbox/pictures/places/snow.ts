// High up: peaks under northern lights, firs, an igloo, and a frozen pond.
import { circle, down, ellipse, line, moved, path, rect, times, turned } from "../svg.ts";
import { AT_THE_LANDMARK, type Place, TOP, UNDER_THE_LIGHT } from "./Strip.ts";
import { glow, land, oneOf, stars, stone, twinkle, water } from "./things.ts";

/**
 * Makes the snowy heights as SVG strings, and also supplies peaks, firs, flakes, drifts and capped
 * stones to the frozen pass. Those that take a fill accept a plain colour or a gradient from down,
 * which lets one shape serve for pale distance and for rich foreground. The two functions at the
 * end join everything from back to front, since later strings cover earlier ones.
 */
export const peak = (rock: string, cap: string): string =>
  path("M-190 0L-70 -128L-48 -118L0 -190L62 -110L84 -118L190 0Z", down(rock, "#CDE6F5")) +
  path(
    "M0 -190L62 -110L84 -118L112 -87L80 -96L58 -78L30 -108L6 -84L-20 -106L-50 -84L-70 -102L-100 -96L-70 -128L-48 -118Z",
    cap,
  ) +
  path("M0 -190L62 -110L84 -118L190 0H40L14 -70L24 -120Z", "#2A50901C");

/**
 * Tiers are joined from the bottom up, each overlapping the one below. They start at -14, -48 and
 * -82 with sizes 1, 0.78 and 0.56, so the tip ends near -82 - 35 = -117. More than four tiers
 * would need a smaller step, as 1 - 0.22 * 5 is below zero.
 */
export const fir = (needles: string, snow: string): string =>
  rect(-5, -20, 10, 28, 2, "#5A5470") +
  times(3, (tier) =>
    moved(
      0,
      -14 - 34 * tier,
      path("M-46 0Q-18 -26 0 -62Q18 -26 46 0Q0 12 -46 0Z", needles) +
        path("M-31 -15Q-14 -35 0 -63Q14 -35 31 -15Q22 -10 14 -18Q6 -7 -3 -17Q-12 -8 -18 -18Q-24 -11 -31 -15Z", snow),
      1 - 0.22 * tier,
    ),
  );

/**
 * The flagpole starts at -80, behind the dome whose top is at -86, so the dome must come after it.
 * The glow lies between the entrance tunnel and the lit doorway for a similar reason: it brightens
 * the tunnel and leaves the doorway crisp.
 */
const igloo =
  line("M0 -80V-122", "#7A5A48", 3) +
  path("M1 -122L30 -113L1 -103Z", "#E8604C") +
  path("M-84 4Q-84 -84 0 -86Q84 -84 84 4Z", down("#FFFFFF", "#BCD8F0")) +
  line(
    "M-80 -24Q0 -14 80 -24M-64 -54Q0 -44 64 -54M-24 -82L-32 -52M26 -82L32 -52M0 -48V-22M-52 -50L-58 -24M52 -50L58 -24M36 -18V2",
    "#96BCE0",
    2.4,
  ) +
  path("M-56 6Q-56 -46 -22 -46Q12 -46 12 6Z", down("#FFFFFF", "#D0E6F8"), 'stroke="#96BCE0" stroke-width="2.4"') +
  glow(-22, -10, 70, "#FFD25A") +
  path("M-42 6Q-42 -32 -22 -32Q-2 -32 -2 6Z", down("#F09A38", "#FFE8A0"));

/**
 * Each stroke runs through the centre, so three of them, 60 degrees apart, make six arms.
 */
export const flake = times(3, (index) =>
  turned(index * 60, line("M0 -8V8M-3 -7L0 -4L3 -7M-3 7L0 4L3 7", "#FFFFFFD0", 1.5)),
);
export const drift = (fill: string): string => path("M-70 4Q-40 -26 -8 -24Q30 -26 70 4Z", fill);
export const snowyStone =
  stone("#94A8C8", "#5C7098") +
  path("M-23 -12Q-18 -28 2 -29Q20 -27 24 -12Q16 -8 10 -15Q2 -8 -6 -15Q-14 -8 -23 -12Z", "#FFFFFF");
/**
 * Three of the berries sit at the stem tips and the other two fill the gaps between. Their
 * positions are written out by hand, so moving a twig means moving its berry.
 */
const berries =
  line("M0 0V-30M0 -10L-14 -26M0 -14L14 -32", "#6A5060", 2.6) +
  [
    [0, -33],
    [-15, -28],
    [15, -34],
    [5, -28],
    [-10, -32],
  ]
    .map(([x, y]) => circle(x!, y!, 3.8, "#E8484C"))
    .join("");

export const snow: Place = {
  // The northern lights are three ridges whose second height lies 210 above the first, so they
  // fill upwards. Appending 00, 14 and 58 to the colour sets its opacity to none, about 8 and
  // about 35 per cent from top to bottom, which only works with six-digit colours. Number() is
  // needed because the rows mix numbers with strings. The rest runs from distant peaks to near
  // firs, then land and pond, with falling snow over it all.
  backdrop: (strip) =>
    strip.band(TOP, 440, down("#16245C", "#27488C 45", "#5C98CC 72", "#D8F0FA")) +
    stars(strip, 150) +
    [
      [-40, 2, "#C89CFF"],
      [70, 3, "#6CF8D0"],
      [120, 2, "#9CFFE0"],
    ]
      .map(([y, waves, colour]) =>
        strip.ridge(
          Number(y),
          Number(y) - 210,
          42,
          Number(waves),
          down(`${colour}00`, `${colour}14 45`, `${colour}58`),
        ),
      )
      .join("") +
    strip.put(
      UNDER_THE_LIGHT + 20,
      190,
      glow(0, 0, 130, "#FFFFFF") + path("M10 -42A43 43 0 1 0 42 12A35 35 0 0 1 10 -42Z", down("#FFFFFF", "#FFF6D0")),
    ) +
    strip.scatter({ count: 7, y: 400, size: [0.6, 0.9], reach: 200 }, () => peak("#8CB0DC", "#E4F2FF")) +
    [
      [-210, 1.15],
      [230, 1],
      [560, 1.25],
      [930, 0.95],
    ]
      .map(([x, size]) => strip.put(x!, 420, peak("#5C80BC", "#FFFFFF"), size))
      .join("") +
    strip.scatter({ count: 34, y: [396, 408], size: [0.35, 0.6] }, () => fir("#7CA8CC", "#CDE6F8")) +
    strip.ridge(402, 440, 8, 4, down("#F0F8FF", "#BCD8F0")) +
    strip.put(AT_THE_LANDMARK, 424, igloo) +
    [-330, -260, -150, 170, 280, 350, 440, 530, 890, 970, 1050]
      .map((x, index) =>
        strip.put(x, 430, fir(down("#3C8890", "#24586C"), "#F4FAFF"), oneOf(index, 1.45, 1, 0.8, 1.2), 50),
      )
      .join("") +
    land(strip, ["#FFFFFF", "#E0EEFA 28", "#9CBCE0"], ["#BCD0E8", "#A4BCDC"]) +
    strip.scatter({ count: 16, y: [444, 448], size: [0.35, 0.7] }, (number) =>
      number % 4 ? drift("#FAFDFF") : moved(0, -4, snowyStone, 1.3),
    ) +
    water(strip, 660, "#F4FAFF", ["#8CD0F0", "#5C9CD8 50", "#3C6CB0"]) +
    strip.scatter({ count: 90, y: [-480, 420], size: [0.6, 1.3], reach: 10 }, (number) =>
      number % 6 ? circle(0, 0, 2.8, "#FFFFFFC0") : flake,
    ),
  // A track is five prints, 20 units apart from -40 to 40, at two heights, 0 and 8, like left and
  // right feet. Cracks and glints keep to 700 to 770, below the pond's start at 660, and the big
  // drifts come last, in front.
  ground: (strip) =>
    strip.scatter({ count: 26, y: [524, 530], size: [0.4, 0.7] }, () => drift("#E8F2FC")) +
    strip.scatter({ count: 14, y: [556, 620], size: [0.7, 1.2] }, () =>
      times(5, (index) => ellipse(index * 20 - 40, oneOf(index, 0, 8), 6, 3, "#A4C0E090")),
    ) +
    strip.scatter(
      { count: 26, y: [596, 640], size: [0.8, 1.15], reach: 50 },
      (number) =>
        ellipse(0, 2, 26, 5, "#7C9CCC50") +
        oneOf(number, snowyStone, moved(0, -3, fir("#2F7480", "#FFFFFF"), 0.5), berries),
    ) +
    strip.scatter({ count: 14, y: [700, 770], size: [0.8, 1.3], reach: 60 }, (number) =>
      number % 2 ? line("M-50 0L-16 6L4 -6L46 2M-16 6L-6 20M4 -6L14 -16", "#FFFFFF80", 2) : twinkle("#FFFFFF"),
    ) +
    strip.scatter({ count: 18, y: [800, 820], size: [1.3, 2] }, () => drift(down("#FFFFFF", "#C4DCF4"))),
};
