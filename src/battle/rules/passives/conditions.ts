import { AttackActionType, BattleTargetType2 } from "../../../config/openEnums.ts";
import { PassiveLaunchCon } from "../../../config/records/passives.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { BattleTimer } from "../../manager/BattleTimer.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import { BattleHelper } from "../BattleHelper.ts";
import { byKind, type KindsOf } from "../byKind.ts";
import { ROUNDING, roll, WHOLE } from "../rates.ts";
import { hasBuffs, hasPassives, IsPartnerSolider } from "../unitKinds.ts";
import type { Firing, PassiveTriggerParam, TriggerTimingData } from "./triggers.ts";

type Kinds = KindsOf<typeof PassiveLaunchCon>;
type Test<Condition> = (condition: Condition, firing: Firing) => boolean;

/** A condition that lacks what it asks about doesn't pass, and the log names the row. */
const tests: { readonly [Name in keyof Kinds]: Test<Kinds[Name]> } = {
  /** By chance. */
  PassiveLaunchCon01: ({ rate }) => roll(rate),

  /** One of these skills is cast, or hits. */
  PassiveLaunchCon02({ skills }, { entry, param }) {
    if (param.someAtk !== AttackActionType.SKILL) return false;
    if (param.useActiveSkillId === undefined) return fault(entry, "触发缺少条件参数 param.useActiveSkillId");
    return skills.includes(param.useActiveSkillId);
  },

  /** Health is at least, or at most, a share of somebody's full health. */
  PassiveLaunchCon03({ target, compareTarget, value, greater }, { entry, param }) {
    const unit = unitOf(target, param);
    if (!unit) return fault(entry, "触发条件发现错误 battle.PassiveLaunchCon03 ");
    const reference = compareTarget === BattleTargetType2.NONE ? unit : unitOf(compareTarget, param);
    if (!reference) return fault(entry, "触发条件发现错误的对比目标compareSo！ battle.PassiveLaunchCon03 ");
    const threshold = value > 0 ? (reference.maxHp * value) / WHOLE : 0;
    return greater ? unit.hp >= threshold : unit.hp <= threshold;
  },

  /** Somebody carries a buff of this category, of this group or with one of these ids. */
  PassiveLaunchCon04({ target, buffType, buffClassfiyId, buffIds }, { entry, param }) {
    const unit = target === BattleTargetType2.TARGET ? param.targetBuffRef : unitOf(target, param);
    if (!unit || !hasBuffs(unit)) return fault(entry, "被动触发条件发现错误 battle.PassiveLaunchCon04 ");
    for (let i = 0; i < unit.currentBuffs.length; i++) {
      const { config } = unit.currentBuffs[i]!;
      if (buffType > 0 && config.buffType === buffType) return true;
      if (buffClassfiyId > 0 && config.classifyNumber === buffClassfiyId) return true;
      if (buffIds.includes(config.id)) return true;
    }
    return false;
  },

  /** Every so many attacks of one kind. It counts, and starts over, whatever the conditions after it say. */
  PassiveLaunchCon05({ type, count }, { entry, param }) {
    if (!param.someAtk) return fault(entry, " 被动触发条件发现错误 , 缺少条件参数 param.someAtk");
    entry.timesDic[param.someAtk]!++;
    for (let i = 0; i < type.length; i++) {
      if ((entry.timesDic[type[i]!] ?? 0) < count) continue;
      entry.timesDic.fill(0);
      return true;
    }
    return false;
  },

  /** The effect has rested. Its next rest begins only when all conditions have passed. */
  PassiveLaunchCon06: (_condition, { entry }) => !BattleTimer.instance.GetCd(entry.cooldownName)?.isVaild,

  /** Somebody has such a partner, or the own partner that attacks is one. */
  PassiveLaunchCon07({ target, checkLinkedPartner, type, ids }, { entry, param }) {
    const unit = unitOf(target, param);
    if (!unit) return fault(entry, `condi07 被动触发条件发现错误 ,无法找到士兵,目标${target} `);
    if (checkLinkedPartner) return hasPartner(unit, type, ids);
    if (target !== BattleTargetType2.SELF) return fault(entry, "condi07  被动触发条件发现错误 ,暂不支持判断对手的伙伴");
    if (!param.oriPartnerType) return fault(entry, "condi07 被动触发条件发现错误 ,缺少条件参数 param.oriPartnerType");
    if (!param.oriPartnerRef) return fault(entry, "condi07 被动触发条件发现错误 ,缺少条件参数 param.oriPartnerRef");
    return type.includes(param.oriPartnerType) && ids.includes(param.oriPartnerRef.baseProp.id);
  },

  /** The other unit is a boss, a player, or neither. */
  PassiveLaunchCon08({ type }, { entry, param }) {
    if (param.targetType === undefined) return fault(entry, " 被动触发条件发现错误 ,缺少条件参数 param.targetType");
    return type.includes(param.targetType);
  },

  /** The hit has one of these outcomes. */
  PassiveLaunchCon09({ type }, { entry, param: { atkDamageActionType: outcome } }) {
    if (outcome !== undefined) return type.includes(outcome);
    return fault(entry, ` 被动触发条件发现错误 ,缺少条件参数 param.atkDamageActionType ${outcome}`);
  },

  /** The buff that comes or goes is one of these, or none of those. */
  PassiveLaunchCon10({ buffIds, excludeBuffIds }, { entry, param: { aboutBuffId } }) {
    if (aboutBuffId === undefined)
      return fault(entry, ` 被动触发条件发现错误 ,缺少条件参数 param.addBuffId ${aboutBuffId}`);
    if (isFilledIn(buffIds)) return buffIds.includes(aboutBuffId);
    return !(isFilledIn(excludeBuffIds) && excludeBuffIds.includes(aboutBuffId));
  },

  /** Somebody has one of these passives, or none of those. */
  PassiveLaunchCon11({ target, passiveIds, excludePassiveIds }, { entry, param }) {
    const unit = unitOf(target, param);
    if (!unit || !hasPassives(unit))
      return fault(entry, ` 被动触发条件发现错误 ,无参数可用 PassiveLaunchCon11 ${unit?.uid}`);
    if (isFilledIn(passiveIds)) return unit.hasAnyPassiveSkill(passiveIds);
    return !(isFilledIn(excludePassiveIds) && unit.hasAnyPassiveSkill(excludePassiveIds));
  },

  /** The attack is of one of these kinds. */
  PassiveLaunchCon12({ types }, { entry, param: { someAtk } }) {
    if (someAtk) return types.includes(someAtk);
    return fault(entry, ` 被动触发条件发现错误 ,无参数可用 PassiveLaunchCon12 param.someAtk  ${someAtk}`);
  },

  /** Only so many times in a life. */
  PassiveLaunchCon13: ({ times }, { unit, entry }) => unit.getTriggerTimes(entry.id) < times,

  /** With a boss on the field, or without. */
  PassiveLaunchCon14: ({ haveBoss }) => BattleHelper.HaveBoss() === haveBoss,

  /** So much damage, or such a share of full health, has been taken in all; with `increase`, so much more for each run. */
  PassiveLaunchCon15({ value, isMaxHpPerc, increase }, { unit, entry }) {
    const taken = isMaxHpPerc ? (unit.healthsLost + ROUNDING) * WHOLE : unit.totalInjureDamage;
    return taken >= (increase ? value * (1 + unit.getTriggerTimes(entry.id)) : value);
  },
};

