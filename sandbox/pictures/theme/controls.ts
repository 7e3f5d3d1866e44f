/** What fingers touch and what moves: buttons, tabs, switches, sliders, bars and badges. */
import { berry, brass, cream, ink, moss, night, shadow, type Tones } from "../palette.ts";
import { circle, down, ellipse, inkLine, line, path, rect } from "../svg.ts";
import { type Box, type DrawnPiece, nested, rim } from "./piece.ts";

/**
 * A paint is plain text naming its own gradient, so one constant can serve many bodies. The
 * gradient itself is written by `svg` for a body that mentions it.
 */
const brassDown = down(...brass);

interface Face {
  /**
   * Light, main and deep, from top to bottom; `button` unpacks them by position, so their order
   * matters.
   */
  face: Tones;
  /**
   * The colour of the layer under the face. It shows as a strip below it, because the face ends
   * earlier than the box.
   */
  lip: string;
}

/**
 * `satisfies` checks the shape but keeps the literal keys, from which the button names are
 * derived. A face added here gets its three sizes and their types without further work.
 */
const faces = {
  Gold: { face: ["#FFE98F", "#F8BD3C", "#E08F22"], lip: "#9C5312" },
  Green: { face: ["#CDEB7C", "#83B943", "#5B8E2C"], lip: "#35591B" },
  Red: { face: ["#FFA987", "#DF5A3C", "#B93A28"], lip: "#7A2019" },
  Grey: { face: ["#E4DBCF", "#B3A797", "#8F8374"], lip: "#5C5246" },
  Wood: { face: ["#D59A5F", "#A2653A", "#7C4827"], lip: "#482814" },
} satisfies Record<string, Face>;

/** The last 3 of the height are the shadow. Labels stand in the middle of the face, 0.045 × height above the centre. */
function button(height: number, { face: [light, main, deep], lip }: Face): DrawnPiece {
  // The width is a starting size for a sliced picture: two ends that keep their shape and a plain
  // middle to pull.
  const width = height * 2;
  // The cap of 18 holds up to a height of 90: 54 gives 16.2 and 70 gives 18 instead of 21. Above
  // that the corner is a fixed 30, so 100 does not look too square.
  const radius = height > 90 ? 30 : Math.min(18, 0.3 * height);
  const box: Box = [0, 0, width, height - 3, radius];
  // The face stops 0.09 × height before the lip does. At 70 the box is 67 high, the lip runs from
  // 3 to 64 and the face from 3 to 57.7, which leaves 6.3 of lip in sight.
  const faceBox: Box = [3, 3, width - 6, height - 9 - 0.09 * height, radius - 3];
  // The streak takes the upper 36% of the face, 19.7 at height 70. Its corner radius is held to
  // half of that, since a larger one could not be drawn as asked.
  const gloss = faceBox[3] * 0.36;
  const body =
    rect(1, 5, width - 2, height - 5, radius, `${shadow}66`) +
    nested(box, [0, ink], [3, lip]) +
    nested(faceBox, [0, down(light, `${main} 42`, deep)]) +
    rect(7, 6.5, width - 14, gloss, Math.min(radius - 5, gloss / 2), down("#FFFFFF8C", "#FFFFFF14")) +
    rim(faceBox, 0.8, "#FFFFFF61", 2);
  // The kept borders have to clear the corners, or pulling would bend them. At height 70 the sides
  // are 18 + 6 = 24.
  const side = Math.ceil(radius) + 6;
  // The streak begins at 6.5, so the top border must reach past its end: at height 70 it ends at
  // 26.2 and the border is 29. With 28 at the bottom, 13 of the height remain to be pulled.
  const top = Math.ceil(gloss) + 9;
  return { width, height, slice: [side, top, side, Math.ceil(radius + 0.09 * height) + 3], body };
}

type FaceName = keyof typeof faces;
/**
 * The middle size has no suffix: `buttonGold`, beside `buttonGoldSmall` and `buttonGoldHuge`.
 */
type ButtonName = `button${FaceName}${"" | "Small" | "Huge"}`;

/**
 * `Object.fromEntries` forgets the literal keys, so the cast restores them. The compiler does not
 * compare the two, so the suffixes here and in `ButtonName` have to be changed together.
 */
const buttons = Object.fromEntries(
  Object.entries(faces).flatMap(([name, face]) => [
    [`button${name}Small`, button(54, face)],
    [`button${name}`, button(70, face)],
    [`button${name}Huge`, button(100, face)],
  ]),
) as Record<ButtonName, DrawnPiece>;

