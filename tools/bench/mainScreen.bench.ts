import "../../src/engine/index.ts";
import { sandboxSource } from "../../sandbox/content.ts";
import "../../sandbox/features/index.ts";
import { Outing } from "../../sandbox/tour/Outing.ts";
import { openWindows } from "../../sandbox/tour/screen.ts";
import { output } from "../../src/engine/base/console.ts";
import { director } from "../../src/engine/core/Director.ts";
import "../../src/features/index.ts";
import { ownHeap } from "./heap.ts";
import { percentile, processorTime } from "./measure.ts";

const FRAME = 1 / 60;
const MINUTE = 60 / FRAME;
/** Minutes. A first round, in which the pools fill and the place's monsters are loaded, doesn't count. */
const ROUND = 10;
const ROUNDS = 3;
/** On the battle, where it opens nothing. Without a tap now and then the game would go to sleep. */
const FREE_SPOT = { x: 360, y: 950 };

const breathe = (): Promise<void> => new Promise((done) => setImmediate(done));

async function minute({ stage, visitor }: Outing, times: Float64Array): Promise<void> {
  await visitor.tapAt(FREE_SPOT);
  await visitor.closePopUps();
  for (let frame = 0; frame < MINUTE; frame++) {
    const start = processorTime();
    stage.clock.advance(FRAME * 1000);
    director.step(FRAME);
    await breathe();
    times[frame] = processorTime() - start;
  }
}

function countNodes(): number {
  let count = 0;
  director.scene.walk(() => ++count > 0);
  return count;
}

/** The whole game as the veteran leaves it running, with the box panel shown. All counts but the playing of the draw list. */
export default async function bench(): Promise<void> {
  output.log = output.info = () => {};
  const stop = { name: "MainView", window: "MainView", battle: true, way: ["menuBtnItemBox"] };
  const outing = new Outing(stop, "cn", { source: sandboxSource(), breathe });
  await outing.arrive();
  const times = new Float64Array(ROUND * MINUTE);
  const heaps: number[] = [];
  // The first look leaves things behind itself.
  await ownHeap();
  for (let round = 0; round <= ROUNDS; round++) {
    for (let i = 0; i < ROUND; i++) await minute(outing, times.subarray(i * MINUTE));
    // Only the host of the tests keeps what it has sent.
    outing.stage.host.sent.length = 0;
    heaps.push(await ownHeap());
  }
  times.sort();
  const ms = (time: number): string => `${time.toFixed(2)} ms`.padStart(12);
  const at = (share: number): string => ms(percentile(times, share));
  const growth = heaps.slice(1).map((bytes, i) => `${Math.round((bytes - heaps[i]!) / 1024)} kB`);
  console.log(
    "\nScript in a frame of the main screen with its battle, with the draw list and the server, without pixels",
  );
  console.log(
    `  ${countNodes()} nodes and ${director.commands.length} commands in ${openWindows()
      .map(({ name }) => name)
      .join(", ")}`,
  );
  console.log(`  mean                     ${ms(times.reduce((sum, time) => sum + time) / times.length)}  (aim: 4 ms)`);
  console.log(`  median                   ${at(0.5)}`);
  console.log(`  99th percentile          ${at(0.99)}`);
  console.log(
    `  heap of ${(heaps[0]! / 2 ** 20).toFixed(1)} MB, change in each ${ROUND} minutes: ${growth.join(", ")}  (aim: 0, but for caches that fill)`,
  );
  for (const complaint of outing.complaints.take()) console.error(`  ${complaint}`);
}
