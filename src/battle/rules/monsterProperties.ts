// A monster's attributes come from three places, each over the one before: its set of attributes, the formulas of its body
// kind over the group's base set, and the list in its own row.
import { DataCache } from "../../config/DataCache.ts";
import { BattlePropertyType as Property } from "../../config/enums.ts";
import { MonsterType2 } from "../../config/openEnums.ts";
import type { Monster, MonsterFormulaProperty } from "../../config/records/units.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { EvalMathHelper } from "../../framework/text/EvalMathHelper.ts";
import type { PropertyMap } from "../manager/records.ts";
import { tracesDamage } from "./traces.ts";

/** By attribute; not yet cut to whole numbers. */
export type FormulaProperties = Map<Property, number>;

const formulaSets: Readonly<Record<number, 1 | 2 | 3 | 4>> = {
  [MonsterType2.NORMAL]: 1,
  [MonsterType2.LONG]: 2,
  [MonsterType2.FAST]: 3,
  [MonsterType2.TANK]: 4,
};

const formulaColumns = [
  { column: "Hp", type: Property.LAST_HP, name: "hp" },
  { column: "Atk", type: Property.LAST_ATK, name: "atk" },
  { column: "MoveSpeed", type: Property.MOVE, name: "move" },
] as const;

const whole = (value: number): bigint => (Number.isFinite(value) ? BigInt(Math.trunc(value)) : 0n);

/** Reads a set such as "1:5000;2:300". A set that doesn't exist is empty. */
export function getMonsterProperty(setId: number, monsterId?: number): PropertyMap {
  const properties: PropertyMap = new Map();
  const set = DataCache.tables.TbMonsterProperty.get(setId);
  if (!set) return properties;
  for (const entry of set.form.split(";")) {
    const pieces = entry.split(":");
    const type = Number(pieces[0]);
    if (pieces.length !== 2) Logger.logBattleError(`monterPropertyId:${setId} 属性填写错误 ${entry}`);
    else if (type > 0) properties.set(type, whole(Number(pieces[1])));
  }
  if (monsterId) overwriteMonsterProperty(monsterId, properties);
  return properties;
}

/** True when the monster's row has attributes of its own. */
export function overwriteMonsterProperty(monsterId: number, properties: PropertyMap): boolean {
  const monster = DataCache.tables.TbMonster.get(monsterId);
  if (!monster) {
    Logger.logBattleError2(monsterId, "覆写属性失败,不存在的怪物Id");
    return false;
  }
  for (const { t, v } of monster.propertyFormula) properties.set(t, whole(v));
  return monster.propertyFormula.length > 0;
}

export function OverwirteMonsterFormulaProperty(properties: PropertyMap, values: FormulaProperties | undefined): void {
  for (const [type, value] of values ?? []) properties.set(type, whole(value));
}

/** Health, attack and speed of the monster's body kind, as far as their formulas give more than 0. */
export function GetFormulaProperty(
  monster: Monster | null | undefined,
  baseSetId: number,
  formulas: MonsterFormulaProperty | null | undefined,
): FormulaProperties | undefined {
  const set = monster && formulaSets[monster.monsterType2];
  if (!set || !formulas || baseSetId <= 0) return undefined;
  const base = getMonsterProperty(baseSetId);
  const values: FormulaProperties = new Map();
  for (const { column, type, name } of formulaColumns) {
    const formula = formulas[`formula${set}${column}`];
    if (!formula) continue;
    const value = CalFormulaProperty(formula, base);
    if (value > 0) values.set(type, value);
    else Logger.logBattleError(`${name}公式属性计算出现0值 ${formula}  : ${value}`);
  }
  return values.size > 0 ? values : undefined;
}

/** HP, ATK and MOVE stand for the values of the base set. Whatever goes wrong gives 0. */
export function CalFormulaProperty(formula: string, base: PropertyMap | undefined): number {
  if (!formula || !base) {
    Logger.logBattleError(`公式属性计算错误,公式:${formula}`);
    return 0;
  }
  let result: unknown;
  try {
    result = EvalMathHelper.expressionCalc(formula, {
      HP: Number(base.get(Property.LAST_HP) ?? base.get(Property.HP) ?? 0),
      ATK: Number(base.get(Property.LAST_ATK) ?? base.get(Property.ATK) ?? 0),
      MOVE: Number(base.get(Property.MOVE) ?? 0),
    });
  } catch (error) {
    result = error;
  }
  if (typeof result !== "number" || !Number.isFinite(result)) {
    Logger.logBattleError(`公式属性计算${formula} 计算结果异常 ${result}`);
    return 0;
  }
  if (tracesDamage()) Logger.logBattleCal(`公式属性计算 ${formula} 的最终值为 ${result}`);
  return result;
}
