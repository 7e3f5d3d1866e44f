import { instantiate, type Prefab } from "../../../engine/assets/Prefab.ts";
import { output } from "../../../engine/base/console.ts";
import { Component } from "../../../engine/core/Component.ts";
import { registerComponents } from "../../../engine/core/classes.ts";
import { director } from "../../../engine/core/Director.ts";
import type { Node } from "../../../engine/core/Node.ts";

/** It lies beside the game's root, above all layers, and outlives every logout. */
export const debugMenu = (): Node | null => director.scene.getChildByName("EasyDebug");

export function toggleDebugMenu(): void {
  const menu = debugMenu();
  if (menu) menu.active = !menu.active;
}

/** On the login screen. It makes the debug menu, but never shows it: who plays isn't known yet. */
export class refEaseMenu extends Component {
  easyMenuPrefab: Prefab | null = null;

  tryOpen(): void {
    const menu = debugMenu() ?? (this.easyMenuPrefab && instantiate(this.easyMenuPrefab));
    if (!menu) return output.error("未设置EasyMenu预制体");
    menu.active = false;
    if (!menu.parent) director.addPersistRootNode(menu);
  }

  tryClose(): void {
    debugMenu()?.destroy();
  }
}

registerComponents(refEaseMenu);
