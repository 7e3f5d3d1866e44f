// The inside of the hall, where the family's flag hangs, and the family's coin.
import { pictures } from "../../../assets.ts";
import { iconSize } from "../../../pictures/icons.ts";
import { berry, brass, cream, ink, moss, night, wood } from "../../../pictures/palette.ts";
import { glow, oneOf, twinkle } from "../../../pictures/places/things.ts";
import { iconOn } from "../../../pictures/recipes.ts";
import { circle, clipped, down, ellipse, line, moved, path, rect, svg, times } from "../../../pictures/svg.ts";

/**
 * FLOOR is the height at which the wall ends and the boards begin.
 */
const [WIDTH, HEIGHT, FLOOR] = [624, 280, 222];
const EDGE = `stroke="${wood[2]}" stroke-width="3" stroke-linejoin="round"`;
const timber = down("#A96A3A", wood[1]);

const standing = (name: string, x: number, y: number, size: number): string => iconOn(`emoji ${name}`, x, y, size);

const porthole = (x: number): string =>
  circle(x, 96, 36, timber, EDGE) +
  circle(x, 96, 28, down(night[1], "#4C78B0"), EDGE) +
  moved(x - 13, 84, twinkle(cream), 0.8) +
  moved(x + 14, 107, twinkle(cream), 0.6) +
  line(`M${x - 28} 96h56M${x} 68v56`, wood[1], 4);

/**
 * The cord runs 188 across and hangs down by 20 in its middle, half of the 40 of its control
 * point.
 */
const bunting = (x: number): string =>
  line(`M${x} 24q94 40 188 0`, wood[2], 2) +
  times(6, (index) => {
    // The flags follow the cord's sag along a parabola: the outer ones hang at 43 - 2.2 * 6.25 =
    // 29.25, the middle ones at 42.45.
    const y = 43 - 2.2 * (index - 2.5) ** 2;
    return path(`M${x + 12 + index * 28} ${y}h22l-11 20z`, oneOf(index, berry[1], brass[1], moss[1]));
  });

/**
 * The order builds the depth: the dark opening, the glow in it, the fire, and the mantel last. It
 * is made once, when the module loads.
 */
const hearth =
  rect(26, 144, 132, 84, 6, down("#CFC5B6", "#8F8374"), EDGE) +
  line("M28 174h20M136 180h20M28 202h16M140 206h16", "#6F6458", 2) +
  path("M54 228V198a38 34 0 0 1 76 0V228Z", "#2E2230", EDGE) +
  glow(92, 208, 78, "#FFB04A") +
  standing("fire", 92, 228, 58) +
  rect(18, 136, 148, 14, 4, timber, EDGE);

/**
 * The legs start at 200 and the top reaches down to 206, so the top has to be drawn after them to
 * cover their ends.
 */
const table =
  rect(478, 200, 12, 48, 3, wood[1], EDGE) +
  rect(574, 200, 12, 48, 3, wood[1], EDGE) +
  rect(460, 190, 144, 16, 6, down(wood[0], wood[1]), EDGE) +
  standing("teapot", 498, 192, 52) +
  standing("pie", 562, 194, 54);

/**
 * Portholes, posts and buntings mirror each other about the middle at 312: the portholes are at 92
 * and 624 - 92 = 532, and the second bunting starts at 436 to end at 624.
 */
function room() {
  const wall =
    rect(0, 0, WIDTH, FLOOR, 0, down("#B98450", "#E8C58C 55", "#D9AE72")) +
    times(13, (index) => line(`M${index * 52} 0V${FLOOR}`, "#7D4A2A30", 2)) +
    glow(WIDTH / 2, 120, 170, "#FFF3B8") +
    porthole(92) +
    porthole(532) +
    bunting(0) +
    bunting(436) +
    times(2, (side) => rect(184 + side * 238, 0, 18, FLOOR, 0, timber, EDGE)) +
    rect(0, 0, WIDTH, 24, 0, timber, EDGE);
  const floor =
    rect(0, FLOOR, WIDTH, HEIGHT - FLOOR, 0, down("#8A5529", "#A96A3A"), EDGE) +
    line("M0 240H624M0 260H624", "#4B2C1B50", 2) +
    ellipse(WIDTH / 2, 253, 132, 20, down(moss[1], moss[2]), EDGE) +
    ellipse(WIDTH / 2, 253, 112, 13, "none", `stroke="${brass[0]}" stroke-width="2" stroke-dasharray="8 6"`);
  // Written out for 624 by 280, so it has to be changed along with WIDTH and HEIGHT.
  const shape = "M16 2H608Q622 2 622 16V264Q622 278 608 278H16Q2 278 2 264V16Q2 2 16 2Z";
  // Hearth and table come after the floor, because both reach below its upper edge at 222.
  return svg(WIDTH, HEIGHT, clipped("room", shape, wall + floor + hearth + table) + line(shape, ink, 4));
}

/** Enamelled, so that nobody takes it for gold. */
const coin = () =>
  svg(
    iconSize,
    iconSize,
    circle(40, 40, 35, ink) +
      circle(40, 40, 32, down(...brass)) +
      circle(40, 40, 26, down(berry[1], "#9B2A22"), `stroke="${ink}" stroke-width="2"`) +
      path("M24 55V27h7v6h5v-10h8v10h5v-6h7v28h-11v-7a5 5 0 0 0 -10 0v7Z", cream),
  );

pictures({ "uiimage/family/room": room, "uiimage/item/familyCoin": coin });
