/** What effects and bullets are made of. Each shape fills a box of 100 round (0, 0); what has a direction points to the right. */

import { picturesLike } from "../../../../assets.ts";
import { cream, ink, materials, type Tones } from "../../../../pictures/palette.ts";
import {
  across,
  circle,
  clipped,
  down,
  ellipse,
  line,
  n,
  path,
  rect,
  round,
  svg,
  turned,
} from "../../../../pictures/svg.ts";

/**
 * The three tones are light, main and dark, and the shapes take them by position, so the order
 * matters. `satisfies` checks the tones yet keeps the exact keys, from which Hue is made. A key
 * becomes part of a picture's path and must consist of word characters to match the pattern at the
 * end.
 */
export const hues = {
  gold: ["#FFF6C2", "#FFD04A", "#E08F22"],
  fire: ["#FFE45C", "#FF8A24", "#D8361F"],
  rose: ["#FFD9E8", "#FF6FA5", "#C4174F"],
  violet: ["#F0DCFF", "#B57BF0", "#6A38B4"],
  ice: ["#F2FDFF", "#7FD8FA", "#2F86D0"],
  green: ["#E6FAA8", "#8FD648", "#3F7F2A"],
  wood: materials.wood,
  dust: ["#FFF3D6", "#E6CB9A", "#A87C45"],
  white: ["#FFFFFF", "#F6F1E6", "#B9B4C8"],
  storm: ["#9AA3D6", "#5A619C", "#30345F"],
} satisfies Record<string, Tones>;
export type Hue = keyof typeof hues;

/**
 * With the stroke painted first, the fill covers its inner half. A width of 7 therefore shows as
 * 3.5 outside the shape, and a thick edge does not eat into small forms.
 */
const edge = (colour = ink, width = 7): string =>
  `stroke="${colour}" stroke-width="${width}" stroke-linejoin="round" paint-order="stroke"`;
const inked = (d: string, tones: Tones, width = 7): string => path(d, down(...tones), edge(ink, width));
const gloss = (d: string, width = 4): string => line(d, "#FFFFFFB0", width);
/**
 * The body is drawn once for the upright position and repeated at equal steps: a count of 12 gives
 * one every 30 degrees.
 */
const around = (count: number, body: string): string =>
  Array.from({ length: count }, (_, index) => turned((360 * index) / count, body)).join("");

/** A star whose corners lie at these distances in turn. */
function spikes(corners: number, ...radii: number[]): string {
  // The number of corners should be a multiple of the number of radii, or the pattern breaks where
  // the outline closes. With 10 corners and the radii 44 and 23, tips and notches alternate and
  // make a star of five points.
  const points = Array.from({ length: corners }, (_, index) => {
    const angle = (2 * Math.PI * index) / corners;
    const radius = radii[index % radii.length]!;
    // SVG's y points down, so the minus puts the first corner at the top, and the rest follow
    // clockwise.
    return `${n(Math.sin(angle) * radius)} ${n(-Math.cos(angle) * radius)}`;
  });
  return `M${points.join("L")}Z`;
}

type Ball = readonly [x: number, y: number, radius: number];

/** Balls under one outline, lit from above. */
function billow(balls: readonly Ball[], [light, main]: Tones, outline: string): string {
  // A layer draws all the balls before the next layer begins. Drawn ball by ball, the outline of
  // one would cut across its neighbour. The lift moves a layer up, and half as far to the left.
  const layer = (grown: number, lift: number, fill: string): string =>
    balls.map(([x, y, radius]) => circle(x - lift / 2, y - lift, radius + grown, fill)).join("");
  // Back to front: the outline sticks out by 2, then the main colour, then the light. The light
  // moves 1.5 left and 3 up, about 3.35 in all, and is 3.5 smaller, so it stays within its own
  // ball and leaves a shaded rim, widest at the lower right.
  return layer(2, 0, outline) + layer(0, 0, main) + layer(-3.5, 3, light);
}

/**
 * The tip is at the top, so effects that want a trailing flame have to turn it by 90.
 */
const FLAME =
  "M2 -47Q6 -26 20 -14Q24 -20 24 -27Q40 -6 35 18Q29 46 0 46Q-30 46 -35 18Q-38 0 -24 -17Q-22 -8 -17 -5Q-19 -30 2 -47Z";
/**
 * Used both to draw the cap and to clip its spots, so the two cannot drift apart.
 */
const CAP = "M-46 18Q-48 -34 0 -36Q48 -34 46 18Q44 28 30 26Q0 20 -30 26Q-44 28 -46 18Z";
const SHELL = "M0 -47Q12 -41 26 -34Q46 -20 45 6Q42 44 0 46Q-42 44 -45 6Q-46 -20 -26 -34Q-12 -41 0 -47Z";

