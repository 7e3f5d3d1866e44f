import { DataCache } from "../../config/DataCache.ts";
import type { BattlePropertyType } from "../../config/enums.ts";
import {
  AttackActionType,
  CtrlType,
  type DamageActionType,
  PassiveLaunchTimingEnum as Timing,
} from "../../config/openEnums.ts";
import type { PassiveSkill } from "../../config/records/passives.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { BattleTimer } from "../manager/BattleTimer.ts";
import type { SoliderData } from "../manager/records.ts";
import { triggerConditions } from "../rules/passives/conditions.ts";
import { triggerLogic } from "../rules/passives/logics.ts";
import {
  type Firing,
  fireEach,
  noResult,
  type PassiveTriggerParam,
  type PassiveTriggerResult,
  paramFor,
  TPassiveSkillData,
  TriggerTimingData,
} from "../rules/passives/triggers.ts";
import { unitTag } from "../rules/traces.ts";
import { getTargetType, IsSmallMonster } from "../rules/unitKinds.ts";
import { MiddlewareKeyEnum, MiddlewareMgr } from "../world/MiddlewareMgr.ts";
import type { BaseSolider } from "./BaseSolider.ts";
import { SoliderBuff } from "./SoliderBuff.ts";

/** What an effect has added to an attribute, until its next run puts a new amount in its place. */
interface SoRefreshPassivePropData {
  readonly propType: BattlePropertyType;
  readonly propValue: number;
}

/**
 * The layer that runs the passives of heroes and bosses. It keeps their effects by timing, and hears of each moment of the
 * battle through one of its `trigger…` methods, whose answer holds until the next trigger.
 */
export abstract class SoliderPassiveSkill extends SoliderBuff {
  usePassiveSkill = false;

  private readonly _triggerTimingDic = new Map<Timing, TriggerTimingData[]>();
  /** Every passive that it was given in this life, also one that a refresh has dropped. */
  private readonly _currentPassiveSkillCfgDic = new Map<number, PassiveSkill>();
  /** By the id of the effect, which may be another unit's. */
  private readonly _canRefreshPropertyDic = new Map<number, SoRefreshPassivePropData>();
  /** How often each effect has run in this life. */
  private readonly _triggerTimesDic = new Map<number, number>();
  /** Of all effects that have begun to rest in this life. */
  private readonly passiveCooldowns = new Set<string>();

  override setup(record: SoliderData): void {
    super.setup(record);
    this.usePassiveSkill = !IsSmallMonster(this);
    this.refreshPassiveSkill();
  }

  override dispose(): void {
    super.dispose();
    this.disposePassiveSkill();
  }

  /** An effect rests before its first run, but not anew at every wave of the idle battle: most are over sooner. */
  override OnGo(): void {
    super.OnGo();
    if (!this.usePassiveSkill) return;
    for (const entries of this._triggerTimingDic.values())
      for (const entry of entries) if (!this.passiveCooldowns.has(entry.cooldownName)) this.startCooldown(entry);
    this.countSeconds();
  }

  private countSeconds(): void {
    if (!this._triggerTimingDic.has(Timing.TIME_SEC)) return;
    BattleTimer.instance.SetTimer(this.secondsTimer, () => this.triggerPassiveSkill(Timing.TIME_SEC, paramFor(this)));
  }

  /**
   * Reads the record's list anew. Attack counters start over; how often an effect has run is remembered. An effect that has
   * left the list takes its refreshable change along, or the idle hero would keep those of every relic that he once wore.
   */
  refreshPassiveSkill(): void {
    if (!this.usePassiveSkill) return;
    const before = this.effectIds();
    this._triggerTimingDic.clear();
    const seen = new Set<number>();
    for (const passive of this.baseProp.passiveSkills) {
      if (!passive) Logger.logBattleError("注意,被动技能数据为空，请检查");
      else if (seen.has(passive.id)) Logger.logBattleError(`注意,发现重复的被动技能 ${passive.id}`);
      else {
        if (passive.config) this.register(passive.config, passive.level, false);
        else Logger.logBattleError(`错误的被动,索引${seen.size} 请检查`);
        seen.add(passive.id);
      }
    }
    const kept = this.effectIds();
    for (const id of before) if (!kept.has(id) && this._canRefreshPropertyDic.has(id)) this.cutPassiveProperty(id);
  }

