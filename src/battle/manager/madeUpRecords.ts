// Heroes and battles that no player stands behind: those of plots, and those that the battle test panel asks for.
import { DataCache } from "../../config/DataCache.ts";
import type { Map1, WaveData } from "../../config/records/beans.ts";
import type { TrackCreateSoliderHero } from "../../config/records/plots.ts";
import { Tollgate } from "../../config/records/stages.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { AppearanceHelper } from "../../game/common/looks/AppearanceHelper.ts";
import type { BattlePlayerResult } from "../../net/messages/battle.ts";
import { getMonsterProperty } from "../rules/monsterProperties.ts";
import { type battleType, SoliderTeamType } from "./battleKinds.ts";
import { battleModels } from "./battleModels.ts";
import { GetMyPlayerSoliderData } from "./ownHero.ts";
import { battleRecord, type ClientVideo, type PlayerData, type SoliderFigure } from "./records.ts";
import { ConvertBattlePlayerResult } from "./serverRecords.ts";
import { activeSkillEntry, ClonePropertyMap, passiveSkillEntry, playerRecord } from "./unitRecords.ts";

const { A, B } = SoliderTeamType;

/**
 * The same number serves as uid and as the end of the name. It's drawn from `vemo.random`, the
 * source of the battle's rules, so each call also moves the sequence that a seed gives.
 */
function nobody(name: string) {
  const number = vemo.random.getRandomInt(100_000, 9_900_000);
  return { uid: BigInt(number), userName: `${name}${number}`, level: 1, isAutoActiveSkill: true };
}

/** The eight pieces of a look that a plot's track names. */
export function looksOf(track: SoliderFigure): SoliderFigure {
  // Picks field by field, so that the other data of a track don't end up in the figure. The class
  // isn't among them; callers add it themselves.
  const { fashionId, weaponId, headId, faceId, mountId, artifactId, foundationId, magicNetId } = track;
  return { fashionId, weaponId, headId, faceId, mountId, artifactId, foundationId, magicNetId };
}

/** The skills of a track, with their levels. One that the tables lack is logged, and keeps its entry. */
function listed<Entry extends { id: number; config: unknown }>(
  entry: (id: number, level: number) => Entry,
  kind: string,
) {
  // The returned reader keeps the order of the pairs and doesn't merge duplicates. `asker` only
  // names the caller in the log.
  return (pairs: readonly Map1[], asker: string): Entry[] => {
    // A key of 0 or less is an empty cell and gives no entry.
    const entries = pairs.filter(({ key }) => key > 0).map(({ key, value }) => entry(key, value));
    for (const { id, config } of entries)
      if (!config) Logger.logBattleError(`${asker} Error ! 配置了不存在的${kind}技能Id:${id}`);
    return entries;
  };
}
export const listedActiveSkills = listed(activeSkillEntry, "主动");
export const listedPassiveSkills = listed(passiveSkillEntry, "被动");

/** He is of level 1, whatever his track says. */
export function GetCustomPlayerSoliderData(track: TrackCreateSoliderHero): PlayerData | undefined {
  // The class is checked first, because it becomes the record's id and part of the figure.
  const { factionId, gender } = track;
  if (!DataCache.tables.TbFaction.get(factionId))
    return void Logger.logBattleError(`错误的职业id track.factionId ${factionId}`);
  // The id is that of the class, while the random number is the uid. Team 0 is the own side and
  // every other number the opponent's. The attributes come from the monsters' table of properties,
  // not from a player.
  return playerRecord({
    ...nobody("假人"),
    team: track.team === 0 ? A : B,
    id: factionId,
    gender,
    propertyMap: getMonsterProperty(track.propsId),
    activeSkills: listedActiveSkills(track.activeSkills, "GetCustomPlayerSoliderData"),
    passiveSkills: listedPassiveSkills(track.passiveSkills, "GetCustomPlayerSoliderData"),
    soliderFigure: { ...looksOf(track), factionId },
  });
}

/** The player's double, without skills and partners. */
export function GetFakePlayerSoliderData(): PlayerData {
  // The map is cloned below, so that what a battle does to the double can't reach the login model.
  const { gender, basicPropertyMap } = models.LoginModel;
  return playerRecord({
    ...nobody("机器人"),
    team: A,
    id: battleModels.FactionModel.getFactionId(),
    gender,
    propertyMap: ClonePropertyMap(basicPropertyMap),
    soliderFigure: AppearanceHelper.getPlayerFigureInfo(),
  });
}

