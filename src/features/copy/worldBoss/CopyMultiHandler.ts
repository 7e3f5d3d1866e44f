/*
 * Handles the end of a world boss fight and the ranking shown during it. When the battle result
 * comes, the player's own damage is capped, reported to the server and followed by the result
 * window. The handler keeps the ranking item once it has been created and passes it the damage on
 * each showDamage.
 */
import { models, type Node, type UIController } from "../../../game/kit.ts";
import { BossFightHandler } from "../boss/BossFightHandler.ts";
import { CopyBattleDamageRankItemController, rankAmong } from "../boss/CopyBattleDamageRankItem.ts";
import { ProxyCopyMultiBossResult } from "./CopyMultiBossResultWindow.ts";

const RANKING_Y = -270;
const REFRESH_SECONDS = 5;

/** Reports a fight's damage, as far as the server allows it, and shows the rank that it earned. */
export function finishWorldBoss(dealt: number): void {
  const model = models.CopyMultiBossModel;
  const { bossData } = model;
  const { selfRank, ranks = [] } = bossData.bossRankDto ?? {};
  const previous = Number(selfRank?.val ?? 0n);
  // The damage from the server's begin answer is the ceiling: 1,500.7 dealt reports 1,200 if 1,200
  // is allowed, and 1,500 if 2,000 is. Without that answer the ceiling is 0.
  const damage = Math.min(Number(bossData.bossBeginDto?.damage ?? 0n), Math.floor(dealt));
  bossData.tempRank = rankAmong(ranks, dealt);
  model.DelayC2SCopyMultiBossInfo(REFRESH_SECONDS);
  // When the callback gets no argument, the rank worked out above stands in; an argument without a
  // value gives 0.
  model.C2SCopyMultiBossBattleDone(damage, ({ value = 0 } = { value: bossData.tempRank }) =>
    ProxyCopyMultiBossResult.Open(
      (result) => result.UpdateView(Number(value), damage, previous),
      () => model.DelayC2SCopyMultiBossInfo(0),
    ),
  );
}

export function showRanking(
  screen: Pick<UIController, "putChild">,
  host: Node,
  onShown: (ranking: CopyBattleDamageRankItemController) => void,
): void {
  screen.putChild(host, CopyBattleDamageRankItemController, (ranking) => {
    ranking.node.setPosition(0, RANKING_Y);
    ranking.UpdateInfo(models.CopyMultiBossModel.bossData.bossRankDto?.ranks);
    onShown(ranking);
  });
}

/** The world boss. Only the player's own hits count, and a fight that is given up reports nothing. */
export class CopyMultiHandler extends BossFightHandler {
  private ranking: CopyBattleDamageRankItemController | undefined;

  override UpdateView(): void {
    super.UpdateView();
    showRanking(this.ctrl, this.view.damageParent, (ranking) => {
      this.ranking = ranking;
      // Earlier calls found no item to write to, so the current total is put in at once.
      this.showDamage();
    });
  }

  protected override showDamage(): void {
    this.ranking?.UpdateDamage(this.boss.ownDamage);
  }

  override onFamilyBattleResultEvent(): void {
    finishWorldBoss(this.boss.ownDamage);
  }
}
