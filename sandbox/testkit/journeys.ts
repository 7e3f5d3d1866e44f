import { DateHelper, ProxyRewards, RedDotManager } from "../../src/game/kit.ts";
import type { StopOptions } from "../tour/stop.ts";
import { wholeGame } from "./wholeGame.ts";

export const isLit = (key: string): boolean => RedDotManager.instance.GetRedDotNum(key) > 0;

/** The whole game, with what journeys through rewards and days need. */
export async function play(options?: StopOptions) {
  const game = await wholeGame(options);
  /** Taps, and puts away the reward that comes. */
  const get = async (name: string): Promise<void> => {
    await game.tap(name);
    await game.until("RewardsView");
    await game.wait(0.6);
    ProxyRewards.Close();
    await game.wait(0.6);
  };
  const skip = async (time: number): Promise<void> => {
    const then = DateHelper.getTime() + time;
    game.stage.server.skip(time);
    await game.until(() => DateHelper.getTime() >= then, 30);
    await game.wait(1.5);
  };
  return { ...game, get, skip };
}
