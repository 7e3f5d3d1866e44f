/*
 * Declares the commands of the home area: mining, institute, farm, altar, park and servants, one
 * main command each. Contests in the farm, park and servant tables take two requests, one to begin
 * and one to settle, each with its own answer. Actions started by an advertisement have push rows
 * that reuse the answer type of a normal request. The first four tables have constants for each
 * row, while park and servant rows are read by index.
 */
import { PropListResult } from "../messages/common.ts";
import { BoolValue, IntValue, IntValueList, LongValue, LongValueList, StringValue } from "../messages/envelope.ts";
import {
  HomeAltarInfoDto,
  HomeAltarItemDto,
  HomeAltarLockItemVo,
  HomeAltarPlanNameVo,
  HomeInstituteResult,
  HomeInstituteUpgradeResult,
  HomeMiningAddStatusResult,
  HomeMiningAutoResult,
  HomeMiningOperateResult,
  HomeMiningResult,
} from "../messages/home.ts";
import {
  HomeFarmAddStatusDto,
  HomeFarmBattleBeginDto,
  HomeFarmBattleDoneDto,
  HomeFarmBattleParam,
  HomeFarmBuildUpgradeInfoDto,
  HomeFarmBuildUpgradeResultDto,
  HomeFarmDto,
  HomeFarmExtInfoDto,
  HomeFarmFertilizeParam,
  HomeFarmInfoDto,
  HomeFarmLandInfoDto,
  HomeFarmLogLabelDto,
  HomeFarmPlayersDto,
  HomeFarmVegetealLabelDto,
  HomeFarmVegetealResult,
} from "../messages/homeFarm.ts";
import {
  HomeParkAdornItemDto,
  HomeParkAdornPosDto,
  HomeParkAdornUseVo,
  HomeParkAreaDto,
  HomeParkBattleBeginResult,
  HomeParkBattleDoneResult,
  HomeParkBattleParam,
  HomeParkBriefInfoDto,
  HomeParkCollectVo,
  HomeParkedRewardDto,
  HomeParkInfoDto,
  HomeParkLogsDto,
  HomeParkManagementDto,
  HomeParkPlayersDto,
  HomeParkResult,
  HomeParkSearchDto,
  HomeParkSpaceQuitDto,
  HomeParkVo,
} from "../messages/homePark.ts";
import {
  HomeSlaveBattleBeginDto,
  HomeSlaveBattleVo,
  HomeSlaveBriefPlayerListDto,
  HomeSlaveDetailDto,
  HomeSlaveDto,
  HomeSlavePlayerDto,
  HomeSlaveRankDto,
  HomeSlaveRecordLabelDto,
  HomeSlaveRemarkVo,
  HomeSlaveRewardDto,
  HomeSlaveRewardLabelDto,
  HomeSlaveSearchLabelDto,
} from "../messages/homeServants.ts";
import { RankingPageParam } from "../messages/rankings.ts";
import { commandsOf, push, request } from "./command.ts";

/**
 * Push 50 delivers the same HomeMiningAutoResult that request 3 answers with, so automatic mining
 * has one result type whichever way it arrives. Row 2 takes an IntValueList, not a single value.
 */
export const miningCommands = commandsOf(22, {
  1: request("挖矿-信息", null, HomeMiningResult),
  2: request("挖矿-操作", IntValueList, HomeMiningOperateResult),
  3: request("挖矿-自动挖矿", IntValue, HomeMiningAutoResult),
  4: request("挖矿-洛阳铲恢复信息", null, LongValue),
  5: request("挖矿-领取探索目标奖励", null, IntValue),
  50: push("家园-挖矿-广告自动挖矿下发", HomeMiningAutoResult),
  51: push("家园挖矿-加成状态变化下发", HomeMiningAddStatusResult),
});

export const Home_Mining_Info_SubCMD = miningCommands[1];
export const Home_Mining_Operate_SubCMD = miningCommands[2];
export const Home_Mining_Auto_SubCMD = miningCommands[3];
/**
 * The answer is a plain LongValue rather than a mining message, and the request has no body.
 */
export const Home_Mining_Recover_SubCMD = miningCommands[4];
export const Home_Mining_ReceiveAccum_SubCMD = miningCommands[5];
export const Home_Mining_AutoAd_SubCMD = miningCommands[50];
export const Home_Mining_AddBuff_SubCMD = miningCommands[51];

/**
 * Rows 2 and 6 both upgrade with an IntValue, but row 2 returns only a BoolValue while row 6
 * returns HomeInstituteUpgradeResult, as do both speed-up requests and push 50. There is no row 3,
 * and the gap keeps row 4 at id 24 * 0x10000 + 4 = 1572868.
 */
export const instituteCommands = commandsOf(24, {
  1: request("研究所-信息", null, HomeInstituteResult),
  2: request("研究所-升级", IntValue, BoolValue),
  4: request("研究所-加速券加速", IntValue, HomeInstituteUpgradeResult),
  5: request("研究所-道具加速", PropListResult, HomeInstituteUpgradeResult),
  6: request("研究所-新版升级", IntValue, HomeInstituteUpgradeResult),
  50: push("广告加速研究下发", HomeInstituteUpgradeResult),
});

