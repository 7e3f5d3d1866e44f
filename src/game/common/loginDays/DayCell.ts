import { DataCache } from "../../../config/DataCache.ts";
import { RewardStatusType } from "../../../config/openEnums.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Label } from "../../../engine/text/Label.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { type CellClass, UIController } from "../../../framework/mvc/UIController.ts";
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { GameOptimize } from "../../../framework/settings/Config.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import type { ItemAmount } from "../itemAmounts.ts";
import { PropItem2Controller } from "../PropItem.ts";
import { LAST_DAY, type LoginDaysModel } from "./LoginDaysModel.ts";

export const dayCellFields = { dayLabel: Label, nameLabel: Label, hookSprite: Node, redDotSprite: Node } as const;
type DayCellView = BaseView & BoundFields<typeof dayCellFields>;

const GLOW = "effect/ui_eff_reward";
const GlowClip = { narrow: "ui_eff_reward01_3", wide: "ui_eff_reward01_4" } as const;

/**
 * One day of a sign-in of seven days. It is drawn when its window opens, and again after its own claim, also if a break has
 * taken the answer along. A new day changes no open cell.
 */
export abstract class DayCell<V extends DayCellView = DayCellView> extends UIController<V> {
  protected abstract readonly model: LoginDaysModel;
  protected day = 0;
  private hasItemCell = false;

  protected abstract rewardOf(day: number): ItemAmount | undefined;
  protected abstract showReward(reward: ItemAmount): void;
  protected abstract sendClaim(day: number, redraw: () => void): void;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hear(GameEvent.CaughtUp, () => this.status === RewardStatusType.RECEIVED && this.updateDay(this.day));
  }

  override OnDispose(): void {
    super.OnDispose();
    this.hasItemCell = false;
  }

  updateDay(day: number): void {
    const { view } = this;
    this.day = day;
    view.dayLabel.string = String(day);
    const reward = this.rewardOf(day);
    const item = reward && DataCache.tables.TbGeneralItem.get(reward.itemId);
    const status = reward && this.status;
    const canClaim = status === RewardStatusType.CAN_RECEIVE;
    view.nameLabel.string = item ? texts.get(item.nameId) : "";
    view.hookSprite.active = status === RewardStatusType.RECEIVED;
    view.redDotSprite.active = canClaim;
    const clip = day === LAST_DAY ? GlowClip.wide : GlowClip.narrow;
    this.putEffect(this.node, canClaim && GameOptimize.DYN_USE_UIEFFECT && GLOW, { clip });
    if (reward) this.showReward(reward);
  }

  claim(): void {
    const { day } = this;
    // The connection may have lost the answer to an earlier tap.
    if (this.status !== RewardStatusType.CAN_RECEIVE) return this.updateDay(day);
    this.sendClaim(
      day,
      this.ifOpen(() => this.updateDay(day)),
    );
  }

  /** Made once. Only the item of a day that lies ahead explains itself. */
  protected putItemCell(host: Node, reward: ItemAmount): void {
    if (this.hasItemCell) return;
    this.hasItemCell = true;
    const explains = this.status === RewardStatusType.NO_RECEIVE;
    this.putChild(host, PropItem2Controller, (cell) => cell.onSetData(reward, () => this.claim(), explains));
  }

  private get status(): RewardStatusType {
    return this.model.checkDayStatus(this.day);
  }
}

export const weekFields = { itemLayout: Node, itemDay7: Node } as const;

/** Six narrow cells and the wide one of the last day. Each node is named by the prefix and its day. */
export function fillWeek(
  window: UIController<BaseView & BoundFields<typeof weekFields>>,
  namePrefix: string,
  narrow: CellClass<DayCell>,
  wide: CellClass<DayCell>,
): void {
  const show = (cell: DayCell, day: number): void => {
    cell.node.name = `${namePrefix}${day}`;
    cell.updateDay(day);
  };
  window.fillChildren("itemLayout", LAST_DAY - 1, narrow, (cell, index) => show(cell, index + 1));
  window.putChild("itemDay7", wide, (cell) => show(cell, LAST_DAY));
}
