import { director } from "../engine/core/Director.ts";
import { Node } from "../engine/core/Node.ts";

/** A top-level node that survives a change of scene. */
export function persistNode(name: string): Node {
  const node = new Node(name);
  director.addPersistRootNode(node);
  return node;
}
