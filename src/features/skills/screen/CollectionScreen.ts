/*
 * Runs the page that both collections share: the plan's slots, the list of items, the one-key
 * buttons, the plan drop-down and the choosing of a slot. A subclass supplies the side and the two
 * cell classes, and everything else reads the model through that side. Setup fills the page once;
 * later, model events and backpack updates refresh the labels and buttons, while the cells look
 * after themselves. The active state of maskBtn is the screen's sign that a slot is being chosen,
 * and it is cleared together with the model's recordSelectId.
 */
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import type { CellClass } from "../../../framework/mvc/UIController.ts";
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { jumpOpeners } from "../../../game/guide/jumpOpeners.ts";
import {
  Button,
  FunctionManager,
  GameEvent,
  Label,
  models,
  Node,
  say,
  TipsManager,
  texts,
  UIController,
  VButton,
  VirtualList,
} from "../../../game/kit.ts";
import { renamePlan, sharePlan, showComposed, switchPlan } from "../collection/actions.ts";
import { PLAN_IDS, SLOT_COUNT } from "../collection/CollectionModel.ts";
import type { PlanTitleItemController } from "../plans/PlanTitleItem.ts";
import type { CollectionItemController } from "./CollectionItem.ts";
import { ProxyStrengthenRewards } from "./StrengthenRewardsWindow.ts";
import type { ButtonKind, Side } from "./sides.ts";

const TOTAL_BONUS = 900002813;

/**
 * The numbered names must end in the numbers of PLAN_IDS, because the drop-down builds its keys
 * from them, such as dd_nameLabel_2 for plan 2.
 */
export const screenFields = <B extends ButtonKind>(button: B) => ({
  tipsBtn: button,
  putOnOneKeyBtn: button,
  red_put: Node,
  strengthenOneKeyBtn: button,
  red_strength: Node,
  composeOneKeyBtn: button,
  red_compose: Node,
  listView: VirtualList,
  maskBtn: Button,
  planTitleContent: Node,
  changeNameBtn: Button,
  PlantDropdownBtn_VButton: VButton,
  idLabel: Label,
  CurPlantName: Label,
  shareBtn: Button,
  planAttrLabel: Label,
  JumpToSummon: Button,
  dropDownContent: Node,
  DropDownContentblockNode: Node,
  PlantDropdownItem_1: Node,
  PlantDropdownItem_2: Node,
  PlantDropdownItem_3: Node,
  dd_selectSprite_1: Node,
  dd_selectSprite_2: Node,
  dd_selectSprite_3: Node,
  dd_nameLabel_1: Label,
  dd_nameLabel_2: Label,
  dd_nameLabel_3: Label,
});

type ScreenView = BaseView & BoundFields<ReturnType<typeof screenFields<ButtonKind>>>;

/**
 * A whole collection under its current plan. The plan that is shown is always the model's current one, so a switch that
 * the server refuses leaves nothing to undo.
 */
export abstract class CollectionScreen<V extends ScreenView> extends UIController<V> {
  protected abstract readonly side: Side;
  protected abstract readonly ListCell: CellClass<CollectionItemController>;
  protected abstract readonly SlotCell: CellClass<PlanTitleItemController>;

  override Setup(): void {
    super.Setup();
    this.initView();
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view } = this;
    const { model } = this.side;
    const { events, dots } = model.twin;
    // The mask node itself is the flag, so there is no second field to keep in step with it.
    const isSelecting = (): boolean => view.maskBtn.node.active;

    this.tapAtRest(view.tipsBtn, () => this.showRules());
    // A negative indexMax means that no slot can be filled yet, so the player is told about the
    // lock of the first slot and no request goes out.
    this.tapAtRest(view.putOnOneKeyBtn, () => (model.indexMax < 0 ? model.showLockToast(1) : model.putOnOneKeyReq()));
    this.tapAtRest(view.strengthenOneKeyBtn, () => this.strengthenAll());
    this.tapAtRest(view.composeOneKeyBtn, () => model.composeOneKeyReq(showComposed));
    this.tapAtRest(view.maskBtn, () => this.endSelection());
    // While a slot is being chosen isSelecting() is true, and the || stops there, so neither
    // renaming nor the drop-down can start in the middle of a choice.
    this.tap(view.changeNameBtn, () => isSelecting() || renamePlan(model, model.currPlan));
    this.tap(view.PlantDropdownBtn_VButton, () => isSelecting() || this.openDropDown());
    this.tap(view.DropDownContentblockNode, () => this.closeDropDown());
    this.tap(view.shareBtn, sharePlan);
    this.tap(view.JumpToSummon, () => this.jumpToSummon());
    for (const planId of PLAN_IDS) {
      this.tap(view[`PlantDropdownItem_${planId}`], () => {
        // The drop-down closes without waiting for the answer. The labels change when the switched
        // event arrives, not here.
        switchPlan(model, planId);
        this.closeDropDown();
      });
    }

