/*
 * Turns skills into the view data of skill boxes, for the player's own plan, for a bare list of
 * skill ids or for one given skill. They all go through `slotWith`, which takes the id from the
 * config it is handed. A skill that the table lacks therefore shows as an empty slot, not as an id
 * without a config.
 */
import { DataCache } from "../../../config/DataCache.ts";
import type { ActiveSkill } from "../../../config/records/skills.ts";
import { battleModels } from "../../manager/battleModels.ts";

export const SLOTS = 6;

export interface SkillBoxItemData {
  /** The class skill's slot has a rim of its own. */
  readonly isMain: boolean;
  readonly isUnlock: boolean;
  /** 0 is an empty slot. */
  readonly skillId: number;
  readonly skillCfg: ActiveSkill | undefined;
}

function slotWith(skillCfg: ActiveSkill | null | undefined, isUnlock: boolean, isMain = false): SkillBoxItemData {
  return { isMain, isUnlock, skillId: skillCfg?.id ?? 0, skillCfg: skillCfg ?? undefined };
}

export const LOCKED_SLOT = slotWith(undefined, false);

/** The class skill, and then the places of the current plan. */
export function ownSlots(): SkillBoxItemData[] {
  const { FactionModel, SkillModel } = battleModels;
  const isOpen = FactionModel.factionSkillIsOpen;
  const plan = SkillModel.currPlanInfoResult.planSkills ?? [];
  // `SLOTS` counts the class skill too, so the plan has places 0 to 4. With an `indexMax` of 2,
  // places 0 to 2 are unlocked, filled or not.
  const places = Array.from({ length: SLOTS - 1 }, (_, place) => {
    const card = plan[place] ? SkillModel.getSkillItemDataById(plan[place]) : undefined;
    return slotWith(card?.cfg?.skillEffectId_ref, place <= SkillModel.indexMax);
  });
  return [slotWith(isOpen ? FactionModel.getPlayerFactionSkill() : undefined, isOpen, true), ...places];
}

export function slotsOf(skillIds: readonly number[]): SkillBoxItemData[] {
  return skillIds.map((id) => slotWith(DataCache.tables.TbActiveSkill.get(id), true, true));
}

export const givenSlot = (skillId: number, isUnlock: boolean): SkillBoxItemData =>
  slotWith(DataCache.tables.TbActiveSkill.get(skillId), isUnlock);
