/** The ways into the game that the tour and the flows share, in Node and in a page that is used again and again. */

import { endGame } from "../../src/boot/endGame.ts";
import { startGame } from "../../src/boot/Main.ts";
import { ProcedureCheckGame } from "../../src/boot/procedures/ProcedureCheckGame.ts";
import { ProcedureManager } from "../../src/boot/procedures/ProcedureManager.ts";
import { sdkSettings } from "../../src/boot/sdk/sdkSettings.ts";
import type { LoginController } from "../../src/boot/windows/LoginWindow.ts";
import { showScene } from "../../src/debug/sample/index.ts";
import type { AssetContent, AssetSource } from "../../src/engine/assets/AssetSource.ts";
import { LocalizationManager } from "../../src/framework/text/LocalizationManager.ts";
import { vemo } from "../../src/framework/vemo.ts";
import { UIModuleManager } from "../../src/framework/window/UIModuleManager.ts";
import { SERVED, servedSdkSettings, settings } from "../settings.ts";
import { resetClient } from "../testkit/client.ts";
import type { PlayedStage } from "../testkit/player.ts";
import type { Language, StopOptions } from "./stop.ts";
import type { Visitor } from "./Visitor.ts";

let launched = false;

/** Ends what ran before, and launches the client, or a test page, in a new world. */
export function launch(source: AssetSource, language: Language, { page, world }: StopOptions = {}): PlayedStage {
  // A procedure that is under way would go on listening.
  ProcedureManager.instance.change(null);
  if (launched) endGame();
  launched = true;
  const stage = resetClient(speaking(language, source), world);
  vemo.random.setSeed(1);
  Object.assign(sdkSettings, servedSdkSettings);
  if (page) {
    LocalizationManager.instance.ChangeLanguage(language);
    showScene(page);
  } else startGame();
  return stage;
}

function speaking(defaultLanguage: Language, source: AssetSource): AssetSource {
  const config: AssetContent = { kind: "json", json: { ...settings, config: { ...settings.config, defaultLanguage } } };
  return {
    open: (...asked) => source.open(...asked),
    list: (...asked) => source.list(...asked),
    loadPack: source.loadPack && ((...asked) => source.loadPack!(...asked)),
    loadRemote: (address, done) => source.load("resources", address.replace(SERVED, ""), done),
    load: (bundle, path, done) => (path === "config" ? done(undefined, config) : source.load(bundle, path, done)),
  };
}

const loginWindow = (): LoginController | undefined => UIModuleManager.GetCtrl<LoginController>("LoginView");

export const untilLogin = (visitor: Visitor): Promise<void> => visitor.until(() => loginWindow()?.LoginCallback);

/** Answers the login window's two questions without its taps, and waits until the game runs. */
export async function logIn(visitor: Visitor, account: string): Promise<void> {
  await untilLogin(visitor);
  loginWindow()!.LoginCallback!(account);
  await visitor.until(() => loginWindow()?.selectServerCallBack);
  loginWindow()!.selectServerCallBack!(loginWindow()!.serverId!);
  await untilGame(visitor);
}

/** A new hero first plays through a story. */
export const untilGame = (visitor: Visitor): Promise<void> =>
  visitor.until(() => ProcedureManager.instance.last_IProcedure instanceof ProcedureCheckGame, 180);
