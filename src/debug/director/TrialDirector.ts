/*
 * Plays small battles for trials, on the base that other directors use. `playTrial` appoints a new
 * director for a battle kind, starts the record and sets the camera height. `OnReady` sets the
 * scene and brings up both teams, `OnPlaying` starts the first wave or the plot, and a repeated
 * check then moves to the next wave or ends the battle. The `trial` object steers all of this and
 * must be in place before play begins.
 */
import { DirectorState } from "../../battle/directors/BaseBattleDirector.ts";
import type { Announcements } from "../../battle/directors/directorEvents.ts";
import { FightDirector } from "../../battle/directors/FightDirector.ts";
import { approach } from "../../battle/directors/plots/unitTracks.ts";
import { BattleConst } from "../../battle/manager/BattleConst.ts";
import { BattleManager } from "../../battle/manager/BattleManager.ts";
import { BattleMapManager } from "../../battle/manager/BattleMapManager.ts";
import { type battleType, SoliderTeamType, VideoResult } from "../../battle/manager/battleKinds.ts";
import { GetMyPlayerSoliderData } from "../../battle/manager/ownHero.ts";
import { battleRecord, type ClientVideo } from "../../battle/manager/records.ts";
import { BattleHudManager } from "../../battle/view/hud/BattleHudManager.ts";
import { BCameraMgr } from "../../battle/world/BCameraMgr.ts";
import { DataCache } from "../../config/DataCache.ts";
import { WaveData } from "../../config/records/beans.ts";

const { A, B, M } = SoliderTeamType;
const CAMERA_HEIGHT = 1400;
const PLOT_CHECK_SECONDS = 0.1;
const ALL_SHOWN = { showHpBar: true, showUnderCircle: true, showBossEff: true };

/**
 * Every field may be left out. An empty `waves` list is not the same as none: with no opponent
 * either, side A then wins at the first check that finds its hero alive.
 */
export interface Trial {
  /** The arena, or a plot's own. */
  readonly sceneMapId?: number;
  /** Each wave is the ids of its groups. Without waves or an opponent the battle never ends. */
  readonly waves?: readonly (readonly number[])[];
  /** Runs when the teams stand, in place of the kind's entry. */
  readonly opening?: (director: TrialDirector) => Promise<unknown>;
}

/** A small director for trying what all directors stand on. It plays the record's sides, waves of monsters, or a plot. */
export class TrialDirector extends FightDirector {
  protected readonly announces: Announcements = {};
  trial: Trial = {};
  /**
   * Index of the wave started last; the result check counts on from it.
   */
  private wave = 0;

  /** Whether the opening is over. */
  get isFighting(): boolean {
    return this.state === DirectorState.Playing && !this.isBusy;
  }
  get result(): VideoResult {
    return this._ClientResult;
  }

  protected override async OnReady({ battleType: kind, aTeamUnits, bTeamUnits, plotTollgate }: ClientVideo) {
    const { units } = this;
    // The trial's own map comes first, then the plot's, then the arena.
    const { sceneMapId = plotTollgate?.sceneMapId ?? BattleConst.PVP_SCENEMAP_ID, opening } = this.trial;
    if (this.setScene(sceneMapId)) BattleMapManager.instance.PlayMapMusic();
    // With a plot no teams are added here, and the opening is skipped as well.
    if (plotTollgate) return;
    await this.step(units.addTeamAsync(A, aTeamUnits));
    // Side A is held still before side B is added, so that it doesn't act while the rest is still
    // loading. `releaseUnits` at the end lets go again.
    units.stopAllSolider(true);
    await this.step(units.addTeamAsync(B, bTeamUnits));
    await this.holdBehindWalls();
    await this.step(DataCache.CheckMonsterGroupAsync(0));
    await (opening ? this.step(opening(this)) : this.enter(kind, false, true));
    this.releaseUnits();
  }

