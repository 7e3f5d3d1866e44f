/*
 * Plays copy battles from entry to exit in the sandbox and checks what they tell the outside:
 * events, claims, defeats and the state of the units. A test builds a game with `copyGame`,
 * records events, starts the fight, lets game time pass with `wait` or `until`, and compares the
 * records at the end. Recording usually starts before `fight`, since the first wave and time limit
 * are told while it begins. Several cases set the verdict handed to `fight` against what happens
 * on the screen.
 */
import { describe, expect, onTestFinished, test, vi } from "vitest";
import { copyTollgateId, modes } from "../../../../sandbox/tables/world/battle/fieldLevels.ts";
import { Passive } from "../../../../sandbox/tables/world/battle/ids.ts";
import { type CopyGame, copyGame, kinds, type ModeName } from "../../../../sandbox/testkit/copyGame.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { BattlePropertyType as Property } from "../../../config/enums.ts";
import { BattleEvent, QZBattleEvent } from "../../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import { VideoResult } from "../../manager/battleKinds.ts";
import { battleModels } from "../../manager/battleModels.ts";
import { BBattleMgr } from "../../world/BBattleMgr.ts";
import { BCameraMgr } from "../../world/BCameraMgr.ts";
import { BMapMgr } from "../../world/BMapMgr.ts";
import { BSoliderMgr } from "../../world/BSoliderMgr.ts";
import { MapEnum } from "../../world/mapKinds.ts";

const won = { result: VideoResult.Ateam, progress: 1 };
const lost = { result: VideoResult.Bteam, progress: 1 };

const waveCleared = (game: CopyGame) => game.until(() => BSoliderMgr.instance.isWaveOver);
const waveComes = (game: CopyGame) => game.until(() => !BSoliderMgr.instance.isWaveOver);
/** What the registry says when a summon's life has ended. */
const somebodyLeaves = (): void => vemo.message.dispatchEvent(QZBattleEvent.OnSoliderRemoveFromMgr, "7");

/** Until the test ends, a row says otherwise. */
function changeRow<Row extends object>(row: Row | undefined, fields: Partial<Row>): void {
  const before = { ...row };
  Object.assign(row!, fields);
  // The row was changed in place, so this puts back the values it had before. A field that
  // `fields` newly adds would stay, so pass only ones the row already has.
  onTestFinished(() => void Object.assign(row!, before));
}

describe("chase", () => {
  test("the thieves run before a sliding background, fall without hitting back, and the win is claimed once", async () => {
    const game = await copyGame("chase");
    const copy = await game.fight();
    const { hero } = game;
    const tiles = BMapMgr.instance.MoveMapHelper.HangUpNodeHelper!;
    // The thieves keep their x while the tiles slide left, to -30 after half a second; the moving
    // background alone makes them run.
    const places = game.monsters().map(({ node }) => node.x);
    await game.wait(0.5);
    expect(tiles.map_1.x).toBe(-30);
    expect(game.monsters().map(({ node }) => node.x)).toEqual(places);
    await game.until(() => game.monsters().length === 1);
    expect(hero.totalInjureDamage).toBe(0);
    await game.untilIdle();
    await game.wait(3);
    expect([copy.claims, copy.isClosed, game.defeats()]).toEqual([[1], true, 0]);
  });

  test("against the verdict the last blow is always dodged, until the time is up", async () => {
    const game = await copyGame("chase");
    const timeOuts = game.heard(BattleEvent.COPY_BattleTimeOut);
    const copy = await game.fight({ verdict: false });
    await game.wait(29.5);
    expect(game.monsters().filter(({ isAlive }) => isAlive)).toHaveLength(5);
    expect(game.monsters().some(({ hp, maxHp }) => hp < maxHp)).toBe(true);
    const { map_1, map_2 } = BMapMgr.instance.MoveMapHelper.HangUpNodeHelper!;
    // Which tile is in front depends on how far they have slid, hence `abs` and `max`: they must
    // be 2880 apart in either order, with one of them right of 0.
    expect([Math.abs(map_1.x - map_2.x), Math.max(map_1.x, map_2.x) > 0]).toEqual([2880, true]);
    await game.untilIdle(1);
    expect([copy.claims, timeOuts.length, game.defeats()]).toEqual([[], 1, 1]);
  });
});

