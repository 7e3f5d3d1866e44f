/*
 * Drives a budget of 100 pixels through fake time, sweep by sweep, and checks which holders are
 * told to let go, in which order, and which stay although the limit is exceeded.
 */
import { expect, test, vi } from "vitest";
import { PixelBudget, type PixelHolder } from "./PixelBudget.ts";

test("beyond the limit the longest unused give their pixels back, and what is in use never does", () => {
  vi.useFakeTimers({ now: 0, toFake: ["performance"] });
  const budget = new PixelBudget(100, 1000);
  const gone: string[] = [];
  const holder = (name: string, pixelCount: number): PixelHolder => {
    const made = { pixelCount, lastUse: 0, letGo: () => gone.push(name) };
    budget.add(made);
    return made;
  };
  const after = (milliseconds: number): string[] => {
    vi.advanceTimersByTime(milliseconds);
    budget.sweep();
    return gone.splice(0);
  };
  const first = holder("first", 60);
  holder("second", 40);
  expect(after(5000)).toEqual([]);
  holder("third", 30);
  first.lastUse = budget.time;
  expect(after(5000)).toEqual(["second"]);
  const large = holder("large", 500);
  expect(after(900)).toEqual(["first", "third"]);
  large.lastUse = budget.time;
  expect([after(900), budget.pixelCount]).toEqual([[], 500]);
  large.lastUse = budget.time;
  // The sweep comes at 16800, but the frame before it began at 11800, when the holder was last
  // used: it stays, though the patience reaches back only to 15800.
  expect(after(5000), "a slow frame").toEqual([]);
  expect([after(5000), budget.pixelCount]).toEqual([["large"], 0]);
  vi.useRealTimers();
});
