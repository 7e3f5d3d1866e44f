/*
 * Describes the family's single boss messages, one row each with its command, its log texts and,
 * where needed, a function that builds the request body. The model sends the requests and handles
 * their answers. The two assist pushes come unasked, so their rows carry an apply that hands the
 * ids to the model.
 */
import type { SingleBossBoxType } from "../../../config/openEnums.ts";
import { models } from "../../../game/kit.ts";
import {
  Family_SingleBossChallenge_SubCMD,
  Family_SingleBossChallengeFinish_SubCMD,
  Family_SingleBossEndAssistPush_SubCMD,
  Family_SingleBossInfo_SubCMD,
  Family_SingleBossRankList_SubCMD,
  Family_SingleBossReceiveBox_SubCMD,
  Family_SingleBossStartAssistPush_SubCMD,
} from "../../../net/commands/family.ts";
import { row, serviceOf } from "../../../net/services/service.ts";

/**
 * Looked up at each push and not while this module loads: the model's module imports this one and
 * registers the model only after that.
 */
const model = () => models.FamilySingleBossModel;

export const FamilySingleBossService = serviceOf("FamilySingleBossService", {
  FamilySingleBossInfo: row(Family_SingleBossInfo_SubCMD, { log: "单人boss 信息", errorLog: "单人boss 信息返回错误" }),
  FamilySingleBossReceiveBox: row(
    Family_SingleBossReceiveBox_SubCMD,
    { log: "单人boss 领取宝箱", errorLog: "单人boss 领取宝箱返回错误" },
    (value: SingleBossBoxType) => ({ value }),
  ),
  FamilySingleBossRankList: row(Family_SingleBossRankList_SubCMD, {
    log: "单人boss 排行榜列表",
    errorLog: "单人boss 排行榜列表 返回错误",
  }),
  FamilySingleBossChallenge: row(
    Family_SingleBossChallenge_SubCMD,
    { log: "单人boss 挑战", errorLog: "单人boss 挑战 返回错误" },
    (values: bigint[]) => ({ values }),
  ),
  FamilySingleBossChallengeFinish: row(Family_SingleBossChallengeFinish_SubCMD, {
    log: "单人boss 挑战完成",
    errorLog: "单人boss 挑战完成 返回错误",
  }),
  FamilySingleBossStartAssistPush: row(Family_SingleBossStartAssistPush_SubCMD, {
    // A push without values counts as an empty list, so the handler still runs and sends its
    // event.
    apply: ({ values = [] }) => model().S2CFamilySingleBossStartAssistPushHandler(values),
    errorLog: "单人boss 开始助战通知 返回错误",
  }),
  FamilySingleBossEndAssistPush: row(Family_SingleBossEndAssistPush_SubCMD, {
    apply: ({ values = [] }) => model().S2CFamilySingleBossEndAssistPushHandler(values),
    errorLog: "单人boss 结束助战通知 返回错误",
  }),
});
