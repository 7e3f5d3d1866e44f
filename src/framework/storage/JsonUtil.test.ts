/*
 * Checks the quoting of long numbers as plain text work, and the loading of assets against a
 * source in memory whose frames are stepped by hand.
 */
import { expect, test, vi } from "vitest";
import { assetManager } from "../../engine/assets/AssetManager.ts";
import { MemorySource } from "../../engine/assets/MemorySource.ts";
import { output } from "../../engine/base/console.ts";
import { director } from "../../engine/core/Director.ts";
import { JsonUtil } from "./JsonUtil.ts";

test("long numbers of the named fields become texts", () => {
  const format = (text: string): string => JsonUtil.jsonStringFormat(text, ["id"]);
  // 9007199254740993 is 2^53 + 1, which JSON.parse would round to an even neighbour.
  expect(format('{"id":123456789,"x":{"id":9007199254740993}}')).toBe(
    '{"id":"123456789","x":{"id":"9007199254740993"}}',
  );
  // Eight digits are below the limit of nine, and configId isn't taken for id because the whole
  // quoted name is compared.
  expect(format('{"id":12345678,"configId":123456789}')).toBe('{"id":12345678,"configId":123456789}');
});

test("an asset is loaded once; a failed load is told and tried again", async () => {
  const warn = vi.spyOn(output, "warn").mockImplementation(() => {});
  vi.spyOn(output, "error").mockImplementation(() => {});
  const source = new MemorySource();
  assetManager.source = source;
  // The request goes out first, then two frames let it finish before its value is awaited.
  const load = async (): Promise<unknown> => {
    const value = JsonUtil.loadAsync("x");
    director.step(0);
    director.step(0);
    return value;
  };
  expect([await load(), warn.mock.calls.length]).toEqual([undefined, 1]);
  // The failure left nothing in the map, so the next load asks the source again.
  source.entries.set("resources/config/game/x", { kind: "json", json: { a: 1 } });
  const value = await load();
  expect(value).toEqual({ a: 1 });
  expect([await load(), JsonUtil.get("x")]).toEqual([value, value]);
  JsonUtil.release("x");
  expect(JsonUtil.get("x")).toBeUndefined();
});