/**
 * A corner radius of half the size turns the rounded box into a circle. Each layer is an inset
 * with its paint, the outermost first.
 */
const disc = (size: number, ...layers: [number, string][]): string => nested([0, 0, size, size, size / 2], ...layers);

const gloss = (size: number): string => ellipse(size / 2, size * 0.3, size * 0.28, size * 0.13, "#FFFFFF50");

/**
 * The sign comes last, so the gloss lies beneath it and does not pale it.
 */
const roundButton = (size: number, ground: Tones, sign: string): DrawnPiece => ({
  width: size,
  height: size,
  body: disc(size, [0, ink], [2.5, down(...ground)]) + gloss(size) + sign,
});

const tab = ((): DrawnPiece => {
  // The inset moves the left, right and upper edges, but the foot stays at 52 for each layer. So
  // the ink shows round three sides and the tab stands open at the bottom.
  const shape = (inset: number, radius: number) =>
    `M${inset} 52V${radius + inset}Q${inset} ${inset} ${radius + inset} ${inset}H${100 - radius - inset}Q${100 - inset} ${inset} ${100 - inset} ${radius + inset}V52Z`;
  const body =
    path(shape(0, 14), ink) +
    path(shape(2.5, 12), down("#B87746", "#A5683A 12", "#6B3D20")) +
    line("M9 46V16Q9 8 17 8H83Q91 8 91 16V46", "#F0BC8055", 2);
  return { width: 100, height: 52, slice: [24, 24, 24, 12], body };
})();

/**
 * It is 6 higher than `tab`, with a gold band between two ink lines. All four layers run down to
 * 58, so no line closes the foot against what lies below.
 */
const tabSelected = ((): DrawnPiece => {
  const shape = (inset: number, radius: number) =>
    `M${inset} 58V${radius + inset}Q${inset} ${inset} ${radius + inset} ${inset}H${100 - radius - inset}Q${100 - inset} ${inset} ${100 - inset} ${radius + inset}V58Z`;
  const body =
    path(shape(0, 14), ink) +
    path(shape(2, 13), down("#FFE08A", "#E8A935 60", "#C98A28")) +
    path(shape(5.5, 10), ink) +
    path(shape(7, 9), down("#FFFDF2", "#F8EACB"));
  return { width: 100, height: 58, slice: [24, 24, 24, 12], body };
})();

/**
 * The ends are half circles and are kept whole, while the middle is pulled. A bar of 20 is 40 wide
 * with borders of 10 and 9, which leaves 20 × 2 to pull.
 */
const bar = (height: number, ...colours: readonly string[]): DrawnPiece => ({
  width: height + 20,
  height,
  slice: [height / 2, height / 2 - 1, height / 2, height / 2 - 1],
  body: nested([0, 0, height + 20, height, height / 2], [0, ink], [2, down(...colours)]),
});

/** Lies inside the track, 2 from its edges. */
function fill(trackHeight: number, [light, main, dark]: Tones): DrawnPiece {
  // The 4 are twice the track's 2 of ink. For a track of 20 the fill is 16 high and 36 wide, and
  // its radius of 8 follows the track's inner edge, 10 − 2.
  const height = trackHeight - 4;
  const width = height + 20;
  // Measured in parts of the height, so that the streak stays clear of the round ends in each
  // size. Its radius is half its own height.
  const streak = rect(height * 0.3, height * 0.14, width - height * 0.6, height * 0.22, height * 0.11, "#FFFFFF80");
  return {
    width,
    height,
    slice: [height / 2, height / 2 - 1, height / 2, height / 2 - 1],
    body: rect(0, 0, width, height, height / 2, down(light, `${main} 45`, dark)) + streak,
  };
}

const fills = {
  Hp: ["#FFB49A", "#E5482F", "#A3231C"],
  Experience: ["#CFF27E", "#7DBB37", "#4B7C22"],
  Time: ["#FFE38A", "#F39A27", "#B8560F"],
  Blue: ["#B5EBFF", "#46A2E0", "#2565A6"],
} satisfies Record<string, Tones>;

/**
 * The heights 10, 20 and 26 are those of the tracks `barSmall`, `bar` and `barLarge`. Change them
 * on both sides, or a fill no longer fits its track.
 */
const barFills = Object.fromEntries(
  Object.entries(fills).flatMap(([name, tones]) => [
    [`fill${name}Small`, fill(10, tones)],
    [`fill${name}`, fill(20, tones)],
    [`fill${name}Large`, fill(26, tones)],
  ]),
) as Record<`fill${keyof typeof fills}${"" | "Small" | "Large"}`, DrawnPiece>;

