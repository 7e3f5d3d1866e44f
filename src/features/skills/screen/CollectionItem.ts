/*
 * Shows one skill or partner as a list cell and lets the player open, put on or take off that
 * entry. The list hands the cell a cfgId and calls updateView; from then on the cell looks its
 * item up in the side's model by that id whenever it draws or is tapped. Model events and backpack
 * changes run the same updateView, so the cell holds no copy of the item's state. The two
 * subclasses differ in view class and side alone.
 */
import { showFace } from "../../../game/common/showFace.ts";
import {
  Button,
  GameEvent,
  Label,
  Node,
  ProgressBar,
  Sprite,
  UIController,
  VButton,
  viewOf,
} from "../../../game/kit.ts";
import { putOff, putOn } from "../collection/actions.ts";
import type { Collectable } from "../collection/Collectable.ts";
import { fragmentText, levelText } from "../collection/faces.ts";
import { type ButtonKind, partnerSide, type Side, skillSide } from "./sides.ts";

/**
 * The button class is a parameter because the two views share one set of node names but not one
 * kind of button.
 */
const fields = <B extends ButtonKind>(button: B) => ({
  qualityBorderSprite: Sprite,
  clickBtn: button,
  iconSprite: Sprite,
  putOffBtn: button,
  putOnBtn: button,
  strengthenSprite: Node,
  lockNode: Node,
  progressBar: ProgressBar,
  isPutOnSprite: Sprite,
  levelLabel: Label,
  progressLabel: Label,
});

export class SkillItem extends viewOf("SkillItem", fields(VButton)) {}
export class PartnerItem extends viewOf("PartnerItem", fields(Button)) {}

/** A card or a partner in the screen's list, owned or not. It keeps itself current. */
export abstract class CollectionItemController extends UIController<SkillItem | PartnerItem> {
  protected abstract readonly side: Side;
  cfgId = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { model } = this.side;
    this.tap("clickBtn", () => this.side.openDetails(this.cfgId));
    // The item is looked up at the tap, not at registration, when cfgId is still 0; without an
    // item the tap does nothing.
    this.tap("putOnBtn", () => this.item && putOn(model, this.item));
    this.tap("putOffBtn", () => this.item && putOff(model, this.item));
    // A put-on may push anybody out of a slot, so no cell asks whom an event is about.
    const { putOn: on, putOff: off, strengthened, switched, unlocked } = model.twin.events;
    for (const event of [on, off, strengthened, switched, unlocked, GameEvent.BackpackDataUpdate]) {
      this.hear(event, this.updateView);
    }
  }

  updateView(): void {
    const { item, view } = this;
    // With no item for this cfgId the cell is left as it was, so an event that comes before the
    // list has set the id does no harm.
    if (!item) return;
    const { isUnlock, isPutOn } = item;
    view.lockNode.active = !isUnlock;
    view.strengthenSprite.active = isUnlock && item.canStrengthen;
    view.putOnBtn.node.active = isUnlock && !isPutOn;
    // One assignment sets both the take-off button and the mark, so the two cannot disagree.
    view.putOffBtn.node.active = view.isPutOnSprite.node.active = isPutOn;
    view.levelLabel.node.active = isUnlock;
    view.levelLabel.string = levelText(item);
    view.progressBar.progress = isUnlock ? item.progress : 0;
    view.progressLabel.string = fragmentText(item);
    showFace(this, this.side.model.twin, [view.qualityBorderSprite, view.iconSprite], item);
  }

  private get item(): Collectable | undefined {
    return this.side.model.byCfgId(this.cfgId);
  }
}

export class SkillItemController extends CollectionItemController {
  static override readonly View = SkillItem;
  protected readonly side = skillSide;
}

export class PartnerItemController extends CollectionItemController {
  static override readonly View = PartnerItem;
  protected readonly side = partnerSide;
}
