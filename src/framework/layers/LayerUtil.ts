import type { Node } from "../../engine/core/Node.ts";

/** One render layer: its number, and the bit by which cameras choose it. */
export class LayerItem {
  readonly mask: number;

  constructor(
    readonly value: number,
    readonly name: string,
  ) {
    this.mask = 1 << value;
  }
}

export const LayerUtil = {
  MAP: new LayerItem(0, "MAP"),
  AVATAR: new LayerItem(1, "AVATAR"),
  IGNORE_RAYCAST: new LayerItem(20, "IGNORE_RAYCAST"),
  GIZMOS: new LayerItem(21, "GIZMOS"),
  EDITOR: new LayerItem(22, "EDITOR"),
  UI_3D: new LayerItem(23, "UI_3D"),
  SCENE_GIZMO: new LayerItem(24, "SCENE_GIZMO"),
  UI_2D: new LayerItem(25, "UI_2D"),
  PROFILTER: new LayerItem(28, "PROFILTER"),
  DEFAULT: new LayerItem(30, "DEFAULT"),

  /** Puts the node with all below it on a render layer. */
  setNodeLayer({ mask }: LayerItem, node: Node): void {
    node.walk((part) => {
      part.layer = mask;
    });
  },
};
