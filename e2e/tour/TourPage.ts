import type { Browser, Page } from "playwright-core";
import type { Language } from "../../sandbox/tour/stop.ts";
import { askForParcels } from "../driver/parcels.ts";
import type { TourAccess } from "../page/access.ts";

// What the functions below find in the page, where they run.
declare const tour: Promise<TourAccess>;

/** Milliseconds of real time for one stop: a loop without end would otherwise hold the tour for ever. */
const PATIENCE = 120_000;

/** One warm page, which takes stop after stop. */
export class TourPage {
  private page?: Page;

  constructor(
    private readonly browser: Browser,
    private readonly address: string,
  ) {}

  /** Answers what is wrong at the stop. Who leaves it there can take no picture any more. */
  async visit(name: string, language: Language, leaves = false): Promise<string[]> {
    const page = (this.page ??= await this.open());
    const guard = setTimeout(() => void page.close({ reason: "The stop doesn't end" }), PATIENCE);
    try {
      const visit = [name, language, leaves] as const;
      return await page.evaluate(async ([stop, code, leave]) => (await tour).visit(stop, code, leave), visit);
    } catch (error) {
      // The client couldn't even be launched again: what is left of it mustn't fail the next stop.
      await this.close();
      return [String(error)];
    } finally {
      clearTimeout(guard);
    }
  }

  async picture(caption: string): Promise<Buffer | undefined> {
    return decode(await this.page?.evaluate(async (text) => (await tour).picture(text), caption));
  }

  async sheet(columns: number): Promise<Buffer | undefined> {
    return decode(await this.page?.evaluate(async (count) => (await tour).sheet(count), columns));
  }

  /** The next visit opens another. */
  async close(): Promise<void> {
    const { page } = this;
    this.page = undefined;
    await page?.close();
  }

  private async open(): Promise<Page> {
    // `SCREEN_HEIGHT=1560 npm run look` shows a taller phone.
    const viewport = { width: 720, height: Number(process.env.SCREEN_HEIGHT ?? 1280) };
    const page = await this.browser.newPage({ viewport });
    const errors: Error[] = [];
    page.on("pageerror", (error) => errors.push(error));
    await page.exposeFunction("askForParcels", askForParcels);
    await page.goto(`${this.address}?driver=tour`);
    if (errors[0]) throw errors[0];
    return page;
  }
}

const decode = (file: string | undefined): Buffer | undefined => (file ? Buffer.from(file, "base64") : undefined);
