/*
 * Drives the client's connection and its request gate against a recorded host and a clock moved by
 * hand, so that minutes of waiting pass at once. Before each test a new clock, host and net
 * manager are put in place; the test then plays the server through the latest socket and compares
 * what was sent with the entries in `seen`. Two kinds of time run apart: `clock.advance` moves the
 * connection's delays and a request's patience, while `director.step` moves the `VTimer`
 * cooldowns. A test that asks for the same command again mostly has to move one or both first.
 */
import { beforeEach, describe, expect, onTestFinished, test, vi } from "vitest";
import { Pauses } from "../../engine/assets/Pauses.ts";
import { ManualClock, useClock } from "../../engine/base/clock.ts";
import { output } from "../../engine/base/console.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { UITransform } from "../../engine/core/UITransform.ts";
import { TouchType } from "../../engine/input/TouchEvent.ts";
import { touches } from "../../engine/input/touches.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { BaseModel } from "../../framework/models/BaseModel.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { plugForTest } from "../../framework/slots/testing.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { vemo } from "../../framework/vemo.ts";
import { useHost } from "../../platform/Host.ts";
import { type RecordedSocket, RecordingHost } from "../../platform/RecordingHost.ts";
import { IntValue, LongValue, MyExternalMessage } from "../messages/envelope.ts";
import { netSlots, type TipsData } from "../slots.ts";
import { CmdHelper } from "./CmdHelper.ts";
import { GameNetManager } from "./GameNetManager.ts";
import { type Later, lookUp } from "./lookUp.ts";
import { NetEvent } from "./NetEvent.ts";
import { NetNode, NetNodeState } from "./NetNode.ts";
import { type Loss, PATIENCE } from "./RequestCallbacks.ts";
import { RequestLine, type Send } from "./RequestLine.ts";
import { ServerService } from "./ServerService.ts";

for (const method of ["log", "warn", "error", "info"] as const) vi.spyOn(output, method).mockImplementation(() => {});

let clock: ManualClock;
let host: RecordingHost;
let net: GameNetManager;
/** What the client heard and the player saw, in order. */
let seen: string[];
let dialogs: TipsData[];

/**
 * Looked up anew at each call, so after a reconnect it means the new socket. A test that still
 * needs the old one must keep it in a variable beforehand.
 */
const socket = (): RecordedSocket => host.sockets.at(-1)!;
const sent = (of = socket()) => of.sent.map((bytes) => MyExternalMessage.decode(bytes));
/**
 * Returns the entries and empties the list, so each expectation covers just what has happened
 * since the last call.
 */
const take = (): string[] => seen.splice(0);
const COMMAND = CmdHelper.getMergeCmd(6, 26);

/**
 * Speaks as the server, through the latest socket. Without fields it is an ordinary message for
 * `COMMAND` that names no request; `cmdCode: 0` turns it into the heartbeat's kind, which shows
 * that the line lives without answering anybody.
 */
function answer(envelope: Partial<MyExternalMessage>): void {
  socket().events.onMessage(MyExternalMessage.encode({ cmdCode: 1, cmdMerge: COMMAND, ...envelope }));
}

// The clock and the host go in before the net manager is made, so that its first timers and
// sockets already belong to this test. The listeners of the test before are cleared first;
// otherwise each entry would be noted several times.
beforeEach(() => {
  clock = new ManualClock();
  host = new RecordingHost();
  useClock(clock);
  useHost(host);
  director.reset();
  seen = [];
  dialogs = [];
  vemo.message.events.clear();
  for (const event of Object.values(NetEvent)) vemo.message.on(event, () => seen.push(event.replace("GameServer", "")));
  vemo.message.on(GameEvent.GameNetChange, (_event, { b, text }) => seen.push(b ? text! : "-"));
  plugForTest(netSlots, {
    openTips: (data, onClosed) => {
      dialogs.push(data);
      seen.push(`!${data.contentText}`);
      return () => {
        seen.push("!");
        onClosed?.();
      };
    },
  });
  GameNetManager.reset();
  net = GameNetManager.instance;
  net.tryCreate();
});

/**
 * No login request is sent here: `IS_LOGIN` is set by hand, and without it the gate would answer
 * "offline" to whatever isn't forced. The final `take` drops the entries of connecting, so that
 * tests start from an empty list.
 */
function connect(): void {
  net.connect2("ws://game");
  socket().accept();
  NetNode.IS_LOGIN = true;
  take();
}

