/** The picture behind the login window: the expedition sets out at dusk. */

import { heroLooks, heroParts } from "./figures/parts.ts";
import { wholeFigure } from "./figures.ts";
import { gearIcon } from "./icons.ts";
import { inSight } from "./inSight.ts";
import { dusk, tufts } from "./loginHills.ts";
import { drawRecipe } from "./recipes.ts";
import { firefly } from "./scenes.ts";
import { circle, down, ellipse, line, moved, outlined, type Picture, path, rect, round, svg } from "./svg.ts";

/**
 * Drawn round the middle of its foot, so any size keeps it standing on the ground. The roof has
 * its own coordinates and is lifted by 60 at the end, over the open top of the stem. Its tip is
 * then at -166: a house of 1.24 on 772 reaches up to about 566.
 */
function mushroomHouse(x: number, ground: number, size: number, cap: readonly string[]): string {
  const dots = [
    [-30, -74, 9],
    [4, -88, 11],
    [36, -72, 8],
    [-54, -60, 6],
    [58, -58, 6],
  ];
  // Here left and top are the middle of the round window, not its corner.
  const pane = (left: number, top: number): string =>
    circle(left, top, 7.5, "#FFE08A", 'stroke="#8A5529" stroke-width="2.4"') +
    line(`M${left - 7} ${top}h14M${left} ${top - 7}v14`, "#8A5529", 2);
  const roof =
    path("M-74 -50Q-66 -104 0 -106Q66 -104 74 -50Q0 -34 -74 -50Z", down(...cap)) +
    path("M-74 -50Q0 -34 74 -50Q0 -22 -74 -50Z", "#C98A5E") +
    dots.map(([dx, dy, radius]) => ellipse(dx!, dy!, radius! * 1.2, radius!, "#FFF3E0")).join("") +
    path(
      "M-50 -76Q-34 -98 -6 -100",
      "none",
      'stroke="#FFFFFF" stroke-opacity=".4" stroke-width="5" stroke-linecap="round"',
    );
  const body =
    path("M-26 -104Q-24 -44 -37 0H37Q24 -44 26 -104Z", down("#CFA873", "#F7E7C4 24", "#D9B67C")) +
    path("M-11 0V-27Q0 -38 11 -27V0Z", down("#8A5529", "#5B3417")) +
    circle(6, -13, 1.8, "#FFE08A") +
    pane(-12, -58) +
    pane(10, -68) +
    moved(0, -60, roof);
  return moved(x, ground, body, size);
}

/** Far away, where the sun goes down. */
function castle(): string {
  // Every tower goes down to 650, the foot of the wall, which the hills cover later. The roof is
  // 1.2 times as high as the tower is wide: that of 26 at 574 ends near 543, so its flagpole, from
  // 548 up, starts within the roof.
  const tower = (x: number, top: number, width: number): string =>
    rect(x, top, width, 650 - top, 0, "#8A5E94") +
    path(`M${x - 4} ${top}L${x + width / 2} ${top - width * 1.2}L${x + width + 4} ${top}Z`, "#74508A") +
    rect(x + width / 2 - 3, top + 14, 6, 12, 3, "#FFC978");
  // A way of -1 lets the flag blow to the left.
  const flag = (x: number, y: number, way: number): string =>
    line(`M${x} ${y}V${y - 20}`, "#74508A", 2) + path(`M${x} ${y - 20}l${18 * way} 6l${-18 * way} 6Z`, "#D9605C");
  const wall = path("M128 650V618h8v6h8v-6h8v6h8v-6h60v6h8v-6h8v6h8v-6h8V650Z", "#8A5E94");
  return (
    wall + tower(152, 590, 22) + tower(208, 594, 20) + tower(177, 574, 26) + flag(190, 548, 1) + flag(163, 570, -1)
  );
}

