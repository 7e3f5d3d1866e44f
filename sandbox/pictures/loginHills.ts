// What lies behind the expedition in the login picture.
import { circle, moved, path, rect } from "./svg.ts";

/**
 * Moved down by 346 in dusk, the height of 560 comes to 906, well below the edge of the ground
 * that loginPlace paints later, so no stem's foot shows.
 */
const [width, height] = [720, 560];

function giantMushroom(x: number, top: number, size: number, colour: string): string {
  const stem = path(
    `M${x - size * 0.13} ${top}Q${x - size * 0.1} ${height * 0.6} ${x - size * 0.2} ${height}H${x + size * 0.2}Q${x + size * 0.1} ${height * 0.6} ${x + size * 0.13} ${top}Z`,
    colour,
    'opacity=".8"',
  );
  const cap = path(
    `M${x - size * 0.62} ${top + 6}Q${x - size * 0.55} ${top - size * 0.5} ${x} ${top - size * 0.52}Q${x + size * 0.55} ${top - size * 0.5} ${x + size * 0.62} ${top + 6}Q${x} ${top - size * 0.1} ${x - size * 0.62} ${top + 6}Z`,
    colour,
  );
  const shine = path(
    `M${x - size * 0.42} ${top - size * 0.2}Q${x - size * 0.3} ${top - size * 0.42} ${x - size * 0.02} ${top - size * 0.44}`,
    "none",
    `stroke="#FFFFFF" stroke-opacity=".14" stroke-width="${size * 0.06}" stroke-linecap="round"`,
  );
  return stem + cap + shine;
}

/**
 * The nine sizes stand 80 apart, the first at 40, and the band from top + 30 on closes the gaps
 * between them. A circle of 34 reaches about 14 above top, and a larger one stands out higher.
 */
const bushes = (top: number, colour: string, sizes: readonly number[]): string =>
  sizes
    .map((size, index) => circle((index + 0.5) * (width / sizes.length), top + 34 - size * 0.4, size, colour))
    .join("") + rect(0, top + 30, width, height - top, 0, colour);

export function tufts(y: number, colour: string, count: number): string {
  const blades = Array.from({ length: count }, (_, index) => {
    // Steps of the golden ratio spread any count of tufts evenly and without chance, so the
    // picture stays the same. Index 1 falls on 0.618 × 680 + 20, about 440, with a size of 16.
    const x = ((index * 0.618034) % 1) * (width - 40) + 20;
    const size = 9 + ((index * 7) % 9);
    // The middle blade is the highest, at size + 7 above y.
    return `M${x.toFixed(0)} ${y}l-7 ${-size}l6 ${size - 4}l1 ${-size - 3}l4 ${size + 1}l7 ${-size + 3}l-5 ${size}Z`;
  });
  return path(blades.join(""), colour);
}

function stars(bottom: number): string {
  return Array.from({ length: 34 }, (_, index) => {
    const [x, y] = [((index * 0.618034) % 1) * width, ((index * 0.381966 * 1.7) % 1) * bottom];
    return circle(x, y, index % 5 ? 1.1 : 1.8, "#FFFFFF", `opacity="${index % 3 ? 0.45 : 0.8}"`);
  }).join("");
}

/**
 * The opacity is on the group, so inSight keeps each cloud whole and doesn't gather its path with
 * other white ones.
 */
const cloud = (x: number, y: number, size: number, opacity: number): string =>
  moved(
    x,
    y,
    `<g opacity="${opacity}">${path("M0 40Q-26 40 -26 20Q-24 2 -4 4Q4 -22 34 -20Q58 -40 88 -20Q116 -24 124 2Q150 2 152 22Q152 40 130 40Z", "#FFFFFF")}</g>`,
    size,
  );

/** The hills, bushes and clouds of the login picture. */
export function dusk(): string {
  const hills =
    path("M0 660Q120 600 250 650T520 640T720 650V900H0Z", "#9A6A9C") +
    path("M0 700Q180 650 380 700T720 690V900H0Z", "#6E7FA0") +
    path("M0 744Q160 700 360 736T720 726V900H0Z", "#5F9A72");
  const clouds = [
    [18, 390, 1.3],
    [226, 452, 0.7],
    [530, 362, 1.1],
    [560, 500, 1.3],
    [-40, 540, 0.9],
  ];
  // Painted from far to near: the hills hide the lower stems, and the bushes start from 398 + 346
  // = 744, level with the left end of the nearest hill.
  return (
    stars(300) +
    clouds.map(([x, y, size]) => cloud(x!, y!, size!, 0.24)).join("") +
    moved(0, 346, giantMushroom(300, 300, 88, "#8E7FB4") + giantMushroom(566, 296, 116, "#8E7FB4")) +
    hills +
    moved(0, 346, bushes(398, "#4C8A62", [34, 46, 30, 52, 38, 44, 32, 50, 36]))
  );
}
