import { Color } from "../base/Color.ts";
import type { Node } from "../core/Node.ts";
import { Renderer } from "./Renderer.ts";

const CLEAR = new Color(255, 255, 255, 0);

/** Keeps a node with all below it out of sight and out of reach, while everything there goes on living. */
export class Veil extends Renderer {
  static isOver(node: Node): boolean {
    for (let at: Node | undefined = node; at; at = at.parent) {
      for (const renderer of at.renderers) if (renderer instanceof Veil) return true;
    }
    return false;
  }

  override onPlaced(): void {
    super.onPlaced();
    this.color = CLEAR;
  }

  override draw(): void {}
}