  private effectIds(): Set<number> {
    return new Set([...this._triggerTimingDic.values()].flat().map(({ id }) => id));
  }

  /** A passive that is won in mid-battle. What it does at the start it does now, whatever bans the unit is under. */
  addPassiveSkill(id: number, level = 1): void {
    const passive = DataCache.tables.TbPassiveSkill.get(id);
    if (this._currentPassiveSkillCfgDic.has(id)) Logger.logBattleError(`${unitTag(this)} 请勿重复添加被动技能 ${id}`);
    else if (!passive) Logger.logBattleError(`${unitTag(this)} 添加的被动技能编号错误 ${id}`);
    else if (this.usePassiveSkill) {
      const wasCounting = this._triggerTimingDic.has(Timing.TIME_SEC);
      const added = this.register(passive, level, true);
      if (this.isReadyGo && !wasCounting) this.countSeconds();
      const atStart = added.filter(({ configData }) => configData.config.launchTiming === Timing.BATTLE_START);
      if (this.isReadyGo) fireEach(this, atStart, paramFor(this), SoliderPassiveSkill.triggerPassiveSkillInternal);
    }
  }

  hasAnyPassiveSkill(ids: readonly number[]): boolean {
    for (let i = 0; i < ids.length; i++) if (this._currentPassiveSkillCfgDic.has(ids[i]!)) return true;
    return false;
  }

  getTriggerTimes(effectId: number): number {
    return this._triggerTimesDic.get(effectId) ?? 0;
  }

  triggerPassiveSkill(timing: Timing, param: PassiveTriggerParam): PassiveTriggerResult {
    const entries = this._triggerTimingDic.get(timing);
    if (!entries || MiddlewareMgr.instance.ToTake(MiddlewareKeyEnum.IsPVP)) return noResult();
    // Despite its name, the switch only lifts the ban.
    if (!BattleConst.DISABLE_PASSIVE_SYS && this.IsInCtrlState(CtrlType.BAN_PASSIVESKILL)) return noResult();
    return fireEach(this, entries, param, SoliderPassiveSkill.triggerPassiveSkillInternal);
  }

  triggerBattleStart(): PassiveTriggerResult {
    return this.triggerPassiveSkill(Timing.BATTLE_START, paramFor(this));
  }

  triggerAttackBefore(kind: AttackActionType): PassiveTriggerResult {
    const param = paramFor(this);
    param.someAtk = kind;
    return this.triggerPassiveSkill(Timing.ATTACK_BEFORE, param);
  }

  triggerAttackInjure(
    attacker: BaseSolider,
    kind: AttackActionType,
    damage: number,
    outcome: DamageActionType,
  ): PassiveTriggerResult {
    const param = paramFor(this);
    param.targetRef = attacker;
    param.targetType = getTargetType(attacker);
    param.someAtk = kind;
    param.atkDamage = damage;
    param.atkDamageActionType = outcome;
    return this.triggerPassiveSkill(Timing.ATTACK_INJURE, param);
  }

  triggerUseSkill(skillId: number): PassiveTriggerResult {
    const param = paramFor(this);
    param.useActiveSkillId = skillId;
    param.someAtk = AttackActionType.SKILL;
    return this.triggerPassiveSkill(Timing.USE_SKILL, param);
  }