  protected override OnPlaying({ plotTollgate }: ClientVideo): undefined {
    const plot = this.battlePlotManager!;
    if (plotTollgate) {
      // The plot manager gets the wave data before its plots, and both before the first `tryNext`,
      // which may already need them.
      plot.aboutWaveDatas = plotTollgate.monsterDatas;
      plot.addPlotsById(plotTollgate.plots);
      plot.tryNext();
    } else this.startWave(0);
    // Plots are checked every 0.1 seconds so that nodes follow each other closely; other battles
    // make do with one check a second.
    this.TryStartCheckResultTimer(plotTollgate ? PLOT_CHECK_SECONDS : 1);
    this.TryStartTimeLimitCooldown();
  }

  protected override OnCheckBattleResult(): void {
    const { units, battlePlotManager: plot, trial } = this;
    // While a plot is current it alone decides: side A wins when the node is over and no next one
    // can start. Time limit and deaths are not looked at.
    if (plot?.curPlot) {
      if (plot.isNodeOver && !plot.tryNext()) this.end(VideoResult.Ateam);
      return;
    }
    // Stands before the checks on the enemies, so if both sides have fallen, or time runs out,
    // side B wins.
    if (this._TimeLimitTimeOver || !units.isExistLifeSolider(A)) return this.end(VideoResult.Bteam);
    // Monsters still queued or loading count as present. Otherwise a wave that has not appeared
    // yet would pass for a beaten one.
    const coming = units.MonsterLoadLines.length + units.LoadingMonstersUid.size;
    if (coming > 0 || units.isExistLifeSolider(M) || units.isExistLifeSolider(B)) return;
    // With two waves, clearing wave 0 starts wave 1, and clearing that finds no wave 2, so side A
    // wins. With neither waves nor opponents no branch applies and the battle goes on.
    if (trial.waves?.[this.wave + 1]) this.startWave(this.wave + 1);
    else if (trial.waves || this.currentbattleVideo?.bTeamUnits.length) this.end(VideoResult.Ateam);
  }

  protected override OnGameOver(): void {
    // Spawning stops before the monsters are removed, so that no new ones arrive afterwards.
    this.units.stopAllMonsterLoadLine();
    this.units.removeTeam(M);
  }

  protected override OnStop(callback: () => void): void {
    BattleHudManager.instance.DisposePropBall();
    super.OnStop(callback);
  }

  private startWave(index: number): void {
    const { units } = this;
    const group = this.trial.waves?.[index];
    // Noted even when there is no such group, as in a battle without waves, where the call ends on
    // the next line.
    this.wave = index;
    if (!group) return;
    units.LoadLine_SpawnWaveMonsterAll([Object.assign(new WaveData(), { group, spliceNum: 0 })], {
      kind: BattleManager.instance.currentBattleType,
      defaultSpawnConfig: BattleMapManager.instance.currentSceneMap?.monsterSpawnPos_ref,
      spawnOptions: ALL_SHOWN,
      onSpawned: (monster) => {
        // A new monster is sent towards the place where the first hero of side A stands at that
        // moment. Without a hero it gets no such order.
        const [hero] = units.sideA.heroes.elements;
        if (hero) approach(monster, hero.node.worldPosition);
      },
    });
  }

  private end(result: VideoResult): void {
    // The result is stored first, so that it can already be read when the end of the game is
    // handled.
    this._ClientResult = result;
    this.InvokGameOver();
  }
}

/** The player's own hero, alone. */
export const soloRecord = (kind: battleType): ClientVideo =>
  battleRecord(kind, { aTeamUnits: [GetMyPlayerSoliderData(kind)] });

/** From now until the logout a trial director plays that kind, which must not be playing. */
export function appointTrial(kind: battleType, trial: Trial = {}): TrialDirector {
  const director = new TrialDirector();
  // The trial is set before the director is appointed, since `OnReady` reads it.
  director.trial = trial;
  BattleManager.instance.appoint(kind, director);
  return director;
}

export function playTrial(kind: battleType, record: ClientVideo | undefined, trial?: Trial): TrialDirector {
  const director = appointTrial(kind, trial);
  BattleManager.instance.play(kind, record);
  // Comes after play has been called; without a game camera the height is left alone.
  BCameraMgr.instance.gameCamera?.SetorthoHeight(CAMERA_HEIGHT);
  return director;
}
