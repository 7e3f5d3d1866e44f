/*
 * Opens and closes one window many times, then prints the mean time of each half and the heap
 * before and after. A prefab built here is entered among the stage's assets under the path that
 * ProxyPlain names, so it must be there before the first Open. The rounds share two running sums,
 * which start at zero with each call of rounds.
 */
import type { NodeData } from "../../src/engine/assets/Prefab.ts";
import { output } from "../../src/engine/base/console.ts";
import { Node } from "../../src/engine/core/Node.ts";
import "../../src/engine/index.ts";
import { pass, startFramework } from "../../sandbox/testkit/framework.ts";
import { Logger } from "../../src/framework/log/Logger.ts";
import { UIController } from "../../src/framework/mvc/UIController.ts";
import { viewOf } from "../../src/framework/mvc/viewOf.ts";
import { proxyOf } from "../../src/framework/window/proxyOf.ts";
import { heap } from "./heap.ts";

const NODES = 200;

/**
 * Counts as four nodes, itself and three children, which is why the prefab takes NODES / 4 = 50
 * cells. The window's root comes on top of the 200.
 */
const cell = (index: number): NodeData => ({
  name: `Cell${index}`,
  position: [0, -index * 20],
  size: [600, 18],
  components: [{ type: "Sprite" }, { type: "Button" }],
  children: [
    { name: "icon", size: [16, 16], components: [{ type: "Sprite" }] },
    { name: `Label@text${index}`, components: [{ type: "Label", string: "12.3K" }] },
    { name: "mark", active: false },
  ],
});

class PlainView extends viewOf("PlainView", { text0: Node }) {}
class PlainController extends UIController {}
class ProxyPlain extends proxyOf({ view: PlainView, controller: PlainController, prefab: "uiprefab/PlainView" }) {}

/** Opening and closing a window again and again must cost the same time and leave nothing in memory. */
export default function measure(): void {
  Logger.tags = 0;
  const { error, info } = output;
  // Silent while the rounds run, so that writing messages isn't timed. The two functions kept
  // above are put back before the results are printed.
  output.error = output.info = () => {};
  const stage = startFramework();
  const json: NodeData = { name: "PlainView", children: Array.from({ length: NODES / 4 }, (_, index) => cell(index)) };
  stage.assets.entries.set("resources/uiprefab/PlainView", { kind: "prefab", json });

  let opening = 0;
  let closing = 0;
  const rounds = (count: number): void => {
    opening = closing = 0;
    for (let i = 0; i < count; i++) {
      const start = performance.now();
      ProxyPlain.Open();
      pass(stage);
      const open = performance.now();
      ProxyPlain.Close();
      pass(stage);
      opening += open - start;
      closing += performance.now() - open;
    }
  };
  // Work that only the first openings do falls into these ten rounds, so it is neither in the
  // first heap reading nor in the times, which the next call sets back to zero.
  rounds(10);
  const before = heap().data / 2 ** 20;
  rounds(1000);
  const after = heap().data / 2 ** 20;
  Object.assign(output, { error, info });

  console.log(`\nA window of ${NODES} nodes, opened and closed 1,000 times`);
  // The sum is in milliseconds over the 1,000 rounds of the second call; whoever changes that
  // count must change the divisors and the texts too.
  console.log(`  opening and its first frame  ${(opening / 1000).toFixed(3)} ms`);
  console.log(`  closing and a frame          ${(closing / 1000).toFixed(3)} ms`);
  console.log(`  heap after 10 rounds ${before.toFixed(2)} MB, after 1,010 rounds ${after.toFixed(2)} MB`);
}
