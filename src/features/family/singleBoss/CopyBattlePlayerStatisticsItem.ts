/*
 * A list that can be folded away and shows the shares of the damage as percentages. UpdateInfo
 * turns the damage into whole percent and fills the rows, and the arrow folds the list or opens
 * it.
 */
import { StringUtil } from "../../../framework/text/StringUtil.ts";
import { Button, Label, Node, ProgressBar, say, UIController, VirtualList, viewOf } from "../../../game/kit.ts";

export interface DamageShare {
  readonly playerName: string;
  readonly playerLevel: number;
  readonly curDamage: number;
  readonly totalDamage: number;
}

const LONGEST_NAME = 4;
/**
 * Angles of the arrow's node, in degrees.
 */
const Arrow = { open: 90, closed: 270 };

export class StatisticsRow extends viewOf("StatisticsRow", {
  nameLabel: Label,
  levelLabel: Label,
  progressBar: ProgressBar,
  progressLabel: Label,
  lineNode: Node,
}) {}

class StatisticsRowController extends UIController<StatisticsRow> {
  static override readonly View = StatisticsRow;

  show({ playerName, playerLevel }: DamageShare, percent: number, isLast: boolean): void {
    const { view } = this;
    view.nameLabel.string = StringUtil.shorten(playerName, LONGEST_NAME);
    view.levelLabel.string = say("LV.%s", playerLevel);
    view.progressLabel.string = `${percent}% `;
    // The bar takes a fraction, the label whole percent: 33 gives 0.33.
    view.progressBar.progress = percent / 100;
    view.lineNode.active = !isLast;
  }
}

export class CopyBattlePlayerStatisticsItem extends viewOf("CopyBattlePlayerStatisticsItem", {
  arrowButton: Button,
  ListBg: Node,
  listView: VirtualList,
}) {}

/** Who has dealt which share of the damage. */
export class CopyBattlePlayerStatisticsItemController extends UIController<CopyBattlePlayerStatisticsItem> {
  static override readonly View = CopyBattlePlayerStatisticsItem;
  static readonly ViewPath = "copyBattleItem/CopyBattlePlayerStatisticsItem";

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("arrowButton", "onArrowClickHandler");
    // Starts open, which also brings the arrow and the list into agreement.
    this.unfold(true);
  }

  /** The second row gets what the first leaves, so that rounding loses nothing. */
  UpdateInfo(rows: readonly DamageShare[]): void {
    // The first row is the one measured, so the caller's order counts.
    const [own] = rows;
    // Rounded down, and never below 0: 300 of 900 gives 33, which leaves 67 for the second row.
    // Without rows it is 0.
    const first = own ? Math.floor(100 * Math.max(own.curDamage / own.totalDamage, 0)) : 0;
    this.fillList("listView", rows, StatisticsRowController, (cell, row, index) => {
      // A row that has dealt nothing shows 0 and not the remainder, as before the first hit.
      const rest = row.curDamage > 0 ? 100 - first : 0;
      cell.show(row, index === 0 ? first : rest, index === rows.length - 1);
    });
  }

  onArrowClickHandler(): void {
    // The list's own visibility is the state; no flag has to be kept in step with it.
    this.unfold(!this.view.ListBg.active);
  }

  private unfold(isOpen: boolean): void {
    this.view.arrowButton.node.angle = isOpen ? Arrow.open : Arrow.closed;
    this.view.ListBg.active = isOpen;
  }
}
