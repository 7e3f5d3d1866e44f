import { DataCache } from "../../../config/DataCache.ts";
import type { WaveData } from "../../../config/records/beans.ts";
import type { SceneMap } from "../../../config/records/stages.ts";
import { battleModels } from "../../manager/battleModels.ts";

/** What a fight needs of its row, whichever table that is in. */
export interface CopyStage {
  readonly sceneMapId: number;
  readonly monsterDatas: readonly WaveData[];
  readonly timeLimitType?: number;
  readonly timeLimitParam: readonly number[];
}

const NO_STAGE: CopyStage = { sceneMapId: 0, monsterDatas: [], timeLimitParam: [] };

/** The progress of one run: its tollgate, its scene map and its wave. Every entry of a map begins a new one. */
export class CopyData {
  /** Counted from 1. */
  CurWave = 1;
  /** How far the present wave's place lies to the right of the start. */
  targetPos = 0;

  /** By default the copy tollgate whose begin the server has answered last. */
  constructor(readonly TollgateId = battleModels.CopyModel.GetCurChangleTollgateId()) {}

  get stage(): CopyStage {
    return this.findStage() ?? NO_STAGE;
  }
  get MapId(): number {
    return this.stage.sceneMapId;
  }
  get MaxWave(): number {
    return this.stage.monsterDatas.length;
  }
  /** In seconds; 0 is none. */
  get timeLimit(): number {
    return this.stage.timeLimitParam[0] ?? 0;
  }

  GetMapInfo(): SceneMap | undefined {
    return DataCache.tables.TbSceneMap.get(this.MapId);
  }

  /** One for each lane. */
  get playerPositions(): SceneMap["aPlayerPosition"] {
    return this.GetMapInfo()?.aPlayerPosition ?? [];
  }

  CheckIsLastWave(): boolean {
    return this.CurWave >= this.MaxWave;
  }

  AddWave(): void {
    if (this.CheckIsLastWave()) return;
    this.CurWave++;
    this.onWaveAdded();
  }

  protected onWaveAdded(): void {}

  protected findStage(): CopyStage | undefined {
    return DataCache.tables.TbCopyTollgate.get(this.TollgateId);
  }
}
