/** Whether a window says how it is left, and tells the truth. */
import type { Node } from "../../src/engine/core/Node.ts";
import { view } from "../../src/engine/core/view.ts";
import { Label } from "../../src/engine/text/Label.ts";
import { Button } from "../../src/engine/widgets/Button.ts";
import { LayerType } from "../../src/framework/layers/ViewParams.ts";
import { texts } from "../../src/framework/text/LocalizationManager.ts";
import { CLOSE_HINT } from "../prefabs/vocabulary/panels.ts";
import { nameOf, shownIn, spotOf, touchedAt, windowOf } from "./screen.ts";
import type { Visitor } from "./Visitor.ts";

const OK = 900010001;

/** Taps beside the window's panel, unless a button leads out. The window may be gone after it. */
export async function wayOutFindings(visitor: Visitor, window: Node): Promise<string[]> {
  const beside = { x: 8, y: view.designSize.height / 2 };
  const ground = touchedAt(beside);
  // What stands on the undimmed game, as an item's bubble, goes with the next tap wherever that is.
  // The guide's hand says where to tap.
  if (window.parent?.name === LayerType.Guide) return [];
  if (!ground || shownIn(ground).every(({ renderers }) => renderers.length === 0)) return [];
  // A page belongs to the frame in which it lies.
  const shown = [window, windowOf(ground) ?? window].flatMap(shownIn);
  const hint = shown.find(({ name }) => name.endsWith(CLOSE_HINT) || name.endsWith("closeHint"));
  if (!hint && shown.some(leadsOut)) return [];
  await visitor.tapAt(beside);
  await visitor.wait(0.5);
  const isThere = (node: Node): boolean => node.isValid && node.activeInHierarchy;
  if (!hint) return isThere(window) ? [] : ["closes by a tap beside it, and nothing says so"];
  // A panel within the window may go alone.
  return isThere(hint) ? [`${nameOf(hint)} promises a way out that isn't one`] : [];
}

/** A cross and its like, or a plain "OK". */
const leadsOut = (node: Node): boolean =>
  !!node.getComponent(Button) &&
  (/(?:close|cancel|exit|return|back)(?:btn|button)?$/i.test(node.name) ||
    node.getComponentInChildren(Label)?.string === texts.get(OK)) &&
  !!spotOf(node);
