/*
 * Keeps a column of groups made from one prefab under the component's own node. Groups that get a
 * name also go into a map, through which callers find, resize or destroy them later; an unnamed
 * group is reachable only by the reference that addGroup returns.
 */
import { instantiate, type Prefab } from "../../../../engine/assets/Prefab.ts";
import type { Size } from "../../../../engine/base/math.ts";
import { Component } from "../../../../engine/core/Component.ts";
import { registerComponents } from "../../../../engine/core/classes.ts";
import type { Node } from "../../../../engine/core/Node.ts";
import { Layout } from "../../../../engine/widgets/Layout.ts";
import { eGroup } from "./eGroup.ts";

/** A stack of groups, in the order in which they were added. */
export class eMenu extends Component {
  GroupPrefab!: Prefab;
  /** Of every new group and its items. */
  MenuItemSize: Size = { width: 200, height: 30 };
  private readonly groups = new Map<string, Node>();
  private lastIndex = -1;

  addGroup(name?: string, onVisible?: (visible: boolean) => void): eGroup {
    const node = instantiate(this.GroupPrefab);
    const group = node.getComponent(eGroup)!;
    if (name) {
      group.groupName = name;
      this.groups.set(name, node);
    }
    // Counts up before use, so the first group gets 0. Deleting groups doesn't turn the counter
    // back, so an index isn't given out twice.
    group.init(this, ++this.lastIndex);
    group.visibleChangedCallback = onVisible;
    group.size = this.MenuItemSize;
    this.node.addChild(node);
    return group;
  }

  getGroup(name: string): Node | undefined {
    return this.groups.get(name);
  }

  deleteGroup(name: string): void {
    this.groups.get(name)?.destroy();
    this.groups.delete(name);
  }

  deleteAllGroup(): void {
    for (const name of [...this.groups.keys()]) this.deleteGroup(name);
  }

  resetSize(node: Node): void {
    node.transform!.contentSize = this.MenuItemSize;
  }

  resetGroupChildSize(name: string, width: number, height: number): void {
    const group = this.getGroup(name)?.getComponent(eGroup);
    if (group) {
      // A new object leaves MenuItemSize as it was, so groups added later still start from that
      // size.
      group.size = { width, height };
      group.resetSizeChild(width, height);
    }
    this.getComponent(Layout)!.updateLayout();
  }
}

registerComponents(eMenu);
