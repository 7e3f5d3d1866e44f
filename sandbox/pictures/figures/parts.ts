/** The shapes of the figures. Each figure has its own box; colours run down each shape's own height. */
import { fluentIcon } from "../iconSets.ts";
import { brass, ink, type Tones, wood } from "../palette.ts";
import { circle, clipped, down, ellipse, line, moved, path, rect, round } from "../svg.ts";
import { eyes, face } from "./heroFace.ts";

export interface DrawnPart {
  /** Left, top, width and height within the figure, with room for the outline. */
  box: readonly [number, number, number, number];
  /**
   * Counted in the same units as the box, y downwards; partsOf turns it into a share of the box
   * and flips y. The hero's eyes turn about 61, 50 in a box from 45, 42 of 31 × 16, which gives 16
   * / 31 ≈ 0.52 and 1 - 8 / 16 = 0.5.
   */
  pivot: readonly [number, number];
  /**
   * The key of another part in the same record. partsOf copies it without checking it, so renaming
   * a part means changing its followers too.
   */
  parent?: string;
  /** Without an outline of its own. */
  plain?: boolean;
  /**
   * Markup in the figure's own coordinates, not counted from the box's corner.
   */
  body: string;
}

export interface HeroLook {
  cap: Tones;
  hair: readonly [string, string];
  scarf: readonly [string, string];
  /**
   * The third tone of cape and cap also colours their lines, where two digits of opacity are
   * appended to it, so it has to be a plain six-digit hex colour.
   */
  cape: Tones;
  woman?: boolean;
}

/**
 * The first look is the one that the `hero` figure wears, so the order matters. None sets `woman`,
 * so heroParts gives them the man's face unless a caller adds it.
 */
export const heroLooks: readonly HeroLook[] = [
  {
    cap: ["#C58A4E", "#8A5529", "#5B3417"],
    hair: ["#F0923A", "#B4561A"],
    scarf: ["#F2835A", "#C03A22"],
    cape: ["#A9D25A", "#5E8F30", "#3C6424"],
  },
  {
    cap: ["#FF9E7E", "#D94E36", "#9B2A22"],
    hair: ["#7A5236", "#432A1A"],
    scarf: ["#FFE08A", "#E8A935"],
    cape: ["#A6DEFF", "#4793D8", "#2A5DA0"],
  },
  {
    cap: ["#C6E87C", "#72A83A", "#44702A"],
    hair: ["#FFE08A", "#D9942B"],
    scarf: ["#A6DEFF", "#3D83C6"],
    cape: ["#FF9E7E", "#D94E36", "#9B2A22"],
  },
  {
    cap: ["#DDBBFF", "#9560D6", "#5F37A0"],
    hair: ["#F4EDE0", "#B9AB98"],
    scarf: ["#C6E87C", "#5E8F30"],
    cape: ["#FFF0A6", "#F3BA3F", "#C67D1B"],
  },
  {
    cap: ["#A6DEFF", "#4793D8", "#2A5DA0"],
    hair: ["#4A3A4E", "#2A1D2E"],
    scarf: ["#FFA9C4", "#D8527E"],
    cape: ["#DDBBFF", "#9560D6", "#5F37A0"],
  },
  {
    cap: ["#FFF0A6", "#F3BA3F", "#C67D1B"],
    hair: ["#C8553A", "#7E2A1C"],
    scarf: ["#A9D25A", "#4C7626"],
    cape: ["#FFD6A0", "#D08C4E", "#8E552A"],
  },
];

/**
 * Some strokes run past the cap's edge; clipping them to capShape trims them.
 */
const scales = "M20 20Q50 4 80 20M18 30Q50 13 82 30M19 39Q50 23 81 39M34 5Q27 20 26 42M50 4V40M66 5Q73 20 74 42";
const capShape = "M19 37Q17 8 50 7Q83 8 81 37Q82 42 76 41Q50 33 24 41Q18 42 19 37Z";

/**
 * The order of the keys is the order of the layers, from the cape at the back to the cap in front.
 * Eyes and cap follow the head, and the head follows the body, which has no parent. With a shared
 * outline, the eight parts that are not plain first yield outlines 0 to 7, and the nine coloured
 * parts then take 8 to 16.
 */
