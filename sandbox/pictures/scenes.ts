/** The places (places/), cut into what the game shows of them: pieces that scroll, whole screens and banners. */
import { iconSize } from "./icons.ts";
import { inSight } from "./inSight.ts";
import { ink } from "./palette.ts";
import { cave } from "./places/cave.ts";
import { dusk } from "./places/dusk.ts";
import { forest } from "./places/forest.ts";
import { meadow } from "./places/meadow.ts";
import { pass } from "./places/pass.ts";
import { road } from "./places/road.ts";
import { Strip, WIDTH } from "./places/Strip.ts";
import { snow } from "./places/snow.ts";
import { STAGE_BOTTOM, stages } from "./places/stages.ts";
import { workshop } from "./places/workshop.ts";
import { drawRecipe } from "./recipes.ts";
import { across, circle, moved, type Picture, rect, round, svg } from "./svg.ts";

export { firefly } from "./places/things.ts";

export const places = { meadow, forest, cave, dusk, snow, road, pass, workshop };
export type PlaceName = keyof typeof places;

const backdrop = (place: PlaceName, left: number): string => places[place].backdrop(new Strip(left, 2 * WIDTH));
const view = (place: PlaceName, left: number): string =>
  backdrop(place, left) + places[place].ground(new Strip(left, 4 * WIDTH));

/** The height in a place at which the battle's world has its 0. */
export const WORLD_MIDDLE = 280;
/**
 * The two rows of the scrolling picture. They reach a little beyond what the map's camera sees, for its shakes. A piece of
 * more than 1020 would no longer get its pixels together with others.
 */
export const pieceRows = { top: [-630, 386], bottom: [386, 790] } as const;
/** A piece shows this much of its neighbours too, or a hairline would lie between them while the camera travels. */
export const OVERLAP = 1;

/** A piece of the endless picture behind the idle battle: there are two upper ones and four lower ones, which follow in turn. */
export function scrollingPiece(place: PlaceName, row: keyof typeof pieceRows, number: number): Picture {
  const [from, to] = pieceRows[row];
  const box = { x: -OVERLAP, y: from - OVERLAP, width: WIDTH + 2 * OVERLAP, height: to - from + 2 * OVERLAP };
  const body = (row === "top" ? backdrop : view)(place, (number - 1) * WIDTH);
  return svg(box.width, box.height, inSight(body, box), Object.values(box).join(" "));
}

/** How much of a screen lies above a place's 0. */
const skyOf = (height: number): number => (height - 2 * WORLD_MIDDLE) * 0.58;

/** The whole place for a window or a full screen, with its sun or moon in the middle. */
export function wholePlace(place: PlaceName, height = 1280): Picture {
  const body = moved(0, skyOf(height), view(place, -WIDTH / 2));
  return svg(WIDTH, height, inSight(body, { x: 0, y: 0, width: WIDTH, height }));
}

/** Two screens of a place whose ends meet, for a background that rolls as one picture. */
export function rollingPlace(place: PlaceName, height = 1280): Picture {
  const halves = [0, WIDTH].map((x) => {
    const whole = backdrop(place, x - WIDTH) + places[place].ground(new Strip(x - WIDTH, 2 * WIDTH));
    const box = { x: 0, y: 0, width: WIDTH + OVERLAP, height };
    const body = inSight(moved(0, skyOf(height), whole), box);
    return `<svg x="${x}" width="${box.width}" height="${height}">${body}</svg>`;
  });
  return svg(2 * WIDTH, height, halves.join(""));
}

/** Of a screen of 21:9. */
export const TALLEST = 1680;

/** A ground that fills such a screen: a drawing in its middle, above and below which it goes on in these colours. */
export function tallGround(height: number, body: string, above: string, below: string): Picture {
  const rest = (TALLEST - height) / 2;
  const edges = rect(0, -rest, WIDTH, rest + 8, 0, above) + rect(0, height - 8, WIDTH, rest + 8, 0, below);
  const box = { x: 0, y: -rest, width: WIDTH, height: TALLEST };
  return svg(WIDTH, TALLEST, inSight(edges + body, box), Object.values(box).join(" "));
}

/** A place that doesn't scroll, as high as the tallest screen, or a piece of it. */
export function stage(name: string, box = { x: 0, y: 0, width: WIDTH, height: TALLEST }): Picture | undefined {
  const [, draw] = Object.entries(stages).find(([known]) => known === name) ?? [];
  if (!draw) return undefined;
  const body = moved(0, TALLEST - STAGE_BOTTOM, draw(new Strip(0, WIDTH)));
  return svg(box.width, box.height, inSight(body, box), Object.values(box).join(" "));
}

/** A cut of a place: so many pixels of it, from that height up, with its left edge there. */
export function cut(
  place: PlaceName,
  [w, h]: readonly [number, number],
  scale: number,
  left: number,
  bottom: number,
): string {
  const box = { x: left, y: bottom - h / scale, width: w / scale, height: h / scale };
  return moved(-left * scale, h - bottom * scale, inSight(view(place, -WIDTH / 2), box), scale);
}

/** On the left side, for words. */
const shade = (w: number, h: number): string => rect(0, 0, w, h, 0, across("#0E122680", "#0E122600"));

/** A piece of a place beside its light, as a background. */
export const glimpse = (place: PlaceName, w: number, h: number): string =>
  cut(place, [w, h], 1.5, 10, h > w / 2 ? 520 : 460) + shade(w * 0.9, h);

/** A cut of a place with an icon in front of it (a recipe): banners and cards. */
export function banner(place: PlaceName, recipe: string, [w, h]: readonly [number, number] = [640, 180]): Picture {
  const scale = Math.max(w / WIDTH, h / 490);
  // A flat cut is taken higher up, or it would show little but the path.
  const scene = cut(place, [w, h], scale, (WIDTH - w / scale) / 2, w > 3 * h ? 470 : 530);
  const size = Math.min(w * 0.6, h * 0.72);
  const x = w > h ? w - size - h * 0.16 : (w - size) / 2;
  const halo = circle(iconSize / 2, iconSize / 2, 56, round("#FFF3B8B0", "#FFF3B800"));
  const thing = moved(x, (h - size) / 2, halo + (drawRecipe(recipe, size) ?? ""), size / iconSize);
  const edge = rect(1.5, 1.5, w - 3, h - 3, 13, "none", `stroke="${ink}" stroke-width="3"`);
  const card = `<clipPath id="card"><rect width="${w}" height="${h}" rx="14"/></clipPath>`;
  return svg(w, h, `${card}<g clip-path="url(#card)">${scene}${w > h ? shade(w * 0.6, h) : ""}${thing}</g>${edge}`);
}
