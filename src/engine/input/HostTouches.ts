import { DirectorEvent, director } from "../core/Director.ts";
import { touches } from "./touches.ts";

interface Report {
  id: number;
  ends: boolean;
  run: () => void;
}

/**
 * Takes touches as the host reports them, at any time between two frames, and hands them on at once: some things, such as a
 * keyboard, a browser opens only inside its own event. But a press lasts for at least one frame. Whatever looks at it once
 * a frame would miss a tap that begins and ends between two of them.
 */
export class HostTouches {
  private readonly startedIn = new Map<number, number>();
  private waiting: Report[] = [];

  constructor() {
    director.events.on(DirectorEvent.afterDraw, this.release, this);
  }

  start(id: number, x: number, y: number): void {
    this.pass(id, false, () => {
      this.startedIn.set(id, director.frame);
      touches.start(id, x, y);
    });
  }
  move(id: number, x: number, y: number): void {
    this.pass(id, false, () => touches.move(id, x, y));
  }
  end(id: number, x: number, y: number): void {
    this.finish(id, () => touches.end(id, x, y));
  }
  cancel(id: number): void {
    this.finish(id, () => touches.cancel(id));
  }

  private finish(id: number, run: () => void): void {
    this.pass(id, true, () => {
      this.startedIn.delete(id);
      run();
    });
  }

  private pass(id: number, ends: boolean, run: () => void): void {
    const report = { id, ends, run };
    if (this.waiting.some((other) => other.id === id) || this.isEarly(report)) this.waiting.push(report);
    else run();
  }

  private isEarly({ id, ends }: Report): boolean {
    return ends && this.startedIn.get(id) === director.frame;
  }

  private release(): void {
    if (this.waiting.length === 0) return;
    const reports = this.waiting;
    this.waiting = [];
    for (const { id, ends, run } of reports) this.pass(id, ends, run);
  }
}
