/*
 * Checks how units come onto a battlefield, when a wave counts as over, and whom a unit aims at.
 * Each test builds its own battle, changes it through the unit manager, moves time on with `step`,
 * then reads the registries and callbacks. Monster groups mostly go in through `send`, which hands
 * them straight to the manager. Where an error is logged by design, `expectComplaint` has to
 * announce it before the call that causes it. Battles with `latePools` make nodes arrive after
 * they are asked for, which opens the gap between handing out a unit and having it.
 */
import { describe, expect, test, vi } from "vitest";
import { Monster, Partner } from "../../../sandbox/tables/world/battle/ids.ts";
import { Spawn } from "../../../sandbox/tables/world/battle/places.ts";
import { type Battle, battle, type Group, group, groupRecord, HERO_UID } from "../../../sandbox/testkit/battle.ts";
import { expectComplaint } from "../../../sandbox/testkit/noComplaints.ts";
import { DataCache } from "../../config/DataCache.ts";
import { BattlePropertyType as Property } from "../../config/enums.ts";
import { Model } from "../../config/records/units.ts";
import { trialHero } from "../../debug/battle/trialHero.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { BattleManager } from "../manager/BattleManager.ts";
import { SoliderTeamType, SoliderType } from "../manager/battleKinds.ts";
import { unitRecord } from "../manager/records.ts";
import { BBattleHelper } from "./BBattleHelper.ts";
import { BSoliderMgr, type WaveOrder } from "./BSoliderMgr.ts";
import { MapEnum } from "./mapKinds.ts";

const { A, B, M } = SoliderTeamType;
/**
 * With a reach of 1 the hero finds hardly any target, so his attacks don't thin out the monsters
 * that a test counts.
 */
const unarmed = { properties: { [Property.ATK_DISTANCE]: 1 } };

/**
 * Skips the table lookup by wave, so a test can use groups that no table holds. Lines without a
 * delay hand out their first monster before this returns.
 */
function send({ units }: Battle, groups: readonly Group[], order?: WaveOrder): void {
  units.RefreshMonsterGroups(groups.map(groupRecord), order);
}

describe("spawn lines", () => {
  test.each([1, 2])("hand out after their delay, over their time, at speed %i", async (speed) => {
    const fight = await battle({ speed, hero: unarmed });
    const begin = fight.frame;
    const story: string[] = [];
    // Turns frames into battle seconds: at speed 2, 120 frames are 2 real seconds and are told as
    // 4.
    const tell = (what: string) => () => story.push(`${what} ${Math.round(((fight.frame - begin) / 60) * speed)}`);
    const order = { onStart: tell("start"), onSpawned: tell("monster"), onFinish: tell("finish") };
    // Three monsters over 4 seconds leave two gaps of 2, so after the delay of 2 they come at 2, 4
    // and 6. The finish falls on the last one, not on a gap after it.
    send(fight, [group(Monster.CAPLING, 3, { del: 2, time: 4 })], order);
    fight.step(7);
    expect(story).toEqual(["start 2", "monster 2", "monster 4", "monster 6", "finish 6"]);
  });

  test("give each monster its own place and lane, also when the nodes come late and the map has travelled", async () => {
    const fight = await battle({ latePools: 1, hero: unarmed });
    fight.step(0.2);
    // The distance is added when a monster is handed out, so it must be set before the groups are
    // sent.
    fight.map.HUData.targetPos = 1000;
    send(fight, [group(Monster.CAPLING, 4, { monsterSpawnPos: Spawn.LINE }), group(Monster.CAPLING)]);
    fight.step(0.2);
    // Both lines have handed out everything and are gone, yet no node has come. Only the list of
    // awaited creations keeps the wave from looking over here.
    expect([fight.monsters, fight.units.IsHasFactory(), fight.units.isWaveOver]).toEqual([[], false, false]);
    fight.step(1);
    const places = DataCache.tables.TbSpawnConfig.get(Spawn.LINE)!.monsterSpawnPosition;
    const lane = (index: number) => [index, 1000 + places[index]!.x, places[index]!.y];
    const found = fight.monsters.map(({ baseProp, node }) => [baseProp.counterIndex, node.x, node.y]);
    // Each line gives its first monster while loading, so the second group's only one comes
    // between the first group's. Without a layout it stands at 0 plus the travelled 1000. The
    // fourth monster of the first group starts again at place 0.
    expect(found).toEqual([lane(0), [0, 1000, 0], lane(1), lane(2), lane(0)]);
  });

  test("a wave doesn't look over while a line that ends within its load is followed by another", async () => {
    const fight = await battle({ hero: unarmed });
    const over: boolean[] = [];
    expectComplaint(/Monster配置表中不存在该Id\[404\]/);
    send(fight, [group(404), group(Monster.CAPLING, 1, { del: 1 })], {
      // The line is removed before this is called, so the answer depends on the second line being
      // listed already. That one still waits for its delay, so only one finish is told.
      onFinish: () => over.push(fight.units.isWaveOver),
    });
    expect(over).toEqual([false]);
  });

  test("a paused line keeps its monsters", async () => {
    const fight = await battle({ hero: unarmed });
    send(fight, [group(Monster.CAPLING, 3, { del: 1, time: 2 })]);
    const [line] = fight.units.factories;
    const monstersAfter = (paused: boolean, seconds: number): number => {
      line!.Pause(paused);
      fight.step(seconds);
      return fight.monsters.length;
    };
    // The entries run in order and share one clock that stands still during a pause. Monsters are
    // due after 1, 2 and 3 running seconds: 1.5 seconds give one, and 2 more make 3.5 and give all
    // three.
    expect([
      monstersAfter(true, 3),
      monstersAfter(false, 1.5),
      monstersAfter(true, 3),
      monstersAfter(false, 2),
    ]).toEqual([0, 1, 1, 3]);
  });

  test("a wave starts the groups that exist", async () => {
    const { units } = await battle({ hero: unarmed });
    const [wave] = DataCache.tables.TbTollgate.getDataList()[0]!.mons;
    const waves = [{ ...wave!, resolve() {}, group: [404, wave!.group[0]!] }];
    expectComplaint(/not found MonsterGroup by id :404/);
    expectComplaint(/LoadLine_SpawnWaveMonsterByIndex error !/);
    // The answer counts the groups that were found: one of two for index 0. Index 1 lies past the
    // end of the waves, which is logged and gives 0.
    expect([0, 1].map((index) => units.LoadFactory_SpawnWaveMonsterByIndex(waves, index))).toEqual([1, 0]);
  });
});

