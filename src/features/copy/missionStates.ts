import { RewardStatusType } from "../../config/openEnums.ts";
import type { CopyMission } from "../../config/records/copies.ts";
import { DataCache } from "../../game/kit.ts";
import type { CopyMissionResult } from "../../net/messages/copies.ts";

export const missionsOf = (copyType: number): CopyMission[] =>
  DataCache.tables.TbCopyMission.getDataList().filter(({ type }) => type === copyType);

/**
 * The server names only the last claimed mission of each counter. Those before it in the chain are claimed too, as far as
 * they watch the same counter.
 */
export function missionStates({ type = 0, logicNum, receiveMIdMap }: CopyMissionResult): Map<number, RewardStatusType> {
  const { TbCopyMission } = DataCache.tables;
  const states = new Map<number, RewardStatusType>();
  for (const claimedId of receiveMIdMap?.values() ?? []) {
    const last = TbCopyMission.get(claimedId);
    for (let mission = last; mission; mission = TbCopyMission.get(mission.preId)) {
      if (mission.logicId === last?.logicId) states.set(mission.id, RewardStatusType.RECEIVED);
    }
  }
  for (const { id, logicId, logicParamLimit } of missionsOf(type)) {
    if (states.has(id)) continue;
    const isReached = (logicNum?.get(logicId) ?? -1) >= logicParamLimit;
    states.set(id, isReached ? RewardStatusType.CAN_RECEIVE : RewardStatusType.NO_RECEIVE);
  }
  return states;
}
