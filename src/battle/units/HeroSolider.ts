/*
 * Turns a hero's attacks into volleys of bullets and the hits he takes into damage, fight-backs
 * and death. A live attack asks the passives for extra bullets and rolls for a second part and for
 * healing; a live hit passes through summons, damage roll and both sides' passives before
 * `InjureHp` changes HP. A recorded attack or hit branches off early in both paths, so that
 * nothing is rolled again. `InjureHp` puts the hero's own protections from death in front of the
 * base's rules. Health bar, magic net and arrow are kept apart from the fighting and have paired
 * methods to set and dispose of them.
 */
import { AttackActionType, CtrlType, DamageActionType, immuneType } from "../../config/openEnums.ts";
import { type Vec2, vec3 } from "../../engine/base/math.ts";
import type { Node } from "../../engine/core/Node.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { vemo } from "../../framework/vemo.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { SoliderTeamType } from "../manager/battleKinds.ts";
import type { PlayerData, VideoTargetState } from "../manager/records.ts";
import { BattleCalHelper } from "../rules/BattleCalHelper.ts";
import { BattleHelper } from "../rules/BattleHelper.ts";
import { recordDamage } from "../rules/damageLog.ts";
import { IsSmallMonster } from "../rules/unitKinds.ts";
import { battleView } from "../view/battleView.ts";
import { EffectManager } from "../view/EffectManager.ts";
import { MiddlewareKeyEnum, MiddlewareMgr } from "../world/MiddlewareMgr.ts";
import type { BaseSolider } from "./BaseSolider.ts";
import { showWord } from "./floatingTexts.ts";
import { shareOf, takeRecordedHit } from "./hits.ts";
import { type Outfit, outfit, recordedModel } from "./outfit.ts";
import type { AimPoint } from "./SoliderAttackComp.ts";
import { SoliderHeroActiveSkill } from "./SoliderHeroActiveSkill.ts";
import type { Volley } from "./Volley.ts";

const { ATK, ATK_DOUBLE, ATK_FIGHTBACK, HAND_ATK } = AttackActionType;

const OUTFIT: Outfit = {
  heroFigure: true,
  noAsset: "HeroController Setup error assetpath ",
  takesSides: true,
  detects: true,
  priority: 2,
};
/** The bullets wait for the swing of the arm, but no longer than this. */
const LONGEST_WIND_UP = 0.4;
/**
 * Also the step between extra bullets: the k-th one comes after k times this delay.
 */
const FOLLOW_UP_SECONDS = 0.1;
/** A replay says itself when a buff ends. */
const RECORDED_BUFF_SECONDS = 9999;
const OWN_SHOUTS = { x: 0, y: 100 };
const PARTNER_SHOUTS = { x: 0, y: 50 };
const ARROW_HEIGHT = 200;

/**
 * One vector for the fight-backs of all heroes. It is rewritten each time, so its direction holds
 * only until the next one.
 */
const backwards = vec3();

/** A hero: the player's own, another player's, or one of a plot. */
export class HeroSolider extends SoliderHeroActiveSkill {
  /**
   * `declare` narrows the type without creating a field. A real field could be initialised after
   * the base constructor and wipe out what that had stored.
   */
  declare baseProp: PlayerData;
  heroHpChangeCallback: ((uid: bigint, health: { hp: number; max: number }) => void) | undefined = undefined;
  /** A plot needs him alive: a deadly blow is dodged. */
  CantDie = false;
  arrowEffectNode: Node | undefined = undefined;
  /**
   * True from the request for the arrow until its disposal, also while the prefab is still
   * loading. `arrowEffectNode` is set only once the arrow is in place.
   */
  private wantsArrow = false;

  override setup(record: PlayerData): void {
    super.setup(record);
    outfit(this, recordedModel(this, "HeroController 形象数据未找到"), OUTFIT);
    this.setAutoSkill(record.isAutoActiveSkill, record.activeSkillDelays);
    if (BattleConst.LOG_HEROSOLIDER_PROP) {
      Logger.logBattle2(this.propertyMapForInt, `[${this.uid}][${record.userName}]英雄属性打印`);
    }
  }

