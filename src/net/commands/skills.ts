/*
 * Describes the commands for summoning, skills and partners, under main numbers 9, 11 and 12.
 * Skills and partners are run alike, with plans, putting on and off, strengthening and composing,
 * and both push a newly unlocked slot as 50 and a newly unlocked element as 51. The summon table
 * serves both of them, with one pair of message types for either kind of draw.
 */
import { BoolValue, IntValue, LongValue } from "../messages/envelope.ts";
import {
  PartnerComposeResult,
  PartnerElementResult,
  PartnerInfoResult,
  PartnerPlanNameChangeParam,
  PartnerPutOnParam,
  PartnerPutOnResult,
  PartnerStrengthenResult,
} from "../messages/partners.ts";
import {
  SkillComposeResult,
  SkillDelaySettingParam,
  SkillElementResult,
  SkillInfoResult,
  SkillPlanNameChangeParam,
  SkillPutOnParam,
  SkillPutOnResult,
  SkillStrengthenResult,
} from "../messages/skills.ts";
import { SummonInfo, SummonParam, SummonResult } from "../messages/summons.ts";
import { commandsOf, push, request } from "./command.ts";

/**
 * Rows 2 and 3 send and receive the same types, so the sub number alone decides whether skills or
 * partners are drawn. The same holds for pushes 50 and 51, which bring the results of
 * advertisement draws unasked.
 */
export const summonCommands = commandsOf(9, {
  1: request("召唤-信息", null, SummonInfo),
  2: request("召唤-技能抽取", SummonParam, SummonResult),
  3: request("召唤-同伴抽取", SummonParam, SummonResult),
  50: push("广告技能抽取下发", SummonResult),
  51: push("广告同伴抽取下发", SummonResult),
});

/**
 * The single actions name their target with a value, as in 7 and 10, while the one-key forms 6, 8
 * and 11 send nothing. Strengthening one skill answers with a LongValue, but the one-key form with
 * a SkillStrengthenResult, so the two answers need separate handling.
 */
export const skillCommands = commandsOf(11, {
  1: request("技能-信息", null, SkillInfoResult),
  2: request("技能-修改方案名", SkillPlanNameChangeParam, SkillPlanNameChangeParam),
  3: request("技能-切换方案", IntValue, BoolValue),
  4: request("技能-上阵", SkillPutOnParam, BoolValue),
  5: request("技能-下阵", IntValue, BoolValue),
  6: request("技能-一键上阵", null, SkillPutOnResult),
  7: request("技能-强化", LongValue, LongValue),
  8: request("技能-一键强化", null, SkillStrengthenResult),
  9: request("技能-设置延迟", SkillDelaySettingParam, BoolValue),
  10: request("技能-合成", LongValue, SkillComposeResult),
  11: request("技能-一键合成", null, SkillComposeResult),
  50: push("技能栏解锁推送", IntValue),
  51: push("技能解锁时推送", SkillElementResult),
});

export const Skill_SkillInfo_SubCMD = skillCommands[1];
export const Skill_PlanNameChange_SubCMD = skillCommands[2];
export const Skill_PlanSwitch_SubCMD = skillCommands[3];
export const Skill_PutOn_SubCMD = skillCommands[4];
export const Skill_PutOff_SubCMD = skillCommands[5];
export const Skill_PutOnOneKey_SubCMD = skillCommands[6];
export const Skill_Strengthen_SubCMD = skillCommands[7];
export const Skill_StrengthenOneKey_SubCMD = skillCommands[8];
/**
 * The constants skip row 9, the delay setting, which is reached as skillCommands[9].
 */
export const Skill_Compose_SubCMD = skillCommands[10];
export const Skill_ComposeOneKey_SubCMD = skillCommands[11];
export const Skill_UnlockContent_SubCMD = skillCommands[50];
export const Skill_SkillElementResult_SubCMD = skillCommands[51];

/**
 * Partners have no delay setting, so the numbers agree with those of the skills just up to 8.
 * After that they are one lower: composing is 9 here and 10 there, one-key composing 10 and 11.
 */
export const partnerCommands = commandsOf(12, {
  1: request("同伴-信息", null, PartnerInfoResult),
  2: request("同伴-修改方案名", SkillPlanNameChangeParam, PartnerPlanNameChangeParam),
  3: request("同伴-切换方案", IntValue, BoolValue),
  4: request("同伴-上阵", PartnerPutOnParam, BoolValue),
  5: request("同伴-下阵", IntValue, BoolValue),
  6: request("同伴-一键上阵", null, PartnerPutOnResult),
  7: request("同伴-强化", LongValue, LongValue),
  8: request("同伴-一键强化", null, PartnerStrengthenResult),
  9: request("同伴-合成", LongValue, PartnerComposeResult),
  10: request("同伴-一键合成", null, PartnerComposeResult),
  50: push("同伴栏解锁推送", IntValue),
  51: push("同伴解锁时推送", PartnerElementResult),
});

export const Partner_PartnerInfo_SubCMD = partnerCommands[1];
export const Partner_PlanNameChange_SubCMD = partnerCommands[2];
export const Partner_PlanSwitch_SubCMD = partnerCommands[3];
export const Partner_PutOn_SubCMD = partnerCommands[4];
export const Partner_PutOff_SubCMD = partnerCommands[5];
export const Partner_PutOnOneKey_SubCMD = partnerCommands[6];
export const Partner_Strengthen_SubCMD = partnerCommands[7];
export const Partner_StrengthenOneKey_SubCMD = partnerCommands[8];
export const Partner_Compose_SubCMD = partnerCommands[9];
export const Partner_ComposeOneKey_SubCMD = partnerCommands[10];
/**
 * Carries a bare IntValue, as the skills' slot push does; the main number, 12 against 11, keeps
 * the two apart.
 */
export const Partner_UnlockContent_SubCMD = partnerCommands[50];
export const Partner_PartnerElementResult_SubCMD = partnerCommands[51];
