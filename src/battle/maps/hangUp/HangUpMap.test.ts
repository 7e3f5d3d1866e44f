/*
 * Plays the idle battle through with its server in the sandbox and compares what the client shows
 * with what the server has stored. A test gets its game from `idleGame`, directly or by way of
 * `atTheBoss`, bends the fight with `override`, and lets time pass with `until` and `wait`.
 * `game.progress` and `HookModel` are the client's view, `game.player` is the server's. Order
 * matters: recorders made by `heard`, expected complaints and server faults have to be in place
 * before the moment that they are about.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import type { Faults } from "../../../../sandbox/server/game/Faults.ts";
import { Deed, ErrorCode, rowOf, rowsOf, VETERAN } from "../../../../sandbox/server/index.ts";
import { held, leftSince } from "../../../../sandbox/testkit/framework.ts";
import { expectComplaint, type IdleGame, idleGame } from "../../../../sandbox/testkit/idleGame.ts";
import { GeneralItemId, BattlePropertyType as Property } from "../../../config/enums.ts";
import { director } from "../../../engine/core/Director.ts";
import { seen } from "../../../engine/testing.ts";
import { ProxyRank } from "../../../features/rank/RankWindow.ts";
import { BattleEvent, QZBattleEvent } from "../../../framework/events/BattleEvent.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { RandomManager } from "../../../framework/random/RandomManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import { PlayerHelper } from "../../../game/common/PlayerHelper.ts";
import { GameNetManager } from "../../../net/connection/GameNetManager.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { HangUpState } from "../../manager/battleKinds.ts";
import { battleModels } from "../../manager/battleModels.ts";
import { BaseMap } from "../../world/BaseMap.ts";
import { BCameraMgr } from "../../world/BCameraMgr.ts";
import { BMapMgr } from "../../world/BMapMgr.ts";
import { BSoliderMgr } from "../../world/BSoliderMgr.ts";
import { MapEnum } from "../../world/mapKinds.ts";

const { CreateRole, Battle, Success, Fail, Move } = HangUpState;
const STRONG = { [Property.LAST_ATK]: 1e9, [Property.LAST_DEF]: 1e9, [Property.LAST_HP]: 1e12 };
/**
 * Neither side can win with these: the hero deals no damage and hardly loses any HP, so a boss
 * fight lasts until its time is up.
 */
const HARMLESS = { ...STRONG, [Property.LAST_ATK]: 0, [Property.ATK_DISTANCE]: 0 };
const WAVE_REPORT = "10-2";
const CLAIM = "10-3";

const first = rowOf("Tollgate", rowsOf("Tollgate")[0]!.id);
const waves = first.mons.length;
/**
 * A bigint, since the server's backpack counts in bigints and the two are compared with `toEqual`.
 */
const firstDiamonds = BigInt(first.firstRd.find(({ itemId }) => itemId === GeneralItemId.DIAMOND)!.itemCount);

/** For one on which nothing happens. */
function leaveTheMap(): void {
  // A plain map without a state machine, put in the dictionary before the change to its kind.
  BMapMgr.instance.mapDic.Set(MapEnum.NONE, new BaseMap(MapEnum.NONE));
  BMapMgr.instance.ChangeMapEnum(MapEnum.NONE);
}

/** A strong hero, in the first moment of the boss fight. */
async function atTheBoss(): Promise<IdleGame> {
  const game = await idleGame({ player: ({ idle }) => Object.assign(idle, { loops: true }) });
  game.override(STRONG);
  game.map.ToBoss();
  // `ToBoss` leaves the present state within the call, so this waits for the boss fight and can't
  // be met by a wave that was already being fought.
  await game.until(() => game.state === Battle);
  return game;
}

