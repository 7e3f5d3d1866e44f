import { amountsOf } from "../../../game/common/itemAmounts.ts";
import { models } from "../../../game/kit.ts";
import type { BriefPlayerResult } from "../../../net/messages/players.ts";
import { BossFightHandler } from "../../copy/boss/BossFightHandler.ts";
import { CopyBattlePlayerStatisticsItemController } from "../../copy/boss/CopyBattlePlayerStatisticsItem.ts";
import { ProxyCopyFamilySingleBossReward } from "./CopyFamilySingleBossRewardWindow.ts";

/** The single boss on the copy screen: the player's and his assistant's damage count together. */
export class CopyFamilyBossHandler extends BossFightHandler {
  private readonly assistant = this.args && "briefPlayer" in this.args ? this.args.briefPlayer : undefined;
  private statistics: CopyBattlePlayerStatisticsItemController | undefined;
  private hasNewDamage = true;

  override UpdateView(): void {
    super.UpdateView();
    this.ctrl.putChild("left", CopyBattlePlayerStatisticsItemController, (statistics) => {
      statistics.node.setPosition(0, 0);
      this.statistics = statistics;
      this.update();
    });
  }

  /** Many hits fall into one frame. */
  override update(): void {
    if (!this.hasNewDamage || !this.statistics) return;
    this.hasNewDamage = false;
    const { id, userName, playerLevel } = models.LoginModel;
    const fighters = [{ id, userName, playerLevel }, ...(this.assistant ? [this.assistant] : [])];
    this.statistics.UpdateInfo(fighters.map((fighter) => this.rowOf(fighter)));
  }

  override onFamilyBattleResultEvent({ id: level }: { readonly id: number }): void {
    const damage = BigInt(Math.floor(this.totalDamage));
    const report = { damage, startLv: 1, endLv: level + 1, ifRun: false };
    models.FamilySingleBossModel.C2SFamilySingleBossChallengeFinish(report, ({ rewards, highestDamage = 0n }) =>
      ProxyCopyFamilySingleBossReward.Open((result) => result.UpdateView(amountsOf(rewards), damage, highestDamage)),
    );
  }

  override GiveUp(): void {
    models.FamilySingleBossModel.C2SFamilySingleBossChallengeFinish({ ifRun: true });
  }

  override Dispose(): void {
    super.Dispose();
    this.statistics = undefined;
  }

  private get totalDamage(): number {
    return this.ownDamage + (this.assistant?.id ? this.damageOf(this.assistant.id) : 0);
  }

  protected override showDamage(): void {
    this.hasNewDamage = true;
  }

  private rowOf({ id = 0n, userName = "", playerLevel = 0 }: BriefPlayerResult) {
    const curDamage = this.damageOf(id);
    return { playerName: userName, playerLevel, curDamage, totalDamage: curDamage ? this.totalDamage : 1 };
  }
}
