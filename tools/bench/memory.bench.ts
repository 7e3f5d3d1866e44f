import { setTimeout as sleep } from "node:timers/promises";
import { serveGamePage } from "./inChromium.ts";
import { Chromium } from "./memory/Chromium.ts";

/**
 * `SHORT=1` opens every twelfth window, and idles for five minutes. Two rounds at density 3 take every fourth window: there the
 * processor, which stands in for a graphics chip, paints nine times the pixels.
 */
const [STRIDE, DENSE_STRIDE, IDLE_MINUTES] = process.env.SHORT ? [12, 24, 5] : [1, 4, 60];

function complain(fault: string): void {
  console.error(`  ✗ ${fault}`);
  process.exitCode = 1;
}

/** The veteran, in a browser of his own. */
class Player {
  private constructor(
    private readonly browser: Chromium,
    private readonly processes: readonly string[],
  ) {}

  static async enter(address: string, draw: "canvas" | "webgl", deviceScaleFactor: number): Promise<Player> {
    const webGl = draw === "webgl";
    const screen = { width: 720, height: 1280, deviceScaleFactor };
    const browser = await Chromium.open(`${address}?draw=${draw}`, screen, webGl);
    await browser.evaluate("bench.start()");
    return new Player(browser, webGl ? ["renderer", "GPU"] : ["renderer"]);
  }

  /** Opens the windows one after the other, and closes each. */
  async round(stride: number): Promise<void> {
    const stops = await this.browser.evaluate<string[]>("bench.windows()");
    for (const stop of stops.filter((_, index) => index % stride === 0)) {
      const fault = await this.browser.evaluate<string | undefined>(`bench.visit(${JSON.stringify(stop)})`);
      if (fault) complain(`${stop}: ${fault}`);
    }
  }

  idle = (): Promise<void> => this.browser.evaluate(`bench.idle(${IDLE_MINUTES})`);

  /** Resident MB after a garbage collection. */
  async memory(): Promise<number> {
    await this.browser.evaluate("bench.settle()");
    for (let i = 0; i < 3; i++) {
      await this.browser.send("HeapProfiler.collectGarbage");
      // The browser gives back what was freed a little later.
      await sleep(1000);
    }
    return this.browser.memory(this.processes);
  }

  leave = (): Promise<void> => this.browser.close();
}

function report(what: string, megabytes: number, limit: number): void {
  console.log(`  ${what.padEnd(60)}${Math.round(megabytes).toString().padStart(6)} MB  (limit: ${limit} MB)`);
  if (megabytes > limit) complain(`${what}: more than ${limit} MB`);
}

/** What a phone has to keep for the game. Its server is in the page and counts, too: some 15 MB. */
export default async function measureMemory(): Promise<void> {
  const { address, close } = await serveGamePage("memory");

  const as = async (draw: "canvas" | "webgl", density: number, play: (player: Player) => Promise<void>) => {
    const player = await Player.enter(address, draw, density);
    await play(player).finally(player.leave);
  };
  const allWindows = async (player: Player): Promise<void> => {
    report("Canvas 2D: main screen", await player.memory(), 420);
    await player.round(STRIDE);
    // In all, since the place where the battle stands by then can differ from the first by 15 MB. Compiled code and the loaded prefabs and
    // skeletons take 30 MB; most of the rest are gaps between small objects of the browser's own, which its allocator can't give back.
    report("Canvas 2D: main screen after all windows were opened", await player.memory(), 500);
  };
  const idleBattle = async (player: Player): Promise<void> => {
    const start = await player.memory();
    await player.idle();
    report(`Canvas 2D: more after ${IDLE_MINUTES} minutes of idle battle`, (await player.memory()) - start, 100);
  };
  const secondRound = (name: string) => async (player: Player) => {
    await player.round(DENSE_STRIDE);
    const first = await player.memory();
    await player.round(DENSE_STRIDE);
    report(`${name}, density 3: more after a second round`, (await player.memory()) - first, 50);
  };
  console.log("\nMemory of the game in Chromium, 720 × 1280, the veteran");
  try {
    await Promise.all([
      as("canvas", 1, allWindows),
      as("canvas", 1, idleBattle),
      as("canvas", 3, secondRound("Canvas 2D")),
      as("webgl", 3, secondRound("WebGL with its graphics process")),
    ]);
  } finally {
    await close();
  }
}
