// In a crowd some small monsters go without their attack animation and their bullets without effects. They fight all the same.
import { BattleConst } from "../manager/BattleConst.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";
import { directorBattle } from "./directorBattle.ts";
import { IsSmallMonster } from "./unitKinds.ts";

export function isNeedOptimizeMonster(unit: BaseSolider): boolean {
  if (!BattleConst.Optimize_TooMuchMonster_Open || !IsSmallMonster(unit)) return false;
  const count = getCurrentMonsterCount();
  if (count <= BattleConst.TooMuchNumber_Monster_MIN) return false;
  if (count <= BattleConst.TooMuchNumber_Monster_MAX) return isDiv(unit.uidInt, 2);
  // By the remainder: of 201 nobody is thinned, of 300 everybody.
  return !isDiv(unit.uidInt, count % 100);
}

/** Only directors count theirs. */
export const getCurrentMonsterCount = (): number => directorBattle.soliderMgr()?.GetNowMonsterCount() ?? 0;

export const isDiv = (a: number, b: number): boolean => Math.trunc(a % b) === 0;

/** Sequence frames skip no pictures, however large the crowd. */
export const isSeqEngineJumpFrame = (): boolean => false;
