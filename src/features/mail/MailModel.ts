import {
  BaseModel,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  type ItemAmount,
  itemAmounts,
  type OnError,
  type OnOk,
  RedDef,
  registerModel,
  ServerService,
  setDot,
  vemo,
} from "../../game/kit.ts";
import type { MailboxPb, MailPb, SucceedResponse } from "../../net/messages/index.ts";
import { MailService } from "./MailService.ts";

export const newestFirst = (mails: readonly MailPb[]): MailPb[] =>
  [...mails].sort((a, b) => Number((b.sendTime ?? 0n) - (a.sendTime ?? 0n)));

/** The mailbox as the server last told it, and what the player has done with it since. */
export class MailModel extends BaseModel {
  /** Newest first, but for what has arrived since the server told it. */
  mailList: MailPb[] = [];
  /** Attachments of expired mails that nobody has claimed yet. */
  expirePropsList: ItemAmount[] = [];

  override AddMessageListener(): void {
    this.catchUpBy(() => this.mailListReq());
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id }) => {
      if (id === FunctionOpenEnum.MAIL_SYS) this.checkRed();
    });
  }

  /** The attachments of every mail that isn't claimed yet, mail by mail. */
  get allRewards(): ItemAmount[] {
    return this.mailList.filter((mail) => !mail.received).flatMap((mail) => itemAmounts(mail.propParams));
  }

  checkAllRead(): boolean {
    return this.mailList.every((mail) => mail.read);
  }
  /** There is nothing to claim in a mail without attachments, whatever the server says. */
  checkAllReceived(): boolean {
    return this.mailList.every((mail) => mail.received || !mail.propParams?.size);
  }
  getMailPbById(mailId: bigint): MailPb | undefined {
    return this.mailList.find((mail) => mail.mailId === mailId);
  }

  mailListReq(onOk?: OnOk<MailboxPb>, onErr?: OnError): void {
    ServerService.reqUnique(MailService.mailList(), onOk, onErr);
  }
  mailReadReq(mailId: bigint, onOk?: OnOk<SucceedResponse>, onErr?: OnError): void {
    ServerService.reqUnique(MailService.mailRead({ value: mailId }), onOk, onErr);
  }
  mailReceiveReq(mailId: bigint, onOk?: OnOk<SucceedResponse>, onErr?: OnError): void {
    ServerService.reqUnique(MailService.mailReceive({ value: mailId }), onOk, onErr);
  }
  mailDelectReq(mailId: bigint, onOk?: OnOk<SucceedResponse>, onErr?: OnError): void {
    ServerService.reqUnique(MailService.mailDelete({ value: mailId }), onOk, onErr);
  }
  mailDelectAllReq(onOk?: OnOk<SucceedResponse>, onErr?: OnError): void {
    ServerService.reqUnique(MailService.mailDeleteAllRead(), onOk, onErr);
  }
  mailReceiveAllReq(onOk?: OnOk<SucceedResponse>, onErr?: OnError): void {
    ServerService.reqUnique(MailService.mailReceiveAll(), onOk, onErr);
  }
  mailReceiveExpirePropsReq(onOk?: OnOk<SucceedResponse>, onErr?: OnError): void {
    ServerService.reqUnique(MailService.mailReceiveExpireProps(), onOk, onErr);
  }

  mailListRet({ mails = [], expireProps }: MailboxPb): void {
    // An open row goes on with its own record. What the wire leaves out is false, whatever the client took it for.
    const records = new Map(this.mailList.map((mail) => [mail.mailId, mail]));
    const known = mails.map((mail) =>
      Object.assign(records.get(mail.mailId ?? 0n) ?? {}, { read: false, received: false }, mail),
    );
    this.mailList = newestFirst(known);
    this.expirePropsList = itemAmounts(expireProps);
    this.checkRed();
  }
  mailNewPushRet(mail: MailPb): void {
    this.mailList.push(mail);
    vemo.message.dispatchEvent(GameEvent.MailArrived);
    this.checkRed();
  }

  changeData_Read(mailId: bigint): void {
    const mail = this.getMailPbById(mailId);
    if (mail) mail.read = true;
    vemo.message.dispatchEvent(GameEvent.MailReadSuccess, mailId);
    this.checkRed();
  }
  changeData_Receive(mailId: bigint): void {
    const mail = this.getMailPbById(mailId);
    if (mail) mail.received = true;
    vemo.message.dispatchEvent(GameEvent.MailReceiveSuccess, mailId);
    this.checkRed();
  }
  changeData_ReceiveAll(): void {
    for (const mail of this.mailList) {
      if (mail.received) continue;
      mail.read = true;
      vemo.message.dispatchEvent(GameEvent.MailReadSuccess, mail.mailId);
      if (!mail.propParams?.size) continue;
      mail.received = true;
      vemo.message.dispatchEvent(GameEvent.MailReceiveSuccess, mail.mailId);
    }
    this.checkRed();
    // The server may have left some unclaimed.
    this.askSoon("Claimed", () => this.mailListReq());
  }
  changeData_ReceiveExpireProps(): void {
    this.expirePropsList = [];
  }

  checkRed(): void {
    const open = FunctionManager.instance.IsOpen(FunctionOpenEnum.MAIL_SYS);
    setDot(RedDef.Red_Mail_New, open && !this.checkAllRead());
    setDot(RedDef.Red_Mail_Receive, open && !this.checkAllReceived());
  }
}

registerModel(MailModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    MailModel: MailModel;
  }
}
declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.MailReadSuccess]: bigint;
    [GameEvent.MailReceiveSuccess]: bigint;
  }
}
