/*
 * Declares the wire shapes for mission progress: daily, main, sprint and other mission groups.
 * Mission entries are mostly kept in maps with int32 keys, using either the local daily status
 * message or the shared MissionItemDto. The daily status message also travels alone in a push that
 * names its mission.
 */
import { bool, int32, int64, list, map, one } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { MissionItemDto, MissionItemMapDto, PropResult } from "./common.ts";
import { MissionStatus } from "./enums.ts";

/**
 * MissionStatus is passed directly, without an arrow function, so the enums module must have been
 * evaluated before this one. activeMap holds bare statuses, while missionMap wraps a status with a
 * count.
 */
export const DailyMissionInfoResult = message("DailyMissionInfoResult", {
  activeValue: int32(1),
  missionMap: map(2, int32, () => DailyMissionStatusResult),
  activeMap: map(3, int32, MissionStatus),
});
export type DailyMissionInfoResult = TypeOf<typeof DailyMissionInfoResult>;

export const DailyMissionStatusResult = provisional("DailyMissionStatusResult", {
  status: one(1, MissionStatus),
  count: int64(2),
});
export type DailyMissionStatusResult = TypeOf<typeof DailyMissionStatusResult>;

export const CrazyPrimitiveManInfoResult = message("CrazyPrimitiveManInfoResult", {
  missionMap: map(1, int32, () => MissionItemDto),
  page: int32(2),
});
export type CrazyPrimitiveManInfoResult = TypeOf<typeof CrazyPrimitiveManInfoResult>;

/**
 * Results per type come as a list, not a map, so finding one means searching by its type field.
 */
export const SprintOpActivityResult = message("SprintOpActivityResult", {
  typeResults: list(1, () => SprintOpActivityTypeResult),
});
export type SprintOpActivityResult = TypeOf<typeof SprintOpActivityResult>;

export const SprintOpActivityTypeResult = message("SprintOpActivityTypeResult", {
  type: int32(1),
  missionMap: map(2, int32, () => MissionItemDto),
});
export type SprintOpActivityTypeResult = TypeOf<typeof SprintOpActivityTypeResult>;

export const SprintOpActivityRewardResult = message("SprintOpActivityRewardResult", {
  missionItem: one(1, () => MissionItemDto),
  propResults: list(2, () => PropResult),
});
export type SprintOpActivityRewardResult = TypeOf<typeof SprintOpActivityRewardResult>;

/**
 * Carries the id beside the status because the status message has none of its own; in
 * DailyMissionInfoResult the map key plays that part.
 */
export const DailyMissionStatusPush = provisional("DailyMissionStatusPush", {
  missionId: int32(1),
  statusResult: one(2, () => DailyMissionStatusResult),
});
export type DailyMissionStatusPush = TypeOf<typeof DailyMissionStatusPush>;

export const GrownRoadInfoDto = provisional("GrownRoadInfoDto", {
  missionItemMap: one(1, () => MissionItemMapDto),
  grandReceived: bool(2),
});
export type GrownRoadInfoDto = TypeOf<typeof GrownRoadInfoDto>;

export const MainMissionInfo = provisional("MainMissionInfo", {
  curMissionId: int32(1),
  count: int64(2),
  canReceive: bool(3),
});
export type MainMissionInfo = TypeOf<typeof MainMissionInfo>;
