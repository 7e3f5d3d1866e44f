/*
 * Shows the chance of each quality at one summon level and lets the player page through the
 * levels. The kind comes from a shared model, which the card sets before it opens the window. Both
 * arrows and the opening go through showLevel, which stores the level and redraws everything.
 */
import {
  Button,
  Color,
  DataCache,
  Label,
  models,
  Node,
  proxyOf,
  Sprite,
  say,
  texts,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import { levelTableOf } from "../summonKinds.ts";

export class ShopSummonTipItem extends viewOf("ShopSummonTipItem", {
  qualitySprite: Sprite,
  qualityLabel: Label,
  rateLabel: Label,
}) {}

/** The chance of one quality. */
export class ShopSummonTipItemController extends UIController<ShopSummonTipItem> {
  static override readonly View = ShopSummonTipItem;

  /** The rate is in 1/10000. */
  show(quality: number, rate: number): void {
    const { qualityLabel, rateLabel } = this.view;
    const grade = DataCache.tables.TbQualityResource.get(quality);
    this.setPicture("qualitySprite", `uiatlas/atlas_equipment/bg_boxlv_${quality}`);
    // Dividing by 100 turns ten-thousandths into per cent: a rate of 2500 reads "25.0000%".
    rateLabel.string = `${(rate / 100).toFixed(4)}%`;
    // A quality without a row still gets its picture and rate, but name and colours stay as they
    // were.
    if (!grade) return;
    qualityLabel.string = texts.get(grade.nameId);
    qualityLabel.color = rateLabel.color = Color.hex(grade.colour);
  }
}

export class ShopSummonTipView extends viewOf("ShopSummonTipView", {
  closeBtn: Button,
  levelLabel: Label,
  leftBtn: Button,
  rightBtn: Button,
  contentNode: Node,
}) {}

/** The chances at each summon level, from the player's own on. */
export class ShopSummonTipController extends UIController<ShopSummonTipView> {
  private readonly model = models.ShopSummonTipModel;
  private level = 1;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("closeBtn", "Close");
    this.tap("leftBtn", () => this.showLevel(this.level - 1));
    this.tap("rightBtn", () => this.showLevel(this.level + 1));
    this.showLevel(models.SummonModel.progressOf(this.model.type).level);
  }

  private showLevel(level: number): void {
    const { view } = this;
    const table = levelTableOf(this.model.type);
    // A level that the table lacks gives an empty list, and every row then shows a chance of 0.
    const rates = table.get(level)?.qualityRate ?? [];
    this.level = level;
    view.levelLabel.string = say("Level.%s", level);
    // Hiding the arrows is what keeps the level in range, as showLevel sets no bounds itself. The
    // right end relies on levels being numbered from 1 without gaps: in a table of ten, the arrow
    // goes at level 10.
    view.leftBtn.node.active = level > 1;
    view.rightBtn.node.active = level < table.getDataList().length;
    // The rates count by their place in the list, whatever quality they name.
    this.fillChildren("contentNode", this.model.itemCount, ShopSummonTipItemController, (row, index) =>
      row.show(index + 1, rates[index]?.rate ?? 0),
    );
  }
}

export class ProxyShopSummonTip extends proxyOf({
  view: ShopSummonTipView,
  controller: ShopSummonTipController,
  prefab: "uiprefab/ShopSummonTipView",
}) {}
