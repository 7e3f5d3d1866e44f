/*
 * Lists the members of the player's family and lets him sort them by activity or by job. Opening
 * the window or tapping a sort button sets the order, forgets the kept places and redraws; a new
 * family detail redraws with the present order and places. Each row takes one member, shows his
 * standing and offers the appointment dialog where the player's own job allows it.
 */
import { JobTitle } from "../../../config/openEnums.ts";
import { inKeptOrder } from "../../../game/common/keptOrder.ts";
import {
  Button,
  DateHelper,
  GameEvent,
  Label,
  models,
  proxyOf,
  say,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import type { FamilyMemberInfo } from "../../../net/messages/family.ts";
import { memberFields, showMember } from "../standing.ts";
import { ProxyFamilyAppointManager } from "./FamilyAppointManagerWindow.ts";
import { type MemberOrder, SortDefault, SortJobTitle, SortWeekActive } from "./memberOrders.ts";

export class FamilyMemberItem extends viewOf("FamilyMemberItem", {
  ...memberFields,
  playerTime: Label,
  managerBtn: Button,
}) {}

class FamilyMemberItemController extends UIController<FamilyMemberItem> {
  static override readonly View = FamilyMemberItem;
  private userId = 0n;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("managerBtn", () => {
      // Read at the tap, so the dialog gets the member whose button was touched even if the row
      // has taken another one before it opens.
      const { userId } = this;
      ProxyFamilyAppointManager.Open((dialog) => dialog.updateView(userId));
    });
  }

  updateItem(member: FamilyMemberInfo): void {
    const { userId = 0n, offlineTime, jobTitleId: job } = member;
    const ownJob = models.FamilyModel.familyData.GetMyJob();
    this.userId = userId;
    showMember(this, member);
    // An offlineTime that is missing or zero means that the member is online.
    this.view.playerTime.string = offlineTime ? DateHelper.timeAgo(offlineTime) : say("在线");
    // A SHAIKH can manage whoever is not SHAIKH, an ELDER only a MEMBER, other jobs nobody. An
    // ELDER looking at another ELDER therefore sees no button.
    this.view.managerBtn.node.active =
      ownJob === JobTitle.SHAIKH ? job !== JobTitle.SHAIKH : ownJob === JobTitle.ELDER && job === JobTitle.MEMBER;
  }
}

export class FamilyMemberListView extends viewOf("FamilyMemberListView", {
  blockBgBtn: Button,
  closeBtn: Button,
  livenessBtn: Button,
  positionBtn: Button,
  memberList: VirtualList,
}) {}

export class FamilyMemberListController extends UIController<FamilyMemberListView> {
  private order = SortDefault;
  /**
   * Keyed by user id and handed to each redraw; it must be emptied when the order changes, or
   * places from the former order would carry over.
   */
  private readonly places = new Map<bigint, number>();

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBgBtn", "Close");
    this.tap("closeBtn", "Close");
    this.tap("livenessBtn", () => this.sortBy(SortWeekActive));
    this.tap("positionBtn", () => this.sortBy(SortJobTitle));
    this.hear(GameEvent.OnReceiveFamilyDetail, this.updateView);
  }

  override OnStartShow(): void {
    super.OnStartShow();
    this.sortBy(SortDefault);
  }

  private sortBy(order: MemberOrder): void {
    this.order = order;
    this.places.clear();
    this.updateView();
  }

  private updateView(): void {
    const { myFamilyMemberList = [] } = models.FamilyModel.familyData;
    // Sorts a copy, because sort works in place and the array belongs to FamilyModel.
    const sorted = [...myFamilyMemberList].sort((a, b) => this.order(a, b, models.LoginModel.id));
    const members = inKeptOrder(sorted, ({ userId = 0n }) => userId, this.places);
    this.fillList("memberList", members, FamilyMemberItemController, (row, member) => row.updateItem(member));
  }
}

export class ProxyFamilyMemberList extends proxyOf({
  view: FamilyMemberListView,
  controller: FamilyMemberListController,
  prefab: "uiprefab/Family/FamilyMemberListView",
}) {}
