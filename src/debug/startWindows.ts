import { DataCache } from "../config/DataCache.ts";
import { BufferAsset } from "../engine/assets/Asset.ts";
import type { Node } from "../engine/core/Node.ts";
import { AudioManager } from "../framework/audio/AudioManager.ts";
import "../framework/dialogs/index.ts";
import { LayerManager } from "../framework/layers/LayerManager.ts";
import { persistNode } from "../framework/persist.ts";
import { vemo } from "../framework/vemo.ts";
import { UIConfigData } from "../framework/window/UIConfigData.ts";

/** As much of the start-up as windows need that are shown without a game. Of the tables it loads the texts alone. */
export async function startWindows(root: Node): Promise<void> {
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
}
