import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { CopyTypeEnum } from "../../../config/openEnums.ts";
import type { CopyType } from "../../../config/records/copies.ts";
import { touches } from "../../../engine/input/touches.ts";
import type { CellClass } from "../../../framework/mvc/UIController.ts";
import { VPoolManager } from "../../../framework/pools/VPoolManager.ts";
import { addSubTab, subTabFields } from "../../../game/common/subTabs.ts";
import {
  DataCache,
  DateHelper,
  Label,
  LayerType,
  models,
  Node,
  proxyOf,
  texts,
  UIController,
  type VToggle,
  viewOf,
} from "../../../game/kit.ts";
import { tabRedKey } from "../CopyModel.ts";
import { CopyItemExpect, CopyItemExpectController } from "./CopyCard.ts";
import { CopyItem, CopyItemController, CopySoulItem, CopySoulItemController } from "./CopyItem.ts";
import { CopyItem6, CopyItem6Controller } from "./CopyItem6.ts";

export class CopyView extends viewOf("CopyView", { timeLabel: Label, itemContent: Node, ...subTabFields }) {}

type Card = UIController & { initData?(row: CopyType): void; playTween(): void };

const ownCards: { readonly [type: number]: CellClass<Card> } = {
  [CopyTypeEnum.MULTI_BOSS]: CopyItem6Controller,
  [CopyTypeEnum.SOULTOWER]: CopySoulItemController,
};

/** The copies, a tab for each group and a card for each type. */
export class CopyController extends UIController<CopyView> {
  private readonly tabs = new Map<number, VToggle>();
  /** The tab whose cards are still coming. */
  private building: number | undefined;
  /** Those of the page that have arrived, at their places. */
  private cards: Card[] = [];
  /** To be called when the first page is being built. */
  private begun = (): void => {};

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.begun = this.expectContent();
    this.countToMidnight();
  }

  /** Without a type the first tab is chosen. */
  initData(copyType?: CopyTypeEnum): void {
    this.askUntilAnswered(() => models.CopyModel.infoReq(this.ifOpen(() => this.updateView(copyType))));
  }

  override OnDispose(): void {
    super.OnDispose();
    if (models.CopyModel.isFought) BattleManager.instance.ContinueTollgate_LONG();
    models.CopyModel.isFought = false;
  }

  private countToMidnight(): void {
    this.showCountdown("timeLabel", DateHelper.getNextDayZeroTime(), { onEnd: () => this.countToMidnight() });
  }

  private updateView(copyType?: CopyTypeEnum): void {
    const names = models.CopyModel.copyTypeTabList;
    for (const name of names) {
      if (this.tabs.has(name)) continue;
      const toggle = addSubTab(this, texts.get(name), () => this.onTab(name));
      this.redMark(toggle.node.getChildByName("Node@redDot")!, tabRedKey(name));
      this.tabs.set(name, toggle);
    }
    this.tabs.get(DataCache.tables.TbCopyType.get(copyType ?? 0)?.tabName ?? names[0] ?? 0)?.select();
    this.begun();
  }

  /** A page that is being built keeps its tab. */
  private onTab(name: number): void {
    if (this.building === undefined) this.selectPage(name);
    else if (name !== this.building) this.tabs.get(this.building)?.select();
  }

  /** A card a frame, so that they slide in one after another. */
  selectPage(tabName: number): void {
    const rows = DataCache.tables.TbCopyType.getDataList()
      .filter((row) => row.tabName === tabName && (row.disable || row.id !== CopyTypeEnum.MAGIC_NET))
      .sort((a, b) => a.sort - b.sort);
    const addFrom = (index: number): void => {
      this.building = index <= rows.length ? tabName : undefined;
      if (this.building === undefined) return;
      this.addCard(rows[index], index);
      this.scheduleOnce(() => addFrom(index + 1), 0);
    };
    this.DisposeCacheChildUIUnder(this.view.itemContent);
    this.cards = [];
    addFrom(0);
  }

  /**
   * A page ends with a placeholder, and has one for each type that is switched off. A card whose prefab has to be loaded
   * again arrives late, and still takes its place.
   */
  private addCard(row: CopyType | undefined, index: number): void {
    const kind: CellClass<Card> =
      row && !row.disable ? (ownCards[row.id] ?? CopyItemController) : CopyItemExpectController;
    this.AddCacheChildUI(kind, kind.View.NAME, this.view.itemContent, (card) => {
      this.cards[index] = card;
      card.node.siblingIndex = this.cards.filter((_card, place) => place < index).length;
      if (row) card.initData?.(row);
      card.playTween();
    });
  }
}

export class ProxyCopy extends proxyOf({
  view: CopyView,
  controller: CopyController,
  prefab: "uiprefab/CopyView",
  layer: LayerType.UILower,
}) {
  static readonly preLoadPrefabs = [CopyItem, CopyItem6, CopySoulItem, CopyItemExpect].map(({ NAME }) => NAME);

  /** With the cards at hand, they come in the order in which they are asked for. */
  static PreLoadPrefabs(onDone: () => void): void {
    let left = ProxyCopy.preLoadPrefabs.length;
    for (const name of ProxyCopy.preLoadPrefabs) {
      VPoolManager.instance.cache(`uiprefab/${name}`, 1, () => --left === 0 && onDone());
    }
  }

  static OpenAsync_copyType(copyType?: CopyTypeEnum): Promise<CopyController> {
    return ProxyCopy.OpenAsync((list) => {
      const fill = list.ifOpen(() => list.initData(copyType));
      ProxyCopy.PreLoadPrefabs(touches.carry(fill));
    });
  }
}
