/*
 * Brings the client's singletons back to their state before a launch, and launches the client if
 * asked. Resetting starts a server first, then clears the procedures, models, settings and scene,
 * and sets the source of assets last; starting does all this and then runs the game on the same
 * stage.
 */
import { GameStateManager } from "../../src/boot/GameStateManager.ts";
import { startGame } from "../../src/boot/Main.ts";
import { LoginRun } from "../../src/boot/procedures/LoginRun.ts";
import { ProcedureLoading } from "../../src/boot/procedures/ProcedureLoading.ts";
import { ProcedureManager } from "../../src/boot/procedures/ProcedureManager.ts";
import { SdkManager } from "../../src/boot/sdk/SdkManager.ts";
import { assetManager } from "../../src/engine/assets/AssetManager.ts";
import { director } from "../../src/engine/core/Director.ts";
import { ModelManager } from "../../src/framework/models/ModelManager.ts";
import { Root } from "../../src/framework/start/Root.ts";
import { NetConfig } from "../../src/net/login/NetConfig.ts";
import { sandboxSource } from "../content.ts";
import type { KeptTown } from "../server/town/Town.ts";
import { type PlayedStage, startServer } from "./player.ts";

/** The whole client, from its launch on, with the sandbox's content and a server in the same process. */
export function startClient(): PlayedStage {
  const stage = resetClient();
  startGame();
  return stage;
}

/** The same before its launch. */
export function resetClient(source = sandboxSource(), world?: KeptTown): PlayedStage {
  const stage = startServer(world);
  // These objects outlive a single run, so a second launch in the same process would otherwise
  // meet what the first one left in them.
  ProcedureManager.instance.dispose();
  GameStateManager.instance.Dispose();
  ProcedureLoading.done = false;
  LoginRun.begin();
  ModelManager.instance.Dispose();
  SdkManager.reset();
  NetConfig.reset();
  Root.reset();
  director.reset();
  assetManager.source = source;
  return stage;
}
