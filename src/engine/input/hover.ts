import { director } from "../core/Director.ts";
import type { Node } from "../core/Node.ts";
import { nodeAt } from "./hit.ts";

/** Told to the node that a touch would reach and to all above it, when a mouse comes over them or goes. */
export const HoverType = { enter: "mouse-enter", leave: "mouse-leave" } as const;

let hovered: readonly Node[] = [];

export const hoverAt = (x: number, y: number): void => hoverOver(nodeAt(director.scene, x, y));

export function hoverOver(node: Node | undefined): void {
  const before = hovered;
  const now: Node[] = [];
  for (let at = node; at; at = at.parent) now.push(at);
  hovered = now;
  for (const left of before) if (left.isValid && !now.includes(left)) left.emit(HoverType.leave);
  for (const entered of now) if (!before.includes(entered)) entered.emit(HoverType.enter);
}
