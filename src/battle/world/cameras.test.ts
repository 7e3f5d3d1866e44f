/*
 * Checks the cameras that draw the battle into a page's sprites, and the directors' camera with
 * its shakes. Before each test a new stage gets both camera prefabs and a design size of 720 by
 * 1280. A login then sets the cameras up, and a page announced by an event gives them the sprites
 * to draw into. The battle's camera manager is one instance for all the tests, so each of them
 * ends with its disposal.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { prefabs } from "../../../sandbox/prefabs/vocabulary/index.ts";
import "../../../sandbox/features/battle/prefabs/cameras.ts";
import { held, live, pass, type Stage, startFramework } from "../../../sandbox/testkit/framework.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { view } from "../../engine/core/view.ts";
import { Graphics } from "../../engine/draw/Graphics.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { LayerUtil } from "../../framework/layers/LayerUtil.ts";
import { CameraUtil } from "../../framework/nodes/CameraUtil.ts";
import { GameTimeManager } from "../../framework/start/GameTimeManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { CameraEnum } from "./BaseCamera.ts";
import { type BattleCanvas, BCameraMgr } from "./BCameraMgr.ts";
import { CameraManager } from "./CameraManager.ts";

const PATH = "prefab/CameraRoot";
const cameras = BCameraMgr.instance;
let stage: Stage;

function add(parent: Node = director.scene): Node {
  const node = new Node();
  parent.addChild(node);
  return node;
}

/**
 * The stage's time runs beside the setup, so that a setup that waits for frames can finish.
 */
async function logIn(): Promise<void> {
  await Promise.all([CameraManager.instance.SetupAsync(), live(stage, 0.1)]);
}

function showPage(): BattleCanvas {
  const canvas = { mapSp: add().addComponent(Sprite), soliderSp: add().addComponent(Sprite) };
  // The pictures take this size, and the expected numbers in the tests below rest on it.
  for (const { node } of Object.values(canvas)) node.transform!.setSize(720, 450);
  vemo.message.dispatchEvent(BattleEvent.Battle_Canvas_Changed, canvas);
  return canvas;
}

beforeEach(() => {
  stage = startFramework();
  for (const path of [PATH, "prefab/GameCamera"])
    stage.assets.entries.set(`resources/${path}`, { kind: "prefab", json: prefabs.get(path)!.data });
  vemo.game = new GameTimeManager(add());
  view.setDesignSize(720, 1280);
});
afterEach(() => cameras.Dispose());

test("each camera draws its layer into its sprite, and a new page takes the picture from the old one", async () => {
  await logIn();
  const ground = add(vemo.game.root).addComponent(Graphics);
  ground.node.layer = LayerUtil.MAP.mask;
  ground.rect(0, 0, 9, 9);
  ground.fill();
  const first = showPage();
  // Kept from here, because the old sprite has lost its frame by the time the release is checked.
  const { texture } = first.mapSp.spriteFrame!;
  // The same event may bring a node instead of a canvas. Both pictures must still be drawn in the
  // next frame.
  vemo.message.dispatchEvent(BattleEvent.Battle_Canvas_Changed, first.mapSp.node);
  pass(stage);
  expect(director.commands).toMatchObject([
    { picture: { width: 720, height: 450, commands: [{ kind: "shape" }] } },
    { picture: { commands: [] } },
  ]);
  const second = showPage();
  expect([first.mapSp.spriteFrame, texture.picture]).toMatchObject([null, { released: true }]);
  expect(second.mapSp.spriteFrame!.texture).toBe(cameras.GetMapCamera()!.Camera.targetTexture);
});

test("heights follow the screen's height", async () => {
  view.setDesignSize(720, 1600);
  await logIn();
  cameras.SetorthoHeight(600, CameraEnum.Solider);
  // The screen is 1600 / 1280 = 1.25 times the usual height, so 600 becomes 750, and the map
  // camera's 562.5 stands for 450.
  expect([cameras.GetMapCamera(), cameras.GetSoliderCamera()].map((each) => each!.Camera.orthoHeight)).toEqual([
    562.5, 750,
  ]);
});

test("a shake isn't started twice, and leaves what the map has moved meanwhile", async () => {
  await logIn();
  const root = cameras.Root!;
  cameras.Shake();
  cameras.Shake();
  pass(stage, 0.04);
  expect(root.y).toBeCloseTo(4);
  // Moves the root by 100 while the shake still holds y at about 4. At its end the shake may take
  // back only its own offset: x stays at 100 and y returns to 0, where restoring the starting
  // place would lose the move.
  cameras.SetRootPos(root.x + 100, root.y, 0);
  pass(stage, 0.2);
  expect([root.x, root.y]).toEqual([expect.closeTo(100), expect.closeTo(0)]);
});

test("logins share one root and one listener, and a logout in mid-shake leaves nothing", async () => {
  const before = held();
  // Two setups that overlap, then one that comes after them: neither case may add a second root or
  // listener.
  await Promise.all([logIn(), logIn()]);
  await logIn();
  // The maps' root, and the directors' camera.
  expect([vemo.game.root.children.length, held().length]).toEqual([2, before.length + 1]);
  cameras.Shake();
  pass(stage);
  cameras.Dispose();
  expect([held(), cameras.Root!.x, cameras.GetMapCamera()]).toEqual([before, 0, undefined]);
});

test.each(["Shake0", "Shake1", "Shake2"] as const)("the directors' camera is back in place after %s", async (shake) => {
  await logIn();
  const controller = CameraManager.instance.gameCamera!;
  // Adding 0 turns the -0 that rounding a small negative number gives into 0, which toEqual would
  // otherwise tell apart.
  const pose = () =>
    [controller.node.x, controller.node.y, controller.camera.orthoHeight].map((n) => Math.round(n) + 0);
  const before = pose();
  controller[shake]();
  await live(stage, 0.06);
  expect(pose()).not.toEqual(before);
  await live(stage, 0.5);
  expect(pose()).toEqual(before);
});

test("without the prefab the login goes on", async () => {
  stage.assets.entries.set(`resources/${PATH}`, { kind: "prefab", json: null });
  const logged = vi.spyOn(vemo.log, "logBattleError").mockImplementation(() => {});
  await logIn();
  cameras.Shake();
  expect([logged.mock.calls.length, showPage().mapSp.spriteFrame]).toEqual([1, null]);
  logged.mockRestore();
});

test("a reward starts its flight over the place where it dropped", async () => {
  await logIn();
  const { node } = showPage().mapSp;
  const camera = cameras.GetMapCamera()!.Camera;
  const screen = add();
  node.setPosition(360, 900);
  screen.setPosition(360, 640);
  cameras.SetRootPos(5000, 0, 0);
  // The camera shows a height of 2 * 450 in a sprite 450 high, so distances are halved. The point
  // lies 100 right of the root and 40 below it, which gives x = 50 and y = 900 - 640 - 20 = 240.
  expect(camera.convertToUINodeWithTexture({ x: 5100, y: -40 }, screen, node)).toEqual({ x: 50, y: 240, z: 0 });
  const sees = (x: number, z: number): boolean => CameraUtil.isInView(camera, { x, y: 0, z });
  // Half the view is 720 wide, so it ends at 5720, between the first two points. The third is in
  // the middle but out of the depth that is seen.
  expect([sees(5700, 0), sees(5740, 0), sees(5000, 2000)]).toEqual([true, false, false]);
  expect(camera.screenPointToRayWithTexture(0, 1280).origin).toEqual({ x: 4280, y: -450, z: 1000 });
});
