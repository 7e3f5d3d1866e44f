/*
 * Carries out the effect of a passive once something else has decided that it fires. triggerLogic
 * looks up the row's logicId in one table of actions, and the wrapper taking lets an action run
 * only with the parameter record of its own class. An action either changes units or a side's
 * global properties at once, or leaves numbers and flags in firing.result for the code that fired
 * the passive. Faults that are found here are logged and the action returns, so nothing is thrown
 * for them.
 */
import { DataCache } from "../../../config/DataCache.ts";
import {
  BattleTargetType2,
  BattleTargetType3,
  DamageActionType,
  PassiveLogicEnum as Logic,
  PassiveLaunchTimingEnum,
  PassivePropertyMode,
} from "../../../config/openEnums.ts";
import {
  PassiveLogicParam02,
  PassiveLogicParam03,
  PassiveLogicParam04,
  PassiveLogicParam05,
  PassiveLogicParam07,
  PassiveLogicParam08,
  PassiveLogicParam09,
  PassiveLogicParam10,
  PassiveLogicParam11,
  PassiveLogicParam12,
  PassiveLogicParam13,
  PassiveLogicParam14,
  PassiveLogicParam15,
} from "../../../config/records/passives.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { vemo } from "../../../framework/vemo.ts";
import { SoliderTeamType } from "../../manager/battleKinds.ts";
import { BattleHelper } from "../BattleHelper.ts";
import { parseLevelFormula, parsePassiveFormula } from "../battleFormulas.ts";
import { tracesPassives, unitTag } from "../traces.ts";
import { hasPassives } from "../unitKinds.ts";
import { giveBuff, takeBuffs } from "./buffGiving.ts";
import { unitOf } from "./conditions.ts";
import { setPassiveGlobalPropertyChange, setPassivePartnerGlobalPropertyChange } from "./teamChanges.ts";
import type { Firing } from "./triggers.ts";

type Action = (firing: Firing) => void;

/** What an effect does once its conditions have passed. Some act at once; others only write into the result. */
const logics: { readonly [Kind in Logic]: Action } = {
  [Logic.NONE]: unsupported,
  [Logic.PROPERTY_EFFECT]: unsupported,
  [Logic.ADD_BUFF]: taking(PassiveLogicParam02, giveBuff),
  [Logic.REMOVE_BUFF]: taking(PassiveLogicParam08, takeBuffs),

  [Logic.CHANGE_PROPERTY]: taking(PassiveLogicParam03, ({ target, type, mode, valueFormula }, firing) => {
    // Only the bearer itself or the unit in param.targetRef can be meant; another target is logged
    // and changes nothing.
    const isSelf = target === BattleTargetType2.SELF;
    if (!isSelf && target !== BattleTargetType2.TARGET) return fault(`PassiveLogicParam03 错误目标类型 ${target}`);
    const unit = isSelf ? firing.unit : firing.param.targetRef;
    if (!hasPassives(unit)) return fault("PassiveLogicParam03 无目标单位 ");
    const refreshes = mode === PassivePropertyMode.REFRESH;
    if (!refreshes && mode !== PassivePropertyMode.IMM_CHANGE) {
      return fault(`PassiveLogicParam03 目标枚举${target} 不支持模式${mode} `);
    }
    // The passive's id goes along with the amount. The tests expect a second start of the battle
    // to leave the values as the first did, not to add the amount again.
    unit.UpdatePassiveProperty(firing.entry.id, type, amountOf(valueFormula, firing), refreshes);
  }),

  [Logic.USE_SKILL]: taking(PassiveLogicParam04, ({ randomEquipped, skillId }, { unit, entry }) => {
    // With randomEquipped the row's skillId is never looked at, so it needn't name an existing
    // skill.
    if (randomEquipped) return unit.OnPassiveSkillTriggerRandomActiveSkillFromEquipped();
    const skill = DataCache.tables.TbActiveSkill.get(skillId);
    if (!skill) return fault(`被动触发主动技能配置错误 ${skillId}`);
    const passive = entry.configData;
    // The level is mended in configData itself and not in a local copy, so later firings that read
    // the same object find 1 and don't log again.
    if (passive.aboutLevel <= 0) {
      fault(`发现被动技能等级小于0 [${entry.id}]`);
      passive.aboutLevel = 1;
    }
    unit.OnPassiveSkillTriggerActiveSkill(skillId, parseLevelFormula(skill.effectFactor, passive.aboutLevel));
  }),

  [Logic.CHANGE_ATK_DAMAGE]: taking(PassiveLogicParam05, ({ formula }, firing) => {
    // Added, not assigned, so that several passives on one hit sum up.
    firing.result.addDamageValue += amountOf(formula, firing);
  }),

  // Needs no parameters, so it isn't wrapped in taking and runs whatever record the row carries.
  [Logic.SECKILL]({ result }) {
    result.atkSecKill = true;
  },

  [Logic.IMMEDIATE_DAMAGE]: taking(PassiveLogicParam07, ({ target, formula }, firing) => {
    const unit = unitOf(target, firing.param);
    if (!unit) return badParam(firing, "无目标");
    // Rounded up, so 12.1 becomes 13 and a positive fraction still costs 1.
    BattleHelper.ImmInjureTarget(unit, Math.ceil(amountOf(formula, firing)));
  }),

  [Logic.RECOVER_HP]: taking(PassiveLogicParam09, ({ formula }, firing) => {
    // A dead unit is passed over without a log line, before the formula is evaluated.
    if (!firing.unit.isAlive) return;
    const amount = amountOf(formula, firing);
    // InjureHp takes a signed change, and a negative one costs health. Without this check a
    // formula that comes out below zero would injure the unit instead of healing it.
    if (amount > 0) firing.unit.InjureHp(amount, DamageActionType.NONE);
    else fault(`[被动${firing.entry.id}] RECOVER_HP 恢复血量为：${amount},请根据公式判断是否为异常，非异常则可忽略！`);
  }),

  [Logic.CHANGE_BUFF_TIME]: taking(PassiveLogicParam10, ({ perc }, { result }) => {
    // Assigned, unlike addDamageValue: if two passives write into the same result, the later one
    // stands.
    result.changeBuffTimePerc = perc;
  }),

  [Logic.IMM_HITFLY]: taking(PassiveLogicParam11, (_settings, { unit, entry, param }) => {
    if (param.targetRef) BattleHelper.Hitfly(param.targetRef, unit.node.worldPosition);
    else fault(`士兵${unitTag(unit)} 被动id:${entry.id} IMM_HITFLY 缺少参数param.targetRef`);
  }),

  [Logic.EXTRA_BULLET]: taking(PassiveLogicParam12, ({ numRange: { x, y }, damagePerc }, { result }) => {
    // A range with equal ends, such as 2 to 2, is a fixed number and uses up no random draw.
    result.extraBullet = x === y ? x : vemo.random.getRandomInt(x, y);
    result.extraBulletDamagePerc = damagePerc;
  }),

  [Logic.REDUCE_ASKILL_CD]: taking(PassiveLogicParam14, ({ time, mode }, firing) => {
    if (time > 0) firing.unit.OnPassiveSkillReduceActiveSkillCd(time, mode);
    else badParam(firing, `REDUCE_ASKILL_CD ${time}`);
  }),

  [Logic.GLOBAL_PROP_CHANGE]: taking(PassiveLogicParam13, (change, firing) => {
    const team = teamAtStart(change.target, firing, "PassiveLogicParam13 全局属性影响");
    // Compared with undefined and not tested for truth, as a team whose enum value is 0 would be
    // dropped otherwise. The reason has already been logged by teamAtStart.
    if (team !== undefined) setPassiveGlobalPropertyChange(team, change);
  }),

  [Logic.PARTNER_PROP_CHANGE]: taking(
    PassiveLogicParam15,
    ({ team: side, partnerType, type, value, isPerc }, firing) => {
      const team = teamAtStart(side, firing, "PassiveLogicParam15 同伴的全局属性影响");
      if (team === undefined) return;
      // The formula is evaluated once, and the same change goes to each partner type in the list;
      // an empty list changes nothing.
      const change = { type, value: amountOf(value, firing), isPerc };
      for (const kind of partnerType) setPassivePartnerGlobalPropertyChange(team, kind, change);
    },
  ),
};

