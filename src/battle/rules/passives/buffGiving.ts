// The two logic kinds that give and take buffs. Both let further passives run before they return.
import { BuffTargetType, BuffType, PassiveLaunchTimingEnum as Timing } from "../../../config/openEnums.ts";
import type { PassiveLogicParam02, PassiveLogicParam08 } from "../../../config/records/passives.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import { WHOLE } from "../rates.ts";
import { unitTag } from "../traces.ts";
import { hasBuffs } from "../unitKinds.ts";
import { type Firing, type PassiveTriggerParam, paramFor } from "./triggers.ts";

/**
 * The unit's passives may change the duration before the receivers are looked up, so these
 * passives have run even when no target is found.
 */
export function giveBuff({ buffId, duration, targetType }: PassiveLogicParam02, firing: Firing): void {
  const { unit, param } = firing;
  const before = aboutBuff(buffId, firing);
  // Conditions on the skill or the kind of attack read these two fields, so passives that wait for
  // ADD_BUFF_TO_BEFORE can ask about them.
  before.useActiveSkillId = param.useActiveSkillId;
  before.someAtk = param.someAtk;
  const { changeBuffTimePerc } = unit.triggerPassiveSkill(Timing.ADD_BUFF_TO_BEFORE, before);
  // A share in parts of WHOLE: half of WHOLE makes 15 seconds of 10.
  const seconds = duration + (duration * changeBuffTimePerc) / WHOLE;

  // TARGET means targetBuffRef here but targetRef in takeBuffs; TARGET_PARTNER_ALL goes by
  // targetRef in both.
  const named = namedBy(targetType, firing, param.targetBuffRef);
  if (!named) {
    missing(targetType, firing, `ADD_BUFF ${buffId}`);
    return;
  }
  for (let i = 0; i < countOf(targetType, named); i++) {
    const receiver = memberOf(targetType, named, i);
    if (hasBuffs(receiver)) receiver.addBuff(buffId, seconds);
  }
  // A buff for the target's partners isn't announced, though they stand on the other side too.
  if (targetType === BuffTargetType.TARGET) {
    unit.triggerPassiveSkill(Timing.ADD_BUFF_TO_ENEMY_AFTER, aboutBuff(buffId, firing));
  }
}

/**
 * The two filters are independent and can both apply to one holder; NONE and 0 switch them off.
 */
export function takeBuffs({ targetType, buffType, classifyNumber }: PassiveLogicParam08, firing: Firing): void {
  const named = namedBy(targetType, firing, firing.param.targetRef);
  if (!named) {
    missing(targetType, firing, "REMOVE_BUFF");
    return;
  }
  for (let i = 0; i < countOf(targetType, named); i++) {
    const holder = memberOf(targetType, named, i);
    if (!hasBuffs(holder)) continue;
    if (buffType !== BuffType.NONE) holder.removeBuffByBuffType(buffType);
    if (classifyNumber > 0) holder.removeBuffByClassifyNumber(classifyNumber);
  }
}

function aboutBuff(buffId: number, { unit, param }: Firing): PassiveTriggerParam {
  const nested = paramFor(unit);
  nested.targetBuffRef = param.targetBuffRef;
  nested.targetRef = param.targetRef;
  nested.targetType = param.targetType;
  nested.aboutBuffId = buffId;
  return nested;
}

/** The unit that is meant, or whose partners are. */
function namedBy(
  kind: BuffTargetType,
  { unit, param }: Firing,
  target: BaseSolider | undefined,
): BaseSolider | undefined {
  switch (kind) {
    case BuffTargetType.SELF:
    case BuffTargetType.SELF_PARTNER_ALL:
      return unit;
    case BuffTargetType.TARGET:
      return target;
    case BuffTargetType.SELF_PARTNER:
      // The single partner that the event names, not the whole list of linked ones.
      return param.oriPartnerRef;
    case BuffTargetType.TARGET_PARTNER_ALL:
      return param.targetRef;
    default:
      return undefined;
  }
}

function meansPartners(kind: BuffTargetType): boolean {
  return kind === BuffTargetType.SELF_PARTNER_ALL || kind === BuffTargetType.TARGET_PARTNER_ALL;
}

/**
 * Together with memberOf this lets one loop serve a single unit and a list of partners. A unit
 * without partners gives 0, so nothing happens and nothing is logged.
 */
function countOf(kind: BuffTargetType, named: BaseSolider): number {
  return meansPartners(kind) ? named.linkPartnerSolider.length : 1;
}

function memberOf(kind: BuffTargetType, named: BaseSolider, index: number): BaseSolider | undefined {
  return meansPartners(kind) ? named.linkPartnerSolider[index] : named;
}

/**
 * A kind with a name lacks its unit in this event; a kind without one is a mistake in the row and
 * gets the other line.
 */
function missing(kind: BuffTargetType, { unit, entry }: Firing, what: string): void {
  const name = BuffTargetType[kind];
  Logger.logBattleError(name ? `士兵${unitTag(unit)} 被动id:${entry.id} ${what} 缺少目标 ${name}` : "BUFF无目标类型?");
}
