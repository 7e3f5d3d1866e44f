import { DataCache } from "../config/DataCache.ts";
import { vemo } from "../framework/vemo.ts";
import { firstScreen, preloaded } from "./gameParts.ts";
import { TABLE_FOLDER } from "./hosts/wechat/WxFiles.ts";
import { DataHotUpdate } from "./updates/DataHotUpdate.ts";

/**
 * Uses the time that the player spends at the login window: fetches what the way into the game will ask for, whoever enters.
 * Nobody waits for it, and what fails here is asked for again in its turn.
 */
export function loadAhead(): void {
  const { tables, USE_ZIP, loadFromZip } = DataCache;
  const shipped = DataHotUpdate.refreshes
    ? []
    : tables.tbNames.filter((name) => !(USE_ZIP && loadFromZip.includes(name)));
  vemo.res.preload([...shipped.map((name) => `${TABLE_FOLDER}/${name}`), ...firstScreen, ...preloaded]);
}
