/*
 * Judges the long battle and turns each ending into the next start. A won wave is claimed and
 * followed by the boss, or by the same wave again in the loop; a fallen boss is claimed from the
 * server, and only a granted claim counts as a victory. A defeat by the boss switches the loop on
 * and plays the tollgate again from its groups. Answers, shows and the world map all come back
 * later through callbacks, so whatever is still open is dropped when the battle stops.
 */
import type { Tollgate } from "../../../config/records/stages.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { say } from "../../../framework/text/say.ts";
import { vemo } from "../../../framework/vemo.ts";
import { PlayerHelper } from "../../../game/common/PlayerHelper.ts";
import { EquipHelper } from "../../../game/common/properties/EquipHelper.ts";
import { ServerService } from "../../../net/connection/ServerService.ts";
import { battleType, VideoResult } from "../../manager/battleKinds.ts";
import { GetMyVideo, ResetOldVideo } from "../../manager/directorRecords.ts";
import type { ClientVideo } from "../../manager/records.ts";
import { HookService } from "../../maps/HookService.ts";
import { TollgateClaim } from "../../maps/hangUp/TollgateClaim.ts";
import { BattleHudManager } from "../../view/hud/BattleHudManager.ts";
import { DirectorState } from "../BaseBattleDirector.ts";
import { LongWaves } from "./LongWaves.ts";
import { followLiveHero } from "./liveHero.ts";
import { dropWaveBoxes, showLose, showWin } from "./longShows.ts";
import { ProxyWorldMap } from "./WorldMapWindow.ts";

const { LONG } = battleType;
/**
 * The one index that is claimed and replayed, as tryStartWave refuses a tollgate with any other
 * number of waves than one.
 */
const ONLY_WAVE = 0;
/**
 * OnPlaying takes an index below 0 as the call for the boss.
 */
const BOSS_WAVE = -1;
const ALL_KILLED = 100;

/**
 * The main line as a director plays it: one tollgate a battle, and each ending leads into the next battle. The game fights the
 * idle battle on its map instead, so this one plays only where somebody appoints it.
 */
export class LongBattleDirector extends LongWaves {
  /** Whether the tollgate looped when the last result was decided. */
  private _cacheLoop = false;
  /**
   * Kept so that a stop can abandon it while the server's answer is still on its way.
   */
  private claim: TollgateClaim | undefined;
  private isOnWorldMap = false;

  protected override listen(): void {
    super.listen();
    // Handed over as functions, because the events arrive long after this call and must be judged
    // by the battle's state at that time.
    followLiveHero(this.events, {
      units: () => this.currentbattleVideo && this.units,
      isDecided: () => this.state === DirectorState.Stoped || this._ClientResult !== VideoResult.None,
      facesBoss: () => this._isLoadedBoss,
    });
  }

  /** Leaves the loop for the boss. */
  HandKillBoss(): void {
    const { tollgate } = this;
    if (this.state !== DirectorState.Playing || !this._isLoop || !tollgate) return;
    // A wave that is decided has been claimed.
    if (this._ClientResult === VideoResult.None) claimWave(tollgate, this.killedPercent);
    // The setter also writes repeatIt into hookInfoResult. OnSetup reads the mark back from there,
    // so it has to be off before Play.
    this._isLoop = false;
    const record = GetMyVideo(LONG);
    if (record) void this.Play(Object.assign(record, { waveIndex: BOSS_WAVE, isLoop: false }));
  }

  // The decision

  protected override onResult(result: VideoResult): void {
    const { tollgate } = this;
    const isWon = result === VideoResult.Ateam;
    // Between the last group and the boss the field is empty, which looks like a victory. It must
    // not be taken for one.
    if (isWon && this._waitLoadBossWave && !this._isLoadedBoss) return Logger.logBattle("等待BOSS加载,忽略战斗结果");
    // These returns come before anything is changed, so a later check can still decide the battle.
    if (!tollgate || this.waitsForLines(result) || this.waitsForMonsters()) return;
    this.CancelTimeLimitCooldown();
    this.CancelCheckResultTimer();
    this.kills.cancel();
    this._ClientResult = result;
    if (isWon) this.fellMonsters();
    this._forceCheckBattleResultFlag = this._TimeLimitTimeOver = false;
    // Claims and shows change _isLoop before the ending is over, so later steps ask this copy.
    this._cacheLoop = this._isLoop;
    if (!isWon) this.toLose(tollgate);
    else if (this._isLoadedBoss) this.claimTollgate(tollgate);
    else this.winWave(tollgate);
  }

  private winWave(tollgate: Tollgate): void {
    const record = this.currentbattleVideo;
    // The answer may come when another battle is on; its boxes drop only if the record is still
    // the same one.
    claimWave(tollgate, ALL_KILLED, () => record === this.currentbattleVideo && dropWaveBoxes());
    if (this._cacheLoop) this.toWin(tollgate);
    else this.tryStartWave(true);
  }

