/*
 * Plays the summon cards and their windows against a sandbox server, checking labels, windows and
 * the commands sent. Most tests start from openCards, which sets the purse and opens the frame,
 * and then press buttons and let time pass with step. A number after a field's name picks the card
 * in dealing order: 0 for skills, 1 for partners, 2 for souls. The soul test replaces its model,
 * so its draws are read from a spy instead of from the server.
 */
import { expect, test, vi } from "vitest";
import { SOUL_CANDLE } from "../../../../sandbox/features/summon/rows.ts";
import { grant, item, type Player, take } from "../../../../sandbox/server/index.ts";
import { useFeatures } from "../../../../sandbox/testkit/features.ts";
import { enterGame, isShown, openWindow, press, sent, step, tap, text } from "../../../../sandbox/testkit/windows.ts";
import { AdProfitEnum } from "../../../config/enums.ts";
import { modelForTest } from "../../../framework/slots/testing.ts";
import { UIModuleManager } from "../../../framework/window/UIModuleManager.ts";
import {
  DataCache,
  FunctionManager,
  GameEvent,
  GeneralItemId as Id,
  models,
  TipsManager,
  vemo,
} from "../../../game/kit.ts";
import { summonCommands } from "../../../net/commands/skills.ts";
import { ProxySoulDrawInfo } from "../../soul/catalogue/SoulDrawInfoWindow.ts";
import { ProxySummon } from "../SummonWindow.ts";
import { ProxyShopSummonReward, type ShopSummonRewardController } from "./ShopSummonRewardWindow.ts";

await useFeatures("ads", "skills");

async function openCards(owned: Record<number, number>, { locked = false } = {}): Promise<Player> {
  const player = await enterGame();
  // The gate is faked before the window opens, because the cards read it while they are being
  // filled.
  vi.spyOn(FunctionManager.instance, "checkFunctionOpen").mockReturnValue(!locked);
  // The diamonds a new player has are taken away, so a test owns exactly the amount it names.
  take(player, [item(Id.DIAMOND, Number(player.backpack.count(Id.DIAMOND)))]);
  grant(
    player,
    Object.entries(owned).map(([id, count]) => item(Number(id), count)),
  );
  await openWindow(ProxySummon);
  // Reading the sent commands also empties the record, so what the opening sent doesn't show up in
  // a test's own checks.
  sent();
  return player;
}

/**
 * The view is looked up at each call, since the window may have been closed and opened again in
 * between.
 */
const results = () => UIModuleManager.GetCtrl<ShopSummonRewardController>("ShopSummonRewardView")!.view;
const cellNames = () => results().RewardContentNode.children.map(({ name }) => name);
/**
 * Cells are named by their place, so upTo(3), which is "0", "1", "2", checks number and order at
 * once.
 */
const upTo = (count: number) => Array.from({ length: count }, (_, index) => String(index));
const tickets = (count: number) => ({ defaultProp: { id: Id.SKILL_TICKET, count } });
const diamonds = (count: number) => ({ prop: { id: Id.DIAMOND, count } });

test("tickets that arrive while the cards show take their share off the price", async () => {
  const player = await openCards({});
  const prices = [text("bigSummonProp2Label")];
  grant(player, [item(Id.SKILL_TICKET, 13)]);
  await step();
  // The largest button takes 80 tickets at 20 diamonds each, which makes 1600; 13 tickets take off
  // 260 and leave 1340.
  expect([...prices, text("bigSummonProp2Label")]).toEqual(["1600", "1340"]);
});

test("tickets are spent, missing ones are bought after a reminder, and that can be silenced", async () => {
  await openCards({ [Id.SKILL_TICKET]: 13, [Id.DIAMOND]: 300 });
  const toast = vi.spyOn(TipsManager, "toast");
  expect([text("bigSummonDefaultProp2Label"), text("bigSummonProp2Label")]).toEqual(["13", "1340"]);
  await press("bigSummonBtn");
  expect(sent(summonCommands[2])).toEqual([tickets(10)]);

  await press("ShopSummonRewardView/bigSummonBtn");
  // Ten of the 13 tickets are gone, so three remain, seven are missing and 7 × 20 makes 140.
  expect([text("buyLabel"), text("consumeLabel")]).toEqual(["7", "140"]);
  tap("noPrompt");
  await press("enterBtn");
  expect([sent(summonCommands[2]), isShown("enterBtn")]).toEqual([[{ ...tickets(3), ...diamonds(140) }], false]);

  // No reminder comes now. Of the 300 diamonds 160 are left: the first press takes 100 for five
  // tickets, and the remaining 60 don't pay for the second.
  await press("ShopSummonRewardView/smallSummonBtn");
  await press("ShopSummonRewardView/smallSummonBtn");
  expect([sent(summonCommands[2]), toast.mock.lastCall]).toEqual([[diamonds(100)], ["钻石不够"]]);
  tap("CloseBtn");
  await press("smallSummonBtn");
  // The same shortage is worded differently on the card, because each subclass has its own
  // tellShortage.
  expect([sent(), toast.mock.lastCall, text("progressLabel")]).toEqual([[], ["钻石不够了"], "27/50"]);
});

