/*
 * Declares the commands for funds, privilege cards, pass cards, VIP and the login broadcast under
 * five main commands. The fund and pass card tables repeat a fixed block of rows per kind, so a
 * row's place in its block tells its action. Pushes mostly reuse the type of the matching
 * information request, which lets one message update the same data either way.
 */
import { TitleInfo } from "../messages/appearance.ts";
import { MissionItemMapDto } from "../messages/common.ts";
import { BoolValue, IntValue } from "../messages/envelope.ts";
import {
  FundArenaOverflowResult,
  FundArenaResult,
  FundCrossArenaDto,
  FundCrossArenaOverflowDto,
  FundPlayerGradeResult,
  FundPlayerTollgateResult,
  FundTreasureBoxResult,
  PassCardResult,
  PassCardRewardBoxResult,
  PassCardRewardGradeResult,
  PrivilegeCardInfoDto,
  VipInfoDto,
} from "../messages/funds.ts";
import { LoginBroadcastResult } from "../messages/login.ts";
import { commandsOf, push, request } from "./command.ts";

/**
 * Each fund has four rows in the order information, base reward, extra reward, claim all. The
 * blocks start at 1, 5, 9 and 13, but the fifth starts at 18, because 17 is the arena overflow
 * reward. Claim all sends no body in rows 4, 8, 12 and 16, yet row 21 needs an IntValue. Pushes
 * 50, 51, 52, 53 and 55 repeat the types of rows 1, 5, 9, 13 and 18.
 */
export const fundCommands = commandsOf(29, {
  1: request("等级基金-信息", null, FundPlayerGradeResult),
  2: request("等级基金-领取基础奖励", IntValue, BoolValue),
  3: request("等级基金-领取额外奖励", IntValue, BoolValue),
  4: request("等级基金-一键领取", null, BoolValue),
  5: request("宝箱基金-信息", null, FundTreasureBoxResult),
  6: request("宝箱基金-领取基础奖励", IntValue, BoolValue),
  7: request("宝箱基金-领取额外奖励", IntValue, BoolValue),
  8: request("宝箱基金-一键领取", null, BoolValue),
  9: request("竞技场基金-信息", null, FundArenaResult),
  10: request("竞技场基金-领取基础奖励", IntValue, BoolValue),
  11: request("竞技场基金-领取额外奖励", IntValue, BoolValue),
  12: request("竞技场基金-一键领取", null, BoolValue),
  13: request("跨服竞技场基金-信息", null, FundCrossArenaDto),
  14: request("跨服竞技场基金-领取基础奖励", IntValue, BoolValue),
  15: request("跨服竞技场基金-领取额外奖励", IntValue, BoolValue),
  16: request("跨服竞技场基金-一键领取", null, BoolValue),
  17: request("竞技场基金-领取溢出奖励", null, FundArenaOverflowResult),
  18: request("闯关基金-信息", null, FundPlayerTollgateResult),
  19: request("闯关基金-领取基础奖励", IntValue, BoolValue),
  20: request("闯关基金-领取额外奖励", IntValue, BoolValue),
  21: request("闯关基金-一键领取", IntValue, BoolValue),
  22: request("跨服竞技场基金-领取溢出奖励", null, FundCrossArenaOverflowDto),
  50: push("等级基金信息变化推送", FundPlayerGradeResult),
  51: push("宝箱基金信息变化推送", FundTreasureBoxResult),
  52: push("竞技场基金信息变化推送", FundArenaResult),
  53: push("跨服竞技场基金信息变化推送", FundCrossArenaDto),
  54: push("竞技场基金溢出奖励推送", FundArenaOverflowResult),
  55: push("闯关基金信息变化推送", FundPlayerTollgateResult),
  56: push("跨服竞技场基金-溢出奖励推送", FundCrossArenaOverflowDto),
});

/**
 * Despite the PassCard prefix, these constants come from main command 29, not from
 * passCardCommands at 47: this one has id 29 * 0x10000 + 1 = 1900545.
 */
