/*
 * Checks that the paths picturesOfParty returns are also stored, and that picturesOfLastParty
 * reads the same list back, in the same order.
 */
import { expect, test } from "vitest";
import { enterGame } from "../../../sandbox/testkit/windows.ts";
import { picturesOfLastParty, picturesOfParty } from "./picturesOfParty.ts";

test("who has entered is known before the next login on this device", async () => {
  await enterGame();
  expect(picturesOfLastParty()).toEqual([]);
  const party = picturesOfParty();
  expect(party).toContain("actor/hero/explorer_man");
  expect(picturesOfLastParty()).toEqual(party);
});
