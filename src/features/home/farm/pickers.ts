/*
 * Lets the player choose a seed or a fertilizer for one land and sends it off. A proxy opens the
 * window, and the controller's initData sets the land and the rows before it calls select, which
 * writes the choice into the model and redraws the cells. The sure button reads that choice back,
 * checks the stock and sends the request, and the window closes with the answer. Pushes about the
 * backpack run through select too, so a reward from an ad becomes usable at once.
 */
import { HomeFarmItemTypeEnum as Kind } from "../../../config/openEnums.ts";
import type { HomeFarmItem } from "../../../config/records/farm.ts";
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { AdBtnController } from "../../../game/common/ads/AdButton.ts";
import {
  Button,
  DataCache,
  DateHelper,
  GameEvent,
  Label,
  models,
  Node,
  PlayerHelper,
  PropItemController,
  proxyOf,
  say,
  TipsManager,
  texts,
  UIController,
  UITweenType,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import { growRemaining } from "./lands.ts";

/**
 * The first three of the kind in the table's order, which is also the order in which a default is
 * looked for.
 */
const offered = (kind: Kind): HomeFarmItem[] =>
  DataCache.tables.TbHomeFarmItem.getDataList()
    .filter(({ type }) => type === kind)
    .slice(0, 3);
const inStock = ({ itemId }: HomeFarmItem): boolean => PlayerHelper.checkEnough(itemId);

export class HomeFarmUsePropItem extends viewOf("HomeFarmUsePropItem", {
  itemBg: Node,
  propItem: Node,
  selectLightNode: Node,
  nameLabel: Label,
  bgBtn: Button,
  adBtn: Node,
}) {}

/** A seed or fertilizer to choose, or the ad that brings it when there is none. */
class HomeFarmUsePropItemController extends UIController<HomeFarmUsePropItem> {
  static override readonly View = HomeFarmUsePropItem;
  private onSelect: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Looks up onSelect at the time of the tap, so a cell that is filled again calls its newest
    // callback.
    this.tap("bgBtn", () => this.onSelect?.());
  }

  initData(row: HomeFarmItem, isSelected: boolean, onSelect: () => void): void {
    const { view } = this;
    const { itemId, adProfitId } = row;
    this.onSelect = onSelect;
    // The icon gets the callback as well, so a tap on it selects just like one on the background.
    this.nested("propItem", PropItemController).onSetData(
      { itemId, itemCount: PlayerHelper.getBackItemById(itemId) },
      onSelect,
    );
    view.nameLabel.string = texts.get(DataCache.tables.TbGeneralItem.get(itemId)?.nameId ?? 0);
    view.selectLightNode.active = isSelected;
    // The ad needs both a profit id and an empty stock. It takes the place of itemBg, so exactly
    // one of the two is shown.
    view.adBtn.active = adProfitId > 0 && !inStock(row);
    view.itemBg.active = !view.adBtn.active;
    if (view.adBtn.active) this.nested("adBtn", AdBtnController).onInitView(adProfitId);
  }
}

const pickerFields = { blockBg: Node, sureButton: Button, itemLayout: Node } as const;

/** Chooses what goes onto a land. The choice is kept in the model, and outlasts the window. */
abstract class FarmPicker<V extends BaseView & BoundFields<typeof pickerFields>> extends UIController<V> {
  protected readonly model = models.HomeFarmModel;
  protected landId = 0;
  protected rows: readonly HomeFarmItem[] = [];
  /**
   * Names the model's field that holds the choice, so seeds and fertilizers are remembered apart.
   */
  protected abstract readonly choice: "selectSeedId" | "selectFertilizerId";
  protected abstract onSureButtonHandler(): void;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.view.blockBg, () => this.Close());
    this.tap(this.view.sureButton, () => this.onSureButtonHandler());
    this.hear(GameEvent.BackpackDataUpdate, (_event, push) => {
      // The battle's coins keep coming, and mustn't undo the count that the player has chosen.
      if (push && !this.rows.some(({ itemId }) => push.newData?.has(itemId))) return;
      // An ad may have brought the first.
      this.select(this.selected && inStock(this.selected) ? this.selected : this.rows.find(inStock));
    });
  }

  /** Nothing when the kept choice isn't among the rows shown. */
  protected get selected(): HomeFarmItem | undefined {
    return this.rows.find(({ itemId }) => itemId === this.model[this.choice]);
  }

  /**
   * Without a row the kept choice stays as it is, but the cells are still redrawn, as their counts
   * may have changed.
   */
  protected select(row: HomeFarmItem | undefined): void {
    if (row) this.model[this.choice] = row.itemId;
    this.updateView();
  }

  protected updateView(): void {
    // Comparing by identity works because selected is found in the same rows.
    this.fillChildren(this.view.itemLayout, this.rows, HomeFarmUsePropItemController, (cell, row) =>
      cell.initData(row, row === this.selected, () => this.select(row)),
    );
  }
}

