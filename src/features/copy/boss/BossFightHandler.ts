/*
 * Runs a boss fight on top of the base copy handler. It hands the base a BossWatch, clears the old
 * hits before the fight starts, and hangs the health bar on the screen.
 */
import { BaseCopyHandler } from "../screen/BaseCopyHandler.ts";
import { BossWatch } from "./BossWatch.ts";

const HP_BAR_Y = -128;

/** A map's fight against a boss with levels. */
export class BossFightHandler extends BaseCopyHandler {
  /**
   * Initialised after the base constructor, which must have left UIData set by then.
   */
  protected override readonly boss = new BossWatch(this.UIData, this.UIData.level);

  override play(): void {
    this.boss.forgetHits();
    this.startFight();
  }

  override UpdateView(): void {
    this.boss.putBar(this.ctrl, this.view.bossHpParent, HP_BAR_Y);
  }

  override onWaveIndexStart(): void {}

  override Dispose(): void {
    super.Dispose();
    for (const host of ["bossHpParent", "damageParent", "left"] as const) this.ctrl.putChild(host, null);
  }
}