const testOf = byKind<Test<PassiveLaunchCon>>(PassiveLaunchCon, tests);

/** In the order of the list, up to the first that fails: some of them count, and some draw a number. */
export function triggerConditions(firing: Firing): boolean {
  const conditions = firing.entry.configData.config.launchConditions;
  for (let i = 0; i < conditions.length; i++) {
    const condition = conditions[i]!;
    const test = testOf(condition);
    if (!test) return fault(firing.entry, ` 未处理的被动条件${condition.constructor.name}`);
    if (!test(condition, firing)) return false;
  }
  return true;
}

export function unitOf(target: BattleTargetType2, param: PassiveTriggerParam): BaseSolider | undefined {
  if (target === BattleTargetType2.SELF) return param.oriRef;
  return target === BattleTargetType2.TARGET ? param.targetRef : undefined;
}

function hasPartner(owner: BaseSolider, types: readonly number[], ids: readonly number[]): boolean {
  for (let i = 0; i < owner.linkPartnerSolider.length; i++) {
    const partner = owner.linkPartnerSolider[i];
    if (!partner?.isAlive || !IsPartnerSolider(partner)) continue;
    const { config } = partner.baseProp;
    if (config && (types.includes(config.partnerType) || ids.includes(config.id))) return true;
  }
  return false;
}

/** The tables write an empty list also as a single 0. */
function isFilledIn(ids: readonly number[]): boolean {
  return ids.length > 0 && ids[0]! > 0;
}

function fault(entry: TriggerTimingData, text: string): false {
  Logger.logBattleError(`被动配置[${entry.id}] ${text}`);
  return false;
}
