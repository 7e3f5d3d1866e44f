/*
 * Plays the daily missions in the whole game against the sandbox server. The first test takes a
 * player through a full day of claims and into the next one; the other two check what a tap on a
 * chest, on a forward button and on the main screen's button leads to.
 */
import { expect, test, vi } from "vitest";
import { targetOf } from "../../../sandbox/features/missions/progress.ts";
import { DAY, Deed, did, rowsOf } from "../../../sandbox/server/index.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { FunctionManager, FunctionOpenEnum, GeneralItemId as Id, models, TipsManager } from "../../game/kit.ts";

/**
 * Holds only after the first answer; before it the value is undefined in spite of the assertion.
 */
const daily = () => models.MissionModel.dailyMissionInfo!;
const idOf = (deed: Deed): number => rowsOf("DailyMission").find(({ logicId }) => logicId === deed)!.id;

test("missions move up and down, fill the bar without other players, and start anew the next day", async () => {
  const { tap, wait, until, player, stage } = await wholeGame();
  // The rewards window must come up and be closed again before the next tap, so one claim is the
  // whole round trip.
  const claim = async (name: string): Promise<void> => {
    await tap(name);
    await until("RewardsView");
    await wait(0.6);
    await tap("RewardsView/blockBg");
    await wait(0.5);
  };
  expect(shows("missionRedNode")).toBe(true);
  await tap("dailyMissionBtn");
  await until("missionDescLabel");
  expect([text("missionDescLabel"), shows("handbookToggle")]).toEqual(["登录 1 次", true]);

  // Nine draws against a target of five show that the progress stops at 5/5. The mission goes
  // above the login one because the highest claimable id comes first.
  did(player, Deed.DRAW_SKILL, 9);
  await wait(0.2);
  expect([text("missionDescLabel"), text("missionProgressLabel")]).toEqual(["召唤 5 次技能", "5/5"]);
  await claim("sureButton");
  // Once claimed, the skill mission drops to the end and the login mission is on top again.
  expect([text("missionDescLabel"), text("MissionView/activeLabel")]).toEqual(["登录 1 次", "50"]);

  for (const mission of rowsOf("DailyMission")) {
    // These four are left out, and the bar must still reach 100 without them.
    if ([Deed.ARENA, Deed.CHAT, Deed.FRIEND_GIVE, Deed.SHARE].includes(mission.logicId)) continue;
    did(
      player,
      mission.logicId,
      targetOf(mission),
      mission.logicId === Deed.CONSUME_ITEM ? Id.SPEED_UP_TICKET : undefined,
    );
  }
  await wait(0.2);
  // Each claim sorts its mission away from the top, so the same button name finds the next
  // claimable one until none is left.
  while (shows("sureButton")) await claim("sureButton");
  expect(daily().activeValue).toBe(100);

  // The four chests that are left are paid by a tap on one of them.
  const diamonds = player.backpack.count(Id.DIAMOND);
  await claim("activeScrollView/propItem[2]");
  // A tap on the third chest pays all four open ones, 180 diamonds together. The first of the five
  // was already claimed.
  expect(player.backpack.count(Id.DIAMOND) - diamonds).toBe(30n + 40n + 50n + 60n);
  expect([...daily().activeMap.values()]).toEqual(Array(5).fill("REWARD"));
  expect(shows("MissionAndHandbookView/missionRedNode")).toBe(false);

  stage.server.skip(DAY);
  await wait(1);
  // A missing status reads as "NONE", so what passes the filter is a mission with either a status
  // or some count.
  const begun = [...daily().missionMap].filter(([, { status = "NONE", count }]) => status !== "NONE" || count);
  // The new day keeps nothing but the login, which is already complete with a count of 1.
  expect(begun).toEqual([[idOf(Deed.LOGIN), { status: "FINISH", count: 1n }]]);
  expect(shows("MissionAndHandbookView/missionRedNode")).toBe(true);
  await claim("sureButton");
  // Ten points reach no chest yet, and the server lists only reached ones, hence the empty map.
  expect([daily().activeValue, daily().activeMap.size]).toEqual([10, 0]);
});

test("a chest out of reach shows its details, a claimed one says so, and a mission leads to its place", async () => {
  const { tap, until, wait } = await wholeGame();
  const toast = vi.spyOn(TipsManager, "toast");
  await tap("dailyMissionBtn");
  await tap("activeScrollView/propItem[0]");
  await wait(0.3);
  // The claimed chest answers with a toast and must not open the details as well.
  expect([toast.mock.lastCall, shows("ItemDataDetailsView")]).toEqual([["已领取"], false]);
  await tap("activeScrollView/propItem[4]");
  await until("ItemDataDetailsView");
  await tap("blockBg");
  await tap("forwardButton[2]");
  await until("ShopPageGroceriesView");
  await until("GuideView");
  expect(shows("MissionAndHandbookView")).toBe(false);
});

test("the button also leads to the handbook where the daily missions are closed", async () => {
  const { tap, until } = await wholeGame();
  FunctionManager.instance.SetForBid(FunctionOpenEnum.DAILY_MISSION);
  // With the state cleared as well, the button can't rely on earlier data and has to open the
  // window without an answer.
  models.MissionModel.dailyMissionInfo = undefined;
  await tap("dailyMissionBtn");
  await until("handbookToggle");
});
