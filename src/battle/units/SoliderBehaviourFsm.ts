/*
 * Gives a unit a movement state machine beside the one for its animation. Setup creates it in the
 * state None, `setBehaviourFsmState` hands it an order, and `update` passes it the time until
 * death, disposal or a new order ends the walk.
 */
import { Logger } from "../../framework/log/Logger.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import type { SoliderData } from "../manager/records.ts";
import { FsmHelper } from "./Fsm.ts";
import {
  type MoveLeg,
  type Movement,
  type MoveTarget,
  SoliderAnimatorFsmParam,
  SoliderBehaviourFsmStateName,
} from "./ISolider.ts";
import { type BehaviourFsm, movementStates } from "./movementStates.ts";
import { SoliderAnimatorFsm } from "./SoliderAnimatorFsm.ts";

const { None, UpdateMoveTo, TweenMoveTo } = SoliderBehaviourFsmStateName;

/** Moves the unit where a map or a plot sends it. */
export abstract class SoliderBehaviourFsm extends SoliderAnimatorFsm {
  CurBehaviourFsm: BehaviourFsm | undefined = undefined;

  override setup(record: SoliderData): void {
    super.setup(record);
    this.startBehaviourFsm();
    this.setBehaviourFsmState(None);
  }

  override update(dt: number): void {
    super.update(dt);
    // A paused unit keeps its state and order but gets no time, and zero speed lets its legs rest.
    if (this.isPause) this.setAnimatorFsmParam(SoliderAnimatorFsmParam.MoveSpeed_Number, 0);
    else if (BattleConst.DISABLE_FSM_FRAME_DIV2_UPDATE || !this.sitsOutFrame()) this.CurBehaviourFsm?.Update(dt);
  }

  /** A debug switch lets half of the walking units step in each frame. */
  private sitsOutFrame(): boolean {
    // Unit 7 steps in odd frames and sits out even ones; other states than UpdateMoveTo run in
    // every frame.
    return this.CurBehaviourFsm?.CurrStateName === UpdateMoveTo && GameManager.frameNum % 2 !== this.uidInt % 2;
  }

  override OnDead(): void {
    super.OnDead();
    this.CurBehaviourFsm?.ChangeState(None);
  }

  override dispose(): void {
    super.dispose();
    this.shutdownBehaviourFsm();
  }

  /**
   * Stopped legs can't go on, so their state is left as well. UpdateMoveTo stays, which is why a
   * unit walks back after a knock-up.
   */
  protected override stopTweens(): void {
    super.stopTweens();
    if (this.CurBehaviourFsm?.CurrStateName === TweenMoveTo) this.setBehaviourFsmState(None);
  }

  startBehaviourFsm(): void {
    this.setBehaviourFsm(FsmHelper.Create(this as SoliderAnimatorFsm, movementStates()));
  }

  shutdownBehaviourFsm(): void {
    this.CurBehaviourFsm?.ShutDown();
    this.CurBehaviourFsm = undefined;
  }

  setBehaviourFsm(machine: BehaviourFsm | undefined): void {
    // The present machine stays in use when none is given.
    if (!machine) return Logger.logBattleError("设置了无效的行为状态机");
    this.shutdownBehaviourFsm();
    this.CurBehaviourFsm = machine;
  }

  /**
   * The overloads tie each state to its data, which the implementation alone can't check.
   */
  setBehaviourFsmState(name: SoliderBehaviourFsmStateName.None): void;
  setBehaviourFsmState(name: SoliderBehaviourFsmStateName.UpdateMoveTo, target: MoveTarget): void;
  setBehaviourFsmState(name: SoliderBehaviourFsmStateName.TweenMoveTo, legs: readonly MoveLeg[]): void;
  setBehaviourFsmState(name: SoliderBehaviourFsmStateName, data?: Movement): void {
    if (this.CurBehaviourFsm) this.CurBehaviourFsm.ChangeState(name, data);
    else Logger.logBattleError("不存在状态机");
  }

  setBehaviourFsmParam(key: string, value: number): void {
    this.CurBehaviourFsm?.SetParam(key, value);
  }
  /**
   * Without a machine this gives 0, just like a parameter that is 0.
   */
  getBehaviourFsmParam(key: string): number {
    return this.CurBehaviourFsm?.GetParam(key) ?? 0;
  }
}
