// The formulas of passives and buffs: arithmetic over tokens such as [S@FP_MAXHP] (the own unit) and [T@FP_PROP#10] (the
// other one). A text is compiled once, each token into a function that reads its value, so that no value ever enters a text.
import { Logger } from "../../framework/log/Logger.ts";
import { EvalMathHelper } from "../../framework/text/EvalMathHelper.ts";
import { Formula } from "../../framework/text/Formula.ts";
import { roundTo3 } from "../../framework/text/round.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";
import type { PassiveTriggerParam, TPassiveSkillData } from "./passives/triggers.ts";
import { tracesPassives } from "./traces.ts";
import { hasBuffs } from "./unitKinds.ts";

type Reader<Subject> = (subject: Subject, level: number) => number;

interface Dialect<Subject> {
  /** What the log calls these formulas. */
  readonly title: string;
  /** `isSelf` tells the token's side. Nothing, for a name that the dialect doesn't know. */
  variable(name: string, isSelf: boolean): Reader<Subject> | undefined;
  /** The same for a name with a number, as in FP_PROP#10. */
  numbered(name: string, number: number, isSelf: boolean): Reader<Subject> | undefined;
}

interface Compiled<Subject> {
  readonly formula: Formula;
  readonly readers: readonly Reader<Subject>[];
  readonly values: Float64Array;
  /** Only arithmetic is rounded: a token that stands alone keeps all its digits, as a plain number does. */
  readonly isOneToken: boolean;
}

const TOKEN = /^\[([ST])@(.*)]$/;

class FormulaLanguage<Subject> {
  private readonly compiled = new Map<string, Compiled<Subject>>();

  constructor(private readonly dialect: Dialect<Subject>) {}

  /** Never throws: a faulty token counts as 0, a faulty text gives 0, and the log says so. */
  evaluate(text: string | undefined, subject: Subject, level: number): number {
    const { title } = this.dialect;
    if (!text) return fail(`${title}为空！`);
    let compiled = this.compiled.get(text);
    if (!compiled) {
      // Plain numbers are not kept: the regeneration buff brings a new one with every change of its attribute.
      if (EvalMathHelper.isNumeric(text)) return Number(text);
      try {
        compiled = this.compile(text);
      } catch (error) {
        return fail(`${title}严重错误[${text}]: ${error}`);
      }
      this.compiled.set(text, compiled);
    }
    const { formula, readers, values } = compiled;
    for (let i = 0; i < readers.length; i++) values[i] = readers[i]!(subject, level);
    const exact = formula.evaluate(values);
    if (!Number.isFinite(exact)) return fail(`${title}${withValues(compiled)}计算结果异常 ${exact}`);
    const result = compiled.isOneToken ? exact : roundTo3(exact);
    if (tracesPassives()) Logger.logBattle(`${title}计算 ${withValues(compiled)} 的最终值为 ${result}`);
    return result;
  }

  private compile(text: string): Compiled<Subject> {
    const formula = Formula.of(text);
    const readers = formula.names.map((token) => this.readerOf(token, text));
    return { formula, readers, values: new Float64Array(readers.length), isOneToken: formula.names[0] === text.trim() };
  }

  private readerOf(token: string, text: string): Reader<Subject> {
    const [, side, variable] = TOKEN.exec(token) ?? [];
    if (variable === undefined) throw new SyntaxError(`${token} is no token`);
    const faulty = (grade: string) => () => fail(`${this.dialect.title}错误${grade} ${text}`);
    if (variable.includes("@")) return faulty("");
    const plain = this.dialect.variable(variable, side === "S");
    if (plain) return plain;
    const pieces = variable.split("#");
    if (pieces.length !== 2) return faulty("B");
    return this.dialect.numbered(pieces[0]!, Number(pieces[1]), side === "S") ?? faulty("C");
  }
}

function fail(line: string): 0 {
  Logger.logBattleError(line);
  return 0;
}

