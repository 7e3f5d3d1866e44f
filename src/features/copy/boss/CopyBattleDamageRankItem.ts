/*
 * Shows a damage ranking with the player's own row beside it. UpdateInfo brings the rows and
 * starts the damage again from 0, and UpdateDamage then changes the number alone. The player's
 * place is worked out from both, at once for new rows and otherwise once a second, so frequent
 * hits don't search the list each time. Folding touches only the layout.
 */
import { Button, Label, models, Node, NumberHelper, UIController, VirtualList, viewOf } from "../../../game/kit.ts";
import type { RankingPlayerResult } from "../../../net/messages/rankings.ts";

const RANK_SECONDS = 1;
const unfolded = { angle: 0, ownRowY: -75 };
const folded = { angle: 180, ownRowY: 54 };

/** The place that this damage would take. It has to be above a row's to pass it. */
export const rankAmong = (rows: readonly RankingPlayerResult[], damage: number): number =>
  rows.find(({ val = 0n }) => val < damage)?.rank ?? rows.length + 1;

const rowFields = { rankLabel: Label, playerNameLabel: Label, hurtValueLabel: Label };

export class DamageRankRow extends viewOf("DamageRankRow", rowFields) {}

class DamageRankRowController extends UIController<DamageRankRow> {
  static override readonly View = DamageRankRow;

  /**
   * Missing fields are shown as rank 0, an empty name and no damage.
   */
  setData({ rank = 0, player, val = 0n }: RankingPlayerResult): void {
    this.view.rankLabel.string = String(rank);
    this.view.playerNameLabel.string = player?.userName ?? "";
    this.view.hurtValueLabel.string = NumberHelper.getNumFormat(val);
  }
}

export class CopyBattleDamageRankItem extends viewOf("copyBattleItem/CopyBattleDamageRankItem", {
  listNode: Node,
  listView: VirtualList,
  rankNode: Node,
  arrowBtn: Button,
  ...rowFields,
}) {}

/** The player's damage and the place that it would take, under a ranking that can be unfolded. */
export class CopyBattleDamageRankItemController extends UIController<CopyBattleDamageRankItem> {
  static override readonly View = CopyBattleDamageRankItem;

  private rows: readonly RankingPlayerResult[] = [];
  private damage = 0;
  private isUnfolded = false;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("arrowBtn", "onArrowBtnHandler");
    this.unfold(false);
    // One function is kept for both calls, because unscheduling needs the same reference that was
    // scheduled.
    const showRank = (): void => this.showRank();
    this.schedule(showRank, RANK_SECONDS);
    this.onDispose(() => this.unschedule(showRank));
  }

  get rank(): number {
    return rankAmong(this.rows, this.damage);
  }

  UpdateInfo(rows: readonly RankingPlayerResult[] = []): void {
    this.rows = rows;
    this.fillList("listView", rows, DamageRankRowController, (cell, row) => cell.setData(row));
    // Without rows there is nothing to unfold, so the arrow goes.
    this.view.arrowBtn.node.active = rows.length > 0;
    this.view.playerNameLabel.string = models.LoginModel.userName;
    // The damage is reset before the rank is shown, or the old damage would be placed among the
    // new rows.
    this.UpdateDamage(0);
    this.showRank();
    // Applies the present state again, so new rows don't fold a list that the player has opened.
    this.unfold(this.isUnfolded);
  }

  /**
   * The rank label isn't touched here and may lag behind by up to a second.
   */
  UpdateDamage(damage: number): void {
    this.damage = damage;
    this.view.hurtValueLabel.string = NumberHelper.getNumFormat(damage);
  }

  onArrowBtnHandler(): void {
    this.unfold(!this.isUnfolded);
  }

  private readonly showRank = (): void => {
    this.view.rankLabel.string = String(this.rank);
  };

  /**
   * The arrow, the list and the own row change together: the row stands at 54 when folded and
   * moves down to -75 to make room for the list.
   */
  private unfold(isUnfolded: boolean): void {
    const { arrowBtn, listNode, rankNode } = this.view;
    const { angle, ownRowY } = isUnfolded ? unfolded : folded;
    this.isUnfolded = listNode.active = isUnfolded;
    arrowBtn.node.angle = angle;
    rankNode.setPosition(0, ownRowY);
  }
}
