/*
 * Turns a touch on its node into a direction and a strength for listeners. A touch start moves the
 * base under the finger; a move shows the base, places the knob within RADIUS of the base's origin
 * and dispatches RockerMove. The end or a cancel puts both back, dispatches RockerStop and hides
 * the base. Touches are ignored until SetFlag gives a number above -1, which then goes with both
 * messages.
 */
import type { Vec3 } from "../../engine/base/math.ts";
import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import type { Node } from "../../engine/core/Node.ts";
import { UITransform } from "../../engine/core/UITransform.ts";
import { type TouchEvent, TouchType } from "../../engine/input/index.ts";
import { GameEvent } from "../events/GameEvent.ts";
import { vemo } from "../vemo.ts";

declare module "../events/MessageManager.ts" {
  interface EventData {
    RockerMove: {
      /** On the ground, where the screen's up is the z axis; the length is the strength, 0 to 1. */
      rockerValue: Vec3;
      /** Degrees, counter-clockwise from the right. */
      angle: number;
      flag: number;
    };
    RockerStop: { flag: number };
  }
}

const RADIUS = 80;

/** A joystick: its base jumps under the finger, and the knob follows it. Without a flag it is off. */
export class Rocker extends Component {
  static readonly requires = [UITransform];
  private static flags = 0;
  rockerBg: Node | null = null;
  rocker: Node | null = null;
  private flag = -1;
  private home: Vec3 = { x: 0, y: 0, z: 0 };

  /** A new number at every reading, by which listeners tell the joysticks apart. */
  static get FlagNumber(): number {
    return ++Rocker.flags;
  }

  SetFlag(flag: number): void {
    this.flag = flag;
  }
  SetRockerShow(): void {
    if (this.rockerBg && !this.rockerBg.activeInHierarchy) this.rockerBg.active = true;
  }
  SetRockerHide(): void {
    if (this.rockerBg?.activeInHierarchy) this.rockerBg.active = false;
  }

  override start(): void {
    // Read once, so a touch end returns the base to where it stood at the start.
    if (this.rockerBg) this.home = this.rockerBg.position;
    this.node.on(TouchType.start, this.onTouchStart, this);
    this.node.on(TouchType.move, this.onTouchMove, this);
    this.node.on(TouchType.end, this.onTouchEnd, this);
    this.node.on(TouchType.cancel, this.onTouchEnd, this);
  }
  override onDestroy(): void {
    this.node.targetOff(this);
  }

  private onTouchStart({ touch }: TouchEvent): void {
    if (this.flag <= -1 || !this.rockerBg) return;
    // The place is counted in this node's space, so the base has to be its direct child to land
    // under the finger.
    this.rockerBg.position = this.node.transform!.toLocal(touch);
  }

  private onTouchMove({ touch }: TouchEvent): void {
    if (this.flag <= -1 || !this.rockerBg?.transform || !this.rocker) return;
    this.SetRockerShow();
    const { x, y } = this.rockerBg.transform.toLocal(touch);
    // Beyond the radius the offset is shortened to it: (120, 160) is 200 away, so the share is
    // 0.4, the knob stands at (48, 64) and the value is x 0.6, z 0.8. The 1 avoids a division by
    // zero when the finger is right on the origin.
    const share = Math.min(1, RADIUS / (Math.hypot(x, y) || 1));
    this.rocker.setPosition(x * share, y * share);
    vemo.message.dispatchEvent(GameEvent.RockerMove, {
      rockerValue: { x: (x * share) / RADIUS, y: 0, z: (y * share) / RADIUS },
      angle: (Math.atan2(y, x) * 180) / Math.PI,
      flag: this.flag,
    });
  }

  private onTouchEnd(): void {
    if (this.flag <= -1) return;
    if (this.rockerBg) this.rockerBg.position = this.home;
    this.rocker?.setPosition(0, 0, 0);
    // Also sent after a tap without any move, so a stop may come with no RockerMove before it.
    vemo.message.dispatchEvent(GameEvent.RockerStop, { flag: this.flag });
    this.SetRockerHide();
  }
}

registerComponents(Rocker);
