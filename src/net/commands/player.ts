/*
 * Describes the commands of main number 6, which gathers many features in one number space: mail,
 * settings, player lookups, handbook, lucky turntable, invitations, seven-day login, box looks and
 * achievements. The table fixes for each sub command what is sent and how the answer is decoded,
 * and the constants below name a part of its rows by feature. Since the features share one main
 * number, a new row needs a sub number that none of them uses.
 */
import { LuckyTurnDto, SevenDayDto } from "../messages/activities.ts";
import {
  BattlePlayerResult,
  BattlePlayerResultList,
  BattlePropertySourceResult,
  BattlePropertySourceVo,
} from "../messages/battle.ts";
import { PropListResult, SucceedResponse } from "../messages/common.ts";
import { BoolValue, IntValue, IntValueList, LongValue, LongValueList, StringValue } from "../messages/envelope.ts";
import { BoxInfoDto } from "../messages/equipment.ts";
import { InviteFriendResult } from "../messages/friends.ts";
import { BanUserNotify, PlayerInfoReq, PlayerInfoResult } from "../messages/login.ts";
import { MailboxPb, MailPb } from "../messages/mail.ts";
import {
  AchievementInfoDto,
  BackpackDataPush,
  BriefPlayerListResult,
  BriefPlayerResult,
  BriefStatePlayerListResult,
  BriefStatePlayerResult,
  MarqueePush,
  PlayerSettingsInfo,
  ReportPlayerParam,
  SimplePlayerResult,
  UserPropertyPush,
} from "../messages/players.ts";
import { commandsOf, push, request } from "./command.ts";

/**
 * The keys are the protocol's sub numbers, not positions, so the gaps at 12 to 15, 36, 37 and 39
 * must stay and rows can't be renumbered. Nor does a number tell the kind: 50 to 58 are pushes,
 * but 90 and 91 are requests again. Lookups come in single and batch forms with separate numbers:
 * 23 sends a LongValue and gets a BattlePlayerResult, 46 sends a LongValueList and gets a
 * BattlePlayerResultList. Rows 47 and 48 answer with the same types as 21 and 22 but send a
 * PlayerInfoReq, because they ask about a given server.
 */
export const playerCommands = commandsOf(6, {
  1: request("创角礼包-领取", null, SucceedResponse),
  2: request("玩家信息", null, PlayerInfoResult),
  3: request("邮件-列表", null, MailboxPb),
  4: request("邮件-阅读", LongValue, SucceedResponse),
  5: request("邮件-领取附件", LongValue, SucceedResponse),
  6: request("邮件-删除", LongValue, SucceedResponse),
  7: request("邮件-删除已读", null, SucceedResponse),
  8: request("邮件-一键领取", null, SucceedResponse),
  9: request("邮件-领取过期道具", null, SucceedResponse),
  10: request("查询玩家在线信息", LongValue, BriefStatePlayerResult),
  11: request("玩家设置", PlayerSettingsInfo, SucceedResponse),
  16: request("礼包码兑换", StringValue, PropListResult),
  17: request("修改名字", StringValue, SucceedResponse),
  18: request("修改性别", IntValue, SucceedResponse),
  19: request("改名次数", null, IntValue),
  20: request("改性别次数", null, IntValue),
  21: request("查询本服玩家简要信息", LongValue, BriefPlayerResult),
  22: request("查询本服玩家信息", LongValue, SimplePlayerResult),
  23: request("查询玩家战斗信息", LongValue, BattlePlayerResult),
  24: request("批量查询玩家简要信息", LongValueList, BriefPlayerListResult),
  25: request("批量查询玩家在线信息", LongValueList, BriefStatePlayerListResult),
  26: request("图鉴-技能强化", IntValue, IntValue),
  27: request("图鉴-同伴强化", IntValue, IntValue),
  28: request("幸运转盘-开始", null, LuckyTurnDto),
  29: request("幸运转盘-领取奖励", null, LuckyTurnDto),
  30: request("邀请好友-信息", null, InviteFriendResult),
  31: request("邀请好友-领取奖励", IntValue, SucceedResponse),
  32: request("分享游戏", null, SucceedResponse),
  33: request("订阅消息", IntValue, SucceedResponse),
  34: request("使用自选礼包", IntValueList, BoolValue),
  35: request("七天登录-信息", null, SevenDayDto),
  38: request("七天登录-领取奖励", IntValue, BoolValue),
  40: request("幸运转盘-信息", null, LuckyTurnDto),
  41: request("宝箱外观-信息", null, BoxInfoDto),
  42: request("宝箱外观-更换", IntValue, BoxInfoDto),
  43: request("成就-信息", null, AchievementInfoDto),
  44: request("成就-领取奖励", IntValue, AchievementInfoDto),
  45: request("战斗属性来源", BattlePropertySourceVo, BattlePropertySourceResult),
  46: request("批量查询玩家战斗信息", LongValueList, BattlePlayerResultList),
  47: request("查询指定服玩家简要信息", PlayerInfoReq, BriefPlayerResult),
  48: request("查询指定服玩家信息", PlayerInfoReq, SimplePlayerResult),
  49: request("举报玩家", ReportPlayerParam, SucceedResponse),
  50: push("推送有变化的背包数据", BackpackDataPush),
  51: push("推送玩家等级升级", IntValue),
  52: push("玩家战力及属性更新下发", UserPropertyPush),
  53: push("推送新邮件", MailPb),
  54: push("后台执法功能", BanUserNotify),
  55: push("跑马灯下发", MarqueePush),
  56: push("成就信息变更推送", AchievementInfoDto),
  57: push("版本号下发", StringValue),
  58: push("道具恢复时间推送", BackpackDataPush),
  90: request("玩家-预留90", null, SucceedResponse),
  91: request("玩家-预留91", null, SucceedResponse),
});