/** A try that nobody answers: hosts report the error first, then the close. */
function fail(): void {
  // Kept in a variable, because what the error sets off may open another socket, and `socket()`
  // would then mean that one.
  const failing = socket();
  failing.state = "closed";
  failing.events.onError("refused");
  failing.end();
}

test("the first connect works at once, sends a heartbeat, and refuses a second one", () => {
  expect(net.connect2("ws://game")).toBe(true);
  expect(net.connect2("ws://other")).toBe(false);
  expect([host.sockets.length, socket().address]).toEqual([1, "ws://game"]);
  socket().accept();
  expect(take()).toEqual(["正在连接中..", "-", "-", "Connected"]);
  expect(sent()).toMatchObject([{ cmdCode: 0, cmdMerge: 0 }]);
});

test("a lost connection comes back after two seconds, and nobody waits for answers of the old one", () => {
  connect();
  const onOk = vi.fn();
  const ask = () => ServerService.reqUnique({ mCmd: COMMAND, dataBuf: new Uint8Array() }, onOk);
  // The second is refused before it gets a message id, so the request after the break has the id
  // that follows directly on the first one's.
  expect([ask(), ask()]).toEqual([true, false]);
  take();
  socket().end();
  expect(take()).toEqual(["-", "Disconnect", "重新连接中..", "Reconnecting"]);
  expect(NetNode.IS_LOGIN).toBe(false);
  clock.advance(1999);
  expect(host.sockets).toHaveLength(1);
  clock.advance(1);
  socket().accept();
  expect(take()).toEqual(["正在连接中..", "-", "-", "Reconnected", "Connected"]);

  // The cooldown of 0.2 s runs on director steps, which the clock hasn't moved. Without them the
  // gate would refuse the same command here.
  director.step(1);
  director.step(1);
  NetNode.IS_LOGIN = true;
  expect(ask()).toBe(true);
  // The id of the request that went out over the old connection. Its caller was forgotten at the
  // break, so the busy sign of the new request stays and no "-" is noted.
  answer({ msgId: CmdHelper._netMsgId - 1 });
  expect([onOk.mock.calls.length, take()]).toEqual([0, ["正在请求中.."]]);
});

test("a server that stays away gets six tries and the player one dialog, which goes when it is back", () => {
  connect();
  socket().end();
  for (let i = 0; i < 6; i++) {
    clock.advance(2000);
    fail();
  }
  expect(host.sockets).toHaveLength(7);
  expect(seen.filter((entry) => entry.startsWith("!"))).toEqual(["!与服务器断开"]);
  // No timer is left after the sixth failure: from here on a new try needs the player.
  expect([seen.at(-1), clock.pending]).toEqual(["Closed", 0]);

  take();
  // The dialog's cancel button is the one that connects again. After that success a new break is
  // treated like a first one, which the ninth socket after two seconds shows.
  dialogs[0]!.cancelCallBack!();
  socket().accept();
  expect(take()).toEqual(["正在连接中..", "-", "-", "!", "Reconnected", "Connected"]);
  socket().end();
  clock.advance(2000);
  expect(host.sockets).toHaveLength(9);
});

test.each([
  ["while it works", connect, () => socket().end(), ["-", "Disconnect", "Closed"]],
  ["while it connects", () => void net.connect2("ws://game"), fail, ["-", "Disconnect", "Closed"]],
  [
    "while a try waits",
    () => {
      connect();
      socket().end();
    },
    fail,
    ["-"],
  ],
])("a disconnect that bars reconnecting, %s, ends it without a word", (_when, reach, end, expected) => {
  reach();
  take();
  net.disconnect();
  // A working or opening socket has been told to close and must still report it. In the third row
  // the socket was closed before, so there is nothing to end and `end` isn't called. The minute
  // afterwards gives a forbidden reconnect the time to show itself.
  if (socket().state === "closing") end();
  clock.advance(60_000);
  expect([take(), host.sockets.length]).toEqual([expected, 1]);
  net.connect2("ws://game");
  socket().accept();
  expect(take()).not.toContain("Reconnected");
});

test("a login right after a logout connects as soon as the old connection has closed", () => {
  connect();
  net.disconnect();
  // The call is accepted at once, but the count of sockets stays at one until the old connection
  // reports its close. Only then does `socket()` mean the one to the other address.
  expect(net.connect2("ws://other")).toBe(true);
  expect(host.sockets).toHaveLength(1);
  socket().end();
  socket().accept();
  expect([socket().address, seen]).toEqual(["ws://other", ["-", "Disconnect", "正在连接中..", "-", "-", "Connected"]]);
});

