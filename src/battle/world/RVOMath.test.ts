/*
 * Pins down RVOMath's edge cases: a vector without length, and points beside and beyond a
 * segment's ends.
 */
import { expect, test } from "vitest";
import { RVOMath, Vector2 } from "./RVOMath.ts";

const at = (x: number, y: number): Vector2 => new Vector2(x, y);

test("the zero vector has no direction, and keeps none", () => {
  expect([RVOMath.normalize(at(0, 0)), RVOMath.normalize(at(0, -4))]).toEqual([at(0, 0), at(0, -1)]);
});

test.each([
  [at(1, 1), 1, 1],
  [at(1, -2), 4, -1],
  [at(3, 1), 2, 1],
  [at(-1, -1), 2, -1],
])("%o against a segment along the x axis", (point, squaredDistance, side) => {
  const segment = [at(0, 0), at(2, 0), point] as const;
  // Compares the sign alone, as leftOf grows with the segment's length: for (1, 1) it gives 2.
  expect([RVOMath.distSqPointLineSegment(...segment), Math.sign(RVOMath.leftOf(...segment))]).toEqual([
    squaredDistance,
    side,
  ]);
});
