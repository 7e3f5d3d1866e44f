/*
 * Works out a hit between two units from their stored attributes. A table gives each kind of
 * attack its rolls, its formula and its critical multiplier. CalDamage first rolls for the
 * outcome, then takes the amount through the formula, the boss modifier and the critical
 * multiplier, and at last lifts it to the least damage. A dodge ends this early with 0. The hit
 * counter and the answer record are shared by all hits, so one hit has to be finished and read
 * before the next.
 */
import { BattlePropertyType as Property } from "../../config/enums.ts";
import { AttackActionType, DamageActionType, MonsterType } from "../../config/openEnums.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";
import { roll, WHOLE } from "./rates.ts";
import { tracesDamage } from "./traces.ts";
import { IsSmallMonster } from "./unitKinds.ts";

/** What a hit comes to. The amount is a real number: only what is shown is cut. */
export interface Damage {
  damage: number;
  outcome: DamageActionType;
}

/**
 * Limits for chances, in ten-thousandths like the stored rates: 75 % and 50 %.
 */
const MAX_DODGE_RATE = 7500;
const MAX_STUN_RATE = 5000;
/** Resistances take at most this share of a hit. */
const MAX_REDUCTION = 0.8;
/**
 * An attack of 1100 deals at least 11, whatever the defence.
 */
const LEAST_SHARE_OF_ATK = 0.01;
/** Small monsters always take this share of their victim's full health, so that no hero outgrows them entirely. */
const LEAST_SHARE_OF_MAX_HP = 0.004;

/**
 * An attribute that a unit doesn't have counts as 0. Rolls use this raw number, while formulas use
 * `share`, which makes 0.25 of 2500.
 */
const stored = (unit: BaseSolider, type: Property): number => unit.propertyMapForInt.get(type) ?? 0;
const share = (unit: BaseSolider, type: Property): number => stored(unit, type) / WHOLE;

/**
 * Filled anew by `answer`. Whoever keeps the reference finds the numbers of a later hit in it.
 */
const result: Damage = { damage: 0, outcome: DamageActionType.NONE };

/** Decides every hit: first its outcome, by chance, then its amount. It reads the two units and changes neither. */
export class BattleCalHelper {
  /** Numbers the hits in the log. */
  static CALNUM = 0;

  /** The answer is one record for all hits: read it at once. Only skills, magic nets and taps have a `hurtFactor`. */
  static CalDamage(
    attacker: BaseSolider | undefined,
    target: BaseSolider | undefined,
    kind: AttackActionType,
    hurtFactor?: number,
  ): Readonly<Damage> {
    // Counted before the early returns, so that every log line of this hit, errors included, has a
    // number of its own.
    BattleCalHelper.CALNUM++;
    // Stands before the check of the units, so with the system off even a missing one gets 1.
    if (BattleConst.DISABLE_CALBATTLE_SYS) return answer(1, DamageActionType.NONE);
    if (!attacker?.baseProp || !target?.baseProp) {
      Logger.logBattleError(`${serial()} CalDamage error solider !`);
      return answer(0, DamageActionType.NONE);
    }
    const attack = attacks[kind];
    // The outcome comes first because a dodge needs no amount, and must get past fixMinDamage,
    // which would raise its 0.
    const outcome = attack ? CalRate_after(attacker, target, attack.rolls) : DamageActionType.NONE;
    if (outcome === DamageActionType.DODGE) return answer(0, outcome);

    let damage = 0;
    if (attack) damage = attack.amount(attacker, target, hurtFactor);
    else Logger.logBattleError2(kind, `${serial()}注意,未处理该攻击事件类型`);
    // Either the one or the other: when both are bosses, only the attacker's bonus counts, and the
    // target's resistance is left out.
    if (target.monsterType === MonsterType.BOSS_MONSTER) damage = CalAtkBossDamage(attacker, damage);
    else if (attacker.monsterType === MonsterType.BOSS_MONSTER) damage = CalInjureByBossDamage(target, damage);
    // Multiplies what the boss modifier has left, so the two effects build on each other.
    if (outcome === DamageActionType.CRIT && attack?.critical) damage = attack.critical(attacker, target, damage);
    // Catches 0 and NaN, and only reports them; the next line puts the least damage in their
    // place.
    if (!damage) Logger.logBattleError(`${serial()}计算伤害错误！`);
    return answer(fixMinDamage(attacker, target, damage), outcome);
  }

