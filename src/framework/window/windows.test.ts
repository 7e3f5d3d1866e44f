/*
 * Opens and closes one small window, BoxView, in different ways and checks the exact order of what
 * follows. Hooks on the node, the overrides of BoxController, the callbacks of `open` and the
 * UIModuleEvent listeners write words into the shared `calls`. A test empties that record with
 * `taken` and compares it as one string. A first opening finishes loading only when `pass` moves
 * the stage on, so what is done between `open` and `pass` meets a window that is still loading.
 * `held` is compared before and after to show that nothing is left over.
 */
import { beforeEach, expect, test } from "vitest";
import { held, pass, type Stage, startFramework } from "../../../sandbox/testkit/framework.ts";
import type { NodeData } from "../../engine/assets/Prefab.ts";
import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { Node } from "../../engine/core/Node.ts";
import { DelegateComponent } from "../layers/DelegateComponent.ts";
import { LayerType } from "../layers/ViewParams.ts";
import { UITweenType } from "../mvc/BaseController.ts";
import { UIController } from "../mvc/UIController.ts";
import { viewOf } from "../mvc/viewOf.ts";
import { vemo } from "../vemo.ts";
import { proxyOf } from "./proxyOf.ts";
import { UIModuleEvent, UIModuleManager } from "./UIModuleManager.ts";

let calls: string[] = [];
let stage: Stage;
/**
 * `splice(0)` empties the record as it reads it, so an expectation sees just what has happened
 * since the last call. Calling it without using the result drops words that don't matter to the
 * next step.
 */
const taken = (): string => calls.splice(0).join(" ");

class Hooks extends Component {
  onAdded(): void {
    calls.push("node.added");
  }
  onBeforeRemove(): void {
    calls.push("node.before");
  }
  onRemoved(): void {
    calls.push("node.removed");
  }
}
// The prefab below names this component by the string "Hooks", so the class has to be known by
// that name before a stage builds the node.
registerComponents(Hooks);

/** What the next window does in its set-up. */
let inSetup: (() => void) | undefined;

class BoxView extends viewOf("BoxView", { body: Node }) {}
class BoxController extends UIController<BoxView> {
  override Setup(): void {
    calls.push("setup");
    super.Setup();
    this.SetTimer("tick", () => {});
    this.hear("Some.Event", () => {});
    // Runs last, when the timer and the listener are already in place, so a set-up that throws or
    // closes the window here leaves something to clean up.
    inSetup?.();
  }
  override OnStartShow(): void {
    calls.push("show");
  }
  override OnStartHide(): void {
    calls.push("hide");
  }
  override OnDispose(): void {
    // The base method goes first, so whatever it sets off is recorded ahead of "dispose".
    // `onDestroy` keeps the same order.
    super.OnDispose();
    calls.push("dispose");
  }
  override onDestroy(): void {
    super.onDestroy();
    calls.push("destroy");
  }
}
class ProxyBox extends proxyOf({
  view: BoxView,
  controller: BoxController,
  prefab: "uiprefab/BoxView",
  close: "destroyRelease",
}) {}

const prefab: NodeData = { name: "BoxView", components: [{ type: "Hooks" }], children: [{ name: "Node@body" }] };
/**
 * `name` is added to both words, so that with two openings the record tells which opener was
 * answered: `open("2")` gives "opened2" or "closed2".
 */
const open = (name = ""): void =>
  ProxyBox.Open(
    () => calls.push(`opened${name}`),
    () => calls.push(`closed${name}`),
  );

beforeEach(() => {
  stage = startFramework();
  stage.assets.entries.set("resources/uiprefab/BoxView", { kind: "prefab", json: prefab });
  calls = [];
  inSetup = undefined;
  // Each event is recorded by its own value, such as "OpenUI" or "CloseUI", in line with the words
  // of the hooks.
  for (const event of Object.values(UIModuleEvent)) vemo.message.on(event, () => calls.push(event), calls);
  // Vitest runs the returned function after the test. It takes the listeners off again, so they
  // can't pile up and record an event twice in a later test.
  return () => {
    for (const event of Object.values(UIModuleEvent)) vemo.message.events.delete(event);
  };
});