test.each([
  ["a logout", () => net.disconnect()],
  ["a server that stayed away", () => net.gameNet!.rejectReconnect()],
])("after %s, a login whose first try fails tries again", (_what, give) => {
  connect();
  give();
  socket().end();
  net.connect2("ws://game");
  // The login's own try fails here. The third socket shows that the bar on reconnecting, which the
  // logout or the giving up had set, doesn't outlive the new login.
  fail();
  clock.advance(2000);
  expect([host.sockets.length, socket().state]).toEqual([3, "connecting"]);
});

test("the close after an error starts the reconnect, but not when a newer connect was accepted", () => {
  connect();
  answer({});
  const old = socket();
  // The error opens the dialog before the socket reports its close, and the player connects anew
  // in between. When the close of the old socket arrives at last, it must not start a reconnect
  // beside the connection that works.
  old.events.onError("lost");
  dialogs[0]!.cancelCallBack!();
  socket().accept();
  take();
  old.end();
  clock.advance(60_000);
  expect([take(), host.sockets.length, socket().state]).toEqual([[], 2, "open"]);
});

test("with the connection, what else the line has lost comes back at once", async () => {
  connect();
  const pauses = new Pauses();
  // Four pauses, each twice as long as the one before, are waited out so that the fifth is longer
  // than the two seconds of the reconnect. If it were shorter, it would end by itself and prove
  // nothing.
  for (const milliseconds of [500, 1000, 2000, 4000]) {
    const isDue = pauses.next();
    clock.advance(milliseconds);
    await isDue;
  }
  const retry = vi.fn();
  const isDue = pauses.next().then(retry);
  socket().end();
  clock.advance(2000);
  // Lets promise callbacks that are already due run, so that the check after it would notice a
  // retry that came before the connection was accepted.
  await Promise.resolve();
  expect(retry).not.toHaveBeenCalled();
  socket().accept();
  await isDue;
  expect(retry).toHaveBeenCalledWith(true);
});

test("after a sleep of the machine the connection begins anew, though it still seems to live", () => {
  connect();
  clock.sleep(60_000);
  clock.advance(10_000);
  answer({ cmdCode: 0 });
  expect([sent().length, socket().state]).toEqual([2, "open"]);
  // The hour asleep follows an answer, so the silence since the last message is far beyond what is
  // allowed. The count of two messages shows that the connection is closed without trying one more
  // heartbeat first.
  clock.sleep(3_600_000);
  clock.advance(10_000);
  expect([sent().length, socket().state]).toEqual([2, "closing"]);
});

test("silence closes the connection 15 s after the last message; one more heartbeat follows an unanswered one", () => {
  connect();
  // A minute without any message leaves the connection open: the 15 s count from a message, and
  // the server hasn't sent one yet. The two messages are the heartbeat at connecting and the one
  // that follows it.
  clock.advance(60_000);
  expect([sent().length, socket().state]).toEqual([2, "open"]);
  const now = BigInt(clock.date()) + 5000n;
  answer({ cmdCode: 0, cmdMerge: 0, dataContent: LongValue.encode({ value: now }) });
  clock.advance(14_999);
  expect([sent().length, socket().state]).toEqual([3, "open"]);
  clock.advance(1);
  expect(socket().state).toBe("closing");
});

test("a line that is dead and says no goodbye is given up after a second, and what its socket says later counts no more", () => {
  connect();
  answer({ cmdCode: 0 });
  clock.advance(15_000);
  const dead = socket();
  expect([dead.state, take()]).toEqual(["closing", []]);
  clock.advance(1000);
  expect(take()).toEqual(["-", "Disconnect", "重新连接中..", "Reconnecting"]);
  clock.advance(2000);
  socket().accept();
  take();
  // The message, the error and the close all come from the socket that was given up. Each could
  // change the state if it were heard: the message carries a code that would shut the player out.
  dead.events.onMessage(MyExternalMessage.encode({ cmdCode: 1, responseStatus: 100 }));
  dead.events.onError("lost");
  dead.end();
  expect([take(), host.sockets.length, socket().state, net.gameNet!.state]).toEqual([
    [],
    2,
    "open",
    NetNodeState.Working,
  ]);
});

test("a try that nobody hears makes way for the next after 15 s", () => {
  connect();
  socket().end();
  // Two seconds until the try, 15 s in which nobody answers it, one second for the close that is
  // never reported, and two more until the next: after 20 s the third socket is connecting, and
  // the player has seen no dialog.
  clock.advance(2000 + 15_000 + 1000 + 2000);
  expect([host.sockets.map(({ state }) => state), dialogs]).toEqual([["closed", "closing", "connecting"], []]);
});

