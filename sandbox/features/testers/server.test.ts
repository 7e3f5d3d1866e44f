import { expect, test } from "vitest";
import { gmCommands } from "../../../src/net/commands/login.ts";
import { BareClient, newServer } from "../../testkit/BareClient.ts";
import "../../testkit/features.ts";
import "../../testkit/noComplaints.ts";
import { Gm } from "./rows.ts";

test("one account after the other becomes a veteran, with a thief on each farm", () => {
  const server = newServer();
  const accounts = ["first", "second", "third"];
  const thieves = accounts.map((account) => {
    new BareClient(server, account).ask(gmCommands[1], { gmCommandId: Gm.VETERAN });
    return new BareClient(server, account).player.farm.crop(1).theft?.thiefId;
  });
  expect(new Set(thieves)).not.toContain(undefined);
  expect(new Set(thieves).size).toBe(accounts.length);
});
