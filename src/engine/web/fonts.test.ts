import { expect, onTestFinished, test, vi } from "vitest";
import { ManualClock, useClock } from "../base/clock.ts";
import type { TextStyle } from "../draw/commands.ts";
import { textWidth, useMeasurer } from "../text/measurer.ts";
import { patience } from "./Downloads.ts";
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
  await new Promise((done) => setTimeout(done));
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
  await new Promise((done) => setTimeout(done));
  expect(widths()).toEqual([10, 20]);
  expect(measureText.mock.calls.flat()).toEqual(["a", "蜗", "蜗"]);
});

test("a face that never comes is given up when files have stopped coming, too, and all texts ask again together", async () => {
  const clock = new ManualClock();
  useClock(clock);
  const lost: (() => void)[] = [];
  const load = vi.fn(() => (lost.length < 2 ? new Promise((_, fail) => lost.push(() => fail("stopped"))) : ["face"]));
  const stop = vi.fn(() => lost.forEach((fail) => void fail()));
  const querySelectorAll = vi.fn(() => []);
  vi.stubGlobal("stop", stop);
  vi.stubGlobal("document", {
    createElement: () => ({ getContext: () => ({ measureText: () => ({ width: 100 }) }) }),
    querySelectorAll,
    fonts: { load: async () => load(), check: () => false },
  });
  onTestFinished(() => void vi.unstubAllGlobals());
  const measurer = new WebMeasurer();
  const pass = async (milliseconds: number): Promise<void> => {
    clock.advance(milliseconds);
    await new Promise((done) => setTimeout(done));
  };
  measurer.measure("a", { font: "", size: 20, outlineWidth: 0 } as TextStyle);
  await pass(5000);
  measurer.measure("b", { font: "", size: 20, outlineWidth: 0 } as TextStyle);
  patience.hear();
  await pass(19_999);
  expect(stop).not.toHaveBeenCalled();
  await pass(1);
  await pass(500);
  expect([stop, querySelectorAll, load].map(({ mock }) => mock.calls.length)).toEqual([1, 1, 4]);
  expect([measurer.versionOf("a"), measurer.versionOf("b")].sort()).toEqual([1, 2]);
  expect(clock.pending).toBe(0);
});
