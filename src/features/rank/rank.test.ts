/*
 * Checks the ranking window against sandbox boards: which requests go out, which board is drawn
 * and which toggles are marked. Most checks tell the boards apart by the word before the value in
 * a row, one for stages and another for the arena.
 */
import { expect, test, vi } from "vitest";
import { boards } from "../../../sandbox/features/rank/boards.ts";
import { useFeatures } from "../../../sandbox/testkit/features.ts";
import {
  expectComplaint,
  faults,
  isShown,
  openWindow,
  sent,
  step,
  tap,
  text,
} from "../../../sandbox/testkit/windows.ts";
import { FunctionManager, TipsManager, vemo } from "../../game/kit.ts";
import { rankingCommands } from "../../net/commands/arena.ts";
import { NetEvent } from "../../net/connection/NetEvent.ts";
import "./index.ts";
import { ProxyRank } from "./RankWindow.ts";

await useFeatures("battle");

async function choose(toggle: string): Promise<void> {
  // The half second gives the request, sent a frame after the tap, time to be answered.
  tap(toggle);
  await step(0.5);
}

test("each board is asked for once, and only those of all servers name servers", async () => {
  await openWindow(ProxyRank);
  vi.spyOn(FunctionManager.instance, "checkFunctionOpen").mockReturnValue(true);
  expect([text("TopUserName1"), isShown("ServerName"), text("MyRank")]).toEqual([text("UserName"), false, "未上榜"]);
  await choose("ToggleCross");
  expect(text("TopUserName1")).toBe(text("ServerName") + text("UserName"));
  await choose("ToggleLocal");
  // Three boards were shown but two requests went out, as the return to the local one uses the
  // kept answer.
  expect(sent()).toEqual([rankingCommands[1].label, rankingCommands[4].label]);
});

test("a board is asked for anew after a break, during which that of the friends has shown", async () => {
  vi.spyOn(FunctionManager.instance, "checkFunctionForceBan").mockReturnValue(false);
  await openWindow(ProxyRank);
  vi.spyOn(FunctionManager.instance, "checkFunctionOpen").mockReturnValue(true);
  await choose("ToggleWechat");
  // Takes out the requests of the opening, so that the check below can only find one sent after
  // the break.
  sent();
  vemo.message.dispatchEvent(NetEvent.GameServerReconnected);
  await choose("ToggleLocal");
  expect(sent()).toContain(rankingCommands[1].label);
});

test("a board that fails is asked for again by the same tap", async () => {
  await openWindow(ProxyRank);
  // Makes the next request for the local arena board fail, so the first tap leaves the stage rows
  // in place.
  faults().next("32-3", { status: 1001 });
  expectComplaint(/1001/);
  await choose("ToggleArena");
  expect(text("RankPower")).toMatch(/^关卡: /);
  await choose("ToggleArena");
  expect(text("RankPower")).toMatch(/^积分: /);
});

test("an empty board toasts, and leaves the board and the marks as they were", async () => {
  boards.family = undefined;
  const { view } = await openWindow(ProxyRank);
  const toast = vi.spyOn(TipsManager, "toastText");
  await choose("ToggleFamily");
  expect(toast).toHaveBeenCalledWith(900010005);
  expect(text("RankPower")).toMatch(/^关卡: /);
  expect([view.ToggleTollgate, view.ToggleFamily].map(({ checkMark }) => checkMark?.active)).toEqual([true, false]);
});

test("on a slow line the choice made last wins, also the one that is still marked", async () => {
  await openWindow(ProxyRank);
  // Both taps fall before any answer. The second is on the toggle still marked, so it must take
  // back the arena choice.
  for (const toggle of ["ToggleArena", "ToggleTollgate"]) tap(toggle);
  await step(1);
  expect(text("RankPower")).toMatch(/^关卡: /);
  // Here neither tap is on the marked toggle, and the family board must not be drawn over the
  // arena's.
  for (const toggle of ["ToggleFamily", "ToggleArena"]) tap(toggle);
  await step(1);
  expect(text("RankPower")).toMatch(/^积分: /);
});
