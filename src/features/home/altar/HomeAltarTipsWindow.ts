import {
  Button,
  DataCache,
  Label,
  models,
  Node,
  proxyOf,
  ResHelper,
  Sprite,
  say,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { QUALITIES } from "./HomeAltarModel.ts";

export class HomeAltarTipsItem extends viewOf("HomeAltarTipsItem", {
  qualitySprite: Sprite,
  curPropertyLabel: Label,
  jiantouNode: Node,
  nextPropertyLabel: Label,
}) {}

export class HomeAltarTipsItemController extends UIController<HomeAltarTipsItem> {
  static override readonly View = HomeAltarTipsItem;

  initData(quality: number, isTopLevel: boolean): void {
    const { view } = this;
    const model = models.HomeAltarModel;
    const rateAt = (level: number): string => `${(model.getRateByLevelAndQuality(level, quality) / 100).toFixed(2)}%`;
    this.setPicture("qualitySprite", ResHelper.getAtlarQualityAtlasPath(quality));
    view.curPropertyLabel.string = rateAt(model.level);
    view.nextPropertyLabel.string = rateAt(model.level + 1);
    view.jiantouNode.active = view.nextPropertyLabel.node.active = !isTopLevel;
  }
}

export class HomeAltarTipsView extends viewOf("HomeAltarTipsView", {
  maskBg: Button,
  closeBtn: Button,
  curLevel: Label,
  jiantouNode: Node,
  nextLevel: Label,
  itemList: VirtualList,
}) {}

/** The odds of each quality, at this level and the next. */
export class HomeAltarTipsController extends UIController<HomeAltarTipsView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view } = this;
    const { level } = models.HomeAltarModel;
    const isTopLevel = level >= DataCache.tables.TbHomeAltarGrade.getDataList().length;
    this.tap("maskBg", "Close");
    this.tap("closeBtn", "Close");
    view.curLevel.string = isTopLevel ? say("已满级") : say("当前等级：%s", level);
    view.nextLevel.string = say("下一等级：%s", level + 1);
    view.jiantouNode.active = view.nextLevel.node.active = !isTopLevel;
    this.fillList("itemList", QUALITIES, HomeAltarTipsItemController, (row, index) =>
      row.initData(index + 1, isTopLevel),
    );
  }
}

export class ProxyHomeAltarTips extends proxyOf({
  view: HomeAltarTipsView,
  controller: HomeAltarTipsController,
  prefab: "uiprefab/HomeAltarTipsView",
}) {}
