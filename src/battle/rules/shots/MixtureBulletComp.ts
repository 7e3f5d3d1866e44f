/*
 * Flies the projectile of a skill and settles what happens at its end. `setup` has to come first,
 * since the other methods read `data`; it finishes the whole job itself when there is nothing to
 * show or a timed flight takes no time. Otherwise `update` advances `age` and moves the node,
 * either by a timetable or at a speed. Arrival goes through `arrive`, which strikes, shows the hit
 * and asks the manager for a hit area; a flight that runs out of life first only delivers the
 * recorded states.
 */
import { AnimType, DrivingMoveMode, Flyfeature } from "../../../config/openEnums.ts";
import type { ActiveSkillConfig, ActiveSkillHit } from "../../../config/records/skills.ts";
import type { Vec2 } from "../../../engine/base/math.ts";
import { registerComponents } from "../../../engine/core/classes.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import { battleView } from "../../view/battleView.ts";
import { loadEffect } from "../../view/loadEffect.ts";
import { ROUNDING } from "../rates.ts";
import type { BulletManager } from "./BulletManager.ts";
import { MixtureShot } from "./MixtureShot.ts";
import { deliverStates, injure, pointOn, type SkillRound, showHit, victimsAround } from "./skillHit.ts";

export interface MixtureBulletData extends SkillRound {
  /** How it looks, flies and hits. */
  readonly skillConfig: ActiveSkillConfig;
  readonly hitterConfig: ActiveSkillHit | undefined;
  readonly target: BaseSolider;
  readonly shootOri: Readonly<Vec2>;
  readonly shootTo: Readonly<Vec2>;
  readonly dirNormalize: Readonly<Vec2>;
  /** In degrees. */
  readonly shootAngle: number;
}

/** A flight by frames ends this far before its aim. */
const REACH = 100;

/** The projectile of a skill: it flies to where its target stood, hurts those nearest to it there, and leaves the hit area. */
export class MixtureBulletComp extends MixtureShot {
  private data!: MixtureBulletData;
  private manager!: Pick<BulletManager, "shootMixtureHitter">;
  /** Seconds of battle time, like the two of the fly feature. */
  private age = 0;
  private featureDelay = 0;
  private holdTime = 0;

  setup(data: MixtureBulletData, manager: Pick<BulletManager, "shootMixtureHitter">): void {
    this.data = data;
    this.manager = manager;
    const { skillConfig: row, shootOri, shootAngle } = data;
    if (!row.drivingAsset?.assetPath && !row.hitEffectAsset?.assetPath) {
      // With nothing to show it only places the hit area.
      if (data.hitterConfig) this.leaveHitArea();
      else deliverStates(data);
      return this.toDie();
    }
    this.featureDelay = row.drivingFlyfeature?.delay ?? 0;
    this.holdTime = this.fullHoldTime;
    this.loadDisplay();
    this.node.setPosition(shootOri.x, shootOri.y);
    if (row.drivingAim) this.node.angle = shootAngle;
    this.startOwnTween(row.drivingTween, shootAngle);
    // This also puts the node at its start. A flight time of 0 gives a share of 1 at once, so the
    // projectile arrives without waiting for a frame.
    if (row.drivingFlytype === DrivingMoveMode.TWEEN && this.flyInTime()) this.arrive();
  }

  override update(dt: number): void {
    if (this.isDead) return;
    const row = this.data.skillConfig;
    // With a life of 500 ms, an age of 0.49 s and 0.032 s passed, only 0.01 s is flown. Arrival is
    // tested first, so a projectile that gets there in this last stretch still strikes; otherwise
    // 0.032 > 0.01 ends it.
    const left = row.drivingLifetime / 1000 - this.age;
    const passed = dt * BattleConst.BATTLE_SPEED;
    const seconds = Math.max(0, Math.min(passed, left));
    this.age += seconds;
    if (row.drivingFlytype === DrivingMoveMode.TWEEN ? this.flyInTime() : this.flyAtSpeed(seconds)) this.arrive();
    else if (passed > left) {
      // What the server recorded has happened, even if the picture of it fell short.
      deliverStates(this.data);
      this.toDie();
    }
  }

