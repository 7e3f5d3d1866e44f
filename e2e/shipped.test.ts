/*
 * Starts the real server as a process of its own and plays through the login with bare mouse
 * clicks and keys. Progress is read from the page's console, because there is no access to the
 * game's nodes here. Requests for assets, code and fonts fail at the first try, so the test passes
 * only if the client asks again.
 */
import { type ChildProcess, spawn } from "node:child_process";
import { once } from "node:events";
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { chromium, type Page } from "playwright-core";
import { expect, inject, test } from "vitest";

// What the function below finds in the page, where it runs.
declare const document: { readonly fonts: { readonly size: number } };

/** Where the login window has its controls: this build offers no handle. */
const [ACCOUNT, LOG_IN, AGREE, ENTER] = [
  [290, 993],
  [360, 1090],
  [150, 1177],
  [360, 1090],
] as const;

/** The flows' own page holds all code in one file, and its content comes in parcels. */
test("the build of `npm start` leads a new hero into the game, although each of its pieces is lost once", async ({
  onTestFinished,
}) => {
  // A fresh folder means that no player is stored yet, so the account is new on each run.
  const folder = mkdtempSync(join(tmpdir(), "shipped-"));
  const env = { ...process.env, PORT: "0", PLAYERS: join(folder, "players.json") };
  const server: ChildProcess = spawn(process.execPath, ["tools/run.mjs", "start"], {
    env,
    stdio: ["ignore", "pipe", 2],
  });
  const browser = await chromium.connect(inject("browser"));
  // The server's end is awaited before its folder goes, so it can't write there during the
  // removal.
  onTestFinished(async () => {
    await browser.close();
    server.kill();
    await once(server, "close");
    rmSync(folder, { recursive: true });
  });
  // The page's address is read from this first piece of output.
  const [greeting] = await once(server.stdout!, "data");
  const page = await browser.newPage({ viewport: { width: 720, height: 1280 } });
  const lines: string[] = [];
  const faults: unknown[] = [];
  page.on("console", (message) => void lines.push(message.text()));
  page.on("pageerror", (error) => void faults.push(error));
  // Looks through all lines since the page was opened, so a message that came before the call
  // counts too.
  const tells = (line: string) =>
    expect.poll(() => lines.some((text) => text.includes(line)), { timeout: 60_000 }).toBe(true);
  const tap = ({ mouse }: Page, [x, y]: readonly [number, number]) => mouse.click(x, y);

  const asked = new Set<string>();
  await page.route(/\/(?:assets|code|fonts)\//, (route) => {
    const address = route.request().url();
    // The set remembers addresses, so exactly the first request for each is aborted and later ones
    // pass.
    if (asked.has(address)) return route.continue();
    asked.add(address);
    return route.abort();
  });

  await page.goto(/http\S+/.exec(String(greeting))![0]);
  await tells("打开界面[LoginView] -完成");
  await tap(page, ACCOUNT);
  await page.keyboard.type("newcomer\n");
  await tap(page, LOG_IN);
  await tells("Start-[流程6]-ProcedureSelectServer");
  await page.waitForTimeout(500);
  await tap(page, AGREE);
  // The same spot as LOG_IN, but by now another button lies there, and it needs the agreement
  // first.
  await tap(page, ENTER);
  await tells("ProcedureCheckGame");
  expect(faults).toEqual([]);
  // Font files asked for, less the faces that the page has. It is polled down to 0, since a lost
  // file arrives only with a later try.
  const lostFaces = async () =>
    [...asked].filter((address) => address.endsWith(".woff2")).length -
    (await page.evaluate(() => document.fonts.size));
  await expect.poll(lostFaces, { timeout: 20_000 }).toBe(0);
});
