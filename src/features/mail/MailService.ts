/*
 * Ties each mail command to what follows its answer. The list and a pushed mail are handed to
 * MailModel, and deleting or claiming expired attachments recomputes the red dots. Reading and
 * claiming have no step here, because the changeData methods of the model mark those records.
 */
import { models } from "../../game/kit.ts";
import {
  Mail_MailDelete_CMD,
  Mail_MailDeleteAllRead_CMD,
  Mail_MailList_CMD,
  Mail_MailNewPush_CMD,
  Mail_MailRead_CMD,
  Mail_MailReceive_CMD,
  Mail_MailReceiveAll_CMD,
  Mail_MailReceiveExpireProps_CMD,
} from "../../net/commands/player.ts";
import { row, serviceOf } from "../../net/services/service.ts";

/**
 * Looked up at each call, since MailModel itself imports this module and isn't registered yet when
 * it loads.
 */
const model = () => models.MailModel;
const checkRed = () => model().checkRed();

export const MailService = serviceOf("MailService", {
  mailList: row(Mail_MailList_CMD, {
    apply: (mailbox) => model().mailListRet(mailbox),
    log: "邮件列表",
    errorLog: "邮件列表错误:",
  }),
  mailRead: row(Mail_MailRead_CMD),
  mailReceive: row(Mail_MailReceive_CMD),
  mailDelete: row(Mail_MailDelete_CMD, { apply: checkRed }),
  mailDeleteAllRead: row(Mail_MailDeleteAllRead_CMD, { apply: checkRed }),
  mailReceiveAll: row(Mail_MailReceiveAll_CMD),
  mailReceiveExpireProps: row(Mail_MailReceiveExpireProps_CMD, { apply: checkRed }),
  mailNewPush: row(Mail_MailNewPush_CMD, { apply: (mail) => model().mailNewPushRet(mail) }),
});
