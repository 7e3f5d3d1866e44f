// The foes of the copies, in the units of looks.ts.
import { brass, ink } from "../../../../pictures/palette.ts";
import { circle, clipped, down, ellipse, line, path, rect, round } from "../../../../pictures/svg.ts";
import { both, faces, thin } from "./faces.ts";
import type { Look } from "./looks.ts";
import { bowTie, cape, hats, held, icon, moustache, put, shape, star, steel, timber } from "./props.ts";

/**
 * Light to dark, with a stop in the middle. It is spread into down for fills and into shape as the
 * shades after the path.
 */
const frost = ["#FFFFFF", "#D6EEFC 55", "#94C4E8"];
const copper = ["#F5B484", "#CE7440 55", "#8F4626"];

/**
 * Each point is x, y and radius, and all share one fill: steam, rivets and studs are made with it.
 */
export const dots = (fill: string, ...points: readonly (readonly [x: number, y: number, r: number])[]): string =>
  points.map(([x, y, r]) => circle(x, y, r, fill)).join("");

/** It lies under the eyes. */
const mask = (half: number): string => both(path(`M.2 -2.6Q-4 -5.6 ${-half} -2.6V2Q-4 5.4 .2 2.4Z`, "#4A4060"));

/** It hangs from its knot at (0, 0). */
const sack =
  shape("M-1 0L-5 -3.4L-1.6 -3L-1 -6L2 -1Z", "#D9B67C") +
  shape("M-1 0Q4 -6 10 -3.6Q17 0 15.4 8Q13.4 14.4 5 13.4Q-3 12 -1 0Z", "#F2D9A4", "#B98A4C") +
  line("M-1.6 1L2 -2", "#8A5529", 1.2) +
  circle(9, 5.6, 3.2, down(...brass), thin) +
  circle(9, 5.6, 1.7, "none", `stroke="${brass[2]}" stroke-width=".5"`);

/**
 * The brim is centred on y 0, so the point given to put is the line where the cap meets the
 * forehead.
 */
const beanie =
  shape("M-6.6 0Q-6.6 -6.6 0 -6.6Q6.6 -6.6 6.6 0Z", "#6A6084", "#3A3450") +
  rect(-7.4, -1.4, 14.8, 2.8, 1.3, "#554C70", thin);

/**
 * The thief's fill and the clip for his striped shirt use the same outline, which keeps the
 * stripes inside him when the shape changes.
 */
const PEAR = "M10.4 9Q11 3.6 15 3.6Q19.4 3.6 20 9Q20.6 12.6 24.6 16.6Q30 30.4 15 30.4Q0 30.4 5.6 16.6Q9.6 12.6 10.4 9Z";

/**
 * Held at (0, 0), with 4 of the handle below the hand and the open jaws at the top.
 */
const wrench =
  rect(-1, -10, 2, 14, 1, down(...steel)) +
  path("M-1.4 -17.4V-13.6H1.4V-17.4Q5 -15 3.4 -11Q0 -7.6 -3.4 -11Q-5 -15 -1.4 -17.4Z", down(...steel));

/**
 * Stands on (0, 0) and rises to -11.4, so put takes the place of the wick. The tones colour the
 * outer flame; the bright core stays white.
 */
const flame = (tones: readonly string[]): string =>
  path("M0 0Q-5 -1.6 -3.2 -6Q-1 -8 0 -11.4Q5.6 -5 3.2 -1.6Q2 0 0 0Z", down(...tones)) +
  ellipse(0, -2.8, 1.3, 2, "#FFFFFF");

/**
 * The lenses lie 3.2 from the middle, the eyes of a face 3.1. Put at nearly the same place and
 * scale as the face, they therefore ring the eyes. The glass is mostly transparent to let them
 * show.
 */
const spectacles = both(circle(-3.2, 0, 3.3, "#CFEFFF30", `stroke="${brass[1]}" stroke-width=".7"`));

/**
 * Each foe is a function, so nothing is drawn before its look is asked for. Face, held and back
 * carry their position beside the drawing, and a face may add a scale; worn pieces are already in
 * the body's units. Whatever body and face share, such as a mask, has to be moved in both.
 */
