import { ProxyTips, texts } from "../../game/kit.ts";

/** Does it at once, or, where the player may regret it, after a yes to that question. */
export function askFirst(mayRegret: boolean, questionId: number, sureCallBack: () => void): void {
  if (mayRegret) ProxyTips.Ask(texts.get(questionId), sureCallBack);
  else sureCallBack();
}
