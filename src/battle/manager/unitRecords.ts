// The builders that every source of units shares, and the units that the tables alone describe.
import { DataCache } from "../../config/DataCache.ts";
import { GenderType } from "../../config/openEnums.ts";
import type { Faction } from "../../config/records/classes.ts";
import type { Partner } from "../../config/records/partners.ts";
import { type Character, Model, type Monster } from "../../config/records/units.ts";
import { EvalMathHelper } from "../../framework/text/EvalMathHelper.ts";
import { vemo } from "../../framework/vemo.ts";
import {
  type FormulaProperties,
  getMonsterProperty,
  OverwirteMonsterFormulaProperty,
  overwriteMonsterProperty,
} from "../rules/monsterProperties.ts";
import { BattleConst } from "./BattleConst.ts";
import { SoliderTeamType, SoliderType } from "./battleKinds.ts";
import { firstClass } from "./battleModels.ts";
import {
  type MonsterSoliderData,
  type NpcData,
  type PartnerData,
  type PlayerData,
  type PropertyMap,
  unitRecord,
  type VideoActiveSkillData,
  type VideoPassiveSkillData,
} from "./records.ts";
import { newSoliderUid } from "./uids.ts";

export const ClonePropertyMap = (map?: ReadonlyMap<number, bigint>): PropertyMap => new Map(map);

export function activeSkillEntry(id: number, level: number): VideoActiveSkillData {
  const config = DataCache.tables.TbActiveSkill.get(id);
  if (!config) return { id, level, config };
  return { id, level, config, hurtfactor: EvalMathHelper.expressionCalc(config.effectFactor, { LV: level }) };
}

export const passiveSkillEntry = (id: number, level: number): VideoPassiveSkillData => ({
  id,
  level,
  config: DataCache.tables.TbPassiveSkill.get(id),
});

/** A broken reference gives a blank model: the pool refuses that unit with a log line, and the battle goes on. */
const modelOf = (character: Character | undefined): Model => character?.modelId_ref ?? new Model();

type Given<Data, Needed extends keyof Data> = Pick<Data, Needed> & Partial<Data>;

/** A hero of the class `id`. */
export function playerRecord(given: Given<PlayerData, "uid" | "team" | "id" | "gender" | "propertyMap">): PlayerData {
  const config = classOf(given.id);
  const [man = 0, woman = man] = config.characterId;
  const modelConfig = modelOf(DataCache.tables.TbCharacter.get(given.gender === GenderType.WOMAN ? woman : man));
  const scale = BattleConst.HERO_SIZE_SCALE;
  return unitRecord({ type: SoliderType.Player, config, modelConfig, scale, ...given, id: config.id });
}

function classOf(id: number): Faction {
  const faction = DataCache.tables.TbFaction.get(id);
  if (!faction) vemo.log.logBattleError(`错误的职业id ${id}`);
  return faction ?? firstClass();
}

interface PartnerPlace {
  readonly level: number;
  /** The partner's slot in its hero's plan. */
  readonly slot: number;
  /** The hero's attributes, of which the partner gets a copy. */
  readonly propertyMap: PropertyMap;
  readonly model?: Model;
  readonly scale?: number;
}

export function GetPartnerData(
  team: SoliderTeamType,
  uid: bigint | number,
  config: Partner,
  { level, slot, propertyMap, model, scale = 0 }: PartnerPlace,
): PartnerData {
  return unitRecord({
    uid: BigInt(uid),
    type: SoliderType.Partner,
    team,
    config,
    level,
    fieldIndex: slot,
    propertyMap: ClonePropertyMap(propertyMap),
    scale: scale > 0 ? scale : BattleConst.PARTNER_SIZE_SCALE,
    modelConfig: model ?? modelOf(config.characterId_ref),
  });
}

/** A partner by its table id; it gets a new uid unless the server has given it one. */
export function ConvertSinglePartnerSoliderData(
  partnerId: number,
  team: SoliderTeamType,
  place: PartnerPlace & { readonly uid?: bigint },
): PartnerData | undefined {
  const config = DataCache.tables.TbPartner.get(partnerId);
  if (config) return GetPartnerData(team, place.uid ?? newSoliderUid(), config, place);
  vemo.log.logBattleError(`ConvertSinglePartnerSoliderData 伙伴不存在${partnerId}`);
  return undefined;
}

/** The monster `id`, with what `describe` says of it; nothing when the table lacks it. */
export function monsterRecord(
  id: number,
  describe: (config: Monster) => Given<MonsterSoliderData, "uid" | "propertyMap">,
): MonsterSoliderData | undefined {
  const config = DataCache.tables.TbMonster.get(id);
  if (!config) {
    vemo.log.logBattleError(`错误的怪物编号${id}`);
    return undefined;
  }
  const { scale, characterId_ref } = config;
  const modelConfig = modelOf(characterId_ref);
  return unitRecord({
    type: SoliderType.Monster,
    team: SoliderTeamType.M,
    config,
    scale,
    modelConfig,
    ...describe(config),
  });
}

/** The attribute set, overwritten by the wave's formula values and then by the monster's own. */
export function GetMonsterData(
  monsterId: number,
  propertyId: number,
  formulaProperties?: FormulaProperties,
): MonsterSoliderData | undefined {
  return monsterRecord(monsterId, ({ activeSkills, passiveSkills }) => {
    const propertyMap = getMonsterProperty(propertyId);
    OverwirteMonsterFormulaProperty(propertyMap, formulaProperties);
    overwriteMonsterProperty(monsterId, propertyMap);
    const skills = tableSkills(activeSkills, passiveSkills, "packageMonsterData Error ! 怪物配置了不存在的");
    return { uid: newSoliderUid(), propertyMap, ...skills };
  });
}

export function GetNpcSoliderData(npcId: number, team: SoliderTeamType): NpcData | undefined {
  const config = DataCache.tables.TbBattleNpc.get(npcId);
  if (!config) {
    vemo.log.logBattleError(`错误的NPCid${npcId}`);
    return undefined;
  }
  const named = (ids: readonly number[]): number[] => ids.filter((id) => id > 0);
  const complaint = "GetNpcSoliderData Error ! 配置了不存在的";
  const { activeSkills, passiveSkills } = tableSkills(
    named(config.activeSkills),
    named(config.passiveSkills),
    complaint,
  );
  return unitRecord({
    uid: newSoliderUid(),
    type: SoliderType.NPC,
    team,
    config,
    level: 1,
    propertyMap: new Map(config.propertyFormula.filter(({ t }) => t > 0).map(({ t, v }) => [t, BigInt(v)])),
    activeSkills: activeSkills.map(({ hurtfactor: _none, ...skill }) => skill),
    passiveSkills,
    scale: config.scale,
    modelConfig: config.modelId_ref ?? new Model(),
  });
}

/** The skills that a row lists, at level 1. One that the tables lack keeps its entry. */
function tableSkills(active: readonly number[], passive: readonly number[], complaint: string) {
  const activeSkills = active.map((id) => activeSkillEntry(id, 1));
  const passiveSkills = passive.map((id) => passiveSkillEntry(id, 1));
  for (const { id, config } of activeSkills) if (!config) vemo.log.logBattleError(`${complaint}主动技能Id:${id}`);
  for (const { id, config } of passiveSkills) if (!config) vemo.log.logBattleError(`${complaint}被动技能Id:${id}`);
  return { activeSkills, passiveSkills };
}
