import { resolve } from "node:path";
import { pathToFileURL } from "node:url";
import { type Browser, chromium, type Page } from "playwright-core";
import { createSandbox } from "../../sandbox/server/sandbox.ts";
import { launchOptions } from "../find-browser.mjs";
import type { FramesAccess } from "./frames/access.ts";
import { threadTimeOf } from "./inChromium.ts";

// What the functions below find in the page, where they run.
declare const bench: FramesAccess;

const SLOWNESS = 4;
const [WARM_UP, FRAMES, ROUNDS] = [60, 120, 3];

/** Milliseconds of the main thread for a frame of the scene. Of several rounds the quickest counts: others were disturbed. */
async function measure(page: Page, scene: string, threadTime: () => Promise<number>): Promise<number> {
  const play = (count: number) => page.evaluate(([name, frames]) => bench.play(name, frames), [scene, count] as const);
  await page.evaluate((name) => bench.open(name), scene);
  await play(WARM_UP);
  let best = Number.POSITIVE_INFINITY;
  for (let round = 0; round < ROUNDS; round++) {
    const before = await threadTime();
    await play(FRAMES);
    best = Math.min(best, ((await threadTime()) - before) / FRAMES);
  }
  return best * SLOWNESS;
}

async function onBackEnd(browser: Browser, address: string, draw: string): Promise<Map<string, number>> {
  const page = await browser.newPage({ viewport: { width: 720, height: 1280 } });
  await page.goto(`${address}?draw=${draw}`);
  const threadTime = await threadTimeOf(page);
  const times = new Map<string, number>();
  for (const scene of await page.evaluate(() => bench.scenes)) {
    times.set(scene, await measure(page, scene, threadTime));
    await page.evaluate(() => bench.show());
    await page.screenshot({ path: `dist/screenshots/bench-frames-${scene.replace(/\W+/g, "-")}-${draw}.png` });
  }
  await page.close();
  return times;
}

/** What the main thread does for a frame of the whole game, on both back ends. The game's server is in the page and counts, too. */
export default async function measureFrames(): Promise<void> {
  // Not bundled with this script: it finds the repository by its own place.
  const builds = pathToFileURL(resolve("tools/test-builds.mjs")).href;
  const { buildPage } = (await import(builds)) as typeof import("../test-builds.mjs");
  const folder = resolve("dist/bench/frames");
  await buildPage(folder, { entry: "tools/bench/frames/page.ts", minify: true });
  const server = createSandbox(folder);
  const address = await server.listen(0);
  const results: Map<string, number>[] = [];
  try {
    for (const draw of ["webgl", "canvas"]) {
      const browser = await chromium.launch(launchOptions({ webGl: draw === "webgl" }));
      results.push(await onBackEnd(browser, address, draw).finally(() => browser.close()));
    }
  } finally {
    await server.close();
  }
  const [webGl, canvas] = results as [Map<string, number>, Map<string, number>];
  console.log(`\nThe main thread's time for a frame, with a processor ${SLOWNESS} × slower  (aim: 16.7 ms with WebGL)`);
  console.log(`  ${"".padEnd(28)}${"WebGL".padStart(12)}${"Canvas 2D".padStart(12)}`);
  for (const [scene, time] of webGl) {
    const cells = [time, canvas.get(scene)!].map((each) => `${each.toFixed(1)} ms`.padStart(12));
    console.log(`  ${scene.padEnd(28)}${cells.join("")}`);
  }
}
