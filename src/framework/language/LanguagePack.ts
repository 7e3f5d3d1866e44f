/*
 * Loads and releases what one language needs and tells the scene's components to show it. Loading
 * runs in sequence: pictures with their sprite frames, skeletons, the language's own texts, and
 * last the table shared by all languages. The texts go into `LanguageData`, where the labels look
 * them up.
 */
import { type Asset, JsonAsset, SpriteFrame } from "../../engine/assets/Asset.ts";
import { output } from "../../engine/base/console.ts";
import { director } from "../../engine/core/Director.ts";
import { JsonUtil } from "../storage/JsonUtil.ts";
import { vemo } from "../vemo.ts";
import { LanguageData } from "./LanguageData.ts";
import { LanguageLabel } from "./LanguageLabel.ts";
import { LanguageSpine } from "./LanguageSpine.ts";
import { LanguageSprite } from "./LanguageSprite.ts";

/** The assets of one language: "<folder>/<code>" each. What can't be loaded is reported and left as it was. */
export class LanguagePack {
  readonly json = "language/json";
  readonly texture = "language/texture";
  readonly spine = "language/spine";

  /**
   * The components read `LanguageData.current` and not the argument, so that must be set
   * beforehand. Pictures and skeletons change during this call, labels in their next update.
   */
  updateLanguage(_code: string): void {
    for (const root of director.scene.children) {
      for (const type of [LanguageLabel, LanguageSprite, LanguageSpine]) {
        for (const part of root.getComponentsInChildren<LanguageLabel | LanguageSprite | LanguageSpine>(type)) {
          part.language();
        }
      }
    }
  }

  /**
   * `onDone` comes after all steps, also when a folder failed to load, so it doesn't prove that
   * the pack is complete.
   */
  async loadLanguageAssets(code: string, onDone: (code: string) => void): Promise<void> {
    const pictures = await this.loadFolder(`${this.texture}/${code}`, "textures");
    // A sprite takes its frame from what is loaded.
    await Promise.all(pictures.map(({ path }) => vemo.res.loadAsync(`${path}/spriteFrame`, SpriteFrame)));
    await this.loadFolder(`${this.spine}/${code}`, "spine");
    const texts = await vemo.res.loadAsync(`${this.json}/${code}`, JsonAsset);
    // Without a loaded file the former texts stay in place.
    if (texts) {
      LanguageData.json = texts.json as typeof LanguageData.json;
      vemo.log.logConfig(`${this.json}/${code}下载语言包 json 资源`);
    }
    // Unlike the texts above, this is assigned whatever the result; if it is undefined, lookups
    // skip the table and fall back to the id.
    LanguageData.excel = await JsonUtil.loadAsync("Language");
    if (LanguageData.excel) vemo.log.logConfig("config/game/Language下载语言包 excel 资源");
    onDone(code);
  }

  /**
   * Takes back the language's two folders and its text file. The shared table isn't released,
   * since it serves other languages too, and `LanguageData` is left untouched.
   */
  releaseLanguageAssets(code: string): void {
    vemo.res.releaseDir(`${this.texture}/${code}`);
    vemo.log.logView(`${this.texture}/${code}释放语言 texture 资源`);
    vemo.res.release(`${this.json}/${code}`);
    vemo.log.logView(`${this.json}/${code}释放语言文字资源`);
    vemo.res.releaseDir(`${this.spine}/${code}`);
    vemo.log.logView(`${this.spine}/${code}释放语言 spine 资源`);
  }

  /**
   * Never rejects because of a failed folder: the error is logged and the promise resolves, with
   * an empty list if no assets were given. That lets the remaining steps of the pack run.
   */
  private loadFolder(folder: string, kind: string): Promise<Asset[]> {
    return new Promise((resolve) => {
      vemo.res.loadDir(folder, (error: Error | undefined, assets: Asset[] = []) => {
        if (error) output.error(error);
        else vemo.log.logConfig(`${folder}下载语言包 ${kind} 资源`);
        resolve(assets);
      });
    });
  }
}
