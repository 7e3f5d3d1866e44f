// Collections of skills and of partners are raised alike. Here stands all in which they differ.
import type { HandBookPartner } from "../../config/records/partners.ts";
import type { HandBookSkill } from "../../config/records/skills.ts";
import { DataCache, GameEvent, models, RedDef } from "../../game/kit.ts";
import { partnerTwin, skillTwin } from "../skills/collection/twins.ts";
import { HandbookService } from "./HandbookService.ts";

export type Collection = HandBookSkill | HandBookPartner;

export interface Member {
  readonly isUnlock: boolean;
  readonly level: number;
  readonly quality: number;
  readonly cfg: { readonly icon: string };
}

export const skillKind = {
  rows: (): readonly Collection[] => DataCache.tables.TbHandBookSkill.getDataList(),
  member: (cfgId: number): Member | undefined => models.SkillModel.getSkillItemDataByCfgId(cfgId),
  levels: "skillLvMap",
  request: HandbookService.enhanceSkillHandbook,
  raised: GameEvent.HandbookEnhanceSkillSuccess,
  dot: RedDef.Red_Mission_Handbook_Skill,
  twin: skillTwin,
} as const;

export const partnerKind = {
  rows: (): readonly Collection[] => DataCache.tables.TbHandBookPartner.getDataList(),
  member: (cfgId: number): Member | undefined => models.PartnerModel.getPartnerItemDataByCfgId(cfgId),
  levels: "partnerLvMap",
  request: HandbookService.enhancePartnerHandbook,
  raised: GameEvent.HandbookEnhancePartnerSuccess,
  dot: RedDef.Red_Mission_Handbook_Partner,
  twin: partnerTwin,
} as const;

export type Kind = typeof skillKind | typeof partnerKind;

export const memberIdsOf = (row: Collection): readonly number[] => ("skillId" in row ? row.skillId : row.partnerId);
