/*
 * Runs the table refresh and the archive readers against a fake WeChat file store and a fake
 * server held in a record. A test fills `server`, calls `refresh`, then compares the saved files,
 * the requested paths, the dialogs and what the loaders return. The classes under test keep static
 * state, so the setup before each test resets it and builds a new stage.
 */
import { strToU8, zipSync } from "fflate";
import { beforeEach, expect, test, vi } from "vitest";
import { pass, type Stage, startFramework } from "../../../sandbox/testkit/framework.ts";
import { DataCache } from "../../config/DataCache.ts";
import { output } from "../../engine/base/console.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import type { GameConfig } from "../../framework/settings/GameConfig.ts";
import { plugForTest } from "../../framework/slots/testing.ts";
import { vemo } from "../../framework/vemo.ts";
import { netSlots, type TipsData } from "../../net/slots.ts";
import { type FakeWeChat, fakeWeChat } from "../../platform/minigame/FakeWeChat.ts";
import { SdkManager } from "../sdk/SdkManager.ts";
import { DataHotUpdate } from "./DataHotUpdate.ts";
import { VZipHelper } from "./VZipHelper.ts";
import { VZipManager } from "./VZipManager.ts";
import { ZipArchive } from "./ZipArchive.ts";

vi.spyOn(output, "log").mockImplementation(() => {});
vi.spyOn(output, "warn").mockImplementation(() => {});
/**
 * Kept in a variable because tests count these calls and check their text.
 */
const errors = vi.spyOn(output, "error").mockImplementation(() => {});

const MANIFEST = "gameconfig/configVersion.txt";
const settings = { enable: true, server: "https://tables.example", usezip: false, usebin: false };

let stage: Stage;
let weChat: FakeWeChat;
let dialogs: TipsData[];
/** What the server has, by path. */
let server: Record<string, string | Uint8Array>;
let asked: string[];

beforeEach(() => {
  stage = startFramework();
  Object.assign(stage.host.flags, { wechat: true, browser: false });
  weChat = stage.host.weChat = fakeWeChat();
  SdkManager.reset();
  // A copy of `settings` for each test, so a test that switches `usezip` or `server` leaves the
  // next one untouched.
  vemo.config.game = { data: { hotconfig: { ...settings } } } as unknown as GameConfig;
  // Static, so the manifest of the previous test would otherwise still be in force.
  DataHotUpdate.currentConfigVersionDic = undefined;
  DataCache.switches = DataHotUpdate.switches;
  DataCache.loadFromZip = [];
  dialogs = [];
  plugForTest(netSlots, {
    openTips: (data) => {
      dialogs.push(data);
      return () => {};
    },
  });
  server = {};
  asked = [];
  stage.host.request = ({ address }, answer) => {
    const path = address.replace("https://tables.example/", "");
    const content = server[path];
    asked.push(path);
    // Answers in a microtask, after `request` has returned, as a real network would. A path that
    // `server` lacks gets a 404.
    void Promise.resolve().then(() => {
      if (content === undefined) answer.onLoad(404, new Uint8Array());
      else answer.onLoad(200, typeof content === "string" ? strToU8(content) : content);
    });
    return { abort() {} };
  };
  errors.mockClear();
});

/**
 * Promise callbacks already queued run before `setImmediate` fires, so one wait lets a whole chain
 * of them finish.
 */
const settled = () => new Promise((resolve) => setImmediate(resolve));

async function refresh(): Promise<boolean> {
  let finished = false;
  // Not awaited: after a failure `check` stays pending for good, and the test would hang. Five
  // turns of the event loop are given instead, and false means that it has not come back.
  void DataHotUpdate.check().then(() => (finished = true));
  for (let i = 0; i < 5; i++) await settled();
  return finished;
}

/** The saved files without their folder. */
const saved = () => [...weChat.files.files.keys()].map((path) => path.replace("user/gameconfig/", "")).sort();
/**
 * Resolves with whatever the loader hands over, so a table that can't be read shows up as null.
 */
const read = (name: string) => new Promise((resolve) => DataHotUpdate.loadJsonFunc(name, resolve));

