import { JsonAsset } from "../../engine/assets/Asset.ts";
import { output } from "../../engine/base/console.ts";
import { vemo } from "../vemo.ts";

/** The JSON assets of the game's config folder, and numbers in JSON texts that are too long for a number. */
export class JsonUtil {
  private static readonly loaded = new Map<string, unknown>();

  static get<T = unknown>(name: string): T | undefined {
    return JsonUtil.loaded.get(name) as T | undefined;
  }

  /** A value that can't be loaded is told to the console, and the callback gets none. */
  static load<T = unknown>(name: string, onDone: (value?: T) => void): void {
    if (JsonUtil.loaded.has(name)) {
      onDone(JsonUtil.get(name));
      return;
    }
    vemo.res.load(pathOf(name), JsonAsset, (error, asset) => {
      if (asset) JsonUtil.loaded.set(name, asset.json);
      else output.warn(error?.message);
      onDone(JsonUtil.get(name));
    });
  }

  static loadAsync<T = unknown>(name: string): Promise<T | undefined> {
    return new Promise((resolve) => JsonUtil.load<T>(name, resolve));
  }

  static release(name: string): void {
    JsonUtil.loaded.delete(name);
    vemo.res.release(pathOf(name));
  }

  /** Puts the named fields' numbers of nine and more digits into quotes, so that 64-bit ids keep every digit. */
  static jsonStringFormat(text: string, fieldNames: readonly string[]): string {
    return text.replace(/"([^"]*)":(\d{9,})(?![\d.eE])/g, (whole, name: string, digits: string) =>
      fieldNames.includes(name) ? `"${name}":"${digits}"` : whole,
    );
  }
}

const pathOf = (name: string): string => `config/game/${name}`;
