/*
 * Base for components that show a picture or skeleton by id. Setting the id, the start of the
 * component and a change of language all lead to `language`, where a subclass builds its path and
 * passes it to `showAt`, which hands a found asset to `show`.
 */
import type { Asset, AssetType } from "../../engine/assets/Asset.ts";
import { output } from "../../engine/base/console.ts";
import { Component } from "../../engine/core/Component.ts";
import { vemo } from "../vemo.ts";
import { LanguageData } from "./LanguageData.ts";

/** Shows an asset of the language pack, which must be loaded already, in the current language. */
export abstract class LanguageAsset<A extends Asset> extends Component {
  protected _dataID = "";

  get dataID(): string {
    return this._dataID;
  }
  set dataID(value: string) {
    this._dataID = value;
    this.language();
  }

  override start(): void {
    this.language();
  }

  abstract language(): void;
  protected abstract show(asset: A): void;

  /**
   * An asset that isn't there is logged under the subclass's name, and the node keeps what it
   * showed before.
   */
  protected showAt(path: string, type: AssetType<A>): void {
    const asset = vemo.res.get(path, type);
    if (asset) this.show(asset);
    else output.error(`[${this.constructor.name}] 资源不存在 ${path}`);
  }

  /**
   * With language "en" and id "logo" this gives "en/logo". It is computed at each use, so a later
   * call follows the current language.
   */
  protected get place(): string {
    return `${LanguageData.current}/${this._dataID}`;
  }
}
