import { expect, test } from "vitest";
import { pass, startFramework } from "../../../sandbox/testkit/framework.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { UIOpacity } from "../../engine/draw/UIOpacity.ts";
import { LayerUI } from "../layers/LayerUI.ts";
import { TopWindowOnly } from "./TopWindowOnly.ts";

test("of the windows that lie over each other only the top one dims, whichever opened last", () => {
  const stage = startFramework();
  const layers = ["low", "high"].map((name) => new LayerUI(name));
  for (const layer of layers) director.scene.addChild(layer);
  const open = (layer: number): Node => {
    const window = new Node("window");
    for (const name of ["dark", "hint"]) {
      const part = new Node(name);
      part.addComponent(TopWindowOnly);
      window.addChild(part);
    }
    layers[layer]!.addChild(window);
    return window;
  };
  const windows = [open(0), open(1), open(0)];
  const shown = () =>
    windows.map(({ children }) => children.map((part) => part.getComponent(UIOpacity)!.opacity === 255));
  pass(stage, 0.5);
  expect(shown()).toEqual([
    [false, false],
    [true, true],
    [false, false],
  ]);
  windows[1]!.removeFromParent();
  expect(shown()[2]).toEqual([true, true]);
  windows[2]!.removeFromParent();
  expect(shown()[0]).toEqual([true, true]);
});
