/*
 * Plays the login windows as a user would: a test puts a login answer in place with reply, opens a
 * window, taps nodes by name, lets time pass with step and reads the texts on the screen.
 * NetConfig and the models are shared instances, so what a test writes there is what the windows
 * read. Toasts and callbacks are often collected in arrays, which lets one comparison check both
 * their content and their order. Where the moment of an answer matters, LoginAccount is replaced
 * by a spy.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { enterGame, isShown, openWindow, step, tap, text } from "../../../sandbox/testkit/windows.ts";
import { spotOf } from "../../../sandbox/tour/screen.ts";
import { output } from "../../engine/base/console.ts";
import { Node } from "../../engine/core/Node.ts";
import { Label } from "../../engine/text/Label.ts";
import { Toggle } from "../../engine/widgets/Toggle.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { DateHelper } from "../../framework/time/DateHelper.ts";
import { vemo } from "../../framework/vemo.ts";
import type { Login_HttpBackData, Login_PlayerInfo, Login_ServerInfo } from "../../net/login/loginRecords.ts";
import { NetConfig } from "../../net/login/NetConfig.ts";
import { host } from "../../platform/Host.ts";
import type { RecordingHost } from "../../platform/RecordingHost.ts";
import { ProxyInitLoad } from "../loading/ProxyInitLoad.ts";
import { ProxyMainPacketAgeProtocol } from "./AgreementTextWindow.ts";
import { ProtocolType, splitText } from "./agreements.ts";
import { ProxyLogin, stateIconOf } from "./LoginWindow.ts";
import { ProxyNotice } from "./NoticeWindow.ts";
import { RichTextEventHandler } from "./RichTextEventHandler.ts";
import { ProxySelectServer } from "./SelectServerWindow.ts";

beforeEach(async () => {
  // Must come before the new spies, which it would otherwise remove.
  vi.restoreAllMocks();
  // Only these three kinds are silenced; an error is still printed.
  for (const kind of ["log", "info", "warn"] as const) vi.spyOn(output, kind).mockImplementation(() => {});
  await enterGame();
});

/**
 * By default a server that is open and takes new roles. A test names only the fields that matter
 * to it.
 */
const server = (id: number, groupId: number, more: Partial<Login_ServerInfo> = {}): Login_ServerInfo => ({
  id,
  groupId,
  serverName: `S${id}`,
  serverHost: "",
  status: 1,
  recommendWeight: 1,
  openTime: 0,
  newOpen: false,
  recommendServer: 0,
  isRegister: 1,
  arraignedServer: 0,
  ...more,
});
/**
 * The grade comes from the server id, so a level of 80 on the screen shows that the role of server
 * 8 was used.
 */
const role = (serverId: number, loginTime: number): Login_PlayerInfo => ({
  id: serverId * 100,
  playerName: "",
  serverId,
  grade: serverId * 10,
  loginTime,
});
/**
 * Replaces the whole answer but tells no window. One that is already open has to be refreshed by
 * the test.
 */
const reply = (serverInfoList: Login_ServerInfo[], more: Partial<Login_HttpBackData> = {}): void => {
  NetConfig.instance.login_HttpBackData = {
    token: "t",
    serverInfoList,
    serverGroupInfoList: [
      { id: 1, groupName: "Old" },
      { id: 2, groupName: "New" },
      { id: 3, groupName: "Hidden" },
    ],
    ...more,
  };
};

/** The texts of a name in their order on the screen. */
function all(name: string): string[] {
  // The count so far is also the next index, so the loop ends at the first one that isn't shown.
  const found: string[] = [];
  while (isShown(name, found.length)) found.push(text(name, found.length));
  return found;
}

