import { Component } from "../../../engine/core/Component.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";

/**
 * What is drawn beside a unit and goes along with it. It stays on its pooled node from one unit to the next, so `dispose`
 * must leave it as new. The battle's layers all lie at the world's origin: a place in one is a place in the others.
 */
export abstract class UnitDecoration extends Component {
  bindedSolider: BaseSolider | undefined = undefined;
  protected _alwaysFollow = true;
  /** One that doesn't always follow is placed in so many more frames. */
  private _followTimes = 0;

  bind(unit: BaseSolider): void {
    this.bindedSolider = unit;
    this.settle();
  }

  unbind(): void {
    this.bindedSolider = undefined;
  }

  dispose(): void {
    this.bindedSolider = undefined;
    this._followTimes = 0;
  }

  /** After the units have moved, or it would trail them by a frame. */
  override lateUpdate(): void {
    if (!this._alwaysFollow && this._followTimes === 0) return;
    this._followTimes = 0;
    this.follow();
  }

  /** At the unit's feet. */
  follow(): void {
    const unit = this.bindedSolider;
    if (unit?.inBattle) this.node.setPosition(unit.node.x, unit.node.y);
  }

  /** Now, and once more: a map often places a unit right after it has decorated it. */
  protected settle(): void {
    this._followTimes = 1;
    this.follow();
  }
}

/** The circle on the ground under a boss. */
export class UnderCircleComp extends UnitDecoration {}

export class UnderShadowComp extends UnitDecoration {
  override bind(unit: BaseSolider, alwaysFollow = false): void {
    this._alwaysFollow = alwaysFollow;
    this.node.setScale(Math.max(1, unit.baseProp.scale));
    super.bind(unit);
  }
}
