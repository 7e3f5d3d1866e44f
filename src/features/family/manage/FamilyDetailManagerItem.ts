/*
 * Draws one entry of the family's manager menu and carries out what the entry stands for. The two
 * halves meet only in the FamilyPrivilege value: the item's controller shows its name and marks,
 * while useRight acts on it for the owner it is given. The applications and the family list are
 * requested first and open their windows on the answer; the log and the disbanding open at once,
 * and leaving asks a question.
 */
import { FamilyPrivilege } from "../../../config/openEnums.ts";
import {
  Color,
  globalParam,
  Label,
  models,
  Node,
  ProxyTips,
  RedDef,
  say,
  texts,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import { FamilyPrivilegeLanguage } from "../FamilyDef.ts";
import { FamilyAlertEnum, ProxyFamilyCreate } from "../join/FamilyCreateWindow.ts";
import { ProxyFamilyList } from "../join/FamilyListWindow.ts";
import { ProxyFamilyApplyList } from "./FamilyApplyListWindow.ts";
import { ProxyFamilyLog } from "./FamilyLogWindow.ts";

const LISTED_FAMILIES = 50;

/** What an entry of the manager menu does. Answers that come after its owner has closed open nothing. */
export function useRight(right: FamilyPrivilege, owner: Pick<UIController, "ifOpen">): void {
  const model = models.FamilyModel;
  switch (right) {
    case FamilyPrivilege.MEMBER_APPLY:
      return model.C2SFamilyApplyList(owner.ifOpen(() => ProxyFamilyApplyList.Open()));
    case FamilyPrivilege.FAMILY_LIST:
      return model.C2SFamilyList(
        0,
        LISTED_FAMILIES,
        owner.ifOpen(() => ProxyFamilyList.Open()),
      );
    case FamilyPrivilege.FAMILY_LOG:
      return ProxyFamilyLog.Open();
    case FamilyPrivilege.FAMILY_DISBAND:
      return ProxyFamilyCreate.OpenAs(FamilyAlertEnum.Disband);
    case FamilyPrivilege.FAMILY_EXIT: {
      // familyLeaveCd counts minutes here. Rounding up keeps the text from promising too short a
      // wait: 90 gives 2 hours, 60 gives 1.
      const hours = Math.ceil(globalParam().familyLeaveCd / 60);
      return ProxyTips.Ask(
        say("确认退出家族？\n（退出后%s小时才能重新加入家族）", hours),
        owner.ifOpen(() => model.C2SFamilyExit()),
      );
    }
  }
}

export class FamilyDetailManagerItem extends viewOf("FamilyDetailManagerItem", {
  privielgeLabel: Label,
  applicantsNode: Node,
  redDot: Node,
}) {}

export class FamilyDetailManagerItemController extends UIController<FamilyDetailManagerItem> {
  static override readonly View = FamilyDetailManagerItem;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.redMark("redDot", RedDef.Red_Family_Member_Apply);
  }

  updateView(right: FamilyPrivilege): void {
    const { privielgeLabel: label, applicantsNode } = this.view;
    const name = FamilyPrivilegeLanguage[right];
    // A right without an entry in the language table shows an empty label.
    label.string = name ? texts.get(name) : "";
    // White is set as well as red, so that an item filled again for another right doesn't stay
    // red.
    label.color = Color.hex(right === FamilyPrivilege.FAMILY_DISBAND ? "#FF0000" : "#FFFFFF");
    applicantsNode.active = right === FamilyPrivilege.MEMBER_APPLY;
  }
}
