// What monsters wear and carry, in the units of an icon. Hats stand on (0, 0); what is held has its grip there.
import { fluentIcon } from "../../../../pictures/iconSets.ts";
import { brass, ink } from "../../../../pictures/palette.ts";
import { circle, down, ellipse, line, moved, path, rect } from "../../../../pictures/svg.ts";
import { both, thin } from "./faces.ts";

/**
 * When fluentIcon gives nothing back, the result is no markup instead of an error, so a misspelt
 * name can show as a monster without its body.
 */
export const icon = (name: string): string => fluentIcon(name) ?? "";

/**
 * The turn is innermost, so body is rotated about its own (0, 0) before it is placed. To turn
 * something about another point, nest a second put that first brings that point to (0, 0), as
 * potato does with -16. An angle of 0 adds no group.
 */
export const put = (x: number, y: number, body: string, scale = 1, angle = 0): string =>
  moved(x, y, angle ? `<g transform="rotate(${angle})">${body}</g>` : body, scale);

/** A shape with a fine line of its own, since it lies on another. */
export const shape = (d: string, ...tones: readonly string[]): string =>
  path(d, tones.length > 1 ? down(...tones) : tones[0]!, thin);

export const steel = ["#FDFEFF", "#B9CADD", "#7F95B0"];
export const timber = ["#D9A169", "#8A5529"];
const shine = (d: string): string => line(d, "#FFFFFF80", 0.9);
const dome = "M-8 0Q-8 -8 0 -8Q8 -8 8 0Z";
const rim = (width: number, ...tones: readonly string[]): string =>
  rect(-width / 2, -1.2, width, 2.4, 1.2, down(...tones), thin);
/**
 * Follows the curve of dome, and is laid on the four hats built on it, after the dome and before
 * the rim.
 */
const gleam = shine("M-5.4 -3.6Q-4.6 -6 -1.6 -6.4");

/**
 * A rim spans -1.2 to 1.2 and comes after the dome to hide its flat lower edge. Widths are before
 * scaling: the knight's rim of 18 becomes about 22 on the strawberry at 1.22. His nose guard
 * reaches 2.8 below the origin and so hangs down towards the face.
 */
export const hats = {
  crown:
    shape("M-5.4 0L-7 -7.4L-3.2 -4.2L0 -9L3.2 -4.2L7 -7.4L5.4 0Q0 1.4 -5.4 0Z", "#FFF0A6", "#F3BA3F", "#D68C1F") +
    both(circle(-7, -7.6, 1.1, "#FFF0A6", thin) + circle(-3.4, -1.7, 0.7, "#4793D8")) +
    circle(0, -9.2, 1.2, "#FFF0A6", thin) +
    ellipse(0, -2.2, 1.2, 1.5, "#E0304E"),
  soldier: shape(dome, "#9DB86A", "#55703A") + gleam + rim(19, "#7E9A52", "#4A6232") + circle(-1, -4, 1.3, "#FFE08A"),
  saucepan:
    shape("M6 -2.6H15V-.6H6Z", ...timber) +
    shape("M-6.6 0V-5Q-6.6 -6.6 -5 -6.6H5Q6.6 -6.6 6.6 -5V0Z", ...steel) +
    rim(15.6, ...steel),
  knight:
    shape("M0 -7Q0 -14 7 -13Q11 -12 11 -7Q7 -10 3 -6Z", "#A6DEFF", "#3D83C6") +
    shape(dome, ...steel) +
    gleam +
    rim(18, ...brass) +
    shape("M-1 -8.6H1V1.6L0 2.8L-1 1.6Z", ...brass),
  viking:
    both(shape("M-6 -5Q-10 -5 -10.6 -11Q-15 -3 -7.4 -1.4Z", "#FFFDF4", "#DCC08C")) +
    shape(dome, ...steel) +
    gleam +
    rim(18, ...timber) +
    [-5, 0, 5].map((x) => circle(x, 0, 0.6, brass[0])).join(""),
  miner:
    shape(dome, "#FFE98F", "#F0A020") +
    gleam +
    rim(20, "#F8BD3C", "#C67D1B") +
    circle(-2.6, -4, 2.7, "#7F95B0", thin) +
    circle(-2.8, -4, 1.8, "#FFFFE0"),
  wizard:
    shape("M-5.6 0Q-3 -8 1 -12Q5 -14 8.6 -10Q4 -10.6 3.8 -7L5.6 0Z", "#5C6ED0", "#2F3A86") +
    shape("M-5.2 -1L-4.4 -3.2H4.8L5.4 -1Z", ...brass) +
    rim(19, "#5C6ED0", "#2F3A86") +
    circle(0.4, -6.4, 0.9, "#FFE08A"),
  top:
    shape("M-4.6 0L-5.4 -9H5.4L4.6 0Z", "#5A5068", "#2E2838") +
    shape("M-4.7 -1L-4.9 -3.4H4.9L4.7 -1Z", "#DF5A3C") +
    rim(15, "#5A5068", "#2E2838") +
    shine("M-3.4 -7.6V-5"),
  night:
    shape("M-7 0Q-6 -9 2 -9Q10 -9 12.6 -1L10.6 -.4Q9 -4 6.4 -4.4L7 0Z", "#A6DEFF", "#4793D8") +
    line("M-4.4 -4.6Q0 -5.4 5.6 -3.6M0 -8Q4 -7.6 7 -6.4", "#FFFFFFB0", 1.1) +
    rim(16, "#FFFFFF", "#DCE8F2") +
    circle(11.8, 0.6, 2, "#FFFFFF", thin),
  bobble:
    circle(0, -8.6, 2.2, "#FFFFFF", thin) +
    shape("M-6.4 0Q-6.4 -7.4 0 -7.4Q6.4 -7.4 6.4 0Z", "#FF8F78", "#D03A2A") +
    line("M-5 -3.4L-3 -4.8L-1 -3.4L1 -4.8L3 -3.4L5 -4.6", "#FFF3E6", 0.8) +
    rim(14.6, "#FFFFFF", "#DCE8F2"),
  cowboy:
    shape("M-5.4 0L-4.6 -6.6Q-2.4 -8 0 -6.4Q2.4 -8 4.6 -6.6L5.4 0Z", "#D9A169", "#A5673A") +
    shape("M-5.3 -.6L-5.1 -2.4H5.1L5.3 -.6Z", "#6B3D1E") +
    shape("M-11.6 -3.4Q-8 -.4 0 -.8Q8 -.4 11.6 -3.4Q11 2 0 1.8Q-11 2 -11.6 -3.4Z", ...timber),
};

