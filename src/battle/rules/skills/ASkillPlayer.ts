import { DataCache } from "../../../config/DataCache.ts";
import type { DelayEffectAsset } from "../../../config/records/beans.ts";
import type { ActiveSkill, ActiveSkillConfig, DelayAsset } from "../../../config/records/skills.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { vemo } from "../../../framework/vemo.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { BattleManager } from "../../manager/BattleManager.ts";
import type { VideoTargetState } from "../../manager/records.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import type { SoliderExtra } from "../../units/SoliderExtra.ts";
import { battleView } from "../../view/battleView.ts";
import { loadEffect } from "../../view/loadEffect.ts";
import { OwnTasks } from "../OwnTasks.ts";
import { SkillHelper } from "../SkillHelper.ts";
import { BulletManager } from "../shots/BulletManager.ts";
import { deliverStates, pointOn, type SkillRound, unitOf } from "../shots/skillHit.ts";
import { TryAddSummer } from "./summon.ts";

/** A skill whose rows are all there. */
export interface CastSkill {
  readonly config: ActiveSkill;
  /** Its presentation row. */
  readonly cf: ActiveSkillConfig;
  readonly level: number;
  readonly hurtfactor: number | undefined;
}

/** What the server recorded of a cast. */
export interface RecordedCast {
  readonly targets: readonly BaseSolider[];
  readonly targetStates: readonly VideoTargetState[];
}

let replays = 0;

/**
 * Plays one cast: the wind-up, then its rounds, each of which may summon and throws one projectile. Its timers are named by
 * caster and skill, so a later live cast of that skill takes them over. Replayed casts overlap, and have names of their own.
 */
export class ASkillPlayer {
  isValid = true;
  private readonly tasks = new OwnTasks();
  private readonly tag: string;
  private roundsFired = 0;
  private roundsFinished = 0;
  /** The recorded states that no round has taken yet. */
  private states: readonly VideoTargetState[] | undefined;

  constructor(
    private readonly caster: SoliderExtra,
    private readonly skill: CastSkill,
    private readonly onFinish?: (skillId: number) => void,
    private readonly recorded?: RecordedCast,
  ) {
    this.tag = `${caster.uid}_${skill.config.id}${recorded ? `_${++replays}` : ""}`;
    this.states = recorded?.targetStates;
  }

  /** False once it has finished, broken off or lost its timers to a later cast. */
  get isPlaying(): boolean {
    return this.isValid && (this.tasks.runs(this.named("READY")) || this.tasks.runs(this.named("SHOOTINV")));
  }

  play(): void {
    if (this.isValid) this.playReadyStage();
  }

  dispose(): void {
    this.isValid = false;
    this.tasks.cancelAll();
  }

  private named(step: string): string {
    return `APLAYER_${step}_${this.tag}`;
  }

  private playReadyStage(): void {
    const { caster, tasks } = this;
    const { readyAnimation, readyEffect, readySound, readyWaittime } = this.skill.cf;
    if (readyAnimation) {
      tasks.after(this.named("READY_DELAYANIM"), readyAnimation.delayTime, () => {
        if (caster.isAlive) caster.playAnimationByName(readyAnimation.animName);
      });
    }
    if (readyEffect) tasks.after(this.named("READY_DELAYEFFECT"), readyEffect.delayTime, () => this.show(readyEffect));
    this.sound("READY_DELAYSOUND", readySound);
    // Last: without a wait the whole cast may be over when this returns.
    tasks.after(this.named("READY"), readyWaittime / 1000, () => this.playShootStage());
  }

  private show(effect: DelayEffectAsset): void {
    const at = this.caster.isAlive && pointOn(this.caster, effect.posTypeEnum);
    if (!at) return Logger.logBattleError("前摇特效无士兵坐标");
    const { offset, scale, stayTime } = effect;
    if (stayTime <= 0) Logger.logBattleError("readyEffect 特效修正回收时间为1");
    const speed = BattleConst.BATTLE_SPEED;
    const place = (node: Node): void => {
      node.setPosition(at.x + offset.x, at.y + offset.y, 0);
      node.setScale(scale, scale);
    };
    loadEffect(
      effect,
      BattleManager.instance.layer_skill,
      place,
      (stayTime > 0 ? stayTime : 1) / (speed > 0 ? speed : 1),
    );
    if (effect.assetPath) battleView.skillMask?.TryDoSkillMask(effect, this.skill.cf.id);
  }

  /** Each sound of a cast has a twin for the fast battle. */
  private sound(step: string, sound: DelayAsset | null | undefined): void {
    if (!sound?.assetPath) return;
    this.tasks.after(this.named(step), sound.delayTime, () => {
      vemo.audio.playOneShootForBattle(BattleConst.BATTLE_SPEED >= 2 ? `${sound.assetPath}X2` : sound.assetPath);
    });
  }

  private playShootStage(): void {
    const fire = (): void => {
      this.roundsFired++;
      this.ShootOnce();
      // Also when a round went unreported, and the cast can't finish any more.
      if (this.roundsFired >= this.skill.config.selTargetRounds) this.dispose();
    };
    this.tasks.every(this.named("SHOOTINV"), this.skill.cf.drivingInterval / 1000, fire);
    fire();
  }

  private ShootOnce(): void {
    const { caster } = this;
    const { config, cf, level, hurtfactor } = this.skill;
    if (!this.isValid || !caster.isAlive || !caster.body) return this.dispose();
    if (config.selTargetCount <= 0) {
      Logger.logBattleError("射击数量为0");
      return this.dispose();
    }
    this.sound("DRIVING_DELAYSOUND", cf.drivingSound);
    const summon = cf.summonerId > 0 && DataCache.tables.TbBattleSummoner.get(cf.summonerId);
    if (summon) {
      TryAddSummer(caster, summon, level);
      // So a round that summons and shoots reports twice.
      this.report();
    }

    const round: SkillRound = {
      belongTo: caster,
      skill: config,
      skillFactor: hurtfactor,
      targetStates: this.takeStates(),
    };
    const target = this.findTarget(round);
    const line = target && SkillHelper.GetWaitNearestShootData(caster, target);
    if (!line) return deliverStates(round);
    BulletManager.instance.shootMixtureBullet({
      ...round,
      skillConfig: cf,
      hitterConfig: DataCache.tables.TbActiveSkillHit.get(cf.hitterId),
      target,
      shootOri: line.selfWorldPos,
      shootTo: line.targetWorldPos,
      dirNormalize: line.dirNormalize,
      shootAngle: line.rotAngle_jiaodu,
    });
    this.report();
  }

  /** The states with this round's number. The last round takes all that are left, whatever their number. */
  private takeStates(): readonly VideoTargetState[] | undefined {
    const { states, roundsFired } = this;
    const isLast = Math.max(roundsFired, this.roundsFinished + 1) >= this.skill.config.selTargetRounds;
    this.states = states?.filter(({ round }) => !isLast && round !== roundsFired);
    return states?.filter(({ round }) => isLast || round === roundsFired);
  }

  private findTarget({ targetStates }: SkillRound): BaseSolider | undefined {
    if (targetStates) return (targetStates[0] && unitOf(targetStates[0])) ?? this.recorded?.targets[0];
    const nearest = SkillHelper.GetSkillTargetsFromData(this.caster, this.skill.config.id, 1)?.[0];
    if (!nearest) {
      Logger.logBattle("没有技能对象可用");
      this.dispose();
    }
    return nearest;
  }

  private report(): void {
    if (++this.roundsFinished < this.skill.config.selTargetRounds) return;
    this.onFinish?.(this.skill.config.id);
    this.dispose();
  }
}
