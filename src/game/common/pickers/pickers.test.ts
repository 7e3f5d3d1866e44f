/*
 * Checks how the use, buy and conversion pickers count, describe and report back, by tapping their
 * buttons and reading their labels. Tests open a picker, hand it data through `onData` or
 * `onInitView`, and compare label texts with plain values. The first two tables share one helper
 * that records the count along a series of steps.
 */
import { expect, test, vi } from "vitest";
import {
  enterGame,
  isShown,
  openWindow,
  sent,
  step,
  tap,
  tapBeside,
  text,
} from "../../../../sandbox/testkit/windows.ts";
import { GeneralItemId as Id } from "../../../config/enums.ts";
import { ProxyPropTransform } from "./PropTransform.ts";
import { ProxyUseProp2 } from "./UseProp2Window.ts";
import { ProxyUseProp } from "./UsePropWindow.ts";

const itemId = Id.SPEED_UP_TICKET;
const conversion = { itemId, transformId: Id.COIN, transformCount: 3 };
/**
 * Keyed by the signed change of the count, so that a case below reads as a sum.
 */
const buttons = { 1: "addBtn1", 10: "addBtn10", [-1]: "subBtn1", [-10]: "subBtn10" } as const;
type Step = keyof typeof buttons;

/** The count at the start and after each step. */
const countsAlong = (steps: readonly Step[]): number[] => [
  Number(text("numLabel")),
  ...steps.map((by) => {
    tap(buttons[by]);
    return Number(text("numLabel"));
  }),
];

// The start isn't cut: 5 of at most 3 stays 5 until a tap makes it 3. A tap up is held to the
// maximum and a tap down to the minimum, which the crossed limits of the last row show: 1 + 1 = 2
// stays below the minimum of 4, 2 - 1 is raised to 4, and 4 + 10 falls to 2.
test.each<[object, Step[], number[]]>([
  [{ nMax: 25 }, [-1, 10, 10, 10, -10, 1, -1, -10, -10], [1, 1, 11, 21, 25, 15, 16, 15, 5, 1]],
  [{ nMax: 0, nUseCount: 0 }, [1, -10], [1, 1, 1]],
  [{ nMax: 3, nUseCount: 5 }, [1], [5, 3]],
  [{ nMax: 2, nMin: 4 }, [1, -1, 10], [1, 2, 4, 2]],
])("the use picker with %o counts within its limits", async (limits, steps, counts) => {
  (await openWindow(ProxyUseProp)).onData({ itemId, ...limits });
  expect(countsAlong(steps)).toEqual(counts);
});

// Unlike the use picker, this one starts at 0 without a count, even below a minimum of 1, and cuts
// a start of 5 to the maximum of 2.
test.each<[object, Step[], number[]]>([
  [{}, [1, 10, -1], [0, 0, 0, 0]],
  [{ nMax: 2, nUseCount: 5 }, [-10], [2, 0]],
  [{ nMax: 7, nMin: 1 }, [-1], [0, 1]],
])("the conversion with %o counts from 0 and cuts its start", async (limits, steps, counts) => {
  (await openWindow(ProxyPropTransform)).onInitView({ ...conversion, ...limits });
  expect(countsAlong(steps)).toEqual(counts);
});

// A time wins over `times`: 3 uses of 1800 seconds make 5400, or 01:30:00, and the 7 plays no
// part. Without a time the amount is 50 * 4 = 200, and without either the bare count. Text without
// a "%s" gets the value at its end.
test.each([
  [{ descContent: "Saves %s.", nTime: 1800, times: 7, nUseCount: 3 }, "Saves 01:30:00."],
  [{ descContent: "Saves %s.", nTime: 1800 }, "Saves 30:00."],
  [{ descContent: "加速时间：", nTime: 60 }, "加速时间：01:00"],
  [{ descContent: "Adds %s.", times: 50, nUseCount: 4 }, "Adds 200."],
  [{ descContent: "Uses %s.", nUseCount: 4 }, "Uses 4."],
  [{ times: 50 }, "要用几个？"],
])("the use picker describes %o", async (data, description) => {
  (await openWindow(ProxyUseProp)).onData({ itemId, ...data });
  expect([text("nameLabel"), text("descLabel")]).toEqual(["加速沙漏", description]);
});

test("what is owned shows only when the caller asks for it", async () => {
  const picker = await openWindow(ProxyUseProp);
  picker.onData({ itemId, itemCount: 25 });
  expect(isShown("countLabel")).toBe(false);
  picker.showItemCount();
  expect(text("countLabel")).toBe("25");
});

test("the buy picker lets its caller write the price, and has steps of ten only when asked", async () => {
  const picker = await openWindow(ProxyUseProp2);
  const suerCallBack = vi.fn();
  picker.onData({ itemId, count: 5, nMax: 20, showBtn10: true });
  expect([isShown("addBtn10"), isShown("subBtn10"), text("countLabel")]).toEqual([true, true, "5"]);
  // The second call leaves out `count` and `showBtn10`, so this also proves that nothing of the
  // first call's data lingers.
  picker.onData({
    itemId,
    nMax: 20,
    suerCallBack,
    changeCountCallBack: (count, label) => {
      label.string = `${count * 30}`;
    },
  });
  // "30" stands there before any tap, so the caller's function must already run for the starting
  // count of 1.
  expect([isShown("addBtn10"), isShown("subBtn10"), text("descLabel")]).toEqual([false, false, "30"]);
  tap("addBtn1");
  expect([text("descLabel"), text("countLabel")]).toEqual(["60", "1"]);
  tap("sureButton");
  // Confirming hands over the picked count, 2, and closes the window. The picker itself sends no
  // message; that is left to the callback.
  expect([suerCallBack.mock.calls, ProxyUseProp2.IsOpened(), sent()]).toEqual([[[2]], false, []]);
});

test("a conversion shows what it takes and gives, and a tap beside it cancels", async () => {
  await enterGame();
  const [suerCallBack, cancelCallBack] = [vi.fn(), vi.fn()];
  const data = { ...conversion, nMin: 1, nMax: 7, nUseCount: 1, suerCallBack, cancelCallBack };
  ProxyUseProp.OpenPropTransform((picker) => picker.onInitView(data));
  await step(0.6);
  const cells = () => [text("propItem/countLabel"), text("transformItem/countLabel")];
  expect(cells()).toEqual(["1", "3"]);
  tap("addBtn10");
  // 1 + 10 is cut to 7, and 7 uses at 3 coins each give 21.
  expect(cells()).toEqual(["7", "21"]);
  tapBeside();
  expect([suerCallBack.mock.calls, cancelCallBack.mock.calls, isShown("numLabel")]).toEqual([[], [[]], false]);
});
