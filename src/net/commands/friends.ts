/*
 * Declares the commands for friends and the game club under main commands 30 and 51. Every row of
 * both tables has a constant. Most friend actions on one player send a LongValue and get a
 * BoolValue back, so their rows look alike and only the sub command tells, say, a deletion from a
 * block.
 */
import { SucceedResponse } from "../messages/common.ts";
import { BoolValue, IntValue, LongValue, StringValue } from "../messages/envelope.ts";
import {
  FriendApplyDto,
  FriendCoinOneKeyDto,
  FriendHandleApplyVo,
  FriendInfoDto,
  FriendPlayerDto,
  FriendReportVo,
  GameIndustryInfo,
  GameIndustryUpdate,
} from "../messages/friends.ts";
import { BriefPlayerListResult, BriefStatePlayerListResult } from "../messages/players.ts";
import { commandsOf, push, request } from "./command.ts";

/**
 * Pushes 51 and 52 both carry a LongValue, so only the ids 1966131 and 1966132 separate a new
 * application from a removed friend. Push 52 also comes when the removal was caused by blocking.
 * Rows 5 and 6 return BriefStatePlayerListResult, but row 13 returns BriefPlayerListResult.
 */
export const friendCommands = commandsOf(30, {
  1: request("好友-信息", null, FriendInfoDto),
  2: request("好友-领取金币", LongValue, BoolValue),
  3: request("好友-赠送金币", LongValue, BoolValue),
  4: request("好友-一键领取赠送", null, FriendCoinOneKeyDto),
  5: request("好友-推荐", null, BriefStatePlayerListResult),
  6: request("好友-搜索玩家", StringValue, BriefStatePlayerListResult),
  7: request("好友-申请", LongValue, BoolValue),
  8: request("好友-处理申请", FriendHandleApplyVo, BoolValue),
  9: request("好友-删除", LongValue, BoolValue),
  10: request("好友-拉黑", LongValue, BoolValue),
  11: request("好友-取消拉黑", LongValue, BoolValue),
  12: request("好友-举报", FriendReportVo, BoolValue),
  13: request("好友-在线好友", null, BriefPlayerListResult),
  50: push("好友申请结果推送", FriendApplyDto),
  51: push("玩家被发起好友申请推送", LongValue),
  52: push("好友被删除推送(拉黑删除时也会下发)", LongValue),
  53: push("好友被赠送金币推送", FriendPlayerDto),
});

export const Friend_Info_SubCMD = friendCommands[1];
export const Friend_ReceiveCoin_SubCMD = friendCommands[2];
export const Friend_GiveCoin_SubCMD = friendCommands[3];
export const Friend_CoinOneKey_SubCMD = friendCommands[4];
export const Friend_Recommend_SubCMD = friendCommands[5];
export const Friend_SearchPlayer_SubCMD = friendCommands[6];
export const Friend_AddApply_SubCMD = friendCommands[7];
export const Friend_HandleApply_SubCMD = friendCommands[8];
export const Friend_DeleteFriend_SubCMD = friendCommands[9];
export const Friend_AddBlack_SubCMD = friendCommands[10];
export const Friend_RemoveBlack_SubCMD = friendCommands[11];
export const Friend_Report_SubCMD = friendCommands[12];
export const Friend_onlineFriends_SubCMD = friendCommands[13];
/**
 * The result of an application, pushed as FriendApplyDto; the next constant is the push for an
 * incoming application.
 */
export const Friend_FriendApplyResultPush_SubCMD = friendCommands[50];
export const Friend_FriendApplyPush_SubCMD = friendCommands[51];
export const Friend_FriendRemovePush_SubCMD = friendCommands[52];
export const Friend_FriendCoinPush_SubCMD = friendCommands[53];

/**
 * This main command 51 is unrelated to sub command 51 of the friend table: row 3 here has id 51 *
 * 0x10000 + 3 = 3342339.
 */
export const gameClubCommands = commandsOf(51, {
  1: request("游戏圈-信息", null, GameIndustryInfo),
  2: request("游戏圈-领取奖励", IntValue, SucceedResponse),
  3: request("游戏圈-更新数据", GameIndustryUpdate, SucceedResponse),
});

export const GameClub_Info_SubCMD = gameClubCommands[1];
export const GameClub_Reward_SubCMD = gameClubCommands[2];
export const GameClub_Update_SubCMD = gameClubCommands[3];
