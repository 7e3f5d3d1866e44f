/*
 * Tests the two columns of entries on the main screen, together with the announcements, flying
 * icons and pointing hand that follow when a new function is reached. The tests plug owners and
 * openers into the slot tables, open the screen at a chosen level, and drive it with raised
 * events, taps and stepped time. They read the result from the nodes that show and from spied
 * calls. A spy's place matters: where the set-up itself calls the spied method or restores mocks,
 * the spy comes after it.
 */
import { afterEach, expect, onTestFinished, test, vi } from "vitest";
import { Step } from "../../../../sandbox/tables/world/progress/guides.ts";
import { useFeatures } from "../../../../sandbox/testkit/features.ts";
import { pretend, pretendAllEntries } from "../../../../sandbox/testkit/mainScreen.ts";
import { enterGame, isShown, openWindow, step, tap, text } from "../../../../sandbox/testkit/windows.ts";
import { BattleConst } from "../../../battle/manager/BattleConst.ts";
import { ProxyBattleVs } from "../../../battle/view/panels/BattleVsWindow.ts";
import { gameParts } from "../../../boot/gameParts.ts";
import { ProxyNotice } from "../../../boot/windows/NoticeWindow.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { FunctionOpenEnum as Feature } from "../../../config/enums.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { TipsManager } from "../../../framework/dialogs/TipsManager.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { modelForTest, plugForTest } from "../../../framework/slots/testing.ts";
import { DateHelper } from "../../../framework/time/DateHelper.ts";
import { vemo } from "../../../framework/vemo.ts";
import { tappedFor } from "../../../framework/window/tappedFor.ts";
import { ActivityManager } from "../../activities/ActivityManager.ts";
import { FunctionManager } from "../../gate/FunctionManager.ts";
import { GuideManager } from "../../guide/GuideManager.ts";
import { ProxyFeature } from "../FeatureMenu.ts";
import { ProxyMain } from "../MainWindow.ts";
import { functionEntries, mainOpeners } from "../mainSlots.ts";

// Awaited at module level, so it has finished before the first test is registered.
await useFeatures("battle");

// The spies sit on shared singletons and would otherwise reach into the next test. `void` keeps
// the hook from returning a value.
afterEach(() => void vi.restoreAllMocks());

const raise = (event: string, data?: unknown): void => vemo.message.dispatchEvent(event, data);
/**
 * Gives the active children in their order in the layout. Node names carry a type prefix, and
 * "Button@" is seven characters long, so "Button@summonBtn" becomes "summonBtn".
 */
const shownIn = (layout: Node): string[] =>
  layout.children.filter(({ active }) => active).map(({ name }) => name.slice(7));

/**
 * `prepare` runs after the login and before the window opens, so what it sets is there when the
 * view is built.
 */
async function openMain(level = 60, prepare?: () => void) {
  // Stubbed before the login, so that a call to open the notice on the way in does nothing.
  vi.spyOn(ProxyNotice, "Open").mockImplementation(() => {});
  await enterGame({ role: { level } });
  prepare?.();
  return (await openWindow(ProxyMain, { outlasting: /Hook/ })).view;
}

