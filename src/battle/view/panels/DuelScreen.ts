/*
 * Runs the window around a fight between players: the versus banner, the bars that slide in, the
 * time limit, the black fades and the skip button. `prepare` sets the bars up, and `playIntro`
 * leads from the banner to the fight, which the caller starts in `play`. From then on the battle's
 * messages drive the time limit and the fades. `lockSkip` and `startSkipWait` share one slot among
 * the window's belongings, so the later call takes the place of the earlier.
 */
import { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { UIOpacity } from "../../../engine/draw/UIOpacity.ts";
import { Label } from "../../../engine/text/Label.ts";
import { RichText } from "../../../engine/text/RichText.ts";
import { Button } from "../../../engine/widgets/Button.ts";
import { ProgressBar } from "../../../engine/widgets/ProgressBar.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { outlined } from "../../../framework/text/markup.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { vemo } from "../../../framework/vemo.ts";
import { NetEvent } from "../../../net/connection/NetEvent.ts";
import type { BattlePlayerResult } from "../../../net/messages/battle.ts";
import type { Fade } from "../../directors/directorEvents.ts";
import { BattleManager } from "../../manager/BattleManager.ts";
import { battleType } from "../../manager/battleKinds.ts";
import { BattleSkillBoxController } from "../skillBar/BattleSkillBox.ts";
import { showTimeBar } from "./showTimeBar.ts";
import { slideIn } from "./slideIn.ts";
import { bannerFields, playVersusIntro } from "./versus.ts";

const SKIP_SECONDS = 15;
/**
 * `after` counts from the director's start, when the banner is over, and not from the opening of
 * the window.
 */
export const BARS = { after: 1, seconds: 0.6, top: 300, bottom: -360 };

export const duelScreenFields = {
  LongBattleCanvas: Sprite,
  BattleBlackScreen: UIOpacity,
  top: Node,
  titleLabel: Label,
  TimeLimitProgress: ProgressBar,
  TimeLimitText: RichText,
  bottom: Node,
  skipButton: Button,
  skipButtonLabel: Label,
  bottomTimeLabel: Label,
  skillContent: Node,
  winButton: Button,
  failButton: Button,
  ...bannerFields,
} as const;

/**
 * Derived from the field table, so a field added there is known to the view's type at once.
 */
export type DuelScreenView = BaseView & BoundFields<typeof duelScreenFields>;

/** A window in which a director plays a fight between players. It owns its battle: closing it stops that. */
export class DuelScreen extends UIController<DuelScreenView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hear(BattleEvent.PVP_BattleTimeLimitUpdate, (_event, [left, total]) => this.showTimeLimit(left, total));
    this.hear(BattleEvent.PVP_BattleStopped, this.hideTimeLimit);
    this.hear(BattleEvent.PVP_BattleTimeOut, this.hideTimeLimit);
    this.hear(BattleEvent.PVP_BlackScreen, (_event, fade) => this.fade(fade));
    // Closing also stops the battle, by way of `OnDispose`: a fight doesn't go on across a
    // reconnect.
    this.hear(NetEvent.GameServerReconnected, this.Close);
  }

  override OnDispose(): void {
    super.OnDispose();
    BattleManager.instance.stop();
  }

  /** The skill bar, the locked skip button, and the time limit until the fight tells its own. */
  prepare(timeLimit: number): void {
    this.putChild("skillContent", BattleSkillBoxController, (bar) => {
      bar.SetData(battleType.PVP, true);
      bar.refreshSkillItemsSelf();
    });
    this.lockSkip();
    this.showTimeLimit(timeLimit);
  }

  /** The banner, the director's start, its fight on the canvas, then the bars. Closing the window ends it anywhere. */
  playIntro(opponent: BattlePlayerResult | undefined, play: () => void, onBarsComing: () => void): void {
    const { view } = this;
    // Nothing of the fight's frame may show under the banner. The black screen is switched on
    // again before `play`, so that a fade told from there can be seen.
    for (const node of [view.top, view.bottom, view.BattleBlackScreen.node]) node.active = false;
    const hideBanner = (): void => {
      view.VSBackground.active = false;
    };
    // Without an opponent both fields are undefined, and the intro is played all the same.
    const other = { other: opponent?.figureInfo, gender: opponent?.briefPlayer?.gender };
    playVersusIntro(this, other, hideBanner, () => {
      view.BattleBlackScreen.node.active = true;
      play();
      vemo.message.dispatchEvent(BattleEvent.Battle_Canvas_Changed, view.LongBattleCanvas);
      this.scheduleOnce(() => {
        slideIn(this, view.bottom, BARS.bottom, BARS.seconds);
        slideIn(this, view.top, BARS.top, BARS.seconds);
        // Called as the slides begin, not when they have ended: the bars are still moving for 0.6
        // seconds.
        onBarsComing();
      }, BARS.after);
    });
  }

  /**
   * Starts from whatever opacity the screen has now: `[true, 0.5]` makes it fully black within
   * half a second, `[false, 0.5]` clears it.
   */
  fade([covers, seconds]: Fade): void {
    this.animate(this.view.BattleBlackScreen)
      .to(seconds, { opacity: covers ? 255 : 0 })
      .start();
  }

  /**
   * With one argument the total equals what is left, so `prepare(90)` shows 90 of 90, until the
   * battle's updates bring both numbers.
   */
  showTimeLimit(left: number, total = left): void {
    showTimeBar(this.view, left, total, outlined);
  }

  hideTimeLimit(): void {
    this.view.TimeLimitProgress.node.active = false;
  }

  /**
   * Ends a running wait and shows the full 15 seconds standing still. The button stays locked
   * until `startSkipWait` has counted them down.
   */
  lockSkip(): void {
    this.belongings.replace("skip wait");
    this.showSkipWait(SKIP_SECONDS);
  }

  /** Counts down to the moment from which the fight may be skipped. */
  startSkipWait(timerName: string): void {
    // Called without a number it means that nothing is left, which unlocks the button. The
    // cooldown's end uses it so.
    const show = (left = 0): void => this.showSkipWait(left);
    this.belongings.replace("skip wait", () => {
      // The timer belongs to the shared `VTimer`, not to this window. The function returned below
      // cancels it by name; without that it would go on writing to the labels after the slot was
      // replaced.
      VTimer.instance.SetCd(timerName, SKIP_SECONDS, show, () => show());
      return () => VTimer.instance.CancelCd(timerName);
    });
  }

  /**
   * Rounded up, so the count never reads 0 while the button is locked: 14.2 shows "15s" and 0.3
   * shows "1s". At 0 the count is hidden and the button's label takes its place.
   */
  private showSkipWait(seconds: number): void {
    const { skipButton, skipButtonLabel, bottomTimeLabel } = this.view;
    const isLocked = seconds > 0;
    this.setGray(skipButton, isLocked);
    skipButton.interactable = skipButtonLabel.node.active = !isLocked;
    bottomTimeLabel.node.active = isLocked;
    bottomTimeLabel.string = `${Math.ceil(seconds)}s`;
  }
}

/**
 * For the type checker alone: it lets the listener above take `left` and `total` out of the
 * message as numbers.
 */
declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    [BattleEvent.PVP_BattleTimeLimitUpdate]: readonly [left: number, total: number];
  }
}
