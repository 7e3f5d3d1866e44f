import { output } from "../../engine/base/console.ts";
import type { GameEvent } from "./GameEvent.ts";

/**
 * The data that an event carries, by the event's text. Whoever owns an event declares its data here by merging; listeners
 * and raisers of that event are then checked against it. Events that nobody declared take whatever their listeners expect.
 */
export interface EventData {
  [GameEvent.LanguageChanged]: string;
  [GameEvent.GameNewDay]: null;
  [GameEvent.CaughtUp]: null;
  [GameEvent.GameNetChange]: { b: boolean; delay: number; text?: string };
  [GameEvent.GameBlockInput]: { b: boolean; delay: number; text?: string };
}

type Heard<E extends string> = E extends keyof EventData ? EventData[E] : never;
export type Raised<E extends string> = E extends keyof EventData ? EventData[E] : unknown;

/** `second` exists only for `dispatchEvent2`. */
export type EventListener<E extends string, T> = (this: T, event: string, data: Heard<E>, second: never) => void;

export interface ListenerRecord {
  readonly event: string;
  readonly listener: (event: string, data: never, second: never) => void;
  readonly object: unknown;
  /** It has been taken back, and no dispatch that is under way reaches it any more. */
  isSilent?: boolean;
}

/**
 * The bus through which the client's modules talk: an event reaches all its listeners at once, in the order in which they
 * registered. The bus owns no target, so every owner takes its registrations back.
 */
export class MessageManager {
  static readonly Instance = new MessageManager();

  /** The lists are replaced, never changed, so a dispatch finishes over the list that it began with. */
  readonly events = new Map<string, readonly ListenerRecord[]>();

  on<E extends string, T>(event: E, listener: EventListener<E, T>, target?: T): void {
    this.add(event, listener, target);
  }

  /** Registers for one delivery. Only that delivery takes it back: `off` doesn't find the listener. */
  once<E extends string, T>(event: E, listener: EventListener<E, T>, target?: T): void {
    const heardOnce: EventListener<E, unknown> = (name, data) => {
      this.off(event, heardOnce, target);
      listener.call(target as T, name, data, undefined as never);
    };
    this.on(event, heardOnce, target);
  }

  /**
   * Registers until the answered function is called. From then on the listener is silent, also in a dispatch that is under way: for what
   * another listener may close or replace.
   */
  listen<E extends string, T>(event: E, listener: EventListener<E, T>, target?: T): () => void {
    const record = this.add(event, listener, target);
    return () => {
      if (!record || record.isSilent) return;
      record.isSilent = true;
      this.remove(record);
    };
  }

  off<E extends string, T>(event: E, listener: EventListener<E, T>, target?: T): void {
    const records = this.events.get(event);
    if (!records) {
      output.info(`名为【${event}】的事件不存在`);
      return;
    }
    const record = records.find((one) => one.listener === listener && one.object === target);
    if (record) this.remove(record);
  }

  dispatchEvent<E extends string>(event: E, data: Raised<E> | null = null): void {
    const records = this.events.get(event);
    if (!records) return;
    for (const record of records)
      if (!record.isSilent) record.listener.call(record.object, event, data as never, undefined as never);
  }

  /** For the one event that tells two values instead of a record. */
  dispatchEvent2(event: string, first: unknown, second: unknown): void {
    const records = this.events.get(event);
    if (!records) return;
    for (const record of records)
      if (!record.isSilent) record.listener.call(record.object, event, first as never, second as never);
  }

  private add<E extends string, T>(event: E, listener: EventListener<E, T>, object?: T): ListenerRecord | undefined {
    if (!event || !listener) {
      output.warn(`注册【${event}】事件的侦听器函数为空`);
      return;
    }
    const records = this.events.get(event) ?? [];
    for (const record of records)
      if (record.listener === listener && record.object === object) output.warn(`名为【${event}】的事件重复注册侦听器`);
    const record: ListenerRecord = { event, listener, object };
    this.events.set(event, [...records, record]);
    return record;
  }

  private remove(record: ListenerRecord): void {
    const { event } = record;
    const left = (this.events.get(event) ?? []).filter((other) => other !== record);
    if (left.length > 0) this.events.set(event, left);
    else this.events.delete(event);
  }
}
