/*
 * Runs the idle rewards and the speed-up through the real windows, with a sandbox server behind
 * them. A test enters the game with a prepared player, opens a window through `idleWindows`, moves
 * time on with `step` and compares labels, red dots and coins with the server's own record. The
 * tests put no total of coins in the bag but measure the gain against the amount before.
 */
import { expect, test } from "vitest";
import { MINUTE, type Player, rowOf, START } from "../../../sandbox/server/index.ts";
import { dotCount } from "../../../sandbox/testkit/dots.ts";
import { useFeatures } from "../../../sandbox/testkit/features.ts";
import {
  enterGame,
  expectComplaint,
  faults,
  isShown,
  sent,
  step,
  tap,
  text,
} from "../../../sandbox/testkit/windows.ts";
import { idleWindows } from "../../battle/maps/idleWindows.ts";
import { AdProfitEnum } from "../../config/enums.ts";
import { PrivilegeCardActivatedEnum, PrivilegeCardEnum } from "../../config/openEnums.ts";
import { seen } from "../../engine/testing.ts";
import { ProxyTips2 } from "../../framework/dialogs/Tips2.ts";
import { modelForTest, plugForTest } from "../../framework/slots/testing.ts";
import { privilegeCards } from "../../game/common/privileges.ts";
import {
  GameEvent,
  GeneralItemId,
  models,
  PlayerHelper,
  PropItem2Controller,
  ProxyRewards,
  RedDef,
  Sprite,
  texts,
  vemo,
} from "../../game/kit.ts";
import { Hook_OnlineReward_SubCMD, Hook_OpenOnlineReward_SubCMD } from "../../net/commands/battle.ts";
import { ProxyHook } from "./HookWindow.ts";

// Awaited at the top level, so the feature is in place before the first test enters the game.
await useFeatures("ads");

const { COIN, RADISH } = GeneralItemId;
const NOT_ACTIVE = 900000826;

/**
 * Income per minute, as the server's stage has it. An item without a row there makes this throw.
 */
const rateOf = ({ idle }: Player, itemId: number): number =>
  Number(idle.tollgate.hookOnl.find(({ item }) => item.itemId === itemId)!.item.itemCount);
const coins = (): number => Number(PlayerHelper.getBackItemById(COIN));
const dot = (): number => dotCount(RedDef.Red_Main_Speed);

async function open(window: keyof typeof idleWindows): Promise<void> {
  // An opener that nobody has plugged in is passed over without an error; the expectations after
  // it then fail.
  idleWindows[window]?.();
  await step(1);
}

async function watchAd(slot: AdProfitEnum): Promise<void> {
  models.AdModel.doAdCloseReq(slot, true, false, true);
  await step(1);
}

test("the offline window stays until it is claimed, also after a refusal, and pays what it shows", async () => {
  const items = new Map([
    [COIN, 7200n],
    [RADISH, 120n],
    [GeneralItemId.SKILL_TICKET, 4n],
  ]);
  const player = await enterGame({ idle: { offline: { minutes: 120, items } } });
  const before = coins();
  await open("openOffline");
  // 120 minutes read as 02:00:00; the other two labels are the counts of RADISH and SKILL_TICKET
  // from the map above.
  expect(["timeLabel", "boxLabel", "countLabel"].map((name) => text(name))).toEqual(["02:00:00", "120", "4"]);
  expect(text("boxUnitLabel")).toBe(texts.fill(900000809, rateOf(player, RADISH)));
  // A tap beside the window must not close it, or the claim below would find no button.
  tap("blockBg");
  expectComplaint(/1002/);
  // Only the next claim is refused, so the second tap on the same button goes through.
  faults().next("10-5", { status: 1002 });
  tap("startBtn");
  await step(1);
  expect(ProxyHook.IsOpened()).toBe(true);

  tap("startBtn");
  await step(1);
  expect([ProxyHook.IsOpened(), ProxyRewards.IsOpened(), coins() - before]).toEqual([false, true, 7200]);
});

test("the online window is grey while empty, fills at the full minute, pays and starts from 0", async () => {
  const player = await enterGame();
  // A function, because the button has to be looked at anew before and after the minute.
  const isGrey = () => seen("startBtn")?.getComponent(Sprite)?.grayscale;
  await open("openOnline");
  // Takes out what opening the window has sent, so that the list below shows the tap alone.
  sent();
  tap("startBtn");
  expect([isGrey(), sent(Hook_OnlineReward_SubCMD), models.HookModel.getHookAnimName()]).toEqual([true, [], undefined]);

  await step(60);
  // One full minute has been earned, so the label equals the rate itself.
  expect([isGrey(), text("goldLabel")]).toEqual([false, String(rateOf(player, COIN))]);
  expect([text("timeLabel"), models.HookModel.getHookAnimName()]).toEqual([
    expect.stringMatching(/^00:01:0/),
    "animation3",
  ]);
  const before = coins();
  tap("startBtn");
  await step(2);
  expect([coins() - before, ProxyHook.IsOpened()]).toEqual([rateOf(player, COIN), false]);
  // Two seconds were stepped since the claim, and the clock stands at 2: it began from 0 and did
  // not run on from 60.
  expect([models.HookModel.onlineTime, models.HookModel.hookInfoResult?.onlineRewards?.size ?? 0]).toEqual([2, 0]);
});

