/** Among whom a board ranks. */
export enum SELECTTYPE {
  NONE = 0,
  LOCAL = 1,
  CROSS = 2,
  WECHAT = 3,
}

/** What it ranks by. The ranking window offers the first three; the others only tell a row how to say its value. */
export enum SELECTSUBTYPE {
  NONE = 0,
  TOLLGATE = 1,
  FAMILY = 2,
  ARENA = 3,
  SOUL = 4,
  FAMILY_SINGLE_BOSS = 5,
  COPY_MULTI_BOSS = 6,
  FAMILY_MULTI_BOSS = 7,
}
