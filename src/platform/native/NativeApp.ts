/** What the phone app gives the client that it hosts. */
export interface NativeApp {
  /** The conversation is one of named events with texts; records travel as JSON. */
  send(event: string, argument?: string): void;
  listen(event: string, heard: (argument?: string) => void): void;

  /** Where the client may write, with a slash at its end. */
  readonly writablePath: string;
  /** The directories in which files are looked for, in this order. */
  searchPaths: readonly string[];
  removeDirectory(path: string): void;
  createUpdater(options: UpdaterOptions): CodeUpdater;
}

export interface UpdaterOptions {
  /** The manifest that the client was shipped with; a newer one below the storage path takes its place. */
  manifest: unknown;
  /** Files are written below this directory only. */
  storagePath: string;
  /** Less than 0 when the server's version is newer. */
  compareVersions(local: string, server: string): number;
  /** Whether a downloaded file may be taken. */
  verify(file: DownloadedFile): boolean;
}

export interface DownloadedFile {
  /** As the manifest names it, relative to the storage path. */
  readonly path: string;
  readonly md5: string;
  readonly bytes: Uint8Array;
}

/** Compares the versions of a project manifest and downloads what has changed. */
export interface CodeUpdater {
  /** Whether the updater could be set up. */
  readonly ready: boolean;
  /** None when it can't be read. */
  readonly localManifest: ProjectManifest | undefined;
  /** The server's, as soon as a check has read it. */
  readonly remoteManifest: ProjectManifest | undefined;
  readonly totalBytes: number;
  onEvent: ((event: UpdateEvent) => void) | undefined;
  check(): void;
  update(): void;
  downloadFailedFiles(): void;
}

export interface ProjectManifest {
  readonly version: string;
  readonly packageUrl: string;
  readonly remoteManifestUrl: string;
  readonly remoteVersionUrl: string;
  readonly searchPaths: readonly string[];
}

export interface UpdateProgress {
  readonly downloadedBytes: number;
  readonly totalBytes: number;
  readonly downloadedFiles: number;
  readonly totalFiles: number;
  /** 0 to 1; not a number before the first file. */
  readonly percent: number;
}

export type UpdateEvent = { readonly code: number } & (
  | { readonly kind: "upToDate" | "newVersion" | "fileUpdated" | "finished" }
  | ({ readonly kind: "progress" } & UpdateProgress)
  | { readonly kind: "failed"; readonly message: string }
);
