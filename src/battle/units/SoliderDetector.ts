import { vec3 } from "../../engine/base/math.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { cObject } from "../rules/collision/cObject.ts";
import { cSphere } from "../rules/collision/cShape.ts";
import { Dirty } from "../rules/collision/Dirty.ts";
import { PhysicsGroup } from "../rules/collision/PhysicsGroup.ts";

/**
 * A unit's reach as a circle in the collision world, which sees one group and is seen by nobody. That world reports no
 * contacts, so no target ever comes from here: the maps choose them.
 */
export class SoliderDetector extends cObject {
  TARGET_GROUP = 0;

  Setup(range: number, targetGroup: PhysicsGroup): void {
    this.TARGET_GROUP = targetGroup;
    this.setupCollision(new cSphere(vec3(), range), PhysicsGroup.DETECTOR, false, 0, 0);
    if (!this.body) return;
    this.body.group = 0;
    this.body.mask = targetGroup;
  }

  SetCheckRange(range: number): void {
    if (!this.body?.shape) return Logger.logBattleError("SetCheckRange error ");
    this.shape = this.body.shape = new cSphere(vec3(), range);
    this.isDirty = Dirty.RTS;
  }

  /** Its own node stands still while the unit carries it along. */
  override update(): void {
    this.isDirty |= Dirty.T;
  }

  Dispose(): void {
    this.remove(false);
    this.disposeCollision();
  }
}

registerComponents(SoliderDetector);