test("the account face hands the account over; entering with another role is forgotten at the next login", async () => {
  const login = await openWindow(ProxyLogin);
  // Toasts go into the same array as the accounts, which checks their order against each other.
  const entered: string[] = [];
  login.LoginCallback = (account) => entered.push(account);
  vi.spyOn(vemo.gui, "toast").mockImplementation((words) => entered.push(words));
  // Each of the first three taps lacks something: the account, the own uid, then the target uid.
  // The fourth has both uids and enters as 7.
  tap("LoginBtn");
  tap("LoginOtherBtn");
  login.view.uidInput.string = "7";
  tap("LoginOtherBtn");
  login.view.targetUidInput.string = "9";
  tap("LoginOtherBtn");
  expect([NetConfig.instance.roleUid, NetConfig.instance.targetRoleUid]).toEqual(["7", "9"]);
  tap("RandomAccBtn");
  const account = login.view.AccountInput.string;
  // The account is random, so only its form can be checked.
  expect(account).toMatch(/^AT_\d{3,5}$/);
  tap("LoginBtn");
  // The plain login has cleared both uids that the other button had set.
  expect([NetConfig.instance.roleUid, NetConfig.instance.targetRoleUid]).toEqual([undefined, undefined]);
  expect(entered).toEqual(["请输入账号", "请输入自己Uid", "请输入目标Uid", "7", account]);
  // Whichever role is played next, it is the last account that is offered.
  vemo.storage.setUser("3_12345");
  ProxyLogin.Close();
  expect((await openWindow(ProxyLogin)).view.AccountInput.string).toBe(account);
});

test("the server face shows where one played last, and enters with the agreement ticked", async () => {
  const login = await openWindow(ProxyLogin);
  const told: unknown[] = [];
  vi.spyOn(vemo.gui, "toast").mockImplementation((words) => told.push(words));
  login.selectServerCallBack = (id) => told.push(id);
  reply([]);
  login.onShowSelectServer();
  await step();
  // The list is empty and the toggle is off. The first tap therefore asks for the agreement, and
  // the second, with the toggle on, for a server.
  tap("enterBtn");
  tap("privacyToggle");
  tap("enterBtn");
  // The role on server 2 has the later login time, 9 against 5, so S2 is expected.
  reply([server(1, 1), server(2, 1), server(3, 2)], { playerInfoList: [role(1, 5), role(2, 9)] });
  login.setServerInfo();
  expect(text("serverNameLabel")).toBe("S2");

  tap("changeServerBtn");
  await step(1);
  // Tab 0 holds the own servers and tab 1 is Old, so tab 2 is New, where S3 stands alone.
  tap("serverGroupItem", 2);
  tap("serverItem", 0);
  await step();
  // Picking a server both closes the list and changes the label.
  expect([ProxySelectServer.IsOpened(), text("serverNameLabel")]).toEqual([false, "S3"]);
  tap("enterBtn");
  expect(told).toEqual(["请先阅读并同意用户协议与隐私政策", "请先选择服务器", 3]);
});

test("a last server for newer versions isn't offered, and no other in its place until the player picks one", async () => {
  const login = await openWindow(ProxyLogin);
  const entered: number[] = [];
  login.selectServerCallBack = (id) => entered.push(id);
  // The list asks the login service again when a server opens.
  for (const showMin of ["1.0.0", "99.0.0"]) {
    // The first round offers S2 as the last server. The second gives it a minimum version beyond
    // this client, and the offer has to be withdrawn.
    reply([server(1, 1), server(2, 1, { showMin })], { playerInfoList: [role(2, 9)] });
    login.onShowSelectServer();
  }
  await step();
  expect(text("serverNameLabel")).toBe("需要新版本");
  tap("privacyToggle");
  tap("enterBtn");
  await step(1);
  expect(text("prompt")).toBe("游戏有了新版本，重新启动后才能进入");
  ProxySelectServer.ClosePrompt();
  tap("changeServerBtn");
  await step(1);
  // S2 is hidden from this client, so the first row is S1.
  tap("serverItem");
  await step();
  tap("enterBtn");
  // The list holds just one entry, which proves that the earlier tap on enterBtn called nothing.
  expect([text("serverNameLabel"), entered]).toEqual(["S1", [1]]);
});

