/*
 * Checks the encrypted store from both sides: the cipher and the digests against the openssl
 * command, which has to be installed, and the manager through a recording device. Each test gets a
 * new device and manager, but the key lives in static fields of EncryptUtil, so the init() in
 * beforeEach also undoes what an earlier test did to it.
 */
import { execFileSync } from "node:child_process";
import { beforeEach, expect, test, vi } from "vitest";
import { output } from "../../engine/base/console.ts";
import { useHost } from "../../platform/Host.ts";
import { RecordingHost } from "../../platform/RecordingHost.ts";
import { EncryptUtil } from "./EncryptUtil.ts";
import { StorageManager } from "./StorageManager.ts";

const warn = vi.spyOn(output, "warn").mockImplementation(() => {});
const error = vi.spyOn(output, "error").mockImplementation(() => {});

let device: RecordingHost;
let storage: StorageManager;
beforeEach(() => {
  device = new RecordingHost();
  useHost(device);
  storage = new StorageManager();
  storage.init("a pass phrase 密", "00112233445566778899aabbccddeeff");
  storage.setUser("3_12345678901");
  warn.mockClear();
  error.mockClear();
});

/**
 * Uses the key that init() has set; what openssl prints to its error stream is dropped.
 */
const openssl = (input: string | Buffer, ...args: string[]): Buffer =>
  execFileSync("openssl", ["enc", "-aes-256-cbc", "-md", "md5", "-pass", `pass:${EncryptUtil.key}`, ...args], {
    input,
    stdio: ["pipe", "pipe", "ignore"],
  });

// The lengths surround the 16-byte block: 15 letters leave room for one byte of padding, while 16
// need a whole further block. The last text has characters of several bytes.
test.each(["", "a", "fifteen letters", "sixteen letters!", "语言 👍 ".repeat(40)])(
  "openssl reads our entry, and we read its: %s",
  (text) => {
    const entry = EncryptUtil.aesEncrypt(text);
    expect(entry).toMatch(/^\{"ct":"[\w+/]+={0,2}","iv":"[0-9a-f]{32}","s":"[0-9a-f]{16}"\}$/);
    const { ct, s } = JSON.parse(entry);
    // The layout openssl expects: the eight bytes "Salted__", eight bytes of salt, then the cipher
    // text.
    const ours = Buffer.concat([Buffer.from("Salted__"), Buffer.from(s, "hex"), Buffer.from(ct, "base64")]);
    expect(openssl(ours, "-d").toString()).toBe(text);

    const theirs = openssl(text, "-S", "0123456789abcdef");
    // With a salt given by -S, openssl may or may not write the 16-byte header, so it is cut off
    // only if present.
    const cipherText = theirs.subarray(theirs.subarray(0, 8).toString() === "Salted__" ? 16 : 0);
    const foreign = { ct: cipherText.toString("base64"), iv: "", s: "0123456789abcdef" };
    expect(EncryptUtil.aesDecrypt(JSON.stringify(foreign))).toBe(text);
  },
);

test("entries are hidden behind the digest of key and role", () => {
  storage.set("language2", "en");
  // The false makes the entry belong to the device, so its digest is taken from the bare key.
  storage.set("game_audio", { music: 0.5, id: 2n ** 60n }, false);
  // md5 of "language2_3_12345678901" and "game_audio".
  const digests = ["language2_3_12345678901", "game_audio"].map((text) =>
    execFileSync("openssl", ["md5", "-r"], { input: text }).toString().slice(0, 32),
  );
  expect([...device.storage.items.keys()]).toEqual(digests);
  expect([...device.storage.items.values()].join()).not.toMatch(/en"|music/);
  // Another role yields another digest, so language2 isn't found, while the device's entry still
  // is.
  storage.setUser("3_2");
  expect(storage.get("language2", "cn")).toBe("cn");
  expect(JSON.parse(storage.get("game_audio", "", false))).toEqual({ music: 0.5, id: "1152921504606846976" });
});

test("values come back as they were, or as the default", () => {
  for (const [key, value] of Object.entries({ five: 5, zero: 0, yes: true, text: "x", broken: "{", none: 0 }))
    storage.set(key, value);
  storage.setBool("flag", true);
  storage.set("list", [1, 2]);
  // The stored "0" is not mistaken for a missing value, so the default 9 applies only to the key
  // that was never set.
  expect([storage.getNumber("five"), storage.getNumber("zero", 9), storage.getNumber("never", 9)]).toEqual([5, 0, 9]);
  // true is stored as the text "true", which is no number, so getBool() falls back to its default;
  // setBool() stores 1.
  expect([storage.getBool("flag"), storage.getBool("yes"), storage.getBool("yes", true)]).toEqual([true, false, true]);
  // "{" fails to parse, and 0 parses but is falsy, so both give the default 7.
  expect([storage.getJson("list"), storage.getJson("broken", 7), storage.getJson("none", 7)]).toEqual([[1, 2], 7, 7]);
  // Setting null removes the entry.
  storage.set("list", null);
  expect(storage.get("list", "gone")).toBe("gone");
});

test("what can't be stored is refused", () => {
  const circle: Record<string, unknown> = {};
  circle.self = circle;
  storage.set("", 1);
  storage.set("a", () => {});
  // An object that contains itself makes JSON.stringify throw, and set() reports it instead of
  // passing the error on.
  storage.set("a", circle);
  expect(storage.get(undefined)).toBeUndefined();
  expect(error.mock.calls).toEqual([
    ["存储的key不能为空"],
    ["储存的值不能为方法"],
    ["解析失败，str = ", circle],
    ["存储的key不能为空"],
  ]);
  expect(device.storage.items.size).toBe(0);
});

test("an entry that can't be read counts as absent", () => {
  // Of all salts, one in 256 lets a wrong key yield something that looks like a text.
  const chance = vi.spyOn(Math, "random").mockReturnValue(0.5);
  // Without init() this manager writes plain text, yet with the same role it uses the same
  // digests, so the other manager finds its entry.
  const plain = new StorageManager();
  plain.setUser("3_12345678901");
  plain.set("old", "plain text");
  expect(plain.get("old")).toBe("plain text");
  storage.set("locked", "x");
  EncryptUtil.key = "another";
  // The first entry is no JSON and the second doesn't decrypt with the new key; open() turns both
  // failures into an empty text, and get() then answers with the default.
  expect([storage.get("old", "default"), storage.get("locked", "default")]).toEqual(["default", "default"]);
  chance.mockRestore();
});
