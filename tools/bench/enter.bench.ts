/*
 * Measures how long a player waits for the login window, and then from the tap on Enter until the
 * battle shows. It starts a server on a temporary world and finds the controls' positions by
 * running the client without a screen in this process. Then it plays the same visit in Chromium
 * for new and veteran accounts, with cold and warm caches. The page notes its own moments from the
 * client's log lines, and enter() turns them into one row of the table.
 */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { type BrowserContext, chromium } from "playwright-core";
import "../../src/engine/index.ts";
import { sandboxSource } from "../../sandbox/content.ts";
import "../../sandbox/features/index.ts";
import { VETERAN } from "../../sandbox/server/index.ts";
import { Outing } from "../../sandbox/tour/Outing.ts";
import { HangUpState } from "../../src/battle/manager/battleKinds.ts";
import { output } from "../../src/engine/base/console.ts";
import { launchOptions } from "../find-browser.mjs";
import { moveToPhone, SLOWNESS, threadTimeOf } from "./inChromium.ts";

const viewport = { width: 720, height: 1280 };
/** The players' build offers no handle: its log tells how far it has come. */
const LINES = {
  login: "打开界面[LoginView] -完成",
  servers: "ProcedureSelectServer",
  tables: "完成-加载配置表",
  screen: "ProcedureCheckGame",
  battle: `state-->FinishTo-->${HangUpState.Battle}`,
};
/**
 * The tap has no log line; it is noted from the pointer event.
 */
type Moment = keyof typeof LINES | "tap";
/** Milliseconds that a player spends on each face of the login window, while the client loads ahead. */
const [READING, HASTE] = [2000, 400];

// What the functions below find in the page, where they run.
declare const window: {
  localStorage: { setItem(key: string, value: string): void };
  moments: Partial<Record<Moment, number>>;
  addEventListener(type: string, listener: (event: { timeStamp: number }) => void, capture: boolean): void;
  requestAnimationFrame(callback: () => void): void;
};

/** A line counts once the frame that wrote it has been drawn. */
function noteMoments(lines: typeof LINES): void {
  // This function is sent to the page as source text, so it can use nothing from this module but
  // what it gets as its argument.
  const moments: typeof window.moments = {};
  window.moments = moments;
  // Every release overwrites the last, so what remains is the tap on Enter, the final click of a
  // visit. Capturing at the window sees it before the client's own handlers do. Its timeStamp
  // counts from the same origin as performance.now().
  window.addEventListener("pointerup", ({ timeStamp }) => (moments.tap = timeStamp), true);
  console.log = (...values) => {
    const line = values.filter((value) => typeof value === "string").join();
    for (const name of Object.keys(lines) as (keyof typeof lines)[]) {
      // Only the first appearance of a line counts; later ones leave the moment as it is.
      if (line.includes(lines[name])) window.requestAnimationFrame(() => (moments[name] ??= performance.now()));
    }
  };
  // Browsers keep 250 entries by default and drop the rest, which would make the count of requests
  // too low.
  performance.setResourceTimingBufferSize(5000);
}

/** Where the login window's controls lie in the page, and what is stored of who has agreed, as the client shows without a screen. */
async function findControls() {
  output.log = output.info = () => {};
  const breathe = (): Promise<void> => new Promise((done) => setImmediate(done));
  const stop = { name: "LoginView", window: "LoginView", from: "launch" } as const;
  const outing = new Outing(stop, "cn", { source: sandboxSource(), breathe });
  await outing.arrive();
  const { visitor } = outing;
  const at = async (name: string): Promise<[number, number]> => {
    const { x, y } = await visitor.reach(name);
    // The client counts y from the bottom and the mouse from the top: 300 becomes 980 on a page
    // 1280 high.
    return [x, viewport.height - y];
  };
  // These two are looked up before the login, and the Enter button only after it, when the window
  // shows its other face.
  const [account, logIn] = [await at("AccountInput"), await at("LoginBtn")];
  await visitor.type("AccountInput", "anybody");
  await visitor.tap("LoginBtn");
  await visitor.tap("privacyToggle");
  // Taken after the tap on the privacy toggle. Each page starts with these items, so enter() has
  // no toggle to tap.
  return { account, logIn, enter: await at("enterBtn"), stored: [...outing.stage.host.storage.items] };
}

type Controls = Awaited<ReturnType<typeof findControls>>;

interface Entry {
  readonly address: string;
  readonly controls: Controls;
  readonly account: string;
  readonly pause: number;
}

