/*
 * Checks how a monster's attributes are layered, on small tables made for the purpose. member()
 * takes the whole path, from the body's formulas over base set 1 to the record that GetMonsterData
 * builds with set 2; the last two tests call the set reader and the formula evaluator directly.
 */
import { beforeAll, expect, test } from "vitest";
import { expectComplaint } from "../../../sandbox/testkit/noComplaints.ts";
import { useTables } from "../../../sandbox/testkit/tables.ts";
import { DataCache } from "../../config/DataCache.ts";
import { BattlePropertyType as Property } from "../../config/enums.ts";
import { MonsterType2 } from "../../config/openEnums.ts";
import { GetMonsterData } from "../manager/unitRecords.ts";
import { CalFormulaProperty, GetFormulaProperty, getMonsterProperty } from "./monsterProperties.ts";

const [NORMAL, TANK, ODD, SPECIAL] = [1, 2, 3, 4];

beforeAll(() =>
  useTables({
    MonsterProperty: [
      { id: 1, form: "1:101;2:10;101:20;7:50" },
      { id: 2, form: "1:7;2:8;7:9" },
      { id: 3, form: "1:5000.9;0:5;x:5;2:y;3:-50.9;" },
    ],
    MonsterFormulaProperty: [
      {
        id: 1,
        formula1Hp: "HP*1.5",
        formula1Atk: "ATK*ATK+HP",
        formula1MoveSpeed: "MOVE*2",
        formula4Hp: "HP*4",
        formula4Atk: "ATK-20",
      },
    ],
    Monster: [
      { id: NORMAL, monsterType2: MonsterType2.NORMAL },
      { id: TANK, monsterType2: MonsterType2.TANK },
      { id: ODD },
      {
        id: SPECIAL,
        monsterType2: MonsterType2.NORMAL,
        propertyFormula: [
          { t: Property.MOVE, v: 1 },
          { t: Property.MOVE, v: 2 },
        ],
      },
    ],
  }),
);

const byName = (map: Map<number, bigint>) =>
  Object.fromEntries([...map].map(([type, value]) => [Property[type], Number(value)]));

function member(id: number) {
  const { TbMonster, TbMonsterFormulaProperty } = DataCache.tables;
  const formulaValues = GetFormulaProperty(TbMonster.get(id), 1, TbMonsterFormulaProperty.get(1));
  return byName(GetMonsterData(id, 2, formulaValues)!.propertyMap);
}

test("the body's formulas go over the member's set, and the monster's own list over both", () => {
  // Set 1 gives HP 101, MOVE 50 and ATK 20, since its LAST_ATK goes before its ATK of 10. So 101 *
  // 1.5 = 151.5 is cut to 151, 20 * 20 + 101 = 501 and 50 * 2 = 100.
  expect(member(NORMAL)).toEqual({ HP: 7, ATK: 8, MOVE: 100, LAST_HP: 151, LAST_ATK: 501 });
  // The own list is applied in order: the later MOVE, 2, replaces both the 1 and the formula's
  // 100.
  expect(member(SPECIAL)).toMatchObject({ MOVE: 2, LAST_HP: 151 });
  expect(member(ODD)).toEqual({ HP: 7, ATK: 8, MOVE: 9 });
});

test("a formula that gives nothing is left out", () => {
  expectComplaint(/atk公式属性计算出现0值 ATK-20/);
  // ATK - 20 is 0 here, so no LAST_ATK is set; a column without a formula is passed over silently.
  expect(member(TANK)).toEqual({ HP: 7, ATK: 8, MOVE: 9, LAST_HP: 404 });
});

test("a set is read entry by entry", () => {
  expectComplaint(/monterPropertyId:3 属性填写错误/);
  // Fractions are cut towards zero, the types 0 and x are skipped, and the value y becomes 0. The
  // complaint comes from the empty piece after the last semicolon.
  expect(byName(getMonsterProperty(3, SPECIAL))).toEqual({ HP: 5000, ATK: 0, DEF: -50, MOVE: 2 });
  expect(getMonsterProperty(99).size).toBe(0);
});

test.each(["HP*LUCK", "HP*(", "HP/0"])("%s gives 0 and doesn't throw", (formula) => {
  expectComplaint(/计算结果异常/);
  expect(CalFormulaProperty(formula, getMonsterProperty(1))).toBe(0);
});
