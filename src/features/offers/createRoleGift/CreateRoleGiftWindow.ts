import {
  Button,
  DataCache,
  LayerType,
  models,
  PropItemController,
  proxyOf,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import type {} from "./CreateRoleGiftModel.ts";

export class CreateRoleGiftView extends viewOf("CreateRoleGiftView", {
  BtnMask: Button,
  listView: VirtualList,
  sureButton: Button,
}) {}

/** There is no way out but to take the gift. */
export class CreateRoleGiftController extends UIController<CreateRoleGiftView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "claim");
    this.tap("sureButton", "claim");
    const items = DataCache.tables.TbGlobalParam.getDataList()[0]?.playerPromptGiftBag ?? [];
    this.fillList("listView", items, PropItemController, (cell, item) => cell.onSetData(item, undefined, true));
  }

  claim(): void {
    models.CreateRoleGiftModel.onReceiveGiftReq();
    this.Close();
  }
}

export class ProxyCreateRoleGift extends proxyOf({
  view: CreateRoleGiftView,
  controller: CreateRoleGiftController,
  prefab: "uiprefab/CreateRoleGiftView",
  layer: LayerType.PopUp,
  close: "destroyRelease",
}) {}