test("entries stand in the order of the function table, and the right column folds", async () => {
  const opened: string[] = [];
  // `opened` collects the names of the owners whose `open` is called, and the undo runs when the
  // test finishes, also after a failure.
  const view = await openMain(60, () => onTestFinished(pretendAllEntries((name) => opened.push(name))));
  const [left, right] = [view.shopBtn.node.parent!, view.BtnFunctionQiXi.node.parent!];
  const sortOf = (id: Feature): number => DataCache.tables.TbFunctionOpen.get(id)!.sort;
  // Guards the next check. `leftEntries` declares the arena before the summon, so finding the
  // summon first shows that the table's `sort` decides, not the order of declaration.
  expect(sortOf(Feature.SUMMON_SKILL)).toBeLessThan(sortOf(Feature.ARENA));
  expect(shownIn(left).filter((name) => /summon|arena/.test(name))).toEqual(["summonBtn", "arenaBtn"]);
  // 21 is the full number of entries in `rightEntries`. The left layout shows six of the seven in
  // `leftEntries`.
  expect([shownIn(left).length, shownIn(right).length]).toEqual([6, 21]);
  // With every gate answering yes, no tap can end in a toast, so each shown entry has to add its
  // name to `opened`.
  vi.spyOn(FunctionManager.instance, "checkFunctionOpen").mockReturnValue(true);
  for (const name of [...shownIn(left), ...shownIn(right)]) tap(name);
  expect(opened).toEqual([...shownIn(left), ...shownIn(right)]);

  tap("FunctionRightExpandBtn");
  // A refresh while the column is folded must not bring entries back. `SIGN` belongs to the
  // welfare entry, which doesn't stay.
  raise(GameEvent.ActivityOpenChanged, Feature.SIGN);
  // These are the two entries marked `stays`. Sorting the names keeps the check independent of the
  // table's order.
  expect(shownIn(right).sort()).toEqual(["BtnFunctionChargeGift", "BtnFunctionPreview"]);
  tap("FunctionRightReduceBtn");
  expect([shownIn(right).length, isShown("FunctionRightReduceBtn")]).toEqual([21, false]);
});

test("an entry follows its gate, its activities and its pre-function, and asks the gate again at a tap", async () => {
  const open = vi.fn();
  const toast = vi.spyOn(TipsManager, "toast").mockImplementation(() => {});
  // The summon shows through its second function, while its gate asks for the first,
  // `SUMMON_SKILL`, which is still closed at level 1. The tap below must therefore give one toast
  // and no call of `open`.
  const summonBtn = { open, isActive: (id: Feature) => id === Feature.SUMMON_PARTNER };
  plugForTest(functionEntries, { arenaBtn: { open }, summonBtn, BtnFunctionLimitSprint: { open } });
  await openMain(1);
  // `shopBtn` gets no owner here, so it has to stay hidden at level 60 too.
  const shown = () => ["arenaBtn", "shopBtn", "BtnFunctionLimitSprint"].filter((name) => isShown(name));
  expect(shown()).toEqual([]);
  tap("summonBtn");
  expect([open.mock.calls.length, toast.mock.calls.length]).toEqual([0, 1]);

  models.LoginModel.onPlayerLevel(60);
  // One running activity out of the nine sprints is enough for the sprint entry, provided that its
  // type matches and the pre-function is open.
  vi.spyOn(ActivityManager.instance, "IsActivityOpen").mockImplementation(
    (id, type) => id === Feature.SOUL_SPRINT && type === "OPERATE",
  );
  raise(GameEvent.ActivityOpenChanged, Feature.SOUL_SPRINT);
  expect(shown()).toEqual(["arenaBtn", "BtnFunctionLimitSprint"]);
});

test("an offer counts down, and goes within a second of its end", async () => {
  let end = 0;
  const runs = (): boolean => DateHelper.getTime() < end;
  plugForTest(functionEntries, { BtnFunctionLimitGift: { open() {}, isActive: runs, offer: () => ({ end }) } });
  await openMain(60, () => {
    // Taken from the same clock that `runs` reads. After one second about 4.5 s are left, which
    // the label rounds down to 00:00:04. After five more the end has passed by about half a
    // second, and the icon must be gone.
    end = DateHelper.getTime() + 5500;
  });
  await step(1);
  expect(text("limitGiftTimeLabel")).toBe("00:00:04");
  await step(5);
  expect(isShown("BtnFunctionLimitGift")).toBe(false);
});

