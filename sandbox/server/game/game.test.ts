/*
 * Plays the client's own network code against the sandbox's game server and checks what arrives in
 * the client's slots. Before each test a new stage with its server is started, the list of pushes
 * is emptied and fresh slots are plugged in. Requests and pushes get through while pass() lets the
 * stage's time go on, so a check comes after it. One test leaves the stage and uses a real HTTP
 * server, socket and clock instead.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { GeneralItemId } from "../../../src/config/enums.ts";
import { useClock } from "../../../src/engine/base/clock.ts";
import { output } from "../../../src/engine/base/console.ts";
import { WebClock } from "../../../src/engine/web/WebClock.ts";
import { GameEvent } from "../../../src/framework/events/GameEvent.ts";
import { plugForTest } from "../../../src/framework/slots/testing.ts";
import { DateHelper } from "../../../src/framework/time/DateHelper.ts";
import { vemo } from "../../../src/framework/vemo.ts";
import { ProtoService } from "../../../src/net/commands/ProtoService.ts";
import { Player_UserPropertyPush_SubCMD } from "../../../src/net/commands/player.ts";
import { GameNetManager } from "../../../src/net/connection/GameNetManager.ts";
import { ServerService } from "../../../src/net/connection/ServerService.ts";
import { LoginService } from "../../../src/net/login/LoginService.ts";
import { NetConfig } from "../../../src/net/login/NetConfig.ts";
import type { BackpackDataPush, PlayerInfoResult } from "../../../src/net/messages/index.ts";
import { netSlots } from "../../../src/net/slots.ts";
import { useHost } from "../../../src/platform/Host.ts";
import { pass } from "../../testkit/framework.ts";
import { NodeHost } from "../../testkit/NodeHost.ts";
import { enter, logIn, type PlayedStage, resetNetwork, startServer } from "../../testkit/player.ts";
import { HttpServer } from "../http/HttpServer.ts";
import { DAY, grant, push, Refusal, take } from "../index.ts";
import { GameServer, type HttpReply } from "./GameServer.ts";
import { serveGame } from "./serveGame.ts";

vi.spyOn(output, "log").mockImplementation(() => {});
vi.spyOn(output, "error").mockImplementation(() => {});
vi.spyOn(output, "warn").mockImplementation(() => {});

let stage: PlayedStage;
const pushes: BackpackDataPush[] = [];
beforeEach(() => {
  stage = startServer();
  // The slot below adds to this same array, so it is emptied in place rather than replaced.
  pushes.length = 0;
  plugForTest(netSlots, {
    player: {
      onUserInfo: vi.fn(),
      onBackpackDataPush: (message) => pushes.push(message),
      onPlayerLevel: vi.fn(),
      onUserPropertyPush: vi.fn(),
    },
  });
});

/**
 * Asks for the player information and lets time pass for the answer. The result is undefined if
 * none came by then.
 */
function playerInfo(): PlayerInfoResult | undefined {
  let info: PlayerInfoResult | undefined;
  ServerService.reqUnique(LoginService.playerInfo(), (answer) => (info = answer));
  pass(stage, 0.3);
  return info;
}

// The client has to show the same account whether the server sends empty values or leaves them
// out.
test.each([false, true])("a new account comes to its player, with zeros left out: %s", (withoutZeros) => {
  stage.server.faults.withoutZeros = withoutZeros;
  const { role } = enter(stage);
  expect(netSlots.player!.onUserInfo).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ id: BigInt(role.id) }));
  const info = playerInfo();
  expect(info).toMatchObject({ userName: role.name, playerLevel: 1 });
  expect(info!.backpackInfo!.itemMap!.get(GeneralItemId.DIAMOND)).toBeGreaterThan(0n);
  expect(info!.userPropertyPush!.fightPower).toBeGreaterThan(0n);
});

test("costs are taken or refused, and gifts arrive with their reason", () => {
  const player = enter(stage);
  const held = player.backpack.items.get(GeneralItemId.COIN)!;
  // One coin too many is refused as a whole: the first push expected below still starts from the
  // full amount, and the refusal itself sends none.
  expect(() => take(player, [{ itemId: GeneralItemId.COIN, itemCount: held + 1n }])).toThrow(Refusal);
  take(player, [{ itemId: GeneralItemId.COIN, itemCount: held }]);
  // The 12 is the reason, which comes back as traceId. Taking has a traceId of 0 and shows no tip.
  grant(player, [{ itemId: GeneralItemId.COIN, itemCount: 7 }], 12);
  push(player, Player_UserPropertyPush_SubCMD, { fightPower: 5n });
  pass(stage);
  expect(pushes).toEqual([
    { oldData: new Map([[2, held]]), newData: new Map([[2, 0n]]), tip: false, traceId: 0 },
    { oldData: new Map([[2, 0n]]), newData: new Map([[2, 7n]]), tip: true, traceId: 12 },
  ]);
  expect(netSlots.player!.onUserPropertyPush).toHaveBeenCalledWith({ fightPower: 5n });
});

test("what the server doesn't know succeeds with an empty answer and an error in the log", () => {
  enter(stage);
  // The method is spied on since the top of the file, so this gives the same mock. Clearing it
  // forgets what entering logged but keeps it quiet.
  const errors = vi.spyOn(output, "error").mockClear();
  ProtoService.C2S_59_3();
  pass(stage);
  // The number is the command's packed id: 59 * 65536 + 3 = 3866627.
  expect(
    errors.mock.calls.flat().filter((text) => String(text).includes("Nothing serves [3866627][59-3]")),
  ).toHaveLength(1);
});

