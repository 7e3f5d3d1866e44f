/*
 * Plays the level bosses, and in one test the chase, in a simulated game. Each test builds a game
 * with `copyGame`, collects events, starts the fight and lets game time pass until a condition
 * holds. The arrays from `heard` keep filling while the game runs, so a test has to ask for them
 * before the events it wants to see. Expectations then compare whole lists, which also catches an
 * event that comes twice.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { copyGame } from "../../../../sandbox/testkit/copyGame.ts";
import { held } from "../../../../sandbox/testkit/framework.ts";
import { expectComplaint } from "../../../../sandbox/testkit/idleGame.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { DamageActionType } from "../../../config/openEnums.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { MessageEventData } from "../../../framework/events/EventDispatcher.ts";
import { battleModels } from "../../manager/battleModels.ts";
import { BattleHelper } from "../../rules/BattleHelper.ts";
import type { MonsterSolider } from "../../units/MonsterSolider.ts";
import { BMapMgr } from "../../world/BMapMgr.ts";
import { FamilyMultiBossState, MapEnum } from "../../world/mapKinds.ts";

const bosses = ["worldBoss", "familyBoss", "familyMultiBoss"] as const;
/**
 * Deals exactly the HP that are left. The level bosses are expected to answer false, since they
 * live on.
 */
const fell = (boss: MonsterSolider): boolean => boss.InjureHp(-boss.hp, DamageActionType.NONE);

test.each(bosses)("%s rises level after level until the time is up; a newcomer gets beyond the first", async (name) => {
  const game = await copyGame(name);
  const levels = game.heard(BattleEvent.Family_StartLevelEvent) as number[];
  const results = game.heard(BattleEvent.Family_BattleResultEvent);
  const timeOuts = game.heard(BattleEvent.COPY_BattleTimeOut);
  const own = game.heard(BattleEvent.Family_Player_HpChanged);
  const copy = await game.fight();
  const [boss] = game.monsters();
  const { maxHp } = boss!;
  const { hero } = game;
  // With a hero who cannot die, only the clock can end this run.
  hero.CantDieInCopy = true;
  await game.until(() => levels.length > 0);
  // The same boss object goes on into the next level: its maximum has risen, and its HP exceed the
  // old maximum, so it was healed too.
  expect([boss!.isAlive, boss!.maxHp > maxHp, boss!.hp > maxHp]).toEqual([true, true, true]);
  await game.until(() => copy.isClosed);
  expect(own.at(-1)).toEqual({ uid: hero.uid, hp: hero.hp, max: hero.maxHp });
  // Levels must come without a gap from 2: index 0 is level 2, index 1 is level 3. The first level
  // is not announced.
  expect(levels).toEqual(levels.map((_, index) => index + 2));
  expect([results, timeOuts.length]).toEqual([[{ id: levels.at(-1) }], 1]);
  expect(levels.at(-1)).toBeLessThan(10);
  await game.untilIdle(1.1);
  // Waiting on after the close shows that no second result follows.
  expect([results.length, copy.claims]).toEqual([1, []]);
});

test.each([...bosses, "chase"] as const)("%s: a knock-up pushes nobody out of the hero's reach", async (name) => {
  const game = await copyGame(name);
  await game.fight();
  // Copies the numbers, because the nodes themselves would change under the comparison.
  const places = () => game.monsters().map(({ node: { x, y } }) => [x, y]);
  const before = places();
  for (const foe of game.monsters()) BattleHelper.CheckDamageAction(DamageActionType.HIT_FLY, game.hero, foe);
  await game.wait(1);
  // The check on the length matters: without monsters two empty lists would be equal.
  expect([before.length > 0, places()]).toEqual([true, before]);
});

