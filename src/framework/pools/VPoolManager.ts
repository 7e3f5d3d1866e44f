import type { Component } from "../../engine/core/Component.ts";
import type { Node } from "../../engine/core/Node.ts";
import { host } from "../../platform/Host.ts";
import { Dictionary } from "../collections/Dictionary.ts";
import { Queue } from "../collections/Queue.ts";
import type { BaseController } from "../mvc/BaseController.ts";
import { persistNode } from "../persist.ts";
import { battleRules } from "../slots/battleRules.ts";
import { FrameExecute } from "../timers/FrameExecute.ts";
import { VTimer } from "../timers/VTimer.ts";
import { vemo } from "../vemo.ts";
import { VPool } from "./VPool.ts";

/** How quickly a pool sheds its idle nodes. */
export enum recycleMode {
  high = 0,
  mid = 1,
  low = 2,
}
const RELEASE_PERCENT: Record<number, number> = {
  [recycleMode.high]: 1,
  [recycleMode.mid]: 20,
  [recycleMode.low]: 100,
};

/** What the pools need of a battle object and of a battle unit. */
export interface PooledObject extends Component {
  /** With true, its body leaves the collision world. */
  remove(fromWorld: boolean): Node;
  disposeCollision(): void;
}
export interface PooledUnit extends PooledObject {
  dispose(): void;
}

const TRIM_TIMER = "VPoolManagerCheckClearTimer";
const TRIM_SECONDS = 10;
const DESTROY_BUDGET_MS = 20;

/**
 * One pool a prefab, for everything that comes and goes in numbers. Whatever is given back waits until the next frame, so
 * that a node can be returned from inside its own callbacks.
 */
export class VPoolManager {
  private static singleton: VPoolManager | undefined;
  static get instance(): VPoolManager {
    VPoolManager.singleton ??= new VPoolManager();
    return VPoolManager.singleton;
  }

  /** Forgets all pools, for a test that starts afresh. */
  static reset(): void {
    VPoolManager.singleton = undefined;
  }

  /** Asks the host for a garbage collection; the SDK facade sets it. */
  collectGarbage: () => void = () => {};

  private _root: Node | undefined;
  private readonly _poolDic = new Dictionary<string, VPool>();
  /** The prefab path of every node that is handed out, by the node's id. */
  private readonly _recycleDic = new Dictionary<string, string>();
  private readonly _waitPutNodes = new Set<Node>();
  private readonly _waitPutUIs = new Set<BaseController>();
  private readonly _waitPutcObj = new Set<PooledObject>();
  private readonly _waitPutSolider = new Set<PooledUnit>();
  private readonly condemned = new Queue<{ node: Node; pool: VPool }>();

  Setup(): void {
    this.root();
    VTimer.instance.SetTimer(TRIM_TIMER, () => this.trim(), TRIM_SECONDS);
  }

  setPool(path: string, keepPrefab: boolean, min?: number, max?: number, releasePercent?: number): void {
    this.poolOf(path).setSetting(keepPrefab, min || 0, max || 100, releasePercent || 1);
  }

  setPoolFast(path: string, mode: recycleMode | null | undefined): void {
    const percent = RELEASE_PERCENT[mode ?? -1];
    if (percent) this.setPool(path, false, 0, 100, percent);
  }

  get(path: string, parent: Node | null | undefined, done: (node: Node | null) => void): void {
    if (!path) {
      vemo.log.logBusiness(`对象池- 拿出资源路径错误:${path}`);
      return done(null);
    }
    this.poolOf(path).get(parent, true, (node) => {
      if (node) this._recycleDic.Set(node.uuid, path);
      else vemo.log.logBusiness(`对象池- 拿出资源失败:${path}`);
      done(node);
    });
  }

  getAsync(path: string, parent?: Node | null): Promise<Node | null> {
    return new Promise((resolve) => this.get(path, parent, resolve));
  }

  cache(path: string, count: number, done: () => void): void {
    if (path) return this.poolOf(path).cache(count, done);
    vemo.log.logBusiness(`对象池- 拿出资源路径错误:${path}`);
    done();
  }

  cacheAsync(path: string, count: number): Promise<void> {
    return new Promise((resolve) => this.cache(path, count, resolve));
  }

  put(node: Node | null | undefined): void {
    if (!node?.isValid) {
      vemo.log.logBusiness2(node, "对象池- 推入资源错误:");
      return;
    }
    if (this._waitPutNodes.has(node) || (this._root && node.parent === this._root)) return;
    park(node);
    this._waitPutNodes.add(node);
  }

  /** Destroys a node that is handed out, where the phone app uses none again. */
  discard(node: Node): void {
    this._recycleDic.Delete(node.uuid);
    node.destroy();
  }

