/*
 * Plays the box's level, the settings of the automatic opening and the skins through their
 * windows, against a sandbox server in the same process. A test enters a game with a prepared
 * player, presses nodes by name, then compares what is shown, what was sent and what the server
 * holds. State that is changed directly on the player is the server's, so the client has to ask
 * for it before its windows can follow. Toasts are caught in a list that is shared by the tests
 * and renewed before each one.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { Skin } from "../../../sandbox/features/equipment/rows.ts";
import { DAY, type Player } from "../../../sandbox/server/index.ts";
import { useFeatures } from "../../../sandbox/testkit/features.ts";
import {
  enterGame,
  give,
  isShown,
  openWindow,
  press,
  sent,
  step,
  tap,
  text,
} from "../../../sandbox/testkit/windows.ts";
import { SdkManager } from "../../boot/sdk/SdkManager.ts";
import { GeneralQuality as Quality } from "../../config/openEnums.ts";
import { assetManager } from "../../engine/assets/AssetManager.ts";
import { MemorySource } from "../../engine/assets/MemorySource.ts";
import { seen } from "../../engine/testing.ts";
import { modelForTest, plugForTest } from "../../framework/slots/testing.ts";
import { privilegeCards } from "../../game/common/privileges.ts";
import { jumpOpeners } from "../../game/guide/jumpOpeners.ts";
import {
  DataCache,
  DateHelper,
  GameEvent,
  GeneralItemId as Id,
  models,
  TipsManager,
  texts,
  vemo,
} from "../../game/kit.ts";
import { Equip_EquipBox_SubCMD, Equip_SpeedUpTime_SubCMD } from "../../net/commands/equipment.ts";
import { ProxyAutoLightingSet } from "./AutoLightingSetWindow.ts";
import { countStillOpen } from "./autoOpenChoices.ts";
import { ProxyBoxAppearance } from "./BoxAppearanceWindow.ts";
import { oddsOf } from "./MagicLampCells.ts";
import { ProxyMagicLampUpgrade } from "./MagicLampUpgradeWindow.ts";

await useFeatures("ads");

let toasts: string[];
beforeEach(() => {
  toasts = [];
  // Has to come before the spy on the next line, which it would otherwise undo along with those
  // left by the test before.
  vi.restoreAllMocks();
  vi.spyOn(TipsManager, "toast").mockImplementation((line) => void toasts.push(line));
});

const model = () => models.EquipmentModel;

// The level

/** With all segments bought, and the upgrade started. */
async function upgrading(level: number): Promise<Player> {
  // The segments have to cover the level's row, or startBtn would answer with a toast instead of
  // starting.
  const player = await enterGame({ role: { level: 60 }, box: { level, segments: 10 } });
  await openWindow(ProxyMagicLampUpgrade, { outlasting: /boxUpgradeTime/ });
  await press("startBtn");
  return player;
}

test("segments are bought, the upgrade starts, and an ad and tickets end it with the effect", async () => {
  // Reports the ad as watched at once, so adBtn gives its reward without any player of ads.
  vi.spyOn(SdkManager.instance, "onAdReward").mockImplementation((_text, end) => end(true));
  const player = await enterGame({ role: { level: 60 }, box: { level: 13, segments: 4 } });
  await give(player, Id.COIN, 100_000);
  await give(player, Id.SPEED_UP_TICKET, 3);
  await openWindow(ProxyMagicLampUpgrade);
  // Read before the upgrade, because the row belongs to the current level and would be that of
  // level 14 afterwards.
  const { count, upTime } = player.box.row;
  // Buys the fifth of six segments, so the start is still refused. Sprites count from 0: index 4
  // is the fifth, index 5 the missing sixth.
  await press("buyButton", "startBtn");
  expect([toasts, isShown("upgradeSprite", 4), isShown("upgradeSprite", 5), count]).toEqual([
    ["购买进度未完成"],
    true,
    false,
    6,
  ]);
  await press("buyButton");
  expect(isShown("buyButton")).toBe(false);
  await press("startBtn");
  expect([text("leftTimeLabel"), isShown("familyHelpBtn")]).toEqual([DateHelper.secondsFixedFormatHours(upTime), true]);

  await press("adBtn");
  // The server counts in milliseconds: one ad takes 30 minutes off.
  expect(player.box.speedTime).toBe(30 * 60_000);
  await press("quickBtn", "UsePropView/sureButton");
  // The three tickets of the first round are used up but don't suffice. Now there are more than
  // the rest can need.
  await give(player, Id.SPEED_UP_TICKET, 99);
  expect(seen("effNode")!.children).toHaveLength(0);
  await press("quickBtn", "UsePropView/sureButton");
  // In minutes, while upTime is in seconds: less 30 for the ad and 5 for each of the three
  // tickets. The second round must take just enough of the 99, rounded up: 47 minutes left would
  // cost 10 tickets.
  const left = upTime / 60 - 30 - 3 * 5;
  expect(sent(Equip_SpeedUpTime_SubCMD).map(({ count }) => count)).toEqual([3, Math.ceil(left / 5)]);
  expect([text("currLvLabel"), isShown("buyButton"), seen("effNode")!.children.length]).toEqual(["14", true, 1]);
});

