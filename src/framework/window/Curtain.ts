import { Veil } from "../../engine/draw/Veil.ts";
import { isIncomplete } from "./onTheWay.ts";
import { TopWindowOnly } from "./TopWindowOnly.ts";
import { tappedFor } from "./tappedFor.ts";

/** Seconds; a little more than one, for what comes after just a second. */
const LONGEST = 1.1;
/** Seconds. A longer frame goes into building the window, and says nothing about what doesn't come. */
const LONGEST_FRAME = 0.1;

/**
 * Hides a window that has been tapped for until what it has asked for is there, so that it doesn't come in parts. Windows that come
 * together, as one with the page that it opens in its place, also show together. It rises by itself, and goes then.
 */
export class Curtain extends Veil {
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
    const isOneLoading = tappedFor.count > Curtain.down.length;
    if (this.seconds < LONGEST && (isOneLoading || !Curtain.down.every((curtain) => curtain.isReady))) return;
    this.destroy();
    TopWindowOnly.settle();
    this.onRise();
  }

  private get isReady(): boolean {
    return this.frames > 0 && !isIncomplete(this.node);
  }
}
