import { DataCache } from "../config/DataCache.ts";
import { Sleep } from "../framework/nodes/ExtraHelper.ts";
import { vemo } from "../framework/vemo.ts";
import { firstScreen, preloaded } from "./gameParts.ts";
import { TABLE_FOLDER } from "./hosts/wechat/WxFiles.ts";
import { ProxyInitLoad } from "./loading/ProxyInitLoad.ts";
import { DataHotUpdate } from "./updates/DataHotUpdate.ts";

/** Answers the error, if there was one. */
export const preload = (paths: string | readonly string[]): Promise<Error | undefined> =>
  new Promise((resolve) => vemo.res.preload(paths, undefined, resolve));

const packs = new Map<string, Promise<boolean>>();

/** Answers when what the content has packed under that name is at hand, so that nobody fetches its files one by one meanwhile. */
export function fetchPack(name: "login" | "tables" | "screen"): Promise<boolean> {
  let pack = packs.get(name);
  if (!pack) packs.set(name, (pack = vemo.res.loadPack(name)));
  return pack;
}

/** For the full load. Tables are read anew at each login. */
export async function fetchTables(): Promise<void> {
  if (DataHotUpdate.refreshes) return;
  await fetchPack("tables");
  packs.delete("tables");
}

/** A browser asks a server for six things at once, and all else queues behind them. */
const AT_ONCE = 3;
/** Milliseconds between two looks whether the login service has answered. */
const PAUSE = 100;

/**
 * Uses the time that the player spends at the login window: fetches what the way into the game will ask for, whoever enters, in
 * the order in which it is needed. Nobody waits for it, and what fails here is asked for again in its turn. It goes a few files
 * at a time and stops for the login service, whose answers the player does wait for.
 */
export async function loadAhead(playerLingers: () => boolean): Promise<void> {
  const { tables, USE_ZIP, loadFromZip } = DataCache;
  const areThere = DataHotUpdate.refreshes || (await fetchPack("tables"));
  await fetchPack("screen");
  const shipped = areThere ? [] : tables.tbNames.filter((name) => !(USE_ZIP && loadFromZip.includes(name)));
  const needed = [...firstScreen, ...shipped.map((name) => `${TABLE_FOLDER}/${name}`)];
  const left = [ProxyInitLoad.PATH, ...needed, ...preloaded.flat()].values();
  const fetchOn = async (): Promise<void> => {
    for (const path of left) {
      while (vemo.http.isWaiting) await Sleep(PAUSE);
      if (!playerLingers()) return;
      await preload(path);
    }
  };
  await Promise.all(Array.from({ length: AT_ONCE }, fetchOn));
}
