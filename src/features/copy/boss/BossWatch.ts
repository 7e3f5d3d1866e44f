/*
 * Keeps the state of one boss fight apart from its health bar. Hits, health and level are reported
 * here as they come; each report of health or level is stored first and then shown if the bar
 * exists. When the bar is ready, it is filled from what was stored, so the two may arrive in
 * either order.
 */
import type { Health } from "../../../battle/maps/copies/copyEvents.ts";
import { models, type Node, type UIController } from "../../../game/kit.ts";
import type { CopyUIData } from "../screen/CopyUIData.ts";
import { CopyBattleBossHpItemController } from "./CopyBattleBossHpItem.ts";

export interface BossHit {
  readonly hp: number;
  readonly uid: bigint;
}

/** Adds up everybody's hits, and keeps the boss's health and level for its bar, which may come later than they do. */
export class BossWatch {
  private health: Health | undefined;
  private hpBar: CopyBattleBossHpItemController | undefined;
  private readonly damageByPlayer = new Map<bigint, number>();

  /** The level shows until the fight announces one. */
  constructor(
    private readonly fight: CopyUIData,
    private level?: number,
  ) {}

  get ownDamage(): number {
    return this.damageOf(models.LoginModel.id);
  }

  /**
   * A player without a hit has 0, so onHit can add to it without a first entry.
   */
  damageOf(playerId: bigint): number {
    return this.damageByPlayer.get(playerId) ?? 0;
  }

  forgetHits(): void {
    this.damageByPlayer.clear();
  }

  putBar(screen: Pick<UIController, "putChild">, host: Node, y: number): void {
    screen.putChild(host, CopyBattleBossHpItemController, (bar) => {
      this.hpBar = bar;
      bar.node.setPosition(0, y);
      // Health is skipped until it is known, while a level of 0 would still be shown, because only
      // undefined is left out.
      if (this.health) bar.UpdateBar(this.health.hp, this.health.max);
      if (this.level !== undefined) bar.UpdateLevel(this.level);
      bar.UpdateHead(this.fight.tag, this.fight.type);
    });
  }

  onHit({ hp, uid }: BossHit): void {
    this.damageByPlayer.set(uid, this.damageOf(uid) + hp);
  }

  onHealth({ hp, max }: Health): void {
    // A last blow may take more than is left: -30 of 1000 is kept and shown as 0 of 1000.
    this.health = { hp: Math.max(0, hp), max };
    this.hpBar?.UpdateBar(this.health.hp, max);
  }

  onLevel(level: number): void {
    this.level = level;
    this.hpBar?.UpdateLevel(level);
  }
}
