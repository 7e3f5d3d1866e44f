import type { Node } from "./Node.ts";

/**
 * What the drawing has derived from a part of the tree is stale when one of these has risen. Movements don't count. The scene
 * and each node with a render layer of its own count for what lies below them, so a battle never disturbs the windows.
 */
export class Changes {
  /** Nodes came, went, changed their order or became visible, or a renderer started or stopped. */
  tree = 0;
  /** The rest of what changes an opacity. */
  fades = 0;
}

function changesAround(node: Node | undefined): Changes | undefined {
  for (let at = node; at; at = at.parent) if (at.changes) return at.changes;
  return undefined;
}

/** The node's children or renderers have changed. */
export function countChange(node: Node | undefined): void {
  const changes = changesAround(node);
  if (changes) changes.tree++;
}

/** An opacity goes from one value to another; what can't be seen at all has no place in the drawing. */
export function countFade(node: Node | undefined, from: number, to: number): void {
  const changes = changesAround(node);
  if (!changes) return;
  if (from <= 0 || to <= 0) changes.tree++;
  else changes.fades++;
}
