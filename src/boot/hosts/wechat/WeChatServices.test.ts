/*
 * Drives the platform services against a recording host and a fake platform, so no device is
 * needed. A test calls a service, then plays the platform's part by raising its events or by
 * presetting its answers, and checks the calls that the fakes recorded. Host, platform and
 * services are made anew before each test, while the spies on the console last for the whole run.
 * Where an answer comes later, the test has to await `settled` before it looks.
 */
import { beforeEach, expect, test, vi } from "vitest";
import "../../../../sandbox/testkit/bareHero.ts";
import { output } from "../../../engine/base/console.ts";
import { Node } from "../../../engine/core/Node.ts";
import { UITransform } from "../../../engine/core/UITransform.ts";
import { view } from "../../../engine/core/view.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { ModelManager } from "../../../framework/models/ModelManager.ts";
import { modelForTest } from "../../../framework/slots/testing.ts";
import { vemo } from "../../../framework/vemo.ts";
import { loginSettings, loginType } from "../../../net/login/loginSettings.ts";
import { useHost } from "../../../platform/Host.ts";
import { type FakeWeChat, fakeWeChat } from "../../../platform/minigame/FakeWeChat.ts";
import { RecordingHost } from "../../../platform/RecordingHost.ts";
import { PlvSdk } from "../union/PlvSdk.ts";
import { WeChatServices } from "./WeChatServices.ts";

// Sharing, subscribing and launch options go through the `union` getter, which yields the platform
// for this login type alone; with another they would do nothing.
loginSettings.type = loginType.PLV;
vi.spyOn(output, "log").mockImplementation(() => {});
const errors = vi.spyOn(output, "error").mockImplementation(() => {});

let host: RecordingHost;
let weChat: FakeWeChat;
let services: WeChatServices;

beforeEach(() => {
  useHost((host = new RecordingHost()));
  weChat = host.weChat = fakeWeChat();
  PlvSdk.reset();
  services = new WeChatServices();
  // The spy is shared by all tests, so errors logged earlier would otherwise count in the one that
  // expects exactly one.
  errors.mockClear();
});

/**
 * `setImmediate` fires after the promise callbacks already queued, so answers delivered through
 * them have arrived by then.
 */
const settled = () => new Promise((resolve) => setImmediate(resolve));

test("requests that need a tap wait for the next one; a kind of message is asked for once", () => {
  services.onSubscribeMessage("HOOK_FULL", "t1");
  services.onSubscribeMessage("HOOK_FULL", "t1");
  services.onSubscribeSystemMessage();
  expect(weChat.optionsOf("requestSubscribeMessage")).toEqual([]);
  weChat.raise("onTouchEnd");
  weChat.raise("onTouchEnd");
  // The first tap emptied the queue, so the second asked nothing. This kind is now remembered and
  // stays out of the queue; the system request has no such memory and is asked for again, which
  // makes two.
  services.onSubscribeMessage("HOOK_FULL", "t1");
  services.onSubscribeSystemMessage();
  weChat.raise("onTouchEnd");
  expect(weChat.optionsOf("requestSubscribeMessage")).toMatchObject([{ tmplIds: ["t1"] }]);
  expect(weChat.optionsOf("requestSubscribeSystemMessage")).toHaveLength(2);
});

test("a shared card names the inviter, whom the invited player's launch tells", () => {
  services.onShareAppMessage();
  const empty = { title: "", imageUrl: "", query: "", imageUrlId: "", path: "" };
  expect(weChat.raise("onShareAppMessage")).toEqual(empty);

  const onShareGameReq = vi.fn();
  const getShareCfg = () => ({ nameId: 0, imageUrl: "https://a.example/1.png", path: "index" });
  modelForTest("InviteFriendModel", { getShareCfg, onShareGameReq });
  // The id is a bigint, which a template string writes without its suffix: 42n becomes "42".
  Object.assign(ModelManager.instance.LoginModel, { id: 42n });
  services.onShareMessage(1);
  expect(weChat.optionsOf("shareAppMessage")).toMatchObject([{ query: "inviterRoleId=42", path: "index" }]);
  expect(onShareGameReq).toHaveBeenCalledOnce();

  weChat.answers.getLaunchOptionsSync = { query: { inviterRoleId: "42" } };
  expect(services.getLaunchOptions()).toBe("42");
  host.weChat = undefined;
  expect(services.getLaunchOptions()).toBe("");
});

