import { inChromium } from "./inChromium.ts";

interface Measured {
  load: string;
  /** Of every frame, in rising order. */
  times: number[];
}

/** A whole frame of a crowded fight as players see it, on a phone's screen. It stands against the frame's budget. */
export default async function bench(): Promise<void> {
  const phone = { viewport: { width: 360, height: 640 }, deviceScaleFactor: 2 };
  const { load, times } = await inChromium<Measured>("fight", phone);
  const at = (share: number): string => `${times[Math.floor(times.length * share)]!.toFixed(2)} ms`.padStart(12);
  console.log(`\nMain thread for a frame of a fight with its drawing on WebGL\n  ${load}`);
  console.log(`  median                   ${at(0.5)}  (aim: 8 ms)`);
  console.log(`  95th percentile          ${at(0.95)}`);
}
