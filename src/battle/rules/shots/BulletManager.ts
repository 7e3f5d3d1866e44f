import { SpriteFrame } from "../../../engine/assets/Asset.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { vemo } from "../../../framework/vemo.ts";
import { perScene } from "../../manager/perScene.ts";
import { BulletComp } from "./BulletComp.ts";
import type { BulletData } from "./BulletData.ts";
import { MixtureBulletComp, type MixtureBulletData } from "./MixtureBulletComp.ts";
import { MixtureHitterComp, type MixtureHitterData } from "./MixtureHitterComp.ts";
import { PendingBullets } from "./PendingBullets.ts";
import { ShotRegistry } from "./ShotRegistry.ts";

const USUAL_DELAY = 0.2;

const single = perScene(() => new BulletManager());

/** Starts and takes back all that flies: the bullets of normal attacks, and the projectiles and hit areas of skills. */
export class BulletManager {
  static get instance(): BulletManager {
    return single();
  }

  readonly bullets = new ShotRegistry({
    prefab: "prefab/BulletNode",
    Component: BulletComp,
    unknown: "清理子弹错误 没找到uuid",
    absent: "回收子弹错误",
  });
  readonly projectiles = new ShotRegistry({
    prefab: "prefab/MixtureBulletNode",
    Component: MixtureBulletComp,
    unknown: "清理混合子弹错误 没找到uuid",
    absent: "回收技能子弹错误",
  });
  readonly hitAreas = new ShotRegistry({
    prefab: "prefab/MixtureHitterNode",
    Component: MixtureHitterComp,
    unknown: "清理混合爆炸物错误 没找到uuid",
    absent: "回收技能爆炸物错误",
  });
  readonly put = this.bullets.put;
  readonly putMixtureBullet = this.projectiles.put;
  readonly putMixtureHitter = this.hitAreas.put;

  private readonly pending = new PendingBullets({
    registry: this.bullets,
    parentFor: ({ look }) => this.GetBulletRootNode(look?.assetPath),
    start: (bullet, data) => bullet.setup(data, this.getBulletAsset(data.look?.assetPath)),
  });
  private bulletRoot: Node | undefined;
  private skillRoot: Node | undefined;
  private skillUnderRoot: Node | undefined;
  /** Bullets of one picture lie together, so that they are drawn in one go. */
  private readonly rootsByPicture = new Map<string, Node>();
  private readonly pictures = new Map<string, SpriteFrame>();
  /** The pictures that are loading, or have failed to and aren't tried again in this battle. */
  private asked = new Set<string>();

  Setup(bulletRoot: Node, skillRoot: Node, skillUnderRoot: Node): void {
    this.bulletRoot = bulletRoot;
    this.skillRoot = skillRoot;
    this.skillUnderRoot = skillUnderRoot;
  }

  Dispose(): void {
    this.clearMixBullet();
    this.clearMixHitter();
    this.ClearBulletRootNode();
    this.ClearBulletAssets();
  }

  /** Once a frame: what was given back goes to the pools. */
  update(_dt: number): void {
    this.bullets.recycle();
    this.projectiles.recycle();
    this.hitAreas.recycle();
  }

  // Bullets

  /** The record is copied. The delay is in seconds of battle time. */
  shoot(data: Readonly<BulletData>, delay = USUAL_DELAY): void {
    if (data.belongTo?.baseProp) this.pending.add(data, delay);
    else Logger.logBattleError("shoot pBelongTo error");
  }

  getBulletCount(): number {
    return this.bullets.live.size;
  }

  /** Also those that haven't left yet. */
  clearBullet(): void {
    this.pending.cancelAll();
    this.bullets.clear();
  }

  GetBulletRootNode(path?: string): Node | undefined {
    if (!path || !this.bulletRoot) return this.bulletRoot;
    let root = this.rootsByPicture.get(path);
    if (!root?.isValid) {
      root = new Node(`bullets_${path}`);
      this.bulletRoot.addChild(root);
      this.rootsByPicture.set(path, root);
    }
    return root;
  }

  ClearBulletRootNode(): void {
    // The bullets below the roots belong to the pool, and must not be destroyed with them.
    this.clearBullet();
    this.update(0);
    for (const root of this.rootsByPicture.values()) root.destroy();
    this.rootsByPicture.clear();
  }

  /** Nothing until it has loaded: the first bullets of a look fly unseen. */
  getBulletAsset(path: string | undefined, onLoaded?: (picture: SpriteFrame) => void): SpriteFrame | undefined {
    if (!path) return undefined;
    const picture = this.pictures.get(path);
    if (!picture) this.loadBulletAsset(path, onLoaded);
    return picture;
  }

  loadBulletAsset(path: string, onLoaded?: (picture: SpriteFrame) => void): void {
    const { asked } = this;
    if (asked.has(path)) return;
    asked.add(path);
    const isWanted = (): boolean => asked === this.asked;
    vemo.res.loadWhile(isWanted, `${path}/spriteFrame`, SpriteFrame, (_error, picture) => {
      if (!isWanted()) return;
      if (!picture) return Logger.logBattleError(`【${path}】子弹资源加载失败`);
      asked.delete(path);
      if (this.pictures.has(path)) Logger.logBattleError(`【${path}】子弹资源重复加载`);
      else this.pictures.set(path, picture);
      onLoaded?.(picture);
    });
  }

  ClearBulletAssets(): void {
    this.pictures.clear();
    this.asked = new Set();
  }

  // Skills

  shootMixtureBullet(data: MixtureBulletData): void {
    this.projectiles.spawn(this.skillRoot, (projectile) => projectile?.setup(data, this));
  }

  shootMixtureHitter(data: MixtureHitterData): void {
    this.hitAreas.spawn(data.config.under ? this.skillUnderRoot : this.skillRoot, (area) => area?.setup(data));
  }

  clearMixBullet(): void {
    this.projectiles.clear();
  }

  clearMixHitter(): void {
    this.hitAreas.clear();
  }
}
