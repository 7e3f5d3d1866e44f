/*
 * Builds small trees from prefab data, lets the director draw a frame and compares the resulting
 * commands with what is expected. Most tests put a tree into the scene with `show` and read it
 * back through `drawn`, which turns each command into a short line. Where boxes, paths or fills
 * matter, they look into `director.commands` itself, which holds the right state only after a
 * frame has been drawn. The director and its scene are shared, so a reset comes before each test.
 */
import { beforeEach, expect, test } from "vitest";
import { SpriteFrame, Texture } from "../assets/Asset.ts";
import { instantiate, type NodeData, Prefab } from "../assets/Prefab.ts";
import { Color } from "../base/Color.ts";
import { director } from "../core/Director.ts";
import type { Node } from "../core/Node.ts";
import "../text/Label.ts";
import type { DrawCommand } from "./commands.ts";
import { Graphics } from "./Graphics.ts";
import { Mask } from "./Mask.ts";
import { Sprite } from "./Sprite.ts";
import { UIOpacity } from "./UIOpacity.ts";

/**
 * Each frame gets a picture object of its own, because `describe` finds the name of a sprite by
 * the identity of its picture.
 */
const frames = new Map(
  ["a", "b", "c"].map((path) => [path, new SpriteFrame(path, new Texture(path, { width: 40, height: 20 }))]),
);

/** The scene with this tree in it, and a short line for each command of a frame. */
function show(data: NodeData): Node {
  const node = instantiate(new Prefab("test", data, frames));
  director.scene.addChild(node);
  return node;
}

function drawn(): string[] {
  // A step of no time still draws, so the list is brought up to date without anything moving on.
  director.step(0);
  return director.commands.map(describe);
}

function describe(command: DrawCommand): string {
  if (command.kind === "clip") return command.inverted ? "clip outside" : "clip";
  if (command.kind === "unclip") return "unclip";
  // Full opacity is left out of the line; 0.251 becomes " 25%".
  const alpha = command.alpha === 1 ? "" : ` ${Math.round(command.alpha * 100)}%`;
  if (command.kind === "text") return `text ${command.pieces.map((piece) => piece.text).join("")}${alpha}`;
  // The number is the count of steps in the path, not of shapes.
  if (command.kind === "shape") return `${command.fillColor ? "fill" : "stroke"} ${command.path.length}${alpha}`;
  const name = [...frames].find(([, frame]) => frame.texture.picture === command.picture)![0];
  const tint = `${command.color}` === "#ffffff" ? "" : ` ${command.color}`;
  return `${name}${tint}${command.gray ? " gray" : ""}${alpha}`;
}

/**
 * `rest` is spread before `components`, so its own components are appended behind the Sprite
 * instead of replacing it.
 */
const sprite = (name: string, fields: object = {}, rest: Partial<NodeData> = {}): NodeData => ({
  name,
  size: [40, 20],
  ...rest,
  components: [{ type: "Sprite", spriteFrame: { asset: name }, ...fields }, ...(rest.components ?? [])],
});

beforeEach(() => director.reset());

// In the second case an inactive node takes its whole subtree along, while a disabled Sprite
// silences only itself, so "c" still shows below it. In the third, 127.5 / 255 times the colour's
// 128 / 255 is about 0.251, hence 25% for both parent and child.
test.each<[what: string, data: NodeData, commands: string[]]>([
  [
    "parents lie below their children, later siblings on top",
    sprite(
      "a",
      {},
      { children: [sprite("b"), { name: "t", components: [{ type: "Label", string: "hi" }] }, sprite("c")] },
    ),
    ["a", "b", "text hi", "c"],
  ],
  [
    "what is off, switched off or clear isn't drawn",
    {
      name: "root",
      children: [
        sprite("a", {}, { active: false }),
        sprite("b", { enabled: false }, { children: [sprite("c")] }),
        sprite("a", {}, { components: [{ type: "UIOpacity", opacity: 0 }], children: [sprite("b")] }),
      ],
    },
    ["c"],
  ],
  [
    "opacity and a colour's alpha reach the children, its tint doesn't",
    sprite(
      "a",
      { color: { color: "#ff000080" }, grayscale: true },
      { components: [{ type: "UIOpacity", opacity: 127.5 }], children: [sprite("b")] },
    ),
    ["a #ff0000 gray 25%", "b 25%"],
  ],
  [
    "a mask holds its children, nested ones too",
    {
      name: "root",
      children: [
        {
          name: "mask",
          components: [{ type: "Mask" }],
          children: [
            { name: "hole", components: [{ type: "Mask", inverted: true }], children: [sprite("a")] },
            sprite("b"),
          ],
        },
        sprite("c"),
      ],
    },
    ["clip", "clip outside", "a", "unclip", "b", "unclip", "c"],
  ],
])("%s", (_what, data, commands) => {
  show(data);
  expect(drawn()).toEqual(commands);
});

