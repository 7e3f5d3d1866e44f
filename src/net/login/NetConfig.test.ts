/*
 * Runs NetConfig against a recording host, so each test reads the addresses that went out and
 * answers them by hand, in whatever order it needs. Tests about choosing servers, groups and
 * notices skip the request: they assign a reply to `login_HttpBackData`, and its setter builds the
 * server map that the choices read. The client's version stays at the default 1.3.0 of
 * `loginSettings`, on which the `showMin` and `showMax` cases rest. The last test leaves NetConfig
 * aside and encodes a verify message from a parsed account id.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { output } from "../../engine/base/console.ts";
import { plugForTest } from "../../framework/slots/testing.ts";
import { useHost } from "../../platform/Host.ts";
import { RecordingHost } from "../../platform/RecordingHost.ts";
import { LoginVerify } from "../messages/login.ts";
import { netSlots } from "../slots.ts";
import { LoginService } from "./LoginService.ts";
import { loginSettings, loginType } from "./loginSettings.ts";
import { type Login_HttpBackData, type Login_ServerInfo, NetConfig } from "./NetConfig.ts";

/**
 * Keeps the test output quiet and records the calls, which the first test searches for secrets.
 */
const log = vi.spyOn(output, "log").mockImplementation(() => {});

let host: RecordingHost;
// The settings must be in place before a test builds a NetConfig: its fields copy type, channel
// and version on construction. A new host makes `requests` start at index 0 again.
beforeEach(() => {
  host = new RecordingHost();
  useHost(host);
  log.mockClear();
  Object.assign(loginSettings, { type: loginType.TEST, localTest: "http://test/", publisher: "https://publisher/" });
});

/**
 * Open, visible and free for new roles unless `more` says otherwise. As `openTime` is the id, a
 * higher id is a newer server; server 3 has group 30.
 */
const server = (id: number, more: Partial<Login_ServerInfo> = {}) =>
  ({ id, groupId: id * 10, status: 1, isRegister: 1, recommendServer: 0, openTime: id, ...more }) as Login_ServerInfo;
const role = (serverId: number, loginTime = 0) => ({ id: serverId, playerName: "", grade: 1, serverId, loginTime });

/**
 * Goes through the setter, since a reply without its server map would leave `getGoodServerId`
 * nothing to choose from.
 */
function knowing(reply: Partial<Login_HttpBackData>): NetConfig {
  const config = new NetConfig();
  config.login_HttpBackData = { token: "secret", ...reply };
  return config;
}

test("no value can add a parameter to a login address, and no secret reaches the log", () => {
  const config = new NetConfig();
  const results: string[] = [];
  const login = () =>
    config.LoginAccount(
      "me&you",
      "7&code=other",
      () => results.push("ok"),
      (text) => results.push(text),
    );
  login();
  expect(host.requests[0]!.address).toBe(
    "http://test/account/login?loginType=TEST2&inviterRoleId=7%26code%3Dother&code=me%26you&channel=QZ005&token=",
  );
  // The token goes into the reply, not into `config.token`, so the second login asks for the same
  // address as the first.
  host.requests[0]!.answer.onLoad(200, `{"token":"secret"}`);
  login();
  host.requests[1]!.answer.onLoad(502, "");
  // With type TEST, a `roleUid` sends the login to the publisher's address instead, without code
  // or channel.
  config.roleUid = "5";
  login();
  expect(host.requests[2]!.address).toBe("https://publisher/account/gmLogin?myRoleUid=5&targetRoleUid=");
  // A status of 200 isn't enough: the body parses to null, and LoginAccount reports that as a
  // failure.
  host.requests[2]!.answer.onLoad(200, "null");
  expect(results).toEqual(["ok", "登录失败", "登录失败"]);
  // Looks for the code in its encoded form, as an unmasked address would show it.
  expect(JSON.stringify(log.mock.calls)).not.toMatch(/secret|me%26you/);
});

test("a slow answer to the login of another account changes nothing after a switch", () => {
  const config = new NetConfig();
  const login = (account: string) => config.LoginAccount(account, "", vi.fn(), vi.fn());
  login("old");
  login("new");
  const [old, latest] = host.requests;
  latest!.answer.onLoad(200, `{"token":"new"}`);
  // An aborted request is left unanswered. Were it still alive, its late reply would replace the
  // newer token.
  if (!old!.aborted) old!.answer.onLoad(200, `{"token":"old"}`);
  expect(config.login_HttpBackData?.token).toBe("new");
});

test("what a client still waits for doesn't keep the login of the next one from going out", () => {
  // Both clients ask for the same address. The second can abort the first's request because
  // `loginAddress` is static, not kept per client.
  for (const config of [new NetConfig(), new NetConfig()]) config.LoginAccount("same", "", vi.fn(), vi.fn());
  expect(host.requests.map(({ aborted }) => aborted)).toEqual([true, false]);
});