test("tickets that arrive while the reminder stands are used, and no more than are needed", async () => {
  const player = await openCards({});
  await press("bigSummonBtn");
  // 25 is more than the ten asked for, which shows that the cost takes no more tickets than the
  // button needs.
  grant(player, [item(Id.SKILL_TICKET, 25)]);
  await step();
  expect([text("buyLabel"), text("consumeLabel")]).toEqual(["0", "0"]);
  await press("enterBtn");
  expect(sent(summonCommands[2])).toEqual([tickets(10)]);
});

test("a long reveal shakes at its highlights and scrolls; a new summon cuts it short", async () => {
  // Enough for exactly the three summons below: 80, 80 and 5.
  await openCards({ [Id.SKILL_TICKET]: 165 });
  const vibrate = vi.spyOn(vemo.audio, "vibrateLong");
  await press("bigSummon2Btn");
  // With fewer than 36 cells out, the reveal hasn't begun to scroll yet.
  expect([cellNames().length < 36, results().rewardScrollView.scrollOffset.y]).toEqual([true, 0]);
  await step(20);
  const drawn = models.SummonModel.summonResult?.propList ?? [];
  // The 4 has to agree with the qualityTip of the player's level, from which the window takes its
  // threshold.
  const highlights = drawn.filter((id) => DataCache.tables.TbGeneralItem.get(id)!.quality >= 4);
  const { rewardScrollView: scroll, Frame } = results();
  // The frame is back at its resting height of -64, so the last shake has put it where it belongs.
  expect([cellNames(), vibrate.mock.calls.length, Frame.position.y]).toEqual([upTo(100), highlights.length, -64]);
  // Without a highlight or anything to scroll, the checks around this one would pass while proving
  // nothing.
  expect(Math.min(highlights.length, scroll.maxScrollOffset.y)).toBeGreaterThan(0);
  expect(scroll.scrollOffset.y).toBeCloseTo(scroll.maxScrollOffset.y);

  vemo.audio.switch_shake = false;
  await press("ShopSummonRewardView/bigSummon2Btn");
  // This comes while the hundred results are still being revealed. Five cells at the end mean that
  // the old chain was cut and its cells were given back.
  await press("ShopSummonRewardView/smallSummonBtn");
  await step(5);
  expect([cellNames(), vibrate.mock.calls.length, scroll.scrollOffset.y]).toEqual([upTo(5), highlights.length, 0]);
  tap("clickBtn");
  await step(0.5);
  expect(isShown("SkillDetailsView")).toBe(true);
});

test("a result that comes while another one is revealed is revealed as well", async () => {
  await openCards({ [Id.SKILL_TICKET]: 5 });
  await press("smallSummonBtn");
  await step(2);
  // The result goes straight into the model, with no request before it. Three equal ids must still
  // give three cells, as cells go by place and not by item.
  models.SummonModel.partnerAdSummonRet({ ...models.SummonModel.summonResult!, propList: [1, 1, 1] });
  await step(2);
  expect(cellNames()).toEqual(upTo(3));
});

