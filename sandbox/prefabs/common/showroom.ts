// A window whose pages show one piece on a stage: gear, looks, the car park's ornaments.
import type { Label } from "../../../src/engine/text/Label.ts";
import type { PlaceName } from "../../pictures/scenes.ts";
import { box, column, panel, piece, screen, sprite, tabs } from "../vocabulary/index.ts";
import type { FamilyOf } from "../vocabulary/kinds.ts";
import { type Part, type Place, square } from "../vocabulary/part.ts";

export const WIDTH = 616;
export const PAGE = { w: WIDTH, h: 940 } as const;
/** The frame's middle, and the page's, on the screen. */
const FRAME_Y = -20;
const PAGE_Y = -66;

export type LabelWords = FamilyOf<typeof Label>;

/** The window with its tabs. `host` is the place of the pages, of the size `PAGE`. */
export const frame = (title: number, toggles: Part[], host: Part): Part =>
  panel({ w: 672, h: 1100, y: FRAME_Y, title }, [tabs(toggles, { w: WIDTH }), host]);

/** A page that lies within its frame. */
export const page = (parts: Part[]): Part => column({ ...PAGE, gap: 10, justify: "start" }, parts);

/** A page that is a window of its own. It leaves everything round it to the frame beneath. */
export function pageWindow(parts: Part[]): Part {
  const content = page(parts);
  content.place.y = PAGE_Y;
  return screen({}, [content]);
}

/** Their skylights would peep out from behind the name. */
const closer: Partial<Record<PlaceName, number>> = { cave: 1.5, workshop: 1.25 };

/** Where the piece stands, in a cut of a place. Feet are at `FEET` from its lower edge. */
export function stage(place: PlaceName, h: number, parts: Part[], w = WIDTH): Part {
  const zoom = closer[place] ?? 1;
  const scene = sprite(`scene/${place}`, { w: 720 * zoom, h: 1280 * zoom, bottom: 100 - 390 * zoom });
  return box({ w, h, ground: "boxNight" }, [box({ w: w - 6, h: h - 6, clip: 12 }, [scene]), ...parts]);
}

export const FEET: Place = { w: 0, h: 0, bottom: 84 };

export const namePlate = (name: LabelWords): Part =>
  box({ top: 12, w: 380, h: 46, ground: "capsuleBrass" }, [name.label("", { size: 25, w: 344, h: 34 })]);

/** The place and the picture of an arrow at the stage's side. */
export const browseArrow = (side: "left" | "right"): [Place, Part[]] => [
  square(72, { [side]: 6, y: 10 }),
  [piece("functionRing"), piece("arrowNext", { mirrored: side === "left" })],
];

/** At the stage's lower right corner, where a piece is put on and taken off. */
export const ON_STAGE = { size: "small", w: 136, right: 12, bottom: 12 } as const;

/** Each place has the picture "star2", and with two tiers "star3" too. */
export function starRow(count: number, { tiers = 1 } = {}): [Place & { gap: number }, Part[]] {
  const size = square(count > 5 ? 30 : 42);
  const lit = (tier: number) =>
    sprite(`uiatlas/atlas_gear/star${tier}`, { ...size, name: `star${tier}`, hidden: true });
  const place = () => sprite("uiatlas/atlas_gear/star1", size, tiers > 1 ? [lit(2), lit(3)] : [lit(2)]);
  return [{ bottom: 16, gap: 0 }, Array.from({ length: count }, place)];
}

export const rises = (place: Place = {}): Part => piece("arrowUp", { angle: -90, ...place });

export const SLOT = 96;
export const CELL = { w: 112, h: 112 } as const;

export const chosen = (): [Place, Part[]] => [square(SLOT), [sprite("ui/slotChosen", { fill: -7 })]];
export const wornTick: Place = { left: -2, top: -2 };
