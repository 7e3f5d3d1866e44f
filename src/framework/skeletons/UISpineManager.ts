/*
 * Takes a node from the pool, loads skeleton data onto it and starts its animation, then cleans
 * the node when it is given back. A use begins in loadSpine and ends in put, called by the owner
 * or by a countdown. Since loading and the delayed step after it can outlast a use, both test
 * whether the node still belongs to the use that started them.
 */
import { output } from "../../engine/base/console.ts";
import type { Node } from "../../engine/core/Node.ts";
import { Skeleton } from "../../engine/skeleton/Skeleton.ts";
import { SkeletonData } from "../../engine/skeleton/SkeletonData.ts";
import { host } from "../../platform/Host.ts";
import { VPoolManager } from "../pools/VPoolManager.ts";
import { FrameExecute } from "../timers/FrameExecute.ts";
import { VTimer } from "../timers/VTimer.ts";
import { vemo } from "../vemo.ts";
import { expectAt } from "../window/onTheWay.ts";

const PREFAB = "prefab/UISpineNode";

/**
 * Named after the node, so put can cancel the countdown that loadSpine set.
 */
const recycleTimer = (node: Node): string => `UISpine_${node.uuid}_recycleCD`;

/** Moving figures in windows, on nodes from the pool. */
export class UISpineManager {
  static readonly instance = new UISpineManager();

  /** What each node was last taken for: a figure that arrives after that has ended isn't shown. */
  private readonly uses = new WeakMap<Node, object>();

  /**
   * `onNode` gets the node before its figure has arrived. After `recycleSeconds` the node returns by itself; otherwise
   * whoever asked for it calls `put`.
   */
  loadSpine(
    skeletonPath: string,
    parent: Node | null | undefined,
    animation: string,
    loop: boolean,
    flip: boolean,
    scale: number,
    onNode?: ((node: Node) => void) | null,
    recycleSeconds = 0,
  ): void {
    if (!skeletonPath) {
      vemo.log.logBattleError("jsonPath为null ");
      return;
    }
    VPoolManager.instance.get(PREFAB, parent, (node) => {
      if (!node) {
        vemo.log.logBusiness("loadSpine node is null");
        return;
      }
      // The parent may have been destroyed while the node loaded. No use, timer or figure exists
      // yet, so the node skips this class's put, and onNode isn't called.
      if (parent && !parent.isValid) {
        VPoolManager.instance.put(node);
        return;
      }
      // An empty object serves as a token compared by identity: put removes it and the next use
      // replaces it, so callbacks of an earlier use see isWanted turn false.
      const use = {};
      this.uses.set(node, use);
      const isWanted = (): boolean => node.isValid && this.uses.get(node) === use;
      if (recycleSeconds > 0) {
        VTimer.instance.SetCd(recycleTimer(node), recycleSeconds, undefined, () => {
          if (isWanted()) this.put(node);
          else vemo.log.logBusiness("UISpine池自动回收失败:");
        });
      }
      const skeleton = node.getComponentInChildren(Skeleton);
      if (!skeleton) {
        vemo.log.logBusiness("loadSpine node skeleton not found!");
        onNode?.(node);
        return;
      }
      node.setScale(flip ? -scale : scale, scale, scale);
      const arrived = expectAt(node);
      vemo.res.loadWhile(isWanted, skeletonPath, SkeletonData, (error, data) => {
        if (error || !data) {
          arrived();
          output.error(`Spine为【${skeletonPath}】的资源不存在`);
          return;
        }
        // By the time this runs the node may have been returned or destroyed, so everything is
        // checked again before the figure is set.
        FrameExecute.instance.delayExecute(() => {
          arrived();
          if (!parent || !skeleton.isValid || !isWanted()) {
            vemo.log.logBusiness("UISpine角色加载错误");
            return;
          }
          vemo.log.logBusiness(`${skeletonPath}成功加载UISpine角色:`);
          skeleton.skeletonData = data;
          this.playAnimation(skeleton, animation, loop);
        });
      });
      onNode?.(node);
    });
  }

  /** An empty name stops what plays. */
  playAnimation(skeleton: Skeleton, animation: string, loop: boolean): void {
    if (animation) skeleton.playAnimation(0, animation, loop);
    else skeleton.clearTrack(0);
  }

  put(node: Node | null | undefined): void {
    if (!node?.isValid) {
      vemo.log.logBusiness("UISpine池回收失败:");
      return;
    }
    this.uses.delete(node);
    // Left running, the countdown would find its use over and log a failed return.
    VTimer.instance.CancelCd(recycleTimer(node));
    const skeleton = node.getComponentInChildren(Skeleton);
    if (skeleton) skeleton.skeletonData = null;
    node.setScale(1, 1, 1);
    if (host.flags.native) VPoolManager.instance.discard(node);
    else VPoolManager.instance.put(node);
  }
}
