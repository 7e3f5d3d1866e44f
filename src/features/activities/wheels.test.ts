/*
 * Plays the gachapon, the turntable, the treasury and the ancient gift through the client's real
 * windows, against a sandbox server whose state the tests read and change directly. Each test
 * starts with the local play helper, which sets the player up, walks a way of taps and then
 * watches reward pop-ups and toasts. Chosen requests can be dropped, cut, delayed or refused, and
 * in some tests fixed dice decide the draws. What the windows show is then compared with the
 * models, the tables or the server's own state.
 */
import { expect, test, vi } from "vitest";
import { capsuleCoins } from "../../../sandbox/features/activities/rows/gachapon.ts";
import { orders, TreasuryPlan } from "../../../sandbox/features/activities/rows/treasury.ts";
import { epic, supreme } from "../../../sandbox/features/activities/server/treasury.ts";
import { DAY, Deed, did, grant, HOUR, type Player, pay, withdraw } from "../../../sandbox/server/index.ts";
import { BareClient } from "../../../sandbox/testkit/BareClient.ts";
import { play as playOn } from "../../../sandbox/testkit/journeys.ts";
import { shows, text } from "../../../sandbox/testkit/wholeGame.ts";
import { nodeNamed, openWindows } from "../../../sandbox/tour/screen.ts";
import type { StopOptions } from "../../../sandbox/tour/stop.ts";
import { pause } from "../../../sandbox/tour/stop.ts";
import { ShopEnum } from "../../config/enums.ts";
import { LuckyGachaponEnum } from "../../config/openEnums.ts";
import { UIModuleManager } from "../../framework/window/UIModuleManager.ts";
import { ActivityManager } from "../../game/activities/ActivityManager.ts";
import { PropItemTreasureItemController } from "../../game/common/PropItemTreasureItem.ts";
import { RewardsController } from "../../game/common/Rewards.ts";
import {
  DataCache,
  DateHelper,
  escapeRichText,
  FunctionOpenEnum as Feature,
  GeneralItemId as Id,
  type ItemAmount,
  models,
  PlayerHelper,
  PropItem2Controller,
  PropItemController,
  ProxyRewards,
  RedDef,
  RichText,
  TipsManager,
  texts,
} from "../../game/kit.ts";
import { isDotLit } from "../../game/redDots/dots.ts";
import { festivalCommands, gachaponCommands } from "../../net/commands/activities.ts";
import { ProxyLuckyGachaponMission } from "./gachapon/LuckyGachaponMissionWindow.ts";
import { ProxyLuckyGachaponOptional } from "./gachapon/LuckyGachaponOptionalWindow.ts";
import { ProxyLuckyGachaponRate } from "./gachapon/LuckyGachaponRateWindow.ts";
import { LuckyGachaponRewardItemController } from "./gachapon/LuckyGachaponRewardItem.ts";
import { ProxyLuckyGachaponShop } from "./gachapon/LuckyGachaponShopWindow.ts";

/**
 * Makes items comparable as text, such as "10 of 5", whatever other fields they carry. An
 * undefined item stays undefined.
 */
const plain = (item: ItemAmount | undefined) => item && `${item.itemCount} of ${item.itemId}`;
/**
 * Takes the last rich text below the node, which in the marquee is the line added last.
 */
const richText = (name: string) => nodeNamed(name)?.getComponentsInChildren(RichText).at(-1)?.string;
/**
 * Needs the pop-up to be open, so it has to be read before the rewards helper closes it.
 */
const isShaking = (): boolean => UIModuleManager.GetCtrl<RewardsController>("RewardsView")!._effectIndex >= 0;