test("a client that was busy for some seconds doesn't take that for the server's silence", () => {
  connect();
  // Bound before the spy takes its place, for the mock must reach the real method and not itself.
  // Timers that are set while this answer is handled fire 4.9 s late, as in a client whose thread
  // is blocked; those set after `mockRestore` are on time.
  const after = clock.after.bind(clock);
  const stall = vi.spyOn(clock, "after").mockImplementation((time, callback) => after(time + 4900, callback));
  answer({ cmdCode: 0 });
  stall.mockRestore();
  // With timers on time the close would come at 15,000 ms. Here it comes at 29,900, so the client
  // grants the server a full 15 s more after the late timer before it speaks of silence.
  clock.advance(29_899);
  expect([sent().length, socket().state]).toEqual([2, "open"]);
  clock.advance(1);
  expect(socket().state).toBe("closing");
});

test("answers find their callers by message id, whatever comes between", () => {
  connect();
  const heard: unknown[] = [];
  net.gameNet!.setResponeHandler(String(COMMAND), (msgId, data) => {
    ServerService.tryInvokeCallback(COMMAND, msgId, typeof data === "number" ? data : IntValue.decode(data).value);
  });
  const ask = (name: string): void => {
    const note = (value: unknown) => heard.push([name, value]);
    // `note` is given for both callbacks because the values here are plain numbers, and
    // `addListen` hands any number to the error callback. With `onOk` alone the answers 2 and 1
    // would go unheard.
    ServerService.req({ mCmd: COMMAND, dataBuf: new Uint8Array() }, note, note);
    director.step(1);
    director.step(1);
  };
  for (const name of ["first", "second", "third"]) ask(name);
  // The first message is the heartbeat of the connect. The answers then come out of order, once
  // without an id and once repeated: 9 finds no caller, and the second answer to the first request
  // finds its caller forgotten.
  const [first, second, third] = sent().slice(1);
  const body = (value: number) => IntValue.encode({ value });
  answer({ msgId: second!.msgId, dataContent: body(2) });
  answer({ dataContent: body(9) });
  answer({ msgId: first!.msgId, dataContent: body(1) });
  answer({ msgId: first!.msgId, dataContent: body(1) });
  vemo.gui = { toast: vi.fn() } as unknown as typeof vemo.gui;
  answer({ msgId: third!.msgId, responseStatus: 77 });
  expect(heard).toEqual([
    ["second", 2],
    ["first", 1],
    ["third", 77],
  ]);
});

test("a request about which the server stays silent holds up nobody after 10 s, and a late answer is still heard", () => {
  connect();
  net.gameNet!.setResponeHandler(String(COMMAND), (msgId) => void ServerService.tryInvokeCallback(COMMAND, msgId, {}));
  const [onOk, onLost] = [vi.fn(), vi.fn()];
  const ask = () => ServerService.reqUnique({ mCmd: COMMAND, dataBuf: new Uint8Array() }, onOk);
  ServerService.watch(ask, onLost);
  clock.advance(9999);
  expect([take(), onLost.mock.calls]).toEqual([["正在请求中.."], []]);
  clock.advance(1);
  expect([take(), onLost.mock.calls]).toEqual([["-"], [["silent"]]]);
  // The first silence bars the client's own requests for 3 * 2^0 = 3 s, so at 13,000 ms the
  // command is due again. The director steps end the separate cooldown; both must be over for
  // `ask` to succeed.
  clock.advance(3000);
  director.step(1);
  director.step(1);
  expect(ask()).toBe(true);
  // The id of the first request, whose caller still waits although the server counts as silent
  // about it. The second request stays open, so `onOk` is called once.
  answer({ msgId: CmdHelper._netMsgId - 1 });
  expect(onOk).toHaveBeenCalledOnce();
});

test("who asks is told once why he gets no answer", () => {
  connect();
  const losses: Loss[] = [];
  const ask = (mCmd: number): void => {
    const send = () => void ServerService.reqUnique({ mCmd, dataBuf: new Uint8Array() });
    ServerService.watch(send, (loss) => losses.push(loss));
  };
  // The second request for command 1 falls into the cooldown and is told "refused" at once,
  // without taking an id. That makes the last id but one, answered below with status 77, that of
  // the first request.
  for (const mCmd of [1, 1, 2]) ask(mCmd);
  vemo.gui = { toast: vi.fn() } as unknown as typeof vemo.gui;
  answer({ cmdMerge: 1, msgId: CmdHelper._netMsgId - 1, responseStatus: 77 });
  clock.advance(PATIENCE);
  ask(3);
  // Command 3 is cut off. Command 2 is lost here too, but its watcher has already been told
  // "silent" and says nothing more, so the list holds one loss for each call.
  socket().end();
  ask(4);
  expect(losses).toEqual(["refused", "error", "silent", "cut", "offline"]);
});

