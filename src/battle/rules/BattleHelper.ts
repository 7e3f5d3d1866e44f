import { DataCache } from "../../config/DataCache.ts";
import { BattlePropertyType } from "../../config/enums.ts";
import {
  type AttackActionType,
  buffRootType,
  CtrlType,
  DamageActionType,
  immuneType,
  PassiveLaunchTimingEnum as Timing,
} from "../../config/openEnums.ts";
import { BattleBuff, BuffLogic03 } from "../../config/records/buffs.ts";
import type { Vec2 } from "../../engine/base/math.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";
import type { SoliderBuff } from "../units/SoliderBuff.ts";
import type { cBody } from "./collision/cBody.ts";
import { directorBattle } from "./directorBattle.ts";
import { noResult, type PassiveTriggerResult, paramFor } from "./passives/triggers.ts";
import { WHOLE } from "./rates.ts";
import { tracesBuffs } from "./traces.ts";
import {
  hasBuffs,
  hasLook,
  hasPassives,
  IsHeroSolider,
  IsMonster,
  IsPartnerSolider,
  IsSummonerSolider,
} from "./unitKinds.ts";

/** A hit after the attacker's passives. */
export interface AtkHitDamageData {
  damage: number;
  extraBullet: number;
  extraBulletDamagePerc: number;
}

const hit: AtkHitDamageData = { damage: 0, extraBullet: 0, extraBulletDamagePerc: 0 };
const IN_THE_AIR = [CtrlType.BAN_MOVE, CtrlType.BAN_ATK_DEFAULT];
const FOR_EVER = 9_999_999;

const canTakeHits = (summon: BaseSolider): boolean => IsSummonerSolider(summon) && summon.isAlive && !summon.god;

/** What a hit or a passive does to a unit beyond the damage that `BattleCalHelper` works out. */
export class BattleHelper {
  /** Runs the passives of the hero who hit, or whose partner did. The answer is one record for all hits: read it at once. */
  static checkTriggerPassiveSkill_OnAtkHit(
    attacker: BaseSolider,
    target: BaseSolider | undefined,
    kind: AttackActionType,
    damage: number,
    outcome: DamageActionType,
    activeSkillId?: number,
  ): Readonly<AtkHitDamageData> {
    if (!target?.inBattle) {
      Logger.logBattleError("触发被动技能失败");
      return afterPassives(0, noResult());
    }
    const partner = IsPartnerSolider(attacker) ? attacker : undefined;
    const owner = partner ? partner.belong2Solider : attacker;
    const mayReact = partner ? owner?.isAlive : IsHeroSolider(owner);
    if (!mayReact || !hasPassives(owner)) return afterPassives(damage, noResult());

    const param = paramFor(owner).aimAt(target);
    param.useActiveSkillId = activeSkillId && activeSkillId > 0 ? activeSkillId : undefined;
    param.someAtk = kind;
    param.atkDamage = damage;
    param.atkDamageActionType = outcome;
    param.oriPartnerRef = partner;
    param.oriPartnerType = partner?.baseProp.config.partnerType;
    const result = owner.triggerPassiveSkill(partner ? Timing.PARTNER_ATTACK_HIT : Timing.ATTACK_HIT, param);
    // Added damage wins over a kill; a negative one is ignored.
    if (result.addDamageValue > 0) return afterPassives(damage + result.addDamageValue, result);
    return afterPassives(result.atkSecKill ? target.hp : damage, result);
  }

  /** The stun or knock-up that a hit's outcome brings. */
  static CheckDamageAction(outcome: DamageActionType, attacker: BaseSolider | undefined, target: BaseSolider): void {
    if (!target.isAlive) return;
    if (outcome === DamageActionType.STUN && hasBuffs(target)) stun(attacker, target);
    else if (outcome === DamageActionType.HIT_FLY) {
      BattleHelper.Hitfly(target, attacker?.inBattle ? attacker.node.worldPosition : undefined);
    }
  }

  /** Heroes stay on the ground, and only monsters are also pushed away. */
  static Hitfly(unit: BaseSolider, from?: Vec2): void {
    if (!unit.isAlive || !hasLook(unit) || IsHeroSolider(unit)) return;
    if (unit.isFlying || unit.IsInImmuneState(immuneType.HIT_FLY)) return;
    unit.addCtrlStates(IN_THE_AIR);
    const land = (): void => unit.removeCtrlStates(IN_THE_AIR);
    unit.playHitFly(BattleConst.HIT_FLY_HEIGHT, BattleConst.HIT_FLY_DUR, IsMonster(unit) ? from : undefined, land);
  }

