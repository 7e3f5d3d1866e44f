import type { SoulComposite } from "../../../config/records/souls.ts";
import { Button, Label, models, Node, Sprite, texts, UIController, viewOf } from "../../../game/kit.ts";
import { soulPicture } from "../souls.ts";

export class SoulComposeItem extends viewOf("SoulComposeItem", {
  setBtn: Button,
  nameLabel: Label,
  soulSprite: Sprite,
  equipped: Node,
  soulNeedSprite1: Sprite,
  equipped1: Node,
  soulNeedSprite2: Sprite,
  equipped2: Node,
}) {}

/** A set: the fused soul and the two that go into it. Who wears the fused one wears all three. */
export class SoulComposeItemController extends UIController<SoulComposeItem> {
  static override readonly View = SoulComposeItem;

  onInitView({ name, soulIds: [fused, first, second] }: SoulComposite): void {
    const { view } = this;
    const model = models.SoulModel;
    view.nameLabel.string = texts.get(name);
    this.setPicture("soulSprite", soulPicture(fused));
    this.setPicture("soulNeedSprite1", soulPicture(first));
    this.setPicture("soulNeedSprite2", soulPicture(second));
    view.equipped.active = model.checkWearByCfg(fused);
    view.equipped1.active = view.equipped.active || model.checkWearByCfg(first);
    view.equipped2.active = view.equipped.active || model.checkWearByCfg(second);
  }
}

export class SoulComposeItem2 extends viewOf("SoulComposeItem2", { typeBtn: Button, nameLabel: Label, chosen: Node }) {}

/** A set's name, in the list from which a fusion is chosen. */
export class SoulComposeItem2Controller extends UIController<SoulComposeItem2> {
  static override readonly View = SoulComposeItem2;

  onInitView({ name }: SoulComposite, isChosen: boolean): void {
    this.view.nameLabel.string = texts.get(name);
    this.view.chosen.active = isChosen;
  }
}
