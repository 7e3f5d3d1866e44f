import type { ComponentClass } from "../../engine/core/classes.ts";
import type { Node } from "../../engine/core/Node.ts";
import { recycleMode, VPoolManager } from "../pools/VPoolManager.ts";
import { vemo } from "../vemo.ts";
import type { BaseController } from "./BaseController.ts";
import { BaseVTimer } from "./BaseVTimer.ts";

/** Child windows and cells from the pool; they go back when their controller is disposed. */
export class CacheChildUI extends BaseVTimer {
  _cacheChildUi: BaseController[] = [];
  /** A pooled controller lives on for a frame after its disposal; a child that arrives then comes too late. */
  private disposed = false;

  override OnInit(): void {
    super.OnInit();
    this.disposed = false;
    this.InitCacheChildUI();
  }

  override OnDispose(): void {
    super.OnDispose();
    this.disposed = true;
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
    const path = `uiprefab/${prefabName || viewName}`;
    const pools = VPoolManager.instance;
    pools.setPoolFast(path, mode);
    pools.get(path, parent, (node) => {
      if (!this.isValid || this.disposed) {
        if (node) pools.put(node);
        return;
      }
      if (!node) {
        vemo.log.logView2(viewName, "AddCacheChildUI childNode is null");
        return;
      }
      const controller = node.getComponent(controllerClass) ?? node.addComponent(controllerClass);
      controller.Setup();
      this._cacheChildUi.push(controller);
      onReady?.(controller);
    });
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

  DisposeAllCacheChildUI(): void {
    for (const controller of this._cacheChildUi.splice(0)) VPoolManager.instance.putUI(controller);
  }
}
