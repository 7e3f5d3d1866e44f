/*
 * Enters five rewards for bringing new players, at 100 diamonds for each one needed: three
 * newcomers earn 300.
 */
import { GeneralItemId as Id } from "../../../src/config/enums.ts";
import { item, rows, text } from "../../tables/rows.ts";

const descId = text("邀请 %s 位新朋友加入远征", "邀請 %s 位新朋友加入遠征", "New players brought along: %s");

rows(
  "InviteFriendReward",
  [1, 3, 5, 10, 20].map((needCount, index) => ({
    id: index + 1,
    descId,
    needCount,
    rewards: [item(Id.DIAMOND, 100 * needCount)],
  })),
);
