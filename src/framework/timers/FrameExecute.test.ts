/*
 * Checks how FrameExecute divides work between frames. The budget is measured on the manual clock,
 * which moves when `work` advances it, whereas `scheduler.step` brings the next frame, so cost and
 * frames are set independently.
 */
import { expect, test, vi } from "vitest";
import { ManualClock, useClock } from "../../engine/base/clock.ts";
import { output } from "../../engine/base/console.ts";
import { scheduler } from "../../engine/core/Scheduler.ts";
import { FrameExecute } from "./FrameExecute.ts";

const time = new ManualClock();
useClock(time);
vi.spyOn(output, "log").mockImplementation(() => {});

test("a long loop stops when a frame's budget is spent and goes on in the next", () => {
  const frames = new FrameExecute();
  const done: number[] = [];
  const work = (index: number, step: number): void => {
    done.push(index);
    time.advance(step);
  };
  // Each call costs 15 of the 20 milliseconds: 15 is within the budget, 30 is beyond it, so a
  // frame makes two calls. The third frame has just index 4 left and schedules nothing more.
  frames.execute(work, undefined, 0, 5, 20, 15);
  expect(done).toEqual([0, 1]);
  scheduler.step(0.016);
  expect(done).toEqual([0, 1, 2, 3]);
  scheduler.step(0.016);
  scheduler.step(0.016);
  expect(done).toEqual([0, 1, 2, 3, 4]);
  // An empty range makes no call.
  frames.execute(work, undefined, 3, 3, 20, 15);
  expect(done).toHaveLength(5);
});

test("a delayed call comes on a later frame, once", () => {
  const frames = new FrameExecute();
  const calls: string[] = [];
  frames.delayExecute(() => calls.push("after a second"), 1);
  frames.delayExecute(() => {
    calls.push("next frame");
    frames.delayExecute(() => calls.push("the frame after"));
  });
  frames.delayExecute(null);
  // The frames add up to 0.5, 0.75 and 1 second, so the delayed call comes in the third. The
  // nested call waits for the second frame instead of running in the one that set it.
  const seen = [0.5, 0.25, 0.25, 0.25].map((dt) => {
    scheduler.step(dt);
    return calls.splice(0);
  });
  expect(seen).toEqual([["next frame"], ["the frame after"], ["after a second"], []]);
});
