// What a director asks of the tables before a battle: how many monsters a wave has, and which folders of pictures they need.
import { DataCache } from "../../config/DataCache.ts";
import { AnimEnum } from "../../config/openEnums.ts";
import type { WaveData } from "../../config/records/beans.ts";
import type { MonsterGroup } from "../../config/records/units.ts";
import { Logger } from "../../framework/log/Logger.ts";

type Maybe<T> = T | null | undefined;

/**
 * Folder names below a model's asset path. Their order is the order of the preload list.
 */
const CLIPS = ["atk", "dead", "idle", "move"];

/**
 * Sums the counts of the members, so a group that is listed twice counts twice: two members with c
 * = 3 give 6.
 */
export function getTotalMonsterCountByMonsterGroups(groups: readonly MonsterGroup[]): number {
  return groups.flatMap(({ mons }) => mons).reduce((sum, { c }) => sum + c, 0);
}

export const getTotalMonsterCountByWaveData = (wave: Maybe<WaveData>): number =>
  getTotalMonsterCountByMonsterGroups(groupsOf(wave));

/** Appends the clips of the wave's sequence-frame monsters, once for each mention. The wave's slice must be loaded. */
export function getPreloadAsset(wave: Maybe<WaveData>, list: string[]): void {
  for (const { m } of groupsOf(wave).flatMap(({ mons }) => mons)) {
    // A monster without a row, a character or a model adds nothing to the list.
    const model = DataCache.tables.TbMonster.get(m)?.characterId_ref?.modelId_ref;
    if (model?.animType === AnimEnum.SEQUENCE) list.push(...CLIPS.map((clip) => `${model.assetPath}/${clip}`));
  }
}

/**
 * A missing stage is handed on as it is, so that assetsOf logs it. The boss wave comes last.
 */
export const getpreloadAssetByTollgateAsync = (stage: Maybe<{ mons: readonly WaveData[]; boss: WaveData }>) =>
  assetsOf(stage && [...stage.mons, stage.boss]);

const ofWaves = (stage: Maybe<{ monsterDatas: readonly WaveData[] }>) => assetsOf(stage?.monsterDatas);
export const getpreloadAssetByCopyTollgateAsync = ofWaves;
export const getpreloadAssetBySoulTowerAsync = ofWaves;
export const getpreloadAssetByPlotTollgateAsync = ofWaves;

const ofBoss = (fight: Maybe<{ monsterGroup: WaveData }>) => assetsOf(fight && [fight.monsterGroup]);
export const getpreloadAssetByFamilyBossAsync = ofBoss;
export const getpreloadAssetByFamilyMultiBossAsync = ofBoss;
export const getpreloadAssetByMultiBossAsync = ofBoss;

/**
 * Goes through the waves one after the other and keeps repeated paths. Without waves it logs an
 * error and resolves to an empty list.
 */
async function assetsOf(waves: Maybe<readonly WaveData[]>): Promise<string[]> {
  if (!waves) Logger.logBattleError("关卡为空");
  const list: string[] = [];
  for (const wave of waves ?? []) {
    // Must be awaited first: groupsOf looks the groups up synchronously and drops those it can't
    // find, so their clips would be missing without a word.
    await DataCache.CheckMonsterGroupAsync(wave.spliceNum);
    getPreloadAsset(wave, list);
  }
  return list;
}

function groupsOf(wave: Maybe<WaveData>): MonsterGroup[] {
  if (!wave) Logger.logBattleError("battle.WaveData is null");
  // The empty array makes flatMap leave out an id without a group. A missing wave gives no groups
  // at all, after the log line above.
  return wave?.group.flatMap((id) => DataCache.getMonsterGroup(wave.spliceNum, id) ?? []) ?? [];
}
