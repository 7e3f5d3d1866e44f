import { type ClockTimer, clock } from "../../engine/base/clock.ts";
import { touches } from "../../engine/input/touches.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { MessageManager } from "../../framework/events/MessageManager.ts";

/** Milliseconds. A server that lives answers sooner. */
export const PATIENCE = 10_000;

export type OnOk<Answer> = ((answer: Answer) => void) | null;
export type OnError = ((status: number) => void) | null;

interface Waiting {
  readonly onOk: OnOk<never> & object;
  readonly tell: (answerOrStatus: unknown) => void;
}

/** Who wants to know that a request gets no answer. */
interface Watcher {
  readonly onLost?: () => void;
  readonly onRefused?: (() => void) | undefined;
  /** The server has answered with an error, or not at all, though the connection lives. */
  readonly onFailed?: (() => void) | undefined;
  /** No busy sign shows for what he asks for, and for what follows from it. */
  readonly isQuiet?: boolean;
  /** The answer to the same order was lost, so the server may refuse it for having carried it out. */
  readonly isRepeat?: boolean;
}

/** The callers who wait for an answer, by command and message id. They are forgotten when the connection closes. */
export class RequestCallbacks {
  private static readonly waiting = new Map<string, Waiting[]>();
  /** By message id. */
  private static readonly watched = new Map<number, Watcher & { readonly mCmd: number }>();
  /** By message id, until each request is answered or given up. */
  private static readonly patience = new Map<number, ClockTimer>();
  /** The message ids of those whose watcher has been told of the server's silence, and may have sent them again. */
  private static readonly overdue = new Set<number>();
  private static watcher: Watcher | undefined;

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
    RequestCallbacks.waiting.clear();
    for (const timer of RequestCallbacks.patience.values()) timer.cancel();
    RequestCallbacks.patience.clear();
    RequestCallbacks.overdue.clear();
    const lost = [...RequestCallbacks.watched.values()];
    RequestCallbacks.watched.clear();
    for (const { onLost } of lost) onLost?.();
  }

  /**
   * Calls back once if a request that `ask` sends is refused by the gate, or if no answer comes, since the connection closes or
   * the server stays silent: then `hasLeft` is true, and the server may have heard it. `onFailed` hears of its errors, too.
   */
  static watch(
    ask: () => void,
    onLost: (hasLeft: boolean) => void,
    { isRepeat = false, onFailed }: Pick<Watcher, "isRepeat" | "onFailed"> = {},
  ): void {
    let told = false;
    const tell = (hasLeft: boolean) => (): void => {
      if (!told) onLost(hasLeft);
      told = true;
    };
    RequestCallbacks.watchDuring(ask, {
      onLost: tell(true),
      onRefused: tell(false),
      onFailed,
      isQuiet: RequestCallbacks.isQuiet,
      isRepeat,
    });
  }

  /**
   * Asks without a busy sign, and tells whether the gate has let out all that `ask` sends. `onFailed` hears of each error and
   * silence of the server.
   */
  static askQuietly(ask: () => void, onFailed?: () => void, isRepeat = false): boolean {
    let all = true;
    const onRefused = (): void => {
      all = false;
    };
    RequestCallbacks.watchDuring(ask, { onRefused, onFailed, isQuiet: true, isRepeat });
    return all;
  }

  static get isQuiet(): boolean {
    return RequestCallbacks.watcher?.isQuiet ?? false;
  }
  /** Whether the client waits for an answer to the command without a busy sign, so that the player may tap for the same. */
  static isAskedQuietly(mCmd: number): boolean {
    return [...RequestCallbacks.watched.values()].some((watcher) => watcher.isQuiet && watcher.mCmd === mCmd);
  }

  /**
   * The gate tells what it did with a request; the result is what it answers to the caller. When the server stays silent
   * about one, `giveUp` opens the way for the next; an answer that still comes is heard all the same.
   */
  static sent(mCmd: number, msgId: number, giveUp: () => void): true {
    const { watcher } = RequestCallbacks;
    if (watcher) RequestCallbacks.watched.set(msgId, { ...watcher, mCmd });
    const onSilence = (): void => {
      const watcher = RequestCallbacks.forget(msgId);
      if (watcher?.onLost) RequestCallbacks.overdue.add(msgId);
      giveUp();
      watcher?.onLost?.();
      watcher?.onFailed?.();
      RequestCallbacks.tellCaughtUp(watcher);
    };
    RequestCallbacks.patience.set(msgId, clock.after(PATIENCE, onSilence));
    return true;
  }
  static refused(): false {
    RequestCallbacks.watcher?.onRefused?.();
    return false;
  }

  /**
   * Hands over an answer. What is asked for in turn is watched as well, but may be refused: that could happen after every
   * answer, and asking again would have no end.
   */
  static answered(msgId: number, hear: () => void, isError = false): void {
    const watcher = RequestCallbacks.forget(msgId);
    RequestCallbacks.watchDuring(hear, watcher && { ...watcher, onRefused: undefined, isRepeat: false });
    if (isError) watcher?.onFailed?.();
    RequestCallbacks.tellCaughtUp(watcher);
  }

  /** Whether a refusal is nothing to tell the player of. */
  static isRepeat(msgId: number): boolean {
    return RequestCallbacks.overdue.has(msgId) || (RequestCallbacks.watched.get(msgId)?.isRepeat ?? false);
  }

  /** After the last of what is asked quietly, whether that was answered or given up. */
  private static tellCaughtUp(watcher: Watcher | undefined): void {
    const isLast = watcher?.isQuiet && ![...RequestCallbacks.watched.values()].some(({ isQuiet }) => isQuiet);
    if (isLast) MessageManager.Instance.dispatchEvent(GameEvent.CaughtUp, null);
  }

  /** Nobody waits for its answer any more. */
  private static forget(msgId: number): Watcher | undefined {
    const watcher = RequestCallbacks.watched.get(msgId);
    RequestCallbacks.watched.delete(msgId);
    RequestCallbacks.overdue.delete(msgId);
    RequestCallbacks.patience.get(msgId)?.cancel();
    RequestCallbacks.patience.delete(msgId);
    return watcher;
  }

  private static watchDuring(run: () => void, watcher: Watcher | undefined): void {
    const outer = RequestCallbacks.watcher;
    RequestCallbacks.watcher = watcher;
    try {
      run();
    } finally {
      RequestCallbacks.watcher = outer;
    }
  }
}