export const Home_Institute_Info_SubCMD = instituteCommands[1];
export const Home_Institute_Upgrade_SubCMD = instituteCommands[2];
export const Home_Institute_SpeedUpItem_SubCMD = instituteCommands[4];
/**
 * Sends a PropListResult as its body; the Result in that name doesn't mean it is only received.
 * The constant above sends an IntValue instead.
 */
export const Home_Institute_SpeedUpProp_SubCMD = instituteCommands[5];
export const Home_Institute_Upgrade_New_SubCMD = instituteCommands[6];
export const Home_Institute_SpeedUpAd_SubCMD = instituteCommands[50];

/**
 * Rows 4, 5 and 7 and push 51 deliver HomeFarmLandInfoDto, while rows 6 and 15 return the
 * HomeFarmInfoDto. Speeding up a building ends in HomeFarmBuildUpgradeResultDto through rows 10
 * and 16 and push 50. Rows 12 and 13 share the body type HomeFarmBattleParam but not the answer
 * type. Sub command 8 isn't used, so row 9 keeps id 1638409.
 */
export const farmCommands = commandsOf(25, {
  1: request("农场-信息", null, HomeFarmDto),
  2: request("农场-偷菜标签页信息", null, HomeFarmVegetealLabelDto),
  3: request("农场-日志标签页信息", null, HomeFarmLogLabelDto),
  4: request("农场-种植", IntValueList, HomeFarmLandInfoDto),
  5: request("农场-收割", IntValue, HomeFarmLandInfoDto),
  6: request("农场-收获", IntValue, HomeFarmInfoDto),
  7: request("农场-施肥", HomeFarmFertilizeParam, HomeFarmLandInfoDto),
  9: request("农场-建筑升级", IntValue, HomeFarmBuildUpgradeInfoDto),
  10: request("农场-建筑升级加速", IntValue, HomeFarmBuildUpgradeResultDto),
  11: request("农场-偷菜", LongValueList, HomeFarmVegetealResult),
  12: request("农场-战斗开始", HomeFarmBattleParam, HomeFarmBattleBeginDto),
  13: request("农场-战斗结算", HomeFarmBattleParam, HomeFarmBattleDoneDto),
  14: request("农场-刷新可偷菜玩家", null, HomeFarmPlayersDto),
  15: request("农场-指定玩家农场信息", LongValue, HomeFarmInfoDto),
  16: request("农场-新版建筑升级加速", PropListResult, HomeFarmBuildUpgradeResultDto),
  17: request("农场-购买", IntValueList, BoolValue),
  18: request("农场-额外信息", null, HomeFarmExtInfoDto),
  19: request("农场-好友标签信息", null, HomeFarmPlayersDto),
  50: push("建筑升级下发", HomeFarmBuildUpgradeResultDto),
  51: push("农田状态变化下发", HomeFarmLandInfoDto),
  52: push("农田移除下发", IntValueList),
  53: push("家园农场-加成状态变化下发", HomeFarmAddStatusDto),
});

export const Home_Farm_Info_SubCMD = farmCommands[1];
export const Home_Farm_VegetealInfo_SubCMD = farmCommands[2];
export const Home_Farm_LogInfo_SubCMD = farmCommands[3];
export const Home_Farm_Plant_SubCMD = farmCommands[4];
/**
 * Not the same as Home_Farm_Receive_SubCMD: this row returns HomeFarmLandInfoDto, the next one
 * HomeFarmInfoDto.
 */
export const Home_Farm_Reap_SubCMD = farmCommands[5];
export const Home_Farm_Receive_SubCMD = farmCommands[6];
export const Home_Farm_Fertilize_SubCMD = farmCommands[7];
export const Home_Farm_BuildUpgrade_SubCMD = farmCommands[9];
export const Home_Farm_BuildSpeedUp_SubCMD = farmCommands[10];
export const Home_Farm_Vegeteal_SubCMD = farmCommands[11];
export const Home_Farm_BattleBegin_SubCMD = farmCommands[12];
export const Home_Farm_BattleDone_SubCMD = farmCommands[13];
export const Home_Farm_RefreshPlayers_SubCMD = farmCommands[14];
export const Home_Farm_GetFarmInfo_SubCMD = farmCommands[15];
/**
 * Takes a PropListResult body where Home_Farm_BuildSpeedUp_SubCMD takes an IntValue; the answers
 * have the same type.
 */
export const Home_Farm_BuildSpeedUpProp_SubCMD = farmCommands[16];
export const Home_Farm_Buy_SubCMD = farmCommands[17];
export const Home_Farm_ExtraInfo_SubCMD = farmCommands[18];
export const Home_Farm_FriendInfo_SubCMD = farmCommands[19];
export const Home_Farm_BuildAdSpeedUp_SubCMD = farmCommands[50];
export const Home_Farm_LandInfoUpdate_SubCMD = farmCommands[51];
/**
 * Carries an IntValueList, not the land message of push 51, so the two land pushes need separate
 * handling.
 */
