/** What the engine has to place again at run time, when texts come or parts are hidden. */
import type { ComponentData } from "../../../src/engine/assets/Prefab.ts";
import { inFlow, stretches } from "./layout.ts";
import { component, linkTo, type Part } from "./part.ts";

/** A text without a width of its own is as wide as what it says, in the player's language. */
export const isFreeText = ({ components, place }: Part): boolean =>
  place.w === undefined && components.some(({ type }) => type === "Label" || type === "RichText");

/** A row needn't say that it is live when something in it changes its width. */
export function isLive({ flow, children }: Part): boolean {
  if (flow?.direction !== "row") return flow?.live ?? false;
  return flow.live || children.some((child) => inFlow(child) && (isFreeText(child) || hugs(child)));
}

/** Whether a row is as wide as its content at every moment. One that was given a width keeps it, and shares what is left. */
export function hugs(part: Part, parent?: Part): boolean {
  const { flow, place, children } = part;
  if (flow?.direction !== "row" || !isLive(part)) return false;
  const hasWidth =
    place.w !== undefined ||
    (place.left !== undefined && place.right !== undefined) ||
    (inFlow(part) && (parent?.flow?.direction === "column" ? stretches(part, false) : place.grow));
  return !hasWidth || (flow.live && flow.justify === "center" && !children.some((child) => child.place.grow));
}

/** What changes its width stays at the edge that it names. */
export function anchorOf(part: Part, parent?: Part): Part["anchor"] {
  const { w, left, right, grow } = part.place;
  if (part.anchor) return part.anchor;
  if (grow && parent?.flow?.direction === "row" && isLive(parent)) return [0, 0.5];
  if (w !== undefined || !hugs(part, parent)) return undefined;
  if (left !== undefined) return [0, 0.5];
  return right === undefined ? undefined : [1, 0.5];
}

export function layoutOf(part: Part, parent?: Part): ComponentData {
  const { direction, gap, columns, padding, align, justify } = part.flow!;
  const _type = { row: "horizontal", column: "vertical", grid: "grid" }[direction];
  const growing = part.children.filter((child) => child.place.grow).map((child) => linkTo(child));
  const room = direction === "row" && !hugs(part, parent) && { resizeMode: "none", justify, growing };
  return component("Layout", { _type, spacingX: gap, spacingY: gap, padding: [...padding], columns, align, ...room });
}

/** In a container that changes its size, a part with a place of its own keeps it. */
export function holdPlace({ place: { left, right, top, bottom, x = 0, y = 0 } }: Part): ComponentData {
  const edges = Object.entries({ left, right, top, bottom }).filter(([, distance]) => distance !== undefined);
  return component("Widget", {
    ...Object.fromEntries(edges),
    ...(left === undefined && right === undefined && { horizontalCenter: x }),
    ...(top === undefined && bottom === undefined && { verticalCenter: y }),
  });
}
