import { output } from "../engine/base/console.ts";
import { GameEvent } from "../framework/events/GameEvent.ts";
import { MessageManager } from "../framework/events/MessageManager.ts";
import { Logger } from "../framework/log/Logger.ts";
import { Sleep } from "../framework/nodes/ExtraHelper.ts";
import { ByteBuf } from "./ByteBuf.ts";
import type { MonsterGroup } from "./records/units.ts";
import { Tables } from "./Tables.ts";

/** Calls back once: with the content, or with nothing when there is none to be had. */
export type FileLoader<T> = (name: string, onLoaded: (content?: T | null) => void) => void;
export type ArchiveLoader<T> = (archive: string, entry: string, onLoaded: (content?: T | null) => void) => void;

/** What the cache asks of the rest of the client at every use. Start-up plugs the real answers in. */
export interface ConfigSwitches {
  /** Binary table files, or JSON. */
  useBin(): boolean;
  useZip(): boolean;
  language(): string;
}

const ARCHIVE = "zipconfig";
const STARTS_PER_PAUSE = 10;
/** Milliseconds before tables that failed are asked for again. */
const SECOND_TRY = 500;

/** The client's config: `DataCache.tables.TbTollgate.get(id)`. Owns the one table set and drives its loading. */
export class DataCache {
  /** The share of the loading bar that the tables fill. */
  static readonly TOTAL_LOAD_PERC = 0.9;
  static readonly _loadPreLanguage = ["正在拼命加载资源"];
  static readonly _loadPreLanguage_tc = ["LOADING"];
  static readonly _loadPreLanguage_en = ["LOADING"];

  /** Null until the first `Setup`; only what runs before it has to ask. */
  static tables: Tables = null as unknown as Tables;
  static switches: ConfigSwitches = { useBin: () => true, useZip: () => false, language: () => "cn" };
  static initloadCount = 0;
  static loadedTableCount = 0;
  /** File names that the full load leaves out. */
  static initLoad_except: string[] = [];
  /** File names of the tables that lie in the archive. */
  static loadFromZip: string[] = [];

  /** Read already for the full load that comes next. */
  private static ahead = new Set<string>();

  private static loadBin: FileLoader<Uint8Array>;
  private static loadJson: FileLoader<unknown>;
  private static loadZipBin: ArchiveLoader<Uint8Array>;
  private static loadZipJson: ArchiveLoader<unknown>;
  private static releaseZip: (() => void) | undefined;

  static get USE_BIN(): boolean {
    return DataCache.switches.useBin();
  }

  static get USE_ZIP(): boolean {
    return DataCache.switches.useZip();
  }

  static async Setup(
    loadBin: FileLoader<Uint8Array>,
    loadJson: FileLoader<unknown>,
    loadZipBin: ArchiveLoader<Uint8Array>,
    loadZipJson: ArchiveLoader<unknown>,
    releaseZip?: () => void,
  ): Promise<void> {
    Object.assign(DataCache, { loadBin, loadJson, loadZipBin, loadZipJson, releaseZip });
    DataCache.tables ??= new Tables(
      DataCache.USE_BIN ? DataCache.OnLoadAsyncFromBINFile : DataCache.OnLoadAsyncFromJSONFile,
    );
    DataCache.initLoad_except = [];
    DataCache.loadFromZip = [];
    DataCache.startBatch(DataCache.tables.tbNames.length);
    MessageManager.Instance.dispatchEvent(GameEvent.LoadingPercUpdate, 0);
    MessageManager.Instance.dispatchEvent(GameEvent.LoadingTextUpdate, "...");
  }

  private static startBatch(count: number): void {
    DataCache.initloadCount = count;
    DataCache.loadedTableCount = 0;
  }

  /** Does the work of the full load while the player has nothing to wait for, as long as `goesOn` says so. */
  static async readAhead(goesOn: () => Promise<boolean>): Promise<void> {
    const { tables } = DataCache;
    // What arrives after the full load has begun is none of the next one's.
    const ahead = DataCache.ahead;
    const left = tables.tbNames.filter((name) => !ahead.has(name));
    while (left.length > 0 && (await goesOn())) {
      const names = left.splice(0, STARTS_PER_PAUSE);
      await Promise.all(names.map((name) => tables.LoadAsync(name)));
      for (const name of names) if (!tables.hasFailed(name)) ahead.add(name);
    }
  }

  /** The full load after login. It always ends, and answers whether every table has been read. */
  static async loadNecessary(): Promise<boolean> {
    const { tables, loadFromZip, initLoad_except, ahead } = DataCache;
    const names = [...tables.tbNames.filter((name) => !loadFromZip.includes(name)), ...loadFromZip].filter(
      (name) => !initLoad_except.includes(name),
    );
    DataCache.startBatch(names.length);
    const left = names.filter((name) => !ahead.has(name));
    const pending = new Set(left);
    if (ahead.size > 0) DataCache.showLoaded((DataCache.loadedTableCount = names.length - left.length));
    DataCache.ahead = new Set();
    const loads: Promise<void>[] = [];
    for (const [i, name] of left.entries()) {
      const onDone = (): void => {
        pending.delete(name);
        const done = `${names.length - pending.size}/${names.length}`;
        Logger.logConfig(`加载计数 ${name} ${done} ${[...pending].join(",")}`);
        if (pending.size === 0) Logger.logConfig(`加载计数完成:${done}`);
      };
      loads.push(tables.LoadAsync(name, false, onDone));
      // The loading screen moves on in between.
      if (i % STARTS_PER_PAUSE === 0) await Sleep(1);
    }
    await Promise.all(loads);
    const complete = await DataCache.loadFailedAgain(names);
    tables.ResolveTables();
    return complete;
  }

