/*
 * Pairs the soul commands with their log wording and, where an answer has one common use, with a
 * method of SoulModel. Four rows pass control on: two hand over the answer itself, two ignore what
 * it holds. The other rows carry wording alone.
 */
import { models } from "../../game/kit.ts";
import {
  Soul_Challenge_SubCMD,
  Soul_ChallengeFinish_SubCMD,
  Soul_Compose_SubCMD,
  Soul_ComposeAck_SubCMD,
  Soul_DailyReward_SubCMD,
  Soul_Decompose_SubCMD,
  Soul_Draw_SubCMD,
  Soul_Info_SubCMD,
  Soul_Off_SubCMD,
  Soul_PutOn_SubCMD,
  Soul_SoulShow_SubCMD,
  Soul_SoulUnShow_SubCMD,
  Soul_UpLevel_SubCMD,
} from "../../net/commands/souls.ts";
import { loggedAs, row, serviceOf } from "../../net/services/service.ts";

/**
 * Read anew at each call, so loading this module does not need models.SoulModel yet.
 */
const model = () => models.SoulModel;

/** An answer that means nothing without its request is applied by the request's own callback, in the model. */
export const SoulService = serviceOf("SoulService", {
  soulInfo: row(Soul_Info_SubCMD, {
    log: "魂环信息信息",
    errorLog: "魂环信息错误：",
    apply: (record) => model().onSoulInfoRet(record),
  }),
  soulDraw: row(Soul_Draw_SubCMD, { ...loggedAs("魂环抽奖"), apply: (answer) => model().onSoulDrawRet(answer) }),
  soulUpLevel: row(Soul_UpLevel_SubCMD, loggedAs("魂环升级")),
  soulPutOn: row(Soul_PutOn_SubCMD, loggedAs("魂环穿戴、替换")),
  soulOff: row(Soul_Off_SubCMD, loggedAs("魂环脱下")),
  soulCompose: row(Soul_Compose_SubCMD, loggedAs("魂环融合")),
  soulDecompose: row(Soul_Decompose_SubCMD, loggedAs("魂环分解")),
  soulDailyReward: row(Soul_DailyReward_SubCMD, {
    ...loggedAs("魂环-领取每日奖励"),
    // The model learns only that the answer came, not what it holds.
    apply: () => model().onSoulDailyRewardRet(),
  }),
  soulChallenge: row(Soul_Challenge_SubCMD, loggedAs("魂环-爬塔挑战")),
  soulShow: row(Soul_SoulShow_SubCMD, loggedAs("魂环-武魂展示")),
  soulUnShow: row(Soul_SoulUnShow_SubCMD, loggedAs("魂环-武魂取消展示")),
  soulComposeAck: row(Soul_ComposeAck_SubCMD, {
    ...loggedAs("魂环-武魂融合确认"),
    // Settling a fusion changes a soul that the model already holds, so the info request runs
    // again instead of patching that soul from this answer.
    apply: () => model().onSoulInfoReq(),
  }),
  soulChallengeFinish: row(Soul_ChallengeFinish_SubCMD, loggedAs("魂环-爬塔挑战完成")),
});
