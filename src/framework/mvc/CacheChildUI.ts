import type { ComponentClass } from "../../engine/core/classes.ts";
import type { Node } from "../../engine/core/Node.ts";
import { recycleMode, VPoolManager } from "../pools/VPoolManager.ts";
import { vemo } from "../vemo.ts";
import { pageAt, tappedFor } from "../window/tappedFor.ts";
import type { BaseController } from "./BaseController.ts";
import { BaseVTimer } from "./BaseVTimer.ts";

/** Seconds. */
const ASK_AGAIN_AFTER = 3;

interface AwaitedChild<C> {
  readonly parent: Node;
  readonly onReady: ((controller: C) => void) | undefined;
  readonly mode?: recycleMode | null;
  readonly prefabName?: string | undefined;
  readonly isNeeded?: boolean;
}

/** Child windows and cells from the pool; they go back when their controller is disposed. */
export class CacheChildUI extends BaseVTimer {
  _cacheChildUi: BaseController[] = [];
  /** A pooled controller lives on for a frame after its disposal; a child that arrives then comes too late. */
  private _childrenEnded = false;
  /** The children that are on their way. One that is no longer here when it arrives goes straight back. */
  private readonly _awaitedChildren = new Set<{ readonly parent: Node }>();

  override OnInit(): void {
    super.OnInit();
    this._childrenEnded = false;
    this.InitCacheChildUI();
  }

  override OnDispose(): void {
    super.OnDispose();
    this._childrenEnded = true;
    this.DisposeAllCacheChildUI();
  }

  InitCacheChildUI(): void {
    this._cacheChildUi = [];
  }

  /** The child's node is shown before its controller is set up. An explicit null mode leaves the pool's settings alone. */
  AddCacheChildUI<C extends BaseController>(
    controllerClass: ComponentClass<C>,
    viewName: string,
    parent: Node,
    onReady?: (controller: C) => void,
    mode: recycleMode | null = recycleMode.mid,
    _bundle?: string,
    prefabName?: string,
  ): void {
    this.awaitChild(controllerClass, viewName, { parent, onReady, mode, prefabName });
  }

  /** The same. A child that is needed is asked for until it comes. */
  protected awaitChild<C extends BaseController>(
    controllerClass: ComponentClass<C>,
    viewName: string,
    { parent, onReady, mode = recycleMode.mid, prefabName, isNeeded = false }: AwaitedChild<C>,
  ): void {
    const path = `uiprefab/${prefabName || viewName}`;
    const pools = VPoolManager.instance;
    pools.setPoolFast(path, mode);
    const request = { parent };
    const ask = (): void => pools.get(path, parent, take);
    const take = (node: Node | null): void => {
      const awaited = this._awaitedChildren.delete(request);
      if (!awaited || !this.isValid || this._childrenEnded || parent?.isValid === false) {
        if (node) pools.put(node);
        return;
      }
      if (!node) {
        vemo.log.logView2(viewName, "AddCacheChildUI childNode is null");
        if (!isNeeded) return;
        // It may come long after, and nobody has to wait until then.
        tappedFor.end(pageAt(parent));
        this._awaitedChildren.add(request);
        this.scheduleOnce(() => this._awaitedChildren.has(request) && ask(), ASK_AGAIN_AFTER);
        return;
      }
      const controller = node.getComponent(controllerClass) ?? node.addComponent(controllerClass);
      controller.Setup();
      this._cacheChildUi.push(controller);
      onReady?.(controller);
    };
    this._awaitedChildren.add(request);
    ask();
  }

  AddCacheChildUIAsync<C extends BaseController>(
    controllerClass: ComponentClass<C>,
    viewName: string,
    parent: Node,
    mode: recycleMode | null = recycleMode.mid,
  ): Promise<C> {
    return new Promise((resolve) => this.AddCacheChildUI(controllerClass, viewName, parent, resolve, mode));
  }

  DisposeCacheChildUI(controller: BaseController): void {
    if (this._cacheChildUi.length === 0) {
      vemo.log.trace("CacheChildUI DisposeCacheChildUI error :_cacheChildUi.length is 0");
      return;
    }
    const index = this._cacheChildUi.indexOf(controller);
    if (index < 0) {
      vemo.log.trace(`CacheChildUI DisposeCacheChildUI error :not found-${controller}`);
      return;
    }
    this._cacheChildUi.splice(index, 1);
    VPoolManager.instance.putUI(controller);
  }

  /** Gives back the children under that node, and those on their way there. */
  DisposeCacheChildUIUnder(parent: Node): void {
    for (const request of this._awaitedChildren) if (request.parent === parent) this._awaitedChildren.delete(request);
    const children = this._cacheChildUi.filter(({ node }) => node?.parent === parent);
    for (const child of children) this.DisposeCacheChildUI(child);
  }

  DisposeAllCacheChildUI(): void {
    this._awaitedChildren.clear();
    for (const controller of this._cacheChildUi.splice(0)) VPoolManager.instance.putUI(controller);
  }
}
