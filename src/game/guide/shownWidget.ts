import type { Node } from "../../engine/core/Node.ts";
import { Veil } from "../../engine/draw/Veil.ts";
import { vemo } from "../../framework/vemo.ts";

/** The node at that path from the root of the interface, while the player can see it. */
export function shownWidget(path: string): Node | undefined {
  const node = path ? vemo.gui.root.getChildByPath(path) : undefined;
  return node?.activeInHierarchy && !Veil.isOver(node) ? node : undefined;
}
