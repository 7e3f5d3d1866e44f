import { GameManager } from "../../framework/start/GameManager.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { NetNode } from "./NetNode.ts";
import { PATIENCE as GATE_PATIENCE, type OnError, RequestCallbacks } from "./RequestCallbacks.ts";

/** Seconds: a little more than the gate's pause. */
const PAUSE = 0.25;
/** Seconds that an answer which never comes holds the others up. The gate refuses them until it has given that one up. */
const PATIENCE = GATE_PATIENCE / 1000 + PAUSE;

/**
 * Sends the request, and calls `done` at its answer or its error. `wasSent` is true when no answer came to an earlier one: if it
 * is an order, the server may have carried it out, and refuse it now. With `wasCut` that one's connection is gone, so that its
 * answer can't come any more.
 */
type Send = (done: () => void, wasSent: boolean, wasCut: boolean) => void;

interface Waiting {
  readonly send: Send;
  readonly wasSent: boolean;
  readonly wasCut: boolean;
}

export type Order<Answer> = (onOk: (answer: Answer) => void, onErr: () => void) => void;
export type Start<Answer> = (onOk: (answer: Answer) => void, onErr: (status: number) => void) => void;

/**
 * For a command that several callers need at once, or that must get through, as the report of a fight, which may end while
 * the connection is away. The gate would refuse it in silence; here callers take turns, and whose answer is lost with the
 * connection goes first when that is back.
 */
export class RequestLine {
  private readonly waiting: Waiting[] = [];
  /** Whose turn it is: from his request's leaving until the next may go. */
  private current: Waiting | undefined;
  /** How many starts have begun something. Those that were made before the last of them do so no more. */
  private begun = 0;

  constructor(private readonly mergedCmd: number) {}

  get isBusy(): boolean {
    return this.current !== undefined;
  }

  add(send: Send, { first = false } = {}): void {
    this.waiting.splice(first ? 0 : this.waiting.length, 0, { send, wasSent: false, wasCut: false });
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
   * For an order that spends a try, as the start of a fight, and that the server would carry out once more. So when no answer
   * comes, `isDone` asks what has become of it, and it is sent again only if it was lost with the connection: a slow server may
   * still carry it out. `onDone` hears no answer when that was lost. Further taps change nothing meanwhile, and of several starts
   * one begins something: the first that is answered.
   */
  start<Answer>(
    send: Start<Answer>,
    isDone: (tell: (isDone: boolean) => void) => void,
    onDone: (answer?: Answer) => void,
    onErr?: OnError,
  ): void {
    if (this.isBusy) return;
    const { begun } = this;
    let isTried = false;
    let isRefused = false;
    const isOver = (): boolean => isRefused || this.begun !== begun;
    this.add((done, wasSent, wasCut) => {
      const begin = (answer?: Answer): void => {
        done();
        if (isOver()) return;
        this.begun++;
        onDone(answer);
      };
      const refuse = (status: number): void => {
        done();
        if (isOver()) return;
        isRefused = true;
        onErr?.(status);
      };
      // What the gate has refused costs nothing, and begins no fight later on: the player taps again.
      if (isOver() || (isTried && !wasSent)) return done();
      isTried = true;
      if (!wasSent) return send(begin, refuse);
      isDone((it) => {
        if (it) begin();
        else if (wasCut && !isOver()) send(begin, refuse);
        else done();
      });
    });
  }

  private next(): void {
    // Whoever waits has asked for a player who has left the game.
    if (GameManager.playerUid === 0n) this.waiting.length = 0;
    const next = this.waiting.shift();
    this.current = next;
    if (!next) return;
    const { send, wasSent, wasCut } = next;
    this.goOnAfter(PATIENCE);
    let isAnswered = false;
    const done = (): void => {
      isAnswered = true;
      // A late answer doesn't end the turn of another.
      if (this.current === next) this.goOnAfter(PAUSE);
    };
    const onLost = (hasLeft: boolean): void => {
      if (isAnswered) return;
      const isCut = hasLeft && !NetNode.IS_LOGIN;
      this.waiting.unshift({ send, wasSent: wasSent || hasLeft, wasCut: wasCut || isCut });
      this.goOnAfter(PAUSE);
    };
    RequestCallbacks.watch(() => send(done, wasSent, wasCut), onLost, { isRepeat: wasSent });
  }

  private goOnAfter(seconds: number): void {
    VTimer.instance.SetCd(`ServiceReq${this.mergedCmd} line`, seconds, null, () => this.next());
  }
}
