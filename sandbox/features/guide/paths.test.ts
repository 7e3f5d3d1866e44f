import { expect, test } from "vitest";
import type { NodeData } from "../../../src/engine/assets/Prefab.ts";
import { LayerType } from "../../../src/framework/layers/ViewParams.ts";
import "../../../src/features/index.ts";
import { prefabs } from "../../prefabs/index.ts";
import { rowsOf } from "../../server/index.ts";
import "../index.ts";

const childrenOf = (node: NodeData): readonly NodeData[] =>
  (node.prefab ? prefabs.get(node.prefab)?.data.children : node.children) ?? [];

const fieldOf = (name = ""): string | undefined => name.split("@").at(-1);

/**
 * A prefab's name also stands for the pooled child that a window puts there while it runs, also with a suffix or a number, and
 * a template beside a node for the copies in it.
 */
function leadsSomewhere(
  from: readonly NodeData[],
  [name, ...rest]: readonly string[],
  beside: readonly NodeData[] = [],
): boolean {
  const node =
    from.find((child) => child.name === name) ??
    [...prefabs.values()].find((one) => one.name === name?.replace(/_.*|\d+$/, ""))?.data ??
    beside.find((template) => fieldOf(template.name) === fieldOf(name));
  return node !== undefined && (rest.length === 0 || leadsSomewhere(childrenOf(node), rest, from));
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
