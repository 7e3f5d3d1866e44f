/*
 * Drives the one shared collision world through real nodes and components: a test places objects,
 * runs `update`, then reads bounds, velocities or the number of `onTrigger` calls. Positions are
 * written to the nodes, and the bodies pick them up at the next rebuild. Pairs are swept only
 * while the world holds an agent, so `place` makes agents unless told otherwise.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Node } from "../../../engine/core/Node.ts";
import { cCollider } from "./cCollider.ts";
import { cObject } from "./cObject.ts";
import { cBox, cCapsule, type cShape, cSphere } from "./cShape.ts";
import { PhysicsGroup } from "./PhysicsGroup.ts";

const world = cCollider.inst;
const origin = { x: 0, y: 0 };
const box = (width = 20, height = width): cShape => new cBox(origin, { x: width, y: height });
const ball = (): cShape => new cSphere(origin, 10);

function place(
  shape: cShape,
  x: number,
  y = 0,
  { group = PhysicsGroup.BTEAM, agent = true, priority = 0, speed = 80 } = {},
): cObject {
  const object = new Node().addComponent(cObject);
  // Half the width is the agent's radius: two boxes of 20 want their centres 20 apart.
  object.setupCollision(shape, group, agent, shape.size.x / 2, speed, priority);
  object.node.setPosition(x, y);
  return object;
}

function turned(object: cObject, angle: number): cObject {
  object.node.angle = angle;
  return object;
}

// Objects enter the singleton by themselves, so leftovers of one test would meet those of the
// next.
beforeEach(() => world.clear());
afterEach(() => void vi.restoreAllMocks());

test("a body follows its node, mirrored and turned, and a reused one never lies where its last owner fell", () => {
  const unit = place(new cBox({ x: 10, y: 0 }, { x: 40, y: 20 }), 100, 5, { agent: false });
  const body = unit.body!;
  unit.node.setScale(-2, 1);
  world.update(0);
  // Mirrored and doubled, the centre's offset of 10 becomes −20: 100 − 20 = 80. Half of 2 × 40 is
  // 40.
  expect([body.getCenter().x, body.getHalfSize().x]).toEqual([80, 40]);
  turned(unit, 90).node.x = 0;
  world.update(0);
  // The quarter turn lays the −20 along y: 5 − 20 = −15, and 40 either way gives −55 to 25.
  expect([...body.aabb].map(Math.round)).toEqual([-10, -55, 0, 10, 25, 0]);

  unit.remove();
  world.update(0);
  expect(world.bodys).toEqual([]);
  // Its centre is asked for before any update, so the body has to catch up with its new node by
  // itself.
  const next = place(box(), -300);
  expect([next.body, next.body!.getCenter().x]).toEqual([body, -300]);
});

test("a removal can be taken back until the rebuild", () => {
  const unit = place(box(), 0);
  // `unit.remove()` would also let go of the body, and `insert` would have nothing to put back.
  world.remove(unit.body);
  unit.insert();
  world.update(0);
  expect(world.bodys).toEqual([unit.body]);
});

// Builders are functions so that they run after the world is cleared. The box at 900 makes x the
// sorting axis, which leaves the touch in y to the inclusive check. At the corner (10, 10), a ball
// at 18 is off by 8² + 8² = 128, more than 10² = 100; at 17 it is 98.
test.each<[string, () => unknown, number]>([
  ["boxes that only touch along the sorting axis", () => [place(box(), 0), place(box(), 20)], 0],
  ["boxes that only touch across it", () => [place(box(), 0), place(box(), 5, 20), place(box(), 900)], 1],
  ["a ball off a box's corner", () => [place(ball(), 18, 18), place(box(), 0)], 0],
  ["a ball on a box's corner", () => [place(ball(), 17, 17), place(box(), 0)], 1],
  ["a ball beside a turned plank", () => [place(ball(), 20, -20), turned(place(box(100, 4), 0), 45)], 0],
  ["a ball on a turned plank", () => [place(ball(), 20, 20), turned(place(box(100, 4), 0), 45)], 1],
  ["two planks side by side", () => [0, 10].map((x) => turned(place(box(100, 4), x), 45)), 0],
  ["two planks across each other", () => [45, -45].map((angle) => turned(place(box(100, 4), angle / 9), angle)), 1],
  ["balls whose bounds alone overlap", () => [place(ball(), 0), place(ball(), 15, 15)], 0],
  ["a capsule, by its bounds", () => [place(ball(), 0), place(new cCapsule(origin, 10, 10), 15, 15)], 1],
  ["groups that don't meet", () => [place(box(), 0), place(box(), 5, 0, { group: PhysicsGroup.BBULLET })], 0],
  ["a world without agents", () => [0, 5].map((x) => place(box(), x, 0, { agent: false })), 0],
])("%s", (_name, build, contacts) => {
  const onTrigger = vi.spyOn(world, "onTrigger");
  build();
  world.update(0);
  expect(onTrigger).toHaveBeenCalledTimes(contacts);
});

test("the sweep finds the pairs that comparing all with all finds, while a crowd drifts from a row to a column", () => {
  const onTrigger = vi.spyOn(world, "onTrigger");
  const crowd = Array.from({ length: 40 }, () => place(box(30), 0));
  const axes = new Set<number>();
  for (let frame = 0; frame <= 10; frame++) {
    for (const [i, { node }] of crowd.entries()) {
      node.setPosition(Math.sin(i * 7.3) * (320 - 30 * frame), Math.cos(i * 3.1) * (20 + 30 * frame));
    }
    // The spy adds up calls over frames, while the count below is for one.
    onTrigger.mockClear();
    world.update(0);
    axes.add(world.axis & 3);
    const near = crowd.flatMap(({ node: a }, i) =>
      crowd.slice(i + 1).filter(({ node: b }) => Math.abs(a.x - b.x) < 30 && Math.abs(a.y - b.y) < 30),
    );
    expect(onTrigger).toHaveBeenCalledTimes(near.length);
  }
  // Both ways of sorting have run: in full when the axis turns, by insertion while it stays.
  expect([...axes]).toEqual([0, 1]);
});

// The radii add up to 20 and the centres are 18 apart. Closing the gap of 2 within 0.05 s takes a
// speed of 40, and each agent that gives way takes half: 20.
test.each([
  ["equals share the way out", 0, 80, [-20, 20]],
  ["the lower one gives way", 1.3, 80, [-20, 0]],
  ["who can't move stands", 0, 0, [-20, 0]],
])("of two agents that overlap, %s", (_name, priority, speed, expected) => {
  const pair = [place(box(), 0), place(box(), 18, 0, { priority, speed })];
  world.update(0);
  // Adding 0 turns −0 into 0, which `toEqual` tells apart.
  expect(pair.map(({ velocity }) => Math.round(velocity.x) + 0)).toEqual(expected);
});

test("who walks at an obstacle passes beside it", () => {
  const walker = place(box(), 0, 0);
  place(box(), 19, 12, { priority: 2, speed: 0 });
  // The wish that steers a frame is the velocity noted in the one before, so the first frame still
  // wishes to stand. The solved velocity overwrites the walker's, hence the fresh 60 each time.
  for (let frame = 0; frame < 2; frame++) {
    Object.assign(walker.velocity, { x: 60, y: 0 });
    world.update(0);
  }
  expect(walker.velocity.x).toBeGreaterThan(30);
  expect(walker.velocity.y).toBeLessThan(-5);
});

test("a crowd on one spot spreads out, nobody faster than allowed", () => {
  const crowd = Array.from({ length: 12 }, (_, i) => place(box(), (i % 4) * 2, i < 2 ? 0 : i));
  crowd.push(place(box(), 0, 0));
  const gaps = (): number[] =>
    crowd.flatMap(({ node: a }, i) => crowd.slice(i + 1).map(({ node: b }) => Math.hypot(a.x - b.x, a.y - b.y)));
  for (let frame = 0; frame < 120; frame++) {
    world.update(0);
    // The world only sets velocities; moving the nodes is left to the owner, here at 60 frames a
    // second.
    for (const { node, velocity } of crowd) {
      expect(Math.hypot(velocity.x, velocity.y)).toBeLessThanOrEqual(80.001);
      node.setPosition(node.x + velocity.x / 60, node.y + velocity.y / 60);
    }
  }
  expect(gaps().filter((gap) => gap < 15).length).toBeLessThanOrEqual(1);
});
