import { RedDotManager } from "./RedDotManager.ts";

/** For a dot that counts nothing: it is lit or not. */
export const setDot = (key: string, isLit: boolean | null | undefined): void =>
  RedDotManager.instance.SetRedDotNum(key, isLit ? 1 : 0);

export const isDotLit = (key: string): boolean => RedDotManager.instance.GetRedDotNum(key) > 0;
