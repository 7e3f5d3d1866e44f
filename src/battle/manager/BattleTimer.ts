import { persistNode } from "../../framework/persist.ts";
import type { BaseTimerTask } from "../../framework/timers/TimerTask.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { BattleConst } from "./BattleConst.ts";

/**
 * The timers and countdowns of the battle, on battle time: frame time times the battle speed. Cancelling only marks a task
 * and the next tick removes it, so `HasCd` still sees it, and a name that is set again within the frame keeps its place.
 */
export class BattleTimer extends VTimer {
  private static running?: BattleTimer;

  static override get instance(): BattleTimer {
    if (!BattleTimer.running?.isValid) BattleTimer.running = persistNode("BattleTimer").addComponent(BattleTimer);
    return BattleTimer.running;
  }

  override CancelCd(name: string): void {
    end(this.GetCd(name));
  }

  override CancelTimer(name: string): void {
    end(this.GetTimer(name));
  }

  override update(dt: number): void {
    super.update(dt * BattleConst.BATTLE_SPEED);
  }
}

function end(task: BaseTimerTask | undefined): void {
  if (task) task.isVaild = false;
}
