import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import type { Health } from "../../../battle/maps/copies/copyEvents.ts";
import { models, vemo } from "../../../game/kit.ts";
import { BossWatch } from "../boss/BossWatch.ts";
import { CopyBattleBossHpItemController } from "../boss/CopyBattleBossHpItem.ts";
import type { CopyBattleDamageRankItemController } from "../boss/CopyBattleDamageRankItem.ts";
import { finishWorldBoss, showRanking } from "../worldBoss/CopyMultiHandler.ts";
import { BaseCopyBattleHandler } from "./BaseCopyBattleHandler.ts";

const FIRST_LEVEL = 1;
const HP_BAR_Y = -100;

/** The world boss under a director. A fight that is skipped reports nothing. */
export class CopyMultiBossHandler extends BaseCopyBattleHandler {
  private readonly boss = new BossWatch(this.UIData);
  private ownDamage = 0;
  private ranking: CopyBattleDamageRankItemController | undefined;

  override play(): void {
    vemo.log.logBattle("初始化 全服BOSS副本");
    BattleManager.instance.PlayMultiBoss(FIRST_LEVEL, Array.isArray(this.args) ? this.args : []);
  }

  override updateView(): void {
    const { ctrl, view, boss } = this;
    view.biaotiNode.active = false;
    ctrl.putChild("bossHpParent", CopyBattleBossHpItemController, (bar) => {
      bar.node.setPosition(0, HP_BAR_Y);
      boss.showOn(bar);
    });
    showRanking(ctrl, view.damageParent, (ranking) => {
      this.ranking = ranking;
      ranking.UpdateDamage(this.ownDamage);
    });
  }

  override onFamilyBossHpChanged(health: Health): void {
    this.boss.onHealth(health);
  }

  override onFamilyStartLevelEvent(level: number): void {
    this.boss.onLevel(level);
  }

  override onFamilyBossInjureChanged(hit: { readonly hp: number; readonly uid: bigint }): void {
    if (hit.uid === models.LoginModel.id) this.ownDamage += hit.hp;
    this.ranking?.UpdateDamage(this.ownDamage);
  }

  /** A director doesn't close the screen, as the map does. */
  override onFamilyBattleResultEvent(): void {
    finishWorldBoss(this.ownDamage);
    this.closeScreen();
  }

  override Dispose(): void {
    super.Dispose();
    this.view.biaotiNode.active = true;
    for (const host of ["bossHpParent", "damageParent"] as const) this.ctrl.putChild(host, null);
  }
}