  /** A refreshable change takes the place of the effect's earlier one; any other adds up. */
  UpdatePassiveProperty(effectId: number, type: BattlePropertyType, amount: number, canRefresh: boolean): void {
    if (canRefresh) {
      const present = this._canRefreshPropertyDic.get(effectId);
      // The idle battle runs it at every wave. A regeneration that goes on mustn't begin its second anew, but one that was dispelled returns.
      if (present?.propType === type && present.propValue === amount) return this.changeProperty(type, 0, true);
      // Undoing a regeneration lets passives run, which may have stored another amount by the time it returns.
      if (present) this.cutPassiveProperty(effectId);
      if (this._canRefreshPropertyDic.has(effectId)) return;
      this._canRefreshPropertyDic.set(effectId, { propType: type, propValue: amount });
    }
    this.changeProperty(type, amount, canRefresh);
  }

  cutPassiveProperty(effectId: number): void {
    const change = this._canRefreshPropertyDic.get(effectId);
    this._canRefreshPropertyDic.delete(effectId);
    if (change) this.changeProperty(change.propType, -change.propValue, true);
    else Logger.logBattleError(`cutcanRefreshPassiveProp 不存在可刷新被动属性，编号${effectId}`);
  }

  OnPassiveSkillTriggerActiveSkill(_skillId: number, _hurtFactor: number): void {}

  OnPassiveSkillTriggerRandomActiveSkillFromEquipped(): void {}

  /** Mode 0 means every equipped skill, 1 one of them by chance. */
  OnPassiveSkillReduceActiveSkillCd(_seconds: number, _mode: number): void {}

  protected override OnAddBuff(id: number): void {
    super.OnAddBuff(id);
    this.triggerAboutBuff(Timing.GOT_BUFF, id);
  }

  protected override OnRemoveBuff(id: number): void {
    super.OnRemoveBuff(id);
    this.triggerAboutBuff(Timing.REMOVE_BUFF_AFTER, id);
  }

  private triggerAboutBuff(timing: Timing, id: number): void {
    if (!this.usePassiveSkill) return;
    const param = paramFor(this);
    param.aboutBuffId = id;
    this.triggerPassiveSkill(timing, param);
  }

  /** A run counts even when its logic could only complain. */
  private static triggerPassiveSkillInternal(firing: Firing): void {
    if (!triggerConditions(firing)) return;
    const { unit, entry } = firing;
    unit.startCooldown(entry);
    triggerLogic(firing);
    unit._triggerTimesDic.set(entry.id, unit.getTriggerTimes(entry.id) + 1);
  }

  /** Effects without a timing are left out; in a passive that is added by hand they count as a mistake. */
  private register(passive: PassiveSkill, level: number, needsTiming: boolean): TriggerTimingData[] {
    this._currentPassiveSkillCfgDic.set(passive.id, passive);
    const added: TriggerTimingData[] = [];
    for (const id of passive.configs) {
      const config = DataCache.tables.TbPassiveSkillConfig.get(id);
      if (config && config.launchTiming !== Timing.NONE) {
        const entry = new TriggerTimingData(new TPassiveSkillData(config, level), this);
        // A new list, so that a trigger that is under way doesn't see it.
        this._triggerTimingDic.set(config.launchTiming, [
          ...(this._triggerTimingDic.get(config.launchTiming) ?? []),
          entry,
        ]);
        added.push(entry);
      } else if (!config || needsTiming) Logger.logBattleError(`被动效果配置编号错误，请检查 ${id}`);
    }
    return added;
  }

  private startCooldown({ cooldown, cooldownName }: TriggerTimingData): void {
    if (cooldown === 0) return;
    this.passiveCooldowns.add(cooldownName);
    BattleTimer.instance.SetCd(cooldownName, cooldown);
  }

  private get secondsTimer(): string {
    return `SO_${this.uuid}_TIMINGTIMER`;
  }

  private disposePassiveSkill(): void {
    if (!this.usePassiveSkill) return;
    this.usePassiveSkill = false;
    BattleTimer.instance.CancelTimer(this.secondsTimer);
    for (const name of this.passiveCooldowns) BattleTimer.instance.CancelCd(name);
    this.passiveCooldowns.clear();
    this._triggerTimingDic.clear();
    this._currentPassiveSkillCfgDic.clear();
    this._canRefreshPropertyDic.clear();
    this._triggerTimesDic.clear();
  }
}
