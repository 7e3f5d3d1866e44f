import { DataCache } from "../../config/DataCache.ts";
import type { Position } from "../../config/records/beans.ts";
import type { SceneMap } from "../../config/records/stages.ts";
import { type Vec3, vec3 } from "../../engine/base/math.ts";
import { vemo } from "../../framework/vemo.ts";
import { BattlePosType } from "../manager/battleKinds.ts";

/** Partners and summons have a list for each place of their owner in its team. */
const lists: Readonly<Record<BattlePosType, (map: SceneMap, slot: number) => readonly Position[] | undefined>> = {
  [BattlePosType.Aplayer]: (map) => map.aPlayerPosition,
  [BattlePosType.Bplayer]: (map) => map.bPlayerPosition,
  [BattlePosType.ANPC]: (map) => map.aNpcPosition,
  [BattlePosType.BNPC]: (map) => map.bNpcPosition,
  [BattlePosType.Apartner]: (map, slot) => map.aPartnerPosition[slot]?.posArr,
  [BattlePosType.Bpartner]: (map, slot) => map.bPartnerPosition[slot]?.posArr,
  [BattlePosType.ASummoner]: (map, slot) => map.aSummonerPositoin[slot]?.posArr,
  [BattlePosType.BSummoner]: (map, slot) => map.bSummonerPositoin[slot]?.posArr,
};

export const positionsOf = (map: SceneMap, type: BattlePosType, slot = 0): readonly Position[] | undefined =>
  lists[type]?.(map, slot);

/** A place in the scene map's own coordinates; an index beyond its list starts over. What can't be found is at 0. */
export function battlePosition(sceneMapId: number | undefined, index: number, type: BattlePosType, slot = 0): Vec3 {
  const sceneMap = DataCache.tables.TbSceneMap.get(sceneMapId ?? 0);
  if (!sceneMap) return vec3();
  if (!(type in lists)) vemo.log.logBattleError("GetBattlePos error!");
  const list = positionsOf(sceneMap, type, slot) ?? [];
  const place = list[index % list.length];
  if (!place) vemo.log.logBattleError(list.length > 0 ? "GetBattlePos error2!" : `GetBattlePos index error :${index}`);
  return vec3(place?.x, place?.y);
}
