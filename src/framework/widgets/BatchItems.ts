import { Component } from "../../engine/core/Component.ts";
import { countChange } from "../../engine/core/changes.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { DirectorEvent, director } from "../../engine/core/Director.ts";
import type { Node } from "../../engine/core/Node.ts";
import type { UITransform } from "../../engine/core/UITransform.ts";

/**
 * On the container of a long list of alike items: the same part of every item is drawn together, so that a back end
 * changes its picture a few times a list instead of a few times an item.
 */
export class BatchItems extends Component {
  /** Items outside of this box aren't drawn. */
  culling: UITransform | null = null;
  private outside: ReadonlySet<Node> = new Set();

  override onEnable(): void {
    this.node.drawsTogether = (item) => !this.outside.has(item);
    countChange(this.node);
    director.events.on(DirectorEvent.beforeDraw, this.cull, this);
  }
  override onDisable(): void {
    this.node.drawsTogether = undefined;
    countChange(this.node);
    director.events.off(DirectorEvent.beforeDraw, this.cull, this);
  }

  /** Items move without a change of the tree. */
  private cull(): void {
    if (!this.culling && this.outside.size === 0) return;
    const box = this.culling?.worldBounds;
    const outside = new Set<Node>();
    for (const item of this.node.children) {
      const own = box && item.transform?.worldBounds;
      if (!own) continue;
      const meets =
        own.x <= box.x + box.width &&
        own.x + own.width >= box.x &&
        own.y <= box.y + box.height &&
        own.y + own.height >= box.y;
      if (!meets) outside.add(item);
    }
    const same = outside.size === this.outside.size && [...outside].every((item) => this.outside.has(item));
    this.outside = outside;
    if (!same) countChange(this.node);
  }
}

registerComponents(BatchItems);
