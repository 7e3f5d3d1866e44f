/*
 * Types an account into the login form by real key presses, then taps on through the entry screen.
 */
import { Game } from "./game.ts";

export async function logIn(game: Game, account: string): Promise<void> {
  await game.tap("AccountInput");
  // Selects what the box already holds, so that typing replaces it.
  await game.page.keyboard.press("Control+A");
  await game.page.keyboard.type(account);
  await game.page.keyboard.press("Enter");
  await game.tap("LoginBtn");
}

/** A new player, standing in the game, with the news read. */
export async function enterGame(account: string): Promise<Game> {
  const game = await Game.open();
  await logIn(game, account);
  await game.tap("privacyToggle");
  await game.tap("enterBtn");
  await game.tap("NoticeView/BtnClose");
  return game;
}
