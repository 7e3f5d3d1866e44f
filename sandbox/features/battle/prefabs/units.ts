/*
 * Writes the two kinds of unit node, one with a skeleton and one with a sprite, straight into the
 * prefab registry as plain data. Both get the same children around their role: a detector and two
 * debug outlines, all inactive at first. The detector is named by a string, so its module is
 * imported just for what loading it does.
 */
import "../../../../src/battle/units/SoliderDetector.ts";
import { SoliderPoolType } from "../../../../src/battle/world/SoliderPool.ts";
import type { NodeData } from "../../../../src/engine/assets/Prefab.ts";
import { prefabs } from "../../../prefabs/vocabulary/index.ts";
import { component, frame } from "../../../prefabs/vocabulary/part.ts";

const outline = (name: string): NodeData => ({
  name,
  active: false,
  size: [100, 100],
  components: [component("Sprite", { spriteFrame: frame(`battle/${name}`) })],
});

/** A unit's node stands where its feet are. */
function unitPrefab(path: string, role: Omit<NodeData, "name">, beneath: readonly NodeData[] = []): void {
  // The part after the last slash. A path without a slash gives -1 + 1 = 0 and is taken whole.
  const name = path.slice(path.lastIndexOf("/") + 1);
  // `beneath` goes first so that it is drawn under the role.
  const children: NodeData[] = [
    ...beneath,
    { name: "roleDir", children: [{ name: "role", ...role }] },
    { name: "detector", active: false, components: [component("SoliderDetector")] },
    outline("debug_box"),
    outline("debug_circle"),
  ];
  prefabs.set(path, { path, name, size: [0, 0], data: { name, children } });
}

const picture = { size: [0, 0], components: [component("Sprite", { sizeMode: "original" })] } as const;

unitPrefab(SoliderPoolType.SpineNode, { components: [component("Skeleton")] });
// The frame is anchored at its bottom centre and so stands on the node's origin, with the shadow
// drawn under it.
unitPrefab(SoliderPoolType.SeqframeNode, { ...picture, anchor: [0.5, 0] }, [{ name: "shadow", ...picture }]);
