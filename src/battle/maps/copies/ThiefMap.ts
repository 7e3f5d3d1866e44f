/*
 * Stages a chase in which the scenery moves instead of the units. Whether a thief may die is
 * settled from the server's verdict before the fight starts. From then on each frame shifts the
 * background tiles and asks whether the fight is won.
 */
import { battleType } from "../../manager/battleKinds.ts";
import { battleModels } from "../../manager/battleModels.ts";
import { SoliderAnimType } from "../../units/ISolider.ts";
import type { MonsterSolider } from "../../units/MonsterSolider.ts";
import { BBattleHelper } from "../../world/BBattleHelper.ts";
import { BCameraMgr } from "../../world/BCameraMgr.ts";
import { BMapMgr } from "../../world/BMapMgr.ts";
import { TILES } from "../../world/HangUpNodeHelper.ts";
import { MapEnum } from "../../world/mapKinds.ts";
import { CopyData } from "./CopyData.ts";
import { CopyMap } from "./CopyMap.ts";

/** For each frame, not for each second. */
const SLIDE = 3;

/** The chase: the thieves run on the spot before a sliding background, and never hit back. */
export class ThiefMap extends CopyMap {
  constructor() {
    super({
      kind: MapEnum.Thief,
      battleKind: battleType.COPY1,
      byVerdict: true,
      standsFast: true,
      timeoutLog: "copy1 小偷战斗超时",
    });
  }

  get ThiefData(): CopyData {
    return this.data;
  }

  protected override createData(): CopyData {
    return new CopyData();
  }

  protected override prepareMonster(thief: MonsterSolider): void {
    thief.lookRight();
    // Read once as the thief is prepared, so a verdict that changes afterwards does not reach this
    // flag.
    thief.CantDieInCopy = !battleModels.CopyModel.GetWinServer();
  }

  protected override startMonster(thief: MonsterSolider): void {
    BBattleHelper.PlayAni([thief], SoliderAnimType.Move, true);
  }

  protected override startFighting(): void {
    BBattleHelper.StartThiefAuto();
  }

  protected override OnFrame(): void {
    const background = BMapMgr.instance.MoveMapHelper;
    background.leapFrog(BCameraMgr.instance.Root?.x ?? 0);
    const tiles = background.HangUpNodeHelper;
    // The speed follows the frame rate: 60 frames move the tiles 180 to the left. Without tiles
    // only the slide is skipped.
    if (tiles) for (const name of TILES) tiles[name].x -= SLIDE;
    // Unlike `WaveMap`, this class does not listen for units leaving the field, so it asks in
    // every frame.
    this.CheckVictory();
  }
}
