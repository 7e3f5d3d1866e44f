import { say } from "../../framework/text/say.ts";
import { host } from "../../platform/Host.ts";
import { features } from "../features.ts";
import { SdkManager } from "../sdk/SdkManager.ts";
import { LoginRun } from "./LoginRun.ts";
import { tellPlayer } from "./tellPlayer.ts";

/**
 * Waits for the features' code. What a bad line has kept back is asked for again when the player says so. If it then doesn't come,
 * although the page does, only a new start helps: an update has taken the old files away, or the browser remembers the failure.
 */
export async function needFeatures(): Promise<void> {
  const run = LoginRun.current;
  for (let tries = 1; !(await isThere()); tries++) {
    if (tries > 1 && (await isPageThere())) return SdkManager.instance.restartGame();
    if (run.over) return;
    await tellPlayer(say("网络连接失败"));
  }
}

const isThere = (): Promise<boolean> =>
  features.load().then(
    () => true,
    () => false,
  );

const isPageThere = (): Promise<boolean> =>
  new Promise((resolve) => {
    const no = (): void => resolve(false);
    const onLoad = (status: number): void => resolve(status === 200);
    host.request({ method: "GET", address: host.pageAddress, timeout: 10_000 }, { onLoad, onError: no, onTimeout: no });
  });
