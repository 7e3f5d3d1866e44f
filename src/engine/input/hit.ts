import type { Node } from "../core/Node.ts";
import { capture } from "../core/route.ts";
import { Mask } from "../draw/Mask.ts";
import { Veil } from "../draw/Veil.ts";
import { TouchType } from "./TouchEvent.ts";

const HEARD = Object.values(TouchType).flatMap((type) => [type, capture(type)]);

const listens = (node: Node): boolean => HEARD.some((event) => node.hasListener(event));

/**
 * The topmost node in draw order that listens to touches and whose box holds the point. What a mask cuts off or a veil
 * hides takes none; opacity makes no difference. Nodes in `passed` are left out.
 */
export function nodeAt(root: Node, x: number, y: number, passed?: ReadonlySet<Node>): Node | undefined {
  if (!root.active) return undefined;
  for (const renderer of root.renderers) {
    if (renderer instanceof Veil) return undefined;
    if (renderer instanceof Mask && renderer.enabled && !renderer.contains(x, y)) return undefined;
  }
  for (let i = root.children.length - 1; i >= 0; i--) {
    const found = nodeAt(root.children[i]!, x, y, passed);
    if (found) return found;
  }
  return root.transform && !passed?.has(root) && listens(root) && root.transform.contains(x, y) ? root : undefined;
}
