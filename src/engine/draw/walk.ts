import type { Node } from "../core/Node.ts";
import type { DrawCommand } from "./commands.ts";

/**
 * The drawing walk: per node its opacity, what it draws itself, its children, and what it closes behind them.
 * A colour's alpha reaches the children too. It runs over everything once a frame, so it allocates nothing.
 */
export function drawTree(node: Node, list: DrawCommand[], opacity = 1): void {
  if (!node.active) return;
  node.refreshWorld();
  let own = opacity * node.localOpacity;
  const renderers = node.renderers;
  for (let i = 0; i < renderers.length; i++) {
    const renderer = renderers[i]!;
    if (renderer.life.running) own *= renderer.color.a / 255;
  }
  node.drawnOpacity = own;
  // What can't be seen is left out; whoever needs the place of a hidden node asks for its world matrix.
  if (own <= 0) return;
  for (let i = 0; i < renderers.length; i++) if (renderers[i]!.life.running) renderers[i]!.draw(list, own);
  const children = node.children;
  for (let i = 0; i < children.length; i++) drawTree(children[i]!, list, own);
  for (let i = renderers.length - 1; i >= 0; i--) if (renderers[i]!.life.running) renderers[i]!.drawAfter(list);
}