export class HomeFarmUseSeedView extends viewOf("HomeFarmUseSeedView", pickerFields) {}

export class HomeFarmUseSeedController extends FarmPicker<HomeFarmUseSeedView> {
  protected readonly choice = "selectSeedId";

  initData(landId: number): void {
    this.landId = landId;
    this.rows = offered(Kind.SEED);
    // Opening prefers the first seed in stock. A seed chosen earlier is shown only when there is
    // none of any.
    this.select(this.rows.find(inStock));
  }

  protected onSureButtonHandler(): void {
    const seed = this.selected;
    if (!seed || !inStock(seed)) return TipsManager.toast(say("种子数量不足"));
    // Closes with the answer and not with the tap.
    this.model.homeFarmPlantReq(
      this.landId,
      seed.id,
      this.ifOpen(() => this.Close()),
    );
  }
}

export class HomeFarmUseFertilizerView extends viewOf("HomeFarmUseFertilizerView", {
  ...pickerFields,
  numLabel: Label,
  addBtn1: Button,
  addBtn10: Button,
  subBtn1: Button,
  subBtn10: Button,
  descLabel: Label,
}) {}

export class HomeFarmUseFertilizerController extends FarmPicker<HomeFarmUseFertilizerView> {
  protected readonly choice = "selectFertilizerId";
  private nMax = 1;
  private count = 1;
  private onUsed: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Steps may overshoot in both directions, as onUseCount brings them back into range.
    for (const step of [1, 10] as const) {
      this.tap(`addBtn${step}`, () => this.onUseCount(this.count + step));
      this.tap(`subBtn${step}`, () => this.onUseCount(this.count - step));
    }
  }

  initData(landId: number, onUsed: () => void): void {
    this.landId = landId;
    this.onUsed = onUsed;
    // At home only the kinds for the own farm are offered, on a visit only those for another's.
    this.rows = offered(Kind.FERTILIZER).filter(({ targetOther }) => targetOther === !!this.model.visited);
    // With nothing in stock the kept choice is taken if it is among the rows, and otherwise the
    // last row.
    this.select(this.rows.find(inStock) ?? this.selected ?? this.rows.at(-1));
  }

  /**
   * The table's value is in minutes. Without a choice this is 0, so updateView returns before
   * dividing by it.
   */
  private get secondsEach(): number {
    return 60 * (this.selected?.fertilizerSpeedUp ?? 0);
  }

  /** Offers as many as ripen the crop, if the player has them. */
  protected override updateView(): void {
    super.updateView();
    const land = this.model.shownLand(this.landId);
    if (!land || !this.selected) return;
    // Rounded up, so that the last piece covers the rest. With 14 minutes left and 5 minutes each,
    // 840 / 300 = 2.8 gives 3, and a player who has 2 is offered 2.
    const needed = Math.ceil(growRemaining(land) / 1000 / this.secondsEach);
    this.nMax = Math.min(needed, PlayerHelper.countOf(this.selected.itemId));
    // Each redraw puts the count back to the maximum, which is why the base class skips pushes
    // that don't concern its rows.
    this.onUseCount(this.nMax);
  }

  private onUseCount(wanted: number): void {
    // The lower bound is applied last and wins, even when nMax is 0 or less. With nMax at 3, 13
    // becomes 3 and -7 becomes 1. A count of 1 with no stock is stopped by the sure button.
    this.count = Math.max(1, Math.min(wanted, this.nMax));
    this.view.numLabel.string = `${this.count}`;
    this.view.descLabel.string = DateHelper.secondsFormatHoursOrMinutes(this.secondsEach * this.count);
  }

  protected onSureButtonHandler(): void {
    // Taken at the tap, so the request carries the count that was shown then.
    const { selected, model, landId, count } = this;
    if (!selected || !inStock(selected)) return TipsManager.toast(say("数量不足"));
    // onUsed runs before the window closes. The sound and the event stand outside this callback,
    // as they concern more than the window.
    const close = this.ifOpen(() => {
      this.onUsed?.();
      this.Close();
    });
    model.homeFarmFertilizeReq({ farmPlayerId: model.shownOwnerId, landId, farmItemId: selected.id, count }, () => {
      vemo.audio.playOneShoot("audio/sound/sound_shaSha");
      close();
      vemo.message.dispatchEvent(GameEvent.HomeFarmUpdateExtInfo);
    });
  }
}

export class ProxyHomeFarmUseSeed extends proxyOf({
  view: HomeFarmUseSeedView,
  controller: HomeFarmUseSeedController,
  prefab: "uiprefab/HomeFarmUseSeedView",
  tween: UITweenType.scale,
}) {}
export class ProxyHomeFarmUseFertilizer extends proxyOf({
  view: HomeFarmUseFertilizerView,
  controller: HomeFarmUseFertilizerController,
  prefab: "uiprefab/HomeFarmUseFertilizerView",
  tween: UITweenType.scale,
}) {}
