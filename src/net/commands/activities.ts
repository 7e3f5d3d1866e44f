/*
 * Declares the commands of the timed activities, one group for each main number. A row's key is
 * the sub number; the row gives the label for the log, the body to send and the message that the
 * answer is decoded as. The sending and reading functions are built from such rows, so changing a
 * body or an answer here changes their signatures. Exported names that end in CMD are second
 * handles on single rows, not commands of their own.
 */
import {
  ActivityInfoListResult,
  ActivityRankInfoResult,
  ActivityStatusPush,
  AdProfitCloseVo,
  AdProfitInfoDto,
  AdProfitItemDto,
  AncientTreasuryResult,
  CelebrationRescueTeamResult,
  FestivalCruiseDrawDto,
  FestivalCruiseDto,
  FestivalCruiseRollDto,
  FestivalTreasureHuntResult,
  LuckyGachaponDrawDto,
  LuckyGachaponDto,
  LuckyGachaponRollDto,
  OperateSignDto,
  SignInfoDto,
  WishingTreeAwardResult,
  WishingTreeResult,
} from "../messages/activities.ts";
import { MissionItemMapDto } from "../messages/common.ts";
import { BoolValue, IntValue, IntValueList, LongValue } from "../messages/envelope.ts";
import { VipInfoDto } from "../messages/funds.ts";
import { PreferentialCardDto } from "../messages/shop.ts";
import { commandsOf, push, request } from "./command.ts";

/**
 * The main number 33 and the key make the id: 33 × 65536 + 50 = 2162738 for the push. A null body
 * means the sender takes callbacks only, while the ranking wants a message with a bigint value
 * first.
 */
export const activityCommands = commandsOf(33, {
  1: request("活动-列表", null, ActivityInfoListResult),
  2: request("活动-排行榜", LongValue, ActivityRankInfoResult),
  50: push("活动状态推送", ActivityStatusPush),
});

/**
 * Closing an advertisement is the one request here with a body of several fields. The daily reset
 * pushes the same message that the information request answers with, so one handler can take both.
 */
export const advertisementCommands = commandsOf(36, {
  1: request("广告收益-信息", null, AdProfitInfoDto),
  2: request("广告收益-广告加载", IntValue, BoolValue),
  3: request("广告收益-广告关闭", AdProfitCloseVo, AdProfitItemDto),
  4: request("飞翔炸弹-领取", null, BoolValue),
  50: push("飞翔炸弹黑 领取通知", BoolValue),
  51: push("广告收益-每日重置推送", AdProfitInfoDto),
});

/**
 * These point at the rows above and carry the same ids. A test lets no two names ending in CMD
 * share an id, so a second alias for a row would fail it.
 */
export const Ad_Info_SubCMD = advertisementCommands[1];
export const Ad_Load_SubCMD = advertisementCommands[2];
export const Ad_Close_SubCMD = advertisementCommands[3];
export const Ad_InfoReset_SubCMD = advertisementCommands[51];

/**
 * What makes a row a push is the function that builds it, not its number. Pushes in these groups
 * sit at 50 and above, but other groups have them lower.
 */
export const gachaponCommands = commandsOf(48, {
  1: request("幸运扭蛋机-信息", null, LuckyGachaponDto),
  2: request("幸运扭蛋机-抽取", IntValue, LuckyGachaponDrawDto),
  3: request("幸运扭蛋机-自选奖励", IntValueList, BoolValue),
  4: request("幸运扭蛋机-领取累计奖励", IntValue, BoolValue),
  5: request("幸运扭蛋机-领取任务奖励", IntValue, BoolValue),
  6: request("幸运扭蛋机-打开界面", null, BoolValue),
  7: request("幸运扭蛋机-关闭界面", null, BoolValue),
  50: push("幸运扭蛋机-任务状态推送", MissionItemMapDto),
  51: push("幸运扭蛋机-抽中限量下发", LuckyGachaponRollDto),
});