  /** Gives back a pooled child window; its controller is disposed at once. */
  putUI(controller: BaseController | null | undefined): void {
    if (!controller?.isValid) {
      vemo.log.logBusiness("对象池- 推入UI资源错误:");
      return;
    }
    if (this._waitPutUIs.has(controller)) return;
    controller.Dispose();
    park(controller.node);
    this._waitPutUIs.add(controller);
  }

  putcObject(object: PooledObject | null | undefined, destroyOnNative = false): void {
    if (!object?.isValid) {
      vemo.log.logBusiness("对象池- 推入cObject资源错误:");
      return;
    }
    if (destroyOnNative && host.flags.native) {
      this.discard(object.remove(true));
      return;
    }
    if (this._waitPutcObj.has(object)) return;
    object.remove(true);
    park(object.node);
    this._waitPutcObj.add(object);
  }

  putSolider(unit: PooledUnit | null | undefined): void {
    if (!unit?.isValid) {
      vemo.log.logBusiness("对象池- 推入BaseSolider资源错误:");
      return;
    }
    if (host.flags.native && !battleRules.isSmallMonster(unit)) {
      unit.dispose();
      this.discard(unit.node);
      return;
    }
    if (this._waitPutSolider.has(unit)) return;
    unit.node.active = false;
    unit.dispose();
    unit.node.removeFromParent();
    this._waitPutSolider.add(unit);
  }

  /** Once a frame: what was given back since the last one becomes idle. */
  update(_dt: number): void {
    for (const node of take(this._waitPutNodes)) this.recycle(node, "对象池-");
    for (const controller of take(this._waitPutUIs)) {
      const { node } = controller;
      controller.destroy();
      this.recycle(node, "UI对象池-");
    }
    for (const object of take(this._waitPutcObj)) this.recycleObject(object, "cObject对象池-");
    for (const unit of take(this._waitPutSolider)) this.recycleObject(unit, "Solider对象池-");
  }

  Release(path: string): void {
    const pool = this._poolDic.Get(path);
    pool?.release();
    vemo.log.logBusiness(pool ? `对象池-释放池成功${path}` : "对象池-释放池未找到该池!");
  }

  ReleaseAll(): void {
    for (const pool of this._poolDic.elements) {
      pool.release();
      vemo.log.logBusiness("对象池-释放所有池成功");
    }
    this.collectGarbage();
  }

  log(): void {
    const waiting = [this._waitPutNodes, this._waitPutUIs, this._waitPutcObj, this._waitPutSolider];
    const sizes = waiting.map((list) => list.size).join(",");
    vemo.log.logBusiness(
      `对象池长度[${this._poolDic.size}] 回收标记长度[${this._recycleDic.size}] 等待入池长度[${sizes}]`,
    );
    for (const pool of this._poolDic.elements) {
      vemo.log.logBusiness(`池[${pool.assetPath}]内实例数量:${pool.Size()}`);
    }
  }

  /** The prefab paths of the nodes in use, for tests that look for leaks. */
  get handedOut(): readonly string[] {
    return this._recycleDic.elements;
  }

  /** And the nodes that wait to be used again. */
  get idle(): readonly Node[] {
    return this._poolDic.elements.flatMap((pool) => pool.idle);
  }

  private recycleObject(object: PooledObject, label: string): void {
    const { node } = object;
    object.disposeCollision();
    object.destroy();
    this.recycle(node, label);
  }

  private recycle(node: Node, label: string): void {
    // It was given back twice in one frame, as a node and as what it carries.
    if (this._root && node.parent === this._root) return;
    const path = this._recycleDic.Delete(node.uuid);
    if (path === undefined) {
      vemo.log.logBusiness(`${label} 推入资源未找到该资源回收标记,可能该节点不是对象池创建`);
      node.destroy();
      return;
    }
    if (!node.isValid) {
      vemo.log.logBusiness(`${label} 推入节点时节点已被删除,已跳过`);
      return;
    }
    this.poolOf(path).put(node);
  }

  private poolOf(path: string): VPool {
    let pool = this._poolDic.Get(path);
    if (!pool) {
      pool = new VPool(path, this.root(), (node, from) => this.condemned.enqueue({ node, pool: from }));
      this._poolDic.Set(path, pool);
    }
    return pool;
  }

  private root(): Node {
    if (!this._root?.isValid) this._root = persistNode("VPoolManager");
    return this._root;
  }

  trim(): void {
    for (const pool of this._poolDic.elements) pool.CheckAndClear();
    const count = this.condemned.size();
    if (count === 0) return;
    FrameExecute.instance.execute(this.destroyNext, this, 0, count, DESTROY_BUDGET_MS);
  }

  /** Two trims may overlap when the first is spread over many frames; the later one then finds the queue empty. */
  private destroyNext(): void {
    const next = this.condemned.dequeue();
    next?.node.destroy();
    next?.pool.decRefPrefabAsset();
  }
}

function park(node: Node): void {
  node.active = false;
  node.removeFromParent();
}

function take<T>(waiting: Set<T>): T[] {
  const all = [...waiting];
  waiting.clear();
  return all;
}