test.each(Object.keys(kinds) as ModeName[])(
  "%s: who comes after the start joins in, and obeys the switch, even one that was flipped before",
  async (name) => {
    const game = await copyGame(name);
    const flip = (on: boolean): void => vemo.message.dispatchEvent(BattleEvent.SoliderAutoSkillEvent3, [on]);
    // Units are held back so that the hero doesn't exist yet when the switch is flipped off. He
    // must take up that state when he appears, not only react to later flips.
    game.delayUnits(1);
    const copy = game.enter();
    flip(false);
    copy.start();
    await game.until(() => BSoliderMgr.instance.HeroSolider?.isAutoAttack, 3);
    expect(game.hero.AutoSkill).toBe(false);
    for (const on of [true, false]) {
      flip(on);
      expect(game.hero.AutoSkill).toBe(on);
    }
    await game.wait(1.5);
    // Dead monsters are dropped and the rest reduced to the distinct values: only `false` for the
    // chase, whose thieves don't hit back, only `true` elsewhere, and both for the guard.
    const attacking = new Set(game.monsters().flatMap((monster) => (monster.isAlive ? monster.isAllowAttack : [])));
    // Only the guard's second and third lane have nobody to attack.
    expect(attacking).toEqual(new Set(name === "guard" ? [true, false] : [name !== "chase"]));
    expect([copy.isClosed, game.hero.isReadyGo]).toEqual([false, true]);
  },
);

describe("invasion", () => {
  test("three waves, with walks in which the one time limit stands still", async () => {
    const game = await copyGame("invasion");
    const waves = game.heard(BattleEvent.COPY_WaveIndexStart);
    const times = game.heard(BattleEvent.COPY_BattleTimeLimitUpdate) as [number, number][];
    const copy = await game.fight();
    const start = game.hero.node.x;
    expect([waves, times]).toEqual([[[0, 3]], [[60, 60]]]);
    for (const stage of [1, 2]) {
      await waveCleared(game);
      // From the cleared wave to the next one no time may be told, so this count must not move.
      // The removal sent in mid-walk must not bring the next wave early either: the hero has to
      // arrive first.
      const told = times.length;
      await game.wait(1);
      somebodyLeaves();
      await waveComes(game);
      expect(times).toHaveLength(told);
      // The hero's way and the camera are at 720, then at 1440; the first monster must appear
      // beyond 1080, then beyond 1800.
      expect([game.hero.node.x - start, BCameraMgr.instance.Root?.x]).toEqual([720 * stage, 720 * stage]);
      await game.until(() => game.monsters().length > 0);
      expect(game.monsters()[0]!.node.x).toBeGreaterThan(720 * stage + 360);
    }
    expect(copy.claims).toEqual([]);
    await game.untilIdle();
    expect(waves).toEqual([0, 1, 2].map((index) => [index, 3]));
    // Sorting the times downwards must change nothing: the time left never rises, so the three
    // waves share one limit instead of getting a fresh 60 each.
    expect(times.map(([left]) => left)).toEqual(times.map(([left]) => left).sort((a, b) => b - a));
    expect([copy.claims, game.defeats()]).toEqual([[1], 0]);
  });

  test("without a limit no time is told", async () => {
    const game = await copyGame("invasion");
    // A limit of 0 means none: not even the opening message with the full time is sent.
    changeRow(DataCache.tables.TbCopyTollgate.get(2001), { timeLimitParam: [0] });
    const times = game.heard(BattleEvent.COPY_BattleTimeLimitUpdate);
    await game.fight();
    await game.wait(3);
    expect(times).toEqual([]);
  });
});

