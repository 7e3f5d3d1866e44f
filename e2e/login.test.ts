import { expect } from "vitest";
import { flow } from "./driver/flow.ts";
import type { Game } from "./driver/Game.ts";
import { serverAddress } from "./driver/pages.ts";

/** The procedures that the page has entered, in their order. */
async function story(game: Game): Promise<string> {
  const lines = (await game.logs()).map((line) => /Start.*Procedure(\w+)|(已进入错误流程.*)/.exec(line));
  return lines.flatMap((found) => (found ? [found[1] ?? found[2]!] : [])).join(" ");
}

async function logIn(game: Game, account: string): Promise<void> {
  await game.type("AccountInput", account);
  await game.tap("LoginBtn");
}

const login = "Launch Splash Loading LoginReady LoginAccount";

flow("in real time, a new account comes into the game, and back when the connection was lost", async (world) => {
  const game = await world.openLive();
  const tells = (road: string) => expect.poll(() => story(game), { timeout: 60_000 }).toBe(road);
  await logIn(game, "newcomer");
  await game.tap("privacyToggle");
  await game.tap("enterBtn");
  const road = `${login} SelectServer CreatePlayer LoginPlayer StartGame CheckGame`;
  await tells(road);
  await game.picture("game-start");
  // Until all that the login asks for is answered, a lost connection would cost another login.
  await game.wait(1);

  const lost = Date.now();
  await fetch(`${await serverAddress()}faults`, { method: "POST", body: JSON.stringify({ drop: true }) });
  await tells(`${road} Reconnect CheckGame`);
  expect(Date.now() - lost).toBeGreaterThan(1900);
});

flow("after a login and a verification that fail, the third try stands in the game", async (world) => {
  world.server.faults.next("account/login", { status: 502 });
  world.server.faults.next("1-1", { status: 1002 });
  world.complaints.allow(/错误码\[?1002/, /正常登录失败/);
  const game = await world.open();
  await logIn(game, "unlucky");
  await game.wait(4);
  await logIn(game, "unlucky");
  await game.tap("privacyToggle");
  await game.tap("enterBtn");
  await game.wait(4);
  await logIn(game, "unlucky");
  await game.tap("enterBtn");
  await game.until("GuideDialogue");
  await game.wait(1);
  const failure = "Error 已进入错误流程,3秒后将重启流程";
  const second = `${login} SelectServer CreatePlayer LoginPlayer ${failure}`;
  const third = `${login} SelectServer LoginPlayer StartGame CheckGame`;
  expect(await story(game)).toBe(`${login} ${failure} ${second} ${third}`);
});