test("the chest begins anew after a claim, also when the window has just asked for the full minute", async () => {
  // One minute short of the hour, so the window soon reaches a full minute and asks the server by
  // itself.
  await enterGame({ idle: { online: { minutes: 59, items: new Map([[COIN, 1n]]) } } });
  await open("openOnline");
  sent();
  // Small steps stop right after that request has gone out, so the claim follows close behind it.
  while (sent(Hook_OpenOnlineReward_SubCMD).length === 0) await step(0.05);
  tap("startBtn");
  await step(5);
  // If the answer about the full hour were taken over after the claim, about 3600 seconds would
  // stand here.
  expect([models.HookModel.onlineTime, models.HookModel.hookInfoResult?.onlineRewards?.size ?? 0]).toEqual([4, 0]);
});

test("the online time stops at eight hours, where the chest is full", async () => {
  // 479 minutes are 28,740 seconds; the 65 stepped below pass the limit of 28,800.
  await enterGame({ idle: { online: { minutes: 479, items: new Map([[COIN, 1n]]) } } });
  expect(models.HookModel.getHookAnimName()).toBe("animation2");
  await open("openOnline");
  await step(65);
  expect([text("timeLabel"), models.HookModel.getHookAnimName()]).toEqual(["08:00:00", "animation"]);
});

test("the tips lie above the window, also when another window has used that dialog before", async () => {
  await enterGame();
  // Opens and closes the dialog first, so that it already exists before the reward window comes
  // up.
  ProxyTips2.OpenWithData({ contentText: "" });
  await step(0.5);
  ProxyTips2.Close();
  await open("openOffline");
  tap("tipsBtn");
  await step(1);
  expect(text("contentLabel")).toBe(texts.get(900000807));
  tap("sureButton");
  // The tap closes the tips and leaves the window below them open.
  expect([isShown("contentLabel"), ProxyHook.IsOpened()]).toEqual([false, true]);
});

test("the reward ad pays an hour's income with its pop-up", async () => {
  const player = await enterGame();
  const before = coins();
  await watchAd(AdProfitEnum.HOOK_REWARD);
  // An hour is 60 times the rate per minute.
  expect([coins() - before, ProxyRewards.IsOpened()]).toEqual([60 * rateOf(player, COIN), true]);
});

test("the speed-up ad adds ten minutes, which the server keeps, and puts the red dot out", async () => {
  const player = await enterGame();
  await open("openSpeedUp");
  expect([text("speedTimeLabel"), dot()]).toEqual([texts.get(NOT_ACTIVE), 1]);
  await watchAd(AdProfitEnum.DOUBLE_BATTLE);
  // Whether a second has already passed when the label is read depends on the step, so both texts
  // will do.
  expect([text("speedTimeLabel"), dot()]).toEqual([expect.stringMatching(/^(10:00|09:59)$/), 0]);
  // The server's own record; 9.9 minutes leave 6 seconds for the time spent since the ad.
  expect(player.idle.speedUpUntil - player.clock.date()).toBeGreaterThan(9.9 * MINUTE);
});

test("a speed-up from before the login runs out in the open window", async () => {
  // Six seconds from the start, in milliseconds; login and opening use up some of them, hence the
  // range below.
  await enterGame({ idle: { speedUpUntil: START + 6000 } });
  await open("openSpeedUp");
  expect(text("speedTimeLabel")).toMatch(/^00:0[3-5]$/);
  await step(6);
  expect([text("speedTimeLabel"), dot()]).toEqual([texts.get(NOT_ACTIVE), 0]);
});

test("with all ads used the red dot is out from the login on, until a card allows another", async () => {
  const id = AdProfitEnum.DOUBLE_BATTLE;
  // The count begins at the slot's daily limit, so no ad is left.
  await enterGame({ ads: { slots: new Map([[id, { id, count: rowOf("AdProfit", id).dailyLimit }]]) } });
  expect(dot()).toBe(0);
  modelForTest("PrivilegeCardModel", { getPrivilegeByType: () => 1 });
  // Replacing the model's method tells nobody; the event makes the dot look again.
  vemo.message.dispatchEvent(GameEvent.PrivilegeUpdate);
  expect(dot()).toBe(1);
});

test("one offer follows the cards that are lacking", async () => {
  const offered: PrivilegeCardEnum[] = [];
  // Collects the controllers themselves: a size of 1 proves that the same offer is filled again
  // and not built a second time.
  const offers = new Set<unknown>();
  class Offer extends PropItem2Controller {
    onInitView(card: PrivilegeCardEnum): void {
      offers.add(this);
      offered.push(card);
    }
  }
  const owned = new Set<PrivilegeCardEnum>();
  const { ACTIVATED, NONE } = PrivilegeCardActivatedEnum;
  await enterGame();
  // Has to be plugged in before the window opens, since that is when the offer is made.
  plugForTest(privilegeCards, { PrivilegeCardDetailMiniController: Offer });
  modelForTest("PrivilegeCardModel", {
    getPrivilegeByType: () => 0,
    checkPrivilegeCardStatus: (card: PrivilegeCardEnum) => (owned.has(card) ? ACTIVATED : NONE),
  });
  await open("openSpeedUp");
  // MONTH is offered first; once it is owned, LIFE takes its place, and with both owned the node
  // goes.
  for (const card of [PrivilegeCardEnum.MONTH, PrivilegeCardEnum.LIFE]) {
    expect([isShown("privilegeCardNode"), offered.at(-1), offers.size]).toEqual([true, card, 1]);
    owned.add(card);
    vemo.message.dispatchEvent(GameEvent.PrivilegeUpdate);
  }
  expect(isShown("privilegeCardNode")).toBe(false);
});