async function play(options?: StopOptions) {
  const game = await playOn(options);
  // Spying on a method that is already spied on gives back the same spy, so the calls of earlier
  // tests have to be cleared. Since this comes after the way has been walked, pop-ups on the way
  // don't count either.
  const popUps = vi.spyOn(RewardsController.prototype, "onRewards").mockClear();
  const toasts = vi.spyOn(TipsManager, "toast").mockClear();
  /** Waits for the one pop-up, puts it away, and answers what it showed. */
  const rewards = async () => {
    await game.until("RewardsView", 10);
    await game.wait(0.4);
    ProxyRewards.Close();
    await game.wait(0.4);
    // Checked after the pop-up has been put away and some time has passed, so a second one in a
    // row fails the test as well.
    expect(popUps).toHaveBeenCalledOnce();
    const [shown] = popUps.mock.calls[0]!;
    // Lets the helper be used again in the same test, with the count starting from zero.
    popUps.mockClear();
    return shown.map(plain);
  };
  return { ...game, popUps, toasts, rewards };
}

// The gachapon

const GACHAPON = "BtnFunctionLuckyGachapon";
const coins = () => PlayerHelper.getBackItemById(Id.LUCKY_GACHAPON_COIN);
const litSlots = () =>
  nodeNamed("rewardBg")!
    .getComponentsInChildren(LuckyGachaponRewardItemController)
    .filter(({ view }) => view.lightNode.active)
    .map(({ view }) => plain(view.propItem.getComponent(PropItemController)?.propData));

test("without coins a draw leads to the packs, and a task earns more", async () => {
  const { tap, wait, rewards, player } = await play({
    // Takes away the 45 coins that the player starts with, so the tap on the draw button leads to
    // the shop.
    player: (player) => withdraw(player, [capsuleCoins(45)]),
    way: [GACHAPON, "getOneBtn"],
  });
  for (const limit of ["限量:2/2", "限量:1/2"]) {
    expect(text("LuckyGachaponShopView/limitLabel")).toBe(limit);
    await tap("LuckyGachaponShopView/buyBtn");
    await rewards();
  }
  // Two packs have brought ten coins, and the second one was the last that the limit of two
  // allows.
  expect([coins(), text("LuckyGachaponShopView/btnLabel"), shows("sellOutNode")]).toEqual([10n, "30元", true]);

  for (const name of ["closeBtn", "LuckyGachaponView/taskBtn", "getBtn"]) await tap(name);
  await rewards();
  expect([isDotLit(RedDef.Red_LuckyGachapon_Mission), text("missionProgress")]).toEqual([false, "0/300"]);
  did(player, Deed.DRAW_SKILL, 30);
  await wait(0.3);
  expect([isDotLit(RedDef.Red_LuckyGachapon_Mission), text("missionProgress"), text("getBtn")]).toEqual([
    true,
    "30/30",
    "领取",
  ]);
  await tap("getBtn");
  await rewards();
  // The two task rewards together have raised the ten coins to thirteen.
  expect(coins()).toBe(13n);
});

test("the light stops on what the pop-up shows, however the draw ends", async () => {
  const { tap, wait, rewards, popUps } = await play({ way: [GACHAPON] });
  await tap("getOneBtn");
  await wait(1.5);
  // After a second and a half the light is still running, so the rewards must not have been shown
  // yet.
  expect(popUps).not.toHaveBeenCalled();
  expect(await rewards()).toEqual(litSlots());

  // The two ways to cut the light short: a tap on the cover while it runs, and the toggle that
  // skips it beforehand.
  for (const taps of [
    ["getTenBtn", "blockInputBtn"],
    ["skipAnimationToggle", "getTenBtn"],
  ]) {
    for (const name of taps) await tap(name);
    const shown = await rewards();
    await wait(1);
    // Of ten prizes only the last one stays lit, and the cover must be gone again.
    expect([shown.length, litSlots(), shows("blockInputBtn")]).toEqual([10, shown.slice(-1), false]);
  }
  // One, ten and ten draws make 21, which leaves 24 of the 45 coins.
  expect([coins(), text("accumulateLabel")]).toEqual([24n, "33"]);

  // Two rewards for the number of draws are due at 33. The dot has to stay lit until the second
  // one is taken.
  for (const step of [0, 1]) {
    expect(isDotLit(RedDef.Red_LuckyGachapon_Accumulate)).toBe(true);
    await tap(`accumulateList/propItem[${step}]`);
    await rewards();
  }
  expect([isDotLit(RedDef.Red_LuckyGachapon_Accumulate), shows("hasGetLabel")]).toEqual([false, true]);
});

