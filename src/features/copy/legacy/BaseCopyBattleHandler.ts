/*
 * Provides the common behaviour of fights on the older copy screen: time limit, wave counter,
 * hearts, skipping and clean-up. The screen forwards battle events to these methods, and
 * subclasses override the empty ones they need. The handler draws into a view it doesn't own, so
 * Dispose must take back what it added before another handler uses the same screen.
 */
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import type { Health } from "../../../battle/maps/copies/copyEvents.ts";
import { instantiate } from "../../../engine/assets/Prefab.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { outlined } from "../../../framework/text/markup.ts";
import { vemo } from "../../../game/kit.ts";
import { CopyFightHandler } from "../screen/CopyFightHandler.ts";
import type { CopyBattleController } from "./CopyBattleWindow.ts";

/** One for each point of HP in a heart. */
const HEART_ICONS = ["icon_heart_1", "icon_heart_2"];

/** The handler of a fight that a director plays. */
export class BaseCopyBattleHandler extends CopyFightHandler<CopyBattleController> {
  /**
   * Called by the screen after the fight has been started, for a subclass to add its own panels.
   */
  updateView(): void {}

  override afterPlayCopy(): void {
    vemo.message.dispatchEvent(BattleEvent.Battle_Canvas_Changed, this.view.LongBattleCanvas);
  }

  onBattleStarted(): void {}
  onBattlePaused(): void {}

  override onBattleTimeLimitUpdate(time: readonly [left: number, total: number]): void {
    // Must run first, because the outline wraps the text that the label holds at this point.
    super.onBattleTimeLimitUpdate(time);
    const { TimeLimitText } = this.view;
    TimeLimitText.string = outlined(TimeLimitText.string);
  }

  onWaveIndexStart([index, count]: readonly [index: number, count: number]): void {
    this.view.Layout.active = true;
    // The index counts from 0, so index 0 of 3 reads "1/3".
    this.view.waveLabel.string = `${index + 1}/${count}`;
  }

  onCopy4NpcHpChange({ hp, max }: Health): void {
    const { heartList, heartItem } = this.view;
    // The hearts are built once, on the first event, from its max. A max of 5 or 6 gives 3 hearts,
    // as each stands for 2 points.
    if (heartList.children.length === 0) {
      heartList.active = true;
      for (let points = 0; points < max; points += HEART_ICONS.length) {
        const heart = instantiate(heartItem);
        heart.setPosition(0, 0);
        heart.active = true;
        heartList.addChild(heart);
      }
    }
    for (const [index, heart] of heartList.children.entries()) {
      for (const [half, name] of HEART_ICONS.entries()) {
        // Heart 0 covers points 1 and 2, heart 1 points 3 and 4. With 3 HP, heart 0 shows both
        // icons and heart 1 only its first, since 3 > 2 but not 3 > 3.
        heart.getChildByName(name)!.active = hp > index * HEART_ICONS.length + half;
      }
    }
  }

  skip(): void {
    BattleManager.instance.stop();
    this.closeScreen();
  }

  override Dispose(): void {
    super.Dispose();
    const { heartList } = this.view;
    // Loops over a copy, as removing a heart changes the list of children. The emptied list makes
    // the next fight build hearts for its own max.
    for (const heart of [...heartList.children]) {
      heart.removeFromParent();
      heart.destroy();
    }
    heartList.active = false;
  }
}
