/*
 * Plays the way from launch into the game through a simulated visitor who taps, types and waits
 * for windows, against a sandbox server. Every test builds its outing with go, which also arranges
 * the clean-up. The tests then compare what was traced or opened on the way with the expected
 * order, so they cover login stages, greeting windows and a channel login that is refused.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import "../features/index.ts";
import "../../sandbox/features/index.ts";
import { VETERAN } from "../../sandbox/server/index.ts";
import { inNode } from "../../sandbox/tour/inNode.ts";
import { logIn } from "../../sandbox/tour/launch.ts";
import { Outing } from "../../sandbox/tour/Outing.ts";
import type { Stop } from "../../sandbox/tour/stop.ts";
import { output } from "../engine/base/console.ts";
import { DirectorEvent, director } from "../engine/core/Director.ts";
import { Veil } from "../engine/draw/Veil.ts";
import { seen } from "../engine/testing.ts";
import { GameEvent } from "../framework/events/GameEvent.ts";
import { vemo } from "../framework/vemo.ts";
import { UIModuleEvent } from "../framework/window/UIModuleManager.ts";
import { loginType, NetConfig } from "../net/login/NetConfig.ts";
import type { ChannelLogin, ChannelSdk } from "../platform/channel/ChannelSdk.ts";

/**
 * Fields of the given stop replace the defaults, so go({ from: "launch" }) still waits for
 * MainView. The outing ends when the test finishes, even if an expectation failed.
 */
function go(stop: Partial<Stop>): Outing {
  vi.spyOn(output, "log").mockImplementation(() => {});
  const outing = new Outing({ name: "MainView", window: "MainView", ...stop }, "cn", inNode);
  onTestFinished(() => outing.end());
  return outing;
}

test.each([
  ["a new hero", "newcomer", ["CreatePlayer", "LoginPlayer"]],
  ["who returns", VETERAN, ["LoginPlayer"]],
])("%s may tap twice on the button into the game", async (_name, account, stages) => {
  const { visitor, stage } = go({ from: "launch" });
  const trace = vi.spyOn(vemo.log, "trace").mockClear();
  // Both requests are slowed by 3000 so that the repeated taps below fall into the time when an
  // answer is still due.
  for (const request of ["account/create", "1-1"]) stage.server.faults.next(request, { delay: 3000 });
  await visitor.until("AccountInput");
  await visitor.type("AccountInput", account);
  for (const name of ["LoginBtn", "privacyToggle"]) await visitor.tap(name);
  const button = await visitor.reach("enterBtn");
  let gaps = 0;
  // Runs before each draw and counts frames that show the player nothing. As every() is true for
  // an empty list, a frame with none of the three windows counts as well as one where all of them
  // are veiled.
  const look = (): void => {
    const shown = ["LoginView", "InitLoadView", "MainView"].flatMap((window) => seen(window) ?? []);
    if (shown.every((window) => Veil.isOver(window))) gaps++;
  };
  director.events.on(DirectorEvent.beforeDraw, look);
  onTestFinished(() => director.events.off(DirectorEvent.beforeDraw, look));
  for (let taps = 0; taps < 3; taps++) {
    await visitor.tapAt(button, true);
    await visitor.wait(0.3);
  }
  await visitor.until("InitLoadView");
  expect(seen("TipsView")).toBeUndefined();
  await visitor.wait(1);
  await visitor.tap("ClearCache");
  await visitor.until("TipsView");
  await visitor.until("MainView");
  await visitor.wait(0.5);
  expect([gaps, seen("TipsView")]).toEqual([0, undefined]);
  // Lines that don't match yield an empty list and vanish in flatMap. A stage started twice by the
  // extra taps would appear twice here and fail the comparison.
  const begun = trace.mock.calls.flatMap(([line]) => /Start.*Procedure(\w+Player)/.exec(String(line))?.[1] ?? []);
  expect(begun).toEqual(stages);
});

test("once the game shows, its greetings open in their order; after a logout none is left over for the next hero", async () => {
  const { visitor } = go({});
  let shown: string[] = [];
  vemo.message.on(UIModuleEvent.OpenUI, (_event, window) => void shown.push(String(window)));
  // Each finished load empties the list, so the expectations see just the windows opened after the
  // latest one.
  vemo.message.on(GameEvent.LoadFinish, () => void (shown = []));

  await logIn(visitor, VETERAN);
  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  await logIn(visitor, "newcomer");
  await visitor.wait(2);
  expect(shown).toEqual([]);

  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  await logIn(visitor, VETERAN);
  await visitor.wait(2);
  const greetings = ["HookView", "NoticeView", "DiscountBenefitsView", "AncientGiftView", "WarCarGiftView"];
  expect(shown.filter((window) => greetings.includes(window))).toEqual(greetings);
});

test("who closes the channel's own login window is asked again, however often", async () => {
  const { visitor, stage } = go({ from: "launch" });
  Object.assign(NetConfig.instance, { login_type: loginType.RUD });
  // Calls one to three are refused and the fourth succeeds, which is why the sure button is tapped
  // three times below.
  let refusals = 0;
  const channelSdk: Partial<ChannelSdk> = {
    init: (_code, _key, _flag, done) => done({ status: true }),
    setSwitchAccountNotification() {},
    setLogoutNotification() {},
    login: (done: (login: ChannelLogin) => void) =>
      ++refusals > 3
        ? done({ status: true, data: { uid: "newcomer", token: "", username: "" } })
        : done({ status: false, message: "取消", data: null }),
  };
  Object.assign(stage.host, { channelSdk });
  for (let taps = 0; taps < 3; taps++) await visitor.tap("sureButton");
  await visitor.until("enterBtn");
});
