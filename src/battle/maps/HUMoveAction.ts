import { type Vec2, vec3 } from "../../engine/base/math.ts";
import { type Tween, type TweenOptions, tween } from "../../engine/tween/index.ts";
import { vemo } from "../../framework/vemo.ts";
import { BattlePosType } from "../manager/battleKinds.ts";
import { SoliderAnimatorFsmStateName, SoliderAnimType } from "../units/ISolider.ts";
import type { SoliderExtra } from "../units/SoliderExtra.ts";
import { BCameraMgr } from "../world/BCameraMgr.ts";
import { BMapMgr } from "../world/BMapMgr.ts";
import { BSoliderMgr } from "../world/BSoliderMgr.ts";

type Point = Readonly<Vec2>;
type Mover = "hero" | "summoner" | "partner" | "camera";

/**
 * One move of the party. Who moves is put at its start, if it has one, and goes to its finish, if it has one, in so many real
 * seconds. The places of summons and partners are added to their slots on the scene map `mapId`.
 */
export type MoveRecord = { readonly mapId: number } & {
  readonly [Who in Mover as `is${Capitalize<Who>}Move`]?: boolean;
} & { readonly [Who in Mover as `${Who}MoveTime`]?: number } & {
  readonly [Who in Mover as `${Who}${"Start" | "Finish"}Pos`]?: Point;
};

/** Followers take up to so many seconds more or less than they are given, so that they don't march in step. */
const STRAGGLE = 0.7;
const STRIDE = 1.5;

/** Walks the party and the camera between two fights of a map that travels. */
export class HUMoveAction {
  private record: MoveRecord | undefined;
  private onFinished: (() => void) | undefined;
  /** They move points, not nodes: a blow stops a node's tweens, and the move would never end. */
  private readonly tweens: Tween<Vec2>[] = [];
  private awaited = 0;

  SetUp(record: MoveRecord, onFinished?: () => void): void {
    this.record = record;
    this.onFinished = onFinished;
  }

  /** It ends with the hero, the partners and the camera. Summons are never waited for. */
  Start(): void {
    const { record } = this;
    if (!record) return;
    this.stopTweens();
    const { HeroSolider: hero, ATeamSoliderSummonerDic, ATeamSoliderPartnerDic } = BSoliderMgr.instance;
    this.awaited = 0;
    const allStarted = this.expectArrival();
    if (record.isHeroMove && hero) {
      hero.lookRight();
      if (record.heroStartPos) hero.setPosition(record.heroStartPos);
      if (record.heroFinishPos) this.walk(hero, record.heroFinishPos, record.heroMoveTime ?? 0, this.expectArrival());
    }
    if (record.isSummonerMove)
      for (const unit of ATeamSoliderSummonerDic.elements) this.follow(record, "summoner", unit);
    if (record.isPartnerMove) for (const unit of ATeamSoliderPartnerDic.elements) this.follow(record, "partner", unit);
    if (record.isCameraMove) this.moveCamera(record);
    allStarted();
  }

  /** Everybody stays where it is, and nobody hears of an end. */
  Dispose(): void {
    this.stopTweens();
    this.record = this.onFinished = undefined;
  }

  private follow(record: MoveRecord, who: "summoner" | "partner", unit: SoliderExtra): void {
    const kind = who === "partner" ? BattlePosType.Apartner : BattlePosType.ASummoner;
    const slot = BMapMgr.instance.GetBattlePos(record.mapId, unit.baseProp.fieldIndex, kind, unit.belong2Solider);
    const inSlot = ({ x, y }: Point): Point => vec3(x + slot.x, y + slot.y, slot.z);
    const start = record[`${who}StartPos`];
    const finish = record[`${who}FinishPos`];
    if (start) unit.setPosition(inSlot(start));
    if (!finish) return;
    const usual = record[`${who}MoveTime`] ?? 0;
    const seconds = Math.max(0, vemo.random.getRandomFloat(usual - STRAGGLE, usual + STRAGGLE));
    this.walk(unit, inSlot(finish), seconds, who === "partner" ? this.expectArrival() : undefined);
  }

  private walk(unit: SoliderExtra, finish: Point, seconds: number, arrived?: () => void): void {
    const play = (clip: SoliderAnimType, speed: number): void => {
      if (unit.isAlive) unit.playAnimation(clip, speed, true);
    };
    if (unit.isAlive) {
      // The end of its last attack would put the standing clip over the walk.
      unit.GetCurAnimatorFsm()?.ChangeState(SoliderAnimatorFsmStateName.Idle);
      unit.lookRight();
    }
    play(SoliderAnimType.Move, STRIDE);
    this.glide(unit.node, finish, seconds, {
      onUpdate: (place) => unit.inBattle && unit.setPosition(place),
      onComplete: () => {
        play(SoliderAnimType.Idle, 1);
        arrived?.();
      },
    });
  }

  private moveCamera({ cameraStartPos, cameraFinishPos, cameraMoveTime = 0 }: MoveRecord): void {
    const cameras = BCameraMgr.instance;
    const put = ({ x, y }: Point): void => {
      // A shake that ended later would leave the cameras beside their place.
      cameras.ResetPos();
      cameras.SetRootPos(x, y, 0);
    };
    if (cameraStartPos) put(cameraStartPos);
    if (!cameraFinishPos) return;
    const options = { onUpdate: put, onComplete: this.expectArrival() };
    this.glide(cameras.Root ?? cameraFinishPos, cameraFinishPos, cameraMoveTime, options);
  }

  private glide(from: Point, { x, y }: Point, seconds: number, options: TweenOptions<Vec2>): void {
    this.tweens.push(tween({ x: from.x, y: from.y }).to(seconds, { x, y }, options).start());
  }

  private expectArrival(): () => void {
    this.awaited++;
    return () => {
      if (--this.awaited === 0) this.onFinished?.();
    };
  }

  private stopTweens(): void {
    for (const running of this.tweens.splice(0)) running.stop();
  }
}