test("each switch does its harm once", () => {
  const { faults } = stage.server;
  const answers: unknown[] = [];
  const ask = (): void => {
    // Serves as both callbacks: an error code is a number and is kept, any other answer becomes
    // "info".
    const note = (answer: unknown): void => void answers.push(typeof answer === "number" ? answer : "info");
    ServerService.req(LoginService.playerInfo(), note, note);
    pass(stage, 0.3);
  };
  faults.next("account/login", { status: 502 });
  expect(() => enter(stage)).toThrow("登录失败");
  // The fault of the first attempt is used up, so this login gets as far as command 1-1. The third
  // attempt meets no fault and succeeds.
  faults.next("1-1", { status: 1002 });
  expect(() => enter(stage)).toThrow("1002");
  GameNetManager.instance.disconnect();
  pass(stage);
  enter(stage);
  // Faults for one command queue up, one for each request. The first of the four requests gets
  // 1002 and the second nothing. The third answer is delayed by 400 ms, longer than the 0.3 s that
  // ask() waits, so it arrives during the fourth request, which is answered as usual. That makes
  // three answers.
  faults.next("6-2", { status: 1002 });
  faults.next("6-2", { silent: true });
  faults.next("6-2", { delay: 400 });
  for (let i = 0; i < 4; i++) ask();
  expect(answers).toEqual([1002, "info", "info"]);
  faults.next("6-2", { broken: true });
  ask();
  // A broken answer reaches the client as some error code; which one is left open. The first three
  // entries are those checked above.
  expect(answers.slice(3)).toEqual([expect.any(Number)]);
  pass(stage, 0.3);
  faults.next("6-2", { drop: true });
  ask();
  expect(GameNetManager.instance.gameNet!.state).toBe(0);
});

test("the client follows a jump of the date at once, and finds the new day", () => {
  enter(stage);
  pass(stage, 14);
  const days = vi.fn();
  // Listens only after entering, so that nothing from the login counts. A listener added with
  // once() can't run twice, so the check below proves that the event came, not that it came a
  // single time.
  vemo.message.once(GameEvent.GameNewDay, days);
  stage.server.skip(DAY);
  pass(stage, 0.1);
  expect(Math.abs(DateHelper.getTime() - stage.server.clock.date())).toBeLessThan(20);
  expect(days).toHaveBeenCalledOnce();
});

test("a role that enters elsewhere ends the first connection", () => {
  const dialogs = vi.fn(() => () => {});
  plugForTest(netSlots, { openTips: dialogs });
  enter(stage);
  // Kept because resetNetwork() makes way for a new instance, while this connection stays open
  // until the second login.
  const first = GameNetManager.instance;
  resetNetwork();
  enter(stage);
  // State 0 is a connection that has ended, 3 one that is in use.
  expect([first.gameNet!.state, GameNetManager.instance.gameNet!.state]).toEqual([0, 3]);
  expect(dialogs).toHaveBeenCalledOnce();
});

test("testers enter with any role, in test mode alone", () => {
  const { role } = enter(stage);
  const answerOf = (server: GameServer): HttpReply => {
    let reply: unknown;
    const address = new URL(`http://sandbox/account/gmLogin?myRoleUid=1&targetRoleUid=${role.id}`);
    // The reply is there as soon as request() returns, so no time has to pass.
    server.request(address, (answer) => (reply = answer));
    return reply as HttpReply;
  };
  expect(JSON.parse(answerOf(stage.server).body).accountInfo).toEqual({ id: role.accountId, playerId: role.id });
  expect(answerOf(new GameServer(stage.clock, { testMode: false })).status).toBe(404);
});

test("the same login works over the real network", async () => {
  const server = new HttpServer();
  serveGame(server, { tests: "running" });
  // Port 0 lets the system choose a free one. The client then needs the real clock and host, and a
  // network reset after both are set.
  vemo.http.server = await server.listen(0);
  useClock(new WebClock());
  useHost(new NodeHost());
  resetNetwork();
  const user = await new Promise<{ userName?: string }>((done, failed) => logIn("tester", done, failed));
  expect(user.userName).toMatch(/^旅人/);
  // The address /faults exists only because the server was started with tests.
  await fetch(`${vemo.http.server}faults`, {
    method: "POST",
    body: `{"push":{"command":"6-51","message":{"value":8}}}`,
  });
  await vi.waitFor(() => expect(netSlots.player!.onPlayerLevel).toHaveBeenCalledWith(8));
  GameNetManager.instance.disconnect();
  await server.close();
});

test("the server that opens in an hour does", () => {
  const weights: (number | undefined)[] = [];
  const ask = (): void => {
    // Notes the weight after success and failure alike, or undefined if server 5 is not in the
    // list.
    const note = (): void => void weights.push(NetConfig.instance.getServerById(5)?.recommendWeight);
    NetConfig.instance.LoginAccount("tester", "", note, note);
    pass(stage);
  };
  ask();
  // DAY / 24 is one hour, after which a new login brings the server's changed weight.
  stage.server.skip(DAY / 24);
  ask();
  expect(weights).toEqual([2, 1]);
});
