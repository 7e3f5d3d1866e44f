/*
 * Declares the request and answer for a summon. The request holds two props of one type, told
 * apart only by their numbers, and a null one is left out. The answer pairs a packed list of
 * numbers with the counters.
 */
import { int32, int64, list, one } from "../schema/field.ts";
import { message, type TypeOf } from "../schema/message.ts";
import { PropParam } from "./common.ts";

export const SummonParam = message("SummonParam", {
  defaultProp: one(1, () => PropParam),
  prop: one(2, () => PropParam),
});
export type SummonParam = TypeOf<typeof SummonParam>;

export const SummonResult = message("SummonResult", {
  propList: list(1, int32),
  summonInfo: one(2, () => SummonInfo),
});
export type SummonResult = TypeOf<typeof SummonResult>;

/**
 * The codec reads advertDay as a bigint, unlike the int32 counters around it.
 */
export const SummonInfo = message("SummonInfo", {
  skillExp: int32(1),
  skillLevel: int32(2),
  partnerExp: int32(3),
  partnerLevel: int32(4),
  advertDay: int64(5),
  skillAdUsedCount: int32(6),
  partnerAdUsedCount: int32(7),
  skillHistoryCount: int32(8),
  partnerHistoryCount: int32(9),
});
export type SummonInfo = TypeOf<typeof SummonInfo>;
