/*
 * Plays sequences of frames through the director and compares, frame by frame, which callbacks
 * VTimer made. The tests cover intervals, countdowns and pauses, and above all callbacks that
 * change the tables while a pass goes over them. The last two leave VTimer aside: one updates a
 * Timer directly, the other calls a TimerManager's methods in the order of hiding and showing the
 * application.
 */
import { beforeEach, expect, test } from "vitest";
import { ManualClock, useClock } from "../../engine/base/clock.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { Timer } from "./Timer.ts";
import { TimerManager } from "./TimerManager.ts";
import { VTimer } from "./VTimer.ts";

let calls: unknown[];
const call = (name: unknown) => () => void calls.push(name);
/** What was called in each of the frames. */
const frames = (...seconds: number[]): unknown[][] =>
  seconds.map((dt) => {
    director.step(dt);
    // Empties the list as it returns it, so the next frame reports its own calls alone.
    return calls.splice(0);
  });

beforeEach(() => {
  director.reset();
  calls = [];
});

test("a timer drops what goes beyond its interval, and starts afresh when set again", () => {
  const timer = VTimer.instance;
  const task = timer.SetTimer("a", call("a"));
  // Three frames make 1.2 seconds, and the 0.2 beyond the interval is lost; were it kept, the
  // second call would come in the fifth frame, not the sixth. The frame of 5 seconds still calls
  // once.
  expect(frames(0.4, 0.4, 0.4, 0.4, 0.4, 0.4, 5)).toEqual([[], [], ["a"], [], [], ["a"], ["a"]]);
  director.step(0.75);
  // The same task object is reused and its 0.75 seconds are thrown away, so "b" needs a full
  // second of its own.
  expect(timer.SetTimer("a", call("b"))).toBe(task);
  expect(frames(0.75, 0.25)).toEqual([[], ["b"]]);
  // Cancelling on the task just marks it as ended. It keeps its name in the table until the next
  // pass sweeps it out, unlike `CancelTimer`, which removes it at once.
  task!.Cancel();
  expect([timer.HasTimer("a"), frames(1), timer.HasTimer("a")]).toEqual([true, [[]], false]);
});

test("a countdown tells its seconds, then 0, then its end, and is gone a frame later", () => {
  const timer = VTimer.instance;
  timer.SetCd("cd", 3, (left) => calls.push(left), call("end"));
  // The third frame completes the second interval with 1 left. The last one overshoots by 4
  // seconds, but the rest is set to 0 before the final update and the end.
  expect(frames(1, 0.5, 0.5, 5)).toEqual([[2], [], [1], [0, "end"]]);
  expect([timer.HasCd("cd"), frames(1), timer.HasCd("cd")]).toEqual([true, [[]], false]);
});

test("a countdown without time or name", () => {
  const timer = VTimer.instance;
  timer.SetCd("cd", 2, null, call("old"));
  // Without time the new callback runs inside the call and the running countdown of that name is
  // left alone, so "old" still ends 2 seconds later.
  expect([timer.SetCd("cd", 0, null, call("now")), calls.splice(0)]).toEqual([undefined, ["now"]]);
  // The name is checked before the time, so even a countdown of zero seconds calls nobody when it
  // has no name.
  expect([timer.SetCd("", 0, null, call("never")), timer.SetTimer("", call("never")), calls]).toEqual([
    undefined,
    undefined,
    [],
  ]);
  expect(frames(2)).toEqual([["old"]]);
});

test("pausing stops the time of one task", () => {
  const timer = VTimer.instance;
  timer.SetCd("cd", 1, null, call("end"));
  expect([timer.PauseCd("cd"), timer.PauseCd("none"), frames(5)]).toEqual([true, false, [[]]]);
  expect([timer.ResumeCd("cd"), frames(1)]).toEqual([true, [["end"]]]);
});

