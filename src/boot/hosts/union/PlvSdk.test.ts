/*
 * Drives the real SDK against a local HTTP server that plays the publisher's service, with a fake
 * WeChat, a Node host and a manual clock in place of the platform. Before each test the recorded
 * requests, the replies, the clock and the host are set up afresh, and restart builds a controller
 * on them. Calling restart again within a test stands for another start of the game on the same
 * storage. The tests look at answers, received bodies and stored values, and poll with vi.waitFor
 * for requests that the SDK doesn't wait for.
 */
import { createHash } from "node:crypto";
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { NodeHost } from "../../../../sandbox/testkit/NodeHost.ts";
import { ManualClock, useClock } from "../../../engine/base/clock.ts";
import { output } from "../../../engine/base/console.ts";
import { useHost } from "../../../platform/Host.ts";
import { type FakeWeChat, fakeWeChat } from "../../../platform/minigame/FakeWeChat.ts";
import { sdkSettings } from "../../sdk/sdkSettings.ts";
import { PlvSdk } from "./PlvSdk.ts";
import type { UnionCharge, UnionRoleReport } from "./records.ts";
import { WxPlvController } from "./WxPlvController.ts";

type Body = Record<string, unknown>;

vi.spyOn(output, "log").mockImplementation(() => {});

/** The publisher's service. What isn't signed as its protocol asks it refuses; what it isn't told to answer succeeds. */
const received: { path: string; body: Body }[] = [];
/**
 * Maps a path to the fields laid over the default success reply; an entry with a code of its own
 * turns the success into a refusal.
 */
const answers = new Map<string, object>();
/**
 * callServerPay sends no signature, and customReport one made by another rule, so isSigned would
 * refuse both.
 */
const UNSIGNED = ["notify/wxcx", "behavlog/customAction/yanfa"];
const service = createServer(async (request, response) => {
  let text = "";
  for await (const part of request) text += part;
  // Without the leading slash the path reads as the controller passes it to send.
  const path = request.url!.slice(1);
  const body = JSON.parse(text) as Body;
  received.push({ path, body });
  const accepted = UNSIGNED.includes(path) || isSigned(body);
  // A refusal also goes out with HTTP status 200; otherwise send would drop the body and answer
  // with the status instead.
  response.end(JSON.stringify(accepted ? { code: 1000, msg: "", ...answers.get(path) } : { code: 403, msg: "sign" }));
});

/**
 * Works the signature out separately from PlvUtil, so a mistake there can't confirm itself. The
 * salt is written out here, which lets a test change the SDK's setting and be refused.
 */
function isSigned({ sign, ...rest }: Body): boolean {
  const text = Object.entries(rest)
    .filter(([, value]) => value !== "")
    .sort(([a], [b]) => a.localeCompare(b, "en"))
    .map(([key, value]) => `${key}=${typeof value === "object" ? JSON.stringify(value) : value}`)
    .join("&");
  return sign === createHash("md5").update(`${text}0123456789abcdefghijkl`, "utf8").digest("hex");
}

/**
 * gz_appid and mch_id are left out, so the controller keeps its empty defaults for them. The rate
 * of 10 turns a charge of 600 into a quantity of 60.
 */
const app = { app_id: "77", channel_id: "9", offer_id: "144", is_test: 0, rate: 10, data_app_key: "key" };
const charge: UnionCharge = {
  orderId: "game-1",
  serverId: "3",
  roleId: "42",
  roleName: "阿 A",
  careerId: "1",
  level: "20",
  mainMission: "100",
  power: "5000",
  paidSum: "12",
  productId: "p6",
  productName: "礼包",
  totalFee: 600,
};

let clock: ManualClock;
let host: NodeHost;
let weChat: FakeWeChat;
let sdk: PlvSdk;

beforeAll(async () => {
  // Port 0 lets the system choose a free port, which can be read once the server is listening.
  await new Promise<void>((resolve) => service.listen(0, "127.0.0.1", resolve));
  sdkSettings.unionServer = `http://127.0.0.1:${(service.address() as AddressInfo).port}/`;
  sdkSettings.unionSalt = "0123456789abcdefghijkl";
});
afterAll(() => {
  // Connections that are kept alive would otherwise hold up the closing of the server.
  service.closeAllConnections();
  service.close();
});

