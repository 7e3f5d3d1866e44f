import { BossWatch } from "../boss/BossWatch.ts";
import { BaseCopyBattleHandler } from "./BaseCopyBattleHandler.ts";

const HP_BAR_Y = -100;

/** A director's fight against a boss with levels. Unlike a map, a director leaves the screen open at the result. */
export class BossBattleHandler extends BaseCopyBattleHandler {
  protected override readonly boss = new BossWatch(this.UIData);

  override beforePlay(): void {
    this.boss.forgetHits();
  }

  override updateView(): void {
    this.view.biaotiNode.active = false;
    this.boss.putBar(this.ctrl, this.view.bossHpParent, HP_BAR_Y);
  }

  override Dispose(): void {
    super.Dispose();
    this.view.biaotiNode.active = true;
    for (const host of ["bossHpParent", "damageParent", "left"] as const) this.ctrl.putChild(host, null);
  }
}
