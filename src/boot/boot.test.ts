/*
 * Runs the client against the test kit's server, from the launch through the login into the game,
 * and checks which way it takes when something fails. Spies turn started procedures and two kinds
 * of request into words in story; play moves time on in small steps and answers the login window,
 * and taken hands out the words told since it was last asked. The expectations compare these words
 * with road, knownRoad or pieces of them. Faults and losses have to be in place before the play
 * that should meet them.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { startClient } from "../../sandbox/testkit/client.ts";
import { live } from "../../sandbox/testkit/framework.ts";
import type { PlayedStage } from "../../sandbox/testkit/player.ts";
import { openWindows } from "../../sandbox/tour/screen.ts";
import { DataCache } from "../config/DataCache.ts";
import type { Tables } from "../config/Tables.ts";
import { assetManager } from "../engine/assets/AssetManager.ts";
import { output } from "../engine/base/console.ts";
import { Node } from "../engine/core/Node.ts";
import { Label } from "../engine/text/Label.ts";
import { ProxyTips, type TipsController } from "../framework/dialogs/Tips.ts";
import { TipsManager } from "../framework/dialogs/TipsManager.ts";
import { GameEvent } from "../framework/events/GameEvent.ts";
import { LayerType } from "../framework/layers/ViewParams.ts";
import { ModelManager } from "../framework/models/ModelManager.ts";
import { plugForTest } from "../framework/slots/testing.ts";
import { LocalizationManager } from "../framework/text/LocalizationManager.ts";
import { vemo } from "../framework/vemo.ts";
import { UIModuleManager } from "../framework/window/UIModuleManager.ts";
import { Login_Verify_SubCMD } from "../net/commands/login.ts";
import { Player_PlayerInfo_SubCMD } from "../net/commands/player.ts";
import { GameNetManager } from "../net/connection/GameNetManager.ts";
import { ServerService } from "../net/connection/ServerService.ts";
import { NetConfig } from "../net/login/NetConfig.ts";
import { LoginVerify } from "../net/messages/login.ts";
import { netSlots } from "../net/slots.ts";
import { gameParts } from "./gameParts.ts";
import { ProcedureCheckGame } from "./procedures/ProcedureCheckGame.ts";
import { ProcedureLoginPlayer } from "./procedures/ProcedureLoginPlayer.ts";
import { ProcedureLoginReady } from "./procedures/ProcedureLoginReady.ts";
import { ProcedureManager } from "./procedures/ProcedureManager.ts";
import { ProcedureSelectServer } from "./procedures/ProcedureSelectServer.ts";
import type { LoginController } from "./windows/LoginWindow.ts";
import type { NoticeUnavailController } from "./windows/NoticeUnavailWindow.ts";
import { ProxyNotice } from "./windows/NoticeWindow.ts";
import { ProxySelectServer } from "./windows/SelectServerWindow.ts";

// Each test builds the whole client; a busy machine takes its time.
vi.setConfig({ testTimeout: 60_000 });

/**
 * Read before beforeEach puts a spy in its place. The spy passes requests on to this one; if it
 * looked the method up itself, it would find the spy and call itself without end.
 */
const request = ServerService.reqUnique;
let stage: PlayedStage;
/** What the procedures and the road's questions to the game server tell, in their order. */
let story: string[];
/**
 * splice empties the array it reads, so a second call right after the first gives "". A bare call
 * throws away what led up to the part a test looks at.
 */
const taken = (): string => story.splice(0).join(" ");

beforeEach(() => {
  story = [];
  for (const kind of ["log", "info", "warn", "error"] as const) vi.spyOn(output, kind).mockImplementation(() => {});
  vi.spyOn(vemo.log, "trace").mockImplementation((line) => {
    const start = /^Start.*Procedure(\w+)$/.exec(String(line));
    if (start) story.push(start[1]!);
    else if (String(line).startsWith("已进入错误流程")) story.push("(3 s)");
  });
  // The word is noted before the request goes out, so a question whose answer gets lost still
  // stands in the story. The number is the loginBizCode: verify1 on the way in from the login,
  // verify0 after Reconnect.
  vi.spyOn(ServerService, "reqUnique").mockImplementation((record, ...rest) => {
    if (record?.mCmd === Login_Verify_SubCMD.id) story.push(`verify${LoginVerify.decode(record.dataBuf).loginBizCode}`);
    if (record?.mCmd === Player_PlayerInfo_SubCMD.id) story.push("info");
    return request.call(ServerService, record, ...rest);
  });
  // Comes after the spies, so that what is traced or asked from the start on is recorded.
  stage = startClient();
});

