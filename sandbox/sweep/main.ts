// `npm run sweep -- Mail Soul`. The same script, in threads, plays the ways.
import { availableParallelism } from "node:os";
import { parseArgs } from "node:util";
import { isMainThread, parentPort, Worker } from "node:worker_threads";
import { output } from "../../src/engine/base/console.ts";
import { Ad_Close_SubCMD } from "../../src/net/commands/activities.ts";
import { CmdHelper } from "../../src/net/connection/CmdHelper.ts";
import { served } from "../server/game/serve.ts";
import { loadStops, stopNamed, stopsLike } from "../tour/allStops.ts";
import { type Explored, explore } from "./explore.ts";
import { loseFiles } from "./files.ts";
import { UNFIT } from "./meant.ts";
import { type Case, type Finding, strikesRequests, tryOut } from "./trial.ts";
import { awaitAnswer, awaitFiles } from "./waits.ts";

const text = { type: "string" } as const;
/**
 * Parsed at module level because each thread runs this script too, with the same arguments, and
 * reads the fate from here.
 */
const parsed = parseArgs({ options: { threads: text, fate: text }, allowPositionals: true });

/** What a thread does with a stop, or with a request that it leads to. */
const tasks = {
  explore: ({ stop }: Case) => explore(stop),
  try: tryOut,
  "await an answer": awaitAnswer,
  "lose files": async ({ stop }: Case, fate?: string) => [
    ...(await loseFiles(stop, fate)),
    ...(await awaitFiles(stop, fate)),
  ],
};

/**
 * The stop goes by its name, since a job is cloned on its way to a thread and a stop's way may
 * hold functions, which can't be cloned.
 */
interface Job extends Omit<Case, "stop"> {
  readonly stop: string;
  readonly task: keyof typeof tasks;
}

const work = ({ stop, task, ...request }: Job): Promise<unknown> =>
  tasks[task]({ ...request, stop: stopNamed(stop) }, parsed.values.fate);

/** Has the threads do all jobs, each the next one that waits. */
async function share<Result>(jobs: readonly Job[], threads: number, done: (job: Job, result: Result) => void) {
  // All threads draw on this one copy, so the caller's list stays whole. Taking the next job is
  // synchronous, so no job goes out twice.
  const waiting = [...jobs];
  await Promise.all(
    Array.from({ length: Math.min(threads, jobs.length) }, async () => {
      const thread = new Worker(new URL(import.meta.url), { argv: process.argv.slice(2) });
      for (let job = waiting.shift(); job; job = waiting.shift()) {
        const current = job;
        const result = await new Promise<Result>((resolve, reject) => {
          // The error listener of the job before would else stay, one more with each job.
          thread.removeAllListeners();
          thread.once("message", resolve);
          thread.once("error", reject);
          thread.postMessage(current);
        });
        // Results come in the order in which they are ready, not in that of the jobs.
        done(current, result);
      }
      await thread.terminate();
    }),
  );
}

/** A model's field is one thing, however much it holds. */
function grouped(differences: readonly string[]): Map<string, string[]> {
  const groups = new Map<string, string[]>();
  for (const line of differences) {
    // "Hero12.level is 5" falls under "Hero#.level", and "slot 3 is empty", which names no field,
    // under "slot #".
    const kind = (/^\w+\.\w+/.exec(line)?.[0] ?? line.replace(/ is .*$/s, "")).replace(/\d+/g, "#");
    groups.set(kind, [...(groups.get(kind) ?? []), line]);
  }
  return groups;
}

