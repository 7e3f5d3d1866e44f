/*
 * Plays whole battles frame by frame and checks what must hold in any of them. One test follows a
 * fixed battle of two waves. The other draws a script from each of 200 seeds, plays it with a
 * pause and sometimes a change of map, and counts the monsters before each frame. Each seed is
 * played twice, and both traces must be equal.
 */
import { expect, test } from "vitest";
import { Monster, Partner, Skill } from "../../../sandbox/tables/world/battle/ids.ts";
import { Spawn } from "../../../sandbox/tables/world/battle/places.ts";
import { type Battle, type BattleOptions, battle, group } from "../../../sandbox/testkit/battle.ts";
import "../../../sandbox/testkit/noComplaints.ts";
import { DataCache } from "../../config/DataCache.ts";
import { BattlePropertyType } from "../../config/enums.ts";
import { QZBattleEvent } from "../../framework/events/BattleEvent.ts";
import { MessageEventData } from "../../framework/events/EventDispatcher.ts";
import { RandomManager } from "../../framework/random/RandomManager.ts";
import { cosmeticRandom } from "../manager/chance.ts";
import { IsMonster } from "../rules/unitKinds.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";
import { BCameraMgr } from "./BCameraMgr.ts";
import { MapEnum } from "./mapKinds.ts";

const BATTLES = 200;
/**
 * Both the hero's attack distance and the bound that a monster's distance must stay below. The two
 * uses have to agree, or battles without an end come back.
 */
const REACH = 420;

test("a hero with a partner clears two waves, and walks on between them", async () => {
  const waves = [[group(Monster.CAPLING, 3, { time: 2 })], [group(Monster.WEEPING_ONION, 2)]];
  const fight = await battle({ seed: 1, waves, hero: { partners: [Partner.OWL], skills: [Skill.BEES] } });
  const { x } = fight.hero.node;
  expect(fight.run()).toBe("won");
  const travelled = fight.map.GetTargetPos();
  expect(travelled).toBeGreaterThan(0);
  expect([fight.hero.node.x - x, BCameraMgr.instance.Root?.x]).toEqual([
    expect.closeTo(travelled),
    expect.closeTo(travelled),
  ]);
  // One line for each monster, 3 + 2, so neither the hero nor the partner has gone.
  expect(fight.trace.filter((line) => line.endsWith("goes"))).toHaveLength(5);
  expect(fight.leave()).toEqual([]);
});

interface Script extends BattleOptions {
  /** The frames at which everything pauses for a second, and at which the map is left for another. */
  readonly pauseAt: number;
  /**
   * Counted from 0, so -1 means that the map is never left.
   */
  readonly switchAt: number;
}

/**
 * Everything is drawn from one generator in the order of the code. A draw that is added, dropped
 * or moved changes all that follow it, and so the battle behind every seed.
 */
function scriptOf(seed: number): Script {
  const random = new RandomManager();
  random.setSeed(seed);
  const upTo = (most: number, least = 0): number => random.getRandomInt(least, most);
  const some = (rows: readonly { id: number }[], most: number): number[] =>
    random.getRandomByObjectList(rows, upTo(most)).map(({ id }) => id);
  const { TbMonster, TbPartner, TbActiveSkill, TbPassiveSkill } = DataCache.tables;
  // The hero doesn't walk up to a monster that outranges him, and such a battle has no end.
  const withinReach = TbMonster.getDataList().filter(({ propertyFormula }) =>
    propertyFormula.every(({ t, v }) => t !== BattlePropertyType.ATK_DISTANCE || v < REACH),
  );
  const someGroup = () => {
    const [monster] = random.getRandomByObjectList(withinReach, 1);
    return group(monster!.id, upTo(5), { del: upTo(2), time: upTo(2), monsterSpawnPos: upTo(Spawn.BOSS) });
  };
  return {
    seed,
    waves: Array.from({ length: upTo(2, 1) }, () => Array.from({ length: upTo(3, 1) }, someGroup)),
    hero: {
      level: upTo(20, 1),
      properties: { [BattlePropertyType.ATK_DISTANCE]: REACH },
      partners: some(TbPartner.getDataList(), 5),
      skills: some(TbActiveSkill.getDataList(), 4),
      passives: some(TbPassiveSkill.getDataList(), 4),
    },
    speed: 1 + upTo(2) / 2,
    latePools: upTo(3) === 0 ? 0.5 : 0,
    pauseAt: upTo(600),
    switchAt: upTo(2) === 0 ? upTo(300) : -1,
  };
}