beforeEach(() => {
  received.length = 0;
  answers.clear();
  answers.set("system/init", { data: app });
  answers.set("login/wxcx", { data: { uid: "wx_a_b", ext: "session", authorize_code: "pass" } });
  answers.set("order/third", { data: { order_id: "union-1" } });
  // The clock, the host and the fake platform have to be in place before restart, since the
  // controller's constructor reads the launch options, the system information and the storage.
  useClock((clock = new ManualClock(1_700_000_000_000)));
  useHost((host = new NodeHost()));
  // A known device id keeps the request text, and with it the signature, the same on each run.
  host.storage.setItem("plv_device", "device-1");
  weChat = host.weChat = fakeWeChat({ login: { code: "wx-code" }, getNetworkType: { networkType: "wifi" } });
  restart();
});

function restart(): void {
  PlvSdk.reset();
  sdk = new PlvSdk();
}

const at = (path: string): Body[] => received.filter((entry) => entry.path === path).map(({ body }) => body);
/**
 * Waits for the exact number of requests, since confirmations are sent without being awaited.
 */
const arrived = (path: string, count: number) => vi.waitFor(() => expect(at(path)).toHaveLength(count));

async function enter(): Promise<void> {
  await sdk.init("2000026", "wx_1011", "0.0.1");
  await sdk.login();
}

test("a request goes out word for word as the service signs it", async () => {
  // The network type reaches the device record through a callback, so pending microtasks get a
  // turn before init copies the record.
  await Promise.resolve();
  expect(await sdk.init("2000026", "wx_1011", "0.0.1")).toEqual({ code: 1000, msg: "初始化完成" });
  // Compared as text because the order of the keys inside device_info matters: the signature
  // covers that object as JSON.
  expect(JSON.stringify(at("system/init")[0])).toBe(
    `{"game_channel_id":"2000026","device_info":{"gameChannelId":"2000026","os_version":"Android 14","device_id":"device-1",` +
      `"channel":"wx_1011","device_model":"P-1","lib_version":"1.0.5","fromTag":"{}","os":"android","scene":1001,` +
      `"ios_idfa":"","android_imei":"","net_type":"wifi","lib":"wx_mini","device_name":"P-1","app_version":"0.0.1",` +
      `"role_career":"","Mission_stop":"","fighting_capacity":"","leichong":""},"time":1700000000000,` +
      `"sign":"df19e8a61d83918878eddca711f8c375"}`,
  );
  await vi.waitFor(() => expect(host.storage.getItem("plv_actvie_reported")).toBe("1000"));
  // A second initialisation isn't answered.
  expect(await sdk.init("2000026", "wx_1011", "0.0.1")).toBeUndefined();
});

test("the login needs the SDK's initialisation, the platform's code and the service's consent", async () => {
  expect(await sdk.login()).toEqual({ code: -1, msg: "请先进行初始化" });
  await sdk.init("2000026", "", "0.0.1");
  weChat.answers.login = { fails: "denied" };
  expect(await sdk.login()).toEqual({ code: -1, msg: "小游戏登录失败" });
  weChat.answers.login = { code: "wx-code" };
  expect(await sdk.login()).toMatchObject({ code: 1000, uid: "wx_a_b", authorize_code: "pass", wx_openid: "a_b" });
  // The first request that arrived belongs to the third call; the two before it ended without
  // reaching the service.
  expect(at("login/wxcx")[0]).toMatchObject({ app_id: "77", channel: "9", ext: { wx_code: "wx-code" } });
  expect(host.storage.getItem("plv_uid")).toBe("wx_a_b|1700000000000");
  answers.set("login/wxcx", { code: 7, msg: "banned" });
  expect(await sdk.login()).toEqual({ code: 7, msg: "banned" });
  sdkSettings.unionSalt = "wrong";
  expect(await sdk.login()).toEqual({ code: 403, msg: "sign" });
  // beforeEach doesn't restore the salt, so leaving the wrong one would have the service refuse
  // the signed requests of later tests.
  sdkSettings.unionSalt = "0123456789abcdefghijkl";
});

