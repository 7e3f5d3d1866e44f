/*
 * Lists the families known to the shared data in a sorted window. The order is worked out once on
 * each opening, and the rows are filled from that copy. A row's button requests the family's
 * details and opens the detail window in the callback.
 */
import { putFlag } from "../../../game/common/looks/putFlag.ts";
import { Button, Label, models, Node, proxyOf, UIController, VirtualList, viewOf } from "../../../game/kit.ts";
import type { GameFamilyResult } from "../../../net/messages/family.ts";
import { headcountText, levelOf, sizeOf } from "../familyTexts.ts";
import { ProxyFamilyOtherDetail } from "./FamilyOtherDetailWindow.ts";

export class FamilyListItem extends viewOf("FamilyListItem", {
  qizhiNode: Node,
  familyName: Label,
  levelLabel: Label,
  numLabel: Label,
  checkBtn: Button,
}) {}

class FamilyListItemController extends UIController<FamilyListItem> {
  static override readonly View = FamilyListItem;
  private familyId: bigint | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("checkBtn", () => this.onCheckBtnHandler());
  }

  /**
   * Keeps the id for the button and fills in the row; a missing name shows as empty text, and a
   * missing baseInfo hands putFlag an empty object.
   */
  updateItem(family: GameFamilyResult): void {
    const { view } = this;
    this.familyId = family.id;
    view.familyName.string = family.name ?? "";
    view.levelLabel.string = String(levelOf(family));
    view.numLabel.string = headcountText(family);
    putFlag(this, view.qizhiNode, family.baseInfo ?? {});
  }

  private onCheckBtnHandler(): void {
    const { familyId } = this;
    // An undefined id and 0n both stop here, so no request goes out for a family without an id.
    if (!familyId) return;
    // The window opens after the reply, so updateView runs once the request has been answered. It
    // uses the id copied at the tap, even if the row has been given another family meanwhile.
    const open = this.ifOpen(() => ProxyFamilyOtherDetail.Open((detail) => detail.updateView(familyId)));
    models.FamilyModel.C2SGameFamilyDetail(familyId, open);
  }
}

export class FamilyListView extends viewOf("FamilyListView", {
  mask: Node,
  closeBtn: Button,
  contentParent: VirtualList,
}) {}

/** The families, the highest and then the largest first. */
export class FamilyListController extends UIController<FamilyListView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("mask", "Close");
    this.tap("closeBtn", "Close");
  }

  override OnStartShow(): void {
    super.OnStartShow();
    const { familyList = [] } = models.FamilyModel.familyData;
    // Sorts a copy, because sort works in place and familyList is shared with other pages. The
    // headcount decides when the level difference is 0: level 3 with 10 members, level 3 with 12
    // and level 5 with 2 come out as 5/2, 3/12, 3/10.
    const families = [...familyList].sort((a, b) => levelOf(b) - levelOf(a) || sizeOf(b) - sizeOf(a));
    this.fillList("contentParent", families, FamilyListItemController, (row, family) => row.updateItem(family));
  }
}

export class ProxyFamilyList extends proxyOf({
  view: FamilyListView,
  controller: FamilyListController,
  prefab: "uiprefab/Family/FamilyListView",
}) {}