  /**
   * This and the three chances below are one roll on the unit's own rate, with no resistance from
   * the other side and no limit here.
   */
  static CalDoubleRate(unit: BaseSolider): boolean {
    return roll(stored(unit, Property.ATK_DOUBLE_RATE));
  }

  static CalPartnerDoubleRate(unit: BaseSolider): boolean {
    return roll(stored(unit, Property.PARTNER_DOUBLEATK));
  }

  static CalFightbackRate(unit: BaseSolider): boolean {
    return roll(stored(unit, Property.FIGHTBACK_RATE));
  }

  static CalAtkRestoreHpRate(unit: BaseSolider): boolean {
    return roll(stored(unit, Property.RESTORE_HP_RATE));
  }
}

function answer(damage: number, outcome: DamageActionType): Damage {
  result.damage = damage;
  result.outcome = outcome;
  return result;
}

/** The attacker's rate or, for a dodge, the target's; less the other one's resistance, where there is any. */
interface Roll {
  readonly outcome: DamageActionType;
  /**
   * In ten-thousandths, as `roll` takes it. A resistance above the rate makes it negative, and it
   * is passed on like that.
   */
  readonly rate: (attacker: BaseSolider, target: BaseSolider) => number;
}

/**
 * For outcomes that the target can't resist and that have no upper limit here.
 */
const plainRoll = (outcome: DamageActionType, type: Property): Roll => ({
  outcome,
  rate: (attacker) => stored(attacker, type),
});

const dodge: Roll = {
  outcome: DamageActionType.DODGE,
  // The limit is applied after the subtraction, so resistance first eats up what lies above it:
  // 9000 - 1000 is still 7500.
  rate: (attacker, target) =>
    Math.min(stored(target, Property.DODGE_RATE) - stored(attacker, Property.IGNORE_DODGE_RATE), MAX_DODGE_RATE),
};
const stun: Roll = {
  outcome: DamageActionType.STUN,
  // The sides are the other way round than for a dodge: the attacker has the rate, the target
  // resists.
  rate: (attacker, target) =>
    Math.min(stored(attacker, Property.STUN_RATE) - stored(target, Property.IGNORE_STUN_RATE), MAX_STUN_RATE),
};
const crit = plainRoll(DamageActionType.CRIT, Property.ATK_CRIT_RATE);
const partnerCrit = plainRoll(DamageActionType.CRIT, Property.PARTNER_CRIT_RATE);
const skillCrit = plainRoll(DamageActionType.CRIT, Property.SKILL_CRIT_RATE);
const hitFly = plainRoll(DamageActionType.HIT_FLY, Property.HIT_FLY_RATE);

type Amount = (attacker: BaseSolider, target: BaseSolider, hurtFactor: number | undefined) => number;

interface Attack {
  /** Tried in this order; the first that succeeds is the hit's only special outcome. */
  readonly rolls: readonly Roll[];
  readonly amount: Amount;
  /**
   * Left out by kinds that have no critical roll.
   */
  readonly critical?: (attacker: BaseSolider, target: BaseSolider, damage: number) => number;
}

/**
 * `standard` is a function declaration and may stand further down, but the rolls and amounts are
 * constants and must come before `attacks`, which reads them while the module loads.
 */