test("callbacks may set, cancel and restart tasks, and nobody misses the frame", () => {
  const timer = VTimer.instance;
  // Cancelling itself moves the later tasks up a place, and the table moves its position back with
  // them, or "last" would be skipped. "new" joins the end of the same pass and gets the whole
  // second, more than its 0.5.
  timer.SetTimer("first", () => {
    calls.push("first");
    timer.CancelTimer("first");
    timer.CancelTimer("victim");
    timer.SetTimer("new", call("new"), 0.5);
  });
  timer.SetTimer("victim", call("victim"));
  timer.SetTimer("last", call("last"));
  expect(frames(1, 1)).toEqual([
    ["first", "last", "new"],
    ["last", "new"],
  ]);

  let rounds = 0;
  const again = (): void => {
    calls.push("round");
    // The restarted countdown keeps its place, which this pass has already visited, so the next
    // round waits for the next frame.
    if (++rounds < 3) timer.SetCd("loop", 1, null, again);
  };
  // Clears "last" and "new", which still run and would otherwise show up in the frames below.
  timer.Dispose();
  timer.SetCd("loop", 1, null, again);
  expect(frames(1, 1, 1, 1)).toEqual([["round"], ["round"], ["round"], []]);
});

test("a countdown that ended and is set again by a later task of the same pass lives on", () => {
  const timer = VTimer.instance;
  timer.SetCd("a", 1, null, call("a"));
  // In the second frame the pass first notes "a" as ended, then "b" sets it again. The sweep at
  // the end of the pass checks the task once more and keeps it, and its second begins with the
  // third frame.
  timer.SetCd("b", 2, null, () => timer.SetCd("a", 1, null, call("a again")));
  expect(frames(1, 1, 1)).toEqual([["a"], [], ["a again"]]);
});

test("a countdown restarted by its last update isn't finished", () => {
  const timer = VTimer.instance;
  const end = call("end");
  // The update at 0 resets the task and makes it valid again, so the first `end` is skipped and
  // the one heard belongs to the second countdown.
  timer.SetCd("a", 1, () => timer.SetCd("a", 1, null, end), end);
  expect(frames(1, 1)).toEqual([[], ["end"]]);
});

test("disposing calls nobody back, and the service goes on", () => {
  const timer = VTimer.instance;
  timer.SetCd("a", 1, call("a"), call("a"));
  // The timer and the countdown share the name "a" without conflict. Timers go before countdowns
  // in a frame, so disposing here silences both "b" and the countdown that was due in this very
  // frame.
  timer.SetTimer("a", () => timer.Dispose());
  timer.SetTimer("b", call("b"));
  expect(frames(1, 1)).toEqual([[], []]);
  timer.SetTimer("b", call("b"));
  expect(frames(1)).toEqual([["b"]]);
});

test("a step timer keeps what goes beyond its step", () => {
  const timer = new Timer(1);
  timer.callback = function () {
    calls.push(Number(this.elapsedTime.toFixed(3)));
  };
  // The sums run 0.6, 1.2, 0.8, 1.4. The step is subtracted before the callback, which therefore
  // sees 0.2 and 0.4.
  expect([0.6, 0.6, 0.6, 0.6].map((dt) => timer.update(dt))).toEqual([false, true, false, true]);
  expect(calls).toEqual([0.2, 0.4]);
  timer.stop();
  expect([timer.update(9), timer.elapsedTime]).toEqual([false, 0]);
});

test("countdowns by the second catch up with the time for which the application was hidden", () => {
  const time = new ManualClock();
  useClock(time);
  const manager = new Node("root").addComponent(TimerManager);
  const owner = { name: "owner" };
  const onComplete = function (this: typeof owner): void {
    calls.push(this.name);
  };
  manager.register(owner, 10, (left) => calls.push(left), onComplete);
  manager.register(owner, 4, undefined, onComplete);
  manager.update(1);
  manager.save();
  time.advance(3500);
  // Of 3.5 hidden seconds 3 count: the first countdown goes from 9 to 6 without a call, and the
  // second from 3 to 0, which completes it here. The next update then reports 5.
  manager.load();
  manager.update(1);
  expect(calls).toEqual([9, "owner", 5]);
});
