import { DataCache } from "../../config/DataCache.ts";
import { CtrlType } from "../../config/openEnums.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { Logger } from "../../framework/log/Logger.ts";
import type { CdTask } from "../../framework/timers/TimerTask.ts";
import { vemo } from "../../framework/vemo.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import type { VideoActiveSkillData } from "../manager/records.ts";
import { OwnTasks } from "../rules/OwnTasks.ts";
import { WHOLE } from "../rules/rates.ts";
import { SkillHelper } from "../rules/SkillHelper.ts";
import { ASkillPlayer, type CastSkill, type RecordedCast } from "../rules/skills/ASkillPlayer.ts";
import { SoliderPassiveSkill } from "./SoliderPassiveSkill.ts";

type Cooldown = readonly [seconds: number, skillId: number];

declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    [BattleEvent.SoliderSkillInFullCdEvent]: Cooldown;
    [BattleEvent.SoliderNewSkillInPlayCdEvent]: Cooldown;
    [BattleEvent.SoliderSkillCdRefreshEvent]: Cooldown;
  }
}

const EVERY_SLOT = 0;
const ONE_SLOT = 1;

/**
 * What heroes and bosses share of their active skills: slots, cooldowns in battle time, and casts by a timer, by hand or by a
 * passive. What differs between the two stands in the abstract members and hooks.
 */
export abstract class SoliderActiveSkill extends SoliderPassiveSkill {
  allowSkill = false;

  protected slots: readonly VideoActiveSkillData[] = [];
  protected readonly skillTasks = new OwnTasks();
  /** Every skill that has had a cooldown. One that leaves the slots keeps it. */
  protected readonly cooled = new Set<number>();
  private autoSkill = false;
  private cooldownsPaused = false;
  private casts: readonly ASkillPlayer[] = [];
  /** The casts that keep `doSkill` from starting their skill again. */
  private readonly runningCasts = new Map<number, ASkillPlayer>();

  protected abstract get autoSkillTimer(): string;
  /** Whether a cast by `doSkill` must end before the next. A forced one always must. */
  protected abstract get castsOneAtATime(): boolean;
  /** The seconds that a cooldown of the table lasts for this unit. */
  protected abstract cooldownOf(milliseconds: number): number;

  protected mayAutoCast(): boolean {
    return true;
  }
  protected isSlotReady(_index: number): boolean {
    return true;
  }
  protected onNewSkill(_index: number, _skillId: number): void {}
  protected onFirstCooldown(_seconds: number, _skillId: number): void {}
  /** The pause has changed, or has caught a new cooldown. */
  protected onCooldownPause(_paused: boolean): void {}

  override dispose(): void {
    super.dispose();
    for (const cast of this.casts) cast.dispose();
    this.casts = this.slots = [];
    this.runningCasts.clear();
    this.skillTasks.cancelAll();
    this.cooled.clear();
  }

  // Slots

  /** Reads the record's list anew. With `startCd` a skill that is new must cool down before its first cast. */
  RefreshSkillMap(startCd: boolean): void {
    const known = new Set(this.slots.map(({ id }) => id));
    this.slots = [...this.baseProp.activeSkills];
    for (const [index, { id }] of this.slots.entries()) if (!known.has(id)) this.onNewSkill(index, id);
    for (const { id, config } of this.slots) {
      if (!startCd || !config) continue;
      // The skill bar has just drawn every slot as ready, so it is also told of the kept skills that still cool down.
      const seconds = known.has(id) ? this.skillCd(id)?.remainTime : this.cooldownOf(config.playCdTime);
      if (seconds === undefined) continue;
      if (!known.has(id)) this.startSkillCd(id, seconds);
      this.onFirstCooldown(seconds, id);
      if (this.cooldownsPaused) this.onCooldownPause(true);
    }
    if (this.autoSkill && !this.skillTasks.runs(this.autoSkillTimer)) this.AutoSkill = true;
  }

  protected slotOf(skillId: number): VideoActiveSkillData | undefined {
    return this.slots.findLast(({ id }) => id === skillId);
  }

  // Casting

  get AutoSkill(): boolean {
    return this.autoSkill;
  }
  /** Switching it on again starts the interval afresh. The many monsters without skills get no timer. */
  set AutoSkill(on: boolean) {
    this.autoSkill = on;
    if (this.slots.length === 0) return;
    if (on) this.skillTasks.every(this.autoSkillTimer, BattleConst.AUTOSKILL_INV, () => this.autoCast());
    else this.skillTasks.cancel(this.autoSkillTimer);
  }

  /** One skill at most, and the lower slot first. */
  private autoCast(): void {
    if (!this.autoSkill || this.isPause || !this.mayAutoCast()) return;
    for (let i = 0; i < this.slots.length; i++)
      if (this.isSlotReady(i) && this.doSkill(this.slots[i]!.id, true)) return;
  }

  /** True when the cast has started. A refusal changes nothing, and unless `silent` says why. */
  doSkill(skillId: number, silent = false): boolean {
    if (!this.allowSkill) return !silent && this.refuse("不允许放技能:allowSkill false");
    if (!this.isAlive || this.isPause || this.IsInCtrlState(CtrlType.BAN_SKILL)) return false;
    const slot = this.slotOf(skillId);
    if (!slot) return !silent && this.refuse("不存在技能:", skillId);
    const skill = this.withRows(slot, silent);
    if (!skill) return false;
    if (this.runningCasts.get(skillId)?.isPlaying) return !silent && this.refuse(`技能${skillId}未播放完成:`);
    const cooling = this.skillCd(skillId);
    if (cooling) return !silent && this.refuse(`正在冷却技能[${skillId}]:`, cooling.remainTime);
    // The map lists the dying too. A cast at them alone would hit nobody, and be missing in the next wave.
    if (!SkillHelper.GetSkillTargets(this, skillId)?.some(({ isAlive }) => isAlive))
      return !silent && this.refuse(`无可用目标跳过本次施放技能[${skillId}]:`);

    // The cooldown covers the cast itself.
    const seconds = this.cooldownOf(skill.config.playTime + skill.config.playCdTime);
    this.startSkillCd(skillId, seconds);
    this.cast(skill, this.castsOneAtATime);
    // A cast that hits at once may have ended the battle, or let a passive shorten this very cooldown.
    if (!this.inBattle) return true;
    this.tellCast(skillId);
    if (this.cooldownsPaused) this.onCooldownPause(true);
    this.triggerUseSkill(skillId);
    return true;
  }

