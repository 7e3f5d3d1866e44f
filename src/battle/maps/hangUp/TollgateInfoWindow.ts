/*
 * Shows the state of the idle battle on the HUD and sends one wish back to it, the jump to the
 * boss. After follow has handed over a map, the window paints that map's present title, loop mark
 * and waves, and from then on battle events drive each change. The map is kept for the button and
 * for a change of language, which need it later. Banners run on named countdowns that hide them
 * again, while endless turns run as tweens that have to be stopped by hand.
 */
import { WarnType } from "../../../config/openEnums.ts";
import { Animation } from "../../../engine/animation/Animation.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { Label } from "../../../engine/text/Label.ts";
import { stopAllByTarget, tween } from "../../../engine/tween/index.ts";
import { ProgressBar } from "../../../engine/widgets/ProgressBar.ts";
import { BattleEvent, QZBattleEvent } from "../../../framework/events/BattleEvent.ts";
import { LayerType } from "../../../framework/layers/ViewParams.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { VButton } from "../../../framework/widgets/VButton.ts";
import { proxyOf } from "../../../framework/window/proxyOf.ts";
import { PlayerHelper } from "../../../game/common/PlayerHelper.ts";
import { WaveBoxController } from "../../../game/common/waves/WaveBox.ts";
import { showTimeBar } from "../../view/panels/showTimeBar.ts";
import type { HangUpMap } from "./HangUpMap.ts";

declare module "../../../framework/events/MessageManager.ts" {
  // Merges into the event table of the message manager, so that the listeners below get typed
  // payloads for these two events.
  interface EventData {
    [BattleEvent.Long_BattleTimeLimitUpdate]: readonly [remaining: number, total: number];
    [BattleEvent.Long_MonsterGroupWarnEvent]: WarnType;
  }
}

/**
 * The keys serve twice: as properties of this.view, and as the strings that tap and putChild take.
 */
export class TollgateInfoView extends viewOf("TollgateInfoView", {
  TollgateTitleNameLayout: Node,
  TollgateTitleNameText: Label,
  TollgateCircleFlag: Node,
  WaveGroup: Node,
  TimeLimitProgress: ProgressBar,
  TimeLimitText: Label,
  KillBossBtn: VButton,
  KillBossEff: Node,
  WaveLoseBackground: Sprite,
  VictoryBackground: Node,
  VictoryLight: Node,
  VictoryLogo: Node,
  BossComingBackground: Sprite,
  BossComingRoll: Sprite,
}) {}

/** A banner whose picture moves with its sprite's "time", which runs at `rate` a second. */
interface TimedBanner {
  /**
   * Key of the countdown that ends the banner. The two banners have different ones, so they don't
   * share a countdown.
   */
  readonly countdown: string;
  readonly seconds: number;
  /**
   * May be negative, and the picture's time then runs downwards from 0.
   */
  readonly rate: number;
}

/**
 * Over its 1.8 seconds the time goes from 0 to 50 * 1.8 = 90.
 */
const WAVE_LOST: TimedBanner = { countdown: "MainConWaveLosebgDelayCloseCd", seconds: 1.8, rate: 50 };
/**
 * Over its 2 seconds the time goes from 0 to -10 * 2 = -20.
 */
const BOSS_COMING: TimedBanner = { countdown: "MainConBossCommingDelayCloseCd", seconds: 2, rate: -10 };
const BANNER_STEP = 0.01;
const VICTORY_SECONDS = 3;
const FULL_SIZE = { scale: { x: 1, y: 1 } };

