import { resolve } from "node:path";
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

/** Reads the milliseconds for which the main thread has had a core. Unlike the page's clock it stands still while others have it. */
export async function threadTimeOf(page: Page): Promise<() => Promise<number>> {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send("Performance.enable");
  return async () => {
    const { metrics } = await devTools.send("Performance.getMetrics");
    return 1000 * metrics.find(({ name }) => name === "ThreadTime")!.value;
  };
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
