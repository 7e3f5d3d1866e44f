/*
 * Builds a monster's body, works out the damage dealt to it and keeps its HP displays, with extra
 * duties for a boss. A hit enters through InjureBy, which turns some attackers away, computes the
 * damage in stages and takes it off through the inherited InjureHp. Changes of HP arrive in
 * OnHpChange, from where a boss passes them on to the message bus and to its callback. Death and
 * disposal are separate steps: OnDead takes the decorations down and tells the listeners, dispose
 * drops the callbacks and leaves the field.
 */
import { AttackActionType, immuneType, MonsterType } from "../../config/openEnums.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { vemo } from "../../framework/vemo.ts";
import { host } from "../../platform/Host.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { BattleOptimize } from "../manager/BattleOptimize.ts";
import type { MonsterSoliderData, VideoTargetState } from "../manager/records.ts";
import { BattleCalHelper } from "../rules/BattleCalHelper.ts";
import { BattleHelper } from "../rules/BattleHelper.ts";
import { recordDamage } from "../rules/damageLog.ts";
import { battleView } from "../view/battleView.ts";
import { EffectManager } from "../view/EffectManager.ts";
import { MiddlewareKeyEnum, MiddlewareMgr } from "../world/MiddlewareMgr.ts";
import type { BaseSolider } from "./BaseSolider.ts";
import { shareOf } from "./hits.ts";
import { outfit, recordedModel } from "./outfit.ts";
import type { AimPoint } from "./SoliderAttackComp.ts";
import { SoliderMonsterActiveSkill } from "./SoliderMonsterActiveSkill.ts";

const DODGING_SPEED = 80;
const SHOUTS = { x: 0, y: 100 };
const HIT_VOLUME = 0.1;
const BOSS_EFFECT_SECONDS = 1;

/** A monster. A boss also has a bar and a circle of its own, shouts, regenerates, and uses its skills and passives. */
export class MonsterSolider extends SoliderMonsterActiveSkill {
  declare baseProp: MonsterSoliderData;
  bossHpChangeCallback: ((health: { hp: number; max: number }) => void) | undefined = undefined;
  /** After every hit: the HP that it really took, and who dealt it. */
  bossInjureCallback: ((hit: { hp: number; uid: bigint }) => void) | undefined = undefined;
  /** The escort's map has sent it off to the far left. */
  isMoveToLastInGuardTeam = false;

  get isGAOSU(): boolean {
    return this.monsterType === MonsterType.HIGH_SPEED_MONSTER;
  }

  override setup(record: MonsterSoliderData): void {
    super.setup(record);
    this.startAnimatorFsm();
    outfit(this, recordedModel(this, "MonsterController 形象数据未找到"), {
      noAsset: "MonsterController Setup error assetpath:",
      takesSides: true,
      detects: this.isBOSS && this.isLongRangeSolider,
      priority: this.rightOfWay(),
      steers: BattleConst.OPEN_RVO,
      maxVelocity: DODGING_SPEED,
    });
    this.setShadow(true);
  }

  /**
   * The first match wins: a high-speed boss gets 1.3, a high-speed monster that fights at long
   * range 1.2, and a plain melee monster 0.
   */
  private rightOfWay(): number {
    if (this.isBOSS) return 1.3;
    if (this.isGAOSU) return 1.2;
    return this.isLongRangeSolider ? 1.1 : 0;
  }

  override OnGo(): void {
    super.OnGo();
    if (!this.isBOSS) return;
    this.startAutoShout(true, SHOUTS);
    this.triggerBattleStart();
  }

  /**
   * The bar, circle and shadow go before the event is sent, so a listener, who is handed the unit
   * itself, meets it without them.
   */
  override OnDead(): void {
    super.OnDead();
    this.disposeHpbar();
    this.disposeUnderCircle();
    this.disposeShadow();
    vemo.message.dispatchEvent(this.isBOSS ? BattleEvent.BOSSDeadEvent : BattleEvent.MonsterDeadEvent, this);
  }

  /**
   * Both callbacks are dropped after super.dispose(), so an HP change in the course of it would
   * still be reported.
   */
  override dispose(): void {
    if (this.isBOSS) EffectManager.instance.recycleTimed(this.node);
    super.dispose();
    this.bossHpChangeCallback = this.bossInjureCallback = undefined;
    this.isMoveToLastInGuardTeam = false;
    this.leaveField();
  }

