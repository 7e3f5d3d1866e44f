/*
 * Checks which `TransformBit`s a node reports after a write to itself or to its parent, and that a
 * fresh mark finds nothing left to report.
 */
import { expect, test } from "vitest";
import { frames } from "../testing.ts";
import { tween } from "../tween/index.ts";
import { Node } from "./Node.ts";
import { markChanges, TransformBit } from "./Spatial.ts";

const { position, rotation, scale } = TransformBit;

test.each<[what: string, write: (node: Node, parent: Node) => unknown, bits: number]>([
  ["nothing", (node) => node.worldMatrix, 0],
  ["x", (node) => (node.x = 3), position],
  ["the world position", (node) => (node.worldPosition = { x: 1, y: 2 }), position],
  ["the angle", (node) => (node.angle = 3), rotation],
  ["the scale", (node) => node.setScale(2), scale],
  [
    "a tween",
    (node) => [
      tween(node)
        .to(1, { scale: { x: 2 } })
        .start(),
      frames(1.1),
    ],
    scale,
  ],
  ["the parent's place", (_node, parent) => (parent.y = 1), position],
  ["the parent's scale", (_node, parent) => parent.setScale(2), position | scale],
  ["another parent", (node) => (node.parent = new Node()), position | rotation | scale],
])("writing %s is told once", (_what, write, bits) => {
  const [node, parent] = [new Node(), new Node()];
  parent.addChild(node);
  // Nodes are stamped with the current moment when they are made, so this mark leaves their
  // creation behind and counts what follows.
  const mark = markChanges();
  write(node, parent);
  // The second mark is taken after the write, so the same write no longer lies beyond it.
  expect([node.changesSince(mark), node.changesSince(markChanges())]).toEqual([bits, 0]);
});
