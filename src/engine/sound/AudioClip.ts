/*
 * Makes a loaded sound an asset that tells its length in seconds, and registers how the asset
 * manager builds one from content.
 */
import { Asset } from "../assets/Asset.ts";
import { assetManager } from "../assets/AssetManager.ts";
import type { Sound } from "../assets/AssetSource.ts";

export class AudioClip extends Asset {
  constructor(
    path: string,
    readonly sound: Sound,
  ) {
    super(path);
  }

  /** Seconds. */
  get duration(): number {
    return this.sound.duration;
  }
}

assetManager.define("sound", (path, content) => new AudioClip(path, (content as { sound: Sound }).sound));
