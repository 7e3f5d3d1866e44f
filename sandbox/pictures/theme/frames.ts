/** What holds content: windows, titles, boxes, lists, bubbles and the bars of the main screen. */
import { berry, brass, cream, ink, moss, night, parchment, qualities, shadow, wood } from "../palette.ts";
import { blurred, circle, down, inkLine, line, path, rect, round, slant } from "../svg.ts";
import { type Box, type DrawnPiece, nested, rim } from "./piece.ts";

const brassDown = down(...brass);
const nightDown = down(...night);
/**
 * A second colour at 5 percent makes a narrow light edge at the top. Stops without a place are
 * spread by position, so the first falls on 0 and the fourth, 3 of 3, on 100.
 */
const woodDown = down("#D2955A", "#A96A3A 5", "#7D4A2A 40", "#623820");

/**
 * The brass is 1.6 smaller than the ink, 3.4 at the usual radius. The glint has a fixed size and
 * offset, so a much smaller rivet would need its own.
 */
const rivet = (x: number, y: number, radius = 5): string =>
  circle(x, y, radius, ink) + circle(x, y, radius - 1.6, brassDown) + circle(x - 1, y - 1.2, 1.1, "#FFFFFFB0");

/**
 * From the outside: wood from 3, a brass line between two ink lines from 11 to 16, then the
 * parchment-coloured ground. The borders of 44 clear both the corner of 28 and the shade under the
 * upper edge, which ends at 30, so pulling does not stretch that shade.
 */
const panel = ((): DrawnPiece => {
  const box: Box = [0, 0, 200, 280, 28];
  const body =
    nested(box, [0, ink], [3, woodDown]) +
    rim(box, 7, "#4B2C1B48", 1.6) +
    rim(box, 3.5, "#F0BC8080", 2) +
    nested(box, [11, ink], [12.5, brassDown], [14.5, ink], [16, down("#FBF0D6", "#F5E6C4 35", "#EBD6AA")]) +
    rect(17, 16, 166, 14, 12, down("#8A5A2A58", "#8A5A2A00")) +
    rim(box, 16, "#FFFFFF50", 1.5);
  return { width: 200, height: 280, slice: [44, 44, 44, 44], body };
})();

/** Lies behind a panel and reaches 26 over its edges, 35 at the bottom. */
const panelShadow: DrawnPiece = {
  width: 160,
  height: 170,
  slice: [60, 60, 60, 60],
  body: blurred(10, rect(26, 35, 108, 108, 28, `${shadow}8C`)),
};

/** The tails take 34 at each side and 14 at the bottom. */
const titlePlate = ((): DrawnPiece => {
  // The plate spans 34 to 266 of the 300, which leaves 34 for a tail at each side. It is 66 high,
  // and the tails hang below it.
  const box: Box = [34, 0, 232, 66, 9];
  // `flip` is pasted straight after `<g`, so an attribute has to bring its own leading space. The
  // mirror turns x into 300 − x: the tail from 2 to 60 comes to lie from 240 to 298.
  const tail = (flip: string) =>
    `<g${flip}>${path("M2 17H60V78H2L15 47Z", down("#557F2A", "#34551B"), inkLine(3))}${path("M36 62H56V78Z", "#21380F", inkLine(2.4))}</g>`;
  // The tails come first, so that the plate covers their inner ends. The rivets at 56 and 244
  // mirror each other about 150.
  const body =
    tail("") +
    tail(' transform="matrix(-1 0 0 1 300 0)"') +
    nested(box, [0, ink], [2.5, brassDown], [7, ink], [9, down("#9CC955", "#6E9E38 45", "#4C7626")]) +
    rect(44, 10, 212, 19, 2, "#FFFFFF29") +
    rim(box, 9, "#FFFFFF38", 1.3) +
    rivet(56, 33) +
    rivet(244, 33);
  // The sides of 76 hold the tails and the rivets, which end at 61, so neither is pulled out of
  // shape. Top and bottom together take 79 of 80: the plate is meant to grow in width, with a
  // single row left between.
  return { width: 300, height: 80, slice: [76, 40, 76, 39], body };
})();

/**
 * The pale shape below reaches 1.5 further down than the box and shows as a light lower edge.
 * Together with the shade at the top this makes the field look pressed in. That shade ends at 11,
 * within the kept 18.
 */
