import { type ClockTimer, clock } from "../../engine/base/clock.ts";
import { touches } from "../../engine/input/touches.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { MessageManager } from "../../framework/events/MessageManager.ts";

/** Milliseconds. A server that lives answers sooner. */
export const PATIENCE = 10_000;
/** Seconds for which a server is left alone that stays silent or answers with an error, by how often it has done so before. */
export const pauseAfterFailure = (earlier: number): number => Math.min(3 * 2 ** earlier, 60);

export type OnOk<Answer> = ((answer: Answer) => void) | null;
export type OnError = ((status: number) => void) | null;

/** Why a request gets no answer, or none that says what was asked. */
export type Loss =
  /** The gate holds it back: it comes too soon, or while another of its kind waits. */
  | "refused"
  /** Nobody is verified, so it never left. */
  | "offline"
  /** The connection has ended, and perhaps before the server had heard it. */
  | "cut"
  /** The connection lives, and the answer may still come. */
  | "silent"
  /** The server has answered with one. */
  | "error";

/** Whether the server may have heard the request, and carried it out. */
export const hasLeft = (loss: Loss): boolean => loss === "cut" || loss === "silent";

interface Waiting {
  readonly onOk: OnOk<never> & object;
  readonly tell: (answerOrStatus: unknown) => void;
}

interface Watching {
  /** No busy sign shows for what is asked for, and for what follows from it. */
  readonly isQuiet?: boolean;
  /** The answer to the same was lost, so the server may refuse it for having carried it out. */
  readonly isRepeat?: boolean;
}

/** Wants to know what becomes of some requests. */
class Watcher {
  /** How many of them are unanswered. */
  owed = 0;
  private isTold = false;

  constructor(
    private readonly onLost: (loss: Loss) => void,
    readonly options: Watching,
  ) {}

  tell(loss: Loss): void {
    if (this.isTold) return;
    this.isTold = true;
    this.onLost(loss);
  }
}

/** For whom requests are sent now. */
interface Asker {
  readonly watcher: Watcher;
  /** They follow from an answer. */
  readonly isFollowing: boolean;
}

/** One that has left and isn't answered. */
interface Request {
  readonly mCmd: number;
  readonly watcher: Watcher | undefined;
  readonly isRepeat: boolean;
  /** Until the server counts as silent about it. */
  readonly patience: ClockTimer;
  isOverdue: boolean;
}

/** The callers who wait for an answer, by command and message id. They are forgotten when the connection closes. */
export class RequestCallbacks {
  private static readonly waiting = new Map<string, Waiting[]>();
  /** By message id. */
  private static readonly requests = new Map<number, Request>();
  /** The commands about which the server stays silent, until it answers in time: how often it did, and when each is due again. */
  private static readonly silences = new Map<number, { readonly count: number; readonly due: number }>();
  private static asker: Asker | undefined;

  static combieKey(mCmd: number, msgId: number): string {
    return `${mCmd}_${msgId}`;
  }

  /** An error callback alone isn't kept. */
  static addListen<Answer>(mCmd: number, msgId: number, onOk?: OnOk<Answer>, onErr?: OnError): boolean {
    if (!onOk) return false;
    const key = RequestCallbacks.combieKey(mCmd, msgId);
    // The window that an answer opens has been tapped for if the request was.
    const tell = touches.carry((answerOrStatus: unknown): void => {
      if (typeof answerOrStatus === "number") onErr?.(answerOrStatus);
      else onOk(answerOrStatus as Answer);
    });
    const callers = RequestCallbacks.waiting.get(key);
    if (callers) callers.push({ onOk, tell });
    else RequestCallbacks.waiting.set(key, [{ onOk, tell }]);
    return true;
  }

  static removeListen<Answer>(mCmd: number, msgId: number, onOk?: OnOk<Answer>): void {
    const key = RequestCallbacks.combieKey(mCmd, msgId);
    const index = onOk ? RequestCallbacks.getListenIndex(key, onOk) : -1;
    if (index < 0) return;
    const callers = RequestCallbacks.waiting.get(key)!;
    callers.splice(index, 1);
    if (callers.length === 0) RequestCallbacks.waiting.delete(key);
  }

  static getListenIndex<Answer>(key: string, onOk: OnOk<Answer>): number {
    return RequestCallbacks.waiting.get(key)?.findIndex((caller) => caller.onOk === onOk) ?? -1;
  }

  /** Gives the waiting callers their answer, or the status of a failure, and forgets them; false when nobody waits. */
  static tryInvokeCallback(mCmd: number, msgId: number, answerOrStatus: unknown): boolean {
    const key = RequestCallbacks.combieKey(mCmd, msgId);
    const callers = RequestCallbacks.waiting.get(key);
    if (!callers) return false;
    RequestCallbacks.waiting.delete(key);
    for (const { tell } of callers) tell(answerOrStatus);
    return true;
  }

  static clearListen(): void {
    const lost = [...RequestCallbacks.requests.values()];
    for (const map of [RequestCallbacks.waiting, RequestCallbacks.requests, RequestCallbacks.silences]) map.clear();
    for (const { patience } of lost) patience.cancel();
    for (const { watcher } of lost) watcher?.tell("cut");
  }

