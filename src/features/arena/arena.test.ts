/*
 * Plays the arena through the whole game against the sandbox server: taps lead through real
 * windows, and results are compared with the server's own player. Connection faults are queued
 * before the step that runs into them. Time passes by wait for the running game, or by skip where
 * hours and days have to go by. Some tests enter halfway, by calling the model or dispatching its
 * events directly.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { DAY, HOUR, type Player } from "../../../sandbox/server/index.ts";
import { useFeatures } from "../../../sandbox/testkit/features.ts";
import { play } from "../../../sandbox/testkit/journeys.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { BBattleMgr } from "../../battle/world/BBattleMgr.ts";
import { BSoliderMgr } from "../../battle/world/BSoliderMgr.ts";
import { MapEnum } from "../../battle/world/mapKinds.ts";
import { ProxyTips2 } from "../../framework/dialogs/Tips2.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { GameEvent, GeneralItemId, models, vemo } from "../../game/kit.ts";
import { shortNumber } from "./arenaTexts.ts";
import "./index.ts";
import { ProxyPvp } from "./replay/PvpWindow.ts";
import { ProxyChallengeFail, ProxyChallengeSuccess } from "./results/ChallengeResultWindow.ts";

await useFeatures("battle", "main");

const toOpponents = ["arenaBtn", "sureBtn"];
/**
 * The map alone isn't enough: the fight's window must be gone as well.
 */
const isIdle = (): boolean => BBattleMgr.instance.IsMap(MapEnum.HANGUP) && !ProxyPvp.IsOpened();

test("a challenge is replayed to the end of its record, settled once, and the idle battle returns", async () => {
  // So few are ranked that all of them are offered each time.
  const fewRanked = ({ town }: Player) => {
    // The first four stay ranked and the rest drop out, so the cards can be compared with the
    // ranked townsfolk at the end.
    for (const { arena } of town.folk.filter((one) => one.arena.isRanked).slice(4)) arena.isRanked = false;
  };
  const { tap, wait, player } = await wholeGame({ battle: true, player: fewRanked, way: toOpponents });
  const before = player.arena.score;
  const fights = player.arena.records.length;
  await tap("enterBtn");
  await wait(1);
  // Taken while the fight is pending, because the settlement clears it.
  const { win } = player.arena.unsettled!;
  const states = BBattleMgr.instance.GetBattleVideo!.skillActions!.flatMap((action) => action.targetStates!);
  const { ATeamSoliderHeroDic, BTeamSoliderHeroDic } = BSoliderMgr.instance;
  const heroes = [ATeamSoliderHeroDic.elements[0]!, BTeamSoliderHeroDic.elements[0]!];
  // The hp a hero must end with: what he has now plus the changes that the video records for him.
  // With 1000 at the start and entries of -300 and -200, that is 500. It has to be worked out
  // before the replay changes hp.
  const recorded = heroes.map(({ uid, hp }) =>
    states.reduce((sum, s) => sum + (s.targetId === uid ? Number(s.hp) : 0), hp),
  );
  // Looks once a second and gives up after 110, so a fight that hangs fails the expectations below
  // instead of running on.
  for (let seconds = 0; !isIdle() && seconds < 110; seconds++) await wait(1);
  await wait(1);
  expect(heroes.map(({ hp }) => hp)).toEqual(recorded);
  expect([ProxyChallengeSuccess.IsOpened(), ProxyChallengeFail.IsOpened()]).toEqual([win, !win]);
  // The score must rise after a win and must not after a defeat.
  expect(player.arena.score > before).toBe(win);
  // The model's score matches only if the info was asked for again after the fight. Exactly one
  // more record shows that the fight wasn't settled twice.
  expect([models.ArenaModel.info?.score, player.arena.records.length]).toEqual([player.arena.score, fights + 1]);
  const ranked = player.town.folk.filter(({ arena }) => arena.isRanked).map(({ arena }) => shortNumber(arena.score));
  // The order of the cards isn't fixed, so both lists are sorted before they are compared.
  const offered = ranked.map((_, index) => text(`ArenaMatchView/scoreLabel[${index}]`));
  expect(offered.sort()).toEqual(ranked.sort());
});

test("the page shows the new score also when the answer to the end of a fight got lost", async () => {
  const { wait, player, stage } = await wholeGame({ way: ["arenaBtn"], allow: [/错误码/] });
  // Two faults in a row for the same command: the first report gets no answer at all, the next one
  // an error. After that completeReq has no result from the server and makes do with what the
  // player has seen.
  stage.server.faults.next("27-5", { silent: true });
  stage.server.faults.next("27-5", { status: 1002 });
  models.ArenaModel.completeReq(1n, true, 0n, () => {});
  // Done by hand in place of the settlement. The 16 points reach the model only if the page asks
  // for the info again, as the substitute result carries no scores.
  player.arena.score += 16;
  await wait(15);
  expect(models.ArenaModel.info?.score).toBe(player.arena.score);
});