test("five tollgates pass by themselves, fill the backpack and raise the level, without a pop-up", async () => {
  const game = await idleGame();
  game.override(STRONG);
  const shown = game.heard(BattleEvent.QZ_HU_WaveUpdate);
  const victories = game.heard(BattleEvent.Long_BattleWinUIEvent);
  const banners = game.heard(QZBattleEvent.OnUIBattleVSShowFinish);
  const covers = game.heard(BattleEvent.Long_BlackScreen);

  await game.until(() => game.progress.IsBoss && game.state === Battle);
  // Places lie 720 apart and the first is at 0. With three waves they would be 0, 720 and 1440,
  // and the boss would wait at 2160, which is `waves * 720`.
  expect([banners.length, game.progress.targetPos, BCameraMgr.instance.Root?.x]).toEqual([1, waves * 720, waves * 720]);
  // The boss has no number of its own: `cur` stays at the last wave, and `isBoss` tells the two
  // apart.
  expect(shown.at(-1)).toEqual({ cur: waves, max: waves, isBoss: true, isShow: true });
  await game.until(() => game.progress.TollgateId === first.next);
  // `toMatchObject` compares the lengths of arrays too, so a second covering, or one during the
  // waves, would fail here.
  expect(covers).toMatchObject([{ open: true, dur: 3, effect: true }, { open: false }]);
  // The first wave has begun while the party still walks in.
  await game.wait(0.1);
  expect([game.state, game.hero.node.x < game.progress.heroPlace.x]).toEqual([Battle, true]);

  await game.until(() => victories.length === 5, 600);
  const fifth = rowsOf("Tollgate")[4]!;
  // At the moment of the victory the scene is still that of the tollgate just won, hence the fifth
  // row's map and not the next one's.
  expect([game.player.deeds.value(Deed.TOLLGATE), BMapMgr.instance.CurMapId]).toEqual([fifth.id, fifth.map]);
  expect(models.HookModel.getHookTollgateId()).toBe(game.player.idle.tollgateId);
  expect(models.LoginModel.playerLevel).toBeGreaterThan(1);
  expect(PlayerHelper.getBackItemById(GeneralItemId.COIN)).toBe(game.player.backpack.count(GeneralItemId.COIN));
  expect(seen("RewardsView")).toBeUndefined();
});

test("the battle is silent beneath a window that hides it, but not a fight that this window shows", async () => {
  const game = await idleGame();
  const heard: boolean[] = [];
  const enter = (kind: MapEnum) => () => BMapMgr.instance.ChangeMapEnum(kind);
  const [openRanking, closeRanking] = [() => ProxyRank.Open(), () => ProxyRank.Close()];
  // The ranking stays open through the two middle steps. It hides the idle battle (false), the
  // tower is then entered and shown (true), the idle battle comes back beneath the window (false),
  // and closing the window makes it audible again (true).
  for (const act of [openRanking, enter(MapEnum.SoulTower), enter(MapEnum.HANGUP), closeRanking]) {
    act();
    await game.wait(1);
    heard.push(vemo.audio.switch_battleSound);
  }
  expect(heard).toEqual([false, true, false, true]);
});

test("no fight begins before the game shows", async () => {
  const game = await idleGame();
  game.override(STRONG);
  await game.until(() => game.state === Move);
  // Set during the walk, so that the next `CreateRole` is the one held up. Ten seconds later it
  // still lasts, and no monster has been made.
  director.building = true;
  await game.wait(10);
  expect([game.state, BSoliderMgr.instance.SoliderMonsterDic.elements.length]).toEqual([CreateRole, 0]);
  director.building = false;
  await game.until(() => game.state === Battle);
});

test("the veteran has real fights: he wins his waves, but the monsters get well into the picture", async () => {
  const game = await idleGame({ account: VETERAN });
  let nearest = Number.POSITIVE_INFINITY;
  // The condition also takes the measurement: it is evaluated again and again, and `nearest` keeps
  // the smallest distance seen during all the waves. Ending on `Fail` as well lets a defeat show
  // up in the expectation below instead of as a wait that runs out.
  await game.until(() => {
    for (const { node } of BSoliderMgr.instance.SoliderMonsterDic.elements)
      nearest = Math.min(nearest, node.x - game.progress.targetPos);
    return game.progress.IsBoss || game.state === Fail;
  });
  expect(game.progress.IsBoss).toBe(true);
  expect(nearest).toBeLessThan(100);
});

