/*
 * Shows the mailbox and carries out deleting, claiming all and claiming what has expired. The
 * answer to a list request, a pushed mail and the catching up after a break all end in draw, which
 * fills the list anew from the model. The window keeps no mails of its own.
 */
import {
  Button,
  GameEvent,
  models,
  Node,
  ProxyRewards,
  proxyOf,
  RedDef,
  say,
  TipsManager,
  UIController,
  VirtualList,
  viewOf,
} from "../../game/kit.ts";
import { MailItemController } from "./MailItem.ts";
import { newestFirst } from "./MailModel.ts";

const NOTHING_LEFT = 900003407;

export class MailView extends viewOf("MailView", {
  BlockBg: Node,
  closeBtn: Button,
  ListView: VirtualList,
  notHasMaill: Node,
  delectAllBtn: Button,
  receiveAllBtn: Button,
  receiveAllBtn_redDot: Node,
}) {}

/** The mailbox. */
export class MailController extends UIController<MailView> {
  private readonly model = models.MailModel;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BlockBg", "Close");
    this.tap("closeBtn", "Close");
    this.tap("delectAllBtn", "onDelectAllBtnHandler");
    this.tap("receiveAllBtn", "onReceiveAllBtnHandler");
    this.redMark("receiveAllBtn_redDot", RedDef.Red_Mail_New);
    this.view.notHasMaill.active = false;
    for (const event of [GameEvent.CaughtUp, GameEvent.MailArrived]) this.hear(event, this.draw);
    this.askUntilAnswered(() => this.askForMails());
  }

  onDelectAllBtnHandler(): void {
    // Deleting takes nothing out of the model's list, so the list is asked for again and drawn
    // from that answer.
    this.model.mailDelectAllReq(this.ifOpen(() => this.askUntilAnswered(() => this.askForMails())));
  }

  onReceiveAllBtnHandler(): void {
    const { model } = this;
    // An unread mail without attachments is enough to go on, since claiming all also marks it as
    // read.
    if (model.checkAllRead() && model.checkAllReceived()) return TipsManager.toastText(NOTHING_LEFT);
    model.mailReceiveAllReq(() => {
      // Must come before the records change: allRewards skips received mails and would no longer
      // find these.
      ProxyRewards.Show(model.allRewards);
      model.changeData_ReceiveAll();
    });
  }

  private askForMails(): void {
    this.model.mailListReq(this.ifOpen(() => this.draw()));
  }

  /** What expired with its attachments is claimed by itself. */
  private draw(): void {
    const { model } = this;
    // Sorted again here, because the model appends a pushed mail at the end of its list.
    this.fillList("ListView", newestFirst(model.mailList), MailItemController, (row, mail) => row.setData(mail));
    this.view.notHasMaill.active = model.mailList.length === 0;
    // Kept in a local, since a list answer arriving before the claim's answer puts another array
    // into the model.
    const expired = model.expirePropsList;
    if (expired.length === 0) return;
    model.mailReceiveExpirePropsReq(() => {
      ProxyRewards.Show(expired, say("过期邮件自动获取附件奖励"));
      model.changeData_ReceiveExpireProps();
    });
  }
}

export class ProxyMail extends proxyOf({ view: MailView, controller: MailController, prefab: "uiprefab/MailView" }) {}
