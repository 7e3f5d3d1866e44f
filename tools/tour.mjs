// `npm run look` and `npm run tour`: builds the test page and its driver, while Chromium starts, and hands over to the driver.
import { pathToFileURL } from "node:url";
import { parseArgs } from "node:util";
import { Detours } from "./Detours.mjs";
import { launchOptions } from "./find-browser.mjs";
import { runFolder } from "./run-folder.mjs";
import { buildPage, buildScript } from "./test-builds.mjs";

const flags = { lang: { type: "string" }, open: { type: "boolean" }, once: { type: "boolean" } };

/** Both builds, with the driver loaded. Without detours, the first fault is the end. */
async function prepare(detours) {
  const folder = runFolder();
  for (let round = 0; ; round++) {
    const options = { plugins: detours?.plugins };
    const page = `${folder}/${round}/page`;
    const builds = [buildScript("e2e/tour/main.ts", `${folder}/${round}/driver`, options), buildPage(page, options)];
    await Promise.allSettled(builds);
    let script;
    try {
      [script] = await Promise.all(builds);
      const driver = await import(pathToFileURL(script));
      await driver.loadStops();
      return { driver, page };
    } catch (error) {
      if (!detours?.avoid(error, script)) throw error;
    }
  }
}

export async function tour(task, args) {
  const { values, positionals: words } = parseArgs({ args, options: flags, allowPositionals: true });
  const starting = values.open || import("playwright-core").then(({ chromium }) => chromium.launch(launchOptions()));
  // The whole tour is a judgement on the whole game.
  const detours = task === "tour" && words.length === 0 ? undefined : new Detours();
  const warn = () => console.warn(detours.warnings.join("\n"));
  if (values.open) {
    const { driver, page } = await prepare(detours);
    if (detours?.warnings.length) warn();
    console.log(`${await driver.serve(page, Number(process.env.PORT || 0))}?scene=tour`);
    for (const signal of ["SIGINT", "SIGTERM", "SIGHUP"]) process.on(signal, () => process.exit());
    return;
  }
  let isClean = false;
  try {
    const [{ driver, page }, browser] = await Promise.all([prepare(detours), starting]);
    isClean = await driver.run({ task, words, ...values }, browser, await driver.serve(page));
  } catch (error) {
    console.error(error.errors ? error.message : error);
  }
  if (detours?.warnings.length) warn();
  await starting.then((browser) => browser.close()).catch(() => {});
  process.exit(isClean ? 0 : 1);
}
