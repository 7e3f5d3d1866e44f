/*
 * Switches one content area between three ways of finding somebody to capture: the search, the
 * friends and the ranking. The window itself holds no data and sends no request. Each tab is a
 * controller of its own that loads its list when it is put into contentBg.
 */
import type { CellClass } from "../../../../framework/mvc/UIController.ts";
import { Button, Node, proxyOf, Toggle, UIController, viewOf } from "../../../../game/kit.ts";
import {
  HomeSlaveSearchSlaveDetailController,
  HomeSlaveSearchSlaveFriendController,
  HomeSlaveSearchSlaveRankController,
} from "./searchTabs.ts";

export class HomeSlaveSearchSlaveView extends viewOf("HomeSlaveSearchSlaveView", {
  contentBg: Node,
  searchToggle: Toggle,
  friendToggle: Toggle,
  rankToggle: Toggle,
  closeBtn: Button,
}) {}

/** Where retainers are looked for. Each tap on a tab makes it anew, and so asks the server again. */
export class HomeSlaveSearchSlaveController extends UIController<HomeSlaveSearchSlaveView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The tab's class is handed over, not an instance, so nothing of a tab left earlier is carried
    // into the new one.
    const show = (tab: CellClass<UIController>): void => this.putPage("contentBg", tab);
    this.tap("closeBtn", "Close");
    this.tap("searchToggle", () => show(HomeSlaveSearchSlaveDetailController));
    this.tap("friendToggle", () => show(HomeSlaveSearchSlaveFriendController));
    this.tap("rankToggle", () => show(HomeSlaveSearchSlaveRankController));
    // The search is the tab to start with, and its request goes out without a tap.
    show(HomeSlaveSearchSlaveDetailController);
  }
}

export class ProxyHomeSlaveSearchSlave extends proxyOf({
  view: HomeSlaveSearchSlaveView,
  controller: HomeSlaveSearchSlaveController,
  prefab: "uiprefab/HomeSlaveSearchSlaveView",
}) {}
