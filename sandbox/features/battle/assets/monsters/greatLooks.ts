// The three bosses that never die, in the units of looks.ts. They are shown so large that they can bear finer lines.
import { brass, ink } from "../../../../pictures/palette.ts";
import { circle, clipped, down, ellipse, inkLine, line, path, rect, round } from "../../../../pictures/svg.ts";
import { both, faces } from "./faces.ts";
import { dots } from "./fieldLooks.ts";
import type { Look } from "./looks.ts";
import { hats, held, icon, put } from "./props.ts";

const fine = inkLine(0.4);
/**
 * Differs from shape in props.ts only in its outline, fine instead of thin. A lone tone is the
 * plain fill and must be a bare colour; two or more go to down, which also takes a tone with a
 * number behind it, such as "#8C78A8 55".
 */
const shape = (d: string, ...tones: readonly string[]): string =>
  path(d, tones.length > 1 ? down(...tones) : tones[0]!, fine);

const fir = shape("M0 -7L2 -3.8H1.2L3 -1H.5V.6H-.5V-1H-3L-1.2 -3.8H-2Z", "#5CC86C", "#22804C");
/**
 * The walls reach 1 below the origin, so their lower edge sinks behind the hill that is drawn
 * after them.
 */
const cottage =
  shape("M-2.4 1V-2.6H2.4V1Z", "#FFF3D6") +
  shape("M-3.4 -2.4L0 -5.6L3.4 -2.4Z", "#E8604C") +
  rect(-0.7, -1.6, 1.4, 1.4, 0.2, "#F8BD3C");

/**
 * Serves as the mouth and again as the clip for the tongue, whose ellipse reaches down to 27.6 +
 * 3.6 = 31.2 and would otherwise hang out below the lip at 27.6.
 */
const MAW = "M1 17.4Q12 20 23.6 16.6Q23.6 27.6 12 27.6Q2.6 27.6 1 17.4Z";
/**
 * A quadratic curve gets halfway to its control point, hence 2 * tall: tusk(4, 17.9, 2.4) aims at
 * 22.7 and ends at 20.3. A negative tall points up.
 */
const tusk = (x: number, y: number, tall: number): string =>
  shape(`M${x - 1.3} ${y}Q${x} ${y + 2 * tall} ${x + 1.3} ${y}Z`, "#FFFDF4");

/**
 * Trees and cottage come first so that the hill covers their feet. The mouthful tops out at -16.4
 * - 4.6 = -21, just the height monsterParts grants above a grip.
 */
const hillEater = (): Look => ({
  body:
    put(13, 3.4, fir, 0.9, -12) +
    put(26.4, 6, fir, 1, 24) +
    put(20, 2.8, cottage, 1, 8) +
    shape("M-1 19Q-1 3 17 2.6Q33.6 3 33.6 21Q33.6 30.6 24 30.6H9Q-1 30 -1 19Z", "#B8A4C8", "#8C78A8 55", "#5C4C80") +
    shape(
      "M3 9Q7 2 17 2Q30.6 2.4 33.4 16Q31 17.6 29.6 14.6Q27 16 26 12Q23 13 21.6 9Q18 9.6 16.6 7Q13 8.6 11 6.6Q8 8.6 6.6 7.6Q5 10 3 9Z",
      "#C6E87C",
      "#5E9A30",
    ) +
    dots("#FFF3E6", [24, 6.6, 0.5], [28, 10.6, 0.5], [14, 4.8, 0.5], [19.6, 6, 0.4]) +
    dots("#4A3C6C60", [29, 20, 1.6], [26.6, 25.6, 1.2], [30.6, 24, 0.8]) +
    shape(MAW, "#4A1020", "#8E2438") +
    clipped("maw", MAW, ellipse(13, 27.6, 7, 3.6, "#FF8C9C") + line("M13 25V27", "#D0506C", 0.4)) +
    tusk(4, 17.9, 2.4) +
    tusk(8, 18.3, 1.8) +
    tusk(12.4, 18.4, 1.8) +
    tusk(16.6, 18.1, 1.8) +
    tusk(20.6, 17.4, 2.6) +
    tusk(6.6, 26, -3) +
    tusk(18.6, 26, -3),
  face: [faces.glaring, 11.6, 13, 0.95],
  // His fork, with the next mouthful.
  held: [
    held.fork +
      put(0, -16.4, shape("M-4.4 0Q-3 -4.6 0 -4.6Q3 -4.6 4.4 0Q0 1.4 -4.4 0Z", "#C6E87C", "#5E9A30 70", "#8A5529")),
    -1.6,
    26,
  ],
  limbs: "#6C5C90",
});

/**
 * The last tone also colours the tail by itself, so it has to stay free of a trailing number.
 */
const fur = ["#FFC47C", "#F0903C 60", "#C8641C"];
/**
 * Chair back first and chair arm last seat him between the two. The drumstick's icon is 32 * 0.4 =
 * 12.8 wide, so the inner put at -6.4 centres it and the outer one turns it about its middle.
 */
