import { afterAll, expect, test } from "vitest";
import { logIn } from "./enter.ts";
import { closeBrowser, Game, order } from "./game.ts";

afterAll(closeBrowser);

/** The procedures that the page has entered, and the verifications and questions that it has sent, in their order. */
async function story(game: Game): Promise<string[]> {
  const lines = (await game.logs()).map((line) => /Start.*Procedure(\w+)|(已进入错误流程.*)/.exec(line));
  return lines.flatMap((found) => (found ? [found[1] ?? found[2]!] : []));
}

const entered = (game: Game, times = 1): Promise<unknown> =>
  expect
    .poll(async () => (await story(game)).filter((stage) => stage === "CheckGame").length, { timeout: 30_000 })
    .toBe(times);

const login = "Launch Splash Loading LoginReady LoginAccount";

test("a new account comes into the game, and back when the connection was lost", async () => {
  const game = await Game.open();
  await game.place("LoginBtn");
  await game.picture("login-account");
  await logIn(game, "flow-a");
  await game.tap("privacyToggle");
  await game.picture("login-server");
  await game.tap("enterBtn");
  await entered(game);
  await game.picture("game-start");
  const road = `${login} SelectServer CreatePlayer LoginPlayer StartGame CheckGame`;
  expect((await story(game)).join(" ")).toBe(road);

  const lost = Date.now();
  await order({ drop: true });
  await entered(game, 2);
  expect(Date.now() - lost).toBeGreaterThan(1900);
  expect((await story(game)).join(" ")).toBe(`${road} Reconnect CheckGame`);
  expect(game.errors).toEqual([]);
  await game.close();
});

test("after a login and a verification that fail, the third try stands in the game", async () => {
  const game = await Game.open();
  await order({ next: { "account/login": { status: 502 }, "1-1": { status: 1002 } } });
  await logIn(game, "flow-b");
  await game.picture("login-failed");
  await game.place("LoginBtn");
  await logIn(game, "flow-b");
  await game.tap("privacyToggle");
  await game.tap("enterBtn");
  await game.place("LoginBtn");
  await logIn(game, "flow-b");
  await game.tap("enterBtn");
  await entered(game);
  const failure = "Error 已进入错误流程,3秒后将重启流程";
  const second = `${login} SelectServer CreatePlayer LoginPlayer ${failure}`;
  const third = `${login} SelectServer LoginPlayer StartGame CheckGame`;
  expect((await story(game)).join(" ")).toBe(`${login} ${failure} ${second} ${third}`);
  expect(game.errors).toEqual([]);
  await game.close();
});
