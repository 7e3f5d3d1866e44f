import type { HomeFarmCrop } from "../../../config/records/farm.ts";
import { DataCache, DateHelper, GameEvent } from "../../../game/kit.ts";
import type { HomeFarmLandInfoDto as Land } from "../../../net/messages/index.ts";

export const MINUTE_MS = 60_000;

/** What waits on the farm. The names are also those of the hub's pictures. */
export enum FarmRedType {
  none,
  vegeteal,
  receive,
  empty,
}

export enum FarmLandState {
  lock = 1,
  empty = 3,
  sprout,
  grow,
  mature,
  reap,
  canReceive,
}

/** When the own or the visited farm has come anew, with all its lands. */
export const farmReloads = [GameEvent.HomeFarmInfoReqBack, GameEvent.HomeFarmJumpToOtherFarm] as const;

export const cropOf = ({ cropId = 0 }: { readonly cropId?: number }): HomeFarmCrop | undefined =>
  DataCache.tables.TbHomeFarmCrop.get(cropId);

/** In milliseconds, from the planting on and without fertilizer. */
export const growTime = (land: Land): number =>
  (cropOf(land)?.groupTime ?? 0) * MINUTE_MS - Number(land.limitDecTime ?? 0n);
export const ripeAt = (land: Land): number =>
  Number((land.plantBeginTime ?? 0n) - (land.skipTime ?? 0n)) + growTime(land);
export const growRemaining = (land: Land): number => ripeAt(land) - DateHelper.getTime();

export const hasThief = (land: Land): boolean => !!land.vegetealInfo?.playerId;
export const wasStolen = (land: Land): boolean => !!land.vegetealInfo?.successPlayerId;

/** A stretch of server time, in milliseconds. */
export interface Span {
  readonly end: number;
  readonly length: number;
}

export function theftSpan(crop: { readonly cropId?: number }, beginTime = 0n): Span {
  const length = (cropOf(crop)?.vegetealTime ?? 0) * MINUTE_MS;
  return { end: Number(beginTime) + length, length };
}
