import type { ComponentData } from "../../../src/engine/assets/Prefab.ts";

/**
 * Where a part goes. Inside a panel, a row, a column or a grid, parts follow one another; one that names an edge, or
 * `x` and `y` from the middle, leaves that order and lies where it says. Two opposite edges stretch it.
 */
export interface Place {
  /** Without a size a part is as large as its content. */
  w?: number;
  h?: number;
  x?: number;
  y?: number;
  left?: number;
  right?: number;
  top?: number;
  bottom?: number;
  /** Covers its parent; a number keeps that distance from all four edges. */
  fill?: boolean | number;
  /** Takes the room that its neighbours in the row or column leave. */
  grow?: boolean;
  name?: string;
  hidden?: boolean;
  angle?: number;
  scale?: number;
  /** Left and right change places, for all that it holds too. */
  mirrored?: boolean;
  /** 0 to 255. */
  opacity?: number;
}

/** How the parts in a container follow one another. */
export interface Flow {
  direction: "row" | "column" | "grid";
  gap: number;
  /** Of a grid. */
  columns: number;
  /** Along the direction, when room is left. */
  justify: "start" | "center" | "end" | "between";
  /** Across the direction. */
  align: "start" | "center" | "end";
  /** Left, top, right and bottom. */
  padding: Sides;
  /** The engine places the parts again at run time, when some are hidden or change their size. */
  live: boolean;
}

export type Sides = readonly [left: number, top: number, right: number, bottom: number];

/** A node before its place is known. */
export interface Part {
  place: Place;
  name: string;
  components: ComponentData[];
  children: Part[];
  /** Size of the content itself, for texts and pictures. */
  natural?: readonly [number, number];
  anchor?: readonly [number, number];
  flow?: Flow;
  /** Path of the prefab that stands here. */
  prefab?: string;
  /** A window of its own: it gets a dimmed screen behind it. */
  window?: boolean;
  /** A window that a tap beside it doesn't close. */
  insists?: boolean;
}

/** A component's data; its own field called "type" is written "_type". */
export const component = (type: string, fields: Record<string, unknown> = {}): ComponentData => ({ ...fields, type });

const links = new WeakSet<object>();

export interface Link {
  of: Part;
  component: string | undefined;
}

/** Stands in a component's data for the node that the part becomes, or for a component of it. */
export function linkTo(part: Part, component?: string): Link {
  const link = { of: part, component };
  links.add(link);
  return link;
}

export const isLink = (value: object): value is Link => links.has(value);

export function part(
  name: string,
  place: Place,
  components: ComponentData[] = [],
  children: Part[] = [],
  more: Partial<Part> = {},
): Part {
  const distance = place.fill === true ? 0 : place.fill;
  const edges = typeof distance === "number" && { left: distance, right: distance, top: distance, bottom: distance };
  return { name: place.name ?? name, place: { ...edges, ...place }, components, children, ...more };
}

export const asset = (path: string): { asset: string } => ({ asset: path });
export const frame = (path: string): { asset: string } => asset(`${path}/spriteFrame`);
export const color = (hex: string): { color: string } => ({ color: hex });

export const square = (size: number, place: Place = {}): Place => ({ w: size, h: size, ...place });

/** A place without a size: what the game puts there stands on it. */
export const POINT = { w: 0, h: 0 } as const;

/** Adds to what a finished part holds: a red dot, a caption. */
export function holding(owner: Part, ...parts: Part[]): Part {
  owner.children.push(...parts);
  return owner;
}

/** Its left end stays where it is when the game changes its length. */
export const fromLeft = (row: Part): Part => ({ ...row, anchor: [0, 0.5] });
