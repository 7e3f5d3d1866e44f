import { type ClockTimer, clock } from "../../engine/base/clock.ts";
import { DirectorEvent, director } from "../../engine/core/Director.ts";
import { GameEvent } from "../events/GameEvent.ts";
import { vemo } from "../vemo.ts";

/** Milliseconds for which one window may keep touches away. */
const PATIENCE = 10_000;
/** Seconds until the busy sign says that something comes. */
const SIGN_AFTER = 0.5;

const timers = new Map<string, ClockTimer>();

const block = (b: boolean): void => vemo.message.dispatchEvent(GameEvent.GameBlockInput, { b, delay: SIGN_AFTER });

/**
 * The windows that the player has tapped for and doesn't see yet, by id. Meanwhile touches are kept away: they would hit what lies
 * behind.
 */
export const tappedFor = {
  has: (id: string): boolean => timers.has(id),
  get count(): number {
    return timers.size;
  },

  begin(id: string): void {
    if (timers.has(id)) return;
    timers.set(
      id,
      clock.after(PATIENCE, () => tappedFor.end(id)),
    );
    if (timers.size === 1) block(true);
  },

  /** It shows, or won't come. */
  end(id: string): void {
    timers.get(id)?.cancel();
    if (timers.delete(id) && timers.size === 0) block(false);
  },
  endAll(): void {
    for (const id of [...timers.keys()]) tappedFor.end(id);
  },
};

director.events.on(DirectorEvent.reset, () => timers.clear());