test("the bar keeps its length when it is drawn again before its segments have come", async () => {
  await enterGame({ role: { level: 60 }, box: { level: 13, segments: 4 } });
  const source = assetManager.source!;
  const late: (() => void)[] = [];
  vi.spyOn(source, "load").mockImplementation((...request) => {
    // Holds back the answer for the segments' prefab and lets other requests through. The
    // prototype's method is called because source.load is now the spy and would call itself.
    if (request[1] === "uiprefab/MagicLampExpItem") late.push(() => MemorySource.prototype.load.apply(source, request));
    else MemorySource.prototype.load.apply(source, request);
  });
  await openWindow(ProxyMagicLampUpgrade);
  // Makes the window draw again while the first request is still held back.
  vemo.message.dispatchEvent(GameEvent.BoxLvUpdate);
  await step();
  for (const answer of late) answer();
  await step();
  // Two drawings share one request, and the width is that of the full bar although the segments
  // came late.
  expect([late.length, seen("upgradeListView")!.transform!.width]).toEqual([1, 580]);
});

test("without tickets diamonds end it, and ask only once a day if the player says so", async () => {
  const player = await upgrading(10);
  await give(player, Id.DIAMOND, 5000);
  // Ticks noPrompt before agreeing, so the later rounds need no SpeedUpTipView.
  await press("quickBtn", "SpeedUpTipView/noPrompt", "SpeedUpTipView/sureButton");
  expect(text("currLvLabel")).toBe("11");

  const startNext = async (): Promise<void> => {
    // Changes the server's box alone. The request and the pause after it bring the segments to the
    // client, without which startBtn would still see none bought.
    player.box.segments = 10;
    model().onEquipBoxReq();
    await step(0.3);
    await press("startBtn", "quickBtn");
  };
  await startNext();
  expect(text("currLvLabel")).toBe("12");
  // At level 30 the price exceeds what is left of the 5000 diamonds, so the upgrade goes on and
  // the level stays.
  player.box.level = 30;
  await startNext();
  expect([text("currLvLabel"), toasts]).toEqual(["30", ["钻石不足"]]);
});

test("at the countdown's end it asks once, and once a second while the server is late", async () => {
  const { box } = await upgrading(1);
  // The server's own deadline stays at 30 seconds.
  box.speedTime = 27_000;
  // The client learns of 3 seconds left, while the server will need all 30.
  model().onEquipBoxReq();
  await step(0.5);
  // Called for its effect alone: it empties the record, so that the counts below begin here.
  sent();
  await step(1.5);
  expect([text("leftTimeLabel"), sent(Equip_EquipBox_SubCMD).length]).toEqual(["00:01", 0]);
  // Now 5.2 seconds have passed since the countdown stood at 3. It asked at its end and again
  // after one and two seconds, which makes three requests.
  await step(3.2);
  expect([text("leftTimeLabel"), sent(Equip_EquipBox_SubCMD).length]).toEqual(["00:00", 3]);
  // Takes the time past the server's 30 seconds. The next answer brings level 2, and the asking
  // has to cease with it.
  await step(26);
  sent();
  await step(2);
  expect([text("currLvLabel"), sent(Equip_EquipBox_SubCMD).length]).toEqual(["2", 0]);
});

test("the top level has nothing to buy, and odds stay side by side when the next level drops a quality", async () => {
  await openWindow(ProxyMagicLampUpgrade, { player: { box: { level: 40 } } });
  const top = texts.get(900000306);
  expect(["nextLvLabel", "nextLabel", "maxLvLabel"].map((name) => text(name))).toEqual([top, top, top]);
  await press("startBtn");
  expect([["buyButton", "quickBtn", "upgradeNode"].filter((name) => isShown(name)), toasts]).toEqual([[], []]);

  const rates = (...list: [Quality, number][]) => ({
    qualityRate: list.map(([quality, rate]) => ({ quality, rate })),
  });
  // The next level has no green, so green gets a nextRate of 0. Matched by place instead of by
  // quality, the 9 of blue would stand beside green's 7.
  expect(oddsOf(rates([Quality.GREEN, 7], [Quality.BLUE, 3]), rates([Quality.BLUE, 9])).slice(0, 2)).toEqual([
    { quality: Quality.GREEN, rate: 7, nextRate: 0 },
    { quality: Quality.BLUE, rate: 3, nextRate: 9 },
  ]);
});