test("the guarantee pays the picked prize, though the pick was lost on the way; it is told to all and outlasts a restart", async () => {
  const { tap, until, wait, rewards, logInAgain, visitor, player, stage } = await play({
    player({ gachapon, role }) {
      // Both counts stand one draw before their guarantee, so the next single draw has to pay.
      gachapon.misses = new Map([
        [LuckyGachaponEnum.LIMIT_COUNT, 29],
        [LuckyGachaponEnum.LIMIT_COUNT_1, 149],
      ]);
      // Markup in a name must reach the marquee escaped, or it would format the line instead of
      // being read.
      role.name = "<b>Bold";
    },
    way: [GACHAPON, "bigGiftBtn", "optionalToggle2", "optionalToggle1"],
  });
  const model = models.LuckyGachaponModel;
  const picked = plain(model.rewardCfg[0]?.selectRewards[1]);
  // The pick is sent when the window closes, so the fault has to be set up before that.
  stage.server.faults.next("48-3", { drop: true });
  ProxyLuckyGachaponOptional.Close();
  await wait(5);
  expect([text("remainCountLabel"), text("tagLabel"), nodeNamed("iconBg27")?.children.length]).toEqual([
    "1",
    "限量1",
    1,
  ]);

  for (const name of ["skipAnimationToggle", "getOneBtn"]) await tap(name);
  await until("RewardsView");
  // The order inside the array matters: isShaking needs the open pop-up, which rewards then
  // closes.
  expect([isShaking(), await rewards(), text("tagLabel")]).toEqual([true, [picked], "限量0"]);
  expect(["bigGiftLine", "remainCountLine"].map(shows)).toEqual([false, true]);
  await tap("rateBtn");
  expect([text("remainLabel"), text("rateLabel")]).toEqual(["0", "获奖概率：2.20%"]);
  await tap("closeBtn");

  const [townsman] = player.town.folk;
  // Thirty draws reach the guarantee.
  for (let visit = 0; visit < 3; visit++) expect(stage.server.routines.play("gachapon", townsman)).toBe(true);
  // Waits until the client has heard of the townsman's win, so that the player's own line has to
  // hold its place in the marquee beside a newer one.
  await until(() => model.luckyGachaponInfo.rollMsgs?.at(-1)?.playerName === townsman!.role.name);
  await until(() => richText("marqueeBg")?.includes(escapeRichText("<b>Bold")), 20);

  await tap("getOneBtn");
  await rewards();
  await logInAgain();
  await visitor.closePopUps();
  // Read after a new login, so the pick comes from what the server has kept and not from the old
  // session's memory.
  expect([plain(model.bigPrize), isDotLit(RedDef.Red_LuckyGachapon_Open)]).toEqual([picked, false]);
});

test("the wheel goes back to the prize that the server pays when it refuses the pick", async () => {
  // The refusal is expected here, so its status is allowed to turn up.
  const { wait, stage } = await play({ way: [GACHAPON, "bigGiftBtn", "optionalToggle1"], allow: [/1002/] });
  const model = models.LuckyGachaponModel;
  // The first option is the one that the server pays as long as no pick has reached it.
  const [paid, picked] = model.rewardCfg[0]!.selectRewards;
  // The wheel shows the pick before the server has answered, which is why a refusal has to take it
  // back.
  expect(model.bigPrize).toBe(picked);
  stage.server.faults.next("48-3", { status: 1002 });
  ProxyLuckyGachaponOptional.Close();
  await wait(1);
  expect(model.bigPrize).toBe(paid);
});

