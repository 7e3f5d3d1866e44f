/*
 * Lets the player look through the worn souls slot by slot, see the selected one on the hero's
 * figure, and ask the model to show it or stop showing it. The arrows go through turnTo and taps
 * on the list go to select, which moves the mark and, for a filled slot, redraws name, figure and
 * buttons. The fields slot and soul carry the selection between these calls.
 */
import { putHero } from "../../battle/view/figure/putHero.ts";
import { AppearanceHelper } from "../../game/common/looks/AppearanceHelper.ts";
import {
  Button,
  DataCache,
  GameEvent,
  Label,
  models,
  Node,
  proxyOf,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../game/kit.ts";
import { SoulInlayItemController } from "./cells/SoulInlayItem.ts";
import { type SoulElement, soulRow } from "./souls.ts";

export class SoulDisplay extends viewOf("SoulDisplay", {
  blockBg: Node,
  closeBtn: Button,
  roleSpine: Node,
  nameLabel: Label,
  leftBtn: Button,
  rightBtn: Button,
  showButton: Button,
  unShowButton: Button,
  positionListView: VirtualList,
}) {}

/** The hero tries on his worn souls; one of them may be shown to everybody. */
export class SoulDisplayController extends UIController<SoulDisplay> {
  private readonly model = models.SoulModel;
  private readonly slots = DataCache.tables.TbSoulUnlock.getDataList().map(({ id }) => id);
  private slot = 0;
  /** Stays while an empty slot is marked. */
  private soul: SoulElement | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const showButtons = this.ifOpen(() => this.showButtons());
    this.tap("closeBtn", "Close");
    this.tap("leftBtn", () => this.turnTo(this.previous()));
    this.tap("rightBtn", () => this.turnTo(this.next()));
    this.tap("showButton", () => this.soul && this.model.onSoulShowReq(this.soul.id, showButtons));
    this.tap("unShowButton", () => this.model.onSoulUnShowReq(showButtons));
    this.hear(GameEvent.CaughtUp, () => this.turnTo());
    // The slot starts at 0, so next() gives the first worn soul; without one it gives undefined,
    // and the default parameter of turnTo selects the current slot again.
    this.turnTo(this.next());
  }

  private previous(): number | undefined {
    // Relies on the table listing its ids in ascending order: with 1, 3 and 4 filled and 4
    // selected, this gives 3.
    return this.slots.findLast((slot) => slot < this.slot && this.model.soulAt(slot));
  }
  private next(): number | undefined {
    return this.slots.find((slot) => slot > this.slot && this.model.soulAt(slot));
  }

  private turnTo(slot = this.slot): void {
    this.select(slot);
    this.view.leftBtn.node.active = this.previous() !== undefined;
    this.view.rightBtn.node.active = this.next() !== undefined;
  }

  private select(slot: number): void {
    this.slot = slot;
    this.fillList(
      "positionListView",
      this.slots,
      SoulInlayItemController,
      (cell, each) => cell.onInitView(each, each === slot),
      {
        onTap: (tapped) => this.model.isSlotOpen(tapped) && this.select(tapped),
      },
    );
    const soul = this.model.soulAt(slot);
    // Returning here leaves name, figure and buttons in agreement with the soul that is kept.
    if (!soul) return;
    this.soul = soul;
    this.view.nameLabel.string = texts.get(soulRow(soul.cfgId)?.name ?? 0);
    this.showButtons();
    // The figure takes the config id, not the soul's own id; standing last, it replaces any soulId
    // from the player's figure.
    putHero(this, this.view.roleSpine, { ...AppearanceHelper.getPlayerFigureInfo(), soulId: soul.cfgId });
  }

  private showButtons(): void {
    const isShown = this.soul?.id === this.model.soulInfo?.soulShowId;
    this.view.showButton.node.active = !isShown;
    this.view.unShowButton.node.active = isShown;
  }
}

export class ProxySoulDisplay extends proxyOf({
  view: SoulDisplay,
  controller: SoulDisplayController,
  prefab: "uiprefab/SoulDisplay",
}) {}
