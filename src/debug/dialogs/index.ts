import type { Node } from "../../engine/core/Node.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { UIModuleManager } from "../../framework/window/UIModuleManager.ts";
import { startWindows } from "../startWindows.ts";
import "./Dialogs.ts";

/** The shared dialogs without a game, and a window that opens them. */
export async function showDialogs(root: Node): Promise<void> {
  await startWindows(root);
  // By names alone, which the build must keep: this is how windows find their controllers.
  const config = { layer: LayerType.UI, prefab: "uiprefab/DialogsView" };
  UIModuleManager.openUi("DialogsView", "DialogsController", config);
}