test("a window's life from its opening to its end, and nothing stays behind", () => {
  const before = held();
  open();
  // Nothing has happened yet, not even the node's own hook, because the prefab is still loading.
  expect([taken(), ProxyBox.IsOpened()]).toEqual(["", false]);
  pass(stage);
  expect(taken()).toBe("node.added setup opened OpenUI show");
  const controller = UIModuleManager.GetCtrl<BoxController>("BoxView")!;
  // The open window adds three entries to what `held` lists. After the close the list must equal
  // `before` again.
  expect([controller.view.body.name, ProxyBox.IsOpened(), held().length - before.length]).toEqual([
    "Node@body",
    true,
    3,
  ]);
  ProxyBox.Close();
  expect(taken()).toBe("node.before closed dispose hide destroy CloseUI node.removed");
  expect([controller.isValid, held(), vemo.gui.ui.children]).toEqual([false, before, []]);
});

test("a window that is kept opens again at once, on the same node with a new controller", () => {
  open();
  pass(stage);
  const [node] = vemo.gui.get("BoxView")!;
  ProxyBox.Close(false);
  // `Close(false)` takes the node out of the tree without destroying it: it has no parent but is
  // still valid.
  expect([taken().includes("node.removed"), node!.isValid, node!.parent]).toEqual([false, true, undefined]);
  open();
  // There is no `pass` before this. The kept node needs no loading, and the full sequence with
  // "setup" runs again within `open`.
  expect(taken()).toBe("node.added setup opened OpenUI show");
  expect(vemo.gui.get("BoxView")).toEqual([node]);
  // The kept window left the cache when it was shown again: this close ends its controller like any other.
  ProxyBox.Close(true);
  expect([taken(), node!.isValid]).toEqual(["node.before closed dispose hide destroy CloseUI node.removed", false]);
});

test("a window whose picture was lost on the way isn't kept", () => {
  const body = { name: "body", components: [{ type: "Sprite", spriteFrame: { asset: "icon/spriteFrame" } }] };
  const json = { name: "BoxView", children: [body] };
  // Replaces the usual prefab with one whose body has a Sprite. The prefab itself loads; the entry
  // for its picture holds a single byte in place of an image.
  stage.assets.entries.set("resources/uiprefab/BoxView", { kind: "prefab", json });
  // A busy server's excuse.
  stage.assets.entries.set("resources/icon", { kind: "bytes", bytes: Uint8Array.of(0) });
  open();
  pass(stage);
  const [node] = vemo.gui.get("BoxView")!;
  ProxyBox.Close(false);
  // `Close(false)` asked to keep the window, yet its node is destroyed. Otherwise the next opening
  // would show it again without the picture.
  expect([node!.isValid, vemo.gui.get("BoxView")]).toEqual([false, []]);
});

test("a kept window goes at a logout, with all that it showed", () => {
  open();
  pass(stage);
  const [node] = vemo.gui.get("BoxView")!;
  ProxyBox.Close(false);
  UIModuleManager.Dispose();
  expect(node!.isValid).toBe(false);
});

/**
 * The table below names these steps by word: "open1 close open2" is split at the blanks and run in
 * that order.
 */
const steps: Record<string, () => void> = {
  open1: () => open("1"),
  open2: () => open("2"),
  close: () => ProxyBox.Close(),
  logout: () => UIModuleManager.Dispose(),
};

// The acts run before the first `pass`, while the prefab is loading. A second opening replaces the
// first, whose opener hears nothing more. A close or a logout answers with "closed1 CloseUI", and
// no node is ever added.
test.each([
  ["open1 open2", LayerType.UI, "node.added setup opened2 OpenUI show"],
  ["open1 close", LayerType.UI, "closed1 CloseUI"],
  ["open1 close open2", LayerType.UI, "node.added setup opened2 OpenUI show"],
  ["open1 logout", LayerType.UI, "closed1 CloseUI"],
  ["open1 close", LayerType.PopUp, "closed1 CloseUI"],
  ["open1 logout", LayerType.PopUp, "closed1 CloseUI"],
])("while a window loads: %s on %s", (acts, layer, expected) => {
  vemo.gui.setConfig("BoxView", { layer, prefab: "uiprefab/BoxView" });
  for (const act of acts.split(" ")) steps[act]!();
  pass(stage);
  // A second `pass` gives anything that comes late the chance to show up in the record.
  pass(stage);
  expect(taken()).toBe(expected);
});

