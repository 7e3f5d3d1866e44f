// Evening by a lake: a low sun in the water, reeds, a hut on stilts, and lily pads.
import { circle, down, ellipse, line, moved, path, rect, times, turned } from "../svg.ts";
import { AT_THE_LANDMARK, type Place, TOP, UNDER_THE_LIGHT } from "./Strip.ts";
import { glow, land, litWindow, oneOf, stars, tuft, water } from "./things.ts";

/**
 * The rows are angle and height of the stalks. Each is drawn upright with its head and then
 * turned, so the two stay together. A height of 142 puts the head from -142 to -106 and lets the
 * stalk show 14 above it.
 */
const reeds = (stem: string, head: string): string =>
  path("M-6 8Q-14 -50 -48 -84Q-24 -44 -16 8ZM6 8Q16 -60 46 -96Q26 -46 16 8ZM-2 8Q2 -50 -12 -104Q10 -56 6 8Z", stem) +
  [
    [-10, 112],
    [2, 142],
    [13, 96],
  ]
    .map(([angle, height]) =>
      turned(angle!, line(`M0 8V${-height! - 14}`, stem, 3) + rect(-5.5, -height!, 11, 36, 5.5, head)),
    )
    .join("");

/**
 * With its round ends it spans about -119 to 105, which is within the reach of 130 that scatter
 * takes by default.
 */
const streak = (fill: string): string =>
  path("M-110 0H96a9 9 0 0 0 0 -18H52a10 10 0 0 0 -10 -16H-34a10 10 0 0 0 -10 16H-110a9 9 0 0 0 0 18Z", fill);

const birds = [
  [0, 0],
  [30, -14],
  [-26, -18],
  [56, 4],
]
  .map(([x, y]) => moved(x!, y!, line("M-9 -3Q-4 -6 0 0Q4 -6 9 -3", "#5A3468", 2.2)))
  .join("");

/**
 * The posts come first, so that the deck covers their upper ends at -34. They go on 8 to 10 below
 * the hut's place and so stand in the water.
 */
const hut =
  line("M-44 -34V8M-14 -34V10M18 -34V10M46 -34V8M84 -34V8M112 -50V8", "#54305C", 5) +
  rect(-58, -40, 176, 8, 3, "#54305C") +
  rect(-42, -98, 84, 60, 4, down("#6C3C68", "#8A4C6C")) +
  path("M-66 -88Q-30 -110 0 -154Q30 -110 66 -88Q0 -98 -66 -88Z", down("#7C4470", "#4E2C5C")) +
  litWindow(0, -68, 12, "#4E2C5C") +
  line("M52 -92Q84 -64 112 -84V-50", "#54305C", 2) +
  [
    [72, -72],
    [94, -69],
  ]
    .map(([x, y]) => glow(x!, y!, 20, "#FFD25A") + ellipse(x!, y!, 5, 6.4, "#FFE08A"))
    .join("");

const boat =
  path("M-30 -8H30Q22 6 0 6Q-22 6 -30 -8Z", "#6C3C68") + path("M0 -10Q30 -26 2 -62Q-10 -34 0 -10Z", "#8A4C78");

/**
 * The long way round the ellipse, from (30, -7) to (36, 2), leaves a narrow notch open to the
 * middle.
 */
const lilyPad = ellipse(0, 3, 38, 12, "#2A1A5030") + path("M0 0L30 -7A36 12 0 1 0 36 2Z", down("#8CBC58", "#4C8648"));
/**
 * One petal is turned five times, the outer pairs first, so that the upright one lies in front.
 */
const lily = moved(
  -4,
  -1,
  [-64, 64, -32, 32, 0]
    .map((angle) => turned(angle, path("M0 0Q-10 -14 0 -27Q10 -14 0 0Z", down("#FFF0F4", "#F58CB0"))))
    .join("") + circle(0, -4, 4, "#FFE08A"),
);