export function heroParts({ cap, hair, scarf, cape, woman = false }: HeroLook): Record<string, DrawnPart> {
  const leg = (d: string) => path(d, down("#8A5529", "#5B3417"));
  return {
    cape: {
      box: [2, 58, 58, 46],
      pivot: [40, 66],
      parent: "body",
      body:
        path("M34 64Q12 74 8 96Q20 92 26 97Q34 91 42 96L52 68Z", down(...cape)) +
        line("M36 70Q24 80 18 91M28 78L29 90M30 76L19 81", `${cape[2]}90`, 1.4),
    },
    legBack: { box: [28, 84, 26, 31], pivot: [43, 92], parent: "body", body: leg("M38 90V104H33V110H48V90Z") },
    legFront: { box: [49, 84, 26, 31], pivot: [59, 92], parent: "body", body: leg("M54 90V110H69V104H64V90Z") },
    body: {
      box: [29, 60, 44, 42],
      pivot: [50, 92],
      body:
        path("M36 68Q50 62 64 68L67 92Q51 99 34 92Z", down("#F7E7C4", "#D9B67C", "#B08148")) +
        path("M34.5 82Q51 89 66 82L66.6 88Q51 94 34 88Z", "#6B3D1E") +
        rect(48, 83.5, 7, 6.5, 1.5, down(...brass)),
    },
    scarf: {
      box: [7, 60, 67, 29],
      pivot: [48, 70],
      parent: "body",
      body: path("M33 66Q50 76 67 66L69 72Q50 84 31 72ZM36 72Q24 72 16 64L12 72Q22 82 38 79Z", down(...scarf)),
    },
    arm: {
      box: [51, 66, 42, 27],
      pivot: [60, 77],
      parent: "body",
      body:
        path("M58 72Q72 72 80 78L78 86Q66 84 56 82Z", down("#F7E7C4", "#CFA568")) +
        circle(81, 81, 6, down("#FFE3C4", "#F6BE92")),
    },
    head: {
      box: [14, 16, 68, 62],
      pivot: [48, 70],
      parent: "body",
      body: face(hair, woman),
    },
    eyes: { box: [45, 42, 31, 16], pivot: [61, 50], parent: "head", plain: true, body: eyes(woman) },
    cap: {
      box: [13, -9, 74, 56],
      pivot: [50, 38],
      parent: "head",
      body:
        path("M48 8Q47 0 54 -4L58 -1Q53 2 54 8Z", down(...cap)) +
        path(capShape, down(...cap)) +
        clipped("cap", capShape, line(scales, `${cap[2]}99`, 2) + ellipse(42, 15, 17, 5, "#FFFFFF38")),
    },
  };
}

export const hero = heroParts(heroLooks[0]!);

const woodTones = ["#D08A4E", "#A8622F 50", "#7A411D"];
const brassDown = down(...brass);
const lidShape = "M8 74Q6 14 46 8Q100 -2 154 8Q194 14 192 74Q194 80 186 80Q100 66 14 80Q6 80 8 74Z";
/**
 * Spans 10 to 190 across and 102 to 172 down. The part's box leaves 6 units free on each side for
 * the outline, so a larger shape needs a larger box.
 */
const bodyShape = "M22 102H178Q190 102 190 114V160Q190 172 178 172H22Q10 172 10 160V114Q10 102 22 102Z";

/**
 * The ink strip is 2.5 wider on either side, hence 24 + 2 × 2.5 = 29. It adds no ink at the ends,
 * which the clipping of lid and body cuts off. A band at 26 has its middle at 38 and one at 150 at
 * 162, where the studs sit; lid and body use the same two places so that the bands line up.
 */
const band = (x: number, top: number, height: number): string =>
  rect(x - 2.5, top, 29, height, 0, ink) + rect(x, top, 24, height, 0, down("#FFD975", "#E8A935 45", "#C07F22"));
const stud = (x: number, y: number): string => circle(x, y, 5.4, ink) + circle(x, y, 3.4, brassDown);

/**
 * The body comes after the inside and the lid and hides their lower edges. Both pairs of eyes lie
 * in the same place, so a whole drawing should leave one out through wholeFigure's `without`.
 * Nearly everything follows the body, while the teeth follow the lid and so move when it opens.
 */
