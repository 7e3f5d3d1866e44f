import { clock } from "../base/clock.ts";

/** Milliseconds before each further try of what a bad line has lost. */
const PAUSES: readonly number[] = [500, 1000, 2000, 4000, 8000];

/** Milliseconds until what is still wanted is asked for again, after all those tries. */
export const ASK_AGAIN_AFTER = 3000;

const waiting = new Set<(isBack: boolean) => void>();

/** How often the line has come back. */
export let comebacks = 0;

/** The device is connected again, as the host or the game server says: what was lost meanwhile is asked for at once. */
export function lineIsBack(): void {
  comebacks++;
  for (const end of waiting) end(true);
}

/** The pauses between the tries of one thing, which begin anew when the line is back. */
export class Pauses {
  private losses = 0;

  /** Waits until the next try is due. False when enough have failed. */
  async next(): Promise<boolean> {
    const milliseconds = PAUSES[this.losses];
    if (milliseconds === undefined) return false;
    this.losses = (await pause(milliseconds)) ? 0 : this.losses + 1;
    return true;
  }
}

/** Answers whether the line has come back before the time was over. */
function pause(milliseconds: number): Promise<boolean> {
  return new Promise((resolve) => {
    const end = (isBack: boolean): void => {
      timer.cancel();
      waiting.delete(end);
      resolve(isBack);
    };
    const timer = clock.after(milliseconds, () => end(false));
    waiting.add(end);
  });
}
