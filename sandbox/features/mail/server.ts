/*
 * Keeps each player's mails in memory and answers the mail commands. New letters enter through
 * add, which numbers and dates them, and send also pushes them to the client. Attachments stay in
 * the mail until receive grants them and marks the mail as received, so a mail pays out once. What
 * expired mails held lies in a separate map with its own command. Both shares and the constructor
 * fill the same list as later deliveries do.
 */
import { GeneralItemId as Id } from "../../../src/config/enums.ts";
import { itemAmounts } from "../../../src/game/common/itemAmounts.ts";
import {
  Mail_MailDelete_CMD,
  Mail_MailDeleteAllRead_CMD,
  Mail_MailList_CMD,
  Mail_MailNewPush_CMD,
  Mail_MailRead_CMD,
  Mail_MailReceive_CMD,
  Mail_MailReceiveAll_CMD,
  Mail_MailReceiveExpireProps_CMD,
} from "../../../src/net/commands/player.ts";
import type { MailPb } from "../../../src/net/messages/index.ts";
import {
  DAY,
  ErrorCode,
  grantQuietly,
  HOUR,
  MINUTE,
  type Player,
  PlayerPart,
  playerPart,
  push,
  Reason,
  refuse,
  serve,
  veteranShare,
} from "../../server/index.ts";
import { Letter } from "./rows.ts";

declare module "../../server/game/Player.ts" {
  interface Player {
    readonly mails: Mails;
  }
}

/**
 * A letter as its writer sees it. Number and date are left out because add assigns them.
 */
type Letters = Omit<MailPb, "mailId" | "sendTime">;

class Mails extends PlayerPart {
  list: MailPb[] = [];
  /** What expired mails still hold. */
  expired = new Map<number, number>();
  /**
   * The number given last. It is raised before use, so the first mail is 1, and deleting mails
   * never frees a number.
   */
  private last = 0n;

  constructor(player: Player) {
    super(player);
    // Each letter is dated a minute earlier than the one before it: the first is from now, the
    // seventh six minutes old. The fields above are set right after super, so add can use them
    // here.
    for (const [index, letter] of letters(player).entries()) this.add(letter, index * MINUTE);
  }

  /**
   * The age in milliseconds is taken off the player's clock. The mail goes to the end of the list
   * whatever its date, so the list isn't sorted by time.
   */
  add(letter: Letters, age = 0): MailPb {
    const mail = { mailId: ++this.last, sendTime: BigInt(this.player.clock.date() - age), ...letter };
    this.list.push(mail);
    return mail;
  }

  /** Delivers a letter to a player who may be watching. */
  send(letter: Letters): void {
    push(this.player, Mail_MailNewPush_CMD, this.add(letter));
  }

  find(mailId: bigint): MailPb {
    return this.list.find((mail) => mail.mailId === mailId) ?? refuse(ErrorCode.notOwned);
  }

  /**
   * A mail without attachments or one already received is passed over without an error, which lets
   * the command for all mails call this on each of them.
   */
  receive(mail: MailPb): void {
    if (mail.received || !mail.propParams) return;
    grantQuietly(this.player, itemAmounts(mail.propParams), Reason.MAIL);
    mail.received = true;
  }

  receiveExpired(): void {
    grantQuietly(this.player, itemAmounts(this.expired), Reason.MAIL);
    // Emptying the map makes a repeated request grant nothing.
    this.expired.clear();
  }
}
playerPart("mails", Mails);

serve(Mail_MailList_CMD, ({ mails }) => ({ mails: mails.list, expireProps: mails.expired }));
serve(Mail_MailRead_CMD, ({ mails }, { value }) => {
  mails.find(value).read = true;
});
serve(Mail_MailReceive_CMD, ({ mails }, { value }) => mails.receive(mails.find(value)));
serve(Mail_MailDelete_CMD, ({ mails }, { value }) => {
  // An unknown number changes nothing. Unclaimed attachments don't hold the mail back here and go
  // with it.
  mails.list = mails.list.filter((mail) => mail.mailId !== value);
});
serve(Mail_MailDeleteAllRead_CMD, ({ mails }) => {
  // Unread mails stay, and so do read ones whose attachments are still unclaimed.
  mails.list = mails.list.filter(({ read, received, propParams }) => !read || (propParams && !received));
});
serve(Mail_MailReceiveAll_CMD, ({ mails }) => {
  for (const mail of mails.list) {
    mails.receive(mail);
    // Mails without attachments are marked as read too, so deleting all read mails afterwards
    // empties the list.
    mail.read = true;
  }
});
serve(Mail_MailReceiveExpireProps_CMD, ({ mails }) => mails.receiveExpired());

veteranShare("mail", ({ mails }) => {
  mails.expired.set(Id.RADISH, 20);
  mails.add(arenaResults, 14 * HOUR);
  const propParams = new Map([
    [Id.DIAMOND, 1_000],
    [Id.COIN, 500_000],
    [Id.RADISH, 200],
    [Id.SPEED_UP_TICKET, 10],
    [Id.SKILL_TICKET, 10],
    [Id.PEER_TICKET, 10],
  ]);
  mails.add(
    { title: "老朋友，好久不见", content: "你不在的时候，大家把你的那份都留着。蜗牛负责搬运，所以才到。", propParams },
    3 * DAY,
  );
});

/**
 * The two values fill the two placeholders of the arena text in this order. They are strings, and
 * paramEnum tells how each is to be shown.
 */
const arenaResults: Letters = {
  configId: Letter.ARENA,
  contentParam: [
    { paramEnum: "TO_NUMBER", param: "12800" },
    { paramEnum: "TO_TIME", param: "240000" },
  ],
  propParams: new Map([[Id.DIAMOND, 80]]),
};

/** What waits for a new player, the newest first. */
const letters = ({ role }: Player): Letters[] => [
  {
    configId: Letter.REFUND,
    propParams: new Map([
      [Id.DIAMOND, 300],
      [Id.COIN, 50_000],
      [Id.RADISH, 20],
    ]),
  },
  {
    configId: Letter.WELCOME,
    contentParam: [{ paramEnum: "REPLACE", param: role.name }],
    propParams: new Map([[Id.COIN, 8_000]]),
  },
  { configId: Letter.SNAIL },
  { configId: Letter.FEEDING, read: true, received: true },
  { configId: Letter.RACE },
  { configId: Letter.POST_OFFICE },
  { configId: Letter.LOST_AND_FOUND, read: true, received: true },
];
