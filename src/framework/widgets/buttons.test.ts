/*
 * Drives buttons, toggles, a switch and a slider with simulated touches and checks what their
 * handlers hear. Every test starts with a new framework stage and a sound spy whose calls count
 * from zero. Most put a widget into the scene with place and touch it with press, while pass lets
 * time go by on the stage. Touches sent without a pass between them fall between two frames, so
 * the widgets' timers stand still meanwhile.
 */
import { beforeEach, expect, type Mock, test, vi } from "vitest";
import { pass, type Stage, startFramework } from "../../../sandbox/testkit/framework.ts";
import { Color } from "../../engine/base/Color.ts";
import { output } from "../../engine/base/console.ts";
import type { Component } from "../../engine/core/Component.ts";
import type { ComponentClass } from "../../engine/core/classes.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { UITransform } from "../../engine/core/UITransform.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { touches } from "../../engine/input/index.ts";
import { Label } from "../../engine/text/Label.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { AudioManager } from "../audio/AudioManager.ts";
import { BaseController } from "../mvc/BaseController.ts";
import { vemo } from "../vemo.ts";
import { ButtonSimple } from "./ButtonSimple.ts";
import { ButtonTouchLong } from "./ButtonTouchLong.ts";
import { MySlider } from "./MySlider.ts";
import { MySwitch, MySwitchDirection } from "./MySwitch.ts";
import { VButtonType } from "./TapWidget.ts";
import { VButton } from "./VButton.ts";
import { VToggle } from "./VToggle.ts";

let stage: Stage;
let sound: Mock<(path: string) => void>;
beforeEach(() => {
  stage = startFramework();
  vemo.audio = new AudioManager();
  // The spy records the path of each sound in place of playing it.
  vemo.audio.playOneShoot = sound = vi.fn();
});

/** A node of 200 × 100 with its lower left corner at (0, 0) of the world. */
function place<T extends Component>(type: ComponentClass<T>, parent: Node = director.scene): T {
  const node = new Node();
  node.addComponent(UITransform).setSize(200, 100);
  // With the default parent, half the size as position brings the lower left corner to (0, 0), so
  // the default press at (50, 50) hits. Under another parent the node has to be moved, as the
  // guard button below is.
  node.setPosition(100, 50);
  parent.addChild(node);
  return node.addComponent(type);
}

function press(seconds = 0, x = 50): void {
  touches.start(1, x, 50);
  // With 0 seconds no frame runs between start and end, so a click sees a touch time of 0.
  if (seconds > 0) pass(stage, seconds);
  touches.end(1, x, 50);
}

test("a click is a short press, also one between two frames; the next one counts after the safe interval", () => {
  const button = place(VButton);
  const tapped = vi.fn();
  // Without handlers a tap gives its sound but doesn't restart the safe interval, so the next
  // press still counts.
  press();
  button.reg(tapped);
  press();
  pass(stage, 0.1);
  press();
  // Of three presses the first had no handler and the third came 0.1 seconds after the second,
  // within the interval of 0.2. All three sound, one counts.
  expect([tapped.mock.calls.length, sound.mock.calls]).toEqual([1, Array(3).fill(["audio/sound/sound_click"])]);
  pass(stage, 0.3);
  // 0.6 seconds is longer than the 0.5 allowed for a click; the 0.3 of the next press is not.
  press(0.6);
  expect(tapped).toHaveBeenCalledTimes(1);
  press(0.3);
  expect(tapped).toHaveBeenCalledTimes(2);

  pass(stage, 0.3);
  touches.start(1, 50, 50);
  // One frame of 0.8 seconds adds only 0.1 to the touch time, so the press still passes as short.
  director.step(0.8);
  touches.end(1, 50, 50);
  expect(tapped, "while a slow frame went by").toHaveBeenCalledTimes(3);

  pass(stage, 0.3);
  button.type = VButtonType.TouchDown;
  // With TouchDown the tap comes at the start, so no end is needed.
  touches.start(1, 50, 50);
  expect(tapped).toHaveBeenCalledTimes(4);
});

