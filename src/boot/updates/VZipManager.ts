/*
 * Opens zip archives from the resources bundle and turns their entries into text, JSON values or
 * textures. loadZipRes must have stored an archive under its path before loadZipFile or
 * getFilesList can find anything in it. Both loading methods hand null to their callback when
 * there is nothing to give. Nothing here removes an archive or a kept entry, so they stay as long
 * as the instance.
 */
import { BufferAsset, Texture } from "../../engine/assets/Asset.ts";
import { output } from "../../engine/base/console.ts";
import type { Picture } from "../../engine/draw/commands.ts";
import { decodeBase64 } from "../../framework/storage/base64.ts";
import { vemo } from "../../framework/vemo.ts";
import { unpack } from "./VZipHelper.ts";
import type { ZipArchive } from "./ZipArchive.ts";

type Done<T> = (content: T | null) => void;

const BUNDLE = "resources";

/** Archives of texts, pictures and JSON, each entry a record that tells its kind. What was read as text or JSON is kept. */
export class VZipManager {
  private static singleton?: VZipManager;
  /** Makes a picture of a JPEG file's bytes, where the host can. */
  static decodePicture: ((bytes: Uint8Array) => Promise<Picture>) | undefined;

  private readonly _jsZipDatas = new Map<string, ZipArchive>();
  private readonly _jsZipFiles = new Map<string, unknown>();

  static get instance(): VZipManager {
    VZipManager.singleton ??= new VZipManager();
    return VZipManager.singleton;
  }

  loadZipRes(path: string, done: Done<ZipArchive>): void {
    vemo.res.load(BUNDLE, path, BufferAsset, (error, asset) => {
      if (!asset) output.error("加载zip文件失败...", path, error);
      const archive = asset && unpack(path, asset.bytes);
      if (archive) this._jsZipDatas.set(path, archive);
      done(archive ?? null);
    });
  }

  /** An entry of an archive that is open. */
  async loadZipFile(path: string, entry: string, done: Done<unknown>): Promise<void> {
    // Stays null when the archive isn't open, and when reading, parsing or decoding throws. The
    // callback runs after the try, so an error of its own isn't logged as a bad entry.
    let content: unknown = null;
    try {
      const text = this._jsZipDatas.get(path)?.readText(entry);
      if (text !== undefined) content = await this.fileFormatConversion(path, entry, text);
    } catch (error) {
      output.error(`加载Zip内文件错误 ${path}`, entry, error);
    }
    done(content);
  }

  getFilesList(path: string): readonly string[] {
    return this._jsZipDatas.get(path)?.names ?? [];
  }

  /**
   * Undefined until loadZipFile has read the entry, and for pictures even then.
   */
  getZipFile(path: string, entry: string): unknown {
    return this._jsZipFiles.get(`${path}/${entry}`);
  }

  /**
   * JSON is parsed twice: a record with type "JsonAsset" and data "[1]" first gives the string
   * "[1]", then the array. A picture returns before the map is filled, so it is decoded anew at
   * each call.
   */
  private async fileFormatConversion(path: string, entry: string, text: string): Promise<unknown> {
    const { type, data } = JSON.parse(text) as { type: string; data: string };
    if (type === "ImageAsset") {
      const picture = await VZipManager.decodePicture?.(decodeBase64(data));
      return picture ? new Texture(`${path}/${entry}`, picture) : null;
    }
    if (type !== "TextAsset" && type !== "JsonAsset") return null;
    const content: unknown = type === "TextAsset" ? data : JSON.parse(data);
    this._jsZipFiles.set(`${path}/${entry}`, content);
    return content;
  }
}
