// Faces in the units of an icon, whose box is 32. They look left, and (0, 0) lies between their eyes.
import { ink } from "../../../../pictures/palette.ts";
import { circle, ellipse, inkLine, line, path } from "../../../../pictures/svg.ts";

export const thin = inkLine(0.7);
/**
 * Mirrors about x = 0, so the half has to be drawn around that axis and moved into place
 * afterwards.
 */
export const both = (left: string): string => `${left}<g transform="scale(-1 1)">${left}</g>`;
/**
 * Shifts the eyes instead of mirroring them; mirrored pupils would look in opposite directions.
 */
const eachEye = (draw: (x: number) => string): string => draw(-3.1) + draw(3.1);

/**
 * Pupil and highlight sit left of the middle, which gives the look to the left. For the eye at 3.1
 * the pupil is at 2.3.
 */
const open = eachEye(
  (x) => ellipse(x, 0, 2.5, 3, "#FFFFFF", thin) + circle(x - 0.8, 0.5, 1.4, ink) + circle(x - 1.2, 0, 0.45, "#FFFFFF"),
);
/**
 * The upper half of the eye, with the same radii of 2.5 and 3, so it fits the white exactly. It
 * must follow open to cover the top of the pupil.
 */
const lids = (colour: string): string => eachEye((x) => path(`M${x - 2.5} 0A2.5 3 0 0 1 ${x + 2.5} 0Z`, colour, thin));

/**
 * The raised pair is drawn in one piece because its two brows differ, and mirroring would make
 * them alike.
 */
const brows = {
  cross: both(line("M-6 -4.4L-1 -2.4", ink, 1.4)),
  sad: both(line("M-5.8 -2.9L-1.6 -4.6", ink, 1.2)),
  raised: line("M-5.6 -3.6L-1.2 -2.8M1.4 -4.6Q3.6 -6.2 5.8 -4.4", ink, 1.2),
};
const mouths = {
  down: line("M-2 6Q0 4.2 2 6", ink, 1.1),
  smirk: line("M-2.4 4.9Q.4 6.4 2.6 4.2", ink, 1.1),
  shout: path("M-2.8 7.4Q-2.8 3.8 0 3.8Q2.8 3.8 2.8 7.4Z", "#6B1A1A", thin) + ellipse(0, 6.6, 1.5, 0.7, "#FF8C8C"),
  teeth:
    path("M-3.2 4.2H3.2Q3.8 5.5 3.2 6.8H-3.2Q-3.8 5.5 -3.2 4.2Z", "#FFFFFF", thin) +
    line("M-1.1 4.3V6.7M1.1 4.3V6.7", ink, 0.5),
  fangs:
    both(path("M-2.3 4.7L-1.5 7L-.7 4.9Z", "#FFFFFF", `stroke="${ink}" stroke-width=".4"`)) +
    line("M-3 4.5Q0 5.3 3 4.5", ink, 1),
  small: ellipse(-0.3, 5.3, 1.1, 1.3, "#6B1A1A", thin),
};
/**
 * Half transparent, so they tint whatever colour the body has.
 */
const cheeks = both(ellipse(-6, 3.6, 1.7, 1.1, "#FF6E6E80"));
const tears = both(path("M-4.6 2.6Q-7 6.4 -5.2 7.4Q-3 7.6 -4.6 2.6Z", "#8FDBFF", `stroke="#2A5DA0" stroke-width=".4"`));
const lashes = both(line("M-5.5 -.2L-7.1 -1.2M-5.2 -1.3L-6.4 -2.6", ink, 0.7));

/** The eyes blink, the rest stays. */
export interface Face {
  /**
   * Holds lids and lashes as well, so that they move with the blink.
   */
  readonly eyes: string;
  /**
   * Brows, mouth, cheeks and tears, which must not be squeezed with the eyes.
   */
  readonly rest: string;
}

/**
 * The check against Face keeps the exact keys, so a misspelt face is an error where it is used. In
 * the eyes the order counts: lids over the open eye, lashes last.
 */
export const faces = {
  cross: { eyes: open, rest: brows.cross + mouths.down },
  huffy: { eyes: open, rest: cheeks + brows.cross + mouths.down },
  shouting: { eyes: open, rest: brows.cross + mouths.shout },
  grim: { eyes: open, rest: brows.cross + mouths.teeth },
  sly: { eyes: open, rest: brows.raised + mouths.smirk },
  weeping: { eyes: open, rest: tears + brows.sad + mouths.down },
  worried: { eyes: open, rest: cheeks + brows.sad + mouths.small },
  /** For who has a beak or a moustache. */
  glaring: { eyes: open, rest: brows.cross },
  sleepy: { eyes: open + lids("#B8CC78"), rest: mouths.small },
  sleepless: { eyes: open + lids("#8E74BC"), rest: mouths.fangs },
  smug: { eyes: open + lids("#F0903C"), rest: mouths.fangs },
  haughty: { eyes: open + lids("#C9A0F0") + lashes, rest: cheeks + mouths.smirk },
} satisfies Record<string, Face>;
