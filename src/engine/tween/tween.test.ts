/*
 * Checks the tweens by stepping the director by hand, then comparing the targets' values, the
 * recorded callbacks and the count of running tweens. `start` hands each tween to the shared
 * `tweens`, which move on only when the director steps, so the tests need no real time. A frame
 * lasts 0.1 seconds unless a test asks for another length.
 */
import { beforeEach, expect, test } from "vitest";
import { Color } from "../base/Color.ts";
import { director } from "../core/Director.ts";
import { Node } from "../core/Node.ts";
import { UITransform } from "../core/UITransform.ts";
import { type EasingName, easingOf, isEasing } from "./easings.ts";
import { tween } from "./Tween.ts";
import { stopAllByTarget, tweens } from "./tweens.ts";

beforeEach(() => director.reset());

const frames = (count: number, dt = 0.1): void => {
  for (let i = 0; i < count; i++) director.step(dt);
};

// A row holds the values at 0.25 and 0.5. `quartOutIn` at 0.25 is half its Out form at 0.5: (1 -
// 0.5 ** 4) / 2 = 0.46875.
test.each<[EasingName, number, number]>([
  ["linear", 0.25, 0.5],
  ["smooth", 0.15625, 0.5],
  ["fade", 0.103516, 0.5],
  ["constant", 0, 0],
  ["quadIn", 0.0625, 0.25],
  ["quadOut", 0.4375, 0.75],
  ["cubicInOut", 0.0625, 0.5],
  ["quartOutIn", 0.46875, 0.5],
  ["quintOut", 0.762695, 0.96875],
  ["sineIn", 0.07612, 0.292893],
  ["expoOut", 0.823223, 0.96875],
  ["circOut", 0.661438, 0.866025],
  ["elasticOut", 0.911612, 1.015625],
  ["backOut", 0.81741, 1.087697],
  ["bounceOut", 0.472656, 0.765625],
])("%s passes its quarter and its middle, from 0 to 1", (name, quarter, middle) => {
  const easing = easingOf(name);
  // Adding 0 turns a negative zero, which `toEqual` tells apart from 0, into a plain one.
  expect([easing(0), easing(0.25), easing(0.5), easing(1)].map((value) => Number(value.toFixed(6)) + 0)).toEqual([
    0,
    quarter,
    middle,
    1,
  ]);
});

test("an unknown easing name is linear", () => {
  expect(isEasing("backOutIn")).toBe(true);
  // Names are looked up in a Map, so inherited ones such as `toString` don't count.
  expect(isEasing("toString")).toBe(false);
  expect(easingOf("toString")(0.3)).toBe(0.3);
});

test("steps follow each other without losing time, start from the values they find and end on their targets", () => {
  const node = new Node();
  const events: string[] = [];
  tween(node)
    .to(0.25, { position: { x: 10 } }, { onStart: () => events.push("start"), onComplete: () => events.push("over") })
    .call(() => events.push(`at ${node.x}`))
    .by(0.5, { position: { x: 10, y: 5 } }, { onUpdate: (_node, ratio) => events.push(ratio.toFixed(1)) })
    .start();
  node.y = 3;
  // Of these 0.3 seconds the first step takes 0.25 and the call none; the 0.05 left is a tenth of
  // the last step, so x is 10 + 1.
  frames(3);
  expect(events).toEqual(["start", "over", "at 10", "0.1"]);
  expect(node.x).toBeCloseTo(11);
  node.destroy();
  frames(1);
  expect(tweens.count).toBe(0);
});

test("colours, plain records and components move; shared values stay untouched", () => {
  const start = { x: 0, y: 7 };
  const record = { value: 0, color: Color.black, place: start };
  const box = new Node().addComponent(UITransform);
  tween(record)
    .to(1, { value: 3, color: new Color(100, 50, 0, 55), place: { x: 4 } })
    .start();
  tween(box).to(1, { width: 200 }).start();
  frames(5);
  expect(record.color).toEqual(new Color(50, 25, 0, 155));
  frames(5);
  expect(record).toEqual({ value: 3, color: new Color(100, 50, 0, 55), place: { x: 4, y: 7 } });
  // The track writes into a copy of the record, which also keeps the 7 that the end value leaves
  // out.
  expect(start).toEqual({ x: 0, y: 7 });
  expect(box.width).toBe(200);
  expect(tweens.count).toBe(0);
});

test("parallel tweens write in the order given, so that the second adds to the first", () => {
  const node = new Node();
  const hop = { height: 0 };
  tween(node)
    .parallel(
      tween(hop).to(1, { height: 10 }, { onUpdate: ({ height }) => (node.y = height) }),
      tween(node)
        .delay(0.5)
        .to(0.5, {}, { onUpdate: (_node, ratio) => (node.y += ratio * 100) }),
    )
    .start();
  frames(4);
  expect(node.y).toBeCloseTo(4);
  frames(6);
  // In each frame the first part sets y anew, so additions don't pile up: 10 + 1 * 100.
  expect(node.y).toBe(110);
  expect(tweens.count).toBe(0);
});

test("repeat runs the last step again, union makes one of all, and an endless one runs until it is stopped", () => {
  const target = { a: 0, b: 0 };
  // Only the last step is repeated: one frame for `a`, then three for `b`.
  tween(target).by(0.1, { a: 1 }).by(0.1, { b: 1 }).repeat(3).start();
  frames(4);
  expect(target).toEqual({ a: 1, b: 3 });
  expect(tweens.count).toBe(0);

  let rounds = 0;
  tween(target)
    .to(0.1, { a: 5 })
    .to(0.1, { a: 0 })
    .call(() => rounds++)
    .union()
    .repeatForever()
    .start();
  tween(target)
    .call(() => rounds++)
    .repeatForever()
    .start();
  // A round takes 0.2 seconds, so 0.5 holds two calls and stops near 5 in the third round; the
  // tween that takes no time calls once a frame, which makes 3.
  frames(1, 0.5);
  expect(rounds).toBe(3);
  expect(target.a).toBeCloseTo(5);
  expect(tweens.count).toBe(2);
  stopAllByTarget(target);
  frames(1);
  expect([rounds, tweens.count]).toEqual([3, 0]);
});

test("a callback may stop its own tween or start it again", () => {
  const target = { x: 0 };
  const ended = tween(target)
    .to(0.1, { x: 1 })
    .call(() => ended.stop())
    .to(0.1, { x: 9 })
    .start();
  frames(3);
  expect([target.x, tweens.count]).toEqual([1, 0]);

  let rounds = 0;
  // Each start measures `by` from the present x and waits for the next frame: 1 + 3 rounds = 4.
  const again = tween(target)
    .by(0.1, { x: 1 })
    .call(() => ++rounds < 3 && again.start())
    .start();
  frames(5);
  expect([target.x, rounds, tweens.count]).toEqual([4, 3, 0]);
});
