/*
 * Offers what the player's job allows him to do to one member: hand over the leadership, give a
 * job or expel. updateView finds the member and lists the rights, and a tap on one goes to act,
 * which expels at once or asks a question before it appoints. A successful request closes the
 * window. New family details redraw it for the same member, or close it when he is no longer in
 * the family.
 */
import { AppointPrivilege as Action, JobTitle } from "../../../config/openEnums.ts";
import { underFinger } from "../../../framework/window/underFinger.ts";
import {
  Button,
  DataCache,
  GameEvent,
  Label,
  models,
  Node,
  ProxyTips,
  proxyOf,
  say,
  TipsManager,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { FamilyAppointLanguage } from "../FamilyDef.ts";
import { memberFields, showMember } from "../standing.ts";

/**
 * The actions that give a job. Expelling has its own branch in act, and an action found in neither
 * place does nothing when tapped.
 */
const appointments: Partial<Record<Action, { readonly job: JobTitle; readonly question: string }>> = {
  [Action.APPOINT_SHAIKH]: { job: JobTitle.SHAIKH, question: "确认转让族长？" },
  [Action.APPOINT_ELDER]: { job: JobTitle.ELDER, question: "确认任命长老？" },
  [Action.APPOINT_FAVOUR_MAN]: { job: JobTitle.FAVOUR_MAN, question: "确认任命家族团宠？" },
  [Action.APPOINT_MEMBER]: { job: JobTitle.MEMBER, question: "确认任命成员？" },
};

/** For an action that gives a job of which there are only so many. */
function seatsFor(action: Action): { taken: number; limit: number } | undefined {
  const job = appointments[action]?.job;
  if (job !== JobTitle.ELDER && job !== JobTitle.FAVOUR_MAN) return undefined;
  // A job without a row gets the limit 0, which act treats as full, since 0 taken is already >= 0.
  const limit = DataCache.tables.TbFamilyJobTitle.get(job)?.limitCount ?? 0;
  return { taken: models.FamilyModel.familyData.GetMyFamilyJobCount(job), limit };
}

export class FamilyAppointItem extends viewOf("FamilyAppointItem", {
  bg_green: Button,
  bg_red: Button,
  label_green: Label,
  label_red: Label,
}) {}

class FamilyAppointItemController extends UIController<FamilyAppointItem> {
  static override readonly View = FamilyAppointItem;

  show(action: Action): void {
    const { view } = this;
    const seats = seatsFor(action);
    const name = texts.get(FamilyAppointLanguage[action]);
    // Both labels get the text because the action decides below which of the two backgrounds
    // shows. With 2 of 4 places taken, the name is followed by (2/4).
    view.label_green.string = view.label_red.string = seats ? say("%s(%s/%s)", name, seats.taken, seats.limit) : name;
    view.bg_red.node.active = action === Action.EXIT_FAMILY;
    view.bg_green.node.active = action !== Action.EXIT_FAMILY;
  }
}

export class FamilyAppointManagerView extends viewOf("FamilyAppointManagerView", {
  ...memberFields,
  mask: Node,
  closeBtn: Button,
  allActive: Label,
  listView: VirtualList,
}) {}

/** What the player's job allows to be done to one member. */
export class FamilyAppointManagerController extends UIController<FamilyAppointManagerView> {
  /**
   * The member on show, kept so that the events in OnRegisterEvent can redraw the window for him.
   */
  private userId = 0n;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("mask", "Close");
    this.tap("closeBtn", "Close");
    for (const event of [GameEvent.OnReceiveFamilyDetail, GameEvent.CaughtUp])
      this.hear(event, () => this.updateView(this.userId));
  }

  updateView(userId: bigint): void {
    this.userId = userId;
    const data = models.FamilyModel.familyData;
    const member = data.myFamilyMemberDic.get(userId);
    // He may have left or been expelled while the window was open.
    if (!member) return this.Close();
    showMember(this, member);
    this.view.allActive.string = String(member.allActive ?? 0);
    // Rights depend on both jobs: the row of the player's job is searched for the entry whose
    // targetId is the member's job. Without a row or an entry the list is empty.
    const actions =
      data.myJobRow?.appointPrivilege.find(({ targetId }) => targetId === member.jobTitleId)?.privilegeList ?? [];
    this.fillList("listView", actions, FamilyAppointItemController, (cell, action) => cell.show(action), {
      onTap: (action) => this.act(action, userId),
    });
  }

  private act(action: Action, userId: bigint): void {
    const model = models.FamilyModel;
    // Does nothing if the window has closed before the answer comes.
    const close = this.ifOpen(() => this.Close());
    if (action === Action.EXIT_FAMILY) {
      // It asks no question, and may lie where the finger has just opened this window.
      if (!underFinger.isNew) model.C2SFamilyKickOut(userId, close);
      return;
    }
    // The places are counted again at the tap, as they may have changed since the cell was drawn.
    const [appointment, seats] = [appointments[action], seatsFor(action)];
    if (!appointment) return;
    // With 4 of 4 taken it ends here, before the question; with 3 of 4 it goes on.
    if (seats && seats.taken >= seats.limit) return TipsManager.toast(say("职位人数已达上限，请先选择玩家解除职位"));
    const { job, question } = appointment;
    // The leadership goes by a request of its own, not by the one for ordinary jobs.
    const appoint = (): void =>
      job === JobTitle.SHAIKH
        ? model.C2SFamilyTransferShaikh(userId, close)
        : model.C2SFamilyAppointJob([userId, job], close);
    // The answer to the question counts only while the window is open, and close guards the later
    // answer to the request in the same way.
    ProxyTips.Ask(say(question), this.ifOpen(appoint));
  }
}

export class ProxyFamilyAppointManager extends proxyOf({
  view: FamilyAppointManagerView,
  controller: FamilyAppointManagerController,
  prefab: "uiprefab/Family/FamilyAppointManagerView",
}) {}