describe("creations", () => {
  test("whoever is on the way when the side is cleared never arrives, and the new team stands alone", async () => {
    const fight = await battle({ latePools: 1, hero: { partners: [Partner.OWL] } });
    fight.step(0.2);
    const [spawned, first, second] = [vi.fn(), vi.fn(), vi.fn()];
    send(fight, [group(Monster.CAPLING)], { onSpawned: spawned });
    fight.units.RemoveAllEnemy();
    fight.units.AddTeam(A, [trialHero({ partners: [Partner.FOX] })], true, first);
    // Clears side A again while the first team is still loading. That team's creations are no
    // longer wanted, so its callback stays silent, and only the second team reports.
    fight.units.AddTeam(A, [trialHero({ partners: [Partner.FROG] })], true, second);
    fight.step(2);
    expect([spawned, first, second].map(({ mock }) => mock.calls.length)).toEqual([0, 0, 1]);
    expect(fight.units.allSoliders.map(({ baseProp }) => baseProp.id)).toEqual([fight.hero.baseProp.id, Partner.FROG]);
    expect(fight.leave()).toEqual([]);
  });

  test("a unit that can't be made counts as loaded, so that its team and its wave end", async () => {
    const fight = await battle();
    const broken = trialHero({ uid: 9n, partners: [Partner.OWL, Partner.FOX] });
    // An empty model makes this one partner fail, while its hero and the other partner still come.
    // The second hero of the team fails as a whole.
    broken.partners[0]!.modelConfig = new Model();
    const done = vi.fn();
    expectComplaint(/convertAnimType error type/);
    fight.units.AddTeam(A, [broken, { ...trialHero({ uid: 10n }), modelConfig: new Model() }], false, done);
    const { characterId_ref } = DataCache.tables.TbMonster.get(Monster.CAPLING)!;
    const model = vi.spyOn(characterId_ref!, "modelId_ref", "get").mockReturnValue(undefined);
    send(fight, [group(Monster.CAPLING)]);
    // The table is shared, so the getter is restored before anything can fail. The monster has
    // already been tried by then, because a line without a delay hands it out during `send`.
    model.mockRestore();
    // The three units are the battle's own hero, the hero with id 9 and his remaining partner.
    expect([done.mock.calls.length, fight.units.allSoliders.length, fight.units.isWaveOver]).toEqual([1, 3, true]);
  });

  test("only the hero of side A with the player's id is the own one, and monsters are drawn below both sides", async () => {
    const fight = await battle({ opponent: {}, hero: unarmed });
    fight.units.AddTeam(A, [trialHero({ uid: 9n })], false);
    fight.addMonster(Monster.CAPLING);
    // Children are drawn in their order, so the first layer lies lowest, even though the monster
    // was added last.
    const sides = BattleManager.instance.layer_solider.children.map(({ name }) => name);
    expect([fight.hero.node.name, sides]).toEqual([
      `Hero_${HERO_UID}【自己】`,
      [M, A, B].map((side) => `team_${side}`),
    ]);
    fight.units.RemoveAllTeam_type(B);
    expect([fight.hero.uid, fight.units.ATeamSoliderHeroDic.size]).toEqual([HERO_UID, 2]);
  });

  test("a summon takes its place where the battle has travelled to, or goes again when its owner is dead", async () => {
    const fight = await battle();
    const { hero, units } = fight;
    const { propertyMap, modelConfig } = hero.baseProp;
    const config = DataCache.tables.TbBattleSummoner.getDataList()[0]!;
    const summon = (): void => {
      const given = { uid: BSoliderMgr.NewSoliderUid(), team: A, fieldIndex: 1, level: 1, scale: 1 };
      units.CreateSummer(unitRecord({ ...given, type: SoliderType.Summoner, config, propertyMap, modelConfig }), hero);
    };
    fight.map.HUData.targetPos = 500;
    summon();
    // Field index 1 picks the second position of the table's row; the travelled 500 is added to
    // its x alone.
    const place = DataCache.tables.TbSceneMap.get(1)!.aSummonerPositoin[0]!.posArr[1]!;
    expect(units.ATeamSoliderSummonerDic.elements.map(({ node }) => [node.x, node.y])).toEqual([
      [500 + place.x, place.y],
    ]);
    // Takes the first summon away, so that the size checked at the end speaks only of the second.
    units.RemoveSoliderDic(units.ATeamSoliderSummonerDic);
    hero.toDie();
    expectComplaint(/addSummoner belongHero null/);
    summon();
    expect(units.ATeamSoliderSummonerDic.size).toBe(0);
  });
});

