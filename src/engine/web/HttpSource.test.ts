import { afterEach, expect, test, vi } from "vitest";
import { ManualClock, useClock } from "../base/clock.ts";
import { HttpSource } from "./HttpSource.ts";

afterEach(() => void vi.unstubAllGlobals());

test.each([
  ["application/json; kind=prefab", 200, "prefab"],
  ["application/octet-stream", 200, "bytes"],
  ["application/json", 404, "the server answers 404"],
  ["text/html; charset=utf-8", 200, "a web page came in its place"],
])("an answer of %s with status %i gives: %s", async (type, status, expected) => {
  useClock(new ManualClock());
  vi.stubGlobal("fetch", async () => new Response("{}", { status, headers: { "Content-Type": type } }));
  const source = new HttpSource("assets", () => Promise.reject());
  const answer = await new Promise((resolve) => {
    source.load("resources", "config", (error, content) => resolve(error?.message ?? content?.kind));
  });
  expect(answer).toBe(expected);
});
