/*
 * Draws a place for one soul in two settings that share the border, lock, plus sign and picture.
 * As a slot of the hero it reads the model by slot number; as half of a fusion it gets its soul
 * and its tap from the caller.
 */
import { Button, Label, models, Node, ResHelper, Sprite, UIController, viewOf } from "../../../game/kit.ts";
import { type SoulElement, soulPicture, soulRow } from "../souls.ts";

export class SoulInlayItem extends viewOf("SoulInlayItem", {
  slotBtn: Button,
  borderSprite: Sprite,
  lockSprite: Node,
  addSprite: Node,
  soulSprite: Sprite,
  lvLabel: Label,
  selectedSprite: Node,
  redNode: Node,
}) {}

/** A place for one soul: a slot of the hero, or one half of a fusion. */
export class SoulInlayItemController extends UIController<SoulInlayItem> {
  static override readonly View = SoulInlayItem;
  /**
   * Set by onComposeView alone, so a tap on a hero's slot does nothing through this handler.
   */
  private callBack: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("slotBtn", () => this.callBack?.());
  }

  onInitView(slot: number, selected = false): void {
    const model = models.SoulModel;
    const isOpen = model.isSlotOpen(slot);
    const soul = isOpen ? model.soulAt(slot) : undefined;
    this.draw(soul, isOpen);
    this.view.lvLabel.string = soul ? `Lv.${soul.level}` : "";
    // Lit for an open, empty slot while the model names a fusion; 0 stands for none.
    this.view.redNode.active = isOpen && !soul && model.getSoulComposeId() !== 0;
    this.view.selectedSprite.active = selected;
  }

  onComposeView(soul: SoulElement | undefined, onTap: () => void): void {
    this.callBack = onTap;
    this.draw(soul, true);
  }

  private draw(soul: SoulElement | undefined, isOpen: boolean): void {
    const { view } = this;
    view.slotBtn.interactable = isOpen;
    view.lockSprite.active = !isOpen;
    view.addSprite.active = isOpen && !soul;
    // A closed slot takes border 0, an open one without a soul border 1, and a filled one the
    // border of its soul's quality.
    this.setPicture("borderSprite", ResHelper.getSoulBorderPath(isOpen ? (soulRow(soul?.cfgId)?.quality ?? 1) : 0));
    this.setPicture("soulSprite", soulPicture(soul?.cfgId));
  }
}
