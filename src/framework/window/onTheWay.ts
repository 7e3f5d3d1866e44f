import { DirectorEvent, director } from "../../engine/core/Director.ts";
import type { Node } from "../../engine/core/Node.ts";

/** Half the screen's width. */
const GROUND_WIDTH = 360;

interface Awaited {
  readonly place: Node;
  /** In which it was asked for. */
  readonly frame: number;
}

/** Pictures, cells and figures that have been asked for and aren't there yet, each by the node that waits for it. */
const awaited = new Set<Awaited>();

/** Notes that something will come to that place. Whoever brings it, or fails to, calls the answer. */
export function expectAt(place: Node): () => void {
  const entry = { place, frame: director.frame };
  awaited.add(entry);
  return () => void awaited.delete(entry);
}

/** Whether something is still to come that would show within the node. */
export const isIncomplete = (node: Node): boolean => [...awaited].some(({ place }) => showsIn(place, node));

/** Whether that is so wide that other things lie on it, and was asked for by that frame. */
export const lacksGround = (node: Node, lastFrame: number): boolean =>
  [...awaited].some(({ place, frame }) => frame <= lastFrame && isWide(place) && showsIn(place, node));

const showsIn = (place: Node, node: Node): boolean =>
  place.activeInHierarchy && (place === node || place.isChildOf(node));
const isWide = ({ transform }: Node): boolean => !transform || transform.width >= GROUND_WIDTH;

director.events.on(DirectorEvent.reset, () => awaited.clear());
