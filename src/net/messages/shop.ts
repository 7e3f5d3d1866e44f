/*
 * Declares the bodies for the shop, its purchases, gifts, cards and charge rewards. The shop's
 * state nests two maps, from a shop element to its goods records, and the same goods record
 * returns in purchase results and pushes, so a change to it reaches all of these. Params carry a
 * request's data, while the other records hold state or results. Several records have equal
 * layouts but are declared apart, and a change to one leaves its twin as it was.
 */
import { bool, int32, int64, list, map, one, string } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";

export const ShopInfoResult = message("ShopInfoResult", {
  shopElementMap: map(1, int32, () => ShopElementResult),
  shopPayMoneySumDaily: int64(2),
});
export type ShopInfoResult = TypeOf<typeof ShopInfoResult>;

/**
 * Each level of the nesting is a message of its own because the value of a map entry is a single
 * value, never another map.
 */
export const ShopElementResult = message("ShopElementResult", {
  goodsRecordMap: map(1, int32, () => ShopGoodsRecordResult),
});
export type ShopElementResult = TypeOf<typeof ShopElementResult>;

/**
 * The order of selectGiftSelfIndex survives the trip, repeated numbers included. For a key that
 * occurs twice in goodsRecordMap, the later record replaces the earlier one whole; the codec
 * doesn't merge their fields.
 */
export const ShopGoodsRecordResult = message("ShopGoodsRecordResult", {
  shopGoodsId: int32(1),
  buyCount: int32(2),
  payCount: int32(3),
  linkBuyExpireTime: int64(4),
  selectGiftSelfIndex: list(5, int32),
});
export type ShopGoodsRecordResult = TypeOf<typeof ShopGoodsRecordResult>;

export const WarCarResult = message("WarCarResult", {
  gradeInfoMap: map(1, int32, () => WarCarGradeInfo),
});
export type WarCarResult = TypeOf<typeof WarCarResult>;

/**
 * Both int64 fields are read as bigint, which keeps all 64 bits; a plain number is exact only up
 * to 2^53.
 */
export const WarCarGradeInfo = message("WarCarGradeInfo", {
  warCarTime: int64(1),
  warCarBuy: bool(2),
  warCarDayState: int64(3),
});
export type WarCarGradeInfo = TypeOf<typeof WarCarGradeInfo>;

/**
 * Days 1 and 3 travel as 18, 2, 1, 3: the tag of number 2, the length, then one byte for each day.
 */
export const WarCarDayRewardParam = message("WarCarDayRewardParam", {
  cfgId: int32(1),
  days: list(2, int32),
});
export type WarCarDayRewardParam = TypeOf<typeof WarCarDayRewardParam>;

export const BoxLimitGiftInfoDto = provisional("BoxLimitGiftInfoDto", {
  curGift: int32(1),
  buyFlag: bool(2),
  expireTime: int64(3),
});
export type BoxLimitGiftInfoDto = TypeOf<typeof BoxLimitGiftInfoDto>;

export const LimitChargeDailyDto = provisional("LimitChargeDailyDto", {
  accumDay: int32(1),
  receivedDailys: list(2, int32),
});
export type LimitChargeDailyDto = TypeOf<typeof LimitChargeDailyDto>;

export const LimitChargeDto = provisional("LimitChargeDto", {
  accumCharge: int64(1),
  receiveds: list(2, int32),
});
export type LimitChargeDto = TypeOf<typeof LimitChargeDto>;

export const LimitGiftDto = provisional("LimitGiftDto", {
  items: list(1, () => LimitGiftItemDto),
});
export type LimitGiftDto = TypeOf<typeof LimitGiftDto>;

export const LimitGiftItemDto = provisional("LimitGiftItemDto", {
  id: int32(1),
  unlockTime: int64(2),
});
export type LimitGiftItemDto = TypeOf<typeof LimitGiftItemDto>;

export const PassTollgateGiftDto = provisional("PassTollgateGiftDto", {
  receives: list(1, int32),
});
export type PassTollgateGiftDto = TypeOf<typeof PassTollgateGiftDto>;

/**
 * A message without fields encodes to no bytes at all.
 */
export const PreferentialCardDto = provisional("PreferentialCardDto", {});
export type PreferentialCardDto = TypeOf<typeof PreferentialCardDto>;

export const RebateEggDto = provisional("RebateEggDto", {
  accumCharge: int64(1),
  receiveds: list(2, int32),
});
export type RebateEggDto = TypeOf<typeof RebateEggDto>;

export const ShopAdAccumDto = provisional("ShopAdAccumDto", {
  cfgId: int32(1),
  count: int32(2),
});
export type ShopAdAccumDto = TypeOf<typeof ShopAdAccumDto>;

export const ShopBuyParam = provisional("ShopBuyParam", {
  shopGoodsId: int32(1),
  count: int32(2),
});
export type ShopBuyParam = TypeOf<typeof ShopBuyParam>;

export const ShopGoodsAddPush = provisional("ShopGoodsAddPush", {
  recordResul: list(1, () => ShopGoodsRecordResult),
});
export type ShopGoodsAddPush = TypeOf<typeof ShopGoodsAddPush>;

/**
 * The layout equals that of ShopBuyParam: goods 5 with count 2 gives 8, 5, 16, 2 in both. The
 * bytes don't tell the two requests apart.
 */
export const ShopInterBuyParam = provisional("ShopInterBuyParam", {
  shopGoodsId: int32(1),
  count: int32(2),
});
export type ShopInterBuyParam = TypeOf<typeof ShopInterBuyParam>;

/**
 * The goods record lies two messages deep here, under shopBuyResult and then goodsRecordResult,
 * whereas ShopGoodsAddPush lists such records directly.
 */
export const ShopInterBuyPush = provisional("ShopInterBuyPush", {
  shopBuyResult: one(1, () => ShopBuyResult),
  payMoneySum: int64(2),
});
export type ShopInterBuyPush = TypeOf<typeof ShopInterBuyPush>;

export const ShopBuyResult = provisional("ShopBuyResult", {
  goodsRecordResult: one(1, () => ShopGoodsRecordResult),
});
export type ShopBuyResult = TypeOf<typeof ShopBuyResult>;

export const ShopInterBuyResult = provisional("ShopInterBuyResult", {
  orderId: string(1),
});
export type ShopInterBuyResult = TypeOf<typeof ShopInterBuyResult>;

export const ShopSetSelectGiftParam = provisional("ShopSetSelectGiftParam", {});
export type ShopSetSelectGiftParam = TypeOf<typeof ShopSetSelectGiftParam>;
