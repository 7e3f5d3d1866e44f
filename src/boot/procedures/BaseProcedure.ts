import { output } from "../../engine/base/console.ts";
import { MessageEventData } from "../../framework/events/EventDispatcher.ts";
import { Sleep } from "../../framework/nodes/ExtraHelper.ts";
import { say } from "../../framework/text/say.ts";
import { vemo } from "../../framework/vemo.ts";
import type { Openable } from "../gameParts.ts";
import { LoginRun } from "./LoginRun.ts";
import { type IProcedure, ProcedureManager } from "./ProcedureManager.ts";

/**
 * The base of all procedures. What a procedure waits for goes through `wait` or `ifCurrent`: an answer that comes once it has been
 * left does nothing, and whatever is thrown ends on the error road.
 */
export abstract class BaseProcedure<P = void> extends MessageEventData implements IProcedure<P> {
  /** Where failures lead. The error procedure puts itself here, since it extends this class. */
  static errorRoad: (news?: string) => IProcedure;

  abstract readonly p_name: string;
  /** Stands between "Start" or "End" and the name in the log. */
  protected readonly dash: "-" | " " = "-";
  vaild = false;

  enter(param: P): void {
    vemo.log.trace(`Start${this.dash}${this.p_name}`);
    this.ifCurrent(() => this.play(param))();
  }

  /** The procedure's steps. It changes to its successor itself; one that doesn't stays. */
  protected abstract play(param: P): void | Promise<void>;

  exit(): void {
    vemo.log.trace(`End${this.dash}${this.p_name}`);
    this.clear();
  }

  update(): void {}

  protected change<N = void>(next: IProcedure<N>, ...param: N extends void ? [] : [param: N]): void {
    if (this.vaild) ProcedureManager.instance.change(next, ...param);
  }

  /** Tells the player what went wrong, and starts over. */
  protected fail(text?: string): void {
    if (!this.vaild) return;
    if (text) vemo.gui.toast(text);
    this.change(BaseProcedure.errorRoad());
  }

  /** The same where the next try would end like this one: without a tap that led here, it waits for one. */
  protected giveUp(text?: string): void {
    if (LoginRun.current.isWanted) this.fail(text);
    else this.change(BaseProcedure.errorRoad(text ?? say("登录失败")));
  }

  /** Waits for an answer, and never comes back from it once the procedure has been left. */
  protected wait<T>(answer: T | Promise<T>): Promise<T> {
    return new Promise((resolve, reject) => {
      Promise.resolve(answer).then(
        (value) => this.vaild && resolve(value),
        (reason) => this.vaild && reject(reason),
      );
    });
  }

  /** A window that can't be had is a failure like any other. */
  protected open<C>(window: Openable<C>): Promise<C> {
    const opened = new Promise<C>((resolve, reject) => {
      window.Open(resolve, () => reject(new Error(`${window.PATH} doesn't open`)));
    });
    return this.wait(opened);
  }

  protected pause(milliseconds: number): Promise<void> {
    return this.wait(Sleep(milliseconds));
  }

  /** The same for an answer that must be taken at the moment at which it comes. */
  protected ifCurrent<V extends unknown[]>(take: (...values: V) => void | Promise<void>): (...values: V) => void {
    return (...values) => {
      if (!this.vaild) return;
      try {
        take(...values)?.catch((reason) => this.broke(reason));
      } catch (reason) {
        this.broke(reason);
      }
    };
  }

  private broke(reason: unknown): void {
    if (!this.vaild) return;
    output.error(`${this.p_name}:`, reason);
    this.fail();
  }
}
