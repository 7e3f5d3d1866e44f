/*
 * Stacks windows on two layers, where "high" lies above "low" by its later place in the scene,
 * then takes them away from the top down. Each window has a "dark" and a "hint", and full opacity
 * counts as shown.
 */
import { expect, test } from "vitest";
import { pass, startFramework } from "../../../sandbox/testkit/framework.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { UIOpacity } from "../../engine/draw/UIOpacity.ts";
import { LayerUI } from "../layers/LayerUI.ts";
import { TopWindowOnly } from "./TopWindowOnly.ts";

test("of the windows and panels that lie over each other only the top one dims, whichever opened last", () => {
  const stage = startFramework();
  const [low, high] = [new LayerUI("low"), new LayerUI("high")];
  for (const layer of [low, high]) director.scene.addChild(layer);
  const open = (parent: Node): Node => {
    const window = new Node("window");
    for (const name of ["dark", "hint"]) {
      const part = new Node(name);
      // `dims` is set before the window joins the scene, since enabling a part already settles
      // which ones show.
      part.addComponent(TopWindowOnly).dims = name === "dark";
      window.addChild(part);
    }
    parent.addChild(window);
    return window;
  };
  const windows = [open(low), open(high), open(low)];
  // The first two children are the window's own parts; a panel added later is its third.
  const shown = () =>
    windows.map(({ children }) => children.slice(0, 2).map((part) => part.getComponent(UIOpacity)!.opacity === 255));
  expect(shown(), "before the first frame already").toEqual([
    [false, false],
    [true, true],
    [false, false],
  ]);
  const panel = open(windows[1]!);
  pass(stage, 0.5);
  // The panel counts as the same window, so it is the panel's later dark that hides the hint
  // beneath it.
  expect(shown()[1], "under a panel of its own").toEqual([false, false]);
  panel.removeFromParent();
  expect(shown()[1]).toEqual([true, true]);
  windows[1]!.removeFromParent();
  expect(shown()[2]).toEqual([true, true]);
  windows[2]!.removeFromParent();
  expect(shown()[0]).toEqual([true, true]);
});
