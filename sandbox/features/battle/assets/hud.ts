/*
 * Draws the small pictures laid over a battle: bars, an arrow, ground markers and speech bubbles.
 * Each id is paired with a function, so the drawing is put off until that function is called.
 * Pictures that have to stretch go through sliced, with margins that keep their rounded corners
 * out of the stretched middle.
 */
import { pictures } from "../../../assets.ts";
import { cream, ink } from "../../../pictures/palette.ts";
import { down, ellipse, inkLine, path, rect, round, sliced, svg } from "../../../pictures/svg.ts";

const outline = inkLine(2.4);
/**
 * Stroke attributes for shapes without a fill; more adds further ones, such as the dashes of the
 * boss circle.
 */
const ring = (colour: string, width: number, more = ""): string => `stroke="${colour}" stroke-width="${width}" ${more}`;
/**
 * The margins of 3 at the ends equal the corner radius, so a longer strip keeps its round ends.
 */
const strip = (fill: string) => sliced(svg(26, 6, rect(0, 0, 26, 6, 3, fill)), [3, 2, 3, 2]);

pictures({
  "battle/hud/trail": () => strip("#FFE9C4"),
  "battle/hud/shield": () =>
    sliced(
      svg(28, 8, rect(0, 0, 28, 8, 4, ink) + rect(1.6, 1.6, 24.8, 4.8, 2.4, down("#EAFBFF", "#5DB8F0"))),
      [4, 3, 4, 3],
    ),
  "battle/hud/ownArrow": () => svg(28, 22, path("M3 3H25L14 19Z", down("#E2F7A8", "#7DBB37"), outline)),
  "battle/hud/shadow": () => svg(76, 20, ellipse(38, 10, 37, 9.5, round("#1A0D0650", "#1A0D0648 70", "#1A0D0600"))),
  "battle/hud/bossCircle": () =>
    svg(
      190,
      58,
      ellipse(95, 29, 92, 27, round("#E24A3800", "#E24A3830 55", "#FF5A3CA0 86", "#FF5A3C00")) +
        ellipse(95, 29, 80, 22.5, "none", ring("#7A2019", 5.5)) +
        ellipse(95, 29, 80, 22.5, "none", ring("#FF8A6C", 2.6)) +
        ellipse(95, 29, 66, 17.5, "none", ring("#FFD75A", 2.4, 'stroke-dasharray="13 9" stroke-linecap="round"')),
    ),
  "battle/hud/speech": () =>
    sliced(
      svg(60, 40, rect(0, 0, 60, 40, 15, ink) + rect(2.5, 2.5, 55, 35, 12.5, down("#FFFFFF", cream))),
      [16, 16, 16, 16],
    ),
  "battle/hud/speechTail": () => svg(22, 15, path("M1 2.5L7 14.5L21 2.5Z", ink) + path("M3 0L7.8 10.4L20 0Z", cream)),
});
