/*
 * Builds the day cells of the feast's sign-in week on top of the shared DayCell. The base cell
 * looks up a day's reward in the sign-in table, draws it and sends the claim through the model,
 * and the two controllers differ only in their view and in the written amount.
 */
import type { BaseView, BoundFields } from "../../framework/mvc/viewOf.ts";
import { DayCell, dayCellFields } from "../../game/common/loginDays/DayCell.ts";
import { Button, DataCache, type ItemAmount, Label, models, Node, viewOf } from "../../game/kit.ts";

import type { QiXiModel } from "./QiXiModel.ts";

/**
 * Both views spread this set, which is what lets one base class serve either of them.
 */
const fields = { ...dayCellFields, clickButton: Button, itemContent: Node } as const;

export class QiXiItem1 extends viewOf("QiXiItem1", fields) {}
export class QiXiItem2 extends viewOf("QiXiItem2", { ...fields, numLabel: Label }) {}

class FeastDayCell<V extends BaseView & BoundFields<typeof fields>> extends DayCell<V> {
  protected readonly model: QiXiModel = models.QiXiModel;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.view.clickButton, () => this.claim());
  }

  protected rewardOf(day: number): ItemAmount | undefined {
    return DataCache.tables.TbOperateSign.get(day)?.rewards;
  }

  protected showReward(reward: ItemAmount): void {
    this.putItemCell(this.view.itemContent, reward);
  }

  /**
   * The redraw is handed on as the callback, so it runs after the model has marked the day as
   * claimed.
   */
  protected sendClaim(day: number, redraw: () => void): void {
    this.model.onReceiveReq(day, redraw);
  }
}

/** One of the first six days. */
export class QiXiItem1Controller extends FeastDayCell<QiXiItem1> {
  static override readonly View = QiXiItem1;
}

/** The last day. */
export class QiXiItem2Controller extends FeastDayCell<QiXiItem2> {
  static override readonly View = QiXiItem2;

  protected override showReward(reward: ItemAmount): void {
    super.showReward(reward);
    this.view.numLabel.string = `x ${reward.itemCount}`;
  }
}