test("a handler registered twice runs twice; removing any removes all, even while they run", () => {
  const warn = vi.spyOn(output, "warn").mockImplementation(() => {});
  const button = place(VButton);
  const tapped = vi.fn();
  button.reg(tapped);
  button.reg(tapped);
  press();
  expect([tapped.mock.calls.length, warn.mock.calls]).toEqual([2, [["重复监听VButton"]]]);
  warn.mockRestore();
  // The function passed was never registered, yet both handlers go.
  button.unReg(() => {});
  button.reg(() => button.unRegAll());
  button.reg(tapped);
  // Lets the safe interval run out. Otherwise the press would be refused and the count would stay
  // at 2 without the removal being tried.
  pass(stage, 0.3);
  // The first handler replaces the list, which stops the loop before tapped is reached.
  press();
  expect(tapped).toHaveBeenCalledTimes(2);
});

test("a gray button gets its colours back and can be tapped all the while", () => {
  const button = place(VButton);
  const label = button.node.addComponent(Label);
  const sprite = button.node.addComponent(Sprite);
  const tapped = vi.fn();
  const red = new Color(255, 0, 0);
  label.color = red;
  button.reg(tapped);
  button.isGray = true;
  // Turning gray a second time must not store white as the label's earlier colour, or red could
  // not come back.
  button.isGray = true;
  press();
  expect([label.color, sprite.grayscale, button.getComponent(Button)?.interactable]).toEqual([
    Color.white,
    true,
    false,
  ]);
  expect(tapped).toHaveBeenCalledTimes(1);
  button.isGray = false;
  expect([label.color, sprite.grayscale, button.getComponent(Button)?.interactable]).toEqual([red, false, true]);
});

test("guarded buttons let a touch through once, or not too soon; a long press fires once and keeps its end", () => {
  const around = place(ButtonSimple);
  // The outer button holds nothing back, so only the inner one decides what reaches the listener.
  around.interval = 0;
  const reached = vi.fn();
  around.node.on("touch-end", reached);
  const guard = place(ButtonSimple, around.node);
  // Relative to its parent, so that both buttons cover the same area.
  guard.node.setPosition(0, 0);
  pass(stage);
  for (const wait of [0.3, 0.3, 0]) {
    press();
    pass(stage, wait);
  }
  // Of three presses 0.3 seconds apart, the interval of the guard holds back one.
  expect(reached).toHaveBeenCalledTimes(2);
  guard.interval = 0;
  // With the interval at 0, only once can stop the second press.
  guard.once = true;
  press();
  press();
  expect(reached).toHaveBeenCalledTimes(3);
  // Removes the component but keeps its node, which takes the long-press button next.
  guard.destroy();

  const long = around.node.children[0]!.addComponent(ButtonTouchLong);
  const fired = vi.fn();
  // Click events find their handler by name on the component, so the spy has to become a property
  // of it.
  Object.assign(long, { fired });
  long.clickEvents.push({ target: long.node, component: "ButtonTouchLong", handler: "fired", customData: "row 3" });
  press(0.5);
  // A press of half a second is too short to fire, so its end goes on to the outer node as the
  // fourth.
  expect([fired.mock.calls.length, reached.mock.calls.length]).toEqual([0, 4]);
  press(3);
  // A held press fires once, with the custom data as second argument, and its end doesn't reach
  // the outer node.
  expect([fired.mock.calls.length, fired.mock.calls[0]![1], reached.mock.calls.length]).toEqual([1, "row 3", 4]);
});

test("a toggle flips at most once in its safe interval, and tells changes by code unless asked not to", () => {
  const toggle = place(VToggle);
  const heard: boolean[] = [];
  toggle.whenChecked = true;
  toggle.reg((checked) => heard.push(checked));
  press();
  press();
  // The second press falls within the safe interval and neither flips the toggle nor sounds.
  expect([heard, sound.mock.calls]).toEqual([[true], [["audio/sound/sound_paging"]]]);
  pass(stage, 0.3);
  press();
  toggle.isChecked = true;
  toggle.setIsCheckedWithoutNotify(false);
  // Switching off by tap is silent because of whenChecked. Setting isChecked tells the handlers
  // without a sound, and the last change tells nobody.
  expect([heard, toggle.isChecked, sound.mock.calls.length]).toEqual([[true, false, true], false, 1]);
});

