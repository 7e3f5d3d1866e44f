/*
 * Draws the upgrade tab for normal wings. Two choices held by the controller drive it and do not
 * depend on each other: the wing being looked at and the property being raised. Browsing redraws
 * the wing half, and picking a property redraws the numbers. A change reported by the model
 * redraws both halves and keeps the two choices.
 */
import { BattlePropertyType } from "../../../config/enums.ts";
import type { Back } from "../../../config/records/backs.ts";
import { putWing } from "../../../game/common/gear/putWing.ts";
import {
  Button,
  DataCache,
  GameEvent,
  Label,
  models,
  Node,
  RedDef,
  Sprite,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { UpgradePage, type UpgradeStep, upgradeFields } from "../shared/UpgradePage.ts";
import { MAX_LEVEL, percent, propertyName } from "../shared/wording.ts";

const FROM_LEVEL = 900025304;

export class WingUpgradeItem extends viewOf("WingUpgradeItem", {
  iconSprite: Sprite,
  select: Node,
  clickBtn: Button,
}) {}

export class WingUpgradeItemController extends UIController<WingUpgradeItem> {
  static override readonly View = WingUpgradeItem;

  onInitView(propertyType: number, isSelected: boolean): void {
    this.setPicture("iconSprite", `uiatlas/atlas_wing/icon_wing_prop_${propertyType}`);
    this.view.select.active = isSelected;
  }
}

export class WingUpgrade extends viewOf("WingUpgrade", {
  ...upgradeFields,
  leftBtn: Button,
  rightBtn: Button,
  spineContent: Node,
  unLockLabel: Label,
  attr1NameLabel: Label,
  currAttr1Label: Label,
  nextAttr1Label: Label,
  wingLvLabel: Label,
  listView: VirtualList,
}) {}

/** Raises one property at a time, and browses the normal wings that the lowest of them unlocks. */
export class WingUpgradeController extends UpgradePage<WingUpgrade> {
  static override readonly View = WingUpgrade;
  static readonly ViewPath = "wing/WingUpgrade";

  protected readonly redKey = RedDef.Red_Back_Strengthen;
  private wingShowIndex = 0;
  /**
   * The page opens on this property. A tap in the list changes it, and step, pay and
   * updateProperty follow it.
   */
  private propertyId: number = BattlePropertyType.ATK;

  private get wingShowCfg(): Back | undefined {
    return models.WingModel.backNormalCfg[this.wingShowIndex];
  }

  /**
   * Paid and cost belong to the level the property stands at now. A property without an entry in
   * the wing info counts as level 0 with nothing paid, and a level without a table row leaves the
   * cost undefined.
   */
  protected get step(): UpgradeStep {
    const model = models.WingModel;
    const { level = 0, progress = 0 } = model.wingInfo?.upgradeInfoMap?.get(this.propertyId) ?? {};
    return { level, paid: progress, cost: model.getUpgradeItemCfgByLv(this.propertyId, level)?.upgradeItem };
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("leftBtn", () => this.browse(-1));
    this.tap("rightBtn", () => this.browse(1));
    this.tap("wearButton", () => this.wingShowCfg && models.WingModel.onBackWearReq(this.wingShowCfg.id));
    this.tap("unWearButton", () => this.wingShowCfg && models.WingModel.onBackCancelWearReq(this.wingShowCfg.id));
    // Wearing, taking off and upgrading only send requests here. The page shows their result once
    // the model reports it by one of these events.
    for (const event of [GameEvent.BackInfoUpgrade, GameEvent.BackChange]) this.hear(event, () => this.onInitView());
    this.onInitView();
  }

  onInitView(): void {
    this.onWingInfo();
    this.updateProperty();
  }

  /**
   * The item id is left out of the request, which names just the property and the count.
   */
  protected pay(_itemId: number, count: number): void {
    models.WingModel.onBackUpgradeReq(this.propertyId, count);
  }

  private browse(step: number): void {
    // There is no wrapping here, unlike on the senior page: a step to index -1 or past the last
    // wing finds no row and changes nothing.
    if (!models.WingModel.backNormalCfg[this.wingShowIndex + step]) return;
    this.wingShowIndex += step;
    this.onWingInfo();
  }

  private onWingInfo(): void {
    const { view, wingShowCfg: wing } = this;
    const model = models.WingModel;
    if (!wing) return;
    view.nameLabel.string = texts.get(wing.nameId);
    view.leftBtn.node.active = this.wingShowIndex > 0;
    view.rightBtn.node.active = this.wingShowIndex < model.backNormalCfg.length - 1;
    putWing(this, view.spineContent, wing);
    const isUnlocked = model.checkNormalUnlock(wing.id);
    // A locked wing names the level that opens it, for example "2级解锁", and an unlocked one clears
    // the text left by the wing shown before.
    view.unLockLabel.string = isUnlocked ? "" : texts.fill(FROM_LEVEL, wing.unlockLevel);
    this.showWearing({ isUnlocked, isWorn: model.wornId === wing.id });
  }

  private updateProperty(): void {
    const { view, propertyId } = this;
    const { TbBackUpgrade } = DataCache.tables;
    const { level } = this.step;
    // At level 2 this reads rows 2 and 3. A missing current row shows as 0 percent, and a missing
    // next row means that the top is reached, so a text stands in for the number.
    const [current, next] = [level, level + 1].map((at) => models.WingModel.getUpgradeItemCfgByLv(propertyId, at));
    view.attr1NameLabel.string = `${propertyName(current?.property.t ?? propertyId)}:`;
    view.currAttr1Label.string = percent(current?.property.v ?? 0);
    view.nextAttr1Label.string = next ? percent(next.property.v) : texts.get(MAX_LEVEL);
    view.wingLvLabel.string = `${level}/${TbBackUpgrade.getDataList().length}`;
    this.showStep();
    // The keys of the first upgrade row decide which properties are listed; without that row the
    // list is empty. A tap comes back through select and refills the list, which moves the mark.
    this.fillList(
      "listView",
      [...(TbBackUpgrade.get(1)?.item.keys() ?? [])],
      WingUpgradeItemController,
      (cell, type) => cell.onInitView(type, type === propertyId),
      { onTap: (type) => this.select(type) },
    );
  }

  private select(propertyType: number): void {
    this.propertyId = propertyType;
    this.updateProperty();
  }
}