// The first case has status 2 as well as weight 4 and still doesn't get the light of weight 4, so
// the status goes first.
test.each([
  [{ status: 2, recommendWeight: 4 }, 3],
  [{ recommendWeight: 2 }, 2],
  [{ recommendWeight: 4 }, 1],
  [{ recommendWeight: 0 }, 4],
])("the state %j has the light %i", (state, light) => {
  expect(stateIconOf(server(1, 1, state))).toBe(light);
});

test("one answer of the login service becomes groups and rows", async () => {
  const now = DateHelper.getTime();
  // Server 7 takes no new roles and has none, so it drops out, while 5 stays for its role. Server
  // 6 has status 0, 9 needs a newer client, and the role on 77 has no server at all.
  reply(
    [
      server(3, 1),
      server(7, 1, { isRegister: 0 }),
      server(5, 1, { isRegister: 0 }),
      server(4, 1, { recommendServer: 1 }),
      server(6, 1, { status: 0 }),
      server(8, 2),
      server(9, 3, { showMin: "99.0.0" }),
    ],
    { playerInfoList: [role(3, now - 7_200_000), role(8, now), role(5, now - 1), role(9, now + 1), role(77, now - 9)] },
  );
  await openWindow(ProxySelectServer);
  // In Old, S4 leads because it is recommended; S5 and S3 follow by falling id.
  expect(all("serverGroupItem")).toEqual(["我的服务器", "Old", "New"]);
  // The last server can't be seen by this client, so the group of the good one is open.
  expect(all("serverNameLabel")).toEqual(["S4", "S5", "S3"]);
  // The own servers go by login time: 8 now, 5 a millisecond ago, 3 two hours ago. The roles on 9
  // and 77 find no visible server and give no row.
  tap("serverGroupItem", 0);
  expect([all("serverNameLabel"), all("lvLabel")]).toEqual([
    ["S8", "S5", "S3"],
    ["80", "50", "30"],
  ]);
  // Row 2 is S3, whose 7,200,000 milliseconds are two hours.
  expect(text("timeLabel", 2)).toBe("2小时前");
});

test("the chosen one of many groups is in sight", async () => {
  // Thirty groups with one server each. Only the server of group 24 is recommended, and that group
  // is expected to be open.
  const groups = Array.from({ length: 30 }, (_, index) => ({ id: index + 1, groupName: `G${index + 1}` }));
  reply(
    groups.map(({ id }) => server(id, id, { recommendServer: Number(id === 24) })),
    { serverGroupInfoList: groups },
  );
  const { view } = await openWindow(ProxySelectServer);
  // The window scrolls to the chosen tab in the next frame, so one has to pass.
  await step(0.1);
  const chosen = view.serverGroupLayout.children.find((tab) => tab.active && tab.getComponent(Toggle)!.isChecked)!;
  // expect.anything() refuses null and undefined, so spotOf must have found a place for the tab.
  expect([chosen.getComponentInChildren(Label)!.string, spotOf(chosen)]).toEqual(["G24", expect.anything()]);
});

