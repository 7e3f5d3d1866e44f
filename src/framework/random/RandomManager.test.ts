/*
 * Checks the random draws by their possible results and by repeated seeds, not by fixed numbers.
 */
import { expect, test } from "vitest";
import { RandomManager } from "./RandomManager.ts";

const random = new RandomManager();
random.setSeed(7);

// Bounds are rounded inwards, so 1.2 to 3.8 gives 2 and 3. Mode 3 finds nothing between 5 and 6
// and yields floor(random * 0) + 5 + 1 = 6; an unknown mode yields 0.
test.each([
  [0, 4, 1, [0, 1, 2, 3]],
  [1.2, 3.8, 2, [2, 3]],
  [0, 3, 3, [1, 2]],
  [5, 6, 3, [6]],
  [0, 5, 4, [0]],
])("integers from %d to %d in mode %d", (min, max, mode, values) => {
  const seen = new Set(Array.from({ length: 300 }, () => random.getRandomInt(min, max, mode)));
  expect([...seen].sort()).toEqual(values);
});

test("the same seed gives the same numbers, for one manager or for all", () => {
  const [a, b] = [new RandomManager(), new RandomManager()];
  const draw = (from: RandomManager): number[] => from.getRandomByMinMaxList(0, 1000, 5);
  a.setSeed(1);
  b.setSeed(1);
  expect(draw(a)).toEqual(draw(b));
  a.isGlobal = b.isGlobal = true;
  // One manager seeds and the other draws, which gives equal lists only if both use the shared
  // generator.
  a.setSeed(2);
  const first = draw(b);
  b.setSeed(2);
  expect(draw(a)).toEqual(first);
  expect(new Set(first).size).toBeGreaterThan(1);
});

test("draws from a list leave it alone", () => {
  const list = Object.freeze([1, 2, 3, 4, 5]);
  expect(random.getRandomByObjectList(list, 5).sort()).toEqual(list);
  expect(random.getRandomByObjectList2(list, 50)).toHaveLength(50);
  expect(new Set([...random.getRandomByObjectList2(list, 50), ...list])).toEqual(new Set(list));
});

test("parts add up to their total", () => {
  expect(random.getRandomBySumList(1, 9)).toEqual([9]);
  const parts = random.getRandomBySumList(4, 100);
  expect([parts.length, parts.reduce((sum, part) => sum + part)]).toEqual([4, 100]);
});
