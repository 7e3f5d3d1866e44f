// Where mounts are refitted: brick, pipes and cogs, a furnace, and a conveyor belt for a path.
import { circle, down, ellipse, line, moved, path, rect, times, turned } from "../svg.ts";
import { AT_THE_LANDMARK, BOTTOM, HIGHEST, type Place, TOP, UNDER_THE_LIGHT } from "./Strip.ts";
import { glow, oneOf } from "./things.ts";

/**
 * The teeth start at 44, inside the disc of radius 48, so no gap opens at their roots. The holes
 * aren't cut but painted in the hub's colour, which should therefore suit what lies behind the
 * cog.
 */
const cog = (fill: string, hub: string): string =>
  times(10, (index) => turned(index * 36, path("M-11 -44L-7 -62H7L11 -44Z", fill))) +
  circle(0, 0, 48, fill) +
  times(5, (index) => turned(index * 72, circle(0, -28, 9, hub))) +
  circle(0, 0, 9, hub);

/**
 * The beam of light comes first, so that the frame covers its upper edge. Bars 27 from the middle
 * begin at -74, since the arch of radius 80 is about 75 high there.
 */
const window =
  path("M-80 110L-170 330H110L80 110Z", down("#FFE8B040", "#FFE8B000")) +
  path("M-80 110V0A80 80 0 0 1 80 0V110Z", down("#9CD8F0", "#FFF0C8"), 'stroke="#40282C" stroke-width="12"') +
  line("M-27 -74V110M27 -74V110M-80 0H80M-80 56H80", "#40282C", 6);

/**
 * Drawn from back to front: the body hides the chimney's lower end at -160, the glow lies under
 * the fire, and the grate crosses the opening. The side bars start lower than the middle one to
 * stay under the arch.
 */
const furnace =
  rect(-26, -940, 52, 780, 0, "#48404C") +
  times(6, (index) => rect(-32, -260 - 120 * index, 64, 12, 4, "#625868")) +
  path("M-100 6V-120Q-100 -196 0 -196Q100 -196 100 -120V6Z", down("#7A7084", "#443C50")) +
  glow(0, -60, 170, "#FF9A3C") +
  path("M-56 -14V-70A56 46 0 0 1 56 -70V-14Z", down("#E8481F", "#FFE45C"), 'stroke="#302834" stroke-width="8"') +
  line("M-28 -108V-14M0 -114V-14M28 -108V-14", "#302834", 6) +
  circle(0, -156, 17, "#FFF3D6", 'stroke="#C67D1B" stroke-width="5"') +
  line("M0 -156L9 -165", "#D03A2A", 3);

/**
 * The top is drawn after the legs and hides their ends. The cog's tips reach 62 * 0.3 = 18.6 below
 * its middle at -82, so it rests on the top at -64.
 */
const bench =
  rect(-78, -190, 156, 92, 5, "#8A5C3C") +
  line("M-52 -172V-116M-10 -168V-118M22 -174V-122M54 -170V-130", "#C8D4E4", 6) +
  rect(-66, -178, 28, 14, 3, "#9CB0C8") +
  circle(-10, -170, 8, "none", 'stroke="#C8D4E4" stroke-width="5"') +
  path("M25 -174H40L25 -126Z", "#9CB0C8") +
  line("M-70 4V-52M70 4V-52M-70 -18H70", "#5B3420", 9) +
  rect(-90, -64, 180, 15, 4, "#C08850") +
  rect(-60, -88, 50, 24, 4, "#D0503C") +
  moved(44, -82, cog("#E8B04C", "#8A5C3C"), 0.3);

/**
 * The point is the end of the cord, not the ceiling. The shade comes after the bulb and covers its
 * upper half.
 */
const hangingLamp =
  line("M0 -700V0", "#302028", 3) +
  glow(0, 26, 90, "#FFD25A") +
  circle(0, 24, 11, "#FFF8D0") +
  path("M-32 24Q-28 -2 0 -2Q28 -2 32 24Z", "#3C8478");

/**
 * Like the drum, it reaches 2 below its point, so either can stand in the same spot.
 */
export const crate =
  rect(-30, -54, 60, 56, 3, down("#C8945C", "#8F5C34")) + line("M-25 -49H25V-3H-25ZM-25 -49L25 -3", "#6B4024", 4);