export const PassCard_GradeFund_Info_SubCMD = fundCommands[1];
export const PassCard_GradeFund_getBase_SubCMD = fundCommands[2];
export const PassCard_GradeFund_getExtra_SubCMD = fundCommands[3];
export const PassCard_GradeFund_getAll_SubCMD = fundCommands[4];
export const PassCard_BoxFund_Info_SubCMD = fundCommands[5];
export const PassCard_BoxFund_getBase_SubCMD = fundCommands[6];
export const PassCard_BoxFund_getExtra_SubCMD = fundCommands[7];
export const PassCard_BoxFund_getAll_SubCMD = fundCommands[8];
/**
 * Carries the same FundPlayerGradeResult as the grade fund's information request in row 1.
 */
export const PassCard_Fund_PlayerGradeResult_SubCMD = fundCommands[50];
export const PassCard_Fund_TreasureBoxResult_SubCMD = fundCommands[51];

/**
 * Row 2 sends an IntValue to claim one reward; row 3 claims them all and sends nothing.
 */
export const privilegeCardCommands = commandsOf(37, {
  1: request("特权卡-信息", null, PrivilegeCardInfoDto),
  2: request("特权卡-领取每日奖励", IntValue, BoolValue),
  3: request("特权卡-一键领取每日奖励", null, BoolValue),
});

export const PrivilegeCard_Info_SubCMD = privilegeCardCommands[1];
export const PrivilegeCard_Receive_SubCMD = privilegeCardCommands[2];
export const PrivilegeCard_ReceiveOneKey_SubCMD = privilegeCardCommands[3];

/**
 * Rows 5 to 8 repeat rows 1 to 4 for the farm card, so a farm sub command is the active one plus
 * 4. Task rewards return the whole PassCardResult, but the two other reward rows have answer types
 * of their own.
 */
export const passCardCommands = commandsOf(47, {
  1: request("活跃战令-信息", null, PassCardResult),
  2: request("活跃战令-领取任务奖励", IntValue, PassCardResult),
  3: request("活跃战令-领取奖励", null, PassCardRewardGradeResult),
  4: request("活跃战令-领取宝箱奖励", null, PassCardRewardBoxResult),
  5: request("农田战令-信息", null, PassCardResult),
  6: request("农田战令-领取任务奖励", IntValue, PassCardResult),
  7: request("农田战令-领取奖励", null, PassCardRewardGradeResult),
  8: request("农田战令-领取宝箱奖励", null, PassCardRewardBoxResult),
  50: push("活跃战令任务状态推送", MissionItemMapDto),
  51: push("农田战令任务状态推送", MissionItemMapDto),
});

export const PassCardDetail_Active_Info_SubCMD = passCardCommands[1];
export const PassCardDetail_Active_getTask_SubCMD = passCardCommands[2];
export const PassCardDetail_Active_getReward_SubCMD = passCardCommands[3];
export const PassCardDetail_Active_getBox_SubCMD = passCardCommands[4];
export const PassCardDetail_Farm_Info_SubCMD = passCardCommands[5];
export const PassCardDetail_Farm_getTask_SubCMD = passCardCommands[6];
export const PassCardDetail_Farm_getReward_SubCMD = passCardCommands[7];
export const PassCardDetail_Farm_getBox_SubCMD = passCardCommands[8];
/**
 * Both mission pushes carry MissionItemMapDto, so the sub command, 50 or 51, decides which card is
 * updated.
 */
export const PassCardDetail_ActiveMission_Update_SubCMD = passCardCommands[50];
export const PassCardDetail_FarmMission_Update_SubCMD = passCardCommands[51];

/**
 * The pushes here are numbered from 1, so their sub commands look like those of requests. Row 2
 * delivers the same TitleInfo as requests 1, 3 and 4 of main command 7.
 */
export const vipCommands = commandsOf(64, {
  1: push("VIP信息变更推送", VipInfoDto),
  2: push("头衔信息变更推送", TitleInfo),
});

/**
 * The only row is push 50, with id 73 * 0x10000 + 50 = 4784178.
 */
export const loginBroadcastCommands = commandsOf(73, {
  50: push("部落特权-登录广播", LoginBroadcastResult),
});