test("the busy sign doesn't wait for what is asked quietly, even for the same", () => {
  connect();
  const request = { mCmd: COMMAND, dataBuf: new Uint8Array() };
  ServerService.reqQuietly(request);
  // Lets the cooldown pass, since both requests are for one command. The second goes through
  // `req`, which doesn't mind that the quiet one still waits.
  for (const _ of [1, 2]) director.step(1);
  ServerService.req(request);
  expect(take()).toEqual(["正在请求中.."]);
  answer({ msgId: CmdHelper._netMsgId });
  expect(take()).toEqual(["-"]);
});

describe("a server that stays silent", () => {
  /** Seconds of the requests, in two minutes; those with a busy sign are marked. */
  const whileSilent = (begin: () => void, meanwhile = (_second: number): void => {}): string => {
    // Besides the connection a player is needed: `RequestLine` drops all its waiting turns while
    // `playerUid` is `0n`. The cleanup puts back what outlives the test, such as the silences
    // counted by command, which would delay requests in the next one.
    connect();
    GameManager.playerUid = 1n;
    onTestFinished(() => {
      GameManager.playerUid = 0n;
      ServerService.Dispose();
      VTimer.instance.CancelCd("test");
    });
    const times: string[] = [];
    let known = 0;
    take();
    begin();
    // Each round notes what has been sent so far and then moves both kinds of time by a quarter of
    // a second. That step is exact in binary, so `meanwhile` may compare `second` with a whole
    // number.
    for (let second = 0; second < 120; second += 0.25) {
      // Heartbeats have `cmdCode` 0 and are left out.
      const now = sent().filter(({ cmdCode }) => cmdCode === 1).length;
      if (now > known) times.push(`${Math.floor(second)}${take().includes("正在请求中..") ? "!" : ""}`);
      known = now;
      meanwhile(second);
      clock.advance(250);
      director.step(0.25);
      // Otherwise it would close the connection.
      answer({ cmdCode: 0, cmdMerge: 0 });
    }
    return times.join(" ");
  };
  const send = (...callbacks: [onOk?: () => void, onErr?: () => void]) =>
    ServerService.reqUnique({ mCmd: COMMAND, dataBuf: new Uint8Array() }, ...callbacks);
  const later: Later = (again, seconds) => void VTimer.instance.SetCd("test", seconds, null, again);

  test("is asked three times more for what is looked up, and keeps touches away once", () => {
    // Each request is given up after 10 s, and the pause then doubles: 0 + 10 + 3 = 13, 13 + 10 +
    // 6 = 29, 29 + 10 + 12 = 51. The look-up tries at intervals of its own, so its last request
    // leaves a little after it is due.
    expect(whileSilent(() => lookUp(() => void send(), later))).toBe("0! 13 29 52");
  });

  test("isn't asked again when the answer still comes", () => {
    const late = (second: number): void => {
      // Between the loss at 10 s and the repeat that is due at 13 s.
      if (second === 11) answer({ msgId: CmdHelper._netMsgId });
    };
    expect(whileSilent(() => lookUp(() => void send(), later), late)).toBe("0!");
  });

  test("hears an order ever more slowly, while a look-up makes way for the next in its line", () => {
    const asked: string[] = [];
    const as =
      (name: string): Send<void> =>
      (...callbacks) =>
        void (send(...callbacks) && asked.push(name));
    const line = new RequestLine(COMMAND);
    const begin = (): void => {
      line.lookUp(as("look-up"), () => {});
      line.order(as("order"), () => {});
    };
    // After the fourth silence the pause is 24 s: 51 + 10 + 24 = 85. By then the look-up has used
    // up its repeats, and the order takes the turn. Its own repeat would be due at 85 + 10 + 48 =
    // 143, after the two minutes.
    expect(whileSilent(begin)).toBe("0! 13 29 51 85");
    expect(asked).toEqual([...Array(4).fill("look-up"), "order"]);
  });

  test("isn't asked time and again for what it has answered to the same window", () => {
    const OTHER = CmdHelper.getMergeCmd(9, 9);
    const ask = (): void => {
      for (const mCmd of [COMMAND, OTHER]) ServerService.reqUnique({ mCmd, dataBuf: new Uint8Array() });
    };
    const answerOther = (): void => {
      const { cmdMerge, msgId } = sent().at(-1)!;
      if (cmdMerge === OTHER) answer({ cmdMerge, msgId });
    };
    const begin = (): void => {
      // `COMMAND` is already waiting when the look-up asks for both, so that part is lost and the
      // whole `ask` must be repeated. Each repeat may send `OTHER` again, which is answered at
      // once; the limit of 15 in two minutes keeps this from becoming a steady stream.
      void send();
      lookUp(ask, later);
    };
    whileSilent(begin, answerOther);
    expect(sent().filter(({ cmdMerge }) => cmdMerge === OTHER).length).toBeLessThan(15);
  });

  test("is asked no more often by several", () => {
    const poll = (): void => void send();
    // `poll` tries in each of the 480 rounds, yet five requests leave. While one waits, the unique
    // gate refuses the next, and after a silence the pause of the command does.
    expect(whileSilent(() => lookUp(poll, later), poll)).toBe("0! 13 29 51 85");
  });
});

