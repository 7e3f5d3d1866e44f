import type { Node } from "../../engine/core/Node.ts";
import { Skeleton } from "../../engine/skeleton/Skeleton.ts";
import { VPoolManager } from "../pools/VPoolManager.ts";
import { UISpineManager } from "../skeletons/UISpineManager.ts";

export interface EffectOptions {
  readonly clip?: string;
  /** An effect that doesn't loop goes back when its clip has ended. */
  readonly loop?: boolean;
  readonly speed?: number;
  readonly onShown?: (node: Node) => void;
  /** Of an effect that doesn't loop. */
  readonly onEnd?: () => void;
}

export interface SkeletonOptions {
  readonly clip?: string;
  readonly loop?: boolean;
  readonly flip?: boolean;
  readonly scale?: number;
}

/** A place under a node for one thing from a pool. What comes goes back exactly once, also when it comes too late. */
export class PooledSpot {
  /** The last request; an answer to any other one is outdated. */
  private wanted: { readonly lasting: string | undefined } | undefined;
  private giveBack: (() => void) | undefined;

  constructor(private readonly host: Node) {}

  showEffect(path: string, { clip = "animation", loop = true, speed = 1, onShown, onEnd }: EffectOptions): void {
    const arrived = this.expect(loop ? `${path} ${clip} ${speed}` : undefined, returnEffect);
    if (!arrived) return;
    VPoolManager.instance.get(path, this.host, (node) => {
      if (!node || !arrived(node)) return;
      const skeleton = node.getComponentInChildren(Skeleton);
      if (skeleton) {
        skeleton.timeScale = speed;
        skeleton.playAnimation(0, clip, loop);
        if (!loop) skeleton.listeners.complete = () => this.end(onEnd);
      }
      onShown?.(node);
    });
  }

  showSkeleton(path: string, { clip = "animation", loop = true, flip = false, scale = 1 }: SkeletonOptions): void {
    const skeletons = UISpineManager.instance;
    const arrived = this.expect(loop ? `${path} ${clip} ${flip} ${scale}` : undefined, (node) => skeletons.put(node));
    if (arrived) skeletons.loadSpine(path, this.host, clip, loop, flip, scale, arrived);
  }

  clear(): void {
    const { giveBack } = this;
    this.wanted = this.giveBack = undefined;
    giveBack?.();
  }

  private end(onEnd?: () => void): void {
    this.clear();
    onEnd?.();
  }

  /** Makes room, and answers what takes the node in; nothing when the same lasting thing is there or on its way. */
  private expect(lasting: string | undefined, put: (node: Node) => void): ((node: Node) => boolean) | undefined {
    if (lasting && this.wanted?.lasting === lasting) return undefined;
    this.clear();
    const request = { lasting };
    this.wanted = request;
    return (node) => {
      const inTime = this.wanted === request;
      if (inTime) this.giveBack = () => put(node);
      else put(node);
      return inTime;
    };
  }
}

function returnEffect(node: Node): void {
  const skeleton = node.isValid ? node.getComponentInChildren(Skeleton) : null;
  if (skeleton) delete skeleton.listeners.complete;
  VPoolManager.instance.put(node);
}
