/*
 * Plays the two passes through their windows against the sandbox server: claiming missions and
 * rewards, buying the pass, opening boxes, switching tabs and ending a pass. `openPass` sets the
 * experience on the server's player, fetches it and opens the window; `press` taps and clears the
 * rewards window away. Time moves on by `step`, so a check has to come after enough of it. One
 * test works on a bare `Pass` and checks how answers and pushes are merged.
 */
import { expect, test } from "vitest";
import { Deed, did, type Player } from "../../../../sandbox/server/index.ts";
import { useFeatures } from "../../../../sandbox/testkit/features.ts";
import { enterGame, faults, isShown, openWindow, sent, step, tap, text } from "../../../../sandbox/testkit/windows.ts";
import { activityOwners } from "../../../game/activities/activityOwners.ts";
import { ProxyActivateExtraReward } from "../../../game/common/offers/ActivateExtraRewardWindow.ts";
import { FunctionOpenEnum, isDotLit, models, ProxyRewards, RedDef } from "../../../game/kit.ts";
import { passCardCommands } from "../../../net/commands/funds.ts";
import { PassCardEnum } from "../PassCardEnum.ts";
import { Pass } from "./Pass.ts";
import { ProxyPassCardDetailReward } from "./PassCardDetailRewardPage.ts";
import { ProxyPassCardDetailTask } from "./PassCardDetailTaskPage.ts";
import { ProxyPassCardDetail } from "./PassCardDetailWindow.ts";
import type { PassKind } from "./passes.ts";

await useFeatures("shop");

const { PASS_CARD_ACTIVE: ACTIVE, PASS_CARD_FARM: FARM } = PassCardEnum;
/**
 * In the order window, reward page, task page.
 */
const opened = () =>
  [ProxyPassCardDetail, ProxyPassCardDetailReward, ProxyPassCardDetailTask].map((proxy) => proxy.IsOpened());

async function openPass(kind: PassKind, exp: number): Promise<Player> {
  const player = await enterGame();
  player[kind === ACTIVE ? "activePass" : "farmPass"].exp = exp;
  models.PassCardDetailModel.passOf(kind).infoReq();
  await step(0.5);
  // The window starts out with the active pass, so the kind has to be given for the farm pass to
  // be shown.
  (await openWindow(ProxyPassCardDetail)).updateView(kind);
  await step(0.6);
  return player;
}

async function press(name: string, seconds = 0.6): Promise<void> {
  tap(name);
  await step(seconds);
  // A claim may leave the rewards window on top of the next button.
  ProxyRewards.Close();
  await step(0.5);
}

test("missions raise the grade, whose rewards are claimed and bought", async () => {
  const player = await openPass(ACTIVE, 70);
  // The login's mission waits, and nothing else.
  expect([opened(), text("NextGrade"), text("taskCurProgressLabel")]).toEqual([[true, false, true], "1", "70/100"]);
  await press("CompleteMaskBtn");
  did(player, Deed.OPEN_TREASURE_BOX, 6);
  await step(0.5);
  // The buyers' mission is done: first in the list, but locked and without a dot.
  expect([
    text("ProgressLabel"),
    text("ProgressLabel", 1),
    isShown("CompleteMaskBtn"),
    isShown("taskToggle_RedDot"),
  ]).toEqual(["5/5", "6/10", false, false]);
  did(player, Deed.OPEN_TREASURE_BOX, 4);
  await step(0.5);
  await press("CompleteMaskBtn");
  // The two claims bring 40 experience together: 70 + 40 = 110, which is grade 1 with 10 of 100
  // towards grade 2.
  expect([opened(), text("NextGrade"), text("taskCurProgressLabel")]).toEqual([[true, false, true], "2", "10/100"]);

  await press("rewardToggle");
  await press("PropItem");
  expect([opened(), player.activePass.claimed.reward.size, isShown("rewardToggle_RedDot")]).toEqual([
    [true, true, false],
    1,
    false,
  ]);

  tap("propItem", 1);
  await step(0.6);
  expect(ProxyActivateExtraReward.IsOpened()).toBe(true);
  // The longer wait covers the payment. The buyers' reward is claimed along with it, without
  // another tap.
  await press("buyBtn", 3);
  expect([player.activePass.claimed.specificReward.size, isShown("BuyBtn")]).toEqual([1, false]);
  await press("taskToggle");
  expect([isShown("CompleteMaskBtn"), isShown("ExtraMaskNode")]).toEqual([true, false]);
});