/** The sign of the expedition, in a box of 32 × 46 round its middle. */
export const acorn = (): string =>
  line("M0 -15Q1 -21 6 -23", "#6B3D1E", 4.5) +
  path("M-14 -2Q-16 17 0 24Q16 17 14 -2Z", down("#FFE79A", "#F3B33C 45", "#B8651A")) +
  ellipse(-6, 6, 3, 6, "#FFFFFF80") +
  path("M-17 1Q-18 -15 0 -16Q18 -15 17 1Q0 6 -17 1Z", down("#B87A42", "#6B3D1E"));

function banner(): string {
  const cloth = "M386 600Q350 574 322 590Q292 606 262 598L282 632L270 670Q302 676 330 660Q356 646 390 662Z";
  // The acorn gets a thinner outline of its own before it is turned, and the banner as a whole
  // gets the thicker one.
  return outlined(
    3,
    line("M380 592L400 800", "#8A5529", 7) +
      circle(380, 590, 5, "#FFD975") +
      path(cloth, down("#F0694C", "#C7402C")) +
      path("M386 606Q350 580 322 596Q300 608 272 604", "none", 'stroke="#FFFFFF50" stroke-width="3"') +
      `<g transform="translate(330 630) rotate(8)">${outlined(2, acorn())}</g>`,
  );
}

function leaf(x: number, y: number, angle: number, size: number, colours: readonly string[]): string {
  const veins = line(
    "M0 0L0 -190M0 -50L-34 -84M0 -50L34 -84M0 -95L-32 -126M0 -95L32 -126M0 -138L-20 -158M0 -138L20 -158",
    "#00000038",
    4,
  );
  const blade = path("M0 0Q-74 -70 -50 -140Q-30 -190 0 -214Q30 -190 50 -140Q74 -70 0 0Z", down(...colours));
  // The leaf grows upwards from its foot at the origin, so it is scaled and turned about that foot
  // before it is moved. With its foot at -30, beyond the edge, an angle of 38 and a size of 0.9,
  // its tip leans into the picture, to about 89, 878.
  return `<g transform="translate(${x} ${y}) rotate(${angle}) scale(${size})">${blade}${veins}</g>`;
}

/**
 * Each of the 14 wedges is 0.2 wide in steps of about 0.45 radians, which leaves gaps a little
 * wider than the rays. Their middle must stay that of the sun in loginPlace. The length of 1100
 * reaches past the farthest corner, some 1025 away, even with the margin below.
 */
function rays(): string {
  const wedges = Array.from({ length: 14 }, (_, index) => {
    const angle = (index * Math.PI) / 7;
    const at = (turn: number) => `${(1100 * Math.cos(turn)).toFixed(0)} ${(1100 * Math.sin(turn)).toFixed(0)}`;
    return `M0 0L${at(angle)}L${at(angle + 0.2)}Z`;
  });
  return moved(452, 560, path(wedges.join(""), "#FFE79A", 'opacity=".1"'));
}

function rider(): string {
  const { cape, body, scarf, arm, head, eyes, cap } = heroParts(heroLooks[0]!);
  const leg = path("M52 90Q64 88 66 98L66 106Q74 106 74 111L58 111Q55 100 48 98Z", down("#8A5529", "#5B3417"));
  // Read from the right: the middle of the icon's box of 80 goes to the origin first, so that it
  // shrinks and turns about itself, and then to the hand's side. It stays out of the hero's
  // outline, since gearIcon has drawn one already.
  const sword = `<g transform="translate(90 53) rotate(-32) scale(.68) translate(-40 -40)">${gearIcon("broadsword", ["steel", "gold", "red"])}</g>`;
  // The order is that of the layers: the leg lies over the body, but under the scarf and the arm.
  const hero = outlined(
    3,
    [cape, body].map((part) => part!.body).join("") +
      leg +
      [scarf, arm, head, eyes, cap].map((part) => part!.body).join(""),
  );
  return moved(0, 0, wholeFigure("snail"), 1.62) + moved(-10, -86, sword + hero, 1.42);
}

/** Everybody in the expedition wears a cap. */
const cap = (x: number, y: number, size: number): string =>
  moved(x - 50 * size, y - 40 * size, outlined(3.4, heroParts(heroLooks[0]!).cap!.body), size);

