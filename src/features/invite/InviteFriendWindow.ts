/*
 * Shows the invitation steps as a list of goals, each of which can be claimed or leads to sharing.
 * The proxy first asks for the info and then opens the window, whose controller draws from the
 * model. A claim goes to the model, which raises InviteChange, and that redraws the list.
 */
import { SdkManager } from "../../boot/sdk/SdkManager.ts";
import { type Goal, GoalItemController } from "../../game/common/GoalItem.ts";
import {
  Button,
  DataCache,
  GameEvent,
  models,
  proxyOf,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../game/kit.ts";
import type { InviteRewardInfo } from "../../net/messages/index.ts";
import { InviteStatus } from "./InviteFriendModel.ts";

const INVITATION_CARD = 1;
const GO_SHARE = 900002202;
/**
 * SHORT has no entry, so goalOf falls back to the text for sharing.
 */
const buttonTexts: Readonly<Record<number, number>> = {
  [InviteStatus.CLAIMABLE]: 900002203,
  [InviteStatus.CLAIMED]: 900010013,
};

/**
 * Fields missing from the message take the defaults: id 0 and a step not yet reached. A step that
 * the table doesn't know yields no goal at all.
 */
function goalOf({ cfgId = 0, status = InviteStatus.SHORT }: InviteRewardInfo, count: number): Goal | undefined {
  const step = DataCache.tables.TbInviteFriendReward.get(cfgId);
  if (!step) return undefined;
  const canClaim = status === InviteStatus.CLAIMABLE;
  // With 2 guests, a step that needs 3 and has the status SHORT gets the sharing text, isn't grey
  // and shares the card when tapped.
  return {
    desc: texts.fill(step.descId, step.needCount),
    reward: step.rewards[0],
    count,
    needCount: step.needCount,
    buttonText: texts.get(buttonTexts[status] ?? GO_SHARE),
    canClaim,
    isGrey: status === InviteStatus.CLAIMED,
    // The status decides, not the count: the server has to have marked the step as claimable.
    onTap: () => {
      if (canClaim) models.InviteFriendModel.onInviteFriendRewardReq(cfgId);
      else SdkManager.instance.onShareMessage(INVITATION_CARD);
    },
  };
}

export class InviteFriendView extends viewOf("InviteFriendView", {
  BtnMask: Button,
  closeBtn: Button,
  inviteListView: VirtualList,
}) {}

export class InviteFriendController extends UIController<InviteFriendView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "Close");
    this.tap("closeBtn", "Close");
    this.hear(GameEvent.InviteChange, this.draw);
    // The answer may come after the window was closed, and ifOpen then drops the drawing.
    this.askAfterBreaks(() => models.InviteFriendModel.onInviteFriendInfoReq(this.ifOpen(() => this.draw())));
    // Needs no request of its own, as the proxy's has already filled the model.
    this.draw();
  }

  private draw(): void {
    // Without an info the list is simply empty.
    const { infoList = [], inviteFriendCount = 0 } = models.InviteFriendModel.inviteFriendInfo ?? {};
    this.fillList("inviteListView", infoList, GoalItemController, (row, step) =>
      row.onInitView(goalOf(step, inviteFriendCount)),
    );
  }
}

const Window = proxyOf({
  view: InviteFriendView,
  controller: InviteFriendController,
  prefab: "uiprefab/invite/InviteFriendView",
});

export class ProxyInviteFriend extends Window {
  /** Opens when the server has told the steps. */
  static override Open(...values: Parameters<typeof Window.Open>): void {
    // The arrow function keeps the meaning of super, so the parent's Open still runs from within
    // the callback.
    models.InviteFriendModel.onInviteFriendInfoReq(() => super.Open(...values));
  }
}
