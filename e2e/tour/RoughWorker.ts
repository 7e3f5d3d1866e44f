import { type MessagePort, Worker } from "node:worker_threads";
import { loadStops, stopNamed } from "../../sandbox/tour/allStops.ts";
import { failureOf, type Outing } from "../../sandbox/tour/Outing.ts";
import { type FaultName, roughOuting, roughUp } from "../../sandbox/tour/rough.ts";
import { output } from "../../src/engine/base/console.ts";

export interface RoughVisit {
  readonly name: string;
  readonly faults: readonly FaultName[];
}

/** Milliseconds of real time for one stop. */
const PATIENCE = 120_000;

/** Most of what a visit makes dies with it, and shouldn't grow old first. */
const YOUNG = { maxYoungGenerationSizeMb: 96 };

/** A client in a thread of its own, which takes stop after stop under rough hands. */
export class RoughWorker {
  private thread?: Worker;

  /** The script calls `answerVisits` in a thread. */
  constructor(private readonly script: URL) {}

  visit(visit: RoughVisit): Promise<string[]> {
    const thread = (this.thread ??= new Worker(this.script, { resourceLimits: YOUNG }));
    return new Promise((resolve) => {
      const end = (findings: string[]): void => {
        clearTimeout(guard);
        thread.off("message", end).off("error", fail);
        resolve(findings);
      };
      const fail = (error: unknown): void => {
        end([failureOf(error)]);
        this.close();
      };
      const guard = setTimeout(() => fail("The stop doesn't end"), PATIENCE);
      thread.on("message", end).on("error", fail).postMessage(visit);
    });
  }

  close(): void {
    void this.thread?.terminate();
    this.thread = undefined;
  }
}

export async function answerVisits(port: MessagePort): Promise<void> {
  await loadStops();
  if (!process.env.TOUR_LOG) for (const kind of ["log", "info", "warn", "error"] as const) output[kind] = () => {};
  let outing: Outing | undefined;
  process.on("unhandledRejection", (reason) => {
    if (!outing) throw reason;
    outing.complaints.add(failureOf(reason));
  });
  port.on("message", async ({ name, faults }: RoughVisit) => {
    outing = undefined;
    outing = roughOuting(stopNamed(name));
    const findings = await roughUp(outing, faults);
    outing.end();
    port.postMessage(findings);
  });
}