export const Home_Farm_LandDelete_SubCMD = farmCommands[52];
export const Home_Farm_AddBuff_SubCMD = farmCommands[53];

/**
 * Rows 1 and 2 return the full HomeAltarInfoDto and row 3 a HomeAltarItemDto. Locking, switching
 * and renaming return only a BoolValue, so a caller can't read the changed altar from those
 * answers.
 */
export const altarCommands = commandsOf(28, {
  1: request("祭台-信息", null, HomeAltarInfoDto),
  2: request("祭台-祈灵", IntValue, HomeAltarInfoDto),
  3: request("祭台-解锁词条", IntValueList, HomeAltarItemDto),
  4: request("祭台-修改词条锁定状态", HomeAltarLockItemVo, BoolValue),
  5: request("祭台-切换方案", IntValue, BoolValue),
  6: request("祭台-修改方案名", HomeAltarPlanNameVo, BoolValue),
});

export const HomeAltar_Info_SubCMD = altarCommands[1];
export const HomeAltar_Pray_SubCMD = altarCommands[2];
export const HomeAltar_Unlock_SubCMD = altarCommands[3];
export const HomeAltar_LockItem_SubCMD = altarCommands[4];
export const HomeAltar_SwitchPlan_SubCMD = altarCommands[5];
export const HomeAltar_ChangePlanName_SubCMD = altarCommands[6];

/**
 * Rows 4 and 5 begin and settle a battle with the same HomeParkBattleParam type.
 * HomeParkManagementDto is sent by the client in row 9, although its name ends like those of the
 * answers. HomeParkLogsDto arrives both as the answer to row 11 and in push 51, whose id is 34 *
 * 0x10000 + 51 = 2228275.
 */
export const parkCommands = commandsOf(34, {
  1: request("停车场-信息", null, HomeParkInfoDto),
  2: request("停车场-停车", HomeParkVo, HomeParkResult),
  3: request("停车场-收车", IntValue, BoolValue),
  4: request("停车场-战斗开始", HomeParkBattleParam, HomeParkBattleBeginResult),
  5: request("停车场-战斗结算", HomeParkBattleParam, HomeParkBattleDoneResult),
  6: request("停车场-改名", StringValue, BoolValue),
  7: request("停车场-装饰升级", IntValue, HomeParkAdornItemDto),
  8: request("停车场-使用装饰", HomeParkAdornUseVo, HomeParkAdornPosDto),
  9: request("停车场-设置管理费", HomeParkManagementDto, BoolValue),
  10: request("停车场-收藏玩家", HomeParkCollectVo, BoolValue),
  11: request("停车场-日志", null, HomeParkLogsDto),
  12: request("停车场-好友列表", null, HomeParkPlayersDto),
  13: request("停车场-搜索信息", null, HomeParkSearchDto),
  14: request("停车场-刷新空闲列表", null, HomeParkPlayersDto),
  15: request("停车场-简要信息", LongValueList, HomeParkBriefInfoDto),
  16: request("停车场-车位信息", LongValueList, HomeParkAreaDto),
  17: request("停车场-停车收益信息", IntValue, HomeParkedRewardDto),
  50: push("家园停车场-车位中收车下发", HomeParkSpaceQuitDto),
  51: push("家园停车场-日志下发", HomeParkLogsDto),
});

/**
 * Capture uses rows 9 and 10, resistance rows 12 and 13. Both begin with a LongValue and settle
 * with a HomeSlaveBattleVo, but settling a capture returns HomeSlavePlayerDto and settling
 * resistance a BoolValue. Row 8 is unusual in sending a BoolValue as its body. The table has no
 * push rows.
 */
export const servantCommands = commandsOf(53, {
  1: request("打工仔-信息", null, HomeSlaveDto),
  2: request("打工仔-玩家详情", LongValue, HomeSlaveDetailDto),
  3: request("打工仔-搜索标签页信息", null, HomeSlaveSearchLabelDto),
  4: request("打工仔-刷新其他玩家", null, HomeSlaveBriefPlayerListDto),
  5: request("打工仔-好友标签页信息", null, HomeSlaveBriefPlayerListDto),
  6: request("打工仔-战斗记录", null, HomeSlaveRecordLabelDto),
  7: request("打工仔-奖励信息", null, HomeSlaveRewardLabelDto),
  8: request("打工仔-领取奖励", BoolValue, HomeSlaveRewardDto),
  9: request("打工仔-抓捕开始", LongValue, HomeSlaveBattleBeginDto),
  10: request("打工仔-抓捕结算", HomeSlaveBattleVo, HomeSlavePlayerDto),
  11: request("打工仔-释放", LongValue, BoolValue),
  12: request("打工仔-反抗开始", LongValue, HomeSlaveBattleBeginDto),
  13: request("打工仔-反抗结算", HomeSlaveBattleVo, BoolValue),
  14: request("打工仔-修改备注", HomeSlaveRemarkVo, BoolValue),
  15: request("打工仔-排行榜", RankingPageParam, HomeSlaveRankDto),
});
