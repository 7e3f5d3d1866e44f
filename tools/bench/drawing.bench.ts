import { inChromium } from "./inChromium.ts";
import { report } from "./measure.ts";

interface Measured {
  title: string;
  times: [name: string, milliseconds: number][];
}

/** A crowded battle's draw list on both of our back ends and on pixi.js, in Chromium. */
export default async function bench(): Promise<void> {
  const { title, times } = await inChromium<Measured>("drawing", { viewport: { width: 1500, height: 660 } });
  report(title, times);
}
