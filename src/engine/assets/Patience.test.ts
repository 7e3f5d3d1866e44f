/*
 * Drives a manual clock by hand to check when waiting ends, and that a refusal reaches the asker
 * unchanged.
 */
import { expect, test, vi } from "vitest";
import { ManualClock, useClock } from "../base/clock.ts";
import { Patience } from "./Patience.ts";

test("gives up after a silence, but not while others are answered", async () => {
  const clock = new ManualClock();
  useClock(clock);
  const patience = new Patience(30);
  const pass = async (milliseconds: number) => {
    clock.advance(milliseconds);
    await new Promise(setImmediate);
  };
  const lost = vi.fn();
  patience.wait(new Promise(() => {})).catch(lost);
  let answer = (_text: string): void => {};
  const slow = patience.wait(new Promise<string>((resolve) => (answer = resolve)));

  await pass(20);
  answer("late");
  expect(await slow).toBe("late");
  // The answer at 20 moves the other request's end from 30 to 50, so it still waits at 49 and
  // fails one millisecond later.
  await pass(29);
  expect(lost).not.toHaveBeenCalled();
  await pass(1);
  expect(lost).toHaveBeenCalledTimes(1);
  expect(clock.pending).toBe(0);
  await expect(patience.wait(Promise.reject(new Error("refused")))).rejects.toThrow("refused");
});
