/*
 * Declares the commands for hang-up stages, direct battles and battle videos under main commands
 * 10, 69 and 70. BattleVideo reaches the client in two ways: as push 69-50 and as the answer to
 * request 70-10.
 */
import { BattleVideo } from "../messages/battle.ts";
import { PropListResult, SucceedResponse } from "../messages/common.ts";
import { BoolValue, IntValue, IntValueList, LongValue } from "../messages/envelope.ts";
import { HookInfoResult, HookSpeedUpResult } from "../messages/hangUp.ts";
import { commandsOf, push, request } from "./command.ts";

/**
 * The gaps at 7 and 9 must stay, since each key goes into the id: closing up row 8 would turn
 * 655368 into 655367, a different command.
 */
export const hangUpCommands = commandsOf(10, {
  1: request("挂机-关卡信息", null, HookInfoResult),
  2: request("挂机-领取关卡波次奖励", IntValueList, BoolValue),
  3: request("挂机-领取关卡通关奖励", IntValue, SucceedResponse),
  4: request("挂机-循环关卡", IntValueList, SucceedResponse),
  5: request("挂机-领取离线奖励", null, SucceedResponse),
  6: request("挂机-领取在线奖励", null, SucceedResponse),
  8: request("挂机-打开在线收益奖励", null, HookInfoResult),
  10: request("挂机-关卡杀怪收集", IntValueList, SucceedResponse),
  11: request("挂机-关卡首领失败", null, SucceedResponse),
  50: push("广告增加挂机收益下发", PropListResult),
  51: push("广告战斗加速下发", HookSpeedUpResult),
});

export const Hook_HookInfo_SubCMD = hangUpCommands[1];
export const Hook_TollgateWaveReward_SubCMD = hangUpCommands[2];
export const Hook_TollgateReward_SubCMD = hangUpCommands[3];
export const Hook_TollgateRepeatIt_SubCMD = hangUpCommands[4];
export const Hook_OfflineReward_SubCMD = hangUpCommands[5];
export const Hook_OnlineReward_SubCMD = hangUpCommands[6];
/**
 * Index 8 follows 6 because the table has no row 7; the index is the sub command, not a position.
 */
export const Hook_OpenOnlineReward_SubCMD = hangUpCommands[8];
export const Hook_TollgateCollect_SubCMD = hangUpCommands[10];
export const Hook_HookAdReward_SubCMD = hangUpCommands[50];

/**
 * The three requests are answered with SucceedResponse, so the fight itself isn't in their
 * answers; BattleVideo comes in push 50.
 */
export const battleCommands = commandsOf(69, {
  1: request("切磋战斗", LongValue, SucceedResponse),
  2: request("施放技能", LongValue, SucceedResponse),
  3: request("打自己", null, SucceedResponse),
  50: push("战斗数据下发", BattleVideo),
});

export const Battle_BattleCompetition_SubCMD = battleCommands[1];
export const Battle_BattlePkSelf_SubCMD = battleCommands[3];
export const Battle_BattleVideo_SubCMD = battleCommands[50];

/**
 * The single row keeps its number 10, giving id 70 * 0x10000 + 10 = 4587530.
 */
export const videoCommands = commandsOf(70, {
  10: request("打开录像", LongValue, BattleVideo),
});
