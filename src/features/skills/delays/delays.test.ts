/*
 * Drives the delay windows by taps and checks what ends up in the model. The first test follows a
 * pick through cancelling, confirming, a renewed model and a change of user. The second uses the
 * list window by itself, with options of its own, and records the events it sends.
 */
import { expect, test } from "vitest";
import { enterGame, isShown, openWindow, step, tap, tapBeside, text } from "../../../../sandbox/testkit/windows.ts";
import { seen } from "../../../engine/testing.ts";
import { MessageEventData } from "../../../framework/events/EventDispatcher.ts";
import { BaseModel, GameEvent, models, vemo } from "../../../game/kit.ts";
import { ProxySkillSettingList } from "./SkillSettingListWindow.ts";
import { ProxySkillSetting } from "./SkillSettingWindow.ts";

const NONE = [0, 0, 0, 0, 0, 0];
/**
 * Finds the row whose button is the parent of the mark, and gives that row's label.
 */
const marked = (): string =>
  text(
    "optionLabel",
    [0, 1, 2, 3].find((row) => seen("optionBtn", row) === seen("selectMark")?.parent),
  );

async function pick(planId: number, row: number, choice: number): Promise<void> {
  (await openWindow(ProxySkillSetting)).initView(planId);
  await step(0.3);
  tap("delayBtn", row);
  tap("optionBtn", choice);
}

test("a picked delay waits for its confirmation, and belongs to one plan of one role", async () => {
  await pick(2, 1, 3);
  const model = models.SkillSettingModel;
  expect(text("delayLabel", 1)).toBe("1.5秒后施放");
  tap("delayBtn", 1);
  // The row already reads 1.5 seconds, yet the list marks the stored delay, as nothing is
  // confirmed.
  expect(marked()).toBe("立即施放");
  tapBeside();
  tap("cancelBtn");
  expect(model.getCurrDelayData(2)).toEqual(NONE);

  await pick(2, 1, 3);
  tap("sureBtn");
  // After the renewal the delay has to come from storage, not from what the model held.
  BaseModel.renew(model);
  expect([1, 2, 3].map((planId) => model.getCurrDelayData(planId))).toEqual([NONE, [0, 1.5, 0, 0, 0, 0], NONE]);
  BaseModel.renew(model);
  vemo.storage.setUser("1_another");
  expect(model.getCurrDelayData(2)).toEqual(NONE);
});

test("as a list of options it tells of a pick, or of being closed without one", async () => {
  await enterGame();
  const heard: unknown[] = [];
  const events = new MessageEventData();
  events.on(GameEvent.PlanSwitchSuccess, (_event, pick) => heard.push(pick));
  events.on(GameEvent.PlanClose, () => heard.push("closed"));
  for (const answer of [() => tap("optionBtn", 2), tapBeside]) {
    const list = await openWindow(ProxySkillSettingList);
    list.onInitPlan([{ name: "a" }, { name: "b" }, { name: "c" }], 1, { x: 360, y: 800 }, 330);
    await step();
    expect([marked(), isShown("optionBtn", 3)]).toEqual(["b", false]);
    answer();
  }
  // Taken off before the check. The expected list also shows that a pick isn't followed by a
  // "closed".
  events.clear();
  expect([heard, ProxySkillSettingList.IsOpened()]).toEqual([[{ selectIndex: 2 }, "closed"], false]);
});