/**
 * Unlike a house, it is placed by the upper left corner of its box. Recipes are drawn in a box of
 * 80, hence the scale. The shadow comes first, to lie beneath: for a size of 68 at 46, 800 its
 * middle is at 80, 863. A recipe that gives nothing leaves the shadow alone.
 */
const companion = (recipe: string, x: number, y: number, size: number): string =>
  ellipse(x + size / 2, y + size * 0.93, size * 0.48, 6, "#1A0D0648") +
  moved(x, y, drawRecipe(recipe, size) ?? "", size / 80);

const lights = [
  [346, 10, 1],
  [586, 15, 1.1],
  [572, 24, 0.9],
  [416, 58, 1],
  [272, 96, 1.2],
  [40, 330, 0.9],
  [668, 420, 1.1],
  [120, 880, 1],
  [610, 880, 1.2],
] as const;

/** More sky and more ground for screens that are higher than 9:16. */
const margin = 200;

export function loginPlace(): Picture {
  const dark = ["#1F4E48", "#14302F"];
  // Later parts cover earlier ones, so the order is the depth. All places count from the top of a
  // screen of 720 × 1280, and the sky starts a margin above it. The first tufts come before the
  // ground, which hides their feet; the later rows are shifted sideways, because tufts puts the
  // same index at the same x. Each cap must follow its wearer. The last strip has the ground's
  // lowest colour and overlaps it by 1, so that no seam shows.
  const body =
    rect(
      0,
      -margin,
      720,
      1280 + 2 * margin,
      0,
      down("#2A2863 12", "#5B3F86 24", "#B05C8C 35", "#F08E6C 44", "#FFC978 53"),
    ) +
    rays() +
    circle(452, 560, 230, round("#FFF3B8A0", "#FFE79A30 60", "#FFE79A00")) +
    circle(452, 560, 102, round("#FFFFF0", "#FFF6B0 60", "#FFE070")) +
    castle() +
    dusk() +
    lights.map(([x, y, size]) => firefly(x, y, size)).join("") +
    mushroomHouse(76, 786, 1.02, ["#9A92E8", "#5F58B8", "#3E3A86"]) +
    mushroomHouse(182, 778, 0.5, ["#F08A6C", "#D9503C", "#9B2A22"]) +
    mushroomHouse(536, 782, 0.62, ["#FFD08A", "#F0953C", "#B8601C"]) +
    mushroomHouse(638, 772, 1.24, ["#F08A6C", "#D9503C", "#9B2A22"]) +
    tufts(792, "#8CC04A", 26) +
    path("M0 790Q200 752 400 778T720 768V1280H0Z", down("#8CC04A", "#4F8A3A 30", "#1E3F38 62", "#101A33")) +
    moved(20, 0, tufts(836, "#8FC653", 9)) +
    moved(-12, 0, tufts(868, "#A4D45A", 13)) +
    moved(6, 0, tufts(898, "#7DB348", 11)) +
    companion("mount baby-chick", 46, 800, 68) +
    cap(93, 817, 0.52) +
    companion("mount hedgehog", 134, 778, 92) +
    `<g transform="translate(141 781) rotate(-12)">${moved(0, 0, drawRecipe("emoji backpack") ?? "", 0.56)}</g>` +
    companion("mount chipmunk", 240, 742, 106) +
    cap(313, 768, 0.6) +
    banner() +
    moved(386, 700, rider()) +
    leaf(-30, 1030, 38, 0.9, dark) +
    leaf(750, 1030, -38, 0.9, dark) +
    leaf(-40, 1150, 62, 1, ["#1B3F44", "#101F33"]) +
    leaf(760, 1150, -62, 1, ["#1B3F44", "#101F33"]) +
    rect(0, 1279, 720, margin + 1, 0, "#101A33");
  const height = 1280 + 2 * margin;
  // The margin is added before the cut, as the frame starts at 0: otherwise the upper sky would
  // lie outside it. What crosses an edge stays whole; only shapes entirely outside are left out.
  return svg(720, height, inSight(moved(0, margin, body), { x: 0, y: 0, width: 720, height }));
}
