/*
 * Plays the game through the testkit against a sandbox server whose connection can be dropped and
 * clock moved. Both tests compare what the client shows after a break with the player's state on
 * that server.
 */
import { expect, test } from "vitest";
import { HOUR } from "../../../sandbox/server/index.ts";
import { play } from "../../../sandbox/testkit/journeys.ts";
import { shows, text } from "../../../sandbox/testkit/wholeGame.ts";
import { BBattleMgr } from "../../battle/world/BBattleMgr.ts";
import { MapEnum } from "../../battle/world/mapKinds.ts";
import { models } from "../../game/kit.ts";

test("what was earned while the phone slept is offered when the player is back, but not over a fight", async () => {
  const { stage, wait, get, player } = await play({
    player: ({ idle }) => Object.assign(idle.offline, { minutes: 0, items: new Map() }),
  });
  const sleep = async (hours: number): Promise<void> => {
    // The server's clock jumps while the connection is gone; the longer wait gives the client time
    // to return.
    stage.server.drop();
    await wait(0.1);
    stage.server.skip(hours * HOUR);
    await wait(5);
  };
  await sleep(3);
  expect([text("timeLabel"), player.idle.offline.minutes]).toEqual(["03:00:00", 180]);
  await sleep(2);
  // Unclaimed time adds up: 3 + 2 hours.
  expect(text("timeLabel")).toBe("05:00:00");
  // The answer to the claim is lost.
  stage.server.faults.next("10-5", { lost: true });
  await get("startBtn");

  BBattleMgr.instance.ChangeMapEnum(MapEnum.SoulTower);
  await sleep(1);
  expect(shows("HookView")).toBe(false);
  BBattleMgr.instance.ChangeMapEnum(MapEnum.HANGUP);
  await wait(2);
  // The claim had reached the server although its answer was lost; otherwise 5 + 1 = 6 hours would
  // stand here.
  expect(text("timeLabel")).toBe("01:00:00");
  expect(models.HookModel.onlineTime).toBeLessThan(HOUR);
});

test("after a break the chest's time comes from the server, though a window has just asked for what the chest holds", async () => {
  const { wait, player } = await play({ player: ({ idle }) => void (idle.online.minutes = 60) });
  player.idle.online.minutes = 120;
  models.HookModel.onOpenOnlineRewardReq();
  models.HookModel.onHookInfoReq();
  await wait(2);
  // `onlineTime` is in seconds: 7202 / 60 still floors to 120.
  expect(Math.floor(models.HookModel.onlineTime / 60)).toBe(120);
});
