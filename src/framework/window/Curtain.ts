import { director } from "../../engine/core/Director.ts";
import type { Node } from "../../engine/core/Node.ts";
import { Veil } from "../../engine/draw/Veil.ts";
import { TipsManager } from "../dialogs/TipsManager.ts";
import { isIncomplete, lacksGround } from "./onTheWay.ts";
import { TopWindowOnly } from "./TopWindowOnly.ts";
import { tappedFor } from "./tappedFor.ts";

/** Seconds; a little more than one, for what comes after just a second. */
const LONGEST = 1.1;
/** Seconds. A longer frame goes into building the window, and says nothing about what doesn't come. */
const LONGEST_FRAME = 0.1;

interface Hidden {
  /** By which it has been tapped for. */
  readonly id: string;
  /** Of the view. */
  readonly name: string;
  /** Called once, also when the window has gone without a word. */
  readonly onRise: () => void;
}

/**
 * Hides a window, or the page of a tab, that has been tapped for until what it has asked for is there, so that it doesn't come in
 * parts. Those that come together, as a window with the page that it opens in its place, also show together. It rises by itself, and
 * goes then: at once when the window itself is hidden, which nobody waits for.
 */
export class Curtain extends Veil {
  private static readonly down: Curtain[] = [];
  /** By the names of their views, what this role has waited for before. */
  private static readonly known = new Set<string>();

  /** Then it may have nothing to show before the server has answered. Later it comes sooner, as soon as its grounds are there. */
  private isFirst = true;
  private hidden!: Hidden;
  private seconds = 0;
  private frames = 0;
  /** The frame in which it was set up. */
  private setUp = 0;

  static lower(node: Node, hidden: Hidden): void {
    const { name } = hidden;
    const curtain = node.addComponent(Curtain);
    curtain.hidden = hidden;
    curtain.isFirst = !Curtain.knows(name);
    Curtain.known.add(name);
    if (isHidden(node)) curtain.rise();
  }
  /** Whether a window of that name has shown before. */
  static knows(name: string): boolean {
    return Curtain.known.has(name);
  }
  static forgetRole(): void {
    Curtain.known.clear();
  }

  override onEnable(): void {
    Curtain.down.push(this);
  }
  override onDisable(): void {
    Curtain.down.splice(Curtain.down.indexOf(this), 1);
    if (this.isValid) this.rise();
  }

  override update(dt: number): void {
    // In its first frame a window may put off what belongs to its set-up by one.
    if (this.frames++ === 0) return;
    this.setUp ||= director.frame;
    this.seconds += Math.min(dt, LONGEST_FRAME);
    const { down } = Curtain;
    const areReady = tappedFor.count <= down.length && down.every((curtain) => curtain.isReady);
    if (!areReady && down.some(({ seconds }) => seconds < LONGEST)) return;
    // All at once: the first that shows may ask the server for more.
    const rising = [...down];
    for (const curtain of rising) curtain.destroy();
    TopWindowOnly.settle();
    for (const curtain of rising) curtain.tell();
  }

  private rise(): void {
    this.destroy();
    this.tell();
  }
  private tell(): void {
    const { id, onRise } = this.hidden;
    tappedFor.end(id);
    onRise();
  }

  private get isReady(): boolean {
    if (!this.setUp) return false;
    if (!this.isFirst) return !lacksGround(this.node, this.setUp);
    return !TipsManager._CircleStateFlag && !isIncomplete(this.node);
  }
}

/** By itself, or by what it lies in. */
const isHidden = (node: Node): boolean => !node.active || (node.parent !== undefined && isHidden(node.parent));
