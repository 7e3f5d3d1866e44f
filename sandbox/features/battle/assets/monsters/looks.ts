// The monsters and bosses of the tollgates, and with them all others, in the units of an icon: a box of 32, looking left, with the ground at 31.
import { ink } from "../../../../pictures/palette.ts";
import { circle, down, ellipse, line, path } from "../../../../pictures/svg.ts";
import { both, type Face, faces, thin } from "./faces.ts";
import { fieldLooks } from "./fieldLooks.ts";
import { greatLooks } from "./greatLooks.ts";
import {
  bowTie,
  cape,
  eyePatch,
  hats,
  headband,
  held,
  icon,
  monocle,
  moustache,
  put,
  shape,
  star,
  wings,
} from "./props.ts";

/**
 * Pieces of SVG text in icon units, which monsterParts turns into moving parts. It maps x to 80.8
 * - 2.4 * x, so a small x ends up on the right: 3 lands at 73.6, 29 at 11.2. Leaving out face,
 * worn, held or back drops the parts made from it, while limbs falls back to a brown.
 */
export interface Look {
  /**
   * It turns about (16, 30.4), and its box runs from -3 to 35 across and from -9.6 to 35.4 down.
   * Worn shares that box, so tall hats have to fit it too.
   */
  readonly body: string;
  /**
   * The eyes and the rest of the face are both put at this point and turn about it; scale is 1 if
   * left out. Monocles, beaks and beards have numbers of their own and must be moved along with
   * it.
   */
  readonly face?: readonly [face: Face, x: number, y: number, scale?: number];
  /** Over the face: hats, beards, glasses. */
  readonly worn?: string;
  /**
   * The grip's place on the body. A hand, a circle of radius 2 in the colour of limbs, is drawn
   * over the thing there, so without held there is no hand. The box reaches 10 to either side, 21
   * up and 9 down.
   */
  readonly held?: readonly [thing: string, x: number, y: number];
  /** Behind the body, where it flutters or flaps. */
  readonly back?: readonly [thing: string, x: number, y: number];
  /** The colour of hands and feet. */
  readonly limbs?: string;
  /** It waddles, unless it says otherwise. */
  readonly gait?: "hop" | "hover";
}

/**
 * Shared by mushroom and boss_mushroom. The cap follows the stalk to hide its top edge. The two
 * rotated spots repeat their own centres in rotate, since SVG would otherwise turn them about (0,
 * 0) and carry them out of place.
 */
const toadstool = (): string =>
  shape("M9.6 16Q8 27 10 29.4Q16 31.4 22 29.4Q24 27 22.4 16Z", "#E8C4A8", "#FFF3E0 35", "#F0CFAE") +
  shape(
    "M1.6 14Q2 2.4 16 2.4Q30 2.4 30.4 14Q30.4 17.6 26 17.4Q16 15.6 6 17.4Q1.6 17.6 1.6 14Z",
    "#FF8A8A",
    "#F03E58 55",
    "#C4224A",
  ) +
  ellipse(8, 9.6, 3.2, 2.7, "#FFF3E6", 'transform="rotate(-35 8 9.6)"') +
  ellipse(23.4, 8.4, 3.8, 3, "#FFF3E6", 'transform="rotate(35 23.4 8.4)"') +
  ellipse(15.4, 11.6, 2.4, 2.1, "#FFF3E6") +
  line("M11 4.9Q14 3.8 17.4 4.1", "#FFFFFF80", 1);

/**
 * x is the middle between the two roots, which stand 2 to either side. Callers draw the feelers
 * before the body so that the roots vanish under it.
 */
const feelers = (x: number, y: number): string =>
  put(x, y, both(line("M-2 0Q-2.6 -3.6 -5 -4.6", ink, 0.8) + circle(-5.2, -4.7, 1.2, "#5A4650")));

/**
 * The head covers the cut-off left corner of the shell, so the face belongs near (10, 20), not in
 * the middle of the icon. The spots are inferred as number[] and not as triples, which is why x, y
 * and r carry a !.
 */
const ladybird =
  feelers(10, 13) +
  path("M8 25Q7 8 20 8Q31 8 31 22Q31 27 20 27.6Z", down("#FF8A78", "#E5303A 55", "#A81830")) +
  [
    [21, 13, 2.3],
    [27, 18.6, 2.1],
    [21.6, 22.4, 2.2],
  ]
    .map(([x, y, r]) => circle(x!, y!, r!, "#3A2A34"))
    .join("") +
  line("M15 11.4Q17 9.8 19 9.7", "#FFFFFF90", 1) +
  circle(10, 20, 8.2, down("#FFE9CC", "#F0BC8C"), thin) +
  shape("M2.2 17.4Q4 11.6 10 11.6Q16 11.6 17.8 17.4Q13 14.4 10 16.4Q7 14.4 2.2 17.4Z", "#3A2A34");

