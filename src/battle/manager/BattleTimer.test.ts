/*
 * Checks battle countdowns and repeating timers by stepping the director and comparing the
 * recorded callbacks in order. The battle speed is static, so it is set back to 1 before each
 * test.
 */
import { beforeEach, expect, test } from "vitest";
import { held, startFramework } from "../../../sandbox/testkit/framework.ts";
import { director } from "../../engine/core/Director.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { BattleConst } from "./BattleConst.ts";
import { BattleTimer } from "./BattleTimer.ts";

let timer: BattleTimer;
let calls: unknown[];
/**
 * Without an argument the callback records the value it is given, here the remaining seconds.
 */
const note = (what?: unknown) => (value?: unknown) => void calls.push(what ?? value);
function frames(count: number, dt = 0.25): void {
  for (let i = 0; i < count; i++) director.step(dt);
}

beforeEach(() => {
  startFramework();
  BattleConst.BATTLE_SPEED = 1;
  timer = BattleTimer.instance;
  calls = [];
});

test("it runs at the battle's speed, and the windows' timer doesn't", () => {
  BattleConst.BATTLE_SPEED = 2;
  timer.SetCd("cd", 2.5, note(), note("end"));
  VTimer.instance.SetCd("cd", 2.5, null, note("real"));
  // Five steps of 0.25 make 2.5 battle seconds at speed 2, but only 1.25 for the windows' timer,
  // whose "real" is therefore not due.
  frames(5);
  expect(calls).toEqual([1.5, 0.5, 0, "end"]);
});

test("a cancelled task is silent, and stays until the next tick", () => {
  timer.SetCd("cd", 0.1, note(), note("end"));
  timer.SetTimer("tick", note("tick"), 0.1);
  expect(held()).toEqual(["battle timer: cd", "battle timer: tick"]);
  timer.CancelCd("cd");
  timer.CancelTimer("tick");
  expect([timer.HasCd("cd"), timer.HasTimer("tick"), held()]).toEqual([true, true, []]);
  frames(1);
  expect([timer.HasCd("cd"), timer.HasTimer("tick"), calls]).toEqual([false, false, []]);
});

test("a task that the pass has found cancelled lives on in its place when a later callback sets it again", () => {
  timer.SetTimer("first", note("old"), 0.25);
  timer.SetTimer(
    "second",
    () => {
      calls.push("second");
      // Runs in the first frame only. In the second, "first" fires before "second", which shows
      // that it kept its place; appended anew, it would come last.
      if (calls.length === 1) timer.SetTimer("first", note("first"), 0.25);
    },
    0.25,
  );
  timer.CancelTimer("first");
  frames(2);
  expect(calls).toEqual(["second", "first", "second"]);
});
