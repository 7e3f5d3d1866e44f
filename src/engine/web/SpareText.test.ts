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
