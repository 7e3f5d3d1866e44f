/*
 * Checks that pooled figure nodes carry nothing from one use into the next. Two skeleton assets
 * are staged: mount loads normally, while loads of hero are held back in a list until a test
 * releases them, which lets a figure arrive after its node has been returned and taken again.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { pass, type Stage, startFramework } from "../../../sandbox/testkit/framework.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { Skeleton } from "../../engine/skeleton/Skeleton.ts";
import { GameManager } from "../start/GameManager.ts";
import { UISpineManager } from "./UISpineManager.ts";

const spines = UISpineManager.instance;
let stage: Stage;
let late: (() => void)[];
let parent: Node;

beforeEach(() => {
  stage = startFramework();
  late = [];
  GameManager.instance.setup();
  parent = new Node();
  director.scene.addChild(parent);
  const { entries } = stage.assets;
  entries.set("resources/prefab/UISpineNode", {
    kind: "prefab",
    json: { name: "UISpineNode", components: [{ type: "Skeleton" }] },
  });
  const bones = [{ name: "root" }];
  const clips = { idle: { duration: 1 } };
  for (const path of ["hero", "mount"]) {
    entries.set(`resources/${path}`, { kind: "skeleton", json: { bones, slots: [], skins: {}, clips } });
  }
  const load = stage.assets.load.bind(stage.assets);
  stage.assets.load = (bundle, path, done) => {
    if (path === "hero") late.push(() => load(bundle, path, done));
    else load(bundle, path, done);
  };
});

/**
 * Relies on one pass being enough to deliver the node, since the first call of onNode is read
 * right after it. The figure itself may still be missing then.
 */
function figureAt(path: string, recycleSeconds?: number): Skeleton {
  const onNode = vi.fn<(node: Node) => void>();
  spines.loadSpine(path, parent, "idle", true, true, 2, onNode, recycleSeconds);
  pass(stage);
  return onNode.mock.calls[0]![0].getComponent(Skeleton)!;
}

test("a figure is shown in its size, mirrored, and returns by itself", () => {
  const figure = figureAt("mount", 1);
  pass(stage, 0.1);
  expect([figure.skeletonData?.path, figure.getCurrent(0)?.clip.name, figure.node.scale.x]).toEqual([
    "mount",
    "idle",
    -2,
  ]);
  pass(stage, 1);
  expect([figure.skeletonData, parent.children.length]).toEqual([null, 0]);
});

test("neither the figure nor the countdown of an earlier use reaches a node that is used again", () => {
  const first = figureAt("hero", 1);
  spines.put(first.node);
  pass(stage, 0.1);
  const second = figureAt("mount");
  // Without the same node the checks below would prove nothing.
  expect(second).toBe(first);
  late[0]!();
  // Goes past the 1 second countdown of the first use, which must not take the node from its
  // parent.
  pass(stage, 1.5);
  expect([second.skeletonData?.path, parent.children.length]).toEqual(["mount", 1]);
});
