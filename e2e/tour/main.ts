// `npm run look` and `npm run tour`, once tools/tour.mjs has built this script and the test page.
import { availableParallelism } from "node:os";
import { join } from "node:path";
import { parentPort } from "node:worker_threads";
import type { Browser } from "playwright-core";
import { createSandbox } from "../../sandbox/server/sandbox.ts";
import { Complaints } from "../../sandbox/testkit/Complaints.ts";
import { loadStops, stopsLike, windowsWithoutStop } from "../../sandbox/tour/allStops.ts";
import { FAULTS, type FaultName } from "../../sandbox/tour/rough.ts";
import { LANGUAGES, type Language, type Stop } from "../../sandbox/tour/stop.ts";
import { output } from "../../src/engine/base/console.ts";
import { fileName, look } from "./look.ts";
import { Report } from "./Report.ts";
import { answerVisits, RoughWorker } from "./RoughWorker.ts";
import { TourPage } from "./TourPage.ts";

export { loadStops };

export interface Order {
  readonly task: "look" | "tour";
  readonly words: readonly string[];
  /** Such as "en" or "cn,en". */
  readonly lang?: string;
  /** Each stop once in Chromium, in English, and once in Node, with the faults mixed. */
  readonly once?: boolean;
}

/** A further page or thread pays for its start only with so many visits. */
const VISITS_A_HAND = 80;

if (parentPort) void answerVisits(parentPort);

export const serve = (pageFolder: string, port = 0): Promise<string> =>
  createSandbox(pageFolder, { tests: "running" }).listen(port);

/** Answers whether nothing was found. */
export async function run(order: Order, browser: Browser, address: string): Promise<boolean> {
  const { task, words, once, lang = once ? "en" : LANGUAGES.join() } = order;
  const stops = stopsLike(words);
  const languages = LANGUAGES.filter((code) => lang.split(",").includes(code));
  if (stops.length === 0 || languages.length === 0) {
    console.error(stops.length === 0 ? `No stop is like "${words.join(" ")}".` : `Languages are ${LANGUAGES}.`);
    return false;
  }
  // The server draws the pictures and builds the prefabs, and knows best what is wrong with them.
  for (const kind of ["log", "warn", "error"] as const) output[kind] = () => {};
  const complaints = new Complaints();
  complaints.listen();
  complaints.allow(...stops.flatMap((stop) => stop.allow ?? []));

  const report = new Report();
  const newPage = (): TourPage => new TourPage(browser, address);
  const folder = join("dist/look", fileName([...words, order.lang ?? []].flat().join(" ")).slice(0, 120) || "all");
  if (task === "look") await look(newPage(), report, { stops, languages, folder });
  else await Promise.all([inChromium(stops, languages, newPage, report), inNode(stops, once, report)]);
  const { visits } = report;
  report.add("Windows without a stop", windowsWithoutStop(words));
  report.add("The content that was served", complaints.take());
  console.log(report.isClean ? `✓ ${stops.length} stops, ${visits} visits, nothing found` : String(report));
  return report.isClean;
}

async function inChromium(stops: Stop[], languages: Language[], newPage: () => TourPage, report: Report) {
  const visits = stops.flatMap(({ name }) => languages.map((language) => ({ name, language })));
  await share(visits, newPage, async (page, { name, language }) => {
    report.add(`${name} (${language})`, await page.visit(name, language, true));
  });
}

async function inNode(stops: Stop[], mixed: boolean | undefined, report: Report): Promise<void> {
  const all = Object.keys(FAULTS) as FaultName[];
  const visits = stops.flatMap(({ name }) =>
    (mixed ? [all] : all.map((fault) => [fault])).map((faults) => ({ name, faults })),
  );
  const newWorker = (): RoughWorker => new RoughWorker(new URL(import.meta.url));
  const workers = await share(visits, newWorker, async (worker, visit) => {
    report.add(`${visit.name} (random taps; ${visit.faults.join(", ")})`, await worker.visit(visit));
  });
  for (const worker of workers) worker.close();
}

/** Each hand takes the next visit when it is free. Chromium and Node get half of the cores each. */
async function share<H, V>(visits: V[], newHand: () => H, take: (hand: H, visit: V) => Promise<void>): Promise<H[]> {
  const count = Math.ceil(Math.min(availableParallelism() / 2, visits.length / VISITS_A_HAND));
  const hands = Array.from({ length: count }, newHand);
  const waiting = visits.values();
  await Promise.all(
    hands.map(async (hand) => {
      for (const visit of waiting) await take(hand, visit);
    }),
  );
  return hands;
}
