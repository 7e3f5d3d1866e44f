import { DataCache } from "../../../config/DataCache.ts";
import type { Foundation } from "../../../config/records/looks.ts";
import { output } from "../../../engine/base/console.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { Skeleton } from "../../../engine/skeleton/Skeleton.ts";
import { SkeletonData } from "../../../engine/skeleton/SkeletonData.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { vemo } from "../../../framework/vemo.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { SoliderTeamType } from "../../manager/battleKinds.ts";
import { BattleHelper } from "../../rules/BattleHelper.ts";
import { cObject } from "../../rules/collision/cObject.ts";
import { cSphere } from "../../rules/collision/cShape.ts";
import { PhysicsGroup } from "../../rules/collision/PhysicsGroup.ts";
import { OwnTasks } from "../../rules/OwnTasks.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import { SoliderAnimType } from "../../units/ISolider.ts";
import { EffectManager } from "../EffectManager.ts";

const { Idle, Move, Run } = SoliderAnimType;

const TRIGGER_MARGIN = 30;
const NEIGHBOUR_MARGIN = 2;
const PRIORITY = 2;

/**
 * The foundation of a hero's mount: drawn under him, and a round body in the collision world. A hero who rides none has a
 * wall too, without a look. It stays on its pooled node from one hero to the next, so `dispose` must leave it as new.
 */
export class WallComp extends cObject {
  belongTo: BaseSolider | undefined = undefined;
  /** Countdowns on battle time that end with the wall. */
  readonly tasks = new OwnTasks();

  private _wallSpine: Skeleton | undefined;
  private _cf: Foundation | undefined;
  /** Stands for the look that is on its way. */
  private _loadingSpine: object | undefined;
  private _waittingAnim: SoliderAnimType | undefined;
  private runEffects = new Set<Node>();

  setup(foundation: Foundation | undefined, unit: BaseSolider, startMoving = false): void {
    const { WALL_SIZE, OPEN_RVO } = BattleConst;
    this.belongTo = unit;
    const group = unit.baseProp.team === SoliderTeamType.A ? PhysicsGroup.AWALL : PhysicsGroup.BWALL;
    this.setupCollision(this.getWallColliderShape(), group, OPEN_RVO, WALL_SIZE + NEIGHBOUR_MARGIN, 0, PRIORITY);
    const scaled = this.node.getChildByName("wallScale");
    scaled?.setScale(WALL_SIZE);
    this._wallSpine = scaled?.getChildByName("wallSpine")?.getComponent(Skeleton) ?? undefined;
    this.node.getChildByName("debug")?.setScale(WALL_SIZE + TRIGGER_MARGIN);
    this.showDebug(BattleConst.DEBUG_WALL_COLLIDER);
    this.loadWallSp(foundation, startMoving);
  }

  unbind(): void {
    this.belongTo = undefined;
  }

  dispose(): void {
    this.dropLook();
    this.tasks.cancelAll();
    for (const effect of this.runEffects) if (effect.parent === this.node) EffectManager.instance.put(effect);
    this.runEffects = new Set();
    this.belongTo = this._cf = undefined;
    this.remove(true);
  }

  /** After the units have moved, or it would trail its hero by a frame. */
  override lateUpdate(): void {
    const hero = this.belongTo;
    if (hero?.inBattle) this.node.setPosition(hero.node.x, hero.node.y);
  }

  getWallColliderShape(): cSphere {
    return new cSphere({ x: 0, y: 0 }, BattleConst.WALL_SIZE + TRIGGER_MARGIN);
  }

  showDebug(show: boolean): void {
    const disc = this.node.getChildByName("debug");
    if (disc) disc.active = show;
  }

  /** The hit goes to the first of the hero's summoned units that can take it, or else to him. */
  InjureBy(...hit: Parameters<BaseSolider["InjureBy"]>): void {
    const hero = this.belongTo;
    if (!hero) return Logger.logBattleError("城墙无士兵");
    if (hero.isAlive) (BattleHelper.shieldingSummon(hero) ?? hero).InjureBy(...hit);
  }

  // The look

  loadWallSpById(foundationId: number, startMoving = false): void {
    this.loadWallSp(DataCache.tables.TbFoundation.get(foundationId), startMoving);
  }

  loadWallSp(foundation: Foundation | undefined, startMoving = false): void {
    this._cf = foundation;
    const path = foundation?.spineAsset;
    if (!path) {
      this.dropLook();
      return Logger.logBattleError(`地台加载错误 ${foundation?.id ?? "无地台"}`);
    }
    const request = {};
    this._loadingSpine = request;
    const isWanted = (): boolean => this._loadingSpine === request;
    vemo.res.loadWhile(isWanted, path, SkeletonData, (_error, data) => {
      if (!isWanted()) return;
      // It may still come.
      if (!data) return output.error(`Spine为【${path}】的资源不存在`);
      const clip = this._waittingAnim ?? (startMoving ? Move : Idle);
      this._loadingSpine = this._waittingAnim = undefined;
      if (!this._wallSpine?.isValid) return;
      this._wallSpine.skeletonData = data;
      this.play(clip, 1);
    });
  }

  playIdle(): void {
    if (!this.play(Idle, 1)) this.reportNoSkeleton("playIdle");
  }

  playMove(timeScale = 1): void {
    this.play(Move, timeScale);
  }

  playRun(altEffect: boolean, effectSeconds: number, timeScale = 1, delaySeconds = 0): void {
    const name = `DELAYWALLRUN_${this.node.uuid}`;
    this.tasks.cancel(name);
    this.tasks.after(name, delaySeconds, () => {
      if (!this.play(Run, timeScale)) this.reportNoSkeleton("playRun");
      if (effectSeconds > 0) this.playRunEffect(altEffect, effectSeconds);
    });
  }

  playRunEffect(altEffect: boolean, seconds: number): void {
    if (!this._cf) return;
    const { runEffects } = this;
    const keep = (effect: Node): void => {
      if (runEffects === this.runEffects) runEffects.add(effect);
      else EffectManager.instance.put(effect);
    };
    const clip = altEffect ? "animation1" : "animation";
    EffectManager.instance.loadSpine(this._cf.runEffectAsset, this.node, clip, 1, true, keep, seconds);
  }

  lookLeft(): void {
    this.node.setScale(-1, 1);
  }
  lookRight(): void {
    this.node.setScale(1, 1);
  }

  /** False when there is no look and none is coming. A clip that must wait for the look loses its time scale. */
  private play(clip: SoliderAnimType, timeScale: number): boolean {
    if (this._loadingSpine) {
      this._waittingAnim = clip;
      return true;
    }
    if (!this._wallSpine?.skeletonData) return false;
    this._wallSpine.timeScale = timeScale;
    this._wallSpine.playAnimation(0, clip, true);
    return true;
  }

  /** A hero without a foundation has been reported when he got his wall. */
  private reportNoSkeleton(asker: string): void {
    if (this._cf) Logger.logView(`${asker} 城墙Spine不存在`);
  }

  private dropLook(): void {
    this._loadingSpine = this._waittingAnim = undefined;
    if (this._wallSpine?.isValid) this._wallSpine.skeletonData = null;
  }
}
