// `npm run monkey -- --seed 7 --taps 5000`. The same script, in a thread, plays each fresh client.
import { once } from "node:events";
import { parseArgs } from "node:util";
import { isMainThread, parentPort, Worker, workerData } from "node:worker_threads";
import { output } from "../../src/engine/base/console.ts";
import { windowIds } from "../../src/framework/window/proxyOf.ts";
import { loadStops, stopsLike } from "../tour/allStops.ts";
import { failureOf } from "../tour/Outing.ts";
import { freshPortrait, type Login } from "./Device.ts";
import { type Finding, Monkey } from "./Monkey.ts";
import type { Portrait } from "./portrait.ts";

/** The share of all windows that a run of at least so many taps has to reach. */
const REACH = [
  [20_000, 0.75],
  [300, 0.15],
  [0, 0],
] as const;

/**
 * Gives a login to a client that has never played. The thread loads this same script again with
 * modules of its own, so no singleton carries anything over from the monkey's client; there the
 * last line posts the portrait back.
 */
async function fresh(login: Login): Promise<Portrait> {
  const thread = new Worker(new URL(import.meta.url), { workerData: login });
  // `once` gives the event's arguments as an array, hence the brackets. It rejects if the thread
  // fails with an error, so a broken first login doesn't leave the run waiting.
  const [portrait] = await once(thread, "message");
  // Timers that the client has left running would otherwise keep the thread alive.
  await thread.terminate();
  return portrait;
}

async function main(): Promise<boolean> {
  const { values } = parseArgs({ options: { seed: { type: "string" }, taps: { type: "string" } } });
  const [seed, taps] = [Number(values.seed ?? 1), Number(values.taps ?? 20_000)];
  // `--taps abc` becomes NaN and `--taps 0` isn't positive, so both end in the usage line and exit
  // code 1. A seed may be zero or negative.
  if (!Number.isInteger(seed) || !(Number.isInteger(taps) && taps > 0)) {
    console.error("usage: npm run monkey -- [--seed 1] [--taps 20000]");
    return false;
  }
  const onFinding = ({ text, tap, lastTaps }: Finding): void =>
    console.log(`✗ seed ${seed}, tap ${tap}: ${text}\n  after ${lastTaps.join(", ")}\n`);
  // The testers' tools are there to break the game.
  const ofTesters = stopsLike(["debug/"]);
  const stops = stopsLike([]).filter((stop) => !ofTesters.includes(stop));
  const monkey = new Monkey({ seed, stops, fresh, onFinding });
  // Without a listener Node would end the process at the first such rejection. The device is
  // looked up when the rejection comes, so the complaint goes to whichever one plays then.
  process.on("unhandledRejection", (reason) => monkey.device.outing.complaints.add(failureOf(reason)));
  await monkey.run(taps);

  const { counts, compass, findings } = monkey;
  const all = [...windowIds].sort();
  const reached = all.filter((id) => compass.seen.has(id));
  // The rows go from many taps to few, so the first that fits is the strictest, and the row of 0
  // fits any count. With 5000 taps and 130 windows it's 0.15 * 130 = 19.5, so 20 windows are due.
  const least = Math.ceil(all.length * REACH.find(([from]) => taps >= from)![1]);
  if (taps >= REACH[0][0]) {
    console.log(`Taps in each window: ${reached.map((id) => `${id} ${compass.seen.get(id)}`).join(", ")}\n`);
    console.log(`Not reached: ${all.filter((id) => !compass.seen.has(id)).join(", ")}\n`);
  }
  const holds = findings.length === 0 && reached.length >= least;
  console.log(
    `${holds ? "✓" : "✗"} seed ${seed}: ${counts.taps} random taps in ${reached.length} of ${all.length} windows ` +
      `(at least ${least}), ${counts.waysHome} ways home, ${counts.drops} dropped connections, ${counts.days} new days, ` +
      `${counts.changes} changes of the role, ${findings.length} findings`,
  );
  // A finding at tap 41 asks for 42 taps, so that tap 41 is still played.
  if (findings[0]) console.log(`Again: npm run monkey -- --seed ${seed} --taps ${findings[0].tap + 1}`);
  return holds;
}

// Has to come first: `main` picks its stops from what is loaded here.
await loadStops();
if (!process.env.TOUR_LOG || !isMainThread)
  for (const kind of ["log", "info", "warn", "error"] as const) output[kind] = () => {};
// An explicit exit, since timers of the game may still be pending.
if (isMainThread) process.exit((await main()) ? 0 : 1);
else parentPort!.postMessage(await freshPortrait(workerData));