/**
 * The ends of the stripes lie on the rim of the ellipse: at x 18 it is at 19.4 - 10 * sqrt(1 - (2
 * / 13)^2) = 9.5, where the first stripe starts. Changing the ellipse means redrawing them.
 */
const bee =
  feelers(11, 11) +
  path("M27 18L32.6 21L27 23.4Z", "#FFF3D6") +
  ellipse(16, 19.4, 13, 10, down("#FFF0A6", "#F8C23C 50", "#DC8E1C")) +
  path(
    "M18 9.5L21.4 10.3Q24.6 19.4 21.4 28.5L18 29.3Q21.4 19.4 18 9.5ZM24.6 11.9Q26.4 13.2 27.4 14.7Q28.4 19.4 27.4 24.1Q26.4 25.6 24.6 26.9Q26.6 19.4 24.6 11.9Z",
    "#4A3430",
  );

const bat =
  put(16, 0, both(path("M-8.4 16L-8.6 5.6L-2 11Z", "#7A62AC") + path("M-7.2 13L-7.3 8.4L-4.2 11Z", "#F0A8C8"))) +
  circle(16, 19, 9.6, down("#A68CD4", "#6A549C"));

const chilli =
  line("M14 6Q14 2 18 1.4", "#4C8A2C", 2) +
  path(
    "M6.4 11Q7 6 14 6Q21.6 6 22 12Q22 22 30.6 25Q27 31 18 29.6Q5.4 27 6.4 11Z",
    down("#FF8A5C", "#EE3A2A 45", "#B01A28"),
  ) +
  shape("M6.6 9.6Q8 4.4 14 4.4Q20.4 4.4 21.8 9.6Q19 8 17 9.4Q14 7.6 11.4 9.4Q9 8 6.6 9.6Z", "#B4D964", "#5E9A30");

const eggplant =
  path(
    "M10 10Q11 5.4 16 5.4Q21 5.4 22 10Q22.6 14 25.4 18Q29 30 16 30.4Q3 30 6.6 18Q9.4 14 10 10Z",
    down("#B07CF5", "#8140E0 50", "#54269E"),
  ) +
  line("M8.6 20Q7.6 23 8.6 25.6", "#FFFFFF60", 1.1) +
  shape("M9 12.6L10.4 7H21.6L23 12.6L19.4 10.6L16 13L12.6 10.6Z", "#8CDC7C", "#3E9A4A");

/**
 * The white front is centred near 14.5 on a body centred at 16, and only the right flipper is
 * drawn; together they make it look left.
 */
const penguin =
  ellipse(16, 17.6, 11, 13, down("#5C6A9C", "#2C3260")) +
  path(
    "M6.6 17Q6 9 11 9.4Q13.4 9.6 14.4 12Q16 9.4 18.6 9.6Q23 10 22.4 17Q25 29 15 29.8Q5 29 6.6 17Z",
    down("#FFFFFF", "#D8E6F4"),
  ) +
  shape("M23.4 17Q30 18 31.4 23.6Q26 24.6 23 21.6Z", "#4A5688", "#2C3260");

/**
 * The order of the angles is the order of overlap: outer leaves first, the upright one last on
 * top. They are rooted at y 10, below the top of the fruit at 19.4 - 11.2 = 8.2, which hides their
 * ends.
 */
const pineapple =
  [-48, 48, -24, 24, 0]
    .map((angle) => put(16, 10, shape("M-2 0Q-3 -6 0 -11Q3 -6 2 0Z", "#A5DC5C", "#3E8A34"), 1, angle))
    .join("") +
  ellipse(16, 19.4, 10.4, 11.2, down("#FFDC6C", "#F5A42C 60", "#D4741C"), thin) +
  line(
    "M7 23L13.6 30M8 26L12 22M13 29.6L19.6 23M15 24.6L20 29.4M20.6 28.6L25.6 22.6M22 22.6L24.4 25M23 15L26 18",
    "#B8601C90",
    0.6,
  );

