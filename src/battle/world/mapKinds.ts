export enum MapEnum {
  NONE = 0,
  HANGUP,
  PVP,
  Thief,
  Long,
  DriedBone,
  GuardTeam,
  MultiBoss,
  FamilyBoss,
  SoulTower,
  FamilyMultiBoss,
  FactionTransfer,
  /** Holds the field while a director plays. */
  Director,
}

export const MapPath = { [MapEnum.HANGUP]: { Path: "uiprefab/HangUpMap/hangUpMap" } } as const;

/** The phases of one state of the idle battle; they are compared by their order. */
export enum HangUpEventState {
  NoInited = 1,
  Inited,
  Enter,
  Update,
  Exit,
}

export enum FamilyMultiBossState {
  Ready = 1,
  Battle,
}

export const MapEvent = {
  /** The scrolling background's prefab is loaded and bound. */
  MoveMapLoadFinish: "MoveMapLoadFinish",
  /** The scrolling background has been set to a scene map's pictures, which may still be on their way. */
  MoveMapSprLoadFinish: "MoveMapSprLoadFinish",
  /** A map is ready. */
  OnLoaded: "OnLoaded",
  OnEntityDeath: "OnEntityDeath",
  OnCameraMoveFinish: "OnCameraMoveFinish",
  OnHeroDeathInHangUp: "OnHeroDeathInHangUp",
} as const;

declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    [MapEvent.OnLoaded]: MapEnum;
  }
}
