import type { Node } from "./Node.ts";

/** An event that travels through the tree: from the root down to its target, and back up if it bubbles. */
export interface RoutedEvent {
  readonly type: string;
  /** The node that it is aimed at. */
  target: Node | undefined;
  bubbles: boolean;
  /** Set by a listener: the event goes no further than to the other listeners of this node. */
  propagationStopped: boolean;
}

/** The name under which a node hears an event on its way down, before the target does: `node.on(capture("touch-end"), …)`. */
export const capture = (type: string): string => `${type}:capture`;

/** Nodes in `told` know of the event already. */
export function route(target: Node, event: RoutedEvent, told?: ReadonlySet<Node>): void {
  event.target = target;
  const path: Node[] = [];
  for (let at: Node | undefined = target; at; at = at.parent) if (!told?.has(at)) path.push(at);
  const down = capture(event.type);
  for (let i = path.length - 1; i >= 0; i--) {
    path[i]!.emit(down, event);
    if (event.propagationStopped) return;
  }
  for (const node of path) {
    node.emit(event.type, event);
    if (event.propagationStopped || !event.bubbles) return;
  }
}
