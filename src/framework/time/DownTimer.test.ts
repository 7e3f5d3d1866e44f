/*
 * Runs DownTimer against a manual clock for the deadline and director frames for its one-second
 * look at it. The helper `pass` moves both together, while some tests move just the clock or just
 * the offset to separate the two. Both callbacks write into `calls`, which is renewed before each
 * test, so the order of steps and ends can be compared directly.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { ManualClock, useClock } from "../../engine/base/clock.ts";
import { output } from "../../engine/base/console.ts";
import { director } from "../../engine/core/Director.ts";
import { VTimer } from "../timers/VTimer.ts";
import { DownTimer } from "./DownTimer.ts";

vi.spyOn(output, "log").mockImplementation(() => {});

let time: ManualClock;
let timer: DownTimer;
let calls: string[];
const step = (): void => void calls.push("step");
const finish = (): void => void calls.push("finish");
const pass = (seconds: number): void => {
  // The clock moves before the frame, so the look made in that frame already sees the new second;
  // the other order would notice a deadline one second later.
  for (let i = 0; i < seconds; i++) {
    time.advance(1000);
    director.step(1);
  }
};

beforeEach(() => {
  useClock((time = new ManualClock()));
  director.reset();
  timer = new DownTimer();
  calls = [];
});

test("it steps at once and every second, and finishes at the deadline", () => {
  // The end lies 4 - 1 = 3 seconds ahead. One step comes from the start itself, two from seconds 1
  // and 2, and second 3 is no longer before the end, so it finishes.
  timer.startTimer("t", time.date(), 4, 1000, step, finish);
  expect([timer.formatResidualTime, timer.curPercent, timer.isRunning]).toEqual(["00:03", 0.75, true]);
  pass(5);
  expect([calls, timer.isRunning, VTimer.instance.HasTimer("t")]).toEqual([
    ["step", "step", "step", "finish"],
    false,
    false,
  ]);
  expect(timer.residualTime).toBe(-2);
});

test("a deadline that passed while the application was hidden is noticed a second later", () => {
  timer.startTimer("t", time.date(), 60, 0, null, finish);
  time.advance(3_600_000);
  expect(calls).toEqual([]);
  pass(1);
  expect(calls).toEqual(["finish"]);
});

test("an offset that moves the end into the past finishes at once", () => {
  timer.startTimer("t", time.date(), 60, 0, null, finish);
  timer.subTime(30_000);
  expect([calls, timer.residualTime]).toEqual([[], 30]);
  // The offset replaces the 30 seconds set before: 60 - 61 puts the end one second back. The timer
  // is then gone, which keeps the next call from finishing twice.
  timer.subTime(61_000);
  timer.subTime(62_000);
  expect([calls, timer.isRunning]).toEqual([["finish"], false]);
});

test("a countdown that its own end starts anew keeps its new callback", () => {
  // The old callback is cleared before it runs; clearing it afterwards would wipe out `finish`,
  // which the restart has just stored.
  timer.startTimer("t", time.date(), 1, 0, null, () => {
    calls.push("first");
    timer.startTimer("t", time.date(), 2, 0, null, finish);
  });
  pass(1);
  expect([calls, timer.isRunning]).toEqual([["first"], true]);
  pass(2);
  expect([calls, timer.isRunning]).toEqual([["first", "finish"], false]);
});
