/*
 * Checks widgets that follow a finger or a moving node: a joystick, a pager with a list inside,
 * and a trail. The tests build their trees from plain boxes, then send touches or set positions
 * and let frames pass. Where a frame falls matters, since the pager hears of touches one frame
 * late and the trail compares its place with that of the frame before.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { pass, type Stage, startFramework } from "../../../sandbox/testkit/framework.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { UITransform } from "../../engine/core/UITransform.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { touches } from "../../engine/input/index.ts";
import { ScrollView } from "../../engine/widgets/ScrollView.ts";
import { GameEvent } from "../events/GameEvent.ts";
import { vemo } from "../vemo.ts";
import { Rocker } from "./Rocker.ts";
import { UITrailComp, UITrailDir } from "./UITrailComp.ts";
import { ViewGroupNesting } from "./ViewGroupNesting.ts";

let stage: Stage;
beforeEach(() => {
  stage = startFramework();
});

function box(width: number, height: number, parent: Node = director.scene): Node {
  const node = new Node();
  node.addComponent(UITransform).setSize(width, height);
  parent.addChild(node);
  return node;
}

test("a joystick reports direction and strength under its own flag, and rests when the finger leaves", () => {
  const field = box(720, 1280);
  // Puts the lower left corner of the field at (0, 0), so that touch positions are world
  // positions.
  field.setPosition(360, 640);
  const base = box(200, 200, field);
  base.setPosition(0, -400);
  const knob = box(60, 60, base);
  const joystick = field.addComponent(Rocker);
  Object.assign(joystick, { rockerBg: base, rocker: knob });
  pass(stage);
  const moved = vi.fn();
  const stopped = vi.fn();
  vemo.message.on(GameEvent.RockerMove, (_event, data) => moved(data));
  vemo.message.on(GameEvent.RockerStop, (_event, data) => stopped(data));
  touches.start(1, 300, 300);
  touches.move(1, 500, 300);
  touches.end(1, 500, 300);
  // Until a flag is set, touches are not reported.
  expect([moved.mock.calls, stopped.mock.calls]).toEqual([[], []]);

  const flag = Rocker.FlagNumber;
  joystick.SetFlag(flag);
  touches.start(1, 300, 300);
  touches.move(1, 500, 300);
  // The base jumps to the finger: 300 - 360 = -60 and 300 - 640 = -340. The knob stops at 80
  // although the finger is 200 away.
  expect([knob.position, base.position]).toEqual([
    { x: 80, y: 0, z: 0 },
    { x: -60, y: -340, z: 0 },
  ]);
  touches.move(1, 300, 260);
  touches.end(1, 300, 260);
  // Strength is the distance out of 80, so 40 downwards gives -0.5. The vertical part is told in
  // z.
  expect(moved.mock.calls).toEqual([
    [{ rockerValue: { x: 1, y: 0, z: 0 }, angle: 0, flag }],
    [{ rockerValue: { x: 0, y: 0, z: -0.5 }, angle: -90, flag }],
  ]);
  // At rest the base is hidden and back in its place, and the next free flag has moved on by one.
  expect([stopped.mock.calls, base.active, base.y, Rocker.FlagNumber]).toEqual([[[{ flag }]], false, -400, flag + 1]);
});

test("a finger on a list moves the pager around it too, a frame later", () => {
  const scrolling = (size: number, parent: Node, horizontal: boolean): ScrollView => {
    const node = box(200, 200, parent);
    const view = node.placeComponent<ScrollView>(ScrollView);
    view.content = box(size, size, node);
    Object.assign(view, { horizontal, vertical: !horizontal });
    return view;
  };
  const root = box(0, 0);
  // Keeps the tree inactive until contents, directions and positions are set.
  root.active = false;
  root.setPosition(100, 100);
  const pager = scrolling(600, root, true);
  pager.node.addComponent(ViewGroupNesting);
  const list = scrolling(500, pager.content!, false);
  // Scrolled to its left end, the content of 600 has its middle 200 to the right of the pager's,
  // so -200 puts the list under the finger.
  list.node.setPosition(-200, 0);
  root.active = true;
  pager.scrollToLeft();
  list.scrollToTop();
  touches.start(1, 100, 100);
  // Lets the start of the touch reach the pager before the moves come.
  pass(stage);
  touches.move(1, 100, 130);
  touches.move(1, 60, 130);
  // The list has moved already, while the pager's copies of the moves still wait for the next
  // update.
  expect([pager.scrollOffset.x, list.scrollOffset.y > 0]).toEqual([0, true]);
  pass(stage);
  expect(pager.scrollOffset.x).toBeGreaterThan(0);
});

test("a trail points along the way and grows while its node moves, and shrinks at rest", () => {
  const star = box(10, 10);
  const streak = box(10, 10, star);
  const trail = star.addComponent(UITrailComp);
  trail.TrailSprite = streak.addComponent(Sprite);
  trail.TrailNode = streak;
  trail.TrailDir = UITrailDir.y;
  trail.MaxLength = 3;
  // Starts without length, so the scale read below comes from movement alone.
  streak.setScale(1, 0);
  // The first frame only notes the place, as there is none before to compare with.
  pass(stage);
  star.setPosition(0, 100);
  pass(stage, 0.02);
  // A way of 100 in 0.02 seconds adds 100 * 0.02 = 2 along y.
  expect([streak.angle, streak.scale.y]).toEqual([90, 2]);
  star.setPosition(100, 100);
  pass(stage, 0.02);
  // Another 2 would make 4, but MaxLength holds it at 3.
  expect([streak.angle, streak.scale.y]).toEqual([0, 3]);
  pass(stage, 0.02);
  // At rest the last way is taken off at the same rate, 3 - 2 = 1, and the angle stays.
  expect([streak.angle, streak.scale.y]).toEqual([0, 1]);
});
