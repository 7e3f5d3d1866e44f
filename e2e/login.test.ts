import { afterAll, expect, inject, test } from "vitest";
import type { FaultOrder } from "../sandbox/server/game/serveGame.ts";
import { closeBrowser, Game } from "./game.ts";

afterAll(closeBrowser);

const order = (faults: FaultOrder): Promise<unknown> =>
  fetch(`${inject("address")}faults`, { method: "POST", body: JSON.stringify(faults) });

/** The procedures that the page has entered, and the verifications and questions that it has sent, in their order. */
async function story(game: Game): Promise<string[]> {
  const lines = (await game.logs()).map((line) => /Start.*Procedure(\w+)|(已进入错误流程.*)/.exec(line));
  return lines.flatMap((found) => (found ? [found[1] ?? found[2]!] : []));
}

const entered = (game: Game, times = 1): Promise<unknown> =>
  expect
    .poll(async () => (await story(game)).filter((stage) => stage === "CheckGame").length, { timeout: 30_000 })
    .toBe(times);

async function logIn(game: Game, account: string): Promise<void> {
  await game.tap("AccountInput");
  await game.page.keyboard.press("Control+A");
  await game.page.keyboard.type(account);
  await game.page.keyboard.press("Enter");
  await game.tap("LoginBtn");
}

async function enterServer(game: Game): Promise<void> {
  await game.tap("privacyToggle");
  await game.tap("enterBtn");
}

test("a new account comes into the game, and back when the connection was lost", async () => {
  const game = await Game.open();
  await game.picture("login-account");
  await logIn(game, "flow-a");
  await game.place("enterBtn");
  await game.picture("login-server");
  await enterServer(game);
  await entered(game);
  const road = "Launch Splash Loading LoginReady LoginAccount SelectServer CreatePlayer LoginPlayer StartGame CheckGame";
  expect((await story(game)).join(" ")).toBe(road);

  const lost = Date.now();
  await order({ drop: true });
  await entered(game, 2);
  expect(Date.now() - lost).toBeGreaterThan(1900);
  expect((await story(game)).join(" ")).toBe(`${road} Reconnect CheckGame`);
  expect(game.errors).toEqual([]);
  await game.close();
});