/**
 * Each entry returns the markup for one box and knows nothing of its size on screen. Some, such as
 * the acorn, pancake and pan, take no tones and look the same in any hue. They still need one,
 * because the path has a place for it.
 */
export const shapes = {
  // Light
  glow: ([light, main]) => circle(0, 0, 50, round(`${light}F0`, `${main}90 40`, `${main}00`)),
  ring: ([light, main]) =>
    circle(0, 0, 49, round(`${main}00 62`, `${main}90 90`, `${main}00`)) +
    circle(0, 0, 44, "none", `stroke="${light}" stroke-width="3"`),
  rays: ([light, main]) => around(12, path("M8 0L50 -6V6Z", across(light, `${main}B0 45`, `${main}00`))),
  // Clear at the tail and light at the rounded head, so it reads as moving to the right.
  streak: ([light, main]) => path("M-50 0L34 -12Q50 -12 50 0Q50 12 34 12Z", across(`${main}00`, `${main}D0 55`, light)),
  twinkle: ([light, main]) =>
    path("M0 -48Q5 -5 48 0Q5 5 0 48Q-5 5 -48 0Q-5 -5 0 -48Z", round("#FFFFFF", light), edge(main, 5)),
  dot: ([light, main, dark]) => circle(0, 0, 40, down(light, main), edge(dark, 12)),
  // Four radii in turn make long and short spikes alternate. The hue colours only the outer burst;
  // the inner one stays white and yellow.
  pow: ([, main, dark]) =>
    path(spikes(20, 46, 24, 36, 23), round(main, dark), edge(ink, 5)) +
    path(spikes(16, 27, 13, 21, 13), round("#FFFFFF", "#FFE45C")),
  star: (tones) => inked(spikes(10, 44, 23), tones, 9) + gloss("M-20 -10L-8 -12L-2 -25"),
  bolt: ([light, main]) => {
    const bolt = "M-6 -49L-26 -14L-4 -18L-20 16L0 11L-2 49L24 -3L6 2L24 -29L6 -26L20 -49Z";
    return path(bolt, down("#FFFFFF", light), edge(main, 3.5));
  },

  // Weather
  puff: (tones) =>
    billow(
      [
        [-22, 10, 22],
        [22, 12, 22],
        [0, 20, 22],
        [-10, -16, 24],
        [16, -12, 21],
      ],
      tones,
      tones[2],
    ),
  // Built like the puff, but outlined in ink where the puff uses its own dark tone, so it stands
  // out as an object.
  cloud: (tones) =>
    billow(
      [
        [-35, 7, 12],
        [35, 7, 12],
        [-19, -3, 16],
        [19, -3, 15],
        [0, -10, 18],
        [-17, 11, 12],
        [17, 11, 12],
        [0, 10, 14],
        [-10, 3, 13],
        [10, 3, 13],
        [-26, 6, 11],
        [26, 6, 11],
      ],
      tones,
      ink,
    ),
  drop: (tones) =>
    path("M-46 0Q-10 -28 16 -28A28 28 0 0 1 16 28Q-10 28 -46 0Z", down(...tones), edge(tones[2], 7)) +
    gloss("M8 -16Q24 -18 31 -6", 7),
  // The same outline again at 0.56 of the size, moved down by 17, makes the bright core. Its foot
  // comes to about 43, inside the outer foot at 46.
  flame: ([light, main, dark]) =>
    path(FLAME, down(dark, main), edge("#7A2019", 5)) +
    `<g transform="translate(0 17) scale(.56)">${path(FLAME, down(light, "#FFFBE0"))}</g>`,
  // The light half is painted over the upper side of the whole, which gives the crystal two faces.
  shard: ([light, main, dark]) =>
    path("M46 0L14 -17L-44 -9V9L14 17Z", main, edge(dark, 6)) + path("M46 0L14 -17L-44 -9V0Z", light),
  // All the dark arms come before the light ones. Otherwise the edge of one arm would cross the
  // others in the middle. The widths 13 and 7 leave an edge of 3 on each side.
  flake: ([light, , dark]) => {
    const arm = "M0 0V-42M-11 -35L0 -24L11 -35";
    return around(6, line(arm, dark, 13)) + around(6, line(arm, light, 7));
  },
  crack: ([, , dark]) =>
    ellipse(0, 0, 30, 30, `${dark}90`) +
    [10, 75, 140, 200, 255, 310]
      .map((angle) => turned(angle, path("M0 -5L20 -9L28 -1L49 -4L29 7L19 0L0 6Z", "#4B2C1B")))
      .join(""),

  // The forest
  leaf: (tones) =>
    inked("M46 0Q8 -36 -32 -12L-46 0L-32 12Q8 36 46 0Z", tones) +
    line("M-42 0H30M-16 0L-2 -12M-16 0L-2 12M4 0L15 -8M4 0L15 8", tones[2], 3),
  acorn: () =>
    inked("M-10 -27Q30 -30 39 -5L47 0L39 5Q30 30 -10 27Z", ["#FFE0A0", "#E39A44", "#A85F22"]) +
    gloss("M4 -17Q20 -17 28 -8") +
    inked("M-2 -33Q-32 -36 -35 -5L-46 -8V3L-35 5Q-32 36 -2 33Q-9 0 -2 -33Z", ["#C58A4E", "#8A5529", "#5B3417"]) +
    line("M-16 -30Q-23 0 -16 30M-30 -16H-6M-34 0H-7M-30 16H-6", "#5B341799", 3),
  cone: (tones) => {
    const scale = (x: number, y: number): string =>
      path(
        `M${x - 10} ${y - 9}H${x + 10}Q${x + 12} ${y + 7} ${x} ${y + 12}Q${x - 12} ${y + 7} ${x - 10} ${y - 9}Z`,
        down(tones[2], tones[1], tones[0]),
        edge(ink, 3.5),
      );
    // Rows run from the bottom up, and each is centred on 0: the row of four has its scales at
    // -25.5, -8.5, 8.5 and 25.5. Later rows are painted over the tops of earlier ones, so the
    // order makes the overlap.
    const rows = [1, 2, 3, 4, 3, 2].map((count, row) =>
      Array.from({ length: count }, (_, index) => scale((index - (count - 1) / 2) * 17, 35 - row * 12.5)).join(""),
    );
    return (
      line("M0 -34Q0 -44 7 -46", ink, 7) +
      rows.join("") +
      inked("M-2 -36Q-16 -50 -32 -42Q-20 -30 -2 -36Z", materials.green, 3.5)
    );
  },
  // A spot such as the one at -40 with radius 6 reaches the rim, and clipping keeps it inside the
  // cap.
  cap: (tones) =>
    inked(CAP, tones, 4) +
    clipped(
      "cap",
      CAP,
      [
        [-26, -12, 9],
        [6, -22, 8],
        [30, -2, 10],
        [-2, 5, 7],
        [-40, 13, 6],
      ]
        .map(([x, y, radius]) => circle(x!, y!, radius!, cream))
        .join(""),
    ) +
    gloss("M-30 -24Q-22 -30 -10 -31", 2.5),
  // The whole head is drawn twice, first in ink and larger, then in the light tone. A line has two
  // sides and a circle's radius one, hence twice `grown` for the widths: both get a rim of 2.6.
  seed: ([light]) => {
    const hairs = (colour: string, grown: number): string =>
      [-72, -48, -24, 0, 24, 48, 72]
        .map((angle) => turned(angle, line("M0 0V-36", colour, 3.5 + 2 * grown) + circle(0, -36, 8 + grown, colour)))
        .join("") + line("M0 0V30", colour, 3 + 2 * grown);
    return hairs(ink, 2.6) + hairs(light, 0) + ellipse(0, 35, 7, 11, down(...materials.wood), edge(ink, 5));
  },
  // The wings come first, so the body covers their roots. The stripes are drawn too long and cut
  // to the body's outline.
  bee: (tones) => {
    const body = "M-32 10A34 25 0 0 1 36 10A34 25 0 0 1 -32 10Z";
    const wing = (x: number, slant: number): string =>
      turned(slant, ellipse(x, -24, 11, 18, down(...hues.ice.slice(0, 2)), edge(ink, 6)));
    return (
      wing(-2, -28) +
      wing(0, 8) +
      path("M-28 3L-47 11L-28 18Z", ink) +
      inked(body, tones) +
      clipped("bee", body, line("M-15 -16Q-22 10 -15 36M3 -16Q-3 10 3 36", ink, 8)) +
      ellipse(23, 5, 3.6, 5.4, ink) +
      circle(24, 3, 1.5, cream) +
      circle(19, 17, 4.5, "#FF8C6E")
    );
  },
  carrot: (tones) =>
    inked("M0 -48Q14 -20 17 30Q17 44 0 44Q-17 44 -17 30Q-14 -20 0 -48Z", ["#FFC46B", tones[1], "#E2641C"], 4.5) +
    line("M-8 -14H1M12 2H3M-14 16H-3M15 28H6", "#B8480F", 2.5) +
    gloss("M-3 -30Q-8 -16 -9 -4", 2),
  mound: (tones) => inked("M-46 18Q-40 -4 -24 -2Q-16 -18 0 -12Q18 -20 26 -2Q42 -4 46 18Q0 28 -46 18Z", tones, 6),
  // The fill is clear in the middle and gains colour only towards the rim, so what stands inside
  // the shell remains visible.
  shell: ([light, main, dark]) =>
    path(SHELL, round(`${light}00 55`, `${main}A0`), `stroke="${dark}" stroke-width="2.6" stroke-linejoin="round"`) +
    line("M-14 -38Q-42 -14 -34 16Q-30 32 -16 41M14 -38Q42 -14 34 16Q30 32 16 41", `${light}B0`, 1.4) +
    gloss("M-37 -8Q-33 -23 -20 -30", 3),
  // The first ellipse is the pad and the rest are toes, which point up.
  paw: ([light, , dark]) =>
    [
      [0, 18, 25, 20],
      [-33, -8, 10, 13],
      [-13, -28, 10, 14],
      [13, -28, 10, 14],
      [33, -8, 10, 13],
    ]
      .map(([x, y, rx, ry]) => ellipse(x!, y!, rx!, ry!, light, edge(dark, 8)))
      .join(""),

  // The kitchen
  pancake: () =>
    path("M-46 0A46 22 0 0 1 46 0V6A46 22 0 0 1 -46 6Z", "#FFE9B0", edge(ink, 6)) +
    ellipse(0, -1, 42, 18, round("#C9772B", "#EBA94C 75", "#F9D488")) +
    path("M-24 -4Q-16 -15 6 -13Q28 -10 24 2Q20 8 18 20Q13 27 10 20Q8 10 -4 10Q-26 8 -24 -4Z", "#9A4A16") +
    path("M-11 -10L3 -16L14 -10V-3L0 3L-11 -3Z", down("#FFFBD0", "#FFDD55"), edge("#7A3C0C", 2.5)),
  pan: () =>
    rect(-48, -4, 44, 8, 4, down(...materials.wood), edge(ink, 4)) +
    circle(20, 0, 27, down("#8E97AD", "#4A5068"), edge(ink, 4)) +
    circle(20, 0, 21.5, down("#2E3245", "#555C77")) +
    path("M6 -6Q10 -17 22 -14Q36 -14 35 0Q36 14 22 14Q14 18 9 9Q2 4 6 -6Z", cream) +
    circle(21, -1, 7, down("#FFE45C", "#F5A01E")) +
    circle(19, -3.5, 1.8, "#FFFFFF"),

  // Signs
  note: (tones) =>
    inked("M-2 -42Q8 -24 26 -20Q40 -12 30 8Q28 -8 8 -12V24Q6 43 -16 43Q-34 41 -32 27Q-26 10 -2 15Z", tones, 9),
  plus: (tones) => inked("M-13 -40H13V-13H40V13H13V40H-13V13H-40V-13H-13Z", tones, 13),
  arrow: (tones) => inked("M44 0L0 -40V-18H-40V18H0V40Z", tones, 10),
  crescent: ([light, main]) =>
    path(
      "M-14 -48Q34 -34 34 0Q34 34 -14 48Q10 26 10 0Q10 -26 -14 -48Z",
      across(`${main}B0`, `${light} 55`, "#FFFFFF"),
      edge(`${main}C0`, 2.4),
    ),
} satisfies Record<string, (tones: Tones) => string>;
export type Shape = keyof typeof shapes;

export const drawn = (shape: Shape, hue: Hue): string => shapes[shape](hues[hue]);

/** The picture of a shape. */
export const part = (shape: Shape, hue: Hue): string => `battle/effect/${shape}/${hue}`;
export const emoji = (name: string): string => `icon/emoji/${name}`;

/**
 * Own keys only: with a plain `in`, a name like "toString" would count as a shape. The result also
 * narrows a string from the path to a real key.
 */
const isIn = <T extends object>(all: T, key: PropertyKey): key is keyof T => Object.hasOwn(all, key);

// The pattern has to match what `part` writes, so change them together. "battle/effect/leaf/gold"
// draws the leaf in gold, while an unknown shape or hue gives undefined. The box from -50 to 50 is
// mapped onto 128 pixels, and whatever a shape or its edge draws beyond it is cut off.
picturesLike(/^battle\/effect\/(\w+)\/(\w+)$/, (shape, hue) =>
  isIn(shapes, shape) && isIn(hues, hue) ? svg(128, 128, drawn(shape, hue), "-50 -50 100 100") : undefined,
);
