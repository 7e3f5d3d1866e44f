import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import type { Node } from "../../engine/core/Node.ts";
import type { Label } from "../../engine/text/Label.ts";
import { GameEvent } from "../events/GameEvent.ts";
import type { EventData } from "../events/MessageManager.ts";
import { vemo } from "../vemo.ts";

/** A wait that is over sooner never gets in the player's way. */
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

  override onLoad(): void {
    this.show(false);
    if (this.blockNode) this.blockNode.active = false;
    vemo.message.on(GameEvent.GameNetChange, this.onNetChange, this);
    vemo.message.on(GameEvent.GameBlockInput, this.onBlockInput, this);
  }
  override onDestroy(): void {
    vemo.message.off(GameEvent.GameNetChange, this.onNetChange, this);
    vemo.message.off(GameEvent.GameBlockInput, this.onBlockInput, this);
  }

  override update(dt: number): void {
    if (!this.loading?.active) return;
    this.loading_rotate += DEGREES_PER_SECOND * dt;
    this.loading.angle = -(this.loading_rotate % 360);
    if (this.loading_rotate > 360) this.loading_rotate -= 360;
  }

  private onNetChange(_event: string, { b, delay, text = "" }: Change): void {
    if (this.tip) this.tip.string = text;
    if (b) this.scheduleOnce(() => this.show(this.netState), delay);
    else {
      // Blocks that are still to come go as well: the one that the end of this wait asks for follows below.
      this.unscheduleAllCallbacks();
      this.show(false);
    }
    this.netState = b;
    this.block(b);
  }

  private onBlockInput(_event: string, { b }: Change): void {
    if (this.tip) this.tip.string = "";
    this.blockState = b;
    this.block(b);
  }

  private block(b: boolean): void {
    const wanted = b || this.netState || this.blockState;
    this.scheduleOnce(() => {
      if (this.blockNode) this.blockNode.active = wanted;
    }, BLOCK_DELAY);
  }

  private show(shown: boolean): void {
    for (const node of [this.bg, this.loading, this.tip?.node]) if (node) node.active = shown;
  }
}

registerComponents(LoadingIndicator);