/**
 * One half, from the middle at (0, 0) outwards; both supplies the other. With a single colour,
 * shape uses it as the plain fill.
 */
export const moustache = (colour: string): string =>
  both(shape("M0 0Q-2.6 -1.4 -4.4 .4Q-5.8 1.2 -6.8 -.4Q-6.8 3.2 -3.4 2.9Q-1 2.6 0 1.2Z", colour));
/**
 * (0, 0) is the middle of the lens, so it is placed on an eye and not at the face's own point. The
 * glass has a hex alpha of 50, about a third, and lets the eye show through.
 */
export const monocle =
  circle(0, 0, 3.3, "#CFEFFF50", `stroke="${brass[1]}" stroke-width=".9"`) +
  line("M2.6 2.2Q4.6 5 3.4 8", brass[1], 0.5);
/**
 * The knot is last because the two halves meet in a point there.
 */
export const bowTie = (colour: string): string =>
  both(shape("M0 0L-3.8 -2V2Z", colour)) + circle(0, 0, 1, colour, thin);
export const star = shape("M0 -3L.9 -1.1L3 -.9L1.4 .6L1.8 2.7L0 1.6L-1.8 2.7L-1.4 .6L-3 -.9L-.9 -1.1Z", ...brass);
/**
 * The strap passes close to (0, 0), and the patch is drawn over it. Its long arm goes left across
 * the face, which suits an eye on the right, as on the pineapple.
 */
export const eyePatch = line("M-10 -3.4L5.6 1.6", ink, 0.8) + ellipse(0, 0.2, 2.9, 3.1, "#3A2A30", thin);
/**
 * The tails are on the right only, behind a head that looks left, and come first so that the band
 * covers their root. They add 6.4: a width of 21 ends at 10.5 + 6.4 = 16.9 from the middle.
 */
export const headband = (width: number, colour: string): string =>
  shape(`M${width / 2} 0L${width / 2 + 6} -3.4L${width / 2 + 4.6} 0L${width / 2 + 6.4} 2.6Z`, colour) +
  rect(-width / 2, -1.3, width, 2.6, 1, colour, thin);

/**
 * The lower end stays 4 below the grip and length grows upwards: shaft(7) tops out at -3, where
 * the sword's blade begins, and shaft(17) at -13.
 */
const shaft = (length: number, ...tones: readonly string[]): string =>
  rect(-0.8, 4 - length, 1.6, length, 0.8, down(...tones));

/**
 * The hand is drawn over (0, 0) later and hides what lies within 2 of it. On sword and sabre the
 * guard comes last, to cover the joint of blade and handle. The tomato is 32 * 0.28, about 9 wide,
 * so -4.6 and -9 centre it over the grip and rest it on the hand.
 */