test("one manifest with changed, missing, equal, new and bad entries", async () => {
  server[MANIFEST] = "tba:1\ntbb:1\ntbc:1\n";
  for (const name of ["tba", "tbb", "tbc"]) server[`gameconfig/${name}_1.json`] = `["${name}"]`;
  expect(await refresh()).toBe(true);
  expect(saved()).toEqual(["configVersion.txt", "tba_1.json", "tbb_1.json", "tbc_1.json"]);

  // The manifest still lists version 1 of this table, but its copy is gone, so it must be fetched
  // again although the versions are equal.
  weChat.files.files.delete("user/gameconfig/tbb_1.json");
  asked = [];
  // Carriage returns are trimmed. The second `tba` is a duplicate and loses to the first; "broken"
  // and "a:b:c" don't split into two parts; the two entries with ".." are refused. "tbf:" passes
  // the parser with an empty version and is reported by the comparison.
  server[MANIFEST] = "tba:2\r\ntbb:1\ntbc:1\ntbd:7\ntba:3\nbroken\na:b:c\n../x:1\ntbe:../../1\ntbf:";
  server["gameconfig/tba_2.json"] = `["newer"]`;
  server["gameconfig/tbd_7.json"] = `["new"]`;
  expect(await refresh()).toBe(true);
  // The first request is the manifest itself; the tables follow in its order, without the
  // unchanged `tbc`.
  expect(asked.slice(1)).toEqual(["gameconfig/tba_2.json", "gameconfig/tbb_1.json", "gameconfig/tbd_7.json"]);
  expect(saved()).toEqual(["configVersion.txt", "tba_2.json", "tbb_1.json", "tbc_1.json", "tbd_7.json"]);
  // One duplicate, two bad splits, two refused paths and one empty version make six.
  expect(errors).toHaveBeenCalledTimes(6);
  expect([await read("tba"), await read("tbd"), await read("tbf")]).toEqual([["newer"], ["new"], null]);

  asked = [];
  // With nothing changed, only the manifest is requested.
  expect([await refresh(), asked]).toEqual([true, [MANIFEST]]);
});

test("an interrupted refresh keeps the old manifest, and the next one repairs it", async () => {
  server[MANIFEST] = "tba:1\ntbb:1";
  server["gameconfig/tba_1.json"] = server["gameconfig/tbb_1.json"] = "[1]";
  await refresh();
  server[MANIFEST] = "tba:2\ntbb:2";
  server["gameconfig/tba_2.json"] = "[2]";
  // Arrives with status 200 but isn't JSON, so the download fails before the file is written, and
  // the new manifest isn't saved either.
  server["gameconfig/tbb_2.json"] = "<html>";
  expect(await refresh()).toBe(false);
  expect(dialogs).toHaveLength(1);
  expect(weChat.files.files.get(`user/${MANIFEST}`)).toBe("tba:1\ntbb:1");

  server["gameconfig/tbb_2.json"] = "[2]";
  // The old manifest still names version 1 of both tables, so both are fetched again, even
  // `tba_2`, which had already arrived.
  expect(await refresh()).toBe(true);
  expect([await read("tba"), await read("tbb")]).toEqual([[2], [2]]);
  expect(saved()).toEqual(["configVersion.txt", "tba_2.json", "tbb_2.json"]);

  // Damaged on the device after the refresh: the reader gets null, not an exception.
  weChat.files.files.set("user/gameconfig/tba_2.json", "[2");
  expect(await read("tba")).toBeNull();
});

test.each([
  ["no manifest on the server", () => delete server[MANIFEST], `HTTP 404 ${MANIFEST}`],
  [
    "no folder",
    () => (weChat.files.broken = (path) => path.endsWith("gameconfig")),
    "（微信）创建文件夹失败 gameconfig",
  ],
  ["no room for a table", () => (weChat.files.broken = (path) => path.includes("tba")), "文件写入失败:tba_1"],
  ["no room for the manifest", () => (weChat.files.broken = (path) => path.includes("Version")), "清单保存失败"],
])("%s: the player is told, and restarts without the saved tables", async (_name, breakIt, text) => {
  server[MANIFEST] = "tba:1";
  server["gameconfig/tba_1.json"] = "[1]";
  // Runs after the server is filled, since the first case deletes the manifest from it.
  breakIt();
  expect(await refresh()).toBe(false);
  expect(dialogs).toMatchObject([{ titleText: "更新失败", contentText: text, backgroundClose: false }]);
  // The storage works again before the button is pressed; the button removes the saved files and
  // restarts the client.
  weChat.files.broken = () => false;
  dialogs[0]!.sureCallBack();
  await settled();
  expect([saved(), stage.host.calls]).toEqual([[], ["restart"]]);
});

test.each([
  ["elsewhere", () => (stage.host.flags.wechat = false)],
  [
    "without a safe connection",
    () => ((vemo.config.game.data.hotconfig as { server: string }).server = "http://tables.example"),
  ],
])("%s the tables come from the bundle", async (_name, prepare) => {
  prepare();
  stage.assets.entries.set("resources/gameconfig/tba", { kind: "json", json: ["shipped"] });
  // No request goes out, not even for the manifest, and `check` returns at once.
  expect([await refresh(), asked]).toEqual([true, []]);
  // The read is begun before `pass` and awaited after it, so the bundle's load can complete in
  // between.
  const table = read("tba");
  pass(stage);
  expect(await table).toEqual(["shipped"]);
});

