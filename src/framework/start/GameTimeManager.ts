import { clock } from "../../engine/base/clock.ts";
import { director } from "../../engine/core/Director.ts";
import type { Node } from "../../engine/core/Node.ts";

/** Longer frames come from a stopped debugger, not from a slow machine. */
const DEBUGGER_SECONDS = 1;

/** The time of the game: it decides how long each frame lasts. */
export class GameTimeManager {
  private static timeScale = 1;
  private start = clock.now();

  /** `root` is the game layer, under which the battle puts its own nodes. */
  constructor(readonly root: Node) {
    director.frameDelta = (now) => this.frameDelta(now);
  }

  static setTimeScale(scale: number): void {
    GameTimeManager.timeScale = scale;
  }

  private frameDelta(now: number): number {
    let dt = Math.max(0, now - this.start) / 1000;
    if (dt > DEBUGGER_SECONDS) dt = 1 / director.frameRate;
    this.start = now;
    return dt * GameTimeManager.timeScale;
  }
}
