// Tells units apart by their records and not by their classes, so that the layers of those classes can ask too.
import { BattleTargetType, MonsterType } from "../../config/openEnums.ts";
import { SoliderType } from "../manager/battleKinds.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";
import type { HeroSolider } from "../units/HeroSolider.ts";
import type { MonsterSolider } from "../units/MonsterSolider.ts";
import type { NpcSolider } from "../units/NpcSolider.ts";
import type { PartnerSolider } from "../units/PartnerSolider.ts";
import type { SoliderBuff } from "../units/SoliderBuff.ts";
import type { SoliderExtra } from "../units/SoliderExtra.ts";
import type { SoliderPassiveSkill } from "../units/SoliderPassiveSkill.ts";
import type { SummonerSolider } from "../units/SummonerSolider.ts";

type Anybody = BaseSolider | null | undefined;

export function IsHeroSolider(unit: Anybody): unit is HeroSolider {
  return unit?.baseProp?.type === SoliderType.Player;
}

export function IsPartnerSolider(unit: Anybody): unit is PartnerSolider {
  return unit?.baseProp?.type === SoliderType.Partner;
}

export function IsSummonerSolider(unit: Anybody): unit is SummonerSolider {
  return unit?.baseProp?.type === SoliderType.Summoner;
}

export function IsNpcSolider(unit: Anybody): unit is NpcSolider {
  return unit?.baseProp?.type === SoliderType.NPC;
}

/** Bosses too. */
export function IsMonster(unit: Anybody): unit is MonsterSolider {
  return unit?.baseProp?.type === SoliderType.Monster;
}

export function IsSmallMonster(unit: Anybody): boolean {
  return IsMonster(unit) && unit.monsterType !== MonsterType.BOSS_MONSTER;
}

/** Every unit that is set up: the layers below the look never stand alone. */
export function hasLook(unit: Anybody): unit is SoliderExtra {
  return unit?.baseProp != null;
}

/** Whether its class has the layer. Of the monsters only bosses use it. */
export function hasPassives(unit: Anybody): unit is SoliderPassiveSkill {
  return IsHeroSolider(unit) || IsMonster(unit);
}

export function hasBuffs(unit: Anybody): unit is SoliderBuff {
  return hasPassives(unit) || IsPartnerSolider(unit);
}

export function getTargetType(unit: BaseSolider): BattleTargetType {
  if (unit.monsterType === MonsterType.BOSS_MONSTER) return BattleTargetType.BOSS;
  return IsHeroSolider(unit) ? BattleTargetType.PLAYER : BattleTargetType.NONE;
}
