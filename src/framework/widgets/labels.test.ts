/*
 * Checks what labels, a rounded mask and a badge show after time has passed or a setting has
 * changed. Each test gets an empty scene with one new node, adds its component there and moves
 * time on with director.step. Results are read from the component or from the director's draw
 * commands.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { UITransform } from "../../engine/core/UITransform.ts";
import { Mask } from "../../engine/draw/Mask.ts";
import { Badge, Position } from "./Badge.ts";
import { LabelChange } from "./LabelChange.ts";
import { LabelTime } from "./LabelTime.ts";
import { RoundRectMask } from "./RoundRectMask.ts";

let node: Node;
beforeEach(() => {
  director.reset();
  node = new Node();
  director.scene.addChild(node);
});

test("a number rolls in whole steps to its target and says so once", () => {
  const label = node.addComponent(LabelChange);
  const done = vi.fn();
  label.symbol = "$";
  label.isInteger = true;
  label.changeTo(1, 100, done);
  // Twelve steps of 0.13 make 1.56 seconds, well past the roll of one second, so a second call of
  // done would show.
  const shown = Array.from({ length: 12 }, () => {
    director.step(0.13);
    return label.string;
  });
  expect(shown.slice(0, 2)).toEqual(["13$", "26$"]);
  expect([shown.at(-1), done.mock.calls.length]).toEqual(["100$", 1]);
  // A change by 0 still reports its end, here at the first step.
  label.changeBy(0.5, 0, done);
  director.step(0.1);
  expect([label.num, done.mock.calls.length]).toEqual([100, 2]);
  label.changeTo(0, 7, done);
  label.changeTo(5, 7, done);
  label.stop(false);
  label.stop();
  // The two rolls and two stops together add just one call of done.
  expect([label.num, done.mock.calls.length]).toEqual([7, 3]);
  // The callback starts another roll from within the end of this one; 8 has to stand until the
  // next step.
  label.changeTo(0.1, 8, () => label.changeTo(1, 20));
  director.step(0.1);
  expect(label.num).toBe(8);
});

// A day has 86400 seconds, so 183600 is 2 days and 10800 seconds, or 3 hours. Hours of 0 are left
// out after a day, and the word day follows the number whatever the format says. With dateDisable
// days count as hours: 360000 / 3600 = 100.
test.each<[number, Partial<LabelTime>, string]>([
  [90061, {}, "1 day"],
  [3661, {}, "01:01:01"],
  [90061, { dateDisable: true }, "25:01:01"],
  [360000, { dateDisable: true }, "100:00:00"],
  [86400, { dayFormat: "{0} day {1} h" }, "1 day"],
  [183600, { dayFormat: "{0} day {1} h" }, "2 days 3 h"],
  [90000, { dayFormat: "{0} days {1} h" }, "1 day 1 h"],
  [0, {}, "00:00:00"],
  [0, { zeroize: false }, "0:0:0"],
])("%d seconds with %o read %s", (seconds, settings, text) => {
  const label = Object.assign(node.addComponent(LabelTime), settings);
  label.setTime(seconds);
  expect(label.string).toBe(text);
});

test("a countdown ticks each second, and ends once", () => {
  const label = node.addComponent(LabelTime);
  const [onSecond, onComplete] = [vi.fn(), vi.fn()];
  Object.assign(label, { onSecond, onComplete });
  label.setTime(2.4);
  // Runs for 5 seconds, past the end at 2.4, to show that nothing more is reported.
  for (let i = 0; i < 50; i++) director.step(0.1);
  expect([onSecond.mock.calls.length, onComplete.mock.calls, label.string]).toEqual([3, [[node]], "00:00:00"]);
});

test("a radius below 1 is a share of the shorter side", () => {
  node.addComponent(UITransform).setSize(200, 60);
  // Has to be there before RoundRectMask, which looks for the mask as it is enabled.
  const mask = node.addComponent(Mask);
  const round = node.addComponent(RoundRectMask);
  expect(mask.radius).toBe(50);
  round.radius = 0.5;
  // Half of the shorter side: 0.5 * 60 = 30.
  expect(mask.radius).toBe(30);
  round.radius = -4;
  expect(mask.radius).toBe(0);
});

test("a badge is a round box with its text in a corner of the node", () => {
  node.addComponent(UITransform).setSize(200, 100);
  const badge = node.placeComponent<Badge>(Badge);
  badge.position = Position.TOP_RIGHT;
  badge.onLoad();
  director.step(0);
  // The corner lies half the width and half the height from the middle.
  expect(badge.badgeNode?.position).toEqual({ x: 100, y: 50, z: 0 });
  expect(director.commands).toMatchObject([
    { kind: "clip", path: [{ width: 30, height: 26, radius: 6 }] },
    { kind: "shape", fillColor: { r: 214, g: 30, b: 30, a: 240 } },
    { kind: "text", pieces: [{ text: "6" }] },
    { kind: "unclip" },
  ]);
  badge.text = "99+";
  director.step(0);
  // An empty object matches any command, so only the text and the number of commands are compared.
  expect(director.commands).toMatchObject([{}, {}, { pieces: [{ text: "99+" }] }, {}]);
});
