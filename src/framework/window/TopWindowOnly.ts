import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { director } from "../../engine/core/Director.ts";
import type { Node } from "../../engine/core/Node.ts";
import { UIOpacity } from "../../engine/draw/UIOpacity.ts";
import { Veil } from "../../engine/draw/Veil.ts";
import { stopAllByTarget, tween } from "../../engine/tween/index.ts";
import { LayerUI } from "../layers/LayerUI.ts";

const FADE_SECONDS = 0.2;

/**
 * What only the top window shows, of those that have it: the dark behind it, and the line that says how it is left. Five gifts
 * over each other would turn the game black.
 */
export class TopWindowOnly extends Component {
  static readonly requires = [UIOpacity];
  private static readonly present = new Set<TopWindowOnly>();

  /** It is a dark. Otherwise it is a line, and belongs to the window that it lies in. */
  dims = false;
  private firstFrame = 0;

  /** For a window that is still hidden, nothing makes way. */
  static settle(): void {
    const shown = [...TopWindowOnly.present].filter(({ node }) => !Veil.isOver(node));
    if (shown.length === 0) return;
    const all = shown.map((part) => ({ part, place: placeOf(part.node) }));
    all.sort((a, b) => (isAbove(a.place, b.place) ? 1 : -1));
    const parts = all.map(({ part }) => part);
    const dark = parts.findLastIndex(({ dims }) => dims);
    const top = windowOf(parts.at(-1)!.node);
    for (const [index, part] of parts.entries()) part.show(index >= dark && (part.dims || windowOf(part.node) === top));
  }

  override onEnable(): void {
    this.firstFrame = director.frame;
    TopWindowOnly.present.add(this);
    TopWindowOnly.settle();
  }
  override onDisable(): void {
    TopWindowOnly.present.delete(this);
    this.show(true);
    TopWindowOnly.settle();
  }

  /** The dark that goes makes way as slowly as that of the new window comes. That of a window that opens below never shows. */
  private show(shown: boolean): void {
    const opacity = this.getComponent(UIOpacity)!;
    stopAllByTarget(opacity);
    if (shown) opacity.opacity = 255;
    else if (this.firstFrame === director.frame) opacity.opacity = 0;
    else if (opacity.opacity > 0) tween(opacity).to(FADE_SECONDS, { opacity: 0 }).start();
  }
}

export function windowOf(node: Node): Node {
  let at = node;
  while (at.parent && !(at.parent instanceof LayerUI)) at = at.parent;
  return at;
}

/** The node's indices among its siblings, from the scene downwards. */
function placeOf(node: Node): number[] {
  const place: number[] = [];
  for (let at: Node | undefined = node; at; at = at.parent) place.unshift(at.siblingIndex);
  return place;
}

function isAbove(a: readonly number[], b: readonly number[]): boolean {
  const fork = a.findIndex((index, depth) => index !== b[depth]);
  return fork >= 0 && a[fork]! > (b[fork] ?? -1);
}

registerComponents(TopWindowOnly);