test("the wheel no longer promises a big prize whose draw was answered to a broken line", async () => {
  const { tap, wait, stage } = await play({
    // One draw before the guarantee, so the draw whose answer is lost is the one that pays the big
    // prize.
    player: ({ gachapon }) => void gachapon.misses.set(LuckyGachaponEnum.LIMIT_COUNT_1, 149),
    way: [GACHAPON],
  });
  // The server carries out the draw, but the line breaks before its answer arrives. The client can
  // only learn of the prize by catching up afterwards.
  stage.server.faults.next("48-2", { cut: true });
  await tap("getOneBtn");
  await wait(5);
  expect([text("tagLabel"), shows("bigGiftLine")]).toEqual(["限量0", false]);
});

test("a tap on the big prize opens what explains it", async () => {
  const { tap, wait } = await play({ way: [GACHAPON] });
  const opened: (string | undefined)[] = [];
  for (const option of [0, 1, 2]) {
    for (const name of ["bigGiftBtn", `optionalToggle${option}`]) await tap(name);
    ProxyLuckyGachaponOptional.Close();
    await tap("rewardItem_0/propItem");
    await wait(0.5);
    opened.push(openWindows().at(-1)?.name);
    UIModuleManager.close(opened.at(-1)!);
  }
  // Each kind of prize has its own window: a preview for a mount, another for wings, and the plain
  // details for an item.
  expect(opened).toEqual(["MountPreview", "WingPreView", "ItemDataDetailsView"]);
});

test("a round's end closes all five windows and shows what the light was running for", async () => {
  const { tap, wait, rewards, skip } = await play({ way: [GACHAPON] });
  await tap("getTenBtn");
  const model = models.LuckyGachaponModel;
  // Noted before the time is skipped, because the model moves on to the next round's plan and end.
  const [plan, left] = [model.rewardCfg[0]!.plan, Number(model.endTime) - DateHelper.getTime()];
  for (const proxy of [
    ProxyLuckyGachaponMission,
    ProxyLuckyGachaponOptional,
    ProxyLuckyGachaponRate,
    ProxyLuckyGachaponShop,
  ])
    proxy.Open();
  await wait(0.5);
  await skip(left + HOUR);
  // The empty name stands for the gachapon's main window, the fifth beside the four opened above.
  expect(
    ["", "Mission", "Optional", "Rate", "Shop"].filter((name) => UIModuleManager.isOpen(`LuckyGachapon${name}View`)),
  ).toEqual([]);
  // The ten draws were still behind the running light when the round ended, and must not be lost
  // with the window.
  expect(await rewards()).toHaveLength(10);
  await tap(GACHAPON);
  // The plans 1 and 2 take turns, so 3 minus the old one is the new one. The counts start afresh
  // with it.
  expect([model.rewardCfg[0]?.plan, text("accumulateLabel"), text("remainCountLabel")]).toEqual([3 - plan, "0", "30"]);
});

test("the server's wheel keeps its limits and its guarantee", async () => {
  const { stage } = await play();
  // A second player who talks to the server without any windows, so that only the server's rules
  // are tested.
  const client = new BareClient(stage.server, "gambler");
  grant(client.player, [capsuleCoins(300)]);
  // Thirty requests for ten draws use up the 300 coins. A refusal is a plain number and adds no
  // rows.
  const won = Array.from({ length: 30 }, () => client.ask(gachaponCommands[2], { value: 10 })).flatMap((answer) =>
    typeof answer === "number"
      ? []
      : (answer.cfgIds ?? []).map((id) => DataCache.tables.TbLuckyGachaponReward.get(id)!),
  );
  const limited = models.LuckyGachaponModel.rewardCfg.filter(({ limitCount }) => limitCount > 0);
  // 300 draws are enough to win each limited prize as often as its limit allows, and it must not
  // come once more.
  expect(limited.map((slot) => won.filter((row) => row === slot).length)).toEqual(
    limited.map(({ limitCount }) => limitCount),
  );
  // The index counts from 0, so a floor of 30 asks for the first win within thirty draws. The
  // check above has made sure that there is one, so -1 can't slip through.
  for (const { type, floor } of limited) expect(won.findIndex((row) => row.type === type)).toBeLessThan(floor);
});

