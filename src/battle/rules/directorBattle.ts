import type { BattlePropertyType } from "../../config/enums.ts";
import type { Vec2 } from "../../engine/base/math.ts";
import { slot, slots } from "../../framework/slots/slots.ts";
import type { SoliderTeamType } from "../manager/battleKinds.ts";
import type { SummonerData } from "../manager/records.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";
import type { HeroSolider } from "../units/HeroSolider.ts";
import type { NpcSolider } from "../units/NpcSolider.ts";
import type { PartnerSolider } from "../units/PartnerSolider.ts";
import type { cBody } from "./collision/cBody.ts";

/** What the rules ask of the units of a battle that a director plays. */
export interface SoliderMgr {
  readonly SelfHero: HeroSolider | undefined;
  readonly SelfPartner: readonly PartnerSolider[];
  /** Appends the side's units to the lists that are given. */
  getTeamSoliders(
    team: SoliderTeamType,
    heroes?: HeroSolider[],
    partners?: PartnerSolider[],
    npcs?: NpcSolider[],
  ): void;
  /** Remembers a change for the heroes that join the side later. */
  addPassiveGlobalProperty(team: SoliderTeamType, type: BattlePropertyType, value: number, isPerc: boolean): void;
  addPassivePartnerGlobalProperty(
    team: SoliderTeamType,
    partnerType: number,
    type: BattlePropertyType,
    value: number,
    isPerc: boolean,
  ): void;
  addSummoner(record: SummonerData, owner: BaseSolider): void;
  haveBoss(): boolean;
  GetNowMonsterCount(): number;
  GetRandomATeamHeroCbody(position: Vec2, range: number): cBody | undefined;
}

/**
 * Only directors have such a manager. On the maps there is none: there, passives for a whole side do nothing, no boss is
 * reported and no crowd of monsters is thinned.
 */
export const directorBattle = slots("directorBattle", {
  soliderMgr: slot<() => SoliderMgr | undefined>(() => undefined),
});
