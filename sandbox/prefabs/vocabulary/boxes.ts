import type { ComponentData } from "../../../src/engine/assets/Prefab.ts";
import { type PieceName, pieces } from "../../pictures/pieces.ts";
import { space } from "../../theme/theme.ts";
import { isFreeText } from "./liveLayout.ts";
import { color, component, type Flow, frame, type Part, type Place, part, type Sides } from "./part.ts";

export interface BoxOptions extends Place {
  /** The piece of the theme that lies under the content. */
  ground?: PieceName;
  /** Keeps touches from what lies below. */
  solid?: boolean;
  /** Cuts off what reaches over the edges, which get corners of this radius. */
  clip?: number;
}

export interface FlowOptions extends BoxOptions, Partial<Omit<Flow, "direction" | "padding">> {
  padding?: number | Sides;
}

export function pieceSprite(name: PieceName): ComponentData {
  const { path, slice } = pieces[name];
  return component("Sprite", { spriteFrame: frame(path), ...(slice && { _type: "sliced", slice: [...slice] }) });
}

/** A piece of the theme on its own. One that doesn't stretch keeps its size. */
export function piece(name: PieceName, options: Place = {}, children: Part[] = []): Part {
  const { width, height } = pieces[name];
  return part(name, options, [pieceSprite(name)], children, { natural: [width, height] });
}

export interface SpriteOptions extends Place {
  /** A colour that is multiplied into the picture. */
  tint?: string;
  gray?: boolean;
}

/** A picture by its path, stretched to the size given. */
export function sprite(path: string, options: SpriteOptions = {}, children: Part[] = []): Part {
  const { tint, gray } = options;
  const fields = {
    ...(path !== "" && { spriteFrame: frame(path) }),
    ...(tint && { color: color(tint) }),
    ...(gray && { grayscale: true }),
  };
  return part("Sprite", options, [component("Sprite", fields)], children, { natural: [64, 64] });
}

function groundOf({ ground, solid, clip }: BoxOptions): ComponentData[] {
  const components = ground ? [pieceSprite(ground)] : [];
  if (solid) components.push(component("BlockInputEvents"));
  if (clip !== undefined) components.push(component("Mask", { radius: clip }));
  return components;
}

function flowing(direction: Flow["direction"]) {
  return (options: FlowOptions, children: Part[]): Part => {
    const { padding = 0, gap = space.gap, columns = 0, justify = "center", align = "center", live = false } = options;
    const sides: Sides = typeof padding === "number" ? [padding, padding, padding, padding] : padding;
    return part(
      direction === "row" ? "Row" : direction === "column" ? "Column" : "Grid",
      options,
      groundOf(options),
      direction === "row" ? children.flatMap(inRow) : children,
      {
        flow: { direction, gap, columns, justify, align, live, padding: sides },
      },
    );
  };
}

/** A text keeps its own width: the room that it should take stands behind it. */
function inRow(part: Part): Part[] {
  if (!part.place.grow || !isFreeText(part)) return [part];
  part.place = { ...part.place, grow: false };
  return [part, spacer()];
}

/** Its parts lie where they say, in the middle when they don't. */
const freeBox = (options: BoxOptions = {}, children: Part[] = []): Part =>
  part(
    "Box",
    options,
    groundOf(options),
    children,
    options.w === undefined && children.length === 0 ? { natural: [0, 0] } : {},
  );

export const row = flowing("row");
export const column = flowing("column");
export const grid = flowing("grid");

/** The red dot at the upper right corner of what it stands on; with a number it becomes a capsule. */
export function badge(options: Place = {}): Part {
  return piece("badge", { right: -5, top: -5, name: "RedDot", hidden: true, ...options });
}

export const box = Object.assign(freeBox, { row, column, grid, badge, piece, sprite });

/** An empty place that takes the room left in a row or column. */
export const spacer = (): Part => part("Spacer", { grow: true }, [], [], { natural: [0, 0] });
