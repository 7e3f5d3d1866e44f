/*
 * Opens the summon frame and deals the entries of one list into a single layout, a card at a time.
 * As a card arrives it is filled, named, put in its place and set moving; then a timer asks for
 * the next, so cards come in list order. An entry's kind is handed on to its card, and the soul
 * entry has none.
 */
import type { CellClass } from "../../framework/mvc/UIController.ts";
import { Button, GeneralItemId, Node, proxyOf, showCurrencies, UIController, viewOf } from "../../game/kit.ts";
import { ShopSummonItemController } from "./cards/ShopSummonItem.ts";
import { ShopSummonSoulItemController } from "./cards/ShopSummonSoulItem.ts";
import { SummonCardType, soulPool } from "./summonKinds.ts";

const CARD_PAUSE = 0.1;

type Card = ShopSummonItemController | ShopSummonSoulItemController;

interface CardEntry {
  /** Guides find a card by this name. */
  readonly name: string;
  readonly card: CellClass<Card>;
  readonly kind?: SummonCardType.Skill | SummonCardType.Partner;
}

const cards: readonly CardEntry[] = [
  { name: "ShopSummonItem_Skill", card: ShopSummonItemController, kind: SummonCardType.Skill },
  { name: "ShopSummonItem_Partner", card: ShopSummonItemController, kind: SummonCardType.Partner },
  { name: "ShopSummonItem_Soul", card: ShopSummonSoulItemController },
];

export class SummonView extends viewOf("SummonView", {
  blockBg: Node,
  closeBtn: Button,
  contents: Node,
  summonLayout: Node,
  currencyLayout: Node,
}) {}

/** The frame in which the shop's three summon cards are dealt. It opens on fresh summon information only. */
export class SummonController extends UIController<SummonView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("closeBtn", "Close");
    const currencies: number[] = [GeneralItemId.DIAMOND, GeneralItemId.SKILL_TICKET, GeneralItemId.PEER_TICKET];
    // The soul pool's ticket joins the bar only if there is a pool; otherwise the three fixed
    // currencies stand alone.
    const pool = soulPool();
    showCurrencies(this, "currencyLayout", pool ? [...currencies, pool.needItemId] : currencies);
    this.deal(0);
  }

  private deal(index: number): void {
    const entry = cards[index];
    if (!entry) return;
    this.AddCacheChildUI(entry.card, entry.card.View.NAME, this.view.summonLayout, (card) => {
      card.updateView(entry.kind);
      card.node.name = entry.name;
      card.node.siblingIndex = index;
      card.playTween();
      // The timer starts when this card has come, not when it was asked for, so a slow one delays
      // the rest. After index 2 the list has no entry and the chain ends.
      this.scheduleOnce(() => this.deal(index + 1), CARD_PAUSE);
    });
  }
}

export class ProxySummon extends proxyOf({
  view: SummonView,
  controller: SummonController,
  prefab: "uiprefab/SummonView",
  close: "destroyRelease",
}) {}