/** Plays on; whenever the login window asks, it gets its answer. */
async function play(seconds: number, until = (): boolean => false): Promise<void> {
  // Fifty steps of 0.02 s make a second, so play(20) takes at most 1000 steps. The condition is
  // asked before a step: if it holds already, no time passes at all.
  for (let left = seconds * 50; left > 0 && !until(); left--) {
    await live(stage, 0.02);
    const screen = UIModuleManager.GetCtrl<LoginController>("LoginView");
    const current = ProcedureManager.instance.last_IProcedure;
    // The optional calls skip the answer while the window or its callback isn't there yet; a later
    // step tries again as long as the procedure lasts. A test that must stay at the login
    // therefore uses live instead of play.
    if (current instanceof ProcedureLoginReady) screen?.LoginCallback?.("tester");
    if (current instanceof ProcedureSelectServer) screen?.selectServerCallBack?.(4);
  }
}

/** What the login needs is lost twice: when it is fetched ahead, and in its turn. Tables are tried once more. */
function lose(path: string, times = 2): void {
  // One entry for each load that is to fail. With two entries the first two loads of the path fail
  // and the third reaches the former load, which may itself be such a wrapper, so losses can be
  // combined.
  const paths = Array(times).fill(path);
  const source = assetManager.source!;
  const { load } = source;
  source.load = (bundle, path, done) => {
    if (!paths.includes(path)) return load(bundle, path, done);
    paths.splice(paths.indexOf(path), 1);
    done(new Error("lost on the way"));
  };
}

/** A table can't be had ahead of its time, and fails so often when it is needed. */
function loseTable(name: string, times: number): void {
  const source = assetManager.source!;
  const { load } = source;
  let left = times;
  source.load = (bundle, path, done) => {
    if (path !== `gameconfig/${name}` || left === 0) return load(bundle, path, done);
    // Failures outside LoginPlayer are not counted. With times = 1 a fetch ahead fails, the first
    // load during LoginPlayer fails too and brings left to 0, and the next one goes through.
    if (ProcedureManager.instance.last_IProcedure instanceof ProcedureLoginPlayer) left--;
    done(new Error("lost on the way"));
  };
}

const playing = (): boolean => ProcedureManager.instance.last_IProcedure instanceof ProcedureCheckGame;

const toServer = "LoginReady LoginAccount SelectServer";
/**
 * The words of a first login on which nothing is lost. Tests cut it with slice at a word and the
 * space before it, so that the pieces can be joined again with single spaces.
 */
const road = `Launch Splash Loading ${toServer} CreatePlayer LoginPlayer verify1 StartGame info CheckGame`;
/**
 * Once a try has been through CreatePlayer, later logins in the same test go without it.
 */
const knownRoad = road.replace("CreatePlayer ", "");

test("from the launch to the running game, and back after the connection was lost", async () => {
  await play(20, playing);
  expect(taken()).toBe(road);
  const { LoginModel } = ModelManager.instance;
  expect([LoginModel.loadingFinish, LoginModel.playerLevel, LoginModel.newbie]).toEqual([true, 1, true]);
  expect(UIModuleManager.isOpen("InitLoadView")).toBe(false);

  await play(1);
  stage.server.drop();
  // The two plays enclose the pause before a reconnect: up to 1.9 s after the drop nothing may be
  // told, and by 2.2 s the way back must be complete.
  await play(1.9);
  expect(taken()).toBe("");
  await play(0.3);
  expect(taken()).toBe("Reconnect verify0 CheckGame");

  // A connection without a player saves nothing. It ends, and the next one asks again.
  stage.server.faults.next("1-1", { silent: true });
  stage.server.drop();
  await play(25);
  expect(taken()).toBe("Reconnect verify0 Reconnect verify0 CheckGame info");
});

