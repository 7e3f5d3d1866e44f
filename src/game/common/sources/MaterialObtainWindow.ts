/*
 * Lists the places where one item can be got and leads the player to the one that is tapped. The
 * window filters the item's source ids to the open ones, fills a row for each and hands it a
 * callback into itself. A row looks up its own config record for text and picture and gives that
 * record back on a tap, while closing and travelling are left to the window.
 */
import { gameParts } from "../../../boot/gameParts.ts";
import { DataCache } from "../../../config/DataCache.ts";
import type { ObtainSource } from "../../../config/records/system.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { Label } from "../../../engine/text/Label.ts";
import { Button } from "../../../engine/widgets/Button.ts";
import { VirtualList } from "../../../engine/widgets/VirtualList.ts";
import { ResHelper } from "../../../framework/assets/ResHelper.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { UITweenType } from "../../../framework/mvc/BaseController.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import { proxyOf } from "../../../framework/window/proxyOf.ts";
import { PropItemController } from "../PropItem.ts";
import { isSourceOpen } from "./isSourceOpen.ts";

const FARM_SHOP = "HomeFarmShopView";

export class MaterialListItem extends viewOf("MaterialListItem", {
  IconSprite: Sprite,
  gotoButton: Button,
  descLabel: Label,
  recommendFlag: Node,
}) {}

export class MaterialListItemController extends UIController<MaterialListItem> {
  static override readonly View = MaterialListItem;
  obtainSourceCfg: ObtainSource | undefined;
  callBack: ((source: ObtainSource | undefined) => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Both fields are read at the tap, not here, so a row that is filled again answers for its
    // latest source.
    this.tap("gotoButton", () => this.callBack?.(this.obtainSourceCfg));
  }

  /**
   * An id without a record still passes `isSourceOpen` and can arrive here. The row then has an
   * empty text and no recommendation, and its tap reports undefined.
   */
  onInitView(sourceId: number, callBack: (source: ObtainSource | undefined) => void): void {
    const source = DataCache.tables.TbObtainSource.get(sourceId);
    this.obtainSourceCfg = source;
    this.callBack = callBack;
    this.view.descLabel.string = source ? texts.get(source.descId) : "";
    this.view.recommendFlag.active = source?.recommend ?? false;
    this.setPicture("IconSprite", source && ResHelper.getFunctionPreviewIconPath(source.icon));
  }
}

export class MaterialObtainView extends viewOf("MaterialObtainView", {
  blockBg: Node,
  propItem: Node,
  nameLabel: Label,
  materialListView: VirtualList,
  closeBtn: Button,
}) {}

/** Where an item is to be had, of the places that the player has opened. */
export class MaterialObtainController extends UIController<MaterialObtainView> {
  materialList: number[] = [];

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("closeBtn", "Close");
    this.tap("blockBg", "Close");
  }

  onInitView(itemId: number): void {
    const item = DataCache.tables.TbGeneralItem.get(itemId);
    // Filtering keeps the order of the config and makes a new array, so the record's own list
    // stays as it was. An unknown item gives an empty list.
    this.materialList = item?.obtainSourceIds.filter(isSourceOpen) ?? [];
    this.fillList("materialListView", this.materialList, MaterialListItemController, (row, sourceId) =>
      row.onInitView(sourceId, (source) => this.goTo(source)),
    );
    this.nested("propItem", PropItemController).onSetData({ itemId, itemCount: 0 });
    this.view.nameLabel.string = item ? texts.get(item.nameId) : "";
  }

  private goTo(source: ObtainSource | undefined): void {
    // Closing comes first, so this window is gone before the next place opens. For a source
    // without a record, that is all a tap does.
    this.Close();
    if (!source) return;
    // Without a view row the target is undefined, and the source goes to the guide like other
    // places.
    const target = DataCache.tables.TbViewConfig.get(source.viewConfigId)?.jumpToName;
    // That shop is a tab of the farm, which hears this only while it is open.
    if (target === FARM_SHOP) vemo.message.dispatchEvent(GameEvent.HomeFarmOpenShopView);
    else gameParts.GuideManager?.instance.onGoto(source.id);
  }
}

export class ProxyMaterialObtain extends proxyOf({
  view: MaterialObtainView,
  controller: MaterialObtainController,
  prefab: "uiprefab/MaterialObtainView",
  tween: UITweenType.scale,
}) {}
