/*
 * Checks layoutFindings against small windows put together from bare nodes. The helpers build a
 * node tree; each test hangs it in a reset scene, lets frames pass and compares the findings. A
 * faulty case must yield its one finding and nothing else, so its parts have to be sound in every
 * other respect, and a sound case must yield none.
 */
import { expect, test } from "vitest";
import { SpriteFrame, Texture } from "../../src/engine/assets/Asset.ts";
import { director } from "../../src/engine/core/Director.ts";
import { Node } from "../../src/engine/core/Node.ts";
import { UITransform } from "../../src/engine/core/UITransform.ts";
import { Mask } from "../../src/engine/draw/Mask.ts";
import { Sprite } from "../../src/engine/draw/Sprite.ts";
import { frames } from "../../src/engine/testing.ts";
import { Label } from "../../src/engine/text/Label.ts";
import { BlockInputEvents } from "../../src/engine/widgets/BlockInputEvents.ts";
import { Button } from "../../src/engine/widgets/Button.ts";
import { layoutFindings } from "./layout.ts";

type Box = [x: number, y: number, width: number, height: number];

function box([x, y, width, height]: Box, children: Node[] = [], dress?: (node: Node) => unknown): Node {
  const node = new Node("part");
  node.addComponent(UITransform).setSize(width, height);
  node.setPosition(x, y);
  dress?.(node);
  for (const child of children) node.addChild(child);
  return node;
}

const spriteFrame = new SpriteFrame("plate", new Texture("plate", { width: 30, height: 30 }));
/**
 * A node counts as a plate only when its sprite draws a picture with a slice, so without the slice
 * no text would have a panel to leave.
 */
const sliced = (node: Node) =>
  Object.assign(node.addComponent(Sprite), { type: "sliced", slice: [9, 9, 9, 9], spriteFrame });

const plate = (at: Box, ...children: Node[]): Node => box(at, children, sliced);
const mask = (at: Box, ...children: Node[]): Node => box(at, children, (node) => node.addComponent(Mask));
const button = (at: Box): Node => box(at, [], (node) => [sliced(node), node.addComponent(Button)]);
/**
 * It draws nothing, so it covers a button only by taking its touches; a plate does so by sight
 * alone.
 */
const blocker = (at: Box): Node => box(at, [], (node) => node.addComponent(BlockInputEvents));
/**
 * Fills the screen, draws and takes touches, which makes it a backdrop: findings start at the last
 * one, so the "NaN" beneath it goes unreported.
 */
const dimmed = (): Node => box([0, 0, 720, 1280], [], (node) => [sliced(node), node.addComponent(BlockInputEvents)]);
/** A letter is 11 points wide. */
const text = (string: string, at: Box = [0, 0, 100, 30], overflow: Label["overflow"] = "none"): Node =>
  box(at, [], (node) => Object.assign(node.addComponent(Label), { overflow, fontSize: 20, string }));

/**
 * Its 21 characters take about 231 points: they fit a plate of 300 but not the 100 of `small`, and
 * shrinking them to that turns size 20 into 20 * 100 / 231, about 8.7, below the least size of 12.
 */
const LONG = "A snail is never late";
const small: Box = [0, 0, 100, 50];

// "snails" needs 66 points in a box of 50 and breaks inside the word, while "a snail" needs 77 in
// 60 and can break at the blank.
test.each<[string, () => Node[], RegExp?]>([
  ["a sound window", () => [plate([0, 0, 300, 50], text(LONG)), button([0, 100, 100, 50])]],
  ["a text beyond its panel", () => [plate(small, text(LONG))], /leaves its panel/],
  ["a text that is cut", () => [text(LONG, small, "clamp")], /leaves its box/],
  ["a text beyond the screen", () => [text(LONG, [300, 0, 0, 0])], /leaves the screen/],
  ["a text shrunk too far", () => [text(LONG, small, "shrink")], /is only 8\.\d px/],
  ["a word that is parted", () => [text("snails", [0, 0, 50, 30], "resizeHeight")], /parts a word/],
  ["words that end a line", () => [text("a snail", [0, 0, 60, 30], "resizeHeight")]],
  ["texts on each other", () => [text(LONG), text("Nuts", [90, 5, 0, 0])], /"A snail.*overlaps.*"Nuts"/],
  ["a text beneath another's plate", () => [text(LONG), plate(small, text("Nuts"))]],
  [
    "what a list clips",
    () => [text(LONG), mask([0, 100, 300, 50], text(LONG, [0, -100, 0, 0]), button([0, 900, 9, 9]))],
  ],
  ...["undefined", "NaN", "[object Object]", "%s"].map((word): [string, () => Node[], RegExp] => [
    `an unfilled ${word}`,
    () => [text(`Lv.${word}`)],
    /shows "/,
  ]),
  ["a button off the screen", () => [button([350, 0, 100, 50])], /off the screen/],
  ["a button that takes no touch", () => [button(small), blocker([0, 0, 200, 200])], /is covered/],
  ["a button that nobody sees", () => [button(small), plate([0, 0, 200, 200])], /is covered/],
  ["what lies beneath a dimmed part", () => [button(small), text("NaN"), dimmed(), text("Nuts")]],
])("%s", (_name, parts, finding) => {
  director.reset();
  const window = box([360, 640, 720, 1280], parts());
  director.scene.addChild(window);
  frames();
  expect(layoutFindings(window)).toEqual(finding ? [expect.stringMatching(finding)] : []);
});

test.each([
  ["lets taps through", (node: Node) => sliced(node), [/lets taps through/]],
  ["keeps them", (node: Node) => [sliced(node), node.addComponent(BlockInputEvents)], []],
])("a ground that %s", (_what, dress, findings) => {
  director.reset();
  // The blocker below fills the screen, and the later sibling lies on top, so a probe near the
  // edge that reaches the blocker is a leak.
  const windows = [box([360, 640, 720, 1280], [blocker([0, 0, 720, 1280])]), box([360, 640, 720, 1280], [], dress)];
  for (const window of windows) director.scene.addChild(window);
  frames();
  expect(layoutFindings(windows[1]!)).toEqual(findings.map((finding) => expect.stringMatching(finding)));
});