test("each failure leads back to the beginning, and the fifth try into the game", async () => {
  // Without the tables this run has to load them, which gives the lost table below something to
  // hit.
  DataCache.tables = null as unknown as Tables;
  stage.server.faults.next("account/login", { status: 502 });
  lose("initialize/uiprefab/Netinstable");
  loseTable("tbglobalparam", 2);
  stage.server.faults.next("1-1", { status: 1002 });
  await play(50, playing);
  // The faults strike in the order of the road, not in the order they were set: the lost prefab
  // ends the first try at Loading, the 502 the second at LoginAccount, the table the third at
  // LoginPlayer, and status 1002 the fourth at verify1. The fifth finds none left.
  const tries = [
    "Launch Splash Loading",
    road.slice(0, road.indexOf(" SelectServer")),
    road.slice(0, road.indexOf(" verify1")),
    knownRoad.slice(0, knownRoad.indexOf(" StartGame")),
    knownRoad,
  ];
  expect(taken()).toBe(tries.join(" Error (3 s) "));
});

// A connection lost during the verification is replaced within the same LoginPlayer, so verify1
// stands twice. One lost after info begins LoginPlayer anew. None of these rows passes through
// Error.
test.each([
  ["before the first verification is answered", "1-1", { drop: true }, "verify1 verify1 StartGame info CheckGame"],
  ["by the server's silence", "1-1", { silent: true }, "verify1 verify1 StartGame info CheckGame"],
  [
    "before the player information has come",
    "6-2",
    { drop: true },
    "verify1 StartGame info LoginPlayer verify1 StartGame info CheckGame",
  ],
])("a connection that is lost %s", async (_name, command, fault, end) => {
  stage.server.faults.next(command, fault);
  await play(30, () => ModelManager.instance.LoginModel.loadingFinish && playing());
  expect(taken()).toBe(`${road.slice(0, road.indexOf(" verify1"))} ${end}`);
});

// The last column is the word before the first Error, where the first try broke off; undefined
// means that no try failed. One loss of a table is made good within LoginPlayer, a second one ends
// the try.
test.each<[string, () => void, string | undefined]>([
  ["a table that fails once is asked for again", () => loseTable("tbfunctionopen", 1), undefined],
  ["a table fails twice", () => loseTable("tbfunctionopen", 2), "LoginPlayer"],
  ["the texts can't be loaded", () => lose("gameconfig/tblanguage", 3), "Loading"],
  ["the dialog that tells of failures can't be loaded", () => lose("uiprefab/TipsView"), "Loading"],
  ["the verification's answer is broken", () => stage.server.faults.next("1-1", { broken: true }), "verify1"],
  ["the player information is broken", () => stage.server.faults.next("6-2", { broken: true }), "info"],
  ["the player information never comes", () => stage.server.faults.next("6-2", { silent: true }), "info"],
  [
    "the same happens where the loading window can't be had",
    () => {
      lose("initialize/uiprefab/InitLoadView", 99);
      stage.server.faults.next("6-2", { broken: true });
    },
    "info",
  ],
])("the game starts whole although %s", async (_name, fault, failsAt) => {
  DataCache.tables = null as unknown as Tables;
  fault();
  await play(40, playing);
  expect([playing(), /(\w+) Error/.exec(taken())?.[1]]).toEqual([true, failsAt]);
  expect(DataCache.tables.TbFunctionOpen.getDataList()).not.toEqual([]);
});

test("a server that stays silent about who plays is given up after the third connection", async () => {
  // One fault for each connection of the first try, which shows as three times verify1 before the
  // Error. The next try meets an answering server.
  for (let times = 0; times < 3; times++) stage.server.faults.next("1-1", { silent: true });
  await play(80, playing);
  const told = "verify1 verify1 verify1 Error (3 s)";
  expect(taken()).toBe(`${road.slice(0, road.indexOf(" verify1"))} ${told} ${knownRoad}`);
});

