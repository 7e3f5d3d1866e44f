import { Formula } from "./Formula.ts";
import { roundTo3 } from "./round.ts";

/** Values for the names in a formula: LV, STAR, DAY, PROGRESS and whatever else a table's formulas use. */
export type FormulaValues = Readonly<Record<string, number>>;

/** The values in the order that the formula wants, kept between calls. */
const inOrder: number[] = [];
const NUMBER = /^\s*(?:[+-]?(?:\d+\.?\d*|\.\d+)(?:[eE][+-]?\d+)?\s*)?$/;

/** What a table's formula text comes to. Texts that are plain numbers are the common case and keep all their digits. */
export class EvalMathHelper {
  /** Rounds to three decimals. Throws on a text that is no formula, and on a name without a value. */
  static expressionCalc(text: string, values?: FormulaValues): number {
    if (EvalMathHelper.isNumeric(text)) return Number(text);
    const formula = Formula.of(text);
    for (let i = 0; i < formula.names.length; i++) {
      const value = values?.[formula.names[i]!];
      if (typeof value !== "number") throw new Error(`the formula "${text}" needs a value for ${formula.names[i]}`);
      inOrder[i] = value;
    }
    return roundTo3(formula.evaluate(inOrder));
  }

  /** Blank texts read as 0. */
  static isNumeric(text: string): boolean {
    return NUMBER.test(text);
  }
}