describe("refit", () => {
  test.each([
    { level: 1, limits: [30, 30, 30] },
    { level: 2, limits: [25, 30, 40] },
  ])("level $level: a pick after each wave but the last, and a new limit with each", async ({ level, limits }) => {
    const game = await copyGame("refit");
    const ends = game.heard(BattleEvent.COPY_WaveIndexEnd);
    const waves = game.heard(BattleEvent.QZ_DB_WaveUpdate);
    const times = game.heard(BattleEvent.COPY_BattleTimeLimitUpdate) as [number, number][];
    const copy = await game.fight({ level });
    const { hero } = game;
    hero.changeProperty(Property.ATK, 2 * hero.atk, true);
    // No wave has been cleared yet, so this pick must come to nothing; further down the hero is
    // checked not to have the skill.
    copy.pick(Passive.THORNS);
    const [effect] = DataCache.tables.TbPassiveSkill.get(Passive.BOILS_OVER)!.configs;
    for (const pick of [Passive.BOILS_OVER, 0]) {
      await waveCleared(game);
      const told = times.length;
      somebodyLeaves();
      // The 45 seconds outlast the longest limit, which is 40. While the pick is open the clock
      // must stand, the run go on, and a leaving unit not bring the next wave.
      await game.wait(45);
      expect([times.length, game.isIdle()]).toEqual([told, false]);
      copy.pick(pick);
      somebodyLeaves();
      await waveComes(game);
      await game.wait(1.5);
      expect(times.at(-1)![0]).toBeLessThan(times.at(-1)![1]);
    }
    expect([Passive.BOILS_OVER, Passive.THORNS].map((id) => hero.hasAnyPassiveSkill([id]))).toEqual([true, false]);
    expect(hero.getTriggerTimes(effect!)).toBeGreaterThan(0);
    await game.untilIdle();
    expect(ends).toEqual([1, 2]);
    // `max` leaves out the boss wave, so the third wave is told as 3 of 2 with `isBoss` set. The
    // first wave isn't announced by this event.
    expect(waves).toEqual([2, 3].map((cur) => ({ cur, max: 2, isBoss: cur === 3, isShow: true })));
    // A message whose time left equals the total marks a fresh limit. Level 2 yields 25, 30 and
    // 40, one for each wave.
    expect(times.filter(([left, total]) => left === total).map(([left]) => left)).toEqual(limits);
    expect(copy.claims).toEqual([1]);
  });

  test("a pick that was pending when the run was given up is forgotten", async () => {
    const game = await copyGame("refit");
    const first = await game.fight();
    await waveCleared(game);
    first.giveUp();
    // If the open pick of the abandoned run survived, this one could answer it and move the new
    // run past wave 1.
    (await game.fight()).pick(Passive.THORNS);
    expect(BMapMgr.instance.GetDriendBoneMap()?.DriedBoneData.CurWave).toBe(1);
  });
});

describe.each(["chase", "invasion", "refit"] as const)("%s", (name) => {
  async function played(entry: { level?: number; verdict?: boolean }, each?: (game: CopyGame) => void) {
    const game = await copyGame(name);
    const timeOuts = game.heard(BattleEvent.COPY_BattleTimeOut);
    const copy = await game.fight(entry);
    // The condition doubles as the player: until the game is idle again, each check answers a
    // possible pick with 0, without which the refit would not go on, and then runs `each`.
    await game.until(() => {
      if (game.isIdle()) return true;
      copy.pick(0);
      each?.(game);
    }, 300);
    return { claims: copy.claims, defeats: game.defeats(), timeOuts: timeOuts.length };
  }

  test("who is new to it wins the first level", async () => {
    expect(await played({})).toEqual({ claims: [1], defeats: 0, timeOuts: 0 });
  });

  test("at the last level the verdict keeps him alive, and the clock beats him", async () => {
    expect(await played({ level: 10 })).toEqual({ claims: [], defeats: 1, timeOuts: 1 });
  });

  test("a win on the screen against the verdict claims nothing", async () => {
    const fellAll = (game: CopyGame): void => {
      for (const monster of game.monsters()) if (monster.isAlive) monster.toDie();
    };
    expect(await played({ verdict: false }, fellAll)).toEqual({ claims: [], defeats: 1, timeOuts: 0 });
  });

  // Thieves don't hit back, so the hero can't fall in the chase.
  if (name === "chase") return;
  test("without the verdict he falls", async () => {
    expect(await played({ level: 10, verdict: false })).toEqual({ claims: [], defeats: 1, timeOuts: 0 });
  });
});

