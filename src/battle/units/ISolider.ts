import type { Vec2 } from "../../engine/base/math.ts";

/** The clips that every figure has, in the battle and in windows. */
export enum SoliderAnimType {
  Idle = "idle",
  Attack = "atk",
  Move = "move",
  Run = "run",
  Dead = "dead",
}

export enum SoliderAnimatorFsmStateName {
  Idle = "Idle",
  Dead = "Dead",
  Move = "Move",
  Attack = "Attack",
}

export enum SoliderAnimatorFsmParam {
  MoveSpeed_Number = "MoveSpeed_Number",
  Attack_Trigger = "Attack_Trigger",
  Dead_Trigger = "Dead_Trigger",
}

export enum SoliderBehaviourFsmStateName {
  None = "None",
  UpdateMoveTo = "UpdateMoveTo",
  TweenMoveTo = "TweenMoveTo",
}

/** The unit walks towards the world point until it is within `stopDis`. Point and distance are read anew as it goes. */
export interface MoveTarget {
  movementTargetPos: Readonly<Vec2> | undefined;
  stopDis: number;
}

/** The unit reaches the world point after so many real seconds. */
export interface MoveLeg {
  movementTargetPos: Readonly<Vec2>;
  durTime: number;
}

export type Movement = MoveTarget | readonly MoveLeg[];
