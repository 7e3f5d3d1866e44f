/** What a player sees on the screen, and where a finger gets through to it. */
import { transformPoint, type Vec2 } from "../../src/engine/base/math.ts";
import { director } from "../../src/engine/core/Director.ts";
import type { Node } from "../../src/engine/core/Node.ts";
import { view } from "../../src/engine/core/view.ts";
import { Sprite } from "../../src/engine/draw/Sprite.ts";
import { nodeAt } from "../../src/engine/input/hit.ts";
import { Skeleton } from "../../src/engine/skeleton/Skeleton.ts";
import { allSeen, shows } from "../../src/engine/testing.ts";
import { DelegateComponent } from "../../src/framework/layers/DelegateComponent.ts";
import { LayerUI } from "../../src/framework/layers/LayerUI.ts";
import { LayerType } from "../../src/framework/layers/ViewParams.ts";

/** The node and all above it, upwards. */
export function lineOf(node: Node | undefined): Node[] {
  const line: Node[] = [];
  for (let at = node; at; at = at.parent) line.push(at);
  return line;
}

export const isWithin = (node: Node | undefined, outer: Node): boolean => lineOf(node).includes(outer);

export const windowOf = (node: Node | undefined): Node | undefined =>
  lineOf(node).find(({ parent }) => parent instanceof LayerUI);

/** All that shows below a node, in the order of the drawing. */
export function shownIn(root: Node): Node[] {
  const found: Node[] = [];
  const enter = (node: Node): void => {
    if (!shows(node)) return;
    found.push(node);
    for (const child of node.children) enter(child);
  };
  enter(root);
  return found;
}

/** Of the picture or the figure that the node shows itself. */
export const pathIn = (node: Node): string | undefined =>
  node.getComponent(Sprite)?.spriteFrame?.path ?? node.getComponent(Skeleton)?.skeletonData?.path;

/** The lowest first. Toasts are none. The busy sign is always open, and counts only while it is in the way. */
export function openWindows(): Node[] {
  const found: Node[] = [];
  director.scene.walk((node) => {
    if (!(node instanceof LayerUI)) return node.active;
    if (node.name === LayerType.Notify) return false;
    found.push(...node.children.filter((child) => child.activeInHierarchy && child.getComponent(DelegateComponent)));
    return false;
  });
  return found.filter((window) => window.name !== "Netinstable" || shownIn(window).length > 1);
}

/** What a name means: "closeBtn", "MailView/closeBtn", "clickBtn[2]". Of several windows that have it, the top one counts. */
export function nodeNamed(name: string): Node | undefined {
  const [, path = name, index = 0] = /^(.*)\[(\d+)\]$/.exec(name) ?? [];
  const all = allSeen(path).filter((node) => lineOf(node).every(shows));
  const top = windowOf(all.at(-1));
  return all.filter((node) => windowOf(node) === top)[Number(index)];
}

/** As shares of a box: the middle, and then places that a panel leaves free of the ground behind it. */
const SPOTS = [
  [0.5, 0.5],
  [0.2, 0.5],
  [0.8, 0.5],
  [0.5, 0.2],
  [0.5, 0.8],
  [0.02, 0.02],
] as const;

export function spotsOf(node: Node): Vec2[] {
  if (!node.transform) return [];
  const { left, bottom, width, height } = node.transform;
  return SPOTS.map(([x, y]) => transformPoint(node.worldMatrix, left + width * x, bottom + height * y));
}

export function isOnScreen({ x, y }: Vec2): boolean {
  const { width, height } = view.designSize;
  return x >= 0 && x <= width && y >= 0 && y <= height;
}

/** The guide's overlay hears every touch, and lets it through. */
export function touchedAt({ x, y }: Vec2): Node | undefined {
  const top = nodeAt(director.scene, x, y);
  return top?.name === "GuideView" ? nodeAt(director.scene, x, y, new Set([top])) : top;
}

/** Where a touch reaches the node itself or something in it. */
export function spotOf(node: Node): Vec2 | undefined {
  let inner: Vec2 | undefined;
  for (const spot of spotsOf(node).filter(isOnScreen)) {
    const touched = touchedAt(spot);
    if (touched === node) return spot;
    if (isWithin(touched, node)) inner ??= spot;
  }
  return inner;
}

/** A node by the names that a stop would use for it: "MailView/ListView/titleLabel". */
export function nameOf(node: Node): string {
  const window = windowOf(node);
  const line = lineOf(node);
  const names = line.slice(0, window ? line.indexOf(window) + 1 : -1).map(({ name }) => name);
  const telling = names.filter((name, index) => index === 0 || index === names.length - 1 || name.includes("@"));
  return telling
    .map((name) => name.replace(/#$/, "").split("@").at(-1))
    .reverse()
    .join("/");
}
