/*
 * Counts down the wait before the opponents may be refreshed again. startTimer tells the full wait
 * at once, then a timer under a fixed name lowers it by one per tick through tell.
 */
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { BaseModel, GameEvent, registerModel, vemo } from "../../../game/kit.ts";

const TIMER = "Arena.UpdateList";

/** The wait between two refreshes of the opponents, which goes on while their window is closed. */
export class ArenaMatchModel extends BaseModel {
  readonly maxCD = 3;
  /** Whole seconds. */
  currCD = 0;

  override Dispose(): void {
    VTimer.instance.CancelTimer(TIMER);
  }

  startTimer(): void {
    this.tell(this.maxCD);
    VTimer.instance.SetTimer(TIMER, () => this.tell(this.currCD - 1));
  }

  private tell(seconds: number): void {
    this.currCD = seconds;
    // From 3 the ticks tell 2, 1 and 0. The 0 is still dispatched after the cancel, which is how
    // listeners learn that the wait is over.
    if (seconds <= 0) VTimer.instance.CancelTimer(TIMER);
    vemo.message.dispatchEvent(GameEvent.ArenaMatchCD, seconds);
  }
}

registerModel(ArenaMatchModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    ArenaMatchModel: ArenaMatchModel;
  }
}
declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.ArenaMatchCD]: number;
  }
}