describe("tower", () => {
  test.each([
    { level: 1, floors: [1], finishes: [], defeats: 0 },
    { level: 20, floors: [], finishes: [undefined], defeats: 1 },
  ])("floor $level is fought without a verdict, and left a second after the result", async ({ level, ...end }) => {
    const game = await copyGame("tower");
    const finishes = game.heard(GameEvent.SoulChallengeFinish);
    // The verdict is the opposite of the expected outcome in both cases: `false` for floor 1,
    // which is won, and `true` for floor 20, which is lost.
    const copy = await game.fight({ level, verdict: level > 1 });
    await game.until(() => copy.isClosed);
    // The copy is closed first and the map left about a second later: after 0.9 s the fight is
    // still there, by 1.1 s it must be gone.
    await game.wait(0.9);
    expect(game.isIdle()).toBe(false);
    await game.untilIdle(0.2);
    expect({
      floors: copy.floors,
      finishes: finishes.map((floor) => floor ?? undefined),
      defeats: game.defeats(),
    }).toEqual(end);
    expect(copy.claims).toEqual([]);
  });

  test("all aim at the first monster, and at nobody while it is dying", async () => {
    const game = await copyGame("tower");
    await game.fight({ level: 5 });
    const map = BMapMgr.instance.currentMap!;
    const [first] = game.monsters();
    first!.node.x = 5000;
    expect(map.GetNormalAttackTarget(game.hero)).toBe(first);
    // The other monsters are no substitute: while the first is dying the target is null, so nobody
    // is attacked.
    first!.toDie();
    expect(map.GetNormalAttackTarget(game.hero)).toBeNull();
  });
});