  /** Both tell whether it has arrived. Here the row's parameter is the time of the flight in milliseconds. */
  private flyInTime(): boolean {
    const { shootOri: from, shootTo: to, skillConfig } = this.data;
    const duration = skillConfig.drivingFlyparam / 1000;
    // For 400 ms at an age of 0.1 s the share is 0.25. The first case takes up rounding in summed
    // frames, gives the exact 1 that is tested below, and keeps a time of 0 out of the division.
    const share = this.age + ROUNDING >= duration ? 1 : this.age / duration;
    this.node.setPosition(from.x + (to.x - from.x) * share, from.y + (to.y - from.y) * share);
    return share === 1;
  }

  /** Here it is the speed. */
  private flyAtSpeed(seconds: number): boolean {
    const { dirNormalize, shootTo, skillConfig } = this.data;
    const stretch = Math.max(0, skillConfig.drivingFlyparam) * seconds;
    this.holdUpright(seconds);
    return this.flyBy(dirNormalize.x * stretch, dirNormalize.y * stretch, shootTo, REACH);
  }

  private holdUpright(seconds: number): void {
    const { drivingFlyfeature: feature, drivingAim } = this.data.skillConfig;
    if (!feature || feature.mode === Flyfeature.NONE) return;
    // The delay runs first, then the hold, during which a projectile that isn't aimed has its
    // angle set to 0 each frame. When the hold is used up, `TURN_S` starts it anew, while other
    // modes leave the angle alone from then on.
    if (this.featureDelay > 0) this.featureDelay -= seconds;
    else if (this.holdTime > 0) {
      this.holdTime -= seconds;
      if (!drivingAim) this.node.angle = 0;
    } else if (feature.mode === Flyfeature.TURN_S) this.holdTime = this.fullHoldTime;
  }

  private get fullHoldTime(): number {
    const time = this.data.skillConfig.drivingFlyfeature?.time ?? 0;
    // Without a positive time the hold has no end, since taking seconds from infinity changes
    // nothing.
    return time > 0 ? time : Number.POSITIVE_INFINITY;
  }

  private arrive(): void {
    const { data, node } = this;
    const row = data.skillConfig;
    this.traceHit(data, "发射物", data.target);
    // The blow can end the projectile, so `isDead` is asked after `strike`; then neither hit
    // effect nor hit area follows.
    if (this.strike() && !this.isDead) {
      if (showHit(node, row) && row.hitEffectAsset) battleView.skillMask?.TryDoSkillMask(row.hitEffectAsset, row.id);
      this.leaveHitArea();
    }
    this.toDie();
  }

  /** False when it finds nobody near, and so fizzles out. Over a target that has fallen it bursts harmlessly. */
  private strike(): boolean {
    const { data } = this;
    deliverStates(data);
    // With recorded states no injury is worked out here: they were delivered above, and the hit
    // counts as landed.
    if (data.targetStates || !data.target.body) return true;
    const victims = victimsAround(this.node, data);
    for (const victim of victims) {
      for (let i = 0; i < data.skill.effectiveTimes && !this.isDead; i++) injure(data, victim);
    }
    return victims.length > 0;
  }

  private leaveHitArea(): void {
    const {
      belongTo,
      skill,
      skillFactor,
      targetStates,
      target,
      hitterConfig: config,
      skillConfig,
      shootTo,
    } = this.data;
    if (!config) return;
    // The area is laid at the target's point as it is now; the aim of the shot serves where no
    // such point is found.
    const shootOri = pointOn(target, skillConfig.posTypeEnum) ?? shootTo;
    this.manager.shootMixtureHitter({ belongTo, skill, skillFactor, targetStates, target, config, shootOri });
  }

  private loadDisplay(): void {
    const { skillConfig: row, dirNormalize } = this.data;
    const asset = row.drivingAsset;
    if (!asset?.assetPath) return;
    const { assetPath, animName, animLoop, offset, scale } = asset;
    const mirrored = dirNormalize.x > 0 ? scale : -scale;
    const animType = animName ? AnimType.SPINE : AnimType.NONE;
    loadEffect({ animType, assetPath, animName, animLoop }, this.node, (display) => {
      if (!this.carry(display)) return;
      display.setPosition(offset.x, offset.y);
      // With a scale of 0.8 and a flight to the left, `mirrored` is -0.8. An aimed picture is
      // turned with the node, so it is flipped in y to stay upright; the flip in x is a separate
      // choice of the row.
      display.setScale(row.drivingAutofilpX ? mirrored : scale, row.drivingAim ? mirrored : scale);
      if (animName) display.siblingIndex = 0;
    });
    battleView.skillMask?.TryDoSkillMask(asset, row.id);
  }
}

registerComponents(MixtureBulletComp);
