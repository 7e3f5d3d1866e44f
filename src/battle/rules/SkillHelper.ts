import { DataCache } from "../../config/DataCache.ts";
import { CtrlType } from "../../config/openEnums.ts";
import { type Vec2, type Vec3, vec3 } from "../../engine/base/math.ts";
import type { Dictionary } from "../../framework/collections/Dictionary.ts";
import { Logger, LogType } from "../../framework/log/Logger.ts";
import { MathUtil } from "../../framework/text/MathUtil.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import type { VideoTargetState } from "../manager/records.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";
import type { SoliderExtra } from "../units/SoliderExtra.ts";
import { BBattleHelper } from "../world/BBattleHelper.ts";
import { BMapMgr } from "../world/BMapMgr.ts";
import { BSoliderMgr } from "../world/BSoliderMgr.ts";
import { ROUNDING } from "./rates.ts";

/** The skill id of the normal attack, in replays too. */
export const NORMAL_ATTACK = 1;

/** The line from a shooter to its target. */
export interface ShootData {
  selfWorldPos: Vec3;
  targetWorldPos: Vec3;
  dirNormalize: Vec3;
  /** From the x axis, in radians and in degrees. */
  rotAngle_hudu: number;
  rotAngle_jiaodu: number;
  target: BaseSolider;
}

/** The units of the present tick: an attack may add to the registry or take from it. */
const ticking: (SoliderExtra | undefined)[] = [];
let tickingCount = 0;

function enlist({ elements }: { readonly elements: readonly SoliderExtra[] }): void {
  for (let i = 0; i < elements.length; i++) ticking[tickingCount++] = elements[i];
}

/** The beat of the normal attacks, and the targets of skills. Who may be a target is the current map's to say. */
export class SkillHelper {
  static UpdateAutoAllSoliderAttackCD(dt: number): void {
    const registry = BSoliderMgr.instance;
    tickingCount = 0;
    enlist(registry.SoliderMonsterDic);
    enlist(registry.ATeamSoliderHeroDic);
    enlist(registry.ATeamSoliderPartnerDic);
    enlist(registry.ATeamSoliderSummonerDic);
    enlist(registry.ATeamSoliderNPCDic);
    enlist(registry.BTeamSoliderHeroDic);
    enlist(registry.BTeamSoliderPartnerDic);
    enlist(registry.BTeamSoliderSummonerDic);
    enlist(registry.BTeamSoliderNPCDic);
    for (let i = 0; i < tickingCount; i++) {
      const unit = ticking[i]!;
      ticking[i] = undefined;
      const left = unit.AttackCdDurationTime - dt;
      unit.AttackCdDurationTime = left > ROUNDING ? left : 0;
      if (unit.isAutoAttack) SkillHelper.TryDoNormalAttack(unit);
    }
  }

  static TryDoNormalAttack(unit: SoliderExtra): void {
    if (BattleConst.BAN_SHOOT || !SkillHelper.CanDoNormalAttack(unit)) return;
    SkillHelper.DoSkill(NORMAL_ATTACK, unit, BBattleHelper.GetNormalAttackTarget(unit)?.asTargets);
  }

  static CanDoNormalAttack(unit: SoliderExtra): boolean {
    if (unit.AttackCdDurationTime > 0 || !unit.isAlive || unit.hp === 0) return false;
    if (!unit.isAllowAttack || unit.isPause || unit.attacksPerSecond <= 0) return false;
    if (unit.isPartner && unit.belong2Solider?.isAlive === false) return false;
    return !unit.IsInCtrlState(CtrlType.BAN_ATK_DEFAULT);
  }

  /** Lets a normal attack go at the first target; any other kind does nothing. */
  static DoSkill(
    kind: number,
    unit: SoliderExtra,
    targets: readonly BaseSolider[] | null | undefined,
    recordedState?: VideoTargetState,
  ): void {
    const target = targets?.[0];
    if (kind === NORMAL_ATTACK && target) unit.DoAtk2(target, recordedState);
  }

  static GetSkillTargets(unit: BaseSolider, skillId: number): readonly BaseSolider[] | undefined {
    return BMapMgr.instance.currentMap?.GetSkillTargets(unit, skillId) ?? undefined;
  }

  /** The `count` candidates that are nearest to the caster. */
  static GetSkillTargetsFromData(unit: BaseSolider, skillId: number, count?: number): BaseSolider[] | undefined {
    if (Logger.isOpen(LogType.Battle)) Logger.logBattle(`,目标 targetNum==>${count}`);
    if (!DataCache.tables.TbActiveSkill.get(skillId)?.configId_ref) return undefined;
    const center = unit.bodyCenter;
    return center && SkillHelper.GetNearstSoliders(center, SkillHelper.GetSkillTargets(unit, skillId), count);
  }

  /** Only the distance from left to right counts. A `count` or `maxDistance` of 0 is no limit. */
  static GetNearstSoliders<T extends BaseSolider>(
    point: Readonly<Vec2>,
    candidates: readonly T[] | null | undefined,
    count = 0,
    maxDistance = 0,
  ): T[] | undefined {
    if (!candidates?.length) return undefined;
    const distanceOf = (unit: T): number => Math.abs(point.x - unit.bodyCenter!.x);
    const nearest = candidates
      .filter((unit) => unit.isAlive && unit.body && (maxDistance <= 0 || distanceOf(unit) <= maxDistance))
      .sort((a, b) => distanceOf(a) - distanceOf(b));
    if (count > 0 && nearest.length > count) nearest.length = count;
    return nearest;
  }

  /** Nothing when one of the two has lost its body. */
  static GetWaitNearestShootData(unit: BaseSolider, target: BaseSolider): ShootData | undefined {
    if (target.body?.object === target) target.body.updateBound();
    const from = unit.bodyCenter;
    const to = target.bodyCenter;
    if (!from || !to) return undefined;
    const dx = to.x - from.x;
    const dy = to.y - from.y;
    const length = Math.hypot(dx, dy) || 1;
    const angle = Math.atan2(dy, dx);
    return {
      selfWorldPos: { ...from },
      targetWorldPos: { ...to },
      dirNormalize: vec3(dx / length, dy / length),
      rotAngle_hudu: angle,
      rotAngle_jiaodu: angle * MathUtil.rad2Deg,
      target,
    };
  }

  static Dic2Array<T>(dictionary: Pick<Dictionary<unknown, T>, "elements">, list: T[]): T[] {
    for (const value of dictionary.elements) list.push(value);
    return list;
  }
}
