/*
 * Runs the script of index.html in a sandbox with a small imitation of the browser and a
 * hand-driven clock, and measures when the page reloads itself. The `history` object outlives each
 * `load`, so what one load has stored there affects the next, and the order of the statuses
 * matters.
 */
import { readFileSync } from "node:fs";
import { createContext, runInContext } from "node:vm";
import { expect, test } from "vitest";
import { ManualClock } from "../engine/base/clock.ts";

const ADDRESS = "https://game.example/";
/**
 * The first piece is the markup before the script and is skipped. Only a bare tag splits the text,
 * so the inline script has to stand before any other closing script tag.
 */
const [, script = ""] = readFileSync("index.html", "utf8").split(/<\/?script>/);

/** What a browser keeps when a page is loaded anew. */
const history = {
  state: null as unknown,
  replaceState: (state: unknown): void => void (history.state = state),
};

/** Loads the page, whose script has that status, or none on a bad line. Answers after how many seconds the page loads itself anew. */
function load(responseStatus: number): number | undefined {
  const clock = new ManualClock();
  // The browser's timers take the function first, the clock takes the delay first.
  const after = (run: () => void, delay: number) => clock.after(delay, run);
  const listeners = new Map<string, (event: object) => void>();
  // Window and document share this map, and a second listener for the same event replaces the
  // first.
  const addEventListener = listeners.set.bind(listeners);
  let isOver = false;
  const page = {
    history,
    URL,
    addEventListener,
    removeEventListener() {},
    document: { addEventListener, querySelector: () => ({ complete: true }) },
    location: { href: ADDRESS, reload: () => void (isOver = true) },
    performance: { getEntriesByType: () => [{ type: "reload" }], getEntriesByName: () => [{ responseStatus }] },
    setTimeout: after,
    setInterval: after,
    clearInterval: (timer: ReturnType<typeof after>) => timer.cancel(),
    stop() {},
    /** The page itself can be had. */
    XMLHttpRequest: class {
      status = 200;
      onload = (): void => {};
      open(): void {}
      setRequestHeader(): void {}
      /**
       * Answers synchronously, so `onload` must have been set before `send`.
       */
      send(): void {
        this.onload();
      }
    },
  };
  runInContext(script, createContext(page));
  listeners.get(responseStatus === 200 ? "load" : "error")!({
    target: { type: "module", src: `${ADDRESS}code/index.js` },
  });
  for (let seconds = 1; seconds <= 100; seconds++) {
    clock.advance(1000);
    if (isOver) return seconds;
  }
  return undefined;
}

test("a page whose script is gone asks for it ever more seldom, and for one that the line has lost soon again", () => {
  // The wait doubles from 3 seconds: 3, 6, 12, 24, 48, and then 60 instead of 96. In the next line
  // a status of 0 waits only 3 seconds despite the seven misses before it, and after a successful
  // load a 404 begins at 3 again.
  expect([404, 404, 404, 404, 404, 404, 404].map(load)).toEqual([3, 6, 12, 24, 48, 60, 60]);
  expect([0, 200, 404].map(load)).toEqual([3, undefined, 3]);
});
