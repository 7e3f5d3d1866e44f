/** The picture behind the login window: the expedition sets out at dusk. */

import { heroLooks, heroParts } from "./figures/parts.ts";
import { wholeFigure } from "./figures.ts";
import { gearIcon } from "./icons.ts";
import { ink } from "./palette.ts";
import { drawRecipe } from "./recipes.ts";
import { dusk } from "./scenes.ts";
import { circle, down, ellipse, line, moved, outlined, type Picture, path, rect, round, svg } from "./svg.ts";

function mushroomHouse(x: number, ground: number, size: number, cap: readonly string[]): string {
  const dots = [
    [-30, -74, 9],
    [4, -88, 11],
    [36, -72, 8],
    [-54, -60, 6],
    [58, -58, 6],
  ];
  const body =
    path("M-30 -50Q-26 -20 -36 0H36Q26 -20 30 -50Z", down("#F7E7C4", "#D9B67C")) +
    path("M-10 0V-24Q0 -34 10 -24V0Z", down("#8A5529", "#5B3417")) +
    circle(18, -34, 6, "#FFE08A", 'stroke="#8A5529" stroke-width="2"') +
    path("M-74 -50Q-66 -104 0 -106Q66 -104 74 -50Q0 -34 -74 -50Z", down(...cap)) +
    path("M-74 -50Q0 -34 74 -50Q0 -22 -74 -50Z", "#C98A5E") +
    dots.map(([dx, dy, radius]) => ellipse(dx!, dy!, radius! * 1.2, radius!, "#FFF3E0")).join("") +
    path(
      "M-50 -76Q-34 -98 -6 -100",
      "none",
      'stroke="#FFFFFF" stroke-opacity=".4" stroke-width="5" stroke-linecap="round"',
    );
  return moved(x, ground, body, size);
}

function leaf(x: number, y: number, angle: number, size: number, colours: readonly string[]): string {
  const veins = line(
    "M0 0L0 -190M0 -50L-34 -84M0 -50L34 -84M0 -95L-32 -126M0 -95L32 -126M0 -138L-20 -158M0 -138L20 -158",
    "#00000038",
    4,
  );
  const blade = path("M0 0Q-74 -70 -50 -140Q-30 -190 0 -214Q30 -190 50 -140Q74 -70 0 0Z", down(...colours));
  return `<g transform="translate(${x} ${y}) rotate(${angle}) scale(${size})">${blade}${veins}</g>`;
}

function rays(): string {
  const wedges = Array.from({ length: 14 }, (_, index) => {
    const angle = (index * Math.PI) / 7;
    const at = (turn: number) => `${(1100 * Math.cos(turn)).toFixed(0)} ${(1100 * Math.sin(turn)).toFixed(0)}`;
    return `M0 0L${at(angle)}L${at(angle + 0.2)}Z`;
  });
  return moved(452, 560, path(wedges.join(""), "#FFE79A", 'opacity=".13"'));
}

function rider(): string {
  const { cape, body, scarf, arm, head, eyes, cap } = heroParts(heroLooks[0]!);
  const leg = path("M52 90Q64 88 66 98L66 106Q74 106 74 111L58 111Q55 100 48 98Z", down("#8A5529", "#5B3417"));
  const sword = `<g transform="translate(90 53) rotate(-32) scale(.68) translate(-40 -40)">${gearIcon("broadsword", ["steel", "gold", "red"])}</g>`;
  const hero = outlined(
    3,
    [cape, body].map((part) => part!.body).join("") +
      leg +
      [scarf, arm, head, eyes, cap].map((part) => part!.body).join(""),
  );
  return moved(0, 0, wholeFigure("snail"), 1.62) + moved(-10, -86, sword + hero, 1.42);
}

const companion = (recipe: string, x: number, y: number, size: number): string =>
  ellipse(x + size / 2, y + size * 0.93, size * 0.48, 6, "#1A0D0648") +
  moved(x, y, drawRecipe(recipe) ?? "", size / 80);

export function loginPlace(): Picture {
  const dark = ["#1F4E48", "#14302F"];
  const body =
    rect(0, 0, 720, 1280, 0, down("#2A2863", "#5B3F86 16", "#B05C8C 30", "#F08E6C 42", "#FFC978 54")) +
    rays() +
    circle(452, 560, 230, round("#FFF3B8A0", "#FFE79A30 60", "#FFE79A00")) +
    circle(452, 560, 102, round("#FFFFF0", "#FFF6B0 60", "#FFE070")) +
    dusk() +
    mushroomHouse(76, 786, 1.06, ["#9A92E8", "#5F58B8", "#3E3A86"]) +
    mushroomHouse(182, 790, 0.5, ["#F08A6C", "#D9503C", "#9B2A22"]) +
    mushroomHouse(646, 772, 1.28, ["#F08A6C", "#D9503C", "#9B2A22"]) +
    path("M0 790Q200 752 400 778T720 768V1280H0Z", down("#8CC04A", "#4F8A3A 30", "#1E3F38 62", "#101A33")) +
    companion("mount baby-chick", 46, 800, 68) +
    companion("mount hedgehog", 134, 778, 92) +
    companion("mount chipmunk", 240, 742, 106) +
    moved(386, 700, rider()) +
    leaf(-30, 1030, 38, 0.9, dark) +
    leaf(750, 1030, -38, 0.9, dark) +
    leaf(-40, 1150, 62, 1, ["#1B3F44", "#101F33"]) +
    leaf(760, 1150, -62, 1, ["#1B3F44", "#101F33"]) +
    rect(0, 1276, 720, 4, 0, ink, 'opacity=".2"');
  return svg(720, 1280, body);
}
