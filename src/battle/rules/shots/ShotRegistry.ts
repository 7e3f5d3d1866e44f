import type { ComponentClass } from "../../../engine/core/classes.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { VPoolManager } from "../../../framework/pools/VPoolManager.ts";
import type { Shot } from "./Shot.ts";

export interface ShotKind<T extends Shot> {
  readonly prefab: string;
  readonly Component: ComponentClass<T>;
  /** The log lines for recycling one that isn't registered, and none at all. */
  readonly unknown: string;
  readonly absent: string;
}

/** The shots of one kind, from the pool and back. One that is given back is hidden at once, and pooled by the next `recycle`. */
export class ShotRegistry<T extends Shot> {
  readonly live = new Set<T>();
  private readonly spent: Shot[] = [];
  /** Rises with each clearing, so that a node that was asked for before it is known when it comes. */
  private era = 0;

  constructor(private readonly kind: ShotKind<T>) {}

  /** Answers once: without a shot when there is no node, or when the field was cleared while it loaded. */
  spawn(parent: Node | undefined, done: (shot: T | undefined) => void): void {
    const { era } = this;
    VPoolManager.instance.get(this.kind.prefab, parent, (node) => {
      if (node && era === this.era) return done(this.register(node));
      if (node) VPoolManager.instance.put(node);
      done(undefined);
    });
  }

  readonly put = (shot: Shot | null | undefined): void => {
    if (!shot) return Logger.logBattleError(this.kind.absent);
    const live: Set<Shot> = this.live;
    if (!live.delete(shot)) Logger.logBattleError(this.kind.unknown);
    shot.node.active = false;
    shot.dispose();
    this.spent.push(shot);
  };

  clear(): void {
    this.era++;
    for (const shot of this.live) this.put(shot);
  }

  recycle(): void {
    for (let shot = this.spent.pop(); shot; shot = this.spent.pop()) {
      // Given back twice: its node may be another shot's by now.
      if (!shot.isValid) continue;
      shot.disposeCollision();
      shot.destroy();
      VPoolManager.instance.put(shot.node);
    }
  }

  private register(node: Node): T {
    const shot = node.getComponent(this.kind.Component) ?? node.addComponent(this.kind.Component);
    shot.recycleCallback = this.put;
    this.live.add(shot);
    return shot;
  }
}