test("a long fight can be skipped after fifteen seconds, and ends as its video says", async () => {
  const { tap, wait, player } = await wholeGame({ battle: true, way: ["arenaBtn"] });
  const hero = {
    factionId: 1,
    playerFigure: { factionId: 1 },
    level: 1,
    propertyMap: models.LoginModel.basicPropertyMap,
  };
  // An action without hp in its target state, so it hurts nobody. The second one, at 80_000n,
  // stretches the fight far beyond the time at which it may be skipped.
  const miss = (timeShift: bigint) => ({ actionId: 7n, skillId: 1, timeShift, targetStates: [{ targetId: 7n }] });
  const sides = {
    aTeamUnits: [{ ...hero, id: models.LoginModel.id }],
    bTeamUnits: [{ ...hero, id: BigInt(player.town.folk[0]!.role.id) }],
  };
  // No challenge was requested here, so the server needs a fight that it can settle. It is a
  // defeat, which is why the fail window is expected at the end.
  player.arena.unsettled = { targetId: player.town.folk[0]!.role.id, win: false };
  // The video overtakes the answer.
  models.ArenaModel.PlayPVP({ ...sides, winTeam: 1, skillActions: [miss(1n), miss(80_000n)] });
  vemo.message.dispatchEvent(GameEvent.ArenaChallenge, {});
  await wait(8);
  // Too early: the fight must still be running 14 seconds later, 22 after its start was announced.
  // Only the second tap, when the label offers the skip, ends it.
  await tap("sureBtn");
  await wait(14);
  expect([isIdle(), text("time")]).toEqual([false, "跳过战斗"]);
  await tap("sureBtn");
  await wait(2.5);
  expect([isIdle(), ProxyChallengeFail.IsOpened()]).toEqual([true, true]);
});

test("without a video the idle battle returns, and the player is told how the fight has ended", async () => {
  const { tap, wait, player, stage } = await wholeGame({ battle: true, way: toOpponents });
  stage.server.faults.next("27-4", { curt: true });
  await tap("enterBtn");
  await wait(8);
  // After 8 seconds the game is still waiting for the video; within the next 4 it must have given
  // up and settled the fight.
  expect(isIdle()).toBe(false);
  // Read before the settlement, which leaves unsettled undefined.
  const { win } = player.arena.unsettled!;
  await wait(4);
  expect([isIdle(), shows("VS_A_Solider"), player.arena.unsettled]).toEqual([true, false, undefined]);
  expect([ProxyChallengeSuccess.IsOpened(), ProxyChallengeFail.IsOpened()]).toEqual([win, !win]);
});

test("a further challenge that gets no answer doesn't keep the fight from starting", async () => {
  const { tap, until } = await wholeGame({ battle: true, way: toOpponents });
  await tap("enterBtn");
  await until("VS_A_Solider");
  await until(() => BBattleMgr.instance.GetBattleVideo);
  // This is the event that challengeReq sends before its request, so it stands for a second
  // challenge whose answer never comes. It is sent only after the first video has arrived, and the
  // fight must start in spite of it.
  vemo.message.dispatchEvent(GameEvent.ClearPVPBattleVideo);
  await until("PvpView/TimeLimitProgress");
  expect(shows("VS_A_Solider")).toBe(false);
});

test("a HUD that is closed during the 3-2-1 starts nothing, and the next fight starts once", async () => {
  const { tap, wait, until } = await wholeGame({ battle: true, way: toOpponents });
  const started = vi.fn();
  // The spy is also its own target, so that off finds the same pair again.
  vemo.message.on(BattleEvent.PVP_BattleStarted, started, started);
  onTestFinished(() => vemo.message.off(BattleEvent.PVP_BattleStarted, started, started));
  await tap("enterBtn");
  // The countdown is running once its label exists and the versus screen has gone.
  await until(() => text("preBattle321") !== undefined && !shows("VS_A_Solider"));
  await wait(1);
  BBattleMgr.instance.ChangeMapEnum(MapEnum.HANGUP);
  // Longer than what is left of the countdown, so a timer that outlived the HUD would have started
  // the fight by now.
  await wait(5);
  expect([isIdle(), started.mock.calls.length]).toEqual([true, 0]);

  await tap("enterBtn");
  await wait(7);
  // Counts both fights together: a leftover start from the first one would make it two.
  expect(started).toHaveBeenCalledOnce();
});

