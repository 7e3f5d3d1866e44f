/*
 * Runs the single boss's fight on the older battle screen by handing the screen's calls to one
 * SingleBossScore. The score supplies the assistant for the battle, follows the updates and fills
 * the statistics. At the end it is told either to finish, with the level from the result, or to
 * give up.
 */
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { vemo } from "../../../game/kit.ts";
import { BossBattleHandler } from "../../copy/legacy/BossBattleHandler.ts";
import { FIRST_LEVEL, SingleBossScore } from "../singleBoss/SingleBossScore.ts";

/** The single boss under a director. */
export class CopyFamilySingleBossHandler extends BossBattleHandler {
  private readonly score = new SingleBossScore(this.boss, this.args);

  override play(): void {
    vemo.log.logBattle("初始化 家族单人BOSS副本");
    BattleManager.instance.PlayFamilyBoss(FIRST_LEVEL, this.score.assistant);
  }

  override updateView(): void {
    super.updateView();
    this.score.putStatistics(this.ctrl, this.view.left);
  }

  override update(): void {
    this.score.update();
  }

  protected override showDamage(): void {
    // Only raises a flag, so several hits between two updates leave a single mark.
    this.score.hasNewDamage = true;
  }

  override onFamilyBattleResultEvent({ id: level }: { readonly id: number }): void {
    this.closeScreen();
    this.score.finish(level);
  }

  override skip(): void {
    super.skip();
    this.score.giveUp();
  }
}