  override OnGo(): void {
    super.OnGo();
    this.triggerBattleStart();
    this.startAutoShout(false, OWN_SHOUTS);
    this.startAutoShoutAboutPartner(PARTNER_SHOUTS);
  }

  override OnDead(): void {
    // Bar and shadow go at the moment of death, because the node stays on the field for the death
    // delay, 0.8 seconds by default.
    super.OnDead();
    this.disposeHpbar();
    this.disposeShadow();
  }

  override dispose(): void {
    // From here on `inBattle` and `isAlive` are false, so whatever the following steps set off
    // sees a unit that has left.
    super.dispose();
    this.heroHpChangeCallback = undefined;
    battleView.hud?.TryRemoveWall(this);
    this.leaveField();
  }

  // Attacking

  override OnAtk(
    point: AimPoint,
    origin: AimPoint,
    direction: AimPoint,
    targets?: readonly BaseSolider[],
    recordedState?: VideoTargetState,
  ): void {
    super.OnAtk(point, origin, direction, targets, recordedState);
    const volley = this.volley.aim(origin, direction, targets, recordedState);
    // The record already holds the outcome. Passives, the second part and healing are skipped, and
    // the bullets don't wait for the arm.
    if (recordedState) return volley.fan(ATK, this.atkNum, 0);
    if (BattleConst.BAN_SHOOT) return;

    const { extraBullet, extraBulletDamagePerc } = this.triggerAttackBefore(ATK);
    volley.fan(ATK, this.atkNum, Math.min(this.atkHz, LONGEST_WIND_UP));
    // Delays count from the attack, not from the main bullets: two extra ones come after 0.1 and
    // 0.2 seconds, even if the main volley waits for 0.4.
    for (let k = 1; k <= extraBullet; k++) volley.one(ATK, k * FOLLOW_UP_SECONDS, extraBulletDamagePerc);
    vemo.audio.playOneShootForBattle("audio/sound/sound_skill_shootX2");

    if (BattleCalHelper.CalDoubleRate(this)) {
      // A double attack that is banned costs the chance to heal too.
      if (this.IsInCtrlState(CtrlType.BAN_ATK_DOUBLE)) return;
      this.attackAgain(volley);
    }
    // Rolled once for the attack, whatever its number of bullets and whether or not they hit.
    if (BattleCalHelper.CalAtkRestoreHpRate(this)) BattleHelper.AtkRestoreHP(this);
  }

  /**
   * The passives are asked anew for this kind, so the grant of the first part doesn't carry over.
   * One bullet is fired in any case, and `extraBullet` more. The first extra one shares its delay:
   * with 2 extra the delays are 0.1, 0.1 and 0.2.
   */
  private attackAgain(volley: Volley): void {
    const { extraBullet, extraBulletDamagePerc } = this.triggerAttackBefore(ATK_DOUBLE);
    this.announce("连");
    volley.one(ATK_DOUBLE, FOLLOW_UP_SECONDS, extraBulletDamagePerc);
    for (let k = 1; k <= extraBullet; k++) volley.one(ATK_DOUBLE, k * FOLLOW_UP_SECONDS, extraBulletDamagePerc);
  }

  override OnHandAtk(point: AimPoint, origin: AimPoint, direction: AimPoint): void {
    super.OnHandAtk(point, origin, direction);
    // A single bullet without delay; no passives are asked here and nothing is rolled for a second
    // part or healing.
    if (!BattleConst.BAN_SHOOT) this.volley.aim(origin, direction).one(HAND_ATK, 0);
  }

  /** In the crowd before a world boss only the player's own words are shown. */
  private announce(word: "连" | "反"): void {
    if (this.isMine || !MiddlewareMgr.instance.ToTake(MiddlewareKeyEnum.IsMultiBoss)) showWord(this, word);
  }

  // Being hit. Passives and listeners run between the steps, and any of them may kill or remove either side.

