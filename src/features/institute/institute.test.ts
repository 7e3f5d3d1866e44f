/*
 * Plays the institute against the sandbox server: levels and fossils are given, the window is
 * opened, buttons are pressed and time is stepped, then the model, the labels and the red dot are
 * compared. Most cases start from atTheTree, or from researching, which builds on it and starts
 * one research. Some skip the window and feed the model an info directly, to reach states that a
 * normal course would not give.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { HOUR, item, MINUTE, type Player, powerOf, push, START, withdraw } from "../../../sandbox/server/index.ts";
import { dotCount } from "../../../sandbox/testkit/dots.ts";
import { useFeatures } from "../../../sandbox/testkit/features.ts";
import {
  enterGame,
  expectComplaint,
  faults,
  give,
  isShown,
  openWindow,
  press,
  sent,
  step,
  text,
} from "../../../sandbox/testkit/windows.ts";
import { SdkManager } from "../../boot/sdk/SdkManager.ts";
import { ticketsToCover } from "../../game/common/offers/offerSpeedUp.ts";
import { ProxySpeedUpTip } from "../../game/common/offers/SpeedUpTipWindow.ts";
import { DateHelper, GeneralItemId as Id, models, RedDef, TipsManager } from "../../game/kit.ts";
import {
  Home_Institute_SpeedUpProp_SubCMD as BY_DIAMONDS,
  Home_Institute_SpeedUpAd_SubCMD as BY_OTHERS,
  Home_Institute_Info_SubCMD as INFO,
} from "../../net/commands/home.ts";
import { ProxyInstitute } from "./InstituteWindow.ts";

await useFeatures("ads");
// The spies sit on objects shared by the tests, so one left over would answer in the next test.
beforeEach(() => void vi.restoreAllMocks());

const model = () => models.InstituteModel;
const dot = (): number => dotCount(RedDef.Home_Institute_Item);
/**
 * Ids of nodes in the tree. A step's id is ten times the node's plus the level it starts from, so
 * the join's step from level 4 is 10 * 33 + 4 = 334.
 */
const [ROOT, LEFT, RIGHT, JOIN] = [13, 22, 24, 33];

async function atTheTree(levels: [number, number][]): Promise<Player> {
  const player = await enterGame({ role: { level: 60 }, institute: { levels: new Map(levels) } });
  // The fossils come before the window opens, so that a research can be paid for as soon as it
  // shows.
  await give(player, Id.FOSSIL, 500);
  await openWindow(ProxyInstitute, { outlasting: /HomeInstituteUpgrade/ });
  return player;
}

/** The join's last step, of 47 minutes. */
async function researching(): Promise<Player> {
  const player = await atTheTree([
    [ROOT, 5],
    [LEFT, 5],
    [RIGHT, 5],
    [JOIN, 4],
  ]);
  // No node is chosen here: the window itself has settled on the join, the one given node that is
  // below level 5.
  await press("sureButton");
  return player;
}

test("a node stays locked until all before it are met, and names them all", async () => {
  await atTheTree([
    [ROOT, 2],
    [LEFT, 2],
  ]);
  // RIGHT has no level here, so the join can't be researched, and the label has to list both
  // conditions, not just the first.
  model().selectItemId = JOIN;
  expect([text("lockLabel"), isShown("sureButton")]).toEqual(["尖头朝前 I达到2级,\n蜗壳力学 I达到2级解锁", false]);
});

test("a research ends by its countdown behind a closed window, and lights the lines that it opens", async () => {
  const player = await atTheTree([[ROOT, 1]]);
  const power = powerOf(player);
  expect([dot(), isShown("light")]).toEqual([1, false]);
  await press("sureButton");
  // The first digits may be 02 or 03, since the three-minute countdown may or may not have ticked
  // by now.
  expect([dot(), text("upgradeLvLabel"), text("downTimeLabel")]).toEqual([0, "Lv.2", expect.stringMatching(/^0[23]:/)]);
  ProxyInstitute.Close();
  // Skips all but the last 4 seconds on the server. The model learns of it by the request below,
  // and the 5 seconds stepped then run past the end.
  player.institute.speedUp(3 * MINUTE - 4000);
  model().infoReq();
  await step(5);
  // The dot is back because the next research can be started, and the power has grown by the new
  // level.
  expect([model().levelOf(ROOT), model().isUpgrading, dot(), powerOf(player) > power]).toEqual([2, false, 1, true]);
  await openWindow(ProxyInstitute);
  expect([isShown("light", 1), isShown("light", 2)]).toEqual([true, false]);
});

test("a research that the family ends behind a closed window is over at once", async () => {
  const player = await researching();
  ProxyInstitute.Close();
  // An hour is more than the 47 minutes of the step, so the pushed answer tells of a finished
  // research.
  push(player, BY_OTHERS, player.institute.speedUp(HOUR));
  await step(0.5);
  expect([model().isUpgrading, model().levelOf(JOIN)]).toEqual([false, 5]);
});