const sunken = (edge: string, ...ground: string[]): DrawnPiece => {
  const box: Box = [0, 0, 60, 60, 13];
  const body =
    rect(0, 1.5, 60, 58.5, 13, "#FFFFFF80") +
    nested([0, 0, 60, 58.5, 13], [0, edge], [2, down(...ground)]) +
    rect(2, 2, 56, 9, 11, down("#6B431F4D", "#6B431F00"));
  return { width: box[2], height: box[3], slice: [18, 18, 18, 18], body };
};

/**
 * The picture is 4 higher than the box, 118 against 114, to make room for the shadow. `line` is a
 * colour here and hides the drawing function of that name.
 */
const row = (edge: string, ground: readonly string[], line: string): DrawnPiece => {
  const box: Box = [0, 0, 80, 114, 14];
  const body =
    rect(0, 4, 80, 114, 14, "#6B431F60") +
    nested(box, [0, edge], [2.5, down(...ground)]) +
    rim(box, 5, line, 2) +
    rim(box, 2.5, "#FFFFFF70", 1.2);
  return { width: 80, height: 118, slice: [20, 24, 20, 26], body };
};

/**
 * Shared by the layers and the rim, so that the light line stays on the edge of the ground, 8
 * inside.
 */
const bubbleBox: Box = [0, 0, 120, 120, 26];

const bubble: DrawnPiece = {
  width: 120,
  height: 120,
  slice: [34, 34, 34, 34],
  body: nested(bubbleBox, [0, ink], [2, brassDown], [6, ink], [8, nightDown]) + rim(bubbleBox, 8, "#FFFFFF1A", 1.5),
};

/** The upper part inside a bubble, in the colour of what it tells about. */
export const bubbleHead = (main: string): DrawnPiece => ({
  width: 240,
  height: 122,
  slice: [24, 24, 24, 8],
  body:
    path("M0 122V18Q0 0 18 0H222Q240 0 240 18V122Z", `url(#d_${main.slice(1)}_${main.slice(1)}-25_33427A)`) +
    rect(0, 119.5, 240, 2.5, 0, "#E8A935"),
});

/**
 * Built like the bars: half circles at the ends, a middle of 20 × 2 to pull. A height of 32 gives
 * a width of 52 and borders of 16 and 15. The caller chooses the layers, so a capsule can do
 * without an ink edge.
 */
const capsule = (height: number, ...layers: [number, string][]): DrawnPiece => ({
  width: height + 20,
  height,
  slice: [height / 2, height / 2 - 1, height / 2, height / 2 - 1],
  body: nested([0, 0, height + 20, height, height / 2], ...layers),
});

/**
 * The radius is half the height, which makes the ends fully round. The toast's side borders of 34
 * have to stay above 29.
 */
const toastBox: Box = [0, 0, 90, 58, 29];

/** A framed part of the main screen: wood outside, brass, then the given ground. */
const box = (ground: readonly string[]): DrawnPiece => {
  // The ground and the light rim both begin at 6.5; move one and the rim leaves the ground's edge.
  const edges: Box = [0, 0, 80, 80, 14];
  const body =
    nested(edges, [0, ink], [2.5, brassDown], [5, ink], [6.5, down(...ground)]) + rim(edges, 6.5, "#FFFFFF38", 1.5);
  return { width: 80, height: 80, slice: [20, 20, 20, 20], body };
};

const board = ((): DrawnPiece => {
  const edges: Box = [0, 0, 90, 60, 11];
  // The grain lies at 20 and 39, between the kept borders of 16, so it is pulled along with the
  // middle. It is straight and level, so more width does no harm.
  const grain = line("M8 20H82M8 39H82", "#4B2C1B40", 1.6);
  // The wood is 58 high within 60, and the shadow fills the 2 below it.
  const body =
    rect(0, 2, 90, 58, 11, `${shadow}80`) +
    nested([0, 0, 90, 58, 11], [0, ink], [2.5, down("#E0A66C", "#A5683A 12", "#7D4A2A 60", "#6B3D20")]) +
    grain +
    rim([0, 0, 90, 58, 11], 3, "#F0BC8090", 1.6);
  return { width: edges[2], height: edges[3], slice: [16, 16, 16, 16], body };
})();

/**
 * Nothing changes from left to right, so 4 at the sides are enough. The ink line of 3 and the
 * light edge below it, down to 5.5, lie inside the upper 20 and keep their thickness.
 */
const navigationBar: DrawnPiece = {
  width: 60,
  height: 117,
  slice: [4, 20, 4, 20],
  body:
    rect(0, 0, 60, 117, 0, ink) +
    rect(0, 3, 60, 114, 0, down("#8A5430", "#7D4A2A 30", "#4B2C1B")) +
    rect(0, 3, 60, 2.5, 0, "#D2955A") +
    rect(0, 34, 60, 1.6, 0, "#2B1A1230") +
    rect(0, 76, 60, 1.6, 0, "#2B1A1230"),
};

