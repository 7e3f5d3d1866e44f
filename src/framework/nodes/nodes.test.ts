/*
 * Tests the helpers for nodes together: graying a tree, choosing by gender, vector arithmetic,
 * circling, and the passage between spaces with added animations. Most cases work on bare nodes or
 * plain values. The graying case also steps the director to read its draw commands, and the last
 * one starts the framework, because its clips must be loaded through vemo first.
 */
import { expect, test, vi } from "vitest";
import { pass, startFramework } from "../../../sandbox/testkit/framework.ts";
import { GenderType } from "../../config/openEnums.ts";
import { Animation } from "../../engine/animation/Animation.ts";
import { Color } from "../../engine/base/Color.ts";
import type { Vec3 } from "../../engine/base/math.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { Label } from "../../engine/text/Label.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { vemo } from "../vemo.ts";
import { GameHelper } from "./GameHelper.ts";
import { RotateUtil } from "./RotateUtil.ts";
import { UINodeHelper } from "./UINodeHelper.ts";
import { Vec3Util } from "./Vec3Util.ts";
import { ViewUtil } from "./ViewUtil.ts";

/**
 * Matches a vector part by part with a tolerance, since turns go through sines and square roots.
 */
const close = ({ x, y, z }: Vec3) => ({ x: expect.closeTo(x), y: expect.closeTo(y), z: expect.closeTo(z) });
const v = (x: number, y: number, z = 0): Vec3 => ({ x, y, z });

test("a grayed tree loses its colours and keeps its buttons, unless they are meant too", () => {
  const root = new Node();
  const child = new Node();
  root.addChild(child);
  const [sprite, label, button] = [
    root.addComponent(Sprite),
    child.addComponent(Label),
    child.addComponent(Button),
  ] as const;
  label.string = "9";
  label.color = new Color(255, 0, 0);
  director.scene.addChild(root);
  UINodeHelper.setGray(root, true);
  expect([sprite.grayscale, button.interactable]).toEqual([true, true]);
  // The draw commands are read only after a step, which has to follow the graying.
  director.step(0);
  // Full red turns into 76 in each channel, about 0.3 of 255, though label.color itself was set to
  // red.
  expect(director.commands).toMatchObject([{ pieces: [{ text: "9", style: { color: new Color(76, 76, 76) } }] }]);
  UINodeHelper.setGray(root, true, true);
  expect(button.interactable).toBe(false);
  UINodeHelper.setGray(root, false, true);
  expect([sprite.grayscale, label.grayscale, button.interactable]).toEqual([false, false, true]);
});

test("women take the second look where there is one", () => {
  // Silences the log and records its calls, so the test can tell a regular choice from a fallback.
  const log = vi.spyOn(vemo.log, "logBusiness").mockImplementation(() => {});
  const both = ["man", "woman"];
  const chosen = [GenderType.MAN, GenderType.WOMAN, GenderType.NONE].map((gender) =>
    GameHelper.GetAssetPathByGender(both, gender),
  );
  // NONE counts as a man, and an empty list answers undefined without a log entry.
  expect([chosen, GameHelper.GetAssetPathByGender([], GenderType.MAN)]).toEqual([["man", "woman", "man"], undefined]);
  expect(log).not.toHaveBeenCalled();
  expect(GameHelper.GetAssetPathByGender(["man"], GenderType.WOMAN)).toBe("man");
  expect(log).toHaveBeenCalledWith("GetAssetPathByGender error ! gender[2] paths:man");
  log.mockRestore();
});

test("vectors", () => {
  const [p0, p1, p2, p3] = [v(0, 0), v(0, 1), v(1, 1), v(1, 0)];
  // At 0.5 the two inner curves give (0.25, 0.75) and (0.75, 0.75), whose middle is (0.5, 0.75).
  expect([0, 0.5, 1].map((t) => Vec3Util.bezierThree(t, p0, p1, p2, p3))).toEqual([p0, v(0.5, 0.75), p3]);
  expect(Vec3Util.slerp(v(1, 0), v(0, 2), 0.5)).toEqual(close(v(1.5 * Math.SQRT1_2, 1.5 * Math.SQRT1_2)));
  const angles = [v(1, 1), v(0, 1), v(-1, 1)].map((to) => Math.round(Vec3Util.angle(v(1, 0), to)));
  // The sign follows the dot product: (0, 1) is upright on (1, 0) and gives 0, and (-1, 1) lies
  // 135 degrees away and gives -135.
  expect(angles).toEqual([45, 0, -135]);
  expect(Vec3Util.dirAngle(v(2, 0), v(3, 3))).toBeCloseTo(-45);
});

test("a node circles around another one", () => {
  const [center, moon] = [new Node(), new Node()];
  center.setPosition(10, 10);
  moon.setPosition(30, 10);
  // The axis has length 5 on purpose, as the method must shorten it to 1. The offset (20, 0)
  // becomes (0, 20), which added to the centre gives (10, 30).
  RotateUtil.rotateAroundTarget(center, moon, v(0, 0, 5), Math.PI / 2);
  expect(moon.position).toEqual(close(v(10, 30)));
  expect(moon.angle).toBeCloseTo(90);
  // The arm starts along z as (0, 0, 2), and a quarter turn about the upward axis lays it along x.
  expect(RotateUtil.circularEdgePosition(v(0, 0), 2, 90)).toEqual(close(v(2, 0)));
});

test("places pass from one node's space to another's, and the default clip returns after an added one", () => {
  const stage = startFramework();
  const [a, b] = [new Node("a"), new Node("b c")];
  a.setPosition(100, 0);
  b.setScale(2);
  director.scene.addChild(a);
  a.addChild(b);
  // The point is at (110, 20) in the world; b sits at a's origin with scale 2, so both offsets are
  // halved.
  expect(ViewUtil.calculateASpaceToBSpacePos(a, b, v(10, 20))).toEqual(v(5, 10));
  expect([...ViewUtil.nodeTreeInfoLite(director.scene).keys()]).not.toContain("b c");
  // The g flag does no harm, because search ignores the lastIndex that such a pattern carries from
  // call to call.
  expect(ViewUtil.findNodes(/^b/g, director.scene)).toEqual([b]);

  const clip = (to: number) => ({ duration: 0.1, tracks: [{ property: "x", keys: [[0, to] as const] }] });
  stage.assets.entries.set("resources/idle", { kind: "animation", json: { ...clip(1), loop: true } });
  stage.assets.entries.set("resources/jump", { kind: "animation", json: clip(2) });
  vemo.res.load(["idle", "jump"], () => {});
  // Both clips have to be loaded by now, as addNodeAnimation returns silently when it finds none.
  pass(stage);
  ViewUtil.addNodeAnimation("idle", a, true, true);
  // The default onlyOne doesn't hold this back, since it asks whether jump is playing and not
  // idle.
  ViewUtil.addNodeAnimation("jump", a);
  pass(stage);
  expect(a.x).toBe(2);
  // 0.2 outlasts the jump's 0.1, so its end brings idle back and x returns to 1.
  pass(stage, 0.2);
  expect([a.x, a.getComponent(Animation)?.getState("idle")?.isPlaying]).toEqual([1, true]);
});
