import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { MessageEventData } from "../../framework/events/EventDispatcher.ts";
import { Logger, LogType } from "../../framework/log/Logger.ts";
import { vemo } from "../../framework/vemo.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import type { SoliderData, VideoSkillAction } from "../manager/records.ts";
import { WHOLE } from "../rules/rates.ts";
import { BBattleHelper } from "../world/BBattleHelper.ts";
import { MiddlewareKeyEnum, MiddlewareMgr } from "../world/MiddlewareMgr.ts";
import { SoliderActiveSkill } from "./SoliderActiveSkill.ts";

declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    [BattleEvent.AddSkillToSkillBoxEvent]: readonly [slot: number, skillId: number, isNew: boolean];
    [BattleEvent.SoliderSkillCdPausedEvent]: boolean;
    [BattleEvent.SoliderDoSkillEvent]: readonly [uid: bigint, skillId: number];
    [BattleEvent.SoliderDoSkillEvent2]: readonly [flag: number, skillId: number];
    [BattleEvent.SoliderDoSkillEvent3]: readonly [skillId: number];
  }
}

/** Skills in later slots are cast by hand only. */
const AUTO_SLOTS = 6;

/** A hero's active skills: they follow the skill bar, which mirrors the player's own, and can replay what the server recorded. */
export abstract class SoliderHeroActiveSkill extends SoliderActiveSkill {
  /** Whether a slot's first-cast delay is over. */
  private slotReady: boolean[] = [];
  private readonly skillEvents = new MessageEventData();

  protected get autoSkillTimer(): string {
    return `SOLIDER_AUTOSKILL_TIMER_${this.uid}`;
  }
  protected get castsOneAtATime(): boolean {
    return false;
  }
  protected cooldownOf(milliseconds: number): number {
    return milliseconds / 1000 / (1 + this.getCdSpeed() / WHOLE);
  }

  override setup(record: SoliderData): void {
    super.setup(record);
    this.RefreshSkillMap(false);
    const events = this.skillEvents;
    events.clear();
    events.on(BattleEvent.SoliderDoSkillEvent, (_event, [uid, id]) => uid === this.uid && this.doSkill(id));
    events.on(BattleEvent.SoliderDoSkillEvent2, (_event, [flag, id]) => flag === this.flag && this.doSkill(id));
    events.on(BattleEvent.SoliderDoSkillEvent3, (_event, [id]) => this.doSkill(id));
  }

  override dispose(): void {
    super.dispose();
    this.skillEvents.clear();
    this.slotReady = [];
  }

  setAutoSkill(auto: boolean, delays?: readonly number[]): void {
    this.holdBackSkills(delays);
    this.AutoSkill = auto;
  }

  /** Keeps each slot from the automatic caster for so many seconds of battle time from now on. */
  holdBackSkills(delays: readonly number[] = []): void {
    // An empty slot is ready for what a new skill may push there.
    this.slotReady = new Array<boolean>(AUTO_SLOTS).fill(true).fill(false, 0, this.slots.length);
    for (const index of this.slots.keys()) {
      const name = `SOLIDER_SKILLDELAY_${this.uid}_${index}`;
      this.skillTasks.cancel(name);
      if (index < AUTO_SLOTS) this.skillTasks.after(name, delays[index] ?? 0, () => (this.slotReady[index] = true));
      else Logger.logBattleError(`错误的延迟cd索引${index}`);
    }
  }

  /** Cancels the cooldowns and tells the skill bar that the skills are ready. */
  stopCds(): void {
    for (const id of this.cooled) this.skillTasks.cancel(this.getCdName(id));
    this.cooled.clear();
    if (!this.isMine) return;
    for (const { id } of this.slots) vemo.message.dispatchEvent(BattleEvent.SoliderSkillCdRefreshEvent, [0, id]);
  }

  /** The server has judged the cast already: nothing is checked, and no passive runs. */
  override ForceDoSkill(action: VideoSkillAction): void {
    const slot = this.slotOf(action.skillId);
    const skill = slot && this.withRows(slot);
    if (!skill) return;
    this.startSkillCd(slot.id, (skill.config.playTime + skill.config.playCdTime) / 1000);
    const targets = BBattleHelper.GetSkillTargets_skillAction(action) ?? [];
    this.cast(skill, false, { targets, targetStates: action.targetStates ?? [] });
    this.tellCast(slot.id);
  }

  /** The player's switch counts only in the idle battle. */
  protected override mayAutoCast(): boolean {
    return BattleConst.LONGBATTLE_AUTOSKILL || !MiddlewareMgr.instance.ToTake(MiddlewareKeyEnum.IsHangUpMap);
  }

  protected override isSlotReady(index: number): boolean {
    const ready = this.slotReady[index] === true;
    if (!ready && Logger.isOpen(LogType.Battle)) Logger.logBattle(`坑位${index}未准备好`);
    return ready;
  }

  protected override onNewSkill(index: number, skillId: number): void {
    if (this.isMine) vemo.message.dispatchEvent(BattleEvent.AddSkillToSkillBoxEvent, [index, skillId, true]);
    if (this.slotReady[index] === false) this.slotReady[index] = true;
  }

  protected override onFirstCooldown(seconds: number, skillId: number): void {
    if (this.isMine) vemo.message.dispatchEvent(BattleEvent.SoliderNewSkillInPlayCdEvent, [seconds, skillId]);
  }

  protected override onCooldownPause(paused: boolean): void {
    if (this.isMine) vemo.message.dispatchEvent(BattleEvent.SoliderSkillCdPausedEvent, paused);
  }
}
