/*
 * Fills the mission table of the game club and names the counters by which the missions are
 * measured.
 */
import { GeneralItemId as Id } from "../../../src/config/enums.ts";
import { item, rows, text } from "../../tables/rows.ts";

/** What the platform counts. The last two begin anew every day. */
export enum ClubCounter {
  JOINED = 1,
  LIKES = 4,
  COMMENTS = 5,
}

/**
 * Daily flag, counter, count needed, diamonds, words. The id is the position plus one, and claims
 * are kept by id, so a mission put in the middle would shift the claims of those after it.
 */
const missions = [
  [false, ClubCounter.JOINED, 1, 200, text("加入游戏圈", "加入遊戲圈", "Join the club")],
  [true, ClubCounter.LIKES, 1, 10, text("今日点赞 1 次", "今日按讚 1 次", "Like a post today")],
  [true, ClubCounter.LIKES, 5, 30, text("今日点赞 5 次", "今日按讚 5 次", "Like 5 posts today")],
  [true, ClubCounter.COMMENTS, 1, 20, text("今日评论 1 次", "今日留言 1 次", "Comment once today")],
  [false, ClubCounter.LIKES, 50, 150, text("累计点赞 50 次", "累計按讚 50 次", "Like 50 posts in all")],
  [false, ClubCounter.COMMENTS, 20, 300, text("累计评论 20 次", "累計留言 20 次", "Comment 20 times in all")],
] as const;

rows(
  "GameIndustryReward",
  missions.map(([daily, type, needCount, diamonds, descId], index) => ({
    id: index + 1,
    daily,
    type,
    needCount,
    descId,
    rewards: [item(Id.DIAMOND, diamonds)],
  })),
);
