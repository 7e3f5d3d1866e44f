import { AttackActionType, DamageActionType, MonsterType } from "../../config/openEnums.ts";
import type { Model } from "../../config/records/units.ts";
import { type Vec2, type Vec3, vec3 } from "../../engine/base/math.ts";
import { BattleEvent, QZBattleEvent } from "../../framework/events/BattleEvent.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { vemo } from "../../framework/vemo.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import type { SoliderData, VideoSkillAction, VideoTargetState } from "../manager/records.ts";
import { WHOLE } from "../rules/rates.ts";
import { tracesDamage } from "../rules/traces.ts";
import { showHpChange, showWord } from "./floatingTexts.ts";
import type { PartnerSolider } from "./PartnerSolider.ts";
import { SoliderAttributes } from "./SoliderAttributes.ts";
import type { SummonerSolider } from "./SummonerSolider.ts";

const DEATH_SECONDS = 0.8;
const BOSS_DEATH_EXTRA_SECONDS = 1;
const TEXT_ABOVE_BAR = 20;
const BAR_ABOVE_NODE = 40;

/**
 * Every fighter: who it is, its life from set-up to recycling, and the one path by which HP and shield change.
 *
 * A component serves one life, but outlasts it by a frame, and its node goes on to the next unit. So whatever is delayed
 * keeps the unit itself and asks `inBattle` or `isAlive` when its time has come. `isDead` alone won't do: disposal clears it.
 */
export abstract class BaseSolider extends SoliderAttributes {
  uid = 0n;
  uidInt = 0;
  modelConfig!: Model;
  /** Another player's hero that is only there for show: its hits damage nobody. */
  fakeSolider = false;
  /** The spawner sets these two before the set-up. */
  monsterType: MonsterType | undefined = undefined;
  belong2Solider: BaseSolider | undefined = undefined;
  readonly linkPartnerSolider: PartnerSolider[] = [];
  readonly linkSummonerSolider: SummonerSolider[] = [];
  /** The target list of a shot at this unit alone, which all such shots share. */
  readonly asTargets: readonly BaseSolider[] = [this];
  indexAtTeam = 0;
  /** A plot's tag; the unit tagged 1 stands for the player. */
  flag = 0;
  partner_damageFactor: number | undefined = undefined;

  isLoaded = false;
  isReadyGo = false;
  isDead = false;
  /** A paused unit doesn't move, attack or cast. */
  isPause = false;
  /** The server's verdict lets this side win: a deadly blow is dodged. */
  CantDieInCopy = false;
  /** Only heroes obey it. */
  CantDieInHangup = false;
  /** HP may reach 0 without the unit dying. */
  dontDieByHp = false;

  recycleCallback: ((unit: BaseSolider) => void) | undefined = undefined;
  hpChangeCallback: ((hp: number, maxHp: number) => void) | undefined = undefined;
  shieldChangeCallback: ((shield: number, maxHp: number) => void) | undefined = undefined;

  /** All damage of this life in full healths, each blow by the maximum of its time: the idle hero's grows. */
  healthsLost = 0;
  /** How much more damage the unit takes, in ten-thousandths, by kind of attack; `NONE` stands for all damage. */
  readonly injureIncreaseDic = new Map<AttackActionType, number>();
  /** The HP that the last change took away. */
  protected _tempCutHp = 0;
  private _hp = 0;
  private _shield = 0;
  private injuries = 0;
  private isSetUp = false;

  /** Between set-up and disposal, dead or not. */
  get inBattle(): boolean {
    return this.isSetUp && this.isValid;
  }
  get isAlive(): boolean {
    return this.inBattle && !this.isDead;
  }
  get isMine(): boolean {
    return this.uid === GameManager.playerUid;
  }
  get isPartner(): boolean {
    return this.partner_damageFactor !== undefined;
  }
  get isBOSS(): boolean {
    return this.monsterType === MonsterType.BOSS_MONSTER;
  }

  /** Whether its body shows. What is drawn around it waits for that: `whenSeen` runs now, or when it has come, or never. */
  abstract get isSeen(): boolean;
  abstract whenSeen(run: () => void): void;

