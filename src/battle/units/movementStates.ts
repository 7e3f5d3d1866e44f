/*
 * Moves units, either towards a target by velocity or along a list of timed points. The state
 * machine passes a Movement to OnSetParm, and each state picks out the shape it can use. OnUpdate
 * then shifts the unit's node and tells the animator the speed, so the walking clip follows the
 * movement.
 */
import { CtrlType } from "../../config/openEnums.ts";
import { inversePoint, type Vec2, vec3 } from "../../engine/base/math.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { ROUNDING } from "../rules/rates.ts";
import { type Fsm, FsmState } from "./Fsm.ts";
import {
  type MoveLeg,
  type Movement,
  type MoveTarget,
  SoliderAnimatorFsmParam,
  SoliderBehaviourFsmStateName,
} from "./ISolider.ts";
import type { SoliderAnimatorFsm } from "./SoliderAnimatorFsm.ts";

export type BehaviourFsm = Fsm<SoliderAnimatorFsm, Movement>;

const STEER_SECONDS = 0.1;
/**
 * Scratch vector that moveTo refills for each step; z is taken from the node, so movement doesn't
 * change it.
 */
const place = vec3();

abstract class MovementState extends FsmState<SoliderAnimatorFsm, Movement> {
  protected showSpeed(speed: number): void {
    this.CurFsm.Owner.setAnimatorFsmParam(SoliderAnimatorFsmParam.MoveSpeed_Number, speed);
  }

  protected moveTo(x: number, y: number): void {
    const unit = this.CurFsm.Owner;
    place.x = x;
    place.y = y;
    place.z = unit.node.z;
    unit.setPosition(place);
  }
}

class NoneState extends MovementState {
  override OnEnter(): void {
    this.showSpeed(0);
  }
}

/** Walks by the unit's velocity, which crowd avoidance may bend between two looks at the target. */
class UpdateMoveToState extends MovementState {
  private target: MoveTarget | undefined = undefined;
  private untilSteering = 0;

  override OnSetParm(data: Movement | undefined): void {
    // The field stopDis tells a target from a list of legs.
    if (data && "stopDis" in data) this.target = data;
    else Logger.logBattleError(`移动数据传参错误 ${data}`);
  }
  override OnLeave(): void {
    this.target = undefined;
    // Lets the next walk steer on its first update instead of waiting out the old pause.
    this.untilSteering = 0;
  }

  override OnUpdate(dt: number): void {
    const unit = this.CurFsm.Owner;
    if (!this.target || unit.isDead) return;
    if (unit.IsInCtrlState(CtrlType.BAN_MOVE)) return this.showSpeed(0);
    const { node, velocity } = unit;
    // Moves by the velocity of the last steering, possibly bent since. A new course set below
    // takes effect from the next update.
    if (velocity.x !== 0 || velocity.y !== 0) this.moveTo(node.x + velocity.x * dt, node.y + velocity.y * dt);
    this.untilSteering -= dt;
    if (this.untilSteering > 0) return;
    this.untilSteering = STEER_SECONDS;
    this.steer(unit, this.target);
  }

  /**
   * Sets a velocity of moveSpeed times battle speed towards the goal. For a goal 30 and 40 away,
   * the distance is 50; with a moveSpeed of 100 at double speed the pace is 4 and the velocity
   * (120, 160), which is 200 long. Within stopDis, or without a goal, the unit stands.
   */
  private steer(unit: SoliderAnimatorFsm, { movementTargetPos: goal, stopDis }: MoveTarget): void {
    const { tx, ty } = unit.node.worldMatrix;
    const dx = goal ? goal.x - tx : 0;
    const dy = goal ? goal.y - ty : 0;
    const distance = Math.sqrt(dx * dx + dy * dy);
    // The test for a distance above 0 also keeps the division by zero in pace from reaching the
    // velocity.
    const walks = distance > stopDis && distance > 0;
    const pace = (unit.moveSpeed * BattleConst.BATTLE_SPEED) / distance;
    unit.velocity.x = walks ? dx * pace : 0;
    unit.velocity.y = walks ? dy * pace : 0;
    this.showSpeed(walks ? unit.moveSpeed : 0);
    if (goal) unit.lookAt(goal);
  }
}

/** Goes from point to point in given real seconds, whatever the battle's speed and the unit's bans. */
class TweenMoveToState extends MovementState {
  private legs: MoveLeg[] = [];
  private time = 0;
  private from: Vec2 = place;
  private to: Vec2 = place;

  override OnSetParm(legs: Movement | undefined): void {
    // Copied because finished legs are shifted off the list, which would otherwise empty the
    // caller's own.
    this.legs = legs && "length" in legs ? [...legs] : [];
    this.time = 0;
    this.beginLeg();
  }
  override OnLeave(): void {
    this.OnSetParm(undefined);
  }

  override OnUpdate(dt: number): void {
    if (this.legs.length === 0) return;
    this.time += dt;
    this.showSpeed(this.CurFsm.Owner.moveSpeed);
    // One long update may finish several legs, and the time left over counts for the next. With
    // two legs of 0.5 s and a dt of 0.7, the first ends and the second is 0.2 / 0.5 = 40% done.
    for (let leg = this.legs[0]; leg; leg = this.legs[0]) {
      const { from, to } = this;
      const share = this.time / leg.durTime;
      // The tolerance lets a leg end although summed steps fall a hair short. A leg of 0 s fails
      // this test too and jumps straight to its point.
      if (this.time + ROUNDING < leg.durTime)
        return this.moveTo(from.x + (to.x - from.x) * share, from.y + (to.y - from.y) * share);
      this.moveTo(to.x, to.y);
      this.time -= leg.durTime;
      this.legs.shift();
      this.beginLeg();
    }
  }

  private beginLeg(): void {
    const goal = this.legs[0]?.movementTargetPos;
    if (!goal) return this.showSpeed(0);
    const { position, parent } = this.CurFsm.Owner.node;
    this.from = position;
    // Goals are given in world coordinates, while the node's position is relative to its parent.
    this.to = parent ? inversePoint(parent.worldMatrix, goal.x, goal.y) : { x: goal.x, y: goal.y };
  }
}

/**
 * Makes new states for each call, since they hold the target, legs and timers of a single unit.
 */
export const movementStates = (): FsmState<SoliderAnimatorFsm, Movement>[] => [
  new NoneState(SoliderBehaviourFsmStateName.None),
  new UpdateMoveToState(SoliderBehaviourFsmStateName.UpdateMoveTo),
  new TweenMoveToState(SoliderBehaviourFsmStateName.TweenMoveTo),
];
