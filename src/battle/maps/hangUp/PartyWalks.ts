import { vec3 } from "../../../engine/base/math.ts";
import { PooledSpot } from "../../../framework/mvc/PooledSpot.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { BattleManager } from "../../manager/BattleManager.ts";
import { HUMoveAction, type MoveRecord } from "../HUMoveAction.ts";
import type { HUData } from "./HUData.ts";

/** Distances count from everybody's place at the present wave, times are real seconds. */
export interface Walk {
  /** Without it they set out from where they stand. */
  readonly from?: number;
  readonly to?: number;
  /** Of hero and partners. */
  readonly seconds: number;
  /** Without a time of their own the summons stay behind. */
  readonly summons?: number;
  /** How long the camera takes to the wave's place: 0 puts it there, and without a time it stays. */
  readonly camera?: number;
  /** How long the wind blows across the scene. */
  readonly crossing?: number;
}

const OFF_SCREEN = -400;

export const walks = {
  nextWave: { seconds: 2.5, summons: 2, camera: 2.8, crossing: 2.8 },
  toBoss: { seconds: 2.5, summons: 2, camera: 0, crossing: 2.5 },
  forcedBoss: { from: OFF_SCREEN, seconds: 2.5, summons: 2, camera: 0, crossing: 2.5 },
  runOut: { to: 1000, seconds: 1, summons: 0.7 },
  nextTollgate: { from: OFF_SCREEN, seconds: 1, summons: 0.7, camera: 0 },
  afterDefeat: { from: OFF_SCREEN, seconds: 1.5, camera: 0 },
} satisfies Record<string, Walk>;

const CROSSING = "effect/eff_sceneCross";
const CROSSING_TIMER = "HU_SCENE_CROSS";

/**
 * The one walk that is under way. It belongs to the map and not to a state, since a state that has been left may still
 * start one: the next walk ends it, and so does leaving the map.
 */
export class PartyWalks {
  private action: HUMoveAction | undefined;
  private wind: PooledSpot | undefined;

  start(walk: Walk, progress: HUData, onArrived: () => void): HUMoveAction {
    this.action?.Dispose();
    const action = new HUMoveAction();
    this.action = action;
    if (walk.crossing) this.cross(progress.targetPos, walk.crossing);
    action.SetUp(recordOfWalk(walk, progress.GetMapId(), progress), onArrived);
    action.Start();
    return action;
  }

  Dispose(): void {
    this.action?.Dispose();
    VTimer.instance.CancelCd(CROSSING_TIMER);
    this.wind?.clear();
  }

  private cross(x: number, seconds: number): void {
    this.wind ??= new PooledSpot(BattleManager.instance.layer_topShow);
    const { wind } = this;
    wind.clear();
    wind.showEffect(CROSSING, { onShown: (node) => node.setPosition(x, 0) });
    VTimer.instance.SetCd(CROSSING_TIMER, seconds, null, () => wind.clear());
  }
}

export function recordOfWalk(
  { from, to = 0, seconds, summons, camera }: Walk,
  mapId: number,
  { heroPlace, targetPos }: Pick<HUData, "heroPlace" | "targetPos">,
): MoveRecord {
  const start = from === undefined ? undefined : vec3(targetPos + from);
  const finish = vec3(targetPos + to);
  return {
    mapId,
    isHeroMove: true,
    heroMoveTime: seconds,
    heroStartPos: from === undefined ? undefined : vec3(heroPlace.x + from, heroPlace.y),
    heroFinishPos: vec3(heroPlace.x + to, heroPlace.y),
    isSummonerMove: summons !== undefined,
    summonerMoveTime: summons,
    summonerStartPos: start,
    summonerFinishPos: finish,
    isPartnerMove: true,
    partnerMoveTime: seconds,
    partnerStartPos: start,
    partnerFinishPos: finish,
    isCameraMove: camera !== undefined,
    cameraMoveTime: camera,
    [camera ? "cameraFinishPos" : "cameraStartPos"]: vec3(targetPos),
  };
}