test("windows hear that the client has caught up, also when the last of its requests gets no answer", () => {
  connect();
  const onCaughtUp = vi.fn();
  vemo.message.on(GameEvent.CaughtUp, onCaughtUp);
  const ask = (mCmd: number) =>
    ServerService.watch(
      () => void ServerService.reqQuietly({ mCmd, dataBuf: new Uint8Array() }),
      () => {},
      { isQuiet: true },
    );
  ask(1);
  ask(COMMAND);
  // Answers the second request. The first is still awaited quietly, so the event has to wait until
  // that one is given up 10 s after it was sent.
  answer({ msgId: CmdHelper._netMsgId });
  expect(onCaughtUp).not.toHaveBeenCalled();
  clock.advance(10_000);
  expect(onCaughtUp).toHaveBeenCalledOnce();
});

describe("a start that costs a ticket", () => {
  const LOOK_UP = CmdHelper.getMergeCmd(6, 1);
  const prepare = () => {
    connect();
    GameManager.playerUid = 1n;
    onTestFinished(() => void (GameManager.playerUid = 0n));
    for (const command of [COMMAND, LOOK_UP])
      net.gameNet!.setResponeHandler(String(command), (msgId) => {
        ServerService.tryInvokeCallback(command, msgId, {});
      });
    const line = new RequestLine(COMMAND);
    const onDone = vi.fn();
    const request = (mCmd: number) => ({ mCmd, dataBuf: new Uint8Array() });
    /** When asked, the server says that it hasn't begun any. */
    const start = () =>
      line.start(
        (...callbacks) => ServerService.reqUnique(request(COMMAND), ...callbacks),
        (tell) => ServerService.reqUnique(request(LOOK_UP), () => tell(false)),
        onDone,
      );
    // Moves the clock and the director together, because a start needs both: the patience of its
    // request runs on the one, the line's pause before the next turn on the other.
    const wait = (seconds: number): void => {
      for (let step = 0; step < 4 * seconds; step++) {
        clock.advance(250);
        director.step(0.25);
      }
    };
    // Answers all requests for the command that went out over the current socket and tells how
    // many there were. After a reconnect those of the old socket are no longer among them.
    const reply = (command: number): number => {
      const asked = sent().filter(({ cmdMerge }) => cmdMerge === command);
      for (const { msgId } of asked) answer({ cmdMerge: command, msgId });
      return asked.length;
    };
    return { start, onDone, wait, reply };
  };

  test("isn't sent again while the connection lives, and of late answers one begins a fight", () => {
    const { start, onDone, wait, reply } = prepare();
    start();
    wait(11);
    // The line is still busy asking what has become of the first start, and no touch is being
    // answered, so this changes nothing. Exactly one look-up is therefore found.
    start();
    // The server says that nothing has begun. As the connection was never cut, the order might
    // still be carried out, so the turn ends without sending it again.
    expect(reply(LOOK_UP)).toBe(1);
    wait(3);
    start();
    // Both starts are answered now, the one given up long ago and the new one. The first answer
    // raises `begun`, the second finds it changed, and `onDone` is called once.
    expect([onDone.mock.calls.length, reply(COMMAND), onDone.mock.calls.length]).toEqual([0, 2, 1]);
  });

  test("is sent again when it was lost with the connection, though silence had come first", () => {
    const { start, onDone, wait, reply } = prepare();
    start();
    wait(11);
    // The first request has already been reported as silent. It is the look-up sent after it that
    // is told "cut", which sets `wasCut` on the turn and so allows the order to be sent again.
    socket().end();
    wait(2);
    socket().accept();
    NetNode.IS_LOGIN = true;
    wait(1);
    // Over the new connection the question goes out before the order. The answer that nothing has
    // begun makes the line send the order at once, and so the next count finds one.
    expect([reply(COMMAND), reply(LOOK_UP)]).toEqual([0, 1]);
    expect([reply(COMMAND), onDone.mock.calls.length]).toEqual([1, 1]);
  });
});

