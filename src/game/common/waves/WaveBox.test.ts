/*
 * Checks the wave row by drawing it as a short string and comparing that with the expected
 * picture. One test sends a single row through fights of changing length, so that copies left by a
 * longer fight would show up in a shorter one. The other swaps the controller on a pooled node and
 * compares the node's state before and after.
 */
import { expect, test } from "vitest";
import { openWindow, step } from "../../../../sandbox/testkit/windows.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { ProxyFeature } from "../../main/FeatureMenu.ts";
import { WaveBoxController, WaveBoxController2 } from "./WaveBox.ts";

/**
 * Putting null first takes away the row of an earlier call, so that its node is free to be used
 * again for the new one.
 */
async function putRow(Row: typeof WaveBoxController2): Promise<WaveBoxController2> {
  const owner = await openWindow(ProxyFeature);
  owner.putChild(owner.node, null);
  await step();
  owner.putChild(owner.node, Row);
  await step();
  return owner.node.getComponentInChildren(Row)!;
}

/**
 * Counts a node only if its parents are active too, so a hidden group gives an empty picture even
 * though its points are still active themselves.
 */
const shownIn = (node: Node): Node[] => node.children.filter(({ activeInHierarchy }) => activeInHierarchy);

/** "o" is a point and "-" a bar; reached they are "*" and "=", and the boss is "b" or "B". */
function picture({ view }: WaveBoxController2): string {
  const has = (node: Node, mark: string): boolean => node.getChildByName(`Node@${mark}`)!.active;
  const bars = shownIn(view.WaveBg).map((bar) => (has(bar, "greenBg") ? "=" : "-"));
  const points = shownIn(view.WaveGreenPoint).map(
    (point) => (has(point, "bossPoint") ? "bB" : "o*")[Number(has(point, "greenPoint"))],
  );
  // The dark points must match the markers in number, with one bar fewer than points, and no bars
  // when nothing is shown.
  expect([shownIn(view.WaveBlackPoint).length, bars.length]).toEqual([points.length, Math.max(0, points.length - 1)]);
  return points.map((point, index) => point + (bars[index] ?? "")).join("");
}

test("one row shows longer and shorter fights in turn", async () => {
  const row = await putRow(WaveBoxController);
  // With max 5 and cur 3 there are six points, the last being the boss: three are reached, and so
  // are the two bars between them. The shift is 20 * (1 - 6) = -100.
  for (const [max, cur, isBoss, expected, x] of [
    [2, 1, false, "*-o-b", -40],
    [5, 3, false, "*=*=*-o-o-b", -100],
    [5, 5, true, "*=*=*=*=*=b", -100],
    [9, 9, false, "*=*=*=*=*=*=*=*=*-b", -180],
    [3, 4, true, "*=*=*=B", -60],
    [0, 0, false, "b", 20],
  ] as const) {
    row.UpdateWaveState({ isShow: true, max, cur, isBoss });
    expect([picture(row), row.view.WaveGroup.x]).toEqual([expected, x]);
  }
  // Hiding returns early: the 20 waves add no bars to the 9 made before, and x keeps its last
  // value.
  row.UpdateWaveState({ isShow: false, max: 20, cur: 1, isBoss: false });
  expect([picture(row), row.view.WaveGroup.x, row.view.WaveBg.children.length]).toEqual(["", 20, 9]);
});

test("the next one gets the node as the prefab made it, and the second kind leaves it in its place", async () => {
  const stateOf = (node: Node): unknown[] => [node.name, node.active, node.x, node.children.map(stateOf)];
  const first = await putRow(WaveBoxController);
  const { node } = first;
  const made = stateOf(node);
  // Six waves make copies, then zero hides even the template bar, so disposal has both to undo.
  for (const max of [6, 0]) first.UpdateWaveState({ isShow: true, max, cur: 4, isBoss: false });
  first.UpdateWaveState({ isShow: false, max: 0, cur: 0, isBoss: false });

  const second = await putRow(WaveBoxController2);
  expect(second.node).toBe(node);
  expect(stateOf(node)).toEqual(made);
  second.UpdateWaveState({ isShow: true, max: 4, cur: 2, isBoss: false });
  expect([picture(second), second.view.WaveGroup.x]).toEqual(["*=*-o-o-b", 0]);
});