  /**
   * Calls back once, and says why, if a request that `ask` sends, or that follows from its answer, gets none. Answers a question:
   * whether something is still unanswered.
   */
  static watch(ask: () => void, onLost: (loss: Loss) => void, { isQuiet, isRepeat }: Watching = {}): () => boolean {
    const watcher = new Watcher(onLost, { isQuiet: isQuiet || RequestCallbacks.isQuiet, isRepeat });
    RequestCallbacks.askFor({ watcher, isFollowing: false }, ask);
    return () => watcher.owed > 0;
  }

  static get isQuiet(): boolean {
    return RequestCallbacks.asker?.watcher.options.isQuiet ?? false;
  }
  /** Whether the client waits for an answer to the command without a busy sign, so that the player may tap for the same. */
  static isAskedQuietly(mCmd: number): boolean {
    return RequestCallbacks.awaited.some((request) => request.mCmd === mCmd && request.watcher?.options.isQuiet);
  }
  /** When the client may ask by itself again, if the server is silent about the command. A tap is always worth a try. */
  static pauseInSilence(mCmd: number): number | undefined {
    return RequestCallbacks.isTappedFor ? undefined : RequestCallbacks.silences.get(mCmd)?.due;
  }
  /** The player waits for what is asked now, and still has the patience. */
  static get isTappedFor(): boolean {
    return !RequestCallbacks.isQuiet && touches.isAnswering && clock.now() < touches.answeredAt + PATIENCE;
  }
  static isAwaited(mCmd: number): boolean {
    return RequestCallbacks.awaited.some((request) => request.mCmd === mCmd);
  }

  /**
   * The gate tells what it did with a request; the result is what it answers to the caller. When the server stays silent
   * about one, `giveUp` opens the way for the next; an answer that still comes is heard all the same.
   */
  static sent(mCmd: number, msgId: number, giveUp: () => void): true {
    const { silences, asker } = RequestCallbacks;
    const watcher = asker?.watcher;
    if (watcher) watcher.owed++;
    const onSilence = (): void => {
      request.isOverdue = true;
      const { count = 0 } = silences.get(mCmd) ?? {};
      silences.set(mCmd, { count: count + 1, due: clock.now() + 1000 * pauseAfterFailure(count) });
      giveUp();
      watcher?.tell("silent");
      RequestCallbacks.tellCaughtUp(watcher);
    };
    const isRepeat = Boolean(watcher?.options.isRepeat) && !asker?.isFollowing;
    const patience = clock.after(PATIENCE, onSilence);
    const request: Request = { mCmd, watcher, isRepeat, patience, isOverdue: false };
    RequestCallbacks.requests.set(msgId, request);
    return true;
  }
  /** What follows from an answer may be refused: that could happen after each, and asking again would have no end. */
  static held(loss: Loss): false {
    const { asker } = RequestCallbacks;
    if (asker && !asker.isFollowing) {
      asker.watcher.owed++;
      asker.watcher.tell(loss);
    }
    return false;
  }

  /** Hands over an answer. What is asked for in turn is watched as well. */
  static answered(msgId: number, hear: () => void, isError = false): void {
    const request = RequestCallbacks.requests.get(msgId);
    const watcher = request?.watcher;
    request?.patience.cancel();
    RequestCallbacks.requests.delete(msgId);
    if (request) RequestCallbacks.hearAgain(request);
    if (watcher && !isError) watcher.owed--;
    RequestCallbacks.askFor(watcher && { watcher, isFollowing: true }, hear);
    if (isError) watcher?.tell("error");
    RequestCallbacks.tellCaughtUp(watcher);
  }

  /** Who answers late is slow, and no more silent: its pauses grow no longer. */
  private static hearAgain({ mCmd, isOverdue }: Request): void {
    const { silences } = RequestCallbacks;
    const silence = silences.get(mCmd);
    if (silence && isOverdue) silences.set(mCmd, { ...silence, count: 1 });
    else silences.delete(mCmd);
  }

  /** Whether a refusal is nothing to tell the player of. */
  static isRepeat(msgId: number): boolean {
    const request = RequestCallbacks.requests.get(msgId);
    // Who has been told of the server's silence may have sent it again.
    return Boolean(request?.isRepeat || (request?.isOverdue && request.watcher));
  }

  private static get awaited(): Request[] {
    return [...RequestCallbacks.requests.values()].filter(({ isOverdue }) => !isOverdue);
  }

  /** After the last of what is asked quietly, whether that was answered or given up. */
  private static tellCaughtUp(watcher: Watcher | undefined): void {
    const isLast = watcher?.options.isQuiet && !RequestCallbacks.awaited.some((it) => it.watcher?.options.isQuiet);
    if (isLast) MessageManager.Instance.dispatchEvent(GameEvent.CaughtUp, null);
  }

  private static askFor(asker: Asker | undefined, run: () => void): void {
    const outer = RequestCallbacks.asker;
    RequestCallbacks.asker = asker;
    try {
      run();
    } finally {
      RequestCallbacks.asker = outer;
    }
  }
}
