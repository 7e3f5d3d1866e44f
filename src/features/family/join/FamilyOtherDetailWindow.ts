/*
 * Shows another family's standing and its list of members. The controller draws from the family
 * details that the model already holds, looked up by family id, and sends no request itself.
 * Whoever calls updateView must therefore have the detail in the dictionary first.
 */
import { Button, models, Node, proxyOf, UIController, VirtualList, viewOf } from "../../../game/kit.ts";
import { memberFields, showMember, showStanding, standingFields } from "../standing.ts";

export class FamilyOtherDetailItem extends viewOf("FamilyOtherDetailItem", memberFields) {}

class FamilyOtherDetailItemController extends UIController<FamilyOtherDetailItem> {
  static override readonly View = FamilyOtherDetailItem;
}

export class FamilyOtherDetailView extends viewOf("FamilyOtherDetailView", {
  ...standingFields,
  mask: Node,
  closeBtn: Button,
  contentParent: VirtualList,
}) {}

/** A family as it looks from outside. */
export class FamilyOtherDetailController extends UIController<FamilyOtherDetailView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("mask", "Close");
    this.tap("closeBtn", "Close");
  }

  /**
   * An id without a stored detail leaves the view as it was. A family without baseInfo still gets
   * its standing drawn, with an empty member list.
   */
  updateView(familyId: bigint): void {
    const family = models.FamilyModel.familyData.familyDetailDic.get(familyId);
    if (!family) return;
    showStanding(this.view, family);
    const members = family.baseInfo?.memberInfoList ?? [];
    this.fillList("contentParent", members, FamilyOtherDetailItemController, (row, member) => showMember(row, member));
  }
}

export class ProxyFamilyOtherDetail extends proxyOf({
  view: FamilyOtherDetailView,
  controller: FamilyOtherDetailController,
  prefab: "uiprefab/Family/FamilyOtherDetailView",
}) {}
