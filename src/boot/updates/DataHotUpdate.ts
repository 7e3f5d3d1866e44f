import { DataCache } from "../../config/DataCache.ts";
import { type Asset, type AssetType, BufferAsset, JsonAsset } from "../../engine/assets/Asset.ts";
import { output } from "../../engine/base/console.ts";
import { readUtf8 } from "../../engine/base/utf8.ts";
import { Dictionary } from "../../framework/collections/Dictionary.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import type { HotConfig } from "../../framework/settings/GameConfig.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { loginType } from "../../net/login/loginSettings.ts";
import { NetConfig } from "../../net/login/NetConfig.ts";
import { netSlots } from "../../net/slots.ts";
import { host } from "../../platform/Host.ts";
import { TABLE_FOLDER } from "../hosts/wechat/WxFiles.ts";
import { launchText } from "../loading/launchTexts.ts";
import { SdkManager } from "../sdk/SdkManager.ts";
import { VZipHelper } from "./VZipHelper.ts";

type Loaded<T> = (content?: T | null) => void;
/** Versions by table, in the order of the manifest. */
type Versions = Dictionary<string, string>;

const ARCHIVE = "zipconfig";
const MANIFEST = `${TABLE_FOLDER}/configVersion.txt`;
/** The share of the bar that is full when the downloads start. */
const CHECKED = 0.05;

/**
 * Where the table files come from: the bundle that the client is shipped with or, on the mini-game platform, copies that are
 * refreshed from a server at every start. The manifest that the copies follow is replaced last, so an interrupted refresh is
 * repaired by the next.
 */
export class DataHotUpdate {
  /** The manifest in force; none before a refresh has finished. */
  static currentConfigVersionDic: Versions | undefined;

  private static get settings(): HotConfig {
    const { hotconfig, plvHotConfig, rkHotConfig } = vemo.config.game.data;
    const type = NetConfig.instance.login_type;
    if (type === loginType.PLV) return plvHotConfig;
    return type === loginType.TEST && host.flags.wechat ? rkHotConfig : hotconfig;
  }

  static get HOT_CONFIG_URL(): string {
    return DataHotUpdate.settings.server;
  }
  static get USE_HOT_CONFIG(): boolean {
    return DataHotUpdate.settings.enable;
  }
  static get USE_BIN(): boolean {
    return DataHotUpdate.settings.usebin;
  }

  /** Tables decide what the player sees and pays, so they are only taken over a connection that nobody can change. */
  static get refreshes(): boolean {
    return host.flags.wechat && DataHotUpdate.USE_HOT_CONFIG && isSafe(DataHotUpdate.HOT_CONFIG_URL);
  }

  /** The config cache asks these at every use. */
  static readonly switches: typeof DataCache.switches = {
    useBin: () => DataHotUpdate.USE_BIN,
    useZip: () => DataHotUpdate.settings.usezip,
    language: () => LocalizationManager.currentLanguage,
  };

  /** Comes back only when every table is up to date; after a failure the player's way on is a restart. */
  static async check(): Promise<void> {
    if (!DataHotUpdate.refreshes) {
      if (host.flags.wechat && DataHotUpdate.USE_HOT_CONFIG) output.error("配置表热更新只支持https地址");
      output.log("非微信游戏，已跳过检查配置表热更新");
      return;
    }
    try {
      await DataHotUpdate.downloadManifest();
    } catch (error) {
      DataHotUpdate.downloadErrorTips((error as Error).message);
      await new Promise(() => {});
    }
  }

  static async downloadManifest(): Promise<void> {
    const sdk = SdkManager.instance;
    if (!sdk.onWxAccessSync(TABLE_FOLDER)) {
      await done((ok, fail) => sdk.onWxMkdir(TABLE_FOLDER, ok, fail), `（微信）创建文件夹失败 ${TABLE_FOLDER}`);
    }
    show(0, `${launchText(900020046)}.`);
    const remoteText = readUtf8(await fetchFile(MANIFEST));
    output.log("读取本地清单");
    const localText = sdk.onWxAccessSync(MANIFEST) ? await readText(MANIFEST, launchText(900020051)) : "";
    const remote = await DataHotUpdate.comparisonVersion(localText, remoteText);
    await write(MANIFEST, remoteText, "清单文件保存失败", launchText(900020052));
    output.log("清单文件保存成功");
    show(1, launchText(900020047));
    output.log("更新已完成");
    DataHotUpdate.currentConfigVersionDic = remote;
  }

