/*
 * Turns a mail record into the texts shown for it. When its configId finds a table entry, title
 * and body come from there; otherwise they come from the mail's own fields, or are empty if those
 * are missing.
 */
import { StringHelper } from "../../framework/text/StringHelper.ts";
import { DataCache, DateHelper, NumberHelper, texts } from "../../game/kit.ts";
import type { MailContentParamPb, MailPb } from "../../net/messages/index.ts";

const templateOf = ({ configId }: MailPb) => (configId ? DataCache.tables.TbMailConfig.get(configId) : undefined);

export function mailTitle(mail: MailPb): string {
  const title = templateOf(mail)?.nameId_ref;
  return title ? texts.get(title.id) : (mail.title ?? "");
}

export const mailTime = ({ sendTime = 0n }: MailPb): string =>
  DateHelper.formatFromTimestamp(Number(sendTime), "yyyy/MM/dd  hh:mm");

export function mailBody(mail: MailPb): string {
  const template = templateOf(mail);
  const values = (mail.contentParam ?? []).filter(({ param }) => param).map(paramText);
  const text = template ? texts.get(template.descId) : (mail.content ?? "");
  return StringHelper.replace(text, "%s", values);
}

function paramText({ paramEnum, param = "" }: MailContentParamPb): string {
  if (paramEnum === "TO_LANGUAGE") return texts.get(Number(param));
  // The parameter counts milliseconds and the helper takes seconds, so "240000" is passed on as
  // 240.
  if (paramEnum === "TO_TIME") return DateHelper.secondsFormatBriefTime(Number(param) / 1000);
  if (paramEnum === "TO_NUMBER") return NumberHelper.getNumFormat(param);
  return param;
}
