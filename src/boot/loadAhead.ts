import { DataCache } from "../config/DataCache.ts";
import { assetManager } from "../engine/assets/AssetManager.ts";
import { Prefab } from "../engine/assets/Prefab.ts";
import { clock } from "../engine/base/clock.ts";
import { ProxyTips } from "../framework/dialogs/Tips.ts";
import { LayerNotify } from "../framework/layers/LayerNotify.ts";
import { Sleep } from "../framework/nodes/ExtraHelper.ts";
import { vemo } from "../framework/vemo.ts";
import { features } from "./features.ts";
import { firstScreen, gameParts, preloaded } from "./gameParts.ts";
import { ProxyInitLoad } from "./loading/ProxyInitLoad.ts";
import { DataHotUpdate } from "./updates/DataHotUpdate.ts";

/** Answers the error, if there was one. */
export const preload = (paths: string | readonly string[]): Promise<Error | undefined> =>
  new Promise((resolve) => vemo.res.preload(paths, undefined, resolve));

interface Pack {
  readonly whole: Promise<boolean>;
  readonly firstTry: Promise<boolean>;
}

/** Those that are at hand or on their way. */
export const packs = new Map<string, Pack>();

/**
 * Answers when what the content has packed under that name is at hand, so that nobody fetches its files one by one meanwhile.
 * One that failed is asked for again the next time. Whoever is in a hurry doesn't wait for a second try.
 */
export function fetchPack(name: "login" | "tables" | "screen" | "windows", isUrgent = false): Promise<boolean> {
  let pack = packs.get(name);
  if (!pack) {
    let lose = (): void => {};
    const lost = new Promise<boolean>((resolve) => (lose = () => resolve(false)));
    const whole = vemo.res.loadPack(name, lose);
    packs.set(name, (pack = { whole, firstTry: Promise.race([whole, lost]) }));
    void whole.then((isThere) => {
      if (!isThere) packs.delete(name);
    });
  }
  return isUrgent ? pack.firstTry : pack.whole;
}

/** Dialog and toast tell that the network is gone, and by then they can't be fetched any more. */
export const BEARERS = [ProxyTips.PATH, LayerNotify.PREFAB];

/** Both are kept for good. As long as the login's pack has them at hand, that can wait until its window stands. */
export async function loadBearersOfBadNews(): Promise<void> {
  const load = async (path: string): Promise<void> => {
    const prefab = await vemo.res.loadAsync(path, Prefab);
    if (!prefab) throw new Error(`${path} can't be loaded`);
    prefab.addRef();
  };
  await Promise.all(BEARERS.map(load));
}

/** For the full load. Tables are read anew at each login. */
export async function fetchTables(): Promise<void> {
  if (DataHotUpdate.refreshes) return;
  await fetchPack("tables");
  packs.delete("tables");
}

/** In milliseconds. */
const [REST, LONGEST_FIGHT] = [1000, 15_000];

/**
 * What the main screen's buttons open, once the fight has had all that it asks for at its start, or the player taps for a window. File by
 * file that would take several times as long.
 */
export async function fetchWindows(): Promise<void> {
  let isAwaited = false;
  vemo.res.fetchWindows = () => {
    isAwaited = true;
    return fetchPack("windows", true);
  };
  const start = clock.now();
  for (let rested = 0; !isAwaited && rested < REST && clock.now() - start < LONGEST_FIGHT; rested += PAUSE) {
    await Sleep(PAUSE);
    if (assetManager.loading) rested = 0;
  }
  await fetchPack("windows");
  vemo.res.fetchWindows = undefined;
}

/** The first sound that is loaded opens the host's audio, for which a page stands still. */
const FIRST_SOUND = "audio/sound/sound_click";

/** Milliseconds between two looks whether the login service has answered. */
const PAUSE = 100;

/**
 * Uses the time that the player spends at the login window: fetches and reads what the way into the game will ask for, whoever
 * enters, in the order in which it is needed. Nobody waits for it, and what fails here is asked for again in its turn. It goes
 * step by step, so that the window answers its player, and stops for the login service.
 */
export async function loadAhead(playerLingers: () => boolean): Promise<void> {
  const goesOn = async (): Promise<boolean> => {
    while (vemo.http.isWaiting) await Sleep(PAUSE);
    return playerLingers();
  };
  // Who needs them learns of a failure.
  await loadBearersOfBadNews().catch(() => {});
  await features.load().catch(() => {});
  await preload(ProxyInitLoad.PATH);
  if (!DataHotUpdate.refreshes) await fetchPack("tables");
  if (await goesOn()) await fetchPack("screen");
  await DataCache.readAhead(goesOn);
  if (!(await goesOn())) return;
  const place = gameParts.picturesOfPlace?.() ?? [];
  const party = gameParts.picturesOfLastParty?.() ?? [];
  for (const paths of [...firstScreen, place, party, FIRST_SOUND, ...preloaded]) {
    if (!(await goesOn())) return;
    await preload(paths);
  }
}
