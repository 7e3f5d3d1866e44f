/*
 * Describes mission and reward commands, one table per main number. A request row pairs the
 * message that is sent, or null when there is none, with the one its answer is decoded as; a push
 * row has just the latter. Modules run from top to bottom, so a table has to stand above the
 * constants that read it.
 */
import { MissionItemDto, MissionItemMapDto } from "../messages/common.ts";
import { BoolValue, IntValue, IntValueList } from "../messages/envelope.ts";
import {
  CrazyPrimitiveManInfoResult,
  DailyMissionInfoResult,
  DailyMissionStatusPush,
  GrownRoadInfoDto,
  MainMissionInfo,
  SprintOpActivityResult,
  SprintOpActivityRewardResult,
} from "../messages/missions.ts";
import { PredictionInfoDto } from "../messages/players.ts";
import { commandsOf, push, request } from "./command.ts";

/**
 * Claiming answers with the same MainMissionInfo that rows 1 and 50 carry, so one handler can take
 * in all three.
 */
export const mainMissionCommands = commandsOf(5, {
  1: request("主线任务-信息", null, MainMissionInfo),
  2: request("主线任务-领取当前任务奖励", null, MainMissionInfo),
  50: push("主线任务-当前任务数据发生变化时下发", MainMissionInfo),
});

export const Mission_MainMissionInfo_SubCMD = mainMissionCommands[1];
export const Mission_MainMissionRewards_SubCMD = mainMissionCommands[2];
export const Mission_MainMissionInfoPush_SubCMD = mainMissionCommands[50];

/**
 * Row 2 brings a whole DailyMissionInfoResult back, but row 3 just a BoolValue, so its caller gets
 * no mission data with the answer.
 */
export const dailyMissionCommands = commandsOf(23, {
  1: request("每日任务-信息", null, DailyMissionInfoResult),
  2: request("每日任务-领取任务奖励", IntValue, DailyMissionInfoResult),
  3: request("每日任务-领取活跃奖励", IntValue, BoolValue),
  50: push("每日任务状态推送", DailyMissionStatusPush),
});

export const DailyMission_Info_SubCMD = dailyMissionCommands[1];
export const DailyMission_RewardMission_SubCMD = dailyMissionCommands[2];
export const DailyMission_RewardActive_SubCMD = dailyMissionCommands[3];
export const DailyMission_DailyMissionStatusPush_SubCMD = dailyMissionCommands[50];

export const previewCommands = commandsOf(31, {
  1: request("功能预告-信息", null, PredictionInfoDto),
  2: request("功能预告-领取奖励", IntValue, BoolValue),
  3: request("功能预告-一键领取", null, BoolValue),
  50: push("功能预告有任务完成时下发(配置id)", IntValue),
});

export const grownRoadCommands = commandsOf(46, {
  1: request("成长之路-信息", null, GrownRoadInfoDto),
  2: request("成长之路-领取", IntValue, BoolValue),
  3: request("成长之路-领取大奖", null, BoolValue),
  50: push("成长之路任务变化下发", MissionItemMapDto),
});

export const GrownRoad_Info_SubCMD = grownRoadCommands[1];
export const GrownRoad_Receive_SubCMD = grownRoadCommands[2];
export const GrownRoad_ReceiveGrand_SubCMD = grownRoadCommands[3];
export const GrownRoad_Mission_Push_SubCMD = grownRoadCommands[50];

/**
 * Unlike the other info requests here, row 1 has to send a list.
 */
export const sprintCommands = commandsOf(49, {
  1: request("冲刺活动-信息", IntValueList, SprintOpActivityResult),
  2: request("冲刺活动-领取奖励", IntValueList, SprintOpActivityRewardResult),
  50: push("冲刺活动通知", MissionItemMapDto),
});

/**
 * This push brings a single MissionItemDto, where those of 46 and 49 bring a MissionItemMapDto.
 */
export const primitiveManCommands = commandsOf(74, {
  1: request("信息", null, CrazyPrimitiveManInfoResult),
  2: request("奖励", IntValue, CrazyPrimitiveManInfoResult),
  50: push("疯狂原始人-任务完成推送", MissionItemDto),
});
