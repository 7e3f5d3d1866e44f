import { Animation } from "../../engine/animation/Animation.ts";
import { clock } from "../../engine/base/clock.ts";
import { output } from "../../engine/base/console.ts";
import { Component } from "../../engine/core/Component.ts";
import { UIOpacity } from "../../engine/draw/UIOpacity.ts";
import { Label } from "../../engine/text/Label.ts";
import { stopAllByTarget, tween } from "../../engine/tween/index.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { GameEvent } from "../events/GameEvent.ts";
import { LocalizationManager } from "../text/LocalizationManager.ts";
import { vemo } from "../vemo.ts";
import { TapWidget } from "../widgets/TapWidget.ts";

/** Seconds. A clip that fades in begins with nothing. */
const FIRST_STEP = 1 / 60;

/** How a window opens. */
export enum UITweenType {
  none = 0,
  animation = 1,
  scale = 2,
}

/**
 * The logic of a window or of a cell. Whoever opens it calls `Setup` while the node is still detached, and `Dispose` when
 * it goes; in between the node's being shown and hidden arrive as `OnStartShow` and `OnStartHide`.
 */
export class BaseController extends Component {
  /** True while the opening animation plays; taps that close the window are ignored meanwhile. */
  isFreeze = false;
  labels: Label[] | null = null;
  private hearsLanguage = false;

  Setup(): void {
    this.checkLabels();
    this.OnInit();
    this.onStatusBar();
    this.OnRegisterEvent();
  }

  Dispose(): void {
    this.forgetLanguage();
    stopAllByTarget(this.node);
    this.OnDispose();
  }

  /** Some go without having been disposed. */
  override onDestroy(): void {
    this.forgetLanguage();
  }
  override onEnable(): void {
    this.OnStartShow();
  }
  override onDisable(): void {
    this.OnStartHide();
  }

  /** Takes the handlers from every button and toggle below the node. */
  OnClearEvent(): void {
    for (const button of this.node.getComponentsInChildren(Button)) button.clickEvents.length = 0;
    for (const widget of this.node.getComponentsInChildren(TapWidget)) widget.unRegAll();
  }

  onStatusBar(): void {}
  OnInit(): void {}
  OnRegisterEvent(): void {
    vemo.message.on(GameEvent.LanguageChanged, this.onLanguageHandler, this);
    this.hearsLanguage = true;
  }
  OnStartShow(): void {}
  OnStartHide(): void {}
  OnDispose(): void {}
  OnLanguageChanged(): void {
    this.checkLabels();
  }
  onLanguageHandler(): void {
    this.OnLanguageChanged();
  }
  private forgetLanguage(): void {
    if (this.hearsLanguage) vemo.message.off(GameEvent.LanguageChanged, this.onLanguageHandler, this);
    this.hearsLanguage = false;
  }

  /** Writes the fixed texts: labels whose nodes are named "<text id>_Label" show that text in the current language. */
  checkLabels(): void {
    if (!this.isValid) {
      output.error("无效的对象检查Labels,是否不正常删除了？", this);
      return;
    }
    this.labels ??= this.node.getComponentsInChildren(Label);
    if (!LocalizationManager.ready) {
      output.error("配置表未准备好");
      return;
    }
    for (const label of this.labels) {
      const id = Number(label.node?.name.split("_Label")[0] || Number.NaN);
      if (!Number.isNaN(id) && label.isValid) label.string = LocalizationManager.instance.get(id);
    }
  }

  doTween(type: UITweenType): void {
    if (type === UITweenType.animation) this.doAnimation();
    else if (type === UITweenType.scale) this.doScaleTween();
  }

  doScaleTween(): void {
    this.node.setScale(0.8, 0.8, 0.8);
    tween(this.node)
      .to(0.5, { scale: { x: 1, y: 1, z: 1 } }, { easing: "elasticOut" })
      .start();
  }

  /** Starts when the window is attached and its animation component has loaded: a moment later, or now with the first step done. */
  doAnimation(): void {
    if (!this.node.activeInHierarchy) {
      clock.after(1, () => this.isValid && this.startAnimation());
      return;
    }
    this.startAnimation();
    this.node.getComponent(Animation)?.update(FIRST_STEP);
  }

  private startAnimation(): void {
    const animation = this.node.getComponent(Animation);
    this.isFreeze = animation !== null;
    animation?.once("finished", (state?: unknown) => {
      this.isFreeze = false;
      // The window waits transparent for its clip; without one it just shows.
      const opacity = this.node.getComponent(UIOpacity);
      if (!state && opacity) opacity.opacity = 255;
    });
    animation?.play();
  }
}