/**
 * Doesn't look at the launch conditions, so the caller must have checked them.
 */
export function triggerLogic(firing: Firing): void {
  const logicId: Logic = firing.entry.configData.config.logicId;
  if (tracesPassives()) Logger.logBattle(`士兵${unitTag(firing.unit)} 被动id:${firing.entry.id} ${Logic[logicId]}`);
  // The type promises an action for each Logic, but the number comes from configuration and may
  // lie outside the enum.
  if (logicId in logics) logics[logicId](firing);
  else fault(`未处理被动逻辑 ${logicId}`);
}

/** An action that runs only when the row has the record of parameters that belongs to its kind. */
function taking<Settings>(
  kind: abstract new () => Settings,
  act: (settings: Settings, firing: Firing) => void,
): Action {
  // taking runs once while the table is built; this function runs at each firing. A missing record
  // fails instanceof just as a record of another class does.
  return (firing) => {
    const { logicId, logicParam } = firing.entry.configData.config;
    if (logicParam instanceof kind) act(logicParam, firing);
    else badParam(firing, `${Logic[logicId]}`);
  };
}

/**
 * Evaluated anew at each firing, from the trigger's param and the passive's own configData.
 */
function amountOf(formula: string, { param, entry }: Firing): number {
  return parsePassiveFormula(formula, param, entry.configData);
}

/** The side that is meant. Such changes are never undone, so only the start of a battle may make them. */
function teamAtStart(side: BattleTargetType3, { unit, entry }: Firing, title: string): SoliderTeamType | undefined {
  // For a unit of team A, SELF_TEAM gives A and ENEMY_TEAM gives B.
  const own = unit.baseProp.team;
  if (entry.configData.config.launchTiming !== PassiveLaunchTimingEnum.BATTLE_START)
    fault(`${title} 仅支持触发时机1,请检查 `);
  else if (side === BattleTargetType3.SELF_TEAM) return own;
  else if (side === BattleTargetType3.ENEMY_TEAM)
    return own === SoliderTeamType.A ? SoliderTeamType.B : SoliderTeamType.A;
  else fault(`${title} 不支持非队伍目标 `);
  // Reached after a logged fault; callers take undefined as a sign to change nothing.
  return undefined;
}

function unsupported({ unit, entry }: Firing): void {
  const { logicId } = entry.configData.config;
  fault(`士兵【[${unit.uid}]${unit.baseProp.userName}被动id:${entry.id} 不支持的被动逻辑编号${logicId}`);
}

function badParam({ entry }: Firing, detail: string): void {
  fault(`[被动${entry.id}] 被动逻辑参数错误[${entry.configData.config.logicId}] ${detail}`);
}

/**
 * Returns nothing, so an action can log and leave in one statement with return fault(...).
 */
function fault(line: string): void {
  Logger.logBattleError(line);
}
