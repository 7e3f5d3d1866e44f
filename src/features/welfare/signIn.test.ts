/*
 * Plays the sign-in calendar in the whole game, by tapping nodes and reading labels, marks and red
 * dots. Tests that need the open window start from atTheCalendar, which lends them `get` to claim
 * a reward and dismiss the window that shows it. Unless a test fills the month itself or moves the
 * clock, it is the 15th of April with 11 days signed and three missed, and the expected numbers
 * follow from that.
 */
import { expect, test } from "vitest";
import { DAY, SECOND } from "../../../sandbox/server/index.ts";
import { dotCount } from "../../../sandbox/testkit/dots.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import type { StopOptions } from "../../../sandbox/tour/stop.ts";
import { StatusEnum } from "../../config/openEnums.ts";
import { allSeen } from "../../engine/testing.ts";
import { DateHelper, GameEvent, GeneralItemId, models, RedDef, vemo } from "../../game/kit.ts";
import { barProgress } from "./WelfareSignPage.ts";

/**
 * The labels count from 0, so day 15 is dayLabel[14].
 */
const day = (day: number): string => `WelfareView/dayLabel[${day - 1}]`;
const count = (mark: string): number => allSeen(`signScrollView/${mark}`).length;
const dot = (): number => dotCount(RedDef.Red_Welfare_Sign);

async function atTheCalendar(options?: StopOptions) {
  const game = await wholeGame(options);
  const get = async (...names: string[]): Promise<void> => {
    // The rewards window is tapped last, whatever led to it, and must be gone before the next
    // claim is tapped.
    for (const name of [...names, "RewardsView"]) await game.tap(name);
    await game.until(() => !shows("RewardsView"));
  };
  await game.tap("BtnFunctionWelfare");
  await game.until("signScrollView");
  await game.wait(0.5);
  return { ...game, get };
}

test("today, a VIP reward and a sum are claimed; a higher level's reward leads to the shop", async () => {
  const { tap, get, until } = await atTheCalendar();
  expect([text("openTimeLabel"), text("daySignLabel"), count("dayLabel")]).toEqual([
    "活动时间：2026.4.1-2026.4.30",
    "11",
    30,
  ]);
  // Each claim leaves the dot lit for the next one, so it is checked before every tap and is out
  // only after the third.
  for (const gift of [day(15), day(9), "daysScrollView/propItem[2]"]) {
    expect(dot()).toBe(1);
    await get(gift);
  }
  // Signing today turns 11 into 12. With 12 of the 15 days signed, the three missed ones keep
  // their marks.
  expect([dot(), text("daySignLabel"), count("vipRewardNode"), count("reSignNode")]).toEqual([0, "12", 1, 3]);
  await tap(day(12));
  await tap("sureButton");
  await until("ShopView/rewardButton");
  expect(shows("WelfareView")).toBe(false);
});

test("missed days are made up from the earliest on, at rising prices, and unasked once the box is ticked", async () => {
  const { get } = await atTheCalendar();
  const diamonds = (): number => Number(models.LoginModel.getBackItemById(GeneralItemId.DIAMOND));
  const before = diamonds();
  // The tap is on day 13, yet day 6 is the one made up, since it is the earliest missed. The box
  // has to be ticked before it is confirmed.
  await get(day(13), "noPrompt", "sureButton");
  expect([models.WelfareModel.signDays.has(6), text("reSignCostLabel")]).toEqual([true, "40"]);
  await get(day(13));
  // The first day cost 20 and the second the 40 that the label announced, 60 together. Of three
  // missed days one is left.
  expect([before - diamonds(), text("reSignDayLabel"), count("reSignNode")]).toEqual([60, "已补签次数：2", 1]);
});

test("a day that has just begun isn't sold as a missed one before the client has heard of it", async () => {
  const { tap, until, wait, stage } = await atTheCalendar();
  const midnight = DateHelper.getNextDayZeroTime();
  // The next heartbeat comes five seconds after midnight.
  stage.server.skip(midnight - DateHelper.getTime() - 55 * SECOND);
  await until(() => DateHelper.getTime() > midnight, 100);
  // The client's clock is past midnight here, but no heartbeat has told it of the new day yet.
  expect(models.WelfareModel.signDays.has(16)).toBe(false);
  await tap(day(16));
  await wait(0.4);
  // Tips3View is the offer to make up a missed day. The item's plain details show that day 16
  // isn't taken for one.
  expect([shows("Tips3View"), shows("ItemDataDetailsView")]).toEqual([false, true]);
});

test("the first of the month brings an empty calendar of its length", async () => {
  const { tap, until, stage } = await atTheCalendar();
  // From the 15th of April 16 days lead to the 1st of May, a month of 31 days.
  stage.server.skip(16 * DAY);
  await until(() => text("mouthLabel") === "5", 30);
  expect([count("dayLabel"), count("receivedNode"), count("reSignNode"), text("daySignLabel")]).toEqual([
    31,
    0,
    0,
    "0",
  ]);
  await tap(day(2));
  await until("ItemDataDetailsView");
});

test.each([
  [29, false],
  [30, true],
])("with %i days of April signed, the whole month's reward is due: %s", async (signed, isDue) => {
  const { get } = await atTheCalendar({
    player: ({ month }) => {
      for (let day = 1; day <= signed; day++) month.days.set(day, StatusEnum.SIGN_REWARD_SPECIAL);
      // With these claims already taken, the whole month's reward is what can still light the dot.
      month.claimed = [1, 2, 3, 4];
    },
  });
  expect([dot() > 0, shows("fullReward/ui_eff_mainactive"), text("reSignDayLabel") === "本月已全部签到"]).toEqual([
    isDue,
    isDue,
    isDue,
  ]);
  if (!isDue) return;
  await get("fullRewardBtn");
  expect([dot(), shows("fullReward/ui_eff_mainactive"), shows("receivedFullNode")]).toEqual([0, false, true]);
});

test("a logout forgets the VIP level, the signed and claimed days, the eggs and the drawn rate", async () => {
  const { until, wait, player } = await wholeGame();
  models.ScratchTicketPageModel.C2SScratchTicketPut();
  player.vip.gain(300);
  await wait(0.5);
  const { WelfareModel, QiXiModel, RebateEggModel, ScratchTicketPageModel } = models;
  // A function, because the values must be read anew after the logout.
  const known = () => [
    ...[WelfareModel.vipLevel, WelfareModel.bVipUpgrade, WelfareModel.signDays.size, WelfareModel.signDaysRewards.size],
    ...[QiXiModel.rewardDays.length, RebateEggModel.rebateEggInfo.accumCharge, ScratchTicketPageModel.putRateValue],
  ];
  // Each value has to be set first, or finding them empty afterwards would prove nothing.
  expect(known().map(Boolean)).not.toContain(false);
  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  await until(() => !shows("MainView"));
  expect(known().filter(Boolean)).toEqual([]);
});

test("the bar reaches each reward with its day", () => {
  // The bar doesn't grow evenly with the days: 10 of 30 fill 0.55 of it, since each reward after
  // the first adds about 0.22, however many days lie between.
  const reached = [3, 6, 10, 20, 30].map((signed) => barProgress(signed, 30).toFixed(2));
  expect(reached).toEqual(["0.10", "0.33", "0.55", "0.77", "1.00"]);
});
