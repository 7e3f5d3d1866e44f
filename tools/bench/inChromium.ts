import { resolve } from "node:path";
import { pathToFileURL } from "node:url";
import { chromium, type Page } from "playwright-core";
import { build } from "vite";
import { createSandbox } from "../../sandbox/server/sandbox.ts";
import { launchOptions } from "../find-browser.mjs";

// What the page leaves for the function below, which runs there.
declare const measured: Promise<unknown>;

interface Screen {
  viewport: { width: number; height: number };
  deviceScaleFactor?: number;
}

/** How many times as long as this machine's a phone's processor takes. */
export const SLOWNESS = 4;
/** Milliseconds in which the machine that the limits are for does `bench.work`. */
export const WORK = 50;
/** A phone's line: 10 Mbit/s, and 100 ms until the first byte of an answer. */
const LINE = { offline: false, latency: 100, downloadThroughput: 1_250_000, uploadThroughput: 1_250_000 };

/** From now on the page is on such a phone. */
export async function moveToPhone(page: Page): Promise<void> {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send("Network.enable");
  await devTools.send("Network.emulateNetworkConditions", LINE);
  await devTools.send("Emulation.setCPUThrottlingRate", { rate: SLOWNESS });
}

/** Reads the milliseconds for which the main thread has had a core. Unlike the page's clock it stands still while others have it. */
export async function threadTimeOf(page: Page): Promise<() => Promise<number>> {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send("Performance.enable");
  return async () => {
    const { metrics } = await devTools.send("Performance.getMetrics");
    return 1000 * metrics.find(({ name }) => name === "ThreadTime")!.value;
  };
}

/** Builds the whole game with the `page.ts` in the folder of that name, and serves it as the sandbox does. */
export async function serveGamePage(name: string): Promise<{ address: string; close(): Promise<void> }> {
  // Not bundled with this script: it finds the repository by its own place.
  const builds = pathToFileURL(resolve("tools/test-builds.mjs")).href;
  const { buildPage } = (await import(builds)) as typeof import("../test-builds.mjs");
  const folder = resolve(`dist/bench/${name}`);
  await buildPage(folder, { entry: `tools/bench/${name}/page.ts`, minify: true });
  const server = createSandbox(folder);
  return { address: await server.listen(0), close: () => server.close() };
}

/** Builds the page in the folder of that name, opens it with WebGL, and answers what it has measured. */
export async function inChromium<Result>(name: string, screen: Screen): Promise<Result> {
  const outDir = resolve(`dist/bench/${name}`);
  const output = { keepNames: true };
  const options = {
    outDir,
    emptyOutDir: true,
    assetsDir: "code",
    chunkSizeWarningLimit: 4000,
    rolldownOptions: { output },
  };
  await build({ configFile: false, root: `tools/bench/${name}`, base: "./", logLevel: "warn", build: options });
  const server = createSandbox(outDir);
  const browser = await chromium.launch(launchOptions({ webGl: true }));
  try {
    const page = await browser.newPage(screen);
    await page.exposeFunction("threadTime", await threadTimeOf(page));
    await page.goto(`${await server.listen(0)}?draw=webgl`);
    const result = await page.evaluate(() => measured);
    // To see what was drawn.
    await page.screenshot({ path: `dist/screenshots/bench-${name}.png` });
    return result as Result;
  } finally {
    await browser.close();
    await server.close();
  }
}
