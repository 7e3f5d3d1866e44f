/*
 * Looks for rows that would spoil a battle: fighters whose properties are too low, and waves that
 * bring no known monster. The lookup maps are built once while the module loads, after the imports
 * have filled `world`, and both tests share them. Each test gathers its faults as strings and
 * compares the list with an empty one only at the end, so one run names all bad rows of its kind.
 */
import { expect, test } from "vitest";
import { BattlePropertyType as Property } from "../../src/config/enums.ts";
import { type MonsterType2, SpawnType } from "../../src/config/openEnums.ts";
import type { TableName } from "../../src/config/tableRecords.ts";
import { EvalMathHelper } from "../../src/framework/text/EvalMathHelper.ts";
import "../features/index.ts";
import { exportWorld, world } from "./index.ts";

/** The least that a unit needs: without these it stands still, can't be hit or hits for nothing. */
const fighter = {
  [Property.HP]: 1,
  [Property.ATK]: 1,
  [Property.DEF]: 0,
  [Property.SPEED]: 1,
  [Property.MOVE]: 1,
  [Property.ATK_NUM]: 1,
  [Property.ATK_DISTANCE]: 1,
  [Property.ATK_POWER_FACTOR]: 10_000,
  [Property.IGNORE_ATK_CRIT_DAMAGE]: 10_000,
};
const hero = { ...fighter, [Property.DOUBLEATK_POWER_FACTOR]: 10_000, [Property.FIGHTBACK_POWER_FACTOR]: 10_000 };

type Properties = Readonly<Record<number, number>>;

/**
 * The comparison is negated instead of written as `<`, so that NaN from a broken formula is a
 * fault too. A property that is absent counts as -1 and so fails even where the least is 0.
 */
const lacking = (who: string, has: Properties, needed: Properties): string[] =>
  Object.entries(needed)
    .filter(([type, least]) => !((has[Number(type)] ?? -1) >= least))
    .map(([type]) => `${who}: ${Property[Number(type)]} is ${has[Number(type)]}`);

const byId = <N extends TableName>(table: N) =>
  new Map(world.of(table).map((row) => [(row as { id: number }).id, row]));
const monsters = byId("Monster");
const propertySets = byId("MonsterProperty");
const bodies = byId("MonsterFormulaProperty");
/**
 * The index is the `spliceNum` of a wave: 1 reads MonsterGroup1, 10 reads MonsterGroup10.
 */
const groupTables = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10].map((splice) =>
  byId(`MonsterGroup${splice || ""}` as "MonsterGroup"),
);

/**
 * Reads a form such as "1:200;3:50" as `{ 1: 200, 3: 50 }`.
 */
const setOf = (id = 0): Properties =>
  Object.fromEntries((propertySets.get(id)?.form ?? "").split(";").map((pair) => pair.split(":").map(Number)));
const ownOf = (list: readonly { t?: number; v?: number }[] = []): Properties =>
  Object.fromEntries(list.map(({ t, v }) => [t, v]));

test("every hero, monster and companion can fight", () => {
  const faults: string[] = [];
  for (const { id, propertyFormula = [] } of world.of("Faction")) {
    for (const LV of [1, 120]) {
      const has = propertyFormula.map(({ type, formula }) => [type, EvalMathHelper.expressionCalc(formula!, { LV })]);
      faults.push(...lacking(`Faction ${id} at level ${LV}`, Object.fromEntries(has), hero));
    }
  }
  for (const { id, propertyFormula } of world.of("BattleNpc"))
    faults.push(...lacking(`BattleNpc ${id}`, ownOf(propertyFormula), fighter));

  for (const { id, mons = [], fomulaBase = 0, fomulaId = 0 } of groupTables.flatMap((groups) => [...groups.values()])) {
    for (const { m = 0, p } of mons) {
      const who = `Monster ${m} of group ${id}`;
      const monster = monsters.get(m);
      // Own values come second and replace those of the shared set: 1:200 in the set and 1:5 on
      // the monster give 5.
      faults.push(...lacking(who, { ...setOf(p), ...ownOf(monster?.propertyFormula) }, fighter));
      if (fomulaBase === 0) continue;
      const { [Property.HP]: HP = 0, [Property.ATK]: ATK = 0, [Property.MOVE]: MOVE = 0 } = setOf(fomulaBase);
      const body = monster?.monsterType2 as MonsterType2;
      for (const value of ["Hp", "Atk", "MoveSpeed"] as const) {
        // The column name is put together from the monster's type and the value. A missing formula
        // becomes "0", which is below 1 and thus a fault.
        const formula = bodies.get(fomulaId)?.[`formula${body}${value}`] ?? "0";
        if (EvalMathHelper.expressionCalc(formula, { HP, ATK, MOVE }) < 1) faults.push(`${who}: ${value} "${formula}"`);
      }
    }
  }
  expect(faults).toEqual([]);
});

interface Wave {
  readonly group: readonly number[];
  readonly spliceNum: number;
}

/** Waves stand in the rows of many tables, at any depth. */
function* wavesIn(value: unknown, place: string): Iterable<readonly [place: string, wave: Wave]> {
  if (typeof value !== "object" || value === null) return;
  // A wave isn't searched further. Array indexes become part of the place, as in `table.3.field`,
  // so the number is a position and not an id.
  if ("group" in value && "spliceNum" in value) yield [place, value as Wave];
  else for (const [name, inner] of Object.entries(value)) yield* wavesIn(inner, `${place}.${name}`);
}

test("every wave brings a monster, and it has a place to stand", () => {
  const faults: string[] = [];
  for (const [table, rows] of exportWorld().json) {
    for (const [place, { group, spliceNum }] of wavesIn(rows, table)) {
      const members = group.flatMap((id) => groupTables[spliceNum]?.get(id)?.mons ?? []);
      // `every` is true for an empty list, so the length has to be asked as well.
      const isThere = members.length > 0 && members.every(({ m = 0, c = 0 }) => monsters.has(m) && c > 0);
      if (!isThere) faults.push(`${place}: groups ${group} of ${spliceNum}`);
    }
  }
  for (const { id, monsterSpawnType, monsterSpawnPosition = [] } of world.of("SpawnConfig"))
    if (monsterSpawnType === SpawnType.ASSIGN_POSITION && monsterSpawnPosition.length === 0)
      faults.push(`SpawnConfig ${id}`);
  expect(faults).toEqual([]);
});
