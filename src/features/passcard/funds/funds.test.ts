/*
 * Plays the fund windows against a sandbox server: a test enters a game at a chosen level or
 * tollgate, opens a window, taps its nodes and compares what the view, the model and the server
 * then hold. States are written as two digits, the base reward before the extra one, where 0 is
 * not due, 1 claimable and 2 claimed. Requests and redraws take time, so a `step` has to stand
 * between an action and the expectation that depends on its answer.
 */
import { expect, test, vi } from "vitest";
import { Deed, type Player, reached } from "../../../../sandbox/server/index.ts";
import { useFeatures } from "../../../../sandbox/testkit/features.ts";
import {
  enterGame,
  expectComplaint,
  faults,
  isShown,
  openWindow,
  sent,
  step,
  tap,
  text,
} from "../../../../sandbox/testkit/windows.ts";
import { ProxyActivateExtraReward } from "../../../game/common/offers/ActivateExtraRewardWindow.ts";
import { isDotLit, models, ProxyRewards, RedDef, TipsManager } from "../../../game/kit.ts";
import { fundCommands } from "../../../net/commands/funds.ts";
import { PassCardEnum } from "../PassCardEnum.ts";
import type { FundKind } from "./funds.ts";
import { ProxyPassCardFund } from "./PassCardFundWindow.ts";
import { ProxyPassCardTollgateFund } from "./PassCardTollgateFundWindow.ts";

// Awaited at the top level, so that the features are in place before a test is registered.
await useFeatures("shop", "equipment", "idle");

const { GRADE_FUND, BOX_FUND } = PassCardEnum;

/**
 * Waits for the answer before it closes the reward pop-up, so the next tap meets the window
 * itself.
 */
async function claim(name: string, index = 0): Promise<void> {
  tap(name, index);
  await step(1);
  ProxyRewards.Close();
  await step(0.5);
}

/**
 * The record is asked for first, and the window is filled half a second later from what the model
 * then holds.
 */
async function openFund(kind: FundKind): Promise<void> {
  models.PassCardModel.infoReq(kind);
  await step(0.5);
  (await openWindow(ProxyPassCardFund)).updateView(kind);
  await step(0.5);
}

/** Base and extra state of the first three steps. */
const statesOf = (kind: FundKind) =>
  models.PassCardModel.stateOf(kind)
    ?.itemStatus?.slice(0, 3)
    .map(({ baseStatus = 0, extraStatus = 0 }) => `${baseStatus}${extraStatus}`);

test("a level makes a step claimable in the open window, which is claimed, bought and claimed whole", async () => {
  const player = await enterGame({ role: { level: 9 } });
  await openFund(GRADE_FUND);
  expect([text("priceLabel"), text("levelLabel", 1), statesOf(GRADE_FUND)]).toEqual([
    "￥68",
    "10级",
    ["10", "00", "00"],
  ]);

  // The level lives in two places: the server's player decides what is due, while the window's
  // progress reads `LoginModel.playerLevel`, which is replaced here.
  player.role.level = 10;
  vi.spyOn(models.LoginModel, "playerLevel", "get").mockReturnValue(10);
  reached(player, Deed.GRADE, 10);
  await step(0.5);
  await claim("baseItem");
  expect(statesOf(GRADE_FUND)).toEqual(["20", "10", "00"]);

  tap("buyBtn");
  await step(3);
  expect([isShown("buyBtn"), statesOf(GRADE_FUND)]).toEqual([false, ["21", "11", "00"]]);
  // `false` names the extra track, so step 101 goes from 21 to 22. The tap on the title lends this
  // request the waits of `claim` and its closing of the pop-up.
  models.PassCardModel.passCardFundGetBaseReq(101, false);
  await claim("titleLabel");
  expect(statesOf(GRADE_FUND)).toEqual(["22", "11", "00"]);

  await claim("getAllBtn");
  expect([statesOf(GRADE_FUND), isShown("getAllBtn_redDot")]).toEqual([["22", "22", "00"], false]);
  expect(player.funds.claimed).toEqual({ base: new Set([101, 102]), extra: new Set([101, 102]) });

  const toast = vi.spyOn(TipsManager, "toast");
  // Empties the list of earlier requests, so that the next reading shows whether this tap sent
  // one.
  sent();
  tap("getAllBtn");
  expect([toast.mock.calls, sent()]).toEqual([[["没有可领取的奖励"]], []]);
  // The replaced `playerLevel` sits on a shared model and would otherwise report level 10 to the
  // later tests.
  vi.restoreAllMocks();
});

test("an extra reward of a reached step offers the fund, and claiming all leaves it alone", async () => {
  await enterGame({ box: { level: 4 } });
  await openFund(BOX_FUND);
  // Box level 4 reaches two steps. Without the purchase only their base digits turn to 2.
  await claim("getAllBtn");
  expect(statesOf(BOX_FUND)).toEqual(["20", "20", "00"]);
  tap("extraList");
  await step(0.6);
  expect(ProxyActivateExtraReward.IsOpened()).toBe(true);
});