  override InjureBy(
    attacker: BaseSolider | null | undefined,
    kind: AttackActionType,
    hurtFactor?: number,
    activeSkillId?: number,
    damagePercent?: number,
    recordedState?: VideoTargetState,
  ): void {
    if (!attacker?.inBattle || !attacker.body || !this.inBattle) return;
    // Comes before immunity and summons, since a recorded hit has to have its recorded effect
    // whatever state he is in now.
    if (recordedState) return this.replayHit(attacker, recordedState);
    if (this.IsInImmuneState(immuneType.DAMAGE)) return;
    // When a summon takes the hit, the hero's own passives and his fight-back don't run.
    if (BattleHelper.tryInjureToSummoner(this, attacker, kind, hurtFactor, activeSkillId, damagePercent)) return;
    if (!this.body || attacker.fakeSolider) return;
    if (BattleConst.DEBUG_SELF_SOLIDER_GOD && this.isMine) {
      // No HP is lost, whatever the hit. The word for a dodge is left out for small monsters.
      this.InjureHp(0, DamageActionType.DODGE, !IsSmallMonster(attacker), attacker);
      return;
    }

    // The steps build on each other. A roll of 100 with a `damagePercent` of 5000 is 50;
    // attacker's passives adding 30 and his own taking 20 make it 60; an increase of 5000 for the
    // kind makes it 90.
    const { damage: rolled, outcome } = BattleCalHelper.CalDamage(attacker, this, kind, hurtFactor);
    const share = shareOf(rolled, damagePercent);
    const onHit = BattleHelper.checkTriggerPassiveSkill_OnAtkHit(attacker, this, kind, share, outcome, activeSkillId);
    const { damage: dealt, extraBullet, extraBulletDamagePerc } = onHit;
    const added = this.triggerAttackInjure(attacker, kind, dealt, outcome).addDamageValue;
    const damage = this.checkInjureIncrease(dealt + added, kind);
    // `InjureHp` adds the increase for all damage on top, so the two multiply: 60 with 5000 for
    // its kind and 2000 for all damage ends at 108.
    this.InjureHp(-damage, outcome, true, attacker);
    if (this.isAlive) BattleHelper.CheckDamageAction(outcome, attacker, this);
    // The amount recorded is the one handed to `InjureHp`, before the increase for all damage, the
    // shield and the limit of the HP left.
    recordDamage(attacker, kind, damage);
    // The outcome isn't asked, so a dodged hit can be fought back too. The body is checked again
    // because the hit may have cost him his life.
    if (this.body && BattleCalHelper.CalFightbackRate(this))
      this.fightBack(attacker, extraBullet, extraBulletDamagePerc);
  }

  private replayHit(attacker: BaseSolider, state: VideoTargetState): void {
    // Several bullets may bring the same record. When this refuses it, buffs and death are skipped
    // as well.
    if (!takeRecordedHit(this, attacker, state)) return;
    for (const id of state.addBuff) {
      Logger.logBattle("添加buff");
      this.addBuff(id, RECORDED_BUFF_SECONDS);
    }
    for (const uid of state.removeBuff) {
      Logger.logBattle("移除buff");
      this.removeBuffByUid(uid);
    }
    // The mark counts even if HP is left. If the change of HP has already killed him, `toDie`
    // skips the rest of the death delay.
    if (state.dead) this.toDie(0);
  }

  /** The extra bullets are those that the attacker's passives granted for his hit. */
  private fightBack(attacker: BaseSolider, extraBullet: number, extraPercent: number): void {
    const from = this.bodyCenter;
    const to = attacker.bodyCenter;
    // Either side may have lost its body during the hit, and then there is no direction to shoot
    // in.
    if (!from || !to || this.IsInCtrlState(CtrlType.BAN_ATK_FIGHTBACK)) return;
    this.announce("反");
    backwards.x = to.x - from.x;
    backwards.y = to.y - from.y;
    const volley = this.volley.aim(from, backwards, attacker.asTargets);
    const step = BattleConst.BULLET_FIGHTBACK_INV;
    volley.one(ATK_FIGHTBACK, step);
    // The extra bullets line up behind the first: with a step of 0.1 that one comes after 0.1, and
    // the extra ones after 0.2, 0.3 and so on.
    for (let k = 1; k <= extraBullet; k++) volley.one(ATK_FIGHTBACK, (k + 1) * step, extraPercent);
    // The result is dropped, so his own passives add no bullets to a fight-back.
    this.triggerAttackBefore(ATK_FIGHTBACK);
  }

