import { clock } from "../../engine/base/clock.ts";

/** A pause between two steps of a long task, in milliseconds of real time. */
export const Sleep = (milliseconds: number): Promise<void> =>
  new Promise((resolve) => {
    clock.after(milliseconds, resolve);
  });
