import { clock } from "../../engine/base/clock.ts";
import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import type { Node } from "../../engine/core/Node.ts";
import { type TouchEvent, TouchType } from "../../engine/input/TouchEvent.ts";
import { isSamePlace, touches } from "../../engine/input/touches.ts";
import type { Label } from "../../engine/text/Label.ts";
import { GameEvent } from "../events/GameEvent.ts";
import type { EventData } from "../events/MessageManager.ts";
import { vemo } from "../vemo.ts";
import { DOUBLE_TAP } from "../window/tappedFor.ts";

/** A wait for the server that is over sooner never gets in the player's way. */
const BLOCK_DELAY = 0.05;
const DEGREES_PER_SECOND = 220;

type Change = EventData[typeof GameEvent.GameNetChange];

/** The busy sign. It keeps touches away as long as somebody waits, and says so once the wait has become long. */
export class LoadingIndicator extends Component {
  blockNode: Node | null = null;
  loading: Node | null = null;
  bg: Node | null = null;
  tip: Label | null = null;
  loading_rotate = 0;
  /** What the last event of either kind said. */
  netState = false;
  blockState = false;
  /** For which of the two the sign shows. */
  private readonly signs = { net: false, block: false };
  /** Seconds that whoever blocks the input wants to wait for the sign. */
  private untilSign = 0;
  /** The time of the tap for which the input was blocked last. */
  private tappedAt = Number.NEGATIVE_INFINITY;
  private tappedPlace = touches.answeredPlace;
  /** What the last wait was for is seen by now. */
  private isSeen = false;

  override onLoad(): void {
    this.show({});
    if (this.blockNode) this.blockNode.active = false;
    this.blockNode?.on(TouchType.start, this.onTouchStart, this);
    vemo.message.on(GameEvent.GameNetChange, this.onNetChange, this);
    vemo.message.on(GameEvent.GameBlockInput, this.onBlockInput, this);
  }
  override onDestroy(): void {
    vemo.message.off(GameEvent.GameNetChange, this.onNetChange, this);
    vemo.message.off(GameEvent.GameBlockInput, this.onBlockInput, this);
  }

  override update(dt: number): void {
    if (this.blockState && !this.signs.block && (this.untilSign -= dt) <= 0) this.show({ block: true });
    if (!this.loading?.active) return;
    this.loading_rotate += DEGREES_PER_SECOND * dt;
    this.loading.angle = -(this.loading_rotate % 360);
    if (this.loading_rotate > 360) this.loading_rotate -= 360;
  }

  private onNetChange(_event: string, { b, delay, text = "" }: Change): void {
    this.tell(text);
    if (b) this.scheduleOnce(() => this.show({ net: this.netState }), delay);
    else {
      // Blocks that are still to come go as well: the one that the end of this wait asks for follows below.
      this.unscheduleAllCallbacks();
      this.show({ net: false });
    }
    this.netState = b;
    this.blockSoon(b);
  }

  /** When nobody waits any more, only the second of two quick taps is still kept away. */
  private onTouchStart(event: TouchEvent): void {
    const isFar = !isSamePlace(event.touch, this.tappedPlace);
    event.passThrough = isFar && this.isSeen && !this.netState && !this.blockState;
  }

  private blockSoon(b: boolean): void {
    this.isSeen = false;
    this.scheduleOnce(() => (this.isSeen = true), BLOCK_DELAY);
    const quiet = b ? 0 : (this.tappedAt + DOUBLE_TAP - clock.now()) / 1000;
    this.scheduleOnce(
      () => {
        // Another wait may have begun during a longer delay.
        const waits = quiet > BLOCK_DELAY ? this.netState : b;
        if (this.blockNode) this.blockNode.active = waits || this.blockState;
      },
      Math.max(BLOCK_DELAY, quiet),
    );
  }

  private onBlockInput(_event: string, { b, delay }: Change): void {
    this.tell("");
    this.blockState = b;
    this.untilSign = delay;
    if (!b) this.show({ block: false });
    // At once: until a slow frame is over, further taps would hit what lies behind. What was awaited is seen before it hears any.
    if (b) {
      this.tappedAt = touches.answeredAt;
      this.tappedPlace = touches.answeredPlace;
      if (this.blockNode) this.blockNode.active = true;
    } else this.blockSoon(this.netState);
  }

  private tell(text: string): void {
    if (this.tip) this.tip.string = text;
    this.show({});
  }

  private show(changes: Partial<LoadingIndicator["signs"]>): void {
    Object.assign(this.signs, changes);
    const shown = this.signs.net || this.signs.block;
    for (const node of [this.bg, this.loading]) if (node) node.active = shown;
    // Without a text the spinner stands alone in the middle.
    if (this.tip) this.tip.node.active = shown && this.tip.string !== "";
  }
}

registerComponents(LoadingIndicator);
