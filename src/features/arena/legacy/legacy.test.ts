/*
 * Plays whole fights on the older duel screen against the sandbox server and checks who decides
 * the outcome, how often it is reported and what stays open afterwards. Fights are steered by
 * felling a team, pausing the director or tapping skip. A spy on completeReq records the verdicts
 * that the arena sends.
 */
import { expect, test, vi } from "vitest";
import { ErrorCode } from "../../../../sandbox/server/index.ts";
import { shows, text, wholeGame } from "../../../../sandbox/testkit/wholeGame.ts";
import { openLegacyArena, openLegacyLadder } from "../../../../sandbox/tour/legacyDuels.ts";
import { nodeNamed } from "../../../../sandbox/tour/screen.ts";
import { pvpTest } from "../../../../sandbox/tour/testBattles.ts";
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { battleType, SoliderTeamType } from "../../../battle/manager/battleKinds.ts";
import { BMapMgr } from "../../../battle/world/BMapMgr.ts";
import { MapEnum } from "../../../battle/world/mapKinds.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { models, vemo } from "../../../game/kit.ts";
import { Arena_Complete_CMD } from "../../../net/commands/arena.ts";
import { NetEvent } from "../../../net/connection/NetEvent.ts";
import { ProxyArenaBattle } from "./ArenaBattleWindow.ts";

const battle = () => BattleManager.instance;
/**
 * The strict comparison makes a missing manager or hero count as not fighting.
 */
const isFighting = (): boolean => battle().soliderMgr?.SelfHero?.isPause === false;
const isIdle = (): boolean => BMapMgr.instance.IsMap(MapEnum.HANGUP) && !ProxyArenaBattle.IsOpened();

async function arena(allow: RegExp[] = []) {
  const game = await wholeGame({ battle: true, allow });
  // The spy still lets the request through to the server. Clearing it drops calls that an earlier
  // test may have left on the same method.
  const complete = vi.spyOn(models.ArenaModel, "completeReq").mockClear();
  openLegacyArena(game.player, game.player.town.folk[0]!);
  // The second argument of completeReq is the win flag, so a list such as [true, true] means two
  // reports of a victory.
  return { ...game, verdicts: () => complete.mock.calls.map(([, win]) => win) };
}

test("skip waits fifteen seconds and reports the server's verdict, again only after a refusal", async () => {
  const { until, wait, tap, stage, verdicts } = await arena([/错误码.?1002/]);
  await until(isFighting);
  // With the director paused, the fight can't end by itself and report before skip does.
  battle().pause();
  const skipWait = () => VTimer.instance.GetCd("ArenaBattleView.Timer");
  await until(skipWait);
  expect(skipWait()!.totalTime).toBe(15);
  // Leaves two of the fifteen seconds, enough to show that an early tap reports nothing.
  skipWait()!.remainTime = 2;
  await tap("skipButton");
  expect(verdicts()).toEqual([]);
  await until("skipButtonLabel", 2);
  // The next completion is refused. Of the three taps, the first is sent and refused, the second
  // is sent and accepted, and the third is ignored, which leaves two reports.
  stage.server.faults.next(`${Arena_Complete_CMD.main}-${Arena_Complete_CMD.sub}`, { status: ErrorCode.failed });
  for (let taps = 0; taps < 3; taps++) {
    await tap("skipButton");
    await wait(0.2);
  }
  expect(verdicts()).toEqual([true, true]);
  await until(() => isIdle() && shows("ChallengeSuccessView"));
});

test("the testers' fight shows the banner, the bars and the 3-2-1 before skip begins to count", async () => {
  // The last step of the way is left off, and the test taps the play button itself.
  const way = pvpTest(20_000_000_040).slice(0, -1);
  const { until, visitor } = await wholeGame({ battle: true, allow: [/变化 /], way });
  await visitor.tapAt(await visitor.reach("SwitchPVPBattlePanel_ByUserUid_PlayBtn"), true);
  // A set keeps the order of first insertion, so the final comparison checks the sequence as well
  // as the contents.
  const seen = new Set<string>();
  await until(() => {
    if (isFighting()) battle().pause();
    for (const name of ["VSBackground", "ArenaBattleView/top"].filter(shows)) seen.add(name);
    // Finds the first active child of the countdown. Index 2 is recorded as 3, and -1 means that
    // no figure is showing.
    const figure = nodeNamed("preBattle321")?.children.findIndex(({ active }) => active) ?? -1;
    if (figure >= 0) seen.add(`${figure + 1} at ${text("bottomTimeLabel")}`);
    return text("bottomTimeLabel") === "14s";
  });
  expect([...seen]).toEqual(["VSBackground", "ArenaBattleView/top", "3 at 15s", "2 at 15s", "1 at 15s"]);
});

test("a late answer shows its pop-up, and leaves the screen that has been opened since", async () => {
  const { until, wait, player } = await arena();
  // Swallows one report, so the server never answers it and the test can deliver the answer later
  // by hand.
  const complete = vi.spyOn(models.ArenaModel, "completeReq").mockReturnValueOnce();
  await until(isFighting);
  battle().soliderMgr!.TestInjure(SoliderTeamType.B);
  await until(() => complete.mock.lastCall);
  ProxyArenaBattle.Close();
  openLegacyLadder(player);
  await until("VSBackground");
  // The fourth argument is the callback for a successful answer. It still belongs to the handler
  // of the closed arena fight.
  complete.mock.lastCall![3]?.({ win: true });
  await until("ChallengeSuccessView");
  // Longer than the one-second delay of the pop-up, so a late attempt to close the ladder's screen
  // would show up here.
  await wait(1.5);
  expect(ProxyArenaBattle.IsOpened()).toBe(true);
});

test("the arena reports what the director has decided", async () => {
  const { until, verdicts } = await arena();
  await until(isFighting);
  battle().soliderMgr!.TestInjure(SoliderTeamType.A);
  await until(isIdle);
  expect(verdicts()).toEqual([false]);
});

test("the ladder shows the server's verdict, whatever the director decides", async () => {
  const { until, player } = await wholeGame({ battle: true });
  openLegacyLadder(player);
  await until(isFighting);
  const { win } = models.LadderArenaModel.ladderArenaData.challengeInfoResult!;
  expect(battle().currentBattleType).toBe(battleType.LadderPvp);
  // Fells the side that the server has declared the winner, so the director's result contradicts
  // the verdict that must be shown.
  battle().soliderMgr!.TestInjure(win ? SoliderTeamType.A : SoliderTeamType.B);
  await until(() => isIdle() && shows(win ? "ChallengeSuccessView" : "ChallengeFailView"));
});

test.each<[string, () => boolean]>([
  ["in the intro", () => shows("VSBackground")],
  ["in the fight", isFighting],
])("a reconnection %s leaves no fight and reports nothing", async (_when, moment) => {
  const { until, wait, verdicts } = await arena();
  await until(moment);
  vemo.message.dispatchEvent(NetEvent.GameServerReconnected);
  // Leaves time for a leftover intro, countdown or report to show itself.
  await wait(3);
  expect([isIdle(), battle().currentBattleType, verdicts()]).toEqual([true, battleType.NONE, []]);
});
