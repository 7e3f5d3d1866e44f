/*
 * Loads config tables by name from the shipped bundle, as bytes or as parsed JSON, and tells the
 * config cache which format and language to use. The switches read a settings block chosen by
 * login type and platform. Both loaders warn on an error, hand over the content and then release
 * the asset.
 */
import type { DataCache } from "../../config/DataCache.ts";
import { BufferAsset, JsonAsset } from "../../engine/assets/Asset.ts";
import { output } from "../../engine/base/console.ts";
import type { HotConfig } from "../../framework/settings/GameConfig.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { loginType } from "../../net/login/loginSettings.ts";
import { NetConfig } from "../../net/login/NetConfig.ts";
import { host } from "../../platform/Host.ts";

type Loaded<T> = (content?: T | null) => void;

/** Where the table files come from: the bundle that the client is shipped with. */
export class DataHotUpdate {
  /**
   * PLV takes its own block on every platform; TEST takes `rkHotConfig` inside WeChat only, and
   * elsewhere falls to `hotconfig` like the remaining types.
   */
  private static get settings(): HotConfig {
    const { hotconfig, plvHotConfig, rkHotConfig } = vemo.config.game.data;
    const type = NetConfig.instance.login_type;
    if (type === loginType.PLV) return plvHotConfig;
    return type === loginType.TEST && host.flags.wechat ? rkHotConfig : hotconfig;
  }

  /** The config cache asks these at every use. */
  static readonly switches: typeof DataCache.switches = {
    useBin: () => DataHotUpdate.settings.usebin,
    useZip: () => DataHotUpdate.settings.usezip,
    language: () => LocalizationManager.currentLanguage,
  };

  static readonly loadBinFunc = (name: string, done: Loaded<Uint8Array>): void => {
    vemo.log.trace(`Begin-加载配置:${name}`);
    const path = `gameconfig/${name}`;
    vemo.res.load(path, BufferAsset, (error, asset) => {
      if (error) output.warn(`Error:${error.message}`);
      // A failed load ends in null, so whoever waits is answered all the same.
      done(asset?.bytes ?? null);
      vemo.res.release(path);
    });
  };

  static readonly loadJsonFunc = (name: string, done: Loaded<unknown>): void => {
    vemo.log.trace(`Begin-加载配置:${name}`);
    const path = `gameconfig/${name}`;
    vemo.res.load(path, JsonAsset, (error, asset) => {
      if (error) output.warn(`Error:${error.message}`);
      done(asset?.json ?? null);
      // Released after `done`, so the receiver gets the content while the asset is still held.
      vemo.res.release(path);
    });
  };

  /** The client is shipped with single files only. */
  static readonly loadFromZipFunc = (_archive: string, _entry: string, done: Loaded<never>): void => done(null);
}
