import { expect, test, vi } from "vitest";
import "../../src/battle/standStill.stops.ts";
import { output } from "../../src/engine/base/console.ts";
import { director } from "../../src/engine/core/Director.ts";
import type { Node } from "../../src/engine/core/Node.ts";
import { Veil } from "../../src/engine/draw/Veil.ts";
import "../../src/features/index.ts";
import "../features/index.ts";
import { nameOf, openWindows, pathIn, shownIn } from "../tour/screen.ts";
import { listHiding, type Visitor } from "../tour/Visitor.ts";
import { FileLine, playOver } from "./FileLine.ts";

vi.setConfig({ testTimeout: 300_000 });

/** What is drawn of a window, with its pictures. */
function drawnIn(name: string): Node[] {
  const window = openWindows().findLast((open) => open.name === name);
  const isDrawn = (node: Node): boolean => pathIn(node) !== undefined && !Veil.isOver(node);
  return window ? shownIn(window).filter(isDrawn) : [];
}

/** Half the screen. */
const WIDE = 360;

/** Which wide pictures come, within so many seconds, beside others that have been drawn before. */
async function watch(visitor: Visitor, name: string, seconds: number): Promise<Node[]> {
  const late: Node[] = [];
  const end = director.time + seconds * 1000;
  for (let before = new Set(drawnIn(name)); director.time < end; ) {
    await visitor.wait(0);
    const now = drawnIn(name);
    const isBeside = (node: Node): boolean =>
      [...before].some((other) => other !== node && other.isChildOf(node.parent!));
    late.push(...now.filter((node) => !before.has(node) && (node.transform?.width ?? 0) >= WIDE && isBeside(node)));
    before = new Set(now);
  }
  return late;
}

test.each([1, 0.3])("with each file %s s late, no window shows in parts over what was there before", async (delay) => {
  for (const kind of ["log", "warn", "error"] as const) vi.spyOn(output, kind).mockImplementation(() => {});
  const line = new FileLine();
  line.delay = delay * 1000;
  // With it, all that these windows need is at hand.
  line.onRequest = (path) => (path === "packs/windows" ? { drop: true } : undefined);
  const outing = playOver(line, { name: "MainView", window: "MainView" });
  const { visitor } = outing;
  try {
    await outing.arrive();
    for (const [button, name] of [
      ["featureBtn", "FeatureView"],
      ["shopBtn", "ShopView"],
      ["menuBtnItemHome", "HomeView"],
      ["menuBtnItemFamily", "FamilyView"],
    ] as const) {
      await visitor.tapAt(await visitor.reach(button), true);
      await visitor.until(() => drawnIn(name).length > 0);
      const first = drawnIn(name);
      const bannersLate = await watch(visitor, name, 4);
      // People and the pages of a shop may come later, on the window's own ground, but a page's banner comes with it.
      const holes = drawnIn(name).filter((late) => {
        const { tx: x, ty: y } = late.worldMatrix;
        return (
          !(late.transform && listHiding(late)) &&
          !first.some((drawn) => drawn === late || drawn.transform?.contains(x, y))
        );
      });
      expect([...holes, ...bannersLate].map(nameOf), name).toEqual([]);
      await visitor.closePopUps();
    }
  } finally {
    outing.end();
    line.close();
  }
});
