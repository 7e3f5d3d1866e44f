import { resolve } from "node:path";
import { chromium } from "playwright-core";
import { build } from "vite";
import { createSandbox } from "../../sandbox/server/sandbox.ts";
import { launchOptions } from "../find-browser.mjs";
import { report } from "./measure.ts";

// What the page leaves for the function below, which runs there.
declare const measured: Promise<{ title: string; times: [name: string, milliseconds: number][] }>;

/** A crowded battle's draw list on both of our back ends and on pixi.js, in Chromium. */
export default async function bench(): Promise<void> {
  const outDir = resolve("dist/bench/drawing");
  const output = { keepNames: true };
  const options = {
    outDir,
    emptyOutDir: true,
    assetsDir: "code",
    chunkSizeWarningLimit: 4000,
    rolldownOptions: { output },
  };
  await build({ configFile: false, root: "tools/bench/drawing", base: "./", logLevel: "warn", build: options });
  const server = createSandbox(outDir);
  const browser = await chromium.launch(launchOptions({ webGl: true }));
  try {
    const page = await browser.newPage({ viewport: { width: 1500, height: 660 } });
    await page.goto(await server.listen(0));
    const { title, times } = await page.evaluate(() => measured);
    // To see that all have drawn the same.
    await page.screenshot({ path: "dist/screenshots/bench-drawing.png" });
    report(title, times);
  } finally {
    await browser.close();
    await server.close();
  }
}