// The turntable

const TURNTABLE = ["featureBtn", "LuckyTurnBtn"];

/** The item that stands highest. */
function underThePointer() {
  const cells = nodeNamed("turnNode")!.getComponentsInChildren(PropItem2Controller);
  const top = cells.toSorted((a, b) => b.node.worldPosition.y - a.node.worldPosition.y)[0]!;
  // The pointer stands above the middle of the disc, so the highest cell must also be centred, to
  // within half a unit. A disc that stopped between two slots would fail here.
  expect(top.node.worldPosition.x).toBeCloseTo(nodeNamed("turnNode")!.worldPosition.x, 0);
  return plain(top.propData);
}

test("the turntable stops on its prize twice running, and cools down in between", async () => {
  const { tap, rewards, skip, toasts } = await play({ way: TURNTABLE });
  // Three turns at the start leave two and then one. The second round also shows that the angle of
  // the first spin isn't added to the next.
  for (const left of [2, 1]) {
    await tap("rewardBtn");
    // The pop-up is awaited first, so the disc has come to rest before the slot is read.
    expect(await rewards()).toEqual([underThePointer()]);
    expect([text("LuckyTurnView/remainLabel"), isDotLit(RedDef.Red_Lucky_Turn_Icon)]).toEqual([
      texts.fill(900005202, left),
      false,
    ]);
    // The spin has already used up some seconds of the one-minute cooldown when its reward
    // appears.
    expect(text("cdLabel")).toMatch(/^00:5\d$/);
    await tap("cdBtn");
    expect(toasts.mock.lastCall?.[0]).toBe(texts.get(900005203));
    await skip(60_000);
    expect([shows("rewardBtn"), isDotLit(RedDef.Red_Lucky_Turn_Icon)]).toEqual([true, true]);
  }
});

test("an ad buys a turn, a new day refills the open window, and only closing shows a spin's reward early", async () => {
  const { tap, until, wait, rewards, skip, logOut, popUps, visitor, player } = await play({
    player: ({ turntable }) => Object.assign(turntable, { times: 0 }),
    way: TURNTABLE,
  });
  await tap("LuckyTurnView/adBtn");
  // The ad has to play first, hence the long wait. The cooldown button appears with the answer to
  // the turn, while the disc is still spinning.
  await until("cdBtn", 40);
  UIModuleManager.close("LuckyTurnView");
  await wait(0.3);
  // Closing must bring the reward up without waiting for the rest of the five seconds.
  expect(popUps).toHaveBeenCalledOnce();
  const won = DataCache.tables.TbLuckyTurnReward.get(player.turntable.rewardId);
  expect([await rewards(), player.turntable.rewardTimes]).toEqual([[plain(won?.rewardData.item)], 1]);

  for (const name of TURNTABLE) await tap(name);
  await skip(DAY);
  // The window was left open across midnight and has to show the three new turns by itself.
  expect(text("LuckyTurnView/remainLabel")).toBe(texts.fill(900005202, 3));
  await visitor.closeOffers();
  await tap("rewardBtn");
  // Logging out ends the spin as well, but unlike closing it must not bring the pop-up up.
  await logOut();
  await wait(1);
  expect(popUps).not.toHaveBeenCalled();
});

