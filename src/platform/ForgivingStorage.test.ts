/*
 * Checks, over a memory-backed device, that a write the device throws on is held beside it and
 * read in preference to the old value.
 */
import { expect, test, vi } from "vitest";
import { output } from "../engine/base/console.ts";
import { ForgivingStorage } from "./ForgivingStorage.ts";
import { MemoryStorage } from "./MemoryStorage.ts";

test("what a full device refuses is kept until it has room again, and one warning says so", () => {
  const warn = vi.spyOn(output, "warn").mockImplementation(() => {});
  const device = new MemoryStorage();
  const storage = new ForgivingStorage(device);
  storage.setItem("language", "cn");
  const setItem = vi.spyOn(device, "setItem").mockImplementation(() => {
    throw new DOMException("full", "QuotaExceededError");
  });
  // The device still holds "cn" from before, so this also checks that the held value hides a stale
  // one.
  storage.setItem("language", "en");
  storage.setItem("name", "ann");
  expect([storage.getItem("language"), storage.getItem("name"), device.getItem("language")]).toEqual([
    "en",
    "ann",
    "cn",
  ]);
  storage.removeItem("name");
  expect([storage.getItem("name"), warn.mock.calls.length]).toEqual([null, 1]);

  setItem.mockRestore();
  // Once the device takes the write, the held "en" must go, or it would keep hiding "tc".
  storage.setItem("language", "tc");
  expect([storage.getItem("language"), device.getItem("language")]).toEqual(["tc", "tc"]);
});