test("what the server refuses after a break is asked again, three times at most, and shown once", () => {
  connect();
  const toast = vi.fn();
  vemo.gui = { toast } as unknown as typeof vemo.gui;
  const text = vi.spyOn(LocalizationManager.instance, "getError").mockReturnValue("too busy");
  GameManager.playerUid = 1n;
  class ShopModel extends BaseModel {
    override AddMessageListener(): void {
      this.catchUpBy(() => void ServerService.reqQuietly({ mCmd: COMMAND, dataBuf: new Uint8Array() }));
    }
  }
  new ShopModel(ModelManager.instance).Setup(null);
  /** Seconds until each request, of which the last `refusals` are answered. */
  const pausesAfterBreak = (refusals: number): number[] => {
    const pauses: number[] = [];
    vemo.message.dispatchEvent(NetEvent.GameServerReconnected);
    let known = sent().length;
    for (let second = 1; second <= 30; second++) {
      director.step(1);
      if (sent().length === known) continue;
      known = sent().length;
      pauses.push(second);
      // The first `refusals` requests get status 77 and those after them 0. With 1, the repeat at
      // second 4 succeeds and the asking ends; with 99, all are refused, and the gaps of 3, 6 and
      // 12 s lead to 22, after which no more follow.
      answer({ msgId: sent().at(-1)!.msgId, responseStatus: pauses.length > refusals ? 0 : 77 });
    }
    return pauses;
  };
  expect([pausesAfterBreak(1), pausesAfterBreak(99)]).toEqual([
    [1, 4],
    [1, 4, 10, 22],
  ]);
  // Once for each break, although the second one brought four refusals.
  expect(toast).toHaveBeenCalledTimes(2);
  text.mockRestore();
  GameManager.playerUid = 0n;
});

test("the gate refuses what must not go out, and keeps nothing of it", () => {
  connect();
  const onOk = vi.fn();
  const record = (mCmd: number) => ({ mCmd, dataBuf: new Uint8Array() });
  NetNode.IS_LOGIN = false;
  expect(ServerService.req(null, onOk)).toBe(false);
  // The missing login is noticed before the cooldown begins, so the forced request for the same
  // command passes right after it. The next forced one fails on the cooldown, which `force`
  // doesn't lift.
  expect(ServerService.req(record(1), onOk)).toBe(false);
  expect(ServerService.req(record(1), onOk, null, true, true)).toBe(true);
  expect(ServerService.req(record(1), onOk, null, true, true)).toBe(false);
  socket().state = "closing";
  take();
  expect(ServerService.req(record(2), onOk, null, true, true)).toBe(false);
  expect(take()).toEqual([]);
  // This request had got an id and a listener before the closing socket turned it away. False
  // shows that the listener was taken out again.
  expect(ServerService.tryInvokeCallback(2, CmdHelper._netMsgId, {})).toBe(false);
});

/** Answers what taps there. */
function button(onTap: () => void): () => void {
  const node = new Node("button");
  node.addComponent(UITransform).setSize(100, 100);
  director.scene.addChild(node);
  node.on(TouchType.end, onTap);
  return () => {
    // The point lies within the 100 by 100 button, and the same touch ends where it began, which
    // makes it a tap.
    touches.start(1, 0, 0);
    touches.end(1, 0, 0);
  };
}

test("requests that follow from each other keep touches away for 10 s after the tap in all", () => {
  connect();
  net.gameNet!.setResponeHandler(String(COMMAND), (msgId) => void ServerService.tryInvokeCallback(COMMAND, msgId, {}));
  // Passes itself as its own callback, so each answer sends the next request in the chain.
  const ask = (): void => void ServerService.req({ mCmd: COMMAND, dataBuf: new Uint8Array() }, ask);
  const after = (milliseconds: number, act = (): void => {}): string | undefined => {
    clock.advance(milliseconds);
    for (const _ of [1, 2]) director.step(1);
    act();
    return take().at(-1);
  };
  const reply = (): void => answer({ msgId: CmdHelper._netMsgId });
  const tap = button(ask);
  // Tap at 0 s, and an answer at 6 s whose follow-up shows the sign again. At 10 s the sign goes
  // although that follow-up has waited only 4 s, because the time counts from the tap. The answer
  // at 12 s sends one more request, but brings no sign back.
  expect([after(0, tap), after(6000, reply), after(4000), after(2000, reply)]).toEqual([
    "正在请求中..",
    "正在请求中..",
    "-",
    "-",
  ]);
});

