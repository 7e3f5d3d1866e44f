/*
 * Keeps instances of one prefab for reuse, and loads the prefab when it is first needed. A request
 * takes an idle node or creates one, put returns it to the queue, and a regular trim passes
 * surplus nodes to the shed callback. Idle nodes hang inactive under the shared root, and nodes in
 * use aren't tracked here.
 */
import { hasHoles, instantiate, Prefab } from "../../engine/assets/Prefab.ts";
import { output } from "../../engine/base/console.ts";
import { director } from "../../engine/core/Director.ts";
import type { Node } from "../../engine/core/Node.ts";
import { vemo } from "../vemo.ts";
import { expectAt } from "../window/onTheWay.ts";

/** The idle nodes of one prefab. Those that wait longest are used, and shed, first. */
export class VPool {
  _prefabAsset: Prefab | null = null;
  readonly idle: Node[] = [];
  private _minSize = 0;
  private _maxSize = 100;
  /**
   * In percent of the idle nodes for each trim, so 1 means a hundredth and not all.
   */
  private _clearOncePerc = 1;
  private _noRelease = false;

  constructor(
    readonly assetPath: string,
    private readonly root: Node,
    /** Takes the nodes that a trim sheds. */
    private readonly shed: (node: Node, pool: VPool) => void,
  ) {}

  setSetting(keepPrefab: boolean, min = 0, max = 100, releasePercent = 1): void {
    this._noRelease = keepPrefab;
    this._minSize = min;
    this._maxSize = max;
    this._clearOncePerc = releasePercent;
  }

  Size(): number {
    return this.idle.length;
  }

  /**
   * With an idle node or a kept prefab, done runs before this returns; otherwise it runs after the
   * load, with null on failure.
   */
  get(parent: Node | null | undefined, activate: boolean, done: (node: Node | null) => void): void {
    const node = this.takeIdle();
    if (node) {
      // Only the rotation is left to reset here: put has restored the scale, and place sets the
      // position.
      if (parent?.isValid) node.eulerAngles = { x: 0, y: 0, z: 0 };
      place(node, parent, activate);
      done(node);
      return;
    }
    const arrived = parent ? expectAt(parent) : undefined;
    this.create((created) => {
      // Called on failure too, so that the expectation at the parent doesn't outlast the request.
      arrived?.();
      if (created) place(created, parent, activate);
      else vemo.log.logBusiness(`新加载池对象为Null${this.assetPath}`);
      done(created);
    });
  }

  getAsync(parent: Node | null | undefined, activate = true): Promise<Node | null> {
    return new Promise((resolve) => this.get(parent, activate, resolve));
  }

  /** Calls back once at least so many nodes are idle, or as many as could be made. */
  cache(count: number, done: () => void): void {
    let missing = count - this.idle.length;
    if (missing <= 0) return done();
    // Counts with its own variable, because create may call back at once and lower missing during
    // the loop. Failed nodes lower it as well, so done still comes, once.
    for (let i = missing; i > 0; i--) {
      this.create((node) => {
        this.put(node);
        if (--missing === 0) done();
      });
    }
  }

  put(node: Node | null): void {
    if (!node?.isValid) {
      vemo.log.logBusiness(`池[${this.assetPath}]回收的对象为空`);
      return;
    }
    // An instance with holes isn't reused but destroyed.
    if (hasHoles(node)) return node.destroy();
    node.active = false;
    this.root.addChild(node);
    node.setScale(1, 1, 1);
    this.idle.push(node);
  }

  release(): void {
    // The splice empties the list before the first node is destroyed, so none can be handed out
    // meanwhile.
    for (const node of this.idle.splice(0)) node.destroy();
  }

  /** The regular trim. The minimum is a threshold alone: a trim may go below it. */
  CheckAndClear(): void {
    const count = this.idle.length;
    if (count > this._minSize) {
      // What exceeds the maximum goes at once, plus a share of the whole count: 150 idle nodes
      // with a maximum of 100 and 20 percent shed 50 + 30 and leave 70. Rounding up lets small
      // pools shrink too.
      const surplus = Math.max(0, count - this._maxSize) + Math.ceil((count * this._clearOncePerc) / 100);
      for (const node of this.idle.splice(0, surplus)) this.shed(node, this);
    }
    const prefab = this._prefabAsset;
    if (prefab?.isValid && !this._noRelease && prefab.refCount <= 0) {
      // Drops just this pool's reference; the next node that has to be created loads the prefab
      // again.
      this._prefabAsset = null;
      vemo.log.logBusiness(`预制体资源[${this.assetPath}] 被释放`);
    }
  }

  /**
   * Lowers no count itself, but forgets a prefab that has become invalid.
   */
  decRefPrefabAsset(): void {
    if (this._prefabAsset && !this._prefabAsset.isValid) this._prefabAsset = null;
  }

  /** A node that was destroyed while it was idle is never handed out. */
  private takeIdle(): Node | undefined {
    let node = this.idle.shift();
    while (node && !node.isValid) node = this.idle.shift();
    return node;
  }

  private create(done: (node: Node | null) => void): void {
    if (this._prefabAsset?.isValid) return done(this.build(this._prefabAsset));
    vemo.res.load(this.assetPath, Prefab, (error, prefab) => {
      if (!prefab) {
        output.error(`【${this.assetPath}】资源加载失败`, error?.message);
        return done(null);
      }
      // Several loads may be under way at once; the first usable prefab is kept, and one with
      // holes never is.
      if (!this._prefabAsset?.isValid && !prefab.hasHoles) this._prefabAsset = prefab;
      done(this.build(prefab));
    });
  }

  /**
   * Turns an exception from instantiate into null, so that the waiting callbacks still run.
   */
  private build(prefab: Prefab): Node | null {
    try {
      return instantiate(prefab);
    } catch (error) {
      vemo.log.logBattleError2(prefab, `[${this.assetPath}] 实例化错误 prefab:`);
      vemo.log.logBattleError2(prefab.data, `[${this.assetPath}] 实例化错误 content:`);
      vemo.log.logBattleError2(error, `[${this.assetPath}] 实例化错误 error:`);
      return null;
    }
  }
}

function place(node: Node, parent: Node | null | undefined, activate: boolean): void {
  if (parent?.isValid) {
    parent.addChild(node);
    node.setPosition(0, 0);
    node.setScale(1, 1);
  } else director.scene.addChild(node);
  // Comes last, when parent and position are set. Without activate the node stays as it is, which
  // for a reused one means inactive.
  if (activate) node.active = true;
}
