/*
 * Follows the game through its login by reading its log: story boils the lines down to the
 * procedures entered, and the flows compare that road with the one they expect. Four flows cover a
 * login with a dropped connection, a connection that falls silent, files lost on their way, and
 * two failed tries before a good one. The first three run live and poll for what they expect; the
 * last waits a fixed time after each failure.
 */
import type { Route } from "playwright-core";
import { expect, onTestFinished } from "vitest";
import { flow } from "./driver/flow.ts";
import type { Game } from "./driver/Game.ts";
import { Line } from "./driver/Line.ts";
import { serverAddress } from "./driver/pages.ts";

/** The procedures that the page has entered, in their order. */
async function story(game: Game): Promise<string> {
  // Group 1 is a procedure's name, group 2 the text of the error line, so a failure stands in the
  // road as that text. Lines that match neither give null and are dropped by flatMap.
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

flow("a connection that dies without a word is replaced, and the player told that it is", async (world) => {
  world.complaints.allow(/消息超时/);
  const line = new Line(await serverAddress());
  onTestFinished(() => line.close());
  // The page gets the line's address in place of the server's, so that line.die can cut it off in
  // mid-game.
  const game = await world.openLive({ address: await line.open() });
  await logIn(game, "traveller");
  await game.tap("privacyToggle");
  await game.tap("enterBtn");
  await game.until("GuideDialogue");
  await game.wait(1);

  const died = Date.now();
  line.die();
  const passed = async (sign: string): Promise<number> => {
    await expect
      .poll(async () => (await game.logs()).some((log) => log.includes(sign)), { timeout: 90_000 })
      .toBe(true);
    return (Date.now() - died) / 1000;
  };
  // The poll has 90 seconds, far more than the bounds here, so a sign that comes somewhat late
  // fails with its measured time and not as a bare timeout.
  expect(await passed("转圈-重连:true")).toBeLessThan(17);
  expect(await passed("ProcedureReconnect")).toBeLessThan(20);
  await expect.poll(() => story(game)).toMatch(/Reconnect CheckGame$/);
});

flow("a line that is gone for three seconds soon after the tap on Enter leaves no gap in the game", async (world) => {
  const game = await world.openLive();
  await game.until("AccountInput");
  // Who enters in haste has most files still on their way.
  let line: "slow" | "gone" | "back" = "slow";
  const underWay: Route[] = [];
  const lose = (route: Route): Promise<void> => route.abort("internetdisconnected");
  await game.page.route("**/assets/**", (route) => {
    // Neither continued nor aborted, so the request hangs until the line is lost.
    if (line === "slow") underWay.push(route);
    else return line === "gone" ? lose(route) : route.continue();
  });
  const tap = async (name: string): Promise<void> => {
    const { x, y } = await game.ask("reach", name);
    await game.page.mouse.click(x, y);
  };
  await tap("AccountInput");
  await game.page.keyboard.type("commuter\n");
  for (const name of ["LoginBtn", "privacyToggle", "enterBtn"]) await tap(name);
  await expect.poll(() => story(game)).toContain("LoginPlayer");
  // Set before the held requests are aborted, so that a retry they provoke fails as well and does
  // not join a list already gone through.
  line = "gone";
  await Promise.all(underWay.map(lose));
  await game.wait(3);
  line = "back";

  await game.until("GuideDialogue");
  for (const [name, picture] of [
    ["top_1", /^scene\//],
    ["roleSpine", /^actor\/hero\//],
    ["LockFlag", /lock/],
  ] as const)
    await expect.poll(() => game.ask("look", name), { timeout: 20_000 }).toMatch(picture);
});

flow("after a login and a verification that fail, the third try stands in the game", async (world) => {
  // The first try ends at account/login, the second only at 1-1, which is why the second road runs
  // on to LoginPlayer before the error.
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
  // The second try got through CreatePlayer, so the third goes straight from SelectServer to
  // LoginPlayer.
  const third = `${login} SelectServer LoginPlayer StartGame CheckGame`;
  expect(await story(game)).toBe(`${login} ${failure} ${second} ${third}`);
});