/** Levels by skill, or values by attribute. */
type Overrides = ReadonlyMap<number, number>;

/** What the battle test panel asks for. A is the own side. */
export interface TestBattleData {
  /**
   * Replaces the whole list of active skills. Absent leaves the hero's own, while an empty map
   * leaves him none.
   */
  A_overwriteASkill?: Overrides;
  B_overwriteASkill?: Overrides;
  A_overwritePSkill?: Overrides;
  B_overwritePSkill?: Overrides;
  /**
   * Values are laid over the hero's attributes one by one, unlike the skills.
   */
  A_overwriteProp?: Overrides;
  B_overwriteProp?: Overrides;
  /** False clears the hero's other attributes. */
  A_PropExtends?: boolean;
  B_PropExtends?: boolean;
  /**
   * Absent counts as 0, and an id without a row gives no record.
   */
  tollgateId?: number;
  /**
   * 0 or absent keeps the map of the tollgate.
   */
  sceneMapId?: number;
  /**
   * Takes the place of all waves; an empty list counts as given.
   */
  waveData?: WaveData[];
  bossWaveData?: WaveData;
  /**
   * The player whose data are fetched as the opponent of a test duel.
   */
  userUid?: bigint;
}

/**
 * Changes the hero in place and returns him. His team chooses the fields, so one test object
 * serves both sides.
 */
function overridden(hero: PlayerData, test: TestBattleData, log?: (line: string) => void): PlayerData {
  const side = hero.team === A ? "A" : "B";
  const active = test[`${side}_overwriteASkill`];
  const passive = test[`${side}_overwritePSkill`];
  const attributes = test[`${side}_overwriteProp`];
  if (active) {
    hero.activeSkills = [...active].map(([id, level]) => activeSkillEntry(id, level));
    log?.("替换了A主动技能");
  }
  if (passive) {
    hero.passiveSkills = [...passive].map(([id, level]) => passiveSkillEntry(id, level));
    log?.("替换了A被动动技能");
  }
  if (attributes) {
    // Has to come before the values are set, or it would wipe them too. It acts only when an
    // attribute map is given, and only on an explicit false.
    if (test[`${side}_PropExtends`] === false) hero.propertyMap.clear();
    // Types of 0 or less are skipped. Fractions are cut off, so 5.9 becomes 5, because `BigInt`
    // accepts whole numbers only.
    for (const [type, value] of attributes) if (type > 0) hero.propertyMap.set(type, BigInt(Math.trunc(value)));
    log?.("替换了A属性");
  }
  return hero;
}

/** On a copy of the tollgate, which leads nowhere. */
export function GetCustomTollgateVideo(kind: battleType, test: TestBattleData | undefined): ClientVideo | undefined {
  if (!test) return undefined;
  const { TbTollgate, TbSceneMap } = DataCache.tables;
  const row = TbTollgate.get(test.tollgateId ?? 0);
  if (!row) return void Logger.logBattleError(`关卡Id错误[${test.tollgateId}]`);
  // `||` and not `??`, so that 0 also falls back to the row's map.
  const map = test.sceneMapId || row.map;
  // The table's row is shared by the whole game, so the changes go to a new object. The copy is
  // shallow: lists that aren't replaced here are still the row's. `map_ref` and `next_ref` must
  // change together with their ids, or readers of the reference would still see the old scene or
  // the following tollgate.
  const tollgate = Object.assign(new Tollgate(), row, {
    map,
    map_ref: TbSceneMap.get(map),
    mons: test.waveData ?? row.mons,
    boss: test.bossWaveData ?? row.boss,
    next: 0,
    next_ref: undefined,
    rewardFd: [],
    num: 0,
  });
  const hero = overridden(GetMyPlayerSoliderData(kind), test, (line) => Logger.logBattle(line));
  return battleRecord(kind, { tollgate, aTeamUnits: [hero] });
}

/**
 * Both heroes go through the same test object, each picking the fields of his own side. No winner
 * is set.
 */
export function GetCustomPVPVideo(
  kind: battleType,
  test: TestBattleData | undefined,
  opponent: BattlePlayerResult,
): ClientVideo | undefined {
  if (!test) return undefined;
  return battleRecord(kind, {
    aTeamUnits: [overridden(GetMyPlayerSoliderData(kind), test)],
    bTeamUnits: [overridden(ConvertBattlePlayerResult(opponent, B), test)],
  });
}