  /** Only the player's own: the bar would take a rival's cast, or a boss's, for that of the skill in its slot. */
  protected tellCast(skillId: number): void {
    if (!this.isMine) return;
    const left = this.skillCd(skillId)?.remainTime ?? 0;
    vemo.message.dispatchEvent(BattleEvent.SoliderSkillInFullCdEvent, [left, skillId]);
  }

  /** Casts any skill of the table, past all bans and cooldowns. True when it had a target. */
  forceSkill(skillId: number, hurtFactor: number): boolean {
    const config = DataCache.tables.TbActiveSkill.get(skillId);
    if (!config) Logger.logBattleError(`不存在的主动技能${skillId}`);
    else if (!this.inBattle || !SkillHelper.GetSkillTargets(this, skillId)?.length)
      Logger.logBattleError(`不存在技能${skillId}可释放的目标`);
    else {
      const skill = this.withRows({ id: skillId, config, level: 1, hurtfactor: hurtFactor });
      if (skill) this.cast(skill, true);
      return skill !== undefined;
    }
    return false;
  }

  protected withRows({ id, config, level, hurtfactor }: VideoActiveSkillData, silent = false): CastSkill | undefined {
    const cf = config?.configId_ref;
    if (config && cf) return { config, cf, level, hurtfactor };
    if (!silent) this.refuse(config ? "技能的表现配置不存在:" : "技能配置不存在:", id);
    return undefined;
  }

  protected cast(skill: CastSkill, blocks: boolean, recorded?: RecordedCast): void {
    const player = new ASkillPlayer(this, skill, (id) => this.runningCasts.delete(id), recorded);
    // A cast whose timers a later one has taken over never ends by itself.
    for (const cast of this.casts) if (!cast.isPlaying) cast.dispose();
    this.casts = [...this.casts.filter(({ isValid }) => isValid), player];
    if (blocks) this.runningCasts.set(skill.config.id, player);
    player.play();
  }

  private refuse(reason: string, detail?: number): false {
    Logger.logBattleError2(detail, `[${this.uid}]${reason}`);
    return false;
  }

  // Cooldowns

  getCdName(skillId: number): string {
    return `ACTIVESKILL_${this.uid}_${skillId}`;
  }

  /** None while the skill is ready. */
  skillCd(skillId: number): CdTask | undefined {
    return this.skillTasks.countdown(this.getCdName(skillId));
  }

  protected startSkillCd(skillId: number, seconds: number): void {
    const task = this.skillTasks.after(this.getCdName(skillId), seconds);
    if (task) task.isPause = this.cooldownsPaused;
    this.cooled.add(skillId);
  }

  /** By seconds, or by ten-thousandths of its whole length. */
  reduceCd(skillId: number, amount: number, isPercent = false): void {
    if (!(amount > 0)) return Logger.logBattleError(`减少技能CD失败,传入值为${amount}`);
    const task = this.skillCd(skillId);
    if (!task) return;
    task.remainTime = Math.max(0, task.remainTime - (isPercent ? (task.totalTime * amount) / WHOLE : amount));
    if (this.isMine) vemo.message.dispatchEvent(BattleEvent.SoliderSkillCdRefreshEvent, [task.remainTime, skillId]);
  }

  get isPauseColldown(): boolean {
    return this.cooldownsPaused;
  }
  set isPauseColldown(paused: boolean) {
    if (paused === this.cooldownsPaused) return;
    this.cooldownsPaused = paused;
    for (const id of this.cooled) {
      const task = this.skillCd(id);
      if (task) task.isPause = paused;
    }
    this.onCooldownPause(paused);
  }

  protected override onAddCtrlState(kind: CtrlType): void {
    super.onAddCtrlState(kind);
    if (kind === CtrlType.BAN_SKILLCD) this.isPauseColldown = true;
  }

  protected override onRemoveCtrlState(kind: CtrlType): void {
    super.onRemoveCtrlState(kind);
    if (kind === CtrlType.BAN_SKILLCD && !this.IsInCtrlState(kind)) this.isPauseColldown = false;
  }

  // What passives ask for

  override OnPassiveSkillTriggerActiveSkill(skillId: number, hurtFactor: number): void {
    this.forceSkill(skillId, hurtFactor);
  }

  override OnPassiveSkillTriggerRandomActiveSkillFromEquipped(): void {
    const slot = anyOf(this.slots.filter(({ id }) => id > 0));
    if (slot) this.forceSkill(slot.id, 1);
  }

  override OnPassiveSkillReduceActiveSkillCd(seconds: number, mode: number): void {
    if (mode === EVERY_SLOT) for (const { id } of this.slots) this.reduceCd(id, seconds);
    const slot = mode === ONE_SLOT && anyOf(this.slots);
    if (slot) this.reduceCd(slot.id, seconds);
  }
}

function anyOf(slots: readonly VideoActiveSkillData[]): VideoActiveSkillData | undefined {
  return slots.length > 0 ? slots[vemo.random.getRandomInt(0, slots.length - 1)] : undefined;
}
