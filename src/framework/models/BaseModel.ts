import { output } from "../../engine/base/console.ts";
import { answerHandlers } from "../../net/answerHandlers.ts";
import { Dictionary } from "../collections/Dictionary.ts";
import type { EventListener } from "../events/MessageManager.ts";
import { vemo } from "../vemo.ts";
import type { ModelManager } from "./ModelManager.ts";

interface Registration {
  event: string;
  listener: EventListener<string, unknown>;
  target: unknown;
}

/**
 * A feature's state. What it hears from the bus and from the server it registers in the two `Add…Listener` hooks, which run
 * at its making and again at every login; a logout takes everything back.
 */
export class BaseModel {
  private _netListerKeys: number[] | undefined;
  private _eventListerDic: Dictionary<string, Registration> | undefined;

  constructor(readonly registry: ModelManager) {}

  /** Whether the model has its listeners now. */
  get listening(): boolean {
    return this._eventListerDic !== undefined;
  }

  Setup(_arg: null): void {
    if (!this.listening) this.InitModel();
  }

  Dispose(): void {
    this.RemoveMessageListener();
    this.RemoveNetListener();
  }

  InitModel(): void {
    this._netListerKeys = [];
    this._eventListerDic = new Dictionary();
    this.AddMessageListener();
    this.AddNetListener();
  }

  AddMessageListener(): void {}
  AddNetListener(): void {}

  /** Despite its name it takes back the answer handlers, and the next one the bus listeners. */
  RemoveMessageListener(): void {
    for (const key of this._netListerKeys ?? []) answerHandlers.remove(key);
    this._netListerKeys = undefined;
  }

  RemoveNetListener(): void {
    for (const { event, listener, target } of this._eventListerDic?.elements ?? []) {
      this.UnRegisterMessageListener(event, listener, target);
    }
    this._eventListerDic = undefined;
  }

  RegisterMessageListener<E extends string, T = this>(event: E, listener: EventListener<E, T>, target?: T): void {
    const registered = this._eventListerDic!;
    if (registered.Has(event)) {
      output.error(`GameEvent重复监听,事件类型：${event}`);
      return;
    }
    const receiver = target ?? (this as unknown as T);
    registered.Set(event, { event, listener: listener as EventListener<string, unknown>, target: receiver });
    vemo.message.on(event, listener, receiver);
  }

  UnRegisterMessageListener<E extends string, T = this>(event: E, listener: EventListener<E, T>, target?: T): void {
    vemo.message.off(event, listener, target ?? (this as unknown as T));
  }
}
