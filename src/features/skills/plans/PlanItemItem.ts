/*
 * Draws one slot of a plan as locked, empty or held, without any buttons. initView stores plan and
 * slot, and updateView derives the rest from the side's model. It is drawn again when the cell is
 * shown and when something is put off from this very slot.
 */
import { showFace } from "../../../game/common/showFace.ts";
import { Label, Node, Sprite, UIController, viewOf } from "../../../game/kit.ts";
import { levelText } from "../collection/faces.ts";
import { partnerSide, type Side, skillSide } from "../screen/sides.ts";

/**
 * Both views bind these same fields, which lets the controller typed for the skill view serve
 * partners as well.
 */
const fields = { borderSprite: Sprite, iconSprite: Sprite, levelLabel: Label, lockNode: Node };

export class SkillPlanItemItem extends viewOf("SkillPlanItemItem", fields) {}
export class PartnerPlanItemItem extends viewOf("PartnerPlanItemItem", fields) {}

/** What one slot of any plan holds, only to be looked at. */
export abstract class PlanItemItemController extends UIController<SkillPlanItemItem> {
  protected abstract readonly side: Side;
  /**
   * 0 means that no plan is assigned, and updateView then does nothing.
   */
  private planId = 0;
  private slot = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { model } = this.side;
    this.hear(model.twin.events.putOff, (_event, { titleItemIndex }) => {
      // The event names a slot but no plan, and is taken to concern the current one.
      if (this.planId === model.currPlan && titleItemIndex === this.slot) this.updateView();
    });
  }
  override OnStartShow(): void {
    this.updateView();
  }
  override OnDispose(): void {
    super.OnDispose();
    // Keeps a disposed cell from drawing until initView assigns a plan again.
    this.planId = 0;
  }

  initView(planId: number, slot: number): void {
    this.planId = planId;
    this.slot = slot;
    this.updateView();
  }

  private updateView(): void {
    if (this.planId === 0) return;
    const { view } = this;
    const { model } = this.side;
    // indexMax is itself open: with 2, slots 0 to 2 are open and slot 3 is locked.
    const isOpen = this.slot <= model.indexMax;
    const holder = isOpen ? model.inSlot(this.planId, this.slot) : undefined;
    view.lockNode.active = !isOpen;
    view.borderSprite.node.active = isOpen;
    view.iconSprite.node.active = view.levelLabel.node.active = holder !== undefined;
    if (holder) view.levelLabel.string = levelText(holder);
    showFace(this, model.twin, [view.borderSprite, view.iconSprite], holder);
  }
}

export class SkillPlanItemItemController extends PlanItemItemController {
  static override readonly View = SkillPlanItemItem;
  protected readonly side = skillSide;
}

export class PartnerPlanItemItemController extends PlanItemItemController {
  static override readonly View = PartnerPlanItemItem;
  protected readonly side = partnerSide;
}
