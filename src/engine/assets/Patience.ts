import { type ClockTimer, clock } from "../base/clock.ts";

/** No answer came in time. */
export class SilenceError extends Error {}

/**
 * Ends the waiting for answers that never come. Requests stand in line behind each other, and a slow line isn't a dead one:
 * time only counts while nothing comes at all.
 */
export class Patience {
  /** When something has come last: the line lived. */
  private heard = 0;

  constructor(private readonly milliseconds: number) {}

  /** The answer, or an error after too long a silence. */
  wait<T>(answer: Promise<T>): Promise<T> {
    return new Promise((resolve, reject) => {
      let timer: ClockTimer;
      const listen = (since: number): void => {
        timer = clock.after(since + this.milliseconds - clock.now(), () => {
          if (this.heard > since) listen(this.heard);
          else reject(new SilenceError("no answer comes"));
        });
      };
      listen(clock.now());
      const end = (): void => {
        this.heard = clock.now();
        timer.cancel();
      };
      answer.finally(end).then(resolve, reject);
    });
  }
}
