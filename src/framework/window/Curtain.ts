import type { Node } from "../../engine/core/Node.ts";
import { Veil } from "../../engine/draw/Veil.ts";
import { TipsManager } from "../dialogs/TipsManager.ts";
import { isIncomplete } from "./onTheWay.ts";
import { TopWindowOnly } from "./TopWindowOnly.ts";
import { tappedFor } from "./tappedFor.ts";

/** Seconds; a little more than one, for what comes after just a second. */
const LONGEST = 1.1;
/** Seconds. A longer frame goes into building the window, and says nothing about what doesn't come. */
const LONGEST_FRAME = 0.1;

interface Options {
  /** What shows for the first time may have nothing to show before the server has answered. */
  readonly isFirst: boolean;
  readonly onRise?: () => void;
}

/**
 * Hides a window, or the page of a tab, that has been tapped for until what it has asked for is there, so that it doesn't come in
 * parts. Those that come together, as a window with the page that it opens in its place, also show together. It rises by itself, and
 * goes then.
 */
export class Curtain extends Veil {
  private static readonly down: Curtain[] = [];

  private options: Options = { isFirst: false };
  private seconds = 0;
  private frames = 0;

  static lower(node: Node, options: Options): void {
    node.addComponent(Curtain).options = options;
  }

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
    const { down } = Curtain;
    const areReady = tappedFor.count <= down.length && down.every((curtain) => curtain.isReady);
    if (!areReady && down.some(({ seconds }) => seconds < LONGEST)) return;
    this.destroy();
    TopWindowOnly.settle();
    this.options.onRise?.();
  }

  private get isReady(): boolean {
    const isAsking = this.options.isFirst && TipsManager._CircleStateFlag;
    return this.frames > 0 && !isAsking && !isIncomplete(this.node);
  }
}