/** Rises over the bar, so it is 12 higher. */
const navigationTab = ((): DrawnPiece => {
  // Taller than the picture on purpose of the cut below: the last 21 of the 150, with the lower
  // corners and border, are not to be seen.
  const edges: Box = [0, 0, 120, 150, 14];
  const body =
    nested(edges, [0, ink], [2.5, brassDown], [7, ink], [9, down("#8DBB4A", "#5F8C30 50", "#3E6424")]) +
    circle(60, 52, 46, round("#F4FFB8B0", "#F4FFB800")) +
    rim(edges, 9, "#FFFFFF30", 1.5);
  // An inner `svg` hides what leaves its own area, so the tab ends straight at 129. A plain group
  // would let the lower part of the box show.
  return { width: 120, height: 129, slice: [24, 24, 24, 24], body: `<svg width="120" height="129">${body}</svg>` };
})();

const rays = ((): DrawnPiece => {
  // Sixteen wedges start 22.5 degrees apart and are 0.2 radians wide, about 11.5 degrees, so light
  // and gap are nearly equal. The first runs from the centre to (800, 400) and (792, 479.5).
  const wedges = Array.from({ length: 16 }, (_, index) => {
    const at = (angle: number) =>
      `${(400 + 400 * Math.cos(angle)).toFixed(1)} ${(400 + 400 * Math.sin(angle)).toFixed(1)}`;
    const angle = (index * Math.PI) / 8;
    return `M400 400L${at(angle)}L${at(angle + 0.2)}Z`;
  });
  // `svg` writes definitions for ids such as "v_…" or "blur_…", and "fade" is not one of these, so
  // the body has to bring its own. User space ties the light to the centre at 400, and it reaches
  // zero at the wedges' ends, so no edge shows.
  const fade = `<radialGradient id="fade" gradientUnits="userSpaceOnUse" cx="400" cy="400" r="400"><stop stop-color="#FFE79A" stop-opacity=".9"/><stop offset=".45" stop-color="#FFC44A" stop-opacity=".5"/><stop offset="1" stop-color="#F09A26" stop-opacity="0"/></radialGradient>`;
  return { width: 800, height: 800, body: fade + path(wedges.join(""), "url(#fade)") };
})();

/**
 * One flat colour looks the same however far it is pulled, so 8 × 8 is enough for any area.
 */
const plain = (colour: string): DrawnPiece => ({
  width: 8,
  height: 8,
  slice: [2, 2, 2, 2],
  body: rect(0, 0, 8, 8, 0, colour),
});

/**
 * The 12 on each side are room for the light outside the card: a card of 200 gives a picture of
 * 224. Whoever places it has to start 12 further up and left than the card.
 */
const cardShine = (width: number, height: number): DrawnPiece => ({
  width: width + 24,
  height: height + 24,
  body: [
    rim([12, 12, width, height, 14], -1, "#FFFFFF50", 12),
    rim([12, 12, width, height, 14], -1, "#FFFFFF", 5),
  ].join(""),
});

/**
 * Built when the module loads, so the constants used must stand above. `plate` may stand below,
 * because a function declaration is hoisted; as an arrow constant it would fail here.
 */
