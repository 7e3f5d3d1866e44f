// A monster's look, cut into the parts that move. From here on it looks right, like every figure.
import type { DrawnPart } from "../../../../pictures/figures/parts.ts";
import { circle, ellipse } from "../../../../pictures/svg.ts";
import type { Look } from "./looks.ts";
import { put } from "./props.ts";

const PIXELS = 2.4;
export const GROUND = [42, 100] as const;
/** The line round a boss is thinner, since the boss is shown at twice its size, and a great one at three times. */
export const outlineOf = (name: string): number =>
  name.startsWith("boss_great") ? 1.3 : name.startsWith("boss_") ? 1.9 : 2.8;

const point = (x: number, y: number) => [80.8 - PIXELS * x, 21 + PIXELS * y] as const;
const mirrored = (body: string): string => `<g transform="matrix(${-PIXELS} 0 0 ${PIXELS} 80.8 21)">${body}</g>`;

/** Something that turns about a point of the icon, and reaches so far to the left, up, to the right and down. */
function about(
  x: number,
  y: number,
  [left, up, right, below]: readonly [number, number, number, number],
  body: string,
): DrawnPart {
  const [boxLeft, boxTop] = point(x + right, y - up);
  return {
    box: [
      Math.floor(boxLeft),
      Math.floor(boxTop),
      Math.ceil((left + right) * PIXELS),
      Math.ceil((up + below) * PIXELS),
    ],
    pivot: point(x, y),
    parent: "body",
    body: mirrored(body),
  };
}

export function monsterParts({
  body,
  face,
  worn,
  held,
  back,
  limbs = "#A9703F",
  gait,
}: Look): Record<string, DrawnPart> {
  const foot = (x: number): DrawnPart => ({
    ...about(x, 30.4, [6, 4, 6, 4], ellipse(x, 30.4, 4, 2.2, limbs) + ellipse(x - 1, 30.4, 2, 0.7, "#FFFFFF40")),
    parent: "root",
  });
  const [{ eyes, rest } = { eyes: "", rest: "" }, x = 16, y = 16, scale = 1] = face ?? [];
  const shadow = gait === "hover" ? 24 : 35;
  const whole = (drawn: string) => about(16, 30.4, [19, 40, 19, 5], drawn);
  return {
    shadow: { box: [6, 91, 72, 14], pivot: [42, 98], plain: true, body: ellipse(42, 98, shadow, 6, "#1A0D0650") },
    ...(back && { back: about(back[1], back[2], [23, 19, 23, 16], put(back[1], back[2], back[0])) }),
    ...(gait !== "hover" && { footLeft: foot(21), footRight: foot(11) }),
    body: { ...whole(body), parent: "root" },
    ...(face && {
      eyes: { ...about(x, y, [9, 5, 9, 5], put(x, y, eyes, scale)), plain: true },
      face: { ...about(x, y, [10, 8, 10, 10], put(x, y, rest, scale)), plain: true },
    }),
    ...(worn && { worn: { ...whole(worn), plain: true } }),
    ...(held && {
      hand: about(held[1], held[2], [10, 21, 10, 9], put(held[1], held[2], held[0] + circle(0, 0, 2, limbs))),
    }),
  };
}
