import { DataCache } from "../../config/DataCache.ts";
import { DamageActionType } from "../../config/openEnums.ts";
import { type Vec2, vec3 } from "../../engine/base/math.ts";
import { vemo } from "../../framework/vemo.ts";
import type { VideoSkillAction, VideoTargetState } from "../manager/records.ts";
import { IsSummonerSolider } from "../rules/unitKinds.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";
import { SoliderAnimType, SoliderBehaviourFsmStateName } from "../units/ISolider.ts";
import type { MonsterSolider } from "../units/MonsterSolider.ts";
import type { SoliderExtra } from "../units/SoliderExtra.ts";
import { BMapMgr } from "./BMapMgr.ts";
import { BSoliderMgr } from "./BSoliderMgr.ts";
import type { Units } from "./SoliderRegistry.ts";

const OUT_OF_SIGHT = 9_999_999;

/** What maps, rules and replays share. The starters act on the units that are registered at the moment of the call. */
export class BBattleHelper {
  static StartHUAuto(): void {
    const { CurMapId, currentMap } = BMapMgr.instance;
    const heroPlace = DataCache.tables.TbSceneMap.get(CurMapId ?? 0)?.aPlayerPosition[0];
    const targetX = (currentMap?.GetTargetPos() ?? 0) + (heroPlace?.x ?? 0);
    for (const monster of monsters()) BBattleHelper.StartMonster(monster, targetX);
    fightSideA(true);
  }

  /** The monsters go on. */
  static PauseHUAuto(): void {
    fightSideA(false);
  }

  /** The thieves only run. */
  static StartThiefAuto(): void {
    fightSideA(true);
    BBattleHelper.PlayAni(monsters(), SoliderAnimType.Move, true);
  }

  static StartNormalCopyAuto(targetX?: number): void {
    fightSideA(true);
    for (const monster of monsters()) BBattleHelper.StartMonster(monster, targetX);
  }

  static StartGuardTeamCopyAuto(positions: readonly Readonly<Vec2>[]): void {
    fightSideA(true);
    for (const monster of monsters()) BBattleHelper.StartMonsterInLane(monster, positions);
  }

  /** It walks to the position of its lane; one whose lane has none stays where it is. */
  static StartMonsterInLane(monster: MonsterSolider, positions: readonly Readonly<Vec2>[]): void {
    monster.lookLeft();
    BBattleHelper.StartMonster(monster, positions[monster.baseProp.counterIndex ?? 0]?.x);
  }

  static StartMultiBossCopyAuto(): void {
    BBattleHelper.StartNormalCopyAuto();
  }

  /** Lets one monster fight, and walk when it is given a goal. */
  static StartMonster(monster: MonsterSolider, targetX?: number): void {
    monster.AutoSkill = true;
    monster.allowSkill = true;
    monster.isAutoAttack = true;
    monster.isAllowAttack = true;
    if (targetX !== undefined) BBattleHelper.SetMonsterMoveToTarget(monster, targetX);
  }

  /** It stays in its lane, and stops when the target is within its range. */
  static SetMonsterMoveToTarget(monster: SoliderExtra, targetX: number): void {
    monster.setBehaviourFsmState(SoliderBehaviourFsmStateName.UpdateMoveTo, {
      movementTargetPos: vec3(targetX, monster.node.y),
      stopDis: Math.max(0, monster.atkRange),
    });
  }

  static GetNormalAttackTarget(unit: BaseSolider): BaseSolider | null {
    return BMapMgr.instance.currentMap?.GetNormalAttackTarget(unit) ?? null;
  }

  /** The nearest within range that can be hit; of two as near, the one that came first. */
  static _getMinDisSolider<Unit extends BaseSolider>(
    unit: BaseSolider,
    candidates: Units<Unit>,
    extraRange = 0,
  ): Unit | null {
    const range = unit.atkRange + extraRange;
    if (range < 0) return null;
    const { x, y, z } = unit.node;
    let nearest: Unit | null = null;
    let least = OUT_OF_SIGHT ** 2;
    for (const candidate of candidates.elements) {
      const { node } = candidate;
      const squared = (node.x - x) ** 2 + (node.y - y) ** 2 + (node.z - z) ** 2;
      if (squared >= least || squared > range * range || candidate.isDead) continue;
      if (IsSummonerSolider(candidate) && candidate.god) continue;
      nearest = candidate;
      least = squared;
    }
    return nearest;
  }

  /** The units that a recorded action hits, as far as they are still there. */
  static GetSkillTargets_skillAction(action: VideoSkillAction): SoliderExtra[] | null {
    // The flat form of a combo has its one state among the targets.
    const states = (action.isCombo && action.comboStates) || action.targetStates;
    if (!states?.length) return null;
    return states.flatMap(({ targetId }) => {
      const target = BSoliderMgr.instance.GetSolider(String(targetId));
      if (!target) vemo.log.logBattleError(`未在BsoliderMgr中找寻到目标${targetId}`);
      return target ?? [];
    });
  }

  static GetDamageActionType({ crit, dodge, fly }: VideoTargetState): DamageActionType {
    if (crit) return DamageActionType.CRIT;
    if (dodge) return DamageActionType.DODGE;
    return fly ? DamageActionType.HIT_FLY : DamageActionType.NONE;
  }

  static PlayAni(units: readonly SoliderExtra[], kind: SoliderAnimType, loop: boolean): void {
    for (const unit of units) unit.playAnimation(kind, 1, loop);
  }
}

/** Those that still live: a dying one must not walk again. */
const monsters = (): MonsterSolider[] =>
  BSoliderMgr.instance.SoliderMonsterDic.elements.filter(({ isAlive }) => isAlive);

function fightSideA(on: boolean): void {
  const { ATeamSoliderHeroDic, ATeamSoliderPartnerDic, ATeamSoliderSummonerDic } = BSoliderMgr.instance;
  for (const hero of ATeamSoliderHeroDic.elements) {
    hero.allowSkill = on;
    hero.AutoSkill = on;
  }
  for (const { elements } of [ATeamSoliderHeroDic, ATeamSoliderPartnerDic, ATeamSoliderSummonerDic])
    for (const unit of elements) unit.isAutoAttack = on;
}
