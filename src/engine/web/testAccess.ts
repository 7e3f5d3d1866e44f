import { assetManager } from "../assets/AssetManager.ts";
import { type ConsoleOutput, output } from "../base/console.ts";
import { transformPoint, type Vec2 } from "../base/math.ts";
import { director } from "../core/Director.ts";
import type { Node } from "../core/Node.ts";
import { view } from "../core/view.ts";
import { Label } from "../text/Label.ts";
import { tweens } from "../tween/index.ts";
import type { TestAccess } from "./testAccessTypes.ts";

export function openTestAccess(canvas: HTMLCanvasElement): void {
  const access: TestAccess = {
    find: (name, index = 0) => {
      const place = middleOf(name, index);
      const page = canvas.getBoundingClientRect();
      return place && { x: page.left + place.x, y: page.top + place.y };
    },
    color: (name) => {
      const { x, y } = middleOf(name, 0)!;
      const density = canvas.width / view.windowSize.width;
      return [
        ...canvas
          .getContext("2d")!
          .getImageData(x * density, y * density, 1, 1)
          .data.slice(0, 3),
      ];
    },
    text: (name, index = 0) => seen(name, index)?.getComponent(Label)?.string ?? null,
    windows: () => layers().flatMap((layer) => layer.children.filter(shows).map((node) => node.name)),
    idle: () =>
      director.commands.length > 0 && !assetManager.loading && !tweens.moving && document.fonts.status === "loaded",
    logs: [],
  };
  for (const kind of ["log", "info", "warn", "error"] satisfies (keyof ConsoleOutput)[]) {
    const print = output[kind];
    output[kind] = (...values) => {
      access.logs.push([kind, ...values.map(String)].join(" "));
      print(...values);
    };
  }
  Object.assign(window, { game: access });
}

const shows = (node: Node): boolean => node.activeInHierarchy && node.drawnOpacity > 0;

const seen = (name: string, index: number): Node | undefined =>
  named([director.scene], name.split("/")).filter(shows)[index];

/** In points of the window. */
function middleOf(name: string, index: number): Vec2 | null {
  const node = seen(name, index);
  if (!node?.transform) return null;
  const { left, bottom, width, height } = node.transform;
  const { x, y } = transformPoint(node.worldMatrix, left + width / 2, bottom + height / 2);
  return view.toWindow(x, y);
}

const fits = (node: Node, name: string): boolean =>
  node.name === name || node.name.replace(/#$/, "").split("@").at(-1) === name;

/** Every node below the given ones that the last name means, in the order of the tree. */
function named(within: readonly Node[], names: readonly string[]): Node[] {
  const [first, ...rest] = names;
  const found = new Set<Node>();
  for (const root of within) {
    root.walk((node) => {
      if (node !== root && fits(node, first!)) found.add(node);
    });
  }
  return rest.length === 0 ? [...found] : named([...found], rest);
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