/**
 * The arms are thick strokes that start inside the trunk, which is drawn over their ends. The
 * flower sits half a stroke above the right arm's end, at 11 - 5.2 / 2 = 8.4, and its five petals
 * are 360 / 5 = 72 degrees apart.
 */
const cactus =
  line("M12 22H8Q4.6 22 4.6 18.6V13M20 20H24Q27.4 20 27.4 16.6V11", "#56AE4C", 5.2) +
  shape("M8.4 30V12Q8.4 4 16 4Q23.6 4 23.6 12V30Q16 31.4 8.4 30Z", "#9BDC6C", "#56AE4C 50", "#357E3C") +
  line("M12 24V29M16 25V29.6M20 26V29M4.6 13V18M27.4 11V16", "#2C6A34", 0.6) +
  line("M2.4 15L1 14.4M3.4 22.4L2.4 23.6M29.6 13L31 12.4M29 20L30.2 21M23 26L24.8 25.6M9 27L7.4 26.6", "#FFF6C8", 0.7) +
  put(
    27.4,
    8.4,
    [0, 72, 144, 216, 288].map((angle) => put(0, 0, circle(0, -1.5, 1.3, "#FF8FB4"), 1, angle)).join("") +
      circle(0, 0, 0.9, "#FFE08A"),
  );

/**
 * The petals, about 25.7 degrees apart, start 6 from the centre, and the disc of radius 8 drawn
 * last covers the gap inside them.
 */
const sunflower =
  shape("M14.4 20H17.6Q18 24 24.6 29.6Q20 31.4 16 30Q12 31.4 7.4 29.6Q14 24 14.4 20Z", "#9BD45C", "#3E8A34") +
  Array.from({ length: 14 }, (_, index) =>
    put(
      16,
      13,
      path("M0 -6Q-4.4 -10 0 -13.6Q4.4 -10 0 -6Z", down("#FFE96C", "#F5A42C"), 'stroke="#B8701C" stroke-width=".4"'),
      1,
      (index * 360) / 14,
    ),
  ).join("") +
  circle(16, 13, 8, down("#FFF3D0", "#F8D08C"), thin);

/**
 * Also the rice of riceball, so a change here tints that as well.
 */
const snow = ["#FFFFFF", "#EAF5FF 55", "#B4D2EC"];
/**
 * The hanging end of the scarf comes before the band, which covers where it is tied. The nose is
 * left to boss_snowman, as it must lie over the face.
 */
const snowman =
  line("M24 21L30 16.6M28 18L30.6 19", "#8A5529", 1.2) +
  ellipse(16, 23.4, 10.4, 7.8, down(...snow)) +
  circle(16, 12, 7.8, down(...snow), thin) +
  circle(14.6, 24, 1, "#3A2A34") +
  circle(14.6, 27.6, 1, "#3A2A34") +
  shape("M19 19L20 26.4L23.4 25.6L22 18Z", "#DF4A3C") +
  shape("M9 17Q16 20.6 23 17L23.6 19.6Q16 23.6 8.4 19.6Z", "#FF8068", "#D03A2A");

/**
 * The scoops are drawn from the tip down, so that a lower one covers the foot of the one above.
 * The cone goes before them, because the lowest scoop overhangs its rim at y 20.
 */
const vanilla =
  shape("M8.6 20L12.6 30.6H19.4L23.4 20Z", "#F5C880", "#C98A3C") +
  line("M10.6 23L17 30M15 22L20.4 27.6M21.4 23L15 30M17 22L11.6 27.6", "#9A5E28", 0.5) +
  shape("M11 7Q10.6 3.6 15 2.6Q17.4 2 17.6 0Q22 3 21 7Z", "#FFFDF4", "#F7DEB0") +
  shape("M8 11.6Q6.6 6 13 6Q19 6 22 5Q26 8 24 11.6Z", "#FFE0EA", "#F5A0BC") +
  shape(
    "M6.4 21.6Q3.4 18.6 5.4 16Q4.4 10 11 10Q19 10 24 9.4Q28 12 26.6 16Q28.6 18.6 25.6 21.6Q16 24 6.4 21.6Z",
    "#FFFDF4",
    "#F7DEB0",
  );

/**
 * Tilts by 8 degrees unless told otherwise. Positive is clockwise here, and the mirroring in
 * monsterParts turns that about on the screen.
 */
const crown = (x: number, y: number, scale = 0.8, angle = 8): string => put(x, y, hats.crown, scale, angle);
const royal = cape("#E04A5C", "#8F1D3C");

