/*
 * Leads a party through several waves, walking it to the right between them. When a subclass calls
 * `ToNext`, the data adds a wave and shifts its target, and a move action takes the party there.
 * On arrival the next monsters are brought and the clock resumes. Subclasses choose how to
 * announce a wave, when to pause the clock and how it resumes.
 */
import { globalParam } from "../../../config/globalParam.ts";
import { type Vec3, vec3 } from "../../../engine/base/math.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import type { MonsterSolider } from "../../units/MonsterSolider.ts";
import { BBattleHelper } from "../../world/BBattleHelper.ts";
import { BCameraMgr } from "../../world/BCameraMgr.ts";
import { BMapMgr } from "../../world/BMapMgr.ts";
import { HUMoveAction } from "../HUMoveAction.ts";
import { recordOfWalk, walks } from "../hangUp/PartyWalks.ts";
import { CopyData } from "./CopyData.ts";
import type { CopyRules } from "./CopyMap.ts";
import { WaveMap } from "./WaveMap.ts";

/** Each wave is fought one stage further to the right. */
export abstract class TravelData extends CopyData {
  /**
   * With a target of 1500 and a first position at x -200, the hero stands at 1300. Without a
   * position the target itself is used, at height 0.
   */
  get heroPlace(): Vec3 {
    const [place] = this.playerPositions;
    return vec3(this.targetPos + (place?.x ?? 0), place?.y ?? 0);
  }

  protected override onWaveAdded(): void {
    // The target moves before the announcement, so listeners already see the place of the new
    // wave.
    this.targetPos += globalParam().mapMoveWidth;
    this.announceWave();
  }

  abstract announceWave(): void;
}

const START_SECONDS = 1;

/** Invasion and refit: the party walks from wave to wave, and the time limit stands still meanwhile. */
export abstract class TravelMap<Data extends TravelData> extends WaveMap<Data> {
  private _moveAction: HUMoveAction | undefined;

  /** `startTimer` names the second between the start and the first blow. */
  constructor(
    rules: CopyRules,
    private readonly startTimer: string,
  ) {
    // Written after the spread, so `byVerdict` holds whatever the given rules say.
    super({ ...rules, byVerdict: true });
  }

  override Dispose(): void {
    // A start timer left running would begin the fight of a map that is already disposed.
    VTimer.instance.CancelCd(this.startTimer);
    this.endWalk();
    super.Dispose();
  }

  protected override ToStartBattle(): void {
    super.ToStartBattle();
    this.showFullTime();
  }

  protected showFullTime(): void {
    const seconds = this.data.timeLimit;
    if (seconds > 0) this.OnTimeUpdate(seconds, seconds);
  }

  protected override ToStartAuto(): void {
    VTimer.instance.SetCd(this.startTimer, START_SECONDS, null, () => super.ToStartAuto());
  }

  protected override startFighting(): void {
    BBattleHelper.StartNormalCopyAuto(this.data.heroPlace.x);
  }

  protected override startMonster(monster: MonsterSolider): void {
    BBattleHelper.StartMonster(monster, this.data.heroPlace.x);
  }

  protected override OnFrame(): void {
    // `_moveAction` is also the sign that the party is walking, so `endWalk` has to clear it.
    if (this._moveAction) BMapMgr.instance.MoveMapHelper.leapFrog(BCameraMgr.instance.Root?.x ?? 0);
  }

  protected override OnTimeout(): void {
    if (this.survives(() => super.OnTimeout())) this.DoFail();
  }

  /** The party has arrived, and the next wave is on its way. */
  protected abstract resumeTimeLimit(): void;

  protected ToNext(): void {
    const { data } = this;
    if (!this.survives(() => data.AddWave())) return;
    // Stored before `Start`, so that `endWalk` finds the action even if the walk ends within that
    // call.
    this._moveAction = new HUMoveAction();
    this._moveAction.SetUp(recordOfWalk(walks.nextWave, data.MapId, data), () => {
      // The walk ends first, then the wave arrives, and only then does the clock run: walking
      // costs no time.
      this.endWalk();
      this.bringWave();
      this.resumeTimeLimit();
    });
    this._moveAction.Start();
  }

  private endWalk(): void {
    this._moveAction?.Dispose();
    this._moveAction = undefined;
  }
}
