/*
 * Checks the stations of punches and shakes as plain numbers, then runs finished tweens on a node
 * by stepping the director by hand. Before each test the director is reset, the jitter gets the
 * same seed and a new node is put at (10, 20, 5), so that a run can be repeated. A frame lasts
 * 0.05 s unless told otherwise.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { Color } from "../../engine/base/Color.ts";
import type { Vec3 } from "../../engine/base/math.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import "./quickTweens.ts";
import { calcPunchData, calcShakeData, jitter, type Stations } from "./vibrations.ts";

const zero = { x: 0, y: 0, z: 0 };
let node: Node;
beforeEach(() => {
  director.reset();
  jitter.setSeed(7);
  node = new Node();
  node.setPosition(10, 20, 5);
});
const frames = (count: number, dt = 0.05): void => {
  for (let i = 0; i < count; i++) director.step(dt);
};
const lengths = ({ tos }: Stations): number[] => tos.map(({ x, y, z }) => Math.round(Math.hypot(x, y, z)));
const sum = ({ durations }: Stations): number => durations.reduce((total, part) => total + part, 0);

test("a punch swings to both sides, weaker each time, and ends where it began", () => {
  // The strength falls by 3 a swing, from 12 to 9 and 6, and the elasticity halves the swing back:
  // -4.5 in place of -9. The last station is the start.
  const punch = calcPunchData(zero, { x: 0, y: 12, z: 0 }, 1, 4, 0.5);
  expect(punch.tos.map(({ y }) => y)).toEqual([12, -4.5, 6, 0]);
  expect(punch.durations).toEqual([0.1, 0.2, 0.3, 0.4]);
  // At 3 swings a second, 0.1 s has no room for a whole one, yet the punch still goes out and
  // back.
  expect(calcPunchData(zero, { x: 3, y: 0, z: 0 }, 0.1, 3, 9).tos).toEqual([{ x: 3, y: 0, z: 0 }, zero]);
});

test.each<[string, Parameters<typeof calcShakeData>, number[]]>([
  ["fading", [zero, 0.5, { x: 50, y: 0, z: 0 }, 10, 90, false, false, true], [50, 40, 30, 20, 0]],
  ["steady and flat", [zero, 0.5, { x: 50, y: 0, z: 0 }, 10, 90, true, false, false], [50, 50, 50, 50, 0]],
  ["by axis", [zero, 0.5, { x: 30, y: 40, z: 0 }, 10, 90, false, true, true], [50, 40, 30, 20, 0]],
])("a shake that is %s has its strength at every step and lasts as long as it should", (_name, args, expected) => {
  const shake = calcShakeData(...args);
  // Ten swings a second for 0.5 s make five stations. By axis, 30 and 40 give the length 50.
  expect(lengths(shake)).toEqual(expected);
  expect(sum(shake)).toBeCloseTo(0.5);
});

test("shakes and punches of a node call back at their ends and leave it as it was", () => {
  const [onStart, onComplete] = [vi.fn(), vi.fn()];
  node.qtShakePosition(50, 0.2, { onStart, onComplete }).start();
  node.qtPunchRotation({ x: 0, y: 0, z: 30 }, 0.2, {}).start();
  frames(1);
  expect([onStart.mock.calls.length, onComplete.mock.calls.length]).toEqual([1, 0]);
  expect(node.angle).toBeGreaterThan(10);
  // 0.2 s are four frames; with the one above this makes five, enough for both tweens to end.
  frames(4);
  expect([node.position, node.angle, onComplete.mock.calls.length]).toEqual([{ x: 10, y: 20, z: 5 }, 0, 1]);
});

test("a jump passes its arcs and lands on the target", () => {
  const places: Vec3[] = [];
  const target = { x: 50, y: 60, z: 0 };
  // The easing in the options doesn't bend the way: after a quarter of the time `x` has done 10 of
  // its 40.
  node
    .qtJumpPositionDelay(target, 0.1, 100, 2, 0.8, { easing: "quadIn", onUpdate: () => places.push(node.position) })
    .start();
  frames(2);
  expect(node.position).toEqual({ x: 10, y: 20, z: 5 });
  // The 13th place from the end lies 12 frames, or 0.6 s, before the landing, and so 0.2 s into
  // the jump.
  frames(16);
  // After a quarter of the time the first arc is at its top, and 7/16 of the way up are done.
  expect(places[places.length - 13]).toEqual({ x: 20, y: expect.closeTo(20 + 100 + 17.5), z: 3.75 });
  expect(node.position).toEqual({ x: 50, y: expect.closeTo(60), z: 0 });
});

test("the simple builders keep what they aren't asked to move", () => {
  node.qtPositionY(0, 0.1).start();
  node.qtScale(1.2, 0.1).start();
  const sprite = node.addComponent(Sprite);
  sprite.color = new Color(10, 20, 30, 255);
  // From 255 to 55 in four frames: after two of them the alpha is 155.
  sprite.qtOpacity(55, 0.2).start();
  frames(2);
  expect([node.position, node.scale]).toEqual([
    { x: 10, y: 0, z: 5 },
    { x: 1.2, y: 1.2, z: 1.2 },
  ]);
  expect(sprite.color).toEqual(new Color(10, 20, 30, 155));
  // Begins at 0, where `qtPositionY` has left the node. The way up takes two frames, the way down
  // two more.
  node.qtBounce(8, 0.1).start();
  frames(2);
  expect(node.y).toBe(8);
  frames(2);
  expect(node.y).toBe(0);
});
