import { VideoResult } from "../../../battle/manager/battleKinds.ts";
import type { CopyBattleResult, Health } from "../../../battle/maps/copies/copyEvents.ts";
import { ProxyBattleFailed } from "../../../battle/view/panels/BattleFailedWindow.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { DateHelper, type ItemAmount, models, ProxyRewards, vemo } from "../../../game/kit.ts";
import type { CopyMainView } from "./CopyMainView.ts";
import type { CopyMainController } from "./CopyMainWindow.ts";
import type { CopyArgs, CopyUIData } from "./CopyUIData.ts";

/**
 * What one kind of fight does on the copy screen, which hands it the battle's events. The base shows time and waves, and
 * turns a result into a claim or the defeat panel.
 */
export class BaseCopyHandler {
  /** From then on the screen is closed, or another fight's. */
  protected isDisposed = false;

  constructor(
    readonly UIData: CopyUIData,
    readonly ctrl: CopyMainController,
    readonly severWin: boolean | undefined,
    readonly args?: CopyArgs,
  ) {}

  get view(): CopyMainView {
    return this.ctrl.view;
  }

  // The start, when the intro is over. The map's events may come earlier.

  playCopy(): void {
    this.beforePlay();
    this.play();
    this.afterPlayCopy();
  }
  beforePlay(): void {}
  play(): void {}
  afterPlayCopy(): void {}
  UpdateView(): void {}

  /** The map's units stand still until this. */
  protected startFight(): void {
    vemo.message.dispatchEvent(BattleEvent.COPY_BattleStarted);
  }

  // The fight

  update(_dt: number): void {}

  onBlackScreen([covers, seconds]: readonly [covers: boolean, seconds: number]): void {
    const fade = this.ctrl.animate(this.view.BattleBlackScreen);
    fade.to(seconds, { opacity: covers ? 255 : 0 }).start();
  }

  onBattleTimeLimitUpdate([left, total]: readonly [left: number, total: number]): void {
    const { TimeLimitProgress, TimeLimitText } = this.view;
    TimeLimitProgress.node.active = true;
    TimeLimitProgress.progress = total > 0 ? left / total : 0;
    TimeLimitText.string = DateHelper.secondsFormatMinutes(Math.floor(left));
  }
  onBattleTimeOut(): void {
    this.view.TimeLimitProgress.node.active = false;
  }
  onBattleStopped(): void {
    this.view.TimeLimitProgress.node.active = false;
  }

  onWaveIndexStart([index, count]: readonly [index: number, count: number]): void {
    this.view.waveGroup.active = true;
    this.view.waveLabel.string = `${index + 1} / ${count}`;
  }
  onWaveIndexEnd(_wave: number): void {}

  // All bosses report through these, the world's too.
  onFamilyBossHpChanged(_health: Health): void {}
  onFamilyBossInjureChanged(_hit: { readonly hp: number; readonly uid: bigint }): void {}
  onFamilyPlayerHpChanged(_health: Health & { readonly uid: bigint }): void {}
  onFamilyStartLevelEvent(_level: number): void {}
  onFamilyBattleResultEvent(_result: { readonly id: number }): void {}

  // The end

  onBattleResult({ result, progress }: CopyBattleResult): void {
    vemo.log.logBattle(`副本战斗结果：${VideoResult[result]}`);
    if (this.isDisposed) return;
    this.view.TimeLimitProgress.node.active = false;
    this.final(result, progress);
  }

  final(result: VideoResult, progress: number): void {
    if (result === VideoResult.Ateam) this.win(progress);
    else if (result === VideoResult.Bteam) this.fail();
  }

  /** The reward shows however late it comes. */
  win(progress: number): void {
    models.CopyModel.claim(this.UIData.id, progress, (rewards) => {
      this.showRewards(rewards, progress);
      this.closeScreen();
    });
  }

  protected showRewards(rewards: ItemAmount[], _progress: number): void {
    ProxyRewards.Show(rewards);
  }

  fail(): void {
    ProxyBattleFailed.Open();
    this.closeScreen();
  }

  /** The screen goes back to the idle battle and closes after this. */
  GiveUp(): void {}

  /** Never that of a newer fight. */
  protected closeScreen(): void {
    if (!this.isDisposed) this.ctrl.Close();
  }

  Dispose(): void {
    this.isDisposed = true;
    this.view.waveLabel.string = "";
  }
}
