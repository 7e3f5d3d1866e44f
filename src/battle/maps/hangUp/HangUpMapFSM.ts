/*
 * Keeps the idle battle in one state at a time and decides which state may follow which. A request
 * goes through `ExcuteTransition`, which checks the table, leaves the old state and enters the new
 * one. `Update` drives the current state object and, once that has ended itself, requests the
 * successor named in the table. The state objects are made at their first use and kept until
 * `Dispose`.
 */
import { vemo } from "../../../framework/vemo.ts";
import { HangUpState } from "../../manager/battleKinds.ts";
import { HangUpEventState } from "../../world/mapKinds.ts";
import { HUBattleEvent, HUCreateRoleEvent } from "./fightStates.ts";
import type { HangUpEventBase } from "./HangUpEventBase.ts";
import type { HangUpMap } from "./HangUpMap.ts";
import {
  type Appearance,
  HUAppearEvent,
  HUFailEvent,
  HUForceBossEvent,
  HUMoveEvent,
  HUResetEvent,
  HUSuccessEvent,
} from "./travelStates.ts";

const { CreateRole, Battle, Success, Fail, Move, Reset, ForceToBoss, Appear, ForeSuccess, ForceFail, NONE } =
  HangUpState;

interface Transition {
  /** The states from which it may be entered. */
  readonly byInto: readonly HangUpState[];
  /** What follows when the state has ended by itself. */
  readonly finishAutoInto?: HangUpState;
  readonly Event?: new (map: HangUpMap) => HangUpEventBase;
}

const UNFORCED = [CreateRole, Battle, Success, Fail, Reset];

/**
 * An automatic successor is requested like any other and needs its predecessor in `byInto`: `Fail`
 * leads to `Reset` because `Reset` lists `Fail`. `Success` names no successor, so `Move` or
 * `Reset` has to be requested.
 */
const stateTransition: Partial<Record<HangUpState, Transition>> = {
  [CreateRole]: { Event: HUCreateRoleEvent, byInto: [NONE, Reset, Move, ForceToBoss] },
  [Battle]: { Event: HUBattleEvent, byInto: [CreateRole, Appear] },
  [Success]: { Event: HUSuccessEvent, byInto: [Battle] },
  [Fail]: { Event: HUFailEvent, byInto: [Battle], finishAutoInto: Reset },
  [Move]: { Event: HUMoveEvent, byInto: [Success], finishAutoInto: CreateRole },
  [Reset]: { Event: HUResetEvent, byInto: [Success, Fail], finishAutoInto: CreateRole },
  [ForceToBoss]: { Event: HUForceBossEvent, byInto: [...UNFORCED, Move], finishAutoInto: CreateRole },
  [Appear]: { Event: HUAppearEvent, byInto: [CreateRole] },
  [ForeSuccess]: { byInto: UNFORCED, finishAutoInto: Reset },
  [ForceFail]: { byInto: UNFORCED, finishAutoInto: Reset },
};

/** The round of the idle battle. A requested state begins at once, also inside another's entry; an automatic one a frame later. */
export class HangUpMapFSM {
  private curState = NONE;
  /**
   * Filled on demand, because the map creates this machine before its own walks and progress
   * exist.
   */
  private readonly stateEvents = new Map<HangUpState, HangUpEventBase>();

  constructor(private readonly map: HangUpMap) {}

  get CurState(): HangUpState {
    return this.curState;
  }

  IsTargetState(state: HangUpState): boolean {
    return this.curState === state;
  }

  GetEventInstance(state: HangUpState): HangUpEventBase | undefined {
    const Event = stateTransition[state]?.Event;
    if (Event && !this.stateEvents.has(state)) this.stateEvents.set(state, new Event(this.map));
    return this.stateEvents.get(state);
  }

  CanExcute(target: HangUpState): boolean {
    // Asking for the state that already lasts is refused without a log entry.
    if (target === this.curState) return false;
    const allowed = stateTransition[target]?.byInto.includes(this.curState);
    if (allowed === undefined) vemo.log.logBattleError(`未注册状态转换条件-->${target}`);
    else if (!allowed) vemo.log.logBattleError(`状态由-->${this.curState}-->${target}失败`);
    return allowed ?? false;
  }

  ExcuteTransition(target: HangUpState, data?: Appearance): void {
    vemo.log.logBattle(`state->begainTo-->${target}`);
    if (!this.CanExcute(target)) return;
    // The old state must leave while `curState` still names it, since `exit` looks it up there.
    this.exit();
    this.curState = target;
    const event = this.GetEventInstance(target);
    if (!event) return vemo.log.logBattleError(`HangUpState内无映射状态逻辑执行,注意检查-->${target}`);
    vemo.log.logBattle(`state-->FinishTo-->${target}`);
    event.Init(data);
    // The entry may request a further state, so `curState` can differ from `target` when this
    // returns.
    event.OnEnter();
  }

  Update(dt: number): void {
    const event = this.stateEvents.get(this.curState);
    if (event?.isEntered) return event.OnUpdate(dt);
    // `Exit` is found here only if the state called its own `OnExit`; one left through a
    // transition has been reset already.
    if (event?.state !== HangUpEventState.Exit) return;
    event.ResetState();
    const next = stateTransition[this.curState]?.finishAutoInto;
    if (next === undefined) return;
    vemo.log.logBattle(`自动转状态${this.curState} --> ${next}`);
    this.ExcuteTransition(next);
  }

  /** It is as new afterwards. */
  Dispose(): void {
    // Before the objects are dropped, so that the current state still undoes what it started.
    this.exit();
    for (const event of this.stateEvents.values()) event.Dispose();
    this.stateEvents.clear();
    this.curState = NONE;
  }

  private exit(): void {
    const event = this.stateEvents.get(this.curState);
    // `Update` resets an ended state before it requests the successor, which spares it a second
    // `OnExit`. A request that comes before that `Update` does call `OnExit` again, so overrides
    // have to bear being called twice.
    if (!event || event.state === HangUpEventState.NoInited) return;
    event.OnExit();
    event.ResetState();
  }
}