export const treasureBox: Record<string, DrawnPart> = {
  inside: {
    box: [8, 54, 184, 62],
    pivot: [100, 110],
    parent: "body",
    body:
      path("M16 60H184V112H16Z", down("#3A160F", "#6A2A12")) +
      ellipse(100, 106, 66, 18, round("#FFD25AC0", "#FFD25A00")),
  },
  eyes: {
    box: [50, 72, 100, 38],
    pivot: [100, 91],
    parent: "body",
    plain: true,
    body: [69, 131]
      .map(
        (x) =>
          ellipse(x, 91, 14, 15, "#FFFFFF") +
          circle(x + (x < 100 ? 4 : -4), 92, 7.4, "#2A1712") +
          circle(x + (x < 100 ? 6 : -2), 89, 2.4, "#FFFFFF"),
      )
      .join(""),
  },
  eyesLaughing: {
    box: [44, 74, 112, 32],
    pivot: [100, 91],
    parent: "body",
    plain: true,
    body: line("M53 98Q69 78 85 98M115 98Q131 78 147 98", "#FFF3D6", 7),
  },
  teeth: {
    box: [82, 58, 36, 33],
    pivot: [100, 62],
    parent: "lid",
    body:
      rect(87, 62, 12, 24, 2.5, down("#FFFFFF", "#F3E3C0")) + rect(101, 62, 12, 24, 2.5, down("#FFFFFF", "#F3E3C0")),
  },
  lid: {
    box: [2, -3, 196, 88],
    pivot: [100, 76],
    parent: "body",
    body:
      path(lidShape, down(...woodTones)) +
      clipped(
        "lid",
        lidShape,
        line("M0 30Q100 14 200 30M0 50Q100 36 200 50", "#5E3014B3", 3) +
          band(26, 0, 90) +
          band(150, 0, 90) +
          ellipse(96, 17, 46, 6, "#FFFFFF38") +
          path("M0 64Q100 50 200 64V90H0Z", ink) +
          path("M0 67Q100 53 200 67V90H0Z", brassDown),
      ),
  },
  body: {
    box: [4, 96, 192, 82],
    pivot: [100, 172],
    body:
      path(bodyShape, down(...woodTones)) +
      clipped(
        "body",
        bodyShape,
        line("M0 132H200M0 152H200", "#5E3014B3", 3) +
          rect(0, 102, 200, 15, 0, ink) +
          rect(0, 102, 200, 12, 0, brassDown) +
          band(26, 102, 80) +
          band(150, 102, 80) +
          [38, 162].map((x) => stud(x, 124) + stud(x, 156)).join(""),
      ),
  },
  lock: {
    box: [74, 92, 52, 60],
    pivot: [100, 98],
    parent: "body",
    body:
      path("M80 98H120V126Q120 140 100 146Q80 140 80 126Z", down("#FFE08A", "#E8A935 55", "#B87820")) +
      path("M83 101H117V106H83Z", "#FFFFFF60") +
      circle(100, 116, 6, "#2A1712") +
      path("M97.6 117H102.4L104.5 131H95.5Z", "#2A1712"),
  },
};

/**
 * The ellipse is 12 high in a box of 14, which leaves one unit above and below. It has no parent,
 * so it stays on the ground while the body moves.
 */
const groundShadow = (x: number, y: number, width: number): DrawnPart => ({
  box: [x - width / 2, y - 7, width, 14],
  pivot: [x, y],
  plain: true,
  body: ellipse(x, y, width / 2, 6, "#1A0D0650"),
});

export const snail: Record<string, DrawnPart> = {
  shadow: groundShadow(50, 93, 100),
  body: {
    box: [0, -4, 104, 102],
    pivot: [50, 92],
    body: `<g transform="matrix(-3 0 0 3 98 0)">${fluentIcon("snail") ?? ""}</g>`,
  },
};

/** A vegetable or a pot with a cross face, looking left. The face lies in the icon's box of 32. */
export function cross(icon: string, faceY = 18): string | undefined {
  // An unknown icon yields undefined, which creature hands on and drawFigurePart turns into no
  // picture at all.
  const drawn = fluentIcon(icon);
  if (!drawn) return undefined;
  // It lies aslant in its set, and would stand beside its feet.
  const body = icon === "broccoli" ? `<g transform="translate(1 1) scale(.94) rotate(-42 16 16)">${drawn}</g>` : drawn;
  // The pupil sits 0.8 left of the eye's middle, which makes the face look left like the icon;
  // creature mirrors both together later.
  const one = (x: number, brow: string) =>
    ellipse(x, faceY, 2.5, 3, "#FFFFFF", `stroke="${ink}" stroke-width=".7"`) +
    circle(x - 0.8, faceY + 0.5, 1.35, ink) +
    line(brow, ink, 1.3);
  // With faceY at 18 the left brow falls from 13.6 to 15.6 towards the nose and the right one
  // mirrors it, which gives the cross look. The mouth's ends lie at 24 and its control point at
  // 22.2, so it curves downwards at the corners. The eyes stand evenly about 16, the middle of the
  // icon.
  const face =
    one(12.9, `M10 ${faceY - 4.4}L15 ${faceY - 2.4}`) +
    one(19.1, `M22 ${faceY - 4.4}L17 ${faceY - 2.4}`) +
    line(`M14 ${faceY + 6}Q16 ${faceY + 4.2} 18 ${faceY + 6}`, ink, 1.1);
  return body + face;
}

