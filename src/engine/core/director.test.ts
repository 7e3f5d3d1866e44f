/*
 * Drives the shared director by hand and reads from the `steps` log what ran and in which order.
 * `step` runs a frame directly, while `tick` gets a screen's time in milliseconds and leaves it to
 * the director whether a frame runs and is painted. Painting is a `play` that writes to the log.
 * The director outlives a test, so it is reset before each one.
 */
import { beforeEach, expect, test } from "vitest";
import { assetManager } from "../assets/AssetManager.ts";
import { MemorySource } from "../assets/MemorySource.ts";
import { ManualClock, useClock } from "../base/clock.ts";
import { tween } from "../tween/index.ts";
import { Component } from "./Component.ts";
import { DirectorEvent, director } from "./Director.ts";
import { Node } from "./Node.ts";
import { scheduler } from "./Scheduler.ts";

let steps: string[] = [];

class Steps extends Component {
  override update(): void {
    steps.push("update");
  }
  override lateUpdate(): void {
    steps.push("late");
  }
}

beforeEach(() => {
  steps = [];
  director.reset();
});

test("a frame has a fixed order", () => {
  const node = new Node();
  director.scene.addChild(node);
  const component = node.addComponent(Steps);
  assetManager.source = new MemorySource();
  // The calls are registered in another order than they run, so the order expected below must come
  // from the frame itself.
  director.events.once(DirectorEvent.beforeDraw, () => steps.push("before"));
  director.events.once(DirectorEvent.afterDraw, () => steps.push("after"));
  director.target = { play: () => steps.push("draw") };
  tween(node)
    .to(1, { x: 1 }, { onUpdate: () => steps.push("tween") })
    .start();
  component.scheduleOnce(() => steps.push("schedule"));
  assetManager.loadBundle("resources", undefined, () => steps.push("load"));
  director.step(0.1);
  expect(steps.join(" ")).toBe("load schedule tween update late before draw after");
});

test("a fast screen gets no more frames than the frame rate allows, a paused game none", () => {
  const framesAt = (screen: number, rate: number): number => {
    const first = director.frame;
    director.frameRate = rate;
    // A run starts far beyond the one before: 60 counted frames move the next start on by
    // 60,000,000 ms, so their times never mix.
    const start = director.frame * 1e6;
    for (let i = 0; i < screen; i++) director.tick(start + (i * 1000) / screen);
    return director.frame - first;
  };
  // At a rate of 60, all 75 ticks of the third screen become frames; dropping every second one
  // would leave about 37.
  expect([framesAt(60, 60), framesAt(120, 60), framesAt(75, 60), framesAt(60, 30)]).toEqual([60, 60, 75, 30]);
  expect([framesAt(120, 30), framesAt(60, 15), framesAt(60, 1)]).toEqual([30, 15, 1]);
  director.pause();
  expect(framesAt(60, 60)).toBe(0);
  director.resume();
});

test.each([
  [true, 6, 2],
  [true, undefined, 12],
  [false, 6, 12],
])(
  "busy: %s; a back end with the stride %s paints %i of twelve frames, all of which run",
  (busy, busyStride, paintings) => {
    director.target = { ...(busyStride && { busyStride }), play: () => steps.push("paint") };
    director.busy = busy;
    director.frameRate = 60;
    const first = director.frame;
    // Ticks 20 ms apart come more slowly than 60 a second, so all twelve become frames; with a
    // stride of 6, 12 / 6 = 2 of them are painted.
    for (let i = 0; i < 12; i++) director.tick(i * 20);
    expect([director.frame - first, steps.length]).toEqual([12, paintings]);
  },
);

test.each([
  ["frames always take long", 50, 50, 2],
  ["a window makes frames late on a fast machine", 16, 50, 12],
  ["a slow machine only waits for the line", 50, 16, 12],
])("while the player waits for a window and %s, twelve frames have their paintings", (_when, usual, now, paintings) => {
  director.target = { busyStride: 6, play: () => steps.push("paint") };
  let time = 0;
  const pass = (frames: number, pace: number): void => {
    for (let i = 0; i < frames; i++) director.tick((time += pace));
  };
  // Sixty frames set the usual pace before the window opens. Paintings are left out just in the
  // row where both this pace and the later one are slow.
  pass(60, usual);
  steps = [];
  director.opening = true;
  pass(12, now);
  expect(steps).toHaveLength(paintings);
});

test("a window that was tapped for is painted as it first stands, however long that takes", async () => {
  let ready = (): void => {};
  const prepare = (): Promise<void> => new Promise((resolve) => (ready = resolve));
  director.target = { prepare, play: () => steps.push("paint") };
  const rise = (): void => {
    director.opening = false;
    steps.push("rises");
  };
  director.opening = true;
  scheduler.later(rise);
  let time = 0;
  for (let i = 0; i < 3; i++) director.tick((time += 20));
  expect(steps).toEqual(["rises", "paint"]);
  const before = director.time;
  ready();
  // Promise callbacks run after the current code, so they are let through before the next tick.
  await new Promise((resolve) => setTimeout(resolve));
  director.tick((time += 20));
  // The third entry is a second painting, made while the game's time stands still; the tick after
  // it moves on by 20 again.
  expect([steps.length, director.time]).toEqual([3, before]);
  director.tick((time += 20));
  expect(director.time).toBeCloseTo(before + 20);
});

test("what waits for a game that is being built up runs in its order after that was drawn", () => {
  const clock = new ManualClock();
  useClock(clock);
  director.target = { play: () => steps.push("draw") };
  director.onceBuilt(() => steps.push("at once"));
  director.building = true;
  director.onceBuilt(() => steps.push("waited"));
  director.step(0.1);
  clock.advance(10);
  director.building = false;
  // Building is over, but an earlier call still waits, so this one lines up behind it.
  director.onceBuilt(() => steps.push("came later"));
  director.step(0.1);
  // The drawing alone doesn't release the two; the clock has to move on after it.
  expect(steps).toEqual(["at once", "draw", "draw"]);
  clock.advance(10);
  expect(steps.slice(3)).toEqual(["waited", "came later"]);
});
