import { type Browser, chromium, type Page } from "playwright-core";
import { launchOptions } from "../find-browser.mjs";
import type { FramesAccess } from "./frames/access.ts";
import { SLOWNESS, serveGamePage, threadTimeOf, WORK } from "./inChromium.ts";

// What the functions below find in the page, where they run.
declare const bench: FramesAccess;

const BACK_ENDS = ["webgl", "canvas"];
const [WARM_UP, FRAMES, ROUNDS] = [60, 120, 3];

/** In milliseconds, on a machine that does `bench.work` in `WORK`. For another the limits are as much longer or shorter. */
const MOST_WITH_WEBGL = 16.7;
const MOST_ON_CANVAS: Readonly<Record<string, number>> = {
  // Half of it goes into the parts of the fighters, which are turned and scaled anew in every frame.
  "main screen, boss fight": 27,
  "ranking, scrolled": 30,
  // A light turns all over the screen, so that all below and above it is painted anew.
  "reward pop-up": 30,
  farm: 15,
  "family hall": 53,
  "mailbox at rest": 20,
};

/** Milliseconds of the main thread. */
interface Cost {
  readonly frame: number;
  readonly work: number;
}

/** Of several rounds the quickest counts: others were disturbed. */
async function measure(page: Page, scene: string, threadTime: () => Promise<number>): Promise<Cost> {
  const timed = async (task: () => Promise<void>): Promise<number> => {
    const before = await threadTime();
    await task();
    return (await threadTime()) - before;
  };
  const play = (count: number) => page.evaluate(([name, frames]) => bench.play(name, frames), [scene, count] as const);
  await page.evaluate((name) => bench.open(name), scene);
  await play(WARM_UP);
  let [frames, work] = [Number.POSITIVE_INFINITY, Number.POSITIVE_INFINITY];
  for (let round = 0; round < ROUNDS; round++) {
    frames = Math.min(frames, await timed(() => play(FRAMES)));
    work = Math.min(work, await timed(() => page.evaluate(() => bench.work())));
  }
  return { frame: (frames / FRAMES) * SLOWNESS, work };
}

type Choice = (name: string) => boolean;

async function onBackEnd(
  browser: Browser,
  address: string,
  draw: string,
  isChosen: Choice,
): Promise<Map<string, Cost>> {
  const page = await browser.newPage({ viewport: { width: 720, height: 1280 } });
  await page.goto(`${address}?draw=${draw}`);
  const threadTime = await threadTimeOf(page);
  const times = new Map<string, Cost>();
  for (const scene of (await page.evaluate(() => bench.scenes)).filter(isChosen)) {
    times.set(scene, await measure(page, scene, threadTime));
    await page.evaluate(() => bench.show());
    await page.screenshot({ path: `dist/screenshots/bench-frames-${scene.replace(/\W+/g, "-")}-${draw}.png` });
  }
  await page.close();
  return times;
}

/**
 * What the main thread does for a frame of the whole game. The game's server is in the page, but takes only some hundredth of it.
 * Words choose scenes, by a part of their names, and one of the back ends.
 */
export default async function measureFrames(words: readonly string[]): Promise<void> {
  const { address, close } = await serveGamePage("frames");
  const chosen = BACK_ENDS.filter((draw) => words.includes(draw));
  const backEnds = chosen.length > 0 ? chosen : BACK_ENDS;
  const parts = words.filter((word) => !BACK_ENDS.includes(word));
  const isChosen = (scene: string): boolean => parts.length === 0 || parts.some((part) => scene.includes(part));
  const results: Map<string, Cost>[] = [];
  try {
    for (const draw of backEnds) {
      const browser = await chromium.launch(launchOptions({ webGl: draw === "webgl", composes: true }));
      results.push(await onBackEnd(browser, address, draw, isChosen).finally(() => browser.close()));
    }
  } finally {
    await close();
  }
  console.log(`\nThe main thread's time for a frame, with a processor ${SLOWNESS} × slower`);
  console.log(`  ${"".padEnd(28)}${backEnds.map((draw) => draw.padStart(12)).join("")}`);
  for (const scene of results[0]!.keys()) {
    const cells = results.map((times) => `${times.get(scene)!.frame.toFixed(1)} ms`.padStart(12));
    console.log(`  ${scene.padEnd(28)}${cells.join("")}`);
    for (const [index, draw] of backEnds.entries()) {
      const { frame, work } = results[index]!.get(scene)!;
      const most = (draw === "webgl" ? MOST_WITH_WEBGL : MOST_ON_CANVAS[scene]!) * (work / WORK);
      if (frame <= most) continue;
      console.error(`  ✗ ${scene}, ${draw}: more than ${most.toFixed(1)} ms`);
      process.exitCode = 1;
    }
  }
}
