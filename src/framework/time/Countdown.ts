import type { WireInteger } from "../text/NumberHelper.ts";
import { NumberHelper } from "../text/NumberHelper.ts";
import { VTimer } from "../timers/VTimer.ts";
import { DateHelper } from "./DateHelper.ts";

/** Longer than the pause between two requests of one command, so that the request of an `onEnd` isn't refused. */
const LOOK_SECONDS = 0.25;

export interface CountdownOptions {
  /** At the start, and whenever the whole seconds that are left change, as long as the time isn't up. */
  readonly onTick?: (secondsLeft: number) => void;
  /** At once when the time is up, whenever that is found: for what is drawn. */
  readonly onOver?: () => void;
  /** Once for each deadline, however often the countdown to it is started, and never inside `start`: for what is sent. */
  readonly onEnd?: () => void;
  /** Where the server may be late: a start after the end calls `onEnd` again, so many seconds later. */
  readonly askAgainAfter?: number;
  /** How the seconds become whole; down, unless told otherwise. */
  readonly round?: (seconds: number) => number;
}

/** Counts down to a time of the server. It goes by that clock, so it is right also after the game was hidden. */
export class Countdown {
  private static made = 0;
  private readonly timer: string;
  private readonly ended = new Set<number>();
  private deadline = 0;
  private options: CountdownOptions = {};
  /** The seconds last told; negative when the time is up. */
  private told: number | undefined;

  constructor(name: string) {
    this.timer = `${name}_${++Countdown.made}`;
  }

  /** The deadline is in milliseconds. What ran before is replaced. */
  start(deadline: WireInteger, options: CountdownOptions): void {
    const before = this.deadline;
    this.deadline = NumberHelper.getNum(deadline);
    this.options = options;
    this.told = undefined;
    const pause = this.ended.has(this.deadline) && this.isOver ? options.askAgainAfter : LOOK_SECONDS;
    if (pause === undefined) this.stop();
    // An owner that draws many times a second must not put the end off for ever.
    else if (before !== this.deadline || !VTimer.instance.HasTimer(this.timer)) {
      VTimer.instance.SetTimer(this.timer, () => this.look(), pause);
    }
    this.tell();
  }

  stop(): void {
    VTimer.instance.CancelTimer(this.timer);
  }

  private get isOver(): boolean {
    return DateHelper.getTime() >= this.deadline;
  }

  private look(): void {
    if (!this.isOver) return this.tell();
    const { onEnd } = this.options;
    this.stop();
    this.ended.add(this.deadline);
    this.tell();
    onEnd?.();
  }

  private tell(): void {
    const { onTick, onOver, round = Math.floor } = this.options;
    const left = this.isOver ? -1 : round((this.deadline - DateHelper.getTime()) / 1000);
    if (left === this.told) return;
    this.told = left;
    if (left < 0) onOver?.();
    else onTick?.(left);
  }
}
