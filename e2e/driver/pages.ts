/** What the flows of one worker share: a browser, a server for the content, and the pages that are warm. */
import { type Browser, type BrowserContextOptions, chromium, type Page } from "playwright-core";
import { inject } from "vitest";
import { createSandbox } from "../../sandbox/server/sandbox.ts";
import { launchOptions } from "../../tools/find-browser.mjs";
import type { Exchange } from "../page/access.ts";
import { askForParcels } from "./parcels.ts";

export interface PageOptions extends BrowserContextOptions {
  /** Where the page finds the server, when that isn't at `serverAddress()`. */
  readonly address?: string;
  /** More for the page's address, such as "scene=sample". */
  readonly query?: string;
  /** Runs in the page before its own scripts do. */
  readonly before?: () => void;
  /** The shared browser has none: such a page gets a browser of its own. */
  readonly webGl?: boolean;
}

export interface WarmPage {
  readonly page: Page;
  /** With the server of the flow that has the page now. */
  exchange?: Exchange;
}

let browser: Promise<Browser> | undefined;
let address: Promise<string> | undefined;
const idle: WarmPage[] = [];

export function serverAddress(): Promise<string> {
  address ??= createSandbox(inject("pageFolder"), { tests: "running" }).listen(0);
  return address;
}

export async function newPage(
  driver: "live" | "stepped",
  { address, query = "", before, webGl, ...options }: PageOptions,
): Promise<WarmPage> {
  browser ??= chromium.connect(inject("browser"));
  const own = webGl ? await chromium.launch(launchOptions({ webGl })) : undefined;
  const page = await (own ?? (await browser)).newPage({ viewport: { width: 720, height: 1280 }, ...options });
  page.once("close", () => void own?.close());
  if (before) await page.addInitScript(before);
  const warm: WarmPage = { page };
  await page.exposeFunction("exchange", ((...sent) => warm.exchange!(...sent)) satisfies Exchange);
  await page.exposeFunction("askForParcels", askForParcels);
  let failure: Error | undefined;
  page.once("pageerror", (error) => (failure = error));
  await page.goto(`${address ?? (await serverAddress())}?driver=${driver}&${query}`);
  if (failure) throw failure;
  return warm;
}

export const takePage = async (): Promise<WarmPage> => idle.pop() ?? newPage("stepped", {});
export const keepPage = (warm: WarmPage): void => void idle.push(warm);

/** For a flow that will take several: those that are missing start side by side. */
export async function warmPages(count: number): Promise<void> {
  const missing = Array.from({ length: count - idle.length }, () => newPage("stepped", {}));
  idle.push(...(await Promise.all(missing)));
}
