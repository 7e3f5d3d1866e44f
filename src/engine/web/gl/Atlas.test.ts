/*
 * Runs an `Atlas` over a faked graphics context and batch that write paints, flushes and deletions
 * into one log, so that the order of these steps is compared, too.
 */
import { afterEach, expect, test, vi } from "vitest";
import { Atlas, type Ticket } from "./Atlas.ts";
import type { Batch } from "./Batch.ts";

/** Pages of 64 pixels, on which sixteen small bitmaps fit. */
function open() {
  const log: string[] = [];
  const pen = { canvas: {}, setTransform() {} };
  vi.stubGlobal("document", { createElement: () => ({ getContext: () => pen }) });
  const known: Record<string, unknown> = { getParameter: () => 256, deleteTexture: () => log.push("delete") };
  const gl = new Proxy({} as WebGLRenderingContext, { get: (_, name: string) => known[name] ?? (() => ({})) });
  const batch = { flush: () => void log.push("flush") } as Batch;
  const ticket = (key: string, side = 14): Ticket => ({
    plan: { key, width: side, height: side, paint: () => log.push(key) },
    entry: undefined,
  });
  return { log, ticket, atlas: new Atlas(gl, batch, { side: 64, pages: 2, largePixels: 15_000 }) };
}

afterEach(() => vi.unstubAllGlobals());

test("full pages give way, the one unused longest first, after what waits for it is drawn", () => {
  const { atlas, ticket, log } = open();
  // 14 and the rim on both sides make 16, a quarter of the page's side, so 32 of them fill both
  // pages.
  const tickets = Array.from({ length: 32 }, (_, i) => ticket(`${i}`));
  const regions = tickets.map((each) => atlas.regionOf(each));
  expect(new Set(regions.map(({ texture }) => texture)).size).toBe(2);
  expect(new Set(regions.map(({ u, v }) => `${u} ${v}`)).size).toBe(16);
  log.length = 0;
  expect(atlas.regionOf(ticket("0"))).toBe(regions[0]);
  // Using "0" has just made its page the younger one, so the other, with 16 to 31, is emptied.
  expect(atlas.regionOf(ticket("new")).texture).toBe(regions[31]!.texture);
  for (const each of [tickets[5]!, tickets[20]!]) atlas.regionOf(each);
  // "5" is still in its place, while "20" was dropped and is painted again.
  expect(log).toEqual(["new", "flush", "20"]);
});

test("large bitmaps stay while they show, and go when they don't and are too many", () => {
  const { atlas, ticket, log } = open();
  const [a, b] = [ticket("a", 100), ticket("b", 100)];
  // Each takes 102 × 102 = 10,404 pixels, so two exceed the limit. The empty frame drops nothing,
  // the third drops a, and the last drops b once a is back.
  for (const frame of [[a, b], [], [b], [b], [a]]) {
    for (const each of frame) atlas.regionOf(each);
    atlas.sweep();
  }
  expect(log).toEqual(["a", "b", "delete", "a", "delete"]);
  // Scaled down to 254, which with its rim makes the 256 that the context allows.
  expect(atlas.regionOf(ticket("huge", 1000)).texture.width).toBe(256);
});
