/*
 * Goes through four tables in turn, heroes before partners on each side, and places, turns and
 * then reports each unit, so the callback sees it in its final pose.
 */
import { BattlePosType, SoliderTeamType } from "../manager/battleKinds.ts";
import type { SoliderExtra } from "../units/SoliderExtra.ts";
import { BMapMgr } from "./BMapMgr.ts";
import { BSoliderMgr } from "./BSoliderMgr.ts";

/** Puts the heroes and partners of both sides on their places of the scene map, looking at each other. */
export function faceToFace(sceneMapId: number, onPlaced?: (unit: SoliderExtra) => void): void {
  const units = BSoliderMgr.instance;
  const teams = [
    [units.ATeamSoliderHeroDic, BattlePosType.Aplayer],
    [units.ATeamSoliderPartnerDic, BattlePosType.Apartner],
    [units.BTeamSoliderHeroDic, BattlePosType.Bplayer],
    [units.BTeamSoliderPartnerDic, BattlePosType.Bpartner],
  ] as const;
  for (const [{ elements }, type] of teams) {
    for (const unit of elements) {
      const owner = unit.belong2Solider;
      // A unit with an owner is counted by its field index and placed by that owner's list; one
      // without is counted by its index in the team.
      const index = owner ? unit.baseProp.fieldIndex : unit.indexAtTeam;
      unit.setPosition(BMapMgr.instance.GetBattlePos(sceneMapId, index, type, owner));
      if (unit.baseProp.team === SoliderTeamType.A) unit.lookRight();
      else unit.lookLeft();
      onPlaced?.(unit);
    }
  }
}