test("a change of speed changes the attack interval of everybody on the field", async () => {
  const fight = await battle({ hero: { partners: [Partner.OWL] } });
  fight.addMonster(Monster.CAPLING);
  const intervals = () => fight.units.allSoliders.map(({ atkHz }) => atkHz);
  const before = intervals();
  // The speed changes while the units already stand, so their intervals must follow it when read
  // and not keep the value from their creation.
  BattleConst.BATTLE_SPEED = 2;
  expect(intervals()).toEqual(before.map((seconds) => expect.closeTo(seconds / 2)));
});

describe("targets", () => {
  test("are the nearest living in range, for a partner as for its hero; a monster reaches the hero from any lane", async () => {
    const fight = await battle({ hero: { partners: [Partner.OWL], properties: { [Property.ATK_DISTANCE]: 100 } } });
    const { hero } = fight;
    const { x, y } = hero.node;
    const [partner] = fight.units.ATeamSoliderPartnerDic.elements;
    const add = (dx: number, dy: number) => fight.addMonster(Monster.CAPLING, { x: x + dx, y: y + dy });
    const targets = () => [hero, partner!].map((unit) => BBattleHelper.GetNormalAttackTarget(unit)?.uid);
    // The first is about 304 away and the second 101, both beyond the hero's 100. A monster
    // compares only x with the hero's, so the first reaches him across 50 and the second does not.
    const [below, far] = [add(50, -300), add(101, 0)];
    expect(targets()).toEqual([undefined, undefined]);
    expect([below, far].map((monster) => BBattleHelper.GetNormalAttackTarget(monster)?.uid)).toEqual([
      HERO_UID,
      undefined,
    ]);
    // The first two are both exactly 100 away, since 60 and 80 make a distance of 100. This shows
    // that the limit itself counts as in range and that the earlier one wins a tie. The dead one
    // at 10 would be nearest if it counted.
    const [first, second] = [add(60, 80), add(100, 0), add(10, 0).toDie()];
    expect(targets()).toEqual([first.uid, first.uid]);
    first.toDie();
    expect(targets()).toEqual([second.uid, second.uid]);
  });

  test("of a recorded combo are read from its targets, and those that have left are skipped", async () => {
    await battle();
    const state = { hp: 0n, crit: false, dodge: false, dead: false, fly: false, addBuff: [], removeBuff: [], round: 0 };
    // The first id belongs to nobody on the field, which is logged, and the search goes on to the
    // hero.
    const targetStates = [404n, HERO_UID].map((targetId) => ({ ...state, targetId }));
    const action = { actionId: 1n, skillId: 1, timeShift: 0, isCombo: true, isStrikeBack: false, targetStates };
    expectComplaint(/未在BsoliderMgr中找寻到目标404/);
    expect(BBattleHelper.GetSkillTargets_skillAction(action)?.map(({ uid }) => uid)).toEqual([HERO_UID]);
  });

  test("a guard copy's monster walks to its lane's position, or stays when there is none", async () => {
    const fight = await battle({ kind: MapEnum.GuardTeam, hero: unarmed });
    send(fight, [group(Monster.CAPLING, 2, { monsterSpawnPos: Spawn.LINE })]);
    fight.step(0.1);
    const [walking, staying] = fight.monsters;
    const { x } = staying!.node;
    // One position serves only the first lane, so the monster of the second lane has nowhere to
    // go.
    BBattleHelper.StartGuardTeamCopyAuto([{ x: 100, y: 0 }]);
    fight.step(6);
    // The walker stops at its attack range to the right of 100, not on the point itself. The
    // margin of 3 allows for the length of its last step.
    expect(Math.abs(walking!.node.x - 100 - walking!.atkRange)).toBeLessThan(3);
    expect(staying!.node.x).toBe(x);
  });
});
