/*
 * Declares the commands of the arena, the rankings and the ladder arena under main commands 27, 32
 * and 39. Several rows in a table share one answer type, so the sub command, not the message type,
 * tells the answers apart. The constants are read from the finished tables when the module loads
 * and must stay below them, since a const can't be read before it is initialised.
 */
import {
  ArenaChallengeResult,
  ArenaCompleteParam,
  ArenaCompleteResult,
  ArenaInfoResult,
  ArenaMatchInfoResult,
  ArenaRecordInfoResult,
  LadderArenaBuyInfo,
  LadderArenaChallengeResult,
  LadderArenaInfoResult,
  LadderArenaMatchInfoResult,
  LadderArenaRankResult,
  LadderArenaRecordInfoResult,
} from "../messages/arena.ts";
import { SucceedResponse } from "../messages/common.ts";
import { BoolValue, IntValue, LongValue } from "../messages/envelope.ts";
import {
  RankingArenaResult,
  RankingFamilyResult,
  RankingPageParam,
  RankingPageResult,
  RankingSoulResult,
  RankingTollgateResult,
} from "../messages/rankings.ts";
import { commandsOf, push, request } from "./command.ts";

/**
 * Matching sends nothing, while a challenge sends a LongValue and settling sends its own
 * ArenaCompleteParam. Row 4 gets id 27 * 0x10000 + 4 = 1769476.
 */
export const arenaCommands = commandsOf(27, {
  1: request("竞技场-信息", null, ArenaInfoResult),
  2: request("竞技场-购买挑战券", IntValue, SucceedResponse),
  3: request("竞技场-匹配", null, ArenaMatchInfoResult),
  4: request("竞技场-挑战", LongValue, ArenaChallengeResult),
  5: request("竞技场-结算", ArenaCompleteParam, ArenaCompleteResult),
  6: request("竞技场-挑战记录", null, ArenaRecordInfoResult),
});

/**
 * These names end in _CMD, not _SubCMD as in the ranking list, but they hold the same kind of
 * numbered row.
 */
export const Arena_Info_CMD = arenaCommands[1];
export const Arena_Buy_CMD = arenaCommands[2];
export const Arena_Match_CMD = arenaCommands[3];
export const Arena_Challenge_CMD = arenaCommands[4];
export const Arena_Complete_CMD = arenaCommands[5];
export const Arena_Record_CMD = arenaCommands[6];

/**
 * Rows 1 to 9 are three scopes of three boards in the order tollgate, family, arena, so each
 * board's answer type recurs every three rows: 1, 4 and 7 all return RankingTollgateResult. Rows
 * 11 and 12 take a RankingPageParam instead of null.
 */
export const rankingCommands = commandsOf(32, {
  1: request("排行榜-本服关卡", null, RankingTollgateResult),
  2: request("排行榜-本服家族", null, RankingFamilyResult),
  3: request("排行榜-本服竞技场", null, RankingArenaResult),
  4: request("排行榜-跨服关卡", null, RankingTollgateResult),
  5: request("排行榜-跨服家族", null, RankingFamilyResult),
  6: request("排行榜-跨服竞技场", null, RankingArenaResult),
  7: request("排行榜-微信关卡", null, RankingTollgateResult),
  8: request("排行榜-微信家族", null, RankingFamilyResult),
  9: request("排行榜-微信竞技场", null, RankingArenaResult),
  10: request("排行榜-魂塔", null, RankingSoulResult),
  11: request("排行榜-本服分页", RankingPageParam, RankingPageResult),
  12: request("排行榜-跨服分页", RankingPageParam, RankingPageResult),
});

export const Rank_LocalTollgate_SubCMD = rankingCommands[1];
export const Rank_LocalFamily_SubCMD = rankingCommands[2];
export const Rank_LocalArena_SubCMD = rankingCommands[3];
export const Rank_CrossTollgate_SubCMD = rankingCommands[4];
export const Rank_CrossFamily_SubCMD = rankingCommands[5];
export const Rank_CrossArena_SubCMD = rankingCommands[6];
export const Rank_WechatTollgate_SubCMD = rankingCommands[7];
export const Rank_WechatFamily_SubCMD = rankingCommands[8];
export const Rank_WechatArena_SubCMD = rankingCommands[9];
/**
 * The last ranking constant; the paged rows 11 and 12 are read as rankingCommands[11] and
 * rankingCommands[12].
 */
export const Rank_SoulTower_SubCMD = rankingCommands[10];

/**
 * Pushes 9 and 10 sit between requests here, so a number of 50 or more is no test for a push;
 * check kind instead. Both carry an IntValue and differ only in id, 2555913 and 2555914. Rows 2,
 * 11, 13 and 14 all return LadderArenaChallengeResult, but only 2 and 13 send a LongValue; the
 * random challenges send no body.
 */
export const ladderArenaCommands = commandsOf(39, {
  1: request("天梯竞技场-信息", null, LadderArenaInfoResult),
  2: request("天梯竞技场-挑战", LongValue, LadderArenaChallengeResult),
  3: request("天梯竞技场-匹配", null, LadderArenaMatchInfoResult),
  4: request("天梯竞技场-报名", null, BoolValue),
  5: request("天梯竞技场-挑战记录", null, LadderArenaRecordInfoResult),
  6: request("天梯竞技场-购买挑战次数", IntValue, BoolValue),
  7: request("天梯竞技场-排行榜", null, LadderArenaRankResult),
  8: request("天梯竞技场-预留8", null, BoolValue),
  9: push("天梯竞技场赛季开启通知下发", IntValue),
  10: push("天梯竞技场赛季结束通知下发", IntValue),
  11: request("天梯竞技场-随机挑战", null, LadderArenaChallengeResult),
  12: request("天梯竞技场-定级赛匹配", null, LadderArenaMatchInfoResult),
  13: request("天梯竞技场-定级赛挑战", LongValue, LadderArenaChallengeResult),
  14: request("天梯竞技场-定级赛随机挑战", null, LadderArenaChallengeResult),
  15: request("天梯竞技场-购买信息", null, LadderArenaBuyInfo),
});
