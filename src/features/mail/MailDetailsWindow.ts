/*
 * Shows one mail and lets the player claim what is attached. setData keeps the mail and fills the
 * view; the button sends the claim, and its answer marks the mail in the model, shows the rewards
 * and closes the window. After a reconnection the same mail is drawn again.
 */
import {
  GameEvent,
  type ItemAmount,
  itemAmounts,
  Label,
  models,
  Node,
  PropItemController,
  ProxyRewards,
  proxyOf,
  UIController,
  VButton,
  VirtualList,
  viewOf,
} from "../../game/kit.ts";
import type { MailPb } from "../../net/messages/index.ts";
import { mailBody, mailTime, mailTitle } from "./mailTexts.ts";

export class MailDetailsView extends viewOf("MailDetailsView", {
  BlockBg: Node,
  titleLabel: Label,
  timeLabel: Label,
  contentLabel: Label,
  Receive: Node,
  propContent: VirtualList,
  sureButton: VButton,
}) {}

/** One mail with all it holds. */
export class MailDetailsController extends UIController<MailDetailsView> {
  private readonly model = models.MailModel;
  /**
   * An empty mail until setData is called, so a redraw before that has something to read.
   */
  private mail: MailPb = {};
  private rewards: ItemAmount[] = [];

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BlockBg", "Close");
    this.tap("sureButton", "onSureButtonHandler");
    // The answer to a claim may have been lost.
    this.hear(GameEvent.CaughtUp, () => this.setData(this.mail));
  }

  setData(mail: MailPb): void {
    this.mail = mail;
    this.rewards = itemAmounts(mail.propParams);
    const { titleLabel, timeLabel, contentLabel, Receive, sureButton } = this.view;
    titleLabel.string = mailTitle(mail);
    timeLabel.string = mailTime(mail);
    contentLabel.string = mailBody(mail);
    // Without attachments both the reward area and the button are hidden.
    Receive.active = sureButton.node.active = this.rewards.length > 0;
    // A claimed mail keeps its button, in grey; a missing flag counts as not claimed.
    sureButton.isGray = mail.received ?? false;
    this.fillList("propContent", this.rewards, PropItemController, (cell, item) => cell.onSetData(item, null, true));
  }

  onSureButtonHandler(): void {
    // Taken before the request, so the answer deals with this mail even if setData has brought
    // another one since.
    const { mail, model, rewards } = this;
    // Grey does not have to block the tap: a claimed mail sends no second request.
    if (mail.received) return;
    model.mailReceiveReq(mail.mailId!, () => {
      model.changeData_Receive(mail.mailId!);
      ProxyRewards.Show(rewards);
      // The window may have been closed while the answer was on its way. The rewards are shown
      // even then.
      if (this.isValid) this.Close();
    });
  }
}

export class ProxyMailDetails extends proxyOf({
  view: MailDetailsView,
  controller: MailDetailsController,
  prefab: "uiprefab/MailDetailsView",
}) {}
