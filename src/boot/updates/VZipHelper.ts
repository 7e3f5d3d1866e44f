import { BufferAsset } from "../../engine/assets/Asset.ts";
import { output } from "../../engine/base/console.ts";
import { vemo } from "../../framework/vemo.ts";
import { SdkManager } from "../sdk/SdkManager.ts";
import { ZipArchive } from "./ZipArchive.ts";

type Done = (content: unknown) => void;
/** Logs why an archive couldn't be opened, and gives none. */
type Opener = (path: string) => Promise<ZipArchive | undefined>;

/**
 * Config tables from archives. An archive is opened by the first table that is read from it, and stays open until the config
 * cache has loaded what it wanted.
 */
export class VZipHelper {
  private static readonly _jsZipDatas = new Map<string, Promise<ZipArchive | undefined>>();

  /** One entry of an archive in the bundle of the tables, as an object or as bytes; null when there is none to be had. */
  static loadzipfile(path: string, entry: string, done: Done, asBytes: boolean): void {
    void VZipHelper.read(path, entry, asBytes, openFromBundle).then(done);
  }

  /** The same for an archive that the refresh has saved. */
  static loadzipfileWX(path: string, entry: string, done: Done, asBytes: boolean): void {
    void VZipHelper.read(path, entry, asBytes, openSaved).then(done);
  }

  static release(): void {
    const paths = [...VZipHelper._jsZipDatas.keys()];
    VZipHelper._jsZipDatas.clear();
    for (const path of paths) {
      vemo.res.release(path);
      output.log(`释放${path}`);
    }
  }

  private static async read(path: string, entry: string, asBytes: boolean, open: Opener): Promise<unknown> {
    const archive = await VZipHelper.archiveAt(path, open);
    if (!archive) {
      output.log(`Zip未缓存 ${path}`);
      return null;
    }
    try {
      if (asBytes) return archive.readBytes(entry);
      // The table is a text inside the entry's own object.
      const { data } = JSON.parse(archive.readText(entry)) as { data: string };
      return JSON.parse(data);
    } catch (error) {
      output.error(`加载Zip内文件错误 ${path}`, entry, error);
      return null;
    }
  }

  private static archiveAt(path: string, open: Opener): Promise<ZipArchive | undefined> {
    const known = VZipHelper._jsZipDatas.get(path);
    if (known) return known;
    const opening = open(path).then((archive) => {
      // The next table tries again.
      if (!archive) VZipHelper._jsZipDatas.delete(path);
      return archive;
    });
    VZipHelper._jsZipDatas.set(path, opening);
    return opening;
  }
}

function openFromBundle(path: string): ReturnType<Opener> {
  return new Promise((resolve) =>
    vemo.res.load(path, BufferAsset, (error, asset) => {
      if (!asset) output.error(`加载zip错误:${error?.message}`);
      resolve(asset ? unpack(path, asset.bytes) : undefined);
    }),
  );
}

function openSaved(path: string): ReturnType<Opener> {
  return new Promise((resolve) =>
    SdkManager.instance.onWxReadFile(
      `${path}.zip`,
      "",
      ({ data }) => {
        output.log("(微信)读取Zip数据");
        resolve(unpack(path, typeof data === "string" ? data : new Uint8Array(data), "(微信)"));
      },
      (error) => {
        output.error(`(微信)读取Zip失败 ${path}`, error);
        resolve(undefined);
      },
    ),
  );
}

/** Nothing, and a line in the log, when the data is no archive. */
export function unpack(path: string, data: string | Uint8Array, logPrefix = ""): ZipArchive | undefined {
  try {
    const archive = new ZipArchive(data);
    output.log(`${logPrefix}解析Zip成功 ${path}`, archive.names);
    return archive;
  } catch (error) {
    output.error(`${logPrefix}解析Zip失败 ${path}`, error);
    return undefined;
  }
}
