/*
 * Shows one card for either skills or partners, its type deciding texts, frames, gate and ad slot.
 * The parent sets the type through updateView, and later events repaint the card with the type it
 * has. The three summon buttons and the payment come from the base class, which asks this one for
 * the kind, the follow-up and the wording of a shortage.
 */
import { GameEvent, GeneralItemId, Label, models, Node, PlayerHelper, texts, viewOf } from "../../../game/kit.ts";
import { SummonCardType, type SummonKind, summonKinds } from "../summonKinds.ts";
import { adsLeftText, cardFields, offerAd, playEntrance, showLock, showProgress, stopEntrance } from "./cardParts.ts";
import { ProxyShopSummonReminder } from "./ShopSummonReminderWindow.ts";
import { ProxyShopSummonReward } from "./ShopSummonRewardWindow.ts";
import { ProxyShopSummonTip } from "./ShopSummonTipWindow.ts";
import { SummonButtons, summonButtonFields } from "./SummonButtons.ts";
import type { SummonCost } from "./summonCost.ts";

export class ShopSummonItem extends viewOf("ShopSummonItem", {
  ...cardFields,
  ...summonButtonFields,
  frameSkill: Node,
  framePartner: Node,
  frameSkillicon: Node,
  framePartnericon: Node,
  titleLabel: Label,
  LevelLabel: Label,
}) {}

/** The card on which skills, or partners, are summoned. */
export class ShopSummonItemController extends SummonButtons<ShopSummonItem> {
  static override readonly View = ShopSummonItem;
  type: SummonKind = SummonCardType.Skill;

  protected get kind(): SummonKind {
    return this.type;
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("advertBtn", "onAdvertBtnHandler");
    this.tap("TipsBtn", "onTipsBtnHandler");
    // The arrow drops the event's arguments, which would otherwise land in the type parameter.
    this.hear(GameEvent.BackpackDataUpdate, () => this.updateView());
    this.hear(GameEvent.ShopSummonInfoUpdate, () => this.updateView());
    this.hear(GameEvent.AdInfoChange, this.showAd);
    // The kind comes from the event and not from this card, which may be showing the other one.
    this.hear(GameEvent.ShopSummonSkillADResult, () => ProxyShopSummonReward.Show(SummonCardType.Skill));
    this.hear(GameEvent.ShopSummonPartnerADResult, () => ProxyShopSummonReward.Show(SummonCardType.Partner));
    this.onDispose(() => stopEntrance(this.view));
  }

  /**
   * Without an argument the card is repainted as what it already is. The type has to be stored
   * first, since showButtons and showAd read it.
   */
  updateView(type = this.type): void {
    this.type = type;
    const { view } = this;
    const { gate, titleId } = summonKinds[type];
    const { level, exp, row } = models.SummonModel.progressOf(type);
    showLock(view, gate);
    view.titleLabel.string = texts.get(titleId);
    view.LevelLabel.string = `Lv.${level}`;
    // A level without a row gives a full value of 0, which showProgress draws as an empty bar.
    showProgress(view, exp, Number(row?.needExp ?? 0));
    view.frameSkill.active = view.frameSkillicon.active = type === SummonCardType.Skill;
    view.framePartner.active = view.framePartnericon.active = type === SummonCardType.Partner;
    this.showButtons();
    this.showAd();
  }

  playTween(duration = 0.2): void {
    playEntrance(this.view, duration, { scale: 0 });
  }

  onAdvertBtnHandler(): void {
    offerAd(summonKinds[this.type].adSlot);
  }

  onTipsBtnHandler(): void {
    models.ShopSummonTipModel.type = this.type;
    ProxyShopSummonTip.Open();
  }

  /** What was paid for is shown even if the card has gone by then. */
  protected whenSummoned(): () => void {
    // The type is read when the summon is asked for, so a later change of the card can't alter
    // which results are shown.
    const { type } = this;
    return () => ProxyShopSummonReward.Show(type);
  }

  protected openReminder(): void {
    ProxyShopSummonReminder.Open();
  }

  protected tellShortage({ diamonds }: SummonCost): void {
    PlayerHelper.checkEnough(GeneralItemId.DIAMOND, diamonds, true);
  }

  private showAd(): void {
    const { historyCount, row } = models.SummonModel.progressOf(this.type);
    const [first = 0, most = 0] = row?.advertDraw ?? [];
    // The number of an ad summon grows with the history up to a ceiling: with advertDraw [5, 10],
    // a history of 2 gives 7 and one of 8 gives 10, not 13. Without a row it is 0.
    const summonCount = Math.min(first + historyCount, most);
    this.view.adCountLabel.string = `×${summonCount} ${adsLeftText(summonKinds[this.type].adSlot)}`;
  }
}
