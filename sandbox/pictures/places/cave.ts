// Under the hill: dripstones, crystals that light the way, a hole with daylight, and a still lake.
import { circle, down, ellipse, faint, line, moved, path, turned } from "../svg.ts";
import { AT_THE_LANDMARK, type Place, TOP, UNDER_THE_LIGHT } from "./Strip.ts";
import { glow, land, oneOf, stone, twinkle, water } from "./things.ts";

type Gem = readonly [light: string, main: string, dark: string];
const gems: readonly Gem[] = [
  ["#D8FCFF", "#5CD8F5", "#2C84D0"],
  ["#FFE0F8", "#F08CE0", "#A048C0"],
  ["#E0FFE8", "#6CE8B8", "#2A9C98"],
];

/**
 * The second path lies over the left of the first and leaves a darker facet on the right. The
 * digits added to a colour are its alpha, so a gem needs colours of six digits.
 */
const crystal = ([light, main, dark]: Gem): string =>
  path("M-9 6L-14 -62L0 -84L14 -62L9 6Z", down(main, dark)) +
  path("M-9 6L-14 -62L0 -84L14 -62L-3 -60L-2 6Z", down(light, `${light}B0 24`, `${main}80`));

/**
 * Each row is place, angle and size. The glow comes first to lie behind the crystals, the twinkle
 * last to lie on them.
 */
const cluster = (gem: Gem): string =>
  glow(0, -36, 100, gem[1]) +
  [
    [-24, -44, 0.5],
    [24, 40, 0.58],
    [-12, -20, 0.78],
    [3, 4, 1],
    [13, 22, 0.45],
  ]
    .map(([x, angle, size]) => moved(x!, 0, turned(angle!, crystal(gem)), size))
    .join("") +
  moved(10, -70, twinkle("#FFFFFF"));

/**
 * The foot reaches 10 below the ground line, so that what is drawn in front can cover it. The
 * curve peaks at about -117, not at its control point of -142.
 */
export const dripstone = (fill: string): string =>
  path("M-34 10Q-22 -20 -17 -52Q-10 -62 -8 -92Q0 -142 7 -92Q10 -70 16 -56Q20 -20 34 10Z", fill) +
  line("M-12 -48Q-14 -26 -20 -10", "#FFFFFF14", 4);
/**
 * Flipped and stretched, the tip hangs about 152 below its place and the foot lies 13 above it.
 */
export const hanging = (fill: string): string => `<g transform="scale(1 -1.3)">${dripstone(fill)}</g>`;

/**
 * It is cut off flat at -520, so a ceiling has to be drawn over its top. From 430 at size 0.9 that
 * top lies at -38, behind the ridge around 44.
 */
const pillar = (fill: string): string =>
  path(
    "M-70 10Q-22 -50 -24 -150Q-10 -200 -22 -250Q-24 -380 -90 -520H90Q30 -380 24 -260Q12 -200 26 -140Q26 -50 70 10Z",
    fill,
  );

/**
 * The beams start at 0, inside the hole that is painted over them, and fade out before their lower
 * ends.
 */
const daylight =
  glow(0, 0, 170, "#A6E8FF") +
  path("M-52 0L-150 300H120L50 0Z", down("#D8F8FF58", "#D8F8FF00")) +
  path("M-20 0L-60 290H20L14 0Z", down("#FFFFFF40", "#FFFFFF00")) +
  path(
    "M-62 2L-44 -26L-8 -36L38 -28L64 -4L46 20L2 28L-40 22Z",
    down("#8CD4FF", "#F0FFFF"),
    'stroke="#54468C" stroke-width="7" stroke-linejoin="round"',
  ) +
  line("M-34 -28Q-40 0 -32 26M-18 -34Q-12 -16 -18 2M34 -28Q40 -8 34 12", "#4C9A70", 3) +
  [
    [-36, -6],
    [-30, 16],
    [-14, -10],
    [39, -6],
    [32, 10],
  ]
    .map(([x, y]) => ellipse(x!, y!, 6, 3.4, "#62B47C"))
    .join("");

/**
 * The thread starts 60 above its place, to come out of the dark ceiling and not out of the air.
 */
const glowWorm = (number: number): string => {
  const length = oneOf(number, 70, 120, 96, 150);
  return (
    line(`M0 -60V${length}`, "#9CF5FF38", 1.4) + glow(0, length, 16, "#9CF5FF") + circle(0, length, 2.8, "#E0FFFF")
  );
};

