/** What lies on the field: the pickups of plots, and the property balls with the sign of their property. */
import { pictures } from "../../../assets.ts";
import { ink, materials } from "../../../pictures/palette.ts";
import { circle, down, ellipse, line, moved, outlined, path, round, svg } from "../../../pictures/svg.ts";
import { type Hue, hues } from "./effects/shapes.ts";
import { edge, gloss, inked, type Shades, twinkle } from "./heroes/puppet.ts";

const { gold, steel } = materials;

/**
 * Bodies are drawn around (0, 0), which is moved to the middle of the 80 by 80 picture. Two digits
 * of opacity are appended to the hue's colours, so these must be plain six-digit hex; the halo
 * fades to nothing at the rim.
 */
const haloed = (hue: Hue, body: string) =>
  svg(80, 80, moved(40, 40, circle(0, 0, 40, round(`${hues[hue][0]}D0 35`, `${hues[hue][1]}00`)) + body));
/**
 * The twinkles are added outside `outlined`, so they get no dark edge.
 */
const pickup = (hue: Hue, body: string) =>
  haloed(hue, outlined(2.6, body) + twinkle(24, -24, 8, "#FFFFFF") + twinkle(-26, 16, 5, "#FFFFFF"));

const white: Shades = ["#FFFFFF", "#FFF0D0"];
/**
 * The key becomes the end of the picture's name, so renaming one renames the picture. Each entry
 * pairs the hue of ball and halo with the sign, drawn around (0, 0).
 */
const balls = {
  hp: ["rose", inked("M0 13Q-15 3 -14 -5Q-12 -14 -4 -11Q-1 -10 0 -7Q1 -10 4 -11Q12 -14 14 -5Q15 3 0 13Z", white, 2)],
  atk: ["fire", inked("M14 -14L12 -5L0 6L3 10L0 12L-4 8L-10 14L-14 10L-8 4L-12 0L-10 -3L-6 0L5 -12Z", white, 2)],
  def: [
    "ice",
    inked("M0 -14Q6 -10 12 -10Q13 8 0 15Q-13 8 -12 -10Q-6 -10 0 -14Z", white, 2) + line("M0 -9V10", steel[2], 2),
  ],
  speed: ["green", inked("M-14 -11H-7L2 0L-7 11H-14L-5 0ZM-1 -11H6L15 0L6 11H-1L8 0Z", white, 2)],
  other: [
    "violet",
    inked("M0 -15L4.5 -5.5L14.5 -4.5L7 2.5L9 12.5L0 7.5L-9 12.5L-7 2.5L-14.5 -4.5L-4.5 -5.5Z", white, 2),
  ],
} as const;

for (const [name, [hue, sign]] of Object.entries(balls)) {
  pictures({
    // Later parts paint over earlier ones: the disc, then its gloss, then the sign, which the
    // gloss therefore can't veil.
    [`battle/drop/ball_${name}`]: () =>
      haloed(hue, circle(0, 0, 24, down(...hues[hue]), edge(2.6)) + gloss(-10, -16, 8, 3, -30) + sign),
  });
}

pictures({
  "battle/drop/jindan": () =>
    pickup(
      "gold",
      circle(0, 0, 20, down(...gold)) +
        line("M-2 2a4 4 0 1 1 5 3a9 9 0 1 1 4 -15", gold[2], 2.4) +
        ellipse(-9, -11, 5, 3, "#FFFFFFC0"),
    ),
  "battle/drop/yumao": () =>
    pickup(
      "ice",
      line("M-22 26L-10 10", "#F3E3C0", 3.4) +
        path(
          "M-14 16Q-22 -8 2 -20L4 -14L9 -24Q16 -28 22 -28Q24 -12 17 -2L10 -2L13 4Q2 18 -14 16Z",
          down("#FFFFFF", "#9FDDFA"),
        ) +
        line("M-16 18Q0 -6 16 -21", ink, 1.4),
    ),
  "battle/drop/shandian": () =>
    pickup("violet", path("M-2 -28H16L6 -7H19L-10 29L-3 4H-17Z", down("#FFFBD0", "#FFD83A", "#F29A1E"))),
});
