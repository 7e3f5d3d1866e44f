import type { Node } from "../../engine/core/Node.ts";

/** A layer that cameras and pointers choose by. */
export class GroupItem {
  readonly mask: number;
  constructor(
    readonly value: number,
    readonly name: string,
  ) {
    this.mask = 1 << value;
  }
}

export class PhysicsUtil {
  static readonly DEFAULT = new GroupItem(0, "DEFAULT");
  static readonly GAME_OBJECT_SELECT = new GroupItem(1, "GAME_OBJECT_SELECT");
  static readonly GAME_OWNER = new GroupItem(2, "GAME_OWNER");

  /** For the node and all below it. */
  static setNodeLayer(group: GroupItem, node: Node): void {
    node.walk((part) => {
      part.layer = group.mask;
    });
  }
}
