/*
 * Plays the feast in the whole game against the sandbox server, moving the server's clock to reach
 * new days and rounds. The dots are read as a pair, first the sign-in and then the fashion, so
 * each check shows that one changes without the other.
 */
import { expect, test } from "vitest";
import { DAY } from "../../../sandbox/server/index.ts";
import { dotCount } from "../../../sandbox/testkit/dots.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { seen } from "../../engine/testing.ts";
import { models, RedDef } from "../../game/kit.ts";

const dots = (): number[] => [RedDef.Red_QiXi_Sign_Tab, RedDef.Red_QiXi_Fashion_Tab].map(dotCount);

async function atTheFeast() {
  const game = await wholeGame();
  // Waits until the rewards window has gone, so that the next tap meets the feast's own window
  // again.
  const get = async (name: string): Promise<void> => {
    await game.tap(name);
    await game.tap("RewardsView");
    await game.until(() => !shows("RewardsView"));
  };
  await game.tap("BtnFunctionQiXi");
  await game.wait(0.5);
  return { ...game, get };
}

test("days are claimed, a look at the fashion puts its dot out, and a new day brings the next gift", async () => {
  const { tap, get, wait, until, stage } = await atTheFeast();
  expect(dots()).toEqual([1, 1]);
  await get("QiXiItem3");
  // Day 3 is claimed but day 2 is still open, so the sign-in dot stays lit.
  expect([shows("QiXiItem3/hookSprite"), shows("QiXiItem2/redDotSprite"), dots()]).toEqual([true, true, [1, 1]]);
  await get("QiXiItem2");
  await tap("fashionToggle");
  await wait(1);
  expect(dots()).toEqual([0, 0]);
  expect(["fashionSpine", "fashionSpine2"].map((host) => seen(host)?.children.length)).toEqual([1, 1]);
  // The seconds are left open, because the time spent on the steps before may vary.
  expect(text("QiXiView/timeLabel")).toMatch(/^剩余时间：9天11时59分\d+秒$/);

  stage.server.skip(DAY);
  await until(() => dots()[0] === 1, 30);
  expect(models.QiXiModel.loginDays).toBe(4);
});

test("the fashion is sold once a round; the end closes the window, and the next round begins afresh", async () => {
  const { tap, get, wait, until, stage } = await atTheFeast();
  await tap("fashionToggle");
  await get("buyButton");
  expect([shows("buyButton"), shows("salesTag")]).toEqual([false, true]);

  // Ten days go past the end of the round, which has less than that left.
  stage.server.skip(10 * DAY);
  await until(() => !shows("QiXiView"), 30);
  await wait(30);
  expect([shows("BtnFunctionQiXi"), dots()]).toEqual([false, [0, 0]]);

  stage.server.skip(2 * DAY);
  await until("BtnFunctionQiXi", 30);
  await wait(1);
  const { QiXiModel } = models;
  // The new round starts at its first day, with nothing claimed and the fashion in stock again.
  expect([QiXiModel.loginDays, QiXiModel.rewardDays, QiXiModel.checkBuyRemainCount()]).toEqual([1, [], 1]);
});

test("between two rounds an unsold fashion lights no dot", async () => {
  const { until, wait, stage } = await atTheFeast();
  stage.server.skip(10 * DAY);
  await until(() => !shows("QiXiView"), 30);
  await wait(30);
  expect(dots()).toEqual([0, 0]);
});
