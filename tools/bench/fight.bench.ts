import { inChromium } from "./inChromium.ts";
import { percentile } from "./measure.ts";

interface Frames {
  /** Of every frame by the clock, which on a busy machine also counts its waiting for a core. */
  times: number[];
  /** Of every frame in the main thread's own time, with the asking for that time. */
  work: number[];
}

interface Measured {
  load: string;
  /** The graphics chip gets all data and calls, but fills no pixel. */
  unpainted: Frames;
  painted: Frames;
}

function line(title: string, times: readonly number[]): string {
  const sorted = times.toSorted((a, b) => a - b);
  const at = (share: number): string => `${percentile(sorted, share).toFixed(2)} ms`.padStart(12);
  return `  ${title.padEnd(26)} median${at(0.5)}    95th percentile${at(0.95)}`;
}

/** A whole frame of a crowded fight as players see it, on a phone's screen. It stands against the frame's budget. */
export default async function bench(): Promise<void> {
  const phone = { viewport: { width: 360, height: 640 }, deviceScaleFactor: 2 };
  const { load, ...series } = await inChromium<Measured>("fight", phone);
  console.log(`\nA frame of a fight with its drawing on WebGL (aim: 8 ms of the main thread)\n  ${load}`);
  for (const [name, { work, times }] of Object.entries(series)) {
    console.log(line(`${name}, main thread`, work));
    console.log(line(`${name}, by the clock`, times));
  }
}
