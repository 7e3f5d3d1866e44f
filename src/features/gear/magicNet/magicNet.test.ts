/*
 * Drives the net's windows and model through the sandbox server: riding and smithing, the senior
 * page with its preview, and replies that bring nothing. The tests tap as a player would, step
 * time so that replies and drawing can happen, and then read texts, dots and positions.
 */
import { expect, test, vi } from "vitest";
import { Ball, SILK } from "../../../../sandbox/features/gear/rows/magicNet.ts";
import { grant, item } from "../../../../sandbox/server/index.ts";
import { dotCount } from "../../../../sandbox/testkit/dots.ts";
import { enterGame, isShown, openWindow, sent, step, tap, text } from "../../../../sandbox/testkit/windows.ts";
import { MagicNetRotate } from "../../../game/common/gear/MagicNetRotate.ts";
import { models, RedDef, ServerService, TipsManager, vemo } from "../../../game/kit.ts";
import { ProxyMagicNetPre } from "./MagicNetPreWindow.ts";
import { ProxyMagicNet } from "./MagicNetWindow.ts";

const role = { level: 40 };

test("the ball is ridden from its level on, and the dot wants only what the level lacks", async () => {
  const player = await enterGame({ role, magicNet: { level: 2, smithCount: 3 } });
  await openWindow(ProxyMagicNet);
  const toast = vi.spyOn(TipsManager, "toast").mockImplementation(() => {});
  // The result is dropped on purpose: what was sent while the window opened mustn't show up in the
  // check after the tap.
  sent();
  tap("rideBtn");
  // At level 2 the ball is refused with a message that names level 3, and nothing goes to the
  // server.
  expect([sent(), toast.mock.calls]).toEqual([[], [["魔网达到3级才能装配"]]]);
  toast.mockRestore();
  // The grants add up. With three pieces the dot stays off, and the fourth lights it, because the
  // 3 already paid count towards the price.
  for (const [count, dot] of [
    [3, 0],
    [1, 1],
  ]) {
    grant(player, [item(SILK, count)]);
    await step();
    expect(dotCount(RedDef.MagicNet_Main)).toBe(dot);
  }
  tap("smithOneKeyBtn");
  await step();
  tap("rideBtn");
  await step();
  // Smithing brings the net to level 3, so the same button now rides the ball. The next higher
  // bonus comes at level 5, not 4.
  expect([text("progressLvLabel"), text("nextTagLabel"), isShown("currRide")]).toEqual(["LV.3", "5级解锁", true]);
});

test("the senior page opens at the ridden ball, whose balls orbit, and follows a preview", async () => {
  await openWindow(ProxyMagicNet, {
    player: {
      role,
      magicNet: {
        wornId: Ball.EMBER,
        stars: new Map([
          [Ball.EMBER, 2],
          [Ball.MOON, 1],
        ]),
      },
    },
  });
  tap("seniorToggle");
  await step(0.5);
  const balls = vemo.gui.root.getComponentsInChildren(MagicNetRotate).map(({ node }) => node);
  const places = () => balls.map(({ x }) => x);
  const before = places();
  await step(0.5);
  // Three balls at the same distance from their centre lie on one circle; rounding takes off the
  // small errors of sine and cosine.
  expect([text("nameLabel"), balls.map(({ x, y }) => Math.round(Math.hypot(x, y)))]).toEqual([
    "炉火珠",
    [140, 140, 140],
  ]);
  // The distance alone would hold for balls at rest too, so their places are compared over half a
  // second.
  expect(places()).not.toEqual(before);
  // The preview shows a ball that the player doesn't own. After it closes, the page beneath has
  // turned to that ball and offers to unlock it.
  (await openWindow(ProxyMagicNetPre)).onSetData(Ball.BURR);
  tap("closeBtn");
  await step(0.5);
  expect([text("nameLabel"), isShown("unlockBtn")]).toEqual(["苍耳球", true]);
});

test("a ride that is answered with false changes nothing, and no record at all throws nothing", async () => {
  await enterGame({ role, magicNet: { level: 3, wornId: Ball.DEWDROP } });
  const model = models.MagicNetModel;
  // Each request is answered at once with false, without going to the server.
  const ask = vi.spyOn(ServerService, "reqUnique").mockImplementation((_request, onOk) => {
    onOk?.({ value: false });
    return true;
  });
  // Neither putting on another ball nor taking off the present one may touch the stored id.
  model.rideReq(Ball.MOON);
  model.cancelRideReq(0);
  ask.mockRestore();
  expect(model.currId).toBe(Ball.DEWDROP);
  // Without a record the getters fall back to level 0, no passives and a locked ball.
  model.infoRet(undefined);
  expect([model.getCurLv(), model.getPassiveSkillList(), model.checkUnlock(Ball.MOON)]).toEqual([0, [], false]);
});
