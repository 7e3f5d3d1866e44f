import { clock } from "../base/clock.ts";

/** Milliseconds before each further try of what a bad line has lost. */
export const PAUSES: readonly number[] = [500, 1000, 2000, 4000, 8000];

const waiting = new Set<(isBack: boolean) => void>();

/** Waits so long, or until the line is back, and answers whether it is. */
export function pause(milliseconds: number): Promise<boolean> {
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

/** The host has heard that the device is connected again: what was lost meanwhile is asked for at once. */
export function lineIsBack(): void {
  for (const end of waiting) end(true);
}