test("a controller takes the handlers of all it holds, which work again with new ones", () => {
  const toggle = place(VToggle);
  const heard = vi.fn();
  toggle.reg(heard);
  toggle.node.addComponent(BaseController).OnClearEvent();
  toggle.isChecked = true;
  expect(heard).not.toHaveBeenCalled();
  // Clearing empties only the widget's own list. Its link to the engine's toggle stays, so a new
  // handler is heard at once.
  toggle.reg(heard);
  press();
  expect(heard.mock.calls).toEqual([[false]]);
});

test("a switch starts closed and slides between its ends; a tap while it slides is ignored", () => {
  const control = place(MySwitch);
  const told: string[] = [];
  Object.assign(control, { opened: () => told.push("open"), closed: () => told.push("close") });
  const event = (handler: string) => ({ target: control.node, component: "MySwitch", handler });
  control.openEvents.push(event("opened"));
  control.closeEvents.push(event("closed"));
  const handle = new Node();
  handle.addComponent(UITransform).setSize(40, 40);
  control.node.addChild(handle);
  control.Handler = new Node();
  // Setting the handle a second time must not report the closed state again.
  control.Handler = handle;
  // A handle 40 wide in a switch 200 wide can go (200 - 40) / 2 = 80 to either side.
  expect([handle.x, control.openDirect, told]).toEqual([-80, MySwitchDirection.LEFT, ["close"]]);
  press();
  expect([handle.x, control.isOpen]).toEqual([80, true]);
  control.isFirstMove = true;
  press();
  pass(stage, 0.5);
  // Comes while the handle is still sliding. If it counted, the list of reports would grow beyond
  // the three below.
  press();
  pass(stage, 0.6);
  expect([handle.x, control.isOpen, told]).toEqual([-80, false, ["close", "open", "close"]]);
  control.enabled = false;
  control.enabled = true;
  control.isFirstMove = false;
  control.openDirect = MySwitchDirection.RIGHT;
  press();
  // The other direction swaps the ends: open is now at -80.
  expect([handle.x, control.isOpen]).toEqual([-80, true]);
});

test("a slider follows a finger that holds the handle, up to its completion", () => {
  const node = new Node();
  node.addComponent(UITransform).setSize(200, 100);
  node.setPosition(100, 50);
  const [handle, bar] = [new Node(), new Node()];
  handle.addComponent(UITransform).setSize(40, 100);
  bar.addComponent(UITransform).setSize(200, 20);
  const glow = bar.addComponent(Sprite);
  node.addChild(bar);
  node.addChild(handle);
  const slider = node.placeComponent<MySlider>(MySlider);
  // The handle is set before the node enters the scene.
  slider.handle = handle;
  director.scene.addChild(node);
  slider.barSprite = glow;
  slider.effNode = bar;
  slider.CompleteProgress = 0.9;
  const finished = vi.fn();
  let furthest = 0;
  // Notes the largest progress told during the slide, since the final value alone would hide an
  // overshoot.
  node.on("slide", () => (furthest = Math.max(furthest, slider.progress)));
  Object.assign(slider, { finished });
  slider.regHandler([{ target: node, component: "MySlider", handler: "finished" }]);

  // This touch is beside the handle, so it must not move anything.
  touches.start(1, 100, 50);
  expect(slider.progress).toBe(0);
  touches.start(1, 10, 50);
  for (const x of [20, 30, 40]) touches.move(1, x, 50);
  // The finger went from 10 to 40, and 30 of 200 is 0.15. The bar is 30 wide and keeps its left
  // edge at 0.
  expect([slider.progress, bar.transform!.width, bar.transform!.worldBounds.x]).toEqual([0.15, 30, 0]);
  slider.setEffNode();
  pass(stage, 0.6);
  expect(glow.color.a).toBeGreaterThan(120);
  for (let x = 50; x <= 200; x += 10) touches.move(1, x, 50);
  // The finger has moved 190 of 200, which would be 0.95, but progress stops at CompleteProgress.
  expect([slider.progress, furthest]).toEqual([0.9, 0.9]);
  expect(finished).toHaveBeenCalled();
});