describe("guard", () => {
  const progress = () => BMapMgr.instance.GetMap(MapEnum.GuardTeam)!.GuardTeamData;

  test.each([
    { verdict: true, result: won },
    { verdict: false, result: lost },
  ])("three players hold their lanes, and the result is the verdict ($verdict)", async ({ verdict, result }) => {
    const game = await copyGame("guard");
    const card = { id: 9n, cfg: DataCache.tables.TbPartner.getDataList()[2], level: 1 };
    const cards = vi.spyOn(battleModels.PartnerModel, "getPartnerItemDataById");
    cards.mockImplementation((id) => (id === card.id ? card : undefined));
    onTestFinished(() => cards.mockRestore());
    const results = game.heard(BattleEvent.COPY_BattleResultEvent);
    const ends = game.heard(BattleEvent.COPY_WaveIndexEnd);
    const copy = await game.fight({ verdict, others: game.others(2), guardPartnerId: card.id });
    expect(game.heroes().map(({ node }) => node.y)).toEqual(progress().playerPositions.map(({ y }) => y));
    expect(game.hero.linkPartnerSolider.map(({ baseProp }) => baseProp.config)).toEqual([card.cfg]);
    await game.until(() => results.length > 0);
    expect([progress().CurScore, ends, copy.isClosed]).toEqual([10, [1, 2], false]);
    await game.untilIdle(1.1);
    expect([results, copy.claims, copy.isClosed]).toEqual([[result], [], true]);
  });

  test("a mate of whom nothing is known leaves his lane empty", async () => {
    const game = await copyGame("guard");
    const { CopyModel } = models;
    const [battlePlayer] = game.others(1);
    CopyModel.SetCurChangleTollgateId(copyTollgateId(modes.guard, 1));
    // The first mate comes without a `battlePlayer`. His place still counts, so the second mate
    // keeps index 2 and lane 1 stays empty instead of the others closing up.
    for (const mate of [{}, { battlePlayer }]) CopyModel.inviteFriendRet(mate);
    BBattleMgr.instance.ChangeMapEnum(MapEnum.GuardTeam);
    await game.until(() => game.heroes().length === 2, 3);
    expect(game.heroes().map(({ baseProp }) => baseProp.counterIndex)).toEqual([0, 2]);
  });

  test("where a player has fallen the monsters walk through, and the score sinks until the run is lost", async () => {
    const game = await copyGame("guard");
    const results = game.heard(BattleEvent.COPY_BattleResultEvent);
    const scores = game.heard(BattleEvent.QZ_GuardTeam_ScoreUpdate);
    await game.fight({ others: game.others(2) });
    const [own, ...mates] = game.heroes();
    await game.wait(0.1);
    // The player must not help out in the lanes beside his.
    own!.allowSkill = false;
    const map = BMapMgr.instance.currentMap!;
    // The method is bound before the spy replaces it; calling it through the map inside the mock
    // would end in endless recursion.
    const aim = map.GetNormalAttackTarget.bind(map);
    const inHisLane = () => game.monsters().find(({ isAlive, baseProp }) => isAlive && baseProp.counterIndex === 0);
    // The player aims only into lane 0 and the second mate at nobody, so no hero covers the lane
    // that is about to be opened.
    vi.spyOn(map, "GetNormalAttackTarget").mockImplementation((unit) => {
      if (unit === own) return inHisLane() ?? null;
      return unit === mates[1] ? null : aim(unit);
    });
    mates[1]!.allowSkill = false;
    own!.CantDieInCopy = true;
    mates[0]!.toDie();
    await game.wait(3);
    // `isMoveToLastInGuardTeam` is set once a monster finds no living hero with its own
    // `counterIndex`, so at this point only lane 1 may show up.
    const passing = game.monsters().filter((monster) => monster.isMoveToLastInGuardTeam);
    expect(new Set(passing.map(({ baseProp }) => baseProp.counterIndex))).toEqual(new Set([1]));
    await game.until(() => scores.length > 0);
    expect([progress().CurScore, passing[0]!.inBattle]).toEqual([9, false]);
    mates[1]!.toDie();
    await game.until(() => results.length > 0, 300);
    expect([progress().CurScore <= 0, own!.isAlive]).toEqual([true, true]);
    await game.untilIdle();
    expect(results).toEqual([lost]);
  });

  test("the last monster doesn't win a run that it brings to 0", async () => {
    const game = await copyGame("guard");
    const results = game.heard(BattleEvent.COPY_BattleResultEvent);
    await game.fight({ others: game.others(2) });
    // Each check also plays on: all but bosses are felled so that the waves pass quickly, and in
    // the last wave the heroes are disarmed so that the boss survives. It is true once the boss
    // stands alone with nobody left to come.
    const lastIsBoss = (): boolean => {
      const isLast = progress().CheckIsLastWave();
      for (const monster of game.monsters()) if (!monster.isBOSS) monster.toDie(0);
      if (isLast) for (const hero of game.heroes()) hero.isAutoAttack = hero.allowSkill = false;
      return isLast && !BSoliderMgr.instance.IsHasFactory() && game.monsters().length === 1;
    };
    await game.until(lastIsBoss);
    // The boss must use up these 5 points by getting through. That also empties the field of the
    // last wave, and the defeat has to take precedence over the win.
    progress().CurScore = 5;
    game.monsters()[0]!.node.x = -250;
    await game.untilIdle(1.2);
    expect(results).toEqual([lost]);
  });

  test("the last level is too much for a team that is new to it", async () => {
    const game = await copyGame("guard");
    const results = game.heard(BattleEvent.COPY_BattleResultEvent);
    await game.fight({ level: 10, others: game.others(2) });
    await game.untilIdle();
    expect(results).toEqual([lost]);
  });
});

test.each([
  { level: 1, verdict: false, result: won },
  { level: 3, verdict: true, result: lost },
])("class transfer $level: only the first wave is fought, whatever the verdict", async ({ result, ...entry }) => {
  const game = await copyGame("transfer");
  const row = DataCache.tables.TbCopyTollgate.get(8000 + entry.level)!;
  // Doubling the list makes sure that there is a further wave, which must not come. Levels 1 and 3
  // are the rows 8001 and 8003.
  changeRow(row, { monsterDatas: [...row.monsterDatas, ...row.monsterDatas] });
  const results = game.heard(BattleEvent.COPY_BattleResultEvent);
  const copy = await game.fight(entry);
  // Recording starts after the first units exist, so an entry here would be a unit of a later
  // wave.
  const later = game.heard(QZBattleEvent.OnSoliderCreate);
  await game.until(() => copy.isClosed);
  await game.wait(0.9);
  expect([later, game.isIdle()]).toEqual([[], false]);
  await game.untilIdle(0.2);
  expect([results, copy.claims]).toEqual([[result], []]);
});
