/*
 * Plays the mail feature against the sandbox server: order and red dots, reading, claiming and
 * deleting, and answers that come late, get lost or meet a broken connection. Some tests enter the
 * game with the small mailbox built below, the others play a journey through the sandbox's own
 * letters. They check the requests sent, the model's records and what stands on the screen.
 */
import { expect, test, vi } from "vitest";
import { play } from "../../../sandbox/testkit/journeys.ts";
import { text as shown } from "../../../sandbox/testkit/wholeGame.ts";
import { enterGame, faults, isShown, openWindow, sent, step, tap, text } from "../../../sandbox/testkit/windows.ts";
import { nodeNamed, shownIn } from "../../../sandbox/tour/screen.ts";
import { FunctionOpenEnum, GeneralItemId as Id } from "../../config/enums.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { FunctionManager } from "../../game/gate/FunctionManager.ts";
import { VButton } from "../../game/kit.ts";
import {
  Mail_MailList_CMD,
  Mail_MailRead_CMD,
  Mail_MailReceive_CMD,
  Mail_MailReceiveExpireProps_CMD,
} from "../../net/commands/player.ts";
import type { MailPb } from "../../net/messages/index.ts";
import "./index.ts";
import { dotCount } from "../../../sandbox/testkit/dots.ts";
import { ProxyMailDetails } from "./MailDetailsWindow.ts";
import { ProxyMail } from "./MailWindow.ts";

const gift = new Map([
  [Id.DIAMOND, 30],
  [Id.COIN, 12_800],
]);
/**
 * Mails 2 and 3 have the same sendTime, and the sort is stable, so newest first gives 2, 3, 1.
 * Only mail 2 has attachments, and only mail 3 starts as read.
 */
const list: MailPb[] = [
  { mailId: 1n, sendTime: 10n, title: "Old news" },
  { mailId: 2n, sendTime: 20n, title: "A gift", propParams: gift },
  { mailId: 3n, sendTime: 20n, title: "Seen", read: true, received: true },
];
/**
 * Copies each mail, so that marks set in one test don't carry over into the next.
 */
const mailbox = (mails = list, expired = new Map<number, number>()) => ({
  mails: { list: mails.map((mail) => ({ ...mail })), expired },
});
const dots = () => ["Red_Mail_New", "Red_Mail_Receive"].map(dotCount);

test("the mailbox keeps its order, lights its dots and grows by pushes", async () => {
  const player = await enterGame(mailbox());
  const { MailModel } = models;
  expect([MailModel.mailList.map((mail) => mail.title), dots()]).toEqual([
    ["A gift", "Seen", "Old news"],
    [1, 1],
  ]);
  // The rewards are expected by ascending item id, whatever order the map was filled in.
  expect(MailModel.allRewards.map(({ itemId }) => itemId)).toEqual([...gift.keys()].sort((a, b) => a - b));

  MailModel.changeData_ReceiveAll();
  // Also for the mail without attachments, which the server hasn't called claimed yet.
  expect([MailModel.checkAllRead(), MailModel.checkAllReceived(), dots()]).toEqual([true, true, [0, 0]]);
  // Not even the letters that the server has left as they were.
  MailModel.mailListRet({ mails: [{ mailId: 2n, propParams: gift }] });
  // The answer names neither read nor received for mail 2, which counts as false and undoes the
  // marks set by the client. The other two mails are gone from the list, so mail 2 alone decides
  // both checks.
  expect([MailModel.checkAllRead(), MailModel.checkAllReceived()]).toEqual([false, false]);
  MailModel.changeData_ReceiveAll();
  player.mails.send({ title: "Fresh" });
  await step();
  // Fresh stands last, because the model sorts only when the server tells the whole list. It has
  // no attachments, so it lights the first dot and not the second.
  expect([MailModel.mailList.at(-1)?.title, dots()]).toEqual(["Fresh", [1, 0]]);
  FunctionManager.instance.SetForBid(FunctionOpenEnum.MAIL_SYS);
  MailModel.checkRed();
  // Fresh is still unread, but a closed function shows no dots.
  expect(dots()).toEqual([0, 0]);
});

test("a letter that comes while the mailbox is open stands on top of it", async () => {
  const player = await enterGame(mailbox());
  await openWindow(ProxyMail);
  player.mails.send({ title: "Fresh" });
  await step();
  // The model has put Fresh at the end of its list; the window's own sort brings it to the top.
  expect([text("titleLabel"), text("titleLabel", 1)]).toEqual(["Fresh", "A gift"]);
});

