import { expect, onTestFinished, test, vi } from "vitest";
import type { TextStyle } from "../draw/commands.ts";
import { textWidth, useMeasurer } from "../text/measurer.ts";
import { WebMeasurer } from "./fonts.ts";

test("a browser that calls faces ready while they load isn't believed", async () => {
  let arrive = (_faces: string[]): void => {};
  const fonts = {
    status: "loaded",
    check: () => fonts.status !== "unloaded",
    load: () => {
      fonts.status = "loading";
      return new Promise((done) => (arrive = done));
    },
  };
  const measureText = (text: string) => ({ width: fonts.status === "loaded" ? 50 * text.length : 100 });
  vi.stubGlobal("document", { createElement: () => ({ getContext: () => ({ measureText }) }), fonts });
  onTestFinished(() => void vi.unstubAllGlobals());
  fonts.status = "unloaded";
  useMeasurer(new WebMeasurer());
  const style = { font: "", size: 20, outlineWidth: 0 } as TextStyle;
  textWidth("8", style);
  expect(textWidth("+", style)).toBe(20);
  fonts.status = "loaded";
  arrive(["face"]);
  await Promise.resolve();
  await Promise.resolve();
  expect(textWidth("+", style)).toBe(10);
});

test("when a face arrives, only the texts that waited for it are measured again", async () => {
  let arrived = false;
  const measureText = vi.fn((text: string) => ({ width: arrived && text === "蜗" ? 100 : 50 }));
  const arrival = Promise.resolve(["face"]);
  vi.stubGlobal("document", {
    createElement: () => ({ getContext: () => ({ measureText }) }),
    fonts: { check: (_font: string, text: string) => arrived || text === "a", load: () => arrival },
  });
  onTestFinished(() => void vi.unstubAllGlobals());
  useMeasurer(new WebMeasurer());
  const style = { font: "", size: 20, outlineWidth: 0 } as TextStyle;
  const widths = (): number[] => ["a", "蜗"].map((text) => textWidth(text, style));

  expect(widths()).toEqual([10, 10]);
  arrived = true;
  await arrival;
  expect(widths()).toEqual([10, 20]);
  expect(measureText.mock.calls.flat()).toEqual(["a", "蜗", "蜗"]);
});
