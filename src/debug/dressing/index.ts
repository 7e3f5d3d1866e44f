/*
 * Opens the dressing window on its own. The tables must be loaded before Open, because the
 * controller reads its wardrobe from them while it is being constructed.
 */
import "../../boot/login/index.ts";
import { DataCache } from "../../config/DataCache.ts";
import type { Node } from "../../engine/core/Node.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import { startWindows } from "../startWindows.ts";
import { ProxyDressing } from "./Dressing.ts";

/** A hero to be dressed, without a game. */
export async function showDressing(root: Node): Promise<void> {
  GameManager.instance.setup();
  await startWindows(root);
  await DataCache.loadNecessary();
  ProxyDressing.Open();
}
