import { expect, test } from "vitest";
import { DAY, Deed, did, grant, HOUR, item, perform, push, rowOf } from "../../../sandbox/server/index.ts";
import { play } from "../../../sandbox/testkit/journeys.ts";
import { shows, text } from "../../../sandbox/testkit/wholeGame.ts";
import { ProxyTips2 } from "../../framework/dialogs/Tips2.ts";
import { ActivityManager } from "../../game/activities/ActivityManager.ts";
import { targetOf } from "../../game/activities/plans.ts";
import { FunctionOpenEnum as Feature, GameEvent, GeneralItemId, models, RedDef, texts, vemo } from "../../game/kit.ts";
import { isDotLit } from "../../game/redDots/dots.ts";
import { HomeAltar_Pray_SubCMD } from "../../net/commands/home.ts";
import { sprintCommands } from "../../net/commands/missions.ts";
import { bandText } from "./limitSprint/LimitSprintRows.ts";

test("payments on two days fill both recharges; claimed rows sink, and an unearned one leads to the shop", async () => {
  const { tap, get, skip, visitor } = await play({
    player: ({ earned }) => void Object.assign(earned, { sum: 0, sumClaims: [], days: new Set() }),
  });
  const dots = () => [isDotLit(RedDef.Red_Limit_Charge_Accumulate_Tab), isDotLit(RedDef.Red_Limit_Charge_Daily_Tab)];
  expect(dots()).toEqual([false, false]);
  for (let day = 0; day < 2; day++) {
    await tap("BtnFunctionPassTollgate");
    await tap("PassTollgateView/supplyToggle");
    await get("rewardButton");
    // The day's first payment may bring an offer.
    await visitor.closeOffers();
    await tap("PassTollgateView/closeBtn");
    await skip(DAY);
    await visitor.closePopUps();
  }
  expect(dots()).toEqual([true, true]);
  await tap("BtnFunctionLimitCharge");
  await get("rewardButton");
  await get("rewardButton");
  expect([text("progressLabel"), ...dots()]).toEqual(["36/98", false, true]);
  await tap("LimitChargeView/dailyToggle");
  await get("rewardButton");
  expect([shows("LimitChargeAccumulateView"), text("progressLabel")]).toEqual([false, "2/2"]);
  await tap("noButton");
  expect(["LimitChargeView", "LimitChargeDailyView", "ShopView"].map(shows)).toEqual([false, false, true]);
});

test("the recharges' dots wait until their entry shows", async () => {
  const { tap, get, wait, player, visitor } = await play({
    account: "newcomer",
    player: ({ role }) => void (role.level = 14),
  });
  const isShown = () => [shows("BtnFunctionLimitCharge"), isDotLit(RedDef.Red_Limit_Charge_Icon)];
  await visitor.closePopUps();
  await tap("BtnFunctionNoviceGift");
  await get("sureButton");
  expect([models.LimitChargeModel.accumulated.reached, ...isShown()]).toEqual([600, false, false]);
  grant(player, [item(GeneralItemId.EXP, rowOf("Grade", 15).needExp)]);
  await wait(1);
  expect(isShown()).toEqual([true, true]);
});

test("when one recharge ends, the open window comes back with the other's tab and page", async () => {
  const { tap, wait } = await play();
  await tap("BtnFunctionLimitCharge");
  await tap("LimitChargeView/dailyToggle");
  ActivityManager.instance.S2CActivityStatusPush({ type: "OPERATE", cfgId: Feature.LIMIT_CHARGE, status: "NEW" });
  await wait(1);
  expect(["accToggle", "LimitChargeAccumulateView", "dailyToggle", "LimitChargeDailyView"].map(shows)).toEqual([
    false,
    false,
    true,
    true,
  ]);
  expect(isDotLit(RedDef.Red_Limit_Charge_Accumulate_Tab)).toBe(false);
});

test("a passed tollgate lights the rush; a pack that is sold out sinks; the end closes frame and page", async () => {
  const { tap, get, skip, player } = await play({
    player({ idle, earned }) {
      idle.standAt(105);
      earned.giftClaims = [];
    },
  });
  expect(isDotLit(RedDef.Red_Pass_Tollgate_Icon)).toBe(false);
  player.idle.standAt(106);
  models.HookModel.hookInfoResult = { ...models.HookModel.hookInfoResult, tollgateId: 106 };
  models.HookModel.onTollgateRewardRet();
  expect(isDotLit(RedDef.Red_Pass_Tollgate_Icon)).toBe(true);
  await tap("BtnFunctionPassTollgate");
  await get("rewardButton");
  expect([text("progressLabel"), isDotLit(RedDef.Red_Pass_Tollgate_Icon)]).toEqual(["0/1", false]);
  await tap("PassTollgateView/supplyToggle");
  await get("rewardButton");
  await get("rewardButton[2]");
  expect([text("valueLabel"), models.PassTollgateModel.supplies.at(-1)?.id]).toEqual(["￥30", 207001]);
  await skip(7 * DAY);
  expect(["PassTollgateView", "PassTollgateSupplyView"].map(shows)).toEqual([false, false]);
});