export const fieldLooks: Readonly<Record<string, () => Look>> = {
  // The chase
  thief: () => ({
    body:
      [-28, 30, 0]
        .map((angle) => put(14, 7, shape("M-1 0Q-3.6 -5 0 -9Q3.6 -5 1 0Z", "#A5DC5C", "#3E8A34"), 1, angle))
        .join("") +
      path(
        "M14 8Q24.4 8 24.4 18.6Q24 27 14 30.6Q4 27 3.6 18.6Q3.6 8 14 8Z",
        down("#D878C0", "#F8D8EC 45", "#FFFDF4 70", "#E8D8C8"),
      ) +
      put(13.4, 17.6, mask(10.4), 0.95),
    face: [faces.sly, 13.4, 17.6, 0.95],
    worn: put(14, 11, beanie, 1.25),
    back: [sack, 21, 12],
    limbs: "#554C70",
  }),
  // Mask and face use the same point and scale, (14.6, 13.6) at 0.88, so the eyes sit in its
  // holes. The mask is part of the body and does not blink. The shirt and its stripes run past the
  // pear on both sides and are cut by the clip. The carrot comes before the sack, so it seems to
  // stick out from inside.
  fatThief: () => ({
    body:
      path(PEAR, down("#E2F08C", "#A8C84C")) +
      clipped(
        "pear",
        PEAR,
        rect(0, 21.4, 32, 10, 0, "#FFF8E4") + line("M0 22Q15 25 30 22M0 26.4Q15 29.4 30 26.4", "#4A4060", 2.1),
      ) +
      put(14.6, 13.6, mask(8), 0.88),
    face: [faces.worried, 14.6, 13.6, 0.88],
    worn: put(15.2, 7.4, beanie, 0.85, 5),
    held: [held.coin, 2, 24],
    back: [put(3, -16, icon("carrot"), 0.42) + put(0, 0, sack, 1.15, -14), 17, 13],
    limbs: "#554C70",
  }),

  // The frozen pass
  frostberry: () => ({
    body:
      circle(16, 19, 11.6, down("#8CA8F8", "#4C5CC8 65", "#343C94")) +
      shape("M5.4 23.6Q16 28 26.6 23.6L25 28L22.6 26.6L20.6 30.6L18 28L16 31L13.6 28L11 30.4L9.4 26.8L7 28Z", ...frost),
    face: [faces.cross, 15, 18],
    worn: put(16, 11.4, hats.viking, 1.1),
    held: [path("M-1 4L-2.4 -6L0 -19L2.4 -6L1 4Z", down(...frost)), 3, 24],
    limbs: "#D6EEFC",
  }),
  // The face is kept to 0.85 to fit the pale opening: the eyes reach about 4.8 to each side, the
  // opening 8. The snowball's middle is 4 above the hand and its radius is 4, so it rests on the
  // palm. The band of the earmuffs ends at x 5 and 27, under the two pads.
  slinger: () => ({
    body:
      circle(16, 19, 11.4, down("#B8845C", "#6E4428")) +
      ellipse(14.6, 19.4, 8, 7.6, down("#FFFFFF", "#F0E4D4"), thin) +
      shape("M7 12Q9 5.6 16 6Q23 5.6 25 12Q21 10 19 11.6Q16 9.4 13 11.4Q10 10 7 12Z", ...frost),
    face: [faces.huffy, 14.4, 18.4, 0.85],
    worn:
      line("M5 15Q5 4.6 16 4.6Q27 4.6 27 15", "#DF4A3C", 1.4) +
      [4.6, 27].map((x) => ellipse(x, 16.6, 2.8, 4, down("#FF9E8C", "#D03A2A"), thin)).join(""),
    held: [circle(-0.6, -4, 4, down(...frost)), 2, 26],
    limbs: "#DF4A3C",
  }),
  // The horns are drawn around x 0, mirrored, then moved to 16, the middle of the body. They come
  // first so that the fur covers their roots. The blue plate spans x 7 to 23, and the face stands
  // on its middle at 15.
  yeti: () => ({
    body:
      put(16, 0, both(shape("M-7 9Q-12 7.6 -11.6 1.6Q-8 3.6 -4.6 5.6Z", "#9CD4F5", "#4C88C8"))) +
      path(
        "M16 2.6L18 5L21.4 4L22 7L26 8L25.6 11L29.4 14L27.6 16L30.6 21L28 22L29.4 27.6L25 27L23 30.4H9L7 27L2.6 27.6L4 22L1.4 21L4.4 16L2.6 14L6.4 11L6 8L10 7L10.6 4L14 5Z",
        down(...frost),
      ) +
      rect(7, 9.6, 16, 13.4, 6, down("#9CD4F5", "#5C9CD8"), thin) +
      line("M12 25.6L13.4 27.6L15 25.6L16.6 27.6L18 25.6", "#7CACD8", 0.7),
    face: [faces.grim, 15, 14.6, 0.95],
    held: [held.club, 1.4, 25],
    limbs: "#5C9CD8",
  }),
  // Painted from back to front: tail, spikes, trunk, belly, then the head over them. Tail, spikes
  // and the drop at the nose reach beyond the 32 of an icon's box. The glaring face has no mouth,
  // so the body draws the long one with its tooth. The hanging end of the scarf comes before the
  // band, which covers where it starts. The wing grows from (0, 0), which is set on the back at
  // (22, 18).
  boss_dragon: () => ({
    body:
      shape("M22 29Q33 30 33.6 19.6L30.6 21.4Q29 24.6 23 22Z", "#9CE0F8", "#4C98D8") +
      shape("M19.6 6L25.6 5.6L22.6 10L27 12L23 14.6ZM9 5L9.6 -1.6L13 4ZM15 4L19.6 -1L19 5.6Z", ...frost) +
      ellipse(17, 23, 9, 7.8, down("#8CD8F8", "#4C98D8"), thin) +
      ellipse(14, 24.6, 5, 5.4, down("#FFFFFF", "#D6EEFC")) +
      line("M10 23H18M10 26H18", "#94C4E8", 0.6) +
      shape("M7 9Q7.6 3 15 3Q23.4 3.4 23.4 11Q23 18 14 18H5Q-.6 17.6 -.4 13.4Q0 9 7 9Z", "#C4F0FF", "#6CB8EC") +
      shape("M6 15.2L7 17.4L8 15.4Z", "#FFFFFF") +
      line("M2.6 15Q8 16 12 14.6", ink, 0.7) +
      ellipse(1.6, 11.4, 2.6, 2.2, down("#FFA8A0", "#E8504C"), thin) +
      shape("M.6 13.4Q-1.8 18 .2 18.6Q2.2 18 .6 13.4Z", "#C9F1FF"),
    face: [faces.glaring, 13, 9.4, 0.78],
    worn:
      shape("M19 19L21 27L24.6 25.6L22 18Z", "#F0A020") +
      shape("M8.6 17.6Q16 19.6 22.6 15.6L24 18.4Q16 23 8.4 20.4Z", "#FFE08A", "#F0A020"),
    back: [shape("M0 3Q2 -12 13 -13Q10.6 -9 12.6 -5Q8.6 -5.6 8.6 -1Q5 -1 4 4Z", "#D8C4FF", "#7C84DC"), 22, 18],
    limbs: "#4C98D8",
  }),

  // The workshop
  nut: () => ({
    body:
      path("M12 6H25L31 18L25 30H12Z", down("#9CB0C8", "#5C7090")) +
      shape("M8.6 6H21.4L27.6 18L21.4 30H8.6L2.4 18Z", ...steel) +
      circle(15, 18, 8.6, down("#F8D078", "#FFF0C0"), thin) +
      line("M9.6 7.8H17", "#FFFFFF", 0.9),
    face: [faces.shouting, 14.8, 16.6, 0.88],
    held: [wrench, 2, 25],
    limbs: "#7F95B0",
  }),
  // Handle and spout come before the can, which hides their inner ends, while the brass cap and
  // foot come after it to cover its upper and lower edges. The drop hangs just below the spout's
  // end at (3.6, 4), so the two belong together when the spout is changed.
  oilCan: () => ({
    body:
      line("M23 15Q32 14 30.6 21Q29.6 25.6 25 26", brass[2], 1.8) +
      line("M15 9Q14 1 3.6 4", brass[1], 2) +
      path("M2 5Q-1.4 10 1.4 11Q4.4 10.4 2 5Z", "#5A4A68") +
      shape("M5 28Q4 11 16 10Q28 11 27 28Z", "#FF8F78", "#D03A2A") +
      rect(11.6, 7.6, 8.4, 3.4, 1.2, down(...brass), thin) +
      rect(3.6, 27, 24.8, 3.4, 1.4, down(...brass), thin) +
      line("M22 14.6Q24.4 17 24.6 21", "#FFFFFF70", 1),
    face: [faces.sly, 14.6, 18.6, 0.92],
    gait: "hop",
    limbs: "#7F95B0",
  }),
  // The chimney is painted before the drum so that its foot disappears behind it. The grate with
  // its three bars stands in for a mouth, which is why the face is the one without; its middle bar
  // at 15.1 is nearly below the face at 15. The rivets mirror each other about 16, 5.6 against
  // 26.4.
  boiler: () => ({
    body:
      dots("#F4F0F8", [24, -1.6, 2.2], [27.4, -3.4, 2.8]) +
      shape("M19.6 9V2.6H18.4V.6H25.6V2.6H24.4V9Z", "#7A7490", "#4A4460") +
      shape("M3.6 14Q3.6 6 16 6Q28.4 6 28.4 14V28Q16 32.4 3.6 28Z", ...copper) +
      dots(
        brass[0],
        [5.6, 14, 0.7],
        [5.6, 20, 0.7],
        [5.6, 26, 0.7],
        [26.4, 14, 0.7],
        [26.4, 20, 0.7],
        [26.4, 26, 0.7],
      ) +
      rect(8.6, 20, 13, 7, 2.4, down("#FFE45C", "#F0601C"), thin) +
      line("M12 20V27M15.1 20V27M18.2 20V27", ink, 1) +
      circle(10, 5.6, 3, "#FFFDF4", `stroke="${brass[2]}" stroke-width="1"`) +
      line("M10 5.6L11.6 4", "#D03A2A", 0.8),
    face: [faces.glaring, 15, 15],
    limbs: "#5A5470",
  }),
  // An alarm clock. Each hour mark is the same short line at the top of the dial, turned about
  // (15.2, 18.4) by 30 degrees an hour, so hour 3 is turned by 90. The bells are tilted first and
  // mirrored next, which leans them apart, and the copper case then covers their lower edges. The
  // face has no mouth, since the moustache takes its place.
  boss_foreman: () => ({
    body:
      put(16, 0, both(put(-9.4, 9.4, shape("M-4.6 0Q-4.6 -5 0 -5Q4.6 -5 4.6 0Z", ...brass), 1, -42))) +
      circle(16, 18.4, 12, down(...copper), thin) +
      circle(15.2, 18.4, 9.4, down("#FFFDF4", "#F3E3C0"), thin) +
      Array.from({ length: 12 }, (_, hour) => put(15.2, 18.4, line("M0 -8.4V-7.4", "#8F4626", 0.6), 1, 30 * hour)).join(
        "",
      ),
    face: [faces.glaring, 15, 16.4, 0.88],
    // His moustache is his hands, at twenty past eight.
    worn:
      put(
        15,
        20.4,
        both(shape("M0 -.8L-4.6 1L-5 0L-7.6 3.4L-3.4 3.2L-4 2.2L0 .8Z", "#4A3430")) + circle(0, 0, 1.3, brass[1], thin),
      ) + put(16, 8.6, hats.miner, 0.85, 4),
    held: [wrench, 2.4, 25],
    back: [
      rect(-2, -1, 7, 2, 0, brass[2]) +
        [-3, 3].map((y) => circle(6.6, y, 2.4, "none", `stroke="${brass[1]}" stroke-width="1.7"`)).join(""),
      27,
      19,
    ],
    limbs: "#7F95B0",
  }),

  // The tower
  ghost: () => ({
    body:
      path(
        "M5 16Q5 5 15.6 5Q26 5 26 16Q26 23 31 25Q28 30 23.6 27.6Q21 31.6 17 28.4Q13.6 31.6 10.6 28Q6.6 30.6 4.4 27.6Q5.6 22 5 16Z",
        down("#FFFFFF", "#CFFAF0 50", "#7CD0D8"),
      ) + put(16.6, 5, flame(["#CFFAF0", "#5CC8E8"]), 0.7, 12),
    face: [faces.worried, 14.4, 15],
    held: [held.lantern, 3.6, 22],
    gait: "hover",
    limbs: "#CFFAF0",
  }),
  // The ring of the handle comes first and the dish after the wax, so the dish hides both the
  // wax's flat bottom and the inner side of the ring. The paler wax with its drips lies over the
  // top of the stick. The flame is placed last, with its foot on the upper rim.
  candle: () => ({
    body:
      circle(27.4, 25, 2.8, "none", `stroke="${brass[1]}" stroke-width="1.4"`) +
      shape("M8 27V9Q16 6.4 23 9V27Z", "#E4D0FF", "#A88CDC") +
      shape(
        "M7.4 9Q16 5.6 23.6 9V16Q22 18 21 15.6V12Q19 10.6 17.6 12Q15 13 13 11.4Q10.6 11 10 14Q8.6 16 7.4 14Z",
        "#FFF8FF",
      ) +
      shape("M3.4 26H27.6Q26 30.6 21 30.6H10Q5 30.6 3.4 26Z", ...brass) +
      put(15.6, 7.4, flame(["#FFE45C", "#FF8A24"]), 0.95),
    face: [faces.sleepless, 15, 17.6, 0.85],
    gait: "hop",
    limbs: brass[2],
  }),
  // There is no face here: two glowing points in the dark visor take its place and belong to the
  // body, so they have no eyes part to blink with. The helmet is painted over plume, shoulders and
  // breastplate; it reaches down past y 19, where the plate begins, and leaves no gap at the neck.
  armour: () => ({
    body:
      shape("M15 4Q15 -3 22 -2.4Q27 -1.4 27 5Q22 1 18.6 5Z", "#DDBBFF", "#7A4CC0") +
      shape("M7 19H25L22.6 30H9.4Z", ...steel) +
      rect(8.6, 26, 15, 2.4, 0.6, down(...brass), thin) +
      [6, 26].map((x) => ellipse(x, 20.6, 4.2, 3.2, down(...steel), thin)).join("") +
      shape("M6.6 12Q6.6 3.4 16 3.4Q25.4 3.4 25.4 12V18Q16 22.6 6.6 18Z", ...steel) +
      rect(7.6, 9.6, 14.6, 5, 2.4, "#241C3C", thin) +
      [11.6, 18]
        .map((x) => circle(x, 12.1, 3, round("#9CF5FFC0", "#9CF5FF00")) + ellipse(x, 12.1, 1.2, 1.5, "#E0FFFF"))
        .join("") +
      line("M11 16.4V18.4M14.6 16.6V19M18.2 16.4V18.6", "#4A5470", 0.8) +
      line("M10 7.4Q11.6 5.4 14 5.2", "#FFFFFF", 1),
    held: [held.axe, 2, 26],
    limbs: "#7F95B0",
  }),

  // The gate
  corn: () => ({
    body:
      rect(8, 4.6, 16, 25, 8, down("#FFF08C", "#F5B42C")) +
      line("M12 21V28M16 23V29M20 21V28M9 23H23M21.6 11V20M20 14H24M20 18H24", "#D08A1C90", 0.6) +
      put(16, 0, both(shape("M0 30.6Q-11 31 -11.6 17Q-6 24 0 27Z", "#A5DC5C", "#3E8A34"))),
    face: [faces.shouting, 15, 15, 0.85],
    worn: put(16, 9, hats.soldier, 1, -4),
    held: [held.tomato, 3, 24],
    limbs: "#5E9A30",
  }),
  // Fuse, spark, collar and ball overlap in that order, so the collar hides the fuse's root and
  // the ball the collar's lower edge. The spark belongs to the fuse's end at (28, 3.6) and has to
  // move with it. The popcorn icon is 32 wide, about 10 at a scale of 0.32; the shift by (-5, -10)
  // therefore centres it over the hand with its bottom at the grip.
  bomb: () => ({
    body:
      line("M22 7Q24 2 28 3.6", "#D9B67C", 1.3) +
      put(29, 3.4, star, 1.2, 20) +
      put(21, 8.4, rect(-3.4, -2.4, 6.8, 4.8, 1, down(...brass), thin), 1, 28) +
      circle(15.6, 19, 11.8, down("#8C88AC", "#4A4668")) +
      line("M7 14Q8.6 10.6 12 9.6", "#FFFFFF90", 1.2),
    face: [faces.grim, 14.6, 17.6, 1.05],
    held: [put(-5, -10, icon("popcorn"), 0.32), 2, 25],
    limbs: "#DF5A3C",
  }),
  // The lower hoop runs from y 25 to 27.8 and its studs sit at its middle height, 26.4. The
  // moustache stands in for the mouth the glaring face lacks, 3.8 below the eyes' line. The helmet
  // follows it in worn and so lies above it, and the star on the chest comes last. The cape goes
  // to back, apart from what is worn in front.
  boss_captain: () => ({
    body:
      shape("M7.6 8H24.4Q29.6 19 24.4 30.4H7.6Q2.4 19 7.6 8Z", "#E8B478", ...timber) +
      line("M11 8Q8 19 11 30M21 8Q24 19 21 30M16 24V30", "#5B341770", 0.6) +
      shape("M5.8 25H26.2L25.4 27.8H6.6Z", ...steel) +
      dots(brass[1], [10, 26.4, 0.6], [16, 26.4, 0.6], [22, 26.4, 0.6]),
    face: [faces.glaring, 15, 15.6, 0.9],
    worn: put(15, 19.4, moustache("#E2602F"), 1.15) + put(16, 9.6, hats.knight, 1.08) + put(22.4, 23, star, 0.7),
    held: [held.sword, 3, 24],
    back: [cape("#E04A5C", "#8F1D3C"), 18, 17],
    limbs: "#7F95B0",
  }),

  // The class transfer
  boss_examiner: () => ({
    body:
      shape("M9 6H27.4V29.6H9Z", "#FFFDF4", "#E8D4A8") +
      line("M25 8V28M26.2 8V28", "#B99A68", 0.4) +
      rect(5, 6.6, 18.8, 23.8, 1.6, down("#5CB8A0", "#2A7470"), thin) +
      rect(6.8, 8.6, 15.2, 20, 1, "none", `stroke="${brass[1]}" stroke-width=".6"`),
    face: [faces.glaring, 14.4, 15.6, 0.88],
    worn:
      put(14.4, 15.8, spectacles, 0.9) +
      put(14.4, 19.6, moustache("#FFFFFF"), 0.85) +
      put(14.4, 25.6, bowTie("#DF4A3C"), 0.8) +
      shape("M9 7.6V3.6H21V7.6Q15 9.6 9 7.6Z", "#3A3450") +
      shape("M2.6 3L15 -1L27.4 3L15 6.4Z", "#6A6084", "#3A3450") +
      line("M15 2.6L25 4V9", brass[1], 0.6) +
      ellipse(25, 9.6, 0.9, 1.6, brass[1]),
    held: [shape("M-1.4 4V-13H1.4V4Z", "#FF8068", "#D03A2A") + shape("M-1.4 -13L0 -17.4L1.4 -13Z", "#F7DEB0"), 2.4, 24],
    back: [cape("#5A5068", "#2E2838"), 17, 17],
    limbs: "#F3E3C0",
  }),
};