export const frames = {
  panel,
  panelShadow,
  titlePlate,
  inset: sunken("#A87C45BF", "#DDC492", "#E9D5AA"),
  list: sunken("#A87C45", "#C9AF7C", "#D6BE8E"),
  editBox: sunken("#A87C45", "#F3E4C2", "#FFF7E2"),
  row: row(ink, ["#FFFAEA", "#F6E6C2"], "#E8A93580"),
  rowRead: row("#8F7148", ["#E6D3A8", "#D9C18F"], "#FFFFFF18"),
  bubble,
  bubbleHead: bubbleHead(qualities[0]!.frame[1]),
  bubbleArrow: {
    width: 44,
    height: 26,
    body:
      path("M0 0H44L24 24Q22 26 20 24Z", ink) +
      path("M3 0H41L23.4 20.6Q22 22.4 20.6 20.6Z", "#9A5E18") +
      path("M9 0H35L22 15.5Z", ink) +
      path("M11.5 0H32.5L22 12.6Z", night[2]),
  } as DrawnPiece,
  /** Laid over a bubble's upper part in the colour of a quality; grey, so that even a pale one carries a name. */
  bubbleTint: {
    width: 240,
    height: 92,
    slice: [24, 24, 24, 8],
    body: path("M0 92V18Q0 0 18 0H222Q240 0 240 18V92Z", slant("#C4C4C4", "#969696C0", "#80808030")),
  } as DrawnPiece,
  /** The light around the card of a day that can be claimed. */
  dayShine: cardShine(200, 200),
  wideDayShine: cardShine(624, 200),
  /** The light around a slot that has something to give. */
  slotShine: {
    width: 120,
    height: 120,
    body: [12, 8, 4]
      .map((size) => rim([15, 17, 90, 88, 18], -1, `#FFFFFF${size === 4 ? "FF" : size === 8 ? "70" : "38"}`, size))
      .join(""),
  } as DrawnPiece,
  petal: {
    width: 32,
    height: 18,
    body: path("M2 9Q10 1 30 9Q10 17 2 9Z", "#FFFFFF", inkLine(2)),
  } as DrawnPiece,
  toast: {
    width: 90,
    height: 58,
    slice: [34, 28, 34, 28],
    body: nested(toastBox, [0, ink], [2.5, nightDown]) + rim(toastBox, 5, "#E8A935", 1.8),
  } as DrawnPiece,
  capsule: capsule(32, [0, "#0E1226B3"]),
  capsuleWood: capsule(36, [0, ink], [2, down("#3A2418", "#5A3A26")]),
  capsuleBrass: capsule(58, [0, ink], [2.5, brassDown], [6, ink], [7.5, nightDown]),
  box: box(["#FFFAEA", "#F1E0BA"]),
  boxMoss: box(["#54812F", "#3E6424"]),
  boxNight: box(["#2B4A55", "#22352F"]),
  board,
  plate: { width: 84, height: 84, slice: [20, 20, 20, 20], body: plate(moss[0], moss[1], moss[2]) } as DrawnPiece,
  plateRead: {
    width: 84,
    height: 84,
    slice: [20, 20, 20, 20],
    body: plate("#CDB583", "#C0A672", "#A88F5E", "#8F7148"),
  } as DrawnPiece,
  stamp: {
    width: 108,
    height: 48,
    slice: [14, 14, 14, 14],
    body: rim([0, 0, 108, 48, 10], 0, "#6E9E38C0", 3.5),
  } as DrawnPiece,
  tag: {
    width: 52,
    height: 28,
    slice: [10, 10, 10, 10],
    body: nested([0, 0, 52, 28, 7], [0, down(berry[1], "#C7432A")]),
  } as DrawnPiece,
  divider: {
    width: 40,
    height: 4,
    slice: [4, 1, 4, 1],
    body: rect(0, 0, 40, 2, 1, "#A87C4580") + rect(0, 2, 40, 2, 1, "#FFFFFF70"),
  } as DrawnPiece,
  navigationBar,
  navigationTab,
  navigationGroove: {
    width: 5,
    height: 88,
    body: rect(0, 0, 2.5, 88, 1, "#2B1A1290") + rect(2.5, 0, 2, 88, 1, "#D2955A60"),
  } as DrawnPiece,
  rays,
  glow: {
    width: 200,
    height: 200,
    body: circle(100, 100, 100, round("#FFF3B8F0", "#FFE79A90 35", "#FFE79A00")),
  } as DrawnPiece,
  dim: plain("#0D0A1CB8"),
  dimReward: plain("#0D0A1CDB"),
  white: plain("#FFFFFF"),
  cream: plain(cream),
  parchment: {
    width: 40,
    height: 80,
    slice: [8, 20, 8, 20],
    body: rect(0, 0, 40, 80, 0, down(...parchment)),
  } as DrawnPiece,
  wood: {
    width: 40,
    height: 80,
    slice: [8, 20, 8, 20],
    body: rect(0, 0, 40, 80, 0, down("#8A5430", wood[1], "#623820")),
  } as DrawnPiece,
};

/**
 * Gives the body alone, so the callers state size and slice themselves. `edge` is ink unless
 * given; `plateRead` passes a brown for a paler look.
 */
function plate(light: string, main: string, dark: string, edge = ink): string {
  // The 84 has to match the width and height the callers write, and their slice of 20 has to stay
  // above the corner of 15.
  const edges: Box = [0, 0, 84, 84, 15];
  return nested(edges, [0, edge], [2.5, down(light, `${main} 60`, dark)]) + rim(edges, 2.5, "#FFFFFF40", 1.6);
}
