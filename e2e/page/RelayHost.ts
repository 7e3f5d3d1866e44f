/*
 * Carries a page's HTTP calls and socket traffic to a server through a single exchange function.
 * What the client sends is queued in the outbox under an id; relay hands over the queue and passes
 * each thing told in return to the listener with that id. Nothing is therefore sent or answered
 * until relay is called.
 */
import type { HttpAnswer, HttpCall, HttpRequest, Socket, SocketEvents } from "../../src/platform/Host.ts";
import { RecordingHost } from "../../src/platform/RecordingHost.ts";
import type { Exchange, Sent, Told } from "./access.ts";

/** Milliseconds between two exchanges while nothing is under way, and how long after a message something may be. */
const QUIET_PACE = 100;
const LIVELY = 60;

/** A host whose server runs in the flow's process. Messages and time travel between two frames, never within one. */
export class RelayHost extends RecordingHost {
  /** Of the server's steady clock, at the last exchange. */
  serverTime = 0;
  private readonly listeners = new Map<number, (told: Told) => void>();
  private readonly outbox: Sent[] = [];
  private lastId = 0;
  private exchangedAt = 0;
  private spokeAt = 0;

  constructor(private readonly exchange: Exchange) {
    super();
  }

  /** After each frame. */
  async relay(now: number): Promise<void> {
    if (this.outbox.length > 0) this.spokeAt = now;
    // A message found at 1000 keeps each relay exchanging up to 1059. From 1060 on, a relay
    // returns early unless 100 milliseconds have passed since the last exchange.
    if (now - this.spokeAt >= LIVELY && now - this.exchangedAt < QUIET_PACE) return;
    this.exchangedAt = now;
    // The outbox is emptied before the wait, so what is sent meanwhile stays for the next
    // exchange.
    const answer = await this.exchange(now, this.outbox.splice(0));
    this.serverTime = answer.now;
    for (const told of answer.told) this.listeners.get(told.id)?.(told);
  }

  override request(request: HttpRequest, answer: HttpAnswer): HttpCall {
    const id = this.listen((told) => {
      if (told.kind === "load") answer.onLoad(told.status, told.body);
      else if (told.kind === "timeout") answer.onTimeout();
      else answer.onError();
    });
    this.outbox.push({ id, kind: "request", request });
    // Only forgets the listener: the request still goes out, and relay skips an answer whose id is
    // unknown.
    return { abort: () => void this.listeners.delete(id) };
  }

  override openSocket(address: string, events: SocketEvents): Socket {
    let state: Socket["state"] = "connecting";
    const id = this.listen((told) => {
      if (told.kind === "open" && state === "connecting") {
        state = "open";
        events.onOpen();
      } else if (told.kind === "close") {
        state = "closed";
        events.onClose(told.code, "");
      } else if (told.kind === "message" && state === "open") events.onMessage(told.data);
      else if (told.kind === "error") events.onError("the connection failed");
    });
    this.outbox.push({ id, kind: "open", address });
    return {
      get state() {
        return state;
      },
      // Copied, since the data leaves only with a later relay and the caller may reuse its buffer
      // until then.
      send: (data) => void this.outbox.push({ id, kind: "send", data: data.slice() }),
      close: (code) => {
        if (state !== "closed") state = "closing";
        this.outbox.push({ id, kind: "close", code });
      },
    };
  }

  private listen(listener: (told: Told) => void): number {
    this.listeners.set(++this.lastId, listener);
    return this.lastId;
  }
}
