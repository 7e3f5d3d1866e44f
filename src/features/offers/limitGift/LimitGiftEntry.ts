import type { BoxLimitGift, LimitGift } from "../../../config/records/offers.ts";
import { DataCache } from "../../../game/kit.ts";

export enum LimitGiftType {
  /** A row of `TbBoxLimitGift`. */
  BOX,
  /** A row of `TbLimitGift`. */
  GIFT,
}

export interface LimitGiftEntry {
  readonly config_id: number;
  /** In the server's milliseconds. */
  readonly expireTime: number;
  readonly type: LimitGiftType;
}

export function rowOf({ type, config_id }: LimitGiftEntry): BoxLimitGift | LimitGift | undefined {
  const { TbBoxLimitGift, TbLimitGift } = DataCache.tables;
  return (type === LimitGiftType.BOX ? TbBoxLimitGift : TbLimitGift).get(config_id);
}
