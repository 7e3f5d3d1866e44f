/*
 * Draws one mail as a list row and opens its details on a tap. The row keeps the very record it
 * was given, so what the model later changes in it shows as soon as a read or receive event calls
 * showState again. A read mail opens at once; an unread one is first reported to the server and
 * opens from the answer.
 */
import {
  Button,
  GameEvent,
  itemAmounts,
  Label,
  models,
  Node,
  PropItemController,
  UIController,
  viewOf,
} from "../../game/kit.ts";
import type { MailPb } from "../../net/messages/index.ts";
import { ProxyMailDetails } from "./MailDetailsWindow.ts";
import { mailTime, mailTitle } from "./mailTexts.ts";

export class MailItem extends viewOf("MailItem", {
  close: Node,
  open: Node,
  titleLabel: Label,
  timeLabel: Label,
  propContent: Node,
  isReward: Node,
  clickBtn: Button,
}) {}

/** A mail in the list. */
export class MailItemController extends UIController<MailItem> {
  static override readonly View = MailItem;
  private readonly model = models.MailModel;
  private mail: MailPb = {};

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("clickBtn", "onClickBtnHandler");
    this.hear(GameEvent.MailReadSuccess, this.onMailChanged);
    this.hear(GameEvent.MailReceiveSuccess, this.onMailChanged);
  }

  setData(mail: MailPb): void {
    this.mail = mail;
    this.view.titleLabel.string = mailTitle(mail);
    this.view.timeLabel.string = mailTime(mail);
    const [first] = itemAmounts(mail.propParams);
    this.view.propContent.active = first !== undefined;
    // The row has room for one attachment, so the others show only in the details.
    if (first) this.nested("propContent", PropItemController).onSetData(first, null, true);
    this.showState();
  }

  onClickBtnHandler(): void {
    // Held in locals, because the row may be given another mail before the answer comes; the one
    // that was tapped is marked and opened.
    const { mail, model } = this;
    if (mail.read) return this.openDetails(mail);
    const open = this.ifOpen(() => this.openDetails(mail));
    model.mailReadReq(mail.mailId!, () => {
      model.changeData_Read(mail.mailId!);
      open();
    });
  }

  onMailChanged(_event: string, mailId: bigint): void {
    // Each row hears the events of all mails, so the id picks the row concerned.
    if (mailId === this.mail.mailId) this.showState();
  }

  private openDetails(mail: MailPb): void {
    ProxyMailDetails.Open((window) => window.setData(mail));
  }

  private showState(): void {
    const { read = false, received = false, propParams } = this.mail;
    this.view.open.active = read;
    this.view.close.active = !read;
    this.view.isReward.active = received && Boolean(propParams?.size);
  }
}
