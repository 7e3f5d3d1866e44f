import type { Node } from "../../engine/core/Node.ts";
import { startWindows } from "../startWindows.ts";
import { ProxyDialogs } from "./Dialogs.ts";

/** The shared dialogs without a game, and a window that opens them. */
export async function showDialogs(root: Node): Promise<void> {
  await startWindows(root);
  ProxyDialogs.Open();
}
