import { type ClockTimer, clock } from "../../engine/base/clock.ts";
import { DirectorEvent, director } from "../../engine/core/Director.ts";
import type { Node } from "../../engine/core/Node.ts";
import { touches } from "../../engine/input/touches.ts";
import { GameEvent } from "../events/GameEvent.ts";
import { vemo } from "../vemo.ts";
import { underFinger } from "./underFinger.ts";

/** Milliseconds for which one tap may keep touches away. */
const PATIENCE = 10_000;
/** Milliseconds. Sooner, a second tap is meant for what the first one has hit, not for what that has opened. */
export const DOUBLE_TAP = 250;
/** Seconds until the busy sign says that something comes. */
const SIGN_AFTER = 0.5;

const timers = new Map<string, ClockTimer>();
/** What still hasn't come when that time was over, with the time of its tap. */
const late = new Map<string, number>();
/** Of the last tap that has opened or closed a window. */
let wentOnAt = 0;
/** Of the last tap for which touches are kept away. */
let tappedPlace = touches.answeredPlace;

/** By which the page at that place is awaited. */
export const pageAt = (place: Node): string => `${place.uuid} page`;

function block(b: boolean, isOutcome?: boolean): void {
  director.opening = b;
  director.opensWhole = false;
  if (!b) underFinger.cover(tappedPlace, isOutcome);
  vemo.message.dispatchEvent(GameEvent.GameBlockInput, { b, delay: SIGN_AFTER });
}
const patienceLeft = (): number => touches.answeredAt + PATIENCE - clock.now();

/**
 * The windows that the player has tapped for and doesn't see yet, by id. Meanwhile touches are kept away: they would hit what lies
 * behind. But a tap has only so much time, whatever is asked for on its account, and in whatever order it comes.
 */
export const tappedFor = {
  has: (id: string): boolean => timers.has(id),
  get count(): number {
    return timers.size;
  },

  /** One that comes whole waits for all that it asks for. */
  begin(id: string, comesWhole = true): void {
    if (timers.has(id)) return;
    late.delete(id);
    const { answeredAt } = touches;
    const giveUp = (): void => {
      tappedFor.end(id);
      late.set(id, answeredAt);
    };
    const left = patienceLeft();
    if (left <= 0) return giveUp();
    timers.set(id, clock.after(left, giveUp));
    tappedPlace = touches.answeredPlace;
    if (timers.size === 1) block(true);
    director.opensWhole ||= comesWhole;
  },

  /** It shows, or won't come. */
  end(id: string): void {
    late.delete(id);
    timers.get(id)?.cancel();
    if (timers.delete(id) && timers.size === 0) block(false, vemo.gui.configs[id]?.isOutcome);
  },
  endAll(): void {
    for (const id of [...timers.keys(), ...late.keys()]) tappedFor.end(id);
  },

  /** The tap that the running code answers has kept the player waiting too long, and he has gone on. */
  get isForgotten(): boolean {
    return touches.isAnswering && patienceLeft() <= 0 && wentOnAt > touches.answeredAt;
  },
  /** That tap opens or closes a window. Answers what the player has waited for in vain before. */
  goOn(): string[] {
    const { answeredAt } = touches;
    wentOnAt = Math.max(wentOnAt, answeredAt);
    return [...late].flatMap(([id, tappedAt]) => (tappedAt < answeredAt ? id : []));
  },
};

director.events.on(DirectorEvent.reset, () => {
  timers.clear();
  late.clear();
  wentOnAt = 0;
});