test("an ad and tickets move the countdown; the tickets that end it give one level and the mine its effect", async () => {
  // Stands for an ad watched to its end: the reward callback is called at once with true.
  vi.spyOn(SdkManager.instance, "onAdReward").mockImplementation((_text, end) => end(true));
  const player = await researching();
  await press("adBtn");
  await step(1);
  // The ad takes off 30 minutes: 47 less 30 leaves 17:00, which has ticked down to 16:5x after a
  // second.
  expect(text("downTimeLabel")).toMatch(/^16:5/);
  await give(player, Id.SPEED_UP_TICKET, 1);
  await press("speedBtn", "sureButton");
  // One ticket is worth 5 minutes, so 16:5x becomes 11:5x.
  expect(text("downTimeLabel")).toMatch(/^11:5/);
  await give(player, Id.SPEED_UP_TICKET, 9);
  await press("speedBtn", "sureButton");
  expect([model().levelOf(JOIN), isShown("maxLevel"), model().getValueById(2)]).toEqual([5, true, 750]);
  // Under 12 minutes are left, which 3 tickets cover, so 6 of the 9 remain. A window that spent
  // all it could would leave none.
  expect(models.LoginModel.getBackItemById(Id.SPEED_UP_TICKET)).toBe(6n);
});

test("without a ticket it takes diamonds, and without those it says so", async () => {
  const toast = vi.spyOn(TipsManager, "toast").mockImplementation(() => {});
  const player = await researching();
  // A ticket covers 300 seconds, and a full multiple asks for one more: 599 needs 2, but 600 needs
  // 3.
  expect([ticketsToCover(599), ticketsToCover(600)]).toEqual([2, 3]);
  // Takes the whole balance, so that neither tickets nor diamonds can pay and the tip window must
  // stay closed.
  withdraw(player, [item(Id.DIAMOND, Number(models.LoginModel.getBackItemById(Id.DIAMOND)))]);
  await step();
  await press("speedBtn");
  expect([toast.mock.calls, ProxySpeedUpTip.IsOpened()]).toEqual([[["道具不足"]], false]);
  await give(player, Id.DIAMOND, 1000);
  await press("speedBtn", "sureButton");
  expect([sent(BY_DIAMONDS).length, model().levelOf(JOIN), isShown("upgradeContent")]).toEqual([1, 5, false]);
});

test("a start that the server or the gate refuses leaves the model idle", async () => {
  await atTheTree([]);
  expectComplaint(/1001/);
  faults().next("24-6", { status: 1001 });
  // The first start meets the server's error 1001. The second follows after 0.1 seconds, too soon
  // for the gate. Neither may leave an upgradeId behind, or the node would seem busy and its dot
  // would stay out.
  model().upgradeNewReq(ROOT);
  await step(0.1);
  model().upgradeNewReq(ROOT);
  await step(0.5);
  expect([model().isUpgrading, model().upgradeId, dot()]).toEqual([false, 0, 1]);
});

test("the countdown follows every info without ending a research, and asks once after its end", async () => {
  await researching();
  // Builds the info of a root research that began the given number of minutes ago, by the game's
  // own clock.
  const running = (upgradeCfgId: number, minutesAgo: number) => ({
    upgradeId: ROOT,
    upgradeCfgId,
    upgradeBeginTime: BigInt(Math.floor(DateHelper.getTime()) - minutesAgo * MINUTE),
  });
  model().infoRet(running(10 * ROOT + 4, 2));
  // This step takes 9 minutes, and 2 have passed, so 7 minutes remain, give or take half a second.
  expect(model().downTimer.residualTime).toBeCloseTo(7 * 60, 0);
  // An empty info means no research and no levels: the timer has to stop, and the value falls back
  // to its base of 600.
  model().infoRet({});
  expect([model().downTimer.isRunning, model().levelOf(ROOT), model().getValueById(2)]).toEqual([false, 0, 600]);

  // The step from level 0 is shorter than the 2 minutes that have passed, so this info is already
  // past its end.
  const overdue = running(10 * ROOT, 2);
  sent();
  // The same overdue info arrives twice. One question to the server is right; asking after each
  // answer would go round for as long as the server gave the same one.
  for (let answers = 0; answers < 2; answers++) {
    model().infoRet(overdue);
    await step(1.5);
  }
  expect(sent(INFO)).toHaveLength(1);
});

test("a late info leaves the node that the player has chosen", async () => {
  await enterGame({ role: { level: 60 } });
  // The info arrives 1.5 seconds late, after the choice below. The 2 seconds stepped let it come
  // in, and it must not move the selection.
  faults().next("24-1", { delay: 1500 });
  await openWindow(ProxyInstitute, { outlasting: /HomeInstituteUpgrade/ });
  model().selectItemId = JOIN;
  await step(2);
  expect(model().selectItemId).toBe(JOIN);
});

test("a login finds the countdown where it was", async () => {
  await enterGame({ institute: { stepId: 10 * JOIN + 4, beginTime: START - 10 * MINUTE, skipTime: 5 * MINUTE } });
  await openWindow(ProxyInstitute, { outlasting: /HomeInstituteUpgrade/ });
  // Of 47 minutes, 10 have passed since the start and 5 were skipped, which leaves 32:00 and soon
  // shows as 31:5x.
  expect([model().selectItemId, text("downTimeLabel")]).toEqual([JOIN, expect.stringMatching(/^31:5/)]);
});
