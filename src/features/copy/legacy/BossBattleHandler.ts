import type { Health } from "../../../battle/maps/copies/copyEvents.ts";
import { type BossHit, BossWatch } from "../boss/BossWatch.ts";
import { BaseCopyBattleHandler } from "./BaseCopyBattleHandler.ts";

const HP_BAR_Y = -100;

/** A director's fight against a boss with levels. Unlike a map, a director leaves the screen open at the result. */
export class BossBattleHandler extends BaseCopyBattleHandler {
  protected readonly boss = new BossWatch(this.UIData);

  override beforePlay(): void {
    this.boss.forgetHits();
  }

  override updateView(): void {
    this.view.biaotiNode.active = false;
    this.boss.putBar(this.ctrl, this.view.bossHpParent, HP_BAR_Y);
  }

  override onFamilyBossHpChanged(health: Health): void {
    this.boss.onHealth(health);
  }

  override onFamilyStartLevelEvent(level: number): void {
    this.boss.onLevel(level);
  }

  override onFamilyBossInjureChanged(hit: BossHit): void {
    this.boss.onHit(hit);
    this.showDamage();
  }

  /** After every hit. */
  protected showDamage(): void {}

  override Dispose(): void {
    super.Dispose();
    this.view.biaotiNode.active = true;
    for (const host of ["bossHpParent", "damageParent", "left"] as const) this.ctrl.putChild(host, null);
  }
}