test("a sprint loses its dot at the first look; a round that is played and claimed gives way to the next", async () => {
  const { tap, get, wait, player } = await play({ player: ({ sprints }) => sprints.runs.clear() });
  const isNew = () => isDotLit(RedDef.Red_Limit_Sprint_Skill);
  await tap("BtnFunctionLimitSprint");
  expect(isNew()).toBe(true);
  await tap("bannerSp[1]");
  expect([isNew(), text("MyRank"), text("missionProgressLabel")]).toEqual([false, "未上榜", "0/15"]);
  did(player, Deed.DRAW_SKILL, 1000);
  await wait(0.5);
  expect([isNew(), text("missionProgressLabel")]).toEqual([true, "60/60"]);
  await get("roundRewardButton");
  for (let mission = 0; mission < 4; mission++) {
    expect(text("roundLabel")).toBe("当前轮次：1/4");
    await get("rewardButton");
  }
  expect([text("roundLabel"), text("missionProgressLabel")]).toEqual(["当前轮次：2/4", "120/120"]);
  await tap("closeBtn");
  await tap("bannerSp[1]");
  expect([text("MyRank"), text("TopRankPower1")]).toEqual(["1", "召唤次数：1000"]);
});

test("the sprints' dots wait until their entry shows", async () => {
  const { wait, player } = await play({ account: "newcomer", player: ({ role }) => void (role.level = 22) });
  const isShown = () => [shows("BtnFunctionLimitSprint"), isDotLit(RedDef.Red_Limit_Sprint_Icon)];
  expect([models.LimitSprintModel.limitSprintInfo.size > 0, ...isShown()]).toEqual([true, false, false]);
  grant(player, [item(GeneralItemId.EXP, rowOf("Grade", 23).needExp)]);
  await wait(1);
  expect(isShown()).toEqual([true, true]);
});

test("the leader's card opens, a pack is bought on a page that stays, and coins are spent", async () => {
  const { tap, get, until } = await play();
  await tap("BtnFunctionLimitSprint");
  await tap("shopButton");
  await get("buyBtn");
  expect(text("limitLabel")).toMatch(/限购：0\/1$/);
  await tap("closeBtn");
  await tap("bannerSp[1]");
  await tap("tipsBtn");
  expect(text("contentLabel")).toBe(texts.get(900005015));
  ProxyTips2.Close();
  await tap("shopToggle");
  await get("rewardButton");
  vemo.message.dispatchEvent(GameEvent.LimitSprintMissionChange);
  expect([text("limitLabel"), shows("missionNode")]).toEqual(["限购：1/2", false]);
  await tap("SpineNodeBtn1");
  await until("VisitPlayerDetailView");
});

test("a sprint's end closes its detail and mails the rank's reward; the last one closes the list", async () => {
  const { tap, skip, player } = await play();
  const letters = player.mails.list.length;
  await tap("BtnFunctionLimitSprint");
  await tap("bannerSp[2]");
  await skip(13 * HOUR);
  expect([shows("LimitSprintDetail"), shows("LimitSprintView")]).toEqual([false, true]);
  expect(player.mails.list.slice(letters).filter(({ configId }) => configId === 49)).toHaveLength(1);
  const model = models.LimitSprintModel;
  for (const id of [...model.limitSprintInfo.keys]) model.CloseView(id);
  expect([shows("LimitSprintView"), isDotLit(RedDef.Red_Limit_Sprint_Icon)]).toEqual([false, false]);
});

test("wishes at the altar raise the family's score, and its rank is paid by mail", async () => {
  const { tap, skip, player } = await play({ player: ({ sprints }) => sprints.runs.clear() });
  const scoreShown = async (): Promise<number> => {
    await tap("bannerSp[0]");
    expect([text("MyUserName"), shows("MyQizhiNode"), shows("missionToggle")]).toEqual([
      player.kin.family?.name,
      true,
      false,
    ]);
    const score = Number(text("MyRankPower")?.replace(/\D/g, ""));
    await tap("closeBtn");
    return score;
  };
  await tap("BtnFunctionLimitSprint");
  const before = await scoreShown();
  grant(player, [item(GeneralItemId.VEGETABLE, 100)]);
  const earlier = player.deeds.total(Deed.HOME_ALTAR_ITEM);
  perform(player, HomeAltar_Pray_SubCMD, { value: player.altar.curPlan });
  const gained = player.deeds.total(Deed.HOME_ALTAR_ITEM) - earlier;
  expect([gained > 0, (await scoreShown()) - before]).toEqual([true, gained]);

  const letters = player.mails.list.length;
  const { endTime } = models.LimitSprintModel.activityOf(Feature.FAMILY_WISH_SPRINT)!;
  await skip(Number(endTime) - player.clock.date() + HOUR);
  expect(player.mails.list.slice(letters).filter(({ configId }) => configId === 49)).toHaveLength(1);
});

test("of two sprints that are told together, the second gets its missions too; a push adds none", async () => {
  const { wait, player } = await play();
  const model = models.LimitSprintModel;
  const told = [Feature.SKILL_SPRINT, Feature.MOUNT_SPRINT].map((id) => model.activityOf(id)!);
  for (const activity of told) ActivityManager.instance.S2CActivityStatusPush({ ...activity, status: "NEW" });
  await wait(1);
  for (const activity of told) ActivityManager.instance.S2CActivityStatusPush(activity);
  await wait(2);
  push(player, sprintCommands[50], { itemMap: new Map([[7, { missionId: 7, status: "FINISH" as const }]]) });
  await wait(0.5);
  expect(told.map(({ cfgId = 0 }) => model.limitSprintInfo.Get(cfgId)?.size)).toEqual([20, 20]);
});

test("targets and bands are read as the tables write them", () => {
  expect(["25", "3:10", "3:10:7", ""].map(targetOf)).toEqual([25, 10, 10, 0]);
  const bands = [
    { min: 4, max: 10 },
    { min: 101, max: 200 },
    { min: 11, max: 11 },
  ];
  expect(bands.map(bandText)).toEqual(["4-10", "101+", "11"]);
});
