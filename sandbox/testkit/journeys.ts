import { DateHelper, GameEvent, ProxyRewards, vemo } from "../../src/game/kit.ts";
import { VETERAN } from "../server/index.ts";
import { logIn } from "../tour/launch.ts";
import type { StopOptions } from "../tour/stop.ts";
import { shows, wholeGame } from "./wholeGame.ts";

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
  const logOut = async (): Promise<void> => {
    vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
    await game.until(() => !shows("MainView"));
  };
  /** What the login opens is left open. */
  const logInAgain = async (): Promise<void> => {
    await logOut();
    await logIn(game.visitor, options?.account ?? VETERAN);
    await game.wait(1);
  };
  return { ...game, get, skip, logOut, logInAgain };
}