test("an ad's result opens the window for its own kind, until the ads are used up", async () => {
  await openCards({});
  const toast = vi.spyOn(TipsManager, "toast");
  // Each ad seen adds one to the next summon and takes one from those left, so the label is read
  // before the ad is played.
  for (const left of ["×5 (3/3)", "×6 (2/3)", "×7 (1/3)"]) {
    expect(text("adCountLabel", 1)).toBe(left);
    models.AdModel.doAdCloseReq(AdProfitEnum.SUMMON_PARTNER, true, false, true);
    await step(1);
    // The 1 is the partner kind: the window must follow the event, although the skill card hears
    // it too.
    expect([ProxyShopSummonReward.IsOpened(), models.ShopSummonRewardModel.summonType]).toEqual([true, 1]);
    tap("CloseBtn");
  }
  tap("advertBtn", 1);
  expect([toast.mock.lastCall, isShown("AdView")]).toEqual([["广告观看次数已达上限"], false]);
  // Ads are counted by slot, so the skill card can still offer one after the partner card has run
  // out.
  await press("advertBtn");
  expect(isShown("AdView")).toBe(true);
});

test("the rate table is paged to both ends, with each chance beside its own quality", async () => {
  await openCards({});
  await press("TipsBtn");
  const rates = () => upTo(8).map((row) => text("rateLabel", Number(row)));
  // The rate is sought by its quality but expected in the second row, so the test fails if the
  // list's order and the qualities part ways.
  const green = DataCache.tables.TbSummonSkill.get(1)!.qualityRate.find(({ quality }) => quality === 2)!;
  expect([isShown("leftBtn"), ...rates().slice(0, 2)]).toEqual([false, "0.0000%", `${(green.rate / 100).toFixed(4)}%`]);
  // Nine taps lead from level 1 to level 10, where the right arrow disappears.
  for (let page = 1; page < 10; page++) tap("rightBtn");
  expect([text("levelLabel"), isShown("leftBtn"), isShown("rightBtn")]).toEqual(["Level.10", true, false]);
  // The chances of a level must add up to the whole; the comparison leaves room for the rounding
  // of each label.
  expect(rates().reduce((sum, rate) => sum + Number.parseFloat(rate), 0)).toBeCloseTo(100);
});

test("a card behind its gate takes no taps", async () => {
  // Ten tickets would pay for this summon, so it isn't a shortage that keeps the command from
  // being sent.
  await openCards({ [Id.SKILL_TICKET]: 10 }, { locked: true });
  await press("bigSummonBtn");
  expect([isShown("lockNode", 2), sent()]).toEqual([true, []]);
});

test("the soul card confirms what it has to buy, and shows what was drawn", async () => {
  // 199 souls is one below the limit, so a single push further down fills the backpack.
  const souls = { soulInfo: { wishExp: 40 }, souls: Array<object>(199).fill({}), onSoulDrawReq: vi.fn() };
  const OpenSoulDrawInfo = vi.spyOn(ProxySoulDrawInfo, "Open").mockReturnValue();
  // The fake has to be in place before the cards open, because the soul card reads the model as it
  // is filled.
  modelForTest("SoulModel", souls);
  await openCards({ [SOUL_CANDLE]: 9, [Id.DIAMOND]: 60 });
  expect([text("progressLabel", 2), text("adCountLabel", 2)]).toEqual(["40/100", "(3/3)"]);
  tap("TipsBtn", 2);
  tap("smallSummonBtn", 2);
  // The fake draw takes no tickets, so nine are still there and one has to be bought for 60
  // diamonds.
  tap("bigSummonBtn", 2);
  await step(0.5);
  expect([text("consumeLabel"), text("descLabel")]).toEqual(["60", "购买1个引魂烛"]);
  tap("noPrompt");
  tap("sureButton");
  // The confirmation was silenced, so this draw goes out at once. The 60 diamonds are still there,
  // as the fake spends nothing.
  tap("bigSummonBtn", 2);
  souls.souls.push({});
  tap("smallSummonBtn", 2);
  // One, ten and ten were asked for; the last tap found 200 souls and sent nothing.
  expect([souls.onSoulDrawReq.mock.calls.flat(), OpenSoulDrawInfo.mock.calls.length]).toEqual([[1, 10, 10], 1]);

  // The fake's soulInfo stays at 40, so a bar at 42 shows that the card takes the wish from the
  // result itself.
  vemo.message.dispatchEvent(GameEvent.SoulDrawFinish, { wishExp: 42, rewards: [Id.COIN, Id.COIN] });
  await step(1);
  models.AdModel.onAdCloseRet({ id: AdProfitEnum.SUMMON_SOUL, count: 1 });
  expect([text("progressLabel", 2), text("adCountLabel", 2), isShown("RewardsView")]).toEqual([
    "42/100",
    "(2/3)",
    true,
  ]);
});
