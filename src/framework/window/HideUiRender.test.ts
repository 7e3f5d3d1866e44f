/*
 * Sends bare open and close events to one node of each type and reads visibility from the opacity.
 * No window is really opened, so `UIModuleManager.isOpen` stays false and the timed check finds
 * each counted id gone.
 */
import { expect, test } from "vitest";
import { pass, startFramework } from "../../../sandbox/testkit/framework.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { UIOpacity } from "../../engine/draw/UIOpacity.ts";
import { vemo } from "../vemo.ts";
import { HideUiRender, HideUiRenderType } from "./HideUiRender.ts";
import { UIModuleEvent } from "./UIModuleManager.ts";

test("nodes hide below the windows that cover them, and the main screen comes back by itself", () => {
  const stage = startFramework();
  const nodes = [HideUiRenderType.NONE, HideUiRenderType.MAINVIEW, HideUiRenderType.CUSTOM].map((type) => {
    const node = new Node(HideUiRenderType[type]);
    // `onLoad` chooses the watched ids from `type`, so both fields are set before the node joins
    // the scene.
    Object.assign(node.addComponent(HideUiRender), { type, hideWhenUiOpened: ["BagView"] });
    director.scene.addChild(node);
    return node;
  });
  const shown = (): boolean[] => nodes.map((node) => node.getComponent(UIOpacity)!.opacity === 255);
  const open = (id: string): void => vemo.message.dispatchEvent(UIModuleEvent.OpenUI, id);
  const close = (id: string): void => vemo.message.dispatchEvent(UIModuleEvent.CloseUI, id);

  for (const id of ["ShopView", "BagView", "HomeView"]) open(id);
  expect(shown()).toEqual([true, false, false]);
  for (const id of ["ShopView", "BagView"]) close(id);
  // "ShopView" is gone, but "HomeView" still hides the main screen's node.
  expect(shown()).toEqual([true, false, true]);
  open("PowerSavingView");
  expect(shown()).toEqual([false, false, false]);
  pass(stage, 5.1);
  // Past 5 seconds the `MAINVIEW` node drops "HomeView" and "PowerSavingView"; the other two don't
  // check and still hold "PowerSavingView".
  expect(shown()).toEqual([false, true, false]);
  director.reset();
  expect(vemo.message.events.has(UIModuleEvent.OpenUI)).toBe(false);
});
