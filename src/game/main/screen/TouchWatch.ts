import { capture } from "../../../engine/core/route.ts";
import { type TouchEvent, TouchType } from "../../../engine/input/TouchEvent.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { LayerType } from "../../../framework/layers/ViewParams.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { GameOptimize } from "../../../framework/settings/Config.ts";
import { vemo } from "../../../framework/vemo.ts";
import { UIModuleEvent, UIModuleManager } from "../../../framework/window/UIModuleManager.ts";
import { BASEINFOSETTINGTYPE } from "../../common/card/BaseInfoPanelModel.ts";
import { PassingEffects } from "../../common/PassingEffects.ts";
import { mainModels } from "../mainModels.ts";
import { mainOpeners } from "../mainSlots.ts";
import { ScreenPart } from "./ScreenPart.ts";

const COUNTDOWN = "Game.CheckUserIsActive";
const POWER_SAVING = "PowerSavingView";

/** Sees every touch, whichever window takes it: it answers with a spark, and saves power when none has come for long. */
export class TouchWatch extends ScreenPart {
  private savesPower = false;
  /** It has been asked for, and is perhaps still on its way over a slow line. */
  private isExpected = false;

  setUp(): void {
    const { screen } = this;
    const { root } = vemo.gui;
    root.on(capture(TouchType.end), this.onTouch, this);
    screen.onDispose(() => root.targetOff(this));
    screen.hear(GameEvent.BaseInfoPanelUpdateSettings, (_event, key: string) => {
      if (key === BASEINFOSETTINGTYPE.POWERSAVING) this.restartCountdown();
    });
    // The menu opens that window too.
    screen.hear(UIModuleEvent.OpenUI, (_event, id: string) => this.onWindow(id, true));
    screen.hear(UIModuleEvent.CloseUI, (_event, id: string) => this.onWindow(id, false));
    this.restartCountdown();
  }

  private onWindow(id: string, isOpen: boolean): void {
    if (id !== POWER_SAVING) return;
    this.savesPower = isOpen;
    this.isExpected = false;
    this.restartCountdown();
  }

  private onTouch({ touch: { x, y } }: TouchEvent): void {
    if (this.savesPower) return;
    if (this.isExpected) UIModuleManager.close(POWER_SAVING);
    this.isExpected = false;
    this.restartCountdown();
    if (!GameOptimize.DYN_USE_UIEFFECT) return;
    PassingEffects.of(this.screen).play("effect/ui_eff_useskill", 0.5, (spark) => {
      spark.worldPosition = { x, y };
    });
  }

  private restartCountdown(): void {
    if (this.savesPower || !models.BaseInfoPanelModel.settingsMap?.savingEnergy) return this.cancel(COUNTDOWN);
    const seconds = mainModels.PowerSavingModel.getuserActiveTimeLimit();
    this.after(seconds, COUNTDOWN, () => this.savePower());
  }

  /** Behind an open question it would wait, and come up just when the player is back and has answered. */
  private savePower(): void {
    if (vemo.gui.system.size() > 0) return this.restartCountdown();
    this.isExpected = true;
    mainOpeners.powerSaving?.(LayerType.System);
  }
}