export const dusk: Place = {
  // The lake starts at 362, two above the sky's end, so no gap shows between them. It is drawn
  // after the sun, whose disc goes down to 384, and so makes it sink behind the water. The six
  // dashes of its reflection shrink from 74 to 24 on either side. Reeds bend out to 48 at size 1,
  // hence their reach of 60; the darker row stands lower and is drawn later, as the nearer one.
  backdrop: (strip) =>
    strip.band(TOP, 364, down("#1E1A50", "#3B2F73 42", "#A4578F 68", "#F08E6C 86", "#FFD58A")) +
    stars(strip, 20) +
    strip.put(UNDER_THE_LIGHT, 300, glow(0, 0, 250, "#FFE8A0") + circle(0, 0, 84, down("#FFFBE0", "#FFD870"))) +
    strip.scatter({ count: 6, y: [-260, 80], size: [0.8, 1.4] }, () => streak("#D884A840")) +
    strip.scatter({ count: 7, y: [130, 280], size: [0.5, 1.1] }, () => streak(down("#F8A49890", "#FFD8A0B0"))) +
    strip.scatter({ count: 3, y: [130, 230], size: [0.7, 1] }, () => birds) +
    strip.ridge(338, 366, 15, 3, "#C8788C") +
    strip.ridge(354, 366, 7, 5, "#9A5C88") +
    strip.band(362, 440, down("#FFCC8C", "#E08C88 50", "#96609C")) +
    strip.put(
      UNDER_THE_LIGHT,
      368,
      times(6, (index) =>
        moved(oneOf(index, -6, 8), index * 9, line(`M${-74 + 10 * index} 0H${74 - 10 * index}`, "#FFF6C8C0", 4)),
      ),
    ) +
    strip.scatter({ count: 20, y: [370, 414], size: [0.5, 1.1], reach: 30 }, () =>
      line("M-22 0H22", "#FFE8C860", 2.5),
    ) +
    [150, 1010].map((x) => strip.put(x, 380, boat, 0.8)).join("") +
    strip.put(AT_THE_LANDMARK - 20, 392, hut) +
    [-330, -230, -160, 230, 300, 390, 470, 540, 900, 980, 1050]
      .map((x, index) => strip.put(x, 424, reeds("#8A548C", "#74447C"), oneOf(index, 0.8, 1.05, 0.65), 60))
      .join("") +
    [-290, -200, 270, 350, 500, 940, 1090]
      .map((x, index) => strip.put(x, 434, reeds("#46584C", "#6A3A38"), oneOf(index, 1.35, 0.95, 1.15), 60))
      .join("") +
    strip.scatter({ count: 60, y: 430, size: [0.9, 1.7], reach: 16 }, () => tuft("#566E48")) +
    land(strip, ["#9CAC50", "#68843E 26", "#3E5C3C"], ["#F5CC98", "#D49C6C"]) +
    strip.scatter({ count: 40, y: [436, 446], size: [0.6, 1], reach: 16 }, () => tuft("#8CA048")) +
    water(strip, 596, "#4C5C40", ["#D888A0", "#8C5C9C 30", "#3A3070"]),
  // Every fourth tuft is a small clump of reeds instead, and every third pad carries a lily. The
  // dark reeds in front rise highest from 840 at size 1.4, to about 622, well below the path.
  ground: (strip) =>
    strip.scatter({ count: 90, y: [522, 534], size: [0.6, 1], reach: 16 }, () => tuft("#84984A")) +
    strip.scatter({ count: 50, y: [560, 592], size: [0.8, 1.4], reach: 60 }, (number) =>
      number % 4 ? tuft("#566E40") : moved(0, 6, reeds("#7C9848", "#8A4C34"), 0.36),
    ) +
    strip.scatter(
      { count: 30, y: [636, 770], size: [0.7, 1.3], reach: 44 },
      (number) => lilyPad + (number % 3 ? "" : lily),
    ) +
    strip.scatter({ count: 12, y: [840, 870], size: [1, 1.4], reach: 60 }, () => reeds("#26284A", "#3A2440")),
};
