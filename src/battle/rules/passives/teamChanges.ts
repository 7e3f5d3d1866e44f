// Passives that change an attribute of a whole side: at once for those who stand on the field, and through the battle's manager
// for those who come later.
import type { BattlePropertyType } from "../../../config/enums.ts";
import type { SoliderTeamType } from "../../manager/battleKinds.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import type { HeroSolider } from "../../units/HeroSolider.ts";
import type { PartnerSolider } from "../../units/PartnerSolider.ts";
import { directorBattle } from "../directorBattle.ts";
import { WHOLE } from "../rates.ts";

export interface TeamChange {
  readonly type: BattlePropertyType;
  readonly value: number;
  /** The value is a share of what each unit has stored. */
  readonly isPerc: boolean;
}

export function setPassiveGlobalPropertyChange(team: SoliderTeamType, change: TeamChange): void {
  const manager = directorBattle.soliderMgr();
  if (!manager) return;
  const heroes: HeroSolider[] = [];
  manager.getTeamSoliders(team, heroes);
  for (const hero of heroes) {
    const amount = amountFor(hero, change);
    if (amount !== undefined) hero.UpdatePassiveProperty(0, change.type, amount, false);
  }
  manager.addPassiveGlobalProperty(team, change.type, change.value, change.isPerc);
}

export function setPassivePartnerGlobalPropertyChange(
  team: SoliderTeamType,
  partnerType: number,
  change: TeamChange,
): void {
  const manager = directorBattle.soliderMgr();
  if (!manager) return;
  const partners: PartnerSolider[] = [];
  manager.getTeamSoliders(team, undefined, partners);
  for (const partner of partners) {
    const amount = partner.baseProp.config.partnerType === partnerType ? amountFor(partner, change) : undefined;
    if (amount !== undefined) partner.UpdatePassiveProperty(change.type, amount);
  }
  manager.addPassivePartnerGlobalProperty(team, partnerType, change.type, change.value, change.isPerc);
}

/** Nothing, for a share of what the unit doesn't have. */
function amountFor(unit: BaseSolider, { type, value, isPerc }: TeamChange): number | undefined {
  if (!isPerc) return value;
  const stored = unit.propertyMapForInt.get(type) ?? 0;
  return stored > 0 ? (stored * value) / WHOLE : undefined;
}
