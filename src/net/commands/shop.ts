/*
 * Describes the commands around buying: the shop, tollgate gifts, spending rewards, limited gifts,
 * rebate eggs and war cars, each under its own main number. In several of these tables a push
 * repeats the message type of an info request, so that later changes arrive in the shape of the
 * first answer.
 */
import { BoolValue, IntValue, IntValueList, LongValue } from "../messages/envelope.ts";
import {
  BoxLimitGiftInfoDto,
  LimitChargeDailyDto,
  LimitChargeDto,
  LimitGiftDto,
  PassTollgateGiftDto,
  RebateEggDto,
  ShopAdAccumDto,
  ShopBuyParam,
  ShopBuyResult,
  ShopGoodsAddPush,
  ShopInfoResult,
  ShopInterBuyParam,
  ShopInterBuyPush,
  ShopInterBuyResult,
  ShopSetSelectGiftParam,
  WarCarDayRewardParam,
  WarCarResult,
} from "../messages/shop.ts";
import { commandsOf, push, request } from "./command.ts";

/**
 * A purchase with real money takes two steps: row 3 answers the order with a ShopInterBuyResult,
 * and the outcome comes separately as push 50. The answer to row 3 is therefore not yet the result
 * of the purchase.
 */
export const shopCommands = commandsOf(21, {
  1: request("商店-信息", IntValueList, ShopInfoResult),
  2: request("商店-购买", ShopBuyParam, ShopBuyResult),
  3: request("商店-内购下单", ShopInterBuyParam, ShopInterBuyResult),
  4: request("商店-广告累计信息", null, ShopAdAccumDto),
  5: request("商店-领取广告累计奖励", null, ShopAdAccumDto),
  6: request("商店-设置自选礼包", ShopSetSelectGiftParam, BoolValue),
  50: push("内购结果推送", ShopInterBuyPush),
  51: push("内部新添商品记录时 推送", ShopGoodsAddPush),
});

export const tollgateGiftCommands = commandsOf(43, {
  1: request("闯关狂送-信息", null, PassTollgateGiftDto),
  2: request("闯关狂送-领取", IntValue, BoolValue),
});

export const PassTollgate_Info_SubCMD = tollgateGiftCommands[1];
export const PassTollgate_Receive_SubCMD = tollgateGiftCommands[2];

/**
 * Two activities share this table. Rows 1, 2 and 50 belong to the accumulated spending, rows 3, 4
 * and 51 to the daily one, and their info types differ.
 */
export const limitChargeCommands = commandsOf(52, {
  1: request("累计消费-信息", null, LimitChargeDto),
  2: request("累计消费-领取", IntValue, BoolValue),
  3: request("每日消费-信息", null, LimitChargeDailyDto),
  4: request("每日消费-领取奖励", IntValue, BoolValue),
  50: push("限时消费，累计消费充值后下发", LimitChargeDto),
  51: push("限时消费，每日消费充值后下发", LimitChargeDailyDto),
});

export const LimitCharge_Info_SubCMD = limitChargeCommands[1];
export const LimitCharge_Receive_SubCMD = limitChargeCommands[2];
export const LimitCharge_dailyInfo_SubCMD = limitChargeCommands[3];
export const LimitCharge_dailyReceive_SubCMD = limitChargeCommands[4];
export const LimitCharge_chargePush_SubCMD = limitChargeCommands[50];
export const LimitCharge_dailyChargePush_SubCMD = limitChargeCommands[51];

/**
 * Push 50 goes with row 1 and push 51 with row 2; each pair shares one message type.
 */
export const limitGiftCommands = commandsOf(54, {
  1: request("限时礼包-信息", null, LimitGiftDto),
  2: request("宝箱限时礼包-信息", null, BoxLimitGiftInfoDto),
  50: push("限时礼包-下发解锁的礼包", LimitGiftDto),
  51: push("宝箱限时礼包-解锁礼包下发", BoxLimitGiftInfoDto),
});

export const rebateEggCommands = commandsOf(63, {
  1: request("信息", null, RebateEggDto),
  2: request("领取奖励", IntValue, BoolValue),
  50: push("返利彩蛋，充值后下发", RebateEggDto),
});

/**
 * Info is row 2 here, not row 1, which already claims a reward.
 */
export const warCarCommands = commandsOf(65, {
  1: request("战车豪礼-领取每日奖励", IntValueList, LongValue),
  2: request("战车豪礼-信息", null, WarCarResult),
  3: request("战车豪礼加强-领取每日奖励", WarCarDayRewardParam, LongValue),
});