export const Player_PlayerInfo_SubCMD = playerCommands[2];
export const Mail_MailList_CMD = playerCommands[3];
export const Mail_MailRead_CMD = playerCommands[4];
/**
 * Takes the attachments of the one mail whose LongValue is sent; row 8 does it for all and sends
 * nothing.
 */
export const Mail_MailReceive_CMD = playerCommands[5];
export const Mail_MailDelete_CMD = playerCommands[6];
export const Mail_MailDeleteAllRead_CMD = playerCommands[7];
export const Mail_MailReceiveAll_CMD = playerCommands[8];
export const Mail_MailReceiveExpireProps_CMD = playerCommands[9];
/**
 * The settings travel from the client here: PlayerSettingsInfo is what is sent, not what comes
 * back.
 */
export const BaseInfoPanel_SettingInfo_SubCMD = playerCommands[11];
export const BaseInfoPanel_GiftCode_SubCMD = playerCommands[16];
export const BaseInfoPanel_ChangeName_SubCMD = playerCommands[17];
export const BaseInfoPanel_ChangeGender_SubCMD = playerCommands[18];
/**
 * The number of renames is a request of its own, answered with an IntValue; the rename itself, row
 * 17, answers with a SucceedResponse.
 */
export const BaseInfoPanel_ChangeNameCount_SubCMD = playerCommands[19];
export const BaseInfoPanel_ChangeGenderCount_SubCMD = playerCommands[20];
export const Player_BattlePlayerById_SubCMD = playerCommands[23];
/**
 * This is the batch form and needs a LongValueList, even for one player; the single form is row
 * 10, which has no constant here.
 */
export const Players_BriefStatePlayersByID_SubCMD = playerCommands[25];
export const Handbook_EnhanceSkill_SubCMD = playerCommands[26];
export const Handbook_EnhancePartner_SubCMD = playerCommands[27];
export const Invite_InviteFriendInfo_SubCMD = playerCommands[30];
export const Invite_InviteFriendReward_SubCMD = playerCommands[31];
export const Invite_ShareGame_SubCMD = playerCommands[32];
export const Invite_GameSubscribe_SubCMD = playerCommands[33];
export const Player_OptionalGiftUse_SubCMD = playerCommands[34];
export const Seven_Login_Info_SubCMD = playerCommands[35];
/**
 * Claims the reward and sends an IntValue, though its name differs from the info constant above
 * just by the missing "Info".
 */
export const Seven_Login_SubCMD = playerCommands[38];
/**
 * Row 58 pushes the same BackpackDataPush for recovery times but has its own id, so a listener for
 * this command doesn't hear it.
 */
export const Player_BackpackDataPush_SubCMD = playerCommands[50];
export const Player_PlayerLevelPush_SubCMD = playerCommands[51];
export const Player_UserPropertyPush_SubCMD = playerCommands[52];
/**
 * Brings one MailPb, while the list request answers with a whole MailboxPb, so the two can't share
 * a handler unchanged.
 */
export const Mail_MailNewPush_CMD = playerCommands[53];
