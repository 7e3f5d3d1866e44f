/*
 * Checks both things a step's button can do, with two invited guests on the sandbox server.
 */
import { expect, test, vi } from "vitest";
import { enterGame, isShown, step, tap, text } from "../../../sandbox/testkit/windows.ts";
import { SdkManager } from "../../boot/sdk/SdkManager.ts";
import "./index.ts";
import { ProxyInviteFriend } from "./InviteFriendWindow.ts";

test("a reached step is claimed; any other shares the invitation card", async () => {
  const player = await enterGame({ invitations: { guests: new Set(["ben", "cat"]) } });
  const share = vi.spyOn(SdkManager.instance, "onShareMessage");
  ProxyInviteFriend.Open();
  await step(0.6);
  // The first step needs 1 guest and shows 1/1, not 2/1, so the count is capped; the second needs
  // 3.
  expect([text("progressLabel"), text("progressLabel", 1), isShown("redNode")]).toEqual(["1/1", "2/3", true]);
  tap("rewardButton", 1);
  expect(share.mock.calls).toEqual([[1]]);
  tap("rewardButton");
  await step();
  // The label changes without a new info, and the server has noted step 1.
  expect([text("btnLabel"), [...player.invitations.claimed]]).toEqual(["已领取", [1]]);
});
