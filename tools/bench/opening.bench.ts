import { type Browser, chromium } from "playwright-core";
import { launchOptions } from "../find-browser.mjs";
import { moveToPhone, SLOWNESS, serveGamePage, WORK } from "./inChromium.ts";
import { Chromium } from "./memory/Chromium.ts";
import type { OpeningAccess } from "./opening/access.ts";

// What the functions below find in the page, where they run.
declare const bench: OpeningAccess;

const PAGES = 3;
const OPENINGS = ["first", "second"] as const;

/** In milliseconds, on a phone that does `bench.work` in `SLOWNESS * WORK`. For another the limits are as much longer or shorter. */
const MOST: Readonly<Record<string, readonly [first: number, second: number]>> = {
  missions: [700, 300],
  shop: [1000, 300],
  hero: [700, 300],
  home: [700, 300],
  copies: [1000, 300],
  family: [1000, 300],
  arena: [1000, 300],
  ranking: [1000, 300],
  chat: [700, 300],
};

/** Milliseconds that the battle may stand still for what comes ahead, on the same phone. */
const LONGEST_HOLD = 100;

/** By window, how long its openings have taken. */
type Times = Record<string, number[]>;

/** Milliseconds by the clock, like the page's work, which a busy machine slows down as well. */
async function visit(
  browser: Browser,
  address: string,
  words: readonly string[],
): Promise<{ times: Times; work: number }> {
  const page = await browser.newPage({ viewport: { width: 720, height: 1280 } });
  await page.goto(`${address}?draw=canvas`);
  await page.evaluate(() => bench.enter());
  await page.evaluate(() => bench.loadAhead());
  await moveToPhone(page);
  const times: Times = {};
  let work = Number.POSITIVE_INFINITY;
  const windows = await page.evaluate(() => bench.windows);
  for (const window of windows.filter((name) => words.length === 0 || words.some((word) => name.includes(word)))) {
    times[window] = [];
    for (const opening of OPENINGS) {
      const { x, y } = await page.evaluate((name) => bench.aim(name), window);
      work = Math.min(work, await page.evaluate(() => bench.work()));
      await page.mouse.click(x, y);
      times[window].push(await page.evaluate((name) => bench.painted(name), window));
      await page.screenshot({ path: `dist/screenshots/bench-opening-${window}-${opening}.png` });
      await page.evaluate(() => bench.goHome());
    }
  }
  await page.close();
  return { times, work };
}

/**
 * How long the battle stands still while the client brings what the main screen's buttons open. The usual driver watches the network, for
 * which the page copies all that comes, and would stand still itself.
 */
async function holdUp(address: string): Promise<number> {
  const screen = { width: 720, height: 1280, deviceScaleFactor: 1 };
  const browser = await Chromium.open(`${address}?draw=canvas`, screen, false);
  try {
    await browser.evaluate("bench.enter()");
    await browser.send("Emulation.setCPUThrottlingRate", { rate: SLOWNESS });
    return await browser.evaluate<number>("bench.loadAhead()");
  } finally {
    await browser.close();
  }
}

/**
 * How long the veteran looks at the main screen after he has tapped for a window, without a graphics chip. Of several pages the
 * quickest counts: others were disturbed. Words choose windows, by a part of their names.
 */
export default async function measureOpening(words: readonly string[]): Promise<void> {
  const { address, close } = await serveGamePage("opening");
  const browser = await chromium.launch(launchOptions());
  const visits: Awaited<ReturnType<typeof visit>>[] = [];
  const holds: number[] = [];
  try {
    for (let i = 0; i < PAGES; i++) {
      holds.push(await holdUp(address));
      visits.push(await visit(browser, address, words));
    }
  } finally {
    await browser.close();
    await close();
  }
  const slowness = Math.min(...visits.map(({ work }) => work)) / (SLOWNESS * WORK);
  const judge = (what: string, time: number, limit: number): void => {
    const most = limit * slowness;
    if (time <= most) return;
    console.error(`  ✗ ${what}: more than ${Math.round(most)} ms`);
    process.exitCode = 1;
  };
  console.log(`\nFrom the tap to the window's first painted frame, at 10 Mbit/s, 100 ms and ${SLOWNESS} × slower`);
  console.log(`  ${"".padEnd(28)}${OPENINGS.map((opening) => opening.padStart(12)).join("")}`);
  for (const window of Object.keys(visits[0]!.times)) {
    const quickest = OPENINGS.map((_, index) => Math.min(...visits.map(({ times }) => times[window]![index]!)));
    console.log(`  ${window.padEnd(28)}${quickest.map((time) => `${Math.round(time)} ms`.padStart(12)).join("")}`);
    for (const [index, opening] of OPENINGS.entries()) {
      judge(`${window}, ${opening} opening`, quickest[index]!, MOST[window]![index]!);
    }
  }
  const hold = Math.min(...holds);
  console.log(`\n  The battle stands still for ${Math.round(hold)} ms at most while the windows come ahead`);
  judge("windows ahead", hold, LONGEST_HOLD);
}