// The steps build on each other, so their order matters. Opacity 0 drops "b" and "c" from the
// list, and 0.8 must bring them back, while going on to 0.5 changes only alphas. The colour's
// alpha of 51 / 255 gives 20% to everything on the node, the Graphics too, which therefore returns
// to full once the Sprite is destroyed. A circle adds no command before it is filled.
test("the list follows every kind of change", () => {
  const root = show({ name: "root", children: [sprite("a"), sprite("b", {}, { children: [sprite("c")] })] });
  const [a, b] = root.children as [Node, Node];
  const steps: [change: () => void, commands: string[]][] = [
    [() => {}, ["a", "b", "c"]],
    [() => (a.siblingIndex = 1), ["b", "c", "a"]],
    [() => (b.localOpacity = 0), ["a"]],
    [() => (b.localOpacity = 0.8), ["b 80%", "c 80%", "a"]],
    [() => (b.localOpacity = 0.5), ["b 50%", "c 50%", "a"]],
    [() => (b.getComponent(Sprite)!.enabled = false), ["c 50%", "a"]],
    [() => (a.getComponent(Sprite)!.color = new Color(255, 255, 255, 51)), ["c 50%", "a 20%"]],
    [() => b.removeFromParent(), ["a 20%"]],
    [() => a.addComponent(Graphics).circle(0, 0, 5), ["a 20%"]],
    [() => a.getComponent(Graphics)!.fill(), ["a 20%", "fill 3 20%"]],
    [() => a.getComponent(Sprite)!.destroy(), ["fill 3"]],
  ];
  for (const [change, commands] of steps) {
    change();
    expect(drawn()).toEqual(commands);
  }
});

test("a child list replaced for one drawing is drawn in its order and leaves no trace", () => {
  const item = (): NodeData => sprite("a", {}, { children: [sprite("b")] });
  const root = show({ name: "root", children: [item(), item()] });
  const items = root.children;
  const parts = items.map((node) => node.children[0]!);
  // The tree is flattened to a, a, b, b just for this frame: each item gives up its child before
  // the root takes the children in behind the items.
  director.events.once("before-draw", () => {
    for (const node of items) node.children = [];
    root.children = [...items, ...parts];
  });
  director.events.once("after-draw", () => {
    root.children = items;
    items.forEach((node, i) => {
      node.children = [parts[i]!];
    });
  });
  // Both listeners run once, so the second frame shows the restored tree, where each "b" follows
  // its own "a" again.
  expect(drawn()).toEqual(["a", "a", "b", "b"]);
  expect(drawn()).toEqual(["a", "b", "a", "b"]);
});

test("a sprite says how its picture fills the box", () => {
  const node = show(sprite("a", { _type: "sliced", slice: [8, 4, 8, 4] }, { size: [200, 100], anchor: [0.5, 1] }));
  drawn();
  const source = { x: 0, y: 0, width: 40, height: 20 };
  // With the anchor in the middle of the top edge, the box runs from -0.5 * 200 to 100 across and
  // from -100 to 0 upwards.
  const box = { x: -100, y: -100, width: 200, height: 100 };
  expect(director.commands[0]).toMatchObject({ source, box, slice: [8, 4, 8, 4] });

  const own = node.getComponent(Sprite)!;
  own.type = "filled";
  own.fillRange = 0.25;
  drawn();
  expect(director.commands[0]).toMatchObject({ fill: { kind: "horizontal", start: 0, range: 0.25 } });

  // The node takes the picture's size at once, before the next frame, and the box follows with
  // -0.5 * 40 and -1 * 20.
  own.sizeMode = "original";
  expect(node.transform!.contentSize).toEqual({ width: 40, height: 20 });
  drawn();
  expect(director.commands[0]).toMatchObject({ box: { x: -20, y: -20, width: 40, height: 20 } });
});