  private claimTollgate(tollgate: Tollgate): void {
    const onVerdict = (granted: boolean): void => {
      // The boss still counts as loaded here, so a refusal takes the path of a battle lost to him.
      if (!granted) return this.toLose(tollgate);
      this._isLoop = false;
      this.toWin(tollgate);
    };
    this.claim = new TollgateClaim(tollgate, onVerdict, { title: say("通关失败"), asksForLoop: false });
    this.claim.start();
  }

  // The endings

  private toWin(tollgate: Tollgate): void {
    // Kept now, because the callback runs after the show and tryStartWave clears _isLoadedBoss.
    const overBoss = this._isLoadedBoss;
    const nextName = PlayerHelper.getTollgateName(tollgate.next_ref);
    const victory = { overBoss, nextName, inLoop: this._cacheLoop, hero: () => this.units.SelfHero };
    this.INOUT_SHOW = overBoss;
    showWin(this.after.bind(this), victory, () => (overBoss ? this.travelOn(tollgate) : this.tryStartWave(false)));
  }

  /** The world map never covers a window that the player has opened. */
  private travelOn({ id, next }: Tollgate): void {
    const isFar = models.WorldMapModel.checkTollgate(id, next);
    // On the same map, or with a window open, the battle ends without the walk.
    if (!isFar || vemo.gui.checkUiLowerLayerChildren() || vemo.gui.checkUiLayerChildren()) return this.InvokGameOver();
    this.isOnWorldMap = true;
    ProxyWorldMap.Open(null, () => {
      // A stop clears the flag before it closes the map, so the callback of that closing ends
      // nothing.
      if (!this.isOnWorldMap) return;
      this.isOnWorldMap = false;
      this.InvokGameOver();
    });
  }

  private toLose(tollgate: Tollgate): void {
    const toBoss = this._isLoadedBoss;
    if (toBoss) {
      ServerService.reqQuietly(HookService.tollgateRepeatIt(tollgate.id, true));
      // The server hears of the loop first. Losing to the boss claims no wave share, since the
      // groups were paid when they fell.
      ServerService.reqQuietly(HookService.C2S_10_11());
    } else claimWave(tollgate, this.killedPercent);
    showLose(this.after.bind(this), toBoss && !this._isLoop, () => {
      // A lost wave keeps its mode and only a lost boss adds the loop. It is set before the record
      // below is filled, which reads it back through the getter.
      this._isLoop = this._isLoop || toBoss;
      const record = ResetOldVideo(this.currentbattleVideo, LONG);
      this.playNext(record && Object.assign(record, { waveIndex: ONLY_WAVE, isLoop: this._isLoop }));
    });
  }

  protected report(): void {
    const record = this.currentbattleVideo;
    vemo.message.dispatchEvent(BattleEvent.Long_BattleResultEvent, this._ClientResult);
    // Whoever has heard that may have stopped the battle, and waits for his own callback.
    if (record === this.currentbattleVideo)
      this.playNext(this._cacheLoop ? ResetOldVideo(record, LONG) : GetMyVideo(LONG));
  }

  private playNext(record: ClientVideo | undefined): void {
    // Play waits for the end of Stop, so two battles never overlap here. Without a record the
    // battle just stops.
    this.Stop(() => record && this.Play(record));
  }

  // Time, pause and stop

  protected override OnTimeout(): void {
    this.kills.cancel();
    super.OnTimeout();
    // Decides at once instead of waiting for the next timed check.
    this.OnCheckBattleResult();
  }

  protected override OnPause(): void {
    super.OnPause();
    // The kill report has a timer of its own, which would go on sending during the pause.
    this.kills.cancel();
  }

  protected override OnContinue(): void {
    super.OnContinue();
    this.kills.start(false);
  }

  protected override OnStop(callback: () => void): void {
    this.dropErrands();
    super.OnStop(callback);
  }

  protected override OnDispose(): void {
    this.dropErrands();
    super.OnDispose();
    BattleHudManager.instance.DisposePropBall();
    EquipHelper.collectProperty();
  }

  /** None of them may reach the next battle. */
  private dropErrands(): void {
    this.kills.cancel();
    this.claim?.abandon();
    if (!this.isOnWorldMap) return;
    // Cleared before Close, so that the map's callback finds nothing to do, and a second call does
    // not close it again.
    this.isOnWorldMap = false;
    ProxyWorldMap.Close();
  }
}

function claimWave({ id }: Tollgate, percent: number, onPaid?: () => void): void {
  Logger.logBattle(`尝试领取波次奖励[${id}][${ONLY_WAVE}][${percent}%]`);
  // The boxes wait for an answer that carries a value; a claim without one drops nothing and the
  // battle goes on regardless.
  ServerService.reqQuietly(HookService.tollgateWaveReward(id, ONLY_WAVE, percent), ({ value }) => value && onPaid?.());
}