  /** Also a melee monster strikes with bullets. */
  override OnAtk(
    point: AimPoint,
    origin: AimPoint,
    direction: AimPoint,
    targets?: readonly BaseSolider[],
    recordedState?: VideoTargetState,
  ): void {
    super.OnAtk(point, origin, direction, targets, recordedState);
    // The recorded state goes to the base class only; the volley is aimed without it.
    this.volley.aim(origin, direction, targets).fan(AttackActionType.ATK, this.atkNum);
  }

  override InjureBy(
    attacker: BaseSolider | null | undefined,
    kind: AttackActionType,
    hurtFactor?: number,
    activeSkillId?: number,
    damagePercent?: number,
  ): void {
    // An attacker who is absent, out of the battle or a fake has no effect here, not even an entry
    // in the damage log.
    if (!attacker?.inBattle || attacker.fakeSolider) return;
    // The server adds up what every player's own hero does to a world boss.
    if (MiddlewareMgr.instance.ToTake(MiddlewareKeyEnum.IsMultiBoss) && !attacker.isMine) return;
    if (!this.body || this.IsInImmuneState(immuneType.DAMAGE)) return;
    // The blow that ends the fight counts, also when the end disposes the boss at once.
    const report = this.bossInjureCallback;

    // Each stage works on the result of the one before: the roll, the part given by damagePercent,
    // the passives of the hit, which may return another damage, and this monster's own increase.
    // The order matters, as the passives see the damage after the percentage but before the
    // increase.
    const { damage: rolled, outcome } = BattleCalHelper.CalDamage(attacker, this, kind, hurtFactor);
    const share = shareOf(rolled, damagePercent);
    const onHit = BattleHelper.checkTriggerPassiveSkill_OnAtkHit(attacker, this, kind, share, outcome, activeSkillId);
    const damage = this.checkInjureIncrease(onHit.damage, kind);
    this.InjureHp(-damage, outcome, true, attacker);
    // Read before CheckDamageAction runs, so that a further hit from there couldn't replace the
    // figure of this blow.
    const hp = this._tempCutHp;
    if (this.isAlive) BattleHelper.CheckDamageAction(outcome, attacker, this);
    recordDamage(attacker, kind, damage);
    report?.({ hp, uid: attacker.uid });
    if (kind === AttackActionType.ATK && !host.flags.mobile) {
      vemo.audio.playOneShootForBattle("audio/sound/sound_base_hit", HIT_VOLUME);
    }
  }

  override OnHpChange(hp: number, max: number): void {
    super.OnHpChange(hp, max);
    if (!this.isBOSS) return;
    vemo.message.dispatchEvent(BattleEvent.BOSSHpChangeEvent, [hp, max]);
    this.bossHpChangeCallback?.({ hp, max });
  }

  override OnRefreshHoldRestoreHpBUFF(value: number): void {
    super.OnRefreshHoldRestoreHpBUFF(value);
    if (this.isBOSS) BattleHelper.SetHoldRestoreHpBuff(value, this);
  }

  // Decorations

  override setHpbar(): void {
    // A boss's bar depends on neither switch. A small monster needs both of them, and HP above 0.
    const smallBars = BattleConst.USE_MONSTERHPBAR && BattleOptimize.DYN_SMALLMONSTER_HPBAR;
    if (this.isBOSS) battleView.hud?.TryAddHpBar2(this, true);
    else if (smallBars && this.isAlive && this.hp > 0) battleView.hud?.TryAddHpBar(this, true);
  }
  /**
   * The switches aren't asked here, so a bar that was added before one of them changed still goes.
   */
  override disposeHpbar(): void {
    if (this.isBOSS) battleView.hud?.TryRemoveHpBar2(this);
    else battleView.hud?.TryRemoveHpBar(this);
  }

  override setUnderCircle(): void {
    if (this.isBOSS) battleView.hud?.TryAddUnderCircle(this, BattleConst.BOSS_UNDER_CIRCLE_SCALE);
  }
  override disposeUnderCircle(): void {
    if (this.isBOSS) battleView.hud?.TryRemoveUnderCircle(this);
  }

  /** The dust in which a boss storms in. */
  setBossEff(): void {
    const path = this.baseProp.config?.sprintEffectAsset;
    if (!path) return;
    const effects = EffectManager.instance;
    effects.loadSpine(
      path,
      this.roleDirNode,
      "animation",
      1,
      true,
      (effect) => {
        // The boss may have died before the effect arrived, which is then given back instead of
        // being shown.
        if (!this.isAlive) return effects.put(effect);
        effect.setScale(1, 1, 1);
        effect.setPosition(0, 0, 0);
      },
      BOSS_EFFECT_SECONDS,
    );
  }
}
