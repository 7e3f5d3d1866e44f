import { SilenceError } from "../../engine/base/within.ts";
import { say } from "../../framework/text/say.ts";
import { vemo } from "../../framework/vemo.ts";
import { host } from "../../platform/Host.ts";
import { features } from "../features.ts";
import { SdkManager } from "../sdk/SdkManager.ts";
import { LoginRun } from "./LoginRun.ts";
import { tellPlayer } from "./tellPlayer.ts";

/** How often the client has started anew for the code since it last came. */
const STARTS = "StartsForFeatures";

/**
 * Waits for the features' code. If it doesn't come, although the page does, a new start helps: its request may have got lost, an
 * update may have taken the old files away, or the browser remembers the failure. But on a slow line it may still be on its way, so
 * each further start is put off longer. Meanwhile the player is told, and has it asked for again.
 */
export async function needFeatures(): Promise<void> {
  const run = LoginRun.current;
  const starts = Number(vemo.storage.get(STARTS, "0", false));
  for (let tries = 1; !(await isThere()); tries++) {
    if (run.over) return;
    if (tries > starts && (await isPageThere())) {
      vemo.storage.set(STARTS, starts + 1, false);
      return SdkManager.instance.restartGame();
    }
    await tellPlayer(say("网络连接失败"));
  }
  if (starts > 0) vemo.storage.remove(STARTS, false);
}

/** What the line has lost may come at the next request. About one that gets no answer the browser asks no second time. */
const isThere = (): Promise<boolean> =>
  features
    .load()
    .catch((error) => (error instanceof SilenceError ? Promise.reject(error) : features.load()))
    .then(
      () => true,
      () => false,
    );

const isPageThere = (): Promise<boolean> =>
  new Promise((resolve) => {
    const no = (): void => resolve(false);
    const onLoad = (status: number): void => resolve(status === 200);
    host.request({ method: "GET", address: host.pageAddress, timeout: 10_000 }, { onLoad, onError: no, onTimeout: no });
  });