test.each(["drop", "cut"])(
  "a watched ad brings its turn although the line breaks right behind it: %s",
  async (fault) => {
    const { tap, rewards, player, stage } = await play({
      player: ({ turntable }) => Object.assign(turntable, { times: 0 }),
      way: TURNTABLE,
    });
    stage.server.faults.next("6-29", { [fault]: true });
    await tap("LuckyTurnView/adBtn");
    // A count of 1 shows that repeating the claim after the broken line did not use up a second ad
    // reward.
    expect([await rewards(), player.turntable.rewardTimes]).toEqual([[underThePointer()], 1]);
  },
);

test("a new day's answer in mid-spin changes neither the slot nor the pop-up", async () => {
  const { tap, rewards, player } = await play({ way: TURNTABLE });
  await tap("rewardBtn");
  const won = DataCache.tables.TbLuckyTurnReward.get(player.turntable.rewardId)!;
  // Picks another of the ids from 1 to 8: 3 becomes 4, and 8 becomes 1.
  player.turntable.rewardId = (won.id % 8) + 1;
  models.LuckyTurnModel.C2SLuckyTurnInfo();
  expect([await rewards(), underThePointer()]).toEqual([[plain(won.rewardData.item)], plain(won.rewardData.item)]);
  // Proves that the later answer did arrive and replaced the stored data, without which the checks
  // above would say nothing.
  expect(models.LuckyTurnModel.turnData?.rewardId).not.toBe(won.id);
});

// The treasury

const TREASURY = "BtnFunctionAncientTreasure";
const litPrizes = () =>
  nodeNamed("prizeListView")!
    .getComponentsInChildren(PropItemTreasureItemController)
    .filter(({ view }) => view?.lightNode.active)
    .map(({ propData }) => plain(propData));

test("too few orders toast, and what is sold out on the gift page sinks", async () => {
  const { tap, rewards, toasts } = await play({
    // Leaves the player with fewer than the ten orders that the next tap asks for.
    player: (player) => withdraw(player, [orders(53)]),
    way: [TREASURY],
  });
  await tap("getTenButton");
  expect(toasts.mock.lastCall?.[0]).toBe("寻宝令不足");
  await tap("giftToggle");
  expect([shows("layoutTime"), text("enter1Label")]).toEqual([false, "150"]);
  await tap("buyBtn");
  await rewards();
  // The gift that cost 150 is bought out, so the next one, sold for money, has moved up to its
  // place.
  expect([PlayerHelper.getBackItemById(Id.TREASURE_HUNT_ORDER), text("enter1Label")]).toEqual([10n, "￥6"]);
});

test.each([
  ["epicToggle", TreasuryPlan.EPIC, 30, 900025601],
  ["supremeToggle", TreasuryPlan.SUPREME, 50, 900025602],
] as const)("behind %s the light only runs for a prize", async (toggle, plan, sureWin, rules) => {
  const { tap, wait, until, rewards, player } = await play({
    // The draws below take 10 + 1 + 50 + 50 = 111 orders.
    player: (player) => grant(player, [orders(100)]),
    way: [TREASURY, pause(0.5), toggle, "tipsBtn"],
  });
  expect(text("contentLabel")).toBe(texts.get(rules));
  UIModuleManager.close("Tips2View");
  // No draw wins by luck any more, so a prize can only come from the guarantee.
  vi.spyOn(player.dice, "chance").mockReturnValue(false);

  await tap("getTenButton");
  // Ten consolations bring the pop-up at once: no cover, no light and no shaking.
  expect([shows("blockInputBtn"), shows("RewardsView"), isShaking()]).toEqual([false, true, false]);
  expect(await rewards()).toHaveLength(10);
  // The brackets belong to the markup around the number, so 20 can't be mistaken for a part of a
  // longer one.
  expect(richText("tipLabel")).toContain(`>${sureWin - 10}<`);

  // One draw before the guarantee, so the next single draw wins in spite of the dice.
  player.treasureHunt.misses.set(plan, sureWin - 1);
  await tap("getOneButton");
  await wait(2.1);
  // Read before the pop-up arrives, because ending the light also darkens the slot it has stopped
  // on.
  const lit = litPrizes();
  await until("RewardsView");
  expect([isShaking(), await rewards(), litPrizes()]).toEqual([true, lit, []]);

  // The light is ended early in two ways, by a tap on the cover and by leaving the window. Either
  // must show all fifty rewards.
  for (const name of ["getFiftyButton", "blockInputBtn"]) await tap(name);
  expect(await rewards()).toHaveLength(50);
  for (const name of ["getFiftyButton", "AncientTreasureView/exitBtn"]) await tap(name);
  expect(await rewards()).toHaveLength(50);
});

