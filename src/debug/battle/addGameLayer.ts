import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { LayerUtil } from "../../framework/layers/LayerUtil.ts";
import { GameTimeManager } from "../../framework/start/GameTimeManager.ts";
import { vemo } from "../../framework/vemo.ts";

/** The node under which the battle lies, for a scene that wasn't started as the game is. */
export function addGameLayer(): void {
  const root = new Node("Game");
  root.layer = LayerUtil.AVATAR.mask;
  director.scene.addChild(root);
  vemo.game = new GameTimeManager(root);
}
