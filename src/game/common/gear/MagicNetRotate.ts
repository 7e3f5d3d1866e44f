import { BattleConst } from "../../../battle/manager/BattleConst.ts";
import { cObject } from "../../../battle/rules/collision/cObject.ts";
import { vec3 } from "../../../engine/base/math.ts";
import { registerComponents } from "../../../engine/core/classes.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { Logger } from "../../../framework/log/Logger.ts";

/** Which side of a node looks outwards when it turns with its orbit. */
export enum Axis {
  PositiveX,
  PositiveY,
  NegativeX,
  NegativeY,
}

const TURN_OF_AXIS = { [Axis.PositiveX]: 180, [Axis.PositiveY]: 90, [Axis.NegativeX]: 0, [Axis.NegativeY]: -90 };

export interface Orbit {
  readonly clockwise: boolean;
  /** At battle speed 1. */
  readonly secondsPerRevolution: number;
  /** Where it begins, in degrees from +X, counter-clockwise. */
  readonly angle: number;
  readonly radius: number;
  readonly faceToTarget?: boolean;
  readonly faceAxis?: Axis;
  /** Round the target's place in the world, unless this is false: then round its place in its parent. */
  readonly worldMode?: boolean;
}

const place = vec3();

/** Carries its node round another one, at the battle's speed also in windows. */
export class MagicNetRotate extends cObject {
  angle = 0;
  private target: Node | undefined;
  private orbit: Orbit | undefined;
  private faceToTarget = false;
  private faceAxis = Axis.NegativeY;

  setRotate(target: Node | null | undefined, orbit: Orbit): void {
    if (!target) return Logger.logBattleError("No target!");
    this.target = target;
    this.orbit = orbit;
    this.angle = orbit.angle;
    this.faceToTarget ||= orbit.faceToTarget ?? false;
    // PositiveX counts as no axis.
    this.faceAxis = orbit.faceAxis || this.faceAxis;
  }

  stopRotate(): void {
    this.target = this.orbit = undefined;
  }

  /** Places before it advances, so that the first frame shows the angle that was given. */
  override update(dt: number): void {
    const { target, orbit } = this;
    if (!orbit || !target?.isValid) return;
    const centre = orbit.worldMode === false ? target.position : target.worldPosition;
    const radians = (this.angle * Math.PI) / 180;
    place.x = centre.x + orbit.radius * Math.cos(radians);
    place.y = centre.y + orbit.radius * Math.sin(radians);
    this.setPosition(place);
    if (this.faceToTarget) this.node.angle = this.angle + TURN_OF_AXIS[this.faceAxis];
    const step = (dt * 360 * BattleConst.BATTLE_SPEED) / orbit.secondsPerRevolution;
    this.angle = (this.angle + (orbit.clockwise ? -step : step)) % 360;
  }
}

registerComponents(MagicNetRotate);