test("mails are read, claimed and cleared away", async () => {
  await openWindow(ProxyMail, { player: mailbox(list, new Map([[Id.RADISH, 5]])) });
  // The first draw claims the expired attachments without a tap, so their window has to be
  // dismissed before the list can be used.
  expect([text("desLabel"), sent().at(-1)]).toEqual([
    "过期邮件自动获取附件奖励",
    Mail_MailReceiveExpireProps_CMD.label,
  ]);
  tap("RewardsView");

  // Counted from 0, this is the third row, which is mail 1 in the order 2, 3, 1.
  tap("clickBtn", 2);
  await step(0.5);
  expect([sent(Mail_MailRead_CMD), text("contentLabel")]).toEqual([[{ value: 1n }], ""]);
  ProxyMailDetails.Close();
  // The record is marked as read by now, so the same tap opens the details without a request.
  tap("clickBtn", 2);
  expect(sent(Mail_MailRead_CMD)).toEqual([]);
  ProxyMailDetails.Close();

  tap("receiveAllBtn");
  await step(0.5);
  expect(isShown("isReward")).toBe(true);
  tap("RewardsView");
  tap("delectAllBtn");
  // Claiming all has also marked every letter as read, so deleting the read ones leaves none.
  expect(isShown("notHasMaill")).toBe(true);
});

test("on a slow line the mailbox fills also when it is opened a second time", async () => {
  await enterGame(mailbox());
  // The answer is held back until the first window is closed and the second one is up, and step(2)
  // outlasts that delay.
  faults().next(`6-${Mail_MailList_CMD.sub}`, { delay: 1500 });
  await openWindow(ProxyMail);
  ProxyMail.Close();
  await openWindow(ProxyMail);
  await step(2);
  expect(text("titleLabel")).toBe("A gift");
});

test("a letter shows its text with the values filled in, and is claimed once", async () => {
  const window = await openWindow(ProxyMailDetails, { player: mailbox() });
  const letter = models.MailModel.getMailPbById(2n)!;
  // The window gets a copy with a text of its own, while letter stays the model's record. The
  // claim must therefore find the record by its id for letter.received to turn true.
  window.setData({
    ...letter,
    content: "%s, %s, %s",
    contentParam: [
      { paramEnum: "REPLACE", param: "Snail" },
      { paramEnum: "TO_NUMBER", param: "12800" },
      { paramEnum: "TO_TIME", param: "240000" },
    ],
  });
  expect(text("contentLabel")).toBe("Snail, 12.8K, 4分钟");
  tap("sureButton");
  expect([sent(), letter.received, ProxyMailDetails.IsOpened()]).toEqual([[Mail_MailReceive_CMD.label], true, false]);
});

test("after a break the open mailbox shows what came meanwhile, and asks once", async () => {
  const { player, stage, until } = await play();
  ProxyMail.Open();
  await until(() => isShown("ListView"));
  stage.server.drop();
  player.mails.add({ title: "Meanwhile" });
  // Counts the list answers from the break on. The model catches up by asking for the list and the
  // window just draws when that is done, so one answer serves both.
  const answered = vi.spyOn(models.MailModel, "mailListRet");
  await until(() => shown("titleLabel") === "Meanwhile", 10);
  expect(answered).toHaveBeenCalledOnce();
});

test('a letter that the server leaves unclaimed shows as such soon after "Claim all"', async () => {
  const { player, tap, wait } = await play({ way: ["featureBtn", "MailBtn", "RewardsView"] });
  await tap("receiveAllBtn");
  const [left] = player.mails.list.filter(({ propParams }) => propParams?.size);
  // The client has already marked this letter as received. Only the list asked for soon after
  // claiming can correct that, and it lights the second dot alone, as the letter stays read.
  left!.received = false;
  await wait(1.5);
  const { MailModel } = models;
  expect([MailModel.getMailPbById(left!.mailId!)?.received, dots()]).toEqual([false, [0, 1]]);
});

test("a letter that was opened while another came lies there open", async () => {
  const { player, tap, wait, stage } = await play({ way: ["featureBtn", "MailBtn", "RewardsView"] });
  const unread = () => shownIn(nodeNamed("MailView")!).filter(({ name }) => name === "Node@close").length;
  const before = unread();
  // The delay lets the new letter redraw the list between the tap and its answer. One unread
  // letter is added and one becomes read, so the count ends where it began.
  stage.server.faults.next(`6-${Mail_MailRead_CMD.sub}`, { delay: 500 });
  await tap("clickBtn");
  player.mails.send({ title: "Meanwhile" });
  await wait(1);
  expect(unread()).toBe(before);
});

test("a letter whose claim was done, but not answered, offers no other one", async () => {
  const { stage, tap, wait } = await play({ way: ["featureBtn", "MailBtn", "RewardsView", "clickBtn"] });
  // The claim is carried out but its answer is dropped, so the gray button can't come from a plain
  // reply to this tap.
  stage.server.faults.next(`6-${Mail_MailReceive_CMD.sub}`, { lost: true });
  await tap("sureButton");
  await wait(8);
  expect(nodeNamed("MailDetailsView/sureButton")?.getComponent(VButton)?.isGray).toBe(true);
});
