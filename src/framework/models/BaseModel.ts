import { output } from "../../engine/base/console.ts";
import type { CommandId } from "../../net/commands/names.ts";
import { ProtoPushService, ProtoService } from "../../net/commands/ProtoService.ts";
import { CmdHelper } from "../../net/connection/CmdHelper.ts";
import { GameNetManager } from "../../net/connection/GameNetManager.ts";
import { lookUp } from "../../net/connection/lookUp.ts";
import { NetEvent } from "../../net/connection/NetEvent.ts";
import { NetNode } from "../../net/connection/NetNode.ts";
import { ServerService } from "../../net/connection/ServerService.ts";
import { Dictionary } from "../collections/Dictionary.ts";
import { GameEvent } from "../events/GameEvent.ts";
import type { EventListener } from "../events/MessageManager.ts";
import { GameManager } from "../start/GameManager.ts";
import { VTimer } from "../timers/VTimer.ts";
import { vemo } from "../vemo.ts";
import type { ModelManager } from "./ModelManager.ts";

/** Seconds. */
const CATCH_UP_PAUSE = 0.5;

interface Registration {
  event: string;
  listener: EventListener<string, unknown>;
  target: unknown;
}

/**
 * A feature's state. What it hears from the bus and from the server it registers in the two `Add…Listener` hooks, which run
 * at its making and again at every login; a logout takes everything back, and gives every field its first value again.
 */
export class BaseModel {
  /** True for a model whose data belongs to no role, and so stays at a logout. */
  static readonly outlastsRoles: boolean = false;
  private static renewed: BaseModel | undefined;

  private _netListerKeys: number[] | undefined;
  private _eventListerDic: Dictionary<string, Registration> | undefined;

  constructor(readonly registry: ModelManager) {
    const renewed = BaseModel.renewed;
    BaseModel.renewed = undefined;
    // biome-ignore lint/correctness/noConstructorReturn: see `renew`.
    if (renewed) return Object.assign(renewed, { registry });
  }

  /**
   * Makes a model as new, while it stays the object that others hold. Its class is constructed once more, and the
   * constructor above hands the old object to the subclass: so its fields' first values, and the `this` of the functions and
   * helpers among them, land on that object and not on a copy.
   */
  static renew(model: BaseModel): void {
    // Whatever the model's own `Dispose` has left.
    model.RemoveMessageListener();
    model.RemoveNetListener();
    const { registry } = model;
    const Model = model.constructor as typeof BaseModel;
    if (Model.outlastsRoles) return;
    for (const field of Object.keys(model)) Reflect.deleteProperty(model, field);
    BaseModel.renewed = model;
    new Model(registry);
  }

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
    const node = GameNetManager.instance.gameNet;
    for (const id of this._netListerKeys ?? []) node?.removeResponeHandlerByKey(String(id));
    this._netListerKeys = undefined;
  }

  RemoveNetListener(): void {
    for (const { event, listener, target } of this._eventListerDic?.elements ?? []) {
      this.UnRegisterMessageListener(event, listener, target);
    }
    this._eventListerDic = undefined;
  }

  RegisterMessageListener<E extends string, T = this>(event: E, listener: EventListener<E, T>, target?: T): void {
    if (this._eventListerDic!.Has(event)) {
      output.error(`GameEvent重复监听,事件类型：${event}`);
      return;
    }
    this.listen(event, event, listener, target ?? (this as unknown as T));
  }

  UnRegisterMessageListener<E extends string, T = this>(event: E, listener: EventListener<E, T>, target?: T): void {
    vemo.message.off(event, listener, target ?? (this as unknown as T));
  }

  /**
   * What the client knows is outdated after a lost connection, which takes answers and pushes along, and on a new day, which
   * brings few of them. Once the player is verified, `ask` fetches what has changed, without a busy sign. It runs again when one of
   * its requests gets no answer, as `lookUp` says, so it sends each command once at most. With `daily: false` a new day changes
   * nothing.
   */
  protected catchUpBy(ask: () => void, { daily = true } = {}): void {
    const askSoon = (): void => this.askSoon("CatchUp", ask);
    // Beside what the model does at these events anyway.
    const { GameServerReconnected } = NetEvent;
    for (const event of daily ? [GameServerReconnected, GameEvent.GameNewDay] : [GameServerReconnected])
      this.listen(`catch up: ${event}`, event, askSoon, this);
  }

  /** Asks for what something else has changed: without a busy sign, and again as `catchUpBy` does. */
  protected askSoon(name: string, ask: () => void, pause = CATCH_UP_PAUSE): void {
    const later = (again: () => void, seconds: number): void => {
      // A break may have cost the login: then all will be asked anew.
      if (GameManager.playerUid === 0n) return;
      const go = (): void => (NetNode.IS_LOGIN ? again() : later(again, CATCH_UP_PAUSE));
      VTimer.instance.SetCd(this.constructor.name + name, seconds, null, go);
    };
    later(() => lookUp(ask, later, { isQuiet: true }), pause);
  }

  /** Whether it does so by itself. The others are given their share of the player's information. */
  get catchesUp(): boolean {
    return this._eventListerDic?.Has(`catch up: ${NetEvent.GameServerReconnected}`) ?? false;
  }

  private listen<E extends string, T>(key: string, event: E, listener: EventListener<E, T>, target: T): void {
    this._eventListerDic!.Set(key, { event, listener: listener as EventListener<string, unknown>, target });
    vemo.message.on(event, listener, target);
  }

  /**
   * Hears the answers or pushes of a command, in place of whoever heard them before. Without `onOk` they go to the caller
   * who waits for them; with it, callers wait in vain.
   */
  RegisterNetListener<Answer>(
    mergedCmd: CommandId<Answer>,
    onOk?: (this: this, answer: Answer) => void,
    onErr?: (this: this, status: number) => void,
  ): void {
    if (!mergedCmd) {
      output.error("协议有误", new Error().stack);
      return;
    }
    const place = `${CmdHelper.getCmd(mergedCmd)}-${CmdHelper.getSubCmd(mergedCmd)}`;
    const registered = this._netListerKeys!;
    if (registered.includes(mergedCmd)) {
      output.error(`协议重复监听,协议号：${mergedCmd}  [${place}]`);
      return;
    }
    registered.push(mergedCmd);
    const name = place.replace("-", "_");
    const readers = [readerOf(ProtoService, `S2C_${name}`), readerOf(ProtoPushService, `S2CPush_${name}`)].filter(
      (reader) => reader !== undefined,
    );
    GameNetManager.instance.tryCreate().setResponeHandler(String(mergedCmd), (msgId, data) => {
      if (readers.length === 0) output.error(`协议未找到处理函数,协议号：${mergedCmd}  [${place}]`);
      const toCaller = (answer: unknown): void => void ServerService.tryInvokeCallback(mergedCmd, msgId, answer);
      for (const read of readers) {
        if (onOk)
          read(
            data,
            (answer) => onOk.call(this, answer as Answer),
            (status) => onErr?.call(this, status),
          );
        else read(data, toCaller, toCaller);
      }
    });
  }
}

type Reader = (data: Uint8Array | number, onOk: (answer: unknown) => void, onErr: (status: number) => void) => void;

const readerOf = (family: object, name: string): Reader | undefined => (family as Record<string, Reader>)[name];