test("another player empties the pool", async () => {
  const { tap, wait, stage, player } = await play({ way: [TREASURY] });
  const rival = new BareClient(stage.server, "rival");
  grant(rival.player, [orders(5000)]);
  await wait(0.5);
  expect(text("prizeListView/remainLabel")).toBe("剩余:2");
  // Asks the server's pool and not the client's model, which doesn't follow the rival's draws by
  // itself.
  const isLeft = () => epic.prizes.some(({ id, limitCount }) => (epic.poolOf(player).wins.get(id) ?? 0) < limitCount);
  // A refusal would be a number and fail the test, so the loop ends at the latest when the 5000
  // orders are spent after a hundred requests.
  while (isLeft()) expect(rival.ask(festivalCommands[16], { value: 50 })).toBeTypeOf("object");
  await tap("epicToggle");
  expect([text("prizeListView/remainLabel"), richText("tipLabel")]).toEqual([
    "剩余:0",
    expect.stringContaining("宝库大奖已抽空"),
  ]);
});

test("townsfolk draw from both pools", async () => {
  const { stage, player } = await play();
  // The epic pool belongs to one server, so only a townsman of the player's own server leaves his
  // name in the pool that is read below.
  const townsman = player.town.folk.find(({ role }) => role.serverId === player.role.serverId)!;
  for (let visit = 0; visit < 30; visit++) stage.server.routines.play("treasury", townsman);
  expect([epic, supreme].map((edition) => edition.poolOf(player).tips.at(-1)?.playerName)).toEqual([
    townsman.role.name,
    townsman.role.name,
  ]);
});

test.each([
  ["epicToggle", false],
  ["supremeToggle", true],
])("behind %s each prize sends a line up at once: %s; the last one stays to be read", async (toggle, announces) => {
  const { tap, wait, player } = await play({ way: [TREASURY, pause(0.5), toggle, pause(4)] });
  // Every draw that can win now does, so the ten draws bring enough wins to tell the two editions
  // apart.
  vi.spyOn(player.dice, "chance").mockReturnValue(true);
  await tap("getTenButton");
  // The lines are collected once, right after the draw. Some of them are destroyed later, which is
  // why the last check asks whether each node is still valid.
  const lines = nodeNamed("marqueeBg")!.getComponentsInChildren(RichText);
  expect([shows("blockInputBtn"), lines.length >= 10]).toEqual([true, announces]);
  await wait(0.95);
  // Only a line near the middle of the marquee can be read, and exactly one has to be standing
  // there.
  expect(lines.filter(({ node }) => node.isValid && node.active && Math.abs(node.position.y) < 10)).toHaveLength(1);
});

test("the treasury stays open past its end, and says so", async () => {
  const { skip } = await play({ way: [TREASURY] });
  // Goes to one hour after the end, with the window left open.
  await skip(Number(models.AncientTreasureEpicModel.endTime) - DateHelper.getTime() + HOUR);
  expect(text("AncientTreasureView/timeLabel")).toBe(texts.get(900003607));
});