test("a server under maintenance tells why, and one that opens is asked for again", async () => {
  const list = await openWindow(ProxySelectServer);
  const chosen: number[] = [];
  const toasts: string[] = [];
  list.selectServerCallBack = (id) => chosen.push(id);
  vi.spyOn(vemo.gui, "toast").mockImplementation((words) => toasts.push(words));
  // Doesn't answer by itself. The test calls the stored callback when it wants the answer to come.
  const login = vi.spyOn(NetConfig.instance, "LoginAccount").mockImplementation(() => {});
  const openTime = DateHelper.getTime() + 3000;
  // The notice of server 2 is empty, so the general one before it, "all", must show; the general
  // one behind it must not.
  reply([server(1, 1, { recommendWeight: 2, openTime }), server(2, 1, { status: 2 })], {
    gameWhiteListInfoList: [
      { id: 1, serverId: 0, loginPrompt: "all" },
      { id: 2, serverId: 2, loginPrompt: "" },
      { id: 3, serverId: 0, loginPrompt: "too late" },
    ],
  });
  list.onServerGroupList();
  await step();
  tap("serverGroupItem", 1);
  // Part of the first second may be gone already, so 2 is as right as 3.
  expect(text("serverTimeLabel")).toMatch(/^距离开放 0时0分[23]秒$/);
  // Row 0 is S2 and row 1 is S1, as the higher id comes first.
  tap("serverItem", 1);
  await step(3);
  // The end of the countdown has sent one request without a tap.
  expect([isShown("serverTimeLabel"), login.mock.calls.length]).toEqual([false, 1]);
  tap("serverItem", 1);
  // The same row gave two different toasts: one during the countdown, one after it while the
  // weight was still 2.
  expect([toasts.length, new Set(toasts).size]).toEqual([2, 2]);

  tap("serverItem", 0);
  await step(1);
  expect([text("prompt"), chosen]).toEqual(["all", []]);
  // The answer comes when nobody looks any more.
  ProxySelectServer.ClosePrompt();
  ProxySelectServer.Close();
  await step();
  // The third argument is the callback for the answer. The test passes if calling it on the closed
  // window throws nothing.
  login.mock.calls[0]![2]();
});

test("who taps a server that should be open by his clock can enter it as soon as it is", async () => {
  const list = await openWindow(ProxySelectServer);
  const chosen: number[] = [];
  list.selectServerCallBack = (id) => chosen.push(id);
  // Opened a millisecond ago by the clock, but with weight 2: no countdown starts, and a tap asks
  // again.
  const late = server(1, 1, { recommendWeight: 2, openTime: DateHelper.getTime() - 1 });
  const answers = [late, server(1, 1)];
  // Answers at once, within the tap, first with the old record and then with the open one.
  vi.spyOn(NetConfig.instance, "LoginAccount").mockImplementation((_code, _inviter, done) => {
    reply([answers.shift()!]);
    done();
  });
  reply([late]);
  list.onServerGroupList();
  await step();
  tap("serverGroupItem", 1);
  // The first tap brings the old record again, the second the open one and with it a new row, and
  // the third enters.
  for (let taps = 0; taps < 3; taps++) {
    tap("serverItem");
    await step();
  }
  expect(chosen).toEqual([1]);
});

test("an agreement is a page of the web or a text; a long one takes several labels", async () => {
  const { MainPacketProtocolModel } = ModelManager.instance;
  await openWindow(ProxyLogin);
  const [record] = MainPacketProtocolModel.PacketProtocolList!;
  const show = async (userAgreement: string): Promise<void> => {
    // Only the agreement changes; the other fields of the record stay. The record itself is put
    // back further down.
    MainPacketProtocolModel.PacketProtocolList = [{ ...record!, userAgreement }];
    ProxyMainPacketAgeProtocol.openByType(ProtocolType.UserAgreement);
    await step(0.3);
  };
  await show("https://example.com/terms");
  expect([(host as RecordingHost).calls, ProxyMainPacketAgeProtocol.IsOpened()]).toEqual([
    ["open https://example.com/terms"],
    false,
  ]);
  // The https address isn't at the start, so this is shown as text and the number of host calls
  // stays at 1.
  await show("javascript:https://example.com");
  expect([(host as RecordingHost).calls.length, text("LabelContent")]).toEqual([
    1,
    "javascript:https://example.com\n\n",
  ]);
  ProxyMainPacketAgeProtocol.Close();
  MainPacketProtocolModel.PacketProtocolList = [record!];

  // Each paragraph has 150 characters and two line breaks, 152 in all. Six make 912, still within
  // 1000; the seventh makes 1064 and closes the part, which leaves five.
  const piece = "字".repeat(150);
  expect(splitText(Array(12).fill(piece).join("\\n")).map((part) => part.length)).toEqual([7 * 152, 5 * 152]);
  // The empty paragraph adds a single line break and doesn't close a part.
  expect(splitText("a\\n\\nb")).toEqual(["a\n\n\nb\n\n"]);
});

