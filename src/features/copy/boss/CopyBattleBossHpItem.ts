/*
 * Shows a boss's head, level and health. Each report of health sets the label at once, but the bar
 * may move to its new place by a tween. The last health that was reported decides between a refill
 * and a fall.
 */
import { BattleOptimize } from "../../../battle/manager/BattleOptimize.ts";
import type { CopyTagEnum, CopyTypeEnum } from "../../../config/openEnums.ts";
import { stopAllByTarget, tween } from "../../../engine/tween/index.ts";
import { Label, NumberHelper, ProgressBar, Sprite, say, UIController, viewOf } from "../../../game/kit.ts";

const REFILL_SECONDS = 0.05;
const FALL_SECONDS = 0.5;
/** A smaller fall of the bar isn't worth a movement. */
const SMALL_FALL = 0.05;

export class CopyBattleBossHpItem extends viewOf("CopyBattleBossHpItem", {
  progressBar: ProgressBar,
  barLabel: Label,
  headSp: Sprite,
  levelLabel: Label,
}) {}

export class CopyBattleBossHpItemController extends UIController<CopyBattleBossHpItem> {
  static override readonly View = CopyBattleBossHpItem;
  static readonly ViewPath = "copyBattleItem/CopyBattleBossHpItem";
  private hp = 0;

  /**
   * The health starts at 0, so the first report counts as a refill, though the bar is drawn full
   * until then.
   */
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { progressBar, barLabel } = this.view;
    this.hp = 0;
    progressBar.progress = 1;
    barLabel.string = "";
    // A tween that outlived the item would go on writing to its bar.
    this.onDispose(() => stopAllByTarget(progressBar));
  }

  UpdateHead(tag: CopyTagEnum, type: CopyTypeEnum): void {
    this.setPicture("headSp", `uiatlas/atlas_copy2/head_${tag}_${type}`);
  }

  UpdateLevel(level: number): void {
    this.view.levelLabel.string = say("LV.%s", level);
  }

  UpdateBar(hp: number, max: number): void {
    const { progressBar: bar, barLabel } = this.view;
    // Without a maximum the bar is empty, which also avoids a division by zero.
    const progress = max > 0 ? hp / max : 0;
    // Equal health counts as a refill too.
    const isRefilled = hp >= this.hp;
    const show = (): void => {
      bar.progress = progress;
    };
    this.hp = hp;
    barLabel.string = `${NumberHelper.getNumFormat(hp)}/${NumberHelper.getNumFormat(max)}`;
    // A running tween would fight with the new value, so it ends before any of the three ways
    // below is taken.
    stopAllByTarget(bar);
    if (!BattleOptimize.DYN_PERFOR_HP_TWEEN) show();
    else if (isRefilled) tween(bar).to(REFILL_SECONDS, { progress: 0 }).call(show).start();
    else if (bar.progress - progress > SMALL_FALL) tween(bar).to(FALL_SECONDS, { progress }).start();
    else show();
  }
}