test("a charge is ordered, paid and confirmed; another one within three seconds goes nowhere", async () => {
  await enter();
  weChat.answers.requestMidasPayment = { errMsg: "ok" };
  expect(await sdk.charge(charge)).toEqual({ code: 1000, msg: "ok", sdkorderid: "union-1", cp_order: "game-1" });
  expect(at("order/third")[0]).toMatchObject({ cp_order: "game-1", role_name: "%E9%98%BF%20A", total_fee: 600 });
  // The quantity is 600 / 100 * 10 = 60, from the charge's sum and the app's rate.
  expect(weChat.optionsOf("requestMidasPayment")[0]).toMatchObject({
    ...{ currencyType: "CNY", env: 0, outTradeNo: "union-1", offerId: "144", buyQuantity: 60 },
  });
  await arrived("notify/wxcx", 1);
  expect(at("notify/wxcx")).toEqual([{ session_key: "session", order_id: "union-1", money: 600, open_id: "a_b" }]);
  await vi.waitFor(() => expect(host.storage.getItem("orders")).toBe("{}"));

  clock.advance(2900);
  expect(await sdk.charge(charge)).toBeUndefined();
  expect(weChat.optionsOf("showToast")).toMatchObject([{ title: "3秒后可下单" }]);
  // 2900 + 100 makes exactly 3000 ms since the first charge, and the pause refuses less than that.
  // The refused charge in between hasn't started it anew.
  clock.advance(100);
  expect(await sdk.charge(charge)).toMatchObject({ code: 1000 });
  expect(at("order/third")).toHaveLength(2);
  await arrived("notify/wxcx", 2);
});

test("an order that the service hasn't confirmed is sent again at the next login, and only then forgotten", async () => {
  await enter();
  answers.set("notify/wxcx", { code: 500 });
  // Even a cancelled payment is told to the service; its code 500 then leaves the order in
  // storage.
  weChat.answers.requestMidasPayment = { fails: "cancelled" };
  expect(await sdk.charge(charge)).toMatchObject({ code: -1, msg: "cancelled" });
  await arrived("notify/wxcx", 1);
  expect(host.storage.getItem("orders")).toBe(`{"union-1":600}`);

  answers.delete("notify/wxcx");
  answers.set("login/wxcx", { data: { uid: "wx_a_b", ext: "next session" } });
  // The new controller has no session, but the order is still in the host's storage, so the login
  // finds it and sends it with the new key.
  restart();
  await enter();
  await arrived("notify/wxcx", 2);
  expect(at("notify/wxcx")[1]).toMatchObject({ session_key: "next session", order_id: "union-1", money: 600 });
  await vi.waitFor(() => expect(host.storage.getItem("orders")).toBe("{}"));
});

test("a payment screen that stays open for a minute is reported before it ends", async () => {
  await enter();
  let end = (): void => {};
  Object.assign(weChat, {
    // Holds back the success callback until end is called, as a screen that stays open would.
    requestMidasPayment: ({ success }: { success: (result: object) => void }) =>
      (end = () => success({ errMsg: "ok" })),
  });
  const paid = sdk.charge(charge);
  // The order is cached just before the timer is set, so once it shows up the clock can be moved
  // on.
  await vi.waitFor(() => expect(host.storage.getItem("orders")).toBe(`{"union-1":600}`));
  clock.advance(60_000);
  await arrived("notify/wxcx", 1);
  end();
  await paid;
  await arrived("notify/wxcx", 2);
  // Nothing is left on the clock after the payment has ended.
  expect(clock.pending).toBe(0);
});

test.each([
  [
    "a refused order",
    () => answers.set("order/third", { code: 9, msg: "no" }),
    { code: 9, msg: "no", sdkorderid: "create-order-fail" },
  ],
  ["an expired session", () => (weChat.answers.checkSession = { fails: "expired" }), undefined],
  ["a conversation on iOS", () => onIos(), { code: 1000, msg: "客服消息回调成功", sdkorderid: "union-1" }],
  [
    "no conversation on iOS",
    () => {
      onIos();
      weChat.answers.openCustomerServiceConversation = { fails: "" };
    },
    { code: -1, msg: "客服消息回调失败" },
  ],
])("%s", async (_name, prepare, expected) => {
  // Comes before enter, because onIos replaces the SDK and would lose an earlier login.
  prepare();
  await enter();
  const answer = await sdk.charge(charge);
  // An expired session gives no answer to the charge, but a dialog that offers a restart.
  if (expected) expect(answer).toMatchObject(expected);
  else expect([answer, weChat.optionsOf("showModal")]).toMatchObject([undefined, [{ title: "提示" }]]);
});

