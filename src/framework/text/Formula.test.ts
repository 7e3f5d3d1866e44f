/*
 * Checks the path from a formula's text to its result, mostly through expressionCalc, which
 * returns plain numbers whole and rounds computed results to three decimals. Compiled formulas
 * stay in a map keyed by their text, so the cases share them for the whole run.
 */
import { expect, test } from "vitest";
import { EvalMathHelper } from "./EvalMathHelper.ts";
import { Formula } from "./Formula.ts";
import { roundTo3 } from "./round.ts";

/**
 * Works detached from its class because the method names EvalMathHelper instead of using this.
 */
const calc = EvalMathHelper.expressionCalc;

test.each([
  ["1+2*3-4/8", 6.5],
  ["(1+2)*(3-4)/8", -0.375],
  ["2-3-4", -5],
  ["24/4/2*3", 9],
  ["17%5", 2],
  ["2^3^2", 512],
  ["-2^2", -4],
  ["5--3", 8],
  ["2*-(1+1)", -4],
  ["1.5e3 + 1e-2 + .5", 1500.51],
  [" 5000 * 0.1 ", 500],
  ["1/3", 0.333],
  ["1/0", Number.POSITIVE_INFINITY],
  ["0/0", Number.NaN],
  ["12.3456", 12.3456],
  ["12.3456*1", 12.346],
  ["", 0],
  [" -7e2 ", -700],
])("%s = %d", (text, expected) => expect(calc(text)).toBe(expected));

test("every occurrence of a name takes its value, also a negative one", () => {
  expect(calc("LV*100+LV*STAR", { LV: 7, STAR: 2 })).toBe(714);
  expect(calc("10-LV", { LV: -3 })).toBe(13);
  const formula = Formula.of("[S@FP_HP]*0.1+[T@FP_BUFF#12]*100+[S@FP_HP]");
  expect(formula.names).toEqual(["[S@FP_HP]", "[T@FP_BUFF#12]"]);
  // Values go by position in names: 5000 * 0.1 + 3 * 100 + 5000 = 5800.
  expect([formula.evaluate([5000, 3]), formula.evaluate([0, 1])]).toEqual([5800, 100]);
  expect(Formula.of(formula.text)).toBe(formula);
});

test("a deep formula finds room", () => {
  const depth = 200;
  // Each open level leaves its 1 on the stack, so 201 places are needed where the stack starts
  // with 32.
  expect(calc(`${"1+(".repeat(depth)}1${")".repeat(depth)}`)).toBe(depth + 1);
  expect(calc("1+(2+(3+4))")).toBe(10);
});

// The names have values, so a refusal can only come from the grammar: 0x10 reads as 0 followed by
// the name x10.
test.each(["1+", "(1", "1)", "1 2", "*3", "LV(2)", "1;2", "process.exit", "2**3", "0x10"])("%s is refused", (text) =>
  expect(() => calc(text, { LV: 1, process: 1, exit: 1, x10: 1 })).toThrow(SyntaxError),
);

test("a name without a value is an error, not a wrong amount", () => {
  expect(() => calc("LV*2")).toThrow("LV");
  // An empty object still inherits constructor, which is a function and so fails the check for a
  // number.
  expect(() => calc("constructor*2", {})).toThrow();
});

test("rounding agrees with the fixed text", () => {
  for (let i = 0; i < 20_000; i++) {
    // Odd steps give multiples of half a thousandth, such as 3.9595, where rounding is most
    // delicate; even ones give sines scaled up to 10 ** 12.
    const value = i % 2 ? (i * 7919) / 2000 : Math.sin(i) * 10 ** (i % 14);
    expect(roundTo3(value)).toBe(Number(value.toFixed(3)));
  }
});
