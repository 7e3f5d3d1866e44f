/*
 * Checks the bridge to the phone app against a fake app that records what is sent and can say what
 * the real one would. Requests go out through the bridge, answers come back through say, and
 * logouts and channel updates are caught by one shared listener on the message bus.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { output } from "../../../engine/base/console.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { vemo } from "../../../framework/vemo.ts";
import type { PayData } from "../../../net/login/loginRecords.ts";
import { NetConfig } from "../../../net/login/NetConfig.ts";
import { useHost } from "../../../platform/Host.ts";
import { FakeNativeApp } from "../../../platform/native/FakeNativeApp.ts";
import { RecordingHost } from "../../../platform/RecordingHost.ts";
import { NativeBridge } from "./NativeBridge.ts";

vi.spyOn(output, "log").mockImplementation(() => {});

let app: FakeNativeApp;
let bridge: NativeBridge;
const raised = vi.fn();
// Registered once for the whole run; beforeEach clears the recorded calls, not the listener.
for (const event of [GameEvent.LogoutSuccess, GameEvent.ChannelTypeUpdate]) vemo.message.on(event, raised, null);

beforeEach(() => {
  const host = new RecordingHost();
  useHost(host);
  app = host.native = new FakeNativeApp();
  // The former bridge counts as registered and would not listen to the new app, so it has to go
  // before instance is read.
  NativeBridge.reset();
  bridge = NativeBridge.instance;
  bridge.onNativeRegisterAllScriptEvent();
  // The second call must change nothing. With double listeners a switched account would raise its
  // event twice.
  bridge.onNativeRegisterAllScriptEvent();
  raised.mockClear();
});

test("an answer goes once to the last who asked, failures as they came", () => {
  const [first, second, ready, agreed] = [vi.fn(), vi.fn(), vi.fn(), vi.fn()];
  bridge.login(first);
  bridge.login(second);
  bridge.init(ready);
  bridge.privacy(agreed);
  expect(app.sent).toEqual([["login", `{"name":""}`], ["login", `{"name":""}`], ["init"], ["privacy"]]);
  const refusal = { code: 7, accountId: "", token: "", channelId: "", msg: "banned" };
  // Everything is said twice. The bridge forgets a callback before calling it, so the second round
  // finds nobody waiting.
  for (let i = 0; i < 2; i++) {
    app.say("loginSuccess", refusal);
    app.say("initSuccess", { code: 1000, msg: "" });
    app.say("privacySuccess");
  }
  expect(first).not.toHaveBeenCalled();
  expect([second.mock.calls, ready.mock.calls, agreed.mock.calls]).toEqual([
    [[refusal]],
    [[{ code: 1000, msg: "" }]],
    [[]],
  ]);
});

test("a switched account waits for the next login, a logout forgets it; each is heard once", () => {
  const config = NetConfig.instance;
  app.say("switchAccountSuccess", { accountId: "b", token: "t", channelId: "c" });
  expect(config).toMatchObject({ bChangeAccount: true, accountId: "b", token: "t", login_channel: "c" });
  expect(raised).toHaveBeenCalledOnce();
  // "logout" is merely logged; the flag falls with "logoutSuccess".
  app.say("logout");
  expect(config.bChangeAccount).toBe(true);
  app.say("logoutSuccess");
  expect(config.bChangeAccount).toBe(false);
  app.say("getChannelTypeSuccess");
  expect(raised.mock.calls.map(([event]) => event)).toEqual([
    GameEvent.LogoutSuccess,
    GameEvent.LogoutSuccess,
    GameEvent.ChannelTypeUpdate,
  ]);
});

test("records travel as JSON, texts as they are; outside the app nothing is sent", () => {
  const payment = { orderId: "1", amount: 0.01 } as PayData;
  bridge.pay(payment);
  bridge.openUrl("https://a.example/");
  expect(app.sent).toEqual([
    ["pay", `{"orderId":"1","amount":0.01}`],
    ["openUrl", "https://a.example/"],
  ]);
  // This host has no native app, so the payment is dropped and the former app still counts two
  // messages.
  useHost(new RecordingHost());
  bridge.pay(payment);
  expect(app.sent).toHaveLength(2);
});
