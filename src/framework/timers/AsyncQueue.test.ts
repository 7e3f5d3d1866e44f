/*
 * Drives AsyncQueue by hand: steps either complete at once or put their `next` into an array, so a
 * test decides when and in which order completions arrive. What the queue hands to `complete`
 * gathers in `ended`, and the spies on `info` and `warn` show which calls were turned away. The
 * queue, the results and the spy counts start afresh for each test, while the manual clock is
 * shared and moves on just for the waiting step.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { ManualClock, useClock } from "../../engine/base/clock.ts";
import { output } from "../../engine/base/console.ts";
import { type AsyncNext, AsyncQueue } from "./AsyncQueue.ts";

const time = new ManualClock();
useClock(time);
const info = vi.spyOn(output, "info").mockImplementation(() => {});
const warn = vi.spyOn(output, "warn").mockImplementation(() => {});

let queue: AsyncQueue;
let ended: unknown[];
beforeEach(() => {
  queue = new AsyncQueue();
  ended = [];
  queue.complete = (result) => ended.push(result);
  info.mockClear();
  warn.mockClear();
});

test("each step gets the result of the one before, and the end gets the last", () => {
  const seen: unknown[] = [];
  queue.push((next, params, previous) => {
    seen.push([params, previous]);
    next("first");
  }, 1);
  queue.yieldTime(50, () => seen.push("waited"));
  queue.push((next, params, previous) => {
    seen.push([params, previous]);
    next();
  });
  queue.play("begin");
  // The first step completed synchronously, so `play` has already moved on and stands in the wait
  // when it returns.
  expect(queue.runningParams).toEqual({ des: "AsyncQueue.yieldTime" });
  time.advance(50);
  // The wait hands "first" through to the third step. That one calls `next` without a value, which
  // reaches `complete` as null.
  expect(seen).toEqual([[1, "begin"], "waited", [null, "first"]]);
  expect(ended).toEqual([null]);
  // With no step queued, the value given to `play` goes straight to `complete`.
  queue.play("nothing to do");
  expect(ended).toEqual([null, "nothing to do"]);
});

test("late and double completions start nothing", () => {
  const nexts: AsyncNext[] = [];
  for (let i = 0; i < 3; i++) queue.push((next) => nexts.push(next));
  queue.play();
  nexts[0]!();
  // The second step is in flight by now, so the repeated completion carries an outdated uuid: it
  // is logged and starts nothing. After `clear` no task runs at all, and the late completion isn't
  // even logged.
  nexts[0]!();
  expect(nexts).toHaveLength(2);
  expect(info).toHaveBeenCalledTimes(1);
  queue.clear();
  nexts[1]!();
  expect([queue.isStop, ended, info.mock.calls.length]).toEqual([true, [], 1]);
});

test("a parallel step completes with its last function, results in the order of completion", () => {
  const nexts: AsyncNext[] = [];
  const collect = (next: AsyncNext): void => void nexts.push(next);
  queue.pushMulti(null, collect, collect, collect);
  queue.play();
  nexts[2]!("c");
  // A falsy result is stored as null, so the 0 appears as null in second place, where it arrived.
  nexts[0]!(0);
  expect(ended).toEqual([]);
  nexts[1]!("b");
  expect(ended).toEqual([["c", null, "b"]]);
});

test("a waiting step can be removed, the one in flight only ended", () => {
  const seen: string[] = [];
  const running = queue.push(() => seen.push("running"));
  const waiting = queue.push(() => seen.push("waiting"));
  queue.play();
  // Refused with a warning because the step is in flight; the waiting one leaves the queue
  // silently. `step` then completes the running one with null, and the empty queue ends.
  queue.remove(running);
  queue.remove(waiting);
  expect([queue.isProcessing, queue.size, warn.mock.calls.length]).toEqual([true, 0, 1]);
  queue.step();
  expect([seen, ended]).toEqual([["running"], [null]]);
});

test("a disabled queue finishes its step, and goes on when enabled", () => {
  const nexts: AsyncNext[] = [];
  for (let i = 0; i < 2; i++) queue.push((next) => nexts.push(next));
  queue.play();
  queue.enable = false;
  // The step ends, but a disabled queue neither starts the second one nor calls `complete`.
  nexts[0]!();
  expect([nexts.length, ended]).toEqual([1, []]);
  // Enabling plays by itself because a step is still waiting.
  queue.enable = true;
  nexts[1]!("done");
  expect(ended).toEqual(["done"]);
});

test("excuteTimes calls back at the given count only", () => {
  const callback = vi.fn();
  const count = AsyncQueue.excuteTimes(2, callback);
  // The count goes 2, 1, 0, -1 and the callback belongs to exactly 0, so calls beyond it do
  // nothing.
  count();
  expect(callback).not.toHaveBeenCalled();
  count();
  count();
  expect(callback).toHaveBeenCalledTimes(1);
});
