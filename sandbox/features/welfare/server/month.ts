/*
 * Keeps each player's sign-in calendar for the current month and answers the client's sign-in
 * commands. A login marks the day as open, and collecting its reward moves it to normal, from
 * where a VIP claim moves it on to special. A missed day has no entry at all until it is bought
 * back with a re-sign. The sums for many days build on the same map, and a new month empties
 * everything.
 */
import { StatusEnum } from "../../../../src/config/openEnums.ts";
import { signInCommands } from "../../../../src/net/commands/activities.ts";
import type { SignInfoDto } from "../../../../src/net/messages/index.ts";
import {
  Deed,
  ErrorCode,
  every,
  findRow,
  grant,
  onDeed,
  PlayerPart,
  playerPart,
  Reason,
  refuse,
  rowOf,
  rowsOf,
  serve,
  take,
  veteranShare,
} from "../../../server/index.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly month: Month;
  }
}

/** The sign-in of this month. */
class Month extends PlayerPart {
  /** Only the days with a login, and those that were made up. */
  days = new Map<number, StatusEnum>();
  /** Of the rewards for so many days. */
  claimed: number[] = [];
  reSigns = 0;

  get today(): number {
    return new Date(this.player.clock.date()).getDate();
  }

  /** The rewards for so many days that are reached and not taken. */
  get due() {
    const now = new Date(this.player.clock.date());
    // Day 0 of the next month is the last day of this one. It caps the row of 999 days, so that in
    // a 30-day month 30 signed days are enough.
    const length = new Date(now.getFullYear(), now.getMonth() + 1, 0).getDate();
    // Days with a login whose reward still waits don't count.
    const signed = this.days.size - this.unsigned.length;
    return rowsOf("SignDaysReward").filter(
      ({ id, days }) => signed >= Math.min(days, length) && !this.claimed.includes(id),
    );
  }

  get unsigned(): number[] {
    return [...this.days.keys()].filter((day) => this.days.get(day) === StatusEnum.SIGN_LOGINED);
  }

  sign(days: readonly number[]): void {
    if (days.length === 0) refuse(ErrorCode.notClaimable);
    for (const day of days) this.days.set(day, StatusEnum.SIGN_REWARD_NORMAL);
    // Day 9, for example, brings the third gift in its second week: 20,000 coins.
    const items = days.flatMap((day) => rowOf("SignReward", day).items);
    grant(this.player, items, Reason.SIGN_REWARD_GAIN);
  }

  tell(): SignInfoDto {
    const signDays = [...this.days].map(([days, status]) => ({ days, status }));
    return { signDays, daysRewards: this.claimed, usedResignTimes: this.reSigns };
  }
}
playerPart("month", Month);

every("month", ({ month }) => {
  month.days.clear();
  month.claimed = [];
  month.reSigns = 0;
});

onDeed((player, { deed }) => {
  if (deed !== Deed.LOGIN) return;
  const { days, today } = player.month;
  // A second login on the same day must not reopen a day already collected, or its reward could be
  // had again.
  if (!days.has(today)) days.set(today, StatusEnum.SIGN_LOGINED);
});

serve(signInCommands[1], ({ month }) => month.tell());

serve(signInCommands[2], (player) => {
  const { month } = player;
  // The earliest day without an entry comes first; the client has no choice of day.
  const missed = rowsOf("SignReward").find(({ days }) => days <= month.today && !month.days.has(days));
  if (!missed) refuse(ErrorCode.notClaimable);
  // The count picks the price: 20 diamonds for the first re-sign, 150 for the fifth, and a sixth
  // finds no row.
  const price = findRow("SignRewardConfig", ++month.reSigns) ?? refuse(ErrorCode.usedUp);
  take(player, price.consume, Reason.SIGN_REWARD_RESIGN_LOST);
  month.sign([missed.days]);
  return month.tell();
});

serve(signInCommands[3], ({ month }) => {
  month.sign(month.unsigned);
  return month.tell();
});

serve(signInCommands[4], (player, { value: day }) => {
  const { month, vip } = player;
  const { viplevel, viprewards } = rowOf("SignReward", day);
  // The normal reward has to be collected first, and the special status bars a second claim.
  if (!viplevel || month.days.get(day) !== StatusEnum.SIGN_REWARD_NORMAL) refuse(ErrorCode.notClaimable);
  if (vip.level < viplevel) refuse(ErrorCode.vipTooLow);
  month.days.set(day, StatusEnum.SIGN_REWARD_SPECIAL);
  grant(player, viprewards, Reason.SIGN_REWARD_VIP_GAIN);
  return month.tell();
});

serve(signInCommands[5], (player) => {
  const { month } = player;
  // Read once, before the ids are noted as claimed: the getter would leave these rows out
  // afterwards.
  const { due } = month;
  if (due.length === 0) refuse(ErrorCode.notClaimable);
  month.claimed.push(...due.map(({ id }) => id));
  grant(
    player,
    due.flatMap(({ items }) => items),
    Reason.SIGN_REWARD_TOTAL_GAIN,
  );
  return month.tell();
});

// Three days are missed. Of what the others bring, the VIP rewards after the first week and the latest sum are left.
veteranShare("month", ({ month }) => {
  for (let day = 1; day < month.today; day++) {
    if ([6, 11, 13].includes(day)) continue;
    month.days.set(day, day <= 7 && month.today > 9 ? StatusEnum.SIGN_REWARD_SPECIAL : StatusEnum.SIGN_REWARD_NORMAL);
  }
  // On the 15th, 11 days are signed, so the sums for 3 and 6 days are taken and that for 10 is
  // left.
  month.claimed = month.due.slice(0, -1).map(({ id }) => id);
});
