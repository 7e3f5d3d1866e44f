import { BattleConvert } from "../../battle/manager/BattleConvert.ts";
import { SoliderTeamType } from "../../battle/manager/battleKinds.ts";
import { firstClass } from "../../battle/manager/battleModels.ts";
import type { PlayerData } from "../../battle/manager/records.ts";
import { activeSkillEntry, passiveSkillEntry, playerRecord } from "../../battle/manager/unitRecords.ts";
import { DataCache } from "../../config/DataCache.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import { EvalMathHelper } from "../../framework/text/EvalMathHelper.ts";

/** A hero in a few words. What isn't said is as for the player's own hero of the first class, without any skill. */
export interface HeroPlan {
  readonly uid?: bigint;
  readonly team?: SoliderTeamType;
  readonly classId?: number;
  readonly gender?: number;
  readonly level?: number;
  /** By `BattlePropertyType`, over what the class gives at that level. */
  readonly properties?: Readonly<Record<number, number>>;
  /** Table ids. Skills, passives and partners are of level 1. */
  readonly skills?: readonly number[];
  readonly passives?: readonly number[];
  readonly partners?: readonly number[];
}

export function trialHero(plan: HeroPlan = {}): PlayerData {
  const { uid = GameManager.playerUid, team = SoliderTeamType.A, classId = firstClass().id, level = 1 } = plan;
  const { gender = 0, properties = {}, skills = [], passives = [], partners = [] } = plan;
  const propertyMap = new Map<number, bigint>();
  for (const { type, formula } of DataCache.tables.TbFaction.get(classId)?.propertyFormula ?? [])
    propertyMap.set(type, BigInt(Math.floor(EvalMathHelper.expressionCalc(formula, { LV: level }))));
  for (const [type, value] of Object.entries(properties)) propertyMap.set(Number(type), BigInt(value));
  return playerRecord({
    uid,
    team,
    id: classId,
    gender,
    level,
    propertyMap,
    soliderFigure: { factionId: classId },
    activeSkills: skills.map((id) => activeSkillEntry(id, 1)),
    passiveSkills: passives.map((id) => passiveSkillEntry(id, 1)),
    partners: partners.flatMap(
      (id, slot) => BattleConvert.ConvertSinglePartnerSoliderData(id, team, { level: 1, slot, propertyMap }) ?? [],
    ),
    isAutoActiveSkill: true,
  });
}