const guest = (): Look => ({
  body:
    // He has brought his own armchair.
    rect(8, 3, 25, 25, 6, down("#C8486C", "#7A2048"), fine) +
    dots(brass[1], [28.6, 8, 0.6], [30, 13, 0.6]) +
    put(14.6, 0, both(shape("M-9.6 9L-9.6 .6L-3 4.6Z", ...fur) + path("M-8.4 6.4V2.8L-5.4 4.6Z", "#FFB8C0"))) +
    ellipse(15.6, 22, 12.6, 8.8, down(...fur), fine) +
    ellipse(14, 24.4, 7.6, 5.8, "#FFF0D6") +
    shape("M3.6 12Q4 3.4 14.6 3.4Q25.4 3.4 25.6 12L27 15L25 15.4Q22 19.6 14.6 19.6Q7 19.6 4.2 15.4L2.2 15Z", ...fur) +
    line("M12.4 4.4V6.4M14.6 4V6.8M22.6 10H25M22.4 12H25", "#B8541C", 0.8) +
    shape("M8 18.4Q14.6 20.6 21.4 18.4L14.6 27Z", "#FFFFFF", "#DCE8F2") +
    line("M10.6 21.4H18.6M12.6 23.8H16.6M13 19.8V24.4M16.2 19.8V24.4", "#5C9CD8", 0.6) +
    rect(25, 19, 9, 11.4, 3.4, down("#E0648C", "#8F2850"), fine) +
    circle(29.4, 22.6, 1.6, "none", `stroke="${brass[1]}" stroke-width=".5"`),
  face: [faces.smug, 14, 10.8, 0.92],
  worn:
    put(
      14,
      14.4,
      both(line("M-5.6 -.4L-11 -1.6M-5.6 .8L-11 1.4", ink, 0.35)) + shape("M-1.1 -.6H1.1L0 .7Z", "#E8607C"),
    ) + put(17.4, 4.2, hats.night, 0.62, 12),
  held: [put(0, -5, put(-6.4, -6.4, icon("poultry-leg"), 0.4), 1, -20), 1.4, 23],
  back: [line("M0 0Q5.6 -1 4.6 -8Q4 -11 5.4 -12.6", fur[2]!, 2.6), 30, 27],
  limbs: "#FFF0D6",
});

const smoke = ["#FFFFFF", "#D8D0E0"];
/**
 * The cone starts at y 3 and hides the flame's base at 4. Beard, mouth and brows are worn because
 * the body lies under the face; the nose comes last, over the seam of the moustache.
 */
const grandfatherLava = (): Look => ({
  body:
    put(
      16,
      3,
      path(
        "M-4.6 1Q-7 -4 -4 -6.6Q-3 -4 -1.6 -4.4Q-2 -8 1 -10Q1 -6 3 -5.4Q4.6 -6 4.6 -7.4Q7.6 -3 4.6 1Z",
        down("#FFF08C", "#FF8A24"),
      ),
    ) +
    shape(
      "M9.6 3H22.4Q24.6 16 33.6 28.4Q33 30.8 28 30.6H4Q-1 30.8 -1.6 28.4Q7.4 16 9.6 3Z",
      "#8C7488",
      "#5C4860 55",
      "#3C2E48",
    ) +
    line("M25 18L26.6 22L25.4 24.6L28.6 28.6M26.6 22L29 23.4M6.4 21L4.6 25L6 28", "#FF8A24", 0.7) +
    shape(
      "M9 3Q16 .6 23 3L24.4 12.6Q23 15 22.2 12L21.6 7.4Q20 5.6 18.6 7.4Q17 8.6 15.6 6.4Q13.6 5.4 12.4 7.4Q11 8.4 10.2 7L9.4 10.6Q7.8 12 8 9Z",
      "#FFE45C",
      "#FF8A24 50",
      "#E8481F",
    ) +
    circle(15, 15, 8, round("#FF8A2450", "#FF8A2400")),
  face: [faces.glaring, 15, 13.6, 0.85],
  worn:
    shape(
      "M8.6 17Q5.4 19 7.4 21.6Q6.4 25 10 25.6Q10.6 29 13.4 28.4Q15 31.4 17 28.4Q20 29 20.4 25.6Q24 25 22.8 21.6Q24.6 19 21.4 17Q15 19 8.6 17Z",
      ...smoke,
    ) +
    line("M10.6 22Q11 24 12.6 24.4M19.6 22Q19 24 17.6 24.4M14 26Q15 27 16 26", "#A89CB8", 0.4) +
    ellipse(15, 20.6, 1.8, 1.4, down("#FFE45C", "#E8481F"), fine) +
    put(
      15,
      17,
      both(
        shape("M0 0Q-4 -1.6 -7.4 2.4Q-3 4.4 0 1.8Z", ...smoke) +
          shape("M-.8 -5.2Q-3 -8.4 -7 -7.4Q-5.4 -6.8 -6.6 -5.8Q-3 -6 -.8 -5.2Z", ...smoke),
      ),
    ) +
    ellipse(15, 16.6, 1.8, 1.5, down("#C88C8C", "#8C5460"), fine),
  held: [held.cane, 1.4, 24],
  back: [dots("#B8ACC4", [0, 0, 2], [3.4, -2.4, 2.8], [7.4, -3.4, 2.2], [5.6, -5.6, 2.2]), 23, -1],
  limbs: "#6C5470",
});

/**
 * outlineOf in parts.ts reads the prefix boss_great and returns 1.3; with a plain boss_ name the
 * line would be 1.9.
 */
export const greatLooks = {
  boss_greatHillEater: hillEater,
  boss_greatGuest: guest,
  boss_greatLava: grandfatherLava,
};
