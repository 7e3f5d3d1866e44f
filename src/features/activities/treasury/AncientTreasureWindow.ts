/*
 * Holds the treasury's two editions and their shop as tabs of one window. `addPage` ties each
 * toggle to its content node and page; an edition's data is requested before its page is shown,
 * and the page is updated on selection. Callers pick the starting tab with `openFunctionByOpenId`.
 * The time left belongs to the selected tab.
 */
import type { CellClass } from "../../../framework/mvc/UIController.ts";
import { showTimeLeft } from "../../../game/common/offers/showTimeLeft.ts";
import {
  Button,
  FunctionOpenEnum as Feature,
  FunctionManager,
  GeneralItemId,
  Label,
  models,
  Node,
  proxyOf,
  showCurrencies,
  UIController,
  VToggle,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import { AncientTreasureGiftController } from "./AncientTreasureGiftPage.ts";
import { AncientTreasureEpicController, AncientTreasureSupremeController } from "./TreasuryDrawPage.ts";
import type { TreasuryEdition } from "./TreasuryEdition.ts";

export class AncientTreasureView extends viewOf("AncientTreasureView", {
  layoutTime: Node,
  timeLabel: Label,
  epicContentNode: Node,
  supremeContentNode: Node,
  giftContentNode: Node,
  exitBtn: Button,
  epicToggle: VToggle,
  supremeToggle: VToggle,
  giftToggle: VToggle,
  currencyLayout: Node,
}) {}

type TabName = "epic" | "supreme" | "gift";
type Page = CellClass<UIController & { UpdateView(): void }>;

/**
 * Besides mapping function ids to tabs, this is the list that `keepChosen` searches, so a tab
 * missing here would count as not selected.
 */
const tabOf: Partial<Record<Feature, TabName>> = {
  [Feature.ANCIENT_TREASURY_LOCAL]: "epic",
  [Feature.ANCIENT_TREASURY_WHOLE]: "supreme",
  [Feature.ANCIENT_GIFT]: "gift",
};

/** The two editions and their shop. It stays open when an edition ends. */
export class AncientTreasureController extends UIController<AncientTreasureView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("exitBtn", "Close");
    this.addPage("epic", AncientTreasureEpicController, models.AncientTreasureEpicModel);
    this.addPage("supreme", AncientTreasureSupremeController, models.AncientTreasureSupremeModel);
    this.addPage("gift", AncientTreasureGiftController);
    showCurrencies(this, "currencyLayout", [GeneralItemId.TREASURE_HUNT_ORDER]);
  }

  /**
   * An id that isn't open, or that has no tab, is only logged and leaves the selection alone.
   */
  openFunctionByOpenId(id: Feature): void {
    vemo.log.logView(`打开远古宝库：${id}`);
    if (!FunctionManager.instance.checkFunctionOpen(id)) return vemo.log.logView(`功能暂未开放：${id}`);
    const tab = tabOf[id];
    if (!tab) return vemo.log.logView(`openId暂未支持: ${id}`);
    this.inNextFrame(() => this.selectTab(`${tab}Toggle`));
  }

  private addPage(name: TabName, page: Page, edition?: TreasuryEdition): void {
    const toggle = this.view[`${name}Toggle`];
    const endTime = edition?.endTime;
    // An edition's toggle shows only if it is open when the window registers its events. The shop
    // has no edition, so its toggle always shows.
    toggle.node.active = edition?.isOpen() ?? true;
    this.addTab(toggle, {
      node: `${name}ContentNode`,
      page,
      // The page waits for the edition's answer, so that it isn't drawn from old data; the shop
      // shows at once.
      prepare: (show) => (edition ? edition.infoReq(show) : show()),
      onSelect: (shown) => shown.UpdateView(),
    });
    // Switching on shows that tab's time; switching off checks that some tab is still chosen.
    this.whenToggled(toggle, (isSelected) => (isSelected ? this.showTime(endTime) : this.keepChosen(toggle)));
  }

  /** The group makes no choice of its own, and so lets a second tap switch a tab off: that chooses it anew. */
  private keepChosen(last: VToggle): void {
    // If another toggle is checked, this was an ordinary change of tabs and nothing is to be done.
    if (!Object.values(tabOf).some((name) => this.view[`${name}Toggle`].isChecked)) this.selectTab(last);
  }

  private showTime(endTime: bigint | undefined): void {
    // The shop has no end time, so the whole time row disappears on its tab.
    this.view.layoutTime.active = endTime !== undefined;
    if (endTime !== undefined) showTimeLeft(this, "timeLabel", { endTime });
  }
}

export class ProxyAncientTreasure extends proxyOf({
  view: AncientTreasureView,
  controller: AncientTreasureController,
  prefab: "uiprefab/activity/AncientTreasureView",
  close: "destroyRelease",
}) {}
