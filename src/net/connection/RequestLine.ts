import { touches } from "../../engine/input/touches.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { MOST_REPEATS, SOON } from "./lookUp.ts";
import { PATIENCE as GATE_PATIENCE, hasLeft, type Loss, type OnError, RequestCallbacks } from "./RequestCallbacks.ts";

/** Seconds until the next may go when nothing is heard of one, for it has sent no request. */
const PATIENCE = GATE_PATIENCE / 1000 + SOON;

/**
 * Sends the request, and calls `done` at its answer or its error, which answers whether that is the first. `wasSent` is true when
 * no answer came to an earlier one: if it is an order, the server may have carried it out, and refuse it now. With `wasCut` that
 * one's connection is gone, so that its answer can't come any more.
 */
type Try = (done: () => boolean, wasSent: boolean, wasCut: boolean) => void;

interface Turn {
  readonly send: Try;
  /** It is never given up. */
  readonly isOrder: boolean;
  isOver: boolean;
  wasSent: boolean;
  wasCut: boolean;
  /** How often the server was silent. */
  silences: number;
}

export type Send<Answer> = (onOk: (answer: Answer) => void, onErr: () => void) => void;
export type Start<Answer> = (onOk: (answer: Answer) => void, onErr: (status: number) => void) => void;

/**
 * For a command that several callers need at once, or that must get through, as the report of a fight, which may end while
 * the connection is away. The gate would refuse it in silence; here callers take turns, and whose answer is lost with the
 * connection goes first when that is back.
 */
export class RequestLine {
  private readonly waiting: Turn[] = [];
  /** Whose turn it is: from his request's leaving until the next may go. */
  private current: Turn | undefined;
  /** How many starts have begun something. Those that were made before the last of them do so no more. */
  private begun = 0;

  constructor(private readonly mergedCmd: number) {}

  get isBusy(): boolean {
    return this.current !== undefined;
  }

  /**
   * One of the two is called, once: `onErr` after an error. A server that stays silent is asked some times more, as by `lookUp`.
   * Then the next takes its turn, and only a late answer is still heard.
   */
  lookUp<Answer>(send: Send<Answer>, onOk: (answer: Answer) => void, { onErr = () => {}, first = false } = {}): void {
    const ask: Try = (done) =>
      send(
        (answer) => done() && onOk(answer),
        () => done() && onErr(),
      );
    // The window that it opens has been tapped for, however late it comes.
    this.add(touches.carry(ask), { first });
  }

  /**
   * For an order that the server carries out once, as it pays a won fight. Whatever the connection does, one of the two is
   * called, once. `onDone` hears no answer when that was lost: the server refuses what it has carried out already. While the server
   * is silent, the order is repeated ever more slowly and without a busy sign.
   */
  order<Answer>(send: Send<Answer>, onDone: (answer?: Answer) => void, onRefused = (): void => {}): void {
    const ask: Try = (done, wasSent) =>
      send(
        (answer) => done() && onDone(answer),
        () => done() && (wasSent ? onDone() : onRefused()),
      );
    this.add(ask, { isOrder: true });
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
    if (this.isBusy) return this.hurry();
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
      if (isOver() || (isTried && !wasSent)) return void done();
      isTried = true;
      if (!wasSent) return send(begin, refuse);
      isDone((it) => {
        if (it) begin();
        else if (wasCut && !isOver()) send(begin, refuse);
        else done();
      });
    });
  }

  /** Who taps again for what hasn't come yet doesn't wait for the end of a pause. */
  hurry(): void {
    if (touches.isAnswering && this.current && this.waiting.includes(this.current)) this.next();
  }

  private add(send: Try, { first = false, isOrder = false } = {}): void {
    const turn = { send, isOrder, isOver: false, wasSent: false, wasCut: false, silences: 0 };
    this.waiting.splice(first ? 0 : this.waiting.length, 0, turn);
    if (this.isBusy) this.hurry();
    else this.next();
  }

  private next(): void {
    // Whoever waits has asked for a player who has left the game.
    if (GameManager.playerUid === 0n) this.waiting.length = 0;
    const turn = this.waiting.shift();
    this.current = turn;
    if (!turn) return;
    // Its answer came late.
    if (turn.isOver) return this.next();
    this.goOnAfter(PATIENCE);
    const { send, wasSent, wasCut, silences } = turn;
    const done = (): boolean => {
      const isFirst = !turn.isOver;
      turn.isOver = true;
      // A late answer doesn't end the turn of another.
      if (this.current === turn) this.goOnAfter(SOON);
      return isFirst;
    };
    const onLost = (loss: Loss): void => {
      if (!turn.isOver) this.repeat(turn, loss);
    };
    const isQuiet = silences > 0 && !touches.isAnswering;
    RequestCallbacks.watch(() => send(done, wasSent, wasCut), onLost, { isQuiet, isRepeat: wasSent });
  }

  /** Soon: the gate sees to it that a silent server isn't asked too often. */
  private repeat(turn: Turn, loss: Loss): void {
    turn.wasSent ||= hasLeft(loss);
    turn.wasCut ||= loss === "cut";
    if (loss === "silent") turn.silences++;
    if (turn.isOrder || turn.silences <= MOST_REPEATS) this.waiting.unshift(turn);
    this.goOnAfter(SOON);
  }

  private goOnAfter(seconds: number): void {
    VTimer.instance.SetCd(`ServiceReq${this.mergedCmd} line`, seconds, null, () => this.next());
  }
}