  override InjureHp(change: number, outcome: DamageActionType, showNumber = true, attacker?: BaseSolider): boolean {
    // Worked out for the checks only. The base raises the change itself, so it must get `change`:
    // passing this on would turn 100 with an increase of 5000 into 225 instead of 150.
    const raised = this.raised(change);
    // The shield doesn't count here: with 100 HP, a shield of 500 and a blow of 150 he dodges, and
    // the shield stays whole.
    const dodges = (this.CantDie || this.CantDieInCopy) && this.hp + raised <= 0;
    // In the idle battle he lies at 0 HP until the map lets him try again.
    if (this.CantDieInHangup && this.isAlive && this.hp + this.behindShield(dodges ? 0 : raised) <= 0) {
      // Returning here skips the base: no number is shown, no damage counted, no shield used up
      // and no death announced. He stays alive, and a later healing still goes through. Here the
      // shield does count: 100 HP behind a shield of 100 outlast a blow of 150.
      this.hp = 0;
      return true;
    }
    return super.InjureHp(dodges ? 0 : change, dodges ? DamageActionType.DODGE : outcome, showNumber, attacker);
  }

  /**
   * Runs whenever HP is set through `hp`; `ForceChangeHp` passes it by.
   */
  override OnHpChange(hp: number, max: number): void {
    super.OnHpChange(hp, max);
    this.heroHpChangeCallback?.(this.uid, { hp, max });
  }

  override OnRefreshHoldRestoreHpBUFF(value: number): void {
    super.OnRefreshHoldRestoreHpBUFF(value);
    BattleHelper.SetHoldRestoreHpBuff(value, this);
  }

  // Decorations

  override setHpbar(alwaysFollow?: boolean): void {
    battleView.hud?.TryAddHpBar(this, alwaysFollow);
    // HP was first reported during the set-up, before there was a bar, so a new one has to be told
    // the present value.
    this.UpdateHpToBar();
  }
  override disposeHpbar(): void {
    battleView.hud?.TryRemoveHpBar(this);
  }
  protected override placeHpBar(out: Vec2): void {
    this.getHeadPoint(0, BattleConst.HPBAR_Y_OFFSET, out);
    // Has to follow `getHeadPoint`, which overwrites both coordinates of `out`.
    this.liftAboveFigure(out);
  }

  override setMagicNet(): void {
    battleView.hud?.TryAddMagicNet(this, this.baseProp.team === SoliderTeamType.A);
  }
  override disposeMagicNet(): void {
    battleView.hud?.TryRemoveMagicNet(this);
  }

  override setSelfArrow(): void {
    if (!this.isMine || this.wantsArrow) return;
    this.wantsArrow = true;
    EffectManager.instance.loadPrefab("effect/eff_self_arrow", this.node, (arrow) => {
      if (!arrow) return;
      // The prefab may arrive after his death or after the arrow was disposed of. If it was
      // disposed of and asked for again meanwhile, two loads are under way: the first to arrive
      // stays and the other is given back.
      if (!this.isAlive || !this.wantsArrow || this.arrowEffectNode) return EffectManager.instance.put(arrow);
      arrow.setPosition(0, ARROW_HEIGHT, 0);
      this.arrowEffectNode = arrow;
    });
  }
  override disposeSelfArrow(): void {
    if (this.arrowEffectNode) EffectManager.instance.put(this.arrowEffectNode);
    this.arrowEffectNode = undefined;
    // Makes a load that is still under way give its arrow back, and lets `setSelfArrow` ask again.
    this.wantsArrow = false;
  }
}
