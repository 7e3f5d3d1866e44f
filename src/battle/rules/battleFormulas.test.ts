/*
 * Runs formula texts of passives and buffs through their parsers and compares the number and, for
 * faulty ones, the line in the log. Passive formulas read from a trigger parameter with two
 * fighters and a hit, buff formulas from the holder alone. Log lines are announced before the call
 * that causes them.
 */
import { expect, test } from "vitest";
import { Buff } from "../../../sandbox/tables/world/battle/ids.ts";
import { hero, monster } from "../../../sandbox/testkit/fighters.ts";
import { expectComplaint } from "../../../sandbox/testkit/noComplaints.ts";
import { parseBuffFormula, parsePassiveFormula } from "./battleFormulas.ts";
import { PassiveTriggerParam } from "./passives/triggers.ts";

/**
 * Leaves the own unit at 4000 of 5000 HP and the other at 750 of 800, so that current, full and
 * lost health all read differently.
 */
function aHit(): PassiveTriggerParam {
  const [own, other] = [hero({ HP: 5000, ATK_CRIT_RATE: 1500 }), monster({ HP: 800, REDUCE_DAMAGE: -200 })];
  own.InjureHp(-1000, 0);
  other.InjureHp(-50, 0);
  for (let layer = 0; layer < 3; layer++) other.addBuff(Buff.BURNING, 9);
  return Object.assign(new PassiveTriggerParam().reset(own).aimAt(other), { atkDamage: 12.34567 });
}

// The stored -200 gives 1-(-200) = 201, so a negative value must not run into the minus before it.
test.each([
  ["[S@FP_MAXHP]*0.1+[T@FP_MAXHP]", 1300],
  ["[S@FP_HP]-[T@FP_HP]", 3250],
  ["[S@FP_TTINJURE]/[T@FP_TTINJURE]", 20],
  ["[S@FP_LV]*[T@FP_LV]*[S@FP_LV]", 343],
  [`[T@FP_BUFF#${Buff.BURNING}]*100+[S@FP_BUFF#${Buff.BURNING}]`, 300],
  ["[S@FP_PROP#10]+[T@FP_PROP#10]", 1500],
  ["1-[T@FP_PROP#26]", 201],
  ["[S@FP_DAMAGE]*1", 12.346],
  ["[S@FP_DAMAGE]", 12.34567],
  ["0.00005", 0.00005],
])("the passive formula %s gives %d", (formula, value) => {
  expect(parsePassiveFormula(formula, aHit(), { aboutLevel: 7 })).toBe(value);
});

// The hit takes 1000 off FP_HP only: 4000+5000+30+5000 = 14030.
test("a formula reads its values anew each time", () => {
  const holder = hero({ HP: 5000 }, { level: 30 });
  const formula = "[T@FP_HP]+[S@FP_MAXHP]+[S@FP_LV]+[S@FP_PROP#1]";
  expect(parseBuffFormula(formula, holder)).toBe(15_030);
  holder.InjureHp(-1000, 0);
  expect(parseBuffFormula(formula, holder)).toBe(14_030);
});

// A faulty token counts as 0 and leaves the 5 standing, while a text that can't be compiled or a
// result that isn't finite gives 0 as a whole.
test.each([
  ["", 0, /被动特殊公式为空/],
  ["5+[S@FP_HP#1]", 5, /被动特殊公式错误C/],
  ["5+[S@FP_LUCK]", 5, /被动特殊公式错误B/],
  ["5+[S@FP@HP]", 5, /被动特殊公式错误 /],
  ["5+[T@FP_HP]", 5, /FP_HP ,参数无值! 是否自己 false/],
  ["5+[T@FP_BUFF#4]", 5, /FP_BUFF ,参数无值/],
  ["5+[S@FP_DAMAGE]", 5, /FP_DAMAGE ,参数无值/],
  ["5/[S@FP_PROP#99]", 0, /5\/0计算结果异常/],
  ["5+LV", 0, /严重错误\[5\+LV]/],
  ["5+(", 0, /严重错误/],
])("without a hit, %j gives %d and a line in the log", (formula, value, line) => {
  expectComplaint(line);
  expect(parsePassiveFormula(formula, new PassiveTriggerParam().reset(hero()), { aboutLevel: 1 })).toBe(value);
});

test.each([
  ["5+[S@FP_DAMAGE]", /BUFF公式错误B/],
  ["5+[S@FP_BUFF#4]", /BUFF公式错误C/],
])("a buff knows nothing of %s", (formula, line) => {
  expectComplaint(line);
  expect(parseBuffFormula(formula, hero())).toBe(5);
});
