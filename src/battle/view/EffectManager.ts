import { Animation } from "../../engine/animation/Animation.ts";
import type { Node } from "../../engine/core/Node.ts";
import { Skeleton } from "../../engine/skeleton/Skeleton.ts";
import { Dictionary } from "../../framework/collections/Dictionary.ts";
import { atLogout } from "../../framework/models/atLogout.ts";
import { VPoolManager } from "../../framework/pools/VPoolManager.ts";
import { FrameExecute } from "../../framework/timers/FrameExecute.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { vemo } from "../../framework/vemo.ts";
import { host } from "../../platform/Host.ts";

type Loaded = ((node: Node | null) => void) | null | undefined;

const recycleTimer = (node: Node): string => `Effect_${node.uuid}_recycleCD`;

/**
 * Hands out effects from the pools, to the battle and to windows alike. With `recycleSeconds` an effect goes back by itself;
 * otherwise whoever asked for it calls `put`.
 */
export class EffectManager {
  static readonly instance = new EffectManager();

  /** What is on its way to a parent. */
  private readonly _waitLoadDic = new Dictionary<string, number>();
  /** What waits for its timer to go back. */
  private readonly timed = new Set<Node>();

  /** True between the request and the arrival, so that a window that refreshes meanwhile needn't ask twice. */
  CheckWaitLoad(path: string, parent: Node): boolean {
    return this._waitLoadDic.Has(this.GetUID(path, parent));
  }
  GetUID(path: string, parent: Node): string {
    return `${path}_${parent.uuid}`;
  }

  /** `onLoaded` is called once the figure moves; until then it can't be seen. */
  loadSpine(
    path: string,
    parent: Node | null | undefined,
    animation: string,
    timeScale: number,
    loop: boolean,
    onLoaded?: ((node: Node) => void) | null,
    recycleSeconds = 0,
    onComplete?: () => void,
  ): void {
    const arrived = (node: Node | null): void => {
      if (!node) {
        vemo.log.logBattleError(`loadSpine node is null : ${path}`);
        return;
      }
      const skeleton = node.getComponentInChildren(Skeleton);
      node.active = false;
      FrameExecute.instance.delayExecute(() => {
        const isBack = recycleSeconds > 0 && !this.timed.has(node);
        if (isBack) return;
        if (!skeleton?.isValid || !skeleton.skeletonData) {
          vemo.log.logBattleError("loadSpine node skeleton or data not found!");
          if (node.isValid) this.put(node);
          return;
        }
        node.active = true;
        skeleton.timeScale = timeScale;
        skeleton.playAnimation(0, animation, loop);
        if (onComplete) skeleton.listeners.complete = onComplete;
        onLoaded?.(node);
      });
    };
    this.load(path, parent, arrived, recycleSeconds);
  }

  loadPrefab(path: string, parent: Node | null | undefined, onLoaded?: Loaded, recycleSeconds = 0): void {
    this.load(path, parent, onLoaded, recycleSeconds);
  }

  loadAnimationPrefab(
    path: string,
    parent: Node | null | undefined,
    clip: string,
    speed = 1,
    onLoaded?: Loaded,
    recycleSeconds = 0,
  ): void {
    const arrived = (node: Node | null): void => {
      const animation = node?.getComponent(Animation);
      const state = animation?.getState(clip);
      if (state) state.speed = speed;
      animation?.play(clip);
      onLoaded?.(node);
    };
    this.load(path, parent, arrived, recycleSeconds);
  }

  get(path: string, parent: Node | null | undefined, onNode: Loaded, recycleSeconds = 0): void {
    if (!path) {
      vemo.log.logBattleError("传入特效资源路径为空");
      onNode?.(null);
      return;
    }
    VPoolManager.instance.get(path, parent, (node) => {
      if (node && parent && !parent.isValid) {
        // Its place has gone; the pool has put it into the scene itself.
        this.put(node);
        onNode?.(null);
        return;
      }
      // First, so that an asker who gives it back at once cancels this too.
      if (node && recycleSeconds > 0) {
        this.timed.add(node);
        VTimer.instance.SetCd(recycleTimer(node), recycleSeconds, undefined, () => this.autoRecycle(node));
      }
      onNode?.(node);
    });
  }

  put(node: Node | null | undefined): void {
    if (node) this.timed.delete(node);
    if (!node?.isValid) {
      vemo.log.logBattleError2(node, "特效池回收失败:");
      return;
    }
    VTimer.instance.CancelCd(recycleTimer(node));
    const skeleton = node.getComponentInChildren(Skeleton);
    if (skeleton) delete skeleton.listeners.complete;
    if (skeleton && host.flags.native) VPoolManager.instance.discard(node);
    else VPoolManager.instance.put(node);
  }

  autoRecycle(node: Node | null | undefined): void {
    if (node) this.put(node);
    else vemo.log.logBattleError("特效池自动回收失败:");
  }

  /** Before their time: for when all timers end at once, or when the node that they hang below goes. */
  recycleTimed(below?: Node): void {
    for (const node of this.timed) {
      if (!node.isValid) this.timed.delete(node);
      else if (!below || node.isChildOf(below)) this.put(node);
    }
  }

  private load(path: string, parent: Node | null | undefined, onNode: Loaded, recycleSeconds: number): void {
    const key = parent ? this.GetUID(path, parent) : "";
    if (key) this._waitLoadDic.Set(key, 1);
    const arrived = (node: Node | null): void => {
      if (key) this._waitLoadDic.Delete(key);
      onNode?.(node);
    };
    this.get(path, parent, arrived, recycleSeconds);
  }
}

atLogout(() => EffectManager.instance.recycleTimed());