test("orders that are left over keep the entry's dot until both editions have ended", async () => {
  await play();
  const dots = [Feature.ANCIENT_TREASURY_LOCAL, Feature.ANCIENT_TREASURY_WHOLE].map((cfgId) => {
    const before = isDotLit(RedDef.Red_Ancient_Treasure_Icon);
    // Tells the client alone that this edition is no longer running. The dot is read before each
    // push, so the list holds its state with both editions running and then with one.
    ActivityManager.instance.S2CActivityStatusPush({ type: "OPERATE", cfgId, status: "NEW" });
    return before;
  });
  expect([...dots, isDotLit(RedDef.Red_Ancient_Treasure_Icon)]).toEqual([true, true, false]);
});

// All three

test.each([
  ["LuckyGachaponView", [GACHAPON], "getTenBtn", "48-2", 10],
  ["LuckyTurnView", TURNTABLE, "rewardBtn", "6-28", 1],
  ["AncientTreasureView", [TREASURY], "getFiftyButton", "59-16", 50],
])("an answer that comes after %s has closed shows its rewards", async (window, way, button, request, count) => {
  const { tap, rewards, popUps, stage } = await play({ way });
  // Holds the answer back for a second, so the window is closed before it comes. The rewards then
  // have to find their way to the pop-up without a page or a disc.
  stage.server.faults.next(request, { delay: 1000 });
  await tap(button);
  UIModuleManager.close(window);
  expect(popUps).not.toHaveBeenCalled();
  expect(await rewards()).toHaveLength(count);
});

// The ancient gift

const GIFT = "BtnFunctionAncientGift";
const payYuan = (player: Player, yuan: number): void => {
  // The table gives prices in hundredths of a yuan, so 30 yuan are looked up as 3000.
  const goods = DataCache.tables.TbShopGoods.getDataList().find(
    (row) => row.belongShopId === ShopEnum.SHOP_104 && row.payPrice === yuan * 100,
  );
  pay(player, { goodsId: goods!.id, count: 1 });
};

test("the day's payments bring the ancient gifts, and midnight takes them away", async () => {
  const { tap, wait, until, rewards, skip, logInAgain, visitor, player } = await play({
    player({ shop }, { faults }) {
      shop.paidToday = 0;
      // The harder case: of a day without a payment nothing is told.
      faults.withoutZeros = true;
    },
  });
  const paying = async (yuan: number): Promise<void> => {
    payYuan(player, yuan);
    await rewards();
  };
  expect(shows(GIFT)).toBe(false);
  await paying(30);
  // The first payment unlocks a single gift, so there is nothing to leaf through and both arrows
  // stay hidden.
  expect([text("levelName"), shows("leftBtn"), shows("rightBtn")]).toEqual(["陶罐", false, false]);
  await visitor.closePopUps();
  // Six yuan more reach no further gift, so the window must not open again.
  await paying(6);
  expect(shows("AncientGiftView")).toBe(false);

  await paying(328);
  expect(text("levelName")).toBe("金瓮");
  await tap("leftBtn");
  expect(text("levelName")).toBe("铜壶");
  await tap("payButton");
  await rewards();
  // Three gifts were unlocked and the middle one has been bought, which leaves two.
  expect([shows("AncientGiftView"), models.AncientGiftModel.GetAncientGiftItems().length]).toEqual([false, 2]);

  // The two gifts that are left bring the window up again after a new login.
  await logInAgain();
  await until("AncientGiftView");
  await visitor.closePopUps();

  await skip(DAY);
  await visitor.closePopUps();
  expect([shows(GIFT), isDotLit(RedDef.Red_Ancient_Gift_Icon)]).toEqual([false, false]);
  await paying(30);
  await visitor.closePopUps();
  const before = text("AncientGiftTimeLabel");
  await wait(2);
  // Compares the labels as text, which works for a countdown whose digits keep their places: two
  // seconds later it has to sort lower.
  expect([shows(GIFT), text("AncientGiftTimeLabel")! < before!]).toEqual([true, true]);
});
