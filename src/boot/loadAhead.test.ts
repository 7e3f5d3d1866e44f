/*
 * Checks how packs are shared between those who wait for them, with a loader whose loss and end
 * the test sets off by hand. A hurried caller gets the first try's result while the same load goes
 * on for the patient one, and a failed pack leaves the map so that it can be asked for anew.
 */
import { afterEach, expect, test, vi } from "vitest";
import { ManualClock, useClock } from "../engine/base/clock.ts";
import { vemo } from "../framework/vemo.ts";
import { fetchPack, fetchWindows } from "./loadAhead.ts";

afterEach(() => void vi.restoreAllMocks());

test("a tap for a window brings its pack at once, and waits for the first try", async () => {
  let lose = (): void => {};
  let end = (_isThere: boolean): void => {};
  const load = vi.spyOn(vemo.res, "loadPack").mockImplementation((_name, onLoss) => {
    lose = onLoss!;
    return new Promise((resolve) => (end = resolve));
  });
  const clock = new ManualClock();
  useClock(clock);
  const fetched = fetchWindows();
  expect(load).not.toHaveBeenCalled();
  const tried = vemo.res.fetchWindows!();
  expect(load).toHaveBeenCalledTimes(1);
  // One pause passes, so that the waiting loop wakes, sees the tap and joins the load under way.
  clock.advance(100);
  lose();
  expect(await tried).toBe(false);
  end(true);
  await fetched;
  expect(vemo.res.fetchWindows).toBe(undefined);
});

test("a pack that the line has lost is fetched again, and one that has come isn't", async () => {
  const load = vi.spyOn(vemo.res, "loadPack").mockResolvedValueOnce(false).mockResolvedValue(true);
  const answers = [await fetchPack("screen"), await fetchPack("screen"), await fetchPack("screen")];
  // Three requests make two loads: the first fails and is forgotten, the second succeeds, the
  // third shares its result.
  expect([answers, load.mock.calls.length]).toEqual([[false, true, true], 2]);
});
