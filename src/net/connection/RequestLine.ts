import { GameManager } from "../../framework/start/GameManager.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { type OnError, RequestCallbacks } from "./RequestCallbacks.ts";

/** Seconds: a little more than the gate's pause, and how long an answer that never comes holds the others up. */
const PAUSE = 0.25;
const PATIENCE = 5;

/**
 * Sends the request, and calls `done` at its answer or its error. `wasSent` is true when an earlier answer was lost with the
 * connection: if it is an order, the server may have carried it out, and refuse it now.
 */
type Send = (done: () => void, wasSent: boolean) => void;

export type Order<Answer> = (onOk: (answer: Answer) => void, onErr: () => void) => void;
export type Start<Answer> = (onOk: (answer: Answer) => void, onErr: (status: number) => void) => void;

/**
 * For a command that several callers need at once, or that must get through, as the report of a fight, which may end while
 * the connection is away. The gate would refuse it in silence; here callers take turns, and whose answer is lost with the
 * connection goes first when that is back.
 */
export class RequestLine {
  private readonly waiting: { readonly send: Send; readonly wasSent: boolean }[] = [];
  /** From a request's leaving until the next may go. */
  isBusy = false;

  constructor(private readonly mergedCmd: number) {}

  add(send: Send, { first = false } = {}): void {
    this.waiting.splice(first ? 0 : this.waiting.length, 0, { send, wasSent: false });
    if (!this.isBusy) this.next();
  }

  /**
   * For an order that the server carries out once, as it pays a won fight. Whatever the connection does, one of the two is
   * called, once. `onDone` hears no answer when that was lost: the server refuses what it has carried out already.
   */
  order<Answer>(send: Order<Answer>, onDone: (answer?: Answer) => void, onRefused = (): void => {}): void {
    let isOver = false;
    this.add((done, wasSent) => {
      const end = (tell: () => void): void => {
        done();
        if (isOver) return;
        isOver = true;
        tell();
      };
      if (isOver) done();
      else
        send(
          (answer) => end(() => onDone(answer)),
          () => end(wasSent ? onDone : onRefused),
        );
    });
  }

  /**
   * For an order that spends a try, as the start of a fight, and that the server would carry out once more. So when its answer
   * was lost, `isDone` asks what has become of it, and it is sent again only if it had not arrived. `onDone` hears no answer
   * when that was lost. Further taps change nothing meanwhile.
   */
  start<Answer>(
    send: Start<Answer>,
    isDone: (tell: (isDone: boolean) => void) => void,
    onDone: (answer?: Answer) => void,
    onErr?: OnError,
  ): void {
    if (this.isBusy) return;
    let isRepeated = false;
    this.add((done, wasSent) => {
      // What the gate has refused costs nothing, and begins no fight later on: the player taps again.
      if (isRepeated && !wasSent) return done();
      isRepeated = true;
      const end = (answer?: Answer): void => {
        done();
        onDone(answer);
      };
      const onRefused = (status: number): void => {
        done();
        onErr?.(status);
      };
      if (wasSent) isDone((it) => (it ? end() : send(end, onRefused)));
      else send(end, onRefused);
    });
  }

  private next(): void {
    // Whoever waits has asked for a player who has left the game.
    if (GameManager.playerUid === 0n) this.waiting.length = 0;
    const next = this.waiting.shift();
    this.isBusy = next !== undefined;
    if (!next) return;
    const { send, wasSent } = next;
    this.goOnAfter(PATIENCE);
    let isAnswered = false;
    const done = (): void => {
      isAnswered = true;
      this.goOnAfter(PAUSE);
    };
    const onLost = (hasLeft: boolean): void => {
      if (isAnswered) return;
      this.waiting.unshift({ send, wasSent: wasSent || hasLeft });
      this.goOnAfter(PAUSE);
    };
    RequestCallbacks.watch(() => send(done, wasSent), onLost, { isRepeat: wasSent });
  }

  private goOnAfter(seconds: number): void {
    VTimer.instance.SetCd(`ServiceReq${this.mergedCmd} line`, seconds, null, () => this.next());
  }
}
