/*
 * Declares main command 17, which joins several kinds of copy in one table. Requests are grouped
 * by tens: 1 to 4 for ordinary copies, 11 to 15 for guard matching, 21 to 26 for the boss and copy
 * missions, and 31 to 38 for the copy-back mode. Pushes start at 50.
 */
import {
  CopyBackBriefDto,
  CopyBackChallengeDoneDto,
  CopyBackChallengeFastDto,
  CopyBackChallengeParam,
  CopyBackDto,
  CopyGuardMatchPlayerInfo,
  CopyGuardMatchPush,
  CopyMissionListResult,
  CopyMissionPush,
  CopyMissionResult,
  CopyMultiBossBattleBeginDto,
  CopyMultiBossDto,
  CopyMultiBossRankDto,
  CopyResult,
  CopyTollgateParam,
  CopyTollgateRewardResult,
} from "../messages/copies.ts";
import { BoolValue, IntValue, IntValueList, LongValue } from "../messages/envelope.ts";
import { RankingPlayersResult } from "../messages/rankings.ts";
import { commandsOf, push, request } from "./command.ts";

/**
 * Rows 34 and 35 open and finish a challenge with the same body type, CopyBackChallengeParam, but
 * their answers differ: BoolValue, then CopyBackChallengeDoneDto. Rows 32 and 38 both return
 * CopyBackDto. Push 51 sends an index into ActivityStatus, so reordering that enum would change
 * its meaning.
 */
export const copyCommands = commandsOf(17, {
  1: request("副本-信息", null, CopyResult),
  2: request("副本-开始挑战", IntValue, BoolValue),
  3: request("副本-领取关卡奖励", CopyTollgateParam, CopyTollgateRewardResult),
  4: request("副本-扫荡", IntValue, BoolValue),
  11: request("守护副本-开始匹配", null, BoolValue),
  12: request("守护副本-取消匹配", null, BoolValue),
  13: request("守护副本-关闭房间", null, BoolValue),
  14: request("守护副本-邀请好友", LongValue, CopyGuardMatchPlayerInfo),
  15: request("守护副本-更换同伴", LongValue, BoolValue),
  21: request("本服boss-信息", null, CopyMultiBossDto),
  22: request("本服boss-排行榜", null, CopyMultiBossRankDto),
  23: request("本服boss-战斗开始", null, CopyMultiBossBattleBeginDto),
  24: request("本服boss-战斗结束", LongValue, IntValue),
  25: request("副本任务-信息", IntValueList, CopyMissionListResult),
  26: request("副本任务-领取奖励", IntValue, CopyMissionResult),
  31: request("副本回溯-简要信息", null, CopyBackBriefDto),
  32: request("副本回溯-信息", IntValue, CopyBackDto),
  33: request("副本回溯-排行榜", IntValue, RankingPlayersResult),
  34: request("副本回溯-开始挑战", CopyBackChallengeParam, BoolValue),
  35: request("副本回溯-挑战完成", CopyBackChallengeParam, CopyBackChallengeDoneDto),
  36: request("副本回溯-快速挑战", IntValue, CopyBackChallengeFastDto),
  37: request("副本回溯-领取首通奖励", IntValueList, BoolValue),
  38: request("副本回溯-重置", IntValue, CopyBackDto),
  50: push("副本-守护白公主，匹配下发", CopyGuardMatchPush),
  51: push("本服boss副本活动状态下发(枚举ActivityStatus的下标)", IntValue),
  52: push("副本任务通知", CopyMissionPush),
});

export const Copy_Info_SubCMD = copyCommands[1];
export const Copy_TollgateBegin_SubCMD = copyCommands[2];
export const Copy_TollgateReward_SubCMD = copyCommands[3];
export const Copy_Raid_SubCMD = copyCommands[4];
/**
 * Guard matching starts at 11, after a gap in the sub commands, so these indexes don't continue
 * from 4.
 */
export const Copy_AddMatch_SubCMD = copyCommands[11];
export const Copy_CancelMatch_SubCMD = copyCommands[12];
export const Copy_Close_SubCMD = copyCommands[13];
export const Copy_InviteFriend_SubCMD = copyCommands[14];
export const Copy_ChangePartner_SubCMD = copyCommands[15];
/**
 * Push 50 has a constant; the boss status and mission pushes are read as copyCommands[51] and
 * copyCommands[52].
 */
export const Copy_GuardMatchPush_SubCMD = copyCommands[50];
