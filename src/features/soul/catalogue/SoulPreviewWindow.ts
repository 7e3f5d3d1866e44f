/*
 * Shows the whole soul table grouped by quality, each soul as a wide card with its picture and its
 * properties at level 1. The window finds the qualities, the shared foldable group finds the souls
 * of each, and the card fills one attribute line per property formula. It reads tables alone, so
 * what the player owns plays no part.
 */
import type { Soul } from "../../../config/records/souls.ts";
import { ScrollView } from "../../../engine/widgets/ScrollView.ts";
import {
  Button,
  DataCache,
  Label,
  Node,
  proxyOf,
  Sprite,
  say,
  texts,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import { SoulAttrItemController } from "../cells/SoulAttrItem.ts";
import { soulPicture } from "../souls.ts";
import { SoulPreviewItemController } from "./SoulInfoItem.ts";

export class SoulPreviewTypeItem extends viewOf("SoulPreviewTypeItem", {
  nameLabel: Label,
  soulSprite: Sprite,
  attLayout: Node,
}) {}

export class SoulPreviewTypeItemController extends UIController<SoulPreviewTypeItem> {
  static override readonly View = SoulPreviewTypeItem;

  onInitView({ id, name, propertyFormula }: Soul): void {
    this.view.nameLabel.string = `${texts.get(name)} ${say("LV.%s", 1)}`;
    this.setPicture("soulSprite", soulPicture(id));
    // The level given here must match the one written beside the name. With currentOnly the column
    // for the next level stays hidden.
    this.fillChildren("attLayout", propertyFormula, SoulAttrItemController, (cell, formula) =>
      cell.onInitView(formula, 1, { currentOnly: true }),
    );
  }
}

export class SoulPreview extends viewOf("SoulPreview", {
  blockBg: Node,
  closeBtn: Button,
  soulScrollView: ScrollView,
}) {}

/** Every soul that there is, with its properties at level 1. */
export class SoulPreviewController extends UIController<SoulPreview> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
    this.tap("closeBtn", "Close");
    // A Set keeps the order of first appearance, so groups follow the table and are not sorted:
    // qualities 2, 1, 2, 3 give the groups 2, 1, 3. The first of them starts open.
    const qualities = [...new Set(DataCache.tables.TbSoul.getDataList().map(({ quality }) => quality))];
    this.fillChildren(
      this.view.soulScrollView.content!,
      qualities,
      SoulPreviewItemController,
      (group, quality, index) =>
        group.onInitView({ quality, isOpen: index === 0 }, SoulPreviewTypeItemController, (card, soul) =>
          card.onInitView(soul),
        ),
    );
  }
}

export class ProxySoulPreview extends proxyOf({
  view: SoulPreview,
  controller: SoulPreviewController,
  prefab: "uiprefab/SoulPreview",
}) {}
