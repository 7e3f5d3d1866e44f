/*
 * Draws the soul slots and, below them, either the list of sets or the souls of one set. The field
 * composeId says which, and onInlay alone writes it, whether the change comes from a set, the back
 * button or an empty slot. Model events run onInitView again, which redraws both halves and keeps
 * the chosen set. A filled slot opens the popup of its soul instead.
 */
import { ProxyTips2 } from "../../framework/dialogs/Tips2.ts";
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
} from "../../game/kit.ts";
import { ProxySoulPreview } from "./catalogue/SoulPreviewWindow.ts";
import { SoulComposeItemController } from "./cells/SoulComposeItem.ts";
import { SoulInlayItemController } from "./cells/SoulInlayItem.ts";
import { SoulItemController } from "./cells/SoulItem.ts";
import { ProxySoulDisplay } from "./SoulDisplayWindow.ts";
import { openOwnedSoul } from "./SoulInfoTipsWindow.ts";
import { ProxySoulProperty } from "./SoulPropertyWindow.ts";
import { highestFirst, isPending, type SoulEntry, soulRow } from "./souls.ts";

const RULES = 900001404;

export class SoulInlay extends viewOf("SoulInlay", {
  positionListView: VirtualList,
  composeListView: VirtualList,
  InlayNode: Node,
  soulTypeLabel: Label,
  inlayListView: VirtualList,
  noSoul: Node,
  backBtn: Button,
  displayBtn: Button,
  previewBtn: Button,
  attributeBtn: Button,
  tipBtn: Button,
}) {}

/** The hero's slots; below them the sets, or the souls of one set. */
export class SoulInlayController extends UIController<SoulInlay> {
  static override readonly View = SoulInlay;
  private readonly model = models.SoulModel;
  /** The set whose souls are listed; none while the sets are. */
  private composeId: number | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("backBtn", () => this.onInlay(undefined));
    this.tap("displayBtn", () => ProxySoulDisplay.Open());
    this.tap("previewBtn", () => ProxySoulPreview.Open());
    this.tap("attributeBtn", () => ProxySoulProperty.Open());
    this.tap("tipBtn", () => ProxyTips2.OpenRules(RULES));
    // Both events are needed: wearing or taking off sends this one, while upgrades, fusions and
    // new records send SoulInfoUpdate.
    this.hear(GameEvent.SoulWearChange, this.onInitView);
    this.hear(GameEvent.SoulInfoUpdate, this.onInitView);
  }

  onInitView(): void {
    const slots = DataCache.tables.TbSoulUnlock.getDataList();
    this.fillList("positionListView", slots, SoulInlayItemController, (cell, { id }) => cell.onInitView(id), {
      onTap: ({ id }) => this.onSlot(id),
    });
    this.onInlay(this.composeId);
  }

  private onSlot(slot: number): void {
    if (!this.model.isSlotOpen(slot)) return;
    const worn = this.model.soulAt(slot);
    if (worn) openOwnedSoul(worn);
    else this.onInlay(this.model.getSoulComposeId());
  }

  private onInlay(composeId: number | undefined): void {
    const { view } = this;
    const { TbSoulComposite } = DataCache.tables;
    // Compared before the field is overwritten. A redraw of the same set keeps the scroll
    // position, and another set starts at the top.
    if (composeId !== this.composeId) view.inlayListView.scrollTo(0);
    this.composeId = composeId;
    view.InlayNode.active = composeId !== undefined;
    view.composeListView.node.active = composeId === undefined;
    if (composeId === undefined) {
      const sets = TbSoulComposite.getDataList();
      return this.fillList("composeListView", sets, SoulComposeItemController, (cell, set) => cell.onInitView(set), {
        onTap: ({ id }) => this.onInlay(id),
      });
    }
    const set = TbSoulComposite.get(composeId);
    const entries = set ? this.entriesOf(set.mutualType) : [];
    if (set) view.soulTypeLabel.string = texts.get(set.name);
    view.noSoul.active = entries.length === 0;
    this.fillList("inlayListView", entries, SoulItemController, (cell, entry) =>
      cell.onInitView(entry, { onTap: openOwnedSoul }),
    );
  }

  private entriesOf(types: readonly number[]): SoulEntry[] {
    // The filter makes a new array, so sorting it leaves the model's own list in its order. With
    // types 2 and 3, a soul of type 3 stays and one of type 5 drops out.
    const souls = this.model.souls
      .filter((soul) => !isPending(soul) && types.includes(soulRow(soul.cfgId)?.soulType ?? 0))
      .sort(highestFirst);
    // The gifts come first and aren't filtered by type, so they appear whichever set is open.
    return [...this.model.getSoulOptionalGiftIds(), ...souls.map((soulElement) => ({ soulElement }))];
  }
}
