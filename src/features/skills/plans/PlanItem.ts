/*
 * Shows a plan as one row: its number, name, slots and buttons. The shared controller does the
 * work and gets its model from side, while the two subclasses supply the view, the side and the
 * class of the slot cells. initView ties the row to a plan; later events redraw just the name and
 * the current mark, as the slot cells look after themselves.
 */
import type { CellClass } from "../../../framework/mvc/UIController.ts";
import { Button, Label, Node, UIController, VButton, viewOf } from "../../../game/kit.ts";
import { renamePlan, sharePlan, switchPlan } from "../collection/actions.ts";
import { SLOT_COUNT } from "../collection/CollectionModel.ts";
import { ProxySkillSetting } from "../delays/SkillSettingWindow.ts";
import { type ButtonKind, partnerSide, type Side, skillSide } from "../screen/sides.ts";
import {
  PartnerPlanItemItemController,
  type PlanItemItemController,
  SkillPlanItemItemController,
} from "./PlanItemItem.ts";

/**
 * Takes the button class as a parameter, since skill rows use VButton and partner rows Button
 * under the same names.
 */
const fields = <B extends ButtonKind>(button: B) => ({
  planIdLabel: Label,
  planNameLabel: Label,
  slotContent: Node,
  currentMark: Node,
  switchBtn: button,
  renameBtn: button,
  sharePlanBtn: button,
});

export class SkillPlanItem extends viewOf("SkillPlanItem", { ...fields(VButton), delaysBtn: VButton }) {}
export class PartnerPlanItem extends viewOf("PartnerPlanItem", fields(Button)) {}

/** A whole plan as the row of a list. */
export abstract class PlanItemController<V extends SkillPlanItem | PartnerPlanItem> extends UIController<V> {
  /**
   * Set by the subclass's field, so it isn't there yet while this class is being constructed;
   * OnRegisterEvent can read it.
   */
  protected abstract readonly side: Side;
  protected abstract readonly SlotCell: CellClass<PlanItemItemController>;
  /** The plan's id. */
  index = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view } = this;
    const { model } = this.side;
    // These handlers read index when tapped, so they follow the row if initView gives it another
    // plan.
    this.tap(view.switchBtn, () => switchPlan(model, this.index));
    this.tap(view.renameBtn, () => renamePlan(model, this.index));
    this.tap(view.sharePlanBtn, sharePlan);
    this.hear(model.twin.events.switched, this.updateView);
    this.hear(model.twin.events.renamed, this.updateView);
  }

  initView(planId: number): void {
    this.index = planId;
    this.view.planIdLabel.string = String(planId);
    this.fillChildren(this.view.slotContent, SLOT_COUNT, this.SlotCell, (cell, slot) => cell.initView(planId, slot));
    this.updateView();
  }

  private updateView(): void {
    const { view, index } = this;
    const { model } = this.side;
    view.planNameLabel.string = model.nameOfPlan(index);
    // Mark and switch button exclude each other: with plan 2 current, row 2 has the mark and row 1
    // the button.
    view.currentMark.active = index === model.currPlan;
    view.switchBtn.node.active = index !== model.currPlan;
  }
}

export class SkillPlanItemController extends PlanItemController<SkillPlanItem> {
  static override readonly View = SkillPlanItem;
  protected readonly side = skillSide;
  protected readonly SlotCell = SkillPlanItemItemController;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Only the skill view has this button, hence its place in the subclass.
    this.tap("delaysBtn", () => ProxySkillSetting.OpenFor(this.index));
  }
}

export class PartnerPlanItemController extends PlanItemController<PartnerPlanItem> {
  static override readonly View = PartnerPlanItem;
  protected readonly side = partnerSide;
  protected readonly SlotCell = PartnerPlanItemItemController;
}
