/*
 * Takes the one shared effect manager through request, arrival and return to the pool, on a
 * framework started afresh for each test. `pass` moves time on, so that arrival, end of clip and
 * recycling can be looked at one after the other. The callbacks are mocks, since how often they
 * are called matters too.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { contentOf } from "../../../sandbox/content.ts";
import { pass, type Stage, startFramework } from "../../../sandbox/testkit/framework.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { Skeleton } from "../../engine/skeleton/Skeleton.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import { EffectManager } from "./EffectManager.ts";

const PATH = "effect/ui_eff_reward";
const CLIP = "ui_eff_call01";
const effects = EffectManager.instance;
let stage: Stage;
let parent: Node;

beforeEach(() => {
  stage = startFramework();
  stage.assets.fallback = contentOf;
  GameManager.instance.setup();
  parent = new Node("parent");
  director.scene.addChild(parent);
});

test("an effect is on its way until it moves, tells its end, and goes back by itself", () => {
  const [loaded, complete] = [vi.fn<(node: Node) => void>(), vi.fn<() => void>()];
  effects.loadSpine(PATH, parent, CLIP, 2, false, loaded, 1, complete);
  expect(effects.CheckWaitLoad(PATH, parent)).toBe(true);
  pass(stage, 0.1);
  const skeleton = loaded.mock.calls[0]![0].getComponent(Skeleton)!;
  expect([effects.CheckWaitLoad(PATH, parent), skeleton.getCurrent(0)?.clip.name]).toEqual([false, CLIP]);
  // At double speed the clip ends within 0.4 s of the request. That must come before the
  // recycling, 1 s after arrival, because `put` removes the listener.
  pass(stage, 0.3);
  expect(complete).toHaveBeenCalledOnce();
  pass(stage, 1);
  expect(parent.children).toEqual([]);
});

test("its next user inherits neither the countdown nor the listener, and a lost parent gets nothing", () => {
  const complete = vi.fn<() => void>();
  let first: Node | undefined;
  effects.loadSpine(PATH, parent, CLIP, 1, false, (node) => (first = node), 1, complete);
  pass(stage, 0.1);
  effects.put(first);
  pass(stage, 0.1);
  // Gets the same node again, now without a countdown. The 2 s outlast both the first countdown
  // and the clip, so a leftover timer would empty the parent and a leftover listener would call
  // `complete`.
  effects.loadSpine(PATH, parent, CLIP, 1, false);
  pass(stage, 2);
  expect([parent.children, complete.mock.calls.length]).toEqual([[first], 0]);

  const gone = new Node("gone");
  const loaded = vi.fn<(node: Node | null) => void>();
  gone.destroy();
  // The node goes straight back to the pool, and the asker gets null within the call.
  effects.loadPrefab(PATH, gone, loaded);
  expect(loaded.mock.calls).toEqual([[null]]);
  expect(director.scene.children.some(({ name }) => name === "ui_eff_reward")).toBe(false);
});
