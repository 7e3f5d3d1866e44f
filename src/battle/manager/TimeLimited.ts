/*
 * Wraps one named countdown of the battle timer, from which subclasses get `OnTimeUpdate` and
 * `OnTimeout`. The name is the only link to it, so pausing, resuming and cancelling all act on
 * whatever runs under that name.
 */
import { BattleTimer } from "./BattleTimer.ts";

/** What maps and directors share: a time limit that runs on battle time. */
export abstract class TimeLimited {
  protected abstract readonly _TimeLimitCdTaskName: string;
  protected _TimeLimitMAxCd = 0;
  protected _TimeLimitTimeOver = false;

  protected get isTimeLimitRunning(): boolean {
    // A cancelled countdown can still be found until the next tick, so its mark has to be checked
    // too.
    return Boolean(BattleTimer.instance.GetCd(this._TimeLimitCdTaskName)?.isVaild);
  }

  /**
   * A limit can start partway: with 30 of 90 seconds left, updates report 29 of 90.
   */
  protected startTimeLimit(seconds: number, total = seconds): void {
    this._TimeLimitTimeOver = false;
    this._TimeLimitMAxCd = total;
    BattleTimer.instance.SetCd(
      this._TimeLimitCdTaskName,
      seconds,
      (remaining) => this.OnTimeLimitUpdateCallback(remaining),
      () => this.OnTimeLimitTimeOutCallback(),
    );
  }

  PauseTimeLimitCooldown(): void {
    BattleTimer.instance.PauseCd(this._TimeLimitCdTaskName);
  }

  ContinueTimeLimitCooldown(): void {
    BattleTimer.instance.ResumeCd(this._TimeLimitCdTaskName);
  }

  CancelTimeLimitCooldown(): void {
    BattleTimer.instance.CancelCd(this._TimeLimitCdTaskName);
    this._TimeLimitMAxCd = 0;
  }

  /** Once a battle second, and with 0 at the end. */
  protected OnTimeUpdate(_remaining: number, _total: number): void {}
  protected OnTimeout(): void {}

  private OnTimeLimitUpdateCallback(remaining: number): void {
    this.OnTimeUpdate(remaining, this._TimeLimitMAxCd);
  }

  private OnTimeLimitTimeOutCallback(): void {
    // Comes before `OnTimeout`, so that a limit started there isn't cancelled or its total
    // cleared.
    this.CancelTimeLimitCooldown();
    this._TimeLimitTimeOver = true;
    this.OnTimeout();
  }
}
