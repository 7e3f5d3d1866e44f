/*
 * Lists the perks of the tribal level that the player owns, read once from the model as the window
 * registers its events.
 */
import { Button, models, Node, proxyOf, UIController, VirtualList, viewOf } from "../../../game/kit.ts";
import { cardRow, perksOf } from "../cardRows.ts";
import { ChickPrivilegePlanItemController } from "./ChickPrivilegePlanItem.ts";

export class ChickPrivilegeCheckView extends viewOf("ChickPrivilegeCheckView", {
  blockBg: Node,
  closeBtn: Button,
  allPrivilege: VirtualList,
}) {}

/** All perks of the level that the player owns. */
export class ChickPrivilegeCheckController extends UIController<ChickPrivilegeCheckView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("closeBtn", "Close");
    // With no level owned, the model answers with a blank record of the first one, whose perks
    // would then be listed. Whoever opens the window has to see to the ownership.
    const perks = perksOf(cardRow(models.ChickPrivilegeModel.privilegeCardData.id ?? 0)?.cardDetail);
    this.fillList("allPrivilege", perks, ChickPrivilegePlanItemController, (line, perk) => line.updateItem(perk));
  }
}

export class ProxyChickPrivilegeCheck extends proxyOf({
  view: ChickPrivilegeCheckView,
  controller: ChickPrivilegeCheckController,
  prefab: "uiprefab/ChickPrivilegeCheckView",
  close: "destroyRelease",
}) {}
