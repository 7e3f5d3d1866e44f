import type { Health } from "../../../battle/maps/copies/copyEvents.ts";
import { models } from "../../../game/kit.ts";
import { BaseCopyHandler } from "../screen/BaseCopyHandler.ts";
import { BossWatch } from "./BossWatch.ts";
import { CopyBattleBossHpItemController } from "./CopyBattleBossHpItem.ts";

const HP_BAR_Y = -128;

/** A fight against a boss with levels: it shows the boss's health, and adds up everybody's hits. */
export class BossFightHandler extends BaseCopyHandler {
  private readonly boss = new BossWatch(this.UIData);
  private readonly damageByPlayer = new Map<bigint, number>();

  protected get ownDamage(): number {
    return this.damageOf(models.LoginModel.id);
  }

  protected damageOf(playerId: bigint): number {
    return this.damageByPlayer.get(playerId) ?? 0;
  }

  override play(): void {
    this.damageByPlayer.clear();
    this.startFight();
  }

  override UpdateView(): void {
    this.ctrl.putChild("bossHpParent", CopyBattleBossHpItemController, (bar) => {
      bar.node.setPosition(0, HP_BAR_Y);
      this.boss.showOn(bar);
    });
  }

  override onWaveIndexStart(): void {}

  override onFamilyBossHpChanged(health: Health): void {
    this.boss.onHealth(health);
  }

  override onFamilyStartLevelEvent(level: number): void {
    this.boss.onLevel(level);
  }

  override onFamilyBossInjureChanged(hit: { readonly hp: number; readonly uid: bigint }): void {
    this.damageByPlayer.set(hit.uid, this.damageOf(hit.uid) + hit.hp);
    this.showDamage();
  }

  /** After every hit. */
  protected showDamage(): void {}

  override Dispose(): void {
    super.Dispose();
    this.boss.showOn(undefined);
    for (const host of ["bossHpParent", "damageParent", "left"] as const) this.ctrl.putChild(host, null);
  }
}
