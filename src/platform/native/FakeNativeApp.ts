/*
 * Plays the phone app without doing anything by itself: calls are written down in arrays, and
 * events come only when a test raises them. `say` reaches whoever has called `listen`, while the
 * updater's events go through its `onEvent`, which the test has to call.
 */
import type { CodeUpdater, NativeApp, ProjectManifest, UpdateEvent, UpdaterOptions } from "./NativeApp.ts";

/** The phone app for tests: it records what it is sent, and says what a test lets it say. */
export class FakeNativeApp implements NativeApp {
  readonly sent: [event: string, argument?: string][] = [];
  readonly writablePath = "/data/app/";
  searchPaths: readonly string[] = ["/app/assets"];
  readonly removed: string[] = [];
  updater?: FakeUpdater;
  private readonly listeners: { event: string; heard: (argument?: string) => void }[] = [];

  /**
   * Taken as a rest parameter, so that `send("x")` is recorded as `["x"]` and not with an
   * undefined behind it.
   */
  send(event: string, ...argument: [string?]): void {
    this.sent.push([event, ...argument]);
  }

  listen(event: string, heard: (argument?: string) => void): void {
    this.listeners.push({ event, heard });
  }

  /**
   * Listeners hear it before this returns, in the order they came. Without a record they get
   * undefined, otherwise its JSON text.
   */
  say(event: string, record?: object): void {
    for (const entry of this.listeners) if (entry.event === event) entry.heard(record && JSON.stringify(record));
  }

  removeDirectory(path: string): void {
    this.removed.push(path);
  }

  createUpdater(options: UpdaterOptions): CodeUpdater {
    this.updater = new FakeUpdater(options);
    return this.updater;
  }
}

export class FakeUpdater implements CodeUpdater {
  ready = true;
  localManifest: ProjectManifest | undefined = manifestOf("1.0.0");
  remoteManifest: ProjectManifest | undefined;
  totalBytes = 0;
  onEvent: ((event: UpdateEvent) => void) | undefined;
  /** What it was asked for, in order. */
  readonly calls: string[] = [];

  constructor(readonly options: UpdaterOptions) {}

  /**
   * Asking neither fills `remoteManifest` nor raises an event; a test does both by itself.
   */
  check(): void {
    this.calls.push("check");
  }
  update(): void {
    this.calls.push("update");
  }
  downloadFailedFiles(): void {
    this.calls.push("downloadFailedFiles");
  }
}

export const manifestOf = (version: string, host = "https://update.example/"): ProjectManifest => ({
  version,
  packageUrl: host,
  remoteManifestUrl: `${host}project.manifest`,
  remoteVersionUrl: `${host}version.manifest`,
  searchPaths: ["/data/app/vemo_framework_remote/"],
});