test("a lost wave flashes and starts again at the first, with the hero's new maximum of HP", async () => {
  const game = await idleGame();
  game.override(STRONG);
  // The second wave, because a restart at the first could not be told from staying there.
  await game.until(() => game.progress.WaveInd === 2 && game.state === Battle);
  // The hero on the field still has his old maximum. Without this check the full HP at the end
  // would not prove that the restart has brought the new one.
  expect(game.hero.maxHp).toBeLessThan(STRONG[Property.LAST_HP]);
  game.hero.hp = 0;
  // The flash has to be awaited first. Just after the HP were set to 0 the state is still
  // `Battle`, and the next wait would end at once.
  await game.until(() => seen("WaveLoseBackground"), 1);
  await game.until(() => game.state === Battle, 4);
  const { WaveInd, IsLoop, targetPos, heroPlace } = game.progress;
  // `IsLoop` stays false: a lost wave merely starts the round again, whereas a lost boss turns the
  // loop on.
  expect([WaveInd, IsLoop, targetPos, game.hero.node.x]).toEqual([1, false, 0, heroPlace.x]);
  expect([game.hero.hp, seen("WaveLoseBackground")]).toEqual([STRONG[Property.LAST_HP], undefined]);
});

test("a boss that outlasts its time turns the loop on; the waves wrap, and the button starts the boss at once", async () => {
  const game = await atTheBoss();
  game.override(HARMLESS);
  await game.until(() => seen("TimeLimitProgress"), 2);
  await game.until(() => game.state === Fail, first.bosstime);
  await game.until(() => game.progress.IsLoop, 3);
  expect([seen("TimeLimitProgress"), game.player.idle.tollgateId]).toEqual([undefined, first.id]);

  // The reach of 0 has to go as well as the missing attack, or the hero could not clear the waves.
  game.override({ ...STRONG, [Property.ATK_DISTANCE]: 600 });
  // In the loop the place after the last wave belongs to wave 1 again. The number wraps while the
  // position goes on: with three waves, wave 1 would be fought at 0 and then at 2160, where the
  // boss would stand outside the loop.
  await game.until(() => game.progress.targetPos === waves * 720 && game.state === Battle);
  expect([game.progress.WaveInd, game.progress.IsBoss, seen("TollgateCircleFlag")?.angle === 0]).toEqual([
    1,
    false,
    false,
  ]);
  // The hero must end neither the wave before the tap nor the boss after it, so that the `Battle`
  // read below is the boss fight.
  game.override(HARMLESS);
  await game.visitor.closePopUps();
  await game.visitor.tap("KillBossBtn");
  // The forced boss is met at position 0 and not behind the last wave, as the round is started
  // afresh for it.
  const { IsBoss, IsLoop, targetPos } = game.progress;
  expect([game.state, IsBoss, IsLoop, targetPos, seen("KillBossBtn")]).toEqual([Battle, true, false, 0, undefined]);
});

test("a refused claim is explained, and ends in the loop on both sides", async () => {
  expectComplaint(/1002/);
  const game = await atTheBoss();
  game.stage.server.faults.next(CLAIM, { status: ErrorCode.failed });
  await game.until(() => game.progress.IsLoop);
  expect(seen("TipsView")).toBeDefined();
  // A refusal counts as an answer. Were the claim sent again, the second one would be granted and
  // the tollgate would move on.
  expect([game.progress.TollgateId, game.player.idle.loops]).toEqual([first.id, true]);
});