// 100 experience reach grade 1, so there is a reward to claim. A purchase on the task page claims
// nothing, as that page keeps the empty `onBuyCallBack`.
test.each([
  ["rewardToggle", 0, 0],
  ["rewardToggle", 100, 1],
  ["taskToggle", 100, 0],
])("a purchase under %s with %i experience is followed by %i claims", async (tab, exp, claims) => {
  await openPass(FARM, exp);
  await press(tab);
  expect([text("BtnLabel"), text("PriceLabel")]).toEqual(["特邀行程", "￥30"]);
  await press("BuyBtn", 3);
  expect([sent(passCardCommands[7]).length, isShown("BuyBtn")]).toEqual([claims, false]);
});

test("past the top grade a buyer opens a box", async () => {
  // The top grade, 30, is reached with 3000 experience, and 250 are left over. The mission claimed
  // below adds 20, and 270 make one box of 200 with 70 towards the next.
  const player = await openPass(ACTIVE, 3250);
  expect([text("taskCurProgressLabel"), text("NextGrade"), text("BoxCountLabel")]).toEqual(["已满级", "30", "0/10"]);
  await press("BuyBtn", 3);
  await press("taskToggle");
  await press("CompleteMaskBtn");
  await press("rewardToggle");
  expect([text("BoxCountLabel"), text("BoxProgressLabel"), isDotLit(RedDef.Red_PassCard_ActiveDetail_Box)]).toEqual([
    "1/10",
    "70/200",
    true,
  ]);
  // With this fault zeros are left out of the answers, so the count of boxes has to come down to 0
  // without being told.
  faults().withoutZeros = true;
  await press("BoxGetBtn");
  await press("sureButton");
  expect([
    text("BoxCountLabel"),
    player.activePass.openedBoxes,
    isDotLit(RedDef.Red_PassCard_ActiveDetail_Box),
  ]).toEqual(["0/9", 1, false]);
});

test("quick switching leaves one page, and the end of either pass closes all three windows and what they offer", async () => {
  await openPass(ACTIVE, 100);
  // No time passes between the taps, so a page may be closed again before it has finished opening.
  for (const tab of ["rewardToggle", "taskToggle", "rewardToggle"]) tap(tab);
  await step(0.6);
  expect(opened()).toEqual([true, true, false]);
  tap("propItem", 1);
  await step(0.6);
  expect(ProxyActivateExtraReward.IsOpened()).toBe(true);
  // The farm pass ends while the active one is shown.
  activityOwners[FunctionOpenEnum.FARM_PASS_CARD]?.end?.(FunctionOpenEnum.FARM_PASS_CARD);
  await step(0.6);
  expect([...opened(), ProxyActivateExtraReward.IsOpened()]).toEqual([false, false, false, false]);
});

test("an answer keeps what it leaves out and replaces a map whole; a push goes by entry", async () => {
  await enterGame();
  const pass = new Pass(ACTIVE);
  const missions = (count: bigint, ...ids: number[]) =>
    new Map(ids.map((missionId) => [missionId, { missionId, count }]));
  // A push before the first answer finds no record to go into and is dropped.
  pass.onMissionPush({ itemMap: missions(1n, 1) });
  expect(pass.record).toBeUndefined();
  pass.merge({ buy: true, grade: 4, exp: 30, missionMap: missions(1n, 1, 2) });
  // The undefined `exp` leaves 30 in place, while false and 0 do overwrite. Mission 1 is gone with
  // the old map; the push then changes 3 and leaves 2 alone.
  pass.merge({ buy: false, grade: 0, exp: undefined, missionMap: missions(1n, 2, 3) });
  pass.onMissionPush({ itemMap: missions(2n, 3) });
  expect(pass.record).toEqual({
    buy: false,
    grade: 0,
    exp: 30,
    missionMap: new Map([...missions(1n, 2), ...missions(2n, 3)]),
  });
});

test.each([
  [4, 0],
  [17, 0.5],
  [30, 1],
])("with the first claim at grade %i the page scrolls %f of its way", async (grade, share) => {
  // For grade 17 the player starts with 1600 experience and takes what is due up to grade 16;
  // another 100 make grade 17 the first with a reward to claim.
  const { activePass } = await openPass(ACTIVE, 100 * (grade - 1));
  activePass.takeDue("reward");
  activePass.exp += 100;
  models.PassCardDetailModel.passCardActiveInfoReq();
  await step(0.5);
  const page = await openWindow(ProxyPassCardDetailReward);
  page.updateView(ACTIVE);
  const { scrollOffset, maxScrollOffset } = page.view.listView;
  expect(scrollOffset.y / maxScrollOffset.y).toBeCloseTo(share);
});