  static AtkRestoreHP(unit: BaseSolider): void {
    const value = unit.propertyMapForInt.get(BattlePropertyType.RESTORE_HP_VALUE) ?? 0;
    if (value > 0) unit.InjureHp((unit.maxHp * value) / WHOLE, DamageActionType.RESTORE_HP);
  }

  /** Past the formulas, the passives and the damage log. A share of a dodged hit is nothing, and no 0 pops up. */
  static ImmInjureTarget(unit: BaseSolider, amount: number): void {
    if (amount !== 0) unit.InjureHp(-amount, DamageActionType.NONE);
  }

  /** Regeneration is a buff: the table's row, with the unit's attribute as the share of its health that returns each second. */
  static SetHoldRestoreHpBuff(value: number, unit: SoliderBuff | undefined): void {
    if (!unit?.isAlive) return;
    const row = DataCache.tables.TbBattleBuff.get(BattleConst.HOLD_RESTORE_HP_BUFF_ID);
    if (!row) Logger.logBattleError(`持续恢复血量原配置不存在 ${BattleConst.HOLD_RESTORE_HP_BUFF_ID}`);
    else if (value <= 0) unit.removeBuffByClassifyNumber(row.classifyNumber);
    else regenerate(unit, row, `${(unit.maxHp * value) / WHOLE}`);
  }

  /** True when a summon has taken the hit in its owner's place. */
  static tryInjureToSummoner(
    unit: BaseSolider,
    attacker: BaseSolider,
    kind: AttackActionType,
    hurtFactor?: number,
    activeSkillId?: number,
    damagePercent?: number,
  ): boolean {
    const summon = unit.isAlive ? BattleHelper.shieldingSummon(unit) : undefined;
    summon?.InjureBy(attacker, kind, hurtFactor, activeSkillId, damagePercent);
    return summon !== undefined;
  }

  /** The first of the unit's summoned ones that can be hurt. */
  static shieldingSummon(unit: BaseSolider): BaseSolider | undefined {
    return unit.linkSummonerSolider.find(canTakeHits);
  }

  static HaveBoss(): boolean {
    return directorBattle.soliderMgr()?.haveBoss() ?? false;
  }

  static GetMosnterTargetAtATeam(position: Vec2, range: number): cBody | undefined {
    return directorBattle.soliderMgr()?.GetRandomATeamHeroCbody(position, range);
  }
}

function afterPassives(damage: number, result: PassiveTriggerResult): AtkHitDamageData {
  hit.damage = damage;
  hit.extraBullet = result.extraBullet;
  hit.extraBulletDamagePerc = result.extraBulletDamagePerc;
  return hit;
}

/** The attacker's passives hear of the stun, but can't lengthen it. */
function stun(attacker: BaseSolider | undefined, target: SoliderBuff): void {
  const { STUN_BUFF_ID, STUN_BUFF_STAYTIME } = BattleConst;
  reportStun(Timing.ADD_BUFF_TO_BEFORE, attacker, target);
  if (tracesBuffs()) {
    const name = `${target.baseProp.userName}[${target.uid}]`;
    Logger.logBattle(`为受击者【${name}】增加击晕BUFF ${STUN_BUFF_ID} 持续时间 ${STUN_BUFF_STAYTIME}`);
  }
  target.addBuff(STUN_BUFF_ID, STUN_BUFF_STAYTIME);
  reportStun(Timing.ADD_BUFF_TO_ENEMY_AFTER, attacker, target);
}

function reportStun(timing: Timing, attacker: BaseSolider | undefined, target: SoliderBuff): void {
  if (!hasPassives(attacker)) return;
  const param = paramFor(attacker).aimAt(target);
  param.atkDamageActionType = DamageActionType.STUN;
  param.aboutBuffId = BattleConst.STUN_BUFF_ID;
  attacker.triggerPassiveSkill(timing, param);
}

function regenerate(unit: SoliderBuff, row: BattleBuff, hp: string): void {
  // Every push of attributes comes here, and a new buff would begin its second anew.
  if (unit.getBuffs().some(({ id, buffLogic: it }) => id === row.id && it instanceof BuffLogic03 && it.hp === hp))
    return;
  const buffLogic = Object.assign(new BuffLogic03(), { hp, interval: 1, isPerc: false, useFloatText: false });
  unit.addBuff2(Object.assign(new BattleBuff(), row, { effectAssetRoot: buffRootType.DOWN, buffLogic }), FOR_EVER);
}
