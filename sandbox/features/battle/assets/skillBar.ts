/*
 * Draws the skill bar's trough, its empty and locked sockets, and the rims and marks that lie over
 * a slot. The slot pictures share one size and one centre, so they can be stacked without offsets.
 * Shapes that repeat around a centre are drawn once and copied by rotation.
 */
import { pictures } from "../../../assets.ts";
import { brass, ink } from "../../../pictures/palette.ts";
import { circle, down, inkLine, line, path, rect, round, sliced, svg } from "../../../pictures/svg.ts";

const SLOT = 74;
const MIDDLE = SLOT / 2;

/**
 * Four copies stand at 0, 90, 180 and 270 degrees. A picture of another size has to pass its own
 * centre, as the wheel of 24 units does with 12.
 */
const turned = (count: number, shape: string, middle = MIDDLE): string =>
  Array.from(
    { length: count },
    (_, i) => `<g transform="rotate(${(360 * i) / count} ${middle} ${middle})">${shape}</g>`,
  ).join("");

/**
 * Each disc covers the middle of the one before, so the differences in radius are the ring widths:
 * 2.2 of ink, 3.8 of rim and 1.4 of ink around the ground.
 */
const socket = (rim: string, ground: string) =>
  svg(
    SLOT,
    SLOT,
    circle(MIDDLE, MIDDLE, 35, ink) +
      circle(MIDDLE, MIDDLE, 32.8, rim) +
      circle(MIDDLE, MIDDLE, 29, ink) +
      circle(MIDDLE, MIDDLE, 27.6, ground),
  );

const outline = inkLine(1.8);

pictures({
  "battle/skillBar/trough": () =>
    sliced(
      svg(
        100,
        84,
        rect(0, 2, 100, 82, 41, "#D2955A70") +
          rect(0, 0, 100, 82, 41, ink) +
          rect(2, 2, 96, 78, 39, down("#2A170E", "#46291A")),
      ),
      [42, 41, 42, 41],
    ),
  "battle/skillBar/empty": () => socket(down("#D2955A", "#8A5430"), round("#5A3A26", "#33200F")),
  "battle/skillBar/locked": () => socket(down("#9A8B7A", "#6B5C4E"), round("#5A5048", "#3A322C")),
  // The rims turn once at a cast.
  "battle/skillBar/classRim": () =>
    svg(SLOT, SLOT, turned(4, path("M37 1L42 6.5L37 12L32 6.5Z", down(...brass), outline))),
  "battle/skillBar/rim": () => svg(SLOT, SLOT, turned(2, line("M13.5 17.3A30.7 30.7 0 0 1 24 9.2", "#FFFFFF90", 2))),
  "battle/skillBar/casting": () =>
    svg(SLOT, SLOT, circle(MIDDLE, MIDDLE, 30.5, "#FFF3B870", 'stroke="#FFF8E4" stroke-width="5"')),
  "battle/skillBar/wheel": () =>
    svg(
      24,
      24,
      turned(2, line("M5.6 9.4A7 7 0 0 1 15 5.7", "#4C7626", 2.8) + path("M14.6 1.4L20 8.4L12 9.4Z", "#4C7626"), 12),
    ),
});
