/*
 * Binds the network commands of skills and partners to their models, as two services with the same
 * row names apart from the info and element-result rows. A row pairs a command with what its
 * answer does to the model, a log word, and, where the request carries data, a function that
 * builds the message from the caller's arguments. Rows whose messages agree come from one builder
 * that is told which model and commands to use. The others are written out per service, because
 * their messages name different fields.
 */
import { models } from "../../../game/kit.ts";
import * as cmd from "../../../net/commands/skills.ts";
import { row, serviceOf } from "../../../net/services/service.ts";
import type { PartnerModel } from "../PartnerModel.ts";
import type { SkillModel } from "../SkillModel.ts";
import type { Collection } from "./CollectionModel.ts";

type Compose = typeof cmd.Skill_Compose_SubCMD;

/** The commands whose messages are the same for both. */
function sharedRows(
  model: () => Collection,
  commands: Pick<typeof cmd.skillCommands, 2 | 3 | 5 | 7 | 8 | 50>,
  [compose, composeOneKey]: readonly [Compose, typeof cmd.Skill_ComposeOneKey_SubCMD],
) {
  // For requests that carry a lone number or id: value(5) gives { value: 5 }. The type argument at
  // each use fixes what a caller may pass.
  const value = <T>(value: T) => ({ value });
  // Shared by the single and the one-key compose; the model is told that an answer came but gets
  // nothing of its content.
  const composed = { apply: () => model().composeRet(), log: "合成" };
  return {
    planNameChange: row(commands[2], { log: "修改方案名" }, (planId: number, name: string) => ({ planId, name })),
    planSwitch: row(commands[3], { apply: (answer) => model().planSwitchRet(answer), log: "切换方案" }, value<number>),
    putOff: row(commands[5], { log: "下阵" }, value<number>),
    strengthen: row(commands[7], { log: "强化" }, value<bigint>),
    strengthenOneKey: row(commands[8], { apply: (answer) => model().strengthenOneKeyRet(answer), log: "一键强化" }),
    compose: row(compose, composed, value<bigint>),
    composeOneKey: row(composeOneKey, composed),
    onUnlockSkillFeild: row(commands[50], { apply: (index) => model().unlockFeildRet(index), log: "栏位解锁" }),
  };
}

/**
 * These lookups run only inside `apply`, when an answer arrives, so building the rows reads no
 * model.
 */
const skills = (): SkillModel => models.SkillModel;
const partners = (): PartnerModel => models.PartnerModel;

export const SkillService = serviceOf("SkillService", {
  ...sharedRows(skills, cmd.skillCommands, [cmd.Skill_Compose_SubCMD, cmd.Skill_ComposeOneKey_SubCMD]),
  skillInfo: row(cmd.Skill_SkillInfo_SubCMD, { apply: (info) => skills().skillInfoRet(info) }),
  putOn: row(cmd.Skill_PutOn_SubCMD, { log: "上阵" }, (skillId: bigint, index: number) => ({ skillId, index })),
  putOnOneKey: row(cmd.Skill_PutOnOneKey_SubCMD, { apply: (answer) => skills().putOnOneKeyRet(answer.skills) }),
  onSkillElementResult: row(cmd.Skill_SkillElementResult_SubCMD, { apply: (card) => skills().elementResultRet(card) }),
});

/**
 * Must keep offering the row names that shared collection code calls, such as putOn and
 * putOnOneKey, even where the message fields differ.
 */
export const PartnerService = serviceOf("PartnerService", {
  ...sharedRows(partners, cmd.partnerCommands, [cmd.Partner_Compose_SubCMD, cmd.Partner_ComposeOneKey_SubCMD]),
  partnerInfo: row(cmd.Partner_PartnerInfo_SubCMD, { apply: (info) => partners().partnerInfoRet(info) }),
  putOn: row(cmd.Partner_PutOn_SubCMD, { log: "上阵" }, (partnerId: bigint, index: number) => ({ partnerId, index })),
  putOnOneKey: row(cmd.Partner_PutOnOneKey_SubCMD, { apply: (answer) => partners().putOnOneKeyRet(answer.partners) }),
  onPartnerElementResult: row(cmd.Partner_PartnerElementResult_SubCMD, {
    apply: (partner) => partners().elementResultRet(partner),
  }),
});
