import { GameManager } from "../../framework/start/GameManager.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";

const PAUSE_SECONDS = 0.5;

/**
 * For what a model wants to know after a break of the connection: the gate lets nothing out before the player is verified
 * again. `ask` tells whether its request has left. The timer's name keeps a second break from asking twice.
 */
export function askWhenVerified(timer: string, ask: () => boolean): void {
  // The break has cost the login: all will be asked anew.
  if (GameManager.playerUid === 0n) return;
  VTimer.instance.SetCd(timer, PAUSE_SECONDS, null, () => ask() || askWhenVerified(timer, ask));
}