const normalAmount = standard("计算普攻伤害", {
  power: (attacker) => share(attacker, Property.ATK_POWER_FACTOR),
  bonus: Property.GLOBAL_ATK_DAMAGE,
  resistance: Property.IGNORE_ATK_POWER_FACTOR,
});
const doubleAmount = standard("计算连击伤害", {
  power: (attacker) => share(attacker, Property.DOUBLEATK_POWER_FACTOR),
  bonus: Property.GLOBAL_DOUBLEATK_DAMAGE,
  resistance: Property.IGNORE_DOUBLEATK_POWER_FACTOR,
});
const fightBackAmount = standard("计算反击伤害", {
  power: (attacker) => share(attacker, Property.FIGHTBACK_POWER_FACTOR),
  bonus: Property.GLOBAL_FIGHTBACK_DAMAGE,
  resistance: Property.IGNORE_FIGHTBACK_POWER_FACTOR,
});
const partnerAmount = standard("计算同伴伤害", {
  // A factor of 0 counts as 1, so a partner without one hits with the whole base damage.
  power: (attacker) => attacker.partner_damageFactor || 1,
  bonus: Property.PARTNER_DAMAGE,
  resistance: Property.IGNORE_PARTNER_DAMAGE,
});
const skillAmount = standard("计算技能伤害", {
  // Without a factor a skill has no power and ends at the least damage, whereas scaledNormal takes
  // a missing factor as 1.
  power: (_attacker, hurtFactor) => hurtFactor ?? 0,
  bonus: Property.SKILL_DAMAGE,
  resistance: Property.IGNORE_SKILL_DAMAGE,
});

/**
 * Kinds may be missing here; CalDamage reports them and falls back to the least damage. An empty
 * `rolls` means that the hit can be neither dodged nor critical.
 */
const attacks: { readonly [Kind in AttackActionType]?: Attack } = {
  [AttackActionType.ATK]: { rolls: [dodge, crit, stun, hitFly], amount: normalAmount, critical: CalCirtDamage },
  [AttackActionType.ATK_DOUBLE]: { rolls: [dodge, crit, stun, hitFly], amount: doubleAmount, critical: CalCirtDamage },
  [AttackActionType.ATK_FIGHTBACK]: { rolls: [crit, stun], amount: fightBackAmount, critical: CalCirtDamage },
  [AttackActionType.SKILL]: { rolls: [dodge, skillCrit], amount: skillAmount, critical: CalSkillCirtDamage },
  [AttackActionType.PARTNER_ATK]: {
    rolls: [dodge, partnerCrit],
    amount: partnerAmount,
    critical: CalPartnerCirtDamage,
  },
  [AttackActionType.PARTNER_ATK_DOUBLE]: { rolls: [], amount: partnerAmount },
  [AttackActionType.SUMMONER_ATK]: { rolls: [], amount: CalSummonerAtkDamage },
  [AttackActionType.MAGICNET_ATK]: { rolls: [], amount: scaledNormal("计算魔网伤害") },
  [AttackActionType.NPC_ATK]: { rolls: [], amount: normalAmount },
  [AttackActionType.HAND_ATK]: { rolls: [], amount: scaledNormal("计算手动普攻伤害") },
};

function CalRate_after(attacker: BaseSolider, target: BaseSolider, rolls: readonly Roll[]): DamageActionType {
  for (let i = 0; i < rolls.length; i++) {
    const { outcome, rate } = rolls[i]!;
    // A later roll happens only if the earlier ones failed, so its real chance is smaller: behind
    // a dodge of 10 %, a critical rate of 20 % comes up in 18 % of the hits.
    if (!roll(rate(attacker, target))) continue;
    if (tracesDamage()) Logger.logBattleCal(`${serial()}(0无1击晕2闪避3击飞4普攻恢复5暴击) 出现伤害事件: ${outcome}`);
    return outcome;
  }
  return DamageActionType.NONE;
}

/**
 * At least 1 even if the defence is higher, because a base of 0 or less would turn the factors
 * after it to nothing or upside down: 50 - 100 becomes 1.
 */
function CalBaseDamage(attacker: BaseSolider, target: BaseSolider): number {
  const base = attacker.atk - target.def;
  if (tracesDamage()) {
    trace(attacker, target, `计算基础伤害 ${attacker.atk} - ${target.def}`, base);
    if (base < 1) trace(attacker, target, `基础伤害修正 ${base}`, 1);
  }
  return Math.max(base, 1);
}

interface StandardTerms {
  /**
   * Gets the hurtFactor too, though of the kinds below only the skill uses it.
   */
  readonly power: (attacker: BaseSolider, hurtFactor: number | undefined) => number;
  /** The attacker's attribute that raises this kind of damage, and the target's that lowers it. */
  readonly bonus: Property;
  readonly resistance: Property;
}

