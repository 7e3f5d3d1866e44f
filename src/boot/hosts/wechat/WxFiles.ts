import { output } from "../../../engine/base/console.ts";
import { host } from "../../../platform/Host.ts";
import type { Failure, FileSystem } from "../../../platform/minigame/WeChat.ts";

type Done<Result = unknown> = (result: Result) => void;
type Fail = (error: Failure) => void;

/** Where the refreshed config tables lie. */
export const TABLE_FOLDER = "gameconfig";

/**
 * The mini-game platform's file system. Paths are relative to the client's own directory and can't leave it. On other hosts
 * nothing is done and nobody is called.
 */
export class WxFiles {
  /** Without an encoding the data comes as bytes. */
  onWxReadFile(path: string, encoding: string, ok?: Done<{ data: string | ArrayBuffer }>, fail?: Fail): void {
    const filePath = pathOf(path);
    // The platform takes bytes to be wanted when there is no encoding at all, not an empty one.
    files()?.readFile({ filePath, ...(encoding && { encoding }), success: ok, fail: failed("读取文件", path, fail) });
  }

  onWxWriteFile(path: string, data: string | ArrayBuffer = "", encoding = "utf8", ok?: Done, fail?: Fail): void {
    files()?.writeFile({ filePath: pathOf(path), data, encoding, success: ok, fail: failed("写入文件", path, fail) });
  }

  onWxSaveFile(path: string, ok?: Done, fail?: Fail): void {
    const filePath = pathOf(path);
    files()?.saveFile({ tempFilePath: filePath, filePath, success: ok, fail: failed("保存文件", path, fail) });
  }

  onWxMkdir(path: string, ok?: Done, fail?: Fail): void {
    files()?.mkdir({ dirPath: pathOf(path), recursive: true, success: ok, fail: failed("创建文件夹", path, fail) });
  }

  onWxRmdir(path: string, ok?: Done, fail?: Fail): void {
    const success = (result: unknown): void => {
      output.log(`（微信）删除文件夹成功 ${path}`);
      ok?.(result);
    };
    files()?.rmdir({ dirPath: pathOf(path), recursive: true, success, fail: failed("删除文件夹", path, fail) });
  }

  onWxAccessSync(path: string): boolean {
    try {
      files()?.accessSync(pathOf(path));
      return host.weChat !== undefined;
    } catch {
      return false;
    }
  }

  onWxAccess(path: string, ok?: Done, fail?: Fail): void {
    files()?.access({ path: pathOf(path), success: ok, fail });
  }

  onWxUnzip(zipPath: string, targetPath: string, ok?: Done, fail?: Fail): void {
    const [zipFilePath, target] = [pathOf(zipPath), pathOf(targetPath)];
    files()?.unzip({ zipFilePath, targetPath: target, success: ok, fail: failed("解压", zipPath, fail) });
  }

  onWxRemoveSavedFile(path: string, ok?: Done, fail?: Fail): void {
    files()?.removeSavedFile({ filePath: pathOf(path), success: ok, fail: failed("删除文件", path, fail) });
  }

  onWxDownloadFile(url: string, ok?: Done<{ tempFilePath: string }>, fail?: Fail, progress?: Done<object>): void {
    const download = host.weChat?.downloadFile({ url, success: ok, fail });
    if (progress) download?.onProgressUpdate(progress);
  }

  /**
   * Forgets the refreshed tables, which are all that the client keeps of what it downloads. The way goes on even when they
   * can't be removed: the next refresh finds what is left.
   */
  onWxRemoveAllSavedFile(done: () => void): void {
    if (this.onWxAccessSync(TABLE_FOLDER)) this.onWxRmdir(TABLE_FOLDER, done, done);
    else done();
  }
}

const files = (): FileSystem | undefined => host.weChat?.getFileSystemManager();

function pathOf(path: string): string {
  if (path.split(/[\\/]/).includes("..")) throw new Error(`${path} leads out of the client's directory`);
  return `${host.weChat?.env.USER_DATA_PATH}/${path}`;
}

const failed =
  (what: string, path: string, fail?: Fail): Fail =>
  (error) => {
    output.error(`（微信）${what}失败 ${path}`, error);
    fail?.(error);
  };
