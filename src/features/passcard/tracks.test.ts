/*
 * Plays the whole game against the sandbox server to check what becomes of passes and funds at
 * midnight, at the end of a round, after a payment made offline and after a logout. The tests skip
 * the server's clock, push a status or cut the connection, and then wait for the client to catch
 * up. Both windows and models are checked, as a closed window alone doesn't prove that the state
 * behind it is right.
 */
import { expect, test } from "vitest";
import { DAY, pay, VETERAN } from "../../../sandbox/server/index.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { logIn } from "../../../sandbox/tour/launch.ts";
import { toPass } from "../../../sandbox/tour/passList.ts";
import { PrivilegeCardEnum } from "../../config/openEnums.ts";
import { UIModuleManager } from "../../framework/window/UIModuleManager.ts";
import { ActivityManager } from "../../game/activities/ActivityManager.ts";
import {
  DataCache,
  DateHelper,
  FunctionOpenEnum,
  GameEvent,
  globalParam,
  isDotLit,
  models,
  RedDef,
  vemo,
} from "../../game/kit.ts";
import { passCardEntries } from "../privilege/chargeGift/passCardEntries.ts";
import { PassCardEnum } from "./PassCardEnum.ts";

/**
 * Names those of the three windows that are open, in this fixed order.
 */
const passWindows = (): string[] =>
  ["PassCardDetailView", "PassCardDetailRewardView", "PassCardDetailTaskView"].filter(UIModuleManager.isOpen);

test("the missions begin anew at midnight, and the round's end closes the pass, which then starts over", async () => {
  const { tap, until, stage, visitor } = await wholeGame();
  // Such as the grade with which a round begins.
  stage.server.faults.withoutZeros = true;
  const pass = models.PassCardDetailModel.passOf(PassCardEnum.PASS_CARD_ACTIVE);
  await toPass(PassCardEnum.PASS_CARD_ACTIVE)(visitor);
  await tap("taskToggle");
  await until("RemainTimeLabel");
  // The sandbox's clock stands just past noon, which leaves a little under twelve hours.
  expect(text("RemainTimeLabel")).toMatch(/^剩余时间：11:59:/);

  // One second past midnight. The row's own countdown has to start over, with 23:59 left, while
  // the page stays open.
  stage.server.skip(DateHelper.getNextDayZeroTime() - DateHelper.getTime() + 1000);
  await until(() => text("RemainTimeLabel")?.startsWith("剩余时间：23:59:"), 30);
  // Yesterday's finished missions are gone; at most one is finished again on the new day.
  await until(() => [...pass.record!.missionMap!.values()].filter(({ status }) => status === "FINISH").length <= 1);
  expect(passWindows()).toEqual(["PassCardDetailView", "PassCardDetailTaskView"]);

  stage.server.skip(4 * DAY);
  // The new round's grade 0 is left out of the answer and still has to replace the old grade.
  await until(() => pass.grade === 0, 30);
  expect([passWindows(), shows("PassCardView")]).toEqual([[], true]);
});

test("a pass whose last round has ended keeps no dot, and can't be opened and bought from the list", async () => {
  const { wait } = await wholeGame();
  const dot = RedDef.Red_PassCard_Active_Item;
  expect(isDotLit(dot)).toBe(true);
  const activity = ActivityManager.instance.GetActivityInfo(FunctionOpenEnum.ACTIVE_PASS_CARD, "OPERATE");
  // Ends the activity one second from now, with its other fields unchanged; the wait of two
  // seconds passes that moment.
  ActivityManager.instance.S2CActivityStatusPush({ ...activity, endTime: BigInt(DateHelper.getTime() + 1000) });
  await wait(2);
  passCardEntries[PassCardEnum.PASS_CARD_ACTIVE].open();
  await wait(1);
  expect([isDotLit(dot), passWindows()]).toEqual([false, []]);
});

test("a fund, a pass and a card that were paid for while the connection was down are the player's when that is back", async () => {
  const { until, player, visitor, cutOff } = await wholeGame();
  await toPass(PassCardEnum.GRADE_FUND)(visitor);
  await until("buyBtn");
  const { fundShopGoodPlayerGrade } = globalParam();
  const pass = models.PassCardDetailModel.passOf(PassCardEnum.PASS_CARD_ACTIVE);
  const card = DataCache.tables.TbPrivilegeCard.get(PrivilegeCardEnum.LIFE)!;
  expect([pass.bought, models.PrivilegeCardModel.itemMap.has(card.id)]).toEqual([false, false]);
  // The server books the three payments while the client can't hear of them, so what the client
  // knows afterwards has to come with the reconnection.
  await cutOff(() => {
    for (const goodsId of [fundShopGoodPlayerGrade, pass.goods!.id, card.shopGoodsId])
      pay(player, { goodsId, count: 1 });
  });
  expect([shows("buyBtn"), pass.bought, models.PrivilegeCardModel.itemMap.has(card.id)]).toEqual([false, true, true]);
});

test("a logout forgets passes, funds and the selected tier, and after the next login claims are answered again", async () => {
  const { tap, until, visitor } = await wholeGame();
  const { PassCardDetailModel: passes, PassCardModel: funds, PassCardTollgateFundModel: tollgates } = models;
  const known = () => [passes.passCardFarmInfo, funds.passCardBoxFundData, tollgates.tollgateFundInfo].map(Boolean);
  const toTollgateFund = toPass(PassCardEnum.TOLLGATE_FUND);
  await toTollgateFund(visitor);
  // Tier 5 is selected here, so the 4 after the logout shows that the choice was reset.
  await until(() => tollgates.curSelectType === 5);
  expect(known()).toEqual([true, true, true]);

  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  await until(() => !shows("MainView"));
  expect([known(), tollgates.curSelectType, shows("PassCardView")]).toEqual([[false, false, false], 4, false]);

  await logIn(visitor, VETERAN);
  await visitor.closePopUps();
  // Awaited before the fund is opened: the login itself has to bring the three records back.
  await until(() => known().every(Boolean));
  await toTollgateFund(visitor);
  for (const name of ["getAllBtn", "RewardsView"]) await tap(name);
  expect(shows("getAllBtn_redDot")).toBe(false);
  // A claim outside the passes, which has to be answered after the second login as well.
  models.ChickPrivilegeModel.takeGift();
  await until(() => models.ChickPrivilegeModel.isGiftTaken);
});