// Each row has the end of the test's name and the fault that it plants. The fourth leaves the
// claim alone and drops the connection at the wave report instead.
test.each<[string, (faults: Faults) => void]>([
  ["is lost with the connection", (faults) => faults.next(CLAIM, { drop: true })],
  ["gets no answer", (faults) => faults.next(CLAIM, { silent: true })],
  ["gets a late answer", (faults) => faults.next(CLAIM, { delay: 12_000 })],
  ["is paid as the connection breaks", (faults) => faults.next(WAVE_REPORT, { drop: true })],
  [
    "gets an answer that can't be read",
    (faults) => {
      // Expected in this row alone; the other faults must pass without a complaint.
      expectComplaint(/can't be read/);
      faults.next(CLAIM, { broken: true });
    },
  ],
])("a claim that %s is sent again, and paid once", async (_name, spoil) => {
  const game = await atTheBoss();
  const diamonds = (): bigint => game.player.backpack.count(GeneralItemId.DIAMOND);
  const before = diamonds();
  // After the diamonds were counted and before the boss can fall, so the spoiled claim lies
  // between the two counts.
  spoil(game.stage.server.faults);
  await game.until(() => game.progress.TollgateId === first.next);
  // A claim paid twice would give a difference of twice `firstDiamonds`.
  expect([diamonds() - before, game.player.idle.tollgateId]).toEqual([firstDiamonds, first.next]);
});

test("a boss that falls while the connection is away is claimed when it is back", async () => {
  const game = await atTheBoss();
  const kills = game.heard(BattleEvent.HU_OnKillBoss);
  // The boss is dead some time before `HU_OnKillBoss` tells of it. The connection is closed in
  // between, when the fight is decided but nothing has been claimed.
  await game.until(() => BSoliderMgr.instance.SoliderMonsterDic.elements.some(({ isDead }) => isDead));
  await game.wait(1);
  GameNetManager.instance.gameNet?.closeSocket(false);
  await game.until(() => kills.length > 0);
  await game.wait(0.5);
  // The kill alone doesn't end the state: `Battle` lasts until the claim has been granted or
  // refused.
  expect([game.state, game.player.idle.tollgateId]).toEqual([Battle, first.id]);
  await game.until(() => game.state === Success, 10);
  expect(game.player.idle.tollgateId).toBe(first.next);
});

test("an answer that comes after the map was left moves the progress on and touches no fight", async () => {
  const game = await atTheBoss();
  const kills = game.heard(BattleEvent.HU_OnKillBoss);
  const victories = game.heard(BattleEvent.Long_BattleWinUIEvent);
  // Half a second, so the answer arrives within the one-second wait that follows the leaving.
  game.stage.server.faults.next(CLAIM, { delay: 500 });
  await game.until(() => kills.length > 0);
  leaveTheMap();
  await game.wait(1);
  expect([models.HookModel.getHookTollgateId(), victories, BSoliderMgr.instance.allSoliders]).toEqual([
    first.next,
    [],
    [],
  ]);
  BMapMgr.instance.ChangeMapEnum(MapEnum.HANGUP);
  await game.until(() => game.state === Battle, 1);
  expect([game.progress.TollgateId, game.progress.WaveInd]).toEqual([first.next, 1]);
});

test("the walk and banner of a forced boss end with the map", async () => {
  const game = await idleGame({ player: ({ idle }) => Object.assign(idle, { loops: true }) });
  await game.wait(1);
  game.map.ToBoss();
  // Both are still under way by then: the banner takes 1.5 seconds and the walk 2.5.
  await game.wait(0.5);
  leaveTheMap();
  await game.wait(0.1);
  expect(
    held().filter((line) => /: HU|HangUp|TollgateInfo|sceneCross|BattleVs|TIMELIMIT|moves Object/.test(line)),
  ).toEqual([]);
  // The player began in the loop, yet leaving the map resets that together with the wave.
  expect(models.HookModel.hookInfoResult).toMatchObject({ waveInd: 1, repeatIt: false });
});

// The last wave isn't resumed but starts the round again. The rows differ only if the first
// tollgate has more than two waves.
test.each([
  [2, 2],
  [waves, 1],
])("a stored wave %i resumes at wave %i", async (wave, resumed) => {
  const game = await idleGame({ player: ({ idle }) => Object.assign(idle, { wave }) });
  expect(game.progress.WaveInd).toBe(resumed);
  game.override(STRONG);
  await game.until(() => game.state === Move);
  await game.wait(0.2);
  // Winning the resumed wave stores the one after it: 2 becomes 3, and a stored last wave, resumed
  // at 1, becomes 2.
  expect(game.player.idle.wave).toBe(resumed + 1);
});

test("kills are reported only while a mission counts them", async () => {
  const game = await idleGame();
  const counts = vi.spyOn(battleModels.MissionModel, "isKillMonster").mockReturnValue(false);
  // The model is shared by all the tests of this run, so the spy must not outlive this one.
  onTestFinished(() => counts.mockRestore());
  game.override(STRONG);
  await game.until(() => game.state === Move);
  await game.wait(2.1);
  expect(game.player.deeds.total(Deed.KILL_MONSTER)).toBe(0);
  counts.mockReturnValue(true);
  const gone = game.heard(QZBattleEvent.OnSoliderRemoveFromMgr);
  await game.until(() => game.progress.WaveInd === 3);
  await game.wait(2.2);
  // Both counts start when the mission begins to count, so the kills of the first wave, which went
  // unreported, must not be made up for later.
  expect([gone.length > 0, game.player.deeds.total(Deed.KILL_MONSTER)]).toEqual([true, gone.length]);
});

test("an hour with defeats and forced bosses never stands still, and leaves nothing behind", async () => {
  const game = await idleGame();
  const dice = new RandomManager();
  // A fixed seed gives the same sequence of rolls in every run.
  dice.setSeed(5);
  // What is held can be compared only from like situations: away from the map, without pop-ups,
  // and after six seconds in which short timers run out.
  const heldWhenAway = async (): Promise<string[]> => {
    leaveTheMap();
    await game.visitor.closePopUps();
    await game.wait(6);
    return held();
  };
  const defeats = game.heard(BattleEvent.Long_BattleLoseUIEvent);
  // By then the main screen has all that it keeps: its chest, its cover.
  await game.until(() => game.progress.TollgateId > first.id && models.HookModel.getHookAnimName(), 300);
  const before = await heldWhenAway();
  BMapMgr.instance.ChangeMapEnum(MapEnum.HANGUP);

  let forced = 0;
  let last = { state: game.state, since: game.seconds };
  const end = game.seconds + 3600;
  await game.until(() => {
    if (game.state !== last.state) last = { state: game.state, since: game.seconds };
    // A fight may take long, but walks, flashes and resets last a few seconds at most.
    const patience = game.state === Battle ? 180 : 6;
    if (game.seconds - last.since > patience) throw new Error(`It stands still in ${HangUpState[game.state]}`);
    // One roll at each check: below 0.002 forces the boss if the loop is on, above 0.999 kills the
    // hero, and between 0.998 and 0.999 the speed changes, 3 - 1 giving 2 and 3 - 2 giving 1.
    const luck = dice.getRandomFloat(0, 1);
    const hero = BSoliderMgr.instance.HeroSolider;
    if (luck < 0.002 && game.progress.IsLoop) {
      game.map.ToBoss();
      forced++;
    } else if (luck > 0.999 && hero) hero.hp = 0;
    else if (luck > 0.998) BattleConst.BATTLE_SPEED = 3 - BattleConst.BATTLE_SPEED;
    return game.seconds >= end;
  }, 3601);
  // Without enough forced bosses and defeats the hour would have proved little.
  expect([forced > 5, defeats.length > 5]).toEqual([true, true]);
  await heldWhenAway();
  // The levels of that hour have earned a red packet and opened activities, which wait for their ends, shine in the column
  // and, unless an earlier test has opened them, begin to listen.
  const earned = /RedPacketUITimerKey|Activity_Close_|ui_eff_mainactive|GrownRoadModel hears/;
  expect(leftSince(before).filter((line) => !earned.test(line))).toEqual([]);
});
