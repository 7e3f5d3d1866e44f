import { DataCache } from "../../../config/DataCache.ts";
import type { Vec2 } from "../../../engine/base/math.ts";
import { BaseModel } from "../../../framework/models/BaseModel.ts";
import { registerModel } from "../../../framework/models/ModelManager.ts";

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    WorldMapModel: WorldMapModel;
  }
}

/** Scene map 1001 is round 1. */
const MAP_OF_ROUND_0 = 1000;

/** By round, from the middle of the map's picture. The walk to the first round begins at 0. */
export const ROUND_PLACES: readonly Readonly<Vec2>[] = [
  { x: -170, y: -1314 },
  { x: -167.5, y: -1077 },
  { x: 229.5, y: -800.5 },
  { x: -165.5, y: -447.5 },
  { x: 226.5, y: -205 },
  { x: -163.5, y: -103.5 },
  { x: 227.5, y: 153 },
  { x: -169.5, y: 253 },
  { x: 207.5, y: 476 },
  { x: -178, y: 665 },
  { x: 166.5, y: 851 },
];

/** Where the next walk on the world map leads. */
export class WorldMapModel extends BaseModel {
  readonly path = ROUND_PLACES;
  targetRound = 1;

  /** True when the next tollgate lies on another map, whose round is then the target. */
  checkTollgate(currentTollgateId: number, nextTollgateId: number): boolean {
    const { TbTollgate } = DataCache.tables;
    const next = TbTollgate.get(nextTollgateId);
    if (!next || next.map === TbTollgate.get(currentTollgateId)?.map) return false;
    this.targetRound = next.map - MAP_OF_ROUND_0;
    return true;
  }

  getCurPos(): Readonly<Vec2> | undefined {
    return this.path[this.targetRound - 1];
  }
  getTargetPos(): Readonly<Vec2> | undefined {
    return this.path[this.targetRound];
  }
}

registerModel(WorldMapModel);
