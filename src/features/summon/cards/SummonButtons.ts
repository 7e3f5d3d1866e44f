import { isSkippedToday } from "../../../framework/dialogs/notAgainToday.ts";
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import {
  Button,
  GeneralItemId,
  Label,
  models,
  Node,
  Sprite,
  showPrice,
  texts,
  UIController,
} from "../../../game/kit.ts";
import type { SummonKind } from "../summonKinds.ts";
import { canPay, REMINDER_KEY, type SummonCost, summonAt, summonCost } from "./summonCost.ts";

const SUMMON_SO_MANY = 900003022;

/** Each button has a text, its tickets ("DefaultProp") and its diamonds ("Prop"). */
export const summonButtonFields = {
  smallSummonBtn: Button,
  smallSummonLabel: Label,
  smallSummonDefaultPropNode: Node,
  smallSummonDefaultPropSprite: Sprite,
  smallSummonDefaultPropLabel: Label,
  smallSummonPropNode: Node,
  smallSummonPropSprite: Sprite,
  smallSummonPropLabel: Label,
  bigSummonBtn: Button,
  bigSummonLabel: Label,
  bigSummonDefaultPropNode: Node,
  bigSummonDefaultPropSprite: Sprite,
  bigSummonDefaultPropLabel: Label,
  bigSummonPropNode: Node,
  bigSummonPropSprite: Sprite,
  bigSummonPropLabel: Label,
  bigSummon2Btn: Button,
  bigSummon2Label: Label,
  bigSummonDefaultProp2Node: Node,
  bigSummonDefaultProp2Sprite: Sprite,
  bigSummonDefaultProp2Label: Label,
  bigSummonProp2Node: Node,
  bigSummonProp2Sprite: Sprite,
  bigSummonProp2Label: Label,
} as const;

/** How the fields of each button begin, in the order of a level's options. */
export const summonButtons = [
  { button: "smallSummon", tickets: "smallSummonDefaultProp", diamonds: "smallSummonProp" },
  { button: "bigSummon", tickets: "bigSummonDefaultProp", diamonds: "bigSummonProp" },
  { button: "bigSummon2", tickets: "bigSummonDefaultProp2", diamonds: "bigSummonProp2" },
] as const;

type ButtonsView = BaseView & BoundFields<typeof summonButtonFields>;

export type SummonOption = readonly [ticketCount: number, summonCount: number];

/** The three buttons that a card and the results window have alike. They are never grey: all is checked at the tap. */
export abstract class SummonButtons<V extends ButtonsView> extends UIController<V> {
  protected abstract get kind(): SummonKind;
  /** What is to happen when the summon that is asked for now has succeeded. */
  protected abstract whenSummoned(): () => void;
  /** The reminder leads on to the results window, which extends this class: so it can't be imported here. */
  protected abstract openReminder(): void;
  protected abstract tellShortage(cost: SummonCost): void;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const view: ButtonsView = this.view;
    for (const [index, { button }] of summonButtons.entries()) {
      this.tapToSpend(view[`${button}Btn`], () => {
        const option = this.options[index];
        if (option && !this.isFreeze) this.onSummonReq(option);
      });
    }
  }

  onSummonReq([ticketCount, summonCount]: SummonOption): void {
    const cost = summonCost(this.kind, ticketCount);
    if (cost.missing > 0 && !isSkippedToday(REMINDER_KEY)) {
      const reminder = models.ShopSummonReminderModel;
      reminder.summonType = this.kind;
      reminder.summonCount = summonCount;
      reminder.summonDefaultTickCount = ticketCount;
      this.openReminder();
    } else if (canPay(cost)) summonAt(cost, this.whenSummoned());
    else this.tellShortage(cost);
  }

  protected showButtons(): void {
    const view: ButtonsView = this.view;
    for (const [index, { button, tickets, diamonds }] of summonButtons.entries()) {
      const [ticketCount = 0] = this.options[index] ?? [];
      const cost = summonCost(this.kind, ticketCount);
      view[`${button}Label`].string = texts.fill(SUMMON_SO_MANY, ticketCount);
      view[`${tickets}Node`].active = cost.tickets > 0;
      view[`${tickets}Label`].string = String(cost.tickets);
      this.setPicture(view[`${tickets}Sprite`], cost.ticketIcon);
      view[`${diamonds}Node`].active = cost.missing > 0;
      showPrice(this, view[`${diamonds}Label`], { itemId: GeneralItemId.DIAMOND, itemCount: BigInt(cost.diamonds) });
    }
  }

  private get options(): SummonOption[] {
    return [...(models.SummonModel.progressOf(this.kind).row?.outInCount ?? [])];
  }
}