/**
 * The dark band at the top fades to nothing and makes the box look hollow, so that the knob seems
 * to lie in it.
 */
const switchBox = (...colours: readonly string[]): DrawnPiece => ({
  width: 68,
  height: 34,
  body:
    nested([0, 0, 68, 34, 17], [0, ink], [2.5, down(...colours)]) +
    rect(9, 4, 50, 7, 3.5, down("#00000038", "#00000000")),
});

/**
 * Drawn about zero, from −7 to 7 across and from −8 to 5 down, so whoever uses it must move it
 * into place. Its middle is 1.5 above zero, which is why the knob sets it at 19.4 and not at 18.
 */
const heart = "M0 5Q-7 0 -7 -4Q-7 -8 -3.6 -8Q-1 -8 0 -5Q1 -8 3.6 -8Q7 -8 7 -4Q7 0 0 5Z";

const knob: DrawnPiece = {
  width: 36,
  height: 36,
  body:
    disc(36, [0, ink], [2.5, brassDown], [7, "#C98A28"], [8, down("#FFFDF2", "#F3E3C0")]) +
    `<g transform="translate(18 19.4) scale(.72)">${path(heart, "#E8A93590")}</g>`,
};

/**
 * A badge as wide as it is high gets no slice, because its two ends already use up the whole
 * width. At 30 × 24 the borders are 12 and 11, which leaves 6 × 2 to pull.
 */
const badge = (width: number, size: number): DrawnPiece => {
  const box: Box = [0, 0, width, size, size / 2];
  const body =
    nested(box, [0, ink], [2, cream], [3.6, down("#FF8068", "#DB2F22")]) +
    rect(size * 0.32, size * 0.24, width - size * 0.64, size * 0.17, size * 0.08, "#FFFFFF70");
  const slice = [size / 2, size / 2 - 1, size / 2, size / 2 - 1] as const;
  return { width, height: size, body, ...(width > size && { slice }) };
};

/**
 * `d` has to be drawn about zero, as it is scaled before it is moved to the centre. The cream line
 * over the wider ink one leaves 2.2 of ink at each side; the scale applies to that too, so it is
 * about 2.6 at 1.2.
 */
const sign = (d: string, centre: number, scale: number) =>
  `<g transform="translate(${centre} ${centre}) scale(${scale})">${line(d, ink, 9)}${line(d, cream, 4.6)}</g>`;
const plus = "M-7 0H7M0 -7V7";
/**
 * Drawn in the 48 × 48 space of `help`, not about zero. The last stroke is 0.1 long, and its round
 * caps make the dot.
 */
const question = "M18.6 19.6Q19 14.4 24.2 14.4Q29.6 14.6 29.6 19.2Q29.6 22 26.4 23.8Q24 25.2 24 27M24 33.6V33.7";

/**
 * The shadow circle sits 2 lower than the disc and ends at 60, the height of `close`. Enlarged by
 * 1.1 this is 63.8 × 66, so `exit` has to grow along with any change here.
 */
const cross =
  circle(29, 31, 29, `${shadow}70`) +
  disc(58, [0, ink], [2.5, brassDown], [6.5, ink], [8.5, down("#FF9D7C", "#DF5A3C 40", "#B93A28")]) +
  ellipse(29, 18, 14, 6, "#FFFFFF48") +
  line("M21 21L37 37M37 21L21 37", "#641A14", 10) +
  line("M21 21L37 37M37 21L21 37", cream, 5.5);

/**
 * The bodies are built once, when the module loads, so the constants they use must stand above
 * this object. A sign's centre is half the size of its round button, and `sliderFill` takes the
 * same 16 as `sliderTrack`.
 */
