/*
 * Drives a unit's animation through a small state machine that is stepped a few times a second
 * rather than every frame. Orders such as an attack, a death or a look that has finished loading
 * change the state directly, while `lateUpdate` lets the machine make its own changes. The machine
 * exists only between `startAnimatorFsm` and `shutdownAnimatorFsm`; outside that time parameters
 * read as 0 and shots leave without a clip.
 */
import { AnimEnum } from "../../config/openEnums.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { BattleOptimize } from "../manager/BattleOptimize.ts";
import { cosmeticRandom } from "../manager/chance.ts";
import type { SoliderData } from "../manager/records.ts";
import { isNeedOptimizeMonster } from "../rules/thinning.ts";
import { battleView } from "../view/battleView.ts";
import { type AnimatorFsm, animatorStates } from "./animatorStates.ts";
import { FsmHelper } from "./Fsm.ts";
import { SoliderAnimatorFsmParam, SoliderAnimatorFsmStateName } from "./ISolider.ts";
import type { Notice } from "./looks/Look.ts";
import { SoliderModelComp } from "./SoliderModelComp.ts";

const { Idle, Move, Attack, Dead } = SoliderAnimatorFsmStateName;
const DEATH_PUFF = { offset: { x: 0, y: 0 }, scale: 1.5, seconds: 1 };

/** Chooses the clip that the look plays. Requests take effect at once; the machine's own changes wait for its next step. */
export abstract class SoliderAnimatorFsm extends SoliderModelComp {
  private animator: AnimatorFsm | undefined = undefined;
  private sinceStep = 0;
  private stepSeconds = 0.2;

  override setup(record: SoliderData): void {
    super.setup(record);
    // Each unit has its own, so that a wave doesn't step in one frame.
    this.stepSeconds = cosmeticRandom.getRandomFloat(0.2, 0.3);
  }

  override lateUpdate(dt: number): void {
    this.sinceStep += dt;
    // What exceeds the interval is dropped. With 0.25 seconds and frames of 0.1 the machine steps
    // on every third frame, at 0.3.
    if (this.sinceStep < this.stepSeconds) return;
    this.sinceStep = 0;
    this.animator?.Update(dt);
  }

  override OnDead(): void {
    super.OnDead();
    if (this.animMode !== AnimEnum.SEQUENCE) {
      this.setAnimatorFsmParam(SoliderAnimatorFsmParam.Dead_Trigger, 1);
      // Entered directly, since a change left to the parameter would wait for the machine's next
      // step.
      this.animator?.ChangeState(Dead);
      return;
    }
    // Sequence frames don't enter the dead state. The machine ends here, and the puff is shown
    // only if the setting allows it.
    this.shutdownAnimatorFsm();
    if (!BattleOptimize.DYN_PERFOR_SEQ_SOLIDER_DEADANIM) return;
    battleView.hud?.addDie(this.node.worldPosition, DEATH_PUFF.offset, DEATH_PUFF.scale, DEATH_PUFF.seconds);
  }

  override dispose(): void {
    super.dispose();
    this.shutdownAnimatorFsm();
  }

  override loadAnim(path: string, onLoaded?: Notice): void {
    super.loadAnim(path, () => {
      // A unit that set off or fell while its look was on the way would else slide or stand there frozen.
      const state = this.animator?.CurrStateName;
      // Calling `OnEnter` repeats the state's entry on the new look without leaving the state.
      if (state === Move || state === Dead) this.animator?.GetState(state)?.OnEnter();
      this.trySetDefualtState(Idle);
      onLoaded?.();
    });
  }

  /** Only a unit that stands shows its attack. The shot leaves at once either way. */
  protected override OnReadyAtk(onFire: () => void): void {
    const stands = this.getAnimatorFsmParam(SoliderAnimatorFsmParam.MoveSpeed_Number) <= 0;
    // `onFire` goes along with the state, which then has to call it. Without a machine, on the
    // move or when thinned out, the unit fires here instead.
    if (this.animator && stands && !isNeedOptimizeMonster(this)) this.animator.ChangeState(Attack, onFire);
    else onFire();
  }

  GetCurAnimatorFsm(): AnimatorFsm | undefined {
    return this.animator;
  }

  startAnimatorFsm(): void {
    const machine: AnimatorFsm = FsmHelper.Create(this as SoliderModelComp, animatorStates());
    for (const key of Object.values(SoliderAnimatorFsmParam)) machine.SetParam(key, 0);
    // Must come before the default state, which is set on the installed machine.
    this.setAnimatorFsm(machine);
    this.trySetDefualtState(Idle);
  }

  shutdownAnimatorFsm(): void {
    this.animator?.ShutDown();
    this.animator = undefined;
  }

  setAnimatorFsm(machine: AnimatorFsm | undefined): void {
    if (!machine) return Logger.logBattleError("设置了无效的状态机");
    // Ends the old machine first, because the shutdown also clears the field.
    this.shutdownAnimatorFsm();
    this.animator = machine;
  }

  trySetDefualtState(name: SoliderAnimatorFsmStateName): void {
    const current = this.animator?.CurrStateName;
    // An empty name means that no state has been entered yet. A walk, an attack or a death isn't
    // interrupted, and without a machine nothing happens.
    if (current === "" || current === Idle) this.setAnimatorFsmState(name);
  }

  setAnimatorFsmState(name: SoliderAnimatorFsmStateName): void {
    if (this.animator) this.animator.ChangeState(name);
    else Logger.logBattleError("不存在状态机");
  }

  setAnimatorFsmParam(key: SoliderAnimatorFsmParam, value: number): void {
    this.animator?.SetParam(key, value);
  }
  getAnimatorFsmParam(key: SoliderAnimatorFsmParam): number {
    return this.animator?.GetParam(key) ?? 0;
  }
}
