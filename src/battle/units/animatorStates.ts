/*
 * Chooses a unit's animation clip by a state machine with four states. They read move speed and
 * the death flag from the machine's parameters at their updates and ask it to change state
 * themselves. Attack also carries the callback that fires the shot, and stays until a deadline
 * that the clip's end notice sets.
 */
import { AnimEnum } from "../../config/openEnums.ts";
import { clock } from "../../engine/base/clock.ts";
import { MathUtil } from "../../framework/text/MathUtil.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { type Fsm, FsmState } from "./Fsm.ts";
import { SoliderAnimatorFsmParam, SoliderAnimatorFsmStateName, SoliderAnimType } from "./ISolider.ts";
import type { SoliderModelComp } from "./SoliderModelComp.ts";

const { Idle, Move, Attack, Dead } = SoliderAnimatorFsmStateName;

/** A request for Attack brings the callback that lets the shot go. */
type Fire = () => void;
export type AnimatorFsm = Fsm<SoliderModelComp, Fire>;

/**
 * A parameter that was never set reads as 0, which means standing still and alive.
 */
abstract class AnimatorState extends FsmState<SoliderModelComp, Fire> {
  protected get moveSpeed(): number {
    return this.CurFsm.GetParam(SoliderAnimatorFsmParam.MoveSpeed_Number) ?? 0;
  }
  protected get isDead(): boolean {
    return (this.CurFsm.GetParam(SoliderAnimatorFsmParam.Dead_Trigger) ?? 0) > 0;
  }
}

class IdleState extends AnimatorState {
  override OnEnter(): void {
    // A unit that is already moving gets no idle clip, as the next update sends it on to Move.
    if (this.moveSpeed <= 0) this.CurFsm.Owner.playAnimation(SoliderAnimType.Idle, 1, true);
  }
  override OnRepetitionEnter(): void {
    this.OnEnter();
  }
  override OnUpdate(): void {
    if (this.moveSpeed > 0) this.CurFsm.ChangeState(Move);
    else if (this.isDead) this.CurFsm.ChangeState(Dead);
  }
}

class MoveState extends AnimatorState {
  override OnEnter(): void {
    // The pace grows with the move speed up to the threshold and never falls below 1. If the top
    // pace were 2, a quarter of the threshold would give 0.5, raised to 1, and three quarters 1.5.
    // Battle speed multiplies the result after these bounds.
    const share = Math.min(1, this.moveSpeed / BattleConst.SOLIDER_ANIMATOR_PLAY_FASTEST_THRESHOLD);
    const speed = Math.max(1, BattleConst.SOLIDER_ANIMATOR_PLAY_MAXSPEED * share);
    this.CurFsm.Owner.playAnimation(SoliderAnimType.Move, speed * BattleConst.BATTLE_SPEED, true);
  }
  override OnUpdate(): void {
    if (this.moveSpeed === 0) this.CurFsm.ChangeState(Idle);
    else if (this.isDead) this.CurFsm.ChangeState(Dead);
  }
}

/** The attack clip is fitted to the attack period within bounds; in a sped-up battle it has one speed. */
const SKELETON_PACE = { least: 1.3, most: 1.6, spedUp: 2 };
const SEQUENCE_PACE = { least: 1, most: 1.2, spedUp: 1.3 };
const LINGER_MS = 200;

/** Left after the strike by a look that gives an end notice. Any other stays here until it walks or is asked for another state. */
class AttackState extends AnimatorState {
  private fire: Fire | undefined = undefined;
  /**
   * Zero lets the next update leave for Idle, infinity holds the state until the end notice.
   */
  private attackingUntil = 0;

  override OnSetParm(fire: Fire | undefined): void {
    this.fire = fire;
  }
  override OnEnter(): void {
    const unit = this.CurFsm.Owner;
    if (unit.IsHeroSpine() && !unit.CheckHeroCanDoAnimation()) return;
    // The shot goes before the clip starts. The clip gets the same callback, which then does
    // nothing unless a new request has come in between.
    this.release();
    // What the shot set off may have killed the unit.
    if (!unit.isAlive) return;
    // Set before the clip is played, because the end notice may come during that call and must not
    // be overwritten.
    this.attackingUntil = Number.POSITIVE_INFINITY;
    unit.playAnimation(SoliderAnimType.Attack, attackPace(unit), false, this.release, this.ended);
  }
  override OnRepetitionEnter(): void {
    this.OnEnter();
  }
  override OnUpdate(): void {
    if (this.moveSpeed > 0) this.CurFsm.ChangeState(Move);
    else if (clock.now() >= this.attackingUntil) this.CurFsm.ChangeState(Idle);
  }
  override OnLeave(): void {
    this.attackingUntil = 0;
  }

  /**
   * Emptied before the call, so that a shot that leads back here can't fire twice. An arrow
   * function keeps its unit when handed on as a callback.
   */
  private readonly release = (): void => {
    const { fire } = this;
    this.fire = undefined;
    fire?.();
  };
  /** Comes as the strike begins, from the clip that it replaces. */
  private readonly ended = (): void => {
    const unit = this.CurFsm.Owner;
    const strikeMs = (1000 * unit.getAnimationLength(SoliderAnimType.Attack)) / attackPace(unit);
    // A clip of 0.9 s at pace 1.5 holds for 600 ms; one of 0.2 s at pace 2 would last 100 ms and
    // gets 200. The minimum keeps a repeated notice from prolonging the stay.
    this.attackingUntil = Math.min(this.attackingUntil, clock.now() + Math.max(LINGER_MS, strikeMs));
  };
}

function attackPace(unit: SoliderModelComp): number {
  const { least, most, spedUp } = unit.animMode === AnimEnum.SEQUENCE ? SEQUENCE_PACE : SKELETON_PACE;
  if (BattleConst.BATTLE_SPEED > 1) return spedUp;
  // A clip of 1.2 s with atkHz 0.8 gives 1.5; with atkHz 2 it gives 0.6, raised to the lower
  // bound. A length of 0 counts as 1.
  return MathUtil.clamp((unit.getAnimationLength(SoliderAnimType.Attack) || 1) / unit.atkHz, least, most);
}

class DeadState extends AnimatorState {
  override OnEnter(): void {
    this.CurFsm.Owner.playAnimation(SoliderAnimType.Dead, 1, false);
  }
  override OnUpdate(): void {
    if (!this.isDead) this.CurFsm.ChangeState(Idle);
  }
}

/**
 * Builds new states at each call, since AttackState keeps one unit's callback and deadline.
 */
export const animatorStates = (): FsmState<SoliderModelComp, Fire>[] => [
  new IdleState(Idle),
  new MoveState(Move),
  new AttackState(Attack),
  new DeadState(Dead),
];