/** What has a face of its own keeps it. */
export const ownFaces =
  /face|angry|owl|hedgehog|chipmunk|bat|spider|scorpion|ghost|skull|boar|bear|wolf|fox|frog|snail|turtle|rabbit|chick|duck|beetle|bee|lobster|crab|snake|lizard|crocodile|dragon|imp|ogre|goblin|robot|alien|raccoon|otter|beaver|sloth|peacock|dodo/;

/** What is drawn with legs gets no second pair. */
const ownFeet = /owl|peacock|dodo|hedgehog|chipmunk|turtle|rabbit|beaver|badger|crab|butterfly/;

const foot = (x: number): string => ellipse(x, 30.4, 4, 2.2, down(wood[0], wood[1]));
/** Icons look to the left, figures to the right. */
const inCreature = (body: string) => `<g transform="matrix(-2.4 0 0 2.4 80.8 21)">${body}</g>`;

/** A monster or a partner that waddles on two feet, made from its icon; "boss_" before the name crowns it. */
export function creature(name: string): Record<string, DrawnPart> | undefined {
  // The patterns and the icon set know only the bare name: "boss_snail" is looked up as "snail",
  // and the difference between the two names is what adds the crown.
  const icon = name.replace(/^boss_/, "");
  const body = ownFaces.test(icon) ? fluentIcon(icon) : cross(icon, icon === "mushroom" ? 21.5 : 18);
  if (!body) return undefined;
  const crown = icon === name ? "" : moved(9.5, -6, fluentIcon("crown") ?? "", 0.4);
  const hasFeet = ownFeet.test(icon);
  // Creatures with feet of their own keep both foot parts, only empty, so that every creature has
  // the same four part names. Mirroring swaps the sides: a foot at 21.5 lands at 80.8 - 2.4 × 21.5
  // = 29.2 and becomes the left one, close to its pivot at 29.
  const footAt = (x: number): string => (hasFeet ? "" : inCreature(foot(x)));
  // The feet come before the body, which therefore covers their tops. Drawn feet reach down to
  // about 99, so the shadow lies at 98; without them it rises to 93.
  return {
    shadow: groundShadow(42, hasFeet ? 93 : 98, 70),
    footLeft: { box: [14, 84, 32, 18], pivot: [29, 92], parent: "body", body: footAt(21.5) },
    footRight: { box: [38, 84, 32, 18], pivot: [53, 92], parent: "body", body: footAt(11.5) },
    body: { box: [0, 0, 84, 100], pivot: [42, 94], body: inCreature(body + crown) },
  };
}

/**
 * The icon set has to hold this icon: partsOf reads the record while figures.ts loads, and would
 * throw on undefined.
 */
export const mushroom = creature("mushroom")!;

/**
 * Path data of a star about 60, 60, the middle of the burst's box. Corners alternate between the
 * outer and the inner radius, starting with a tip straight up. For star(10, 44, 22) there are 20
 * corners, 18 degrees apart: the first is 60.0 16.0, the second 66.8 39.1.
 */
function star(points: number, outer: number, inner: number): string {
  const corners = Array.from({ length: points * 2 }, (_, index) => {
    const radius = index % 2 ? inner : outer;
    const angle = (index * Math.PI) / points - Math.PI / 2;
    return `${(60 + radius * Math.cos(angle)).toFixed(1)} ${(60 + radius * Math.sin(angle)).toFixed(1)}`;
  });
  return `M${corners.join("L")}Z`;
}

/**
 * All layers turn about the same middle and have no parent, so each can spin or grow without the
 * others. Only the rays get an ink line; their tips reach 44 from the middle and the box 50, which
 * leaves room for it.
 */
export const burst: Record<string, DrawnPart> = {
  glow: {
    box: [0, 0, 120, 120],
    pivot: [60, 60],
    plain: true,
    body: circle(60, 60, 58, round("#FFF3B8D0", "#FFD25A60 45", "#FFD25A00")),
  },
  ring: {
    box: [4, 4, 112, 112],
    pivot: [60, 60],
    plain: true,
    body: circle(60, 60, 50, "none", 'stroke="#FFE79AB0" stroke-width="5"'),
  },
  rays: {
    box: [10, 10, 100, 100],
    pivot: [60, 60],
    body: path(star(10, 44, 22), down("#FFE98F", "#F39A27 60", "#DF5A3C")),
  },
  star: {
    box: [24, 24, 72, 72],
    pivot: [60, 60],
    plain: true,
    body: path(star(8, 30, 14), down("#FFFFFF", "#FFF3B8")),
  },
};
