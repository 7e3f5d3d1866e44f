import { Node } from "../../engine/core/Node.ts";
import { TouchType } from "../../engine/input/index.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { WidgetEvent } from "../../engine/widgets/EventHandler.ts";
import type { Toggle } from "../../engine/widgets/Toggle.ts";
import { VButton } from "../widgets/VButton.ts";
import { VToggle } from "../widgets/VToggle.ts";

// Each of these gives a widget of any kind a handler, and answers how to take it away again.

export type Tappable = Node | Button | VButton | VToggle;
export type AnyToggle = Toggle | VToggle;

/** A node stands for its button, if it has one. */
export const tappedPart = (part: Tappable): Tappable =>
  part instanceof Node ? (part.getComponent(VButton) ?? part.getComponent(Button) ?? part) : part;

export function onTap(part: Tappable, handler: (event: unknown) => void): () => void {
  if (part instanceof VButton || part instanceof VToggle) {
    part.reg(handler);
    return () => part.unRegAll();
  }
  return part instanceof Node ? listen(part, TouchType.end, handler) : listen(part.node, WidgetEvent.click, handler);
}

export function onToggle(toggle: AnyToggle, handler: (checked: boolean) => void): () => void {
  const changed = (): void => handler(toggle.isChecked);
  return toggle instanceof VToggle ? onTap(toggle, changed) : listen(toggle.node, WidgetEvent.toggle, changed);
}

function listen(node: Node, event: string, handler: (event: unknown) => void): () => void {
  node.on(event, handler);
  return () => node.off(event, handler);
}
