/*
 * Builds small node trees from prefab data and checks where layouts and widgets put the boxes and
 * how large they leave them. The tree goes into the director's scene, and frames() lets the layout
 * step run, in which stale arrangers catch up with changed sizes. The helpers turn the outcome
 * into plain pairs of numbers, with places counted from the parent's upper left corner, so that
 * anchors drop out of the expectations. The director is shared by the tests, so it is reset before
 * each.
 */
import { beforeEach, expect, test } from "vitest";
import "../index.ts";
import { type ComponentData, instantiate, type NodeData, Prefab } from "../assets/Prefab.ts";
import { director } from "../core/Director.ts";
import type { Node } from "../core/Node.ts";
import { find, frames } from "../testing.ts";
import { Label } from "../text/Label.ts";
import { Layout } from "./Layout.ts";
import { Widget } from "./Widget.ts";

const item = (name: string, width: number, height: number, more: Partial<NodeData> = {}): NodeData => ({
  name,
  size: [width, height],
  ...more,
});

function show(data: NodeData): Node {
  const node = instantiate(new Prefab("test", data));
  director.scene.addChild(node);
  frames();
  return node;
}

/** Left and upper edge of a node, counted from those of its parent. */
function placeOf({ x, y, transform, parent }: Node): [number, number] {
  // The y axis points up, but the result counts down from the parent's upper edge. With both
  // anchors in the middle, a box 20 high at y 38 in a parent 100 high gives 50 - 38 + 10 - 20 = 2.
  const [own, area] = [transform!, parent!.transform!];
  return [x + own.left - area.left, area.bottom + area.height - y - own.bottom - own.height];
}
const places = (node: Node): [number, number][] =>
  node.children.filter(({ name, active }) => active && name !== "held").map(placeOf);
const sizeOf = ({ transform }: Node): number[] => [transform!.width, transform!.height];

beforeEach(() => director.reset());

test("layouts place their children and grow around them", () => {
  // Padding goes left, top, right, bottom. In the first case the width is 1 + 20 + 10 + 30 + 10 +
  // 20 + 3 = 94, and the height of the column cases is 2 + 20 + 5 + 10 + 5 + 20 + 4 = 66.
  const frame = { spacingX: 10, spacingY: 5, padding: [1, 2, 3, 4] };
  const cases: [settings: Record<string, unknown>, size: number[], places: number[][]][] = [
    [{ _type: "horizontal", align: "start" }, [94, 100], [[1, 2], [31, 2], [71, 2]]], // biome-ignore format: one case a line
    [{ _type: "horizontal", horizontalDirection: "rightToLeft" }, [94, 100], [[71, 39], [31, 44], [1, 39]]], // biome-ignore format: one case a line
    [{ _type: "vertical", align: "end" }, [100, 66], [[77, 2], [67, 27], [77, 42]]], // biome-ignore format: one case a line
    [{ _type: "vertical", align: "start", verticalDirection: "bottomToTop" }, [100, 66], [[1, 42], [1, 27], [1, 2]]], // biome-ignore format: one case a line
    [{ _type: "grid", align: "start" }, [100, 26], [[1, 2], [31, 2], [71, 2]]], // biome-ignore format: one case a line
    [{ _type: "grid", columns: 2 }, [100, 51], [[19, 2], [49, 2], [19, 27]]], // biome-ignore format: one case a line
    [{ _type: "horizontal", resizeMode: "none", align: "end" }, [100, 100], [[1, 76], [31, 86], [71, 76]]], // biome-ignore format: one case a line
  ];
  for (const [settings, size, expected] of cases) {
    // The two children of 500 × 500 must leave no trace in the sizes: one is inactive, the other
    // is placed by its own Widget.
    const node = show({
      name: "layout",
      size: [100, 100],
      components: [{ type: "Layout", ...frame, ...settings }],
      children: [
        item("a", 20, 20, { anchor: [0, 1] }),
        item("hidden", 500, 500, { active: false }),
        item("held", 500, 500, { components: [{ type: "Widget", top: 0 }] }),
        item("b", 30, 10),
        item("c", 20, 20),
      ],
    });
    expect([sizeOf(node), places(node)], JSON.stringify(settings)).toEqual([size, expected]);
    node.destroy();
  }
});

