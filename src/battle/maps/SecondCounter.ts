import { type ClockTimer, clock } from "../../engine/base/clock.ts";

const SECOND = 1000;

/**
 * Ticks once a second of the host's clock, whatever the frames and the battle's speed do. A host that wakes it late, as a
 * browser does with a hidden page, gets the missed ticks at once.
 */
export class SecondCounter {
  private timer: ClockTimer | undefined;
  private due = 0;

  constructor(private readonly tick: () => void) {}

  get runs(): boolean {
    return this.timer !== undefined;
  }

  /** One that runs begins its second afresh. */
  start(): void {
    this.stop();
    this.due = clock.now() + SECOND;
    this.wait();
  }

  stop(): void {
    this.timer?.cancel();
    this.timer = undefined;
  }

  private wait(): void {
    const timer = clock.after(this.due - clock.now(), () => {
      do {
        this.due += SECOND;
        this.tick();
      } while (this.timer === timer && this.due <= clock.now());
      if (this.timer === timer) this.wait();
    });
    this.timer = timer;
  }
}