test("the box's level may come after the push of its fund: the step lights up then", async () => {
  const player = await enterGame({ box: { level: 3 } });
  await openFund(BOX_FUND);
  // Grows the box on the server alone; the client's `getBoxLv` still gives 3 until the box is
  // asked for below, so the second step stays dark.
  player.box.growTo(4);
  await step(0.5);
  expect(isShown("levelLightNode", 1)).toBe(false);
  models.EquipmentModel.onEquipBoxReq();
  await step(0.5);
  expect(isShown("levelLightNode", 1)).toBe(true);
});

test("a step that isn't due is refused, and stays as it was", async () => {
  await enterGame({ role: { level: 5 } });
  await openFund(GRADE_FUND);
  // Has to be announced before the request that provokes it.
  expectComplaint(/1006/);
  models.PassCardModel.passCardFundGetBaseReq(101, false);
  await step(3);
  // The refusal leaves the base reward of step 101 claimable, and so the dot stays lit.
  expect([statesOf(GRADE_FUND), isDotLit(RedDef.Red_PassCard_GradeFund_GetAll)]).toEqual([["10", "00", "00"], true]);
});

/**
 * Writes the claims of steps 401 to 412 straight into the server's player; the client learns of
 * them from its next answer.
 */
const finishFirstTier = ({ funds }: Player): void => {
  for (let id = 401; id <= 412; id++) funds.claimed.base.add(id);
};

test("the tollgate fund opens on the first tier with a claim, each time, and once it is known at once", async () => {
  finishFirstTier(await enterGame({ idle: { tollgateId: 133 } }));
  // In the second round the answer is still 5 seconds away when the expectations run, so tier 5
  // must come from what the first round left in the model.
  for (const delay of [0, 5000]) {
    faults().next("29-18", { delay });
    await openWindow(ProxyPassCardTollgateFund);
    expect([models.PassCardTollgateFundModel.curSelectType, text("priceLabel"), isShown("toggle6")]).toEqual([
      5,
      "￥68",
      false,
    ]);
    tap("closeBtn");
  }
});

test("the answer corrects the tier that was known before", async () => {
  const player = await enterGame({ idle: { tollgateId: 133 } });
  const model = models.PassCardTollgateFundModel;
  // The model learns its record while tier 4 still has claims. They are used up on the server
  // afterwards, so the model's knowledge is out of date when the window opens.
  model.tollgateFundInfoReq();
  await step(1);
  finishFirstTier(player);
  faults().next("29-18", { delay: 1000 });
  await openWindow(ProxyPassCardTollgateFund);
  const known = model.curSelectType;
  await step(1);
  expect([known, model.curSelectType]).toEqual([4, 5]);
});

test("a tier is claimed and bought, and its last step brings out the next", async () => {
  const player = await enterGame({ idle: { tollgateId: 106 } });
  const model = models.PassCardTollgateFundModel;
  const states = () =>
    [401, 402, 403].map((id) => `${model.getRewardStatus(id, true)}${model.getRewardStatus(id, false)}`);
  await openWindow(ProxyPassCardTollgateFund);
  // The hero stands at the third step's tollgate, and hasn't passed it.
  expect([states(), isShown("toggle5")]).toEqual([["10", "10", "00"], false]);

  // After the three extra rewards of the first row.
  await claim("propItem", 3);
  tap("buyBtn");
  await step(3);
  sent();
  await claim("extraList");
  expect([sent(fundCommands[20]), states()]).toEqual([[{ value: 401 }], ["22", "11", "00"]]);
  await claim("getAllBtn");
  expect([states(), isShown("toggle4_redDot"), isShown("buyBtn")]).toEqual([["22", "22", "00"], false, false]);

  // Gives tier 4 something to claim again and brings out the tab of tier 5, which has a purchase
  // of its own and nothing due yet.
  player.idle.standAt(125);
  await step(0.5);
  expect([isShown("toggle5"), isShown("toggle4_redDot")]).toEqual([true, true]);
  tap("toggle5");
  expect([isShown("buyBtn"), isShown("getAllBtn_redDot")]).toEqual([true, false]);
});

test("steps count by their ids, in whatever order they arrive, and a missing tier is empty", async () => {
  await enterGame();
  const model = models.PassCardTollgateFundModel;
  // By id, 401 is claimed, 402 claimable and 403 not due, which puts the scroll index at 1. Tier 5
  // has no entry at all.
  const status = new Map([
    [403, {}],
    [402, { baseStatus: 1 }],
    [401, { baseStatus: 2 }],
  ]);
  model.S2CTollgateFundPush({ buyAndStatus: new Map([[4, { status }]]) });
  expect([model.getAutoScrollIndex(), model.getFundIsOpen(5), model.getRedTabType()]).toEqual([1, false, 4]);
  expect(isDotLit(RedDef.Red_PassCard_TollgateFund_RewardTab2)).toBe(false);
});
