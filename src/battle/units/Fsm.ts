import { Logger } from "../../framework/log/Logger.ts";

/** `Param` is what a request for a state of this machine may bring along. */
export abstract class FsmState<Owner, Param> {
  /** Set by the machine that takes the state. */
  CurFsm!: Fsm<Owner, Param>;

  constructor(readonly stateName: string) {}

  OnSetParm(_param: Param | undefined): void {}
  OnEnter(): void {}
  /** The state was asked for while it was in force. */
  OnRepetitionEnter(): void {}
  OnUpdate(_dt: number): void {}
  OnLeave(): void {}
  Dispose(): void {}
}

/** A state machine with named states and numbers by which they steer. */
export class Fsm<Owner, Param> {
  CurrStateName = "";
  private current: FsmState<Owner, Param> | undefined = undefined;
  private readonly states = new Map<string, FsmState<Owner, Param>>();
  private readonly params = new Map<string, number>();

  constructor(
    readonly FsmId: number,
    readonly Owner: Owner,
    states: readonly FsmState<Owner, Param>[],
  ) {
    for (const state of states) {
      state.CurFsm = this;
      this.states.set(state.stateName, state);
    }
  }

  ChangeState(name: string, param?: Param): void {
    if (name === this.CurrStateName) {
      if (param !== undefined) this.current?.OnSetParm(param);
      this.current?.OnRepetitionEnter();
      return;
    }
    this.current?.OnLeave();
    this.CurrStateName = name;
    const state = this.states.get(name);
    this.current = state;
    if (!state) Logger.logBattleError2(name, "不存在状态");
    state?.OnSetParm(param);
    state?.OnEnter();
  }

  Update(dt: number): void {
    this.current?.OnUpdate(dt);
  }

  SetParam(key: string, value: number): void {
    this.params.set(key, value);
  }
  GetParam(key: string): number | undefined {
    return this.params.get(key);
  }
  GetState(name: string): FsmState<Owner, Param> | null {
    return this.states.get(name) ?? null;
  }

  /** For good. */
  ShutDown(): void {
    this.current?.OnLeave();
    for (const state of this.states.values()) state.Dispose();
    this.states.clear();
    this.current = undefined;
  }
}

export class FsmHelper {
  private static lastId = 0;

  static Create<Owner, Param>(owner: Owner, states: readonly FsmState<Owner, Param>[]): Fsm<Owner, Param> {
    return new Fsm(++FsmHelper.lastId, owner, states);
  }
}