function withValues<Subject>({ formula, values }: Compiled<Subject>): string {
  return formula.names.reduce((text, token, i) => text.split(token).join(`${values[i]}`), formula.text);
}

type UnitReader = (unit: BaseSolider) => number | undefined;

const health: UnitReader = (unit) => unit.hp;
const fullHealth: UnitReader = (unit) => unit.maxHp;
/** As it is stored: a rate of 15 % reads 1500. */
const attribute =
  (type: number): UnitReader =>
  (unit) =>
    unit.propertyMapForInt.get(type) ?? 0;

function ofSide(name: string, isSelf: boolean, read: UnitReader): Reader<PassiveTriggerParam> {
  const other = name === "FP_BUFF" ? "targetBuffRef" : "targetRef";
  return (param) => {
    const unit = isSelf ? param.oriRef : param[other];
    return (
      (unit && read(unit)) ??
      fail(`解析被动特殊参数公式 ${name} ,参数无值! 是否自己 ${isSelf} [${param.oriRef?.uid}][${param.targetRef?.uid}]`)
    );
  };
}

const damageOfHit: Reader<PassiveTriggerParam> = ({ atkDamage }) =>
  atkDamage !== undefined && atkDamage >= 0
    ? atkDamage
    : fail(`解析被动特殊参数公式 FP_DAMAGE ,参数无值! [param.atkDamage:${atkDamage}]`);

const passiveFormulas = new FormulaLanguage<PassiveTriggerParam>({
  title: "被动特殊公式",
  variable(name, isSelf) {
    if (name === "FP_LV") return (_param, level) => level;
    if (name === "FP_DAMAGE") return damageOfHit;
    if (name === "FP_HP") return ofSide(name, isSelf, health);
    if (name === "FP_MAXHP") return ofSide(name, isSelf, fullHealth);
    if (name === "FP_TTINJURE") return ofSide(name, isSelf, (unit) => unit.totalInjureDamage);
    return undefined;
  },
  numbered(name, number, isSelf) {
    if (name === "FP_PROP") return ofSide(name, isSelf, attribute(number));
    if (name === "FP_BUFF")
      return ofSide(name, isSelf, (unit) => (hasBuffs(unit) ? unit.getBuffLayer(number) : undefined));
    return undefined;
  },
});

const ofHolder =
  (read: UnitReader, missing: string): Reader<BaseSolider | undefined> =>
  (holder) =>
    (holder && read(holder)) ?? fail(missing);

/** A buff knows only its holder, whichever side a token names. */
const buffFormulas = new FormulaLanguage<BaseSolider | undefined>({
  title: "BUFF公式",
  variable(name) {
    if (name === "FP_LV") return (_holder, level) => level;
    if (name === "FP_HP") return ofHolder(health, "解析BUFF公式 FP_HP ,参数无值 so:");
    if (name === "FP_MAXHP") return ofHolder(fullHealth, "解析BUFF公式 FP_MAXHP ,参数无值!so: ");
    return undefined;
  },
  numbered: (name, number) =>
    name === "FP_PROP" ? ofHolder(attribute(number), "解析buff公式 FP_PROP ,参数无值! FP_PROP , SO:") : undefined,
});

export function parsePassiveFormula(
  formula: string | undefined,
  param: PassiveTriggerParam,
  passive: Pick<TPassiveSkillData, "aboutLevel">,
): number {
  return passiveFormulas.evaluate(formula, param, passive.aboutLevel);
}

export function parseBuffFormula(formula: string | undefined, holder: BaseSolider | undefined): number {
  return buffFormulas.evaluate(formula, holder, holder?.baseProp.level ?? 0);
}

const atLevel = { LV: 0 };

/** A table's formula over LV, such as a skill's damage factor. In a battle a faulty one gives 0 and doesn't throw. */
export function parseLevelFormula(formula: string, level: number): number {
  atLevel.LV = level;
  try {
    return EvalMathHelper.expressionCalc(formula, atLevel);
  } catch (error) {
    return fail(`等级公式严重错误[${formula}]: ${error}`);
  }
}
