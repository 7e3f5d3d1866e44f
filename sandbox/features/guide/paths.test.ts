import { expect, test } from "vitest";
import type { NodeData } from "../../../src/engine/assets/Prefab.ts";
import { LayerType } from "../../../src/framework/layers/ViewParams.ts";
import "../../../src/features/index.ts";
import { prefabs } from "../../prefabs/index.ts";
import { rowsOf } from "../../server/index.ts";
import "../index.ts";

const childrenOf = (node: NodeData): readonly NodeData[] =>
  (node.prefab ? prefabs.get(node.prefab)?.data.children : node.children) ?? [];

/** A prefab's name also stands for the pooled child that a window puts there while it runs, also with a suffix or a number. */
function leadsSomewhere(from: readonly NodeData[], [name, ...rest]: readonly string[]): boolean {
  const node =
    from.find((child) => child.name === name) ??
    [...prefabs.values()].find((one) => one.name === name?.replace(/_.*|\d+$/, ""))?.data;
  return node !== undefined && (rest.length === 0 || leadsSomewhere(childrenOf(node), rest));
}

test("every widget that is pointed at is in the prefabs", () => {
  const layers: readonly string[] = Object.values(LayerType);
  const paths = rowsOf("ViewConfig").flatMap(({ widgetName, guidePos }) => (guidePos ? [] : [widgetName]));
  const lost = paths.filter((path) => {
    const [layer = "", ...names] = path.split("/");
    return !layers.includes(layer) || !leadsSomewhere([], names);
  });
  expect(lost).toEqual([]);
});
