/*
 * Tests the running light and the marquee's ring without the game: time is simulated, and each lit
 * slot is recorded with its moment.
 */
import { expect, test } from "vitest";
import { RunningLight } from "./RunningLight.ts";
import { Ring } from "./WinnerMarquee.ts";

function wheel() {
  const ticks = new Set<(dt: number) => void>();
  const lit: { slot: number; at: number }[] = [];
  let now = 0;
  const light = new RunningLight(
    { schedule: (tick) => void ticks.add(tick), unschedule: (tick) => void ticks.delete(tick) },
    (slot) => lit.push({ slot, at: now }),
  );
  const pass = (seconds: number): void => {
    // Runs over a copy of the set, because a tick may unschedule itself or schedule another
    // meanwhile.
    for (const end = now + seconds; now < end; now += 0.001) for (const tick of [...ticks]) tick(0.001);
  };
  return { light, lit, pass, now: () => now };
}

// Two rounds, the target, and one more round from offset 0: 15 * 2 + 7 + 15 = 52, and for eight
// slots 8 * 2 + 3 + 8 = 27.
test.each([
  { slotCount: 15, target: 7, steps: 52 },
  { slotCount: 15, target: 15, steps: 60 },
  { slotCount: 8, target: 3, steps: 27 },
])("the light slows down to slot $target of $slotCount, and goes on behind it", ({ slotCount, target, steps }) => {
  const { light, lit, pass, now } = wheel();
  const ends: number[] = [];
  light.start({ slotCount, targets: [target, 1], onEnd: () => ends.push(now()) });
  // The first spin takes just under 2 seconds and two rests of 0.5 follow, so at 2.9 the second
  // spin hasn't begun.
  pass(2.9);
  expect([lit.length, lit.at(-1)?.slot]).toEqual([steps, target - 1]);
  const waitBefore = (step: number): number => lit[step]!.at - lit[step - 1]!.at;
  expect(waitBefore(steps - 1)).toBeGreaterThan(4 * waitBefore(5));
  pass(5);
  // Target 7 is index 6, so the next spin begins at index 7; behind slot 15 of 15 it wraps round
  // to 0.
  expect([lit[steps]?.slot, lit.at(-1)?.slot]).toEqual([target % slotCount, 0]);
  expect(ends).toEqual([expect.closeTo(5.4, 0)]);
});

test("a run that was stopped doesn't go on beside the next", () => {
  const { light, lit, pass } = wheel();
  const ended: string[] = [];
  light.start({ slotCount: 8, targets: [5, 6], onEnd: () => ended.push("first") });
  pass(1);
  light.stop();
  lit.length = 0;
  light.start({ slotCount: 8, targets: [3], onEnd: () => ended.push("second") });
  pass(8);
  // The stopped spin never reached its target, so the offset is still 0 and the count is the full
  // 27.
  expect([ended, lit.length]).toEqual([["second"], 27]);
});

test("the marquee's ring keeps its place when its list changes", () => {
  const ring = new Ring();
  const read = (list: string, count: number) => Array.from({ length: count }, () => ring.next([...list])).join("");
  expect([read("", 1), read("ABC", 5), read("DE", 3)]).toEqual(["", "ABCAB", "DED"]);
});