/**
 * The spawn lines stop together with the units, or monsters would go on arriving among units that
 * stand still.
 */
function pause({ units }: Battle, on: boolean): void {
  for (const unit of units.allSoliders) unit.isPause = on;
  for (const line of units.factories) line.Pause(on);
}

/** Plays to the end, checks every frame on the way, and answers the trace. */
async function play(script: Script): Promise<string[]> {
  const fight = await battle(script);
  const { units } = fight;
  // Monsters that the start of the battle has already registered were created before the listener
  // below existed, so they are taken from the battle itself.
  const monsters = new Set(fight.monsters.map(({ uid }) => String(uid)));
  let removed = 0;
  const events = new MessageEventData();
  events.on(
    QZBattleEvent.OnSoliderCreate,
    (_event, unit: BaseSolider) => IsMonster(unit) && monsters.add(String(unit.uid)),
  );
  // Heroes and partners go through the same event. Only a uid that was in the set is counted, and
  // only once.
  events.on(QZBattleEvent.OnSoliderRemoveFromMgr, (_event, uid) => monsters.delete(uid) && removed++);
  try {
    for (let frame = 0; !["won", "lost"].includes(fight.map.state); frame++) {
      // Five minutes at 60 frames a second, 18000 frames.
      if (frame > 5 * 60 * 60) throw new Error("It doesn't end");
      const waiting = units.factories.reduce((sum, line) => sum + line.waiting, 0);
      // Each monster asked for is in exactly one place: waiting in a line, handed out but not
      // registered, on the field, or gone. With 5 asked for, 2 + 1 + 1 + 1 would be right.
      const counted = waiting + units.waitCreateCount + units.GetMonsterNum() + removed;
      if (counted !== fight.map.asked)
        throw new Error(`${fight.map.asked} monsters were asked for, ${counted} are there`);
      // A single NaN or infinite term spoils the sum, so one test covers all five numbers.
      for (const { hp, atk, atkHz, node } of units.allSoliders)
        if (!Number.isFinite(hp + atk + atkHz + node.x + node.y)) throw new Error(`${node.name} has lost a number`);
      if (frame === script.pauseAt || frame === script.pauseAt + 60) pause(fight, frame === script.pauseAt);
      if (frame === script.switchAt) {
        // The counts start over before the change, so that monsters of the old map that go during
        // it aren't counted for the new one.
        monsters.clear();
        removed = 0;
        fight.changeMap(MapEnum.SoulTower);
      }
      fight.step();
    }
  } finally {
    // Done after a failure too, and before leaving, where nothing may be left behind.
    events.clear();
  }
  expect(fight.leave()).toEqual([]);
  return fight.trace;
}

test("any battle ends, loses no monster, leaves nothing behind, and repeats from its seed", {
  timeout: 300_000,
}, async () => {
  // A script is drawn from the tables before its own battle starts, so one battle has to come
  // first.
  await battle();
  const traces = new Map<number, string[]>();
  const seeds = Array.from({ length: BATTLES }, (_, index) => index + 1);
  // The second time each follows other battles, and other things are seen of it.
  for (const [turn, seed] of [...seeds, ...seeds.toReversed()].entries()) {
    // Seed 1 has turns 0 and 399, seed 200 has 199 and 200. The cosmetic numbers thus differ
    // between the two plays, and the equal traces show that they don't touch the fight.
    cosmeticRandom.setSeed(turn);
    try {
      const trace = await play(scriptOf(seed));
      // The first time there is nothing stored, and the trace is compared with itself.
      expect(trace).toEqual(traces.get(seed) ?? trace);
      traces.set(seed, trace);
    } catch (error) {
      if (error instanceof Error) error.message = `The battle of seed ${seed}: ${error.message}`;
      throw error;
    }
  }
  // More than 180 different traces are needed, which rules out scripts that hardly vary or a trace
  // that tells too little.
  expect(new Set([...traces.values()].map(String)).size).toBeGreaterThan(BATTLES * 0.9);
});
