import "../framework/dialogs/index.ts";
import "../game/common/index.ts";
import "../game/main/index.ts";
import "./login/index.ts";
import { registerComponents } from "../engine/core/classes.ts";
import { director } from "../engine/core/Director.ts";
import { Node } from "../engine/core/Node.ts";
import { UITransform } from "../engine/core/UITransform.ts";
import { LayerUtil } from "../framework/layers/LayerUtil.ts";
import { Root } from "../framework/start/Root.ts";
import { vemo } from "../framework/vemo.ts";
import { UIConfigData } from "../framework/window/UIConfigData.ts";
import { GameStateManager } from "./GameStateManager.ts";
import "./procedures/ProcedureError.ts";
import { ProcedureLaunch } from "./procedures/ProcedureLaunch.ts";
import { ProcedureManager } from "./procedures/ProcedureManager.ts";

/** The game's entry: once the framework is up, it sends the player on the way from launch to the running game. */
export class Main extends Root {
  protected override initGui(): void {
    vemo.gui.init(UIConfigData);
  }

  protected override run(): void {
    ProcedureManager.instance.change(new ProcedureLaunch());
    GameStateManager.instance.Setup();
  }
}

registerComponents(Main);

/** Opens the entry scene: the battle's layer, and the interface above it. */
export function startGame(): void {
  const root = new Node("Root");
  const main = root.addComponent(Main);
  main.game = new Node("Game");
  // Only cameras see it.
  main.game.layer = LayerUtil.AVATAR.mask;
  main.gui = new Node("Gui");
  main.gui.addComponent(UITransform);
  root.addChild(main.game);
  root.addChild(main.gui);
  director.scene.addChild(root);
}
