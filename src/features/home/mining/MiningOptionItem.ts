import { AdProfitEnum as Ad } from "../../../config/enums.ts";
import { HomeMiningOptEnum as Tool } from "../../../config/openEnums.ts";
import { type TouchEvent, TouchType } from "../../../engine/input/TouchEvent.ts";
import { AdBtnController } from "../../../game/common/ads/AdButton.ts";
import {
  Button,
  GameEvent,
  Label,
  models,
  Node,
  ResHelper,
  Sprite,
  UIController,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import "./MiningItem.ts";

const AD_SLOTS = {
  [Tool.DIG]: Ad.HOME_MINING_SHOVEL,
  [Tool.BOMB]: Ad.HOME_MINING_BOMB,
  [Tool.DRILL]: Ad.HOME_MINING_DRILL,
};

export class MiningOptionItem extends viewOf("MiningOptionItem", {
  optionItem: Node,
  clickBtn: Button,
  select: Node,
  iconSprite: Sprite,
  countLabel: Label,
  forbidNode: Node,
  adBtn: Node,
  lackingSprite: Sprite,
}) {}

/** A tool, to be selected or dragged onto a cell. When none is left, an ad is offered in its place. */
export class MiningOptionItemController extends UIController<MiningOptionItem> {
  static override readonly View = MiningOptionItem;

  private readonly model = models.MiningModel;
  private tool = Tool.DIG;
  private isDragged = false;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { node } = this.view.clickBtn;
    for (const type of Object.values(TouchType)) {
      node.on(type, this.onTouch, this);
      this.onDispose(() => node.off(type, this.onTouch, this));
    }
    this.hear(GameEvent.BackpackDataUpdate, this.updateView);
    this.hear(GameEvent.HomeMiningChangeOption, this.updateView);
    this.hear(GameEvent.HomeMiningShowPropRange, (_event, { isCanUse }) => {
      this.view.forbidNode.active = this.isDragged && !isCanUse;
    });
  }

  initData(tool: Tool): void {
    this.tool = tool;
    this.nested("adBtn", AdBtnController).onInitView(AD_SLOTS[tool]);
    this.setPicture("lackingSprite", ResHelper.getHomeMiningIconPath(`icon_${tool}`));
    this.setDragged(false);
    this.updateView();
  }

  private updateView(): void {
    const { view } = this;
    const count = this.model.getOptionItemCountById(this.tool);
    view.optionItem.active = count > 0;
    view.adBtn.active = view.lackingSprite.node.active = count <= 0;
    view.countLabel.string = `${count}`;
    view.select.active = this.model.option === this.tool;
  }

  private setDragged(isDragged: boolean): void {
    this.isDragged = isDragged;
    this.setPicture("iconSprite", ResHelper.getHomeMiningIconPath(`icon_${isDragged ? "t" : ""}${this.tool}`));
    this.view.iconSprite.node.setPosition(0, 0);
    this.view.forbidNode.active = false;
  }

  private onTouch({ type, touch, lifted }: TouchEvent): void {
    // At every event: a late effect of the last operation selects the dig tool, also in the middle of a drag.
    if ((type !== TouchType.cancel || lifted) && this.model.option !== this.tool) this.model.option = this.tool;
    if (type === TouchType.start) return this.setDragged(true);
    if (type === TouchType.move) {
      const { x, y } = this.view.clickBtn.node.transform!.toLocal(touch);
      this.view.iconSprite.node.setPosition(x, y);
      return vemo.message.dispatchEvent(GameEvent.HomeMiningOptionItemMove, touch);
    }
    this.setDragged(false);
    vemo.message.dispatchEvent(GameEvent.HomeMiningShowPropRange, { itemDatas: [], isCanUse: false });
    if (type === TouchType.cancel && lifted) vemo.message.dispatchEvent(GameEvent.HomeMiningUseProp, touch);
  }
}
