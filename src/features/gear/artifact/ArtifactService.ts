/*
 * Maps the artifact requests to their commands and log texts. Answers that carry state go to the
 * model through apply; wear, unWear and upStar are followed up in the model's callbacks.
 */
import { models } from "../../../game/kit.ts";
import * as cmd from "../../../net/commands/artifacts.ts";
import { row, serviceOf } from "../../../net/services/service.ts";

/**
 * Looked up per answer: ArtifactModel imports this module, so it isn't registered yet while this
 * one loads.
 */
const model = () => models.ArtifactModel;
const logged = (what: string) => ({ log: `【神器-${what}返回】`, errorLog: `【神器-${what}返回错误】:` });

export const ArtifactService = serviceOf("ArtifactService", {
  info: row(cmd.Artifact_Info_SubCMD, { ...logged("信息"), apply: (info) => model().onInfoRet(info) }),
  wear: row(cmd.Artifact_Wear_SubCMD, logged("穿戴")),
  unWear: row(cmd.Artifact_UnWear_SubCMD, logged("取消穿戴返")),
  upgrade: row(cmd.Artifact_Upgrade_SubCMD, { ...logged("升级"), apply: (element) => model().onElementRet(element) }),
  upStar: row(cmd.Artifact_UpStar_SubCMD, logged("升星")),
  unlock: row(cmd.Artifact_UnLock_SubCMD, {
    ...logged("解锁"),
    errorLog: "【神器-解锁错误】:",
    apply: (element) => model().onElementRet(element),
  }),
});