// The automatic opening

async function pick(combo: string, index: number): Promise<void> {
  await press(combo);
  tap("AutoLightingOption", index);
}

test("the choices are kept, a pair's properties differ, a locked count toasts, and the start hands all over", async () => {
  const player = await enterGame({ role: { level: 30 }, box: { level: 10 } });
  await give(player, Id.RADISH, 9);
  // Catches the condition that the window hands over, without opening any box.
  const start = vi.spyOn(model(), "onAutoOpenCondition").mockImplementation(() => {});
  await openWindow(ProxyAutoLightingSet);
  await press("startBtn");
  // Nothing was chosen yet, so these are the defaults: blue, and the smallest count.
  expect(start.mock.lastCall).toMatchObject([{ quality: Quality.BLUE, openCount: 1, filter_prop_1: false, prop1: 0 }]);

  await openWindow(ProxyAutoLightingSet);
  // The list runs white, green, blue, purple, so index 3 is purple.
  await pick("qualityCondition", 3);
  await pick("propCondition1", 1);
  // The same index gives another property than above, since the list of the second leaves out what
  // the first has chosen. Index 0 is the entry for any property.
  await pick("propCondition2", 1);
  await pick("openCountCondition", 2);
  // The fourth count is locked until level 50. The tap toasts that level and leaves the third
  // count chosen.
  await pick("openCountCondition", 3);
  tap("conditionToggle1");
  // The labels at 3 and 4 belong to the second pair, which stays untouched here.
  const combos = () => [0, 1, 2, 5].map((index) => text("comboLabel", index));
  const before = combos();
  await press("closeBtn");
  await openWindow(ProxyAutoLightingSet);
  expect([combos(), toasts]).toEqual([before, [texts.fill(900000510, 50)]]);
  await press("startBtn");
  const [prop1, prop2] = DataCache.tables.TbGlobalParam.get(0)!.boxAutoFilterCondition;
  expect(start.mock.lastCall).toMatchObject([
    { quality: Quality.PURPLE, openCount: 3, filter_prop_1: true, prop1, prop2 },
  ]);
  // As when a card has ended that opened more.
  models.LoginModel.playerLevel = 20;
  // The storage still holds 3. What is shown falls to the largest count open at level 20, which is
  // 2, and would rise again with the level.
  await openWindow(ProxyAutoLightingSet);
  expect([text("comboLabel", 5), countStillOpen(3)]).toEqual(["每次开 2 个", 2]);
});

test.each([
  ["the speed-up without its privilege leads to the cards", ["addSpeedToggle"], "cards"],
  ["a start with all challenges held leads to the arena", ["stopToggle", "startBtn"], "arena"],
])("%s", async (_, taps, place) => {
  const opened: string[] = [];
  plugForTest(privilegeCards, { open: () => opened.push("cards") });
  plugForTest(jumpOpeners, { ArenaView: () => opened.push("arena") });
  await give(await enterGame({ role: { level: 60 } }), Id.RADISH, 9);
  // With every challenge held, a start with stopToggle on asks first instead of opening.
  modelForTest("ArenaModel", { isChallengePropertyCountMax: () => true });
  await openWindow(ProxyAutoLightingSet);
  await press(...taps, "TipsView/sureButton");
  // Either way the window gives way to the other place, the speed-up stays off, and no condition
  // has reached the model.
  expect([opened, ProxyAutoLightingSet.IsOpened(), model().getAddSpeed(), model().conditionData]).toEqual([
    [place],
    false,
    false,
    null,
  ]);
});

// The skins

test("owned skins are listed but for the invisible one, and another can be put in use", async () => {
  const { box } = await enterGame();
  box.unlock(Skin.NIGHT);
  box.unlock(Skin.FROST, 2 * DAY);
  // The skins were unlocked on the server after the client had entered, so the client asks for
  // them anew.
  model().C2SBoxAppearanceInfo();
  await step();
  await openWindow(ProxyBoxAppearance, { outlasting: /boxAppearanceTime/ });
  // Three skins are owned but two are listed, so there is no third label. The first is the one in
  // use, which is why useBtn is hidden until another is selected.
  expect([text("timeLabel"), text("timeLabel", 1), isShown("timeLabel", 2), isShown("useBtn")]).toEqual([
    texts.get(900000524),
    texts.fill(900000525, "2026.04.17"),
    false,
    false,
  ]);
  tap("BoxAppearanceItem", 1);
  await press("useBtn");
  expect([box.skinId, isShown("useBtn")]).toEqual([Skin.FROST, false]);
});