/**
 * A JSON entry is an object whose `data` is itself JSON text, so `tbb.json` parses outside and
 * fails inside. The `.bin` entry is raw bytes.
 */
const archive = zipSync({
  "tba.json": strToU8(JSON.stringify({ data: `["zipped"]` })),
  "tbb.json": strToU8(JSON.stringify({ data: "{" })),
  "tba.bin": new Uint8Array([1, 2, 3]),
});
const readZip = (entry: string) =>
  new Promise((resolve) => {
    if (entry.endsWith(".bin")) DataHotUpdate.loadBINFromZipFunc("zipconfig", entry, resolve);
    else DataHotUpdate.loadJsonFromZipFunc("zipconfig", entry, resolve);
  });

test("a saved archive is opened once for all its tables, until it is released", async () => {
  (vemo.config.game.data.hotconfig as { usezip: boolean }).usezip = true;
  DataCache.loadFromZip = ["tba"];
  // `tba` is listed in `loadFromZip`, so its version 9 is skipped; the server has no such file,
  // and the refresh still finishes.
  server[MANIFEST] = "zipconfig:3\ntba:9";
  server["gameconfig/zipconfig_3.zip"] = archive;
  expect(await refresh()).toBe(true);
  expect(saved()).toEqual(["configVersion.txt", "zipconfig_3.zip"]);

  const opened = vi.spyOn(weChat.files, "readFile");
  const entries = ["tba.json", "tba.bin", "tbb.json", "tbz.json"];
  // Four reads start together and share one opening of the file. The broken entry and the absent
  // one both give null.
  expect(await Promise.all(entries.map(readZip))).toEqual([["zipped"], new Uint8Array([1, 2, 3]), null, null]);
  expect(opened).toHaveBeenCalledTimes(1);
  VZipHelper.release();
  expect(await readZip("tba.json")).toEqual(["zipped"]);
  expect(opened).toHaveBeenCalledTimes(2);
  // Without this release the archive already opened would answer, and the broken file would go
  // unread.
  VZipHelper.release();
  weChat.files.files.set("user/gameconfig/zipconfig_3.zip", "broken");
  expect(await readZip("tba.json")).toBeNull();
  expect(errors).toHaveBeenLastCalledWith("(微信)解析Zip失败 gameconfig/zipconfig_3", expect.anything());
  weChat.files.files.delete("user/gameconfig/zipconfig_3.zip");
  // No release comes before this read, yet a new error is expected: an archive that failed to open
  // must not be kept.
  expect(await readZip("tba.json")).toBeNull();
  expect(errors).toHaveBeenLastCalledWith("(微信)读取Zip失败 gameconfig/zipconfig_3", expect.anything());
  // The archive also opens from base64 text and lists its names in their stored order.
  expect(new ZipArchive(Buffer.from(archive).toString("base64")).names).toEqual(["tba.json", "tbb.json", "tba.bin"]);
});

test("an archive of other content gives each entry as what it says it is", async () => {
  const entry = (type: string, data: string) => strToU8(JSON.stringify({ type, data }));
  const bytes = zipSync({
    a: entry("TextAsset", "text"),
    b: entry("JsonAsset", "[1]"),
    c: entry("Other", ""),
    d: strToU8("{"),
  });
  stage.assets.entries.set("resources/pack", { kind: "bytes", bytes });
  const manager = VZipManager.instance;
  manager.loadZipRes("pack", () => {});
  pass(stage);
  const load = (name: string) => new Promise((resolve) => void manager.loadZipFile("pack", name, resolve));
  // Text comes back as it is and JSON parsed; an unknown type and an unreadable entry give null.
  expect(await Promise.all(manager.getFilesList("pack").map(load))).toEqual(["text", [1], null, null]);
  // The direct getter gives undefined, not null, for an entry of unknown type.
  expect([manager.getZipFile("pack", "b"), manager.getZipFile("pack", "c")]).toEqual([[1], undefined]);
});

test("a refresh fills the loading bar", async () => {
  const parts: number[] = [];
  vemo.message.on(GameEvent.LoadingPercUpdate, (_event, part) => void parts.push(part));
  server[MANIFEST] = "tba:1\ntbb:1";
  server["gameconfig/tba_1.json"] = server["gameconfig/tbb_1.json"] = "[1]";
  await refresh();
  // 0 before the manifest is fetched, 0.05 once it is parsed, 0.05 + 1/2 after the first table,
  // 1.05 capped to 1 after the second, and 1 again when the manifest is saved. A saved manifest
  // would add a second 0.05.
  expect(parts).toEqual([0, 0.05, 0.55, 1, 1]);
});
