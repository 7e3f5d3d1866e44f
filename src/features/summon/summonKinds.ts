// What the summon of skills and that of partners differ in.
import { AdProfitEnum } from "../../config/enums.ts";
import type { SummonPartner } from "../../config/records/partners.ts";
import { DataCache, FunctionOpenEnum, GeneralItemId } from "../../game/kit.ts";

export enum SummonCardType {
  Skill,
  Partner,
  Soul,
}

/** Souls are drawn in a way of their own. */
export type SummonKind = SummonCardType.Skill | SummonCardType.Partner;

export type SummonLevelRow = SummonPartner;

export const summonKinds = {
  [SummonCardType.Skill]: {
    /** How its fields of `SummonInfo` begin. */
    name: "skill",
    table: "TbSummonSkill",
    gate: FunctionOpenEnum.SUMMON_SKILL,
    ticket: GeneralItemId.SKILL_TICKET,
    adSlot: AdProfitEnum.SUMMON_SKILL,
    titleId: 900020056,
    framePath: "uiatlas/atlas_common/icon_border_skill_",
  },
  [SummonCardType.Partner]: {
    name: "partner",
    table: "TbSummonPartner",
    gate: FunctionOpenEnum.SUMMON_PARTNER,
    ticket: GeneralItemId.PEER_TICKET,
    adSlot: AdProfitEnum.SUMMON_PARTNER,
    titleId: 900020057,
    framePath: "uiatlas/atlas_common/icon_border_",
  },
} as const;

export const levelTableOf = (kind: SummonKind) => DataCache.tables[summonKinds[kind].table];

/** The one pool from which souls are drawn. */
export const soulPool = () => DataCache.tables.TbSoulDraw.get(1);
