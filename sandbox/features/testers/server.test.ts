/*
 * Checks the veteran order from end to end, with several accounts on one server.
 */
import { expect, test } from "vitest";
import { gmCommands } from "../../../src/net/commands/login.ts";
import { BareClient, newServer } from "../../testkit/BareClient.ts";
import "../../testkit/features.ts";
import "../../testkit/noComplaints.ts";
import { Gm } from "./rows.ts";

test("one account after the other becomes a veteran, with a thief on each farm", () => {
  const server = newServer();
  // More than one family, or the first public car park, has room for.
  const accounts = Array.from({ length: 8 }, (_, place) => `tester${place}`);
  const thieves = accounts.map((account) => {
    // The order waits for a login, so the first client gives it and a second client of the same
    // account sees the result.
    new BareClient(server, account).ask(gmCommands[1], { gmCommandId: Gm.VETERAN });
    return new BareClient(server, account).player.farm.crop(1).theft?.thiefId;
  });
  // A missing thief would count as one more distinct value below, so it is ruled out first.
  expect(new Set(thieves)).not.toContain(undefined);
  expect(new Set(thieves).size).toBe(accounts.length);
});
