/*
 * Runs a trial window for item cells, currency counters and reward windows. Registration builds
 * one list of sample items from the general item table, and the cells, the prize row and the
 * reward buttons all draw on it, so it must be filled before any of them is used. The reward
 * buttons pass copies of its entries to the shared windows, while the gain button pushes a new
 * balance through the login model. The unknown item at the end of the list appears in the list
 * widget but is never handed out as a reward.
 */
import { gameParts } from "../../boot/gameParts.ts";
import { DataCache } from "../../config/DataCache.ts";
import { GeneralItemId } from "../../config/enums.ts";
import { ProxyLanguage } from "../../framework/dialogs/Language.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { borrow } from "../../framework/slots/slots.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import { ProxyCommonReward } from "../../game/common/CommonReward.ts";
import { Currency2Item, Currency2ItemController, CurrencyItemController } from "../../game/common/CurrencyItem.ts";
import { itemOpeners } from "../../game/common/itemOpeners.ts";
import { ItemTraceEnum } from "../../game/common/itemTrace.ts";
import { PropItemController } from "../../game/common/PropItem.ts";
import { PropItemTreasureItemController } from "../../game/common/PropItemTreasureItem.ts";
import { ProxyRewards } from "../../game/common/Rewards.ts";
import type { RewardEntry } from "../../game/common/RewardWindow.ts";
import { ItemsView } from "./ItemsView.ts";

/**
 * How many items one quality may contribute.
 */
const MOST = 3;
const UNKNOWN_ITEM = 999_999;
/**
 * Pairs of limit and won, in the order in which the prize cells unpack them.
 */
const prizes = [
  [5, 2],
  [5, 5],
  [0, 7],
] as const;
/**
 * Dealt out by index and repeated: with seven counts, item 7 gets 1 again.
 */
const counts = [1, 25, 9999, 12_345, 1_280_000, 98_765_432, 2_000_000_000];

/** Cells of every quality, counters, and the windows that show items. */
export class ItemsController extends UIController<ItemsView> {
  /**
   * Empty until registration. Its last entry is the unknown item, a position on which `take`
   * relies.
   */
  private items: RewardEntry[] = [];

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("oneBtn", "showOne");
    this.tap("fewBtn", "showFew");
    this.tap("manyBtn", "showMany");
    this.tap("prizeBtn", "showPrize");
    this.tap("previewBtn", "preview");
    this.tap("notYetBtn", "previewLater");
    this.tap("gainBtn", "gain");
    this.tap("languageBtn", "openLanguage");
    // Without a game no source leads anywhere.
    this.onDispose(borrow(gameParts, { GuideManager: undefined }));
    this.items = [...someOfEachQuality(), UNKNOWN_ITEM].map((itemId, index) => ({
      itemId,
      itemCount: counts[index % counts.length]!,
    }));
    this.fillList("items", this.items, PropItemController, (cell, item, index) => {
      cell.onSetData(item, null, true);
      if (index === 0) cell.addEff();
    });
    // The three prize cells show items 9, 10 and 11, so the list needs at least twelve entries.
    this.fillChildren("prizes", prizes, PropItemTreasureItemController, (cell, [limit, won], index) => {
      cell.onSetData(this.items[index + 9]!, limit, won);
      cell.setLightActive(index === 0);
    });
    this.showCurrencies();
  }

  showOne(): void {
    this.reward(1);
  }
  showFew(): void {
    this.reward(5);
  }
  showMany(): void {
    this.reward(18);
  }
  showPrize(): void {
    const slots = DataCache.tables.TbLuckyGachaponReward.getDataList().filter(({ plan }) => plan === 1);
    const traceId = ItemTraceEnum.LUCKY_GACHAPON_DRAW;
    // Slots without a reward are dropped before the cut, so ten real rewards are shown if the plan
    // has that many.
    ProxyRewards.Show(slots.flatMap(({ reward }) => (reward ? [{ ...reward, traceId }] : [])).slice(0, 10));
  }
  preview(): void {
    ProxyCommonReward.Open((window) => window.updateView(this.take(3), this.word(1), true));
  }
  previewLater(): void {
    ProxyCommonReward.Open((window) => window.updateView(this.take(7), this.word(1), false));
  }
  gain(): void {
    const { LoginModel } = ModelManager.instance;
    // The push carries new totals, not gains: a balance of 12,345 is sent as 13,845. The balance
    // is read at each tap, so repeated taps add up.
    const newData = new Map(
      [GeneralItemId.COIN, GeneralItemId.DIAMOND].map((id) => [id, LoginModel.getBackItemById(id) + 1500n]),
    );
    LoginModel.onBackpackDataPush({ newData, tip: true, traceId: ItemTraceEnum.GM });
  }
  openLanguage(): void {
    ProxyLanguage.Open();
  }

  private showCurrencies(): void {
    const { coins, diamonds, currencies } = this.view;
    const coinCell = coins.addComponent(CurrencyItemController);
    // The node named `diamonds` carries the challenge item's counter; diamonds themselves are
    // shown in `currencies`.
    const ticketCell = diamonds.addComponent(CurrencyItemController);
    // These cells are added to nodes directly, so their setup and disposal are done by hand here,
    // and setup comes before an item id is set.
    for (const cell of [coinCell, ticketCell]) {
      cell.Setup();
      this.onDispose(() => cell.Dispose());
    }
    coinCell.setItemID(GeneralItemId.COIN, true);
    ticketCell.setItemID(GeneralItemId.CHALLENGE, true, true);
    ticketCell.setNumLimit(60);
    for (const itemId of [GeneralItemId.DIAMOND, GeneralItemId.STAR_DIAMOND]) {
      this.AddCacheChildUI(Currency2ItemController, Currency2Item.NAME, currencies, (cell) =>
        cell.setItemID(itemId, true),
      );
    }
  }

  private reward(count: number): void {
    const traceId = ItemTraceEnum.GM;
    // Each entry is copied to add the trace id, because `take` returns the list's own objects,
    // sometimes the same one more than once.
    ProxyRewards.Open((window) => window.onRewards(this.take(count).map((item) => ({ ...item, traceId }))));
  }
  private take(count: number): RewardEntry[] {
    // Wraps round before the last entry, which keeps the unknown item out. With ten entries nine
    // are in use, so a count of 18 gives each of them twice.
    return Array.from({ length: count }, (_, index) => this.items[index % (this.items.length - 1)]!);
  }
  private word(itemId: number): string {
    // The id must have a row in the table, since a missing one would throw here.
    return LocalizationManager.instance.get(DataCache.tables.TbGeneralItem.get(itemId)!.nameId);
  }
}

/** The first items of each quality, plain ones first. */
function someOfEachQuality(): number[] {
  // Maps a quality to its ids in table order. Once a quality holds three, later rows of it are
  // passed over.
  const found = new Map<number, number[]>();
  for (const { id, quality, useLogic } of DataCache.tables.TbGeneralItem.getDataList()) {
    // A feature's own window needs a game behind it.
    if (useLogic && itemOpeners[useLogic.logic]) continue;
    const ids = found.get(quality) ?? [];
    found.set(quality, ids);
    if (ids.length < MOST) ids.push(id);
  }
  // The map keeps the order in which qualities were met, so it is sorted by quality: rows met as
  // 3, 1, 2 come out as 1, 2, 3.
  return [...found].sort(([a], [b]) => a - b).flatMap(([, ids]) => ids);
}

export class ProxyItems extends proxyOf({
  view: ItemsView,
  controller: ItemsController,
  prefab: "uiprefab/ItemsView",
  layer: LayerType.UILower,
}) {}
