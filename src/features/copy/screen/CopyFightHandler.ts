import { VideoResult } from "../../../battle/manager/battleKinds.ts";
import type { CopyBattleResult, Health } from "../../../battle/maps/copies/copyEvents.ts";
import { ProxyBattleFailed } from "../../../battle/view/panels/BattleFailedWindow.ts";
import { showTimeBar } from "../../../battle/view/panels/showTimeBar.ts";
import type { UIOpacity } from "../../../engine/draw/UIOpacity.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import {
  type ItemAmount,
  type Label,
  models,
  type Node,
  type ProgressBar,
  ProxyRewards,
  type UIController,
  vemo,
} from "../../../game/kit.ts";
import type { BossHit, BossWatch } from "../boss/BossWatch.ts";
import type { CopyArgs, CopyUIData } from "./CopyUIData.ts";

/** What the copy screen and its older twin have in common. */
export type CopyScreen = Pick<UIController, "animate" | "Close"> & {
  readonly view: {
    readonly top: Node;
    readonly left: Node;
    readonly BattleBlackScreen: UIOpacity;
    readonly TimeLimitProgress: ProgressBar;
    readonly TimeLimitText: { string: string };
    readonly waveLabel: Label;
  };
};

/**
 * What one kind of fight does on a copy screen, which hands it the battle's events. The base shows time and waves, and
 * turns a result into a claim or the defeat panel.
 */
export abstract class CopyFightHandler<Screen extends CopyScreen = CopyScreen> {
  /** From then on the screen is closed, or another fight's. */
  protected isDisposed = false;

  constructor(
    readonly UIData: CopyUIData,
    readonly ctrl: Screen,
    readonly severWin: boolean | undefined,
    readonly args?: CopyArgs,
  ) {}

  get view(): Screen["view"] {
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

  // The fight

  update(_dt: number): void {}

  onBlackScreen([covers, seconds]: readonly [covers: boolean, seconds: number]): void {
    const fade = this.ctrl.animate(this.view.BattleBlackScreen);
    fade.to(seconds, { opacity: covers ? 255 : 0 }).start();
  }

  onBattleTimeLimitUpdate([left, total]: readonly [left: number, total: number]): void {
    showTimeBar(this.view, left, total);
  }
  onBattleTimeOut(): void {
    this.view.TimeLimitProgress.node.active = false;
  }
  onBattleStopped(): void {
    this.view.TimeLimitProgress.node.active = false;
  }

  abstract onWaveIndexStart(wave: readonly [index: number, count: number]): void;
  onWaveIndexEnd(_wave: number): void {}

  // A boss with levels. All of them report through these events, the world's too.

  protected readonly boss?: BossWatch;

  onFamilyBossHpChanged(health: Health): void {
    this.boss?.onHealth(health);
  }
  onFamilyStartLevelEvent(level: number): void {
    this.boss?.onLevel(level);
  }
  onFamilyBossInjureChanged(hit: BossHit): void {
    this.boss?.onHit(hit);
    this.showDamage();
  }
  /** After every hit. */
  protected showDamage(): void {}
  onFamilyPlayerHpChanged(_health: Health & { readonly uid: bigint }): void {}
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

  /** Never that of a newer fight. */
  protected closeScreen(): void {
    if (!this.isDisposed) this.ctrl.Close();
  }

  Dispose(): void {
    this.isDisposed = true;
    this.view.waveLabel.string = "";
  }
}

/** From now until it closes, the screen hands the fight's events to whichever handler it has. */
export function forwardFight(
  screen: Pick<UIController, "hear"> & { readonly handler: CopyFightHandler | undefined },
): void {
  screen.hear(BattleEvent.COPY_BattleTimeLimitUpdate, (_event, time) => screen.handler?.onBattleTimeLimitUpdate(time));
  screen.hear(BattleEvent.COPY_BattleTimeOut, () => screen.handler?.onBattleTimeOut());
  screen.hear(BattleEvent.COPY_BattleResultEvent, (_event, result) => screen.handler?.onBattleResult(result));
  screen.hear(BattleEvent.COPY_WaveIndexStart, (_event, wave) => screen.handler?.onWaveIndexStart(wave));
  screen.hear(BattleEvent.COPY_WaveIndexEnd, (_event, wave) => screen.handler?.onWaveIndexEnd(wave));
  screen.hear(BattleEvent.Family_Boss_HpChanged, (_event, health) => screen.handler?.onFamilyBossHpChanged(health));
  screen.hear(BattleEvent.Family_Boss_Injure, (_event, hit) => screen.handler?.onFamilyBossInjureChanged(hit));
  screen.hear(BattleEvent.Family_Player_HpChanged, (_event, health) => screen.handler?.onFamilyPlayerHpChanged(health));
  screen.hear(BattleEvent.Family_StartLevelEvent, (_event, level) => screen.handler?.onFamilyStartLevelEvent(level));
  screen.hear(BattleEvent.Family_BattleResultEvent, (_event, end) => screen.handler?.onFamilyBattleResultEvent(end));
}
