import { SoliderAnimType } from "../../battle/units/ISolider.ts";
import { SdkManager } from "../../boot/sdk/SdkManager.ts";
import { SubscribeEnum } from "../../config/openEnums.ts";
import type { BaseView, BoundFields } from "../../framework/mvc/viewOf.ts";
import { DayCell, dayCellFields } from "../../game/common/loginDays/DayCell.ts";
import { Button, DataCache, type ItemAmount, Label, models, Node, texts, viewOf } from "../../game/kit.ts";

const BEFORE_NUMBER = 900001701;
const AFTER_NUMBER = 900001702;

export const captionedFields = { ...dayCellFields, dayLabel1: Label, dayLabel2: Label } as const;

export class SevenDayLoginItem1 extends viewOf("SevenDayLoginItem1", {
  ...captionedFields,
  clickButton: Button,
  itemContent: Node,
}) {}

export class SevenDayLoginItem2 extends viewOf("SevenDayLoginItem2", {
  ...captionedFields,
  receiveBtn: Button,
  spineContent: Node,
  numLabel: Label,
}) {}

abstract class LoginDayCell<V extends BaseView & BoundFields<typeof captionedFields>> extends DayCell<V> {
  protected readonly model = models.SevenDayLoginModel;

  override updateDay(day: number): void {
    this.view.dayLabel1.string = texts.get(BEFORE_NUMBER);
    this.view.dayLabel2.string = texts.get(AFTER_NUMBER);
    super.updateDay(day);
  }

  protected rewardOf(day: number): ItemAmount | undefined {
    return DataCache.tables.TbSevenDayReward.get(day)?.items;
  }
}

/** One of the first six days. After its claim the platform offers to remind the player of the next. */
export class SevenDayLoginItem1Controller extends LoginDayCell<SevenDayLoginItem1> {
  static override readonly View = SevenDayLoginItem1;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("clickButton", () => this.claim());
  }

  protected showReward(reward: ItemAmount): void {
    this.putItemCell(this.view.itemContent, reward);
  }

  protected sendClaim(day: number, redraw: () => void): void {
    this.model.receiveReward(day, () => {
      redraw();
      const message = DataCache.tables.TbSubscribeConfig.get(SubscribeEnum.SEVEN_DAY_SIGN);
      if (message) SdkManager.instance.onSubscribeMessage(SubscribeEnum.SEVEN_DAY_SIGN, message.templateId);
    });
  }
}

/** The last day, with the partner that it brings. */
export class SevenDayLoginItem2Controller extends LoginDayCell<SevenDayLoginItem2> {
  static override readonly View = SevenDayLoginItem2;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("receiveBtn", () => this.claim());
  }

  protected showReward({ itemId, itemCount }: ItemAmount): void {
    const { TbGeneralItem, TbPartner } = DataCache.tables;
    this.view.numLabel.string = `x ${itemCount}`;
    const partnerId = TbGeneralItem.get(itemId)?.useLogic?.param;
    const figure = partnerId ? TbPartner.get(Number(partnerId))?.characterId_ref?.modelId_ref : undefined;
    this.putSkeleton("spineContent", figure?.assetPath, { clip: SoliderAnimType.Idle });
  }

  protected sendClaim(day: number, redraw: () => void): void {
    this.model.receiveReward(day, redraw);
  }
}
