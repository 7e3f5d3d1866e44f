import { FakeFiles } from "./FakeFiles.ts";
import type { Answer, Failure, VideoAd, WeChat } from "./WeChat.ts";

interface Recorded {
  readonly name: string;
  readonly options: unknown;
}

/** What a call answers: the result, or a failure told by its message. */
type Answers = { [N in keyof WeChat]?: object | { readonly fails: string } };

/** The platform for tests: it records all calls, answers what it is told, and lets a test raise its events. */
export interface FakeWeChat extends WeChat {
  readonly calls: Recorded[];
  readonly answers: Answers;
  readonly files: FakeFiles;
  readonly ad: FakeAd;
  /** The options of each call by that name. */
  optionsOf<T = Record<string, unknown>>(name: keyof WeChat): T[];
  /** Calls what was registered by that name, or at a button or manager that it belongs to. */
  raise(name: string, ...values: unknown[]): unknown;
}

export function fakeWeChat(answers: Answers = {}): FakeWeChat {
  const calls: Recorded[] = [];
  const listeners = new Map<string, ((...values: unknown[]) => unknown)[]>();
  const files = new FakeFiles();
  const ad = new FakeAd();

  const call = (name: string, options: unknown): unknown => {
    calls.push({ name, options });
    if (typeof options === "function") {
      listeners.set(name, [...(listeners.get(name) ?? []), options as () => unknown]);
      return undefined;
    }
    const result = answers[name as keyof WeChat] ?? {};
    const answer = (options ?? {}) as Answer & { complete?: unknown };
    void Promise.resolve().then(() => {
      if ("fails" in result) answer.fail?.({ errMsg: result.fails } as Failure);
      else answer.success?.(result);
    });
    return part;
  };
  /** What the calls that make something give: each function of it is recorded like the platform's own. */
  const part: object = new Proxy({}, { get: (_, name) => (options: unknown) => call(String(name), options) });

  const own: Partial<Record<string | symbol, unknown>> = {
    calls,
    answers,
    files,
    ad,
    env: { USER_DATA_PATH: "user" },
    optionsOf: (name: string) => calls.filter((entry) => entry.name === name).map(({ options }) => options),
    raise: (name: string, ...values: unknown[]) => {
      let last: unknown;
      for (const listener of listeners.get(name) ?? []) last = listener(...values);
      return last;
    },
    getFileSystemManager: () => files,
    createRewardedVideoAd: (options: unknown) => {
      calls.push({ name: "createRewardedVideoAd", options });
      return ad;
    },
    getLaunchOptionsSync: () => answers.getLaunchOptionsSync ?? { query: {}, scene: 1001 },
    getSystemInfoSync: () => answers.getSystemInfoSync ?? { system: "Android 14", model: "P-1", platform: "android" },
  };
  return new Proxy(own, {
    get: (_, name) => own[name] ?? ((options: unknown) => call(String(name), options)),
  }) as unknown as FakeWeChat;
}

export class FakeAd implements VideoAd {
  /** How many of the next attempts to show it fail. */
  failures = 0;
  shown = 0;
  close: (result?: { isEnded: boolean }) => void = () => {};
  break: (error: Failure) => void = () => {};

  load(): Promise<unknown> {
    return Promise.resolve();
  }
  show(): Promise<unknown> {
    if (this.failures-- > 0) return Promise.reject({ errMsg: "not loaded" });
    this.shown++;
    return Promise.resolve();
  }
  onClose(listener: FakeAd["close"]): void {
    this.close = listener;
  }
  onError(listener: FakeAd["break"]): void {
    this.break = listener;
  }
}
