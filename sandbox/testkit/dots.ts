/*
 * Reads one red dot's number by its key, from the shared manager.
 */
import { RedDotManager } from "../../src/game/redDots/RedDotManager.ts";

export const dotCount = (key: string): number => RedDotManager.instance.GetRedDotNum(key);
