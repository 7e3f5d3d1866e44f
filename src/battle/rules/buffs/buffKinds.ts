import { AttackActionType, DamageActionType } from "../../../config/openEnums.ts";
import { BuffLogic, type BuffLogic03, type BuffLogic05, type BuffLogic06 } from "../../../config/records/buffs.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { BattleTimer } from "../../manager/BattleTimer.ts";
import type { SoliderBuff } from "../../units/SoliderBuff.ts";
import { parseBuffFormula } from "../battleFormulas.ts";
import { byKind, type KindsOf } from "../byKind.ts";
import { ROUNDING, WHOLE } from "../rates.ts";
import type { SoBuffData } from "./SoBuffData.ts";

type Kinds = KindsOf<typeof BuffLogic>;
type Step<Logic> = (logic: Logic, unit: SoliderBuff, buff: SoBuffData) => void;

interface BuffKind<Logic> {
  readonly apply: Step<Logic>;
  /** Absent where stopping the buff's timers is all there is to do. */
  readonly undo?: Step<Logic>;
}

const everyAttackKind = Object.values(AttackActionType).filter(
  (kind): kind is AttackActionType => typeof kind === "number" && kind !== AttackActionType.NONE,
);
const ALL_DAMAGE = [AttackActionType.NONE];

const kinds: { readonly [Name in keyof Kinds]: BuffKind<Kinds[Name]> } = {
  /** Attributes. A share is taken of the value of that moment, other buffs included. */
  BuffLogic01: {
    apply({ props }, unit, buff) {
      const record = new Map<number, number>();
      buff.changedPropRecord = record;
      // A change of the regeneration is itself a buff, to which a passive may answer by removing this one.
      for (let i = 0; i < props.length && buff.isActive; i++) {
        const { t, v, perc } = props[i]!;
        const delta = perc ? (unit.currentProperty(t) * v) / WHOLE : v;
        record.set(t, (record.get(t) ?? 0) + delta);
        unit.changeProperty(t, delta, true);
      }
    },
    undo(_logic, unit, buff) {
      for (const [type, delta] of buff.changedPropRecord ?? []) unit.changeProperty(type, -delta, true);
      buff.changedPropRecord = undefined;
    },
  },

  BuffLogic02: {
    apply: ({ types }, unit) => unit.addCtrlStates(types),
    undo: ({ types }, unit) => unit.removeCtrlStates(types),
  },

  BuffLogic03: overTime("BuffLogic03", (amount) => amount),
  BuffLogic04: overTime("BuffLogic04", (amount) => -Math.floor(amount)),

  /** A shield. Its end takes the whole amount off again, however much of it was used. */
  BuffLogic05: {
    apply: (logic, unit) => shield(logic, unit, 1),
    undo: (logic, unit) => shield(logic, unit, -1),
  },

  /** More damage from some kinds of attack. */
  BuffLogic06: {
    apply(logic, unit, buff) {
      for (const kind of increasedKinds(logic, buff)) unit.addInjureIncrease(kind, logic.damagePerc);
    },
    undo(logic, unit, buff) {
      for (const kind of increasedKinds(logic, buff)) unit.removeInjureIncrease(kind, logic.damagePerc);
    },
  },

  BuffLogic07: {
    apply: ({ types }, unit) => unit.addImmuneStates(types),
    undo: ({ types }, unit) => unit.removeImmuneStates(types),
  },
};

const kindOf = byKind<BuffKind<BuffLogic>>(BuffLogic, kinds);

export const triggerBuff = (unit: SoliderBuff, buff: SoBuffData): void => run("apply", unit, buff);
export const untriggerBuff = (unit: SoliderBuff, buff: SoBuffData): void => run("undo", unit, buff);

/** A buff without logic is a mark: it shows its effect, and passives count its layers. */
function run(step: "apply" | "undo", unit: SoliderBuff, buff: SoBuffData): void {
  const logic = buff.config.buffLogic;
  if (!logic) return;
  const kind = kindOf(logic);
  if (kind) kind[step]?.(logic, unit, buff);
  else Logger.logBattleError(`未处理的 BUFF逻辑 ${logic.constructor.name}`);
}

/** Heals or hurts at intervals, by an amount that is worked out once. */
function overTime(name: string, changeOf: (amount: number) => number): BuffKind<BuffLogic03> {
  return {
    apply({ hp, interval, isPerc, useFloatText }, unit, buff) {
      if (interval <= 0 || !hp) {
        Logger.logBattleError(`BUFF参数错误 ${name}`);
        return;
      }
      const value = parseBuffFormula(hp, unit);
      const change = changeOf(isPerc ? (unit.maxHp * value) / WHOLE : value);
      let ticksDone = 0;
      const tick = (): void => {
        ticksDone++;
        unit.InjureHp(change, DamageActionType.NONE, useFloatText);
      };
      // Each tick is up to a frame late, and the next one counts from there.
      buff.onExpiry = (duration) => {
        while ((ticksDone + 1) * interval <= duration + ROUNDING) tick();
      };
      buff.ticks = BattleTimer.instance.SetTimer(
        `SoliderBuffTimer${unit.uuid}_${buff.uid}_${buff.config.id}`,
        tick,
        interval,
      );
    },
  };
}

function shield({ hpPerc }: BuffLogic05, unit: SoliderBuff, sign: 1 | -1): void {
  if (hpPerc > 0) unit.addShield(sign * Math.floor((unit.maxHp * hpPerc) / WHOLE));
}

/** The listed kinds or, flipped, all the others. */
function increasedKinds({ atkType, damagePerc, flip }: BuffLogic06, buff: SoBuffData): readonly AttackActionType[] {
  const all = AttackActionType.NONE;
  if (damagePerc <= 0) Logger.logBattleError("BUFF参数错误 BuffLogic06");
  else if (!atkType.includes(all)) return flip ? everyAttackKind.filter((kind) => !atkType.includes(kind)) : atkType;
  else if (!flip) return ALL_DAMAGE;
  else Logger.logBattleError(`[BUFF${buff.config.id}] 配置有误，反选时无法设定伤害类型${all},${all}表示所有伤害`);
  return [];
}
