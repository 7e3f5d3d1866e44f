import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";

/** The background of one picture, below everything else. It can roll sideways, on real time. */
export class BattleMapComp extends Component {
  static readonly requires = [Sprite];

  roll = false;
  /** Widths of the picture a second. */
  _rollSpeed = 0;
  rollTime = 0;
  timeScale = 1;

  get sp(): Sprite {
    return this.getComponent(Sprite)!;
  }

  override update(dt: number): void {
    if (!this.roll || !this.sp.spriteFrame) return;
    this.rollTime += dt * this.timeScale;
    this.sp.time = this.rollTime * this._rollSpeed;
  }

  resetRoll(): void {
    this.roll2End(0);
  }

  roll2End(value = 1): void {
    this.rollTime = this.sp.time = value;
  }

  SetSize(width: number, height: number): void {
    this.node.transform!.setSize(width, height);
  }

  SetPosition(x: number, y: number): void {
    this.node.setPosition(x, y);
  }
}

registerComponents(BattleMapComp);