    this.hear(events.renamed, this.updateCurPlantView);
    this.hear(events.switched, this.updateCurPlantView);
    // A completed put-on ends the choice wherever it was started, from a cell, a slot or the
    // one-key button.
    this.hear(events.putOn, this.endSelection);
    this.hear(events.showMask, () => (view.maskBtn.node.active = true));
    this.hear(events.strengthened, this.updateView);
    this.hear(GameEvent.BackpackDataUpdate, this.updateView);
    this.hear(GameEvent.CaughtUp, this.updateView);
    this.redMark(view.red_put, dots.put);
    this.redMark(view.red_strength, dots.strength);
    this.redMark(view.red_compose, dots.compose);
  }

  /** The list keeps the order of this moment, so that nothing moves away under the finger. */
  private initView(): void {
    const { view } = this;
    // The model outlives the screen, so a choice left open at the last closing is dropped before
    // anything is drawn.
    this.endSelection();
    this.closeDropDown();
    this.updateView();
    this.updateCurPlantView();
    // The index goes in before updateView, since a slot cell has to know its place before it can
    // draw.
    this.fillChildren(view.planTitleContent, SLOT_COUNT, this.SlotCell, (slot, index) => {
      slot.index = index;
      slot.updateView();
    });
    // Here too the id comes first, because the cell's updateView finds its item by cfgId.
    this.fillList(view.listView, this.side.listed(), this.ListCell, (cell, { cfgId }) => {
      cell.cfgId = cfgId;
      cell.updateView();
    });
    view.listView.scrollTo(0);
  }

  /**
   * Refreshes what depends on the whole collection. It does not touch the list, so neither the
   * order nor the scroll position changes when something is strengthened.
   */
  private updateView(): void {
    const { view } = this;
    const { model } = this.side;
    // The grey button still takes taps; strengthenAll answers them with a toast that says why
    // nothing happens.
    this.setGray(view.strengthenOneKeyBtn, !model.canStrengthenOneKey);
    view.composeOneKeyBtn.node.active = model.canComposeOnKey;
    // totalAddition is kept in hundredths of a percent, so 250 is shown as 2.5.
    view.planAttrLabel.string = texts.fill(TOTAL_BONUS, model.totalAddition / 100);
  }

  private updateCurPlantView(): void {
    const { model } = this.side;
    this.view.idLabel.string = String(model.currPlan);
    this.view.CurPlantName.string = model.nameOfPlan(model.currPlan);
  }

  /**
   * The mask and recordSelectId go together. If the id stayed behind, the model would still hold a
   * choice that the player can no longer see.
   */
  private endSelection(): void {
    this.view.maskBtn.node.active = false;
    this.side.model.recordSelectId = undefined;
  }

  /**
   * Names and the selected mark are read from the model at each opening, so a rename or a switch
   * needs no update while the list is closed.
   */
  private openDropDown(): void {
    const { view } = this;
    const { model } = this.side;
    view.dropDownContent.active = true;
    for (const planId of PLAN_IDS) {
      view[`dd_nameLabel_${planId}`].string = model.nameOfPlan(planId);
      view[`dd_selectSprite_${planId}`].active = planId === model.currPlan;
    }
  }

  private closeDropDown(): void {
    this.view.dropDownContent.active = false;
  }

  private showRules(): void {
    ProxyTips2.OpenRules(this.side.rulesTextId);
  }

  private strengthenAll(): void {
    const { model, nothingToStrengthen, strengthenKind: type } = this.side;
    if (!model.canStrengthenOneKey) return TipsManager.toast(say(nothingToStrengthen));
    model.strengthenOneKeyReq(() => {
      // A missing result counts as an empty list. A raised item whose icon cannot be found is left
      // out, since the reward cell cannot draw it; flatMap drops the empty array and keeps the
      // single entry.
      const entries = (model.strengthenResult?.items ?? []).flatMap((raised) => {
        const icon = model.byCfgId(raised.cfgId ?? 0)?.cfg.icon;
        return icon === undefined ? [] : { ...raised, icon, type };
      });
      if (entries.length === 0) return;
      // The entries must be in the model before the window opens, because its updateView takes
      // them from there.
      models.StrengthenRewardsModel.listData = entries;
      ProxyStrengthenRewards.Open((window) => window.updateView());
    });
  }

  private jumpToSummon(): void {
    // The gate is checked first, and the opener runs only if it is open. With no SummonView opener
    // plugged in, the tap does nothing.
    if (FunctionManager.instance.checkFunctionOpen(this.side.summonGate, true)) jumpOpeners.SummonView?.();
  }
}
