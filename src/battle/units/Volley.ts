import type { AttackActionType } from "../../config/openEnums.ts";
import { type Vec2, vec3 } from "../../engine/base/math.ts";
import type { VideoTargetState } from "../manager/records.ts";
import { shootOnce } from "../rules/shootOnce.ts";
import type { BaseSolider } from "./BaseSolider.ts";
import type { SoliderAttackComp } from "./SoliderAttackComp.ts";

/**
 * The bullets of one attack, which share their aim. Delays are seconds of battle time; without one a bullet waits the
 * usual moment. A percentage is in ten-thousandths of the damage.
 */
export class Volley {
  private readonly origin = vec3();
  private readonly direction = vec3();
  private targets: readonly BaseSolider[] | undefined = undefined;
  private state: VideoTargetState | undefined = undefined;

  constructor(private readonly shooter: SoliderAttackComp) {}

  aim(from: Readonly<Vec2>, along: Readonly<Vec2>, targets?: readonly BaseSolider[], state?: VideoTargetState): this {
    this.origin.x = from.x;
    this.origin.y = from.y;
    this.direction.x = along.x;
    this.direction.y = along.y;
    this.targets = targets;
    this.state = state;
    return this;
  }

  one(kind: AttackActionType, delay?: number, percent?: number): void {
    this.fan(kind, 1, delay, percent);
  }

  fan(kind: AttackActionType, count: number, delay?: number, percent?: number): void {
    const { shooter, origin, direction, targets, state } = this;
    const { bulletAssetConfig: look, bulletGroupName: group } = shooter;
    shootOnce(shooter, look, group, kind, origin, direction, count, percent, delay, targets, state);
  }
}