/** They are made when they are asked for, since an icon has to be read from its file. */
export const looks: Readonly<Record<string, () => Look>> = {
  ...fieldLooks,
  ...greatLooks,

  broccoli: () => ({
    body:
      shape("M9.6 14Q11 22 9.6 29Q16 31.4 22.4 29Q21 22 22.4 14Z", "#A5D468", "#D4F09C 40", "#9CC85C") +
      [
        [6.6, 12, 5],
        [25.4, 12, 5],
        [10.6, 7, 5.4],
        [21.4, 7, 5.4],
        [16, 9.6, 6],
      ]
        .map(([x, y, r]) => circle(x!, y!, r!, down("#5CC86C", "#22804C")))
        .join("") +
      [
        [6, 10.6],
        [8.4, 13.4],
        [25, 10],
        [23.6, 13.6],
        [14, 12],
        [18.4, 12.4],
      ]
        .map(([x, y]) => circle(x!, y!, 0.7, "#A5E88C"))
        .join(""),
    face: [faces.cross, 15.6, 21, 0.85],
    worn: put(16.6, 6.6, hats.saucepan, 0.95, 8),
    held: [held.fork, 5, 25],
    limbs: "#8CBC50",
  }),
  // Hovering takes away both feet and narrows the shadow from 35 to 24 in monsterParts.
  ladybird: () => ({ body: ladybird, face: [faces.worried, 9.6, 20, 0.8], back: [wings.clear, 21, 12], gait: "hover" }),
  tomato: () => ({
    body: icon("tomato"),
    face: [faces.shouting, 15.4, 19.6],
    held: [held.tomato, 2.4, 23],
    limbs: "#6EAE40",
  }),
  // Moving the icon by -16 first puts its middle at (0, 0), so the turn of -28 is about the middle
  // and not the corner. The monocle is 3.1 to the right of the face's x and at its height, over
  // one eye.
  potato: () => ({
    body: put(16, 16.6, put(-16, -16, icon("potato")), 1.04, -28),
    face: [faces.glaring, 15, 15.4],
    worn:
      put(18.1, 15.4, monocle) +
      put(15, 19.6, moustache("#FFF8E4"), 0.9) +
      put(17, 5, hats.top, 0.85, 8) +
      put(15, 26, bowTie("#DF5A3C"), 0.85),
    held: [held.cane, 4.4, 24],
  }),
  strawberry: () => ({
    body: icon("strawberry"),
    face: [faces.grim, 15.6, 17.4, 0.95],
    worn: put(16, 10, hats.knight, 1.22),
    held: [held.sword, 4, 23],
    limbs: "#B9CADD",
  }),
  mushroom: () => ({ body: toadstool(), face: [faces.cross, 15.6, 22, 0.86] }),
  // Growing by 1.1 from the corner adds 3.2 to the width, and -1.6 takes back half of it to keep
  // the onion in the middle.
  onion: () => ({ body: put(-1.6, -1.4, icon("onion"), 1.1), face: [faces.weeping, 15.6, 18] }),
  bee: () => ({
    body: bee,
    face: [faces.cross, 11, 18, 0.88],
    worn: put(11, 27.6, shape("M-1 0H1L1.8 4.4L0 6L-1.8 4.4Z", "#4793D8")),
    back: [wings.clear, 19, 12],
    gait: "hover",
  }),
  eggplant: () => ({
    body: eggplant,
    face: [faces.sly, 15.4, 19.4, 0.95],
    worn: put(16, 8, hats.wizard, 0.98, 4),
    held: [held.wand, 3.6, 24],
    limbs: "#6EAE40",
  }),
  chestnut: () => ({
    body: icon("chestnut"),
    face: [faces.grim, 15.4, 19],
    worn: put(16, 12, headband(21, "#F8BD3C")),
    held: [held.club, 1.6, 24],
  }),
  garlic: () => ({
    body: icon("garlic"),
    face: [faces.cross, 15.6, 20.4, 0.92],
    worn: put(16, 12, hats.soldier, 1.08, -5),
    held: [held.spoon, 2.6, 25],
  }),
  bat: () => ({ body: bat, face: [faces.sleepless, 15.6, 18, 0.92], back: [wings.bat, 16, 18], gait: "hover" }),
  // Handles first, so that their ends vanish behind the belly. The drop starts by the lower end of
  // the crack. To monsterParts hop is like no gait at all: feet and wide shadow stay.
  jug: () => ({
    body:
      put(16, 0, both(line("M-5 7Q-12.4 5 -10 14", "#C47A44", 1.8))) +
      shape(
        "M11 6Q12.4 9 9 11.4Q4 15 5.4 21.4Q7 28 11 30.4H21Q25 28 26.6 21.4Q28 15 23 11.4Q19.6 9 21 6Z",
        "#F0AC70",
        "#D4824A 50",
        "#A0562C",
      ) +
      shape("M9.4 3.6H22.6Q23.4 6.6 21 6.6H11Q8.6 6.6 9.4 3.6Z", "#F5BC84", "#C47A44") +
      line("M9.4 27L11.6 25.6L13.8 27.6L16 25.8L18.2 27.6L20.4 25.6L22.6 27", "#FFF0D0", 0.8) +
      line("M23 12L21.4 14L23.6 16L22.8 18.4", ink, 0.6) +
      shape("M23.4 18Q27 22.6 24.8 23.8Q22 24 23.4 18Z", "#8FDBFF"),
    face: [faces.worried, 14.6, 17.4, 0.9],
    gait: "hop",
  }),
  rock: () => ({
    body: icon("rock"),
    face: [faces.cross, 13.6, 18.6],
    worn: put(15, 4, line("M0 0V-8", "#8A5529", 1) + shape("M.4 -8L7 -6L.4 -3.6Z", "#FF8068", "#D03A2A")),
    limbs: "#9A92A4",
  }),
  gem: () => ({
    body: put(0, 2, icon("gem-stone")),
    face: [faces.shouting, 15.6, 16.6, 0.9],
    worn: put(16, 9.4, hats.miner, 1.12),
    held: [held.pick, 3, 23],
    limbs: "#F0A020",
  }),
  pepper: () => ({ body: icon("bell-pepper"), face: [faces.huffy, 15.6, 18.4, 1.08], limbs: "#4C8A2C" }),
  chilli: () => ({
    body: chilli,
    face: [faces.shouting, 13.4, 17.4, 0.88],
    worn: put(14.2, 11.4, headband(16, "#FFF8E4")),
    limbs: "#5E9A30",
  }),
  popcorn: () => ({ body: put(-1.6, -1.6, icon("popcorn"), 1.1), face: [faces.grim, 15.8, 19.6, 0.95], gait: "hop" }),
  melon: () => ({
    body:
      circle(16, 18, 12.6, down("#DDF0A0", "#A8CC68 60", "#74A048")) +
      line(
        "M9 8.4Q2 18 9 27.6M23 8.4Q30 18 23 27.6M16 26V30M21 24Q20.6 27 19.6 29.6M11 24Q11.4 27 12.4 29.6",
        "#F4FBD0A0",
        0.8,
      ),
    face: [faces.sleepy, 14.6, 17.4, 1.1],
    worn: put(17, 8.4, hats.night, 1.15, 10),
    limbs: "#74A048",
  }),
  pineapple: () => ({
    body: pineapple,
    face: [faces.sly, 15.2, 18.6, 0.95],
    worn: put(18.2, 18.6, eyePatch, 0.95) + put(16, 12, headband(17.6, "#DF4A3C")),
    held: [held.sabre, 3.6, 24],
  }),
  riceball: () => ({
    body:
      shape("M11 7Q16 1 21 7Q27 15 29.6 23Q30.6 30 24 30H8Q1.4 30 2.4 23Q5 15 11 7Z", ...snow) +
      shape("M9.6 30V25Q16 23.6 22.4 25V30Z", "#3E6454", "#1F3A34"),
    face: [faces.huffy, 15.6, 16.4, 0.9],
    worn: put(16, 9, hats.bobble, 1.05, 5),
    limbs: "#DF5A3C",
  }),
  // The beak is worn, since as part of the body it would lie under the face.
  penguin: () => ({
    body: penguin,
    face: [faces.glaring, 14.2, 15, 0.9],
    worn:
      shape("M10.6 18.8Q14 16.6 17 18.8Q14 22.6 10.6 18.8Z", "#FFC55C", "#F08A1C") +
      put(14, 24, bowTie("#DF4A3C"), 0.9),
    limbs: "#F5A02C",
  }),
  cloud: () => ({ body: put(-1.6, 0, icon("cloud-with-snow"), 1.1), face: [faces.huffy, 15, 13, 0.95], gait: "hover" }),
  ice: () => ({
    body: put(0, 1, icon("ice")),
    face: [faces.grim, 14.6, 19],
    worn: put(16, 10.6, hats.viking, 1.25),
    held: [held.axe, 2, 25],
    limbs: "#A5673A",
  }),

  boss_mushroom: () => ({
    body: toadstool(),
    face: [faces.glaring, 15.6, 21.4, 0.82],
    worn: put(15.6, 24.6, moustache("#FFFFFF"), 0.95) + crown(17, 3.6, 0.9),
    held: [held.sceptre, 3, 27],
    back: [cape("#9560D6", "#4A2A8C"), 16, 17.4],
  }),
  // Turning the pair by 35 about its root leaves the wings at 23 and 67 degrees.
  boss_honeypot: () => ({
    body: put(0, 0.6, icon("honey-pot")),
    face: [faces.haughty, 15.4, 19.6, 0.95],
    worn: crown(14, 7.4, 0.9, -8),
    held: [held.dipper, 2, 24],
    back: [put(0, 0, wings.clear, 1.15, 35), 25, 19],
    limbs: "#F8BD3C",
  }),
  boss_teapot: () => ({
    body: icon("teapot"),
    face: [faces.glaring, 15.4, 16.6, 0.85],
    worn: put(15.4, 20, moustache("#FFFFFF"), 0.9) + put(20.6, 25, star, 0.7) + crown(16.4, 7.6),
    held: [held.spoon, 29, 27],
    limbs: "#E8A935",
  }),
  // No face is given, so there are no eyes or face parts, and the icon's own features move with
  // the body.
  boss_pumpkin: () => ({
    body: icon("jack-o-lantern"),
    worn: crown(18, 7.6, 0.9, 12) + put(16, 29, bowTie("#7A3FC0")),
    held: [held.lantern, 1.6, 24],
    back: [put(0, 0, wings.bat, 1.1), 16, 12],
    limbs: "#5F37A0",
  }),
  // Also without a face: the glowing eye is part of worn and moves with that.
  boss_stoneface: () => ({
    body: put(0, 0.6, icon("moai")),
    worn:
      shape("M7 3.4Q14 1 24 2.6Q27 5 25 8Q23 5.6 21 7.6Q19 4.6 16 6Q12 4 7 5.4Z", "#A5D458", "#5B8E2C") +
      crown(16, 3, 0.85, 4) +
      circle(11.4, 11.4, 1.5, "#9CF5FF") +
      circle(11.2, 11.4, 0.7, "#FFFFFF"),
    back: [cape("#4FA89C", "#245C64"), 18, 17],
    limbs: "#8C8894",
    gait: "hop",
  }),
  // The monocle follows the face here too: 14.6 + 3.1 = 17.7.
  boss_cheese: () => ({
    body: put(0, 1, icon("cheese-wedge")),
    face: [faces.sly, 14.6, 18.6],
    worn: put(17.7, 18.6, monocle) + put(14.6, 28, bowTie("#2F3A86")) + crown(18, 6.6, 0.9, 14),
    held: [held.coin, 1, 23],
    back: [royal, 17, 17],
  }),
  boss_cactus: () => ({
    body: cactus,
    face: [faces.glaring, 15.6, 14, 0.88],
    worn:
      put(15.6, 17.6, moustache("#6B3D1E"), 0.9) +
      put(19, 24.4, star) +
      put(16, 7.4, hats.cowboy, 1.05, -4) +
      crown(15.8, 5.6, 0.5, -4),
  }),
  boss_sunflower: () => ({
    body: sunflower,
    face: [faces.haughty, 15.6, 12, 0.88],
    worn: crown(18, 3, 0.7, 14),
    held: [held.fan, 5, 27],
    limbs: "#6EAE40",
  }),
  // The nose ends at x 6, beyond the head's left edge at 16 - 7.8 = 8.2.
  boss_snowman: () => ({
    body: snowman,
    face: [faces.glaring, 15, 11.4, 0.8],
    worn: shape("M15 13.4Q16.6 14.8 15 16.2L6 15.6Z", "#FFB05C", "#F0701C") + crown(16.6, 5.4, 0.85),
    held: [held.sabre, 4, 25],
    back: [cape("#4793D8", "#23468C"), 16, 18],
    limbs: "#DF4A3C",
    gait: "hop",
  }),
  boss_vanilla: () => ({
    body: vanilla,
    face: [faces.haughty, 15.4, 14.8, 0.88],
    worn: crown(11, 6.4, 0.62, -24),
    held: [held.sceptre, 3, 26],
    back: [cape("#8CE0E8", "#3A8CC0"), 16, 18],
    limbs: "#F5A0BC",
  }),
};
