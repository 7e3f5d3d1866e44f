/*
 * Plays the world boss on the older copy screen, adding a damage ranking to the boss fight it
 * extends. The damage is counted by the shared boss object; this handler only passes it to the
 * ranking and, at the result, to the report.
 */
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { vemo } from "../../../game/kit.ts";
import type { CopyBattleDamageRankItemController } from "../boss/CopyBattleDamageRankItem.ts";
import { finishWorldBoss, showRanking } from "../worldBoss/CopyMultiHandler.ts";
import { BossBattleHandler } from "./BossBattleHandler.ts";

const FIRST_LEVEL = 1;

/** The world boss under a director. A fight that is skipped reports nothing. */
export class CopyMultiBossHandler extends BossBattleHandler {
  private ranking: CopyBattleDamageRankItemController | undefined;

  override play(): void {
    vemo.log.logBattle("初始化 全服BOSS副本");
    // Anything but an array is replaced by an empty one.
    BattleManager.instance.PlayMultiBoss(FIRST_LEVEL, Array.isArray(this.args) ? this.args : []);
  }

  override updateView(): void {
    super.updateView();
    showRanking(this.ctrl, this.view.damageParent, (ranking) => {
      this.ranking = ranking;
      // The ranking comes through a callback, so damage dealt earlier is drawn now; until then
      // showDamage does nothing.
      this.showDamage();
    });
  }

  protected override showDamage(): void {
    this.ranking?.UpdateDamage(this.boss.ownDamage);
  }

  override onFamilyBattleResultEvent(): void {
    // The damage is read and reported before the screen is closed.
    finishWorldBoss(this.boss.ownDamage);
    this.closeScreen();
  }
}
