import { bool, int32, int64, list, map, one, string } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { PropResult } from "./common.ts";

export const EquipHandbookResult = message("EquipHandbookResult", {
  handbookMap: map(1, int32, () => EquipHandbookInfo),
});
export type EquipHandbookResult = TypeOf<typeof EquipHandbookResult>;

export const EquipHandbookInfo = provisional("EquipHandbookInfo", {
  ids: list(1, int32),
});
export type EquipHandbookInfo = TypeOf<typeof EquipHandbookInfo>;

export const EquipBoxResult = message("EquipBoxResult", {
  curEquipPlan: int32(1),
  equipMap: map(2, int32, () => EquipPlanResult),
  tempEquipList: one(3, () => EquipListWrap),
  equipBoxInfoResult: one(4, () => EquipBoxInfoResult),
  handbookMap: map(5, int32, () => EquipHandbookInfo),
});
export type EquipBoxResult = TypeOf<typeof EquipBoxResult>;

export const EquipPlanResult = provisional("EquipPlanResult", {
  equipList: list(1, () => EquipElementResult),
});
export type EquipPlanResult = TypeOf<typeof EquipPlanResult>;

export const EquipElementResult = message("EquipElementResult", {
  id: int64(1),
  equipPropertyId: int32(2),
  quality: int32(3),
  level: int32(4),
  equipPart: int32(5),
  propertyMap: map(6, int32, int32),
  equipHandbookId: int32(7),
});
export type EquipElementResult = TypeOf<typeof EquipElementResult>;

export const EquipListWrap = provisional("EquipListWrap", {
  list: list(1, () => EquipElementResult),
});
export type EquipListWrap = TypeOf<typeof EquipListWrap>;

export const EquipBoxInfoResult = message("EquipBoxInfoResult", {
  boxLevel: int32(1),
  boxExpCount: int32(2),
  upTime: int64(3),
  speedTime: int64(4),
  advertDay: int64(5),
  adUsedCount: int32(6),
  assistId: string(7),
});
export type EquipBoxInfoResult = TypeOf<typeof EquipBoxInfoResult>;

export const BoxInfoDto = provisional("BoxInfoDto", {
  curId: int32(1),
  ownBoxes: list(2, () => OwnedBox),
});
export type BoxInfoDto = TypeOf<typeof BoxInfoDto>;

export const OwnedBox = provisional("OwnedBox", {
  id: int32(1),
  expireTime: int64(2),
});
export type OwnedBox = TypeOf<typeof OwnedBox>;

export const EquipOpenBoxParam = provisional("EquipOpenBoxParam", {
  auto: bool(1),
  count: int32(2),
});
export type EquipOpenBoxParam = TypeOf<typeof EquipOpenBoxParam>;

export const EquipPutOnParam = provisional("EquipPutOnParam", {
  wearingId: int64(1),
  replacedId: int64(2),
});
export type EquipPutOnParam = TypeOf<typeof EquipPutOnParam>;

export const EquipSellResult = provisional("EquipSellResult", {
  reward: list(1, () => PropResult),
});
export type EquipSellResult = TypeOf<typeof EquipSellResult>;

export const EquipStaticPush = provisional("EquipStaticPush", {
  equipList: list(1, () => EquipElementResult),
});
export type EquipStaticPush = TypeOf<typeof EquipStaticPush>;