  // Life

  /** HP is reported, and the regeneration added, while body, look and upper layers aren't set up yet. */
  setup(record: SoliderData): void {
    this.isSetUp = true;
    this.uid = record.uid;
    this.uidInt = Number(record.uid);
    this.baseProp = record;
    this.modelConfig = record.modelConfig;
    this.fakeSolider = record.fakeSolider ?? false;
    this.refreshBattleProp(record.propertyMap, false);
  }

  Letsgo(): void {
    this.isReadyGo = true;
    this.OnGo();
  }

  /** The unit leaves the field after `delay` real seconds; one that is dead already leaves at once. */
  toDie(delay = DEATH_SECONDS): void {
    if (!this.inBattle) return;
    if (this.isDead) {
      vemo.message.dispatchEvent(QZBattleEvent.ToRemoveSolider, this);
      return;
    }
    const seconds = delay > 0 && this.isBOSS ? delay + BOSS_DEATH_EXTRA_SECONDS : delay;
    this.isDead = true;
    this.OnDead();
    // Somebody who heard of the death may have cleared the field.
    if (!this.inBattle) return this.OnRecycle();
    VTimer.instance.SetCd(this.deathTimer, seconds, undefined, () => {
      vemo.message.dispatchEvent(QZBattleEvent.ToRemoveSolider, this);
      this.OnRecycle();
    });
  }

  dispose(): void {
    if (this.isDead) VTimer.instance.CancelCd(this.deathTimer);
    this.isSetUp = false;
    this.isLoaded = false;
    this.isDead = false;
    this.hpChangeCallback = undefined;
    this.injuries = this.healthsLost = 0;
    this.CantDieInCopy = false;
    this.CantDieInHangup = false;
  }

  /** Leaves one of its owner's lists. */
  protected unlinkFrom(linked: BaseSolider[] | undefined): void {
    const index = linked?.indexOf(this) ?? -1;
    if (index >= 0) linked?.splice(index, 1);
  }

  private get deathTimer(): string {
    return `Solider2DieDelay${this.node.uuid}`;
  }

  // Hooks. An override calls its base first.

  /** Plays a cast that the server recorded. */
  ForceDoSkill(_action: VideoSkillAction): void {}
  /** Takes a hit. `damagePercent` is in ten-thousandths; a recorded state replaces everything that would be rolled. */
  InjureBy(
    _attacker: BaseSolider | null | undefined,
    _attackKind: AttackActionType,
    _hurtFactor?: number,
    _activeSkillId?: number,
    _damagePercent?: number,
    _recordedState?: VideoTargetState,
  ): void {}
  OnGo(): void {}
  OnInjure(): void {}
  OnDead(): void {}
  OnHpChange(_hp: number, _maxHp: number): void {}
  OnRecycle(): void {
    this.recycleCallback?.(this);
  }

  // HP and shield

  get hp(): number {
    return this._hp;
  }
  set hp(value: number) {
    this._hp = value;
    this.UpdateHpToBar();
  }

  get shield(): number {
    return this._shield;
  }
  set shield(value: number) {
    this._shield = value;
    this.shieldChangeCallback?.(value, this.maxHp);
  }

  get totalInjureDamage(): number {
    return this.injuries;
  }

  ResetHp(value = this.maxHp): void {
    this.hp = value;
  }
  /** Tells nobody. */
  ForceChangeHp(value: number): void {
    this._hp = value;
  }
  UpdateHpToBar(): void {
    this.hpChangeCallback?.(this._hp, this.maxHp);
    this.OnHpChange(this._hp, this.maxHp);
  }

  addShield(delta: number): void {
    if (delta === 0) Logger.logBattleError("增加0护盾？");
    else this.shield = Math.max(0, this._shield + delta);
  }

