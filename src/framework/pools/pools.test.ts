/*
 * Exercises the node pool through its singleton, on a staged scene and asset store that hold one
 * prefab at the start of each test. The tests move time by hand: pass lets requests come in, and
 * frame also runs the pool's update, after which a returned node may be handed out again. They
 * follow nodes through taking, return and reuse, then through the child requests of a window.
 */
import { beforeEach, expect, test } from "vitest";
import { pass, type Stage, startFramework } from "../../../sandbox/testkit/framework.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { UIController } from "../mvc/UIController.ts";
import { recycleMode, VPoolManager } from "./VPoolManager.ts";

const CELL = "uiprefab/Cell";
let stage: Stage;
let pools: VPoolManager;
const frame = (): void => {
  pass(stage);
  pools.update(0);
};
const take = async (path = CELL, parent?: Node): Promise<Node | null> => {
  const node = pools.getAsync(path, parent);
  pass(stage);
  return node;
};

beforeEach(() => {
  stage = startFramework();
  stage.assets.entries.set(`resources/${CELL}`, { kind: "prefab", json: { name: "Cell" } });
  pools = VPoolManager.instance;
});

test("a node is reused from the frame after its return on, as new", async () => {
  const parent = new Node("parent");
  director.scene.addChild(parent);
  const node = (await take(CELL, parent))!;
  node.setPosition(5, 6);
  node.setScale(2);
  node.angle = 30;
  pools.put(node);
  // The second return in the same frame must not store the node twice, or the last take of this
  // test would hand out a node that is in use.
  pools.put(node);
  expect([node.parent, await take()]).not.toContain(node);
  frame();
  const again = (await take(CELL, parent))!;
  expect(again).toBe(node);
  expect([again.active, again.position, again.scale, again.angle]).toEqual([
    true,
    { x: 0, y: 0, z: 0 },
    { x: 1, y: 1, z: 1 },
    0,
  ]);
  expect(await take(CELL, parent)).not.toBe(node);
});

test("what was destroyed meanwhile never comes back, and strangers are destroyed", async () => {
  const [given, idle] = [(await take())!, (await take())!];
  // The second round returns a node that already lies idle; that must neither destroy it nor count
  // it as a stranger.
  for (let i = 0; i < 2; i++) {
    pools.put(idle);
    frame();
  }
  expect(idle.isValid).toBe(true);
  idle.destroy();
  // One node dies while it lies idle, the other between its return and the next update; neither
  // may be handed out.
  pools.put(given);
  given.destroy();
  frame();
  const next = (await take())!;
  expect([next.isValid, next === idle, next === given]).toEqual([true, false, false]);
  const stranger = new Node("stranger");
  pools.put(stranger);
  frame();
  // Of the three nodes taken here, only next is still out.
  expect([stranger.isValid, pools.handedOut]).toEqual([false, [CELL]]);
});

test("a node whose picture was lost on the way isn't used again", async () => {
  const json = { name: "Cell", components: [{ type: "Sprite", spriteFrame: { asset: "icon/spriteFrame" } }] };
  stage.assets.entries.set(`resources/${CELL}`, { kind: "prefab", json });
  // A busy server's excuse.
  stage.assets.entries.set("resources/icon", { kind: "bytes", bytes: Uint8Array.of(0) });
  // The icon is no picture yet, so this node comes without one; reusing it would keep the gap
  // after the icon has become loadable.
  const node = (await take())!;
  pools.put(node);
  frame();
  stage.assets.entries.set("resources/icon", { kind: "picture", picture: { width: 9, height: 9 } });
  const next = (await take())!;
  expect([next === node, next.getComponent(Sprite)?.spriteFrame?.rect.width]).toEqual([false, 9]);
});

test("what is given back as a node and as a child window in one frame is kept, not destroyed", async () => {
  const node = (await take())!;
  pools.putUI(node.addComponent(UIController));
  pools.put(node);
  frame();
  expect([await take(), node.isValid]).toEqual([node, true]);
});

test("no path and a missing prefab give nothing", async () => {
  expect([await take(""), await take("uiprefab/Missing")]).toEqual([null, null]);
});

test.each([
  [150, recycleMode.high, 98],
  [10, recycleMode.mid, 8],
  [10, recycleMode.low, 0],
])("a trim of %i idle nodes in mode %i leaves %i", async (count, mode, left) => {
  pools.Setup();
  pools.setPoolFast(CELL, mode);
  const cached = pools.cacheAsync(CELL, count);
  pass(stage);
  await cached;
  pass(stage, 10.1);
  // Idle nodes hang under this scene node, so its child count is what the trim left, such as 98 of
  // 150 in mode high.
  const root = director.scene.getChildByName("VPoolManager")!;
  expect(root.children.length).toBe(left);
});

test("a child that comes after its parent's disposal goes back", () => {
  const owner = new Node("owner");
  director.scene.addChild(owner);
  const parent = owner.addComponent(UIController);
  parent.Setup();
  parent.AddCacheChildUI(UIController, "Cell", owner);
  parent.Dispose();
  pass(stage);
  frame();
  expect([owner.children, pools.handedOut]).toEqual([[], []]);
});

test("cells of a window are shown, then set up, and go back with it", async () => {
  const calls: string[] = [];
  class CellController extends UIController {
    override Setup(): void {
      super.Setup();
      calls.push("setup");
    }
    override OnStartShow(): void {
      calls.push("show");
    }
    override OnDispose(): void {
      super.OnDispose();
      calls.push("dispose");
    }
  }
  const owner = new Node("window");
  director.scene.addChild(owner);
  const window = owner.addComponent(UIController);
  window.Setup();
  window.AddCacheChildUI(CellController, "Cell", owner);
  pass(stage);
  const cell = owner.children[0]!;
  expect(calls).toEqual(["show", "setup"]);
  stage.assets.entries.set("resources/uiprefab/Late", { kind: "prefab", json: { name: "Late" } });
  // This cell is still on its way when the window ends, so it must go back without a show, setup
  // or dispose call of its own.
  window.AddCacheChildUI(CellController, "Late", owner);
  window.Dispose();
  window.destroy();
  frame();
  frame();
  // The first two calls were checked above, which leaves the one dispose of the cell that was
  // shown. Its node lives on without the controller, so the next use doesn't inherit it.
  expect([calls.slice(2), cell.getComponent(CellController), cell.isValid]).toEqual([["dispose"], null, true]);
  expect([owner.children, pools.handedOut]).toEqual([[], []]);
});
