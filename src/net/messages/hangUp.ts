import { bool, int32, int64, map } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";

export const HookInfoResult = message("HookInfoResult", {
  tollgateId: int32(1),
  waveInd: int32(2),
  repeatIt: bool(3),
  lastWaveRewardTime: int64(4),
  offlineStatTime: int32(5),
  onlineStatTime: int32(6),
  hookAdRewardCount: int32(7),
  hookAdRewardTime: int64(8),
  offlineRewards: map(9, int32, int64),
  onlineRewards: map(10, int32, int64),
  lastSpeedupTime: int64(11),
  speedUpDuration: int32(12),
  speedUpCount: int32(13),
});
export type HookInfoResult = TypeOf<typeof HookInfoResult>;

export const HookSpeedUpResult = provisional("HookSpeedUpResult", {
  speedUpDuration: int32(1),
});
export type HookSpeedUpResult = TypeOf<typeof HookSpeedUpResult>;
