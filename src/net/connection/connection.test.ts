import { beforeEach, expect, test, vi } from "vitest";
import { ManualClock, useClock } from "../../engine/base/clock.ts";
import { output } from "../../engine/base/console.ts";
import { director } from "../../engine/core/Director.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { BaseModel } from "../../framework/models/BaseModel.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { plugForTest } from "../../framework/slots/testing.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { useHost } from "../../platform/Host.ts";
import { type RecordedSocket, RecordingHost } from "../../platform/RecordingHost.ts";
import { IntValue, LongValue, MyExternalMessage } from "../messages/envelope.ts";
import { netSlots, type TipsData } from "../slots.ts";
import { CmdHelper } from "./CmdHelper.ts";
import { GameNetManager } from "./GameNetManager.ts";
import { NetEvent } from "./NetEvent.ts";
import { NetNode } from "./NetNode.ts";
import { ServerService } from "./ServerService.ts";

for (const method of ["log", "warn", "error", "info"] as const) vi.spyOn(output, method).mockImplementation(() => {});

let clock: ManualClock;
let host: RecordingHost;
let net: GameNetManager;
/** What the client heard and the player saw, in order. */
let seen: string[];
let dialogs: TipsData[];

const socket = (): RecordedSocket => host.sockets.at(-1)!;
const sent = (of = socket()) => of.sent.map((bytes) => MyExternalMessage.decode(bytes));
const take = (): string[] => seen.splice(0);
const COMMAND = CmdHelper.getMergeCmd(6, 26);

function answer(envelope: Partial<MyExternalMessage>): void {
  socket().events.onMessage(MyExternalMessage.encode({ cmdCode: 1, cmdMerge: COMMAND, ...envelope }));
}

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

function connect(): void {
  net.connect2("ws://game");
  socket().accept();
  NetNode.IS_LOGIN = true;
  take();
}

/** A try that nobody answers: hosts report the error first, then the close. */
function fail(): void {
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

  director.step(1);
  director.step(1);
  NetNode.IS_LOGIN = true;
  expect(ask()).toBe(true);
  answer({ msgId: CmdHelper._netMsgId - 1 });
  expect([onOk.mock.calls.length, take()]).toEqual([0, ["正在请求中..", "-"]]);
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
  expect([seen.at(-1), clock.pending]).toEqual(["Closed", 0]);

  take();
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
  expect(net.connect2("ws://other")).toBe(true);
  expect(host.sockets).toHaveLength(1);
  socket().end();
  socket().accept();
  expect([socket().address, seen]).toEqual(["ws://other", ["-", "Disconnect", "正在连接中..", "-", "-", "Connected"]]);
});

test("the close after an error starts the reconnect, but not when a newer connect was accepted", () => {
  connect();
  answer({});
  const old = socket();
  old.events.onError("lost");
  dialogs[0]!.cancelCallBack!();
  socket().accept();
  take();
  old.end();
  clock.advance(60_000);
  expect([take(), host.sockets.length, socket().state]).toEqual([[], 2, "open"]);
});

test("after a sleep of the machine the connection begins anew, though it still seems to live", () => {
  connect();
  clock.sleep(60_000);
  clock.advance(10_000);
  answer({ cmdCode: 0 });
  expect([sent().length, socket().state]).toEqual([2, "open"]);
  clock.sleep(3_600_000);
  clock.advance(10_000);
  expect([sent().length, socket().state]).toEqual([2, "closing"]);
});

test("silence closes the connection 15 s after the last message; one more heartbeat follows an unanswered one", () => {
  connect();
  clock.advance(60_000);
  expect([sent().length, socket().state]).toEqual([2, "open"]);
  const now = BigInt(clock.date()) + 5000n;
  answer({ cmdCode: 0, cmdMerge: 0, dataContent: LongValue.encode({ value: now }) });
  clock.advance(14_999);
  expect([sent().length, socket().state]).toEqual([3, "open"]);
  clock.advance(1);
  expect(socket().state).toBe("closing");
});

test("a client that was busy for some seconds doesn't take that for the server's silence", () => {
  connect();
  const after = clock.after.bind(clock);
  const stall = vi.spyOn(clock, "after").mockImplementation((time, callback) => after(time + 4900, callback));
  answer({ cmdCode: 0 });
  stall.mockRestore();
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
    ServerService.req({ mCmd: COMMAND, dataBuf: new Uint8Array() }, note, note);
    director.step(1);
    director.step(1);
  };
  for (const name of ["first", "second", "third"]) ask(name);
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
  expect([take(), onLost.mock.calls]).toEqual([["-"], [[true]]]);
  director.step(1);
  director.step(1);
  expect(ask()).toBe(true);
  answer({ msgId: CmdHelper._netMsgId - 1 });
  expect(onOk).toHaveBeenCalledOnce();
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
      answer({ msgId: sent().at(-1)!.msgId, responseStatus: pauses.length > refusals ? 0 : 77 });
    }
    return pauses;
  };
  expect([pausesAfterBreak(1), pausesAfterBreak(99)]).toEqual([
    [1, 4],
    [1, 4, 7, 10],
  ]);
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
  expect(ServerService.req(record(1), onOk)).toBe(false);
  expect(ServerService.req(record(1), onOk, null, true, true)).toBe(true);
  expect(ServerService.req(record(1), onOk, null, true, true)).toBe(false);
  socket().state = "closing";
  take();
  expect(ServerService.req(record(2), onOk, null, true, true)).toBe(false);
  expect(take()).toEqual([]);
  expect(ServerService.tryInvokeCallback(2, CmdHelper._netMsgId, {})).toBe(false);
});

test("message ids start again after 2,000,000,001", () => {
  CmdHelper._netMsgId = 2_000_000_000;
  expect([CmdHelper.getNetMsgId(), CmdHelper.getNetMsgId()]).toEqual([2_000_000_001, 1]);
});

test("a code that cuts the connection off shows a dialog whose button connects as soon as the close has arrived", () => {
  connect();
  answer({ responseStatus: -1003 });
  expect(dialogs).toMatchObject([{ contentText: "断开连接", sureBtnText: "重启游戏", cancelBtnText: "重新连接" }]);
  dialogs[0]!.cancelCallBack!();
  expect(host.sockets).toHaveLength(1);
  socket().end();
  expect(host.sockets).toHaveLength(2);
  take();
  socket().accept();
  expect(take()).toEqual(["-", "-", "Reconnected", "Connected"]);
});

test("other codes: shut out without a way back in the phone app, connected anew after 103", () => {
  connect();
  host.flags.native = true;
  plugForTest(netSlots, { sdk: { onLogout: vi.fn(), restartGame: vi.fn(), getDeviceInfo: () => undefined } });
  answer({ responseStatus: 100 });
  expect(dialogs[0]).toMatchObject({ sureBtnText: "重新登陆", contentText: "" });
  expect(dialogs[0]).not.toHaveProperty("cancelCallBack");
  dialogs[0]!.sureCallBack();
  expect(netSlots.sdk?.onLogout).toHaveBeenCalledOnce();

  take();
  answer({ responseStatus: 103 });
  expect(take()).toEqual(["DisconnectAndReConnet"]);
});