/**
 * Later parts paint over earlier ones. Each ridge and scatter also takes the strip's next seed, so
 * adding or removing one moves what the later ones place.
 */
export const cave: Place = {
  // Two ceilings are laid from back to front, each after the pillars whose tops it hides. The
  // clusters on the rock are turned by 150 to 218 degrees and so point down. The landmark's reach
  // of 110 at size 2.3 keeps it drawn until its place is 253 outside the strip; too small a reach
  // would cut it off at the edge between neighbours.
  backdrop: (strip) =>
    strip.band(TOP, 440, down("#15122C", "#221C48 50", "#3C3070 76", "#6C58A8")) +
    strip.scatter({ count: 7, y: 430, size: [0.9, 1.1] }, () => pillar(down("#2C245800", "#483A84 45", "#5C4C98"))) +
    strip.scatter({ count: 16, y: 424, size: [0.7, 1.3] }, () => dripstone("#54448E")) +
    strip.scatter({ count: 18, y: [10, 50], size: [0.6, 1.1] }, () => hanging("#30285E")) +
    strip.ridge(44, TOP, 14, 5, "#30285E") +
    strip.put(UNDER_THE_LIGHT, 186, daylight) +
    strip.scatter({ count: 9, y: [396, 410], size: [0.6, 1] }, (number) =>
      faint(0.45, cluster(oneOf(number, ...gems))),
    ) +
    [340, 1090].map((x) => strip.put(x, 430, pillar(down("#241D4A", "#3B3070")), 1.1)).join("") +
    strip.scatter({ count: 20, y: [-30, 40], reach: 20 }, glowWorm) +
    strip.scatter({ count: 15, y: [-96, -70], size: [0.7, 1.3] }, () => hanging("#211A44")) +
    strip.ridge(-70, TOP, 16, 4, down("#110E26", "#211A44")) +
    strip.scatter({ count: 16, y: [-460, -110], size: [0.3, 0.5] }, (number) =>
      faint(0.7, turned(150 + 17 * (number % 5), cluster(oneOf(number, ...gems)))),
    ) +
    strip.put(AT_THE_LANDMARK, 424, cluster(gems[1]!), 2.3, 110) +
    strip.ridge(408, 440, 10, 8, "#3A2F68") +
    strip.scatter({ count: 10, y: 430, size: [0.45, 0.8] }, () => dripstone("#30275A")) +
    [
      [-190, 1.1],
      [150, 0.8],
      [290, 1.25],
      [560, 0.9],
      [900, 1],
      [1120, 0.75],
    ]
      .map(([x, size], index) => strip.put(x!, 430, cluster(oneOf(index, ...gems)), size))
      .join("") +
    land(strip, ["#6C5C98", "#4A3E78 30", "#2A2250"], ["#BCACD0", "#9484B0"]) +
    strip.scatter({ count: 22, y: [436, 446], size: [0.3, 0.65], reach: 34 }, () => stone("#8474AC", "#54467E")) +
    water(strip, 640, "#382E62", ["#3C8CBC", "#24508C 35", "#161C48"]) +
    strip.scatter({ count: 24, y: [110, 400], size: [0.3, 0.8], reach: 8 }, () => twinkle("#C8F4FFA0")),
  // Tall things have to stay below 446: a cluster at 585 and size 0.75 has its highest tip near
  // 522. In the lake the stone is drawn after the cluster and hides its foot.
  ground: (strip) =>
    strip.scatter({ count: 44, y: [526, 540], size: [0.3, 0.6], reach: 34 }, () => stone("#7C6CA4", "#4A3E74")) +
    strip.scatter({ count: 28, y: [585, 622], size: [0.5, 0.75] }, (number) =>
      number % 2 ? cluster(oneOf(number, ...gems)) : stone("#7C6CA4", "#403668"),
    ) +
    strip.scatter(
      { count: 9, y: [705, 750], size: [0.7, 1] },
      (number) =>
        ellipse(0, 4, 62, 11, "none", 'stroke="#9CE8FF50" stroke-width="2.5"') +
        (number % 2 ? moved(0, -8, cluster(oneOf(number, ...gems)), 0.6) : "") +
        moved(0, 4, stone("#5C5090", "#2E2858"), 1.3),
    ) +
    strip.scatter({ count: 22, y: [830, 870], size: [0.7, 1.1] }, () => dripstone("#14102C")),
};
