import { DataCache } from "../../config/DataCache.ts";
import { BufferAsset } from "../../engine/assets/Asset.ts";
import type { Node } from "../../engine/core/Node.ts";
import { AudioManager } from "../../framework/audio/AudioManager.ts";
import "../../framework/dialogs/index.ts";
import { LayerManager } from "../../framework/layers/LayerManager.ts";
import { persistNode } from "../../framework/persist.ts";
import { vemo } from "../../framework/vemo.ts";
import { UIConfigData } from "../../framework/window/UIConfigData.ts";
import { ProxyDialogs } from "./Dialogs.ts";

/** The shared dialogs without a game: as much of the start-up as they need, and a window that opens them. */
export async function showDialogs(root: Node): Promise<void> {
  vemo.audio = persistNode("Sounds").addComponent(AudioManager);
  vemo.audio.load();
  vemo.gui = new LayerManager(root);
  vemo.gui.init(UIConfigData);
  const load = (name: string, done: (bytes?: Uint8Array) => void): void =>
    vemo.res.load(`gameconfig/${name}`, BufferAsset, (_error, file) => done(file?.bytes));
  const none = (): void => {};
  await DataCache.Setup(load, none, none, none);
  await DataCache.checkConfig("tblanguage");
  vemo.gui.open("Netinstable");
  ProxyDialogs.Open();
}
