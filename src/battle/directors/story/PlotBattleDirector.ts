/*
 * Runs a story battle as a chain of plot nodes. `OnReady` changes the map and loads the assets
 * behind a black screen; `OnPlaying` hands the stage's waves and plots to the plot manager and
 * starts a check every 0.1 seconds. Each check moves on once the current node is over. When there
 * is no next node the screen darkens, and after a delay `end` reports the result and stops the
 * battle.
 */
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { vemo } from "../../../framework/vemo.ts";
import { BattleMapManager } from "../../manager/BattleMapManager.ts";
import type { ClientVideo } from "../../manager/records.ts";
import { WHOLE_PROGRESS } from "../../maps/copies/copyEvents.ts";
import { IsHeroSolider } from "../../rules/unitKinds.ts";
import { getpreloadAssetByPlotTollgateAsync, getpreloadAssetByTollgateAsync } from "../../rules/waveTables.ts";
import type { Announcements } from "../directorEvents.ts";
import { FightDirector } from "../FightDirector.ts";

const NODE_CHECK_SECONDS = 0.1;
const FADE_SECONDS = { opening: 0.2, ending: 1 };
const END_DELAY = { name: "PLOT_SHOWWIN_DELAY_1", seconds: 2 };

/** Plays a plot stage node by node. Its tracks bring the cast; nobody wins, and after the last node it stops itself. */
export class PlotBattleDirector extends FightDirector {
  /** Once, when the stop that follows the last node is complete. */
  plotOverCallback: (() => void) | undefined;
  /** At every stop. */
  plotOnStopCallback: (() => void) | undefined;

  protected announces: Announcements = {};
  protected override readonly logPrefix = "剧情";
  protected override readonly logOfResume = "战斗暂停恢复";
  private _battleResultEvent: string | undefined;
  /** The end of a pause starts the checks also after the last node. */
  private isTold = false;

  /** Until this is called, none of the three is raised. */
  setBattleEvent(blackScreen: string, result: string, stopped: string): void {
    // The base class gets the names for the black screen and the stop; the result's name is kept
    // here, as `OnGameOver` sends that event itself.
    this.announces = { blackScreen, stopped };
    this._battleResultEvent = result;
  }

  protected override listen(): void {
    this.hear(BattleEvent.SoliderAutoSkillEvent2, (_event, [auto, flag]) => {
      // The event names its unit by flag; a flag that doesn't lead to a hero changes nothing.
      const unit = this.units.getFlag(flag);
      if (IsHeroSolider(unit)) unit.AutoSkill = auto;
    });
  }

  protected override async OnReady({ copyTollgate, tollgate, plotTollgate }: ClientVideo): Promise<void> {
    const background = BattleMapManager.instance;
    // The first source that has an id wins, and an id of 0 counts as one. A record with both a
    // `tollgate` and a `plotTollgate` is played on the map of the former.
    const sceneMapId = copyTollgate?.sceneMapId ?? tollgate?.map ?? plotTollgate?.sceneMapId;
    // The director may play another record after one that ran to its end; a flag left over would
    // keep every check from moving on.
    this.isTold = false;
    Logger.logBattle("剧情战斗准备中");
    this.blackScreen(true, FADE_SECONDS.opening);
    const isNewPlace = sceneMapId !== undefined && background.ChangeMap(sceneMapId);
    if (sceneMapId === undefined) Logger.logBattleError("剧情战斗无关卡数据！");
    else if (tollgate && !copyTollgate) await this.step(getpreloadAssetByTollgateAsync(tollgate));
    else await this.step(getpreloadAssetByPlotTollgateAsync(copyTollgate ?? plotTollgate));
    // The music waits until the assets are loaded, and isn't started here if the map stayed the
    // same.
    if (isNewPlace) background.PlayMapMusic();
    this.blackScreen(false, FADE_SECONDS.opening);
    vemo.message.dispatchEvent(BattleEvent.Plot_BattleStarted);
  }

  protected override OnReadyCompleted(): void {}

  protected override OnPlaying({ plotTollgate }: ClientVideo): string | undefined {
    const plot = this.battlePlotManager;
    if (!plotTollgate || !plot) return "暂不支持剧情关卡以外的剧情战斗";
    // The waves must be in place before the first node starts below.
    plot.aboutWaveDatas = plotTollgate.monsterDatas;
    plot.addPlotsById(plotTollgate.plots);
    this.blackScreen(false, FADE_SECONDS.opening);
    // The timer starts before the first node is tried: if there is none, `tryNextPlotNode` cancels
    // it at once. In the other order it would go on running after the end was told.
    this.TryStartCheckResultTimer(NODE_CHECK_SECONDS);
    this.tryNextPlotNode();
    return undefined;
  }

  protected override OnCheckBattleResult(): void {
    if (!this.currentbattleVideo) return Logger.logBattleError("检查战斗结果时战斗信息不存在");
    if (!this.isTold && this.battlePlotManager?.isNodeOver) this.tryNextPlotNode();
  }

  private tryNextPlotNode(): void {
    if (this.battlePlotManager?.tryNext()) return;
    // From here on the checks do nothing, so the ending is scheduled once.
    this.isTold = true;
    this.CancelCheckResultTimer();
    // With the values above, the fade takes 1 of the 2 seconds, and the screen stays black for the
    // other.
    this.after(END_DELAY, () => this.end());
    this.blackScreen(true, FADE_SECONDS.ending);
  }

  private end(): void {
    const record = this.currentbattleVideo;
    this.InvokGameOver();
    // Whoever has heard the result may have stopped the battle, and waits for his own callback.
    if (record !== this.currentbattleVideo) return;
    this.Stop(() => {
      const { plotOverCallback } = this;
      // Cleared before the call, so that a callback which starts another plot can set a new one
      // without losing it.
      this.plotOverCallback = undefined;
      plotOverCallback?.();
    });
  }

  protected override OnTimeout(): void {
    Logger.logBattleError("剧情战斗不支持限时");
  }

  protected override OnGameOver(): void {
    Logger.logBattle("剧情战斗结束");
    // Loading stops first, or monsters still on their way could appear after the removal.
    this.units.stopAllMonsterLoadLine();
    this.units.removeMonsters();
    const outcome = { result: this._ClientResult, progress: WHOLE_PROGRESS };
    if (this._battleResultEvent) vemo.message.dispatchEvent(this._battleResultEvent, outcome);
  }

  protected override onCleared(): void {
    // Unlike `plotOverCallback`, this one isn't dropped after the call and serves the next stop
    // too.
    this.plotOnStopCallback?.();
    super.onCleared();
  }
}
