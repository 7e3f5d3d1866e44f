/*
 * Declares the mailbox, its mails and the parameters for their text. A mail can carry both a
 * configId and literal title and content strings.
 */
import { bool, int32, int64, list, map, one, string } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { MailParamContentEnum } from "./enums.ts";

export const MailboxPb = message("MailboxPb", {
  mails: list(1, () => MailPb),
  expireProps: map(2, int32, int32),
});
export type MailboxPb = TypeOf<typeof MailboxPb>;

/**
 * mailId is a bigint, written 3n and not 3. contentParam is a list, so its parameters have an
 * order, while propParams is looked up by key.
 */
export const MailPb = message("MailPb", {
  mailId: int64(1),
  sendTime: int64(2),
  configId: int32(3),
  read: bool(4),
  received: bool(5),
  propParams: map(6, int32, int32),
  contentParam: list(7, () => MailContentParamPb),
  title: string(8),
  content: string(9),
});
export type MailPb = TypeOf<typeof MailPb>;

export const MailContentParamPb = provisional("MailContentParamPb", {
  paramEnum: one(1, MailParamContentEnum),
  param: string(2),
});
export type MailContentParamPb = TypeOf<typeof MailContentParamPb>;
