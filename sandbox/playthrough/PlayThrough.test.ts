// The short form of `npm run playthrough`.
import { expect, onTestFinished, test, vi } from "vitest";
import { output } from "../../src/engine/base/console.ts";
import "../../src/features/index.ts";
import "../features/index.ts";
import { Deed, rowsOf } from "../server/index.ts";
import { PlayThrough } from "./PlayThrough.ts";
import { mission, stillClosed } from "./sight.ts";
import { wayOf } from "./ways.ts";

test("a new hero taps his way from the login to his first partner", { timeout: 180_000 }, async () => {
  vi.spyOn(output, "log").mockImplementation(() => {});
  const play = new PlayThrough("en");
  // Registered before the login, so that the outing is ended even if a later step throws.
  onTestFinished(() => play.outing.end());
  await play.logIn();
  expect(stillClosed()).toContain("SUMMON_PARTNER");
  const last = rowsOf("MainMission").find(({ logicId }) => logicId === Deed.DRAW_PARTNER_TOTAL)!;
  // The mission that asks for partner draws is itself played and claimed, since the loop ends only
  // when the current id has passed its id.
  while (mission().id <= last.id) await play.playMission();
  expect(stillClosed()).not.toContain("SUMMON_PARTNER");
});

test("he knows a way for every main mission", () => {
  // The ways are only looked up here, not played.
  for (const row of rowsOf("MainMission")) expect(() => wayOf(row)).not.toThrow();
});