export const held = {
  sword:
    path("M-1.7 -3V-14L0 -17L1.7 -14V-3Z", down(...steel)) +
    line("M0 -4V-13.6", "#7F95B0", 0.5) +
    shaft(7, ...timber) +
    rect(-3.6, -3.8, 7.2, 1.7, 0.8, down(...brass), thin),
  sabre:
    path("M-1.2 -3Q-3.6 -11 1.6 -17Q1 -13 2.8 -11Q1.4 -7 1.6 -3Z", down(...steel)) +
    shaft(7, ...timber) +
    rect(-3.2, -3.8, 6.4, 1.7, 0.8, down(...brass), thin),
  fork: shaft(17, ...steel) + line("M-2.3 -18V-14Q0 -10.6 2.3 -14V-18M0 -18V-12", "#DCE6F2", 1.2),
  spoon: shaft(15, ...steel) + ellipse(0, -14, 2.9, 4, down(...steel)) + shine("M-1.2 -15.6Q-1.6 -14 -1 -12.6"),
  club: path("M-.9 4L-3.2 -12Q0 -17 3.2 -12L.9 4Z", down(...timber)) + line("M-1 -11V-8M1 -7V-4", "#5B3417", 0.6),
  axe: shaft(19, ...timber) + shape("M1.4 -13H-2Q-4 -13.4 -5 -16Q-8.6 -11 -5 -6Q-4 -9 -2 -9.4H1.4Z", ...steel),
  pick: shaft(18, ...timber) + shape("M-7 -10Q0 -18 7 -10Q0 -13.4 -7 -10Z", ...steel),
  wand: shaft(16, ...timber) + circle(0, -13.6, 2.7, down("#F3E0FF", "#9560D6")) + circle(-0.8, -14.4, 0.8, "#FFFFFF"),
  sceptre:
    shaft(17, ...brass) +
    circle(0, -14, 2.8, down("#A6DEFF", "#2A7DD0")) +
    rect(-2.2, -12, 4.4, 1.5, 0.7, brass[0], thin) +
    circle(-0.9, -15, 0.8, "#FFFFFF"),
  dipper:
    shaft(15, ...timber) +
    [-15.6, -13.6, -11.6]
      .map((y, index) => rect(index === 1 ? -3 : -2.3, y, index === 1 ? 6 : 4.6, 2, 1, "#F8BD3C", thin))
      .join(""),
  cane: line("M0 6V-8Q0 -11.4 -2.6 -11.4Q-4.8 -11.4 -4.8 -9", "#B9824C", 1.6),
  lantern:
    line("M0 3V-13Q0 -15 -4 -14V-12", "#B9824C", 1.2) +
    rect(-6.6, -12, 5.2, 6.4, 2, down("#E8FFE8", "#6FE0B0"), thin) +
    ellipse(-4, -8.6, 1, 1.7, "#FFFFFF"),
  coin:
    circle(-0.6, -4.4, 3.8, down(...brass)) + circle(-0.6, -4.4, 2.4, "none", `stroke="${brass[2]}" stroke-width=".6"`),
  fan:
    path("M0 0L-7.6 -7Q0 -14.6 7.6 -7Z", down("#FFD1E0", "#E8608E")) +
    line("M0 0L-4 -9.4M0 0V-10.4M0 0L4 -9.4", "#A83060", 0.5),
  tomato: moved(-4.6, -9, icon("tomato"), 0.28),
};

/** It hangs from the shoulders at (0, 0). */
export const cape = (...tones: readonly string[]): string =>
  path("M-7 0Q-10 6 -10 12Q0 13.6 6 12.4Q10 14 12.6 11.6Q15.6 12 17.4 9.6Q12 6 8 0Z", down(...tones)) +
  line("M-9.4 11.6Q0 13.2 6 12Q10 13.6 12.6 11.2Q15 11.6 16.6 9.6", "#FFF8E4", 1.5);

/** The far wing and the near one, from their root at (0, 0). */
export const wings = {
  clear: [-12, 32]
    .map((angle) =>
      put(0, 0, ellipse(0, -7, 3.8, 7, down("#FFFFFF", "#B5E6FF"), thin) + line("M0 -2V-10", "#7FB8E0", 0.5), 1, angle),
    )
    .join(""),
  bat: both(
    path("M-4 -2Q-10 -10 -18.6 -7Q-16 -3.4 -17.4 1Q-14 -.6 -12.6 3Q-9.6 1 -6 5Z", down("#8E74BC", "#4E3A7C")) +
      line("M-6 -2L-16.6 0M-6 -2L-12.4 2", "#3A2A60", 0.5),
  ),
};
