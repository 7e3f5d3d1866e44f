// The skins of the box: the same figure with the same clips, in other colours and with something on its lid.
import type { SkeletonJson } from "../../../../src/engine/skeleton/format.ts";
import { pictures, skeletons } from "../../../assets.ts";
import { type DrawnPart, treasureBox as woodenParts } from "../../../pictures/figures/parts.ts";
import { drawPart, figureBox, partsOf } from "../../../pictures/figures.ts";
import { circle, down, ellipse, inkLine, moved, outlined, path, svg } from "../../../pictures/svg.ts";
import { skeletonOf } from "../../../skeletons/build.ts";
import { treasureBox } from "../../../skeletons/treasureBox.ts";

/** The tones of the wooden box, which a skin replaces one by one. */
const WOOD = ["D08A4E", "A8622F", "7A411D", "5E3014"];
/**
 * partsIn pairs these tones by position with a skin's metal list, so their order is part of the
 * contract. For frost, FFD975 in first place becomes FFFFFF and 9A5E18 in last place becomes
 * 6F8FB0.
 */
const BRASS = ["FFD975", "E8A935", "C07F22", "FFE08A", "9A5E18"];

/**
 * Tones are six upper-case hex digits without the leading sign, in the order of WOOD and BRASS. A
 * look without metal keeps its brass. onLid is finished markup in the coordinates of the lid, not
 * a path to a picture.
 */
interface Look {
  readonly wood: readonly string[];
  readonly metal?: readonly string[];
  readonly onLid: string;
}

const edged = inkLine(2.6);
/** Something that lies on the lid and hangs down its front. */
const blanket = (hem: string, ...tones: string[]): string =>
  path(`M13 36Q20 11 46 8Q100 -2 154 8Q180 11 187 36${hem}Z`, down(...tones), edged);
/**
 * Drawn around the foot of its stem, so x and y say where it stands, and scaling leaves the foot
 * in place. The cap comes after the stem, because it reaches down to -10 and has to cover the
 * stem's top at -12.
 */
const toadstool = (x: number, y: number, scale: number): string =>
  moved(
    x,
    y,
    path("M-4 0V-12H4V0Z", "#FFF3D6", edged) +
      path("M-14 -10Q-12 -25 0 -25Q12 -25 14 -10Z", down("#FF8A6C", "#D2382A"), edged) +
      circle(-5, -17, 2.6, "#FFF8E4") +
      circle(5, -15, 2, "#FFF8E4"),
    scale,
  );
/**
 * Centred on its own origin, with tips 8 units out, so a scale of 0.6 gives tips of 4.8.
 */
const star = (x: number, y: number, scale: number): string =>
  moved(x, y, path("M0 -8L2.4 -2.4L8 0L2.4 2.4L0 8L-2.4 2.4L-8 0L-2.4 -2.4Z", "#FFF3B8"), scale);

const looks: Readonly<Record<string, Look>> = {
  moss: {
    wood: ["A8CE62", "6C9A3A", "41692A", "2C4A17"],
    onLid:
      blanket(
        "q-8 12 -20 0q-10 14 -24 -2q-12 10 -22 -4q-12 16 -26 0q-12 12 -24 2q-14 16 -28 2q-18 14 -30 2",
        "#C9EA7A",
        "#5E9432",
      ) +
      toadstool(140, 27, 1.05) +
      toadstool(118, 22, 0.7) +
      [40, 62, 86].map((x, index) => circle(x, 22 - index * 2, 3, "#FFF8E4")).join(""),
  },
  frost: {
    wood: ["BDEBFF", "6DB8EA", "3A78B8", "25548C"],
    metal: ["FFFFFF", "CFE3F2", "8FAECB", "FFFFFF", "6F8FB0"],
    onLid:
      blanket(
        "l-10 -2l-6 20l-7 -22l-22 -2l-6 16l-6 -18l-24 0l-6 24l-7 -24l-22 2l-5 14l-6 -12l-22 2l-6 20l-7 -20",
        "#FFFFFF",
        "#D5EEFF",
      ) + ellipse(84, 14, 30, 4, "#FFFFFF"),
  },
  night: {
    wood: ["6A64C8", "3E3C92", "23235C", "15153C"],
    onLid:
      path("M104 12a19 19 0 1 0 14 30a15 15 0 0 1 -14 -30Z", down("#FFF3B8", "#F5C85A"), edged) +
      star(70, 24, 1) +
      star(132, 22, 0.9) +
      star(134, 44, 0.6) +
      star(66, 46, 0.6),
  },
};

/**
 * Repaints the wooden parts for one look and adds the lid's decoration. The parts are copied by
 * spreading, so the wooden box itself keeps its colours.
 */
function partsIn({ wood, metal = BRASS, onLid }: Look): Record<string, DrawnPart> {
  // The two lists must stay aligned. The brass begins at index 4, so a look with three or five
  // wood tones would shift every metal tone after it.
  const [before, after] = [
    [...WOOD, ...BRASS],
    [...wood, ...metal],
  ];
  // One pass over the markup, so a tone that has just been put in is not replaced again. A tone
  // outside the list gives index -1, thus undefined, and stays as it was. Lower-case hex is not
  // matched at all.
  const paint = (body: string): string => body.replace(/[0-9A-F]{6}/g, (tone) => after[before.indexOf(tone)] ?? tone);
  // The decoration is appended after painting, so its own colours stay as written. It hangs on the
  // part name "lid"; if that part were renamed, it would vanish without an error.
  return Object.fromEntries(
    Object.entries(woodenParts).map(([name, part]) => [
      name,
      { ...part, body: paint(part.body) + (name === "lid" ? onLid : "") },
    ]),
  );
}

/**
 * Puts the parts together into one still picture. Moving by -x and -y brings the corner of the
 * figure's box to the origin of the image. The laughing eyes are left out, since a still would
 * otherwise show them together with the other parts.
 */
function portrait(parts: Record<string, DrawnPart>) {
  const [x, y, width, height] = figureBox("treasureBox");
  const shown = Object.entries(parts).filter(([name]) => name !== "eyesLaughing");
  return svg(
    width,
    height,
    moved(-x, -y, shown.map(([, { body, plain }]) => (plain ? body : outlined(3, body))).join("")),
  );
}

// The key of each look ends up in the paths for its still and its skeleton, and the Box table in
// rows.ts builds the same paths from its look column. The two spellings have to agree: "moss"
// gives actor/box/moss and uiimage/boxSkin/moss.
for (const [name, look] of Object.entries(looks)) {
  const figure = { ground: [100, 174], parts: partsIn(look) } as const;
  const parts = partsOf(`box_${name}`, figure);
  // The names come from partsOf on this very figure, which is why the result of drawPart is
  // asserted to exist.
  for (const part of parts) pictures({ [part.path]: () => drawPart(figure, part.name)! });
  pictures({ [`uiimage/boxSkin/${name}`]: () => portrait(figure.parts) });
  // Only the skins of the freshly built skeleton are used; everything else comes from treasureBox.
  // A change to the wooden box's skeleton therefore reaches these boxes too.
  skeletons({
    [`actor/box/${name}`]: (): SkeletonJson => ({ ...treasureBox, skins: skeletonOf(parts, {}, {}).skins }),
  });
}
