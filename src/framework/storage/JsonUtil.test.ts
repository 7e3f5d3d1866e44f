import { expect, test, vi } from "vitest";
import { output } from "../../engine/base/console.ts";
import { JsonUtil } from "./JsonUtil.ts";

test("long numbers of the named fields become texts", () => {
  const format = (text: string): string => JsonUtil.jsonStringFormat(text, ["id"]);
  expect(format('{"id":123456789,"x":{"id":9007199254740993}}')).toBe(
    '{"id":"123456789","x":{"id":"9007199254740993"}}',
  );
  expect(format('{"id":12345678,"configId":123456789}')).toBe('{"id":12345678,"configId":123456789}');
});

test("an asset is loaded once; a failed load is told and tried again", async () => {
  const warn = vi.spyOn(output, "warn").mockImplementation(() => {});
  const loads: string[] = [];
  JsonUtil.assets = {
    load(path, onComplete) {
      loads.push(path);
      if (loads.length === 1) onComplete(new Error("no such asset"));
      else onComplete(null, { a: 1 });
    },
    release: (path) => void loads.push(`released ${path}`),
  };
  const values = [await JsonUtil.loadAsync("x"), await JsonUtil.loadAsync("x"), await JsonUtil.loadAsync("x")];
  expect([values, JsonUtil.get("x")]).toEqual([[undefined, { a: 1 }, { a: 1 }], { a: 1 }]);
  expect(warn).toHaveBeenCalledExactlyOnceWith("no such asset");
  JsonUtil.release("x");
  expect([JsonUtil.get("x"), loads]).toEqual([undefined, ["config/game/x", "config/game/x", "released config/game/x"]]);
});
