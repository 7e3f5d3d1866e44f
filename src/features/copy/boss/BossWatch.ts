import type { Health } from "../../../battle/maps/copies/copyEvents.ts";
import type { CopyUIData } from "../screen/CopyUIData.ts";
import type { CopyBattleBossHpItemController } from "./CopyBattleBossHpItem.ts";

/** Keeps a boss's health and level for its bar, which may come later than their first reports. */
export class BossWatch {
  private level: number;
  private health: Health | undefined;
  private hpBar: CopyBattleBossHpItemController | undefined;

  constructor(private readonly fight: CopyUIData) {
    this.level = fight.level;
  }

  showOn(bar: CopyBattleBossHpItemController | undefined): void {
    this.hpBar = bar;
    if (this.health) bar?.UpdateBar(this.health.hp, this.health.max);
    bar?.UpdateLevel(this.level);
    bar?.UpdateHead(this.fight.tag, this.fight.type);
  }

  onHealth({ hp, max }: Health): void {
    this.health = { hp: Math.max(0, hp), max };
    this.hpBar?.UpdateBar(this.health.hp, max);
  }

  onLevel(level: number): void {
    this.level = level;
    this.hpBar?.UpdateLevel(level);
  }
}
