import { assetManager } from "../assets/AssetManager.ts";
import { type ConsoleOutput, output } from "../base/console.ts";
import { transformPoint } from "../base/math.ts";
import { director } from "../core/Director.ts";
import type { Node } from "../core/Node.ts";
import { view } from "../core/view.ts";
import { tweens } from "../tween/index.ts";

/** What flows in a browser may ask the running game. Builds for players don't have it. */
export interface TestAccess {
  /**
   * The middle of a node on the page. It is named by its name or by the field that it fills, after names of nodes above it
   * where that is needed: "MailView/closeBtn". Of several such nodes that show, the index tells which; null: there is none.
   */
  find(name: string, index?: number): { x: number; y: number } | null;
  /** Names of the open windows, the lowest first. */
  windows(): string[];
  /** Nothing loads and nothing moves but what moves for ever. */
  idle(): boolean;
  /** What the console was told, each line with its kind in front. */
  readonly logs: string[];
}

export function openTestAccess(canvas: HTMLCanvasElement): void {
  const access: TestAccess = {
    find: (name, index = 0) => {
      const node = named([director.scene], name.split("/")).filter(shows)[index];
      if (!node?.transform) return null;
      const { left, bottom, width, height } = node.transform;
      const { x, y } = transformPoint(node.worldMatrix, left + width / 2, bottom + height / 2);
      const place = view.toWindow(x, y);
      const page = canvas.getBoundingClientRect();
      return { x: page.left + place.x, y: page.top + place.y };
    },
    windows: () => layers().flatMap((layer) => layer.children.filter(shows).map((node) => node.name)),
    idle: () => !assetManager.loading && !tweens.moving && document.fonts.status === "loaded",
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
