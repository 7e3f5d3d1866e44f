/*
 * Ties the boss fight on the copy screen to one SingleBossScore: damage only marks the score as
 * outdated, the next update redraws it, and the battle's result or giving up makes it send the
 * report.
 */
import { BossFightHandler } from "../../copy/boss/BossFightHandler.ts";
import { SingleBossScore } from "./SingleBossScore.ts";

/** The single boss on the copy screen. */
export class CopyFamilyBossHandler extends BossFightHandler {
  private readonly score = new SingleBossScore(this.boss, this.args);

  override UpdateView(): void {
    super.UpdateView();
    this.score.putStatistics(this.ctrl, this.view.left);
  }

  override update(): void {
    this.score.update();
  }

  protected override showDamage(): void {
    this.score.hasNewDamage = true;
  }

  override onFamilyBattleResultEvent({ id: level }: { readonly id: number }): void {
    this.score.finish(level);
  }

  override GiveUp(): void {
    this.score.giveUp();
  }
}