/**
 * Each picks its row by the sub number, so renumbering a row means changing its line here as well.
 */
export const LuckyGachapon_Info_SubCMD = gachaponCommands[1];
export const LuckyGachapon_Draw_SubCMD = gachaponCommands[2];
export const LuckyGachapon_SelectReward_SubCMD = gachaponCommands[3];
export const LuckyGachapon_CountReceive_SubCMD = gachaponCommands[4];
export const LuckyGachapon_MissionReceive_SubCMD = gachaponCommands[5];
export const LuckyGachapon_Open_SubCMD = gachaponCommands[6];
export const LuckyGachapon_Close_SubCMD = gachaponCommands[7];
export const LuckyGachapon_MissionUpdate_SubCMD = gachaponCommands[50];
export const LuckyGachapon_MarqueeUpdate_SubCMD = gachaponCommands[51];

/**
 * Several activities share this main number, told apart by ranges of sub numbers. The gap from 8
 * to 11 is harmless, since the keys are written out and not counted. A search in the treasury
 * answers with the full information again, so its result can replace what the client held.
 */
export const festivalCommands = commandsOf(59, {
  1: request("优惠卡-信息", null, PreferentialCardDto),
  2: request("优惠卡-领取奖励", IntValue, BoolValue),
  3: request("双节探宝-信息", null, FestivalTreasureHuntResult),
  4: request("双节探宝-奖励", IntValue, BoolValue),
  5: request("七日签到-信息", null, OperateSignDto),
  6: request("七日签到-领取奖励", IntValue, BoolValue),
  12: request("庆典救援队-信息", null, CelebrationRescueTeamResult),
  13: request("庆典救援队-挑战完成", IntValue, BoolValue),
  14: request("庆典救援队-领取奖励", IntValue, BoolValue),
  15: request("远古宝库-本服活动 信息", null, AncientTreasuryResult),
  16: request("远古宝库-本服活动 寻宝", IntValue, AncientTreasuryResult),
  17: request("远古宝库-全服活动 信息", null, AncientTreasuryResult),
  18: request("远古宝库-全服活动 寻宝", IntValue, AncientTreasuryResult),
});

/**
 * Both answers are a bare number, and neither request carries a body.
 */
export const scratchTicketCommands = commandsOf(60, {
  1: request("刮刮乐-信息", null, IntValue),
  2: request("刮刮乐-投入", null, IntValue),
});

/**
 * All but the last answer with the whole sign-in state, so after any of these five the client can
 * take the answer as its new state instead of patching the old one.
 */
export const signInCommands = commandsOf(61, {
  1: request("签到信息", null, SignInfoDto),
  2: request("补签", null, SignInfoDto),
  3: request("签到", null, SignInfoDto),
  4: request("领取vip奖励", IntValue, SignInfoDto),
  5: request("天数奖励", null, SignInfoDto),
  6: request("VIP信息", null, VipInfoDto),
});

export const wishingTreeCommands = commandsOf(62, {
  1: request("许愿树-信息", null, WishingTreeResult),
  2: request("许愿树-投入", null, BoolValue),
  3: request("打开界面", null, BoolValue),
  4: request("关闭界面", null, BoolValue),
  50: push("许愿树-高倍率推送", WishingTreeAwardResult),
});

/**
 * The short labels are still told apart in the log, because each line starts with main and sub
 * number, such as [66-1]. Sub numbers 5 and 50 aren't used in this group, though the gachapon
 * group, built much alike, has both.
 */
export const cruiseCommands = commandsOf(66, {
  1: request("信息", null, FestivalCruiseDto),
  2: request("抽取", IntValue, FestivalCruiseDrawDto),
  3: request("自选奖励", IntValueList, BoolValue),
  4: request("领取累计奖励", IntValue, BoolValue),
  6: request("打开页面", null, BoolValue),
  7: request("关闭页面", null, BoolValue),
  51: push("双节巡游-抽中限量下发", FestivalCruiseRollDto),
});
