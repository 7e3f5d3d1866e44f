/*
 * Builds the request for each ranking board and keeps its answer. An answer goes into the map of
 * RankModel under the board's number, which is where the model looks before it asks again.
 */
import { models } from "../../game/kit.ts";
import { rankingCommands } from "../../net/commands/arena.ts";
import { row, serviceOf } from "../../net/services/service.ts";

/** The first nine are three scopes by three subjects. A board's number is also that of its command. */
export enum RANK {
  /**
   * RankController works out the first nine numbers as 3 * (scope - 1) + subject, so their order
   * can't be changed here alone.
   */
  LOCALTOLLGATE = 1,
  LOCALFAMILY = 2,
  LOCALARENA = 3,
  CROSSTOLLGATE = 4,
  CROSSFAMILY = 5,
  CROSSARENA = 6,
  WECHATTOLLGATE = 7,
  WECHATFAMILY = 8,
  WECHATARENA = 9,
  SOUL_TOWER = 10,
}

/**
 * The model is looked up when an answer comes, not while the table is being built.
 */
const board = (id: RANK, errorLog: string, log?: string) =>
  row(rankingCommands[id], { apply: (answer) => models.RankModel.rankDataList.set(id, answer), errorLog, log });

export const RankService = serviceOf("RankService", {
  [RANK.LOCALTOLLGATE]: board(RANK.LOCALTOLLGATE, "本服排行榜数据错误："),
  [RANK.LOCALFAMILY]: board(RANK.LOCALFAMILY, "本服家族排行榜错误："),
  [RANK.LOCALARENA]: board(RANK.LOCALARENA, "本服竞技场排行榜错误："),
  [RANK.CROSSTOLLGATE]: board(RANK.CROSSTOLLGATE, "跨服关卡排行榜数据错误："),
  [RANK.CROSSFAMILY]: board(RANK.CROSSFAMILY, "跨服家族排行榜错误："),
  [RANK.CROSSARENA]: board(RANK.CROSSARENA, "跨服竞技场排行榜错误："),
  [RANK.WECHATTOLLGATE]: board(RANK.WECHATTOLLGATE, "微信关卡排行榜数据错误："),
  [RANK.WECHATFAMILY]: board(RANK.WECHATFAMILY, "微信家族排行榜错误："),
  [RANK.WECHATARENA]: board(RANK.WECHATARENA, "微信竞技场排行榜错误："),
  [RANK.SOUL_TOWER]: board(RANK.SOUL_TOWER, "魂环排行榜错误：", "魂环 - 排行榜"),
});