test("a button of the platform lies exactly over its node, wherever the design area lies in the window", () => {
  view.setDesignSize(720, 1280, "showAll");
  view.resize(400, 640);
  const node = new Node("club");
  node.addComponent(UITransform).contentSize = { width: 72, height: 128 };
  node.setPosition(360, 640);
  services.createWxGameClubButton(node);
  const [{ style }] = weChat.optionsOf("createGameClubButton") as [{ style: object }];
  // The scale is the smaller of 400/720 and 640/1280, so 0.5. The design area is then 360 wide and
  // leaves 20 at each side. The node's left edge, 360 - 36 = 324, lands at 324 * 0.5 + 20 = 182;
  // its top, 704 from the bottom, at (1280 - 704) * 0.5 = 288.
  expect(style).toMatchObject({ left: 182, top: 288, width: 36, height: 64 });
});

test("who refuses the privacy terms leaves the game; off the platform nobody is asked", async () => {
  const raised = vi.fn();
  vemo.message.on(GameEvent.GamePrivacyAuthorize, raised);
  weChat.answers.requirePrivacyAuthorize = { fails: "denied" };
  services.requirePrivacyAuthorize();
  await settled();
  expect([host.calls, services.getPrivacyAuthorize()]).toEqual([["exit"], false]);
  host.weChat = undefined;
  services.requirePrivacyAuthorize();
  // Without a platform consent is given at once, so nothing is awaited. A single event in total
  // also proves that the refusal raised none.
  expect([raised.mock.calls.length, services.getPrivacyAuthorize()]).toEqual([1, true]);
});

// -1 and 3 miss the list of strengths and fall back to light; a missing strength takes the
// default, 2.
test.each([
  [-1, "light"],
  [1, "medium"],
  [undefined, "heavy"],
  [3, "light"],
])("a vibration of strength %s is %s", (strength, kind) => {
  services.onVibrateShort(strength);
  expect(host.calls).toEqual([`vibrate ${kind}`]);
});

test("the battery is told in percent", () => {
  const told = vi.fn();
  // The loop assigns each level straight to the host before its body asks for it.
  for (host.batteryLevel of [0.57, 0.578]) services.getBatteryInfo(told);
  expect(told.mock.calls).toEqual([[57], [57.8]]);
});

test("the saved tables are removed as a whole; when that fails it is logged, and the way goes on", async () => {
  const done = vi.fn();
  services.onWxRemoveAllSavedFile(done);
  // No folder exists yet, so `done` is called at once, without a removal.
  expect(done).toHaveBeenCalledOnce();
  services.onWxMkdir("gameconfig");
  services.onWxWriteFile("gameconfig/tba_1.bin", "x");
  weChat.files.broken = (path) => path === "user/gameconfig";
  services.onWxRemoveAllSavedFile(done);
  await settled();
  expect([done.mock.calls.length, errors.mock.calls.length, weChat.files.files.size]).toEqual([2, 1, 1]);
  weChat.files.broken = () => false;
  services.onWxRemoveAllSavedFile(done);
  await settled();
  expect([done.mock.calls.length, weChat.files.files.size]).toEqual([3, 0]);
  // The path is checked before the platform is called, so this throws at the caller instead of
  // reaching the `fail` callback.
  expect(() => services.onWxWriteFile("gameconfig/../../x", "x")).toThrow("leads out");
});

test("a new version starts when the player agrees", async () => {
  services.onWxUpdateManager();
  // The answer must be in place before the event, which opens the question.
  weChat.answers.showModal = { confirm: true };
  weChat.raise("onUpdateReady");
  await settled();
  expect(weChat.calls.map(({ name }) => name)).toContain("applyUpdate");
});
