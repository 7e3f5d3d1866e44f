import { DataCache } from "../config/DataCache.ts";
import { vemo } from "../framework/vemo.ts";
import { firstScreen, preloaded } from "./gameParts.ts";
import { TABLE_FOLDER } from "./hosts/wechat/WxFiles.ts";
import { ProxyInitLoad } from "./loading/ProxyInitLoad.ts";
import { DataHotUpdate } from "./updates/DataHotUpdate.ts";

/** Answers the error, if there was one. */
export const preload = (paths: string | readonly string[]): Promise<Error | undefined> =>
  new Promise((resolve) => vemo.res.preload(paths, undefined, resolve));

/**
 * Uses the time that the player spends at the login window: fetches what the way into the game will ask for, whoever enters, in
 * the order in which it is needed. Nobody waits for it, and what fails here is asked for again in its turn.
 */
export async function loadAhead(playerLingers: () => boolean): Promise<void> {
  const { tables, USE_ZIP, loadFromZip } = DataCache;
  const shipped = DataHotUpdate.refreshes
    ? []
    : tables.tbNames.filter((name) => !(USE_ZIP && loadFromZip.includes(name)));
  const needed = [...firstScreen, ...shipped.map((name) => `${TABLE_FOLDER}/${name}`)];
  for (const paths of [ProxyInitLoad.PATH, needed, ...preloaded]) {
    if (playerLingers()) await preload(paths);
  }
}
