/*
 * Keeps the attribute changes that passives made to a whole side and replays them on a unit that
 * joins afterwards. Recording and replaying are separate: a record touches no unit, and a replay
 * leaves the record in place for the next arrival. Changes lie in two stores, by attribute and by
 * partner type, and each is cleared on its own. Percentages are stored as such and turned into
 * amounts for the unit at hand during the replay.
 */
import { BattlePropertyType } from "../../config/enums.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { SoliderTeamType } from "../manager/battleKinds.ts";
import type { TeamChange } from "../rules/passives/teamChanges.ts";
import { WHOLE } from "../rules/rates.ts";
import { hasPassives, IsPartnerSolider } from "../rules/unitKinds.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";

/** Changes by a key, in the order of the keys' first use. The monsters share side B's. */
class Store {
  private readonly ofA = new Map<number, TeamChange[]>();
  private readonly ofB = new Map<number, TeamChange[]>();

  of(team: SoliderTeamType): Map<number, TeamChange[]> {
    return team === SoliderTeamType.A ? this.ofA : this.ofB;
  }

  add(team: SoliderTeamType, key: number, change: TeamChange): void {
    // Builds a new list instead of pushing, so a replay that is walking the old one isn't
    // lengthened under way.
    this.of(team).set(key, [...(this.of(team).get(key) ?? []), change]);
    trace(`记录队伍${team}的全局被动 [${key}]`, change);
  }

  clear(): void {
    this.ofA.clear();
    this.ofB.clear();
    trace("清除全局被动");
  }
}

/** Remembers what passives have done to a whole side, for the units that join it later. */
export class TeamEffects {
  private readonly byAttribute = new Store();
  private readonly byPartnerType = new Store();

  addPassiveGlobalProperty(team: SoliderTeamType, type: BattlePropertyType, value: number, isPerc: boolean): void {
    this.byAttribute.add(team, type, { type, value, isPerc });
  }

  addPassivePartnerGlobalProperty(
    team: SoliderTeamType,
    partnerType: number,
    type: BattlePropertyType,
    value: number,
    isPerc: boolean,
  ): void {
    this.byPartnerType.add(team, partnerType, { type, value, isPerc });
  }

  clearPassiveGlobalProperty(): void {
    this.byAttribute.clear();
  }
  clearPassivePartnerGlobalProperty(): void {
    this.byPartnerType.clear();
  }

  tryChangePropertyByPassiveGlobal(unit: BaseSolider): void {
    if (!hasPassives(unit)) return;
    // Lists run by key, not by time of recording: changes to attributes X, Y, X are replayed as X,
    // X, Y.
    for (const changes of this.byAttribute.of(unit.baseProp.team).values())
      for (const change of changes) unit.UpdatePassiveProperty(0, change.type, this.amountFor(unit, change), false);
  }

  tryChangePropertyByPassivePartnerGlobal(unit: BaseSolider): void {
    if (!IsPartnerSolider(unit)) return;
    const { team, config } = unit.baseProp;
    for (const change of this.byPartnerType.of(team).get(config.partnerType) ?? [])
      unit.UpdatePassiveProperty(change.type, this.amountFor(unit, change));
  }

  getProperty(unit: BaseSolider, type: BattlePropertyType): number {
    const isHp = type === BattlePropertyType.HP || type === BattlePropertyType.LAST_HP;
    return isHp ? unit.hp : unit.currentProperty(type);
  }

  /**
   * A percentage is a share of what the unit has at this moment, in parts of WHOLE: a value of
   * WHOLE / 10 on a property of 200 gives 20.
   */
  private amountFor(unit: BaseSolider, change: TeamChange): number {
    trace(`[${unit.uid}] 应用全局被动`, change);
    return change.isPerc ? (this.getProperty(unit, change.type) * change.value) / WHOLE : change.value;
  }
}

function trace(line: string, change?: TeamChange): void {
  if (BattleConst.DEBUG_PASSIVELOG) Logger.logBattle2(change, line);
}
