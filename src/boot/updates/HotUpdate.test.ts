/*
 * Drives the update window, the windowless component and the version and size helpers against a
 * fake phone app. Before each test a stage is built, the language table is replaced by one that
 * gives back short numbers, and the window is opened. The tests then play the server: they set the
 * fake updater's manifests, send it events by hand and move the stage's time on to get past the
 * pauses.
 */
import { createHash } from "node:crypto";
import { beforeEach, expect, test, vi } from "vitest";
import { contentOf } from "../../../sandbox/content.ts";
import { pass, type Stage, startFramework } from "../../../sandbox/testkit/framework.ts";
import { DataCache } from "../../config/DataCache.ts";
import { output } from "../../engine/base/console.ts";
import { director } from "../../engine/core/Director.ts";
import { TipsController } from "../../framework/dialogs/Tips.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { vemo } from "../../framework/vemo.ts";
import { UIConfigData } from "../../framework/window/UIConfigData.ts";
import { FakeNativeApp, type FakeUpdater, manifestOf } from "../../platform/native/FakeNativeApp.ts";
import { SdkManager } from "../sdk/SdkManager.ts";
import { compareVersions } from "./Hot.ts";
import { HotUpdate } from "./HotUpdate.ts";
import { type HotUpdateController, ProxyHotUpdate, sizeText } from "./HotUpdateWindow.ts";

vi.spyOn(output, "log").mockImplementation(() => {});

let stage: Stage;
let app: FakeNativeApp;
let window: HotUpdateController;
const onDone = vi.fn();
const updater = (): FakeUpdater => app.updater!;
const status = (): string => window.view.LoadingPrecLabel.string;
const dialog = (): TipsController => vemo.gui.system.getComponentsInChildren(TipsController)[0]!;

beforeEach(async () => {
  stage = startFramework();
  stage.assets.fallback = contentOf;
  stage.assets.entries.set("resources/project", { kind: "json", json: { version: "1.0.0" } });
  stage.host.flags.native = true;
  app = stage.host.native = new FakeNativeApp();
  vemo.gui.init({ ...UIConfigData });
  // Text 900020612 comes out as "612", so the expected status names the text that is shown.
  const get = (id: number) => ({ cn: `${id - 900020000}`, tc: "", en: "" });
  DataCache.tables = { TbLanguage: { get } } as unknown as typeof DataCache.tables;
  SdkManager.reset();
  // The mock is shared by the tests, so calls from an earlier one would be counted here as well.
  onDone.mockClear();
  // The opening is begun, the stage moved on, and only then is the promise awaited; awaiting it
  // first would leave nobody to move the stage.
  const opening = ProxyHotUpdate.OpenAsync();
  pass(stage, 0.1);
  window = await opening;
});

function start(): void {
  window.startHotUpdate(onDone);
  pass(stage);
}

/**
 * The manifest must be there before the event, since Hot reads it on newVersion and gives up the
 * update when it is missing.
 */
function findUpdate(): void {
  start();
  updater().remoteManifest = manifestOf("1.0.1");
  updater().onEvent!({ kind: "newVersion", code: 3 });
}

test("an update is downloaded, checked file by file, and found first after the restart", () => {
  findUpdate();
  expect([updater().calls, status()]).toEqual([["check", "update"], "612"]);
  const progress = {
    downloadedBytes: 524_288,
    totalBytes: 2_097_152,
    downloadedFiles: 1,
    totalFiles: 4,
    percent: 0.256,
  };
  updater().onEvent!({ kind: "progress", code: 5, ...progress });
  // The sizes are 524288 / 1024 = 512K and 2097152 / 1048576 = 2.0M, and 25.6 percent is rounded
  // down to 25. The bar follows the files instead: 1 of 4 is 0.25.
  expect([status(), window.view.LoadingProgress.progress]).toEqual(["611512K/2.0M (25%)", 0.25]);

  const bytes = new Uint8Array([1, 2, 3]);
  const md5 = createHash("md5").update(bytes).digest("hex");
  const accepted = (path: string, digest = md5) => updater().options.verify({ path, bytes, md5: digest });
  expect([accepted("assets/main/0a.json"), accepted("a.js", "0".repeat(32))]).toEqual([true, false]);
  // The digest matches in all four, so each is refused for its path alone: a step upwards, a
  // leading slash, steps upwards in the middle, a space.
  expect(["../a.js", "/etc/a.js", "a/../../b.js", "a b.js"].map((path) => accepted(path))).toEqual(
    Array(4).fill(false),
  );

  const raised = vi.fn();
  vemo.message.once(GameEvent.ExitGame, raised);
  const searchPaths = [
    ...manifestOf("1.0.1").searchPaths,
    "/data/app/elsewhere/",
    "/data/app/vemo_framework_remote/../x/",
  ];
  updater().localManifest = { ...manifestOf("1.0.1"), searchPaths };
  updater().onEvent!({ kind: "finished", code: 8 });
  // The path elsewhere and the one with two dots are dropped, and what is left goes before the
  // shipped path.
  const found = ["/data/app/vemo_framework_remote/", "/app/assets"];
  expect([app.searchPaths, JSON.parse(stage.host.storage.getItem("HotUpdateSearchPaths")!)]).toEqual([found, found]);
  expect([status(), raised.mock.calls.length]).toEqual(["614", 0]);
  pass(stage, 1);
  // The exit event comes only after the one-second pause before the restart. Loading isn't
  // continued in the old code, so onDone stays uncalled.
  expect([raised.mock.calls.length, onDone.mock.calls.length]).toEqual([1, 0]);
});

