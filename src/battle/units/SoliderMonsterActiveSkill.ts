/*
 * Lets a boss cast unprompted: set-up refreshes the skill map first and then sets the two
 * switches. Its overrides also name the casting timer by the unit's uid, so that bosses don't
 * share one, and log each forced cast that really started.
 */
import { Logger } from "../../framework/log/Logger.ts";
import type { SoliderData } from "../manager/records.ts";
import { SoliderActiveSkill } from "./SoliderActiveSkill.ts";

/** A boss's active skills. It casts by itself from the start, and nothing speeds its cooldowns up. */
export abstract class SoliderMonsterActiveSkill extends SoliderActiveSkill {
  protected get autoSkillTimer(): string {
    return `MON_SOLIDER_AUTOSKILL_TIMER_${this.uid}`;
  }
  protected get castsOneAtATime(): boolean {
    return true;
  }
  /**
   * Converts the unit and nothing else: 8000 gives 8.
   */
  protected cooldownOf(milliseconds: number): number {
    return milliseconds / 1000;
  }

  override setup(record: SoliderData): void {
    super.setup(record);
    if (!this.isBOSS) return;
    this.RefreshSkillMap(false);
    this.allowSkill = true;
    this.AutoSkill = true;
  }

  override forceSkill(skillId: number, hurtFactor: number): boolean {
    const started = super.forceSkill(skillId, hurtFactor);
    if (started) Logger.logBattleError(`强制施放主动技能${skillId}`);
    return started;
  }
}
