/*
 * Checks the whole way of a watched ad through a bare client: refusal by the effect, counting, the
 * daily limit and the reset.
 */
import { expect, test } from "vitest";
import type { AdProfitEnum } from "../../../src/config/enums.ts";
import { Ad_Close_SubCMD } from "../../../src/net/commands/activities.ts";
import { DAY, ErrorCode, onAd, refuse } from "../../server/index.ts";
import { rows } from "../../tables/rows.ts";
import { BareClient, newServer } from "../../testkit/BareClient.ts";
import "./server.ts";

test("an ad counts when its slot's effect has taken place, and again on the next day", () => {
  // The cast gives the test a slot of its own, with its own row and effect.
  const id = 9000 as AdProfitEnum;
  rows("AdProfit", [{ id, dailyLimit: 1, profitCount: 3 }]);
  onAd(id, ({ role }, { profitCount }) => {
    if (role.level < 2) refuse(ErrorCode.levelTooLow);
    role.level += profitCount;
  });
  const server = newServer();
  const client = new BareClient(server);
  const watch = () => client.ask(Ad_Close_SubCMD, { id, ended: true });
  // The effect refuses after the count was written, so the count of 1 expected next also shows
  // that a refused request leaves nothing behind.
  expect(watch()).toBe(ErrorCode.levelTooLow);
  client.player.role.level = 2;
  expect([watch(), watch()]).toMatchObject([{ count: 1 }, ErrorCode.usedUp]);
  server.skip(DAY);
  // Level 2 rises by 3 on each day: 2, 5, 8.
  expect([watch(), client.player.role.level]).toMatchObject([{ count: 1 }, 8]);
});
