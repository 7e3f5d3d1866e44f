import type { UIController } from "../../../game/kit.ts";

const BASE_ROUNDS = 2;
const SPIN_SECONDS = 2;
/** On the slot that was won, and again between two spins. */
const REST_SECONDS = 0.5;

interface Run {
  readonly slotCount: number;
  /** A spin for each; they count from 1. */
  readonly targets: readonly number[];
  onEnd(): void;
}

/** The light that runs round a wheel's slots, ever slower, and comes to rest on what was won. */
export class RunningLight {
  /** The slot on which the next spin starts. */
  offset = 0;
  private tick: ((dt: number) => void) | undefined;

  /** `light` shows that slot and no other. The owner's disposal stops the light. */
  constructor(
    private readonly owner: Pick<UIController, "schedule" | "unschedule">,
    private readonly light: (slot: number) => void,
  ) {}

  /** Takes the place of a run that is still under way. */
  start(run: Run): void {
    this.stop();
    const waits = this.spins(run);
    let left = 0;
    // The first steps are shorter than a frame, so a frame may take several.
    this.tick = (dt) => {
      for (left -= dt; left <= 0; ) {
        const wait = waits.next();
        if (wait.done) {
          this.stop();
          return run.onEnd();
        }
        left += wait.value;
      }
    };
    this.owner.schedule(this.tick);
    this.tick(0);
  }

  stop(): void {
    if (this.tick) this.owner.unschedule(this.tick);
    this.tick = undefined;
  }

  /** Yields the seconds that it waits. */
  private *spins({ slotCount, targets }: Run): Generator<number, void> {
    for (const [index, target] of targets.entries()) {
      if (index > 0) yield REST_SECONDS;
      const steps = slotCount * BASE_ROUNDS + target + slotCount - this.offset;
      for (let step = 1; step <= steps; step++) {
        this.light((this.offset + step - 1) % slotCount);
        yield step < steps ? (2 * SPIN_SECONDS * step) / steps ** 2 : REST_SECONDS;
      }
      this.offset = target;
    }
  }
}
