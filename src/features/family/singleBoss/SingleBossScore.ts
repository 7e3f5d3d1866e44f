/*
 * Keeps the score of one single boss fight, from the first drawing of the statistics to the
 * report. Damage is read from the BossWatch whenever it is needed, so no sum is stored here that
 * could fall behind. Drawing needs both the hasNewDamage flag and the statistics item, which
 * arrives through a callback. At the end the model sends the report, and its answer opens the
 * reward window.
 */
import { amountsOf } from "../../../game/common/itemAmounts.ts";
import { models, type Node, type UIController } from "../../../game/kit.ts";
import type { BattlePlayerResult } from "../../../net/messages/battle.ts";
import type { BriefPlayerResult } from "../../../net/messages/players.ts";
import type { BossWatch } from "../../copy/boss/BossWatch.ts";
import type { CopyArgs } from "../../copy/screen/CopyUIData.ts";
import { CopyBattlePlayerStatisticsItemController, type DamageShare } from "./CopyBattlePlayerStatisticsItem.ts";
import { ProxyCopyFamilySingleBossReward } from "./CopyFamilySingleBossRewardWindow.ts";

export const FIRST_LEVEL = 1;

/** Shows and reports a fight against the single boss: the player's and his assistant's damage count together. */
export class SingleBossScore {
  readonly assistant: BattlePlayerResult | undefined;
  /** Many hits fall into one frame, so they only say that the next `update` has to draw. */
  hasNewDamage = true;
  private statistics: CopyBattlePlayerStatisticsItemController | undefined;

  constructor(
    private readonly boss: BossWatch,
    args: CopyArgs,
  ) {
    // Only arguments that carry a briefPlayer describe an assistant; with others the player fights
    // alone.
    this.assistant = args && "briefPlayer" in args ? args : undefined;
  }

  putStatistics(screen: Pick<UIController, "putChild">, host: Node): void {
    screen.putChild(host, CopyBattlePlayerStatisticsItemController, (statistics) => {
      statistics.node.setPosition(0, 0);
      this.statistics = statistics;
      // Draws at once, since the flag starts as true and the rows would otherwise wait for the
      // next update.
      this.update();
    });
  }

  update(): void {
    // Until the statistics item is there the flag stays set, so damage dealt before that is drawn
    // later.
    if (!this.hasNewDamage || !this.statistics) return;
    this.hasNewDamage = false;
    this.statistics.UpdateInfo(this.fighters.map((fighter) => this.rowOf(fighter)));
  }

  finish(level: number): void {
    // BigInt throws on a number with a fraction, so the total is rounded down first.
    const damage = BigInt(Math.floor(this.totalDamage));
    // The end level is one above the level passed in: 4 is reported as levels 1 to 5.
    const report = { damage, startLv: FIRST_LEVEL, endLv: level + 1, ifRun: false };
    const model = models.FamilySingleBossModel;
    const { highestDamage: before = 0n } = model.familyBossData.own ?? {};
    // An answer that is lost with the connection names no best.
    const best = damage > before ? damage : before;
    model.C2SFamilySingleBossChallengeFinish(report, ({ rewards, highestDamage = best }) =>
      ProxyCopyFamilySingleBossReward.Open((result) => result.UpdateView(amountsOf(rewards), damage, highestDamage)),
    );
  }

  giveUp(): void {
    models.FamilySingleBossModel.C2SFamilySingleBossChallengeFinish({ ifRun: true });
  }

  private get fighters(): BriefPlayerResult[] {
    const { id, userName, playerLevel } = models.LoginModel;
    const assistant = this.assistant?.briefPlayer;
    return [{ id, userName, playerLevel }, ...(assistant ? [assistant] : [])];
  }

  private get totalDamage(): number {
    return this.fighters.reduce((total, { id = 0n }) => total + this.boss.damageOf(id), 0);
  }

  private rowOf({ id = 0n, userName = "", playerLevel = 0 }: BriefPlayerResult): DamageShare {
    const curDamage = this.boss.damageOf(id);
    // A fighter without damage gets a total of 1, so his share is 0 of 1 and never 0 of 0. With
    // 300 and 100 dealt, the rows read 300 of 400 and 100 of 400.
    return { playerName: userName, playerLevel, curDamage, totalDamage: curDamage ? this.totalDamage : 1 };
  }
}
