import type { Node } from "../../engine/core/Node.ts";
import { touches } from "../../engine/input/touches.ts";
import { TipsManager } from "../dialogs/TipsManager.ts";
import { Afterimage } from "./Afterimage.ts";
import { Curtain } from "./Curtain.ts";
import { pageAt, tappedFor } from "./tappedFor.ts";

/**
 * Where a page shows within a window. One that the player has tapped for and that has to be loaded comes as a window does: touches are
 * kept away until it is there with its pictures, and what the last page showed stays in sight.
 */
export class PageHost {
  /** Those whose page waits for the server's answer before it is loaded. */
  private static readonly asking = new Set<PageHost>();

  constructor(private readonly node: Node) {}

  /** Its page makes way. */
  clear(): void {
    if (touches.isAnswering && this.node.activeInHierarchy) Afterimage.leave(this.node, PageHost.isOneComing);
    this.end();
  }
  /** No page is awaited here any more. */
  end(): void {
    PageHost.asking.delete(this);
    tappedFor.end(this.id);
    this.node.getComponent(Curtain)?.destroy();
  }

  ask(): void {
    PageHost.asking.add(this);
  }
  expect(): void {
    if (touches.isAnswering) tappedFor.begin(this.id);
  }
  arrive(name: string, onShown: () => void): void {
    const { id, node } = this;
    if (tappedFor.has(id)) Curtain.lower(node, { id, name, onRise: () => node.isValid && onShown() });
    else onShown();
  }

  private get id(): string {
    return pageAt(this.node);
  }

  private static readonly isOneComing = (): boolean =>
    tappedFor.count > 0 || (PageHost.asking.size > 0 && TipsManager._CircleStateFlag);
}