test("an open window answers a second opening with its controller; a pop-up doesn't answer at all", () => {
  open("1");
  pass(stage);
  taken();
  open("2");
  // The second opener gets its answer at once, without "setup" or "show", since the window already
  // has its controller.
  expect(taken()).toBe("opened2 OpenUI");

  vemo.gui.setConfig("BoxView", { layer: LayerType.PopUp, prefab: "uiprefab/BoxView" });
  ProxyBox.Close();
  UIModuleManager.Dispose();
  open("3");
  pass(stage);
  taken();
  open("4");
  pass(stage);
  // The pop-up opened by "3" stays the only one. The fourth opening leaves no word at all, not
  // even "closed4".
  expect([taken(), vemo.gui.popup.size()]).toEqual(["", 1]);
});

test("a prefab that can't be loaded blocks neither its window nor what lies below", () => {
  stage.assets.entries.clear();
  for (const layer of [LayerType.UI, LayerType.PopUp, LayerType.Dialog]) {
    vemo.gui.setConfig("BoxView", { layer, prefab: "uiprefab/BoxView" });
    // The second round would stay silent if the failed first one had left the window marked as
    // loading or in a queue.
    for (let i = 0; i < 2; i++) {
      open();
      pass(stage);
      pass(stage);
      expect(taken()).toBe("closed CloseUI");
    }
  }
  expect([vemo.gui.popup.black.enabled, vemo.gui.dialog.black.enabled]).toEqual([false, false]);
});

test("dialogs show one at a time, the next once the last has gone", () => {
  vemo.gui.setConfig("BoxView", { layer: LayerType.Dialog, prefab: "uiprefab/BoxView" });
  const { dialog } = vemo.gui;
  const leave: (() => void)[] = [];
  for (const name of ["1", "2"]) {
    // Opens through `vemo.gui` directly, without a controller, so the record holds just the node's
    // hooks and these callbacks.
    vemo.gui.open("BoxView", null, undefined, {
      onAdded: () => calls.push(`shown${name}`),
      // Keeps `next` instead of calling it. The removal stands still until the test calls it, as
      // it would during a closing animation.
      onBeforeRemove: (_node, next) => leave.push(next),
      onRemoved: () => calls.push(`gone${name}`),
    });
  }
  pass(stage);
  expect(taken()).toBe("node.added shown1");
  vemo.gui.remove("BoxView");
  pass(stage);
  // The first dialog is still leaving, so the second hasn't been added and the block stays on.
  expect([taken(), dialog.size(), dialog.black.enabled]).toEqual(["node.before", 1, true]);
  leave[0]!();
  pass(stage);
  // The first is gone and its node removed before the second is added; the two never overlap.
  expect(taken()).toBe("gone1 node.removed node.added shown2");
  vemo.gui.clear(true);
  leave[1]!();
  pass(stage);
  expect([taken(), dialog.size()]).toEqual(["node.before gone2 node.removed", 0]);
});

test.each([LayerType.UI, LayerType.PopUp, LayerType.System])(
  "a window that its opener closes at once never shows on %s",
  (layer) => {
    vemo.gui.setConfig("BoxView", { layer, prefab: "uiprefab/BoxView" });
    const before = held();
    ProxyBox.Open(() => ProxyBox.Close());
    pass(stage);
    // The opener's callback closes the window, so "show" and "hide" are both missing. There is no
    // "closed" because this opener passed no second callback.
    expect([taken(), ProxyBox.IsOpened(), held()]).toEqual([
      "node.added setup node.before dispose CloseUI",
      false,
      before,
    ]);
    open();
    pass(stage);
    expect(taken()).toBe("node.added setup opened OpenUI show");
  },
);

test("what goes wrong with a window never keeps it from opening again", () => {
  const known = { layer: LayerType.UI, prefab: "uiprefab/BoxView" };
  // Shared check after each mishap: the next opening must run the full sequence, and no entry may
  // remain in LoadingUiDic. It leaves the window open for the step that follows.
  const opensAgain = (): void => {
    taken();
    inSetup = undefined;
    open();
    pass(stage);
    expect(taken()).toBe("node.added setup opened OpenUI show");
    expect(UIModuleManager.LoadingUiDic.size).toBe(0);
  };
  // The window closes itself in its own set-up. Its opener hears "closed" without ever having
  // heard "opened".
  inSetup = () => ProxyBox.Close();
  open();
  pass(stage);
  expect(taken()).toBe("node.added setup node.before closed dispose CloseUI");
  opensAgain();

  // Destroys the node behind the framework's back, with no `Close`.
  vemo.gui.get("BoxView")![0]!.destroy();
  opensAgain();

  // "OtherView" isn't defined here, though the controller and the prefab exist. The entry must be
  // gone at once, without a `pass`.
  UIModuleManager.openUi("OtherView", "BoxController", known);
  expect(UIModuleManager.LoadingUiDic.size).toBe(0);

  // Closes what `opensAgain` left open, so that `before` is taken with no window showing.
  ProxyBox.Close();
  inSetup = () => {
    throw new Error("unexpected");
  };
  const before = held();
  open();
  expect(() => pass(stage)).toThrow("unexpected");
  expect(held()).toEqual(before);
  opensAgain();
});

