// The tracks that change a unit, move it or let it act.
import { BattlePropertyType } from "../../../config/enums.ts";
import type { Vec2 } from "../../../engine/base/math.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { vemo } from "../../../framework/vemo.ts";
import { AppearanceHelper } from "../../../game/common/looks/AppearanceHelper.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { listedActiveSkills, listedPassiveSkills, looksOf } from "../../manager/madeUpRecords.ts";
import { hasPassives, IsHeroSolider } from "../../rules/unitKinds.ts";
import { SoliderBehaviourFsmStateName } from "../../units/ISolider.ts";
import type { SoliderExtra } from "../../units/SoliderExtra.ts";
import { BattleHudManager } from "../../view/hud/BattleHudManager.ts";
import { flagged, on, onUnit, type TrackKinds } from "./Cue.ts";

const { None, TweenMoveTo, UpdateMoveTo } = SoliderBehaviourFsmStateName;
const onHero = on(IsHeroSolider);

/**
 * StageDirector also uses this as the stopping distance for monsters that have no attack range.
 */
export const beforeTheWall = (): number => BattleConst.WALL_SIZE + BattleConst.WALL_STOPDIS_OFFSET;

/** It stops when the point is within its range; a unit without one, at the given distance. */
export function approach(unit: SoliderExtra, { x, y }: Readonly<Vec2>, distance = 0): void {
  const stopDis = unit.atkRange > 0 ? unit.atkRange : distance;
  // The coordinates are copied as plain numbers, so the unit heads for where a target stood at
  // this moment and doesn't follow it afterwards.
  unit.setBehaviourFsmState(UpdateMoveTo, { movementTargetPos: { x, y }, stopDis });
}

/**
 * No row here calls the cue's wait or names LATER itself: moves and animations are started, and a
 * script that needs them finished has to leave time for them, for instance with TrackWaitting.
 */
export const unitTracks = {
  TrackRefreshHeroFigure: onHero((hero, track) => {
    const { baseProp } = hero;
    // His wall goes by his mount.
    const foundationId = track.mountId > 0 ? AppearanceHelper.getFoundationId(track.mountId) : 0;
    // The track's looks override the old figure and its other fields stay. This comes before the
    // refresh calls, which take no arguments and so have to find the new figure on the hero.
    baseProp.soliderFigure = { ...baseProp.soliderFigure, ...looksOf(track) };
    hero.refreshHeroSpine();
    hero.updateBulletAsset();
    const hud = BattleHudManager.instance;
    // No mount means no wall. With a mount an existing wall is updated, and only if that fails is
    // a new one added where the hero stands.
    if (track.mountId <= 0) hud.TryRemoveWall(hero);
    else if (!hud.TryUpdateWall(hero, foundationId)) hud.TryAddWall(hero, hero.node.worldPosition);
    hero.disposeMagicNet();
    hero.setMagicNet();
  }),

  TrackRefreshProps: onUnit((unit, { props }) => {
    // The unit's own map is changed in place, so properties that the track doesn't list keep their
    // values. BigInt throws on a fraction, so each number must be whole.
    const { propertyMap } = unit.baseProp;
    for (const { t, v } of props) propertyMap.set(t, BigInt(v));
    // A script that sets HP or LAST_HP passes false to the refresh, as the boss refill in
    // LevelBossDirector does; a list with neither of them passes true.
    const setsHp = props.some(({ t }) => t === BattlePropertyType.HP || t === BattlePropertyType.LAST_HP);
    unit.refreshBattleProp(propertyMap, !setsHp);
    // The cooldown and the detector are set after the refresh because they are read back from the
    // unit's new values.
    unit.AttackCdDurationTime = unit.atkHz;
    unit.setDetectorRange(unit.atkRange);
    const { atk, def, atkSpeed, atkRange, atkNum } = unit;
    Logger.logBattle2({ atk, def, atkSpeed, atkRange, atkNum }, `[${unit.uid}] 剧情刷新属性`);
  }),

  TrackRefreshActiveSkill: onHero((hero, { activeSkills, startCd }) => {
    const skills = listedActiveSkills(activeSkills, "TrackRefreshActiveSkill");
    // Skills without a config are dropped before the skill map is rebuilt from the list.
    hero.baseProp.activeSkills = skills.filter(({ config }) => config);
    hero.RefreshSkillMap(startCd);
  }),

  TrackRefreshPassiveSkill: on(hasPassives)((unit, { passiveSkills }) => {
    unit.baseProp.passiveSkills = listedPassiveSkills(passiveSkills, "TrackRefreshPassiveSkill");
    unit.refreshPassiveSkill();
  }),

  TrackSetHpBar: onUnit((unit, { active }) => (active ? unit.setHpbar(true) : unit.disposeHpbar())),
  TrackSetRangeBar: onUnit((unit, { active }) => (active ? unit.setUnderCircle() : unit.disposeUnderCircle())),

  TrackOpenSkill: onHero((hero, { allow, auto, flag }) => {
    hero.allowSkill = allow;
    hero.AutoSkill = auto;
    // The message names the hero by his flag and carries only the auto setting; allow is not part
    // of it.
    vemo.message.dispatchEvent(BattleEvent.SoliderAutoSkillEvent2, [auto, flag]);
  }),

  TrackOpenAtk: onUnit((unit, { allow, auto }) => {
    unit.isAutoAttack = auto;
    unit.isAllowAttack = allow;
  }),

  TrackCantDie: onHero((hero, { god }) => {
    hero.CantDie = god;
  }),

  TrackLookAt: onUnit((unit, { left }) => (left ? unit.lookLeft() : unit.lookRight())),

  TrackMoveTo: onUnit((unit, { pos, duration }) => {
    // The tween takes a list of legs, here just one. With a duration of zero or less the unit is
    // put on the point at once.
    if (duration > 0) unit.setBehaviourFsmState(TweenMoveTo, [{ movementTargetPos: pos, durTime: duration }]);
    else unit.setPosition(pos);
  }),

  TrackSoliderBehaviour_MoveTo: onUnit((unit, { pos }) => approach(unit, pos)),

  TrackSoliderBehaviour_MoveTo2: onUnit((unit, { targetFlag, stopWall }, cue) => {
    const target = flagged(cue, targetFlag);
    // Without a target nothing moves. stopWall matters only for a unit without an attack range,
    // since approach() prefers the range.
    if (target) approach(unit, target.node.worldPosition, stopWall ? beforeTheWall() : 0);
  }),

  TrackSoliderBehaviour_None: onUnit((unit) => unit.setBehaviourFsmState(None)),

  TrackAnim: onUnit((unit, { animName, speed, loop }) => {
    // The behaviour state is cleared first, so that a move in progress doesn't go on underneath
    // the animation.
    unit.setBehaviourFsmState(None);
    unit.playAnimationByName(animName, speed, loop);
  }),

  // No detector ever has a target, so the shot goes astray.
  TrackCommonAtk: onUnit((unit) => {
    // A paused unit loses this shot; it isn't made up for later.
    if (!unit.isPause) unit.DoAtk(null, true);
  }),

  // A cast picks its own targets: the track's point plays no part.
  TrackDoSkill: onHero((hero, { activeSkillId, force, forceHurtfactor }) =>
    force ? hero.forceSkill(activeSkillId, forceHurtfactor) : hero.doSkill(activeSkillId),
  ),

  TrackShout: onUnit((unit, { languageId, stayTime }) =>
    BattleHudManager.instance.PopoShout(languageId, stayTime, unit),
  ),
} satisfies Partial<TrackKinds>;