/** The formula of most attacks. An attacker without the kind's power factor does the least damage. */
function standard(label: string, terms: StandardTerms): Amount {
  // Built once for each kind; label and terms stay bound, and the units come with each hit.
  return (attacker, target, hurtFactor) => {
    const base = CalBaseDamage(attacker, target);
    const power = terms.power(attacker, hurtFactor);
    const bonus = share(attacker, terms.bonus);
    const global = share(attacker, Property.GLOBAL_DAMAGE);
    const resistance = share(target, terms.resistance);
    const reduction = share(target, Property.REDUCE_DAMAGE);
    const dealt = base * power * (1 + bonus) * (1 + global);
    // The two resistances multiply, and a fifth of `dealt` is kept in any case. An example: 1000 *
    // 1.2 * 1.1 * 2 = 2640 dealt, times 0.95 * 0.75, makes 1881 taken. NaN gets through Math.max
    // and is replaced only in fixMinDamage.
    const taken = Math.max(dealt * (1 - resistance) * (1 - reduction), dealt * (1 - MAX_REDUCTION), 1);
    if (tracesDamage()) {
      trace(attacker, target, `${label} ${base} * ${power} * (1 + ${bonus}) * (1 + ${global})`, dealt);
      trace(attacker, target, `${label} ${dealt} * (1 - ${resistance}) * (1 - ${reduction})`, taken);
    }
    return taken;
  };
}

function scaledNormal(label: string): Amount {
  return (attacker, target, hurtFactor) => {
    const normal = normalAmount(attacker, target, undefined);
    // The factor is applied after the resistances and their limit: 1881 with a factor of 3 is
    // 5643. Missing or 0, it leaves the normal hit as it is.
    const damage = Math.max(normal * (hurtFactor || 1), 1);
    if (tracesDamage()) trace(attacker, target, `${label} ${normal} * ${hurtFactor || 1}`, damage);
    return damage;
  };
}

/** Here the terms are added, and no share of the hit is safe from them. */
function CalSummonerAtkDamage(attacker: BaseSolider, target: BaseSolider): number {
  const base = CalBaseDamage(attacker, target);
  const power = share(attacker, Property.ATK_POWER_FACTOR);
  const bonus = share(attacker, Property.GLOBAL_ATK_DAMAGE);
  const global = share(attacker, Property.GLOBAL_DAMAGE);
  const resistance = share(target, Property.IGNORE_ATK_POWER_FACTOR);
  const reduction = share(target, Property.REDUCE_DAMAGE);
  // The resistance is taken from the power itself, not from the product: 1000 * (1.2 - 0.05) * (1
  // - 0.25 + 0.1 + 1) = 2127.5. If it equals the power, only the 1 is left.
  const damage = Math.max(base * (power - resistance) * (1 - reduction + bonus + global), 1);
  if (tracesDamage()) {
    const formula = `${base} * (${power} - ${resistance}) * (1 - ${reduction} + ${bonus} + ${global})`;
    trace(attacker, target, `计算召唤物伤害 ${formula}`, damage);
  }
  return damage;
}

function CalAtkBossDamage(attacker: BaseSolider, damage: number): number {
  const bonus = share(attacker, Property.BOSS_DAMAGE);
  // A bonus of 5000 makes 1500 of 1000.
  const raised = damage * (1 + bonus);
  if (tracesDamage()) trace(attacker, undefined, `目标为BOSS而增伤计算 ${damage} * (1 + ${bonus})`, raised);
  return raised;
}

function CalInjureByBossDamage(target: BaseSolider, damage: number): number {
  const resistance = share(target, Property.IGNORE_BOSS_DAMAGE);
  const lowered = damage * (1 - resistance);
  if (tracesDamage()) trace(undefined, target, `被BOSS攻击而减伤计算 ${damage} * (1 - ${resistance})`, lowered);
  // A resistance of 10,000 takes everything away; that is reported here, and the least damage is
  // dealt after all.
  if (!lowered) Logger.logBattleError(`${serial()}伤害错误${lowered}`);
  return lowered;
}

/**
 * The LAST value goes first; as 0 counts as missing, it can't be used to say that there is no
 * resistance.
 */