  /** Fetches all that differs, and gives the remote manifest once it is written. */
  static async comparisonVersion(localText: string, remoteText: string): Promise<Versions> {
    output.log("解析本地清单", localText);
    output.log("解析远程清单", remoteText);
    const [local, remote] = [DataHotUpdate.parseVersionFile(localText), DataHotUpdate.parseVersionFile(remoteText)];
    show(CHECKED, `${launchText(900020046)}..`);
    if (local.size > 0) show(CHECKED, `${launchText(900020046)}...`);
    // A copy that is gone counts as new.
    for (const name of [...local.keys]) {
      if (!SdkManager.instance.onWxAccessSync(fileOf(name, local.Get(name)!))) local.Delete(name);
    }
    const wanted: [name: string, version: string][] = [];
    for (const name of remote.keys) {
      // Read from the archive, which has a version of its own.
      if (DataCache.USE_ZIP && DataCache.loadFromZip.includes(name)) continue;
      const [newest, old] = [remote.Get(name), local.Get(name)];
      if (!newest) output.error(`清单对比时发现以外情况${name} ${newest} ${old}`);
      else if (newest !== old) {
        wanted.push([name, newest]);
        if (old) removeOld(name, old);
      }
    }
    if (wanted.length === 0) output.log("无需更新配置表");
    let written = 0;
    await Promise.all(
      wanted.map(async ([name, version]) => {
        await download(name, version);
        written++;
        const part = written / wanted.length;
        show(Math.min(1, CHECKED + part), `${launchText(900020048)} ${Math.floor(part * 100)}%`);
      }),
    );
    return remote;
  }

  /** One line a table, "name:version". Both become parts of paths, so nothing else may stand in them. */
  static parseVersionFile(text: string): Versions {
    const versions: Versions = new Dictionary();
    for (const line of text.split("\n").map((part) => part.trim())) {
      if (line === "") continue;
      const parts = line.split(":");
      const [name = "", version = ""] = parts;
      if (parts.length !== 2) output.error(`版本清单文件中分割后长度不为2,内容${line}`);
      else if (!/^[\w.-]+$/.test(name + version) || line.includes(".."))
        output.error(`版本清单文件中有非法字符,内容${line}`);
      else if (versions.Has(name)) output.error(`版本清单文件中发现重复的键,内容${name}`);
      else versions.Set(name, version);
    }
    return versions;
  }

  static downloadErrorTips(text: string): void {
    const restart = (): void => SdkManager.instance.restartGame();
    netSlots.openTips?.({
      titleText: launchText(900020049),
      contentText: text,
      sureBtnText: launchText(900020041),
      sureCallBack: () => SdkManager.instance.onWxRemoveAllSavedFile(restart),
      backgroundClose: false,
    });
  }

  static readonly loadBinFunc = (name: string, onLoaded: Loaded<Uint8Array>): void => {
    if (DataHotUpdate.refreshes) loadSaved(name, onLoaded);
    else loadShipped(name, BufferAsset, (asset) => onLoaded(asset?.bytes ?? null));
  };

  static readonly loadJsonFunc = (name: string, onLoaded: Loaded<unknown>): void => {
    if (DataHotUpdate.refreshes) loadSaved(name, (bytes) => onLoaded(bytes ? jsonOf(bytes) : null));
    else loadShipped(name, JsonAsset, (asset) => onLoaded(asset?.json ?? null));
  };

  static readonly loadBINFromZipFunc = (archive: string, entry: string, onLoaded: Loaded<Uint8Array>): void =>
    loadFromArchive(archive, entry, onLoaded as Loaded<unknown>, true);

  static readonly loadJsonFromZipFunc = (archive: string, entry: string, onLoaded: Loaded<unknown>): void =>
    loadFromArchive(archive, entry, onLoaded, false);
}

const isSafe = (address: string): boolean => address.startsWith("https://");
const extensionOf = (name: string): string => (name === ARCHIVE ? ".zip" : DataHotUpdate.USE_BIN ? ".bin" : ".json");
/** The same on the server and on the device. */
const fileOf = (name: string, version: string): string => `${TABLE_FOLDER}/${name}_${version}${extensionOf(name)}`;

/** Null for a file that was damaged on the device: whoever waits for it is answered all the same. */
function jsonOf(bytes: Uint8Array): unknown {
  try {
    return JSON.parse(readUtf8(bytes));
  } catch {
    return null;
  }
}