// What is neither an accepted address nor a known type is expected to end at the age statement.
// "constructor" is a name that plain objects inherit, so a bare lookup would find something under
// it.
test.each([
  ["https://example.com/terms?x=1", "open https://example.com/terms?x=1"],
  ["userPrivacy", "隐私"],
  ["x:https://example.com", "适龄"],
  ["https://good.example@evil.example/", "适龄"],
  ["constructor", "适龄"],
])("a link in a rich text: %s", async (param, expected) => {
  await openWindow(ProxyLogin);
  new Node().addComponent(RichTextEventHandler).onClicked(null, param);
  await step(0.3);
  const shown = ProxyMainPacketAgeProtocol.IsOpened() ? text("MainPacketAgeProtocolView/titleLabel") : "";
  // Host calls and window title are joined, so one check serves both outcomes.
  expect([...(host as RecordingHost).calls, shown].join("")).toContain(expected);
});

test("the notices show in the order of the answer; without any, the board stays away", async () => {
  const { NoticeModel } = ModelManager.instance;
  // Kept aside, because the empty list takes its place in the model first.
  const list = NoticeModel.gameNoticeList!;
  NoticeModel.setGameNoticeList([]);
  ProxyNotice.Open();
  await step(0.3);
  expect(ProxyNotice.IsOpened()).toBe(false);
  NoticeModel.setGameNoticeList(list);
  await openWindow(ProxyNotice);
  expect(all("NoticeItem/Title")).toEqual(list.map(({ noticeTitle }) => noticeTitle));
});

test("a famous player is announced for two seconds, and who comes meanwhile isn't", async () => {
  await openWindow(ProxyLogin);
  const { LoginBroadcastModel } = ModelManager.instance;
  const announce = (userName: string): void =>
    LoginBroadcastModel.onLoginBroadcast({ briefPlayerResult: { userName, serverId: 4, vipLevel: 3 } });
  announce("Ada");
  await step(0.5);
  announce("Bob");
  await step(1.3);
  // 1.8 seconds after Ada was announced she still stands there, and Bob hasn't replaced her.
  expect([text("playerName"), text("knightLevelLabel")]).toEqual(["萤火林.Ada", "3"]);
  // Now 2.2 seconds have passed. Had Bob been queued, his name would be showing.
  await step(0.4);
  expect(isShown("playerName")).toBe(false);
});

test("texts that the login service doesn't give are empty, and keep nobody out", async () => {
  const { MainPacketProtocolModel, NoticeModel } = ModelManager.instance;
  // The type never fits every field, so null can stand where a record declares a string.
  const none = null as never;
  MainPacketProtocolModel.PacketProtocolList = [
    { userAgreement: "A", plateNumber: none, childrenPrivacy: none } as never,
  ];
  const login = await openWindow(ProxyLogin);
  reply([server(1, 1)]);
  login.onShowSelectServer();
  const { VersionInfo, childPrivacyLabel, serverNameLabel } = login.view;
  expect([VersionInfo.string, childPrivacyLabel.string, serverNameLabel.string]).toEqual(["", "", "S1"]);
  NoticeModel.setGameNoticeList([{ noticeTitle: none, noticeContent: none } as never, { noticeTitle: "B" } as never]);
  await openWindow(ProxyNotice);
  expect([text("Title"), text("Title", 1)]).toEqual(["", "B"]);
});

test("two taps for the age statement, before it has come, bring one", async () => {
  ModelManager.instance.MainPacketProtocolModel.PacketProtocolList = [{ ageStatement: "8+" } as never];
  const loading = await openWindow(ProxyInitLoad);
  // No step lies between the two calls, so the second comes before the first window is there.
  loading.onAgeTip();
  loading.onAgeTip();
  await step(0.1);
  expect([isShown("MainPacketAgeProtocolView"), isShown("MainPacketAgeProtocolView", 1)]).toEqual([true, false]);
});