const critResistance = (target: BaseSolider): number =>
  stored(target, Property.LAST_IGNORE_ATK_CRIT_DAMAGE) || stored(target, Property.IGNORE_ATK_CRIT_DAMAGE);

function CalCirtDamage(attacker: BaseSolider, target: BaseSolider, damage: number): number {
  const power = stored(attacker, Property.LAST_ATK_CRIT_DAMAGE) || stored(attacker, Property.ATK_CRIT_DAMAGE) || 1;
  // Both numbers are raw, so their units cancel out. Without resistance the divisor is WHOLE, and
  // the power is then read as a plain share: 25,000 gives 2.5.
  const multiplier = critMultiplier(power, critResistance(target) || WHOLE);
  if (tracesDamage()) trace(attacker, target, `暴击计算 ${damage} * ${multiplier}`, damage * multiplier);
  return damage * multiplier;
}

/** Partners go by the base attribute, never by the server's final one, and gain nothing on a target without resistance. */
function CalPartnerCirtDamage(attacker: BaseSolider, target: BaseSolider, damage: number): number {
  const power = (stored(attacker, Property.ATK_CRIT_DAMAGE) || 1) / WHOLE;
  const bonus = (stored(attacker, Property.PARTNER_CRIT_DAMAGE) || 1) / WHOLE;
  // With a power of 2, a bonus of 0.5 and a resistance of 1.2 the multiplier is 2.5. Without
  // resistance the division by 0 gives infinity, which critMultiplier turns into 1.
  const multiplier = critMultiplier(power * (1 + bonus), critResistance(target) / WHOLE);
  if (tracesDamage()) trace(attacker, target, `同伴暴击计算 ${damage} * ${multiplier}`, damage * multiplier);
  return damage * multiplier;
}

function critMultiplier(power: number, resistance: number): number {
  const multiplier = power / resistance;
  // A critical hit never weakens through this function: quotients below 1, infinity and NaN all
  // end as 1.
  if (multiplier >= 1 && Number.isFinite(multiplier)) return multiplier;
  if (tracesDamage()) Logger.logBattleCal(`${serial()}(${power}/${resistance})修正${multiplier}为1`);
  return 1;
}

/** Unlike the other two, this multiplier may be below 1. */
function CalSkillCirtDamage(attacker: BaseSolider, target: BaseSolider, damage: number): number {
  // 18,000 gives 1.8, and 5000 halves the hit. A unit without the attribute gets 0, so its
  // critical skill deals the least damage.
  const multiplier = share(attacker, Property.SKILL_CRIT_DAMAGE);
  if (tracesDamage()) trace(attacker, target, `技能暴击伤害计算 ${damage} * ${multiplier}`, damage * multiplier);
  return damage * multiplier;
}

function fixMinDamage(attacker: BaseSolider, target: BaseSolider, damage: number): number {
  const ofAttack = attacker.atk * LEAST_SHARE_OF_ATK;
  let least = ofAttack > 1 && Number.isFinite(ofAttack) ? ofAttack : 1;
  // Added to the share of the attack, not compared with it: an attack of 50 gives 1, a full health
  // of 10,000 another 40, so 41 in all.
  if (IsSmallMonster(attacker)) least += target.maxHp * LEAST_SHARE_OF_MAX_HP;
  // NaN fails the comparison, and infinity the second test, so what is returned is a finite number
  // as long as the victim's health is one.
  if (damage >= least && Number.isFinite(damage)) return damage;
  if (tracesDamage()) Logger.logBattleCal(`${serial()}伤害被修正为 ${least}`);
  return least;
}

function serial(): string {
  return `【序号${BattleCalHelper.CALNUM}】`;
}

/** The side that is left out is the boss. */
function trace(attacker: BaseSolider | undefined, target: BaseSolider | undefined, step: string, value: number): void {
  // The value goes separately from the text, which ends in " = " for it. The boss modifiers pass
  // only the side whose attribute they read.
  Logger.logBattleCal2(value, `${serial()}[${attacker?.uid ?? "BOSS"} -> ${target?.uid ?? "BOSS"}] ${step} = `);
}
