/*
 * Shows the player's own family and opens the windows for its members, donations, help, flag, name
 * and notice. updateView reads FamilyData at the start and whenever a family detail arrives, and
 * hides the edits that the player's job doesn't allow. Whether the manager menu is open is kept in
 * ListNode.active alone: taps change it through showMenu, and updateView passes it back in to
 * refresh the entries.
 */
import { FamilyPrivilege as Right } from "../../config/openEnums.ts";
import { ProxyTips2 } from "../../framework/dialogs/Tips2.ts";
import { ProxyTipsInput } from "../../framework/dialogs/TipsInput.ts";
import {
  Button,
  GameEvent,
  globalParam,
  models,
  Node,
  proxyOf,
  RedDef,
  say,
  TipsManager,
  UIController,
  VirtualList,
  viewOf,
} from "../../game/kit.ts";
import { host } from "../../platform/Host.ts";
import { ProxyFamilyContribute } from "./FamilyContributeWindow.ts";
import { ProxyFamilyHelp } from "./FamilyHelpWindow.ts";
import { putOwnFlag } from "./flag/FamilyFlagItem.ts";
import { ProxyFamilyFlag } from "./flag/FamilyFlagWindow.ts";
import { FamilyAlertEnum, ProxyFamilyCreate } from "./join/FamilyCreateWindow.ts";
import { FamilyDetailManagerItemController, useRight } from "./manage/FamilyDetailManagerItem.ts";
import { ProxyFamilyMemberList } from "./manage/FamilyMemberListWindow.ts";
import { showStanding, standingFields } from "./standing.ts";

const RULES = 900002001;

export class FamilyDetailView extends viewOf("FamilyDetailView", {
  ...standingFields,
  blockBg: Node,
  frame: Node,
  closeBtn: Button,
  tipsBtn: Button,
  flagItemNode: Node,
  changeFlagBtn: Button,
  changeNameBtn: Button,
  changeNotifyBtn: Button,
  memberBtn: Button,
  helpBtn: Button,
  helpBtn_redDot: Node,
  donatedBtn: Button,
  donatedBtn_redDot: Node,
  manageBtn: Button,
  manageBtn_redDot: Node,
  ListNode: Node,
  privilegeView: VirtualList,
}) {}

/** The own family, and the way to all that a member does in it. */
export class FamilyDetailController extends UIController<FamilyDetailView> {
  private readonly model = models.FamilyModel;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view, model } = this;
    this.tap("closeBtn", "Close");
    // With the menu open, a tap beside the window closes just the menu; the next one closes the
    // window.
    this.tap("blockBg", () => (view.ListNode.active ? this.showMenu(false) : this.Close()));
    this.tap("frame", () => this.showMenu(false));
    this.tap("manageBtn", () => this.showMenu(!view.ListNode.active));
    this.tap("tipsBtn", () => ProxyTips2.OpenRules(RULES));
    this.tap("changeFlagBtn", () => ProxyFamilyFlag.Open());
    this.tap("changeNameBtn", () => ProxyFamilyCreate.OpenAs(FamilyAlertEnum.ChangeName));
    this.tap("changeNotifyBtn", () => this.editNotice());
    // The window opens from the request's callback, not at the tap itself, so the member list is
    // asked for first.
    this.tap("memberBtn", () => model.C2SFamilyMyMemberList(this.ifOpen(() => ProxyFamilyMemberList.Open())));
    this.tap("helpBtn", () => ProxyFamilyHelp.Open());
    // The contribute window has nothing to offer once the day's donations are used up, so a toast
    // takes its place.
    this.tap("donatedBtn", () =>
      model.familyData.CheckContribute() ? ProxyFamilyContribute.Open() : TipsManager.toast(say("本日捐献次数已满")),
    );
    this.redMark("helpBtn_redDot", RedDef.Red_Family_Help);
    this.redMark("donatedBtn_redDot", RedDef.Red_Family_Contribute);
    this.redMark("manageBtn_redDot", RedDef.Red_Family_Manager);
    // A new flag redraws the flag alone; a new detail goes through the whole of updateView.
    this.hear(GameEvent.FamilyFlagChanged, () => putOwnFlag(this, view.flagItemNode));
    this.hear(GameEvent.OnReceiveFamilyDetail, this.updateView);
  }

  override OnStartShow(): void {
    super.OnStartShow();
    // This has to come before updateView, which leaves the menu as it finds it and would keep one
    // open from an earlier showing.
    this.showMenu(false);
    this.updateView();
  }

  private updateView(): void {
    const { view } = this;
    const data = this.model.familyData;
    // On a native host the flag button stays hidden whatever the job allows.
    view.changeFlagBtn.node.active = !host.flags.native && data.CheckPrivilege(Right.FAMILY_FLAG_MODIFY);
    view.changeNameBtn.node.active = data.CheckPrivilege(Right.FAMILY_NAME_MODIFY);
    view.changeNotifyBtn.node.active = data.CheckPrivilege(Right.FAMILY_NOTICE_MODIFY);
    // What others do in the family leaves the menu open.
    this.showMenu(view.ListNode.active);
    // Without the detail there is no flag or standing to draw; OnReceiveFamilyDetail leads back
    // here.
    if (!data.myFamily) return;
    putOwnFlag(this, view.flagItemNode);
    showStanding(view, data.myFamily);
  }

  private showMenu(isShown: boolean): void {
    this.view.ListNode.active = isShown;
    // The entries are filled at each showing, so a changed job brings its own menu. Hiding leaves
    // the list alone.
    if (!isShown) return;
    const onTap = (right: Right): void => {
      // The menu closes before the right is used, so it isn't left open behind whatever that
      // brings up.
      this.showMenu(false);
      useRight(right, this);
    };
    // The menu takes its entries from familyPrivilegeShow, whereas CheckPrivilege asks
    // familyPrivilege. Without a job the menu is empty.
    const rights = this.model.familyData.myJobRow?.familyPrivilegeShow ?? [];
    this.fillList(
      "privilegeView",
      rights,
      FamilyDetailManagerItemController,
      (entry, right) => entry.updateView(right),
      { onTap },
    );
  }

  private editNotice(): void {
    const length = globalParam().familyNoticeLength;
    ProxyTipsInput.OpenWithData({
      titleText: say("公告修改"),
      max_length: length,
      placeholderText: say("最多%s个字符", length),
      sureCallBack: this.ifOpen((notice) => this.model.C2SChangeNoticeFamily(notice)),
      cancelCallBack: () => {},
    });
  }
}

export class ProxyFamilyDetail extends proxyOf({
  view: FamilyDetailView,
  controller: FamilyDetailController,
  prefab: "uiprefab/Family/FamilyDetailView",
}) {}