function onIos(): void {
  weChat.answers.getSystemInfoSync = { system: "iOS 17", model: "Phone", platform: "iOS" };
  // The constructor copies the platform's name into the device record, so a new controller is
  // needed to see iOS.
  restart();
}

const role: UnionRoleReport = {
  ...{ roleId: "42", roleName: "A", level: "1", createTime: "1", serverId: "3", onlineSeconds: "0", careerId: "1" },
  kind: 1,
};

test("a role is reported as created once; the uid of an earlier login serves until there is a new one", async () => {
  // There is no login in this test, so the report takes its uid and time from this entry.
  host.storage.setItem("plv_uid", "old_uid|55");
  await sdk.init("2000026", "wx_1011", "0.0.1");
  sdk.reportRole(role);
  sdk.reportRole(role);
  sdk.reportRole({ ...role, kind: 9 });
  expect(weChat.optionsOf("showToast")).toMatchObject([{ title: "重复创角，请检查" }, { title: "未知上报事件" }]);
  // The device report uses the same path, so the type has to tell them apart.
  const created = () => at("behavlog/commonBehave").filter(({ type }) => type === "role_create");
  await vi.waitFor(() => expect(created()).toHaveLength(1));
  expect(created()[0]).toMatchObject({ uid: "old_uid", tempKey: "the uid is fromcache55" });
});

test("the time played is told apart for each day", async () => {
  const at23 = new Date(2026, 4, 1, 23).getTime();
  useClock((clock = new ManualClock(at23)));
  // Built directly, since PlvSdk doesn't offer the logout report.
  const controller = new WxPlvController(weChat);
  await controller.init("2000026", "wx_1011", "0.0.1");
  await controller.login();
  clock.advance(2 * 3_600_000);
  controller.unionUserLogoutReport();
  const told = () => at("behavlog/commonBehave").filter(({ type }) => type === "account_logout");
  await vi.waitFor(() => expect(told()).toHaveLength(2));
  // Both reports are sent without waiting, so they may arrive in either order. From 23:00:00 to
  // 23:59:59 is 3,599,000 ms; two hours less that leaves 3,601,000.
  expect(told().sort((a, b) => Number(a.date_time) - Number(b.date_time))).toMatchObject([
    { online_duration: 3_599_000, date_time: new Date(2026, 4, 1).getTime() },
    { online_duration: 3_601_000, date_time: new Date(2026, 4, 2).getTime() },
  ]);
  expect(host.storage.getItem("plv_user_online_time")).toBe("3601000");
});

const watchAd = () => sdk.adReward({ adUnitId: "unit", adScene: "x", rewardProductId: "-1", rewardProductName: "" });

test("an ad answers how it ended, also when it can only be shown at the second attempt", async () => {
  await enter();
  const { ad } = weChat;
  const cases: [() => void, object, number][] = [
    [() => ad.close({ isEnded: true }), { code: 1000, msg: "发放奖励" }, 1],
    [() => ad.close(), { code: 1000 }, 1],
    [() => ad.close({ isEnded: false }), { code: -100, msg: "中途关闭广告" }, 2],
    [() => ad.break({ errMsg: "none" }), { code: -200, wxmsg: { errMsg: "none" } }, 3],
  ];
  for (const [end, answer] of cases) {
    ad.failures = 1;
    const watched = watchAd();
    await vi.waitFor(() => expect(ad.failures).toBe(-1));
    end();
    expect(await watched).toMatchObject(answer);
  }
  // Both attempts to show the ad fail now, so the answer comes from the rejected promise and adds
  // the second 3 to the results below.
  ad.failures = 2;
  expect(await watchAd()).toMatchObject({ code: -200 });
  const results = () => at("behavlog/commonBehave").flatMap(({ adResult }) => adResult ?? []);
  await vi.waitFor(() => expect(results().sort()).toEqual([1, 1, 2, 3, 3]));
});

test("who asks again while the ad loads watches that one, and is answered for it", async () => {
  await enter();
  const { ad } = weChat;
  ad.failures = 1;
  // This first promise is left unanswered, because the second request takes its place.
  void watchAd();
  const watched = watchAd();
  await vi.waitFor(() => expect(ad.shown).toBeGreaterThan(0));
  ad.close({ isEnded: true });
  // A count of 1 proves that the second request didn't show the ad again.
  expect([await watched, ad.shown]).toMatchObject([{ code: 1000 }, 1]);
});
