/*
 * Builds small scenes on the shared director, steps it by hand and compares the draw commands that
 * the screen and the cameras end up with. The helpers make nodes, pictures of a telling width and
 * cameras with a texture of their own. Besides the lists themselves, the tests check how little of
 * the tree is walked again after a small change, and the arithmetic between world, texture and
 * sprite.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { SpriteFrame, Texture } from "../assets/Asset.ts";
import { director } from "../core/Director.ts";
import { LAYER_UI_2D, Node } from "../core/Node.ts";
import { UITransform } from "../core/UITransform.ts";
import { Camera } from "./Camera.ts";
import type { DrawCommand } from "./commands.ts";
import { drawCounts } from "./drawCounts.ts";
import { Sprite } from "./Sprite.ts";
import { RenderTexture } from "./Surface.ts";

/**
 * Each is a single bit, because a camera's visibility is a set of bits.
 */
const [MAP, UNITS] = [1, 2];

function add(parent: Node, layer?: number): Node {
  const node = new Node();
  if (layer) node.layer = layer;
  parent.addChild(node);
  return node;
}

/** Pictures are told apart by their widths. */
function picture(parent: Node, width: number, layer?: number): Node {
  const node = add(parent, layer);
  node.addComponent(Sprite).spriteFrame = new SpriteFrame("", new Texture("", { width, height: 1 }));
  return node;
}

function cameraFor(visibility: number): Camera {
  const camera = add(director.scene).addComponent(Camera);
  camera.visibility = visibility;
  // Without a texture the camera would draw nothing and its list would stay empty.
  camera.targetTexture = new RenderTexture(400, 200);
  return camera;
}

/**
 * A faded picture gets a "~". A command of another kind prints as "false", so it can't slip
 * through unnoticed.
 */
const shown = (commands: readonly DrawCommand[]): string =>
  commands.map((each) => each.kind === "picture" && `${each.picture.width}${each.alpha < 1 ? "~" : ""}`).join(" ");

beforeEach(() => director.reset());

test("the screen and each camera draw their own layers, through every kind of change", () => {
  const game = add(director.scene, UNITS);
  const map = picture(game, 1, MAP);
  const unit = picture(game, 2);
  const bullets = add(game, UNITS);
  const window = picture(director.scene, 3);
  const cameras = [cameraFor(MAP), cameraFor(UNITS)];
  // The steps build on each other, so their order matters. Nodes without a layer of their own go
  // with their parent: picture 2 moves from the units to the map, then to the screen.
  const steps: [change: () => unknown, screen: string, map: string, units: string][] = [
    [() => {}, "3", "1", "2"],
    [() => picture(bullets, 4), "3", "1", "2 4"],
    [() => (bullets.siblingIndex = 0), "3", "1", "4 2"],
    [() => (game.localOpacity = 0.5), "3", "1~", "4~ 2~"],
    [() => (bullets.localOpacity = 0), "3", "1~", "2~"],
    [() => (game.localOpacity = bullets.localOpacity = 1), "3", "1", "4 2"],
    [() => (unit.parent = map), "3", "1 2", "4"],
    [() => (unit.parent = window), "3 2", "1", "4"],
    [() => (map.active = false), "3 2", "", "4"],
    [() => (bullets.layer = LAYER_UI_2D), "4 3 2", "", ""],
    [() => (map.active = true), "4 3 2", "1", ""],
    [() => (cameras[0]!.enabled = false), "4 3 2", "", ""],
  ];
  for (const [change, ...lists] of steps) {
    change();
    director.step(0);
    expect([director, ...cameras].map(({ commands }) => shown(commands))).toEqual(lists);
  }
});

test("a bullet that comes, fades and goes makes neither windows nor units plan anew", () => {
  const game = add(director.scene, UNITS);
  const others = [picture(director.scene, 1), picture(add(game, UNITS), 2)];
  const bullets = add(game, UNITS);
  cameraFor(UNITS);
  director.step(0);
  // Set after the first step, so that the first full walk isn't counted.
  const visits = others.map((node) => vi.spyOn(node, "children", "get"));
  const bullet = picture(bullets, 3);
  // The empty change comes first because the new bullet is itself the change for that step.
  for (const change of [() => {}, () => (bullet.localOpacity = 0), () => bullet.destroy()]) {
    change();
    director.step(0);
  }
  expect(visits.map(({ mock }) => mock.calls.length)).toEqual([0, 0]);
  // The scene, the camera's node and five others remain, with pictures 1 and 2.
  expect(drawCounts()).toEqual({ nodes: 7, commands: 2 });
});

test("a point of the world and its point in the sprite lead to each other", () => {
  const camera = cameraFor(MAP);
  camera.orthoHeight = 50;
  camera.node.setPosition(1000, 10);
  const sprite = add(director.scene);
  sprite.addComponent(UITransform).setSize(200, 100);
  // The zoom is 200 / (2 × 50) = 2, so x is 200 + 100 × 2 = 400 and y is 100 + 50 × 2 = 200.
  expect(camera.worldToScreen({ x: 1100, y: 60 })).toEqual({ x: 400, y: 200, z: 0 });
  // On the texture the point is (100, 150); the box is half as large and starts at (-100, -50),
  // which gives (-50, 25).
  expect(camera.worldToSprite({ x: 950, y: 35 }, sprite)).toEqual({ x: -50, y: 25, z: 0 });
  expect(camera.spriteToWorld({ x: -50, y: 25 }, sprite)).toEqual({ x: 950, y: 35, z: 0 });
});
