// The battle's vocabulary. Records, tables and the server carry these numbers: a member is never renumbered.

/** What a battle record describes, and the mode of the skill bar. */
export enum battleType {
  NONE = 0,
  LONG,
  PVP,
  LadderPvp,
  Plot,
  COPY1,
  COPY2,
  COPY3,
  COPY4,
  COPY5,
  SOUL_TOWER,
  FAMILY_BOSS,
  FAMILY_MULTI_BOSS,
  MULTI_BOSS,
  FARM_PVP,
  SLAVE_PVP,
  PARK_PVP,
  FACTION_TRANSFER_BOSS,
  HANG_UP,
}

/** Which side has won. */
export enum VideoResult {
  None = -1,
  Ateam = 1,
  Bteam,
}

/** The states of the idle battle. The last three have no handler. */
export enum HangUpState {
  CreateRole = 0,
  Battle,
  Success,
  Fail,
  Move,
  Reset,
  ForceToBoss,
  Appear,
  ForeSuccess,
  ForceFail,
  NONE,
}

/** The player's side, the opponent's in a fight between players, and the monsters. */
export enum SoliderTeamType {
  A = 0,
  B,
  M,
}

export enum SoliderType {
  Player = 0,
  Partner,
  Monster,
  Summoner,
  NPC,
}

/** Whom an active skill aims at. The tables have a `TargetType` of their own, for goals. */
export enum SkillTargetType {
  Enemy = 1,
  OneSelf,
  Summons,
}

/** The lists of places that a scene map has. */
export enum BattlePosType {
  Aplayer = 0,
  Apartner,
  Bplayer,
  Bpartner,
  ASummoner,
  BSummoner,
  ANPC,
  BNPC,
}
