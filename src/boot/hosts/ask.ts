import type { Answer, Failure } from "../../platform/minigame/WeChat.ts";

/** Waits for the platform's answer: `await ask((answer) => weChat.login(answer))`. A failure is thrown. */
export function ask<Result>(call: (answer: Required<Answer<Result>>) => void): Promise<Result> {
  return new Promise((success, fail: (error: Failure) => void) => call({ success, fail }));
}
