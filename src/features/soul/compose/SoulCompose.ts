/*
 * Runs the fusing page: the player picks a set, puts two of its souls into the pair and sends them
 * off. The chosen set lives here, while the chosen pair lives in the model, where the tips of the
 * souls change it. The page hears of such changes by events and redraws pair and list from the
 * model. The answer to a fusion opens the result window, as does a choice still open when the page
 * is shown.
 */
import type { SoulComposite } from "../../../config/records/souls.ts";
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import {
  Button,
  DataCache,
  GameEvent,
  Label,
  models,
  Node,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { SoulComposeItem2Controller } from "../cells/SoulComposeItem.ts";
import { SoulInlayItemController } from "../cells/SoulInlayItem.ts";
import { SoulItemController } from "../cells/SoulItem.ts";
import { explainSoul, openOwnedSoul } from "../SoulInfoTipsWindow.ts";
import { isPending, type SoulElement, SoulTipType, sampleSoul, soulOf } from "../souls.ts";
import { ProxySoulComposeResult } from "./SoulComposeResultWindow.ts";

const RULES = 900001429;
const tipType = SoulTipType.Compose;

const openResult = (soul: SoulElement): void => ProxySoulComposeResult.Open((result) => result.onInitView(soul));

export class SoulCompose extends viewOf("SoulCompose", {
  soulItem: Node,
  soulInlayItem1: Node,
  soulInlayItem2: Node,
  typeListView: VirtualList,
  soulListView: VirtualList,
  composeButton: Button,
  descLabel: Label,
  noSoul: Node,
  tipBtn: Button,
}) {}

/** Two souls of a set become its fused soul. They enter and leave the pair by the buttons of their tips. */
export class SoulComposeController extends UIController<SoulCompose> {
  static override readonly View = SoulCompose;
  private readonly model = models.SoulModel;
  private readonly sets = DataCache.tables.TbSoulComposite.getDataList();
  private set: SoulComposite | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("composeButton", () => this.onCompose());
    this.tap("tipBtn", () => ProxyTips2.OpenRules(RULES));
    this.hear(GameEvent.SoulComposeSelectChange, this.draw);
    this.hear(GameEvent.SoulWearChange, this.draw);
    // New records may replace or remove the chosen souls, so the pair is emptied instead of kept.
    this.hear(GameEvent.SoulInfoUpdate, () => this.model.clearComposeSelect());
  }

  /** A choice that the player has left open is put before him again. */
  onInitView(): void {
    // The last open soul in the model's list is taken if there are several.
    const pending = this.model.souls.findLast(isPending);
    // findIndex gives -1 when nothing is pending or no set matches, and the maximum turns that
    // into the first set.
    const index = Math.max(
      0,
      this.sets.findIndex(({ id }) => id === pending?.cfgId),
    );
    // With an empty table there is no set to select, and the page stays without one.
    const set = this.sets[index];
    if (set) this.select(set);
    this.view.typeListView.scrollTo(index);
    if (pending) openResult(pending);
  }

  /**
   * Called again for each tap on a set. The whole list of names is refilled because both the old
   * and the new set change their mark.
   */
  private select(set: SoulComposite): void {
    this.set = set;
    this.fillList(
      "typeListView",
      this.sets,
      SoulComposeItem2Controller,
      (cell, each) => cell.onInitView(each, each === set),
      {
        onTap: (tapped) => this.select(tapped),
      },
    );
    this.view.descLabel.string = texts.get(set.desc);
    this.nested("soulItem", SoulItemController).onInitView(
      { soulElement: sampleSoul(set.soulIds[0]) },
      { showQuality: true, onTap: explainSoul, tipType },
    );
    // Stands after the set is stored, because a redraw filters the souls by it. Nothing here calls
    // draw directly: it hangs on the two events heard above.
    this.model.clearComposeSelect();
  }

  private draw(): void {
    const { model } = this;
    // Opens a tip for a soul that is in the pair or could join it. Other taps, such as one on an
    // empty half, end here without a word.
    const onTap = (soul: SoulElement | undefined): void => {
      if (soul && (model.checkComposeSelect(soul) || model.checkComposeCanSelect(soul))) openOwnedSoul(soul, tipType);
    };
    const [first, second] = model.getComposeSelect();
    this.nested("soulInlayItem1", SoulInlayItemController).onComposeView(first, () => onTap(first));
    this.nested("soulInlayItem2", SoulInlayItemController).onComposeView(second, () => onTap(second));

    // A set's ids include the fused soul itself, so owned copies of it are listed beside the two
    // parts. Before a set is selected no soul passes.
    const souls = model.souls.filter(({ cfgId }) => this.set?.soulIds.includes(cfgId));
    // Gifts stand before souls, and they alone are enough to keep the empty notice away.
    const entries = [...model.getSoulOptionalGiftIds(), ...souls.map((soulElement) => ({ soulElement }))];
    this.view.noSoul.active = entries.length === 0;
    this.fillList("soulListView", entries, SoulItemController, (cell, entry) =>
      cell.onInitView(entry, { onTap, tipType }),
    );
  }

  private onCompose(): void {
    const [first, second] = this.model.getComposeSelect();
    // Both halves and a set are required; with one soul in the pair the button does nothing.
    if (!first || !second || !this.set) return;
    this.model.onSoulComposeReq(
      first.id,
      second.id,
      this.set.id,
      this.ifOpen(({ elementResult }) => elementResult && openResult(soulOf(elementResult))),
    );
  }
}
