// What grows and lies about in more than one place. Things stand on (0, 0) and have no outline.
import { circle, down, ellipse, line, moved, path, rect, round, times, turned } from "../svg.ts";
import { BOTTOM, type Strip, TOP } from "./Strip.ts";

/**
 * The remainder picks the choice, so consecutive numbers go round in turn: with three choices, 5
 * gives 5 % 3 = 2, the third. Numbers must be whole and not negative, and at least one choice is
 * needed, or the result is undefined in spite of its type.
 */
export const oneOf = <T>(number: number, ...choices: readonly T[]): T => choices[number % choices.length]!;

/**
 * The transparency is appended as two more hex digits, so the colour has to come as # and six
 * digits. The last tone is the same colour at 00, which keeps the rim of the disc from showing.
 */
export const glow = (x: number, y: number, radius: number, colour: string): string =>
  circle(x, y, radius, round(`${colour}88`, `${colour}2C 55`, `${colour}00`));

export const firefly = (x: number, y: number, size = 1): string =>
  circle(x, y, 12 * size, round("#FBFFC8 20", "#F6FF9A66 24", "#F6FF9A00"));

export const twinkle = (colour: string): string => path("M0 -7Q1 -1 7 0Q1 1 0 7Q-1 1 -7 0Q-1 -1 0 -7Z", colour);

/**
 * Multiples of 11, with 0 among them, become twinkles. The others are dots, faint for even numbers
 * and brighter for odd ones.
 */
const star = (number: number): string =>
  number % 11 ? circle(0, 0, 1.4, oneOf(number, "#FFFFFF70", "#FFFFFFC0")) : twinkle("#FFF8D8D0");
/**
 * Above TOP come 24 more stars at fixed places. The remainders spread them without a visible row:
 * index 7 gives 1477 % 1440 = 37 across and 371 % 136 = 99, so TOP - 103.
 */
export const stars = (strip: Strip, bottom: number): string =>
  strip.scatter({ count: 130, y: [TOP, bottom], size: [0.6, 1.3], reach: 8 }, star) +
  times(24, (index) => strip.put((index * 211) % 1440, TOP - 4 - ((index * 53) % 136), star(index), 0.9, 8));

export const cloud = (fill: string): string =>
  path(
    "M-62 0Q-88 0 -88 -20Q-86 -38 -66 -36Q-58 -62 -28 -60Q-4 -80 26 -60Q54 -64 62 -38Q88 -38 90 -18Q90 0 68 0Z",
    fill,
  );

export const bush = (fill: string, light = "#FFFFFF14"): string =>
  path("M-58 10Q-68 -22 -38 -26Q-34 -52 -4 -50Q22 -56 32 -30Q66 -30 60 10Z", fill) +
  line("M-26 -32Q-20 -44 -6 -43M-52 -10Q-50 -18 -42 -19", light, 5);

export const tuft = (fill: string): string => path("M-7 2L-13 -13L-4 -5L-2 -20L4 -5L13 -15L8 2Z", fill);

export const stone = (light: string, dark: string): string =>
  ellipse(2, 0, 30, 6, "#00000022") +
  path("M-25 0Q-28 -14 -14 -22Q2 -30 16 -21Q28 -12 26 0Q0 5 -25 0Z", down(light, dark)) +
  line("M-15 -14Q-8 -21 2 -21", "#FFFFFF50", 3);

export const fern = (colour: string): string =>
  [-52, -26, 0, 26, 52]
    .map((angle) => {
      const leaves = times(6, (index) => {
        // From the lowest pair to the highest, y goes from -22 to -82 and the reach shrinks from
        // 17 to 6, which leaves the tip of the stem at -94 bare.
        const [y, reach] = [-22 - 12 * index, 17 - 2.2 * index];
        return `M${-reach} ${y - reach * 0.8}L0 ${y}L${reach} ${y - reach * 0.8}`;
      });
      // Stem and leaves are one path, turned about the foot that all five fronds share.
      return turned(angle, line(`M0 0V-94${leaves}`, colour, 4));
    })
    .join("");

/**
 * Petals of radius 4.4 sit 5.6 from the middle, so neighbours overlap and a small gap stays
 * inside; the yellow heart is drawn last to close it.
 */
export const flower = (petals: string, stem = "#4C8A34"): string =>
  line("M0 0Q-3 -12 0 -24", stem, 2.6) +
  path("M-1 -6Q6 -16 12 -12Q8 -5 -1 -6Z", stem) +
  moved(0, -27, times(5, (index) => turned(index * 72, circle(0, -5.6, 4.4, petals))) + circle(0, 0, 3.6, "#F8BD3C"));

export const toadstool = (light: string, dark: string): string =>
  path("M-4 -16L-6 0Q0 3 6 0L4 -16Z", down("#D8C4A8", "#FFF3E0")) +
  path("M-18 -14Q-16 -33 0 -33Q16 -33 18 -14Q0 -10 -18 -14Z", down(light, dark)) +
  circle(-7, -22, 3, "#FFFFFFC0") +
  circle(6, -25, 2.4, "#FFFFFFC0") +
  circle(11, -18, 1.8, "#FFFFFFC0");

export const litWindow = (x: number, y: number, radius: number, frame: string): string =>
  glow(x, y, radius * 3, "#FFD25A") +
  circle(x, y, radius, down("#FFF3B8", "#F8BD3C"), `stroke="${frame}" stroke-width="3"`) +
  line(`M${x - radius} ${y}H${x + radius}M${x} ${y - radius}V${y + radius}`, frame, 2);

/**
 * The arc's radius is half the width of 26, so the arch is a half circle with its top at -39.
 */
export const door = (x: number, fill: string): string =>
  path(`M${x - 13} 0V-26A13 13 0 0 1 ${x + 13} -26V0Z`, fill) + rect(x + 5, -19, 3, 3, 1.5, "#FFE08A");

/** The land from the horizon down, and the path on which everybody stands. */
export function land(strip: Strip, soil: readonly string[], [light, dark]: readonly [string, string]): string {
  // Later layers cover earlier ones: the shadow at 521 must come before the edge at 516, or it
  // would darken it. Each pebble likewise has its dark ellipse first, larger and one lower, so
  // that it shows mostly beneath.
  return (
    strip.ridge(426, BOTTOM, 3, 5, down(...soil)) +
    strip.ridge(444, 490, 3, 6, "#14184020") +
    strip.ridge(448, 490, 3, 7, down(light, `${light} 30`, dark)) +
    strip.ridge(521, 489, 4, 6, "#14184020") +
    strip.ridge(516, 489, 4, 5, dark) +
    strip.scatter({ count: 14, y: [462, 504], size: [0.6, 1.3], reach: 20 }, () => ellipse(0, 0, 17, 4, "#00000014")) +
    strip.scatter(
      { count: 22, y: [458, 508], size: [0.6, 1.2], reach: 8 },
      () => ellipse(0, 1, 5, 3, "#14184020") + ellipse(0, 0, 4.6, 2.6, "#FFFFFF58"),
    )
  );
}

/** Water along the foot of the picture, from its bank at `y`. */
export const water = (strip: Strip, y: number, bank: string, tones: readonly string[]): string =>
  strip.ridge(y - 12, BOTTOM, 9, 3, bank) +
  strip.ridge(y + 8, BOTTOM, 7, 4, down(...tones)) +
  strip.scatter({ count: 26, y: [y + 28, y + 190], size: [0.5, 1.3], reach: 40 }, () =>
    line("M-26 0H14M22 0H30", "#FFFFFF48", 3),
  );