test.each([
  { name: "worldBoss", team: 3, hitters: 1, goesOn: false },
  { name: "familyBoss", team: 2, hitters: 2, goesOn: true },
  { name: "familyMultiBoss", team: 2, hitters: 2, goesOn: true },
] as const)("$name: whose hits count, and whose fall ends it", async ({ name, team, hitters, goesOn }) => {
  const game = await copyGame(name);
  const hits = game.heard(BattleEvent.Family_Boss_Injure) as { uid: bigint }[];
  const results = game.heard(BattleEvent.Family_BattleResultEvent);
  await game.fight({ others: game.others(5) });
  await game.wait(3);
  // Counts distinct heights, so two heroes in one lane would fail it. The own hero is included: 3
  // means two companions.
  expect(new Set(game.heroes().map(({ node }) => node.y)).size).toBe(team);
  // Hitters are counted from the front of the hero list, own hero first. For the world boss only
  // his hits are told, though three fight.
  expect(new Set(hits.map(({ uid }) => uid))).toEqual(
    new Set(
      game
        .heroes()
        .slice(0, hitters)
        .map(({ uid }) => uid),
    ),
  );
  const targets = game.heroes().map((hero) => BMapMgr.instance.currentMap?.GetNormalAttackTarget(hero));
  expect(new Set(targets), "everybody reaches the boss").toEqual(new Set(game.monsters()));
  // The own hero falls alone first: the world boss ends at once, while in the family fights the
  // assistant carries on.
  game.hero.toDie(0);
  await game.wait(0.2);
  expect(results).toHaveLength(goesOn ? 0 : 1);
  for (const hero of game.heroes()) hero.toDie(0);
  await game.untilIdle(1.2);
  // For the world boss this is still the result from before; the later deaths must not add
  // another.
  expect(results).toHaveLength(1);
  if (goesOn) expect(battleModels.CopyModel.AssisData).toBeNull();
});

test("the last level repeats, and HP below 0 are told as they are", async () => {
  const game = await copyGame("familyMultiBoss");
  await game.fight({ level: 9 });
  const levels = game.heard(BattleEvent.Family_StartLevelEvent);
  const healths: number[] = [];
  const events = new MessageEventData();
  events.on(BattleEvent.Family_Boss_HpChanged, (_event, { hp }) => healths.push(hp));
  const boss = game.monsters()[0]!;
  expect(fell(boss)).toBe(false);
  boss.hp = -50;
  events.clear();
  // The blow takes level 9 to 10, and the -50 brings 10 once more. Each time the HP are told first
  // as they fell, then as refilled.
  expect([levels, healths]).toEqual([
    [10, 10],
    [0, boss.maxHp, -50, boss.maxHp],
  ]);
});

test("a level without monsters leaves the boss standing, and the next blow tries the one after it", async () => {
  const game = await copyGame("worldBoss");
  await game.fight();
  const levels = game.heard(BattleEvent.Family_StartLevelEvent);
  // Set after the fight has begun, so only the lookup for level 2 comes back empty; level 3 finds
  // its group again.
  const groups = vi.spyOn(DataCache, "getMonsterGroup").mockReturnValueOnce(undefined);
  onTestFinished(() => groups.mockRestore());
  expectComplaint(/CopyMultiBoss表怪物组数据错误2/);
  expectComplaint(/被禁止扣血死亡/);
  const boss = game.monsters()[0]!;
  fell(boss);
  // With no new level to heal it, the boss stays at 0 HP yet alive, until the hero's next blow
  // brings level 3.
  expect([boss.hp, boss.isAlive]).toEqual([0, true]);
  await game.until(() => boss.hp > 0, 5);
  expect(levels).toEqual([2, 3]);
});

// The -5 stands for a gathering that ended before the entry, so the fight must begin at once.
test.each([10, -5])("a lobby of %i s leads into the fight without a new entry", async (lobbySeconds) => {
  const game = await copyGame("familyMultiBoss");
  const copy = game.enter({ lobbySeconds, level: 3 });
  // Spied on only after `enter`, so any call seen here would be a second entry.
  const entries = vi.spyOn(BMapMgr.instance.GetMap(MapEnum.FamilyMultiBoss)!, "Init");
  const results = game.heard(BattleEvent.Family_BattleResultEvent);
  const events = new MessageEventData();
  events.on(BattleEvent.COPY_BattleTimeOut, () => {
    // Switched off on first use, or the fight's own timeout would start it again.
    events.off(BattleEvent.COPY_BattleTimeOut);
    expect([game.monsters(), game.heroes()]).toEqual([[], []]);
    copy.setPhase(FamilyMultiBossState.Battle);
    copy.start();
  });
  // As its copy screen does, inside the result.
  events.on(BattleEvent.Family_BattleResultEvent, () => copy.giveUp());
  const start = game.seconds;
  copy.start();
  await game.until(() => game.monsters().length > 0);
  // A precision of 0 allows a difference of less than half a second.
  expect(game.seconds - start).toBeCloseTo(Math.max(0, lobbySeconds), 0);
  await game.until(() => game.monsters()[0]!.hp < game.monsters()[0]!.maxHp, 5);
  await game.untilIdle();
  events.clear();
  expect([results.length, entries.mock.calls]).toEqual([1, []]);
  // Giving up inside the result must not leave an exit timer behind.
  expect(held().filter((line) => line.includes("_delayChangeMapTask"))).toEqual([]);
});
