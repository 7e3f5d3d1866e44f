import { md5 } from "@noble/hashes/legacy.js";
import { bytesToHex } from "@noble/hashes/utils.js";
import { JsonAsset } from "../../engine/assets/Asset.ts";
import { vemo } from "../../framework/vemo.ts";
import { host } from "../../platform/Host.ts";
import type {
  CodeUpdater,
  DownloadedFile,
  ProjectManifest,
  UpdateEvent,
  UpdateProgress,
} from "../../platform/native/NativeApp.ts";
import { SdkManager } from "../sdk/SdkManager.ts";

/** What the player sees of an update. */
export interface HotOptions {
  onVersionInfo(versions: { local: string; server: string }): void;
  onNeedToUpdate(code: number, totalBytes: number): void;
  /** Also when there is nothing to compare with: the shipped version goes on. */
  onNoNeedToUpdate(code: number): void;
  onUpdateFailed(code: number): void;
  onUpdateSucceed(): void;
  onUpdateProgress(progress: UpdateProgress): void;
}

enum State {
  None,
  Check,
  Update,
}

/** The app's own start reads it, before any code of the client is loaded. */
const SEARCH_PATHS = "HotUpdateSearchPaths";
const SAFE_PATH = /^(?!.*\.\.)[\w.-]+(\/[\w.-]+)*$/;

/**
 * Replaces the client's code and assets in the phone app by what a server offers. The app compares and downloads; here is
 * decided what it may take: over a safe connection only, unchanged, and into its own directory.
 */
export class Hot {
  state = State.None;
  private options!: HotOptions;
  private assetsMgr?: CodeUpdater;

  private get storagePath(): string {
    return `${host.native?.writablePath}vemo_framework_remote`;
  }

  /** Loads the manifest that the client was shipped with, and looks for a newer version. */
  init(options: HotOptions): void {
    const { native } = host;
    if (!native) return;
    this.options = options;
    if (this.assetsMgr) return;
    log("【热更新界面】开始加载本地热更新配置文件");
    vemo.res.load("resources", "project", JsonAsset, (_error, asset) => {
      if (!asset) {
        log("【热更新界面】缺少热更新配置文件");
        return options.onNoNeedToUpdate(0);
      }
      log("========================搜索路径========================");
      for (const [i, path] of native.searchPaths.entries()) log(`[${i}]: ${path}`);
      log("======================================================");
      this.assetsMgr = native.createUpdater({
        manifest: asset.json,
        storagePath: this.storagePath,
        compareVersions: (local, server) => this.compare(local, server),
        verify: isUnchanged,
      });
      log(`【热更新】热更资源存放路径: ${this.storagePath}`);
      this.checkUpdate();
    });
  }

  checkUpdate(): void {
    const manager = this.assetsMgr;
    if (!manager) return log("【热更新】请先初始化");
    const manifest = manager.ready ? manager.localManifest : undefined;
    if (!manifest || !isSafe(manifest)) {
      log(manager.ready ? "【热更新】加载本地 manifest 失败 ..." : "【热更新】未初始化");
      return this.options.onNoNeedToUpdate(0);
    }
    log(`【热更新】本地包地址: ${manifest.packageUrl}`);
    log(`【热更新】远程 project.manifest 地址: ${manifest.remoteManifestUrl}`);
    log(`【热更新】远程 version.manifest 地址: ${manifest.remoteVersionUrl}`);
    this.state = State.Check;
    manager.onEvent = (event) => this.onEvent(manager, event);
    manager.check();
  }

  hotUpdate(): void {
    const manager = this.assetsMgr;
    if (!manager) return log("【热更新】请先初始化");
    this.state = State.Update;
    manager.onEvent = (event) => this.onEvent(manager, event);
    manager.update();
  }

  retryUpdate(): void {
    this.assetsMgr?.downloadFailedFiles();
  }

  clearHotUpdateStorage(): void {
    host.native?.removeDirectory(this.storagePath);
  }

  /** Nobody is told any more what comes of it. */
  stop(): void {
    if (this.assetsMgr) this.assetsMgr.onEvent = undefined;
  }

  private compare(local: string, server: string): number {
    log(`【热更新】客户端版本: ${local}, 当前最新版本: ${server}`);
    this.options.onVersionInfo({ local, server });
    return compareVersions(local, server);
  }

  private onEvent(manager: CodeUpdater, event: UpdateEvent): void {
    const { options } = this;
    switch (event.kind) {
      case "upToDate":
        log("【热更新】当前版本与远程版本一致且无须更新");
        return options.onNoNeedToUpdate(event.code);
      case "newVersion":
        if (!manager.remoteManifest || !isSafe(manager.remoteManifest)) {
          log("【热更新】远程 manifest 不安全, 不更新");
          return options.onNoNeedToUpdate(event.code);
        }
        log("【热更新】发现新版本,请更新");
        return options.onNeedToUpdate(event.code, manager.totalBytes);
      case "fileUpdated":
        return log("【热更新】资产更新");
      case "progress":
        if (this.state !== State.Update) return;
        log(`【热更新】更新中...${event.downloadedFiles},${event.totalFiles},${event.percent}`);
        return options.onUpdateProgress(event);
      case "finished":
        this.stop();
        this.useNewFiles(manager);
        return options.onUpdateSucceed();
      case "failed":
        log(`【热更新】更新错误...code:${event.code},message:${event.message}`);
        this.stop();
        return options.onUpdateFailed(event.code);
    }
  }

  /** What was downloaded is found before what was shipped, from the next start on. */
  private useNewFiles(manager: CodeUpdater): void {
    const native = host.native!;
    const inside = (path: string): boolean => `${path}/`.startsWith(`${this.storagePath}/`) && !path.includes("..");
    const newPaths = (manager.localManifest?.searchPaths ?? []).filter(inside);
    const searchPaths = [...new Set([...newPaths, ...native.searchPaths])];
    host.storage.setItem(SEARCH_PATHS, JSON.stringify(searchPaths));
    native.searchPaths = searchPaths;
    log(`【热更新】更新成功searchPaths:${searchPaths}`);
    log(`【热更新】更新成功newPaths:${newPaths}`);
  }
}

/** Less than 0 when the server's version is newer. Missing parts count as 0, but a longer version is newer than its start. */
export function compareVersions(local: string, server: string): number {
  const [ours, theirs] = [local.split(/\./), server.split(/\./)];
  for (const [i, part] of ours.entries()) {
    const difference = Number.parseInt(part, 10) - Number.parseInt(theirs[i] ?? "0", 10);
    if (difference !== 0) return difference;
  }
  return theirs.length > ours.length ? -1 : 0;
}

const log = (text: string): void => SdkManager.instance.onNativeLog(text);

const isUnchanged = ({ path, md5: digest, bytes }: DownloadedFile): boolean =>
  SAFE_PATH.test(path) && bytesToHex(md5(bytes)) === digest.toLowerCase();

const isSafe = ({ version, packageUrl, remoteManifestUrl, remoteVersionUrl }: ProjectManifest): boolean =>
  SAFE_PATH.test(version) &&
  !version.includes("/") &&
  [packageUrl, remoteManifestUrl, remoteVersionUrl].every((address) => address.startsWith("https://"));
