/*
 * Shows a slot of the current plan and handles taps on it. Nothing about the holder is stored:
 * isOpen and holder ask the model each time, and the events of the collection lead to a redraw.
 * What a tap does depends on recordSelectId, the item chosen to be put on: without one it opens
 * the details, with one it replaces the holder.
 */
import { showFace } from "../../../game/common/showFace.ts";
import {
  Button,
  GameEvent,
  Label,
  Node,
  Sprite,
  say,
  TipsManager,
  UIController,
  VButton,
  viewOf,
  whenTrue,
} from "../../../game/kit.ts";
import { putOff } from "../collection/actions.ts";
import type { Collectable } from "../collection/Collectable.ts";
import { levelText } from "../collection/faces.ts";
import { type ButtonKind, partnerSide, type Side, skillSide } from "../screen/sides.ts";

const fields = <B extends ButtonKind>(button: B) => ({
  slotBtn: button,
  borderSprite: Sprite,
  infoNode: Node,
  iconSprite: Sprite,
  levelLabel: Label,
  addNode: Node,
  lockNode: Node,
  slotOffBtn: button,
});

export class SkillPlanTitleItem extends viewOf("SkillPlanTitleItem", fields(VButton)) {}
export class PartnerPlanTitleItem extends viewOf("PartnerPlanTitleItem", fields(Button)) {}

/** One of the five slots of the current plan: locked, empty, or with its holder. */
export abstract class PlanTitleItemController extends UIController<SkillPlanTitleItem | PartnerPlanTitleItem> {
  protected abstract readonly side: Side;
  /**
   * Counts from 0. Changing it draws nothing, so updateView has to follow.
   */
  index = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("slotBtn", () => this.onSlot());
    this.tap("slotOffBtn", () => this.onPutOff());
    const { putOn, putOff, strengthened, switched } = this.side.model.twin.events;
    // The battle goes on behind the screen and may open a slot; for partners only the tollgate's reward tells of that.
    for (const event of [
      putOn,
      putOff,
      strengthened,
      switched,
      GameEvent.SkillFeildUnlock,
      GameEvent.BackpackDataUpdate,
    ]) {
      this.hear(event, this.updateView);
    }
  }

  updateView(): void {
    const { view, holder, isOpen } = this;
    view.lockNode.active = !isOpen;
    // A locked slot has no holder either, so isOpen is needed to keep the add sign off it.
    view.addNode.active = isOpen && !holder;
    view.infoNode.active = view.slotOffBtn.node.active = holder !== undefined;
    if (holder) view.levelLabel.string = levelText(holder);
    showFace(this, this.side.model.twin, [view.borderSprite, view.iconSprite], holder);
  }

  private get isOpen(): boolean {
    return this.index <= this.side.model.indexMax;
  }

  private get holder(): Collectable | undefined {
    const { model } = this.side;
    // A locked slot counts as empty and the model isn't asked for its content.
    return this.isOpen ? model.inSlot(model.currPlan, this.index) : undefined;
  }

  private onSlot(): void {
    const { side, index, holder } = this;
    const { model } = side;
    // The toast counts from 1: index 3 is announced as 4.
    if (!this.isOpen) return model.showLockToast(index + 1);
    // An empty slot ignores the tap, so what follows has a holder to open or to replace.
    if (!holder) return;
    // A selected item that already sits in a slot of the plan gets a toast. Otherwise it is
    // requested for this slot, and the model changes after a yes, with the id of the holder seen
    // at the tap as the one replaced.
    const selected = model.recordSelectId;
    if (selected === undefined) side.openDetails(holder.cfgId);
    else if (model.getTitleIndexById(selected) >= 0) TipsManager.toast(say(side.alreadyPutOn));
    else
      model.putOnReq(
        selected,
        index,
        whenTrue(() => model.changeData_putOn(selected, index, holder.id)),
      );
  }

  private onPutOff(): void {
    const { model } = this.side;
    // While an item is selected for putting on, this button does nothing.
    if (this.holder && model.recordSelectId === undefined) putOff(model, this.holder);
  }
}

export class SkillPlanTitleItemController extends PlanTitleItemController {
  static override readonly View = SkillPlanTitleItem;
  protected readonly side = skillSide;
}

export class PartnerPlanTitleItemController extends PlanTitleItemController {
  static override readonly View = PartnerPlanTitleItem;
  protected readonly side = partnerSide;
}
