import { clock } from "./clock.ts";

/** No answer came in time. */
export class SilenceError extends Error {}

/** The answer, or an error after so many milliseconds without it. */
export function within<T>(milliseconds: number, answer: Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = clock.after(milliseconds, () => reject(new SilenceError("no answer comes")));
    answer.finally(() => timer.cancel()).then(resolve, reject);
  });
}
