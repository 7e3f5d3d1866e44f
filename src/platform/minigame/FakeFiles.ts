/*
 * Imitates asynchronous file calls over a map of contents and a set of directories. Each callback
 * method works on these at once, then hands its outcome to `end`, which calls `success` or `fail`
 * a microtask later; only `accessSync` reports by throwing. Directories are not derived from file
 * paths: `writeFile` needs the parent to have been made by `mkdir` or `unzip`, while a test may
 * put entries into `files` directly.
 */
import type { Answer, FileSystem } from "./WeChat.ts";

type Content = string | ArrayBuffer;

/** The platform's file system in memory. Paths that `broken` names fail, as on a full device. */
export class FakeFiles implements FileSystem {
  readonly files = new Map<string, Content>();
  readonly directories = new Set<string>();
  broken: (path: string) => boolean = () => false;

  readFile({
    filePath,
    encoding,
    ...answer
  }: { filePath: string; encoding?: string } & Answer<{ data: Content }>): void {
    const data = this.files.get(filePath);
    // The result is built even for a missing file, hence the empty defaults in `asText` and
    // `asBytes`; `fail` never sees it.
    this.end(answer, filePath, data !== undefined, { data: encoding ? asText(data) : asBytes(data) });
  }

  writeFile({ filePath, data, ...answer }: { filePath: string; data: Content } & Answer): void {
    // Only the direct parent counts: "user/a/b.txt" needs "user/a" in the set.
    const works = this.directories.has(parentOf(filePath)) && !this.broken(filePath);
    if (works) this.files.set(filePath, data);
    this.end(answer, filePath, works);
  }

  saveFile({ tempFilePath, filePath, ...answer }: { tempFilePath: string; filePath: string } & Answer): void {
    const data = this.files.get(tempFilePath);
    if (data !== undefined) this.files.set(filePath, data);
    this.end(answer, tempFilePath, data !== undefined);
  }

  mkdir({ dirPath, ...answer }: { dirPath: string } & Answer): void {
    const works = !this.broken(dirPath);
    if (works) this.directories.add(dirPath);
    this.end(answer, dirPath, works);
  }

  rmdir({ dirPath, ...answer }: { dirPath: string } & Answer): void {
    const works = this.directories.has(dirPath) && !this.broken(dirPath);
    if (works) {
      this.directories.delete(dirPath);
      // The slash spares "user/ab.txt" when "user/a" goes. Only files are dropped here;
      // directories further down keep their own entries.
      for (const path of [...this.files.keys()]) if (path.startsWith(`${dirPath}/`)) this.files.delete(path);
    }
    this.end(answer, dirPath, works);
  }

  access({ path, ...answer }: { path: string } & Answer): void {
    this.end(answer, path, this.has(path));
  }

  accessSync(path: string): void {
    if (!this.has(path)) throw new Error(`no such file or directory ${path}`);
  }

  unzip({ zipFilePath, targetPath, ...answer }: { zipFilePath: string; targetPath: string } & Answer): void {
    // Nothing is unpacked: the target merely exists afterwards, and a test that needs files in it
    // puts them there.
    if (this.has(zipFilePath)) this.directories.add(targetPath);
    this.end(answer, zipFilePath, this.has(zipFilePath));
  }

  removeSavedFile({ filePath, ...answer }: { filePath: string } & Answer): void {
    // `delete` tells whether the file was there, which decides the outcome.
    this.end(answer, filePath, this.files.delete(filePath));
  }

  private has(path: string): boolean {
    return this.files.has(path) || this.directories.has(path);
  }

  private end<R>(answer: Answer<R>, path: string, works: boolean, result = {} as R): void {
    void Promise.resolve().then(() => {
      if (works) answer.success?.(result);
      else answer.fail?.({ errMsg: `fail ${path}` });
    });
  }
}

const parentOf = (path: string): string => path.slice(0, path.lastIndexOf("/"));
const asText = (data: Content = ""): string => (typeof data === "string" ? data : new TextDecoder().decode(data));
const asBytes = (data: Content = ""): ArrayBuffer =>
  typeof data === "string" ? new TextEncoder().encode(data).buffer : data;