test("a second tap is refused, but no tap is lost since the client has just asked for the same by itself", () => {
  connect();
  const NEXT = CmdHelper.getMergeCmd(6, 27);
  for (const command of [COMMAND, NEXT])
    net.gameNet!.setResponeHandler(String(command), (msgId) => {
      ServerService.tryInvokeCallback(command, msgId, {});
    });
  const ask = (mCmd: number, onOk?: () => void) =>
    ServerService.reqUnique({ mCmd, dataBuf: new Uint8Array() }, onOk, null, false);
  const onOpen = vi.fn();
  const tap = button(() => void ask(COMMAND, () => void ask(NEXT, onOpen)));
  const reply = (mCmd: number) => answer({ cmdMerge: mCmd, msgId: CmdHelper._netMsgId });

  // No director step follows in this test, so all cooldowns stay in force. The taps pass or fail
  // by the names of the pauses alone: the client's own request doesn't hold up the first tap,
  // while the first tap holds up the second.
  ask(COMMAND);
  reply(COMMAND);
  ServerService.watch(
    () => void ask(NEXT),
    () => {},
    { isQuiet: true },
  );
  tap();
  tap();
  reply(COMMAND);
  // The client still waits quietly for an earlier `NEXT`. Since the player has tapped for this
  // one, it isn't held to be a duplicate and leaves all the same: two of each command make four.
  reply(NEXT);
  expect(onOpen).toHaveBeenCalledOnce();
  expect(sent().filter(({ cmdCode }) => cmdCode === 1)).toHaveLength(4);
});

test("message ids start again after 2,000,000,001", () => {
  // The last id handed out; the next is one higher, and after 2,000,000,001 the count goes back to
  // 1.
  CmdHelper._netMsgId = 2_000_000_000;
  expect([CmdHelper.getNetMsgId(), CmdHelper.getNetMsgId()]).toEqual([2_000_000_001, 1]);
});

test("a code that cuts the connection off shows a dialog whose button connects as soon as the close has arrived", () => {
  connect();
  answer({ responseStatus: -1003 });
  expect(dialogs).toMatchObject([{ contentText: "断开连接", sureBtnText: "重启游戏", cancelBtnText: "重新连接" }]);
  dialogs[0]!.cancelCallBack!();
  // The button was pressed before the old socket reported its close, so the wish to connect is
  // kept until then.
  expect(host.sockets).toHaveLength(1);
  socket().end();
  expect(host.sockets).toHaveLength(2);
  take();
  socket().accept();
  expect(take()).toEqual(["-", "-", "Reconnected", "Connected"]);
});

test.each([
  ["is refused", fail, ["!与服务器断开"]],
  ["only hangs", () => clock.advance(15_000 + 1000), []],
])("when the player's own try after such a code %s, the usual ones follow", (_what, end, dialog) => {
  connect();
  GameManager.playerUid = 1n;
  onTestFinished(() => {
    GameManager.playerUid = 0n;
  });
  answer({ responseStatus: -1004 });
  socket().end();
  dialogs[0]!.cancelCallBack!();
  take();
  // Either the host reports an error, which brings the dialog, or nothing comes at all and the try
  // is given up after 15 s and the second allowed for closing, without a dialog. Both ways the
  // next try follows two seconds later.
  end();
  expect(take().filter((entry) => entry.startsWith("!"))).toEqual(dialog);
  clock.advance(2000);
  socket().accept();
  expect([host.sockets.length, take().slice(-2)]).toEqual([3, ["Reconnected", "Connected"]]);
});

test("other codes: shut out without a way back in the phone app, connected anew after 103", () => {
  connect();
  host.flags.native = true;
  plugForTest(netSlots, { sdk: { onLogout: vi.fn(), restartGame: vi.fn(), getDeviceInfo: () => undefined } });
  answer({ responseStatus: 100 });
  expect(dialogs[0]).toMatchObject({ sureBtnText: "重新登陆", contentText: "" });
  // Without this callback the dialog offers no way to connect again; its one button leads to the
  // logout of the platform's SDK.
  expect(dialogs[0]).not.toHaveProperty("cancelCallBack");
  dialogs[0]!.sureCallBack();
  expect(netSlots.sdk?.onLogout).toHaveBeenCalledOnce();

  take();
  answer({ responseStatus: 103 });
  expect(take()).toEqual(["DisconnectAndReConnet"]);
});
