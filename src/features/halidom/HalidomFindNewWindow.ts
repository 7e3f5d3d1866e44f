/*
 * Shows a found relic with its picture and description until a tap on the background closes it.
 * The opener hands over the relic's id through onInitView, which looks the row up in the table.
 */
import {
  DataCache,
  Label,
  Node,
  proxyOf,
  ResHelper,
  Sprite,
  UIController,
  UITweenType,
  viewOf,
} from "../../game/kit.ts";
import { describe } from "./relics.ts";

export class HalidomFindNew extends viewOf("HalidomFindNew", { blockBg: Node, halidomIcon: Sprite, descLab: Label }) {}

/** The relic that was just found. */
export class HalidomFindNewController extends UIController<HalidomFindNew> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
  }

  onInitView(relicId: number): void {
    const relic = DataCache.tables.TbHalidom.get(relicId);
    // An id without a row, such as the 0 that the model reports when nothing new was found, leaves
    // the view as it is.
    if (!relic) return;
    this.view.descLab.string = describe(relic);
    this.setPicture("halidomIcon", ResHelper.getHalidomPath(relic.icon));
  }
}

export class ProxyHalidomFindNew extends proxyOf({
  view: HalidomFindNew,
  controller: HalidomFindNewController,
  prefab: "uiprefab/HalidomFindNew",
  tween: UITweenType.scale,
  isOutcome: true,
}) {}