test("a failed check pauses before the next; a closed window asks no more", () => {
  start();
  const failed = { kind: "failed", code: 1, message: "no network" } as const;
  updater().onEvent!(failed);
  pass(stage, 2.9);
  expect([status(), updater().calls]).toEqual(["613", ["check"]]);
  pass(stage, 0.2);
  expect(updater().calls).toEqual(["check", "check"]);
  // Another check is now due in 3 seconds; closing the window has to cancel it, so the count stays
  // at 2.
  updater().onEvent!(failed);
  ProxyHotUpdate.Close();
  pass(stage, 5);
  expect([updater().calls.length, updater().onEvent]).toEqual([2, undefined]);
});

test("in a mobile network the player decides, and whoever refuses leaves", () => {
  stage.host.networkKind = "mobile";
  findUpdate();
  pass(stage, 1);
  expect(updater().calls).toEqual(["check"]);
  dialog().onCancelButtonHandler();
  expect([updater().calls, stage.host.calls]).toEqual([["check"], ["exit"]]);
});

test.each<[what: string, prepare: () => void]>([
  ["there is no app", () => (stage.host.flags.native = false)],
  ["the shipped manifest is missing", () => stage.assets.entries.set("resources/project", () => undefined!)],
  ["the manifest can't be read", () => spoil((made) => (made.localManifest = undefined))],
  [
    "the connection isn't safe",
    () => spoil((made) => (made.localManifest = manifestOf("1", "http://update.example/"))),
  ],
])("the shipped version goes on when %s", (_what, prepare) => {
  prepare();
  start();
  expect([onDone.mock.calls.length, app.updater?.calls ?? []]).toEqual([1, []]);
});

/**
 * The updater doesn't exist until init creates it, so the factory is wrapped; the change is in
 * place before init goes on to read the local manifest.
 */
function spoil(change: (made: FakeUpdater) => void): void {
  const create = app.createUpdater.bind(app);
  app.createUpdater = (options) => {
    const made = create(options);
    change(updater());
    return made;
  };
}

test("an unsafe version on the server isn't taken", () => {
  start();
  updater().remoteManifest = manifestOf("../2");
  updater().onEvent!({ kind: "newVersion", code: 3 });
  expect([onDone.mock.calls.length, updater().calls]).toEqual([1, ["check"]]);
});

test("without a window the player is asked before the old download is cleared", () => {
  const update = director.scene.addComponent(HotUpdate);
  update.startHotUpdate(onDone);
  pass(stage);
  updater().remoteManifest = manifestOf("1.0.1");
  updater().onEvent!({ kind: "newVersion", code: 3 });
  pass(stage, 1);
  expect(app.removed).toEqual([]);
  dialog().onSureButtonHandler();
  // The network counts as local here, so this one consent both clears the directory and starts the
  // download, without a second question.
  expect([app.removed, updater().calls]).toEqual([["/data/app/vemo_framework_remote"], ["check", "update"]]);
});

test.each([
  ["1.0.10", "1.0.9", 1],
  ["1.0", "1.0.1", -1],
  ["1.2", "1.10", -1],
  ["1.0.1", "1.0", 1],
  ["1.0", "1.0", 0],
])("version %s against the server's %s", (local, server, sign) => {
  // Only the sign is compared, because the result is the plain difference of the first unequal
  // parts: "1.2" against "1.10" gives 2 - 10 = -8.
  expect(Math.sign(compareVersions(local, server))).toBe(sign);
});

test("sizes", () => {
  expect([0, 1, 1_048_575, 1_048_576].map(sizeText)).toEqual(["0K", "1K", "1024K", "1.0M"]);
});
