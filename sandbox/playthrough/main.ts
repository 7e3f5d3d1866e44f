/**
 * `npm run playthrough [-- --seed 2 --lang cn --from 57]`: a new hero plays the main missions to their end. The world is kept
 * before every mission, and `--from` goes on with the one that the last run of that seed has left.
 */
import { mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { parseArgs } from "node:util";
import "../../src/features/index.ts";
import "../features/index.ts";
import { output } from "../../src/engine/base/console.ts";
import { fromJson, toJson } from "../server/game/json.ts";
import { HOUR } from "../server/index.ts";
import type { KeptTown } from "../server/town/Town.ts";
import { LANGUAGES } from "../tour/stop.ts";
import { PlayThrough } from "./PlayThrough.ts";
import { mission, standing, stillClosed, titleOf } from "./sight.ts";

const text = { type: "string" } as const;
const { seed = "1", lang, from } = parseArgs({ options: { seed: text, lang: text, from: text } }).values;
const folder = `dist/playthrough/${seed}`;
const world = from
  ? (fromJson(readFileSync(`${folder}/${from}.json`, "utf8")) as KeptTown)
  : { players: [], seed: Number(seed) };

async function playToTheEnd(play: PlayThrough): Promise<void> {
  const { hero } = play;
  await play.logIn();
  for (let isLast = false; !isLast; ) {
    const current = mission();
    isLast = current.nextId === current.id;
    writeFileSync(`${folder}/${current.id}.json`, toJson(play.world));
    await play.playMission();
    const spent = `${Math.round(hero.now / 60)} min played, ${(hero.rested / HOUR).toFixed(1)} h away`;
    console.log(`${titleOf(current).padEnd(48)} ${standing()}; ${spent}`);
  }
  const closed = stillClosed();
  if (closed.length > 0) throw new Error(`The missions are over, and these are still closed: ${closed.join(", ")}`);
  console.log(`Every function is open, after ${hero.touched.length} touches and ${Math.round(process.uptime())} s.`);
}

if (!process.env.TOUR_LOG) output.log = output.info = () => {};
mkdirSync(folder, { recursive: true });
try {
  await playToTheEnd(new PlayThrough(LANGUAGES.find((known) => known === lang) ?? "en", world));
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  process.exitCode = 1;
}
