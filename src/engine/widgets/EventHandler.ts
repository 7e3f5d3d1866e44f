import { output } from "../base/console.ts";
import type { Node } from "../core/Node.ts";

/** Names a method to call: prefabs keep lists of these on buttons, toggles and sliders, and the game adds its own. */
export interface EventHandler {
  target: Node | null;
  /** Class name of the component on the target. */
  component: string;
  handler: string;
  /** Given to the method behind the event's own arguments. */
  customData?: unknown;
}

/** What the node of a widget tells code that listens to it, each time with the widget itself. */
export const WidgetEvent = {
  click: "click",
  toggle: "toggle",
  slide: "slide",
  scrolling: "scrolling",
  textChanged: "text-changed",
  editingEnded: "editing-ended",
  editingReturn: "editing-return",
} as const;

export function emitEvents(handlers: readonly EventHandler[], ...args: unknown[]): void {
  for (const { target, component, handler, customData } of [...handlers]) {
    if (!target?.isValid) continue;
    const owner = target.getComponent(component) as unknown as Record<string, unknown> | null;
    const method = owner?.[handler];
    if (typeof method === "function") method.apply(owner, customData === undefined ? args : [...args, customData]);
    else output.warn(`${target.name} has no ${component}.${handler} to call`);
  }
}
