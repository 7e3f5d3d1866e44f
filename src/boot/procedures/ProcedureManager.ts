import { type ClockTimer, clock } from "../../engine/base/clock.ts";

/** One stage on the way into the game. `vaild` tells whether it is the current one. */
export interface IProcedure<P = void> {
  vaild: boolean;
  enter(param: P): void;
  exit(): void;
  update(): void;
}

const UPDATE_INTERVAL = 500;

/** Runs one procedure at a time. A procedure may change to the next one while it is being entered. */
export class ProcedureManager {
  private static singleton?: ProcedureManager;

  last_IProcedure: IProcedure<never> | null = null;
  private _updateTimer: ClockTimer | null = null;

  static get instance(): ProcedureManager {
    ProcedureManager.singleton ??= new ProcedureManager();
    return ProcedureManager.singleton;
  }

  change<P = void>(next: IProcedure<P> | null, ...[param]: P extends void ? [] : [param: P]): void {
    const last = this.last_IProcedure;
    if (last) {
      last.exit();
      last.vaild = false;
    }
    this.last_IProcedure = next;
    if (next) {
      next.vaild = true;
      next.enter(param as P);
    }
    this.armUpdate();
  }

  /** The last procedure isn't told. */
  dispose(): void {
    this._updateTimer?.cancel();
    this._updateTimer = null;
    if (this.last_IProcedure) this.last_IProcedure.vaild = false;
    this.last_IProcedure = null;
  }

  private armUpdate(): void {
    this._updateTimer?.cancel();
    this._updateTimer = clock.after(UPDATE_INTERVAL, () => {
      this._updateTimer = null;
      if (!this.last_IProcedure?.vaild) return;
      this.last_IProcedure.update();
      this.armUpdate();
    });
  }
}