test("a server that needs 50 s for the player's information lets him in at the second try, and is given 30 s again later", async () => {
  // The first try gives up at info; the second has to wait the full 50 s to get in, so its limit
  // must be longer. 110 s have room for 30 s, the pause, 50 s and the roads between.
  for (let times = 0; times < 2; times++) stage.server.faults.next("6-2", { delay: 50_000 });
  await play(110, playing);
  expect(taken()).toBe(`${road.slice(0, road.indexOf(" CheckGame"))} Error (3 s) ${knownRoad}`);
  stage.server.faults.next("6-2", { silent: true });
  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  // Forty seconds hold a wait of 30 s, the pause and a new login, but no wait as long as the one
  // before. The logout must also have left CheckGame by now, or play would stop before its first
  // step.
  await play(40, playing);
  expect(taken()).toMatch(/info Error \(3 s\) .* CheckGame$/);
});

test("who has lost the network altogether is told so, and gets back in with it", async () => {
  await play(20, playing);
  await play(1);
  ProxyNotice.Close();
  // From here on no asset can be loaded, so the dialog has to come from what the client already
  // holds, and the way back must do without loading as well.
  assetManager.source!.load = (_bundle, _path, done) => done(new Error("offline"));
  stage.server.faults.away = true;
  stage.server.drop();
  await play(18);
  const dialog = UIModuleManager.GetCtrl<TipsController>("SystemTipsView");
  expect(dialog?.view.cancelButtonLabel.string).toBe("重新连接");
  stage.server.faults.away = false;
  taken();
  dialog!.onCancelButtonHandler();
  await play(1);
  expect(taken()).toBe("Reconnect verify0 CheckGame info");
});

test("who connects again once the login has failed stays at the login", async () => {
  stage.server.faults.away = true;
  await play(40, () => story.includes("Error"));
  await play(8, () => story.at(-1) === "LoginReady");
  stage.server.faults.away = false;
  taken();
  GameNetManager.instance.reconnect();
  // Time passes here without anybody answering the login window; play would tap it and move the
  // road on by itself.
  await live(stage, 3);
  expect(taken()).toBe("");
  await play(20, playing);
  expect(taken()).toBe("LoginAccount SelectServer LoginPlayer verify1 StartGame info CheckGame");
});

test.each([
  ["for a server that was off", () => void (stage.server.faults.away = true)],
  ["for a login elsewhere", () => stage.server.faults.next("1-1", { status: -1003 })],
])(
  "the dialog that a failed login has left %s goes with one tap, also while the server is off",
  async (_why, fault) => {
    fault();
    await play(40, () => story.includes("Error"));
    await play(8, () => story.at(-1) === "LoginReady");
    stage.server.faults.away = true;
    UIModuleManager.GetCtrl<TipsController>("SystemTipsView")!.onCancelButtonHandler();
    // Again nobody taps. A new dialog or a further procedure within these 20 s would break the
    // expectation, although the server is away the whole time.
    await live(stage, 20);
    expect([UIModuleManager.isOpen("SystemTipsView"), story.at(-1)]).toEqual([false, "LoginReady"]);
  },
);

test("who connects again while the next login is under way comes in with that", async () => {
  stage.server.faults.away = true;
  await play(40, () => story.includes("Error"));
  stage.server.faults.away = false;
  await play(20, () => story.at(-1) === "LoginPlayer");
  taken();
  // The story may then hold a single verify1 and no Reconnect: the call must not open a second way
  // in beside the login's own.
  GameNetManager.instance.reconnect();
  await play(20, playing);
  expect(taken()).toBe("verify1 StartGame info CheckGame");
});

test.each(["LoginReady", "LoginAccount", "CreatePlayer", "LoginPlayer", "verify1", "StartGame", "CheckGame", "Error"])(
  "a logout at %s ends at the login, and the next login works",
  async (moment) => {
    if (moment === "Error") stage.server.faults.next("account/login", { status: 502 });
    await play(20, () => story.includes(moment));
    taken();
    vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
    // A word told now would come from the interrupted road, such as a late request or the "(3 s)"
    // of an error pause. The new login begins after these 1.9 s.
    await play(1.9);
    expect(taken()).toBe("");
    await play(20, playing);
    // CreatePlayer depends on whether the logout came before or after the role was made.
    expect(taken()).toMatch(
      /^LoginReady LoginAccount SelectServer (CreatePlayer )?LoginPlayer verify1 StartGame info CheckGame$/,
    );
  },
);