test("a layout follows every change within the same frame, and none once it is off", () => {
  const column: ComponentData = { type: "Layout", _type: "vertical" };
  show({
    name: "outer",
    size: [200, 10],
    components: [column],
    children: [
      {
        name: "inner",
        size: [200, 10],
        components: [column],
        children: [
          item("text", 100, 20, {
            components: [{ type: "Label", string: "a", fontSize: 20, overflow: "resizeHeight" }],
          }),
          item("below", 100, 20),
        ],
      },
      item("last", 100, 20),
    ],
  });
  const [outer, inner, last] = ["outer", "inner", "last"].map((name) => find(name)) as [Node, Node, Node];
  const line = find("text").transform!.height;
  expect(placeOf(last)[1]).toBe(line + 20);
  // Seven characters of size 20 no longer fit into a width of 100, so the label wraps to a second
  // line. A single call of frames() has to carry that through the inner column to the outer one.
  find("text").getComponent(Label)!.string = "一二三四五六七";
  frames();
  expect([placeOf(find("below"))[1], placeOf(last)[1], outer.transform!.height]).toEqual([
    2 * line,
    2 * line + 20,
    2 * line + 40,
  ]);
  find("below").siblingIndex = 0;
  frames();
  expect(placeOf(find("text"))[1]).toBe(20);

  inner.getComponent(Layout)!.enabled = false;
  find("below").y = 7;
  find("text").active = false;
  frames();
  expect(find("below").y).toBe(7);

  const detached = instantiate(outer);
  // Works without a scene and without a frame. The copy's last child is expected below one line
  // and a box of 20, as at the very beginning.
  detached.getComponent(Layout)!.updateLayout();
  expect(placeOf(detached.children[1]!)[1]).toBe(line + 20);
});

test("widgets hold edges and middles, at once and whenever a size changes", () => {
  // The last column is the place after the area has grown from 200 × 100 to 300 × 200. For the
  // centred box, x goes from (200 - 40) / 2 + 5 = 85 to (300 - 40) / 2 + 5 = 135. With "once" the
  // box keeps its position, but the area's edges move away from its middle by 50 on each side, so
  // 160 becomes 210.
  const cases: [settings: Record<string, unknown>, place: number[], size: number[], afterwards: number[]][] = [
    [{ left: 10, top: 20 }, [10, 20], [40, 40], [10, 20]],
    [{ right: 10, bottom: 20 }, [150, 40], [40, 40], [250, 140]],
    [{ left: 10, right: 30, top: 0, bottom: 0 }, [10, 0], [160, 100], [10, 0]],
    [{ horizontalCenter: 5, verticalCenter: 10 }, [85, 20], [40, 40], [135, 70]],
    [{ right: 0, alignMode: "once" }, [160, 30], [40, 40], [210, 80]],
  ];
  for (const [settings, place, size, afterwards] of cases) {
    const area = instantiate(
      new Prefab("test", {
        name: "area",
        size: [200, 100],
        anchor: [0.5, 0.5],
        children: [
          item("box", 40, 40, {
            anchor: [0.5, 0.25],
            position: [0, -10],
            components: [{ type: "Widget", ...settings }],
          }),
        ],
      }),
    );
    const box = area.children[0]!;
    director.scene.addChild(area);
    // No frame has run yet: the widget aligns as soon as it becomes active.
    expect([placeOf(box), sizeOf(box)], JSON.stringify(settings)).toEqual([place, size]);
    area.transform!.setSize(300, 200);
    frames();
    expect(placeOf(box), JSON.stringify(settings)).toEqual(afterwards);
    area.destroy();
  }
});

test("a widget aligns again on demand, and stays where it is moved in between", () => {
  show({
    name: "area",
    size: [200, 100],
    children: [item("box", 40, 40, { components: [{ type: "Widget", left: 0 }] })],
  });
  const box = find("box");
  // Moving the node changes neither box's size, so the widget doesn't become stale and leaves it
  // there.
  box.x = 33;
  frames();
  expect(box.x).toBe(33);
  const widget = box.getComponent(Widget)!;
  widget.updateAlignment();
  expect(placeOf(box)[0]).toBe(0);
  widget.left = 12;
  frames();
  expect(placeOf(box)[0]).toBe(12);
  // Held at both edges, the box takes the width 200 - 12 - 20 = 168 whatever its scale. The height
  // stays 40, since nothing holds it vertically.
  box.setScale(0.5);
  widget.right = 20;
  frames();
  expect(sizeOf(box), "stretched, it grows to its place however small it begins").toEqual([168, 40]);
});
