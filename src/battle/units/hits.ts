// What the kinds share when they take a hit.
import { type AttackActionType, DamageActionType } from "../../config/openEnums.ts";
import type { VideoTargetState } from "../manager/records.ts";
import { BattleCalHelper } from "../rules/BattleCalHelper.ts";
import { WHOLE } from "../rules/rates.ts";
import { BBattleHelper } from "../world/BBattleHelper.ts";
import type { BaseSolider } from "./BaseSolider.ts";

/** The share of its damage that a hit deals; extra bullets deal less than all. */
export const shareOf = (damage: number, damagePercent: number | undefined): number =>
  damagePercent === undefined ? damage : (damage * damagePercent) / WHOLE;

/** A hit that no passive hears of and that has no side effects. Answers its damage. */
export function takePlainHit(
  unit: BaseSolider,
  attacker: BaseSolider,
  kind: AttackActionType,
  hurtFactor: number | undefined,
  damagePercent: number | undefined,
): number {
  const rolled = BattleCalHelper.CalDamage(attacker, unit, kind, hurtFactor);
  const damage = shareOf(rolled.damage, damagePercent);
  unit.InjureHp(-damage, rolled.outcome, true, attacker);
  return damage;
}

/** By unit, since the same record may be replayed with new units. */
const replayed = new WeakMap<BaseSolider, Set<VideoTargetState>>();

/**
 * Changes HP as the server recorded it. Every bullet of a fan and every tick of a hit area carries the same state: only
 * the first one counts, and the others are answered with false.
 */
export function takeRecordedHit(unit: BaseSolider, attacker: BaseSolider, state: VideoTargetState): boolean {
  const states = replayed.get(unit) ?? new Set();
  if (states.has(state)) return false;
  replayed.set(unit, states.add(state));
  unit.InjureHp(Number(state.hp), BBattleHelper.GetDamageActionType(state) ?? DamageActionType.NONE, true, attacker);
  return true;
}