async function main(): Promise<boolean> {
  const { values, positionals } = parsed;
  const threads = Number(values.threads ?? availableParallelism());
  const ofTesters = stopsLike(["debug/"]);
  const stops = stopsLike(positionals).filter(
    (stop) => !ofTesters.includes(stop) && !stop.page && !stop.from && !(stop.name in UNFIT),
  );

  const explored = new Map<string, Explored>();
  // Must be finished before the cases are chosen. Where the fate strikes no requests the list is
  // empty, no thread starts, and only the jobs by window remain.
  await share<Explored>(
    (strikesRequests(values.fate) ? stops : []).map(({ name }) => ({ stop: name, task: "explore" })),
    threads,
    ({ stop }, result) => void explored.set(stop, result),
  );
  const met = new Set<number>();
  const cases = new Map<string, Job>();
  const waits = new Map<string, Job>();
  // In the order of the stops, so that each run tries the same.
  for (const { name: stop, window } of stops) {
    // A way that failed still gives the requests that it met before.
    const { requests = [], failure } = explored.get(stop) ?? {};
    if (failure) console.log(`${stop}: ${failure}`);
    for (const request of requests) {
      const { command, trail, from, change } = request;
      met.add(command);
      const place = `${command} ${from}`;
      const shortest = waits.get(place)?.trail;
      // One for each command and window that it goes out from. Of trails of the same length the
      // first stays.
      if (!shortest || trail.length < shortest.length) waits.set(place, { ...request, stop, task: "await an answer" });
      if (!change) continue;
      // All windows pay by the same request, and earn by the same ads, and each has to follow what that brings.
      const isShared = change.pays || command === Ad_Close_SubCMD.id;
      const key = isShared ? `${command} ${window}` : `${command}`;
      const known = cases.get(key);
      // A tap in the window says more than the way there, a short trail more than a long one, and one that closes it little.
      const worth = ({ trail, change }: Omit<Case, "stop">): number =>
        (trail!.length || 100) + (change!.isSeen ? 0 : 50);
      // Less is better: two taps with the window still showing make 2, one tap that closes it 51,
      // and a request on the way there, without a trail, at least 100. On a tie the earlier stop
      // keeps the case.
      if (!known || worth(request) < worth(known)) cases.set(key, { ...request, stop, task: "try" });
    }
  }
  // Without a command or a trail. Of several stops with the same window the last one stands for
  // it.
  const windows = new Map(stops.map(({ window, name }) => [window, { stop: name, task: "try" as const }]));
  // A new hero is led through the first ones otherwise.
  const sights = new Map(stops.map(({ window, account, name }) => [`${window} ${account}`, name]));
  const lossy = [...sights.values()].map((stop) => ({ stop, task: "lose files" as const }));
  console.log(
    `${waits.size} requests, ${cases.size} that change something, in ${stops.length} ways, ${Math.round(process.uptime())} s`,
  );

  const kinds = new Map<string, Set<string>>();
  let count = 0;
  const jobs = [...cases.values(), ...waits.values(), ...windows.values(), ...lossy];
  // No findings at all means that the request isn't sent again, which is printed but not counted.
  // An empty list prints nothing.
  await share<Finding[] | undefined>(jobs, threads, (job, findings) => {
    const request = job.command ? `, ${CmdHelper.describe(job.command).replace(/^.*\[/, "[")}` : "";
    const title = `${[job.stop, ...(job.trail ?? [])].join(" > ")}${request}`;
    if (!findings) console.log(`? ${title}: isn't sent again`);
    for (const { fate, differences } of findings ?? []) {
      count++;
      console.log(`✗ ${title}, ${fate}:`);
      for (const [kind, lines] of grouped(differences)) {
        console.log(`    ${lines[0]!.slice(0, 200)}${lines.length > 1 ? ` (and ${lines.length - 1} more)` : ""}`);
        // A set, so that a place counts once for a kind.
        kinds.set(kind, (kinds.get(kind) ?? new Set()).add(`${fate}: ${title}`));
      }
    }
  });
  console.log("\nBy what differs:");
  // What differs in the most places comes first, with one of them as an example.
  for (const [kind, places] of [...kinds].sort((a, b) => b[1].size - a[1].size))
    console.log(`${String(places.size).padStart(4)} ${kind}   (${[...places][0]})`);
  // With only some stops chosen, most commands would be missing from the ways anyway.
  if (positionals.length === 0 && met.size > 0) {
    const never = [...served.keys()].filter((command) => !met.has(command));
    console.log(
      `\nNever met: ${never.map((command) => CmdHelper.describe(command).replace(/^\[\d+\]/, "")).join(" ")}`,
    );
  }
  console.log(`${count} findings, ${Math.round(process.uptime())} s`);
  return count === 0;
}

// In the main thread and the others alike, as both look stops up by name. Jobs posted meanwhile
// wait until the listener below is there.
await loadStops();
for (const kind of ["log", "info", "warn", "error"] as const) output[kind] = () => {};
// The exit code is 1 as soon as there is one finding.
if (isMainThread) process.exit((await main()) ? 0 : 1);
else parentPort!.on("message", async (job: Job) => parentPort!.postMessage(await work(job)));