/** As in a mini-game, nobody taps for the next login. */
function enterAgain(): void {
  // Set before the event, so that whatever the logout sets off finds the server already chosen.
  NetConfig.instance.changeServerId = 4;
  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
}

test.each([
  ["account", "account/login", { status: 502 }],
  ["role", "1-1", { status: 1002 }],
])("without a tap, a login whose %s is refused says so once, and goes on with one", async (_name, request, fault) => {
  await play(20, playing);
  stage.server.faults.next(request, fault);
  enterAgain();
  await play(20);
  // No "(3 s)" follows the Error within 20 s, unlike in a login by tap, which starts over by
  // itself. Here the road waits for the dialog's button and then begins at Launch.
  expect(taken()).toMatch(/Error$/);
  UIModuleManager.GetCtrl<TipsController>("TipsView")!.onSureButtonHandler();
  await play(20, playing);
  expect(taken()).toMatch(/^Launch .* CheckGame$/);
});

test("who is logged out by the host on his way to another server doesn't send the next account there", async () => {
  await play(20, playing);
  enterAgain();
  await play(1);
  // The second logout has to come while the choice of server 4 is still pending; otherwise the
  // login window below would prove nothing.
  expect(NetConfig.instance.changeServerId).toBe(4);
  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  await play(4, () => UIModuleManager.isOpen("LoginView"));
  expect(UIModuleManager.isOpen("LoginView")).toBe(true);
});

test("a question of the game doesn't outlast it, whatever layer it lies on", async () => {
  await play(20, playing);
  ProxyTips.Open((dialog) => dialog.onSetData({ contentText: "Really?" }), null, LayerType.System);
  await play(1);
  stage.server.faults.next("1-1", { status: 1002 });
  stage.server.drop();
  await play(4);
  expect(taken()).toMatch(/Reconnect verify0 Error/);
  expect(ProxyTips.IsOpened()).toBe(false);
});

test("behind the dialog of a server that shuts the player out no login goes on", async () => {
  stage.server.faults.next("1-1", { status: -1002 });
  await play(20);
  // No Error follows verify1, so no new try begins either. Status 1002 in the same place leads to
  // Error.
  expect(taken()).toMatch(/verify1$/);
  expect(UIModuleManager.isOpen("SystemTipsView")).toBe(true);
});

test.each([
  ["lets nobody play", (): void => {}, /StartGame info$/],
  ["refuses everybody", () => stage.server.faults.next("1-1", { status: 1002 }), /LoginPlayer verify1$/],
  ["is off", () => void (stage.server.faults.away = true), /LoginPlayer$/],
  [
    "is off, and gives no reason,",
    () => {
      stage.server.faults.away = true;
      vi.spyOn(netSlots.notices!, "setMaintenanceNotice").mockImplementation(() => {});
    },
    /LoginPlayer$/,
  ],
  [
    "is off, and closed for good,",
    () => {
      stage.server.faults.away = true;
      Object.assign(stage.server.servers.find(({ id }) => id === 4)!, { status: 0 });
    },
    /LoginPlayer$/,
  ],
])("a server under maintenance that %s stops the road before the main screen", async (_name, close, end) => {
  await play(20, playing);
  Object.assign(stage.server.servers.find(({ id }) => id === 4)!, { status: 2 });
  // Runs after the status was set to 2, so that a row can overwrite it, as the one with status 0
  // does.
  close();
  const dialog = vi.spyOn(ProxyTips, "Open");
  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  await play(20);
  // The story still holds the first login as well, so the patterns are tied to its end.
  expect(taken()).toMatch(end);
  expect(["NoticeUnavailView", "InitLoadView", "MainView"].map((id) => UIModuleManager.isOpen(id))).toEqual([
    true,
    true,
    false,
  ]);
  expect(UIModuleManager.GetCtrl<NoticeUnavailController>("NoticeUnavailView")!.view.Content.string).toContain("维护");
  const isBusy = TipsManager._CircleStateFlag;
  expect([ModelManager.instance.LoginModel.loadingFinish, isBusy, dialog.mock.calls]).toEqual([false, false, []]);

  // When it goes off later, the notice has said it all.
  stage.server.faults.away = true;
  stage.server.drop();
  await play(30);
  expect(openWindows().at(-1)?.name).toBe("NoticeUnavailView");
});