test("the main screen counts both kinds of tickets; the page counts down, and leads to its rules and to an opponent's card", async () => {
  const { tap, wait, until } = await wholeGame();
  // One badge for the sum of arena and ladder tickets.
  await until(() => text("RedNode_arena") === "13");
  for (const step of ["arenaBtn", "rewardBtn"]) await tap(step);
  const left = text("ArenaRewardView/timeLabel");
  await wait(2);
  expect(text("ArenaRewardView/timeLabel")).not.toBe(left);
  for (const step of ["ArenaRewardView/closeBtn", "tipBtn"]) await tap(step);
  await until("Tips2View");
  ProxyTips2.Close();
  for (const step of ["ArenaPageView/sureBtn", "ArenaMatchView/head"]) await tap(step);
  await until("VisitPlayerDetailView");
});

test("tickets get dearer, and the opponents wait three seconds between refreshes", async () => {
  const { tap, wait, player } = await wholeGame({ way: toOpponents });
  const diamonds = (): number => Number(player.backpack.count(GeneralItemId.DIAMOND));
  const before = diamonds();
  for (const step of ["propertyBtn", "addBtn1", "addBtn1"]) await tap(step);
  // The price of three tickets, one preset and two added. priceOf sums the next three rows of the
  // shop table to 60; afterwards the fourth row alone costs 50, and of the day's ten tickets 10 -
  // 3 = 7 are left.
  expect(text("descLabel")).toBe("60");
  await tap("UseProp2View/sureButton");
  expect([before - diamonds(), models.ArenaModel.priceOf(1), models.ArenaModel.residueBuyCount]).toEqual([60, 50, 7]);
  await tap("sureButton");
  // The button shows the seconds left, and the first may already have passed when it is read.
  expect(text("sureButtonLabel")).toMatch(/^[23]$/);
  await wait(3);
  expect(text("sureButtonLabel")).toBe("刷新");
});

test("opponents that were asked for after an error stay", async () => {
  const { tap, wait, stage } = await wholeGame({ way: ["arenaBtn"], allow: [/错误码/] });
  const ask = vi.spyOn(models.ArenaModel, "matchReq");
  stage.server.faults.next("27-3", { status: 1002 });
  await tap("sureBtn");
  await wait(0.5);
  await tap("sureButton");
  await wait(4);
  // One call failed and one came from the second tap. A third would mean that the earlier error
  // still led to a request of its own, which could replace the cards.
  expect([ask.mock.calls.length, shows("enterBtn")]).toEqual([2, true]);
});

test("at midnight tickets are on sale again, also on the open page", async () => {
  // The whole day's allowance, so 10 - 10 = 0 are left to buy.
  const { skip } = await play({ way: ["arenaBtn"], player: ({ arena }) => void (arena.boughtToday = 10) });
  expect(models.ArenaModel.residueBuyCount).toBe(0);
  // Passes midnight. The count is derived from the info's buyCount, so it is back at ten only if
  // the open page has fetched the info anew.
  await skip(13 * HOUR);
  expect(models.ArenaModel.residueBuyCount).toBe(10);
});

test("days are settled by mail at 23:30, and the week with Sunday's", async () => {
  const { stage, player } = await wholeGame();
  // Keeps just 1401, the daily letter, and 1402, the weekly one; other mail would disturb the
  // comparison.
  const letters = () =>
    player.mails.list.flatMap(({ configId = 0 }) => (configId > 1400 && configId < 1403 ? configId : []));
  // From Wednesday's noon.
  expect(models.ArenaModel.getTodayRewardRemainTime() / 3600).toBeCloseTo(11.5, 1);
  // Four days to Sunday noon and 11.5 hours to 23:30, 107.5 hours in all.
  expect(models.ArenaModel.getSeasonRewardRemainTime() / 3600).toBeCloseTo(4 * 24 + 11.5, 1);
  // Leads to 23:36, six minutes after Wednesday's settlement. Four more days end at 23:36 on
  // Sunday, which makes five daily letters and one weekly.
  stage.server.skip(11.6 * HOUR);
  expect(letters()).toEqual([1401]);
  stage.server.skip(4 * DAY);
  expect(letters()).toEqual([1401, 1401, 1401, 1401, 1401, 1402]);
});

test("townsfolk of about the player's score attack him, and his records tell of it", async () => {
  const { stage, player } = await wholeGame();
  const before = player.arena.score;
  const fights = player.arena.records.length;
  // An attack doesn't come in every round, so up to 60 are played, and the loop stops at the first
  // new record.
  for (let round = 0; round < 60 && player.arena.records.length === fights; round++)
    stage.server.routines.play("arena");
  expect(player.arena.records.length).toBe(fights + 1);
  // The newest record comes first. Its change is added as it is, so the check holds for a lost
  // defence as well as for a won one.
  expect(player.arena.score).toBe(before + player.arena.records[0]!.change);
});