test.each([
  [0, 3600, 2, "01时00分"],
  [1, 3599, 1.5, "59分59秒"],
])(
  "with privilege %i, a speed-up of %i s sets the pace to %d until it ends",
  async (privilege, seconds, speed, time) => {
    // Answers the same for every type of privilege, so the row's first number alone decides
    // between pace 2 and pace 1.5. The two durations lie on either side of the full hour, where
    // the label changes its format.
    modelForTest("PrivilegeCardModel", { getPrivilegeByType: () => privilege });
    plugForTest(functionEntries, { speedBtn: { open() {} } });
    await openMain();
    models.HookModel.speedUpDuration = seconds;
    raise(GameEvent.HookSpeedupSuccess);
    expect([BattleConst.BATTLE_SPEED, text("speedTimeLabel"), isShown("speedDefault")]).toEqual([speed, time, false]);
    // No event is raised this time: the running countdown has to notice the end by itself, within
    // the 1.1 s that follow.
    models.HookModel.speedUpDuration = 0;
    await step(1.1);
    expect([BattleConst.BATTLE_SPEED, text("speedTimeLabel"), isShown("speedDefault")]).toEqual([1, "", true]);
    // Once the speed-up is over, later ticks must leave the pace alone, so a value set from
    // elsewhere survives another second.
    BattleConst.BATTLE_SPEED = 3;
    await step(1.1);
    expect(BattleConst.BATTLE_SPEED).toBe(3);
  },
);

test("a preview that is reached during an announcement waits until that one's icon has landed", async () => {
  const announced: number[] = [];
  let target = { x: 0, y: 0 };
  let close = (): void => {};
  // Stands in for the announcement's dialog. It notes the id and turns `close` into what follows a
  // closing: first the report, then the icon's flight. `target` is read only when `close` runs, so
  // it can be filled in after the screen has opened.
  plugForTest(mainOpeners, {
    functionUnlock: ({ id }, onClosed) => {
      announced.push(id);
      close = () => {
        onClosed();
        raise(GameEvent.FunctionPreviewFly, [id, target.x, target.y + 480]);
      };
    },
  });
  target = (await openMain()).missionBtn.node.worldPosition;
  const { TbPrediction, TbViewConfig } = DataCache.tables;
  const [first, second] = TbPrediction.getDataList().map((row) => ({ ...row, state: 1 }));
  const reached = [first!, second!];
  const spot = {
    ...TbViewConfig.getDataList()[0]!,
    widgetName: "LayerUILower/MainView/Node@bottomNode/Button@missionBtn",
  };
  // Whichever row is asked for, the icon flies to the mission button, which fixes the length of
  // the flight at 480.
  vi.spyOn(TbViewConfig, "get").mockReturnValue(spot);
  // Hands out each reached preview once. When the list is empty, `found` isn't called at all.
  onTestFinished(
    pretend("FunctionPreviewModel", { hasNewOpen: (found) => reached[0] && found(true, reached.shift()) }),
  );

  raise(GameEvent.FunctionOpenConditionChanged);
  // This second cause arrives while the first announcement is still open, and must not start
  // another one.
  raise(GameEvent.CopyWin);
  close();
  // 480 points at 600 a second.
  await step(0.7);
  // The flight takes 480 / 600 = 0.8 s. At 0.7 s the icon is still on its way, and the second
  // preview waits.
  expect([announced, isShown("FlyNode")]).toEqual([[first!.id], true]);
  // At 0.9 s the icon has landed, and the second announcement opens without a further event.
  await step(0.2);
  expect([announced, isShown("FlyNode")]).toEqual([[first!.id, second!.id], false]);
  close();
});

const { instance: guides } = GuideManager;
// `name` is the node that must still show after the landing. Both rows open theirs during the
// flight and close it afterwards.
test.each<[what: string, open: () => void, name: string, close: () => void]>([
  ["a window", () => ProxyFeature.Open(), "FeatureView", () => ProxyFeature.Close()],
  [
    "another guide",
    () => guides.onShowGuide(Step.POWER_SAVING, null, null, true),
    "GuideView",
    () => guides.onCloseGuide(),
  ],
])(
  "an icon that lands leaves %s that has been opened meanwhile, and its hand comes after",
  async (_, open, name, close) => {
    plugForTest(gameParts, { GuideManager });
    const { x, y } = (await openMain()).missionBtn.node.worldPosition;
    const { id, guideId } = DataCache.tables.TbPrediction.getDataList()[0]!;
    raise(GameEvent.FunctionPreviewFly, [id, x, y]);
    open();
    // Set after `open`, because the row with the other guide calls this very method and would be
    // counted.
    const point = vi.spyOn(guides, "onShowGuide");
    await step(2);
    expect([isShown("FlyNode"), isShown(name), point.mock.calls]).toEqual([false, true, []]);
    // The hand was held back, not dropped: it comes once, within a second of the closing.
    close();
    await step(1);
    expect(point.mock.calls).toEqual([[guideId]]);
  },
);

