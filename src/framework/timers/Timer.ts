/** Tells when a step of time is full. What goes beyond it counts for the next one. Without a step it stands still. */
export class Timer {
  callback?: (this: Timer) => void;
  private _elapsedTime = 0;

  constructor(private _step = 0) {}

  get step(): number {
    return this._step;
  }

  set step(seconds: number) {
    this._step = seconds;
    this._elapsedTime = 0;
  }

  get elapsedTime(): number {
    return this._elapsedTime;
  }

  get progress(): number {
    return this._elapsedTime / this._step;
  }

  update(dt: number): boolean {
    if (this._step <= 0) return false;
    this._elapsedTime += dt;
    if (this._elapsedTime < this._step) return false;
    this._elapsedTime -= this._step;
    this.callback?.();
    return true;
  }

  reset(): void {
    this._elapsedTime = 0;
  }

  stop(): void {
    this.step = -1;
  }
}
