import { type EventListener, type ListenerRecord, MessageManager, type Raised } from "./MessageManager.ts";

/** The registrations of one owner, so that it can take them all back at once and leave everybody else's alone. */
export class MessageEventData {
  private readonly events = new Map<string, ListenerRecord[]>();

  on<E extends string, T>(event: E, listener: EventListener<E, T>, target?: T): void {
    const records = this.events.get(event) ?? [];
    records.push({ event, listener, object: target });
    this.events.set(event, records);
    MessageManager.Instance.on(event, listener, target);
  }

  off(event: string): void {
    const records = this.events.get(event);
    if (!records) return;
    this.events.delete(event);
    for (const { listener, object } of records) MessageManager.Instance.off(event, listener, object);
  }

  /** Everybody hears it, not only this group. */
  dispatchEvent<E extends string>(event: E, data?: Raised<E> | null): void {
    MessageManager.Instance.dispatchEvent(event, data);
  }

  clear(): void {
    for (const event of [...this.events.keys()]) this.off(event);
  }
}

/** A base for what hears events only now and then: it holds a group from the first use until `destroy`. */
export class EventDispatcher {
  private group?: MessageEventData;

  on<E extends string, T>(event: E, listener: EventListener<E, T>, target?: T): void {
    this.group ??= new MessageEventData();
    this.group.on(event, listener, target);
  }

  off(event: string): void {
    this.group?.off(event);
  }

  dispatchEvent<E extends string>(event: E, data?: Raised<E> | null): void {
    this.group ??= new MessageEventData();
    this.group.dispatchEvent(event, data);
  }

  destroy(): void {
    this.group?.clear();
    this.group = undefined;
  }
}
