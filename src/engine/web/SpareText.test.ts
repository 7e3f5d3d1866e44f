/*
 * Checks that a text reads the same before and after packing, and that a failed packing doesn't
 * stop the queue; a read that answers a promise shows that packing is done.
 */
import { expect, test, vi } from "vitest";
import { SpareText } from "./SpareText.ts";

test("a text can be read before, while and after it is packed", async () => {
  const drawing = `<svg>${"<path d='M 1 2 é 骑士'/>".repeat(500)}</svg>`;
  const text = new SpareText(drawing);
  expect(text.read()).toBe(drawing);
  text.pack();
  expect(text.read()).toBe(drawing);
  await vi.waitUntil(() => typeof text.read() !== "string");
  expect(await text.read()).toBe(drawing);
});

test("one that can't be packed stays readable and holds up no others", async () => {
  let tries = 0;
  class Broken {
    constructor() {
      tries++;
      throw new Error("no memory");
    }
  }
  const [broken, next] = [new SpareText("<svg/>"), new SpareText("<svg></svg>")];
  vi.stubGlobal("CompressionStream", Broken);
  broken.pack();
  // Packing waits its turn and only then looks up the constructor, so the stub must stay until
  // that has thrown.
  await vi.waitUntil(() => tries > 0);
  vi.unstubAllGlobals();
  next.pack();
  await vi.waitUntil(() => typeof next.read() !== "string");
  expect(await next.read()).toBe("<svg></svg>");
  expect(broken.read()).toBe("<svg/>");
});