test("who puts the notice of closed servers away tries again", async () => {
  const { servers } = stage.server;
  const before = servers.map(({ status }) => status);
  for (const server of servers) Object.assign(server, { status: 2 });
  await play(20, () => UIModuleManager.isOpen("SelectServerUnavailPrompt"));
  // The servers must be open again before the prompt is closed, because closing it sets off the
  // next try.
  servers.forEach((server, index) => void Object.assign(server, { status: before[index] }));
  ProxySelectServer.ClosePrompt();
  await play(20, playing);
  // replace changes the first match, which gives "LoginAccount ServerMaintenance LoginReady
  // LoginAccount SelectServer CreatePlayer": the road turns back to the login once and then goes
  // on as usual.
  expect(taken()).toBe(road.replace("SelectServer", `ServerMaintenance ${toServer}`));
});

test("a mini-game, which has no page behind it, shows something from before its first text to the main screen", async () => {
  stage.host.flags.wechat = true;
  DataCache.tables = null as unknown as Tables;
  vi.spyOn(LocalizationManager, "currentLanguage", "get").mockReturnValue("en");
  const source = assetManager.source!;
  const { load } = source;
  let words: string[] = [];
  const held: (() => void)[] = [];
  source.load = (bundle, path, done) => {
    // The language table is held back until the window's labels have been read, so the words found
    // are those the window shows without it.
    if (path === "gameconfig/tblanguage" && words.length === 0) held.push(() => load(bundle, path, done));
    else load(bundle, path, done);
  };
  const gaps = new Set<string>();
  // The condition doubles as an observer that looks at the screen before each step. At the first
  // sight of the loading window it reads the labels and lets the held loads go; afterwards it
  // notes the procedure during which none of the three windows is open.
  await play(20, () => {
    const window = UIModuleManager.GetCtrl("InitLoadView");
    if (window && words.length === 0) {
      words = window.node.getComponentsInChildren(Label).map(({ string }) => string);
      for (const go of held) go();
    }
    const isShown = ["InitLoadView", "LoginView", "MainView"].some((id) => UIModuleManager.isOpen(id));
    if (words.length > 0 && !isShown) gaps.add(story.at(-1)!);
    return playing();
  });
  expect(words).toContain("Clear cache");
  expect([playing(), ...gaps]).toEqual([true]);
});

test("the loading window covers a guide that begins behind it", async () => {
  await play(20, () => UIModuleManager.isOpen("InitLoadView"));
  const { guide } = vemo.gui;
  guide.addChild(new Node("GuideDialogue"));
  await live(stage, 0.02);
  // The loading window must come last among the children, although the guide's node was added
  // while it was already open.
  expect(guide.children.map(({ name }) => name)).toEqual(["GuideDialogue", "InitLoadView"]);
});

test("a new role plays the story before its first battle, once", async () => {
  const calls: string[] = [];
  const told = (call: string) => () => void calls.push(call);
  // One object stands in for both managers, so a logout that disposes of each of them tells
  // "dispose" twice. The first login gives "plot continue map", the second just "map".
  const instance = {
    SetupAsync: async () => {},
    PlayPlotNewAsync: async (_tollgate: number, onEnd: () => void) => {
      calls.push("plot");
      onEnd();
    },
    ContinueTollgate_LONG: told("continue"),
    Dispose: told("dispose"),
    Init: told("map"),
  };
  const BattleConst = { NEWBIE_PLOTBATTLE_ENABLE: true };
  plugForTest(gameParts, { BattleConst, BattleManager: { instance }, BBattleMgr: { instance } });
  await play(20, playing);
  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  await play(20, playing);
  expect(calls.join(" ")).toBe("plot continue map dispose dispose map");
});