/** What lies over the idle battle: title, waves, the boss's time and its button, and the banners. */
export class TollgateInfoController extends UIController<TollgateInfoView> {
  /**
   * Unset until follow is called. A tap on the boss button does nothing before that.
   */
  private map: HangUpMap | undefined;
  /**
   * Unset while the wave box is still to come, and wave updates are dropped meanwhile.
   */
  private waveBox: WaveBoxController | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("KillBossBtn", () => this.map?.ToBoss());
    this.hear(BattleEvent.Long_BattleTollgateUIUpdate, (_event, title) => this.showTitle(title));
    this.hear(QZBattleEvent.OnHULoopChange, (_event, loops) => this.showLoop(loops));
    this.hear(BattleEvent.QZ_HU_WaveUpdate, (_event, waves) => this.waveBox?.UpdateWaveState(waves));
    this.hear(BattleEvent.Long_BattleTimeLimitUpdate, (_event, [remaining, total]) => this.showTime(remaining, total));
    this.hear(BattleEvent.BattleTimeLimitCancel, this.hideTime);
    this.hear(BattleEvent.Long_BattleWinUIEvent, this.showVictory);
    this.hear(BattleEvent.Long_BattleWaveLoseUIEvent, this.showWaveLost);
    // Warnings of another kind than the boss's show no banner here.
    this.hear(
      BattleEvent.Long_MonsterGroupWarnEvent,
      (_event, kind) => kind === WarnType.BOSS && this.showBossComing(),
    );
  }

  /**
   * The title's text was built in the old language, so it is built anew from the map's tollgate.
   */
  override OnLanguageChanged(): void {
    super.OnLanguageChanged();
    this.showTitle(PlayerHelper.getTollgateName(this.map?.HUData.tollgate));
  }

  /**
   * These nodes can carry tweens that repeat forever and wouldn't end by themselves.
   */
  override OnDispose(): void {
    super.OnDispose();
    const { TollgateCircleFlag, KillBossEff, VictoryLight, VictoryLogo } = this.view;
    for (const node of [TollgateCircleFlag, KillBossEff, VictoryLight, VictoryLogo]) stopAllByTarget(node);
  }

  /** Shows where the map's battle stands; from then on its events tell. */
  follow(map: HangUpMap): void {
    this.map = map;
    this.showTitle(PlayerHelper.getTollgateName(map.HUData.tollgate));
    this.showLoop(map.HUData.IsLoop);
    // The box of an earlier call must get no more updates while the new one is on its way.
    this.waveBox = undefined;
    this.putChild("WaveGroup", WaveBoxController, (waveBox) => {
      this.waveBox = waveBox;
      // Reads the waves when the box is there, not when follow was called, so updates dropped in
      // between are made good.
      waveBox.UpdateWaveState(map.HUData.waveState);
    });
  }

  private showTitle(title: string): void {
    this.view.TollgateTitleNameLayout.active = true;
    // An empty title leaves the former text in place.
    if (title) this.view.TollgateTitleNameText.string = title;
  }

  private showLoop(loops: boolean): void {
    const { TollgateCircleFlag, KillBossBtn, KillBossEff } = this.view;
    TollgateCircleFlag.active = KillBossBtn.node.active = loops;
    // Stopped also when the loop goes on: a second event with true would otherwise lay another
    // endless turn over the first, and the two would add up.
    stopAllByTarget(TollgateCircleFlag);
    stopAllByTarget(KillBossEff);
    if (!loops) return;
    spin(TollgateCircleFlag, -360, 1);
    spin(KillBossEff, 360, 2);
  }

  private showTime(remaining: number, total: number): void {
    showTimeBar(this.view, remaining, total);
  }

  private hideTime(): void {
    this.view.TimeLimitProgress.node.active = false;
  }

  /**
   * The logo and the light pop from 0.6 to full size in 0.4 seconds, then the light turns until
   * the countdown of 3 seconds ends, which leaves it about 2.6 seconds of turning. The time bar
   * goes first, as the fight is over.
   */
  private showVictory(): void {
    const { VictoryBackground, VictoryLight: light, VictoryLogo: logo } = this.view;
    this.hideTime();
    VictoryBackground.active = true;
    // A victory that comes while the last one still shows must start afresh, so running tweens are
    // stopped before the scale is set back.
    for (const node of [logo, light]) {
      stopAllByTarget(node);
      node.setScale(0.6, 0.6);
    }
    tween(logo).to(0.4, FULL_SIZE, { easing: "backOut" }).start();
    tween(light)
      .to(0.4, FULL_SIZE)
      .call(() => spin(light, -360, 3))
      .start();
    this.putEffect(VictoryBackground, "effect/fight_win_01", { loop: false });
    this.SetCd("MainConVictoryDelayCloseCd", VICTORY_SECONDS, undefined, () => {
      // Only the light needs this, since its turn has no end; the logo's tween is long done.
      stopAllByTarget(light);
      this.putEffect(VictoryBackground, null);
      VictoryBackground.active = false;
    });
  }

  private showWaveLost(): void {
    const flash = this.view.WaveLoseBackground;
    this.runBanner(WAVE_LOST, flash.node, flash);
  }

  private showBossComing(): void {
    const { BossComingBackground, BossComingRoll } = this.view;
    // The words start their own clip once the effect is there; without an Animation component they
    // just stand.
    const onShown = (words: Node): void => words.getComponent(Animation)?.play("animation");
    this.putEffect(BossComingRoll.node, "effect/c_eff_boss_comingtext", { loop: false, onShown });
    this.runBanner(BOSS_COMING, BossComingBackground.node, BossComingRoll);
  }

  /**
   * Drives both banners. The countdown reports the time that remains, and move turns it into time
   * passed: with 1.8 seconds in all and 0.8 left, a rate of 50 gives 50 * 1 = 50.
   */
  private runBanner({ countdown, seconds, rate }: TimedBanner, banner: Node, moving: Sprite): void {
    const move = (remaining: number): void => {
      moving.time = rate * (seconds - remaining);
    };
    const end = (): void => {
      this.putEffect(moving.node, null);
      banner.active = false;
    };
    banner.active = true;
    // With all the time remaining this sets 0, so the banner doesn't show the last frame of its
    // former run until the first step.
    move(seconds);
    this.SetCd(countdown, seconds, move, end, BANNER_STEP);
  }
}

/**
 * Turns by an angle relative to the present one, over and over. It never ends by itself, so
 * whoever calls it has to see to stopAllByTarget; a negative angle turns the other way.
 */
function spin(node: Node, angle: number, seconds: number): void {
  tween(node).by(seconds, { angle }).repeatForever().start();
}

export class ProxyTollgateInfo extends proxyOf({
  view: TollgateInfoView,
  controller: TollgateInfoController,
  prefab: "uiprefab/Tollgate/TollgateInfoView",
  layer: LayerType.GameHUD,
  close: "destroyRelease",
}) {}