const drum = rect(-22, -58, 44, 60, 7, down("#5CA0B8", "#2C6078")) + line("M-21 -40H21M-21 -18H21", "#204458", 3);
const puddle = ellipse(0, 0, 40, 8, "#241C3090") + line("M-18 -2H0", "#B49CE880", 2);

export const workshop: Place = {
  // The order is the depth: wall, window, pillars and lamps, then the floor from 420, which covers
  // the wall's foot at 440, then what stands on it, and the belt in front. Evenly spaced rows fill
  // 1440 exactly, as with 36 * 40 or 30 * 48, so a step and its count must change together. The
  // rollers' 531 is the middle of their band from 516 to 546.
  backdrop: (strip) =>
    strip.band(TOP, 440, down("#2C1C28", "#5C3838 50", "#96604C")) +
    strip.scatter({ count: 150, y: [-480, 410], reach: 30 }, (number) =>
      rect(-24, -9, 48, 18, 3, oneOf(number, "#FFFFFF0C", "#00000016")),
    ) +
    strip.scatter({ count: 9, y: [-300, 60], size: [0.9, 1.9], reach: 70 }, () => cog("#7A544470", "#40282C90")) +
    strip.put(UNDER_THE_LIGHT, 130, window) +
    strip.band(-60, -36, down("#E8A878", "#8F4626")) +
    times(8, (index) => strip.put(index * 180 + 40, -48, rect(-7, -17, 14, 34, 3, "#C67D1B"))) +
    [360, 1080]
      .map((x) =>
        strip.put(
          x,
          0,
          rect(-20, HIGHEST, 40, 440 - HIGHEST, 0, "#40282C") +
            times(14, (index) => circle(0, 400 - 76 * index, 4, "#7A5444")),
        ),
      )
      .join("") +
    [
      [450, 150, 1],
      [528, 214, 0.66],
      [960, 250, 0.8],
      [1150, 130, 0.9],
    ]
      .map(([x, y, size], index) => strip.put(x!, y!, cog(oneOf(index, "#D89C44", "#9CA4B8"), "#5C3838"), size))
      .join("") +
    [-200, 200, 560, 900].map((x, index) => strip.put(x, oneOf(index, 90, 50), hangingLamp)).join("") +
    strip.band(420, BOTTOM, down("#7C6C74", "#54485C 40", "#302840")) +
    strip.put(AT_THE_LANDMARK, 428, furnace) +
    [220, 1210].map((x) => strip.put(x, 430, bench)).join("") +
    [430, 500, 560, 900, 980].map((x, index) => strip.put(x, 432, oneOf(index, crate, drum))).join("") +
    strip.band(444, 518, down("#B4B0C0", "#8C889C")) +
    times(36, (index) => strip.put(index * 40, 0, line("M8 446L-8 516", "#00000020", 3), 1, 20)) +
    strip.band(516, 546, "#383044") +
    times(36, (index) =>
      strip.put(index * 40, 531, circle(0, 0, 10, "#9CA4B8") + circle(0, 0, 3.4, "#383044"), 1, 20),
    ) +
    strip.band(680, 700, "#E8B43C") +
    times(30, (index) => strip.put(index * 48, 680, path("M0 0H24L8 20H-16Z", "#383044"), 1, 30)),
  // The upper row of scrolling pieces is drawn without this layer, so nothing here may rise above
  // 386. The litter keeps between the belt's lower edge at 546 and the striped band at 680. Its
  // cog is squeezed to half as high as wide, to seem to lie flat. In the nearer row two of three
  // things are crates.
  ground: (strip) =>
    strip.scatter({ count: 34, y: [590, 660], size: [0.7, 1], reach: 50 }, (number) =>
      oneOf(
        number,
        puddle,
        `<g transform="scale(.4 .2)">${cog("#D89C44", "#54485C")}</g>`,
        line("M-14 4L12 -4M8 -10L14 2", "#B4BCD0", 5),
      ),
    ) +
    strip.scatter({ count: 16, y: [780, 800], size: [1, 1.3], reach: 40 }, (number) =>
      oneOf(number, crate, drum, crate),
    ),
};