  /** A second try for those of the tables that failed; answers whether all of them stand then. */
  static async loadFailedAgain(names: readonly string[]): Promise<boolean> {
    const { tables } = DataCache;
    const failed = names.filter((name) => tables.hasFailed(name));
    if (failed.length === 0) return true;
    await Sleep(SECOND_TRY);
    DataCache.loadedTableCount -= failed.length;
    await Promise.all(failed.map((name) => tables.LoadAsync(name)));
    return !failed.some((name) => tables.hasFailed(name));
  }

  static checkConfig(name: string, onDone?: () => void): Promise<void> {
    return DataCache.checkConfigs([name], onDone);
  }

  /** Makes sure of some tables, one after the other. */
  static async checkConfigs(names: readonly string[], onDone?: () => void): Promise<void> {
    for (const name of names) await DataCache.tables.LoadAsync(name, true);
    onDone?.();
    DataCache.TryReleaseZip();
  }

  /** The monster groups of waves are split over eleven tables; a wave's splice number names its table. */
  static getMonsterGroup(spliceNum: number, groupId: number): MonsterGroup | undefined {
    const name = monsterGroupTable(spliceNum);
    return name && DataCache.tables[`Tb${name}`]?.get(groupId);
  }

  /** For a splice number that doesn't exist `onDone` is never called. */
  static async CheckMonsterGroupAsync(spliceNum: number, onDone?: () => void): Promise<void> {
    const name = monsterGroupTable(spliceNum);
    if (!name) {
      Logger.logConfig(`CheckMonsterGroup error g : ${spliceNum}`);
      return;
    }
    await DataCache.checkConfig(`tb${name.toLowerCase()}`, onDone);
  }

  static TryReleaseZip(): void {
    DataCache.releaseZip?.();
  }

  static async OnLoadAsyncFromBINFile(name: string): Promise<ByteBuf> {
    const bytes = await DataCache.load(name, "bin", DataCache.loadBin, DataCache.loadZipBin);
    return new ByteBuf(bytes ?? undefined);
  }

  static OnLoadAsyncFromJSONFile(name: string): Promise<unknown> {
    return DataCache.load(name, "json", DataCache.loadJson, DataCache.loadZipJson);
  }

  private static async load<T>(
    name: string,
    extension: "bin" | "json",
    fromFile: FileLoader<T>,
    fromArchive: ArchiveLoader<T>,
  ): Promise<T | null | undefined> {
    const zipped = DataCache.USE_ZIP && DataCache.loadFromZip.includes(name);
    const content = await new Promise<T | null | undefined>((resolve) => {
      if (zipped) fromArchive(ARCHIVE, `${name}.${extension}`, resolve);
      else fromFile(name, resolve);
    }).catch(() => undefined);
    if (!content) {
      const what = zipped ? "ZIP" : extension === "bin" ? "BufferAsset " : "JSON";
      output.error(`${what}配置加载失败 [${name}]`);
    }
    DataCache.reportLoaded(`${zipped ? "完成-从ZIP加载配置文件:" : "完成-加载配置:"}${name}`);
    return content;
  }

  private static reportLoaded(line: string): void {
    const loaded = ++DataCache.loadedTableCount;
    DataCache.showLoaded(loaded);
    Logger.logConfig(`${line},${loaded}/${DataCache.initloadCount}`);
  }

  private static showLoaded(loaded: number): void {
    const part = loaded / DataCache.initloadCount;
    const text = `${DataCache.getPreLanguageText(0)} ${Math.floor(part * 100)}%`;
    MessageManager.Instance.dispatchEvent(GameEvent.LoadingPercUpdate, part * DataCache.TOTAL_LOAD_PERC);
    MessageManager.Instance.dispatchEvent(GameEvent.LoadingTextUpdate, text);
  }

  static getPreLanguageText(index: number): string {
    const language = DataCache.switches.language();
    if (language === "cn") return DataCache._loadPreLanguage[index]!;
    if (language === "tc") return DataCache._loadPreLanguage_tc[index]!;
    return DataCache._loadPreLanguage_en[index]!;
  }
}

type MonsterGroupTable = "MonsterGroup" | `MonsterGroup${1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9 | 10}`;

export function monsterGroupTable(spliceNum: number): MonsterGroupTable | undefined {
  if (!Number.isInteger(spliceNum) || spliceNum < 0 || spliceNum > 10) return undefined;
  return `MonsterGroup${spliceNum || ""}` as MonsterGroupTable;
}
