/*
 * Runs the power-saving screen from opening to close. Opening lowers the drawing, hides two
 * layers, mutes the effects and starts the timers, the icon's tween and the monster stream;
 * `OnDispose` reverses this, so whatever is started here needs its counterpart there. The timers
 * refresh the battery, clock and dots, while the stream calls `strike` to make the hero attack.
 * Moving the slider swaps the fight for the handle, letting go springs it back, and its handler
 * calls `close`.
 */
import { BattleOptimize } from "../../battle/manager/BattleOptimize.ts";
import { SdkManager } from "../../boot/sdk/SdkManager.ts";
import { DataCache } from "../../config/DataCache.ts";
import { clock } from "../../engine/base/clock.ts";
import { Node } from "../../engine/core/Node.ts";
import { TouchType } from "../../engine/input/TouchEvent.ts";
import { Skeleton } from "../../engine/skeleton/Skeleton.ts";
import { Label } from "../../engine/text/Label.ts";
import { stopAllByTarget, tween } from "../../engine/tween/index.ts";
import { WidgetEvent } from "../../engine/widgets/EventHandler.ts";
import { ProgressBar } from "../../engine/widgets/ProgressBar.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { atLogout } from "../../framework/models/atLogout.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { vemo } from "../../framework/vemo.ts";
import { MySlider } from "../../framework/widgets/MySlider.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import { BASEINFOSETTINGTYPE as Setting } from "../common/card/BaseInfoPanelModel.ts";
import { PlayerHelper } from "../common/PlayerHelper.ts";
import { playerProgress } from "../gate/openConditions.ts";
import { MonsterStream } from "./MonsterStream.ts";
import "./PowerSavingModel.ts";

const HERO = "effect/ui_eff_brandish";
/** Beyond this share of its way the slider counts as held. */
const HELD = 0.02;

export class PowerSavingView extends viewOf("PowerSavingView", {
  BatteryLv: ProgressBar,
  BatteryLevel: Label,
  Time: Label,
  RoundName: Label,
  Icon: Node,
  Sign: Label,
  UnlockPb: MySlider,
  BirdNode: Node,
  Monster: Node,
}) {}

/** Covers the game while the battle goes on beneath, silent and with as little drawing as can be. A slider leads back. */
export class PowerSavingController extends UIController<PowerSavingView> {
  /**
   * Set only in `OnRegisterEvent`, after the slider's listeners are in place; `beginActivate` and
   * `OnDispose` both rely on it.
   */
  private stream!: MonsterStream;
  /**
   * Stays null until the effect has been shown, so `strike` has to allow for a hero that isn't
   * there yet.
   */
  private hero: Skeleton | null = null;
  /** For a player who has never touched that setting. */
  private hadSounds = true;

  override OnInit(): void {
    super.OnInit();
    this.hear(BattleEvent.Long_BattleTollgateUIUpdate, this.onTollgateName);
    BattleOptimize.instance.savePower(true);
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    showLayersAbove(false);
    // Read before the next line mutes the effects; the other way round, the fallback would
    // remember the mute itself.
    this.hadSounds = vemo.audio.switchEffect;
    vemo.audio.switchEffect = false;
    this.every(60, "PowerSaving.getBatteryLevel", () => this.showBattery());
    this.every(2, "PowerSaving.updateTime", () => this.showTime());
    this.every(0.5, "PowerSaving.SignMove", () => this.addDot());
    // Thirty degrees each tenth of a second make a full turn in 1.2 seconds. It repeats without
    // end, so `OnDispose` has to stop it.
    tween(this.view.Icon).by(0.1, { angle: -30 }).repeatForever().start();
    this.setUpSlider();
    const onShown = (node: Node): void => {
      this.hero = node.getComponentInChildren(Skeleton);
    };
    this.putEffect("BirdNode", HERO, { clip: "idle", onShown });
    this.stream = new MonsterStream(this.view.Monster, () => this.strike());
    this.stream.start();
  }

  override OnStartShow(): void {
    models.PowerSavingModel.OpenPowerSavingStamp();
  }