async function enter(context: BrowserContext, { address, controls, account, pause }: Entry): Promise<string> {
  const page = await context.newPage();
  const reached = (moment: Moment, polling = 200) =>
    page.waitForFunction((name) => window.moments[name], moment, { polling, timeout: 120_000 });
  // Init scripts run before any script of the page, so no log line is missed and the stored items
  // are there when the client first looks.
  await page.addInitScript(noteMoments, LINES);
  await page.addInitScript((stored) => {
    for (const [key, value] of stored) window.localStorage.setItem(key, value);
  }, controls.stored);
  await moveToPhone(page);
  // Goes on as soon as the page's answer begins to arrive; the log lines tell the rest.
  await page.goto(address, { waitUntil: "commit" });
  await reached("login");
  await page.waitForTimeout(pause);
  await page.mouse.click(...controls.account);
  // Selects what the field already holds, so that typing replaces it.
  await page.keyboard.press("Control+A");
  await page.keyboard.type(`${account}\n`);
  await page.mouse.click(...controls.logIn);
  await reached("servers");
  await page.waitForTimeout(pause);
  // The thread's time is read after the pause and right before the click, so the work of loading
  // ahead isn't counted.
  const threadTime = await threadTimeOf(page);
  const before = await threadTime();
  // The closer polling matters for the thread's time, which is read when both waits end. The
  // moments themselves are noted in the page and don't depend on it.
  await page.mouse.click(...controls.enter);
  // The loading window may still cover the first steps of the fight.
  await Promise.all([reached("screen", 20), reached("battle", 20)]);
  const worked = (await threadTime()) - before;
  const { moments, starts } = await page.evaluate(() => ({
    moments: window.moments,
    starts: performance.getEntriesByType("resource").map(({ startTime }) => startTime),
  }));
  await page.screenshot({ path: `dist/screenshots/bench-enter-${account}.png` });
  await page.close();
  const { login = 0, tap = 0, tables = 0, screen = 0, battle = 0 } = moments;
  // The fight is seen only when both have happened. With the tap at 9000, the screen at 10500 and
  // the battle at 10300, shown is 10500 and both columns say 1500 ms.
  const shown = Math.max(screen, battle);
  const requests = starts.filter((start) => start > tap && start < shown).length;
  // The login time counts from the start of the navigation, the others from the tap. Tables that
  // were loaded before the tap give a negative time.
  const times = [login, ...[tables, screen, shown].map((time) => time - tap)].map((time) => `${Math.round(time)} ms`);
  return [...times, `${Math.round(worked)} ms`, String(requests)].map((cell) => cell.padStart(13)).join("");
}

/** `npm start` itself, on a world of its own. */
function startServer(players: string) {
  // Port 0 lets the system choose a free one, so the address has to be read from the server's
  // output.
  const env = { ...process.env, PORT: "0", PLAYERS: players };
  return spawn(process.execPath, ["tools/run.mjs", "start"], { env, stdio: ["ignore", "pipe", "inherit"] });
}

/** To the login window, and from the tap on Enter to the first frame of the fight, by the clock: only a quiet machine tells the truth. */
export default async function bench(): Promise<void> {
  const folder = mkdtempSync(join(tmpdir(), "enter-"));
  const server = startServer(join(folder, "players.json"));
  const browser = await chromium.launch(launchOptions());
  try {
    const [told] = await once(server.stdout, "data");
    const address = /http\S+/.exec(String(told))![0];
    const controls = await findControls();
    console.log(
      `\nThe way in, in the build of \`npm start\`, without a graphics chip, at 10 Mbit/s, 100 ms and ${SLOWNESS} × slower\n` +
        "  (aim: login window in 3000 ms; from the tap on Enter, battle in 2000 ms)",
    );
    console.log(
      `${"".padEnd(36)}${["login", "tables", "main screen", "battle", "main thread", "requests"].map((head) => head.padStart(13)).join("")}`,
    );
    const report = async (title: string, context: BrowserContext, account: string, pause = READING): Promise<void> =>
      console.log(`  ${title.padEnd(34)}${await enter(context, { address, controls, account, pause })}`);
    // Each context has its own cache and storage. The first visit in one is cold and the next is
    // warm, so the order of the reports matters.
    const [first, second] = [await browser.newContext({ viewport }), await browser.newContext({ viewport })];
    await report("new hero, cold cache, new server", first, "first");
    await report("new hero, warm cache", first, "second");
    await report("veteran, cold cache", second, VETERAN);
    await report("veteran, warm cache", second, VETERAN);
    await report("veteran, cold cache, in haste", await browser.newContext({ viewport }), VETERAN, HASTE);
  } finally {
    await browser.close();
    server.kill();
    // The server must have ended before its folder is removed, as its players' file lies in there.
    await once(server, "close");
    rmSync(folder, { recursive: true });
  }
}
