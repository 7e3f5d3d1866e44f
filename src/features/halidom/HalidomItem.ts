import type { Halidom } from "../../config/records/relics.ts";
import { Label, models, Node, ResHelper, Sprite, UIController, viewOf } from "../../game/kit.ts";

const PLAIN_QUALITY = 1;

export class HalidomItem extends viewOf("HalidomItem", {
  borderSprite: Sprite,
  jiahao: Node,
  iconSprite: Sprite,
  lock: Node,
  lvLabel: Label,
  equipped: Node,
  redNode: Node,
  chosen: Node,
}) {}

/** One relic, or one slot of a plan. Its owner hears the taps. */
export class HalidomItemController extends UIController<HalidomItem> {
  static override readonly View = HalidomItem;

  /** The relic shown; for an empty slot, the owned one that could fill it. */
  halidomCfg: Halidom | undefined;

  /** In a list: grey until it is found, and red whenever it could be strengthened. */
  onInitView(relic: Halidom): void {
    const model = models.HalidomModel;
    this.draw(relic, relic);
    this.view.iconSprite.grayscale = this.view.borderSprite.grayscale = !model.owns(relic.id);
    this.view.redNode.active = model.checkStrengthen(relic, model.getHalidomLv(relic.id));
  }

  /** A slot of the shown plan. */
  showSlot(held: Halidom | undefined, position: number): void {
    const model = models.HalidomModel;
    const relic = held ?? model.checkHalidomPositionOpen(position) ?? undefined;
    this.draw(held, relic);
    this.view.redNode.active = held
      ? model.checkStrengthen(held, model.getHalidomLv(held.id), true)
      : model.checkEquip(relic);
  }

  setEquipped(isEquipped: boolean): void {
    this.view.equipped.active = isEquipped;
  }

  setChosen(isChosen: boolean): void {
    this.view.chosen.active = isChosen;
  }

  private draw(shown: Halidom | undefined, meant: Halidom | undefined): void {
    const { view } = this;
    const model = models.HalidomModel;
    this.halidomCfg = meant;
    this.setPicture("borderSprite", ResHelper.getHalidomBorderPath(meant?.quality ?? PLAIN_QUALITY));
    this.setPicture("iconSprite", shown && ResHelper.getHalidomPath(shown.icon));
    view.lvLabel.string = shown && model.owns(shown.id) ? `Lv.${model.getHalidomLv(shown.id)}` : "";
    view.jiahao.active = !shown && !!meant;
    view.lock.active = !meant;
  }
}
