/*
 * Claims a reward and reports a new count in a simulated game, checking the order of the missions
 * after each state.
 */
import { expect, test } from "vitest";
import { text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { models } from "../../game/kit.ts";

const order = () => models.GameClubModel.missions.map(({ id }) => id);

test("missions are sorted by their state, claimed, and moved on by the platform's counters", async () => {
  const { tap, wait, player } = await wholeGame();
  await tap("gameClubBtn");
  await wait(0.6);
  expect([order(), text("progressLabel")]).toEqual([[5, 2, 4, 6, 3, 1], "50/50"]);
  await tap("rewardButton");
  // The count of 5 lifts mission 3 to the front. The wait covers the quarter second before the
  // model asks for info again.
  models.GameClubModel.onGameClubUpdateReq([{ dataType: 4, value: 5 }]);
  await wait(1);
  expect([order(), [...player.club.forever.claimed]]).toEqual([
    [3, 2, 4, 6, 5, 1],
    [1, 5],
  ]);
});
