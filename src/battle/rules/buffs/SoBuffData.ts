import type { BattlePropertyType } from "../../../config/enums.ts";
import type { BattleBuff } from "../../../config/records/buffs.ts";
import type { BaseTimerTask } from "../../../framework/timers/TimerTask.ts";

/** One layer of a buff on one unit. */
export class SoBuffData {
  /** False from the moment when its unit has let go of it. */
  isActive = true;
  /** What it has added to which attribute, to be taken off again. */
  changedPropRecord: Map<BattlePropertyType, number> | undefined = undefined;
  /** The effect that it shows, if any. */
  effectPath: string | undefined = undefined;
  countdown: BaseTimerTask | undefined = undefined;
  /** Of a buff that heals or hurts at intervals. */
  ticks: BaseTimerTask | undefined = undefined;
  /** Gives the ticks that it still owes when its time is over. */
  onExpiry: ((duration: number) => void) | undefined = undefined;

  constructor(
    readonly uid: number,
    readonly config: BattleBuff,
  ) {}

  /** Ends its timers without undoing anything. */
  stop(): void {
    this.isActive = false;
    if (this.countdown) this.countdown.isVaild = false;
    if (this.ticks) this.ticks.isVaild = false;
  }
}
