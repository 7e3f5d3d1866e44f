/*
 * Plays the battle passes through a bare client on a fresh server and checks its answers. One test
 * covers the refusals, the other moves the clock to see what a new day and a new round reset.
 */
import { expect, test } from "vitest";
import { passCardCommands } from "../../../../src/net/commands/funds.ts";
import { gmCommands } from "../../../../src/net/commands/login.ts";
import { DAY, Deed, did, ErrorCode } from "../../../server/index.ts";
import { BareClient, newServer } from "../../../testkit/BareClient.ts";
import "../../../testkit/features.ts";
import { MissionError } from "../../missions/progress.ts";

const { 1: info, 2: claimMission, 3: claimRewards, 4: claimBox, 50: missionPush } = passCardCommands;
/** Of the second plan, which runs at the start. */
const [LOGIN, SELLING, BUYERS_BOXES] = [201, 203, 207];

test("what isn't due is refused", () => {
  const client = new BareClient(newServer());
  // Completion is checked before purchase, so the boxes must be opened for mission 207 to answer
  // `locked` instead of `missionNotDone`.
  did(client.player, Deed.OPEN_TREASURE_BOX, 5);
  // This first claim succeeds, which makes the second one below `notClaimable`.
  client.ask(claimMission, { value: LOGIN });
  const refusals = [LOGIN, SELLING, BUYERS_BOXES].map((value) => client.ask(claimMission, { value }));
  expect(refusals).toEqual([ErrorCode.notClaimable, MissionError.missionNotDone, ErrorCode.locked]);
  expect([client.ask(claimRewards), client.ask(claimBox)]).toEqual([ErrorCode.notClaimable, ErrorCode.notClaimable]);
});

test("missions begin anew at midnight; experience and purchase with the next round", () => {
  const server = newServer();
  const client = new BareClient(server);
  client.ask(gmCommands[1], { gmCommandId: 14, param: "213002 1" });
  client.ask(claimMission, { value: LOGIN });
  server.skip(DAY);
  // The claim was cleared at midnight, so the login mission is finished and claimable once more.
  expect(client.heard(missionPush).at(-1)?.itemMap?.get(LOGIN)?.status).toBe("FINISH");
  expect(client.ask(info)).toMatchObject({ buy: true, exp: 20 });
  // Six days after the start the next round runs, with the other plan and the purchase undone.
  server.skip(5 * DAY);
  expect(client.ask(info)).toMatchObject({ buy: false, exp: 0, grade: 0, boxCount: 0 });
  expect([client.player.activePass.plan, client.player.shop.recordOf(213002).buyCount]).toEqual([1, 0]);
});
