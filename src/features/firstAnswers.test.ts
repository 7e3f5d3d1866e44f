/*
 * Checks how windows behave when their first answers are dropped, late, wrong or never come. The
 * tests walk to the last step before a window opens, lay faults on the request that fills it, and
 * then tap. Some wait for the content to show, while others count requests, error messages or
 * leftover timers. The last two need no window: one follows queued look-ups through a lost
 * connection and a logout, the other a login with a thinned answer.
 */
import { expect, test, vi } from "vitest";
import { ErrorCode } from "../../sandbox/server/game/errorCodes.ts";
import { play } from "../../sandbox/testkit/journeys.ts";
import { shows, wholeGame } from "../../sandbox/testkit/wholeGame.ts";
import { takesInput } from "../../sandbox/tour/randomTaps.ts";
import { nodeNamed } from "../../sandbox/tour/screen.ts";
import { output } from "../engine/base/console.ts";
import { VTimer } from "../framework/timers/VTimer.ts";
import { UIModuleManager } from "../framework/window/UIModuleManager.ts";
import { models, VirtualList } from "../game/kit.ts";
import { PlayerInfoResult } from "../net/messages/login.ts";

/**
 * A list that isn't on the screen counts as empty, so this can be polled before the window is
 * open.
 */
const rows = (list: string): number => nodeNamed(list)?.getComponent(VirtualList)?.numItems ?? 0;

// Each row gives the request that fills the window and the way there. `isFilled` looks for content
// where the window's frame could show without it.
test.each<[window: string, request: string, way: string[], isFilled: () => boolean]>([
  ["the arena", "27-1", ["arenaBtn"], () => shows("ArenaPageView")],
  ["the ladder", "39-3", ["arenaBtn", "ladderToggle"], () => shows("LadderArenaPageView")],
  ["the ranking", "32-1", ["featureBtn", "RankBtn"], () => rows("RankView/TableView") > 0],
  ["the treasury", "59-15", ["BtnFunctionAncientTreasure"], () => rows("AncientTreasureView/prizeListView") > 0],
  ["the copies", "17-1", ["menuBtnItemUncharted"], () => shows("CopyItem1")],
  ["the summons", "9-1", ["summonBtn"], () => shows("SummonView")],
  ["the idle rewards", "10-8", ["onlineRewardsBtn"], () => shows("HookView")],
  ["the friends", "30-1", ["featureBtn", "FriendBtn"], () => shows("FriendView")],
  ["the souls", "18-1", ["menuBtnItemBox", "soul"], () => shows("SoulView")],
])(
  "%s: all shows when the connection has dropped before its first answers",
  async (_window, request, way, isFilled) => {
    // All but the last step, whose tap has to come after the fault is laid.
    const { stage, tap, until } = await wholeGame({ way: way.slice(0, -1) });
    stage.server.faults.next(request, { drop: true });
    await tap(way.at(-1)!);
    // Still empty, which shows that the fault has hit the request this window waits for.
    expect(isFilled()).toBe(false);
    await until(isFilled, 10);
  },
);

test("a window that was tapped for twice on a slow line stays closed once it is closed", async () => {
  const { stage, visitor, until, wait } = await wholeGame();
  stage.server.faults.next("10-8", { delay: 400 });
  const button = await visitor.reach("onlineRewardsBtn");
  // The second tap falls while the first one's answer is held back, so two openings are under way.
  for (const _ of [1, 2]) await visitor.tapAt(button, true);
  await until(() => shows("HookView"));
  UIModuleManager.close("HookView");
  // Long enough for an opening that is still on its way to bring the window back.
  await wait(2);
  expect(shows("HookView")).toBe(false);
});

// The number is how often the request is sent within a minute: exactly, not at most.
test.each([
  ["the idle rewards", "10-8", ["onlineRewardsBtn"], 1],
  ["what they hold", "10-6", ["onlineRewardsBtn", "startBtn"], 4],
  ["the ranking", "32-1", ["featureBtn", "RankBtn"], 4],
])(
  "%s: a server that never answers is asked %s seldom, and leaves the player free",
  async (_what, request, way, most) => {
    const { stage, visitor, wait } = await wholeGame({ way: way.slice(0, -1) });
    const { faults } = stage.server;
    // More silences than the 4 requests expected at most, so that none of them gets an answer.
    for (let times = 0; times < 9; times++) faults.next(request, { silent: true });
    // The spy only listens, and the faults work as before.
    const take = vi.spyOn(faults, "take");
    await visitor.tapAt(await visitor.reach(way.at(-1)!), true);
    let blocked = 0;
    for (let second = 0; second < 60; second++) {
      await wait(1);
      // Holds the last second at which input was refused. Refused in the fifth round and never
      // again, it stays 5; the limit below thus asks for a free screen from the twelfth second on.
      if (!takesInput()) blocked = second + 1;
    }
    expect(blocked).toBeLessThan(12);
    // Other requests pass through `take` too, so only the one in question is counted.
    expect(take.mock.calls.filter(([asked]) => asked === request)).toHaveLength(most);
  },
);

test("a window fills although the server first answers with errors, which are told once", async () => {
  const { stage, tap, until } = await wholeGame({ way: ["featureBtn"], allow: [/响应错误码/] });
  const told = vi.spyOn(output, "error").mockImplementation(() => {});
  // Two failures in a row, of which the player may be told only once.
  for (const _ of [1, 2]) stage.server.faults.next("32-1", { status: ErrorCode.failed });
  await tap("RankBtn");
  await until(() => rows("RankView/TableView") > 0, 10);
  expect(told).toHaveBeenCalledTimes(1);
});

test("a look-up that waits its turn outlasts a lost connection, but no logout", async () => {
  const { stage, player, until, wait, logOut } = await play();
  const found = vi.fn();
  const lookUp = (): void => {
    for (const { role } of player.town.folk.slice(0, 2)) {
      models.VisitPlayerDetailModel.lookUpLater(BigInt(role.id), (card) => found(card?.briefPlayer?.userName));
    }
  };
  lookUp();
  stage.server.drop();
  await until(() => found.mock.calls.length === 2, 10);
  // The answers come in the order of asking, each with the right name, and none is given twice.
  expect(found.mock.calls.flat()).toEqual(player.town.folk.slice(0, 2).map(({ role }) => role.name));
  await wait(1);
  // Asked again just before the logout, so that look-ups are still waiting when it comes.
  lookUp();
  await logOut();
  await wait(1);
  // No timer of the waiting line may outlive the session.
  expect(VTimer.instance.taskNames.filter((name) => name.endsWith("line"))).toEqual([]);
});

test("the game begins, whatever records the server leaves out of the player's information", async () => {
  // The hero has neither class nor strength then.
  const { logInAgain } = await play({ account: "newcomer", allow: [/战斗错误日志/] });
  const decode = PlayerInfoResult.decode.bind(PlayerInfoResult);
  // Installed after the first login, so only the second one gets the thinned answer. Nested
  // records and lists go, while numbers, strings, bigints and booleans stay.
  vi.spyOn(PlayerInfoResult, "decode").mockImplementation((bytes) =>
    Object.fromEntries(Object.entries(decode(bytes)).filter(([, value]) => typeof value !== "object")),
  );
  await logInAgain();
  expect(shows("MainView")).toBe(true);
});
