// What the projectile of a skill and its hit area do alike when they hit.
import { AnimType, AttackActionType, posType } from "../../../config/openEnums.ts";
import type { DelayEffectAsset } from "../../../config/records/beans.ts";
import type { ActiveSkill, ActiveSkillHit } from "../../../config/records/skills.ts";
import type { Vec2 } from "../../../engine/base/math.ts";
import { vemo } from "../../../framework/vemo.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { BattleOptimize } from "../../manager/BattleOptimize.ts";
import type { VideoTargetState } from "../../manager/records.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import type { SoliderExtra } from "../../units/SoliderExtra.ts";
import { battleView } from "../../view/battleView.ts";
import { BCameraMgr } from "../../world/BCameraMgr.ts";
import { BSoliderMgr } from "../../world/BSoliderMgr.ts";
import { SkillHelper } from "../SkillHelper.ts";

/** One round of a cast, which its projectile hands on to the hit area. */
export interface SkillRound {
  readonly belongTo: SoliderExtra;
  readonly skill: ActiveSkill;
  readonly skillFactor: number | undefined;
  /** Only in a replay, where they are all the damage there is: a round with an empty list is for show. */
  readonly targetStates: readonly VideoTargetState[] | undefined;
}

export function injure(
  { belongTo, skill, skillFactor }: SkillRound,
  victim: BaseSolider,
  state?: VideoTargetState,
): void {
  victim.InjureBy(belongTo, AttackActionType.SKILL, skillFactor, skill.id, undefined, state);
}

export const unitOf = ({ targetId }: VideoTargetState): SoliderExtra | undefined =>
  BSoliderMgr.instance.GetSolider(String(targetId));

/** A unit takes a state once, however often it is brought. */
export function deliverStates(round: SkillRound): void {
  for (const state of round.targetStates ?? []) {
    const victim = unitOf(state);
    if (victim) injure(round, victim, state);
  }
}

export function victimsAround(point: Readonly<Vec2>, { belongTo, skill }: SkillRound): BaseSolider[] {
  if (!belongTo.inBattle) return [];
  const candidates = SkillHelper.GetSkillTargets(belongTo, skill.id);
  return SkillHelper.GetNearstSoliders(point, candidates, skill.selTargetCount, skill.damageRadius) ?? [];
}

/** A unit's feet or the middle of its body, as a row asks. A copy; none when the unit lacks that point by now. */
export function pointOn(unit: BaseSolider, kind: posType | undefined): Vec2 | undefined {
  if (!unit.inBattle) return undefined;
  if (kind === posType.NODE) return unit.node.worldPosition;
  const center = unit.bodyCenter;
  return center && { x: center.x, y: center.y };
}

/** Effect, sound and shake. Answers whether the effect is shown: the governor may be saving it. */
export function showHit(
  at: Readonly<Vec2> | undefined,
  row: Pick<ActiveSkillHit, "hitEffectAsset" | "hitSoundAsset" | "hitVibrate">,
): boolean {
  const effect = BattleOptimize.DYN_PERFOR_SKILL_HITEFFECT ? row.hitEffectAsset : undefined;
  if (at && effect?.assetPath) addHitEffect(at, effect);
  if (row.hitSoundAsset?.assetPath) vemo.audio.playOneShootForBattle(row.hitSoundAsset.assetPath);
  if (row.hitVibrate) BCameraMgr.instance.Shake();
  return Boolean(at && effect?.assetPath);
}

function addHitEffect(at: Readonly<Vec2>, effect: DelayEffectAsset): void {
  const { animType, assetPath, animName, animLoop, offset, scale } = effect;
  const { hud } = battleView;
  const speed = BattleConst.BATTLE_SPEED;
  if (animType === AnimType.SPINE) hud?.addHitSpine(at, assetPath, animName, speed, animLoop, offset, scale);
  else if (animType === AnimType.ANIMATION) hud?.addHitAnimation(at, assetPath, animName, speed, offset, scale);
  else hud?.addHit(at, assetPath, offset, scale);
}