  /** A change below 0 is damage, one above is healing. True when it leaves the unit without HP. */
  InjureHp(given: number, outcome: DamageActionType, showNumber = true, attacker?: BaseSolider): boolean {
    this._tempCutHp = 0;
    if (!this.isAlive || !this.body) return false;
    const raised = this.raised(given);
    const dodged = outcome === DamageActionType.DODGE || (this.CantDieInCopy && this._hp + raised <= 0);
    if (showNumber && dodged) showWord(this, "闪");
    else if (showNumber) showHpChange(this, raised, outcome, attacker);
    if (dodged || raised === 0) return false;

    const change = this.behindShield(raised);
    if (change !== raised) this.shield = Math.max(0, this._shield + raised);
    if (tracesDamage()) {
      Logger.logBattleCal(
        `[${this.uid}] 血量变化 ${given} 增幅后 ${raised} 护盾抵扣后 ${change} 剩余护盾 ${this._shield}`,
      );
    }
    const cut = change < 0 ? Math.min(-change, this._hp) : 0;
    if (change < 0) {
      this.injuries -= change;
      this.healthsLost -= change / this.maxHp;
    }
    if (change !== 0) this.hp = Math.min(Math.max(this._hp + change, 0), this.maxHp);

    const spent = this._hp <= 0;
    if (spent && this.isAlive) this.runOutOfHp();
    this._tempCutHp = cut;
    this.OnInjure();
    return spent;
  }

  /** A change of HP with the increase that all damage to this unit has. */
  protected raised(change: number): number {
    return change < 0 ? -this.checkInjureIncrease(-change, AttackActionType.NONE) : change;
  }
  /** What is left of a change of HP when the shield has taken its part. */
  protected behindShield(change: number): number {
    return change < 0 ? Math.min(0, change + this._shield) : change;
  }

  private runOutOfHp(): void {
    if (this.dontDieByHp) {
      const who = this.isMine ? "主角" : "  ";
      Logger.logBattleError(`[${who}  士兵${this.uid}]  受到伤害后即将死亡但被禁止扣血死亡 剩余hp:${this._hp}`);
      return;
    }
    vemo.message.dispatchEvent(BattleEvent.BattleSoliderDeadEvent, this);
    this.toDie();
  }

  checkInjureIncrease(damage: number, attackKind: AttackActionType): number {
    const increase = this.injureIncreaseDic.get(attackKind);
    return increase === undefined ? damage : damage + (damage * increase) / WHOLE;
  }

  addInjureIncrease(kind: AttackActionType, value: number): void {
    this.injureIncreaseDic.set(kind, (this.injureIncreaseDic.get(kind) ?? 0) + value);
  }

  removeInjureIncrease(kind: AttackActionType, value: number): void {
    const increase = this.injureIncreaseDic.get(kind);
    if (increase === undefined) {
      Logger.logBattleError(`removeInjureIncrease 不存在该增幅:${kind}，移除失败`);
      return;
    }
    if (increase < value) Logger.logBattleError("removeInjureIncrease 为负数  ,已强行调整为0");
    if (increase > value) this.injureIncreaseDic.set(kind, increase - value);
    else this.injureIncreaseDic.delete(kind);
  }

  // Places in the world

  /** Where the unit is for those who aim at it; nowhere once it is dead. The point is the body's own. */
  get bodyCenter(): Readonly<Vec3> | undefined {
    return this.body?.getCenter();
  }

  getHpBarPoint(out: Vec2): void {
    if (this.inBattle && this.body?.shape) this.placeHpBar(out);
    else Logger.logBattleError("获取血条锚点失败");
  }

  protected placeHpBar(out: Vec2): void {
    out.x = this.node.x;
    out.y = this.node.y + 2 * this.halfHeight + BattleConst.HPBAR_Y_OFFSET_HERO + BAR_ABOVE_NODE;
  }

  getHeadPoint(dx = 0, dy = 0, out: Vec2 = vec3()): Vec2 {
    const center = this.bodyCenter;
    out.x = center ? center.x + dx : 0;
    out.y = center ? center.y + this.halfHeight + dy : 0;
    return out;
  }

  /** Where damage numbers start. */
  getTextPoint(out?: Vec2): Vec2 {
    return this.getHeadPoint(0, BattleConst.HPBAR_Y_OFFSET + TEXT_ABOVE_BAR, out);
  }

  protected get halfHeight(): number {
    return this.body?.getHalfSize().y ?? 0;
  }
}