  /** All is put back here and not in `close`, since a logout may end the screen too. */
  override OnDispose(): void {
    super.OnDispose();
    this.view.UnlockPb.node.targetOff(this);
    stopAllByTarget(this.view.Icon);
    this.stream.clear();
    showLayersAbove(true);
    BattleOptimize.instance.savePower(false);
    // The player's stored setting goes first, and the remembered switch serves only where there is
    // none. A stored `false` stays `false`, since `??` passes over just null and undefined.
    vemo.audio.switchEffect = models.BaseInfoPanelModel.settingsMap?.[Setting.MUSICEFFECT] ?? this.hadSounds;
    models.PowerSavingModel.ClosePowerSavingView();
  }

  /**
   * The slider's way out. It announces the power-saving setting before closing; a logout calls the
   * proxy's `Close` and doesn't come through here.
   */
  close(): void {
    vemo.message.dispatchEvent(GameEvent.BaseInfoPanelUpdateSettings, Setting.POWERSAVING);
    this.Close();
  }

  /** While the slider is held, its handle takes the place of the fight. */
  beginActivate(): void {
    const { UnlockPb: slider, Monster, BirdNode } = this.view;
    const held = slider.progress > HELD;
    if (held) this.stream.clear();
    else if (!Monster.active) this.stream.start();
    Monster.active = BirdNode.active = !held;
    slider.Visible = held;
  }

  private setUpSlider(): void {
    const slider = this.view.UnlockPb;
    slider.Visible = false;
    // The handler is found by its name as a string, so renaming `close` means changing it here
    // too.
    slider.regHandler([{ target: this.node, component: PowerSavingController.NAME, handler: "close", customData: "" }]);
    slider.node.on(WidgetEvent.slide, this.beginActivate, this);
    // A cancelled touch counts as a release as well; otherwise the slider would stay where it was,
    // with the fight hidden.
    for (const release of [TouchType.end, TouchType.cancel]) slider.node.on(release, this.springBack, this);
  }

  private springBack(): void {
    // Progress goes to zero first, because `beginActivate` reads it to decide that the slider is
    // no longer held.
    this.view.UnlockPb.progress = 0;
    this.view.UnlockPb.updateBarStatus();
    this.beginActivate();
  }

  /** Now, and then again and again. */
  private every(seconds: number, timer: string, refresh: () => void): void {
    VTimer.instance.SetTimer(timer, refresh, seconds);
    // Cancelling is tied to the screen's disposal right where the timer is set, so a caller has
    // nothing to clean up. Timers go by name, so each needs its own.
    this.onDispose(() => VTimer.instance.CancelTimer(timer));
    refresh();
  }

  private showBattery(): void {
    SdkManager.instance.getBatteryInfo(
      this.ifOpen((level) => {
        // Rounded down once for both label and bar, so they agree: 57.8 gives "57%" and a progress
        // of 0.57.
        const percent = Math.floor(level);
        this.view.BatteryLevel.string = `${percent}%`;
        this.view.BatteryLv.progress = percent / 100;
      }),
    );
  }

  private showTime(): void {
    const now = new Date(clock.date());
    // Only the minutes are padded: five past nine reads "9:05".
    this.view.Time.string = `${now.getHours()}:${String(now.getMinutes()).padStart(2, "0")}`;
    // The stage name is looked up with the clock, so it's renewed every two seconds even if no
    // event comes.
    const tollgate = DataCache.tables.TbTollgate.get(playerProgress.getHookTollgateId());
    this.view.RoundName.string = PlayerHelper.getTollgateName(tollgate);
  }

  private onTollgateName(_event: string, name?: string): void {
    // An empty or missing name leaves the label as it is.
    if (name) this.view.RoundName.string = name;
  }

  private addDot(): void {
    const { Sign } = this.view;
    // Goes from nothing through one, two and three dots and back to nothing: four steps of half a
    // second, so two seconds a round.
    Sign.string = Sign.string === "..." ? "" : `${Sign.string}.`;
  }

  private strike(): void {
    if (this.hero?.skeletonData) this.hero.playAnimation(0, "atk", false);
    else vemo.log.logView("loadSpine node skeleton or data not found!");
  }
}

function showLayersAbove(shown: boolean): void {
  vemo.gui.notify.active = vemo.gui.guide.active = shown;
}

export class ProxyPowerSaving extends proxyOf({
  view: PowerSavingView,
  controller: PowerSavingController,
  prefab: "uiprefab/PowerSavingView",
}) {}

// A logout may keep the system's layer for the dialog that tells why, which would wait behind this screen.
atLogout(() => ProxyPowerSaving.Close());