test("a role can be made only after a login", () => {
  const config = new NetConfig();
  expect(config.getCreatePlayerHttp(4)).toBeUndefined();
  config.login_HttpBackData = { token: "" };
  expect(config.getCreatePlayerHttp(4)).toBeUndefined();
  config.login_HttpBackData = { token: "a b" };
  expect(config.getCreatePlayerHttp(4)).toBe("http://test/account/create?token=a%20b&serverId=4");
});

const full = { isRegister: 0 };
/**
 * Its status stays 1, so the weight alone keeps it out.
 */
const opensLater = { recommendWeight: 2 };

// Each row has a name, the servers, the expected id and, optionally, the server where the account
// has a role. Versions compare as numbers: 1.3.0 gives 1003000 and 1.3.1 gives 1003001, so a
// `showMin` of 1.3.1 hides a server, while a `showMax` of 1.3.0 still shows it.
test.each<[string, Login_ServerInfo[], number, number?]>([
  ["a recommended one before a newer one", [server(1, { recommendServer: 1 }), server(2)], 1],
  ["the newest of equals", [server(1), server(3), server(2)], 3],
  ["none under maintenance", [server(1, { status: 2, recommendServer: 1 })], -1],
  ["none for newer clients", [server(1), server(2, { showMin: "1.3.1" })], 1],
  ["none for older clients", [server(1), server(2, { showMax: "1.2" }), server(3, { showMax: "1.3.0" })], 3],
  ["none that opens later", [server(1), server(2, opensLater)], 1],
  ["a full one after all others", [server(1), server(2, { ...full, recommendServer: 1 })], 1],
  ["a full one where nothing else is open", [server(1, full), server(2, opensLater)], 1],
  ["in its order where one has a role, though it is full", [server(1), server(2, full)], 2, 2],
  ["in its order where one has a role, though it opens later", [server(1), server(2, opensLater)], 2, 2],
  ["none at all", [], -1],
])("the good server is %s", (_name, serverInfoList, expected, played) => {
  const config = knowing({ serverInfoList, playerInfoList: played ? [role(played)] : [] });
  expect(config.getGoodServerId()).toBe(expected);
});

test("an account on the white list sees servers of other versions", () => {
  // 2.0.0 is above the client's 1.3.0, so only a white list entry with the account's own id lets
  // the server through.
  const reply = { serverInfoList: [server(1, { showMin: "2.0.0" })], accountInfo: { id: "me", playerId: 0 } };
  expect(knowing({ ...reply, gameAccountWhiteListInfo: { id: "you" } }).getGoodServerId()).toBe(-1);
  expect(knowing({ ...reply, gameAccountWhiteListInfo: { id: "me" } }).getGoodServerId()).toBe(1);
});

test("the last server is that of the latest login, and a server that is gone has the group of the first open one", () => {
  const config = knowing({
    playerInfoList: [role(1, 5), role(2, 9), role(3, 9)],
    serverInfoList: [server(1, { status: 0 }), server(2)],
  });
  // Roles 2 and 3 tie at 9; the comparison is strict, so the earlier one in the list stays.
  expect([config.GetLastLoginServerId(), config.CheckLastLoginServerShow()]).toEqual([2, true]);
  // Server 1 is closed but still listed, so it keeps its own group 10. 99 is unknown and gets 20
  // from server 2, the first whose status isn't 0.
  expect([1, 99].map((id) => config.getServerGroupIdByServerId(id))).toEqual([10, 20]);
});

test("the maintenance notice is the chosen server's own, that for all, or none", () => {
  const setMaintenanceNotice = vi.fn();
  plugForTest(netSlots, {
    notices: { setMaintenanceNotice, setGameNoticeList: vi.fn(), setPacketProtocolList: vi.fn() },
  });
  const config = knowing({
    serverInfoList: [server(7, { status: 2 }), server(8, { status: 2 }), server(9)],
    gameWhiteListInfoList: [
      { id: 1, serverId: 0, loginPrompt: "all" },
      { id: 2, serverId: 7, loginPrompt: "seven" },
    ],
  });
  // Every call first clears the kept notice. For server 9, which is open, that clearing remains
  // the last call, hence undefined.
  const kept = [7, 8, 9].map((id) => {
    config.setTargetNoticeUnvailByServerId(id);
    return setMaintenanceNotice.mock.lastCall![0]?.loginPrompt;
  });
  expect(kept).toEqual(["seven", "all", undefined]);
});

test("an account whose id the login service tells as a number is verified by it", () => {
  // The cast converts nothing: `id` is declared as a string but is the number 1001 here, and must
  // still be encoded as text.
  const { accountInfo } = JSON.parse(`{"accountInfo":{"id":1001}}`) as Login_HttpBackData;
  const { dataBuf } = LoginService.loginVerify("secret", accountInfo!.id, 5, 1, "me", false);
  expect(LoginVerify.decode(dataBuf).accountId).toBe("1001");
});
