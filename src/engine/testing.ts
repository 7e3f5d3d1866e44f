import { transformPoint, type Vec2 } from "./base/math.ts";
import { director } from "./core/Director.ts";
import type { Node } from "./core/Node.ts";
import { touches } from "./input/touches.ts";

/** What a player or a frame does, for tests without a screen. */

const FRAME = 1 / 60;
const FINGER = 0;

/** Runs as many frames as fit in so many seconds, at least one. */
export function frames(seconds = FRAME): void {
  for (let i = 0; i < Math.max(1, Math.round(seconds / FRAME)); i++) director.step(FRAME);
}

/** The first node of that name below the scene, or below a node; the whole of it may also be a path from there. */
export function find(name: string, root: Node = director.scene): Node {
  let found = root.getChildByPath(name);
  root.walk((node) => {
    if (!found && node !== root && node.name === name) found = node;
    return !found;
  });
  if (!found) throw new Error(`There is no node "${name}" below ${root.name}`);
  return found;
}

const fits = ({ name: whole }: Node, name: string): boolean =>
  whole.includes(name) && (whole === name || whole.replace(/#$/, "").split("@").at(-1) === name);

/** Every node below the given ones that the last name means, in the order of the tree. */
function named(within: readonly Node[], names: readonly string[]): Node[] {
  const [first, ...rest] = names;
  const found = new Set<Node>();
  for (const root of within) {
    root.walk((node) => {
      if (node !== root && fits(node, first!)) found.add(node);
    });
  }
  return rest.length === 0 ? [...found] : named([...found], rest);
}

export const shows = (node: Node): boolean => node.activeInHierarchy && node.drawnOpacity > 0;

/**
 * What a player sees under a name: that of a node or of a view's field, or several joined with "/", each somewhere below the
 * one before it. The index tells apart those that look alike, such as the rows of a list.
 */
export const seen = (name: string, index = 0): Node | undefined => allSeen(name)[index];
export const allSeen = (name: string): Node[] => named([director.scene], name.split("/")).filter(shows);

/** The middle of the node's box in interface coordinates. */
export function middleOf(node: Node): Vec2 {
  const { left, bottom, width, height } = node.transform!;
  return transformPoint(node.worldMatrix, left + width / 2, bottom + height / 2);
}

/** Taps the place at which the node lies; what lies above it gets the touch, as it would from a finger. */
export function tap(node: Node): void {
  const { x, y } = middleOf(node);
  touches.start(FINGER, x, y);
  frames();
  touches.end(FINGER, x, y);
  frames();
}

/** Drags from the middle of a node. The finger rests before it lets go, unless it flings. */
export function drag(node: Node, dx: number, dy: number, { fling = false, steps = 10 } = {}): void {
  const { x, y } = middleOf(node);
  touches.start(FINGER, x, y);
  for (let step = 1; step <= steps; step++) {
    frames();
    touches.move(FINGER, x + (dx * step) / steps, y + (dy * step) / steps);
  }
  frames(fling ? FRAME : 0.3);
  touches.end(FINGER, x + dx, y + dy);
  frames();
}
