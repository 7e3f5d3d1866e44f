/*
 * Covers the page parameters, the config document and the build flags, on a recording host that is
 * replaced before each test. The console output is captured by a spy, so tests can check both what
 * reaches the log and what must stay out of it.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { output } from "../../engine/base/console.ts";
import { useHost } from "../../platform/Host.ts";
import { RecordingHost } from "../../platform/RecordingHost.ts";
import { BuildTimeConstants } from "./Config.ts";
import { type ConfigDocument, GameConfig } from "./GameConfig.ts";
import { GameQueryConfig } from "./GameQueryConfig.ts";

const log = vi.spyOn(output, "log").mockImplementation(() => {});
const logged = (): string => JSON.stringify(log.mock.calls);

let device: RecordingHost;
beforeEach(() => {
  device = new RecordingHost();
  useHost(device);
  log.mockClear();
});

const query = (address: string): Record<string, string> => {
  device.pageAddress = address;
  return Object.fromEntries(new GameQueryConfig().data);
};

// A later pair replaces an earlier one of the same name, a piece without an equals sign is
// dropped, and only the first equals sign splits, so x becomes "1=2". Text after a second question
// mark is lost. Each address names a user, as a random name would be added otherwise.
test.each([
  ["http://host/?username=a%20b&lang=&lang=en&flag&x=1=2", { username: "a b", lang: "en", x: "1=2" }],
  ["http://host/?username=100%&n%61me=%E4%BD%A0", { username: "100%", name: "你" }],
  ["http://host/?username=a?debug=1", { username: "a" }],
])("the parameters of %s", (address, parameters) => expect(query(address)).toEqual(parameters));

test("a guest gets a name, and values stay out of the log", () => {
  const { username } = query("http://host/?token=secret&username=");
  expect(username).toMatch(/^[0-9a-f-]{36}$/);
  expect(logged()).toContain("token");
  expect(logged()).not.toMatch(new RegExp(`secret|${username}`));
});

test("outside a browser there are no parameters", () => {
  device.flags.browser = false;
  expect(query("http://host/?username=a")).toEqual({});
  expect([new GameQueryConfig().lang, log.mock.calls.length]).toEqual(["zh", 0]);
});

test("the config document can't be changed, and its keys are masked in the log", () => {
  const hot = { enable: true, server: "http://tables", usezip: true, usebin: false };
  const document = {
    config: { frameRate: 60, localDataKey: "top secret", localDataIv: "0011" },
    hotconfig: hot,
  } as ConfigDocument;
  const config = new GameConfig(document);
  expect([config.localDataKey, config.frameRate, config.useZip]).toEqual(["top secret", 60, true]);
  // The tables' settings lie one level down, so this holds only if the freezing reaches nested
  // objects.
  expect(() => Object.assign(config.data.hotconfig, { usezip: false })).toThrow(TypeError);
  expect(logged()).toContain("http://tables");
  expect(logged()).not.toMatch(/top secret|0011/);
});

test.each([
  ["https://login.example", "https://login.example/"],
  ["https://login.example/a/", "https://login.example/a/"],
  ["", ""],
  [undefined, ""],
])("with the login service %j, paths are added to %j", (httpServer, expected) => {
  expect(new GameConfig({ config: { httpServer } } as ConfigDocument).httpServer).toBe(expected);
});

test("the flags of the build stand in the log, in order and aligned", () => {
  new BuildTimeConstants();
  // The longest names, browser and preview, have 7 letters, so the 6-letter ones get one space.
  // The commas come from join() without a separator.
  expect(log).toHaveBeenCalledExactlyOnceWith(
    "\nbrowser : true,\n mobile : false,\n native : false,\npreview : false,\n wechat : false",
  );
});