function show(part: number, text: string): void {
  vemo.message.dispatchEvent(GameEvent.LoadingPercUpdate, part);
  vemo.message.dispatchEvent(GameEvent.LoadingTextUpdate, text);
}

/** Waits for the platform; `failure` is what the player is told. */
function done<T>(start: (ok: (result: T) => void, fail: () => void) => void, failure: string): Promise<T> {
  return new Promise((resolve, reject) => start(resolve, () => reject(new Error(failure))));
}

async function readText(path: string, failure: string): Promise<string> {
  const sdk = SdkManager.instance;
  const { data } = await done<{ data: unknown }>((ok, fail) => sdk.onWxReadFile(path, "utf8", ok, fail), failure);
  return String(data);
}

function write(path: string, data: string | ArrayBuffer, errorLog: string, failure: string): Promise<unknown> {
  return done((ok, fail) => SdkManager.instance.onWxWriteFile(path, data, "utf8", ok, fail), failure).catch((error) => {
    output.error(errorLog);
    throw error;
  });
}

function fetchFile(path: string): Promise<Uint8Array> {
  const address = `${DataHotUpdate.HOT_CONFIG_URL}/${path}`;
  return new Promise((resolve, reject) => {
    const fail = (reason: string): void => reject(new Error(`${reason} ${path}`));
    host.request(
      { method: "GET", address, binary: true },
      {
        onLoad: (status, body) =>
          status === 200 && body.length > 0 ? resolve(body as Uint8Array) : fail(`HTTP ${status}`),
        onError: () => fail("网络连接失败"),
        onTimeout: () => fail("网络连接超时"),
      },
    );
  });
}

async function download(name: string, version: string): Promise<void> {
  const path = fileOf(name, version);
  const bytes = await fetchFile(path);
  // A broken table must not take the place of one that works.
  if (path.endsWith(".json")) JSON.parse(readUtf8(bytes));
  const entry = `${name}_${version}`;
  await write(path, bytes.slice().buffer, `写入配置表文件错误:${entry}`, `${launchText(900020050)}:${entry}`);
  output.log(`写入微信完成:${entry}`);
}

/** Nothing waits for it. */
function removeOld(name: string, version: string): void {
  output.log(`删除旧表${name}_${version}`);
  const removed = (): void => output.log(`删除旧表成功 ${name}_${version}`);
  const failed = (): void => output.error(`删除旧表失败${name}_${version}`);
  SdkManager.instance.onWxRemoveSavedFile(fileOf(name, version), removed, failed);
}

function loadSaved(name: string, onLoaded: Loaded<Uint8Array>): void {
  const version = DataHotUpdate.currentConfigVersionDic?.Get(name);
  if (!version) {
    output.error(`（微信）配置表加载失败${name} 清单中没有该配置表信息`);
    return onLoaded(null);
  }
  vemo.log.trace(`Begin-（微信）加载配置:${name}`);
  SdkManager.instance.onWxReadFile(
    fileOf(name, version),
    "",
    ({ data }) => onLoaded(new Uint8Array(data as ArrayBuffer)),
    () => onLoaded(null),
  );
}

function loadShipped<T extends Asset>(name: string, type: AssetType<T>, onLoaded: (asset?: T) => void): void {
  vemo.log.trace(`Begin-加载配置:${name}`);
  const path = `${TABLE_FOLDER}/${name}`;
  vemo.res.load(path, type, (error, asset) => {
    if (error) output.warn(`Error:${error.message}`);
    onLoaded(asset);
    vemo.res.release(path);
  });
}

function loadFromArchive(archive: string, entry: string, onLoaded: Loaded<unknown>, asBytes: boolean): void {
  const path = `${TABLE_FOLDER}/${archive}`;
  if (!DataHotUpdate.refreshes) {
    vemo.log.trace(`Begin-加载ZIP配置:${entry}`);
    return VZipHelper.loadzipfile(path, entry, onLoaded, asBytes);
  }
  vemo.log.trace(`Begin-（微信）加载ZIP配置:${entry}`);
  const version = DataHotUpdate.currentConfigVersionDic?.Get(archive);
  if (version) return VZipHelper.loadzipfileWX(`${path}_${version}`, entry, onLoaded, asBytes);
  output.error(`（微信）zip压缩包加载失败${archive} 清单中没有该配置表信息`);
  onLoaded(null);
}
