import { slot, slots } from "../../framework/slots/slots.ts";
import type { BattlePlayerResult } from "../../net/messages/battle.ts";
import type { MapBase } from "./BaseMap.ts";

/** What the world needs of the idle battle's map. */
export interface IdleMap extends MapBase {
  readonly HUData: { readonly targetPos: number };
  /** Until the player's side is seen for the first time. */
  readonly firstParty?: Promise<void>;
  StartBattle(): void;
}

/** What every answer to a challenge tells. */
export interface ChallengeResult {
  readonly battlePlayerResult?: BattlePlayerResult;
  readonly win?: boolean;
}

/** What the world needs of the map on which players meet. Its `Init` clears the four flags. */
export interface DuelMap extends MapBase {
  readonly PVPData: { ChallengeResult: ChallengeResult | undefined };
  isLadderArena: boolean;
  isHomeSlave: boolean;
  isHomePark: boolean;
  isHomeFarm: boolean;
}

const mapSlot = <M extends MapBase = MapBase>() => slot<new () => M>();

/** The class of each kind of map, under the kind's name in `MapEnum`: `mapClasses.Thief = ThiefMap`. */
export const mapClasses = slots("mapClasses", {
  HANGUP: mapSlot<IdleMap>(),
  PVP: mapSlot<DuelMap>(),
  Thief: mapSlot(),
  Long: mapSlot(),
  DriedBone: mapSlot(),
  GuardTeam: mapSlot(),
  MultiBoss: mapSlot(),
  FamilyBoss: mapSlot(),
  SoulTower: mapSlot(),
  FamilyMultiBoss: mapSlot(),
  FactionTransfer: mapSlot(),
  Director: mapSlot(),
});
