// The thieves' way out of town by night: crooked houses, street lamps, cobbles, and what has fallen out of the sacks.
import { circle, down, ellipse, line, moved, path, rect, times, turned } from "../svg.ts";
import { AT_THE_LANDMARK, type Place, TOP, UNDER_THE_LIGHT } from "./Strip.ts";
import { bush, cloud, door, glow, land, litWindow, oneOf, stars, tuft, twinkle, water } from "./things.ts";

/**
 * Assembles a night street as SVG strings: silhouettes and houses behind, lamps and posters in
 * front of them, then paving, water and a chain of posts along its edge. The fixed drawings are
 * made once on loading, and the two functions at the end place them, relying on later strings
 * covering earlier ones. The house is also used by the stages, so its size and origin matter
 * outside this street.
 */
const outline = (fill: string): string => path("M-44 40V-70L0 -124L18 -102V-126H30V-88L44 -70V40Z", fill);

/**
 * The chimney comes first because its foot, at -146, has to disappear behind the roof. The walls
 * are 112 wide at the bottom and 124 at the top, which makes the house look crooked. Windows and
 * door follow the beams and roof so that nothing crosses them.
 */
export const house = (wall: string, roof: string): string =>
  rect(22, -206, 18, 60, 2, roof) +
  path("M-56 6L-62 -124H62L56 6Z", down(wall, "#4A4478")) +
  line("M-59 -62H59M-30 -62L-58 -118M30 -62L58 -118", "#30285690", 5) +
  path("M-80 -112Q-34 -150 0 -216Q34 -150 80 -112Q0 -126 -80 -112Z", down(roof, "#30285A")) +
  litWindow(0, -92, 13, "#302856") +
  litWindow(26, -32, 10, "#302856") +
  door(-22, "#302856");

/**
 * The glow is centred on the lantern at x = 20, not on the post, and comes before the lantern so
 * that it doesn't wash out the glass.
 */
const lamp =
  line("M0 4V-120Q0 -140 20 -136V-128", "#241E44", 5) +
  glow(20, -112, 80, "#FFD25A") +
  path("M10 -126H30L27 -100H13Z", down("#FFF8D0", "#F8BD3C"), 'stroke="#241E44" stroke-width="3"');

/**
 * Only the sheet tilts. It covers the post's top, which ends at -60 behind a sheet that reaches
 * down to -40.
 */
const poster =
  line("M0 4V-60", "#5A4050", 6) +
  turned(
    -4,
    rect(-24, -100, 48, 60, 3, "#E8D4A8") +
      circle(0, -74, 13, "#B99A68") +
      rect(-14, -79, 28, 8, 4, "#4A4060") +
      circle(-5, -75, 2, "#FFFFFF") +
      circle(5, -75, 2, "#FFFFFF") +
      line("M-14 -53H14M-14 -93H14", "#8A5529", 3),
  );

/**
 * The hands show about eleven: the long one, 18 units, points straight up, and the short one leans
 * some 34 degrees to the left.
 */
const clockTower =
  rect(-36, -270, 72, 280, 3, down("#6C64A8", "#443C7C")) +
  path("M-52 -262Q-18 -300 0 -366Q18 -300 52 -262Z", "#383068") +
  glow(0, -214, 80, "#FFE8A0") +
  circle(0, -214, 25, "#FFF3C8") +
  line("M0 -232V-214L-8 -226", "#383068", 4);

/**
 * The darker ellipse sits 2 units lower, so its visible rim reads as the coin's thickness.
 */
const coin = ellipse(0, 2, 9, 5, "#B8761C") + ellipse(0, 0, 9, 5, "#FFD75A") + moved(7, -7, twinkle("#FFFFFF"), 0.8);

export const road: Place = {
  // The plain band from 400 is joined after the clock tower and covers its foot at 430. Wall and
  // roof colours are picked with the same index from lists of three, so keep both lists in step
  // when adding one.
  backdrop: (strip) =>
    strip.band(TOP, 440, down("#12143C", "#242C68 50", "#4C54A0 80", "#8C80C0")) +
    stars(strip, 200) +
    strip.put(
      UNDER_THE_LIGHT + 90,
      60,
      glow(0, 0, 190, "#FFF3C8") +
        circle(0, 0, 66, down("#FFFDF0", "#FFE8A8")) +
        circle(-20, -14, 12, "#E8CC8C60") +
        circle(22, 20, 16, "#E8CC8C60"),
    ) +
    strip.scatter({ count: 6, y: [-220, 170], size: [0.7, 1.3] }, () => cloud("#8C90D028")) +
    strip.scatter({ count: 20, y: [350, 390], size: [0.8, 1.3] }, () => outline("#4C4C94")) +
    strip.put(AT_THE_LANDMARK, 420, clockTower) +
    strip.band(400, 440, "#3C3874") +
    [-330, -190, -30, 250, 400, 560, 860, 990]
      .map((x, index) =>
        strip.put(
          x,
          428,
          house(oneOf(index, "#A890B8", "#8C94C4", "#B89CA4"), oneOf(index, "#B0506C", "#4C7C9C", "#7C58A4")),
          oneOf(index, 1.1, 0.85, 1, 0.9),
          100,
        ),
      )
      .join("") +
    strip.scatter({ count: 9, y: 432, size: [0.4, 0.6] }, () => bush("#2C4C60")) +
    land(strip, ["#4C6C74", "#34505C 30", "#20304C"], ["#B4A8C4", "#8C80A8"]) +
    strip.scatter({ count: 70, y: [458, 508], size: [0.7, 1.1], reach: 20 }, () =>
      rect(-14, -4, 28, 9, 4.5, "#FFFFFF24"),
    ) +
    [90, 480, 930].map((x) => strip.put(x, 442, lamp)).join("") +
    [170, 740].map((x) => strip.put(x, 440, poster)).join("") +
    water(strip, 670, "#484470", ["#4C64A8", "#2C3878 40", "#161C48"]),
  // Each piece of the chain is a post and 120 units of line to the next post, so the step of 120
  // and the line's length must stay equal. The sag brings the middle from -34 down to -21. A
  // piece's post comes after its line and covers the line's end.
  ground: (strip) =>
    strip.scatter({ count: 26, y: [500, 590], size: [0.8, 1.1], reach: 20 }, () => coin) +
    strip.scatter({ count: 60, y: [530, 620], size: [0.6, 1.2], reach: 16 }, () => tuft("#4C7478")) +
    times(24, (index) =>
      strip.put(
        index * 120,
        662,
        line("M0 -34Q60 -8 120 -34", "#1C1C40", 3) + rect(-7, -44, 14, 48, 5, "#241E44") + circle(0, -48, 9, "#30285A"),
        1,
        130,
      ),
    ),
};
