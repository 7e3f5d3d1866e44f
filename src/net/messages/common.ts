/*
 * Describes small records that several areas share: missions, props, a plain success answer and a
 * rename request. Missions come as a map whose items carry a MissionStatus, and CopyMissionPush
 * nests that map.
 */
import { bool, int32, int64, list, map, one, string } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { MissionStatus } from "./enums.ts";

export const MissionItemMapDto = message("MissionItemMapDto", {
  itemMap: map(1, int32, () => MissionItemDto),
});
export type MissionItemMapDto = TypeOf<typeof MissionItemMapDto>;

/**
 * The status enum is passed directly rather than through an arrow function, since the imported
 * enums module has finished loading by then. "FINISH" travels as 2.
 */
export const MissionItemDto = provisional("MissionItemDto", {
  missionId: int32(1),
  status: one(2, MissionStatus),
  count: int64(3),
});
export type MissionItemDto = TypeOf<typeof MissionItemDto>;

export const SucceedResponse = provisional("SucceedResponse", {
  value: bool(1),
});
export type SucceedResponse = TypeOf<typeof SucceedResponse>;

/**
 * The count is int32, but itemCount in PropResult is int64. An amount of 3,000,000,000 can be
 * reported there, yet exceeds the 2,147,483,647 that fits here, so an owned amount can't be passed
 * on unchecked.
 */
export const PropParam = provisional("PropParam", {
  id: int32(1),
  count: int32(2),
});
export type PropParam = TypeOf<typeof PropParam>;

export const PropListResult = provisional("PropListResult", {
  list: list(1, () => PropResult),
});
export type PropListResult = TypeOf<typeof PropListResult>;

export const PropResult = provisional("PropResult", {
  itemId: int32(1),
  itemCount: int64(2),
});
export type PropResult = TypeOf<typeof PropResult>;

export const RenamePlanParam = provisional("RenamePlanParam", {
  planId: int32(1),
  name: string(2),
});
export type RenamePlanParam = TypeOf<typeof RenamePlanParam>;
