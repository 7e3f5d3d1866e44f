/*
 * Lists the relics in foldable groups, one group per type. The window picks one relic to stand for
 * each type; the group takes its heading and position from that relic, then gathers all relics of
 * the position and gives each a row. Nothing here listens for model changes, so the marks are
 * those of the moment of drawing.
 */
import type { Halidom } from "../../config/records/relics.ts";
import {
  Button,
  DataCache,
  Label,
  models,
  Node,
  proxyOf,
  texts,
  UIController,
  UITweenType,
  viewOf,
} from "../../game/kit.ts";
import { HalidomItemController } from "./HalidomItem.ts";
import { describe, relicsOfType } from "./relics.ts";

/**
 * The heights of a group in its two states, applied by setOpen.
 */
const GROUP_HEIGHT = { open: 805, folded: 50 };

export class HalidomHandbookInfoItem extends viewOf("HalidomHandbookInfoItem", {
  halidomItem: Node,
  equipped: Node,
  nameLabel: Label,
  descLabel: Label,
}) {}

class HalidomHandbookInfoItemController extends UIController<HalidomHandbookInfoItem> {
  static override readonly View = HalidomHandbookInfoItem;

  onInitView(relic: Halidom): void {
    const { view } = this;
    const model = models.HalidomModel;
    view.nameLabel.string = texts.get(relic.nameId);
    view.descLabel.string = describe(relic);
    // The mark follows the current plan, the one used in battle, and not the plan that the relic
    // panel happens to show.
    view.equipped.active = model.holds(model.curPlan, relic.id);
    this.nested("halidomItem", HalidomItemController).onInitView(relic);
  }
}

export class HalidomHandbookItem extends viewOf("HalidomHandbookItem", {
  halidomTypeLabel: Label,
  arrowBtn: Button,
  halidomsLayout: Node,
}) {}

/** The relics of one type under a heading that folds them away. */
class HalidomHandbookItemController extends UIController<HalidomHandbookItem> {
  static override readonly View = HalidomHandbookItem;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The visibility of the layout is itself the fold state, so no separate flag can drift from
    // it.
    this.tap("arrowBtn", () => this.setOpen(!this.view.halidomsLayout.active));
  }

  onInitView({ position, positionName }: Halidom): void {
    this.view.halidomTypeLabel.string = texts.get(positionName);
    // Each group starts unfolded, whatever state the prefab was saved in.
    this.setOpen(true);
    this.fillChildren("halidomsLayout", relicsOfType(position), HalidomHandbookInfoItemController, (row, relic) =>
      row.onInitView(relic),
    );
  }

  private setOpen(isOpen: boolean): void {
    this.view.halidomsLayout.active = isOpen;
    this.view.arrowBtn.node.angle = isOpen ? 0 : 180;
    // Hiding the rows does not set the group's own height, so it is changed along with them to let
    // the groups below move up.
    this.node.transform!.height = isOpen ? GROUP_HEIGHT.open : GROUP_HEIGHT.folded;
  }
}

export class HalidomHandbook extends viewOf("HalidomHandbook", {
  blockBg: Node,
  closeBtn: Button,
  handbookContent: Node,
}) {}

/** Every relic of the game, by type. */
export class HalidomHandbookController extends UIController<HalidomHandbook> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
    this.tap("closeBtn", "Close");
    // Keeps a relic only if it is the first of its own type, which leaves one per type. With
    // relics A and B of type 1 and C of type 2, A and C stay. The comparison is by identity, so
    // relicsOfType has to return the table's own rows.
    const firsts = DataCache.tables.TbHalidom.getDataList().filter(
      (relic) => relicsOfType(relic.position)[0] === relic,
    );
    this.fillChildren("handbookContent", firsts, HalidomHandbookItemController, (group, first) =>
      group.onInitView(first),
    );
  }
}

export class ProxyHalidomHandbook extends proxyOf({
  view: HalidomHandbook,
  controller: HalidomHandbookController,
  prefab: "uiprefab/HalidomHandbook",
  tween: UITweenType.scale,
}) {}
