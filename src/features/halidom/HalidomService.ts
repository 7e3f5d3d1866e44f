/*
 * Binds each relic command to its log texts and, for the info, search and upgrade answers, to a
 * handler of the model. The other three rows only log, so whoever sends those requests has to
 * apply the result.
 */
import { models } from "../../game/kit.ts";
import {
  Halidom_ChangePlan_SubCMD,
  Halidom_FindHalidom_SubCMD,
  Halidom_Info_SubCMD,
  Halidom_PutOnHalidom_SubCMD,
  Halidom_RenamePlan_SubCMD,
  Halidom_UpHalidom_SubCMD,
} from "../../net/commands/souls.ts";
import { loggedAs, row, serviceOf } from "../../net/services/service.ts";

/**
 * Looked up at each call, so loading this module doesn't yet need the model.
 */
const model = () => models.HalidomModel;

/** Answers that only say yes or no are applied by their own request's callback. */
export const HalidomService = serviceOf("HalidomService", {
  halidomInfo: row(Halidom_Info_SubCMD, {
    apply: (info) => model().onHalidomInfoRet(info),
    log: "圣物信息信息",
    errorLog: "圣物信息错误：",
  }),
  changePlan: row(Halidom_ChangePlan_SubCMD, loggedAs("切换方案")),
  renamePlan: row(Halidom_RenamePlan_SubCMD, loggedAs("方案改名")),
  findHalidom: row(Halidom_FindHalidom_SubCMD, {
    apply: (info) => model().onFindHalidomRet(info),
    ...loggedAs("寻找圣物"),
  }),
  putOnHalidom: row(Halidom_PutOnHalidom_SubCMD, loggedAs("装备圣物")),
  upHalidom: row(Halidom_UpHalidom_SubCMD, {
    apply: (relic) => model().onUpHalidomRet(relic),
    ...loggedAs("圣物升级"),
  }),
});
