/*
 * Tests the animation component by stepping the director by hand, so that each expected value
 * follows from the time that has passed. Most tests build their clips directly from data through a
 * shared helper; the last one goes through the asset manager with a source in memory, from bundle
 * to running prefab. Events are gathered as strings, which checks their order as well as their
 * number.
 */
import { beforeEach, expect, test } from "vitest";
import { animations } from "../../../sandbox/animations/index.ts";
import { assetManager, type Bundle } from "../assets/AssetManager.ts";
import { MemorySource } from "../assets/MemorySource.ts";
import { instantiate, Prefab } from "../assets/Prefab.ts";
import { Color } from "../base/Color.ts";
import { director } from "../core/Director.ts";
import { Node } from "../core/Node.ts";
import { Sprite } from "../draw/Sprite.ts";
import { UIOpacity } from "../draw/UIOpacity.ts";
import { Animation } from "./Animation.ts";
import { AnimationClip, type ClipData } from "./AnimationClip.ts";

beforeEach(() => director.reset());

/**
 * The listener for the end is added here, before any that a test adds, so its entry comes first in
 * the list.
 */
function stage(...clips: ClipData[]): { node: Node; animation: Animation; heard: string[] } {
  const node = new Node();
  director.scene.addChild(node);
  const animation = node.addComponent(Animation);
  animation.clips = clips.map((data) => new AnimationClip(`anim/${data.name}`, data));
  const heard: string[] = [];
  animation.on("finished", (state?: { name: string }) => heard.push(`finished ${state?.name}`));
  return { node, animation, heard };
}

test("a clip moves nodes and components, ends on its last keys and tells its end", () => {
  const { node, animation, heard } = stage({ ...animations["common/anim/toast"]!, name: "toast" });
  const content = new Node("content");
  content.x = 5;
  node.addChild(content);
  const opacity = node.addComponent(UIOpacity);
  animation.once("finished", () => heard.push("once"));
  animation.play("toast");
  // Playing samples at once, without a step. The keys leave x out, so it keeps the 5 that the node
  // had when the clip started.
  expect([content.x, content.y, opacity.opacity]).toEqual([5, -24, 0]);
  director.step(0.09);
  expect(content.y).toBeCloseTo(-6);
  director.step(1);
  expect([content.y, opacity.opacity, animation.getState("toast")?.isPlaying]).toEqual([0, 255, true]);
  director.step(1);
  expect([opacity.opacity, animation.getState("toast")?.isPlaying]).toEqual([0, false]);
  // The same state starts again from 0, and one step of 3 seconds passes its end. The listener
  // added with once is gone by then, so only the lasting one is heard.
  animation.play("toast");
  director.step(3);
  expect(heard).toEqual(["finished toast", "once", "finished toast"]);
});

test("a looping clip keeps its rhythm, tells its events each round and never finishes", () => {
  const { node, animation, heard } = stage({
    name: "spin",
    duration: 1,
    loop: true,
    speed: 2,
    tracks: [
      {
        property: "angle",
        keys: [
          [0, 0],
          [1, 100],
        ],
      },
    ],
    events: [
      [0, "turn"],
      [0.5, "half", 7],
    ],
  });
  animation.on("turn", () => heard.push("turn"));
  animation.on("half", (value: number) => heard.push(`half ${value}`));
  animation.play("spin");
  // Six steps of 0.1 at speed 2 make 1.2 seconds of the clip: one round and 0.2 of the next, which
  // gives angle 20. The event at 0 is told in the first step and again when the round closes.
  for (let i = 0; i < 6; i++) director.step(0.1);
  expect(node.angle).toBeCloseTo(20);
  expect(heard).toEqual(["turn", "half 7", "turn"]);
});

test("whoever waits for the end of a missing clip isn't left waiting", () => {
  const { animation } = stage();
  let over = 0;
  animation.once("finished", () => over++);
  // Without clips or a default, the end is only scheduled, so it takes a step to arrive.
  animation.play();
  director.step(0.1);
  expect(over).toBe(1);
});

test("a prefab's default clip loads with its pictures and plays on load", () => {
  assetManager.reset();
  // The source is set after the reset, which clears it.
  const source = new MemorySource();
  assetManager.source = source;
  const picture = { kind: "picture", picture: { width: 9, height: 9 } } as const;
  const clip: ClipData = {
    duration: 1,
    tracks: [
      {
        component: "Sprite",
        property: "spriteFrame",
        keys: [
          [0, { asset: "a/spriteFrame" }],
          [0.5, { asset: "b/spriteFrame" }],
        ],
      },
      {
        component: "Sprite",
        property: "color",
        keys: [
          [0, { color: "#000000" }],
          [1, { color: "#646464" }],
        ],
      },
    ],
  };
  const components = [{ type: "Sprite" }, { type: "Animation", playOnLoad: true, defaultClip: { asset: "flash" } }];
  source.entries.set("resources/a", picture).set("resources/b", picture);
  source.entries.set("resources/flash", { kind: "animation", json: clip });
  source.entries.set("resources/window", { kind: "prefab", json: { name: "window", components } });
  let prefab: Prefab | undefined;
  const load = (bundle: Bundle): void => bundle.load("window", Prefab, (_error, asset) => (prefab = asset));
  assetManager.loadBundle("resources", undefined, (_error, bundle) => load(bundle!));
  // The first step delivers the bundle, whose answer asks for the prefab; what is asked during a
  // delivery is answered no earlier than the next step.
  director.step(0);
  director.step(0);
  const node = instantiate(prefab!);
  director.scene.addChild(node);
  const sprite = node.getComponent(Sprite)!;
  expect(sprite.spriteFrame?.path).toBe("a/spriteFrame");
  // A key counts from its exact time, so at 0.5 the second picture is already shown. The colour is
  // halfway from 0 to 100 (hex 64), which is 50.
  director.step(0.5);
  expect([sprite.spriteFrame?.path, sprite.color]).toEqual(["b/spriteFrame", new Color(50, 50, 50)]);
});
