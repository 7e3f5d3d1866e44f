import { mkdirSync } from "node:fs";
import { type Browser, type BrowserContextOptions, chromium, type Page } from "playwright-core";
import { inject } from "vitest";
import type { FaultOrder } from "../sandbox/server/game/serveGame.ts";
import type { TestAccess } from "../src/engine/web/testAccessTypes.ts";
import { findBrowser } from "../tools/find-browser.mjs";

// What the functions below find in the page, where they run.
declare const game: TestAccess;

const pictures = "dist/screenshots";
const address = inject("addresses")[Number(process.env.VITEST_POOL_ID) - 1]!;

let browser: Browser | undefined;

/** The game in a browser of its own, played with the real mouse at the places where things are drawn. */
export class Game {
  private constructor(readonly page: Page) {}

  static async open(path = "", options: BrowserContextOptions = {}): Promise<Game> {
    browser ??= await chromium.launch({ executablePath: findBrowser(), args: ["--no-sandbox"] });
    const context = await browser.newContext({ viewport: { width: 720, height: 1280 }, ...options });
    const page = await context.newPage();
    const opened = new Game(page);
    page.on("pageerror", (error) => opened.errors.push(String(error)));
    await page.goto(address + path);
    await page.waitForFunction(() => "game" in globalThis);
    return opened;
  }

  /** What went wrong in the page itself. */
  readonly errors: string[] = [];

  async close(): Promise<void> {
    await this.page.context().close();
  }

  /** Waits until the node is there and nothing loads or moves any more. */
  async place(name: string, index = 0): Promise<{ x: number; y: number }> {
    await this.settle();
    const found = await this.page.waitForFunction(([wanted, number]) => game.find(wanted, number), [
      name,
      index,
    ] as const);
    return (await found.jsonValue())!;
  }

  async settle(): Promise<void> {
    // Some frames in a row: what one begins, such as a load, shows in the next. The count lives in the page.
    const isQuiet = (frames: { quiet: number }): boolean => {
      frames.quiet = game.idle() ? frames.quiet + 1 : 0;
      return frames.quiet > 2;
    };
    await this.page.waitForFunction(isQuiet, { quiet: 0 });
  }

  async tap(name: string, index = 0): Promise<void> {
    const { x, y } = await this.place(name, index);
    await this.page.mouse.click(x, y, { delay: 40 });
    await this.settle();
  }

  /** Drags from the middle of a node, by so many points of the page. */
  async drag(name: string, x: number, y: number): Promise<void> {
    const from = await this.place(name);
    await this.page.mouse.move(from.x, from.y);
    await this.page.mouse.down();
    await this.page.mouse.move(from.x + x, from.y + y, { steps: 8 });
    await this.page.mouse.up();
    await this.settle();
  }

  async text(name: string, index = 0): Promise<string | null> {
    await this.place(name, index);
    return this.page.evaluate(([wanted, number]) => game.text(wanted, number), [name, index] as const);
  }

  /** What the canvas shows in the middle of a node: red, green and blue. */
  async color(name: string): Promise<number[]> {
    await this.place(name);
    return this.page.evaluate((wanted) => game.color(wanted), name);
  }

  async windows(): Promise<string[]> {
    return this.page.evaluate(() => game.windows());
  }

  async logs(): Promise<string[]> {
    return this.page.evaluate(() => [...game.logs]);
  }

  /** Keeps what the page shows as a picture to look at. */
  async picture(name: string): Promise<Buffer> {
    await this.settle();
    // Windows fade in for a moment after they can be tapped.
    await this.page.waitForTimeout(250);
    mkdirSync(pictures, { recursive: true });
    return this.page.screenshot({ path: `${pictures}/${name}.png` });
  }
}

/** Tells this flow's server what shall go wrong, or be sent. */
export async function order(faults: FaultOrder): Promise<void> {
  await fetch(`${address}faults`, { method: "POST", body: JSON.stringify(faults) });
}

export async function closeBrowser(): Promise<void> {
  await browser?.close();
  browser = undefined;
}
