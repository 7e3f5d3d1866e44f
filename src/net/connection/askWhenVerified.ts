import { GameManager } from "../../framework/start/GameManager.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { NetNode } from "./NetNode.ts";
import { RequestCallbacks } from "./RequestCallbacks.ts";

const PAUSE_SECONDS = 0.5;

/**
 * For what must wait until the player is verified again after a break of the connection, and until the gate lets out all that
 * `ask` sends. Nobody waits for it, so it brings no busy sign. The timer's name keeps a second break from asking twice.
 */
export function askWhenVerified(timer: string, ask: () => void): void {
  // The break has cost the login: all will be asked anew.
  if (GameManager.playerUid === 0n) return;
  VTimer.instance.SetCd(timer, PAUSE_SECONDS, null, () => {
    if (!NetNode.IS_LOGIN || !RequestCallbacks.letsOut(ask, true)) askWhenVerified(timer, ask);
  });
}

/** For the report of a fight, which may end while the connection is away. */
export function reportFight(timer: string, send: () => void): void {
  if (!RequestCallbacks.letsOut(send)) askWhenVerified(timer, send);
}
