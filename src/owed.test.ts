/*
 * Loads the game's modules for their effects, since slots are declared and plugged in on import,
 * then compares the slots with the names in `owed.txt`.
 */
import { readFileSync } from "node:fs";
import { expect, test } from "vitest";
import "./boot/Main.ts";
import "./features/index.ts";
import "./debug/testers/index.ts";
import { allSlots } from "./framework/slots/slots.ts";

test("every slot is either plugged in or listed as owed", () => {
  const owed = readFileSync(new URL("owed.txt", import.meta.url), "utf8")
    .split("\n")
    .filter((line) => line && !line.startsWith("#"));
  // The four lists below are compared at once, so one failure shows the names in each of them.
  const slots = allSlots();
  expect({
    neitherPluggedInNorListed: [...slots.keys()].filter((name) => !slots.get(name) && !owed.includes(name)),
    pluggedInButStillListed: owed.filter((name) => slots.get(name)),
    listedButNoSlot: owed.filter((name) => !slots.has(name)),
    listedTwice: owed.filter((name, index) => owed.indexOf(name) < index),
  }).toEqual({ neitherPluggedInNorListed: [], pluggedInButStillListed: [], listedButNoSlot: [], listedTwice: [] });
});
