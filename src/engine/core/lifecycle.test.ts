/*
 * Pins down when the hooks of components run as nodes are attached, switched, destroyed and
 * updated. `Probe` writes its hooks to the shared `calls` log, `frame` lets the director run one
 * frame, and `taken` returns the log as one string and empties it. An expectation thus covers what
 * happened since the last `taken`, and a bare `taken()` throws away what a test doesn't look at.
 */
import { beforeEach, expect, test } from "vitest";
import { Component } from "./Component.ts";
import { registerComponents } from "./classes.ts";
import { director } from "./Director.ts";
import { Node } from "./Node.ts";

let calls: string[] = [];

class Probe extends Component {
  label = "";
  onHook: Record<string, () => void> = {};
  /**
   * Writes the entry before it runs the test's own action, so whatever that action sets off stands
   * behind it in the log.
   */
  private note(hook: string): void {
    calls.push(`${this.label}.${hook}`);
    this.onHook[hook]?.();
  }
  override onLoad(): void {
    this.note("load");
  }
  override onEnable(): void {
    this.note("enable");
  }
  override start(): void {
    this.note("start");
  }
  override update(): void {
    this.note("update");
  }
  override lateUpdate(): void {
    this.note("late");
  }
  override onDisable(): void {
    this.note("disable");
  }
  override onDestroy(): void {
    this.note("destroy");
  }
}
// Lets the tests below ask for the class by the string "Probe", which is looked up among the
// registered names.
registerComponents(Probe);

function probe(node: Node, label: string): Probe {
  const component = node.placeComponent<Probe>(Probe);
  // On a detached node the label is set before any hook runs. A probe added to an active node
  // loads inside the add call, so its first entries have an empty label, as in ".load".
  component.label = label;
  return component;
}

const frame = (): void => director.step(0.1);
const taken = (): string => calls.splice(0).join(" ");

beforeEach(() => {
  director.reset();
  calls = [];
});

test("a detached node runs no hooks; attaching loads and enables inside the call, parents first", () => {
  const parent = new Node("parent");
  const child = new Node("child");
  probe(parent, "a");
  probe(child, "b");
  parent.addChild(child);
  frame();
  expect(taken()).toBe("");

  director.scene.addChild(parent);
  // All loads come before the first enable, so an enable hook can count on its neighbours being
  // loaded; `start` waits for the next frame.
  expect(taken()).toBe("a.load b.load a.enable b.enable");
  frame();
  expect(taken()).toBe("a.start b.start a.update b.update a.late b.late");

  parent.removeFromParent();
  expect(taken()).toBe("a.disable b.disable");
  director.scene.addChild(parent);
  frame();
  // Coming back enables again, but neither loads nor starts a second time.
  expect(taken()).toBe("a.enable b.enable a.update b.update a.late b.late");
});

test("a component added to an active node runs inside the add call", () => {
  const node = new Node();
  director.scene.addChild(node);
  const component = node.addComponent("Probe") as Probe;
  expect(component.life.running).toBe(true);
  expect(taken()).toBe(".load .enable");
});

test("switching a component off and on, also from its own load hook", () => {
  const node = new Node();
  const component = probe(node, "a");
  // Switched off while it loads, the component is never enabled, and `start` is put off until it
  // is switched on.
  component.onHook.load = () => {
    component.enabled = false;
  };
  director.scene.addChild(node);
  frame();
  expect(taken()).toBe("a.load");
  component.enabled = true;
  frame();
  component.enabled = false;
  frame();
  expect(taken()).toBe("a.enable a.start a.update a.late a.disable");
});

test("destroying a component removes it from look-ups at once; the node gets a new one in the same frame", () => {
  const node = new Node();
  director.scene.addChild(node);
  const old = node.addComponent(Probe);
  old.label = "old";
  // By the time its destroy hook runs, the component can't be found any more.
  old.onHook.destroy = () => expect(node.getComponent(Probe)).toBe(null);
  taken();
  old.destroy();
  // The second call does nothing: the log below holds a single "old.destroy".
  old.destroy();
  expect([old.isValid, node.getComponent(Probe)]).toEqual([false, null]);
  const next = node.addComponent(Probe);
  expect(node.getComponent("Probe")).toBe(next);
  expect(taken()).toBe("old.disable old.destroy .load .enable");
});

test("the destroy hooks of a node still reach its other components and its surroundings", () => {
  const node = new Node();
  const first = probe(node, "a");
  probe(node, "b");
  const child = new Node("child");
  probe(child, "c");
  node.addChild(child);
  director.scene.addChild(node);
  const seen: unknown[] = [];
  // Destroying the whole node differs from destroying one component: both probes can still be
  // found and the parent is still there, though the node and its child no longer count as valid.
  first.onHook.destroy = () => {
    seen.push(first.isValid, node.isValid, node.getComponents(Probe).length, node.parent?.name, child.isValid);
    first.destroy();
  };
  taken();
  node.destroy();
  expect(taken()).toBe("a.disable b.disable c.disable a.destroy b.destroy c.destroy");
  expect(seen).toEqual([false, false, 2, "Scene", false]);
  expect(director.scene.children).toEqual([]);
});

test("components update in the order in which they became active; hooks may change the tree", () => {
  const [one, two, three] = ["1", "2", "3"].map((name) => {
    const node = new Node(name);
    probe(node, name);
    return node;
  }) as [Node, Node, Node];
  director.scene.addChild(two);
  director.scene.addChild(one);
  frame();
  taken();
  two.getComponent(Probe)!.onHook.update = () => {
    one.destroy();
    director.scene.addChild(three);
  };
  frame();
  // 1 was due after 2 but is gone before its turn, and 3, which came during the updates, gets
  // neither `start` nor `lateUpdate` in this frame.
  expect(taken()).toBe("2.update 1.disable 1.destroy 3.load 3.enable 2.late");
  // Without this, the next update would destroy and add the same nodes again.
  two.getComponent(Probe)!.onHook = {};
  frame();
  expect(taken()).toBe("3.start 2.update 3.update 2.late 3.late");
});

test("scheduled steps run in the order they fall due and stop with their component", () => {
  const node = new Node();
  const component = probe(node, "");
  director.scene.addChild(node);
  taken();
  component.scheduleOnce(() => calls.push("late"), 0.15);
  component.schedule(() => calls.push("tick"), 0.04, 2);
  component.scheduleOnce(() => {
    calls.push("next");
    component.scheduleOnce(() => calls.push("after"), 0);
  });
  node.active = false;
  // While the node is inactive its waits stand still; otherwise this long step would make all of
  // them due.
  director.step(1);
  node.active = true;
  taken();
  component.update = () => {};
  component.lateUpdate = () => {};
  director.step(0.1);
  // After 0.1 s the calls due at 0, 0.04 and 0.08 have run. "after" was added during the pass and
  // has to wait for the next frame.
  expect(taken()).toBe("next tick tick .start");
  director.step(0.1);
  // At 0.2 s "after" is due since 0.1, the third and last tick since 0.12 and "late" since 0.15.
  expect(taken()).toBe("after tick late");
  component.schedule(() => calls.push("never"));
  node.destroy();
  taken();
  frame();
  expect(taken()).toBe("");
});
