/*
 * Plays the previews of coming functions against the whole game, with its server running beside
 * the client. The first two tests put a newcomer just below level 5, grant the missing experience
 * and tap through announcements and claims. The third moves the server's time until the last
 * preview can be claimed. The final two skip the screen and call the model and its conditions
 * directly, with made-up answers and table rows. Each test starts a game of its own, so nothing
 * carries over but what the spies replace.
 */
import { expect, test, vi } from "vitest";
import { PreviewError } from "../../../sandbox/features/previews/server.ts";
import { DAY, grantQuietly, item, Reason, rowOf } from "../../../sandbox/server/index.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { nodeNamed } from "../../../sandbox/tour/screen.ts";
import { DataCache } from "../../config/DataCache.ts";
import { GeneralItemId as Id } from "../../config/enums.ts";
import { PredictionCondEnum as Condition } from "../../config/openEnums.ts";
import { CopyTollgate } from "../../config/records/copies.ts";
import { middleOf } from "../../engine/testing.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { RedDef } from "../../framework/redDots/RedDef.ts";
import { modelForTest } from "../../framework/slots/testing.ts";
import { DateHelper } from "../../framework/time/DateHelper.ts";
import { vemo } from "../../framework/vemo.ts";
import { isDotLit } from "../redDots/dots.ts";
import { FUNCTIONPREVIEW_REWARD_STATE as State } from "./FunctionPreviewModel.ts";
import { previewConditions } from "./previewConditions.ts";

const isLit = (): boolean => isDotLit(RedDef.Red_Main_FuncPreview);
/**
 * Turned into a plain number, so that two readings can be subtracted and the difference compared
 * with 70.
 */
const diamonds = (): number => Number(models.LoginModel.getBackItemById(Id.DIAMOND));

test("two previews reached at once are announced in turn, fly, start a guide, and are claimed by one tap", async () => {
  const { tap, until, player } = await wholeGame({
    account: "newcomer",
    player: ({ role, mainMission, previews }) => {
      role.level = 4;
      mainMission.begin(3);
      // Preview 1 counts as claimed from the start. Otherwise it could light the dot before the
      // level rises, and the first expectation would fail.
      previews.receivedIds = [1];
    },
  });
  expect(isLit()).toBe(false);
  // The experience that row 5 of the table asks for lifts the player from level 4 to 5, which is
  // what both previews wait for.
  grantQuietly(player, [item(Id.EXP, rowOf("Grade", 5).needExp)], Reason.MAIL);
  // The announcements queue up: the second name appears only after the first is tapped away. The
  // tap swaps the name for the flying icon, and the round ends when that has landed.
  for (const name of ["自动开箱", "战斗加速"]) {
    await until(() => text("FucName") === name);
    await tap("FunctionUnlockView/BtnMask");
    expect([shows("FlyNode"), shows("FucName")]).toEqual([true, false]);
    await until(() => !shows("FlyNode"));
  }
  await until("guideContent");
  expect(nodeNamed("guideContent")!.worldPosition.y).toBeCloseTo(middleOf(nodeNamed("speedBtn")!).y);

  // Read before the claim, because the account may already own diamonds; only the gain of 70 is
  // checked.
  const before = diamonds();
  await tap("BtnFunctionPreview");
  expect([isLit(), text("Ttitle"), text("Condition")]).toEqual([true, "自动开箱", "角色达到 5 级"]);
  // This taps one entry, yet the claim covers both that were reached: a second reward icon shows
  // and the dot goes out, which it couldn't do with one still waiting.
  await tap("BtnPropItem[1]");
  expect([diamonds() - before, shows("RewardsView/iconSprite[1]"), isLit()]).toEqual([70, true, false]);
  await tap("RewardsView");
  const toast = vi.spyOn(vemo.gui, "toast");
  // What is first in the list now hasn't been reached. Tapping it shows its condition and a toast,
  // and claims nothing.
  await tap("BtnPropItem");
  expect([text("Condition"), toast.mock.calls[0]?.[0]]).toEqual(["完成任务：打开 10 次宝箱", "还没到开启的时候"]);
});

test("a claim takes along what still waits for its announcement", async () => {
  const { tap, wait, until, visitor, player } = await wholeGame({
    account: "newcomer",
    player: ({ role, mainMission, previews }) => {
      role.level = 4;
      mainMission.begin(3);
      previews.receivedIds = [1];
    },
  });
  grantQuietly(player, [item(Id.EXP, rowOf("Grade", 5).needExp)], Reason.MAIL);
  await until(() => text("FucName") === "自动开箱");
  await tap("FunctionUnlockView/BtnMask");
  await tap("BtnFunctionPreview");
  // The tap lands while the first icon still flies and the second announcement is waiting, as the
  // next expectation confirms by finding the fly node and the rewards together.
  await visitor.tapAt(middleOf(nodeNamed("BtnPropItem")!));
  await until("RewardsView");
  expect([shows("FlyNode"), shows("RewardsView/iconSprite")]).toEqual([true, true]);
  // Leaves the waiting announcement time to appear if it were still queued. The ids went from [1]
  // to [1, 4, 5], so both were claimed and nothing is left to announce.
  await wait(4);
  expect([player.previews.receivedIds, isLit(), shows("FunctionUnlockView")]).toEqual([[1, 4, 5], false, false]);
});

