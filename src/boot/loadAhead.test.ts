import { expect, test, vi } from "vitest";
import { vemo } from "../framework/vemo.ts";
import { fetchPack } from "./loadAhead.ts";

test("a pack that the line has lost is fetched again, and one that has come isn't", async () => {
  const load = vi.spyOn(vemo.res, "loadPack").mockResolvedValueOnce(false).mockResolvedValue(true);
  const answers = [await fetchPack("windows"), await fetchPack("windows"), await fetchPack("windows")];
  expect([answers, load.mock.calls.length]).toEqual([[false, true, true], 2]);
});
