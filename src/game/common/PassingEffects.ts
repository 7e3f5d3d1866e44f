/*
 * Shows pooled effects on a screen and gives each back to the pool when its time is up or the
 * screen clears its belongings. A screen has one instance, and `shown` holds the nodes that are
 * out. Both endings go through `giveBack`, which takes the node off that list.
 */
import { EffectManager } from "../../battle/view/EffectManager.ts";
import type { Node } from "../../engine/core/Node.ts";
import { Skeleton } from "../../engine/skeleton/Skeleton.ts";
import { stopAllByTarget } from "../../engine/tween/index.ts";
import type { UIController } from "../../framework/mvc/UIController.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";

type Screen = Pick<UIController, "belongings" | "ifOpen" | "node">;

/**
 * The node's own id in the key gives effects that show at once separate timers.
 */
const timerOf = (node: Node): string => `Main.Effect_${node.uuid}`;

/** Pooled nodes of which many may show at once. Each goes back after its time, even in mid-air, or with the screen. */
export class PassingEffects {
  private readonly shown = new Set<Node>();

  static of(screen: Screen): PassingEffects {
    return screen.belongings.once(
      "passing effects",
      () => new PassingEffects(screen),
      (effects) => effects.clear(),
    );
  }

  private constructor(private readonly screen: Screen) {}

  show(path: string, seconds: number, onShown: (node: Node) => void, parent = this.screen.node): void {
    // Made before loading starts, because the screen may close meanwhile. A node that it doesn't
    // add to `shown` goes straight back to the pool.
    const isWanted = this.screen.ifOpen((node: Node) => this.shown.add(node));
    EffectManager.instance.loadPrefab(path, parent, (node) => {
      if (!node) return;
      isWanted(node);
      if (!this.shown.has(node)) return EffectManager.instance.put(node);
      // The timer is set before the caller gets the node, so the return doesn't depend on what
      // `onShown` does.
      VTimer.instance.SetCd(timerOf(node), seconds, null, () => this.giveBack(node));
      onShown(node);
    });
  }

  /** Plays a skeleton's clip once, over the whole screen's root. */
  play(path: string, seconds: number, onShown?: (node: Node) => void): void {
    this.show(path, seconds, (node) => {
      node.setPosition(0, 0);
      node.getComponentInChildren(Skeleton)?.playAnimation(0, "animation", false);
      onShown?.(node);
    });
  }

  private clear(): void {
    // A Set may lose the current entry while it is walked, so `giveBack` can delete as it goes.
    for (const node of this.shown) this.giveBack(node);
  }

  private giveBack(node: Node): void {
    this.shown.delete(node);
    // Timer and tweens end before the node is back in the pool, or they would act on it for its
    // next user.
    VTimer.instance.CancelCd(timerOf(node));
    stopAllByTarget(node);
    EffectManager.instance.put(node);
  }
}