export const controls = {
  ...buttons,
  close: { width: 58, height: 60, body: cross } as DrawnPiece,
  /** The way out of a place. An enlarged `close` would be blurred. */
  exit: { width: 64, height: 66, body: `<g transform="scale(1.1)">${cross}</g>` } as DrawnPiece,
  help: {
    width: 48,
    height: 50,
    body:
      circle(24, 26, 24, `${shadow}70`) +
      disc(48, [0, ink], [2.2, brassDown], [5.6, ink], [7.4, down("#8CCBF7", "#3E97DC 40", "#2565A6")]) +
      ellipse(24, 15, 11, 4.6, "#FFFFFF48") +
      line(question, "#173F70", 8) +
      line(question, cream, 4.2),
  } as DrawnPiece,
  dropDown: {
    width: 64,
    height: 48,
    slice: [14, 14, 14, 14],
    body: nested([0, 0, 64, 48, 13], [0, ink], [2, brassDown], [4.2, ink], [5.4, down(night[0], night[1])]),
  } as DrawnPiece,
  optionChosen: {
    width: 64,
    height: 43,
    slice: [10, 10, 10, 10],
    body: rect(0, 0, 64, 43, 8, down(moss[1], moss[2])) + rim([0, 0, 64, 43, 8], 0, `${moss[0]}A0`, 1.6),
  } as DrawnPiece,
  arrowOpen: {
    width: 26,
    height: 20,
    body: path("M4 16L13 4L22 16Z", brassDown, inkLine(2.4)),
  } as DrawnPiece,
  functionRing: {
    width: 56,
    height: 56,
    body: disc(56, [0, ink], [2, brassDown], [5.5, ink], [7, down("#4A5FA8", "#2B3A78 50", night[1])]) + gloss(56),
  } as DrawnPiece,
  menu: {
    width: 52,
    height: 52,
    body:
      nested([0, 0, 52, 52, 13], [0, ink], [2.5, down("#D2955A", "#8A5430 30", "#6B3D20")]) +
      rim([0, 0, 52, 52, 13], 3, "#F0BC8080", 1.6) +
      line("M15 17H37M15 26H37M15 35H37", ink, 8) +
      line("M15 17H37M15 26H37M15 35H37", cream, 4),
  } as DrawnPiece,
  plus: roundButton(40, ["#CDEB7C", "#83B943", "#4C7626"], sign(plus, 20, 1.2)),
  minus: roundButton(40, ["#CDEB7C", "#83B943", "#4C7626"], sign("M-7 0H7", 20, 1.2)),
  plusSmall: roundButton(24, ["#CDEB7C", "#83B943", "#4C7626"], sign(plus, 12, 0.68)),
  arrowUp: roundButton(28, ["#CDEB7C", "#83B943", "#4C7626"], sign("M0 7V-6M-6 -1L0 -7L6 -1", 14, 0.85)),
  arrowNext: {
    width: 28,
    height: 36,
    body: line("M8 6L20 18L8 30", ink, 11) + line("M8 6L20 18L8 30", cream, 5.5),
  } as DrawnPiece,
  tab,
  tabSelected,
  tabRail: {
    width: 40,
    height: 9,
    slice: [8, 4, 8, 4],
    body: nested([0, 0, 40, 9, 4.5], [0, ink], [2, brassDown]),
  } as DrawnPiece,
  barSmall: bar(10, "#2E2230", "#55434A"),
  bar: bar(20, "#2E2230", "#55434A"),
  barLarge: bar(26, "#2E2230", "#55434A"),
  ...barFills,
  badge: badge(20, 20),
  badgeNumber: badge(30, 24),
  toggle: {
    width: 32,
    height: 32,
    body: nested([0, 0, 32, 32, 9], [0, ink], [2.5, down("#E9D5AA", "#FFF8E4")]),
  } as DrawnPiece,
  /** Reaches over the toggle's edge: centred on it. */
  tick: {
    width: 40,
    height: 40,
    body:
      line("M9 20L17 29L32 9", ink, 11) +
      line("M9 20L17 29L32 9", "#8CC63F", 6) +
      line("M10 19L17 27L31 8.6", "#E2F7A880", 1.8),
  } as DrawnPiece,
  switchOn: switchBox("#5A8A2A", "#9CCB50"),
  switchOff: switchBox("#6B5C4E", "#9A8B7A"),
  knob,
  sliderTrack: bar(16, "#4B2C1B", "#8A6243"),
  sliderFill: fill(16, [moss[0], "#83B943", moss[2]]),
  cooldown: { width: 70, height: 70, body: circle(35, 35, 32, `${ink}AD`) } as DrawnPiece,
  spinner: {
    width: 80,
    height: 80,
    body: Array.from({ length: 8 }, (_, index) => {
      // Eight dots, 45 degrees apart, growing and becoming more solid from first to last; the last
      // two are brass. The opacity applies to the upper circle alone, so the ink below darkens the
      // early dots.
      const angle = (index * Math.PI) / 4;
      // Sine for x and minus cosine for y start at the top and go clockwise, as y grows downwards:
      // index 0 lies at (40, 12), index 2 at (68, 40).
      const [x, y] = [40 + 28 * Math.sin(angle), 40 - 28 * Math.cos(angle)];
      return (
        circle(x, y, 4 + index * 0.6, ink) +
        circle(x, y, 2 + index * 0.6, index > 5 ? brass[0] : berry[0], `opacity="${0.3 + index * 0.1}"`)
      );
    }).join(""),
  } as DrawnPiece,
};
