/*
 * Keeps a player's club counts and claims in two tallies, one for the day and one for good.
 * Updates pass through note, which feeds both; the info command lists them, and the reward command
 * checks a mission against the tally its row names before paying.
 */
import {
  GameClub_Info_SubCMD,
  GameClub_Reward_SubCMD,
  GameClub_Update_SubCMD,
} from "../../../src/net/commands/friends.ts";
import {
  ErrorCode,
  every,
  grant,
  PlayerPart,
  playerPart,
  Reason,
  refuse,
  rowOf,
  serve,
  veteranShare,
} from "../../server/index.ts";
import { ClubCounter } from "./rows.ts";

declare module "../../server/game/Player.ts" {
  interface Player {
    readonly club: Club;
  }
}

/**
 * A function, so that no two tallies share a map or a set.
 */
const newTally = () => ({ counts: new Map<number, number>(), claimed: new Set<number>() });

class Club extends PlayerPart {
  daily = newTally();
  forever = newTally();

  /** The platform tells today's count; what that has grown by adds to the total. */
  note(type: number, count: number): void {
    // Reports are running counts, not steps: 2 likes and then 5 add 3 to the total, and a second 5
    // adds nothing.
    const gain = count - (this.daily.counts.get(type) ?? 0);
    if (!(type in ClubCounter) || gain <= 0) return;
    this.daily.counts.set(type, count);
    // Joining stays at 1, though it is gained anew when reported after the daily tally was
    // replaced.
    this.forever.counts.set(type, type === ClubCounter.JOINED ? 1 : (this.forever.counts.get(type) ?? 0) + gain);
  }
}
playerPart("club", Club);

every("day", ({ club }) => {
  club.daily = newTally();
});

const listOf = (counts: Map<number, number>) => Array.from(counts, ([type, count]) => ({ type, count: BigInt(count) }));

serve(GameClub_Info_SubCMD, ({ club: { daily, forever } }) => ({
  dailyList: listOf(daily.counts),
  dailyReward: [...daily.claimed],
  foreverList: listOf(forever.counts),
  foreverReward: [...forever.claimed],
}));

serve(GameClub_Update_SubCMD, ({ club }, { dataList }) => {
  for (const { type = 0, count = 0n } of dataList) club.note(type, Number(count));
});

serve(GameClub_Reward_SubCMD, (player, { value: id }) => {
  const { daily, type, needCount, rewards } = rowOf("GameIndustryReward", id);
  const { counts, claimed } = daily ? player.club.daily : player.club.forever;
  // Both checks rely on refuse to end the request, as nothing returns after it.
  if (claimed.has(id)) refuse(ErrorCode.alreadyClaimed);
  if ((counts.get(type) ?? 0) < needCount) refuse(ErrorCode.notClaimable);
  claimed.add(id);
  grant(player, rewards, Reason.GAME_INDUSTRY_GAIN);
});

veteranShare("club", ({ club }) => {
  // Set before the notes, so that today's 2 likes come on top: 54 in all. That makes the 50 likes
  // mission claimable, while only mission 1 is marked as claimed.
  club.forever.counts.set(ClubCounter.LIKES, 52);
  club.note(ClubCounter.JOINED, 1);
  club.note(ClubCounter.LIKES, 2);
  club.forever.claimed.add(1);
});
