/*
 * Fights a single floor of the tower and reports how it went. The data class picks the floor from
 * the player's progress and finds its stage in the tower's own table. The map starts both sides by
 * the same player positions, and a win sends the floor's number to the model. A loss sends no
 * request from here: it opens the failure window and raises a local event.
 */
import { DataCache } from "../../../config/DataCache.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { vemo } from "../../../framework/vemo.ts";
import { battleType } from "../../manager/battleKinds.ts";
import { battleModels } from "../../manager/battleModels.ts";
import type { MonsterSolider } from "../../units/MonsterSolider.ts";
import { ProxyBattleFailed } from "../../view/panels/BattleFailedWindow.ts";
import { BBattleHelper } from "../../world/BBattleHelper.ts";
import { MapEnum } from "../../world/mapKinds.ts";
import { CopyData, type CopyStage } from "./CopyData.ts";
import { CopyMap } from "./CopyMap.ts";
import { atFirstMonster } from "./targets.ts";

/** Its tollgate is the floor after the highest that was passed. */
export class SoulTowerData extends CopyData {
  constructor() {
    // Without soul info the passed floor counts as 0, so the fight is for floor 1; after floor 12
    // it is for 13.
    super((battleModels.SoulModel.soulInfo?.towerId ?? 0) + 1);
  }

  protected override findStage(): CopyStage | undefined {
    // A floor past the end of the table has no stage, hence the `undefined` in the result.
    return DataCache.tables.TbSoulTower.get(this.TollgateId);
  }
}

/** A floor of the soul tower. There is no verdict: the client's fight decides, and the server may refuse its report. */
export class SoulTowerMap extends CopyMap<SoulTowerData> {
  constructor() {
    super({
      kind: MapEnum.SoulTower,
      battleKind: battleType.SOUL_TOWER,
      lastsWithTeam: true,
      exitTimer: "_delayChangeMapTask_SoulTowerMap",
      dropsAssistant: true,
      aiming: atFirstMonster,
    });
  }

  get SoulTowerData(): SoulTowerData {
    return this.data;
  }

  protected override createData(): SoulTowerData {
    return new SoulTowerData();
  }

  protected override startFighting(): void {
    BBattleHelper.StartGuardTeamCopyAuto(this.data.playerPositions);
  }

  protected override startMonster(monster: MonsterSolider): void {
    BBattleHelper.StartMonsterInLane(monster, this.data.playerPositions);
  }

  protected override report(won: boolean): void {
    // The early return keeps the failure window and the event below for a loss alone.
    if (won) return battleModels.SoulModel.onSoulChallengeFinishReq(this.data.TollgateId);
    ProxyBattleFailed.Open();
    vemo.message.dispatchEvent(GameEvent.SoulChallengeFinish, undefined);
  }
}
