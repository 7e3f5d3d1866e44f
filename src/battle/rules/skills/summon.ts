/*
 * Builds the record of a summoned unit from the caster's properties and the summon's table row.
 * The record goes to the director's unit manager if there is one, and otherwise to the battle's
 * own.
 */
import { DataCache } from "../../../config/DataCache.ts";
import type { BattleSummoner } from "../../../config/records/units.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { SoliderTeamType, SoliderType } from "../../manager/battleKinds.ts";
import { unitRecord } from "../../manager/records.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import { BSoliderMgr } from "../../world/BSoliderMgr.ts";
import { directorBattle } from "../directorBattle.ts";

/** Brings a creature, or a copy of the caster without his mount, to the next place for summons on the caster's side. */
export function TryAddSummer(caster: BaseSolider, config: BattleSummoner, level: number): void {
  const modelConfig = config.split ? caster.modelConfig : DataCache.tables.TbModel.get(config.modelId);
  // Leaves before a uid is drawn or a record made, so a bad row costs only the summon.
  if (!modelConfig) return Logger.logBattleError2(config, "召唤物模型错误");
  const units = BSoliderMgr.instance;
  const { team, propertyMap, soliderFigure, gender } = caster.baseProp;
  // A unit of any team but A counts among B's. The size becomes the place: with two summons there,
  // the new one gets index 2.
  const others = team === SoliderTeamType.A ? units.ATeamSoliderSummonerDic : units.BTeamSoliderSummonerDic;
  const record = unitRecord({
    uid: BSoliderMgr.NewSoliderUid(),
    type: SoliderType.Summoner,
    team,
    level,
    config,
    modelConfig,
    gender,
    scale: config.scale,
    propertyMap,
    fieldIndex: team === SoliderTeamType.M ? 0 : others.size,
    soliderFigure: config.split && soliderFigure ? { ...soliderFigure, mountId: 0 } : undefined,
  });
  const directed = directorBattle.soliderMgr();
  if (directed) directed.addSummoner(record, caster);
  else units.CreateSummer(record, caster);
}
