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
