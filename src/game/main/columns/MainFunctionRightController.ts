/*
 * Runs the right column, whose entries can be folded away and may carry a countdown. Events and a
 * timer lead to the same check of a single row, which sets its visibility, its label and its
 * shine, and then the two fold buttons are brought into line. Only one of those shows at a time,
 * and neither if no entry is active. The timer notices when a countdown has run out and asks again
 * whether the entry still belongs on the screen.
 */
import { FunctionOpenEnum as Feature } from "../../../config/enums.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { ResHelper } from "../../../framework/assets/ResHelper.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { RedDef } from "../../../framework/redDots/RedDef.ts";
import { GameOptimize } from "../../../framework/settings/Config.ts";
import { DateHelper } from "../../../framework/time/DateHelper.ts";
import { functionEntries } from "../mainSlots.ts";
import type { Screen } from "../screen/ScreenPart.ts";
import { rightEntries } from "./entries.ts";
import { FunctionColumn, keyIdOf, type Row } from "./FunctionColumn.ts";
import { PreviewIcon } from "./PreviewIcon.ts";

/** Offers that tell of their changes by an event of their own. */
const ownEvents = [
  [GameEvent.OnSevenLoginUpdate, Feature.SEVEN_DAY_LOGIN],
  [GameEvent.AncientGiftCloseIcon, Feature.ANCIENT_GIFT],
  [GameEvent.OneYuanChargeCloseIcon, Feature.ONE_YUAN_DIRECT_PURCHASE],
  [GameEvent.SoaringGiftCheckIconOpen, Feature.SOARING_GIFT],
  [GameEvent.DiscountBenefitsCloseIcon, Feature.TEN_PERCENT_OFF],
] as const;

/**
 * Siblings are drawn in order, so the first place puts the shine behind the icon's other children.
 */
const behindIcon = (shine: Node): void => {
  shine.siblingIndex = 0;
};

/** Offers and activities, which come and go. Most of them can be folded away. */
export class MainFunctionRightController extends FunctionColumn {
  functionIsExpand = true;
  private noviceGoodsId: number | undefined;

  constructor(screen: Screen) {
    super(screen, rightEntries);
  }

  override setUp(): void {
    super.setUp();
    const { screen } = this;
    // Each is named after the state in which it shows, not after what it does.
    screen.tap("FunctionRightExpandBtn", () => this.setExpanded(false));
    // This button shows while the column is folded, so its tap unfolds it.
    screen.tap("FunctionRightReduceBtn", () => this.setExpanded(true));
    screen.redMark("FunctionRightReduceBtn_redDot", RedDef.Red_Function_Right_Reduce_Icon);
    screen.hear(GameEvent.ActivityOpenChanged, (_event, id) => this.OnActivityOpenChanged(id));
    // `ownEvents` holds this event too. Added first, this listener lets the owner close the offer
    // before the entry is checked again, provided that listeners run in the order of registration.
    screen.hear(GameEvent.DiscountBenefitsCloseIcon, () => functionEntries.BtnFunctionDiscountBenefits?.close?.());
    for (const [event, id] of ownEvents) screen.hear(event, () => this.OnActivityOpenChanged(id));
    // The preview icon knows when its data has changed, but its button is a row of this column, so
    // it gets a callback to have that row checked.
    new PreviewIcon(screen, () => this.OnActivityOpenChanged(Feature.PREDICTION)).setUp();
    this.showFoldButtons();
    this.follow(this.onTimeUpdate);
    this.every(1, "MainFunctionRightController.time", () => this.onTimeUpdate());
  }

  override OnActivityOpenChanged(id: Feature): void {
    super.OnActivityOpenChanged(id);
    // One entry more or less can decide whether there is anything to fold, so the buttons follow
    // each check.
    this.showFoldButtons();
  }

  protected override SetFunctionNodeActive(row: Row): void {
    // Folding hides a satisfied row unless it `stays`; an unsatisfied row is hidden in both
    // states.
    const isShown = (row.stays || this.functionIsExpand) && this.isSatisfied(row);
    row.node.active = isShown;
    // Fills the label at once, or it would show an old time until the next tick.
    if (isShown) this.showOffer(row);
    if (!row.shines) return;
    const shine = isShown && GameOptimize.DYN_USE_UIEFFECT && "effect/ui_eff_mainactive";
    this.screen.putEffect(row.node, shine, { onShown: behindIcon });
  }

  private setExpanded(isExpanded: boolean): void {
    this.functionIsExpand = isExpanded;
    for (const row of this.functionList) this.SetFunctionNodeActive(row);
    this.showFoldButtons();
  }

  private showFoldButtons(): void {
    // Leaves the folding out of account: asking for visible rows instead would take away the
    // button that unfolds the column once everything is folded.
    const hasAny = this.functionList.some((row) => this.GetFunctionActive(row, keyIdOf(row)));
    this.view.FunctionRightExpandBtn.node.active = hasAny && this.functionIsExpand;
    this.view.FunctionRightReduceBtn.node.active = hasAny && !this.functionIsExpand;
  }

  /** An offer whose time is over only goes when its owner says so; until then its label keeps the last time. */
  private onTimeUpdate(): void {
    for (const row of this.functionList) {
      // Only visible rows with a countdown are updated. One with no time left is checked anew on
      // every tick until its owner ends it.
      if (row.countdown && row.node.active && !this.showOffer(row)) this.OnActivityOpenChanged(keyIdOf(row));
    }
  }

  /** Answers whether any time is left. */
  private showOffer({ name, countdown }: Row): boolean {
    const offer = countdown && functionEntries[name]?.offer?.();
    if (!offer) return false;
    // The goods id is remembered so that the picture is set only when the offer changes, not every
    // second.
    if (name === "BtnFunctionNoviceGift" && offer.shopGoodsId !== this.noviceGoodsId) {
      this.noviceGoodsId = offer.shopGoodsId;
      this.screen.setPicture("noviceIcon", ResHelper.getMainIconPath(`icon_${offer.shopGoodsId}`));
    }
    const [label, format] = countdown;
    // The times are in milliseconds and are rounded down: 2500 left gives 2, while 900 gives 0,
    // which already counts as over and leaves the label untouched.
    const secondsLeft = Math.floor((Number(offer.end) - DateHelper.getTime()) / 1000);
    if (secondsLeft > 0) this.view[label].string = format(secondsLeft);
    return secondsLeft > 0;
  }
}
