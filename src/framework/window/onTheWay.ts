import { DirectorEvent, director } from "../../engine/core/Director.ts";
import type { Node } from "../../engine/core/Node.ts";

/** Pictures, cells and figures that have been asked for and aren't there yet, each by the node that waits for it. */
const awaited = new Set<{ readonly place: Node }>();

/** Notes that something will come to that place. Whoever brings it, or fails to, calls the answer. */
export function expectAt(place: Node): () => void {
  const entry = { place };
  awaited.add(entry);
  return () => void awaited.delete(entry);
}

/** Whether something is still to come that would show within the node. */
export function isIncomplete(node: Node): boolean {
  for (const { place } of awaited) {
    if (place.activeInHierarchy && (place === node || place.isChildOf(node))) return true;
  }
  return false;
}

director.events.on(DirectorEvent.reset, () => awaited.clear());
