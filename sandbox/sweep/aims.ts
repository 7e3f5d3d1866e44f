/** What can be tapped in a window, as a player would see it. */
import type { Vec2 } from "../../src/engine/base/math.ts";
import type { Node } from "../../src/engine/core/Node.ts";
import { Button } from "../../src/engine/widgets/Button.ts";
import { ScrollView } from "../../src/engine/widgets/ScrollView.ts";
import { Toggle } from "../../src/engine/widgets/Toggle.ts";
import { ListItem, VirtualList } from "../../src/engine/widgets/VirtualList.ts";
import { VToggle } from "../../src/framework/widgets/VToggle.ts";
import { closes } from "../tour/randomTaps.ts";
import { isOnScreen, lineOf, nameOf, shownIn, spotOf, spotsOf, touchedAt } from "../tour/screen.ts";

/** A list hears the taps on its rows, if it does anything with them, and is drawn on to further ones. */
export function heardFor(node: Node): Node[] {
  const list = listAt(node);
  if (!list) return [node];
  const { scrollOffset: at, maxScrollOffset: end } = list;
  const goesOn = at.x < end.x - 1 || at.y < end.y - 1;
  const rows = list.onItemClicked ? list.content!.children.filter((cell) => list.indexOf(cell) >= 0) : [];
  return goesOn ? [node, ...rows] : rows;
}

/** Not one that is a button itself. */
export const listAt = (node: Node): VirtualList | null =>
  node.getComponent(Button) ? null : node.getComponent(VirtualList);

const listOf = (node: Node): Node | undefined => lineOf(node.parent).find((at) => at.getComponent(ScrollView));

/** Where a touch reaches it, also through the list that it is a row of. */
export function spotIn(node: Node): Vec2 | undefined {
  const isHeardByList = (spot: Vec2): boolean => isOnScreen(spot) && touchedAt(spot) === listOf(node);
  return spotOf(node) ?? (node.getComponent(ListItem) ? spotsOf(node).find(isHeardByList) : undefined);
}

/** What shows in a row: one that was claimed looks otherwise than one that can be. */
export function looksOf(node: Node): string {
  const row = lineOf(node).find((at) => at.getComponent(ListItem));
  const shown = row ? shownIn(row) : [];
  return shown.map(({ name }) => name).join();
}

/** How many others lie on it. Those are all drawn later. */
export const lyingOn = (node: Node, all: readonly Node[]): number =>
  all.slice(all.indexOf(node) + 1).filter((other) => {
    const [middle] = spotsOf(other);
    return middle && node.transform?.contains(middle.x, middle.y);
  }).length;

/** In a list such a name is that of a row. */
export const isExit = (node: Node): boolean =>
  (closes(nameOf(node)) || /exit\w*$/i.test(nameOf(node))) &&
  !lineOf(node.parent).some((at) => at.getComponent(ScrollView));
export const isTab = (node: Node): boolean => Boolean(node.getComponent(Toggle) ?? node.getComponent(VToggle));

/** Tells it from others of its name. */
export function keyOf(node: Node, all: readonly Node[]): string {
  const name = nameOf(node);
  const index = all.filter((other) => nameOf(other) === name).indexOf(node);
  return index > 0 ? `${name}[${index}]` : name;
}