test("a dialog whose set-up fails makes way for the next; a pop-up that never came lifts nobody's block", () => {
  vemo.gui.setConfig("BoxView", { layer: LayerType.Dialog, prefab: "uiprefab/BoxView" });
  inSetup = () => {
    // Clears itself before it throws, so just the first of the two dialogs fails.
    inSetup = undefined;
    throw new Error("unexpected");
  };
  open("1");
  open("2");
  expect(() => pass(stage)).toThrow("unexpected");
  pass(stage);
  expect(taken()).toMatch(/closed1 .*opened2 OpenUI show$/);

  const { popup } = vemo.gui;
  popup.add({ layer: LayerType.PopUp, prefab: "uiprefab/BoxView" });
  // Nothing is stored under this path, so the load fails. The block belongs to the pop-up that did
  // come and has to stay on.
  popup.add({ layer: LayerType.PopUp, prefab: "uiprefab/Missing" });
  pass(stage);
  expect([popup.size(), popup.black.enabled]).toEqual([1, true]);
});

test.each([LayerType.PopUp, LayerType.Dialog, LayerType.System])(
  "a window that can't open blocks nothing on %s",
  (layer) => {
    vemo.gui.setConfig("BoxView", { layer, prefab: "uiprefab/BoxView" });
    inSetup = () => {
      throw new Error("unexpected");
    };
    open();
    expect(() => pass(stage)).toThrow("unexpected");
    // Collects the layers whose block is still on, so a failure names them; an empty list is the
    // goal.
    expect([vemo.gui.popup, vemo.gui.dialog, vemo.gui.system].filter(({ black }) => black.enabled)).toEqual([]);
  },
);

test("a logout while one dialog waits behind another lifts the block", () => {
  vemo.gui.setConfig("BoxView", { layer: LayerType.System, prefab: "uiprefab/BoxView" });
  open("1");
  open("2");
  pass(stage);
  UIModuleManager.Dispose();
  pass(stage);
  expect([vemo.gui.system.size(), vemo.gui.system.black.enabled]).toEqual([0, false]);
});

test("every copy on the tips layer goes alone", () => {
  vemo.gui.setConfig("BoxView", { layer: LayerType.Tips, prefab: "uiprefab/BoxView" });
  vemo.gui.open("BoxView");
  vemo.gui.open("BoxView");
  pass(stage);
  // Both copies are open under the same name, which is why the removal has to go by node.
  const [first, second] = vemo.gui.get("BoxView")!;
  vemo.gui.removeByNode(first!, true);
  expect(vemo.gui.get("BoxView")).toEqual([second]);
  // One that ends by itself leaves no record, which would keep its nodes for good.
  second!.getComponent(DelegateComponent)!.remove(true);
  // The path string lets the check reach the layer's inner record by name.
  expect(vemo.gui.tips).toHaveProperty("ui_nodes.size", 0);
});

test("with the scale tween a window grows to its size", () => {
  vemo.gui.setConfig("BoxView", { layer: LayerType.UI, prefab: "uiprefab/BoxView" });
  // Calls `openUi` directly, because the tween is its last argument and `ProxyBox.Open` isn't
  // given one here.
  UIModuleManager.openUi("BoxView", "BoxController", vemo.gui.configs.BoxView!, null, null, UITweenType.scale);
  pass(stage);
  const [node] = vemo.gui.get("BoxView")!;
  expect(node!.scale.x).toBeCloseTo(0.8);
  // After 0.6 seconds the tween must have ended on exactly 1, not merely near it as in the check
  // above.
  pass(stage, 0.6);
  expect(node!.scale).toEqual({ x: 1, y: 1, z: 1 });
});
