import { Veil } from "../../engine/draw/Veil.ts";
import { isIncomplete } from "./onTheWay.ts";
import { TopWindowOnly } from "./TopWindowOnly.ts";

/** Seconds; a little more than one, for what comes after just a second. */
const LONGEST = 1.1;
/** Seconds. A longer frame goes into building the window, and says nothing about what doesn't come. */
const LONGEST_FRAME = 0.1;

/**
 * Hides a window that has been tapped for until what it has asked for is there, so that it doesn't come in parts. It rises by itself,
 * and goes then.
 */
export class Curtain extends Veil {
  /** Those of several windows rise in the order in which they were opened, or one would show below the next. */
  private static readonly down: Curtain[] = [];

  onRise: () => void = () => {};
  private seconds = 0;
  private frames = 0;

  override onEnable(): void {
    Curtain.down.push(this);
  }
  override onDisable(): void {
    Curtain.down.splice(Curtain.down.indexOf(this), 1);
  }

  override update(dt: number): void {
    // In its first frame a window may put off what belongs to its set-up by one.
    if (this.frames++ === 0) return;
    this.seconds += Math.min(dt, LONGEST_FRAME);
    if (this.seconds < LONGEST && (Curtain.down[0] !== this || isIncomplete(this.node))) return;
    this.destroy();
    TopWindowOnly.settle();
    this.onRise();
  }
}