test.each<[what: string, begin: () => void, end: () => void]>([
  ["the banner before a boss", () => ProxyBattleVs.Open(), () => ProxyBattleVs.Close()],
  ["a window on its way", () => vi.spyOn(tappedFor, "count", "get").mockReturnValue(1), () => vi.restoreAllMocks()],
])("the hand that points at a new function waits for %s", async (_what, begin, end) => {
  plugForTest(gameParts, { GuideManager });
  const { x, y } = (await openMain()).missionBtn.node.worldPosition;
  begin();
  const { id, guideId } = DataCache.tables.TbPrediction.getDataList()[0]!;
  raise(GameEvent.FunctionPreviewFly, [id, x, y]);
  await step(2);
  expect(isShown("GuideView")).toBe(false);
  end();
  // Has to come after `end`, since the second row ends by restoring all mocks, which would remove
  // this spy as well.
  const point = vi.spyOn(GuideManager.instance, "onShowGuide");
  await step(1);
  expect(point.mock.calls).toEqual([[guideId]]);
});

test("the hand that points at a new function takes the place of a hint", async () => {
  plugForTest(gameParts, { GuideManager });
  const { x, y } = (await openMain()).missionBtn.node.worldPosition;
  // A hint gives way, unlike the guide in the test above, so nothing is closed by hand here before
  // the pointer comes.
  GuideManager.instance.onShowGuide(Step.HINT_MISSION, null, null, true);
  await step(1);
  expect(isShown("GuideView")).toBe(true);
  const point = vi.spyOn(GuideManager.instance, "onShowGuide");
  const { id, guideId } = DataCache.tables.TbPrediction.getDataList()[0]!;
  raise(GameEvent.FunctionPreviewFly, [id, x, y]);
  await step(2);
  expect(point.mock.calls).toEqual([[guideId]]);
});

test("while somebody talks nothing is announced, and no pointer follows an icon that lands", async () => {
  const functionUnlock = vi.fn();
  plugForTest(mainOpeners, { functionUnlock });
  plugForTest(gameParts, { GuideManager });
  const { x, y } = (await openMain()).missionBtn.node.worldPosition;
  const [first] = DataCache.tables.TbPrediction.getDataList();
  const reached = [{ ...first!, state: 1 }];
  onTestFinished(
    pretend("FunctionPreviewModel", { hasNewOpen: (found) => reached[0] && found(true, reached.shift()) }),
  );
  // A line with no successor and no guide of its own, so a call of `onShowGuide` could come only
  // from the icon.
  const line = DataCache.tables.TbDialogue.getDataList().find(({ nextId, guideId }) => nextId === 0 && guideId === 0)!;
  const point = vi.spyOn(GuideManager.instance, "onShowGuide");
  raise(GameEvent.FunctionPreviewFly, [first!.id, x, y]);
  // Without a guide in the table's row, the empty list of calls below would prove nothing.
  expect([isShown("FlyNode"), first!.guideId > 0]).toEqual([true, true]);
  GuideManager.instance.onShowDialogue(line.id);
  await step(2);
  expect([isShown("FlyNode"), point.mock.calls]).toEqual([false, []]);
  raise(GameEvent.FunctionOpenConditionChanged);
  // The line takes two taps to end. After the first, the announcement still has to wait.
  tap("GuideDialogue");
  expect(functionUnlock).not.toHaveBeenCalled();
  tap("GuideDialogue");
  // The event isn't raised again: the announcement that was held back during the talk follows by
  // itself.
  await step(0.5);
  expect(functionUnlock).toHaveBeenCalledOnce();
});