test("with the last claim the button goes; the server judges when it is asked", async () => {
  // The early claim below is meant to be refused, so this one error of the server is let pass.
  const { tap, wait, until, stage, player, visitor } = await wholeGame({
    allow: [new RegExp(`${PreviewError.noPreviewReached}`)],
  });
  const previews = models.FunctionPreviewModel;
  const elder = previews.getFirstFunctionInfo()!;
  // Sets ignore order and repeats: it is enough that the starting account has at least one entry
  // in each state.
  expect(new Set(previews.result.map(({ state }) => state))).toEqual(
    new Set([State.CANRECEIVE, State.CANTRECEIVE, State.RECEIVED]),
  );
  // The short form names the level alone, the long one also the 60 days since the server opened.
  expect([true, false].map((short) => previews.checkCondition(elder.cond, elder.condParam, short, elder))).toEqual([
    "角色70级",
    "开服 60 天，角色达到 70 级",
  ]);
  // Only half of the condition is met now. The request goes straight to the model, past the
  // button, and the entry must keep its state when the server says no.
  player.role.level = 70;
  previews.onReceiveReq(elder);
  await wait(0.5);
  expect(elder.state).toBe(State.CANTRECEIVE);

  // The next test finds the same account one day short of day 36, and 35 + 25 = 60 meets the other
  // half.
  stage.server.skip(25 * DAY);
  await until(() => previews.canReceiveIds.includes(elder.id), 60);
  // The new day is announced by what it opens.
  await wait(1);
  await visitor.closePopUps();
  await tap("BtnFunctionPreview");
  await tap("BtnPropItem");
  await tap("RewardsView");
  await tap("BtnClose");
  expect([previews.CheckIconOpen(), shows("BtnFunctionPreview")]).toEqual([false, false]);
});

test("an answer is sorted and sifted, and a search finds one entry by the server's time", async () => {
  await wholeGame();
  const previews = models.FunctionPreviewModel;
  // Ids 999 and 998 have no entry and are dropped. Id 1 is in both lists and counts as received.
  // Claimable 5 comes first, received 1 goes last, and 2 is the first that is still to be reached.
  previews.onInfoRet({ canReceiveIds: [5, 1, 999], receivedIds: [1, 998] });
  const ids = previews.result.map(({ id }) => id);
  expect([ids[0], ids.at(-1), previews.getFirstFunctionInfo()?.id, previews.receivedIds]).toEqual([5, 1, 2, [1]]);
  // The state lives on the model's own entries. Written to the table's row, it would leak into
  // everything else that reads the table.
  expect(DataCache.tables.TbPrediction.get(1)).not.toHaveProperty("state");

  const quiet = previews.result.find(({ iconPush }) => !iconPush)!;
  // Leaves just two entries open: 2, and one that has no push. Each search turns at most one of
  // them claimable: first 2, which is reported, then the quiet one, which raises the count to 2
  // without a report. The third finds nothing new.
  previews.onInfoRet({ receivedIds: ids.filter((id) => id !== quiet.id && id !== 2) });
  const found = vi.fn();
  for (const _ of [1, 2, 3])
    previews.hasNewOpen((show, entry) => found(show, entry?.id, previews.canReceiveIds.length));
  expect(found.mock.calls).toEqual([
    [true, 2, 1],
    [false, undefined, 2],
    [false, undefined, 2],
  ]);

  const isOldEnough = () => previewConditions[Condition.SERVER_DAY_AND_GRADE]!.isMet(36, 1);
  expect(isOldEnough()).toBe(false);
  // Shifts the game's idea of the server's time by a day, while the machine's clock stays put. The
  // condition has to follow the former.
  DateHelper.equationOfTime += DAY;
  expect(isOldEnough()).toBe(true);
});

test("a copy's stage counts when it is passed, or lies behind the best one", async () => {
  await wholeGame();
  // Makes stage n have level n, so the ids below can be compared by eye. The prototype keeps
  // whatever the class defines on it, and a missing id gives no row.
  vi.spyOn(DataCache.tables.TbCopyTollgate, "get").mockImplementation((level) =>
    level ? Object.assign(Object.create(CopyTollgate.prototype), { level }) : undefined,
  );
  // The index is the copy's id, and each is asked about stage 3. Best stage 4 lies beyond it; 3
  // counts only once passed; no stage or no result at all means not met.
  const results = [
    { maxTollgateId: 4 },
    { maxTollgateId: 3, tollgatePassed: true },
    { maxTollgateId: 3 },
    {},
    undefined,
  ];
  modelForTest("CopyModel", { getCopyElementResultById: (copyId: number) => results[copyId] });
  const met = results.map((_, copyId) => previewConditions[Condition.COPY]!.isMet(copyId, 3));
  expect(met).toEqual([true, true, false, false, false]);
});
