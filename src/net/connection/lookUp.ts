import { pauseAfterFailure, RequestCallbacks } from "./RequestCallbacks.ts";

/** Seconds until what the gate has held back or the line has lost goes out again: a little more than the gate's pause. */
export const SOON = 0.25;
/** Seconds. All that is asked together goes out again with the one request that the gate holds back, perhaps for long. */
const pauseAfterRefusal = (earlier: number): number => Math.min(SOON * 2 ** earlier, 15);
/** How often a server that fails is asked again for what is only looked up. */
export const MOST_REPEATS = 3;

/** Calls back after so many seconds, unless whoever asks has gone by then. */
export type Later = (again: () => void, seconds: number) => void;

/** By what asks: who does so since it was begun last. */
const latest = new WeakMap<() => void, unknown>();

/**
 * Sends what `ask` does until all of it is answered: again soon, and as often as it takes, when the gate has held it back or the
 * connection has lost it. A server that stays silent or answers with an error is asked some times more without a busy sign, and
 * then left alone. An answer that still comes ends that, and so does who begins the same anew.
 */
export function lookUp(ask: () => void, later: Later, { isQuiet = false } = {}): void {
  const send = (failures: number, refusals: number): void => {
    const isOwed = RequestCallbacks.watch(
      ask,
      (loss) => {
        const isFailure = loss === "silent" || loss === "error";
        if (isFailure && failures === MOST_REPEATS) return;
        const isRefusal = loss === "refused";
        const again = (): void => {
          if (latest.get(ask) === send && isOwed()) send(failures + Number(isFailure), refusals + Number(isRefusal));
        };
        later(again, isFailure ? pauseAfterFailure(failures) : isRefusal ? pauseAfterRefusal(refusals) : SOON);
      },
      { isQuiet: isQuiet || failures > 0, isRepeat: failures > 0 },
    );
  };
  latest.set(ask, send);
  send(0, 0);
}
