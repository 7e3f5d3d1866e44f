import { Handbook_EnhancePartner_SubCMD, Handbook_EnhanceSkill_SubCMD } from "../../net/commands/player.ts";
import { row, serviceOf } from "../../net/services/service.ts";

const logs = (what: string) => ({ log: `Handbook图鉴-${what}强化返回：`, errorLog: `Handbook图鉴-${what}强化错误：` });

/** An answer carries only the new level, so the request's own callback applies it. */
export const HandbookService = serviceOf("HandbookService", {
  enhanceSkillHandbook: row(Handbook_EnhanceSkill_SubCMD, logs("技能"), (value: number) => ({ value })),
  enhancePartnerHandbook: row(Handbook_EnhancePartner_SubCMD, logs("同伴"), (value: number) => ({ value })),
});
