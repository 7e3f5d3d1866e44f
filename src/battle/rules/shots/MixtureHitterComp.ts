/*
 * Runs the hit area of a skill, from its wait through its ticks to its end. `setup` must come
 * first: it works out the number of ticks and books the waits, of which the one for `begin` opens
 * the gate `_delayFinish`, while effect and sound keep delays of their own. From then on `update`
 * adds up `age` and calls `tick` for what has come due. A tick hurts either the victims that
 * `begin` chose or the units named by recorded states, both through `hit`.
 */
import type { DelayEffectAsset } from "../../../config/records/beans.ts";
import type { ActiveSkillHit } from "../../../config/records/skills.ts";
import type { Vec2 } from "../../../engine/base/math.ts";
import { registerComponents } from "../../../engine/core/classes.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { vemo } from "../../../framework/vemo.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import type { VideoTargetState } from "../../manager/records.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import { battleView } from "../../view/battleView.ts";
import { loadEffect } from "../../view/loadEffect.ts";
import { OwnTasks } from "../OwnTasks.ts";
import { ROUNDING } from "../rates.ts";
import { MixtureShot } from "./MixtureShot.ts";
import { deliverStates, injure, pointOn, type SkillRound, showHit, unitOf, victimsAround } from "./skillHit.ts";

export interface MixtureHitterData extends SkillRound {
  readonly config: ActiveSkillHit;
  readonly target: BaseSolider;
  /** Where it lies. */
  readonly shootOri: Readonly<Vec2>;
}

/**
 * The hit area of a skill: it waits, chooses its victims once, and hurts them at every tick. Ticks are due by its age in
 * battle time, so a long frame catches up on those that fell into it.
 */
export class MixtureHitterComp extends MixtureShot {
  private data!: MixtureHitterData;
  private readonly waits = new OwnTasks();
  private victims: readonly BaseSolider[] = [];
  private _delayFinish = false;
  /** Counted from the end of the wait. */
  private age = 0;
  private ticksDone = 0;
  /** As many as the row asks for and its life has room for. */
  private ticks = 0;

  setup(data: MixtureHitterData): void {
    this.data = data;
    const { effect, sound, waitToHit } = data.config;
    const { waits, uuid } = this;
    this.ticks = ticksOf(data.config);
    this.node.setPosition(data.shootOri.x, data.shootOri.y);
    waits.after(`MIXHITTER_DELAYHIT${uuid}`, waitToHit / 1000, () => this.begin());
    if (effect) waits.after(`MIXHITTER_DELAYEFFECT${uuid}`, effect.delayTime, () => this.showEffect(effect));
    if (sound?.assetPath) {
      waits.after(`MIXHITTER_DELAYSOUND${uuid}`, sound.delayTime, () =>
        vemo.audio.playOneShootForBattle(sound.assetPath),
      );
    }
  }

  override update(dt: number): void {
    if (!this._delayFinish || this.isDead) return;
    const { consecutiveInterval, hitterLifetime } = this.data.config;
    this.age += dt * BattleConst.BATTLE_SPEED;
    const isOver = this.age > hitterLifetime / 1000;
    // With an interval of 0.5 s, ticks are due at 0, 0.5 and 1 s; a frame that takes the age from
    // 0.4 to 1.1 s runs the second and third. Once the life is over, the ticks that are left run
    // whatever their due time, so none is lost to rounding.
    while (!this.isDead && this.ticksDone < this.ticks) {
      if (!isOver && this.ticksDone * consecutiveInterval > this.age + ROUNDING) break;
      this.tick(++this.ticksDone);
    }
    if (this.isDead || !isOver) return;
    // Recorded states otherwise go out with their ticks; an area without ticks has to hand them
    // over at its end.
    if (this.ticks === 0) deliverStates(this.data);
    this.toDie();
  }

  override dispose(): void {
    super.dispose();
    // A task left waiting could otherwise still start the hits or show the effect for an area that
    // is already given back.
    this.waits.cancelAll();
    this.victims = [];
  }

  IsTargetValid(unit: BaseSolider): boolean {
    return unit.inBattle && unit.body !== null && unit.hp > 0;
  }

  private begin(): void {
    const { data } = this;
    // Who comes near later isn't hurt, and who falls or leaves is passed over at each tick. The
    // list stays empty when states were recorded or the target has no body.
    if (data.target.body && !data.targetStates) this.victims = victimsAround(this.node, data);
    this._delayFinish = true;
    this.startOwnTween(data.config.hitterTween, this.node.angle);
  }

  private tick(number: number): void {
    const { target, targetStates } = this.data;
    if (targetStates) {
      // Ticks count from 1. With three ticks, round 2 goes with the second, and rounds 5 and 0 go
      // with the third.
      for (const state of targetStates) {
        // A state whose number no tick has goes with the last.
        const due = state.round >= 1 ? Math.min(state.round, this.ticks) : this.ticks;
        const victim = due === number && unitOf(state);
        if (victim) this.hit(victim, state);
      }
    } else if (target.body) {
      if (this.victims.length === 0) Logger.logBattleError(`[${this.node.name}]攻击的目标为空!`);
      for (const victim of this.victims) if (this.IsTargetValid(victim)) this.hit(victim);
    }
  }

  private hit(victim: BaseSolider, state?: VideoTargetState): void {
    if (this.isDead) return;
    const { data } = this;
    injure(data, victim, state);
    // The injury itself may end the area, and then no hit is traced or shown.
    if (this.isDead) return;
    this.traceHit(data, "爆炸物", victim);
    showHit(pointOn(victim, data.config.hitEffectAsset?.posTypeEnum), data.config);
  }

  private showEffect(effect: DelayEffectAsset): void {
    const { offset, scale, stayTime } = effect;
    const { x, y } = this.data.shootOri;
    if (stayTime <= 0) Logger.logBattleError("爆炸物effect 特效修正回收时间为1");
    const place = (node: Node): void => {
      if (!this.carry(node)) return;
      node.worldPosition = { x: x + offset.x, y: y + offset.y };
      node.setScale(scale, scale);
    };
    loadEffect(effect, this.node, place, stayTime > 0 ? stayTime : 1);
    battleView.skillMask?.TryDoSkillMask(effect, this.data.skill.id);
  }
}

/** Intervals are stored with single precision, so a tick at the very end of the life gets a little slack. */
function ticksOf({ consecutiveInterval: interval, consecutiveTimes, hitterLifetime }: ActiveSkillHit): number {
  if (interval < 0 || consecutiveTimes <= 0) return 0;
  if (interval === 0) return consecutiveTimes;
  // The 1 is the tick at age 0. An interval of 0.1 stored as 0.1000000015 fits about 9.99999985
  // times into 1000 ms; the slack lifts that over 10, which makes 11 ticks instead of 10, if the
  // row asks for as many.
  return Math.min(consecutiveTimes, 1 + Math.floor(Math.max(0, hitterLifetime) / 1000 / interval + 1e-6));
}

registerComponents(MixtureHitterComp);
