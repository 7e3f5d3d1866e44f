/*
 * Puts an object named game on the browser's window, through which tests ask the running game
 * where nodes are, what they show and whether it has come to rest. Places go from a node's middle
 * to points of the game's window, and from there to the page or to pixels of the canvas. Console
 * output is recorded from this call on.
 */
import { assetManager } from "../assets/AssetManager.ts";
import { type ConsoleOutput, output } from "../base/console.ts";
import type { Vec2 } from "../base/math.ts";
import { director } from "../core/Director.ts";
import type { Node } from "../core/Node.ts";
import { view } from "../core/view.ts";
import { middleOf as centreOf, seen, shows } from "../testing.ts";
import { Label } from "../text/Label.ts";
import { tweens } from "../tween/index.ts";
import { ScrollView } from "../widgets/ScrollView.ts";
import type { TestAccess } from "./testAccessTypes.ts";

export function openTestAccess(canvas: HTMLCanvasElement): void {
  const access: TestAccess = {
    find: (name, index = 0) => {
      const place = middleOf(name, index);
      const page = canvas.getBoundingClientRect();
      return place && { x: page.left + place.x, y: page.top + place.y };
    },
    color: (name) => {
      // Unlike find, this needs a node that shows: without one it throws.
      const { x, y } = middleOf(name, 0)!;
      // Pixels of the canvas for each point: 1600 across a window of 800 make 2.
      const density = canvas.width / view.windowSize.width;
      // A canvas with a WebGL context answers null to "2d", so this works only where the game
      // draws in 2D.
      return [
        ...canvas
          .getContext("2d")!
          .getImageData(x * density, y * density, 1, 1)
          .data.slice(0, 3),
      ];
    },
    text: (name, index = 0) => seen(name, index)?.getComponent(Label)?.string ?? null,
    windows: () => layers().flatMap((layer) => layer.children.filter(shows).map((node) => node.name)),
    // Before the first commands nothing has been shown, so an empty list doesn't count as rest. A
    // scroll view that moved in the current frame doesn't either.
    idle: () =>
      director.commands.length > 0 &&
      !assetManager.loading &&
      !tweens.moving &&
      ScrollView.movedIn < director.frame &&
      document.fonts.status === "loaded",
    logs: [],
  };
  for (const kind of ["log", "info", "warn", "error"] satisfies (keyof ConsoleOutput)[]) {
    // Kept before it is replaced; calling output[kind] inside the new function would call itself
    // without end.
    const print = output[kind];
    output[kind] = (...values) => {
      access.logs.push([kind, ...values.map(String)].join(" "));
      print(...values);
    };
  }
  Object.assign(window, { game: access });
}

/** In points of the window. */
function middleOf(name: string, index: number): Vec2 | null {
  const node = seen(name, index);
  if (!node?.transform) return null;
  const { x, y } = centreOf(node);
  return view.toWindow(x, y);
}

/** Windows lie on layers; before there are any, the scene itself is one. */
function layers(): Node[] {
  const found: Node[] = [];
  director.scene.walk((node) => {
    if (!node.name.startsWith("Layer")) return true;
    found.push(node);
    return false;
  });
  return found.length > 0 ? found : [director.scene];
}
