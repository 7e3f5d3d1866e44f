/*
 * Checks when a frame has to wait for its pictures, and which pixels outlive a sweep of
 * drawnPixels. Both tests work on state that the engine shares, the view and drawnPixels, so
 * limits and clock are set within them.
 */
import { expect, test, vi } from "vitest";
import { Color } from "../base/Color.ts";
import { identity } from "../base/math.ts";
import { view } from "../core/view.ts";
import type { PictureCommand } from "../draw/commands.ts";
import { hasAllPictures } from "./readyPictures.ts";
import { SpareText } from "./SpareText.ts";
import { drawnPixels, WebPicture } from "./WebPicture.ts";

// What a back end paints without its pixels it would keep that way, and show when it moves in.
test.each([
  ["in", true, -1],
  ["right at the edge of", true, 0.9],
  ["beside", false, 5],
])("a picture without pixels %s a frame holds it up: %s", (_where, holds, pixels) => {
  const picture = new WebPicture(40, 40, new SpareText("<svg/>"));
  // Nothing gets drawn here: the promise only has to land among the missing ones.
  vi.spyOn(picture, "prepareFor").mockResolvedValue();
  const { width, height } = view.windowSize;
  const box = { x: 0, y: 0, width: 40, height: 40 };
  // Counted from the right edge of the design: -1 overlaps the frame, 0.9 lies within the rim of 2
  // pixels that hasAllPictures adds, 5 lies beyond it.
  const matrix = { ...identity(), tx: view.designSize.width + pixels };
  const command: PictureCommand = {
    kind: "picture",
    picture,
    matrix,
    box,
    source: box,
    alpha: 1,
    color: Color.white,
    gray: false,
  };
  expect(hasAllPictures([command], { width, height })).toBe(!holds);
});

test("pixels that a window asks for stay until it shows, however long they were unused", () => {
  vi.useFakeTimers({ toFake: ["performance"] });
  const [asked, forgotten] = [1, 2].map(() => new WebPicture(40, 40, { width: 40, height: 40 } as HTMLCanvasElement));
  const after = (milliseconds: number): void => {
    vi.advanceTimersByTime(milliseconds);
    drawnPixels.sweep();
  };
  // With no room allowed, only recent use can keep pixels.
  drawnPixels.most = 0;
  // Beyond all that the tests before have seen of the real time.
  after(1e9);
  for (const picture of [asked!, forgotten!]) drawnPixels.add(picture);
  after(1500);
  // Asked halfway: at the last sweep this was 1500 ms ago, while the other picture was left alone
  // for 3000.
  expect(asked!.wake()).toBeUndefined();
  after(1500);
  expect([asked!.pixelCount, forgotten!.pixelCount]).toEqual([1600, 0]);
  vi.useRealTimers();
});