test("a mask's outline follows its box, and can be drawn by somebody else", () => {
  const node = show({
    name: "mask",
    size: [100, 60],
    components: [{ type: "Mask", radius: 10 }],
    children: [sprite("a")],
  });
  const mask = node.getComponent(Mask)!;
  const outline = (): unknown => {
    drawn();
    // The mask's clip comes before what it holds, so it is the first command.
    return (director.commands[0] as { path: unknown }).path;
  };
  expect(outline()).toEqual([{ step: "rect", x: -50, y: -30, width: 100, height: 60, radius: 10 }]);
  node.transform!.width = 40;
  expect(outline()).toMatchObject([{ x: -20, width: 40 }]);
  // Replaced on this one mask only. It clears first because the outline is compared as a whole: a
  // step left over from the old path would make the list too long.
  mask.updateGraphics = () => {
    mask.graphics.clear();
    mask.graphics.rect(1, 2, 3, 4);
  };
  mask.refresh();
  expect(outline()).toMatchObject([{ x: 1, y: 2, width: 3, height: 4 }]);
});

test("a mask knows what shows: an ellipse leaves out its corners, an inverted one its middle", () => {
  const node = show({ name: "mask", size: [100, 60], components: [{ type: "Mask" }] });
  const mask = node.getComponent(Mask)!;
  // The second point lies within the box of 50 by 30 to each side, but 0.96² + 0.93² is about 1.8,
  // beyond the 1 at which the ellipse ends.
  const seen = (): boolean[] => [mask.contains(0, 0), mask.contains(48, 28), mask.contains(60, 0)];
  expect(seen()).toEqual([true, true, false]);
  mask.type = "ellipse";
  expect(seen()).toEqual([true, false, false]);
  mask.inverted = true;
  expect(seen()).toEqual([false, true, true]);
});

test("opacity is written to the node and goes with its component", () => {
  const node = show(sprite("a"));
  // 300 is clamped to 255, which gives the factor 1.
  node.addComponent(UIOpacity).opacity = 300;
  expect(node.localOpacity).toBe(1);
  node.getComponent(UIOpacity)!.opacity = 51;
  expect(drawn()).toEqual(["a 20%"]);
  node.getComponent(UIOpacity)!.destroy();
  expect(drawn()).toEqual(["a"]);
});

test("a sprite's time rolls its picture round, or flashes it", () => {
  const own = show(sprite("a", { time: -2.25 })).getComponent(Sprite)!;
  // Only the part after the whole turns counts, measured upwards: -2.25 lies 0.75 above -3.
  // `drawn` stands first in the array, so the commands are read after the frame.
  expect([drawn(), director.commands]).toMatchObject([["a"], [{ shift: 0.75 }]]);
  Object.assign(own, { timeEffect: "flash", timeRate: 1 / 30 });
  const at = (time: number): string[] => {
    own.time = time;
    return drawn();
  };
  // The values fit the size of sin(π * time * timeRate): 5 / 30 gives sin 30° = 0.5, 15 / 30 the
  // peak, and 35 / 30 gives -0.5 without its sign. At 0% the command is still in the list, unlike
  // that of a node whose opacity is 0.
  expect([0, 5, 15, 35].flatMap(at)).toEqual(["a 0%", "a 50%", "a", "a 50%"]);
});

test("a frame is called as its file", () => {
  // The name is the last part but one of the path, as the last is the same word for any such
  // frame.
  expect(new SpriteFrame("hero/idle/idle_3/spriteFrame", frames.get("a")!.texture).name).toBe("idle_3");
});
