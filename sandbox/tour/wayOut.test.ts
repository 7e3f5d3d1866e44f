/*
 * Opens the rewards window in the whole game, changes it as each row says, and compares the
 * findings with the row's pattern.
 */
import { expect, test } from "vitest";
import { HookController, HookViewType } from "../../src/features/idle/HookWindow.ts";
import { wholeGame } from "../testkit/wholeGame.ts";
import { nodeNamed } from "./screen.ts";
import { wayOutFindings } from "./wayOut.ts";

test.each<[string, (window: HookController) => void, RegExp?]>([
  ["a window that says how it is left", () => {}],
  ["one that says nothing", ({ view }) => view.closeHint.removeFromParent(), /nothing says so/],
  ["one that promises too much", (window) => void (window.viewType = HookViewType.Offline), /isn't one/],
])("%s", async (_name, spoil, finding) => {
  const { tap, visitor } = await wholeGame();
  await tap("onlineRewardsBtn");
  const window = nodeNamed("HookView")!;
  spoil(window.getComponent(HookController)!);
  // A row without a pattern demands an empty list. With one, the list must hold exactly one
  // matching text, so an extra finding fails too.
  expect(await wayOutFindings(visitor, window)).toEqual(finding ? [expect.stringMatching(finding)] : []);
});
